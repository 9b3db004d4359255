// The talent grid, its card and its groups.
#include <gmock/gmock.h>

#include "../../CareerScreensTest.h"
#include "career/progression/screens/ProgressionScreens.h"
#include "career/progression/screens/TalentGroupBar.h"
#include "career/progression/screens/TalentGroupUI.h"
#include "career/progression/screens/TalentPad.h"
#include "core/ActionManager.h"
#include "data/conf/ConfAbilities.h"
#include "data/conf/ConfCalendarEnums.h"
#include "data/conf/ConfigManger.h"
#include "facade/RewardUtil.h"

using testing::HasSubstr;

namespace {
// Checks the talent grid, the card of the selected talent and the progress of talent groups. The
// tests prepare unlocked talents, points or experience, then build a talent pad or open the group
// screen and read the widgets. The pad is made from a template and kept in pad_, and the selection
// travels through events in ActionManager, so the tests can select a talent or ask for the current
// one without touching a tile.
class TalentScreens : public CareerScreensTest {
protected:
    void SetUp() override {
        CareerScreensTest::SetUp();
        RegisterProgressionScreens();
        career_->Summary().matchId = ConfMatchEnum::Tier_B;
    }
    void GrantTalentPoints(int points) {
        GameLogic::Item().AddItem(RewardUtil::StrToRewardList("1:201:" + std::to_string(points)),
                                  ItemChangeReason::DevelopAdd, false);
    }
    // Unlocks the talents without taking their price.
    void Unlock(std::initializer_list<int> talents) {
        for (const int id : talents) career_->Role().UnlockTalent(id);
    }
    TalentPad& OpenTalentPad() {
        // The earlier pad goes first. Selection events are static and name no pad, so two living
        // pads could both answer them.
        if (pad_) pad_->Destroy();
        pad_ = Templates::Make("TalentPad", Canvas::Main().Content()->GetNode());
        Run(0.5f);
        return *pad_->Get<TalentPad>();
    }
    template <class T>
    T& FindInPad() {
        // at() throws if the pad has no such component. pad_ must have been set by OpenTalentPad
        // before.
        return *pad_->GetAllInChildren<T>(true).at(0);
    }
    static const ConfTalent2* TalentRow(int id) { return ConfTable<ConfTalent2>().GetByID(id); }
    // The pad answers this event with its selection; null means that nothing is selected.
    static const ConfTalent2* SelectedTalent() { return ActionManager::TalentUI::GetSelectTalent.Raise(); }
    // Selects the talent, as a touch on its tile does.
    void SelectTalent(int id) {
        // Set comes before the notification, so that a listener asking for the selection during
        // the second event gets the new talent.
        ActionManager::TalentUI::SetSelectTalent.Raise(TalentRow(id));
        ActionManager::TalentUI::OnSelectTalent.Raise(TalentRow(id));
        Run(0.5f);
    }

    Ref<Node> pad_;
};

// The grid is four cells wide and numbered from 1. 6 and 7 are neighbours in a row, 3 and 7 lie 4
// apart and so one above the other, and 1 and 6 differ by 5, which fits neither shape.
TEST_F(TalentScreens, TileShapeFollowsFromTheTalentsCells) {
    const struct {
        std::vector<int> cells;
        TalentItemType shape;
        const char* error;
    } rows[] = {
        {{6}, TalentItemType::Normal, ""},
        {{6, 7}, TalentItemType::Horizontal, ""},
        {{3, 7}, TalentItemType::Vertical, ""},
        {{}, TalentItemType::None, "Count() < 1"},
        {{1, 2, 3}, TalentItemType::None, "Count() > 2"},
        {{1, 6}, TalentItemType::None, "not Horizontal or Vertical"},
    };
    for (const auto& row : rows) {
        // A copy, so that the cells can be replaced without changing the table.
        ConfTalent2 talent = *TalentRow(101);
        talent.GridOcuupy.Array = row.cells;
        EXPECT_EQ(TalentItem::ShapeOf(talent), row.shape);
        // Exactly one message is allowed. The log is not emptied for the valid shapes, so a
        // message from one of them would make the next check of an error fail.
        if (*row.error) EXPECT_THAT(log.TakeLines(), testing::ElementsAre(HasSubstr(row.error)));
    }
}

TEST_F(TalentScreens, BeginsAtTheFirstLockedTalent) {
    std::vector<const ConfTalent2*> allTalents = GameLogic::TalentMgr().GetAllConfTalent();
    // The table's own order need not follow the grid, so the pointers are sorted by cell.
    std::ranges::sort(allTalents, {}, &ConfTalent2::GridIndex);
    const struct {
        // With 17, the cells 1 to 16 are open and 17 begins the fifth row; cell 9, two rows
        // higher, must then be at or below the top of the live rows. With 1000 everything is open
        // and the grid falls back to the first cell.
        int unlockedBefore, selectedCell, firstCell;
    } rows[] = {{1, 1, 1}, {8, 8, 1}, {17, 17, 9}, {1000, 1, 1}};  // cells are numbered from 1
    for (const auto& row : rows) {
        SCOPED_TRACE(row.unlockedBefore);
        // Unlocks add up from row to row, so the numbers in the table must not decrease.
        for (const ConfTalent2* talent : allTalents) {
            if (talent->GridIndex < row.unlockedBefore) Unlock({talent->Id});
        }
        OpenTalentPad();
        ASSERT_TRUE(SelectedTalent());
        EXPECT_EQ(SelectedTalent()->GridIndex, row.selectedCell);
        const TalentOSA& grid = FindInPad<TalentOSA>();
        // Row indices count from 0 and cells from 1. The comparison is not an equality because the
        // grid may keep more rows above.
        EXPECT_LE(grid.VisibleRows().front()->index + 1, row.firstCell);
        EXPECT_TRUE(grid.FindLiveRow(row.selectedCell - 1));
    }
}

// A tall tile belongs to its upper cell and covers the one below as well. If the upper row were
// dropped as soon as it left the view, the visible lower half would vanish with it.
TEST_F(TalentScreens, TallTalentStaysVisibleWhenScrolledHalfOut) {
    OpenTalentPad();
    TalentOSA& grid = FindInPad<TalentOSA>();
    const auto isTall = [](const ConfTalent2& row) {
        return row.GridOcuupy.Length() == 2 && row.GridOcuupy[1] == row.GridOcuupy[0] + 4;
    };
    const auto& rows = ConfTable<ConfTalent2>().GetList();
    // The search result is used unchecked, so the table must contain a tall talent. The
    // subtraction turns its cell into an index.
    const int cell = std::ranges::find_if(rows, isTall)->GridIndex - 1;
    // Four cells further is the same column one row down, so the grid now begins at the tile's
    // lower half.
    grid.JumpTo(cell + 4);
    ASSERT_TRUE(grid.FindLiveRow(cell));
    EXPECT_TRUE(IsActive(grid.FindLiveRow(cell)->root->Get<TalentItem>()->verticalItem));
    EXPECT_FALSE(grid.FindLiveRow(cell - 4)) << "only one row above the visible ones is kept";
}

TEST_F(TalentScreens, CardOffersToUnlockOrUpgradeTheTalent) {
    constexpr int kSmall = 101, kVideo = 203, kBig = 105;
    // Covers the whole test: 60 for the small talent and twice 250 for the levels of the big one.
    GrantTalentPoints(2000);
    OpenTalentPad();
    const TalentUIUpgradePanel& card = FindInPad<TalentUIUpgradePanel>();
    // Names the first active control and adds the first price if there is one: "unlock 60", but
    // plain "video" or "top" when the price list is empty.
    const auto state = [&] {
        return std::string(IsActive(card.costActiveBtn)     ? "unlock"
                           : IsActive(card.adActiveBtn)     ? "video"
                           : IsActive(card.levelUpBtn)      ? "level"
                           : card.maxLevelPanel->IsActive() ? "top"
                                                            : "") +
               (card.costPanel->itemDataList.empty() ? ""
                                                     : " " + std::to_string(card.costPanel->itemDataList[0].count));
    };
    SelectTalent(kSmall);
    EXPECT_EQ(state(), "unlock 60");
    EXPECT_EQ(card.gainText->text.Get(), "Driving distance, Driving accuracy: +4");
    card.costActiveBtn->Click();
    // This talent has a single level, so unlocking it leads straight to the top.
    EXPECT_EQ(state(), "top");

    SelectTalent(kVideo);
    EXPECT_EQ(state(), "video");
    // Talent 101 is open by now, but it does not touch 203, so the video is refused before it can
    // be watched for nothing.
    card.adActiveBtn->Click();
    Run(0.3f);
    EXPECT_EQ(NewestTip(), "First open a talent beside this one.");

    SelectTalent(kBig);
    EXPECT_EQ(state(), "unlock 80");
    EXPECT_EQ(card.descText->text.Get(), "Nobody will say what this is. Unlock it.");
    EXPECT_FALSE(IsActive(card.gainText));
    Run(3);
    card.costActiveBtn->Click();
    Run(0.3f);
    EXPECT_EQ(NewestTip(), "First open every talent around this one.");
    // Opened directly, because the card has just refused it for its closed neighbours.
    Unlock({kBig});
    // Each entry is the card before a click, and the click at the end of the loop leads to the
    // next: +4, +7, then +10.5 with nothing left to buy.
    const char* const levels[][2] = {{"level 250", "+4 → +7"}, {"level 250", "+7 → +10.5"}, {"top", "+10.5"}};
    for (const auto& [expected, gain] : levels) {
        SelectTalent(kBig);
        EXPECT_EQ(state(), expected);
        EXPECT_EQ(card.gainText->text.Get(), std::string("Driving distance, Driving accuracy: ") + gain);
        card.levelUpBtn->Click();
    }
}

TEST_F(TalentScreens, VideoUnlocksTheTalentThatWasPressed) {
    // 203 can be opened only beside an open talent, and 202 is such a neighbour.
    Unlock({202});
    OpenTalentPad();
    SelectTalent(203);
    // Copied while 203 is selected and called after 101 has been, as when the player taps another
    // tile before the reward arrives.
    const auto reward = FindInPad<TalentUIUpgradePanel>().adActiveBtn->rewardCallback;
    SelectTalent(101);
    reward();
    EXPECT_TRUE(GameLogic::TalentMgr().IsUnlocked(203));
    EXPECT_FALSE(GameLogic::TalentMgr().IsUnlocked(101));
}

// Every 100 points light a star and the bar starts again: 120 is one star and 20/100. After the
// third star the bar stays full, whatever is added.
TEST_F(TalentScreens, GroupBarShowsProgressToTheNextStar) {
    GrantTalentPoints(2000);
    const struct {
        int exp, stars;
        float fill;
        const char* text;
    } rows[] = {{0, 0, 0, "0/100"},       {80, 0, 0.8f, "80/100"}, {100, 1, 0, "0/100"},
                {120, 1, 0.2f, "20/100"}, {300, 3, 1, "MAX"},      {420, 3, 1, "MAX"}};
    const ConfTalentGroup* const group = GameLogic::TalentMgr().GetTalentGroupByIndex(1);
    int previousExp = 0;
    for (const auto& row : rows) {
        // The rows hold totals but the call adds, so only the difference is passed, such as 100 -
        // 80 = 20. std::exchange remembers the total for the next row.
        career_->Role().AddTalentTotalExp(group->Id, row.exp - std::exchange(previousExp, row.exp));
        const TalentGroupUI& screen = Open<TalentGroupUI>(std::make_shared<TalentGroupUIProperties>(group));
        EXPECT_FLOAT_EQ(screen.bar->progressFgImage->fill, row.fill) << row.exp;
        EXPECT_EQ(screen.bar->progressPointText->text.Get(), row.text);
        for (int star = 0; star < 3; ++star) {
            EXPECT_EQ(screen.bar->ballItemList[star]->isLight, star < row.stars);
            EXPECT_EQ(screen.talentGroupUpgradeItemList[star]->lockPanel->IsActive(), star >= row.stars);
        }
    }
}

TEST_F(TalentScreens, MissingTableRowLeavesTheGroupBarEmpty) {
    auto& star = const_cast<ConfTalentGroupLevelUp&>(ConfTable<ConfTalentGroupLevelUp>().GetOrThrow(11));
    // Row 11 stops being the first star, so the bar finds no next star to measure against.
    star.Star = 7;
    OpenTalentPad();
    EXPECT_THAT(log.TakeLines(), testing::Contains(HasSubstr("RefreshUI , nextConfTalentGroupLevelUp == null")));
    for (const TalentGroupBar* bar : pad_->GetAllInChildren<TalentGroupBar>()) {
        EXPECT_FLOAT_EQ(bar->progressFgImage->fill, 0);
    }
    EXPECT_TRUE(SelectedTalent()) << "the rest works";
    // The row is part of the shared table, so it gets its value back. The checks above are EXPECT
    // and not ASSERT, which lets a failed one still reach this line.
    star.Star = 1;
}

TEST_F(TalentScreens, FirstStarLightsWhenTheGroupBarIsFull) {
    GrantTalentPoints(2000);
    // 80 of 100 points, so that unlocking a single talent completes the first star.
    career_->Role().AddTalentTotalExp(1, 80);
    OpenTalentPad();
    const TalentGroupBar& bar = *FindInPad<TalentUIGroupItem>().bar;
    EXPECT_FLOAT_EQ(bar.progressFgImage->fill, 0.8f);
    GameLogic::TalentMgr().UnlockTalent(101);
    // The star lights at once, while the bar still has its way to go; the next checks follow it up
    // to full and back to empty.
    EXPECT_TRUE(bar.ballItemList[0]->isLight);
    Run(0.4f);
    EXPECT_GT(bar.progressFgImage->fill, 0.8f) << "the bar fills up first";
    Run(2);
    EXPECT_FLOAT_EQ(bar.progressFgImage->fill, 0);
    EXPECT_FLOAT_EQ(bar.ballItemList[0]->LightList[0]->Get<Image>()->glow, 0);
}
}  // namespace
