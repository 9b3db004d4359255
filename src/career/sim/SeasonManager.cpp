/*
 * Starts and ends the stages of a competition's season, and turns the final ranks into honours,
 * achievements, messages and entries of the career's log. SeasonStart creates a stage; SeasonEnd
 * lets its SeasonKind finish it first and then records the results, which need the final ranks and
 * points. Both work on the role's data from FastLink. Its list playingMatches links the steps:
 * SeasonStart and MatchInvite add a competition, IsMatchingLeague reads the list, and SeasonEnd
 * removes the competition after its last stage.
 */
#include "career/sim/SeasonManager.h"

#include <algorithm>

#include "career/sim/Entrants.h"
#include "career/sim/Messages.h"
#include "career/sim/Seasons.h"
#include "career/sim/TargetManager.h"
#include "core/GolfDebug.h"
#include "core/Text.h"
#include "core/Utility.h"
#include "core/XShakeBucket.h"
#include "data/conf/ConfCalendar.h"
#include "data/conf/ConfCalendarEnums.h"
#include "data/conf/ConfGoalEnums.h"
#include "data/conf/ConfHonorEnums.h"
#include "data/conf/ConfStoryEnums.h"
#include "data/conf/ConfigManger.h"
#include "data/save/FastLink.h"
#include "data/save/Role.h"
#include "facade/Belongings.h"
#include "facade/News.h"
#include "services/ReportLogManager.h"

namespace {
using enum ConfMatchEnum;

// The achievement and the honour for a title or an award of a competition. Honour 0: none.
struct Prize {
    ConfMatchEnum matchId;
    ConfAchvTriggerEnum trigger;
    ConfHonorEnum honor;
};
// CGL and P_CUP have no row, so GrantPrize does nothing when RecordPlayerSeason asks for the best
// golfer there. The college title belongs to the team and is granted by RecordTeamSeason.
constexpr Prize kChampionPrizes[] = {
    {Tier_B, ConfAchvTriggerEnum::LEAGUE_CHAMPION_B, ConfHonorEnum::CHAMPION_MATCH_B},
    {Tier_A, ConfAchvTriggerEnum::LEAGUE_CHAMPION_A, ConfHonorEnum::CHAMPION_MATCH_A},
    {Tier_S, ConfAchvTriggerEnum::LEAGUE_CHAMPION_S, ConfHonorEnum::CHAMPION_MATCH_S},
    {Open_Champions, ConfAchvTriggerEnum::LEAGUE_CHAMPION_OPEN_CHAMPIONS, ConfHonorEnum::CHAMPOIN_US_OPEN},
    {Open_Classic, ConfAchvTriggerEnum::LEAGUE_CHAMPION_OPEN_CLASSIC, ConfHonorEnum::CHAMPOIN_UK_OPEN},
    {The_Masters, ConfAchvTriggerEnum::LEAGUE_CHAMPION_THE_MASTERS, ConfHonorEnum::CHAMPOIN_US_MASTERS},
    {BGA, ConfAchvTriggerEnum::LEAGUE_CHAMPION_BGA, ConfHonorEnum::CHAMPOIN_BGA},
    {Hero_Challenge, ConfAchvTriggerEnum::LEAGUE_CHAMPION_HERO_CHALLENGE, {}},
    {The_Players, ConfAchvTriggerEnum::LEAGUE_CHAMPION_THE_PLAYER, {}},
};
constexpr Prize kBestPlayerPrizes[] = {
    {CGL, ConfAchvTriggerEnum::LEAGUE_MVP_CGL, ConfHonorEnum::TORVANE},
    {Tier_B, ConfAchvTriggerEnum::LEAGUE_MVP_B, ConfHonorEnum::TIERB_MVP},
    {Tier_A, ConfAchvTriggerEnum::LEAGUE_MVP_A, ConfHonorEnum::TIERA_MVP},
    {Tier_S, ConfAchvTriggerEnum::LEAGUE_MVP_S, ConfHonorEnum::TIERS_MVP},
};

template <std::size_t N>
void GrantPrize(const Prize (&prizes)[N], ConfMatchEnum matchId) {
    for (const Prize& prize : prizes) {
        if (prize.matchId != matchId) continue;
        GameLogic::Achv().DoAchvUpdate(prize.trigger, 1, true);
        if (prize.honor != ConfHonorEnum{}) GameLogic::Honor().LogHonor(prize.honor, true);
    }
}

// Keeps the highest value so far. DoAchvUpdate would add a positive value to the trigger's counter.
void RecordBest(ConfAchvTriggerEnum trigger, int value) { GameLogic::Achv().DoAchvUpdate(trigger, -value, true); }

bool IsTour(const MatchBase& match) { return Cfg(match).MatchType == ConfMatchTypeEnum::TOUR; }
bool IsMajor(const MatchBase& match) { return Cfg(match).MatchType == ConfMatchTypeEnum::SLAM; }
int Points(const BattleStats& stats) { return GetMatchData(stats, MatchDataId::POINT); }

void GrantGrandSlamIfWon() {
    // The four titles may come from different years, since no year is compared. The title just won
    // must be logged before this runs, or the fourth one would not be seen.
    for (const auto honor : {ConfHonorEnum::CHAMPOIN_US_MASTERS, ConfHonorEnum::CHAMPOIN_US_OPEN,
                             ConfHonorEnum::CHAMPOIN_UK_OPEN, ConfHonorEnum::CHAMPOIN_BGA}) {
        if (!GameLogic::Honor().HasHonor(static_cast<int>(honor))) return;
    }
    GameLogic::Honor().LogHonor(ConfHonorEnum::GRAND_SLAM_FOUR, true);
}

// Honours for the most birdies, eagles and albatrosses in the season's last stage, the playoffs. A tie goes to the
// golfer who is ranked higher, and there is no honour for a count of 0.
void GrantLeaderHonours(const std::vector<PlayerData*>& ranks) {
    constexpr std::pair<MatchDataId, ConfHonorEnum> kLeaders[] = {
        {MatchDataId::BIRDIE, ConfHonorEnum::MATCH_BIRDIE},
        {MatchDataId::EAGLE, ConfHonorEnum::MATCH_EAGLE},
        {MatchDataId::ALBATROSS, ConfHonorEnum::MATCH_DOUBLE_EAGLE}};
    for (const auto& [id, honor] : kLeaders) {
        const auto leader = std::max_element(ranks.begin(), ranks.end(), [id = id](auto* a, auto* b) {
            return GetMatchData(a->stats, id) < GetMatchData(b->stats, id);
        });
        // `ranks` must not be empty, because `leader` is dereferenced. The caller has already
        // found the player's golfer in the season.
        if (IsPlayer(**leader) && GetMatchData((*leader)->stats, id) > 0) GameLogic::Honor().LogHonor(honor, true);
    }
}

// Adds up all stages of the season: 40 birdies in the regular season and 15 in the playoffs are
// compared with the best so far as 55.
void RecordSeasonCounts(ConfMatchEnum matchId) {
    int birdies = 0, eagles = 0, albatrosses = 0;
    for (const auto& match : GetMatches(FastLink::RoleData().matchData, matchId)) {
        const PlayerData* me = match->players.Find(FastLink::RoleId());
        if (!me) continue;
        birdies += GetMatchData(me->stats, MatchDataId::BIRDIE);
        eagles += GetMatchData(me->stats, MatchDataId::EAGLE);
        albatrosses += GetMatchData(me->stats, MatchDataId::ALBATROSS);
    }
    RecordBest(ConfAchvTriggerEnum::SEASON_BIRD, birdies);
    RecordBest(ConfAchvTriggerEnum::SEASON_EAGLE, eagles);
    RecordBest(ConfAchvTriggerEnum::SEASON_DOUBLE_EAGLE, albatrosses);
}

void RecordPlayerSeason(MatchBase& match) {
    if (!LastStage(match)) return;
    const auto ranks = GetPlayerRanks(match);
    const bool isIndividual = match.matchId != CGL && match.matchId != P_CUP;
    if (isIndividual && !ranks.empty()) {
        GameLogic::Message().CollectWorldMessage(ConfMainMsgEnum::WorldMsgChampion, {Cfg(match).Name, Name(*ranks[0])});
    }
    RecordSeasonCounts(match.matchId);  // also of golfers who missed the playoffs
    // Null if the golfer wasn't in the last stage. Rank, points and prizes are then left out, but
    // the counts above are already recorded.
    const PlayerData* me = match.players.Find(FastLink::RoleId());
    if (!me) return;
    if (isIndividual) {
        GameLogic::Career().SyncMatchRank(match.matchId, me->rank);
        // Taken from the last stage's record alone, unlike the counts, which cover the whole
        // season.
        const int points = Points(me->stats);
        if (match.matchId == Tier_B) RecordBest(ConfAchvTriggerEnum::B_MATCH_POINT, points);
        if (match.matchId == Tier_A) RecordBest(ConfAchvTriggerEnum::A_MATCH_POINT, points);
        if (match.matchId == Tier_S) RecordBest(ConfAchvTriggerEnum::S_MATCH_POINT, points);
    }
    if (me->rank == 1) {
        GrantPrize(kChampionPrizes, match.matchId);
        if (IsMajor(match)) GrantGrandSlamIfWon();
    }
    // Leaders are honoured only in the competition that is the golfer's own tier.
    if (match.matchId == FastLink::RoleMiniData().matchId) GrantLeaderHonours(ranks);
}

void RecordTeamSeason(MatchBase& match) {
    if (match.matchId != CGL) return;
    if (match.stage == 2) {
        // The winner is found by its place in the bracket, not by rank. The news is sent whether
        // or not the player's college took part.
        for (const TeamData* team : GetTeamRanks(match)) {
            if (BracketPlace(*team) != 1) continue;
            GameLogic::Message().CollectWorldMessage(ConfMainMsgEnum::WorldMsgChampion, {Cfg(match).Name, Name(*team)});
            break;
        }
    }
    const TeamData* team = MyTeam(match);
    // From here on only the player's own team counts, and only if their golfer is in this stage.
    if (!team || !HasPlayer(match)) return;
    // The regular season ranks teams within their area, so first place in the area is enough.
    if (match.stage == 1 && team->rank == 1) GameLogic::Honor().LogHonor(ConfHonorEnum::CGL_NO1, true);
    if (match.stage != 2) return;
    const int place = BracketPlace(*team);
    GameLogic::Career().SyncMatchRank(CGL, place);
    if (place == 1) {
        // RecordTeamTitle leaves out duels, so the bracket's title is added to the log here.
        GameLogic::Career().AddMatchData(CGL, MatchDataId::CHAMPION_COUNT, 1);
        GameLogic::Achv().DoAchvUpdate(ConfAchvTriggerEnum::LEAGUE_CHAMPION_TEAM_CGL, 1, true);
        GameLogic::Honor().LogHonor(ConfHonorEnum::CHAMPION_CGL_TEAM, true);
    }
    GameLogic::Target().CheckTarget(TargetType::TEAM_PLAYOFF_RANK, place, true);
    RecordBest(ConfAchvTriggerEnum::CGL_TEAM_POINT, Points(team->stats));
}

// Ten times this is 1,000,000,000, below an int's limit of 2,147,483,647.
constexpr std::int64_t kMaxWeight = 100'000'000;  // for one golfer; the bucket adds up ten weights in an int

// Draws one of the ten best or ten worst golfers of the first stage, weighted by points and place.
// With 500, 400, 300 and 200 points the weights are 40,000, 8,000, 3,000 and 200, so the leader
// has about 78 percent of the total. Returns nothing if the season doesn't exist or has no
// golfers.
std::optional<PlayerData> PickAmongBestOrWorst(ConfMatchEnum matchId, std::vector<PlayerData>& candidates,
                                               bool isWorst) {
    candidates.clear();
    const auto match = GetMatch(FastLink::RoleData().matchData, matchId, 1);
    if (!match) return std::nullopt;
    auto list = GetPlayerRanks(*match);
    if (isWorst) std::reverse(list.begin(), list.end());
    XShakeBucket<int> bucket;
    for (int i = 0; i < std::min(10, static_cast<int>(list.size())); ++i) {
        candidates.push_back(*list[i]);
        // Computed in 64 bits, because 80 times more than 26,843,545 points doesn't fit in an int.
        const std::int64_t weight = std::int64_t{Points(list[i]->stats)} * (i == 0   ? 80
                                                                            : i == 1 ? 20
                                                                            : i == 2 ? 10
                                                                                     : 1);
        bucket.AddItem(static_cast<int>(std::min(weight, kMaxWeight)), i);
    }
    if (candidates.empty()) return std::nullopt;
    const PlayerData& chosen = candidates[bucket.GetOne()];
    // The draw itself grants the prize, so SelectMVP is more than a query and should run once for
    // a season.
    if (!isWorst && IsPlayer(chosen)) GrantPrize(kBestPlayerPrizes, matchId);
    return chosen;
}

// Whether the player's golfer finished the competition among the first `rank` in that year.
bool HasFinishedInTop(int matchId, int rank, int year) {
    const auto* years = FastLink::RoleData().careerData.matchLogs.Find(static_cast<ConfMatchEnum>(matchId));
    const YearMatchData* log = years ? years->Find(year) : nullptr;
    // A rank below 1 means that there is no finish to compare, so it doesn't count as a top place.
    return log && log->rank >= 1 && log->rank <= rank;
}

bool IsWildCard(int eligibilityId) {
    const auto* row = ConfTable<ConfMatchEligibility>().GetByID(eligibilityId);
    // A missing row isn't a wild card, so MatchInvite hands it to CheckEligibility in the first
    // pass, where the error is logged.
    return row && row->RuleType == EligibilityRule::WILD_CARD;
}
}  // namespace

namespace GameLogic {
bool SeasonManager::IsMatchingLeague(ConfMatchEnum matchId, int stage) {
    const ConfMatch* row = ConfTable<ConfMatch>().GetByID(matchId);
    if (!row) {
        GolfDebug::LogError("没有找到比赛配置，matchId = ", matchId);
        return false;
    }
    const ::RoleData& role = FastLink::RoleData();
    if (stage > 1) {
        // Stage 2 needs a finished stage 1 in the save, whether or not the player's golfer was in
        // it.
        const auto previousStage = GetMatch(role.matchData, matchId, stage - 1);
        if (!previousStage || previousStage->state != MatchState::END) return false;
    }
    // AtLevel is the number of a tier, alone or after `>=`: ">= 3" becomes ">=3", and substr(2)
    // leaves "3". An empty text sets no condition on the tier.
    const std::string level = Replace(row->AtLevel, " ", "");
    if (level.empty()) return true;
    const bool allowsHigherTiers = level.starts_with(">=");
    const auto requiredTier = static_cast<ConfMatchEnum>(Utility::ToInt(allowsHigherTiers ? level.substr(2) : level));
    const ConfMatchEnum tier = FastLink::RoleMiniData().matchId;
    // Tiers are compared by enum value. If 3 is required, ">=3" refuses 2, while a plain "3"
    // refuses both 2 and 4.
    if (allowsHigherTiers ? tier < requiredTier : tier != requiredTier) return false;
    // If the competition isn't a tier itself, the golfer must also play, or have played, in the required tier.
    return row->MatchType == ConfMatchTypeEnum::TOUR || role.playingMatches.contains(requiredTier) ||
           role.careerData.matchLogs.contains(requiredTier);
}

void SeasonManager::SeasonStart(ConfMatchEnum matchId, int stage) {
    ::RoleData& role = FastLink::RoleData();
    // Only stage 1 removes the old season. A later stage needs the earlier ones, for
    // IsMatchingLeague and for the sums in RecordSeasonCounts.
    if (stage == 1) role.matchData.seasons.Remove(matchId);
    Message().ClearWorldMessage();
    const auto match = CreateMatch(role.matchData, matchId, stage);
    StartSeason(*match, false);
    if (stage == 1 && IsTour(*match)) TargetManager::Instance().ChooseNewTarget(matchId);
    if (HasPlayer(*match)) role.playingMatches.Add(matchId);
    const std::string name = StageName(*match);
    // Asks the list and not the field: a golfer who played the regular season but missed the
    // playoffs is still on it and gets the playoff message.
    if (role.playingMatches.contains(matchId)) {
        if (stage == 1 || stage == 2) {
            const auto text = stage == 1 ? ConfMainMsgEnum::matchStartSeason : ConfMainMsgEnum::matchStartPlayoff;
            Message().AddMessage(Messages::CommonText(text, {name}), false);
        }
        if (IsMajor(*match)) {
            int points = 0, rank = 0;
            WorldPoint().GetWorldPointRanks(points, rank);
            ReportLogManager::LogEnterSlam(static_cast<int>(matchId), FastLink::RoleMiniData().age, points, rank);
        }
    }
    GolfDebug::Log("赛季开始-", name);
}

void SeasonManager::SeasonEnd(ConfMatchEnum matchId, int stage) {
    ::RoleData& role = FastLink::RoleData();
    const auto match = GetMatch(role.matchData, matchId, stage);
    // A stage that is marked as ended is left alone, so its honours aren't granted again.
    if (!match || match->state == MatchState::END) return;
    Message().ClearWorldMessage();
    SeasonKindOf(*match).EndSeason(*match);
    LogHonorAndAchievement(*match);
    if (LastStage(*match)) {
        if (IsTour(*match)) TargetManager::Instance().SummaryTarget(matchId);
        // Not removed earlier, because between the stages the golfer still counts as playing here,
        // which IsMatchingLeague may require for another competition.
        role.playingMatches.Remove(matchId);
    }
    GolfDebug::Log("赛季结束-", StageName(*match));
}

void SeasonManager::LogHonorAndAchievement(MatchBase& match) {
    RecordPlayerSeason(match);
    RecordTeamSeason(match);
}

std::optional<PlayerData> SeasonManager::SelectMVP(ConfMatchEnum matchId, std::vector<PlayerData>& candidates) {
    return PickAmongBestOrWorst(matchId, candidates, false);
}

std::optional<PlayerData> SeasonManager::SelectWorst(ConfMatchEnum matchId, std::vector<PlayerData>& candidates) {
    return PickAmongBestOrWorst(matchId, candidates, true);
}

// Returns the ids of the rules that are met; an empty list means no invitation. This is not a mere
// query: it can use up a wild card, and an invitation is entered in playingMatches.
std::vector<int> SeasonManager::MatchInvite(ConfMatchEnum matchId) {
    std::vector<int> metRules;
    const ConfMatch* row = ConfTable<ConfMatch>().GetByID(matchId);
    if (!row) return metRules;
    // Checking a wild card uses it up. So wild cards come last, and only if no other rule is met.
    const auto checkRules = [&](bool areWildCards) {
        for (const int id : row->Eligibility) {
            // Stops after the first wild card that is accepted, so at most one is spent.
            if (areWildCards && !metRules.empty()) return;
            if (IsWildCard(id) == areWildCards && CheckEligibility(id)) metRules.push_back(id);
        }
    };
    checkRules(false);
    checkRules(true);
    if (metRules.empty()) return metRules;
    GolfDebug::Log("邀请赛事成功-", matchId);
    FastLink::RoleData().playingMatches.Add(matchId);
    return metRules;
}

bool SeasonManager::CheckEligibility(int eligibilityId) {
    const auto* row = ConfTable<ConfMatchEligibility>().GetByID(eligibilityId);
    if (!row) {
        GolfDebug::LogError("SeasonManager , CheckEligibility , no ConfMatchEligibility row, id = ", eligibilityId);
        return false;
    }
    const int year = FastLink::Today().Year();
    const auto rule = row->RuleType;
    // RuleValue holds entries of three numbers, competition, place and years, as in "7:10:2".
    // Entries are separated by `|`, and all of them must hold.
    const auto allEntries = [&](const auto& holds) {
        const auto entries = Utility::SplitToItems(row->RuleValue, "|", ":");
        return std::all_of(entries.begin(), entries.end(), holds);
    };
    switch (rule) {
        case EligibilityRule::RECENT_MATCH_RANKING:
            return allEntries([&](const std::array<int, 3>& entry) {
                // The current year counts as well: in 2030, "7:10:2" is met by a top 10 finish in
                // 2028, 2029 or 2030.
                for (int y = year - entry[2]; y <= year; ++y) {
                    if (HasFinishedInTop(entry[0], entry[1], y)) return true;
                }
                return false;
            });
        case EligibilityRule::YEARS_AGO_MATCH_RANKING:
            // Looks at a single year: in 2030, "7:10:2" asks only about 2028.
            return allEntries([&](const std::array<int, 3>& e) { return HasFinishedInTop(e[0], e[1], year - e[2]); });
        case EligibilityRule::OWGR_RANKING: {
            const int rank = FastLink::RoleMiniData().worldRank;
            // A rank below 1 counts as unranked and doesn't qualify.
            return rank >= 1 && rank <= Utility::ToInt(row->RuleValue);
        }
        case EligibilityRule::WILD_CARD: {
            const int goodId = Utility::ToInt(row->RuleValue);
            if (!Item().CheckGoodEnough(goodId, 1)) return false;
            Item().AddGood(goodId, -1, true);
            return true;
        }
    }
    // Reached only by rule types without a case above, since each case returns. Such a rule counts
    // as not met.
    GolfDebug::LogError("未知的赛事资格规则-", rule);
    return false;
}

// Bypasses SeasonStart and SeasonEnd, so it chooses no goal, doesn't call LogHonorAndAchievement
// and leaves playingMatches alone. The season is created in the role's data, and the ability
// levels stay set afterwards.
std::shared_ptr<MatchBase> SeasonManager::SimulateRegularSeason(ConfMatchEnum matchId, const AbilityLevels& abilities) {
    for (const auto& [id, level] : abilities) Ability().SetAbilityLevel(id, level);
    const auto match = CreateMatch(FastLink::RoleData().matchData, matchId, 1);
    StartSeason(*match, true);
    SeasonKindOf(*match).EndSeason(*match);
    return match;
}
}  // namespace GameLogic
