// What a press of Next leads to, with real career steps and a recorder in place of the screens.
#include "career/lobby/NextButton.h"

#include <gmock/gmock.h>

#include "../flow/ScreenRecorder.h"
#include "../sim/Career.h"
#include "career/flow/GuideManager.h"
#include "career/flow/PromptData.h"
#include "career/flow/Queries.h"
#include "career/lobby/LobbyData.h"
#include "core/ActionManager.h"
#include "core/DevelopManager.h"
#include "core/i18nManager.h"
#include "facade/CareerStep.h"

namespace {
using testing::ElementsAre;
using testing::IsEmpty;
using Calls = std::vector<std::string>;

class Home final : public INextButtonHost {
public:
    bool enabled = true;
    std::shared_ptr<void> wipe;
    std::string pressed;  // "wipe", "bounce", or empty before the first animation

    void PlayNextButtonAnim(bool withWipe) override {
        pressed = withWipe ? "wipe" : "bounce";
        wipe = withWipe ? CareerStep::KeepShownWhileHeld() : nullptr;
    }
    void SetNextEnabled(bool on) override { enabled = on; }
};

class NextButtonPress : public testing::Test {
protected:
    NextButtonPress() {
        RegisterGuideManager();
        i18nManager::LoadTxtByLanguage();
        Press();  // leads to the start of the first season
        screens_.Take();
        career_.tips.clear();
        career_.log.Take();
    }
    ~NextButtonPress() override { DevelopManager::Instance().clickDebugNext.value = false; }

    void Press() {
        home_.pressed.clear();
        next_.OnClickNextBtn(UIDataManager::GetNextScheduleData());
        Wait();
    }
    void Wait() {
        home_.wipe = nullptr;
        do {
            WorkQueue::RunFrame();
        } while (next_.IsStepRunning());
    }
    void ExpectIdle() {
        EXPECT_FALSE(next_.IsStepRunning());
        EXPECT_FALSE(CareerStep::Running());
        EXPECT_TRUE(home_.enabled);
        EXPECT_EQ(screens_.inputBlockCount, 0);
    }
    // Presses Next until the golfer has a round within a week, which the following press will play.
    void PressUntilARoundIsNext() {
        while (UIDataManager::GetNextScheduleData().IsEmptySchedule()) {
            Press();
            FinishCalendar();
        }
        screens_.Take();
    }
    void FinishCalendar() {
        if (const auto days = std::dynamic_pointer_cast<CalendarUIProperties>(screens_.shownData.back()))
            days->callback();
    }

    Career career_;
    ScreenRecorder screens_;
    Home home_;
    NextButton next_{home_};
};

TEST_F(NextButtonPress, ShowsCalendarForAWeekBeforeTheResults) {
    const Date before = FastLink::Today();
    Press();
    EXPECT_EQ(home_.pressed, "bounce");
    ASSERT_EQ((FastLink::Today() - before).Days(), 7);
    EXPECT_THAT(screens_.Take(), ElementsAre("close wipe", "CalendarUI"));
    EXPECT_FALSE(home_.enabled);
    const auto days = std::dynamic_pointer_cast<CalendarUIProperties>(screens_.shownData.back());
    ASSERT_TRUE(days);
    EXPECT_EQ(days->startDate, before);
    EXPECT_EQ(days->endDate, FastLink::Today());
    days->callback();
    EXPECT_THAT(screens_.Take(), ElementsAre("close all", "home"));
    ExpectIdle();
}

TEST_F(NextButtonPress, PlaysWipeIntoARoundThenShowsResults) {
    PressUntilARoundIsNext();
    const std::int64_t money = career_.Role().money;
    next_.OnClickNextBtn(UIDataManager::GetNextScheduleData());
    EXPECT_EQ(home_.pressed, "wipe");
    EXPECT_FALSE(home_.enabled);
    EXPECT_EQ(screens_.inputBlockCount, 1);

    // The result waits for the transition to end, and a second press is ignored.
    while (CareerStep::Working()) WorkQueue::RunFrame();
    next_.OnClickNextBtn(VOScheduleData());
    EXPECT_TRUE(next_.IsStepRunning());
    EXPECT_THAT(screens_.Take(), IsEmpty());

    Wait();
    EXPECT_THAT(screens_.Take(), ElementsAre("close all", "BattleStrokePlayHolesUI"));
    ExpectIdle();
    EXPECT_EQ(career_.Role().money, money + GameLogic::Round().GetBattleErning()) << "prize money counts once";
}

TEST_F(NextButtonPress, IsRefusedToATiredGolfer) {
    PressUntilARoundIsNext();
    career_.Role().energy = 5;
    career_.Role().energyUpdate = TimeUtils::UTCTimeStampByStartup();
    const Date before = FastLink::Today();
    Press();
    EXPECT_EQ(home_.pressed, "bounce");
    EXPECT_THAT(screens_.Take(), ElementsAre("RecoverUI"));
    const auto data = std::dynamic_pointer_cast<VORecoverData>(screens_.shownData.back());
    ASSERT_TRUE(data);
    EXPECT_TRUE(data->IsEnergy);
    EXPECT_FALSE(data->PopNextPanel);
    EXPECT_EQ(FastLink::Today(), before);
    ExpectIdle();
}

TEST_F(NextButtonPress, OpensCooldownScreenDuringACooldown) {
    career_.Summary().age = 19;
    Press();
    EXPECT_EQ(home_.pressed, "");
    EXPECT_THAT(screens_.Take(), ElementsAre("close wipe", "MatchCdUI"));
    ExpectIdle();
}

TEST_F(NextButtonPress, OpensFarewellForARetiredGolfer) {
    career_.Summary().isRetire = true;
    Press();
    EXPECT_THAT(screens_.Take(), ElementsAre("close wipe", "RetireUI"));
    EXPECT_THAT(career_.tips, ElementsAre("END"));
    ExpectIdle();
}

TEST_F(NextButtonPress, AFailedStepLeadsBackToTheLastSave) {
    const Date saved = FastLink::Today();
    const int diamonds = career_.Account().Diamond();
    career_.Account().SetDiamond(diamonds + 1);
    career_.Role().today = Date(9999, 12, 31);  // the last possible date, so the step fails
    next_.OnClickNextBtn(VOScheduleData());
    Wait();
    EXPECT_THAT(screens_.Take(), ElementsAre("close wipe", "home"));
    EXPECT_EQ(career_.tips.size(), 1u);
    EXPECT_EQ(FastLink::Today(), saved);
    EXPECT_EQ(career_.Account().Diamond(), diamonds);
    ExpectIdle();
    Press();
    EXPECT_GT(FastLink::Today(), saved);
}

TEST_F(NextButtonPress, FailedSaveShowsANoticeAndContinues) {
    const Date before = FastLink::Today();
    career_.disk->full = true;
    Press();
    EXPECT_THAT(career_.tips, testing::Contains(i18nManager::i18n("cs_save_write_failed")).Times(1));
    EXPECT_GT(FastLink::Today(), before);
    EXPECT_THAT(screens_.Take(), ElementsAre("close wipe", "CalendarUI"));
}

TEST_F(NextButtonPress, DeveloperPressSavesNothingUntilResultsWereShown) {
    career_.disk->saved.clear();
    next_.OnClickDebugNextBtn(UIDataManager::GetNextScheduleData());
    Wait();
    EXPECT_THAT(career_.disk->saved, IsEmpty());
    FinishCalendar();
    Press();
    EXPECT_FALSE(career_.disk->saved.empty());
}

TEST_F(NextButtonPress, DeveloperPressKeepsSavingOnWithoutACareerStep) {
    PressUntilARoundIsNext();
    const std::function<void()> reasons[] = {
        [this] {  // the golfer is too tired
            career_.Role().energy = 5;
            career_.Role().energyUpdate = TimeUtils::UTCTimeStampByStartup();
        },
        [this] { career_.Summary().isRetire = true; },
    };
    for (const auto& reason : reasons) {
        reason();
        next_.OnClickDebugNextBtn(UIDataManager::GetNextScheduleData());
        if (next_.IsStepRunning()) Wait();
        ExpectIdle();
        EXPECT_FALSE(DevelopManager::Instance().clickDebugNext.value) << home_.pressed;
        career_.Role().energy = 100;
    }
}
}  // namespace
