// Tips, questions, rewards, cards, notices and the wait mask: ./test popups
#include <proto/proto_shop.pb.h>

#include "ScreensFixture.h"
#include "core/ActionManager.h"
#include "data/conf/AutoLoadConf.h"
#include "data/conf/ConfItemEnums.h"
#include "engine/base/Device.h"
#include "engine/base/Preferences.h"
#include "engine/canvas/Group.h"
#include "facade/NoticeData.h"
#include "league/screens/LeagueRewards.h"
#include "ui/common/PopUpData.h"
#include "ui/common/screens/GameUpdateUI.h"
#include "ui/common/screens/GoodsTipsUI.h"
#include "ui/common/screens/HelpTipsUI.h"
#include "ui/common/screens/NetworkMaskUI.h"
#include "ui/common/screens/ObtainItemsUI.h"
#include "ui/common/screens/ReviewRateUI.h"
#include "ui/common/screens/SecondaryConfirmUI.h"
#include "ui/common/screens/TipsUI.h"
#include "ui/common/screens/WelcomeStarterUI.h"

using testing::Contains;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {
// Opens pop-ups the way the game does, through UIUtil or the window manager, lets frames pass and
// reads the screens that result. Many tests share one concern: what happens when a second request
// arrives while the first is still shown, fading or closing. Depending on the pop-up, the request
// joins a queue, replaces the content or restarts a timer. Buttons are pressed directly through
// Click, and Run must follow where an animation or a queued pop-up needs time. Messages in the
// captured log are part of the expected results.
class PopUps : public ScreensTest {
protected:
    // Texts of the tips on the screen, the lowest first.
    static std::vector<std::string> VisibleTips() {
        std::vector<std::string> texts;
        for (const Node* node : FindScreen<TipsUI>()->tipParent->Children()) {
            // Tips that have faded out stay as children of the same parent but are inactive, so
            // they are skipped.
            if (node->IsActive()) texts.push_back(node->Get<TipItem>()->tipText->text);
        }
        return texts;
    }
    static ItemData Money(int count) { return {ConfItemTypeEnum::RESOUCE, 1, count}; }
    static std::vector<ItemData> Items(int count) { return std::vector<ItemData>(count, Money(5)); }
    // Counts of the items in the reward pop-up; empty when it is closed.
    static std::vector<std::string> ShownRewardCounts() {
        std::vector<std::string> counts;
        // A closed window must count as empty, whatever cells it still holds.
        if (!IsScreenOpen<ObtainItemsUI>()) return counts;
        for (const Node* cell : FindScreen<ObtainItemsUI>()->itemParent->GetNode()->Children()) {
            if (cell->IsActive()) counts.push_back(cell->Get<RewardItem>()->countText->text);
        }
        return counts;
    }
    static void CloseRewards() {
        FindScreen<ObtainItemsUI>()->closeBtn->Click();
        // The next waiting list appears only after some frames, so the helper waits for it before
        // a test reads the counts.
        Run(0.1f);
    }
};

TEST_F(PopUps, OlderTipsFadeWhenNewOnesAppear) {
    UIUtil::ShowTip("one");
    Run(0.5f);
    UIUtil::ShowTip("two");
    EXPECT_THAT(VisibleTips(), ElementsAre("one", "two"));
    Run(0.4f);  // the first tip needs 0.3 s to fade
    EXPECT_THAT(VisibleTips(), ElementsAre("two"));
    // No frame passes between these calls, so "two" has no time to fade and all five are visible
    // together.
    for (const char* text : {"three", "four", "five", "six"}) UIUtil::ShowTip(text);
    EXPECT_THAT(VisibleTips(), ElementsAre("two", "three", "four", "five", "six"))
        << "the pool must grow beyond its first three tips";
    // The screen must close by itself between 1.2 s and 1.5 s after the last tip.
    Run(1.2f);
    EXPECT_TRUE(IsScreenOpen<TipsUI>());
    Run(0.3f);
    EXPECT_FALSE(IsScreenOpen<TipsUI>());
    UIUtil::ShowTip("again");
    // A tip that is used again must start at height 0, not where newer tips had pushed it before.
    EXPECT_EQ(FindScreen<TipsUI>()->tipParent->GetInChildren<TipItem>()->tipItem->LocalPosition().y, 0);
    EXPECT_THAT(log.TakeLines(), IsEmpty());
}

TEST_F(PopUps, ConfirmActionCanAskAnotherQuestion) {
    std::vector<std::string> events;
    // The accessor returns a reference to the callback, so assigning to it replaces the one in
    // use.
    ICheckNextPop::OpenNextScreenCallback() = [&] { events.push_back("next"); };
    const auto askQuestion = [&](const std::string& text, std::function<void()> confirmAction, bool needsNextPop) {
        ui().OpenWindow<SecondaryConfirmUI>(std::make_shared<SecondaryConfirmUIProperties>(
            text, std::move(confirmAction), [&events] { events.push_back("no"); }, needsNextPop, false, false));
    };
    // The confirm action opens the same window again while the first answer is still being
    // handled. If the window closed itself after running the action, it would take the second
    // question with it.
    askQuestion("first", [&] { askQuestion("second", {}, false); }, true);
    Run(1);
    auto* dialog = FindScreen<SecondaryConfirmUI>();
    EXPECT_FALSE(dialog->allResourceItem->GetNode()->IsActive()) << "the question has no price, so it shows no money";
    dialog->confirmBtn->Click();
    EXPECT_TRUE(IsScreenOpen<SecondaryConfirmUI>());
    EXPECT_EQ(dialog->contentText->text.Get(), "second");
    EXPECT_THAT(events, ElementsAre("next")) << "the answer to the first question must open the next screen";
    dialog->closeBtn->Click();
    EXPECT_FALSE(IsScreenOpen<SecondaryConfirmUI>());
    // The second question was asked without a next pop, so closing it adds only "no". The close
    // button counts as a refusal.
    EXPECT_THAT(events, ElementsAre("next", "no"));
}

TEST_F(PopUps, NoticeReappearsUntilThePlayerConfirmsIt) {
    const auto noticeText = [] {
        return IsScreenOpen<SecondaryConfirmUI>() ? FindScreen<SecondaryConfirmUI>()->contentText->text.Get() : "";
    };
    const auto raiseSecondUpdate = [] {
        Run(1);
        // Waiting notices are shown on the update that comes once a second, so the test raises it
        // by hand. The runs before and after it give windows time to close and open.
        ActionManager::Update::OnSecondUpdate.Raise();
        Run(1);
    };
    // An ordinary question occupies the dialog first; the notices must wait and must not replace
    // it.
    UIUtil::ShowSecondaryConfirm("a question", {}, {});
    Run(1);
    // The first notice is raised twice but must be queued once: after both texts are confirmed,
    // nothing may be left.
    for (const char* textKey : {"cs_save_copy_used", "cs_lg_server_file_damaged", "cs_save_copy_used"})
        TheAppCallbacks().ShowNotice(textKey);
    raiseSecondUpdate();
    EXPECT_EQ(noticeText(), "a question");
    auto* card = FindScreen<SecondaryConfirmUI>();
    card->cancelBtn->Click();
    raiseSecondUpdate();
    EXPECT_EQ(noticeText(), UIUtil::Local("cs_save_copy_used"));
    // A notice can only be acknowledged, so the cancel button of the shared dialog is hidden.
    EXPECT_FALSE(IsActive(card->cancelBtn.Get()));
    // Closing all windows is no confirmation, so the notice stays in the queue.
    ui().CloseAll();
    raiseSecondUpdate();
    EXPECT_EQ(noticeText(), UIUtil::Local("cs_save_copy_used")) << "it comes back until the player has confirmed it";
    card->confirmBtn->Click();
    ui().CloseAll();  // from here on: as after a restart of the program
    Preferences::Flush();
    // Reloading drops what was held only in memory. The second notice still appears, so the queue
    // must have been written to the preferences, and without the confirmed first notice.
    Preferences::Reload();
    raiseSecondUpdate();
    EXPECT_EQ(noticeText(), UIUtil::Local("cs_lg_server_file_damaged"));
    // For a notice the close button confirms as well: the next update shows nothing.
    card->closeBtn->Click();
    raiseSecondUpdate();
    EXPECT_EQ(noticeText(), "");
}

TEST_F(PopUps, RewardListsAppearOneAfterAnother) {
    for (const int count : {1, 2, 3}) UIUtil::ShowRewards(Money(count));
    // An empty list must not join the queue, or an empty window would appear after the third
    // reward.
    UIUtil::ShowRewards(std::vector<ItemData>());
    EXPECT_THAT(ShownRewardCounts(), ElementsAre("1"));
    FindScreen<ObtainItemsUI>()->closeBtn->Click();
    // Two presses in one frame may close only one list. If both counted, "2" would be skipped and
    // "3" shown.
    CloseRewards();  // a second press in the same frame
    EXPECT_THAT(ShownRewardCounts(), ElementsAre("2"));

    // All windows are closed: rewards that were still waiting are shown first at the next grant.
    ui().CloseAll();
    Run(0.1f);
    EXPECT_THAT(ShownRewardCounts(), IsEmpty());
    // The null entry is left out, and the list lines up behind the one with 3 that was still
    // waiting.
    UIUtil::ShowRewards({std::make_shared<ItemData>(Money(4)), nullptr});
    EXPECT_THAT(ShownRewardCounts(), ElementsAre("3"));
    CloseRewards();
    EXPECT_THAT(ShownRewardCounts(), ElementsAre("4"));
    CloseRewards();
    EXPECT_THAT(ShownRewardCounts(), IsEmpty());
    // A list with nothing but null counts as empty and opens no window.
    UIUtil::ShowRewards(std::vector<std::shared_ptr<const IItemData>>{nullptr});
    EXPECT_THAT(ShownRewardCounts(), IsEmpty());
}

TEST_F(PopUps, EachLeagueGiftOpensItsOwnPopUp) {
    AutoLoadConf::LoadAll();
    proto::CheckGiftResp reply;
    // Three gifts: one with a usable and an unknown item, an empty one, and one with a single
    // item. The first element spells out its type so that the plain braces after it can take the
    // same one.
    for (const auto& items : {std::vector<std::array<int, 3>>{{1, 1, 500}, {2, 4711, 1}}, {}, {{2, 300002, 2}}}) {
        auto* const gift = reply.add_giftrewards();
        for (const auto& [type, id, count] : items) {
            auto* const item = gift->add_gameitems();
            item->set_type(type), item->set_id(id), item->set_count(count);
        }
    }
    UIUtil::ShowRewards(reply.giftrewards());
    // The unknown item 4711 is logged and left out, while the other item of the same gift is still
    // shown.
    EXPECT_THAT(log.TakeLines(),
                Contains("GOLF: UIUtil , ShowRewards , gameItemData.Type = 2 , gameItemData.Id = 4711"));
    EXPECT_THAT(ShownRewardCounts(), ElementsAre("500"));
    CloseRewards();
    // The empty gift in between opens no pop-up, so three gifts give two windows.
    EXPECT_THAT(ShownRewardCounts(), ElementsAre("2"));
    CloseRewards();
    EXPECT_THAT(ShownRewardCounts(), IsEmpty());
}

TEST_F(PopUps, RewardCardGrowsWithItsRows) {
    const struct {
        int count;
        float contentHeight, visibleHeight;  // heights of the whole content and of its visible part
    } rows[] = {{1, 380, 380}, {10, 566, 566}, {2, 380, 380}, {9, 566, 566}, {30, 1496, 566}};
    for (const auto& row : rows) {
        UIUtil::ShowRewards(Items(row.count));
        Run(0.1f);
        const auto* window = FindScreen<ObtainItemsUI>();
        EXPECT_EQ(ShownRewardCounts().size(), row.count);
        EXPECT_EQ(RectTransform::Of(window->itemParent->GetNode())->Height(), row.contentHeight) << row.count;
        EXPECT_EQ(RectTransform::Of(window->scrollView->GetNode())->Height(), row.visibleHeight) << row.count;
        CloseRewards();
    }
}

TEST_F(PopUps, WaitMaskAppearsAndClosesOnTime) {
    const auto open = [](bool waitsForNetwork, std::string text = " ") {
        // The 5 is the time limit in seconds, after which the mask closes by itself.
        ui().OpenWindow<NetworkMaskUI>(std::make_shared<NetworkMaskUIProperties>(waitsForNetwork, 5, std::move(text)));
    };
    const auto alpha = [] { return Group::Of(FindScreen<NetworkMaskUI>()->GetNode())->alpha.Get(); };
    // The reply comes in time: the mask stays invisible, but nothing can be pressed.
    open(true);
    Run(0.2f);
    EXPECT_EQ(alpha(), 0);
    // The point lies on the mask although it is invisible, so it takes the touch away from the
    // page below.
    EXPECT_TRUE(Touches::HitTest({360, 640})->GetNode()->IsChildOf(FindScreen<NetworkMaskUI>()->GetNode()));
    ui().CloseWindow<NetworkMaskUI>();
    // This wait is longer than the delay before the mask appears. Closing it must also cancel that
    // delay, or the mask would turn visible now.
    Run(1);
    EXPECT_EQ(alpha(), 0);

    // No reply comes.
    open(true);
    Run(0.4f);
    // It was still invisible after 0.2 s, so it appears between 0.2 s and 0.4 s.
    EXPECT_EQ(alpha(), 1);
    // Now 4.9 s have passed since the opening, just under the limit; the next run brings it to
    // 6.05 s, which leaves time to fade out.
    Run(4.5f);
    EXPECT_TRUE(IsScreenOpen<NetworkMaskUI>());
    Run(1.15f);
    EXPECT_FALSE(IsScreenOpen<NetworkMaskUI>());

    // The mask is opened again while it is shown: its time limit starts anew.
    open(false);
    // Without waiting for the network there is no delay: the mask is visible at once.
    EXPECT_EQ(alpha(), 1);
    // A text of one blank counts as no text and hides the label.
    EXPECT_FALSE(FindScreen<NetworkMaskUI>()->tipText->GetNode()->IsActive());
    Run(4);
    open(true, "wait");
    EXPECT_EQ(alpha(), 1) << "it stays visible";
    EXPECT_TRUE(FindScreen<NetworkMaskUI>()->tipText->GetNode()->IsActive());
    // This is 8.9 s after the first opening but only 4.9 s after the second, so the first time
    // limit must have been dropped.
    Run(4.9f);
    EXPECT_TRUE(IsScreenOpen<NetworkMaskUI>());
    Run(1.2f);
    EXPECT_FALSE(IsScreenOpen<NetworkMaskUI>());
}

TEST_F(PopUps, CardsFitTheirTexts) {
    std::string text = "A line of help.", paragraph;
    // Makes one long paragraph of 40 sentences, 640 characters, which has to wrap.
    for (int i = 0; i < 40; ++i) paragraph += text + " ";
    UIUtil::ShowHelpTip("Help", paragraph);
    Run(0.1f);
    const auto* help = FindScreen<HelpTipsUI>();
    EXPECT_EQ(help->contentText->SmallestDrawnFontSize(), help->contentText->size) << "nothing shrinks at first sight";
    UIUtil::ShowHelpTip("Help", text);
    Run(0.1f);
    const float smallHeight = help->panelRect->Height();
    // The same window showed the long paragraph just before, so its panel must shrink to the new
    // text.
    EXPECT_LT(smallHeight, 250);
    // Each pass doubles the number of lines: after seven there are 2^7 = 128.
    for (int i = 0; i < 7; ++i) text += "\n" + text;
    UIUtil::ShowHelpTip("Help", text);
    Run(0.1f);
    // The panel stops growing at 1000, while the text inside it keeps its full height.
    EXPECT_EQ(help->panelRect->Height(), 1000);
    EXPECT_GT(help->contentText->Rect()->Height(), 1000) << "the rest scrolls";

    UIUtil::ShowGoodsTip(nullptr);
    EXPECT_FALSE(IsScreenOpen<GoodsTipsUI>());
    EXPECT_THAT(log.TakeLines(), Contains("GOLF: UIUtil , ShowGoodsTip , iItemData == null"));
}

TEST_F(PopUps, ItemCardShowsOwnedCountOnlyForStorableItems) {
    const struct {
        ConfItemTypeEnum type;
        int id;
        bool isStorable;
    } rows[] = {{ConfItemTypeEnum::SHAFT_CHIP, 500001, true},
                {ConfItemTypeEnum::ABILITY, 3, false},
                {ConfItemTypeEnum::EXP_BUFF, 20, false}};
    for (const auto& row : rows) {
        const ItemData item(row.type, row.id, 5);
        // Empties the log, so that the check below sees only what this card writes.
        log.TakeLines();
        UIUtil::ShowGoodsTip(&item);
        Run(0.1f);
        EXPECT_EQ(FindScreen<GoodsTipsUI>()->havePanel->GetNode()->IsActive(), row.isStorable) << row.id;
        // An item without an owned count is a normal case and must not be reported as an error.
        if (!row.isStorable) EXPECT_THAT(log.TakeLines(), IsEmpty());
        ui().CloseWindow<GoodsTipsUI>();
    }
}

TEST_F(PopUps, UpdateAndReviewNoticesHaveTheRightButtons) {
    std::string opened;
    // Replaces the opening of a browser by a recorder. It refers to a local variable, so it is
    // removed again before the test ends.
    Device::TheDeviceCallbacks().openUrl = [&](const std::string& address) { opened = address; };
    for (const int kind : {1, 2, 7}) {
        ui().OpenWindow<GameUpdateUI>(std::make_shared<GameUpdateUIProperties>(kind, "new", "https://store.example"));
        const auto* notice = FindScreen<GameUpdateUI>();
        // Kind 2 has a single button; 1 and 7 both offer a choice.
        EXPECT_EQ(notice->cancelBtn->GetNode()->IsActive(), kind != 2) << kind;
        EXPECT_EQ(notice->confirmBtn->GetNode()->IsActive(), kind != 2) << kind;
        EXPECT_EQ(notice->confirmBtnSingle->GetNode()->IsActive(), kind == 2) << kind;
    }
    Run(1);
    FindScreen<GameUpdateUI>()->confirmBtn->Click();
    EXPECT_EQ(opened, "https://store.example");
    // The last notice opened was of kind 7. Confirming it opens the address but leaves the notice
    // on the screen; only cancel closes it.
    EXPECT_TRUE(IsScreenOpen<GameUpdateUI>());
    FindScreen<GameUpdateUI>()->cancelBtn->Click();
    EXPECT_FALSE(IsScreenOpen<GameUpdateUI>());
    Device::TheDeviceCallbacks().openUrl = nullptr;

    const auto answers = [] { return Preferences::GetInt("Golf_ReviewRate"); };
    // The stored number counts the closings, 1 and then 2, whereas a dislike stores 101 and not 3.
    // The expected value also selects the button to press.
    for (const int expected : {1, 2, 101}) {
        ui().OpenWindow<ReviewRateUI>();
        Run(1);
        auto* review = FindScreen<ReviewRateUI>();
        (expected < 100 ? review->closeBtn : review->dislikeBtn)->Click();
        EXPECT_EQ(answers(), expected);
        EXPECT_FALSE(IsScreenOpen<ReviewRateUI>());
    }
}

TEST_F(PopUps, ResultPagesContinueAfterANotice) {
    std::vector<std::string> events;
    ICheckNextPop::OpenNextScreenCallback() = [&] {
        // Records whether the card is still open when the next screen is asked for; it must be
        // closed by then.
        events.push_back(IsScreenOpen<WelcomeStarterUI>() ? "open" : "closed");
        // Only the first call shows the card again, otherwise the two would go on opening each
        // other.
        if (events.size() == 1) {  // shows the same card again, with another action
            ui().ShowPanel<WelcomeStarterUI>(
                std::make_shared<VOWelcomeStarterData>("second", false, [&] { events.push_back("second"); }));
        }
    };
    ui().ShowPanel<WelcomeStarterUI>(
        std::make_shared<VOWelcomeStarterData>("first", true, [&] { events.push_back("first"); }));
    Run(1);
    FindScreen<WelcomeStarterUI>()->enterBtn->Click();
    // By now the card already holds the data of the second showing, yet the action of the first
    // must run. It therefore has to be kept aside before the next screen is called.
    EXPECT_THAT(events, ElementsAre("closed", "first"));
    Run(1);
    FindScreen<WelcomeStarterUI>()->enterBtn->Click();
    // The second card was created with false instead of true and still asks for the next screen
    // before its own action.
    EXPECT_THAT(events, ElementsAre("closed", "first", "closed", "second"));
}

TEST_F(PopUps, StrokesAreShownRelativeToPar) {
    EXPECT_EQ(UIUtil::GetStrokesStr(-3), "-3");
    EXPECT_EQ(UIUtil::GetStrokesStr(0), "E");
    EXPECT_EQ(UIUtil::GetStrokesStr(2), "+2");
    auto* text = RectTransform::Create("Text", Canvas::Main().GetNode())->GetNode()->Add<Text>();
    // Both calls use one stroke over par, so the flag alone decides: true gives the default
    // colour, false a different one.
    UIUtil::SetStrokesTextColor(text, 1, true);
    EXPECT_EQ(text->color.Get(), Color{});
    UIUtil::SetStrokesTextColor(text, 1, false);
    EXPECT_NE(text->color.Get(), Color{});
}
}  // namespace
