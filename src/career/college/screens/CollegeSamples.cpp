// Sample college seasons for pictures of the screens, played by the simulation.
#include <algorithm>

#include "career/college/screens/CGLChampionTeamRankUI.h"
#include "career/college/screens/CGLChampionUI.h"
#include "career/college/screens/CGLPersonlChampionUI.h"
#include "career/college/screens/CollegeScreens.h"
#include "career/competitions/screens/PlayedSamples.h"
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
#include "ui/common/Samples.h"

namespace {
using enum ConfMatchEnum;
using Samples::Event, Samples::FindEvent, Samples::Shown;
constexpr const char* kWideName = "WWWWWWWWWWWWWWWW";

std::shared_ptr<VOCGLBattleTeamsData> Teams() {
    const auto season = Samples::Season(CGL, 1);
    for (;;) {
        auto board = std::make_shared<VOCGLBattleTeamsData>(Shown(Samples::Play(*season, {-20, 60})));
        // The difference is the number of places gained, so a fall gives a negative number and
        // play goes on. A rise from 5 to 2 is enough, one from 5 to 3 is not.
        if (board->RankAnim.OldIndex - board->RankAnim.NewIndex > 2) return board;
    }
}

// Takes the experience last, so that callers can leave it out, and passes it on ahead of the
// condition.
std::shared_ptr<MatchBase> Year(int stage, const std::function<bool(MatchBase&)>& fits, int experience = 0) {
    return Samples::Year(CGL, stage, experience, fits);
}
// Turns the pointer from MyTeam into a yes or no. TeamStandings follows that pointer, so it needs
// a season that passed.
bool IsThere(MatchBase& season) { return MyTeam(season); }

std::shared_ptr<VOCGLTeamRankData> TeamStandings() {
    const auto season = Year(1, IsThere);
    auto data = std::make_shared<VOCGLTeamRankData>(*season);
    data->RankAnim = {};
    // A bonus shared by the whole area changes no order; it only makes the points longer, as from
    // 850 to 10850.
    for (auto& row : data->RankDatas[ConfNCAAAreaEnum(MyTeam(*season)->group)]) row->Point += 10000;
    return data;
}

bool IsMyEvent(const Event& event, bool forTeams, bool strokes) {
    const ConfSchedule& row = Cfg(*event);
    // A false flag selects the opposite: with strokes = false, any ScheduleType but 1 passes. The
    // test for empty guards back(), which must not be called on an empty list.
    return (row.Participant == 2) == forTeams && (row.ScheduleType == 1) == strokes && !event->battleDatas.empty() &&
           event->battleDatas.back()->players.contains(FastLink::RoleId());
}
std::shared_ptr<VOCGLChampionData> Champion(bool isMe) {
    const auto fits = [isMe](const Event& event) {
        // IsMyEvent stands first, so an event without battles never gets as far as its ranks. isMe
        // = false asks for an event that the player entered but another team won.
        return IsMyEvent(event, true, true) && IsMe(Shown(event).GetTeamTotalRanks().front()) == isMe;
    };
    // Year stops at a season in which `fits` finds an event, so the search below with the same
    // condition does not return null.
    const auto season = Year(1, [&](const MatchBase& match) { return FindEvent(match, fits) != nullptr; });
    return std::make_shared<VOCGLChampionData>(Shown(FindEvent(*season, fits)));
}

std::shared_ptr<VOCGLPersonlChampionData> Title() {
    const auto fits = [](const Event& event) { return IsMyEvent(event, false, true); };
    const auto season = Year(2, [&](const MatchBase& match) { return FindEvent(match, fits) != nullptr; }, 5000);
    // The name is changed after the seasons and before the data is made, so whatever reads it from
    // here on gets the wide one. It is not set back.
    FastLink::RoleMiniData().name = kWideName;
    return std::make_shared<VOCGLPersonlChampionData>(Shown(FindEvent(*season, fits)));
}

// The bracket as it was after `rounds` rounds.
std::shared_ptr<VOCGLSpiderChartData> Bracket(int rounds) {
    const auto season = Year(2, IsThere);
    for (auto& [id, team] : season->teams) {
        // Undoes defeats that came after `rounds`, and needs the scores that the next line
        // removes. With rounds = 1, a team out in round 2 has two scores and counts as still in; a
        // team out in round 1 keeps its defeat.
        team.eliminated &= static_cast<int>(team.roundScores.size()) <= rounds;
        // Rounds are numbered from 1, so rounds = 4 removes nothing and shows the finished
        // bracket.
        for (int round = rounds + 1; round <= 4; ++round) team.roundScores.Remove(round);
    }
    return std::make_shared<VOCGLSpiderChartData>(*season, Shown(season->schedules.back()));
}

std::shared_ptr<VOBattleTeamResultData> Duels() {
    const auto fits = [](const Event& event) { return IsMyEvent(event, true, false); };
    const auto season = Year(2, [&](const MatchBase& match) { return FindEvent(match, fits) != nullptr; });
    return std::make_shared<VOBattleTeamResultData>(VOBattleData(FindEvent(*season, fits)->battleDatas.back()));
}
// The most one-sided duel that is possible: 10 & 8.
std::shared_ptr<BattleTeamPlayerResultData> Rout() {
    // The golfer has to exist before the name is set and the id is read below.
    Samples::MakeGolfer();
    FastLink::RoleMiniData().name = kWideName;
    PlayerData me = MakePlayer(FastLink::RoleId(), 300046, 0), other = MakePlayer(FastLink::RoleId(), 300046, 0);
    // `me` has the lower value on holes 1 to 10, such as -1 against 2 on the fourth, and wins them
    // all. Ten up with eight left cannot be caught; nine up with nine left still could be.
    me.holeStrokes = {-1, -2, 0, -1, -1, 0, -3, -1, 0, -1, 0, 0, 0, 0, 0, 0, 0, 0};
    other.holeStrokes = {0, 0, 1, 2, 0, 3, 0, 0, 1, 0, 0, 0, 0, 0, 0, 0, 0, 0};
    auto duel = std::make_shared<BattleTeamPlayerResultData>(std::vector<int>(18, 4), me, other);
    duel->RedIsYou = false;
    return duel;
}
}  // namespace

void RegisterCollegeSamples() {
    Samples::Add("CGLBattleTeamsDataUI:journey", [] { return Teams(); });
    Samples::Add("CGLBattleTeamsDataUI", [] {
        const auto board = Teams();
        board->RankAnim = {};
        return board;
    });
    Samples::Add("CGLTeamRankUI", [] { return TeamStandings(); });
    Samples::Add("CGLTeamRankUI:journey", [] {
        const auto standings = TeamStandings();
        for (const auto& [area, rows] : standings->RankDatas) {
            const auto mine = std::ranges::find_if(rows, [](const auto& row) { return row->IsMine; });
            if (mine == rows.end()) continue;
            const int now = static_cast<int>(mine - rows.begin());
            // Keeps the two positions three or more apart wherever the team stands: 0 goes with 6,
            // and 5 with 1.
            standings->RankAnim = RankAnim(2, now, now < 4 ? 6 : 1);
        }
        return standings;
    });
    Samples::Add("CGLTeamRankUI:alone", [] {
        const auto standings = TeamStandings();
        // Leaves one row in the area of the player's team and empty lists in the others.
        for (auto& [area, rows] : standings->RankDatas)
            std::erase_if(rows, [](const auto& row) { return !row->IsMine; });
        return standings;
    });
    Samples::Add("CGLPlayerRankUI", [] {
        const auto season = Year(1, IsThere);
        FastLink::RoleMiniData().name = kWideName;
        return std::make_shared<VOCGLPlayerRankData>(season);
    });
    Samples::Add("CGLMatchEndTeamRankUI", [] {
        const auto playoff = Year(2, IsThere);
        // Year runs first because the season of stage 1 is then looked up among the role's
        // matches.
        return std::make_shared<VOCGLMatchEndTeamRankData>(*GetMatch(FastLink::RoleData().matchData, CGL, 1), *playoff);
    });
    Samples::Add("CGLPromotionUI", [] { return std::make_shared<VOCGLPromotionData>(*Year(2, IsThere)); }, 3);
    Samples::Add("CGLSpiderChartUI", [] { return Bracket(2); }, 3);
    for (const int rounds : {1, 3, 4}) {
        // `rounds` is captured by value, since the function may run after the loop variable is
        // gone.
        Samples::Add("CGLSpiderChartUI:" + std::to_string(rounds), [rounds] { return Bracket(rounds); }, 3);
    }
    Samples::Add("CGLChampionUI", [] { return Champion(false); }, 3);
    Samples::Add("CGLChampionUI:won", [] { return Champion(true); }, 3);
    Samples::Add("CGLChampionTeamRankUI",
                 [] { return std::make_shared<CGLChampionTeamRankUIProperties>(Champion(false)->TeamDatas); });
    Samples::Add("CGLPersonlChampionUI", [] { return Title(); });
    Samples::Add("CGLMatchEndResultUI", [] { return std::make_shared<VOCGLMatchEndResultData>(*Year(1, IsThere)); }, 3);
    Samples::Add(
        "CGLMatchEndResultUI:playoffs", [] { return std::make_shared<VOCGLMatchEndResultData>(*Year(2, IsThere)); }, 3);
    Samples::Add("BattleTeamResultUI", [] { return Duels(); }, 3);
    Samples::Add(
        "BattleTeamResultUI:rout",
        [] {
            const auto duels = Duels();
            // The first duel is the rout and the second the last one really played. back() is read
            // before the list is replaced.
            duels->PlayerDatas = {Rout(), duels->PlayerDatas.back()};
            return duels;
        },
        3);
    Samples::Add("BattleTeamRecordUI", [] { return std::make_shared<VOBattleTeamRecordData>(0, Rout()); });
}
