// Sample college seasons, played by the simulation, for previews of the screens.
#include <algorithm>

#include "career/college/screens/CGLChampionTeamRankUI.h"
#include "career/college/screens/CGLChampionUI.h"
#include "career/college/screens/CGLPersonlChampionUI.h"
#include "career/college/screens/CollegeScreens.h"
#include "career/competitions/screens/PreviewSeasons.h"
#include "career/flow/CollegeBracket.h"
#include "career/flow/CollegeLeaderboard.h"
#include "career/flow/CollegeRanks.h"
#include "career/flow/RoundData.h"
#include "career/sim/Entrants.h"
#include "career/sim/Schedules.h"
#include "career/sim/Seasons.h"
#include "data/conf/ConfCalendar.h"
#include "data/conf/ConfCalendarEnums.h"
#include "data/conf/ConfPeopleEnums.h"
#include "data/save/FastLink.h"
#include "data/save/Role.h"
#include "ui/common/ScreenPreviews.h"

namespace {
using enum ConfMatchEnum;
using ScreenPreviews::TournamentPtr, ScreenPreviews::FindTournament, ScreenPreviews::MakeScheduleData;
// W is among the widest letters, so this name shows whether long names fit on a screen.
constexpr const char* kWideName = "WWWWWWWWWWWWWWWW";

std::shared_ptr<VOCGLBattleTeamsData> MakeTeamLeaderboard() {
    const auto season = ScreenPreviews::StartSampleSeason(CGL, 1);
    for (;;) {
        auto leaderboard = std::make_shared<VOCGLBattleTeamsData>(
            MakeScheduleData(ScreenPreviews::PlayTournament(*season, {-20, 60})));
        // Goes on with the same season until the row has risen by at least three places: 7 to 4
        // gives 3 and is returned, 6 to 4 gives 2 and another tournament follows.
        if (leaderboard->RankAnim.OldIndex - leaderboard->RankAnim.NewIndex > 2) return leaderboard;
    }
}

std::shared_ptr<MatchBase> PlaySeasonsUntil(int stage, const std::function<bool(MatchBase&)>& isSuitable,
                                            int experience = 0) {
    return ScreenPreviews::PlaySeasonsUntil(CGL, stage, experience, isSuitable);
}
// MakeTeamStandings dereferences MyTeam, which it can do because its season has passed this test.
bool HasMyTeam(MatchBase& season) { return MyTeam(season); }

std::shared_ptr<VOCGLTeamRankData> MakeTeamStandings() {
    const auto season = PlaySeasonsUntil(1, HasMyTeam);
    auto data = std::make_shared<VOCGLTeamRankData>(*season);
    data->RankAnim = {};
    // Each team of the area gets the same amount, so their order stays while the numbers grow
    // wider: 250 becomes 10250.
    for (auto& row : data->RankDatas[ConfNCAAAreaEnum(MyTeam(*season)->group)]) row->Point += 10000;
    return data;
}

// Both flags are compared with ==, so false asks for the other kinds instead of accepting all. The
// test for empty has to come before back(), and the player must be in the last battle, not just in
// an earlier one.
bool IsMyTournamentOfKind(const TournamentPtr& tournament, bool forTeams, bool isStrokePlay) {
    const ConfSchedule& row = Cfg(*tournament);
    return (row.Participant == MatchParticipantType::TEAM) == forTeams &&
           (row.ScheduleType == ConfScheduleTypeEnum::Stroke_Play) == isStrokePlay &&
           !tournament->battleDatas.empty() && tournament->battleDatas.back()->players.contains(FastLink::RoleId());
}
std::shared_ptr<VOCGLChampionData> MakeTeamChampion(bool isMyTeam) {
    const auto isSuitable = [isMyTeam](const TournamentPtr& tournament) {
        // The kind is checked first, so the ranks are worked out only for a tournament that has
        // battles. Comparing with isMyTeam lets one function find both a win and a defeat.
        return IsMyTournamentOfKind(tournament, true, true) &&
               IsMe(MakeScheduleData(tournament).GetTeamTotalRanks().front()) == isMyTeam;
    };
    // The same condition picks the season and then the tournament in it, so the second search
    // finds one as well.
    const auto season =
        PlaySeasonsUntil(1, [&](const MatchBase& match) { return FindTournament(match, isSuitable) != nullptr; });
    return std::make_shared<VOCGLChampionData>(MakeScheduleData(FindTournament(*season, isSuitable)));
}

std::shared_ptr<VOCGLPersonlChampionData> MakeGolferChampion() {
    const auto isSuitable = [](const TournamentPtr& tournament) {
        return IsMyTournamentOfKind(tournament, false, true);
    };
    const auto season =
        PlaySeasonsUntil(2, [&](const MatchBase& match) { return FindTournament(match, isSuitable) != nullptr; }, 5000);
    FastLink::RoleMiniData().name = kWideName;
    return std::make_shared<VOCGLPersonlChampionData>(MakeScheduleData(FindTournament(*season, isSuitable)));
}

// The bracket as it was after `rounds` rounds.
std::shared_ptr<VOCGLSpiderChartData> MakeBracket(int rounds) {
    const auto season = PlaySeasonsUntil(2, HasMyTeam);
    for (auto& [id, team] : season->teams) {
        // Must come before the scores are removed, as it counts them. With rounds = 2, a team that
        // lost in round 3 has three scores and is back in; one that lost in round 1 has one and
        // stays out. Because of &=, a team that was never out stays in.
        team.eliminated &= static_cast<int>(team.roundScores.size()) <= rounds;
        for (int round = rounds + 1; round <= 4; ++round) team.roundScores.Remove(round);
    }
    return std::make_shared<VOCGLSpiderChartData>(*season, MakeScheduleData(season->schedules.back()));
}

std::shared_ptr<VOBattleTeamResultData> PlayTeamDuels() {
    const auto isSuitable = [](const TournamentPtr& tournament) {
        return IsMyTournamentOfKind(tournament, true, false);
    };
    const auto season =
        PlaySeasonsUntil(2, [&](const MatchBase& match) { return FindTournament(match, isSuitable) != nullptr; });
    return std::make_shared<VOBattleTeamResultData>(
        VOBattleData(FindTournament(*season, isSuitable)->battleDatas.back()));
}
// The most one-sided duel that is possible: 10 & 8.
std::shared_ptr<BattleTeamPlayerResultData> MakeOneSidedDuel() {
    // This duel can be asked for before any season has been played, when there may be no golfer to
    // take the name and id from.
    ScreenPreviews::CreateGolferIfMissing();
    FastLink::RoleMiniData().name = kWideName;
    PlayerData me = MakePlayer(FastLink::RoleId(), 300046, 0), opponent = MakePlayer(FastLink::RoleId(), 300046, 0);
    // The lower value wins a hole, and `me` is lower on each of the first ten. After nine the lead
    // is 9 with 9 to play, which is still open; after ten it is 10 with 8 to play, which is
    // decided. The last eight are level.
    me.holeStrokes = {-1, -2, 0, -1, -1, 0, -3, -1, 0, -1, 0, 0, 0, 0, 0, 0, 0, 0};
    opponent.holeStrokes = {0, 0, 1, 2, 0, 3, 0, 0, 1, 0, 0, 0, 0, 0, 0, 0, 0, 0};
    auto duel = std::make_shared<BattleTeamPlayerResultData>(std::vector<int>(18, 4), me, opponent);
    // Both golfers have the player's id, so the id cannot tell which side is the player's.
    duel->RedIsYou = false;
    return duel;
}
}  // namespace

void RegisterCollegeScreenPreviews() {
    // The part after the colon names a variant of the same screen. Each entry hands over a
    // function instead of finished data.
    ScreenPreviews::Add("CGLBattleTeamsDataUI:journey", [] { return MakeTeamLeaderboard(); });
    ScreenPreviews::Add("CGLBattleTeamsDataUI", [] {
        const auto leaderboard = MakeTeamLeaderboard();
        leaderboard->RankAnim = {};
        return leaderboard;
    });
    ScreenPreviews::Add("CGLTeamRankUI", [] { return MakeTeamStandings(); });
    ScreenPreviews::Add("CGLTeamRankUI:journey", [] {
        const auto standings = MakeTeamStandings();
        for (const auto& [area, rows] : standings->RankDatas) {
            const auto myRow = std::ranges::find_if(rows, [](const auto& row) { return row->IsMine; });
            if (myRow == rows.end()) continue;
            const int newIndex = static_cast<int>(myRow - rows.begin());
            // The two positions are at least three apart, so the move is easy to see: 3 is paired
            // with 6, and 4 with 1.
            standings->RankAnim = RankAnim(2, newIndex, newIndex < 4 ? 6 : 1);
        }
        return standings;
    });
    ScreenPreviews::Add("CGLTeamRankUI:alone", [] {
        const auto standings = MakeTeamStandings();
        // Areas without the player's team stay in the map, but with no rows.
        for (auto& [area, rows] : standings->RankDatas)
            std::erase_if(rows, [](const auto& row) { return !row->IsMine; });
        return standings;
    });
    ScreenPreviews::Add("CGLPlayerRankUI", [] {
        const auto season = PlaySeasonsUntil(1, HasMyTeam);
        FastLink::RoleMiniData().name = kWideName;
        return std::make_shared<VOCGLPlayerRankData>(season);
    });
    ScreenPreviews::Add("CGLMatchEndTeamRankUI", [] {
        const auto playoff = PlaySeasonsUntil(2, HasMyTeam);
        // Stage 1 is read from the role's matches, so the seasons have to be played first.
        return std::make_shared<VOCGLMatchEndTeamRankData>(*GetMatch(FastLink::RoleData().matchData, CGL, 1), *playoff);
    });
    ScreenPreviews::Add(
        "CGLPromotionUI", [] { return std::make_shared<VOCGLPromotionData>(*PlaySeasonsUntil(2, HasMyTeam)); }, 3);
    ScreenPreviews::Add("CGLSpiderChartUI", [] { return MakeBracket(2); }, 3);
    for (const int rounds : {1, 3, 4}) {
        ScreenPreviews::Add("CGLSpiderChartUI:" + std::to_string(rounds), [rounds] { return MakeBracket(rounds); }, 3);
    }
    ScreenPreviews::Add("CGLChampionUI", [] { return MakeTeamChampion(false); }, 3);
    ScreenPreviews::Add("CGLChampionUI:won", [] { return MakeTeamChampion(true); }, 3);
    ScreenPreviews::Add("CGLChampionTeamRankUI", [] {
        // With false another team has won, so the player's team is not at the top of this list.
        return std::make_shared<CGLChampionTeamRankUIProperties>(MakeTeamChampion(false)->TeamDatas);
    });
    ScreenPreviews::Add("CGLPersonlChampionUI", [] { return MakeGolferChampion(); });
    ScreenPreviews::Add(
        "CGLMatchEndResultUI",
        [] { return std::make_shared<VOCGLMatchEndResultData>(*PlaySeasonsUntil(1, HasMyTeam)); }, 3);
    ScreenPreviews::Add(
        "CGLMatchEndResultUI:playoffs",
        [] { return std::make_shared<VOCGLMatchEndResultData>(*PlaySeasonsUntil(2, HasMyTeam)); }, 3);
    ScreenPreviews::Add("BattleTeamResultUI", [] { return PlayTeamDuels(); }, 3);
    ScreenPreviews::Add(
        "BattleTeamResultUI:rout",
        [] {
            const auto duels = PlayTeamDuels();
            // The right side is built in full before the assignment, so back() still reads the
            // last duel that was played.
            duels->PlayerDatas = {MakeOneSidedDuel(), duels->PlayerDatas.back()};
            return duels;
        },
        3);
    ScreenPreviews::Add("BattleTeamRecordUI",
                        [] { return std::make_shared<VOBattleTeamRecordData>(0, MakeOneSidedDuel()); });
}
