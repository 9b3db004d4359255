// The achievements page: groups unfold, achievements are claimed, and their points open boxes.
#include <fmt/format.h>

#include "../../CareerScreensTest.h"
#include "career/progression/screens/AchvUI.h"
#include "career/progression/screens/ProgressionScreens.h"
#include "core/ActionManager.h"
#include "data/conf/ConfGoalEnums.h"
#include "data/conf/ConfGoals.h"

namespace {
// Three groups of 11, 14 and 27 achievements; the third has no name in its table. Number n of a group needs n birdies.
class AchievementPage : public CareerScreensTest {
protected:
    // Fills the tables before a page is opened and empties the account's achievement data, so each
    // test starts with no points and no opened boxes.
    void SetUp() override {
        CareerScreensTest::SetUp();
        RegisterProgressionScreens();
        std::string text = "Id,Name,GroupId,TriggrId,CompareType,Condition,Points,Desc\n";
        for (const auto& [group, count] : {std::pair(1, 11), {2, 14}, {3, 27}}) {
            for (int i = 1; i <= count; ++i) {
                // Doubled braces come out as single ones, so the page gets the placeholders {save}
                // and {param1} to fill in. For group 1 and i = 2 the row is
                // "102,a102,1,10401,>=,7|2,50,{save} of {param1}".
                text +=
                    fmt::format("{0},a{0},{1},10401,>=,7|{2},50,{{save}} of {{param1}}\n", 100 * group + i, group, i);
            }
        }
        SetTable<ConfAchv>(text);
        SetTable<ConfAchvGroup>("Id,Name\n1,first\n2,second\n");
        // A box opens every 100 points, which is two achievements of 50.
        SetTable<ConfAchvPointReward>(
            "Id,NeedPoint,Reward\n1,100,1:2:1\n2,200,1:2:2\n3,300,1:2:3\n4,400,1:2:4\n5,500,1:2:5\n");
        career_->Account().achievementData = {};
    }
    // Writes the counter straight into the account without telling anyone. A test that changes it
    // while the page is open has to raise RefreshRedDot afterwards.
    void SetBirdies(int count) { career_->Account().achievementData.dataDic[ConfAchvTriggerEnum::BOGEY] = count; }
    static bool IsShown(const Ref<Image>& image) { return image->GetNode()->IsActiveSelf(); }
    // Works only for a row that the list currently keeps alive, since the result is dereferenced
    // unchecked. Scroll to a distant row with JumpTo first.
    static AchvItem& Row(const AchvUI& page, int index) { return *page.osa->FindLiveRow(index)->root->Get<AchvItem>(); }
};
}  // namespace

TEST_F(AchievementPage, GroupsUnfoldStepByStep) {
    const AchvUI& page = Open<AchvUI>();
    EXPECT_EQ(Row(page, 2).title->text.Get(), "Unknown");
    // rowsPerStep is the number of rows that appear at once with the press. Larger groups unfold
    // in larger steps, so that all three are done within the 0.6 seconds below.
    const struct {
        int group, awards, rowsPerStep;
    } rows[] = {{0, 11, 1}, {1, 14, 2}, {2, 27, 3}};
    for (const auto& row : rows) {
        Row(page, row.group).titleItem->Click();
        EXPECT_EQ(page.osa->Count(), 3 + row.rowsPerStep);
        Row(page, 0).titleItem->Click();  // ignored: the rows are still unfolding
        Run(0.6f);
        EXPECT_EQ(page.osa->Count(), 3 + row.awards);
        // Unfolding can push the group's own title out of view, so the list scrolls back to it
        // before the title is pressed again to fold the group.
        page.osa->JumpTo(row.group);
        Row(page, row.group).titleItem->Click();
        Run(0.6f);
        EXPECT_EQ(page.osa->Count(), 3);
    }

    Row(page, 2).titleItem->Click();
    // Closing the page in the middle must drop the unfolding. The page then opens with three
    // folded groups, and the next press works and gives 3 + 11 = 14 rows.
    ui().HidePanel<AchvUI>();  // while the rows unfold
    Run(0.1f);
    Open<AchvUI>();
    EXPECT_EQ(page.osa->Count(), 3);
    Row(page, 0).titleItem->Click();
    Run(0.6f);
    EXPECT_EQ(page.osa->Count(), 14);
}

TEST_F(AchievementPage, CabinetFillsTheSpaceBelowTheRows) {
    const AchvUI& page = Open<AchvUI>();
    Run(0.1f);
    const RectTransform& cabinet = *RectTransform::Of(page.osa->cabinet->GetNode());
    // Row 2 is the title of the last group, and y is the lower edge of its box. The cabinet has to
    // begin right there, apart from the list's bottom padding.
    const float rowsBottom = RectTransform::Of(page.osa->FindLiveRow(2)->root.Get())->WorldBox().y;
    EXPECT_FLOAT_EQ(cabinet.WorldBox().Top(), rowsBottom - page.osa->padding->bottom);
    Row(page, 0).titleItem->Click();
    Run(0.6f);
    // Eleven more rows leave no space, and the height must stop at zero instead of turning
    // negative.
    EXPECT_EQ(cabinet.Height(), 0);
}

TEST_F(AchievementPage, CabinetGainsSomethingWithEachAwardAndEndsFull) {
    const AchvUI& page = Open<AchvUI>();
    const TrophyCabinet& cabinet = *page.osa->cabinet;
    // A shelf owns three consecutive places, so shelf 1 covers places 3 to 5. It is full when
    // every exhibit in them is shown.
    const auto isShelfFull = [&](int shelf) {
        const auto isFull = [](const auto& place) { return std::ranges::all_of(place->exhibits, IsShown); };
        return std::all_of(cabinet.places.begin() + 3 * shelf, cabinet.places.begin() + 3 * (shelf + 1), isFull);
    };
    EXPECT_TRUE(cabinet.cobweb->IsActiveSelf());
    // Each step completes at least one award, because the third group has one for every count up
    // to 27. From 15 on it is the only group that still adds any.
    for (int birdies = 1, shownCount = 0; birdies <= 27; ++birdies) {
        SetBirdies(birdies);
        ActionManager::Common::RefreshRedDot.Raise();
        int count = 0;
        for (const auto& place : cabinet.places) count += std::ranges::count_if(place->exhibits, IsShown);
        // std::exchange hands over the previous count for the comparison and stores the new one
        // for the next step.
        EXPECT_GT(count, std::exchange(shownCount, count)) << birdies;
    }
    EXPECT_FALSE(cabinet.cobweb->IsActiveSelf());
    // The window first grows and then shrinks below its first height, so shelves have to be filled
    // as well as emptied again.
    for (const int windowHeight : {1280, 1560, 1180}) {
        Canvas::SetWindowSize(720, windowHeight);
        Run(0.1f);
        for (int shelf = 0; shelf < cabinet.shelves.Count(); ++shelf) {
            // A shelf fits if its top is no higher than the lower edge of the lid. Shelves that
            // would reach into the lid must not count as full.
            const bool isVisible = cabinet.shelves[shelf]->WorldBox().Top() <= cabinet.lid->Rect()->WorldBox().y;
            EXPECT_EQ(isShelfFull(shelf), isVisible) << shelf << " at " << windowHeight;
        }
    }
}

TEST_F(AchievementPage, PointsAreClaimedOnceAndCountUp) {
    SetBirdies(2);
    const AchvUI& page = Open<AchvUI>();
    Row(page, 0).titleItem->Click();
    Run(0.6f);
    EXPECT_EQ(Row(page, 0).finishedText->text.Get(), "2/11");
    // {save} became the current count, 2, and {param1} the whole condition of the first award,
    // "7|1".
    EXPECT_EQ(Row(page, 1).achvdesc->text.Get(), "2 of 7|1");
    EXPECT_FALSE(IsActive(Row(page, 3).receiveBtn));
    for (const int award : {1, 2}) {
        EXPECT_TRUE(Row(page, 0).redDot->IsActive());
        Row(page, award).receiveBtn->Click();
        // The second press comes before any time has passed and must add nothing, or the total
        // below would be more than 2 * 50 = 100.
        Row(page, award).receiveBtn->Click();
        EXPECT_TRUE(Row(page, award).starNodeClaimed->IsActive());
    }
    EXPECT_FALSE(Row(page, 0).redDot->IsActive());
    // The points are already booked, but the shown number starts moving only when time runs.
    EXPECT_EQ(page.starNum->text.Get(), "0");
    Run(3);
    EXPECT_EQ(page.starNum->text.Get(), "100");

    // Entry 1 belongs to no achievement in the table, whose ids begin at 101, so its points add to
    // the 100 claimed above.
    career_->Account().achievementData.pointGetDict[1] = 12'000;
    Open<AchvUI>();
    Run(2);
    EXPECT_EQ(page.starNum->text.Get(), "12,100");
    Row(page, 0).titleItem->Click();
    Run(0.6f);
    SetBirdies(3);
    ActionManager::Common::RefreshRedDot.Raise();
    Row(page, 3).receiveBtn->Click();
    Run(0.9f);
    // This compares texts, which works because the number runs from 12,100 to 12,150 and keeps its
    // length. A count that began again at 0 would sort before it.
    EXPECT_GE(page.starNum->text.Get(), "12,100") << "it counts up from the shown number";
}

// The first box is above unit 20 of the bar, the others follow every 163 units. The bar ends at the fifth.
TEST_F(AchievementPage, BarFillsUpToTheReachedBoxes) {
    const AchvUI& page = Open<AchvUI>();
    const AchvRewardScrollView& strip = *page.achvRewardScrollView;
    // The 651 units from the first box to the fifth are four gaps of 162.75 units.
    const float width = strip.progressBg->Width(), step = 651 / 4.0f;
    const struct {
        int points;
        // Between two boxes the bar grows in proportion to the points. 150 points are halfway from
        // the first box to the second, 20 + 81.375 = 101.375, and anything above 500 stays at the
        // full width.
        float barEnd;
    } rows[] = {{0, 0}, {50, 10}, {100, 20}, {150, 20 + step / 2}, {300, 20 + 2 * step}, {500, width}, {9999, width}};
    for (const auto& row : rows) {
        SCOPED_TRACE(row.points);
        career_->Account().achievementData.pointGetDict[1] = row.points;
        // No box counts as opened, so every box that the points reach must show that it can be
        // opened.
        career_->Account().achievementData.pointRewardGetDic.clear();
        Open<AchvUI>();
        Run(2);
        EXPECT_NEAR(strip.progress->fill * width, row.barEnd, 0.1);
        // The strip scrolls to the first box that can be opened or, without one, to the end of the filled part. In all
        // these cases, that leaves it at its start.
        EXPECT_FLOAT_EQ(strip.scrollView->HorizontalNormalizedPosition(), 0);
        for (int box = 0; box < 5; ++box) {
            EXPECT_EQ(strip.items[box]->claimSpine->IsActive(), row.points >= 100 * (box + 1)) << box;
        }
    }
    // The account still has the 9999 points of the last row. With all five boxes opened none is
    // left to scroll to, so the strip goes to the end of the full bar.
    for (int box = 1; box <= 5; ++box) career_->Account().achievementData.pointRewardGetDic[box] = 1;
    Open<AchvUI>();
    EXPECT_FLOAT_EQ(strip.scrollView->HorizontalNormalizedPosition(), 1);
}
