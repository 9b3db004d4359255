// Plays a career and checks that its pages show the same numbers.
#include <gmock/gmock.h>

#include "../sim/Career.h"
#include "career/console/AutoPlayer.h"
#include "career/flow/ChampionData.h"
#include "career/flow/DraftRankData.h"
#include "career/flow/HomeData.h"
#include "career/flow/Queries.h"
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
#include "facade/UIDataManager.h"

namespace {
using UIDataManager::GetActionResult;
using UIDataManager::GetActionResultList;

// Takes the commas out first, because stoi would stop at them and read "1,250" as 1. Text that
// doesn't start with a number throws.
int Number(const std::string& text) { return std::stoi(Replace(text, ",", "")); }

// Returns null if the golfer isn't in the list. The row still belongs to `rows`, so the caller has
// to keep the list alive while using the pointer.
const RankItemData* PlayersRow(const RankRows& rows) {
    const auto mine = std::ranges::find_if(rows, [](const auto& row) { return row->IsMine; });
    return mine == rows.end() ? nullptr : mine->get();
}

// The college season and the nations cup are won by teams, although the latter ranks golfers, too.
bool IsForGolfers(ConfMatchEnum match) { return match != ConfMatchEnum::CGL && match != ConfMatchEnum::P_CUP; }

// Compares pages as the career goes on and counts how often each kind of comparison took place.
// CompareAtTheEnd then fails if a kind never came up, as its checks would have passed without
// testing anything.
class PageComparison {
public:
    // Call this after each press of Next.
    void Compare() {
        const VODataUIData season;
        const VOUserUIData profile;
        EXPECT_EQ(profile.Rank(), VOMainUIData().Rank());
        if (season.Match()) Standings(season);
        const auto world = UIDataManager::GetWorldRankData();
        const RankItemData* const mine = PlayersRow(world->WorldRankItemDatas);
        if (mine) EXPECT_EQ(mine->Rank, profile.WordRank());
        // Unlike the check above, this one also applies while the golfer has no row in the world
        // ranking.
        EXPECT_EQ(FastLink::RoleMiniData().listedWorldRank, profile.WordRank());
        inTheWorld_ += mine != nullptr;
        for (const auto& round : GetActionResultList<BattleResult>(ConfEventEnum::Battle)) {
            if (!HasPlayer(*round->battleData)) continue;
            Card(*round);
            // The final tables are compared once the event has ended; rounds before that get their
            // card checked and nothing more.
            if (round->ScheduleData->state == MatchState::END) Event(*round);
        }
        if (const auto draft = GetActionResult<DraftResult>(ConfEventEnum::Draft)) CompareDraft(draft);
        const auto end = GetActionResult<SeasonEndResult>(ConfEventEnum::SeasonEnd);
        if (end && end->MatchId != ConfMatchEnum::CGL && end->Stage == 2) ComparePrizePool(*end);
    }
    void CompareAtTheEnd() const {
        // `wins_` was counted from the champion pages, one event at a time, while RecordedWins
        // reads the totals in the golfer's record.
        EXPECT_EQ(RecordedWins(), wins_);
        for (const int times : {wins_, playOffs_, pools_, unplayed_, inTheWorld_, majors_, qualifyings_, coached_})
            EXPECT_GT(times, 0);
    }
    // Leaves out the team competitions, as Event does, or the sum couldn't match `wins_`. It is
    // static because the test also calls it after a reload, without a PageComparison.
    static int RecordedWins() {
        int wins = 0;
        const auto record = UIDataManager::GetVOUserRecordData();
        for (const auto& season : record->List) {
            if (IsForGolfers(season->ConfMatchEnum)) wins += season->WinCount();
        }
        return wins;
    }

private:
    // Checks the full list and the list of each area by the same rules: points never rise from one
    // row to the next, and the golfer's row shows the rank from the season page.
    void Standings(const VODataUIData& page) {
        const VOSeasonRankData standings(page.Match());
        std::vector<RankRows> lists = {standings.SeasonRankItemDatas};
        for (const auto& [area, rows] : standings.RankDatas) lists.push_back(rows);
        for (const RankRows& rows : lists) {
            // Starts at the largest int so that the first row passes. Equal points may follow each
            // other.
            int before = std::numeric_limits<int>::max();
            for (const auto& row : rows) {
                const int points = Number(row->Figures[0]);
                ASSERT_LE(points, before) << row->PlayerName;
                before = points;
            }
            const RankItemData* const mine = PlayersRow(rows);
            if (!mine) continue;
            EXPECT_EQ(mine->Rank, page.MatchRank());
            // The rows fall in points, so a first row with 0 means that nobody has scored yet. The
            // golfer then has "--" in place of a rank.
            const bool isUnplayed = rows.front()->Figures[0] == "0";
            EXPECT_EQ(mine->Place() == "--", isUnplayed);
            unplayed_ += isUnplayed;
        }
    }
    void Card(const BattleResult& round) {
        if (static_cast<MatchParticipantType>(Schedule(*round.battleData).Participant) != MatchParticipantType::PLAYER)
            return;
        const VOBattleStrokePlayHolesData card(VOBattleData(round.battleData), &round, false);
        // The bonuses are shares of the base: 200 with shares of 0.1, 0 and 0.05 gives 200 * 1.15
        // = 230. The tolerance of 1 leaves room for rounding.
        EXPECT_NEAR(card.EndExp, card.BaseExp * (1 + card.PerformNum + card.LuckyBallNum + card.CoachNum), 1);
        coached_ += card.CoachNum > 0;
    }
    void Event(const BattleResult& round) {
        const ConfMatch& match = ConfTable<ConfMatch>().Need(static_cast<int>(round.battleData->matchId));
        const auto kind = static_cast<ConfMatchTypeEnum>(match.MatchType);
        if (!IsForGolfers(round.battleData->matchId)) return;
        const VONomalChampionData end(VOScheduleData(round.ScheduleData, round.battleData));
        wins_ += end.Champion->IsMine;
        // Needs the golfer's row in the final table. Compare calls Event only for rounds in which
        // HasPlayer is true.
        const RankItemData& mine = *PlayersRow(end.ChampionItemDataList);
        playOffs_ += mine.PlayOff != nullptr;
        const VOBattlePlayersData board(VOScheduleData(round.ScheduleData, round.battleData), nullptr);
        const auto& all = board.RoundPlayerDatas.at(RankAnim::kAllRounds);
        const auto shown = std::ranges::find_if(all, [](const auto& row) { return row->IsMine; });
        // Builds the place as the other page writes it: a shared third rank becomes "T3", an
        // unshared one "3". A golfer who missed the cut is left out of this check.
        if (!mine.IsCut) EXPECT_EQ(((*shown)->IsEquel ? "T" : "") + std::to_string((*shown)->Rank), mine.Place());
        if (kind == ConfMatchTypeEnum::TOUR) return;
        // Copies the list, so the iterator found below stays valid after the record page itself
        // has been released.
        const auto record = UIDataManager::GetVOUserRecordData()->List;
        const auto season = std::ranges::find_if(
            record, [&](const auto& row) { return row->ConfMatchEnum == round.battleData->matchId; });
        EXPECT_EQ((*season)->Rank(), mine.Rank);
        EXPECT_EQ(MatchEndResultSmallMatchData(round.battleData->matchId).Rank, mine.Rank);
        ++majors_;
    }
    // A player whose golfer is paid from the prize pool must see it, even if the golfer missed the last tournament.
    void ComparePrizePool(const SeasonEndResult& end) {
        // A golfer without a row in the pool has nothing to see, so this season doesn't count
        // towards `pools_`.
        if (!PlayersRow(VOBonusPoolData(*UIDataManager::GetMatch(end.MatchId, end.Stage)).playerDatas)) return;
        ScreenPropertiesPtr page;
        EXPECT_TRUE(RoundController::Instance().CheckIfPop(NextPopId::BonusPool, page));
        ++pools_;
    }
    // Checks the qualifying tournament twice: the total of each golfer against the sum of the
    // single rounds, then the whole ranking against the result page, row by row and in the same
    // order.
    void CompareDraft(const std::shared_ptr<DraftResult>& draft) {
        const VOScheduleData event(draft->ScheduleData, draft->ScheduleData->battleDatas.back());
        const VOBattlePlayersData board(event, draft);
        const VONormalDraftRankData result(*draft);
        std::vector<std::string> shown, final;
        std::map<int, int> strokes;  // strokes of each golfer, summed over the tabs of single rounds
        for (const auto& [tab, rows] : board.RoundPlayerDatas) {
            // The tab with the totals adds 0. Otherwise rounds of 70 and 71 with their total of
            // 141 would add up to 282.
            for (const auto& row : rows) strokes[row->Id] += tab == RankAnim::kAllRounds ? 0 : row->Strokes;
        }
        for (const auto& row : board.RoundPlayerDatas.at(RankAnim::kAllRounds)) {
            EXPECT_EQ(row->Strokes, strokes[row->Id]) << row->PlayerName;
            // Both lists use the form "rank name strokes", so one comparison covers ranks, names,
            // scores and order.
            shown.push_back(std::to_string(row->Rank) + " " + row->PlayerName + " " +
                            Utility::GetStrokesStr(row->Strokes));
        }
        for (const auto& row : result.PlayerTotalRanks) {
            if (!row->IsTitle())
                final.push_back(std::to_string(row->Rank) + " " + row->PlayerName + " " + row->Figures[1]);
        }
        EXPECT_EQ(shown, final);
        ++qualifyings_;
    }

    int wins_ = 0;
    // How often there was something to compare, by kind.
    int playOffs_ = 0, pools_ = 0, unplayed_ = 0, inTheWorld_ = 0, majors_ = 0, qualifyings_ = 0, coached_ = 0;
};

TEST(CareerPages, ShowTheSameNumbersThroughoutACareer) {
    Career career(11);
    PageComparison pages;
    {
        // Lives only in this block, because the saves and reloads further down have to reach the
        // disk.
        const WithoutSaves quick;
        AutoPlayer player(PlayerKind::keen);
        double waited = 0;
        while (career.Summary().age < 34) {
            ASSERT_EQ(player.Next(waited), GameState::COMMON);
            pages.Compare();
            player.ManageGolfer();
            WorkQueue::RunFrame();
        }
    }
    pages.CompareAtTheEnd();

    // Older versions counted each win twice in the log. Such a save is corrected, but only once.
    const int wins = PageComparison::RecordedWins();
    for (auto& [match, years] : career.Role().careerData.matchLogs) {
        if (match == ConfMatchEnum::CGL) continue;
        for (auto& [year, season] : years) {
            // Find gives null where no wins were noted. A count of 3 becomes 6 here and must be 3
            // again after the reload.
            if (int* const count = season.matchData.Find(MatchDataId::CHAMPION_COUNT)) *count *= 2;
        }
    }
    // The first pass loads the doubled counts and corrects them. The second saves the corrected
    // role and loads it again, which would change the wins if the correction ran twice.
    for (int start = 0; start < 2; ++start) {
        SaveData(career.Role());
        career.Reload();
        EXPECT_EQ(PageComparison::RecordedWins(), wins);
    }
}
}  // namespace
