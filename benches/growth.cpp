// The pages for training, equipment and rewards.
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

// The talents are a tab of the profile, not a screen. The tab selects a talent one frame after it opens.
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

// Nearly everything on this page rotates, so there are no frames at rest to compare with.
bool TurningWheel() {
    const auto show = [] {
        Screens().ShowPanel("LuckyWheelUI");
        for (int frame = 0; frame < 60; ++frame) Frame();
        return Frames::Several(100);
    };
    return Frames::BesideAScrolledBoard("a frame while the wheel turns", show, 8);
}

// Compares frames in which the lamps sway with frames of the same page in which no time passes.
bool SwayingLamps() {
    Screens().CloseAll();
    Screens().ShowPanel("ChristmasTreeUI");
    for (int frame = 0; frame < 60; ++frame) Frame();
    return JudgeRounds("a frame while 13 lamps sway", "the same screen standing still", 1.2, 41, [] {
        const double swaying = Median(Frames::Several(10));
        Frames::Several(2, 0);  // two frames to settle, not measured
        return Times{swaying, Median(Frames::Several(10, 0))};
    });
}
}  // namespace

int main() {
    PlayedGame game;
    bool good = OpeningAgain(kPages, 1.6);
    good &= OpeningTalents();

    Frames::Begin();
    game.Do("tell \"activity christmas 20\"");
    good &= TurningWheel();
    good &= SwayingLamps();
    return good ? 0 : 1;
}
