/*
 * Produces played seasons and tournaments for screen previews by driving the career simulation on
 * the shared role data. StartSampleSeason prepares the role and starts a stage, PlaySeason also
 * finishes it, and PlaySeasonsUntil repeats that until a season meets the caller's condition. A
 * preview then takes a tournament from the season with FindTournament or has PlayTournament
 * simulate an extra one, and MakeScheduleData wraps it for a screen. The role settings and seasons
 * written on the way stay in the role data afterwards; the day results are put back by PlaySeason.
 */
#include "career/competitions/screens/PreviewSeasons.h"

#include <algorithm>

#include "career/sim/Abilities.h"
#include "career/sim/Entrants.h"
#include "career/sim/Rounds.h"
#include "career/sim/Schedules.h"
#include "career/sim/Seasons.h"
#include "data/conf/ConfCalendar.h"
#include "data/conf/ConfCalendarEnums.h"
#include "data/conf/ConfPeopleEnums.h"
#include "data/save/FastLink.h"
#include "data/save/Role.h"
#include "facade/DayResults.h"
#include "facade/Training.h"
#include "ui/common/ScreenPreviews.h"

std::shared_ptr<MatchBase> ScreenPreviews::StartSampleSeason(ConfMatchEnum matchId, int stage) {
    ScreenPreviews::CreateGolferIfMissing();
    FastLink::RoleMiniData().matchId = matchId;
    FastLink::RoleMiniData().style = ConfPlayStyleEnum::BALANCED;
    FastLink::RoleMiniData().clubId = 300046;
    FastLink::RoleMiniData().country = ConfCountryEnum::US;
    FastLink::RoleData().today = Date(2027, 8, 26);
    MatchData& seasons = FastLink::RoleData().matchData;
    seasons.seasons[matchId].clear();  // another preview may have left a season here
    // Plays stages 1 to stage - 1, so for stage 2 one season is played here. They run in order and
    // to their end, since a professional golfer reaches the next stage by qualifying in the one
    // before.
    for (int earlierStage = 1; earlierStage < stage; ++earlierStage) {
        const auto season = CreateMatch(seasons, matchId, earlierStage);
        StartSeason(*season, true);
        SeasonKindOf(*season).EndSeason(*season);
    }
    const auto season = CreateMatch(seasons, matchId, stage);
    StartSeason(*season, true);
    return season;
}

namespace {
// The first stroke-play tournament in which the player's golfer takes part, or else the first tournament of all.
const MatchSchedule& FirstTournamentOfPlayer(const MatchBase& season) {
    const auto found = std::ranges::find_if(season.schedules, [&](const ScreenPreviews::TournamentPtr& tournament) {
        return Cfg(*tournament).ScheduleType == ConfScheduleTypeEnum::Stroke_Play &&
               IsPlayerInNextRound(season, *tournament);
    });
    // The outer star is for the shared pointer and the inner one for the iterator. An empty list
    // of schedules is not allowed here, as begin() could not be dereferenced.
    return **(found == season.schedules.end() ? season.schedules.begin() : found);
}
}  // namespace

ScreenPreviews::TournamentPtr ScreenPreviews::PlayTournament(const MatchBase& season,
                                                             const std::vector<int>& levelsAboveField) {
    const MatchSchedule& original = FirstTournamentOfPlayer(season);
    // Copies just the configuration, group and round of the original. The season is const and its
    // own tournament keeps the rounds it has; the new one is not added to season.schedules.
    const TournamentPtr tournament = MakeSchedule(Cfg(original), original.group, original.matchRound);
    tournament->state = MatchState::PLAYING;
    for (const int levels : levelsAboveField) {
        const BattleWeather weather = Weather(*tournament);
        // Counted before the new round is added, so the first round gets 1 and the second 2.
        const int round = static_cast<int>(tournament->battleDatas.size()) + 1;
        tournament->battleDatas.push_back(Create(season.matchId, tournament->scheduleId,
                                                 SeasonKindOf(season).GetBattlePlayers(season, *tournament), round,
                                                 weather));
        BattleData& battle = *tournament->battleDatas.back();
        // Null when the golfer is not among the round's players; the round is then played with the
        // field as it is.
        if (PlayerData* me = Player(battle)) {
            int sum = 0;
            for (auto& [id, player] : battle.players) sum += AvgAbility(player);
            // The golfer's previous ability counts in the average, so the sum must be complete
            // before it is overwritten. Integer division drops the fraction: 60, 71 and 75 give
            // 206 / 3 = 68, and with 4 levels above the field the golfer gets 72. This has to
            // happen before DoBattle plays the round.
            const int ability = sum / static_cast<int>(battle.players.size()) + levels;
            me->_abilities.fill(ability);
            me->_avgAbility = ability;
            me->_abilitiesBuilt = true;
        }
        Battle::DoBattle(battle);
    }
    return tournament;
}

VOScheduleData ScreenPreviews::MakeScheduleData(const TournamentPtr& tournament) {
    // Needs at least one round, so a tournament made by PlayTournament with an empty
    // levelsAboveField can't be passed here.
    return {tournament, tournament->battleDatas.back()};
}

std::shared_ptr<MatchBase> ScreenPreviews::PlaySeason(ConfMatchEnum matchId, int stage) {
    // A copy, not a reference, and taken before StartSampleSeason, which for a later stage already
    // ends other seasons.
    const DayEventResults savedResults = FastLink::Result();
    const auto season = StartSampleSeason(matchId, stage);
    SeasonKindOf(*season).EndSeason(*season);
    FastLink::Result() = savedResults;  // otherwise the result pages (RoundController.h) would show this season
    return season;
}

std::shared_ptr<MatchBase> ScreenPreviews::PlaySeasonsUntil(ConfMatchEnum matchId, int stage, int experience,
                                                            const std::function<bool(MatchBase&)>& matches) {
    CreateGolferIfMissing();
    FastLink::RoleMiniData().style = ConfPlayStyleEnum::BALANCED;
    FastLink::RoleData().prestige = 12345;
    // Comes before the loop that adds `experience`, so that the extra is counted from a beginner's
    // abilities and not from those of an earlier preview.
    GameLogic::Ability().InitData(0);
    for (auto& [id, ability] : FastLink::RoleData().abilityDic) ability = UserAbility(id, ability.CurExp + experience);
    for (;;) {
        FastLink::RoleData().matchData.seasons.clear();
        const auto season = PlaySeason(matchId, stage);
        // The only way out of the loop, so `matches` must describe a season that can really occur.
        // Rejected seasons are cleared from the role data at the next turn.
        if (matches(*season)) return season;
    }
}

ScreenPreviews::TournamentPtr ScreenPreviews::FindTournament(const MatchBase& season,
                                                             const std::function<bool(const TournamentPtr&)>& matches) {
    const auto found = std::ranges::find_if(season.schedules, matches);
    return found == season.schedules.end() ? nullptr : *found;
}
