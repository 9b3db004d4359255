// Years of a career through the real buttons: presses Next again and again, and taps other things in between.
// PRESSES=600 ./test home_soak takes a minute, and then also checks for leaks.
#include <cstdlib>
#include <map>

#include "app/Play.h"
#include "engine/canvas/Painter.h"
#include "engine/drive/Drive.h"
#include "engine/scene/Tween.h"
#include "road/AtHome.h"

namespace {
constexpr int kLongRun = 600;  // presses; enough for a promotion and for every list to fill up
constexpr int kLooks = 20;     // counts of what is alive, before the last quarter and again at the end

// Buttons on the home that are tapped in turn, wherever they lead.
constexpr const char* kEntries[] = {
    "shopButton", "battlePassButton", "tourBtn",       "achvBtn",      "crossStarBtn", "luckyWheelBtn", "golfShaftBtn",
    "settingBtn", "stateItem",        "courseInfoBtn", "windSpeedBtn", "tempBtn",      "cheeringBtn",   "sponsorBtn",
    "adFreeBtn",  "ballEntryBtn",     "arrowBtn",      "addEnergyBtn", "brassieItems", "processButton", "slamBtn"};

// The pages behind the tabs, and what lies behind their buttons.
const std::vector<std::string> kVisits[] = {
    {"NavigationUI.userBtn.selBtn", "UserUI.worldRankBtn", "WorldRankUI.closeBtn"},
    {"NavigationUI.dataBtn.selBtn", "DataUI.seasonDataButton", "SeasonRankUI.areaToggles[2]", "SeasonRankUI.closeBtn"},
    {"NavigationUI.dataBtn.selBtn", "DataUI.personalDataButton", "UserRecordUI.areaToggles[1]",
     "UserRecordUI.closeBtn"},
    {"NavigationUI.trainBtn.selBtn", "TrainUI.specialTrainAddBtn", "TrainSpecialUI.closeBtn"},
    {"NavigationUI.trainBtn.selBtn", "TrainUI.personalTrain_1.addTrainBtn", "TrainPersonalUI.closeBtn"},
    {"NavigationUI.userBtn.selBtn", "UserUI.talentTabButton", "UserUI.talentPad/Groups/1.groupItemButton",
     "TalentGroupUI.closeButton"},
    {"NavigationUI.honorBtn.selBtn"}};

// The highest count of each kind over several looks, because event cards and long headlines come and go.
struct Alive {
    std::map<std::string, int> nodes;  // of each screen that was ever open
    int textures = 0, tweens = 0, listeners = 0;

    void Look() {
        for (const auto* screen : Canvas::Main().GetNode()->AllBelow<IUIScreenController>(true)) {
            int& most = nodes[screen->ScreenId];
            most = std::max(most, static_cast<int>(screen->GetNode()->AllBelow<RectTransform>(true).size()));
        }
        textures = std::max(textures, CanvasPorts::TextureCount());
        tweens = std::max(tweens, Tweens::Count());
        listeners = std::max(listeners, ListenerCount::alive.load());
    }
};

class HomeSoak : public AtHome {
protected:
    void Press(int press) {
        const auto tap = [&](int shift) {
            drive_.Do(std::string("tap MainUI.") + kEntries[(press + shift) % std::size(kEntries)]);
        };
        drive_.Do("clock +1800");  // the golfer rests, and the waits between two seasons end
        tap(0);
        drive_.Do("reach MainUI.nextBtn");
        for (const std::string& place : kVisits[press % std::size(kVisits)]) {
            drive_.Do("tap " + place);
            drive_.Do("run 0.7");
        }
        drive_.Do("tap NavigationUI.mainBtn.selBtn");
        drive_.Do("reach MainUI.nextBtn");
        drive_.Do("press MainUI.nextBtn");
        tap(7);
        drive_.Do("tap MainUI.nextBtn");
        drive_.Do("wait idle 600");
        drive_.Do("reach MainUI.nextBtn");
        tap(14);
        drive_.Do("reach MainUI.nextBtn");
    }
    // Goes on until Next was pressed this often. Returns what was alive after the last `kLooks` presses.
    Alive PressUntil(int last) {
        Alive alive;
        for (; presses_ < last; ++presses_) {
            Press(presses_);
            if (last - presses_ > kLooks) continue;
            drive_.Do("run 3");
            alive.Look();
        }
        return alive;
    }

    Drive drive_{GamePorts(false)};
    int presses_ = 0;
};

TEST_F(HomeSoak, YearsOfACareerLeaveNothingBehind) {
    const char* const wanted = std::getenv("PRESSES");
    const int presses = wanted ? std::atoi(wanted) : 30;
    Show();
    const Alive early = PressUntil(presses * 3 / 4), late = PressUntil(presses);
    EXPECT_THAT(log_.Take(), testing::IsEmpty());
    if (presses < kLongRun) return;

    for (const auto& [screen, nodes] : early.nodes) EXPECT_EQ(late.nodes.at(screen), nodes) << screen;
    // A leak grows with every press. A few more things are no leak: a promotion may add a button, new texts a texture.
    constexpr int kSpare = 5;
    EXPECT_LE(late.textures, early.textures + kSpare);
    EXPECT_LE(late.tweens, early.tweens + kSpare);
    EXPECT_LE(late.listeners, early.listeners + kSpare);
    EXPECT_NE(FastLink::RoleMiniData().matchId, ConfMatchEnum::CGL) << "somebody should have moved up";
}
}  // namespace
