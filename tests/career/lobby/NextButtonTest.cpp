// What a press of Next leads to, with real career steps and a recorder in place of the screens.
#include "career/lobby/NextButton.h"

#include <gmock/gmock.h>

#include "../flow/ScreenRecorder.h"
#include "../sim/Career.h"
#include "career/flow/CareerQueries.h"
#include "career/flow/GuideManager.h"
#include "career/flow/PromptData.h"
#include "career/lobby/LobbyData.h"
#include "core/ActionManager.h"
#include "core/DevelopManager.h"
#include "core/i18nManager.h"
#include "facade/CareerStep.h"

namespace {
using testing::ElementsAre;
using testing::IsEmpty;
using Calls = std::vector<std::string>;

// Plays the home page for the button. After a wipe it holds the step back, as a running transition
// does, until the test lets go of stepHold.
class FakeHome final : public INextButtonHost {
public:
    bool enabled = true;
    std::shared_ptr<void> stepHold;
    std::string lastAnimation;  // since the last call of Press: "wipe", "bounce", or empty for none

    void PlayNextButtonAnim(bool withWipe) override {
        lastAnimation = withWipe ? "wipe" : "bounce";
        // Assigning a new value also releases the hold of an earlier wipe. A bounce holds nothing
        // back.
        stepHold = withWipe ? CareerStep::DelayEndWhileHeld() : nullptr;
    }
    void SetNextButtonEnabled(bool isEnabled) override { enabled = isEnabled; }
};

class NextButtonPress : public testing::Test {
protected:
    // Uses up the press that starts the first season and drops its traces, so every test begins
    // with a golfer in mid-season and empty records.
    NextButtonPress() {
        RegisterGuideManager();
        i18nManager::LoadTxtByLanguage();
        Press();  // leads to the start of the first season
        screens_.TakeCalls();
        career_.tips.clear();
        career_.log.TakeLines();
    }
    // The flag lives in a singleton and would otherwise carry over to the next test.
    ~NextButtonPress() override { DevelopManager::Instance().clickDebugNext.value = false; }

    // Presses the button and sees the whole step through, including the end of a wipe.
    void Press() {
        home_.lastAnimation.clear();
        nextButton_.OnClickNextBtn(UIDataManager::GetNextScheduleData());
        WaitForStep();
    }
    void WaitForStep() {
        // Lets go of the hold first, since a step that waits for the wipe would never end and the
        // loop would not stop.
        home_.stepHold = nullptr;
        // Work for the main thread is done frame by frame. At least one frame runs, even if the
        // step has ended already.
        do {
            MainThreadQueue::RunFrame();
        } while (nextButton_.IsStepRunning());
    }
    // The state in which the next press is possible: no step is running, the button is enabled and
    // every block on the input was taken back.
    void ExpectIdle() {
        EXPECT_FALSE(nextButton_.IsStepRunning());
        EXPECT_FALSE(CareerStep::IsRunning());
        EXPECT_TRUE(home_.enabled);
        EXPECT_EQ(screens_.inputBlockCount, 0);
    }
    // Presses Next until the golfer has a round within a week, which the following press will play.
    void PressUntilARoundIsNext() {
        // A press with an empty schedule only lets days pass. Its calendar has to be finished each
        // time before the next press.
        while (UIDataManager::GetNextScheduleData().IsEmptySchedule()) {
            Press();
            FinishCalendar();
        }
        screens_.TakeCalls();
    }
    void FinishCalendar() {
        // Calls back as the calendar does at its end. If the last screen shown was another one,
        // the cast gives null and nothing happens. At least one screen must have been shown
        // before.
        if (const auto calendar = std::dynamic_pointer_cast<CalendarUIProperties>(screens_.shownData.back()))
            calendar->callback();
    }

    Career career_;
    ScreenRecorder screens_;
    FakeHome home_;
    // Declared after home_, which it is built with, so it is created later and destroyed first.
    NextButton nextButton_{home_};
};

TEST_F(NextButtonPress, ShowsCalendarForAWeekBeforeTheResults) {
    const Date dateBefore = FastLink::Today();
    Press();
    EXPECT_EQ(home_.lastAnimation, "bounce");
    ASSERT_EQ((FastLink::Today() - dateBefore).Days(), 7);
    EXPECT_THAT(screens_.TakeCalls(), ElementsAre("end wipe", "CalendarUI"));
    // The step is over, yet the button stays disabled until the calendar calls back and the home
    // page is shown.
    EXPECT_FALSE(home_.enabled);
    const auto calendar = std::dynamic_pointer_cast<CalendarUIProperties>(screens_.shownData.back());
    ASSERT_TRUE(calendar);
    // The calendar gets the date from before the step, as the golfer's own date has already moved
    // on by 7 days.
    EXPECT_EQ(calendar->startDate, dateBefore);
    EXPECT_EQ(calendar->endDate, FastLink::Today());
    calendar->callback();
    EXPECT_THAT(screens_.TakeCalls(), ElementsAre("close all", "home"));
    ExpectIdle();
}

TEST_F(NextButtonPress, RoundOpensWhenTheWipeHasEnded) {
    PressUntilARoundIsNext();
    const std::int64_t moneyBefore = career_.Role().money;
    // Doesn't use Press, which would end the wipe at once. The test needs the time in between.
    nextButton_.OnClickNextBtn(UIDataManager::GetNextScheduleData());
    EXPECT_EQ(home_.lastAnimation, "wipe");
    EXPECT_FALSE(home_.enabled);
    EXPECT_EQ(screens_.inputBlockCount, 1);

    // The result waits for the transition to end, and a second press is ignored.
    while (CareerStep::IsThreadWorking()) MainThreadQueue::RunFrame();
    nextButton_.OnClickNextBtn(VOScheduleData());
    EXPECT_TRUE(nextButton_.IsStepRunning());
    EXPECT_THAT(screens_.TakeCalls(), IsEmpty());

    WaitForStep();
    EXPECT_THAT(screens_.TakeCalls(), ElementsAre("close all", "BattleStrokePlayHolesUI"));
    ExpectIdle();
    // The second press came during the step and must not have added the prize money again.
    EXPECT_EQ(career_.Role().money, moneyBefore + GameLogic::Round().GetBattleErning()) << "prize money counts once";
}

TEST_F(NextButtonPress, OpensRecoveryScreenForATiredGolfer) {
    PressUntilARoundIsNext();
    // Too little energy for the round that is next, so the recovery screen opens in its place and
    // no day passes.
    career_.Role().energy = 5;
    career_.Role().energyUpdate = TimeUtils::UTCTimeStampByStartup();
    const Date dateBefore = FastLink::Today();
    Press();
    EXPECT_EQ(home_.lastAnimation, "bounce");
    EXPECT_THAT(screens_.TakeCalls(), ElementsAre("RecoverUI"));
    const auto data = std::dynamic_pointer_cast<VORecoverData>(screens_.shownData.back());
    ASSERT_TRUE(data);
    EXPECT_TRUE(data->IsEnergy);
    EXPECT_FALSE(data->PopNextPanel);
    EXPECT_EQ(FastLink::Today(), dateBefore);
    ExpectIdle();
}

TEST_F(NextButtonPress, OpensCooldownScreenDuringACooldown) {
    // At this age the golfer has to wait for the season, so the press leads to the cooldown screen
    // without any animation.
    career_.Summary().age = 19;
    Press();
    EXPECT_EQ(home_.lastAnimation, "");
    EXPECT_THAT(screens_.TakeCalls(), ElementsAre("end wipe", "MatchCdUI"));
    ExpectIdle();
}

TEST_F(NextButtonPress, OpensFarewellForARetiredGolfer) {
    career_.Summary().isRetire = true;
    Press();
    EXPECT_THAT(screens_.TakeCalls(), ElementsAre("end wipe", "RetireUI"));
    EXPECT_THAT(career_.tips, ElementsAre("END"));
    ExpectIdle();
}

TEST_F(NextButtonPress, FailedStepRestoresTheLastSave) {
    const Date savedDate = FastLink::Today();
    const int diamonds = career_.Account().Diamond();
    // A change that isn't saved. It must be gone after the failed step, along with the impossible
    // date.
    career_.Account().SetDiamond(diamonds + 1);
    career_.Role().today = Date(9999, 12, 31);  // the last possible date, so the step fails
    nextButton_.OnClickNextBtn(VOScheduleData());
    WaitForStep();
    EXPECT_THAT(screens_.TakeCalls(), ElementsAre("end wipe", "home"));
    EXPECT_EQ(career_.tips.size(), 1u);
    EXPECT_EQ(FastLink::Today(), savedDate);
    EXPECT_EQ(career_.Account().Diamond(), diamonds);
    ExpectIdle();
    // The failure must leave nothing behind that blocks the button: the next press moves the date
    // again.
    Press();
    EXPECT_GT(FastLink::Today(), savedDate);
}

TEST_F(NextButtonPress, FailedSaveShowsANoticeAndContinues) {
    const Date dateBefore = FastLink::Today();
    // Every attempt to save fails from here. The player is told once, and the days pass as usual.
    career_.disk->isFull = true;
    Press();
    EXPECT_THAT(career_.tips, testing::Contains(i18nManager::i18n("cs_save_write_failed")).Times(1));
    EXPECT_GT(FastLink::Today(), dateBefore);
    EXPECT_THAT(screens_.TakeCalls(), ElementsAre("end wipe", "CalendarUI"));
}

TEST_F(NextButtonPress, DebugButtonSavesNothingUntilResultsWereShown) {
    // Forgets the saves made before, so the list shows only what the debug button causes.
    career_.disk->saveCounts.clear();
    nextButton_.OnClickDebugNextBtn(UIDataManager::GetNextScheduleData());
    WaitForStep();
    EXPECT_THAT(career_.disk->saveCounts, IsEmpty());
    FinishCalendar();
    // Once the calendar has finished, a normal press saves again.
    Press();
    EXPECT_FALSE(career_.disk->saveCounts.empty());
}

TEST_F(NextButtonPress, SavingResumesWhenDebugButtonPlaysNoDays) {
    PressUntilARoundIsNext();
    const std::function<void()> preventStepFunctions[] = {
        [this] {  // the golfer is too tired
            career_.Role().energy = 5;
            career_.Role().energyUpdate = TimeUtils::UTCTimeStampByStartup();
        },
        [this] { career_.Summary().isRetire = true; },
    };
    // The cases build on each other: the energy is restored at the end of each round, while the
    // retirement stays and therefore has to come last.
    for (const auto& preventStep : preventStepFunctions) {
        preventStep();
        nextButton_.OnClickDebugNextBtn(UIDataManager::GetNextScheduleData());
        // The press may be turned down before a step starts, and then there is nothing to wait
        // for.
        if (nextButton_.IsStepRunning()) WaitForStep();
        ExpectIdle();
        // While the flag is set, saving is off. A press that plays no days has no results to show,
        // so the flag must be cleared right away.
        EXPECT_FALSE(DevelopManager::Instance().clickDebugNext.value) << home_.lastAnimation;
        career_.Role().energy = 100;
    }
}
}  // namespace
