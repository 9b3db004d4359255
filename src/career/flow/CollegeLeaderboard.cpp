/*
 * Builds the live leaderboard of a college tournament as a tree of team rows with golfer rows
 * below them. MakeTeamRows makes these rows for one round, and Standings receives it together with
 * all rounds. Only golfer rows carry numbers; a team's value is added up from its golfers on
 * request, so it follows from whichever golfers the row holds.
 */
#include "career/flow/CollegeLeaderboard.h"

#include <fmt/format.h>

#include "career/sim/Entrants.h"
#include "data/conf/ConfCalendar.h"

// A golfer's icon is the country number padded to three digits, so 7 becomes "007". The number of
// holes is at least 1, which keeps it usable as a divisor.
CGLBattleTeamPlayerData::CGLBattleTeamPlayerData(const PlayerData& player)
    : depth(2),
      Id(player.playerId),
      TeamId(player.teamId),
      ItemName(Name(player)),
      TeamIcon(fmt::format("{:03}", static_cast<int>(Country(player)))),
      IsMine(IsPlayer(player)),
      numbers_{.strokes = TotalStrokes(player),
               .holes = std::max(1, GetMatchData(player.stats, MatchDataId::HOLES, 1)),
               .drive = GetMatchData(player.stats, MatchDataId::DRIVE_DISTANCE),
               .gir = GetMatchData(player.stats, MatchDataId::GIR),
               .putting = GetMatchData(player.stats, MatchDataId::GIR_PUTTING)} {}

CGLBattleTeamPlayerData::CGLBattleTeamPlayerData(const TeamData& team, List players)
    : depth(1),
      Id(team.teamId),
      TeamId(team.teamId),
      ItemName(Name(team)),
      TeamIcon(std::to_string(team.teamId)),
      IsMine(IsMe(team)),
      Players(std::move(players)) {
    if (ItemName.empty()) ItemName = "--";
}

// Adds up two rows of the same team or golfer. Golfers who appear in only one of them are dropped:
// with 1, 2, 3 in a and 2, 3, 4 in b, the sum has 2 and 3. Their order is that of a and isn't
// sorted again.
CGLBattleTeamPlayerData::Ptr CGLBattleTeamPlayerData::Sum(const CGLBattleTeamPlayerData& a,
                                                          const CGLBattleTeamPlayerData& b) {
    auto sum = std::make_shared<CGLBattleTeamPlayerData>(a);
    // The copied list still points to the golfer rows of a. It is rebuilt from new rows so that a
    // stays unchanged.
    sum->Players.clear();
    for (const Ptr& player : a.Players) {
        const auto samePlayer =
            std::ranges::find_if(b.Players, [&](const Ptr& other) { return other->Id == player->Id; });
        // The recursion ends at the golfers, who have no Players themselves.
        if (samePlayer != b.Players.end()) sum->Players.push_back(Sum(*player, **samePlayer));
    }
    sum->numbers_.strokes += b.numbers_.strokes;
    sum->numbers_.holes += b.numbers_.holes;
    sum->numbers_.drive += b.numbers_.drive;
    sum->numbers_.gir += b.numbers_.gir;
    sum->numbers_.putting += b.numbers_.putting;
    return sum;
}

int CGLBattleTeamPlayerData::Sum(int Numbers::* number) const {
    int sum = numbers_.*number;  // a team has no numbers of its own, only those of its golfers
    for (const Ptr& player : Players) sum += player->Sum(number);
    return sum;
}

void CGLBattleTeamPlayerData::SortPlayer() {
    // Fewest strokes first; golfers with equal strokes keep their order.
    std::ranges::stable_sort(Players, {}, [](const Ptr& player) { return player->Strokes(); });
}

namespace {
CGLBattleTeamPlayerData::List MakeTeamRows(const BattleData& round) {
    CGLBattleTeamPlayerData::List teams;
    for (const auto& [id, team] : round.teams) {
        CGLBattleTeamPlayerData::List players;
        for (const int playerId : team.playerIds) {
            // A team member without an entry in this round gets no row.
            if (const PlayerData* player = round.players.Find(playerId)) {
                players.push_back(std::make_shared<CGLBattleTeamPlayerData>(*player));
            }
        }
        teams.push_back(std::make_shared<CGLBattleTeamPlayerData>(team, std::move(players)));
        teams.back()->SortPlayer();
    }
    return teams;
}
}  // namespace

// The tournament must have a battle for MyBattleData, as its date is read without a test. Missing
// table rows are tolerated and leave matchId or StageName at the default.
VOCGLBattleTeamsData::VOCGLBattleTeamsData(const VOScheduleData& tournament)
    : isNeedMainAnim(tournament.State() == MatchState::PLAYING), Time(tournament.MyBattleData()->Date()) {
    const ConfSchedule* row = tournament.ConfSchedule();
    const ConfScheduleStage* stage = tournament.ConfScheduleStage();
    if (row) matchId = row->MatchId;
    if (stage) StageName = stage->Name;

    Standings<CGLBattleTeamPlayerData> standings(tournament.BattleDatas(), MakeTeamRows);
    // Has to happen before the tabs are moved out below. The rows are held by pointer, so LastRank
    // goes along with them.
    for (const auto& team : standings.tabs[RankAnim::kAllRounds])
        team->LastRank = standings.RankBeforeLatestRound(team->Id);
    RoundPlayerDatas = std::move(standings.tabs);
    RankAnim = standings.rankAnim;
}
