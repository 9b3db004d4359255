// The pages of what a golfer learns, earns and owns, beside laying out their bare templates.
#include "OpenScreens.h"
#include "PlayedGame.h"
#include "career/flow/HomeData.h"

namespace {
template <class Data>
ScreenPropertiesPtr Fresh() {
    return std::make_shared<Data>();
}
ScreenPropertiesPtr None() { return nullptr; }

const std::vector<Screen> kPages = {
    {"TrainUI", &Fresh<VOTrainUIData>},
    {"GolfShaftUpgradeUI", &Fresh<VOGolfShaftUpgradeData>},
    {"ChangeBallUI", &None},
};

// They are a tab of the profile, and choose a talent in the second frame.
bool OpeningTalents() {
    Node* const page = Canvas::Main().Content()->GetNode();
    Node* const talents = Templates::Make("TalentPad", page);
    const bool good = Compare(
        "opening the talents again",
        [&] {
            talents->SetActive(true);
            for (int frame = 0; frame < 2; ++frame) Frame();
            talents->SetActive(false);
        },
        "laying out their bare template",
        [&] {
            Node* const bare = Templates::Make("TalentPad", page);
            for (int frame = 0; frame < 2; ++frame) Frame();
            bare->Destroy();
        },
        3);
    talents->Destroy();
    return good;
}
}  // namespace

int main() {
    const PlayedGame game;
    const bool good = OpeningAgain(kPages);
    return OpeningTalents() && good ? 0 : 1;
}
