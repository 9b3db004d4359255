// Sample college seasons, played by the simulation, for previews of the screens.
#include <algorithm>

#include "career/college/screens/CGLChampionTeamRankUI.h"
#include "career/college/screens/CGLChampionUI.h"
#include "career/college/screens/CGLPersonlChampionUI.h"
#include "career/college/screens/CollegeScreens.h"
#include "career/competitions/screens/PreviewSeasons.h"
#include "career/flow/CollegeBracket.h"
#include "career/flow/CollegeData.h"
#include "career/flow/CollegeRanks.h"
#include "career/flow/RoundData.h"
#include "career/sim/Entrants.h"
#include "career/sim/Schedules.h"
#include "career/sim/Seasons.h"
#include "data/conf/ConfCalendar.h"
#include "data/save/FastLink.h"
#include "data/save/Role.h"
#include "ui/common/ScreenPreviews.h"

namespace {
using enum ConfMatchEnum;
using ScreenPreviews::Event, ScreenPreviews::FindTournament, ScreenPreviews::Shown;
constexpr const char* kWideName = "WWWWWWWWWWWWWWWW";

std::shared_ptr<VOCGLBattleTeamsData> Teams() {
    const auto season = ScreenPreviews::Season(CGL, 1);
    for (;;) {
        auto board = std::make_shared<VOCGLBattleTeamsData>(Shown(ScreenPreviews::Play(*season, {-20, 60})));
        if (board->RankAnim.OldIndex - board->RankAnim.NewIndex > 2) return board;
    }
}

std::shared_ptr<MatchBase> PlaySeasonsUntil(int stage, const std::function<bool(MatchBase&)>& fits,
                                            int experience = 0) {
    return ScreenPreviews::PlaySeasonsUntil(CGL, stage, experience, fits);
}
bool HasMyTeam(MatchBase& season) { return MyTeam(season); }

std::shared_ptr<VOCGLTeamRankData> TeamStandings() {
    const auto season = PlaySeasonsUntil(1, HasMyTeam);
    auto data = std::make_shared<VOCGLTeamRankData>(*season);
    data->RankAnim = {};
    for (auto& row : data->RankDatas[ConfNCAAAreaEnum(MyTeam(*season)->group)]) row->Point += 10000;
    return data;
}

bool IsMyTournamentOfKind(const Event& event, bool forTeams, bool strokes) {
    const ConfSchedule& row = Cfg(*event);
    return (row.Participant == 2) == forTeams && (row.ScheduleType == 1) == strokes && !event->battleDatas.empty() &&
           event->battleDatas.back()->players.contains(FastLink::RoleId());
}
std::shared_ptr<VOCGLChampionData> Champion(bool isMe) {
    const auto fits = [isMe](const Event& event) {
        return IsMyTournamentOfKind(event, true, true) && IsMe(Shown(event).GetTeamTotalRanks().front()) == isMe;
    };
    const auto season =
        PlaySeasonsUntil(1, [&](const MatchBase& match) { return FindTournament(match, fits) != nullptr; });
    return std::make_shared<VOCGLChampionData>(Shown(FindTournament(*season, fits)));
}

std::shared_ptr<VOCGLPersonlChampionData> Title() {
    const auto fits = [](const Event& event) { return IsMyTournamentOfKind(event, false, true); };
    const auto season =
        PlaySeasonsUntil(2, [&](const MatchBase& match) { return FindTournament(match, fits) != nullptr; }, 5000);
    FastLink::RoleMiniData().name = kWideName;
    return std::make_shared<VOCGLPersonlChampionData>(Shown(FindTournament(*season, fits)));
}

// The bracket as it was after `rounds` rounds.
std::shared_ptr<VOCGLSpiderChartData> Bracket(int rounds) {
    const auto season = PlaySeasonsUntil(2, HasMyTeam);
    for (auto& [id, team] : season->teams) {
        team.eliminated &= static_cast<int>(team.roundScores.size()) <= rounds;
        for (int round = rounds + 1; round <= 4; ++round) team.roundScores.Remove(round);
    }
    return std::make_shared<VOCGLSpiderChartData>(*season, Shown(season->schedules.back()));
}

std::shared_ptr<VOBattleTeamResultData> PlayTeamDuels() {
    const auto fits = [](const Event& event) { return IsMyTournamentOfKind(event, true, false); };
    const auto season =
        PlaySeasonsUntil(2, [&](const MatchBase& match) { return FindTournament(match, fits) != nullptr; });
    return std::make_shared<VOBattleTeamResultData>(VOBattleData(FindTournament(*season, fits)->battleDatas.back()));
}
// The most one-sided duel that is possible: 10 & 8.
std::shared_ptr<BattleTeamPlayerResultData> MakeOneSidedDuel() {
    ScreenPreviews::CreateGolferIfMissing();
    FastLink::RoleMiniData().name = kWideName;
    PlayerData me = MakePlayer(FastLink::RoleId(), 300046, 0), other = MakePlayer(FastLink::RoleId(), 300046, 0);
    me.holeStrokes = {-1, -2, 0, -1, -1, 0, -3, -1, 0, -1, 0, 0, 0, 0, 0, 0, 0, 0};
    other.holeStrokes = {0, 0, 1, 2, 0, 3, 0, 0, 1, 0, 0, 0, 0, 0, 0, 0, 0, 0};
    auto duel = std::make_shared<BattleTeamPlayerResultData>(std::vector<int>(18, 4), me, other);
    duel->RedIsYou = false;
    return duel;
}
}  // namespace

void RegisterCollegeScreenPreviews() {
    ScreenPreviews::Add("CGLBattleTeamsDataUI:journey", [] { return Teams(); });
    ScreenPreviews::Add("CGLBattleTeamsDataUI", [] {
        const auto board = Teams();
        board->RankAnim = {};
        return board;
    });
    ScreenPreviews::Add("CGLTeamRankUI", [] { return TeamStandings(); });
    ScreenPreviews::Add("CGLTeamRankUI:journey", [] {
        const auto standings = TeamStandings();
        for (const auto& [area, rows] : standings->RankDatas) {
            const auto mine = std::ranges::find_if(rows, [](const auto& row) { return row->IsMine; });
            if (mine == rows.end()) continue;
            const int now = static_cast<int>(mine - rows.begin());
            standings->RankAnim = RankAnim(2, now, now < 4 ? 6 : 1);
        }
        return standings;
    });
    ScreenPreviews::Add("CGLTeamRankUI:alone", [] {
        const auto standings = TeamStandings();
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
        return std::make_shared<VOCGLMatchEndTeamRankData>(*GetMatch(FastLink::RoleData().matchData, CGL, 1), *playoff);
    });
    ScreenPreviews::Add(
        "CGLPromotionUI", [] { return std::make_shared<VOCGLPromotionData>(*PlaySeasonsUntil(2, HasMyTeam)); }, 3);
    ScreenPreviews::Add("CGLSpiderChartUI", [] { return Bracket(2); }, 3);
    for (const int rounds : {1, 3, 4}) {
        ScreenPreviews::Add("CGLSpiderChartUI:" + std::to_string(rounds), [rounds] { return Bracket(rounds); }, 3);
    }
    ScreenPreviews::Add("CGLChampionUI", [] { return Champion(false); }, 3);
    ScreenPreviews::Add("CGLChampionUI:won", [] { return Champion(true); }, 3);
    ScreenPreviews::Add("CGLChampionTeamRankUI",
                        [] { return std::make_shared<CGLChampionTeamRankUIProperties>(Champion(false)->TeamDatas); });
    ScreenPreviews::Add("CGLPersonlChampionUI", [] { return Title(); });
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
            duels->PlayerDatas = {MakeOneSidedDuel(), duels->PlayerDatas.back()};
            return duels;
        },
        3);
    ScreenPreviews::Add("BattleTeamRecordUI",
                        [] { return std::make_shared<VOBattleTeamRecordData>(0, MakeOneSidedDuel()); });
}
