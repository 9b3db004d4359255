// Years of a career through the real buttons: presses Next again and again, and taps other things in between.
// PRESSES=600 ./test home_soak takes a minute, and then also checks for leaks.
#include <cstdlib>
#include <map>

#include "app/Play.h"
#include "data/conf/ConfCalendarEnums.h"
#include "engine/canvas/Sprites.h"
#include "engine/drive/Drive.h"
#include "engine/scene/Tween.h"
#include "whole_game/InProcessGame.h"

namespace {
constexpr int kMinLeakCheckPresses = 600;  // enough for a promotion and for every list to fill up
// Objects are counted this many times before the last quarter of the presses, and again at the end.
constexpr int kCountedPresses = 20;

// Buttons on the home page that are tapped in turn, wherever they lead.
constexpr const char* kHomeButtons[] = {
    "shopButton", "battlePassButton", "tourBtn",       "achvBtn",      "crossStarBtn", "luckyWheelBtn", "golfShaftBtn",
    "settingBtn", "stateItem",        "courseInfoBtn", "windSpeedBtn", "tempBtn",      "cheeringBtn",   "sponsorBtn",
    "adFreeBtn",  "ballEntryBtn",     "arrowBtn",      "addEnergyBtn", "brassieItems", "processButton", "slamBtn"};

// The pages behind the tabs, and the screens that their buttons open.
const std::vector<std::string> kTabVisits[] = {
    {"NavigationUI.userBtn.selBtn", "UserUI.worldRankBtn", "WorldRankUI.closeBtn"},
    {"NavigationUI.dataBtn.selBtn", "DataUI.seasonDataButton", "SeasonRankUI.areaToggles[2]", "SeasonRankUI.closeBtn"},
    {"NavigationUI.dataBtn.selBtn", "DataUI.personalDataButton", "UserRecordUI.areaToggles[1]",
     "UserRecordUI.closeBtn"},
    {"NavigationUI.trainBtn.selBtn", "TrainUI.specialTrainAddBtn", "TrainSpecialUI.closeBtn"},
    {"NavigationUI.trainBtn.selBtn", "TrainUI.personalTrain_1.addTrainBtn", "TrainPersonalUI.closeBtn"},
    {"NavigationUI.userBtn.selBtn", "UserUI.talentTabButton", "UserUI.talentPad/Groups/1.groupItemButton",
     "TalentGroupUI.closeButton"},
    {"NavigationUI.honorBtn.selBtn"}};

// The highest of several counts for each kind, because event cards and long headlines come and go.
struct ObjectCounts {
    std::map<std::string, int> nodes;  // by screen, for all that were ever open
    int textures = 0, tweens = 0, listeners = 0;

    void UpdateMaxima() {
        for (const auto* screen : Canvas::Main().GetNode()->GetAllInChildren<IUIScreenController>(true)) {
            int& maxNodes = nodes[screen->ScreenId];
            maxNodes =
                std::max(maxNodes, static_cast<int>(screen->GetNode()->GetAllInChildren<RectTransform>(true).size()));
        }
        textures = std::max(textures, Texture::Count());
        tweens = std::max(tweens, Tweens::Count());
        listeners = std::max(listeners, ListenerCount::alive.load());
    }
};

class HomeSoak : public InProcessGame {
protected:
    void PlayCareerStep(int stepIndex) {
        const auto tapHomeButton = [&](int offset) {
            drive_.Do(std::string("tap MainUI.") + kHomeButtons[(stepIndex + offset) % std::size(kHomeButtons)]);
        };
        drive_.Do("clock +1800");  // lets the golfer rest, and ends the waiting times between two seasons
        tapHomeButton(0);
        drive_.Do("reach MainUI.nextBtn");
        for (const std::string& widget : kTabVisits[stepIndex % std::size(kTabVisits)]) {
            drive_.Do("tap " + widget);
            drive_.Do("run 0.7");
        }
        drive_.Do("tap NavigationUI.mainBtn.selBtn");
        drive_.Do("reach MainUI.nextBtn");
        drive_.Do("press MainUI.nextBtn");
        tapHomeButton(7);
        drive_.Do("tap MainUI.nextBtn");
        drive_.Do("wait idle 600");
        drive_.Do("reach MainUI.nextBtn");
        tapHomeButton(14);
        drive_.Do("reach MainUI.nextBtn");
    }
    // Presses Next until the total is `totalPresses`. Returns the highest object counts after the last
    // `kCountedPresses` presses.
    ObjectCounts PressNextAndCountObjects(int totalPresses) {
        ObjectCounts counts;
        for (; presses_ < totalPresses; ++presses_) {
            PlayCareerStep(presses_);
            if (totalPresses - presses_ > kCountedPresses) continue;
            drive_.Do("run 3");
            counts.UpdateMaxima();
        }
        return counts;
    }

    Drive drive_{MakeDriveCallbacks(false)};
    int presses_ = 0;
};

TEST_F(HomeSoak, LongCareerLeaksNothing) {
    const char* const requestedPresses = std::getenv("PRESSES");
    const int presses = requestedPresses ? std::atoi(requestedPresses) : 30;
    ShowHome();
    const ObjectCounts earlyCounts = PressNextAndCountObjects(presses * 3 / 4),
                       lateCounts = PressNextAndCountObjects(presses);
    EXPECT_THAT(log_.TakeLines(), testing::IsEmpty());
    if (presses < kMinLeakCheckPresses) return;

    for (const auto& [screen, nodes] : earlyCounts.nodes) EXPECT_EQ(lateCounts.nodes.at(screen), nodes) << screen;
    // A leak grows with every press. A few more objects are no leak: a promotion may add a button, and new texts may
    // need another texture.
    constexpr int kToleratedGrowth = 5;
    EXPECT_LE(lateCounts.textures, earlyCounts.textures + kToleratedGrowth);
    EXPECT_LE(lateCounts.tweens, earlyCounts.tweens + kToleratedGrowth);
    EXPECT_LE(lateCounts.listeners, earlyCounts.listeners + kToleratedGrowth);
    EXPECT_NE(FastLink::RoleMiniData().matchId, ConfMatchEnum::CGL) << "somebody should have moved up";
}
}  // namespace
