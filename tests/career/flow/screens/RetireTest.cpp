// The farewell plays by itself, and the player can skip its highlights.
#include "career/flow/screens/RetireUI.h"

#include <gmock/gmock.h>

#include "../../CareerScreensTest.h"
#include "career/flow/screens/FlowScreens.h"
#include "data/conf/ConfCalendarEnums.h"

namespace {
class Retire : public CareerScreensTest {
protected:
    void SetUp() override {
        CareerScreensTest::SetUp();
        RegisterFlowScreens();
        // Typing "Hi" takes 0.1 s, and the text then stays for 1 s.
        SetTable<ConfRetireText>("Id,Type,MatchId,HonorId,Text\n1,0,0,0,Hi\n2,1,1001,0,{year}\n");
        // Gives the career a year to report. The highlight text {year} becomes 2026 from this
        // entry.
        career_->Role().careerData.matchLogs[ConfMatchEnum::CGL][2026].rank = 3;
    }
    // Adds up to 6.95 s from opening to the highlights. The 1.1 s in it are the typing of "Hi" and
    // the time the text stays, so another speech text in the table needs another sum.
    static constexpr float kSpeechSeconds = 1.5f + 1.5f + 3 * 0.75f + 0.3f + 1.1f + 0.3f;
};

TEST_F(Retire, ShowsHighlightsAfterSpeechThenCloses) {
    for (int showing = 0; showing < 2; ++showing) {  // the farewell can be shown again
        RetireUI& farewell = Open<RetireUI>();
        // Stops at 6.25 s, while the speech is on show. Another 0.5 s lead to 6.75 s, when the
        // highlights have just begun.
        Run(kSpeechSeconds - 0.7f);
        EXPECT_FALSE(IsActive(farewell.resultPanel->Get<RectTransform>())) << showing;
        EXPECT_EQ(farewell.tipText->text.Get(), "Hi");
        Run(0.5);
        EXPECT_TRUE(IsActive(farewell.contentText));
        EXPECT_EQ(farewell.contentText->text.Get(), "2026");
        // The text scrolls in from below the mask until its end has left it, so the way is the
        // height of both.
        const float scrollDistance = farewell.resultMask->Height() + farewell.contentText->PreferredHeight();
        // messagePixcelMoveTime is the time for one unit of the way. The screen outlasts the
        // scrolling by a moment and then closes by itself.
        Run(0.5f + scrollDistance * farewell.messagePixcelMoveTime + 1);
        EXPECT_TRUE(IsScreenOpen<RetireUI>());
        Run(1);
        EXPECT_FALSE(IsScreenOpen<RetireUI>());
    }
}

TEST_F(Retire, TapShowsTheSkipButtonBriefly) {
    RetireUI& farewell = Open<RetireUI>();
    // A tap during the speech must have no effect later, so the skip button is still hidden when
    // the highlights begin.
    farewell.resultDarkButton->Click();  // the button isn't visible yet
    Run(kSpeechSeconds);
    EXPECT_FALSE(IsActive(farewell.skipResultButton));
    farewell.resultDarkButton->Click();
    Run(1);
    EXPECT_TRUE(IsActive(farewell.skipResultButton));
    // 3 s after the tap the button is gone again, and it takes another tap to bring it back.
    Run(2);
    EXPECT_FALSE(IsActive(farewell.skipResultButton));
    farewell.resultDarkButton->Click();
    Run(0.5);
    farewell.skipResultButton->Click();
    // A quick second tap must not disturb the closing, which takes between 1 and 2 s.
    farewell.skipResultButton->Click();
    Run(1);
    EXPECT_TRUE(IsScreenOpen<RetireUI>());
    Run(1);
    EXPECT_FALSE(IsScreenOpen<RetireUI>());
}

TEST_F(Retire, ClosingFromOutsideStopsAllAnimations) {
    Open<RetireUI>();
    Run(3);
    ui().CloseAll();
    Run(1);
    // Taken after a first showing was cut off, so tweens that stay for other reasons are part of
    // the baseline.
    const int tweenCount = Tweens::Count();
    Open<RetireUI>();
    // Cuts off the second showing during the highlights, where the first was cut off during the
    // speech. Each phase has its own animations to stop.
    Run(kSpeechSeconds + 2);
    ui().CloseAll();
    Run(0.1f);
    EXPECT_LE(Tweens::Count(), tweenCount);
    Run(20);
    EXPECT_FALSE(IsScreenOpen<RetireUI>());
}
}  // namespace
