// The pages of what a golfer learns, earns and owns.
#include "Frames.h"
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
    {"AchvUI", &None},
    {"BattlePassUI", &None},
};

// They are a tab of the profile, and choose a talent in the second frame.
bool OpeningTalents() {
    Node* const talents = Templates::Make("TalentPad", Canvas::Main().Content()->GetNode());
    const auto open = [&] {
        talents->SetActive(true);
        Frame();
    };
    const bool good = OpeningPages({{"TalentPad", open, [&] { talents->SetActive(false); }}}, 1.8);
    talents->Destroy();
    return good;
}

// A wheel that turns, lamps that sway.
bool Moving(const char* name, const char* screen, double wanted) {
    return Frames::BesideAScrolledBoard(
        name,
        [&] {
            Screens().ShowPanel(screen);
            for (int frame = 0; frame < 60; ++frame) Frame();
            std::vector<double> frames;
            for (int frame = 0; frame < 100; ++frame) frames.push_back(Frames::Seconds());
            return frames;
        },
        wanted);
}
}  // namespace

int main() {
    PlayedGame game;
    bool good = OpeningAgain(kPages, 1.6);
    good &= OpeningTalents();

    Frames::Begin();
    game.Do("tell \"activity christmas 20\"");
    good &= Moving("a frame while the wheel turns", "LuckyWheelUI", 2.7);
    good &= Moving("a frame while 13 lamps sway", "ChristmasTreeUI", 1.9);
    return good ? 0 : 1;
}
