// The screens of a college season, used through their buttons: the areas, how the player's team moves to its new rank,
// and the bracket.
#include <gmock/gmock.h>

#include "../../CareerScreensTest.h"
#include "career/college/screens/CGLChampionTeamRankUI.h"
#include "career/college/screens/CGLChampionUI.h"
#include "career/college/screens/CGLMatchEndResultUI.h"
#include "career/college/screens/CGLMatchEndTeamRankUI.h"
#include "career/college/screens/CGLPlayerRankUI.h"
#include "career/college/screens/CGLPromotionUI.h"
#include "career/college/screens/CGLSpiderChartUI.h"
#include "career/college/screens/CGLTeamRankUI.h"
#include "career/college/screens/CollegeScreens.h"
#include "career/competitions/screens/CompetitionScreens.h"
#include "career/flow/VOScheduleData.h"
#include "career/progression/screens/AbilityChangeUI.h"
#include "career/progression/screens/ProgressionScreens.h"
#include "career/sim/Entrants.h"
#include "career/sim/Seasons.h"
#include "data/conf/ConfCalendarEnums.h"
#include "data/conf/ConfPeopleEnums.h"
#include "ui/common/screens/ReviewRateUI.h"

using testing::HasSubstr;
using testing::IsEmpty;

namespace {
// Opens college screens with the screens of progression and competitions registered as well,
// because some pages lead to those. Whatever would follow the last page is replaced by a counter.
class CollegeScreens : public CareerScreensTest {
protected:
    void SetUp() override {
        CareerScreensTest::SetUp();
        RegisterProgressionScreens();
        RegisterCompetitionScreens();
        RegisterCollegeScreens();
        // Counting the calls shows both that a screen went on and that it did so just once.
        ICheckNextPop::OpenNextScreenCallback() = [this] { ++nextPageCount_; };
    }
    int nextPageCount_ = 0;
};

// Standings with eight teams in each area. The player's team is third in the South.
std::shared_ptr<VOCGLTeamRankData> MakeTeamStandings() {
    auto data = std::make_shared<VOCGLTeamRankData>();
    for (const auto& [name, area] : EnumList<ConfNCAAAreaEnum>()) {
        for (int rank = 1; rank <= 8; ++rank) {
            auto row = std::make_shared<CGLTeamRankData>();
            // All rows have the same team id, so the name, the rank and IsMine are what tells them
            // apart.
            row->TeamId = 300046;
            // The name is the area's name followed by the rank, such as East_Region1.
            row->TeamName = std::string(name) + std::to_string(rank);
            row->Rank = rank;
            row->IsMine = area == 3 && rank == 3;
            data->RankDatas[ConfNCAAAreaEnum(area)].push_back(row);
        }
    }
    return data;
}
// Reads the label from the tab's LightBg child. The result is empty if no tab is on.
std::string NameOfOpenTab(const FieldList<Toggle>& tabs) {
    for (const auto& tab : tabs) {
        if (tab->on) return tab->GetNode()->Find("LightBg/Name")->Get<Text>()->text;
    }
    return "";
}
}  // namespace

TEST_F(CollegeScreens, PlayersTeamMovesToItsNewRankOnlyOnce) {
    const auto data = MakeTeamStandings();
    // The last number is the row where the move starts and the one before it the row where it
    // ends. Rows count from 0, so the team of rank 3 ends in row 2.
    data->RankAnim = RankAnim(2, 2, 6);
    auto& screen = Open<CGLTeamRankUI>(data);
    const CGLTeamRankOSA& list = *screen.cGLTeamRankOSA;
    EXPECT_EQ(NameOfOpenTab(screen.areaToggles), "South");
    EXPECT_EQ(list.PlayerRowIndex(), 6);
    // The run is long enough for the whole move from row 6 to row 2.
    Run(4);
    EXPECT_EQ(list.PlayerRowIndex(), 2);
    EXPECT_EQ(list.RowAt(0)->rank->text.Get(), "1") << "no medals here";

    screen.areaToggles[0]->on = true;
    Run(1);
    EXPECT_EQ(list.listData()[0]->TeamName, "East_Region1");
    // Coming back to the South must show the team in row 2 at once. The check comes before the
    // next Run, so a move that started again would be noticed.
    screen.areaToggles[2]->on = true;
    EXPECT_EQ(list.PlayerRowIndex(), 2);
    Run(1);
    screen.nextBtn->Click();
    screen.nextBtn->Click();
    EXPECT_EQ(nextPageCount_, 1) << "the second press does nothing";
    EXPECT_FALSE(IsActive(&screen));
    EXPECT_THAT(log.TakeLines(), IsEmpty());
}

// The pages at the end of the regular season follow each other. A page whose data can't be made is skipped.
TEST_F(CollegeScreens, SeasonEndsWithThreePages) {
    MatchData& seasons = career_->Role().matchData;
    // The regular season is stage 1 and is also ended here, while the playoff, stage 2, is merely
    // started.
    for (const int stage : {1, 2}) {
        const auto season = CreateMatch(seasons, ConfMatchEnum::CGL, stage);
        StartSeason(*season, true);
        if (stage == 1) SeasonKindOf(*season).EndSeason(*season);
    }
    const auto regularSeason = GetMatch(seasons, ConfMatchEnum::CGL, 1),
               playoff = GetMatch(seasons, ConfMatchEnum::CGL, 2);
    // Messages from playing the season are dropped, so the later checks see just those of the
    // pages.
    log.TakeLines();
    // Opens the golfers' ranking, presses on through the pages that follow and returns their names
    // with the number of times the sequence ended, as in "teams promotion 1". The exchange sets
    // the counter back to 0 for the next call.
    const auto pressThroughPages = [&] {
        std::string pages;
        Open<CGLPlayerRankUI>(std::make_shared<VOCGLPlayerRankData>(regularSeason)).nextBtn->Click();
        Run(0.5);
        // A skipped page is not open, so its button may be used only after this check.
        if (ui().IsPanelShow<CGLMatchEndTeamRankUI>()) {
            pages += "teams ";
            ui().GetPanel<CGLMatchEndTeamRankUI>()->nextBtn->Click();
            Run(0.5);
        }
        if (ui().IsPanelShow<CGLPromotionUI>()) {
            pages += "promotion ";
            ui().GetPanel<CGLPromotionUI>()->nextBtn->Click();
        }
        return pages + std::to_string(std::exchange(nextPageCount_, 0));
    };
    EXPECT_EQ(pressThroughPages(), "teams promotion 1");
    EXPECT_THAT(log.TakeLines(), IsEmpty());

    const auto validPlayers = playoff->topPlayers;
    // The promotion page can't be made with this golfer. It is left out, one message names the id,
    // and the sequence still ends exactly once.
    playoff->topPlayers[99'999] = MakePlayer(99'999, 300046, 0);  // this golfer is in no table
    EXPECT_EQ(pressThroughPages(), "teams 1");
    EXPECT_THAT(log.TakeLines(), testing::ElementsAre(HasSubstr("99999")));
    playoff->topPlayers = validPlayers;
    // With the last season gone from the list, neither of the two pages appears and the first one
    // leads straight to the end.
    seasons.seasons[ConfMatchEnum::CGL].pop_back();
    EXPECT_EQ(pressThroughPages(), "1");
}

TEST_F(CollegeScreens, BracketShowsWinnersAdvancingToTheNextRound) {
    MatchBase playoff;
    playoff.stage = 2;
    playoff.matchId = ConfMatchEnum::CGL;
    int index = 0;
    for (const ConfTeam& row : ConfTable<ConfTeam>().GetList()) {
        // The index rises just for teams of this competition, because || stops at a row with
        // another MatchId. The first sixteen such teams are used.
        if (row.MatchId != ConfMatchEnum::CGL || ++index > 16) continue;
        TeamData& team = playoff.teams[row.Id] = MakeTeam(row.Id, 0);
        team.matchIndex = index;
        // Teams with odd numbers win 3.5 to 1.5 and those with even numbers are out. Teams 1 and 2
        // thus make up the first pairing, with the winner on the left.
        team.roundScores[1] = index % 2 == 1 ? 3.5f : 1.5f;
        team.eliminated = index % 2 == 0;
    }
    auto& screen = Open<CGLSpiderChartUI>(std::make_shared<VOCGLSpiderChartData>(playoff, VOScheduleData()));
    const SpiderChartGroupItem &firstPairing = *screen.roundOneTeams[0], &nextPairing = *screen.roundTwoTeams[0];
    // The left team's points come first, and the < after the dash begins the markup around the
    // other team's points.
    EXPECT_THAT(firstPairing.pointText->text.Get(), HasSubstr("3.5-<"));
    Run(1);
    EXPECT_TRUE(firstPairing.leftTeam->selectFrame->IsActive());
    EXPECT_FALSE(firstPairing.rightTeam->selectFrame->IsActive());
    EXPECT_TRUE(firstPairing.spiderChartLinesItem->lightLeftVertical->GetNode()->IsActive());
    EXPECT_EQ(nextPairing.leftTeam->nameText->text.Get(), firstPairing.leftTeam->nameText->text.Get())
        << "the winner goes on";
    // Only round 1 has scores, so the second pairing already names a team but has no points and
    // grey lines, and the third round has no names yet.
    EXPECT_EQ(nextPairing.pointText->text.Get(), "");
    EXPECT_TRUE(nextPairing.spiderChartLinesItem->greyLines->IsActive());
    EXPECT_EQ(screen.roundThreeTeams[0]->leftTeam->nameText->text.Get(), "");
    EXPECT_TRUE(screen.finalTeams[0]->championIcon->IsActive());
}

TEST_F(CollegeScreens, ChampionCardShowsWinningTeamAndPrizeMoney) {
    const auto data = std::make_shared<VOCGLChampionData>();
    data->Champion = {300046, "Tamber Falls Tech", 1, -21, 100, 4500};
    // The player's team is the champion here, so the card uses the look for one's own victory.
    data->MyTeam = data->Champion;
    data->IsMeChampion = true;
    data->MyBonus = 900;
    auto& screen = Open<CGLChampionUI>(data);
    EXPECT_TRUE(screen.meBgImage->IsActive() && !screen.otherBgImage->IsActive());
    EXPECT_EQ(screen.strokesValue->text.Get(), "-21");
    Run(3);
    EXPECT_EQ(screen.myBonusValue->text.Get(), "900");
    screen.moreRank->Click();
    Run(0.5);
    // The full ranking opens on top of the card, so closing it has to lead back to the card and
    // not onward.
    ui().GetPanel<CGLChampionTeamRankUI>()->closeBtn->Click();
    EXPECT_TRUE(IsActive(&screen));
    screen.nextBtn->Click();
    EXPECT_EQ(nextPageCount_, 1);

    // The same data is shown again with another winner and no prize. The checks still use
    // `screen`, so they depend on the panel being the same object after the second Open.
    data->Champion.Bonus = 0;
    data->IsMeChampion = false;
    Open<CGLChampionUI>(data);
    EXPECT_FALSE(screen.meBgImage->IsActive());
    for (const auto& panel : screen.bonusPanels) EXPECT_FALSE(panel->IsActive()) << "nobody was paid";
}

TEST_F(CollegeScreens, SeasonSummaryOpensAbilityGrowth) {
    const auto data = std::make_shared<VOCGLMatchEndResultData>();
    data->SeasonRank = 4;
    data->FansNow = 12345;
    data->FansChange = 1200;
    auto& screen = Open<CGLMatchEndResultUI>(data);
    Run(1.5);
    // Both the number of fans and the change in brackets have separators for thousands.
    EXPECT_EQ(screen.matchFansValue->text.Get(), "<color=#00693E>12,345(1,200)</color>");
    EXPECT_FALSE(ui().IsWindowOpen<ReviewRateUI>());
    screen.seasonSummaryItem->lookSkillChangeButton->Click();
    Run(0.5);
    ui().GetPanel<AbilityChangeUI>()->closeBtn->Click();
    screen.nextBtn->Click();
    EXPECT_EQ(nextPageCount_, 1);

    // Third place brings up the window that asks for a rating, whereas fourth place above did not.
    data->SeasonRank = 3;
    Open<CGLMatchEndResultUI>(data);
    Run(1);
    EXPECT_TRUE(ui().IsWindowOpen<ReviewRateUI>());
}
