// A career depends on what a player does, not on what a player looks at.
#include <gmock/gmock.h>

#include <filesystem>
#include <map>
#include <sstream>

#include "core/Text.h"
#include "data/save/DeepPropertyDiffer.h"
#include "whole_game/Program.h"

namespace {
using SavedCareer = std::map<std::string, SavedNode>;  // by file name

// The saves after this many presses of Next, always from the same seed. The steps in `extraSteps` run before each
// press, and the console gets `commands` at the start.
SavedCareer PlayAndReadSaves(const std::string& extraSteps, int presses = 12, const std::string& commands = "") {
    std::string steps = Replace(kNewGolferSteps, "300074", "300074" + commands);
    for (int press = 0; press < presses; ++press) {
        steps += "clock +3600\n" + extraSteps +
                 "reach MainUI.nextBtn\npress MainUI.nextBtn\nwait idle 600\nreach MainUI.nextBtn\n";
    }
    const Program program;
    const ProgramResult result = program.Drive(steps);
    EXPECT_EQ(result.exitCode, 0) << result.output;
    SavedCareer files;
    for (const auto& file : std::filesystem::directory_iterator(program.SaveFolder() + "/GameSave")) {
        if (file.path().extension() != ".dat") continue;
        std::ostringstream bytes;
        bytes << std::ifstream(file.path()).rdbuf();
        const std::string name = file.path().filename();
        files[name] = ParseSavedFile(name, bytes.str()).root;
    }
    return files;
}

// Ignores tours, the celebrity cup and the lucky wheel's prizes, which are created when the player looks at them.
void ExpectSame(const SavedCareer& plain, const SavedCareer& curious) {
    ASSERT_FALSE(plain.empty());
    for (const auto& [name, savedNode] : plain) {
        ASSERT_TRUE(curious.contains(name)) << name;
        auto diffs = DeepPropertyDiffer::GetDeepPropertyDiff(&savedNode, &curious.at(name));
        std::erase_if(diffs, [](const PropertyDiff& diff) {
            return diff.PropertyName.starts_with("matchData.individualTourMatch") ||
                   diff.PropertyName.starts_with("matchData.celebrityMatch") ||
                   diff.PropertyName.starts_with("LuckyWheel");
        });
        EXPECT_TRUE(diffs.empty()) << name << "\n" << DeepPropertyDiffer::PrintDiff(diffs);
    }
    EXPECT_EQ(plain.size(), curious.size());
}

// The shop is left out, because opening it for the first time in a day draws that day's offers.
TEST(SameCareer, OpeningScreensChangesNothing) {
    ExpectSame(PlayAndReadSaves(""), PlayAndReadSaves(R"(tap MainUI.windSpeedBtn
reach MainUI.nextBtn
press MainUI.arrowBtn
run 1
press MainUI.arrowBtn
run 1
press NavigationUI.userBtn.selBtn
run 1
press UserUI.worldRankBtn
run 1
press WorldRankUI.closeBtn
press UserUI.golfShaftItems[1].button
run 1
press GolfShaftUpgradeUI.shaftTabItems[3].toggle
run 1
press GolfShaftUpgradeUI.closeBtn
press NavigationUI.trainBtn.selBtn
run 1
press TrainUI.specialTrainAddBtn
run 1
press TrainSpecialUI.closeBtn
press TrainUI.personalTrain_2.addTrainBtn
run 1
press TrainPersonalUI.closeBtn
press NavigationUI.dataBtn.selBtn
run 1
press DataUI.seasonDataButton
run 1
press SeasonRankUI.closeBtn
press DataUI.personalDataButton
run 1
press UserRecordUI.closeBtn
tap NavigationUI.honorBtn.selBtn
run 1
press NavigationUI.mainBtn.selBtn
run 1
drag MainUI.mainMessageOSA 0 300 0.3
press MainUI.crossStarBtn
run 1
press CrossStarUI.rewardButton
run 1
press CrossStarRewardUI.closeButton
press CrossStarUI.recordButton
run 1
press CrossStarRecordUI.closeButton
press CrossStarUI.giftPanel
run 1
press CrossStarGiftUI.closeButton
press CrossStarUI.inviteButton
run 1
press CrossStarConditionUI.closeBtn
press CrossStarUI.returnBtn
run 1
tap MainUI.stateItem
reach MainUI.nextBtn
tap MainUI.addEnergyBtn
reach MainUI.nextBtn
press MainUI.tourBtn
run 1
press TourUI.helpButton
run 1
press HelpTipsUI.closeBtn
run 1
press TourUI.buyTicketButton
run 1
press TourBuyTicketUI.closeButton
run 1
press TourUI.tourItemList/1
run 1
press TourDetailUI.closeButton
run 1
press TourUI.returnBtn
run 1
press MainUI.achvBtn
run 1
press AchvUI.osa[0].titleItem
run 1
press AchvUI.returnBtn
run 1
press MainUI.battlePassButton
run 1
press BattlePassUI.returnBtn
run 1
press MainUI.luckyWheelBtn
run 1
press LuckyWheelUI.giftButton
run 1
press LuckyWheelUI.closeButton
run 1
)"));
}

TEST(SameCareer, OpeningMajorsScreenChangesNothing) {
    const std::string commands = "; years 3; next 1";
    ExpectSame(PlayAndReadSaves("", 3, commands),
               PlayAndReadSaves("reach MainUI.nextBtn\npress MainUI.slamBtn\nrun 1\npress GrandSlamUI.closeBtn\n", 3,
                                commands));
}
}  // namespace
