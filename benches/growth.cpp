// The pages for training, equipment and rewards.
#include "Frames.h"
#include "HeadlessGame.h"
#include "OpenScreens.h"
#include "career/flow/HomeData.h"

namespace {
template <class Data>
ScreenPropertiesPtr MakeScreenData() {
    return std::make_shared<Data>();
}
ScreenPropertiesPtr NoScreenData() { return nullptr; }

const std::vector<Screen> kPages = {
    {"TrainUI", &MakeScreenData<VOTrainUIData>},
    {"GolfShaftUpgradeUI", &MakeScreenData<VOGolfShaftUpgradeData>},
    {"ChangeBallUI", &NoScreenData},
    {"AchvUI", &NoScreenData},
    {"BattlePassUI", &NoScreenData},
};

// The talents are a tab of the profile, not a screen. The tab selects a talent one frame after it opens.
bool CheckTalentsReopeningTime() {
    Node* const talents = Templates::Make("TalentPad", Canvas::Main().Content()->GetNode());
    const auto open = [&] {
        talents->SetActive(true);
        RunFrame();
    };
    const bool good = CheckPageReopeningTime({{"TalentPad", open, [&] { talents->SetActive(false); }}}, 1.8);
    talents->Destroy();
    return good;
}

// Nearly everything on this page rotates, so there are no frames at rest to compare with.
bool CheckFrameTimeOfTurningWheel() {
    const auto show = [] {
        Screens().ShowPanel("LuckyWheelUI");
        for (int frame = 0; frame < 60; ++frame) RunFrame();
        return Frames::MeasureFrames(100);
    };
    return Frames::CompareWithScrolledLeaderboard("a frame while the wheel turns", show, 8);
}

// Compares frames in which the lamps sway with frames of the same page in which no time passes.
bool CheckFrameTimeOfSwayingLamps() {
    Screens().CloseAll();
    Screens().ShowPanel("ChristmasTreeUI");
    for (int frame = 0; frame < 60; ++frame) RunFrame();
    return CheckMedianRatio("a frame while 13 lamps sway", "the same screen standing still", 1.2, 41, [] {
        const double swaying = Median(Frames::MeasureFrames(10));
        Frames::MeasureFrames(2, 0);  // two frames to settle, not measured
        return Times{swaying, Median(Frames::MeasureFrames(10, 0))};
    });
}
}  // namespace

int main() {
    HeadlessGame game;
    bool good = CheckScreenReopeningTime(kPages, 1.6);
    good &= CheckTalentsReopeningTime();

    Frames::InstallPainter();
    game.Do("tell \"activity christmas 20\"");
    good &= CheckFrameTimeOfTurningWheel();
    good &= CheckFrameTimeOfSwayingLamps();
    return good ? 0 : 1;
}
