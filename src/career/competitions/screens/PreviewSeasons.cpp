#include "career/competitions/screens/PreviewSeasons.h"

#include <algorithm>

#include "career/sim/Abilities.h"
#include "career/sim/Entrants.h"
#include "career/sim/Rounds.h"
#include "career/sim/Schedules.h"
#include "career/sim/Seasons.h"
#include "data/conf/ConfCalendar.h"
#include "data/save/FastLink.h"
#include "data/save/Role.h"
#include "facade/DayResults.h"
#include "facade/GameLogic.h"
#include "ui/common/ScreenPreviews.h"

std::shared_ptr<MatchBase> ScreenPreviews::Season(ConfMatchEnum matchId, int stage) {
    ScreenPreviews::CreateGolferIfMissing();
    FastLink::RoleMiniData().matchId = matchId;
    FastLink::RoleMiniData().style = ConfPlayStyleEnum::BALANCED;
    FastLink::RoleMiniData().clubId = 300046;
    FastLink::RoleMiniData().country = ConfCountryEnum::US;
    FastLink::RoleData().today = Date(2027, 8, 26);
    MatchData& seasons = FastLink::RoleData().matchData;
    seasons.seasons[matchId].clear();  // another preview may have left a season here
    for (int before = 1; before < stage; ++before) {
        const auto match = CreateMatch(seasons, matchId, before);
        StartSeason(*match, true);
        SeasonKindOf(*match).EndSeason(*match);
    }
    const auto match = CreateMatch(seasons, matchId, stage);
    StartSeason(*match, true);
    return match;
}

namespace {
// The first stroke-play tournament in which the player's golfer takes part, or else the first tournament of all.
const MatchSchedule& FirstTournamentOfPlayer(const MatchBase& match) {
    const auto mine = std::ranges::find_if(match.schedules, [&](const ScreenPreviews::Event& event) {
        return Cfg(*event).ScheduleType == static_cast<int>(ConfScheduleTypeEnum::Stroke_Play) &&
               IsPlayerInNextRound(match, *event);
    });
    return **(mine == match.schedules.end() ? match.schedules.begin() : mine);
}
}  // namespace

ScreenPreviews::Event ScreenPreviews::Play(const MatchBase& match, const std::vector<int>& extraLevels) {
    const MatchSchedule& first = FirstTournamentOfPlayer(match);
    const Event event = MakeSchedule(Cfg(first), first.group, first.matchRound);
    event->state = MatchState::PLAYING;
    for (const int better : extraLevels) {
        const BattleWeather weather = Weather(*event);
        const int round = static_cast<int>(event->battleDatas.size()) + 1;
        event->battleDatas.push_back(Create(match.matchId, event->scheduleId,
                                            SeasonKindOf(match).GetBattlePlayers(match, *event), round, weather));
        BattleData& played = *event->battleDatas.back();
        if (PlayerData* me = Player(played)) {
            int sum = 0;
            for (auto& [id, player] : played.players) sum += AvgAbility(player);
            const int ability = sum / static_cast<int>(played.players.size()) + better;
            me->_abilities.fill(ability);
            me->_avgAbility = ability;
            me->_abilitiesBuilt = true;
        }
        Battle::DoBattle(played);
    }
    return event;
}

VOScheduleData ScreenPreviews::Shown(const Event& event) { return {event, event->battleDatas.back()}; }

std::shared_ptr<MatchBase> ScreenPreviews::PlaySeason(ConfMatchEnum matchId, int stage) {
    const DayEventResults results = FastLink::Result();
    const auto season = Season(matchId, stage);
    SeasonKindOf(*season).EndSeason(*season);
    FastLink::Result() = results;  // otherwise the result pages (RoundController.h) would show this season
    return season;
}

std::shared_ptr<MatchBase> ScreenPreviews::PlaySeasonsUntil(ConfMatchEnum matchId, int stage, int experience,
                                                            const std::function<bool(MatchBase&)>& fits) {
    CreateGolferIfMissing();
    FastLink::RoleMiniData().style = ConfPlayStyleEnum::BALANCED;
    FastLink::RoleData().prestige = 12345;
    GameLogic::Ability().InitData(0);
    for (auto& [id, ability] : FastLink::RoleData().abilityDic) ability = UserAbility(id, ability.CurExp + experience);
    for (;;) {
        FastLink::RoleData().matchData.seasons.clear();
        const auto season = PlaySeason(matchId, stage);
        if (fits(*season)) return season;
    }
}

ScreenPreviews::Event ScreenPreviews::FindTournament(const MatchBase& season,
                                                     const std::function<bool(const Event&)>& fits) {
    const auto found = std::ranges::find_if(season.schedules, fits);
    return found == season.schedules.end() ? nullptr : *found;
}
