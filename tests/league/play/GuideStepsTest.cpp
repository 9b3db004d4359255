/*
 * Checks the order of the guide's steps by walking them as a turn would: FirstStepOfTurn picks the
 * entry from the stroke count and the green flag, and NextStep leads on until the ball flies.
 */
#include "league/play/GuideSteps.h"

#include <gmock/gmock.h>

namespace {
using Step = GuideBattleStep;

// The guide's steps from the beginning of a turn until the ball flies.
std::vector<Step> StepsOfTurn(int strokes, bool isGreen) {
    std::vector<Step> steps{GuideSteps::FirstStepOfTurn(strokes, isGreen)};
    // The walk ends only at a step that IsShotReady accepts, so a chain must lead to one. A turn
    // may also start there, and then no dialog is checked.
    while (!GuideSteps::IsShotReady(steps.back())) {
        EXPECT_TRUE(GuideSteps::DialogTextKey(steps.back()));
        steps.push_back(GuideSteps::NextStep(steps.back()));
    }
    steps.push_back(GuideSteps::NextStep(steps.back()));
    return steps;
}

TEST(GuideSteps, GuideExplainsTeeShotApproachAndPutt) {
    struct Row {
        const char* name;
        int strokes;
        bool isGreen;
        std::vector<Step> steps;
    };
    // Being on the green outweighs the stroke count: 1 and 2 strokes give the same steps.
    const std::vector<Step> putt{Step::GreenDialog, Step::ThirdShotReady, Step::ThirdShotFlying};
    const Row rows[] = {
        {"from the tee",
         0,
         false,
         {Step::FirstMapDialog, Step::FirstPowerDialog, Step::FirstDragDialog, Step::FirstShotReady,
          Step::FirstShotFlying}},
        {"from the fairway",
         1,
         false,
         {Step::WayDialog, Step::GreenPowerDialog, Step::SecondShotReady, Step::SecondShotFlying}},
        {"on the green", 2, true, putt},
        {"on the green with the first stroke", 1, true, putt},
        {"short of it with the second", 2, false, {Step::SecondShotReady, Step::SecondShotFlying}},
    };
    for (const Row& row : rows) EXPECT_EQ(StepsOfTurn(row.strokes, row.isGreen), row.steps) << row.name;
    EXPECT_FALSE(GuideSteps::IsRunning(GuideSteps::NextStep(Step::FinalDialog)));
}
}  // namespace
