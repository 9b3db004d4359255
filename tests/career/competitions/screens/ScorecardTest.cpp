// The golfer's scorecard after a round: its pages, and how it is closed.
#include <gmock/gmock.h>

#include "../../CareerScreensTest.h"
#include "career/competitions/screens/BattleStrokePlayHolesUI.h"
#include "career/competitions/screens/CompetitionScreens.h"
#include "core/ActionManager.h"
#include "data/conf/ConfCalendarEnums.h"
#include "facade/NewFeatureManager.h"

using testing::ElementsAre;

namespace {
// Fixture for the scorecard screen. MakeRound gives the data that Open shows, and the two helpers
// read the cards back as a player would see them. The next screen is replaced by a counter, so a
// test can tell how often the scorecard asked for it.
class Scorecard : public CareerScreensTest {
protected:
    void SetUp() override {
        CareerScreensTest::SetUp();
        RegisterCompetitionScreens();
        ICheckNextPop::OpenNextScreenCallback() = [this] { ++nextPageCount_; };
    }
    // Par on every hole but the first: an ace on a par 4.
    static std::shared_ptr<VOBattleStrokePlayHolesData> MakeRound(int holeCount) {
        auto round = std::make_shared<VOBattleStrokePlayHolesData>();
        for (int hole = 1; hole <= holeCount; ++hole) {
            auto data = std::make_shared<BattleStrokePlayHoleData>();
            data->HoleOrder = hole;
            data->Par = 4;
            data->Yards = 364;
            data->Storkes = hole == 1 ? 1 : 4;
            // One club for each stroke, so the number of clubs on a card can be checked against
            // the score.
            data->Shafts = hole == 1 ? std::vector<int>{1} : std::vector<int>{1, 2, 5, 5};
            data->BgType = "4";
            round->HoleDatas.push_back(std::move(data));
        }
        return round;
    }
    // Reads the cards in their order on the screen and skips hidden ones, which matters when a
    // page has fewer than nine holes.
    static std::vector<std::string> VisibleHoleNumbers(const BattleStrokePlayHolesUI& screen) {
        std::vector<std::string> holeNumbers;
        for (const auto& card : screen.holeDataItems) {
            if (IsActive(card.Get())) holeNumbers.push_back(card->hostIndex->text);
        }
        return holeNumbers;
    }
    static int VisibleClubCount(const BattleStrokePlayHoleItem* card) {
        int clubCount = 0;
        for (const auto& club : card->shaftList) clubCount += IsActive(club.Get());
        return clubCount;
    }

    int nextPageCount_ = 0;
};
}  // namespace

TEST_F(Scorecard, ShowsNineHolesAtATime) {
    BattleStrokePlayHolesUI& screen = Open<BattleStrokePlayHolesUI>(MakeRound(18));
    // One stroke on the first hole and four on the other 17 make 1 + 17 * 4 = 69; par is 18 * 4 =
    // 72.
    EXPECT_EQ(screen.strokeTotle->text.Get() + " of " + screen.parTotle->text.Get(), "69 of 72");
    EXPECT_THAT(VisibleHoleNumbers(screen), ElementsAre("#1", "#2", "#3", "#4", "#5", "#6", "#7", "#8", "#9"));
    EXPECT_EQ(screen.tabText->text.Get(), "Holes 1 to 9");
    EXPECT_EQ(screen.holeDataItems[0]->ballType->sprite.Get()->name, "SpriteAtlas/ballType/HIO");
    EXPECT_EQ(VisibleClubCount(screen.holeDataItems[0]), 1);
    // Club 5 was used twice and must appear twice, so the card shows four clubs and not three.
    EXPECT_EQ(VisibleClubCount(screen.holeDataItems[1]), 4);
    EXPECT_FALSE(screen.leftBtn->IsInteractable());

    screen.rightBtn->Click();
    Run(0.5f);
    EXPECT_THAT(VisibleHoleNumbers(screen), ElementsAre("#10", "#11", "#12", "#13", "#14", "#15", "#16", "#17", "#18"));
    EXPECT_EQ(screen.tabText->text.Get(), "Holes 10 to 18");
    EXPECT_FALSE(screen.rightBtn->IsInteractable());
    // Rows count from 0, so 17 is the last hole and 3 is the fourth.
    ASSERT_TRUE(screen.holeGrossOSA->FindLiveRow(17));
    EXPECT_FALSE(screen.holeGrossOSA->FindLiveRow(3)) << "the strip with all holes scrolls along";
    screen.leftBtn->Click();
    // No frame runs after the press, so the cards must change at once.
    EXPECT_EQ(VisibleHoleNumbers(screen).front(), "#1");

    ui().HidePanel<BattleStrokePlayHolesUI>();
    Open<BattleStrokePlayHolesUI>(MakeRound(6));
    // Six holes fit on one page, so there is nothing to page through and the three cards left over
    // are hidden.
    EXPECT_FALSE(screen.slideBtns->IsActive());
    EXPECT_THAT(VisibleHoleNumbers(screen), ElementsAre("#1", "#2", "#3", "#4", "#5", "#6"));
}

TEST_F(Scorecard, CountsUpExperienceAndTalentPoints) {
    // The experience comes from the role, while the talent points and the performance come from
    // the round.
    career_->Role().freeExp = 1214;
    const auto round = MakeRound(18);
    round->TalentPoint = 3;
    // A fraction, shown as a percentage.
    round->PerformNum = 0.12;
    BattleStrokePlayHolesUI& screen = Open<BattleStrokePlayHolesUI>(round);
    EXPECT_EQ(screen.performNum->text.Get(), "12%");
    // Checked before time passes: the number starts at 0 and has to reach its full value within
    // 1.5 seconds.
    EXPECT_EQ(screen.expAddText->text.Get(), "+0");
    Run(1.5f);
    EXPECT_EQ(screen.expAddText->text.Get(), "+1214");
    EXPECT_EQ(screen.talentAddText->text.Get(), "+3");
}

TEST_F(Scorecard, TalentHintCountsAsSeenOnlyWhenVisible) {
    // The talent system must be open for the hint to appear; the assertion below stops the test if
    // this competition does not open it.
    career_->Summary().matchId = ConfMatchEnum::Tier_S;
    ASSERT_TRUE(GameLogic::TalentMgr().IsTalentSystemOpen());
    const auto isHintSeen = [] { return NewFeatureManager::Instance().IsFeatureTrigged(NewFeatureEnum::TalentSystem); };
    const auto round = MakeRound(18);
    round->TalentPoint = 3;
    BattleStrokePlayHolesUI& screen = Open<BattleStrokePlayHolesUI>(round);
    // The screen is left before any time has passed, so the hint had no chance to appear.
    screen.nextBtn->Click();
    screen.nextBtn->Click();
    EXPECT_EQ(nextPageCount_, 1) << "the second press does nothing";
    // Twice the time that the hint needs below, so a timer still running after the screen was left
    // would be noticed.
    Run(3);
    EXPECT_FALSE(isHintSeen());
    // Opening the same round again and waiting this time must count the hint as seen.
    Open<BattleStrokePlayHolesUI>(round);
    Run(1.5f);
    EXPECT_TRUE(isHintSeen());
    EXPECT_TRUE(IsActive(screen.newFeatureItem));
}

TEST_F(Scorecard, HidesExperienceAfterATourRound) {
    int closeCount = 0;
    // Declared after closeCount and so destroyed before it, because the listener holds a reference
    // to the counter.
    ScopedListeners listeners;
    listeners.Add(ActionManager::Tour::OnBattleStrokePlayHolesUIClose, [&] { ++closeCount; });
    const auto round = MakeRound(18);
    round->IsTour = true;
    BattleStrokePlayHolesUI& screen = Open<BattleStrokePlayHolesUI>(round);
    // A tour round gives no experience or rewards, and the confirm button takes the place of the
    // next button.
    EXPECT_FALSE(screen.expPanel->IsActive() || screen.rewardPanel->IsActive() || IsActive(screen.nextBtn));
    EXPECT_TRUE(screen.tourTipPanel->IsActive());
    screen.confirmButton->Click();
    // The close action must be sent during the press itself, as no frame runs in between.
    EXPECT_EQ(closeCount, 1);
    EXPECT_FALSE(IsActive(&screen));
}
