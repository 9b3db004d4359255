// The pages of what a golfer learns, earns and owns, beside laying out their bare templates.
#include "OpenScreens.h"
#include "PlayedGame.h"
#include "ShownPainter.h"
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

// A wheel that turns, lamps that sway: beside the same frame while no time passes.
bool Moving(const char* name, const char* screen) {
    Screens().ShowPanel(screen);
    for (int frame = 0; frame < 60; ++frame) Frame();
    const bool good = Compare(
        name, &Frame, "the same screen standing still", [] { Scene::RunFrame(0); }, 1.2);
    Screens().HidePanel(screen);
    return good;
}
}  // namespace

int main() {
    PlayedGame game;
    bool good = OpeningAgain(kPages);
    good &= OpeningTalents();

    CanvasPorts::Set(std::shared_ptr<Painter>(std::make_shared<ShownPainter>()));
    game.Do("tell \"activity christmas 20\"");
    good &= Moving("a frame while the wheel turns", "LuckyWheelUI");
    good &= Moving("a frame while 13 lamps sway", "ChristmasTreeUI");
    return good ? 0 : 1;
}
