/*
 * Checks the order of the starter guides, first the welcome window and then the guide for the next
 * button, by driving GuideManager while ScreenRecorder takes the place of the screens. A test
 * triggers or resumes a guide, reads from the recorder which panel opened, and follows progress in
 * the account's starterGuideStep. FakeGuide is the button guide's UI and counts its plays. It is
 * registered by address, so the tests finish a running button guide before the fake goes out of
 * scope.
 */
#include "career/flow/GuideManager.h"

#include <gmock/gmock.h>

#include "../Golfer.h"
#include "ScreenRecorder.h"
#include "facade/NoticeData.h"

namespace {
using GameLogic::GuideType;
using testing::ElementsAre;

struct FakeGuide final : UIGuideBase {
    int playCount = 0;
    GuideType guideType() const override { return GuideType::GuideNextButton; }
    void PlayGuideStep() override { ++playCount; }
};

class StarterGuide : public testing::Test {
protected:
    Golfer golfer_;
    ScreenRecorder screens_;
    GameLogic::GuideManager& guides_ = GameLogic::GuideManager::Instance();
};

TEST_F(StarterGuide, ShowsWelcomeThenNextButtonOnlyOnce) {
    {
        FakeGuide hand;
        guides_.RegGuideUI(&hand);
        EXPECT_FALSE(guides_.CheckTrigStarterGuide(GuideType::GuideNextButton)) << "the welcome comes first";
        EXPECT_TRUE(guides_.CheckTrigStarterGuide(GuideType::WelcomeWindow));
        EXPECT_FALSE(guides_.CheckTrigStarterGuide(GuideType::WelcomeWindow)) << "it is already running";
        EXPECT_THAT(screens_.TakeCalls(), ElementsAre("WelcomeStarterUI"));

        // Runs the callback that the window's data carries for its closing. It marks the welcome
        // as done and plays the button guide through the registered hand.
        std::dynamic_pointer_cast<VOWelcomeStarterData>(screens_.shownData.back())->ActionAfterCloseWindow();
        EXPECT_EQ(hand.playCount, 1);
        EXPECT_EQ(golfer_.Account().starterGuideStep, 2001);
        guides_.FinishStarterGuide(GuideType::GuideNextButton);
        golfer_.Reload();
        EXPECT_TRUE(guides_.IsStarterGuideFinished());
        EXPECT_FALSE(guides_.CheckTrigStarterGuide(GuideType::WelcomeWindow));
        EXPECT_FALSE(guides_.IsGuideRunning());

        golfer_.Role().today = golfer_.Role().today.AddDays(7);  // developers can start the guide even after that
        guides_.ForceTrigGuide(GuideType::WelcomeWindow);
        // Finishing the welcome directly, without the window's callback, also leads on to the
        // button guide, so the hand's count goes from 1 to 2.
        guides_.FinishStarterGuide(GuideType::WelcomeWindow);
        EXPECT_EQ(hand.playCount, 2);
        guides_.FinishStarterGuide(GuideType::GuideNextButton);
    }
    // The guide's hand was a part of the home page, and is gone with it.
    golfer_.Account().starterGuideStep = static_cast<int>(GuideType::WelcomeWindow);
    EXPECT_FALSE(guides_.CheckTrigStarterGuide(GuideType::GuideNextButton));
}

TEST_F(StarterGuide, ResumesOnlyBeforeTheFirstCareerStep) {
    FakeGuide hand;
    guides_.RegGuideUI(&hand);
    // Nothing finishes the welcome in the first pass, so the second resume has to open it again.
    for (int start = 0; start < 2; ++start) {  // the game was closed before the welcome, then during it
        guides_.ResumeStarterGuide();
        EXPECT_THAT(screens_.TakeCalls(), ElementsAre("WelcomeStarterUI"));
    }
    golfer_.Role().today = golfer_.Role().today.AddDays(7);
    guides_.ResumeStarterGuide();
    EXPECT_FALSE(guides_.CheckTrigStarterGuide(GuideType::WelcomeWindow)) << "too late for the welcome";
    EXPECT_THAT(screens_.TakeCalls(), testing::IsEmpty());

    // Back on the birth date and with the welcome marked as done, resuming goes straight to the
    // button guide. The count is 1 because the welcome was never closed above.
    golfer_.Role().today = golfer_.Role().birthDate;
    golfer_.Account().starterGuideStep = static_cast<int>(GuideType::WelcomeWindow);
    guides_.ResumeStarterGuide();
    EXPECT_EQ(hand.playCount, 1);
    guides_.FinishStarterGuide(GuideType::GuideNextButton);
}

TEST_F(StarterGuide, TierWelcomeIsRecordedOnce) {
    const GuideType tier = GuideType::FirstInTierSWelcome;
    EXPECT_FALSE(guides_.IsTrigGuideFinished(tier));
    guides_.FinishTrigGuide(tier);
    golfer_.Reload();
    EXPECT_TRUE(guides_.IsTrigGuideFinished(tier));
    // Drops the lines logged so far, so that the count below covers the second finish alone: it
    // logs one line and adds no second entry to the list.
    golfer_.log.TakeLines();
    guides_.FinishTrigGuide(tier);
    EXPECT_EQ(golfer_.log.TakeLines().size(), 1u);
    EXPECT_EQ(golfer_.Account().trigGuideList.size(), 1u);
}
}  // namespace
