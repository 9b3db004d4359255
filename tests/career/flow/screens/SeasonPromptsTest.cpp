// The start of a season, the coach's target and the events of a golfer's life, on the career's home page.
#include <gmock/gmock.h>

#include "../../CareerScreensTest.h"
#include "career/flow/screens/FlowScreens.h"
#include "career/flow/screens/MatchStartBannerUI.h"
#include "career/flow/screens/RandomChoseUI.h"
#include "career/flow/screens/SeasonTargetUI.h"
#include "core/ActionManager.h"
#include "core/AudioManager.h"
#include "data/conf/ConfCalendarEnums.h"
#include "ui/common/screens/ReviewRateUI.h"

using testing::Contains;
using testing::HasSubstr;

namespace {
class SeasonPrompts : public CareerScreensTest {
protected:
    void SetUp() override {
        CareerScreensTest::SetUp();
        RegisterFlowScreens();
        // Replaces the opening of the next result page with a counter, so a test sees how often a
        // prompt passed control on.
        ICheckNextPop::OpenNextScreenCallback() = [this] { ++nextPageCount_; };
        log.TakeLines();
    }
    int nextPageCount_ = 0;
};

TEST_F(SeasonPrompts, SeasonStartBannerClosesByItself) {
    ScopedListeners listeners;
    int refreshCount = 0;
    // The listener refers to a local variable, so it must not outlive the test. That is why it is
    // added through the scoped object.
    listeners.Add(ActionManager::Common::RefreshMainUI, [&] { ++refreshCount; });
    const auto& banner = Open<MatchStartBannerUI>(std::make_shared<VOMatchStartBannerData>(ConfMatchEnum::CGL, 2));
    // The shine waits for the banner to come in, and runs after 1 s.
    EXPECT_FALSE(banner.bgShiny->shine);
    Run(1);
    EXPECT_TRUE(banner.bgShiny->shine);
    EXPECT_EQ(banner.stageNames[0]->text.Get(), "College Playoffs");
    EXPECT_EQ(nextPageCount_, 0);
    Run(1.3);
    EXPECT_FALSE(IsActive(&banner));
    EXPECT_EQ(nextPageCount_, 1);
    // Closing refreshes the home page once and passes on to the next page once.
    EXPECT_EQ(refreshCount, 1);
    // Stage 2 of the college season doesn't ask for a review.
    EXPECT_FALSE(ui().IsWindowOpen<ReviewRateUI>());

    // The result page after a banner may be another banner. The review window must still open, as the first banner is
    // that of the Copper Pin.
    ICheckNextPop::OpenNextScreenCallback() = [this] {
        // The count is already 1 from the first banner, so this is true when the Tier_B banner
        // ends. The Tier_A banner then opens from inside the closing of that one.
        if (++nextPageCount_ == 2)
            ui().ShowPanel<MatchStartBannerUI>(std::make_shared<VOMatchStartBannerData>(ConfMatchEnum::Tier_A, 1));
    };
    Open<MatchStartBannerUI>(std::make_shared<VOMatchStartBannerData>(ConfMatchEnum::Tier_B, 1));
    Run(2.4);
    EXPECT_TRUE(ui().IsWindowOpen<ReviewRateUI>());
    // The same screen object shows all banners, so this one is active again with the data of
    // Tier_A.
    EXPECT_TRUE(IsActive(&banner));
    Run(3);
    // The Tier_B banner made it 2 and the Tier_A banner makes it 3.
    EXPECT_EQ(nextPageCount_, 3);

    // When something else closes the banner, no result page follows.
    Open<MatchStartBannerUI>(std::make_shared<VOMatchStartBannerData>(ConfMatchEnum::CGL, 1));
    ui().CloseAll();
    Run(3);
    EXPECT_EQ(nextPageCount_, 3);
}

TEST_F(SeasonPrompts, CoachShowsTargetAndLaterItsResult) {
    using Verdict = SeasonTargetUIProperties::Verdict;
    // Target 1 has a reward whose last part, 20, is the amount on the screen. Target 2 has none.
    SetTable<ConfTarget>(
        "Id,TargetTexts,Dialogue,OnSuccess,OnFail,Reward\n1,Win,Please,Thanks,Oh,1:2:20\n2,Win,Please,a,b,\n");
    // Opens the page for a target of which only the ID is set.
    const auto open = [&](int id, Verdict verdict) -> SeasonTargetUI& {
        TargetData target;
        target.targetId = id;
        return Open<SeasonTargetUI>(std::make_shared<SeasonTargetUIProperties>(target, verdict));
    };
    struct Case {
        Verdict verdict;
        const char *dialogue, *button;
        bool isMet, isMissed;
    };
    // Missed comes first, so the open target after it shows whether the images of an earlier
    // verdict are taken away again.
    for (const Case& c : {Case{Verdict::Missed, "Oh", "Such is golf", false, true},
                          {Verdict::Open, "Please", "Yes", false, false},
                          {Verdict::Met, "Thanks", "Yes", true, false}}) {
        SeasonTargetUI& screen = open(1, c.verdict);
        EXPECT_EQ(screen.dialogText->text.Get(), c.dialogue);
        EXPECT_EQ(screen.btnText->text.Get(), c.button);
        EXPECT_EQ(screen.targetItem->successImage->IsActive(), c.isMet);
        EXPECT_EQ(screen.targetItem->failImage->IsActive(), c.isMissed);
        EXPECT_EQ(screen.rewardText->text.Get(), "20");
        screen.okBtn->Click();
        // The second click must not open another page: six clicks in the loop add up to 3 pages.
        screen.okBtn->Click();
        EXPECT_FALSE(IsActive(&screen));
    }
    EXPECT_EQ(nextPageCount_, 3);
    // Without a reward the whole panel is hidden. This page isn't confirmed, so it adds nothing to
    // the count.
    EXPECT_FALSE(open(2, Verdict::Open).rewardPanel->IsActive());
    // Target 3 isn't in the table. The page must still open and its button must still lead on, or
    // the player would be stuck.
    open(3, Verdict::Open).okBtn->Click();
    EXPECT_EQ(nextPageCount_, 4);
    EXPECT_THAT(log.TakeLines(), Contains(HasSubstr("ConfTarget is null, id = 3")).Times(1));
}

class LifeEvents : public SeasonPrompts {
protected:
    void SetUp() override {
        SeasonPrompts::SetUp();
        // The events differ in their answers: event 1 has two, event 2 has one and event 3 has
        // none. Answer 12 has neither reward nor message.
        SetTable<ConfGameEventUser>(
            "Id,Name,Desc,Pic\n1,One,Text,event_bus\n2,Two,Text,event_bus\n3,Three,Text,event_bus\n");
        SetTable<ConfGameEventUserChoose>(
            "Id,GameEventId,Desc,Reward,Message\n11,1,Yes,1:1:100,Well done\n12,1,No,,\n21,2,Fine,1:1:7,So it is\n");
        log.TakeLines();
    }
    // Joins the texts of the active buttons, each followed by a space. Buttons without an answer
    // are inactive and left out, so an event without answers gives an empty string.
    static std::string VisibleAnswers(const RandomChoseUI& screen) {
        std::string text;
        for (const auto& button : screen.greenButtonChoose) {
            if (IsActive(button.Get())) text += button->GetNode()->GetInChildren<Text>()->text.Get() + " ";
        }
        return text;
    }
    std::int64_t Money() { return career_->Role().money; }
};

TEST_F(LifeEvents, AnswerGrantsItsReward) {
    const std::int64_t initialMoney = Money();
    // Event 99 doesn't exist and must be skipped with a single log line, without ending the
    // series. The flag says that the result pages continue after the last event.
    auto& screen = Open<RandomChoseUI>(std::make_shared<VORandomChoseData>(std::vector{1, 99, 2, 3}, true));
    EXPECT_EQ(screen.title->text.Get() + ": " + VisibleAnswers(screen), "One: Yes No ");
    screen.greenButtonChoose[0]->Click();
    EXPECT_EQ(Money() - initialMoney, 100);
    EXPECT_THAT(log.TakeLines(), Contains(HasSubstr("ConfGameEventUser is null, id = 99")).Times(1));
    // If this tap counted for event 2, its reward of 7 would make the gain 107.
    screen.greenButtonChoose[0]->Click();  // the second tap of two quick ones
    EXPECT_EQ(Money() - initialMoney, 100) << "the player can't have read the second event yet";
    Run(0.5);
    EXPECT_THAT(NewestTip(), HasSubstr("Well done"));

    EXPECT_EQ(screen.title->text.Get() + ": " + VisibleAnswers(screen), "Two: Fine ");
    // Closing leaves only the current event, and the next one follows in the same screen.
    screen.closeBtn->Click();
    Run(0.5);
    EXPECT_EQ(Money() - initialMoney, 100) << "closing the event gives nothing";
    EXPECT_EQ(screen.title->text.Get() + ": " + VisibleAnswers(screen), "Three: ");
    // An event without answers can still be left this way. As it is the last one, the screen
    // closes and the next page follows once.
    screen.closeBtn->Click();
    EXPECT_FALSE(IsActive(&screen));
    EXPECT_EQ(nextPageCount_, 1);
}

TEST_F(LifeEvents, StandaloneEventDoesNotContinueResultPages) {
    // The flag is false here, so the end of the event must not open a result page.
    auto& screen = Open<RandomChoseUI>(std::make_shared<VORandomChoseData>(std::vector{1}, false));
    // The second button is the answer No, which has no message, so no tip may appear.
    screen.greenButtonChoose[1]->Click();
    EXPECT_FALSE(IsActive(&screen));
    EXPECT_EQ(nextPageCount_, 0);
    EXPECT_EQ(NewestTip(), "");
}
}  // namespace
