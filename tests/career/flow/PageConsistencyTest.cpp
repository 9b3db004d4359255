// Plays a career and checks that its pages show the same numbers.
#include <gmock/gmock.h>

#include "../sim/Career.h"
#include "career/console/AutoPlayer.h"
#include "career/flow/CareerQueries.h"
#include "career/flow/ChampionData.h"
#include "career/flow/DraftRankData.h"
#include "career/flow/HomeData.h"
#include "career/flow/RoundController.h"
#include "career/flow/RoundData.h"
#include "career/flow/SeasonData.h"
#include "career/flow/SeasonSummary.h"
#include "career/sim/DayResultKinds.h"
#include "career/sim/Entrants.h"
#include "career/sim/Rounds.h"
#include "core/Text.h"
#include "core/Utility.h"
#include "data/conf/ConfCalendar.h"
#include "data/conf/ConfCalendarEnums.h"
#include "data/conf/ConfHonorEnums.h"
#include "facade/Goals.h"
#include "facade/UIDataManager.h"

namespace {
using UIDataManager::GetActionResult;
using UIDataManager::GetActionResultList;

// Figures are shown with separators, so "12,345" is read as 12345. Text that does not start with a
// number, such as "--", makes std::stoi throw, so pass point figures only.
int ParseNumber(const std::string& text) { return std::stoi(Replace(text, ",", "")); }

// The result does not own the row, so the list it came from must stay alive while it is used. Null
// means that the player's golfer is not listed.
const RankItemData* PlayersRow(const RankRows& rows) {
    const auto myRow = std::ranges::find_if(rows, [](const auto& row) { return row->IsMine; });
    return myRow == rows.end() ? nullptr : myRow->get();
}

// The college season and the nations cup are won by teams, although the latter ranks golfers, too.
bool IsWonByGolfers(ConfMatchEnum match) { return match != ConfMatchEnum::CGL && match != ConfMatchEnum::P_CUP; }

// Compare runs once per step of the career and picks the checks that fit what has just happened,
// while CompareTotals belongs after the last step. Many checks are skipped when their event is
// absent, so each kind counts how often it ran, and a total of zero fails the test.
class PageComparison {
public:
    // Call this after each press of Next.
    void Compare() {
        const VODataUIData season;
        const VOUserUIData profile;
        EXPECT_EQ(profile.Rank(), VOMainUIData().Rank());
        // There may be no current match, and then there are no standings to compare.
        if (season.Match()) CompareStandings(season);
        const auto world = UIDataManager::GetWorldRankData();
        EXPECT_EQ(world->WorldRankItemDatas.empty(), season.IsCGL()) << "professionals have a ranking all year";
        const RankItemData* const myRow = PlayersRow(world->WorldRankItemDatas);
        if (myRow) EXPECT_EQ(myRow->Rank, profile.WordRank());
        EXPECT_EQ(FastLink::RoleMiniData().listedWorldRank, profile.WordRank());
        EXPECT_EQ(FastLink::RoleMiniData().worldRank, profile.WordRank()) << "invitations depend on it";
        // A rank below 1 is no place and must not pass as one of the best 50. The check goes one
        // way, since a golfer who has the honour may have dropped in the ranking since.
        const bool isAmongBest = profile.WordRank() >= 1 && profile.WordRank() <= 50;
        if (isAmongBest) EXPECT_TRUE(GameLogic::Honor().HasHonor(static_cast<int>(ConfHonorEnum::OWGR_TOP50)));
        worldRankings_ += myRow != nullptr;
        // One step may yield several rounds, including some without the player's golfer. The later
        // checks dereference the golfer's row, so such rounds are skipped first.
        for (const auto& round : GetActionResultList<BattleResult>(ConfEventEnum::Battle)) {
            if (!HasPlayer(*round->battleData)) continue;
            CompareScorecard(*round);
            if (round->ScheduleData->state == MatchState::END) CompareTournament(*round);
        }
        if (const auto draft = GetActionResult<DraftResult>(ConfEventEnum::Draft)) CompareDraft(draft);
        const auto end = GetActionResult<SeasonEndResult>(ConfEventEnum::SeasonEnd);
        // The prize pool is compared at the end of the second stage, and the college season is
        // left out.
        if (end && end->MatchId != ConfMatchEnum::CGL && end->Stage == 2) ComparePrizePool(*end);
    }
    // The wins seen on champion pages one by one must equal the sum the record shows at the end.
    void CompareTotals() const {
        EXPECT_EQ(RecordedWins(), wins_);
        for (const int count :
             {wins_, playOffs_, prizePools_, unplayedSeasons_, worldRankings_, majors_, drafts_, coachedRounds_})
            EXPECT_GT(count, 0);
    }
    // Team events are left out because CompareTournament skips them, too, and the two totals could
    // not agree otherwise. It is static so that the test can call it again after a reload without
    // a comparison object.
    static int RecordedWins() {
        int wins = 0;
        const auto record = UIDataManager::GetVOUserRecordData();
        for (const auto& season : record->List) {
            if (IsWonByGolfers(season->ConfMatchEnum)) wins += season->WinCount();
        }
        return wins;
    }

private:
    // Checks the overall list and the list of each area by the same rules: points must not rise
    // from row to row, and the golfer's place must agree with the header in whichever list they
    // appear.
    void CompareStandings(const VODataUIData& standingsPage) {
        const VOSeasonRankData standings(standingsPage.Match());
        std::vector<RankRows> lists = {standings.SeasonRankItemDatas};
        for (const auto& [area, rows] : standings.RankDatas) lists.push_back(rows);
        for (const RankRows& rows : lists) {
            // The largest int lets any first row pass. After that 500, 300, 300 is in order, while
            // 500, 300, 400 fails at the last row.
            int previousPoints = std::numeric_limits<int>::max();
            for (const auto& row : rows) {
                const int points = ParseNumber(row->Figures[0]);
                // A failed ASSERT leaves this method but not Compare, so the other pages are still
                // checked.
                ASSERT_LE(points, previousPoints) << row->PlayerName;
                previousPoints = points;
            }
            const RankItemData* const myRow = PlayersRow(rows);
            if (!myRow) continue;
            EXPECT_EQ(myRow->Rank, standingsPage.MatchRank());
            // The list has a first row, because the golfer was found in it. As points fall from
            // the top, a leader with 0 means that nobody has scored, and then no place is shown.
            const bool isUnplayed = rows.front()->Figures[0] == "0";
            EXPECT_EQ(myRow->RankText() == "--", isUnplayed);
            unplayedSeasons_ += isUnplayed;
        }
    }
    void CompareScorecard(const BattleResult& round) {
        if (Schedule(*round.battleData).Participant != MatchParticipantType::PLAYER) return;
        const VOBattleStrokePlayHolesData card(VOBattleData(round.battleData), &round, false);
        // The bonuses are added up before they multiply the base: 100 with 0.2 for performance and
        // 0.1 for the coach gives 130. The tolerance of 1 allows for rounding to whole points.
        EXPECT_NEAR(card.EndExp, card.BaseExp * (1 + card.PerformNum + card.LuckyBallNum + card.CoachNum), 1);
        coachedRounds_ += card.CoachNum > 0;
    }
    // Follows one finished tournament through the champion page, the leaderboard and, unless it
    // belongs to a tour, the career record. The golfer must have taken part, since their rows are
    // dereferenced without a check. Compare sees to that.
    void CompareTournament(const BattleResult& round) {
        const ConfMatch& match = ConfTable<ConfMatch>().GetOrThrow(round.battleData->matchId);
        const auto kind = match.MatchType;
        if (!IsWonByGolfers(round.battleData->matchId)) return;
        const VONomalChampionData championPage(VOScheduleData(round.ScheduleData, round.battleData));
        wins_ += championPage.Champion->IsMine;
        const RankItemData& myRow = *PlayersRow(championPage.ChampionItemDataList);
        playOffs_ += myRow.PlayOff != nullptr;
        const VOBattlePlayersData leaderboard(VOScheduleData(round.ScheduleData, round.battleData), nullptr);
        const auto& totalRows = leaderboard.RoundPlayerDatas.at(RankAnim::kAllRounds);
        const auto myTotalRow = std::ranges::find_if(totalRows, [](const auto& row) { return row->IsMine; });
        // The champion page writes a shared second place as "2" but a shared fourth as "T4", so
        // the leaderboard's tie mark counts below the top three only.
        const bool isMarkedAsTied = (*myTotalRow)->IsEquel && !myRow.IsTop3();
        // A golfer who was cut has a word instead of a place, so there is no number to compare.
        if (!myRow.IsCut)
            EXPECT_EQ((isMarkedAsTied ? "T" : "") + std::to_string((*myTotalRow)->Rank), myRow.RankText());
        // The checks below take the record's row as the result of this one tournament, which does
        // not hold for a tour season made of several.
        if (kind == ConfMatchTypeEnum::TOUR) return;
        const auto record = UIDataManager::GetVOUserRecordData()->List;
        // This takes the first row of the match. A major is played again in later years, so the
        // comparison relies on the record listing the latest one first.
        const auto season = std::ranges::find_if(
            record, [&](const auto& row) { return row->ConfMatchEnum == round.battleData->matchId; });
        EXPECT_EQ((*season)->Rank(), myRow.Rank);
        EXPECT_EQ(MatchEndResultSmallMatchData(round.battleData->matchId).Rank, myRow.Rank);
        ++majors_;
    }
    // A player whose golfer is paid from the prize pool must see it, even if the golfer missed the last tournament.
    void ComparePrizePool(const SeasonEndResult& end) {
        if (!PlayersRow(VOBonusPoolData(*UIDataManager::GetMatch(end.MatchId, end.Stage)).playerDatas)) return;
        ScreenPropertiesPtr page;
        EXPECT_TRUE(RoundController::Instance().CheckIfPop(NextPopId::BonusPool, page));
        ++prizePools_;
    }
    // Rebuilds the text of both pages, row by row, as place, name and total. Comparing the two
    // lists checks their order and length as well as the numbers.
    void CompareDraft(const std::shared_ptr<DraftResult>& draft) {
        const VOScheduleData tournament(draft->ScheduleData, draft->ScheduleData->battleDatas.back());
        const VOBattlePlayersData leaderboard(tournament, draft);
        const VONormalDraftRankData result(*draft);
        std::vector<std::string> leaderboardTexts, resultTexts;
        std::map<int, int> strokes;  // strokes of each golfer, summed over the tabs of single rounds
        for (const auto& [tab, rows] : leaderboard.RoundPlayerDatas) {
            // The tab of all rounds adds 0, or its total would be counted on top of the single
            // rounds. Rounds of -2 and -3 must give -5 there.
            for (const auto& row : rows) strokes[row->Id] += tab == RankAnim::kAllRounds ? 0 : row->Strokes;
        }
        for (const auto& row : leaderboard.RoundPlayerDatas.at(RankAnim::kAllRounds)) {
            EXPECT_EQ(row->Strokes, strokes[row->Id]) << row->PlayerName;
            leaderboardTexts.push_back(std::to_string(row->Rank) + " " + row->PlayerName + " " +
                                       Utility::GetStrokesStr(row->Strokes));
        }
        for (const auto& row : result.PlayerTotalRanks) {
            // Title rows divide the result page and have no golfer, so the leaderboard has no
            // counterpart for them.
            if (!row->IsTitle())
                resultTexts.push_back(std::to_string(row->Rank) + " " + row->PlayerName + " " + row->Figures[1]);
        }
        EXPECT_EQ(leaderboardTexts, resultTexts);
        ++drafts_;
    }

    // Wins of the player's golfer as seen on champion pages, to be matched with RecordedWins.
    int wins_ = 0;
    // How often there was something to compare, by kind.
    int playOffs_ = 0, prizePools_ = 0, unplayedSeasons_ = 0, worldRankings_ = 0, majors_ = 0, drafts_ = 0,
        coachedRounds_ = 0;
};

TEST(PageConsistency, PagesShowTheSameNumbersThroughoutACareer) {
    Career career(11);
    PageComparison pages;
    {
        // This object and the AutoPlayer end with the block, before the second half of the test
        // saves and reloads the role.
        const WithoutSaves withoutSaves;
        AutoPlayer player(PlayerKind::keen);
        double waited = 0;
        while (career.Summary().age < 34) {
            ASSERT_EQ(player.Next(waited), GameState::COMMON);
            // The pages are read right after the step, before ManageGolfer can change what they
            // are based on.
            pages.Compare();
            player.ManageGolfer();
            // Runs queued main thread work once per step, as no other loop does so here.
            MainThreadQueue::RunFrame();
        }
    }
    pages.CompareTotals();

    // Older versions counted each win twice in the log. Such a save is corrected, but only once.
    const int wins = PageComparison::RecordedWins();
    for (auto& [match, years] : career.Role().careerData.matchLogs) {
        if (match == ConfMatchEnum::CGL) continue;
        for (auto& [year, season] : years) {
            // Doubles the logged wins to imitate such a save. Find gives null for a season without
            // a count, which needs no change.
            if (int* const count = season.matchData.Find(MatchDataId::CHAMPION_COUNT)) *count *= 2;
        }
    }
    // Six wins are logged as twelve. The first reload must bring back six, and the second must
    // leave them alone instead of halving them to three.
    for (int start = 0; start < 2; ++start) {
        SaveData(career.Role());
        career.Reload();
        EXPECT_EQ(PageComparison::RecordedWins(), wins);
    }
}
}  // namespace
