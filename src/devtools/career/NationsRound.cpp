/*
 * Builds test data for a nations cup from the tables and the player's own record. Make comes
 * first; its round then goes to MakeTournament or MakeSeasonWithRound, which puts it into a
 * tournament by itself. The tournament shares the round and does not copy it, so a later change to
 * the round shows there too.
 */
#include "devtools/career/NationsRound.h"

#include "career/sim/Entrants.h"
#include "data/conf/ConfCalendar.h"
#include "data/conf/ConfCalendarEnums.h"
#include "data/conf/ConfPeople.h"
#include "data/conf/ConfPeopleEnums.h"
#include "data/conf/ConfigManger.h"
#include "data/save/FastLink.h"
#include "data/save/Role.h"

namespace {
constexpr int kScheduleId = 51;
constexpr int kUnitedStatesTeamId = 300002, kInternationalTeamId = 300001;
constexpr int kGolfersPerSide = 12;

const ConfSchedule& NationsCupSchedule() { return ConfTable<ConfSchedule>().GetOrThrow(kScheduleId); }

// Adds the 12 golfers of a side, or only 11 if the player's golfer is on that side.
void AddSide(BattleData& round, bool isUnitedStates, int team) {
    // True when the golfer and the side agree, both US or both not. A golfer from the US leaves 11
    // places on that side and 12 on the other, so with the one added in Make there are 24.
    const bool hasMyGolfer = (FastLink::RoleMiniData().country == ConfCountryEnum::US) == isUnitedStates;
    int missingGolfers = hasMyGolfer ? kGolfersPerSide - 1 : kGolfersPerSide;
    for (const ConfNpc& npc : ConfTable<ConfNpc>().GetList()) {
        if (missingGolfers == 0) return;
        // Golfers are taken in table order. If too few match, the side stays smaller.
        if ((npc.Country == ConfCountryEnum::US) != isUnitedStates) continue;
        round.players[npc.Id] = MakePlayer(npc.Id, team, 0);
        --missingGolfers;
    }
}
}  // namespace

std::shared_ptr<BattleData> NationsRound::Make() {
    auto round = std::make_shared<BattleData>();
    round->matchId = NationsCupSchedule().MatchId;
    round->scheduleId = kScheduleId;
    round->date = FastLink::Today();
    round->viewer = 1568;
    AddSide(*round, false, kInternationalTeamId);
    AddSide(*round, true, kUnitedStatesTeamId);
    const int id = FastLink::RoleId();
    round->players[id] = MakePlayer(id, FastLink::RoleMiniData().clubId, 0);
    return round;
}

std::shared_ptr<MatchSchedule> NationsRound::MakeTournament(const std::shared_ptr<BattleData>& round) {
    auto tournament = std::make_shared<MatchSchedule>();
    tournament->scheduleId = kScheduleId;
    tournament->startDate = FastLink::Today();
    // The first day counts too: 4 match days from the 10th end on the 13th.
    tournament->endDate = tournament->startDate.AddDays(NationsCupSchedule().MatchDays - 1);
    tournament->state = MatchState::INIT;
    tournament->battleDatas = {round};
    return tournament;
}

MatchBase NationsRound::MakeSeasonWithRound(const std::shared_ptr<BattleData>& round) {
    MatchBase season;
    season.matchId = ConfMatchEnum::P_CUP;
    season.stage = 1;
    season.startDate = FastLink::Today();
    season.players = round->players;
    season.teams = round->teams;
    season.finishSchedule = 1;
    season.schedules = {MakeTournament(round)};
    return season;
}
