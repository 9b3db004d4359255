// The screens at the end of a professional's tournaments and seasons, used through their buttons.
#include <gmock/gmock.h>

#include "../../CareerScreensTest.h"
#include "career/competitions/screens/CompetitionScreens.h"
#include "career/pro/screens/BonusPoolUI.h"
#include "career/pro/screens/MatchEndResultUI.h"
#include "career/pro/screens/NormalChampionPlayOffUI.h"
#include "career/pro/screens/NormalChampionUI.h"
#include "career/pro/screens/ProScreens.h"
#include "career/progression/screens/AbilityChangeUI.h"
#include "career/progression/screens/ProgressionScreens.h"
#include "career/sim/Entrants.h"
#include "data/conf/ConfCalendarEnums.h"
#include "data/conf/ConfPeopleEnums.h"
#include "ui/common/screens/HelpTipsUI.h"
#include "ui/common/screens/ReviewRateUI.h"

using testing::IsEmpty;

namespace {
// The request for the next screen is replaced by a counter, which tells a button that moves the
// career on from one that merely closes a card.
class ProSeasonScreens : public CareerScreensTest {
protected:
    void SetUp() override {
        CareerScreensTest::SetUp();
        RegisterProgressionScreens();
        RegisterCompetitionScreens();
        RegisterProScreens();
        ICheckNextPop::OpenNextScreenCallback() = [this] { ++nextPageCount_; };
    }
    int nextPageCount_ = 0;
};

// Every golfer gets the same holes, given relative to par: with par 4, {0, -1} means scores of 4
// and 3. Only the second golfer has the flag set.
std::shared_ptr<NormalChampionPlayOffUIProperties> MakePlayOff(int golferCount, const std::vector<int>& holes) {
    auto card = std::make_shared<NormalChampionPlayOffUIProperties>();
    card->Hole = 18;
    card->Par = 4;
    for (int i = 0; i < golferCount; ++i) {
        card->Golfers.push_back(
            std::make_shared<PlayOffGolfer>(PlayOffGolfer{"Golfer", ConfCountryEnum::GB, i == 1, card->Par, holes}));
    }
    return card;
}

// A hundred golfers. The first two had a play-off, the player's golfer is fiftieth, and the last forty were cut.
std::shared_ptr<VONomalChampionData> MakeTournamentResult() {
    auto data = std::make_shared<VONomalChampionData>();
    const auto playOff = MakePlayOff(2, {0, -1});
    for (int rank = 1; rank <= 100; ++rank) {
        // Ranks other than 50 get ids from 104001 to 104100, so just one row carries the player's
        // own id.
        PlayerData player = MakePlayer(rank == 50 ? FastLink::RoleId() : 104000 + rank, 0, 0);
        player.eliminated = rank > 60;
        auto row = std::make_shared<NormalChampionItemData>(player);
        row->Rank = rank;
        // Both golfers point to the same card, so either row can open the whole play-off.
        if (rank <= 2) row->PlayOff = playOff;
        if (rank == 1) data->Champion = row;
        data->ChampionItemDataList.push_back(row);
    }
    auto cutRow = std::make_shared<RankItemData>();
    cutRow->Title = "Out";
    // Index 60 lies right behind rank 60. From there on a row's index equals its rank, while
    // before it the index is one less.
    data->ChampionItemDataList.insert(data->ChampionItemDataList.begin() + 60, cutRow);
    return data;
}
}  // namespace

TEST_F(ProSeasonScreens, ChampionListOpensOnThePlayersRow) {
    auto& screen = Open<NormalChampionUI>(MakeTournamentResult());
    RankOSA& list = *screen.normalChampionOSA;
    // Only rows near the visible part have a holder. Finding one for index 49, the player's row,
    // and none for index 0 proves that the list has scrolled there by itself.
    ASSERT_TRUE(list.FindViewsHolder(49));
    EXPECT_FALSE(list.FindViewsHolder(0));
    EXPECT_FALSE(IsActive(list.FindViewsHolder(49)->Item()->playOffBtn.Get()));

    // The jump is needed before the row is read, because it has no holder until it comes into
    // view.
    list.JumpTo(60);
    RankItem& cutRow = *list.FindViewsHolder(60)->Item();
    EXPECT_EQ(cutRow.title->text.Get(), "Out");
    // Rank 61 is the first golfer who was cut, and the row shows that instead of the number.
    EXPECT_EQ(list.FindViewsHolder(61)->Item()->rank->text.Get(), "CUT");
    cutRow.titleBtn->Click();
    Run(0.5);
    EXPECT_TRUE(ui().IsPanelShow<HelpTipsUI>());

    list.JumpTo(0);
    list.FindViewsHolder(1)->Item()->playOffBtn->Click();
    Run(0.5);
    auto& card = *ui().GetPanel<NormalChampionPlayOffUI>();
    EXPECT_TRUE(IsActive(&card));
    card.closeBtn->Click();
    EXPECT_EQ(nextPageCount_, 0) << "closing the card doesn't continue the walk";
    screen.nextBtn->Click();
    EXPECT_EQ(nextPageCount_, 1);
    EXPECT_THAT(log.TakeLines(), IsEmpty());
}

TEST_F(ProSeasonScreens, PlayOffCardShowsOnlyPlayedHoles) {
    // Joins the scores of all visible golfers, row by row, so that one comparison covers their
    // values, order and number.
    const auto scoreTexts = [](NormalChampionPlayOffUI& card) {
        std::string text;
        for (const ListRow* row : card.golfers->VisibleRows()) {
            for (const auto& cell : row->root->Get<NormalChampionPlayOffItem>()->grossItemList) {
                text += cell->num->text.Get() + " ";
            }
        }
        return text;
    };
    auto& card = Open<NormalChampionPlayOffUI>(MakePlayOff(3, {0, -1, 2}));
    // Par 4 with 0, -1 and 2 gives 4, 3 and 6, once for each of the three golfers.
    EXPECT_EQ(scoreTexts(card), "4 3 6 4 3 6 4 3 6 ");
    Open<NormalChampionPlayOffUI>(MakePlayOff(2, {1}));
    // The same card is reused with less data: one hole over par gives 5, and the other two cells
    // must show dashes instead of scores from the previous play-off.
    EXPECT_EQ(scoreTexts(card), "5 -- -- 5 -- -- ");
}

TEST_F(ProSeasonScreens, SeasonEndShowsPrizePoolAndSummary) {
    auto pool = std::make_shared<VOBonusPoolData>();
    for (const int rank : {1, 2}) {
        auto row = std::make_shared<RankItemData>(MakePlayer(104000 + rank, 0, 0));
        // The shares are 1 and 0.5, and the bar of the second row is filled by exactly its share.
        row->Share = 1.0f / static_cast<float>(rank);
        pool->playerDatas.push_back(row);
    }
    auto& prizes = Open<BonusPoolUI>(pool);
    EXPECT_EQ(prizes.bonusChampionOSA->FindViewsHolder(1)->Item()->bar->fill, 0.5f);
    prizes.nextBtn->Click();
    EXPECT_EQ(nextPageCount_, 1);

    MatchBase season;
    season.matchId = ConfMatchEnum::Tier_S;
    season.stage = 1;
    const auto data = std::make_shared<VOMatchEndData>(season);
    data->SeasonRank = 4;
    data->Holes.Birdie = 7;
    // Only the first of the big tournaments has a result. The second stays empty and must show its
    // empty panel instead of a prize of zero.
    data->SmallMatchDataList[0]->IsEmpty = false;
    data->SmallMatchDataList[0]->Bonus = 2160000;
    auto& result = Open<MatchEndResultUI>(data);
    EXPECT_EQ(result.seasonRankValue->text.Get(), "4");
    // The world rank was never set, so dashes appear where the season rank shows its number.
    EXPECT_EQ(result.worldRankValue->text.Get(), "--");
    EXPECT_EQ(result.seasonSummaryItem->birdieValue->text.Get(), "7");
    EXPECT_EQ(result.seasonSummaryItem->bonusName->text.Get(), "Prize on tour, without the big six");
    const auto& majors = *result.matchEndResultSmallMatchOSA;
    EXPECT_EQ(majors.FindViewsHolder(0)->Item()->bonus->text.Get(), "2160000");
    EXPECT_TRUE(majors.FindViewsHolder(1)->Item()->emptyPanel->IsActive());
    // The rating prompt comes with a delay, so the test waits before it concludes that fourth
    // place doesn't trigger it.
    Run(1.5);
    EXPECT_FALSE(ui().IsWindowOpen<ReviewRateUI>());
    result.seasonSummaryItem->lookSkillChangeButton->Click();
    Run(0.5);
    ui().GetPanel<AbilityChangeUI>()->closeBtn->Click();
    result.nextBtn->Click();
    // One count comes from the prize pool and one from this screen. Closing the ability screen in
    // between adds nothing.
    EXPECT_EQ(nextPageCount_, 2);

    // Third place is enough for the prompt and fourth is not, so these two ranks mark the limit.
    data->SeasonRank = 3;
    // The next button is pressed before the delay is over, so the prompt has to survive the
    // closing of the screen that started it.
    Open<MatchEndResultUI>(data).nextBtn->Click();
    Run(1);
    EXPECT_TRUE(ui().IsWindowOpen<ReviewRateUI>()) << "even after the screen has closed";
    EXPECT_THAT(log.TakeLines(), IsEmpty());
}
