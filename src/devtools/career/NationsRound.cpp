#include "devtools/career/NationsRound.h"

#include "career/sim/Entrants.h"
#include "data/conf/ConfCalendar.h"
#include "data/conf/ConfPeople.h"
#include "data/conf/ConfigManger.h"
#include "data/save/FastLink.h"
#include "data/save/Role.h"

namespace {
constexpr int kScheduleId = 51;
constexpr int kHomeTeam = 300002, kOtherTeam = 300001;
constexpr int kGolfersPerSide = 12;

const ConfSchedule& NationsCupSchedule() { return ConfTable<ConfSchedule>().Need(kScheduleId); }

// Adds the 12 golfers of a side, or only 11 if the player's golfer is on that side.
void AddSide(BattleData& round, bool home, int team) {
    const auto isHome = [](int country) { return country == static_cast<int>(ConfCountryEnum::US); };
    const bool mine = isHome(static_cast<int>(FastLink::RoleMiniData().country)) == home;
    int places = mine ? kGolfersPerSide - 1 : kGolfersPerSide;
    for (const ConfNpc& npc : ConfTable<ConfNpc>().GetList()) {
        if (places == 0) return;
        if (isHome(npc.Country) != home) continue;
        round.players[npc.Id] = MakePlayer(npc.Id, team, 0);
        --places;
    }
}
}  // namespace

std::shared_ptr<BattleData> NationsRound::Make() {
    auto round = std::make_shared<BattleData>();
    round->matchId = static_cast<ConfMatchEnum>(NationsCupSchedule().MatchId);
    round->scheduleId = kScheduleId;
    round->date = FastLink::Today();
    round->viewer = 1568;
    AddSide(*round, false, kOtherTeam);
    AddSide(*round, true, kHomeTeam);
    const int id = FastLink::RoleId();
    round->players[id] = MakePlayer(id, FastLink::RoleMiniData().clubId, 0);
    return round;
}

std::shared_ptr<MatchSchedule> NationsRound::MakeEvent(const std::shared_ptr<BattleData>& round) {
    auto event = std::make_shared<MatchSchedule>();
    event->scheduleId = kScheduleId;
    event->startDate = FastLink::Today();
    event->endDate = event->startDate.AddDays(NationsCupSchedule().MatchDays - 1);
    event->state = MatchState::INIT;
    event->battleDatas = {round};
    return event;
}

MatchBase NationsRound::MakeSeason(const std::shared_ptr<BattleData>& round) {
    MatchBase season;
    season.matchId = ConfMatchEnum::P_CUP;
    season.stage = 1;
    season.startDate = FastLink::Today();
    season.players = round->players;
    season.teams = round->teams;
    season.finishSchedule = 1;
    season.schedules = {MakeEvent(round)};
    return season;
}
