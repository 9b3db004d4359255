// Sample leaderboards and rankings for previews of the screens. The simulation plays their tournaments and seasons.
#include "career/competitions/screens/BattleComTopInfoItem.h"
#include "career/competitions/screens/CompetitionScreens.h"
#include "career/competitions/screens/HistoryRank.h"
#include "career/competitions/screens/PreviewSeasons.h"
#include "career/competitions/screens/RankItem.h"
#include "career/flow/RankData.h"
#include "career/flow/RoundData.h"
#include "career/sim/DayResultKinds.h"
#include "career/sim/Entrants.h"
#include "career/sim/Seasons.h"
#include "data/conf/ConfCalendarEnums.h"
#include "data/conf/ConfPeopleEnums.h"
#include "data/save/FastLink.h"
#include "data/save/Role.h"
#include "engine/scene/Scene.h"
#include "ui/common/ScreenPreviews.h"

namespace {
using enum ConfMatchEnum;
using namespace ScreenPreviews;

using LeaderboardPtr = std::shared_ptr<VOBattlePlayersData>;
// Looks at the standings over all rounds and needs just one row with this rank that is marked as
// tied.
bool HasTie(const LeaderboardPtr& leaderboard, int rank) {
    return std::ranges::any_of(leaderboard->RoundPlayerDatas[RankAnim::kAllRounds],
                               [&](const auto& row) { return row->Rank == rank && row->IsEquel; });
}

// A large field with ties for third and for tenth place. In the last round, the player's golfer climbs by more than 20
// places into the top ten.
LeaderboardPtr MakeTourLeaderboard() {
    // The season is made once, and each pass of the loop plays another tournament in it.
    const auto season = StartSampleSeason(Tier_S, 1);
    for (;;) {
        const auto leaderboard =
            std::make_shared<VOBattlePlayersData>(MakeScheduleData(PlayTournament(*season, {20, 10, 0, 90})), nullptr);
        // Tournaments are played until one meets every condition, so a stricter condition makes
        // the preview slower to open. The indices count from 0: a golfer who ends at index 9, in
        // tenth place, must have been at index 30 or below in the list before.
        if (HasTie(leaderboard, 3) && HasTie(leaderboard, 10) &&
            leaderboard->RankAnim.OldIndex - leaderboard->RankAnim.NewIndex > 20 &&
            leaderboard->RankAnim.NewIndex < 10) {
            return leaderboard;
        }
    }
}

// Makes a row with a fixed name and country. Rank 4 is marked as the player's, so a list of
// several rows shows that highlight once.
std::shared_ptr<RankItemData> MakeRankRow(int rank, std::vector<std::string> figures) {
    auto row = std::make_shared<RankItemData>();
    row->Rank = rank;
    row->PlayerName = "Theo Marsh";
    row->CountryId = ConfCountryEnum::GB;
    row->Figures = std::move(figures);
    row->IsMine = rank == 4;
    return row;
}

std::shared_ptr<VOWorldRankData> MakeWorldRanking() {
    const auto season = PlaySeason(Tier_S);
    auto data = std::make_shared<VOWorldRankData>();
    auto players = GetPlayerRanks(*season);
    // Puts the player's golfer in seventh place by swapping, before the list is cut, so that the
    // golfer is sure to be in it. The season has to contain the golfer, because the result of the
    // search is used unchecked.
    std::iter_swap(std::ranges::find_if(players, [](auto* player) { return IsPlayer(*player); }), players.begin() + 6);
    // Needs a season with at least 50 players: a shorter list would be filled up with null
    // pointers, which the loop below dereferences.
    players.resize(50);
    for (int rank = 1; PlayerData* const player : players) {
        // The points fall with the rank, to match the order of the list: 12145 are added for first
        // place and 2345 for fiftieth. The rank is raised only after the row has been made.
        AddMatchData(player->stats, MatchDataId::WORLD_POINT, 12345 - 200 * rank);
        data->WorldRankItemDatas.push_back(std::make_shared<WorldRankItemData>(*player, rank++));
    }
    return data;
}
}  // namespace

void RegisterLeaderboardScreenPreviews() {
    ScreenPreviews::Add("BattlePlayersDataUI:journey", [] { return MakeTourLeaderboard(); });
    ScreenPreviews::Add("BattlePlayersDataUI", [] {
        ScreenPreviews::CreateGolferIfMissing();
        // Sixteen wide letters test how much room the name has. The name is set before the
        // tournament is played, so that the leaderboard can pick it up.
        FastLink::RoleMiniData().name = "WWWWWWWWWWWWWWWW";
        const LeaderboardPtr leaderboard = MakeTourLeaderboard();
        // Without the recorded climb, the leaderboard has no change of place to animate. The
        // preview ":journey" keeps it.
        leaderboard->RankAnim = {};
        return leaderboard;
    });
    ScreenPreviews::Add("BattlePlayersDataUI:playoff", [] {
        return std::make_shared<VOBattlePlayersData>(
            MakeScheduleData(PlayTournament(*StartSampleSeason(CGL, 2), {0, 0, 0})), nullptr);
    });
    ScreenPreviews::Add("BattlePlayersDataUI:draft", [] {
        // The leaderboard and the draft result share this tournament, so that both tell of the
        // same outcome.
        const TournamentPtr tournament = PlayTournament(*StartSampleSeason(Tier_B, 1), {0, 0, 0});
        return std::make_shared<VOBattlePlayersData>(
            MakeScheduleData(tournament),
            std::make_shared<DraftResult>(ConfEventEnum::Draft, Tier_B, std::vector<PlayerData>(), 25, tournament));
    });
    ScreenPreviews::Add("BattleComTopInfoItem", [] {
        ResultHeader data;
        data.Time = Date(2027, 10, 16);
        data.MatchName = "Silver Pin Playoffs";
        data.StageName = "Copper Pin Tour to Silver Pin Tour";
        data.Round = 2;
        // The header is a component already in the scene, so it is filled and animated directly
        // and there are no properties to return.
        auto* const header = Scene::Find<BattleComTopInfoItem>();
        header->SetData(data);
        header->PlayShowAnim();
        return nullptr;
    });
    ScreenPreviews::Add("SeasonRankUI", [] { return std::make_shared<VOSeasonRankData>(PlaySeason(Tier_S)); });
    ScreenPreviews::Add("SeasonRankUI:college", [] { return std::make_shared<VOSeasonRankData>(PlaySeason(CGL)); });
    // Data without any rows, to see the screen when there is nothing to list.
    ScreenPreviews::Add("SeasonRankUI:empty", [] { return std::make_shared<VOSeasonRankData>(); });
    ScreenPreviews::Add("WorldRankUI", [] { return MakeWorldRanking(); });
    ScreenPreviews::Add("WorldRankUI:empty", [] { return std::make_shared<VOWorldRankData>(); });
    // Rows and lists without a screen of their own.
    ScreenPreviews::Add("ResultMyTeamPlayerItem", [] {
        // Rank 12 gives a plain row, without the highlight of the player's own.
        Scene::Find<RankItem>()->SetData(0, *MakeRankRow(12, {"20", "-3"}));
        return nullptr;
    });
    ScreenPreviews::Add("ScheduleEndPlayerRankOSA", [] {
        RankRows rows;
        // The second figure rises from -13 for first place to -2 for twelfth, so the order looks
        // plausible.
        for (int rank = 1; rank <= 12; ++rank) rows.push_back(MakeRankRow(rank, {"20", std::to_string(rank - 14)}));
        // Marks the second and third rows as tied, though their ranks stay 2 and 3.
        rows[1]->RankT = rows[2]->RankT = "T";
        Scene::Find<RankOSA>()->SetData(rows);
        return nullptr;
    });
    ScreenPreviews::Add("HistoryRankOSA", [] {
        HistoryRankOSA::Datas cells;
        for (int year = 2026; year < 2034; ++year) {
            // The ranks run from 0 in 2026 to 7 in 2033, so the cells go through each choice of
            // icon colour, with and without a visible icon.
            cells.push_back(std::make_shared<HistoryRankData>(year, year - 2026, "Golden Pin Tour"));
        }
        Scene::Find<HistoryRankOSA>()->SetData(cells);
        return nullptr;
    });
}
