/*
 * Plays tournaments outside the career to measure how their fields score. A TemporaryGolfer
 * replaces the current records for as long as a trial exists and puts them back at the end, so
 * trials must not overlap with normal play. The TournamentTrial constructor prepares either a
 * season or a set of tour rules, each Play runs one tournament and adds to the sums, and
 * Statistics turns those sums into averages. PlayCelebrityCups does the same for the cup in a
 * single call, with its own temporary golfer.
 */
#include "career/console/TournamentTrial.h"

#include <algorithm>

#include "career/console/SideCompetitionPlayer.h"
#include "career/sim/Entrants.h"
#include "career/sim/IndividualTours.h"
#include "career/sim/Rounds.h"
#include "career/sim/Schedules.h"
#include "career/sim/Seasons.h"
#include "data/conf/ConfAbilities.h"
#include "data/conf/ConfCalendar.h"
#include "data/conf/ConfCalendarEnums.h"
#include "data/conf/ConfConst.h"
#include "data/conf/ConfGoals.h"
#include "data/conf/ConfPeople.h"
#include "data/conf/ConfPeopleEnums.h"
#include "data/conf/ConfigManger.h"
#include "data/save/Account.h"
#include "data/save/DataManager.h"
#include "data/save/FastLink.h"
#include "data/save/Role.h"
#include "data/save/SaveData.h"
#include "facade/DayResults.h"
#include "facade/SideCompetitions.h"

namespace {
// While this exists, a new golfer with a new account is the current one.
class TemporaryGolfer {
public:
    // The members below are initialised before this body runs, so they already hold the former
    // records when the new ones take their place.
    explicit TemporaryGolfer(ConfMatchEnum matchId) {
        DataManager& data = DataManager::Instance();
        // The trial takes place on the current golfer's date, or on a fixed one if there is no
        // golfer.
        const Date today = data.roleData ? data.roleData->today : Date(2024, 9, 8);
        auto summary = std::make_shared<RoleMiniData>();
        auto role = std::make_shared<RoleData>();
        summary->roleId = role->roleId = 99'999;  // from 100'000 on, ids are those of computer golfers
        summary->name = "Trial";
        summary->age = 18;
        summary->style = ConfPlayStyleEnum::BALANCED;
        // The golfer must not be in the tier on trial, because they would join its field.
        summary->matchId = matchId == ConfMatchEnum::CGL ? ConfMatchEnum::Tier_B : ConfMatchEnum::CGL;
        role->today = role->birthDate = today;
        data.gameData = std::make_shared<GameData>();
        data.roleMiniData = summary;
        data.roleData = role;
    }
    // Puts everything back that the constructor or the trial may have changed. The members still
    // exist while this body runs, so the discarded transaction ends after the old records are in
    // place.
    ~TemporaryGolfer() {
        DataManager& data = DataManager::Instance();
        data.gameData = account_;
        data.roleMiniData = summary_;
        data.roleData = role_;
        data.expTimes = expTimes_;
        FastLink::Result() = results_;
    }

private:
    // These pointers share ownership, which keeps the former records alive while others are
    // current.
    std::shared_ptr<GameData> account_ = DataManager::Instance().gameData;
    std::shared_ptr<RoleMiniData> summary_ = DataManager::Instance().roleMiniData;
    std::shared_ptr<RoleData> role_ = DataManager::Instance().roleData;
    int expTimes_ = DataManager::Instance().expTimes;
    // A full copy and not a pointer, because the results are changed in place during a trial.
    DayEventResults results_ = FastLink::Result();
    SaveTransaction discardedSaves_;  // never committed, so that nothing of this golfer is saved
};

// Gives the golfer this value in all abilities. It is written to the golfer's record because tours, the cup and
// play-offs create their entrants from it.
void SetAllAbilities(int ability) {
    RoleData& role = FastLink::RoleData();
    FastLink::RoleMiniData().age = 33;  // at this age the cap on abilities is highest, and none has begun to fade
    role.status = ConfConst::NORMAL_STATE_NUM;
    const auto style = static_cast<int>(FastLink::RoleMiniData().style);
    const ListInt& baseLevels = ConfTable<ConfPlayStyle>().GetOrThrow(style).BaseAbilityLevel;
    // Takes the last row as the highest level, so the table must be in ascending order.
    const int highest = ConfTable<ConfAbilityLevel>().GetList().back().Level;
    for (int i = 0; i < baseLevels.Length(); ++i) {
        const auto id = static_cast<ConfAbilityEnum>(i + 1);
        // The style's base is subtracted, so that base and level together give the wanted ability:
        // 90 with a base of 20 needs level 70. Results outside the table are moved to 1 or to the
        // highest level. The ids of the abilities begin at 1, hence the index plus one.
        role.abilityDic[id] = UserAbility::Create(id, std::clamp(ability - baseLevels[i], 1, highest));
    }
}

// The default ability for tours and the cup, which always need the player's golfer.
constexpr int kDefaultAbility = 90;

// Plays the next round of a schedule. The field is asked for anew each time, with the schedule as
// it stands, so the rounds must be played and added in order.
void PlayTrialRound(const MatchBase& match, MatchSchedule& schedule, std::optional<int> ability) {
    std::vector<PlayerData> players = SeasonKindOf(match).GetBattlePlayers(match, schedule);
    const int playerId = FastLink::RoleId();
    const auto isPlayer = [&](const PlayerData& player) { return player.playerId == playerId; };
    // The golfer is added only if an ability was given and the field does not contain them
    // already.
    if (ability && std::none_of(players.begin(), players.end(), isPlayer))
        players.push_back(MakePlayer(playerId, 0, 0));
    const BattleWeather weather = Weather(schedule);
    // The number of the new round is one more than the rounds already in the schedule.
    const auto round =
        Create(match.matchId, schedule.scheduleId, players, static_cast<int>(schedule.battleDatas.size()) + 1, weather);
    // The abilities are set directly on the entrant, so the golfer plays with exactly the given
    // value. The flag marks them as already built.
    if (PlayerData* player = Player(*round)) {
        player->_abilities.fill(ability.value_or(0));
        player->_avgAbility = ability.value_or(0);
        player->_abilitiesBuilt = true;
    }
    Battle::DoBattle(*round);
    // Added after it has been played, so the schedule holds finished rounds only.
    schedule.battleDatas.push_back(round);
}
}  // namespace

struct TournamentTrial::State {
    // Declared first, so that it is created before the other members and destroyed after them.
    // They therefore live entirely while the temporary golfer is current.
    TemporaryGolfer temporaryGolfer;
    std::shared_ptr<MatchBase> match;                  // null for tours
    std::vector<const ConfIndividualTourRule*> tours;  // the rules of the level, one for each group
    std::optional<int> ability;
    // Holds plain sums, apart from the ace figure, which is worked out at the end from the
    // counters below.
    TournamentStatistics sums;
    // These are doubles so that the divisions in Statistics keep their fractions.
    double tournaments = 0, rounds = 0, holes = 0, aces = 0;
};

// The temporary golfer is built directly inside the state, without a copy whose destructor would
// put the old records back too early. It must be in place before the seasons below are created in
// that golfer's record.
TournamentTrial::TournamentTrial(ConfMatchEnum matchId, int stage, std::optional<int> ability)
    : state_(new State{.temporaryGolfer = TemporaryGolfer(matchId), .ability = ability}) {
    if (matchId == ConfMatchEnum::Individual_Tour) {
        for (const ConfIndividualTourRule& rule : ConfTable<ConfIndividualTourRule>().GetList()) {
            // Points into the configuration table, so the table must not be reloaded during the
            // trial.
            if (rule.Level == stage) state_->tours.push_back(&rule);
        }
        SetAllAbilities(ability.value_or(kDefaultAbility));
        return;
    }
    MatchData& seasons = FastLink::RoleData().matchData;
    for (int earlierStage = 1; earlierStage < stage; ++earlierStage) {  // the playoffs need the season that they follow
        const auto match = CreateMatch(seasons, matchId, earlierStage);
        // The earlier stages are started and ended straight away, without playing their rounds
        // here.
        StartSeason(*match, false);
        SeasonKindOf(*match).EndSeason(*match);
    }
    state_->match = CreateMatch(seasons, matchId, stage);
    StartSeason(*state_->match, false);
    if (ability) SetAllAbilities(*ability);
}

// Defined here, where State is a complete type. Destroying the state brings the former golfer
// back.
TournamentTrial::~TournamentTrial() = default;

// Builds a new schedule from the settings of the season's first tournament. That tournament itself
// gets no rounds, so every repetition starts from the same point.
std::shared_ptr<MatchSchedule> TournamentTrial::PlayTournament() {
    const MatchBase& match = *state_->match;
    const MatchSchedule& first = *match.schedules.at(0);
    const ConfSchedule& cfg = Cfg(first);
    const auto schedule = MakeSchedule(cfg, first.group, first.matchRound);
    for (int day = 0; day < cfg.MatchDays; ++day) PlayTrialRound(match, *schedule, state_->ability);
    return schedule;
}

std::shared_ptr<MatchSchedule> TournamentTrial::PlayIndividualTour() {
    // Goes through the groups in turn: with three rules the indices run 0, 1, 2, 0. The counter is
    // raised after this call, so the first tour uses index 0.
    const auto ruleIndex = static_cast<std::size_t>(state_->tournaments) % state_->tours.size();
    const auto tour = IndividualTours::CreateSchedule(*state_->tours[ruleIndex], FastLink::Today());
    IndividualTours::Play(*tour);
    return tour;
}

// Plays one tournament, adds its figures to the sums and returns it for printing. A null match
// marks a trial of tours.
std::shared_ptr<MatchSchedule> TournamentTrial::Play() {
    const auto schedule = state_->match ? PlayTournament() : PlayIndividualTour();
    TournamentStatistics& sums = state_->sums;
    ++state_->tournaments;
    for (const auto& round : schedule->battleDatas) {
        for (const auto& [id, player] : round->players) {
            // The added golfer is left out, so that these figures describe the computer golfers
            // alone.
            if (id == FastLink::RoleId()) continue;
            const auto count = [&](MatchDataId counter) { return GetMatchData(player.stats, counter); };
            // Counts one golfer's round, not one round of the tournament: 100 golfers over 4
            // rounds add 400.
            ++state_->rounds;
            state_->holes += count(MatchDataId::HOLES);
            state_->aces += count(MatchDataId::HOLE_IN_ONE);
            sums.meanRound += count(MatchDataId::TOTAL);
            sums.birdies += count(MatchDataId::BIRDIE);
            // An albatross is rare and is counted with the eagles.
            sums.eagles += count(MatchDataId::EAGLE) + count(MatchDataId::ALBATROSS);
            sums.greens += count(MatchDataId::GIR);
            sums.drive += count(MatchDataId::DRIVE_DISTANCE);
            for (const int strokes : player.holeStrokes) {
                // The scores are relative to par: 1 is a bogey, and anything higher counts as
                // worse.
                sums.bogeys += strokes == 1;
                sums.worseThanBogey += strokes > 1;
            }
        }
    }
    const auto ranksByScore = GetPlayerTotalRanks(*schedule, 0);
    // Places count from 1. In a field smaller than the place, the last golfer is used: the 10th of
    // 8 is the 8th.
    const auto total = [&](std::size_t place) {
        return GetMatchData(ranksByScore[std::min(place, ranksByScore.size()) - 1].stats, MatchDataId::TOTAL);
    };
    sums.winner += total(1);
    sums.tenth += total(10);
    sums.middle += total(ranksByScore.size() / 2);
    sums.last += total(ranksByScore.size());
    // A tour has already broken a tie for first place by a play-off; other tournaments do so in Settle.
    sums.ties +=
        (ranksByScore.size() > 1 && ranksByScore[1].rank == 1) || !schedule->playoffBattleData->players.empty();

    // Settling works on a copy, so the order by score stays available under its own name.
    std::vector<PlayerData> ranks = ranksByScore;
    std::vector<TeamData> teamRanks;
    // Must come before the loop below, so that the golfer's place and win take a play-off into
    // account.
    if (state_->match) Settle(*schedule, ranks, teamRanks);
    for (const PlayerData& player : ranks) {
        // Without the player's golfer in the field nothing is added, and the three sums stay as
        // they are.
        if (!IsPlayer(player)) continue;
        sums.extraGolferTotal += GetMatchData(player.stats, MatchDataId::TOTAL);
        sums.extraGolferPlace += player.rank;
        sums.extraGolferWins += player.rank == 1;
    }
    return schedule;
}

// Works on a copy of the sums, so it can be asked at any time and further tournaments can follow.
// At least one must have been played, because the counters are divisors.
TournamentStatistics TournamentTrial::Statistics() const {
    const State& state = *state_;
    TournamentStatistics statistics = state.sums;
    for (double* value : {&statistics.winner, &statistics.tenth, &statistics.middle, &statistics.last,
                          &statistics.extraGolferTotal, &statistics.extraGolferPlace}) {
        *value /= state.tournaments;
    }
    // Counts become percentages: 3 ties in 20 tournaments are multiplied by 100 / 20 and give 15.
    for (double* value : {&statistics.ties, &statistics.extraGolferWins}) *value *= 100 / state.tournaments;
    // These are averages for one golfer's round, not for a tournament.
    for (double* value : {&statistics.meanRound, &statistics.birdies, &statistics.eagles, &statistics.bogeys,
                          &statistics.worseThanBogey}) {
        *value /= state.rounds;
    }
    statistics.greens *= 100 / state.holes;
    statistics.drive /= state.holes;
    // The reverse of a rate: 12,000 rounds with 4 aces give 3,000 rounds for one. Without an ace
    // it is 0, which avoids a division by zero.
    statistics.aces = state.aces > 0 ? state.rounds / state.aces : 0;
    return statistics;
}

// Plays whole cups with a temporary golfer, who is replaced by the former one when the function
// returns.
CupStatistics PlayCelebrityCups(int cups, std::optional<int> ability) {
    const TemporaryGolfer temporaryGolfer(ConfMatchEnum::Celebrity);
    SetAllAbilities(ability.value_or(kDefaultAbility));
    CelebrityMatch& cup = FastLink::RoleData().matchData.celebrityMatch;
    CupStatistics statistics;
    double rounds = 0;
    for (int i = 0; i < cups; ++i) {
        // Clears the last cup in place, so the reference stays valid. The setup must follow, since
        // it provides the players and rounds that are used below.
        cup = {};
        GameLogic::Celebrity().InitMatch([] {});
        cup.startDate = cup.startDate.AddSeconds(-1);  // the cup is open now
        // Takes the first celebrity as partner, so the choice does not depend on favor.
        GameLogic::Celebrity().SelectTeammate((*cup.players.begin()).key);
        // Ends when the golfer is out or when all rounds of the cup are finished.
        while (!GameLogic::Celebrity().IsPlayerEliminated() &&
               cup.finishSchedule < static_cast<int>(cup.schedules.size())) {
            const auto schedule = PlayCelebrityCupRound(1);
            // The result is used without a check, so a round must be playable whenever the loop
            // condition holds.
            statistics.offers += static_cast<double>(Player(*schedule->battleDatas.back())->roguelikeDatas.size());
            ++rounds;
        }
        const int rank = cup.players[FastLink::RoleId()].rank;
        statistics.won += rank == 1;
        // Rank 16 is the one that is counted as going out in the first round.
        statistics.outInFirstRound += rank == 16;
    }
    // Offers are averaged over the rounds actually played, which can differ from cup to cup, while
    // the two lines of results below are shares of all cups.
    statistics.offers /= rounds;
    // The decimal point matters: with 3 cups, a whole-number division would give 33 instead of
    // 33.3.
    for (double* value : {&statistics.won, &statistics.outInFirstRound}) *value *= 100.0 / cups;
    return statistics;
}
