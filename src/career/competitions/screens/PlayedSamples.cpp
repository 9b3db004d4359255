/*
 * Runs the career simulation on the shared role data to get seasons and tournaments with played
 * results. Season sets up the role and starts the requested stage, Over also plays that season to
 * its end, and Year repeats Over until the caller's test accepts the outcome. FindEvent picks a
 * tournament out of a season, while Play makes a separate one whose rounds the golfer enters with
 * chosen abilities. Shown joins a tournament to its last round, so at least one round must have
 * been played.
 */
#include "career/competitions/screens/PlayedSamples.h"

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
#include "ui/common/Samples.h"

std::shared_ptr<MatchBase> Samples::Season(ConfMatchEnum matchId, int stage) {
    Samples::MakeGolfer();
    FastLink::RoleMiniData().matchId = matchId;
    FastLink::RoleMiniData().style = ConfPlayStyleEnum::BALANCED;
    FastLink::RoleMiniData().clubId = 300046;
    FastLink::RoleMiniData().country = ConfCountryEnum::US;
    FastLink::RoleData().today = Date(2027, 8, 26);
    MatchData& seasons = FastLink::RoleData().matchData;
    seasons.seasons[matchId].clear();  // may be left from another picture
    // With stage 3, stages 1 and 2 are played here and stage 3 is created after the loop; with
    // stage 1 the loop does nothing. Each season has to end before the next is created, because
    // the golfer qualifies through its result.
    for (int before = 1; before < stage; ++before) {
        const auto match = CreateMatch(seasons, matchId, before);
        StartSeason(*match, true);
        KindOf(*match).EndSeason(*match);
    }
    const auto match = CreateMatch(seasons, matchId, stage);
    StartSeason(*match, true);
    return match;
}

namespace {
// The first stroke-play tournament in which the player's golfer takes part, or else the first tournament of all.
const MatchSchedule& FirstEvent(const MatchBase& match) {
    const auto mine = std::ranges::find_if(match.schedules, [&](const Samples::Event& event) {
        return Cfg(*event).ScheduleType == static_cast<int>(ConfScheduleTypeEnum::Stroke_Play) &&
               PlaysNext(match, *event);
    });
    // The season needs at least one tournament, since the fallback dereferences begin().
    return **(mine == match.schedules.end() ? match.schedules.begin() : mine);
}
}  // namespace

Samples::Event Samples::Play(const MatchBase& match, const std::vector<int>& lead) {
    const MatchSchedule& first = FirstEvent(match);
    // A new tournament with the same configuration, group and round, so that the rounds below are
    // not added to the season's own one.
    const Event event = MakeSchedule(Cfg(first), first.group, first.matchRound);
    event->state = MatchState::PLAYING;
    for (const int better : lead) {
        const BattleWeather weather = Weather(*event);
        const int round = static_cast<int>(event->battleDatas.size()) + 1;
        event->battleDatas.push_back(
            Create(match.matchId, event->scheduleId, KindOf(match).GetBattlePlayers(match, *event), round, weather));
        BattleData& played = *event->battleDatas.back();
        if (PlayerData* me = Player(played)) {
            int sum = 0;
            for (auto& [id, player] : played.players) sum += AvgAbility(player);
            // The average includes the golfer's own ability from before the change, and the
            // division drops the fraction: 70, 80 and 82 give 232 / 3 = 77, and with a lead of 5
            // the golfer gets 82.
            const int ability = sum / static_cast<int>(played.players.size()) + better;
            me->_abilities.fill(ability);
            me->_avgAbility = ability;
            me->_abilitiesBuilt = true;
        }
        Battle::DoBattle(played);
    }
    return event;
}

VOScheduleData Samples::Shown(const Event& event) { return {event, event->battleDatas.back()}; }

std::shared_ptr<MatchBase> Samples::Over(ConfMatchEnum matchId, int stage) {
    // Copied before Season runs, because for a later stage Season itself already plays earlier
    // seasons to their end.
    const DayEventResults results = FastLink::Result();
    const auto season = Season(matchId, stage);
    KindOf(*season).EndSeason(*season);
    FastLink::Result() = results;  // the walk (RoundController.h) must not show this season's results
    return season;
}

std::shared_ptr<MatchBase> Samples::Year(ConfMatchEnum matchId, int stage, int experience,
                                         const std::function<bool(MatchBase&)>& fits) {
    MakeGolfer();
    FastLink::RoleMiniData().style = ConfPlayStyleEnum::BALANCED;
    FastLink::RoleData().prestige = 12345;
    GameLogic::Ability().InitData(0);
    for (auto& [id, ability] : FastLink::RoleData().abilityDic) ability = UserAbility(id, ability.CurExp + experience);
    for (;;) {
        // Drops the seasons of all competitions, whereas Season clears just those of matchId. The
        // loop ends only when `fits` accepts a season, so the condition must be one that the
        // golfer can reach.
        FastLink::RoleData().matchData.seasons.clear();
        const auto season = Over(matchId, stage);
        if (fits(*season)) return season;
    }
}

Samples::Event Samples::FindEvent(const MatchBase& season, const std::function<bool(const Event&)>& fits) {
    const auto found = std::ranges::find_if(season.schedules, fits);
    return found == season.schedules.end() ? nullptr : *found;
}
