// The talent grid, its card and its groups.
#include <gmock/gmock.h>

#include "../../CareerScreensTest.h"
#include "career/progression/screens/ProgressionScreens.h"
#include "career/progression/screens/TalentGroupBar.h"
#include "career/progression/screens/TalentGroupUI.h"
#include "career/progression/screens/TalentPad.h"
#include "core/ActionManager.h"
#include "data/conf/ConfAbilities.h"
#include "data/conf/ConfigManger.h"
#include "facade/RewardUtil.h"

using testing::HasSubstr;

namespace {
class TalentGrid : public CareerScreensTest {
protected:
    void SetUp() override {
        CareerScreensTest::SetUp();
        RegisterProgressionScreens();
        career_->Summary().matchId = ConfMatchEnum::Tier_B;
    }
    void Give(int points) {
        GameLogic::Item().AddItem(RewardUtil::StrToRewardList("1:201:" + std::to_string(points)),
                                  ItemChangeReason::DevelopAdd, false);
    }
    // Unlocks the talents without taking their price.
    void Unlock(std::initializer_list<int> talents) {
        for (const int id : talents) career_->Role().UnlockTalent(id);
    }
    TalentPad& OpenTalentPad() {
        if (pad_) pad_->Destroy();
        pad_ = Templates::Make("TalentPad", Canvas::Main().Content()->GetNode());
        Run(0.5f);
        return *pad_->Get<TalentPad>();
    }
    template <class T>
    T& Part() {
        return *pad_->GetAllInChildren<T>(true).at(0);
    }
    static const ConfTalent2* Row(int id) { return ConfTable<ConfTalent2>().GetByID(id); }
    static const ConfTalent2* Chosen() { return ActionManager::TalentUI::GetSelectTalent.Raise(); }
    // Selects the talent, as a touch on its tile does.
    void Choose(int id) {
        ActionManager::TalentUI::SetSelectTalent.Raise(Row(id));
        ActionManager::TalentUI::OnSelectTalent.Raise(Row(id));
        Run(0.5f);
    }

    Ref<Node> pad_;
};

TEST_F(TalentGrid, ATalentIsDrawnOverItsCells) {
    const struct {
        std::vector<int> cells;
        TalentItemType shape;
        const char* fault;
    } rows[] = {
        {{6}, TalentItemType::Normal, ""},
        {{6, 7}, TalentItemType::Horizontal, ""},
        {{3, 7}, TalentItemType::Vertical, ""},
        {{}, TalentItemType::None, "Count() < 1"},
        {{1, 2, 3}, TalentItemType::None, "Count() > 2"},
        {{1, 6}, TalentItemType::None, "not Horizontal or Vertical"},
    };
    for (const auto& row : rows) {
        ConfTalent2 talent = *Row(101);
        talent.GridOcuupy.Array = row.cells;
        EXPECT_EQ(TalentItem::ShapeOf(talent), row.shape);
        if (*row.fault) EXPECT_THAT(log.Take(), testing::ElementsAre(HasSubstr(row.fault)));
    }
}

TEST_F(TalentGrid, BeginsAtTheFirstLockedTalent) {
    std::vector<const ConfTalent2*> all = GameLogic::TalentMgr().GetAllConfTalent();
    std::ranges::sort(all, {}, &ConfTalent2::GridIndex);
    const struct {
        int unlockedBefore, chosen, firstCell;
    } rows[] = {{1, 1, 1}, {8, 8, 1}, {17, 17, 9}, {1000, 1, 1}};  // cells are numbered from 1
    for (const auto& row : rows) {
        SCOPED_TRACE(row.unlockedBefore);
        for (const ConfTalent2* talent : all) {
            if (talent->GridIndex < row.unlockedBefore) Unlock({talent->Id});
        }
        OpenTalentPad();
        ASSERT_TRUE(Chosen());
        EXPECT_EQ(Chosen()->GridIndex, row.chosen);
        const TalentOSA& grid = Part<TalentOSA>();
        EXPECT_LE(grid.VisibleRows().front()->index + 1, row.firstCell);
        EXPECT_TRUE(grid.RowOf(row.chosen - 1));
    }
}

TEST_F(TalentGrid, ALargeTalentStaysWholeWhenItsUpperHalfIsOutOfSight) {
    OpenTalentPad();
    TalentOSA& grid = Part<TalentOSA>();
    const auto isTall = [](const ConfTalent2& row) {
        return row.GridOcuupy.Length() == 2 && row.GridOcuupy[1] == row.GridOcuupy[0] + 4;
    };
    const auto& rows = ConfTable<ConfTalent2>().GetList();
    const int cell = std::ranges::find_if(rows, isTall)->GridIndex - 1;
    grid.JumpTo(cell + 4);
    ASSERT_TRUE(grid.RowOf(cell));
    EXPECT_TRUE(Shown(grid.RowOf(cell)->root->Get<TalentItem>()->verticalItem));
    EXPECT_FALSE(grid.RowOf(cell - 4)) << "only one row above the visible ones is kept";
}

TEST_F(TalentGrid, CardOffersToUnlockOrUpgradeTheTalent) {
    constexpr int kSmall = 101, kVideo = 203, kBig = 105;
    Give(2000);
    OpenTalentPad();
    const TalentUIUpgradePanel& card = Part<TalentUIUpgradePanel>();
    const auto state = [&] {
        return std::string(Shown(card.costActiveBtn)      ? "unlock"
                           : Shown(card.adActiveBtn)      ? "video"
                           : Shown(card.levelUpBtn)       ? "level"
                           : card.maxLevelPanel->Active() ? "top"
                                                          : "") +
               (card.costPanel->itemDataList.empty() ? ""
                                                     : " " + std::to_string(card.costPanel->itemDataList[0].count));
    };
    Choose(kSmall);
    EXPECT_EQ(state(), "unlock 60");
    card.costActiveBtn->Click();
    EXPECT_EQ(state(), "top");

    Choose(kVideo);
    EXPECT_EQ(state(), "video");
    card.adActiveBtn->Click();
    Run(0.3f);
    EXPECT_EQ(Tip(), "First open a talent beside this one.");

    Choose(kBig);
    EXPECT_EQ(state(), "unlock 80");
    EXPECT_EQ(card.descText->text.Get(), "Nobody will say what this is. Unlock it.");
    Run(3);
    card.costActiveBtn->Click();
    Run(0.3f);
    EXPECT_EQ(Tip(), "First open every talent around this one.");
    Unlock({kBig});
    for (const char* expected : {"level 250", "level 250", "top"}) {
        Choose(kBig);
        EXPECT_EQ(state(), expected);
        card.levelUpBtn->Click();
    }
}

TEST_F(TalentGrid, VideoUnlocksTheTalentThatWasPressed) {
    Unlock({202});
    OpenTalentPad();
    Choose(203);
    const auto reward = Part<TalentUIUpgradePanel>().adActiveBtn->rewardCallback;
    Choose(101);
    reward();
    EXPECT_TRUE(GameLogic::TalentMgr().IsUnlocked(203));
    EXPECT_FALSE(GameLogic::TalentMgr().IsUnlocked(101));
}

TEST_F(TalentGrid, GroupBarShowsProgressToTheNextStar) {
    Give(2000);
    const struct {
        int exp, stars;
        float fill;
        const char* text;
    } rows[] = {{0, 0, 0, "0/100"},       {80, 0, 0.8f, "80/100"}, {100, 1, 0, "0/100"},
                {120, 1, 0.2f, "20/100"}, {300, 3, 1, "MAX"},      {420, 3, 1, "MAX"}};
    const ConfTalentGroup* const group = GameLogic::TalentMgr().GetTalentGroupByIndex(1);
    int had = 0;
    for (const auto& row : rows) {
        career_->Role().AddTalentTotalExp(group->Id, row.exp - std::exchange(had, row.exp));
        const TalentGroupUI& screen = Open<TalentGroupUI>(std::make_shared<TalentGroupUIProperties>(group));
        EXPECT_FLOAT_EQ(screen.bar->progressFgImage->fill, row.fill) << row.exp;
        EXPECT_EQ(screen.bar->progressPointText->text.Get(), row.text);
        for (int star = 0; star < 3; ++star) {
            EXPECT_EQ(screen.bar->ballItemList[star]->isLight, star < row.stars);
            EXPECT_EQ(screen.talentGroupUpgradeItemList[star]->lockPanel->Active(), star >= row.stars);
        }
    }
}

TEST_F(TalentGrid, MissingTableRowLeavesTheGroupBarEmpty) {
    auto& star = const_cast<ConfTalentGroupLevelUp&>(ConfTable<ConfTalentGroupLevelUp>().Need(11));
    star.Star = 7;
    OpenTalentPad();
    EXPECT_THAT(log.Take(), testing::Contains(HasSubstr("RefreshUI , nextConfTalentGroupLevelUp == null")));
    for (const TalentGroupBar* bar : pad_->GetAllInChildren<TalentGroupBar>()) {
        EXPECT_FLOAT_EQ(bar->progressFgImage->fill, 0);
    }
    EXPECT_TRUE(Chosen()) << "the rest works";
    star.Star = 1;
}

TEST_F(TalentGrid, FirstStarLightsWhenTheGroupBarIsFull) {
    Give(2000);
    career_->Role().AddTalentTotalExp(1, 80);
    OpenTalentPad();
    const TalentGroupBar& bar = *Part<TalentUIGroupItem>().bar;
    EXPECT_FLOAT_EQ(bar.progressFgImage->fill, 0.8f);
    GameLogic::TalentMgr().UnlockTalent(101);
    EXPECT_TRUE(bar.ballItemList[0]->isLight);
    Run(0.4f);
    EXPECT_GT(bar.progressFgImage->fill, 0.8f) << "the bar fills up first";
    Run(2);
    EXPECT_FLOAT_EQ(bar.progressFgImage->fill, 0);
    EXPECT_FLOAT_EQ(bar.ballItemList[0]->LightList[0]->Get<Image>()->glow, 0);
}
}  // namespace
