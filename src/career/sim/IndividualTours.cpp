/*
 * Keeps a list of tours in the role's save data, one for each time slot, and takes the player from
 * entry to prize. GetSchedules first runs RefreshTours, which replaces finished tours, fills
 * missing slots and removes surplus ones. StartSchedule plays the whole round at once, although
 * the opponents get finish times spread over the opening hours. ClaimScheduleReward pays out after
 * the end and may raise the level of the group, which decides the rules PickTourRule can draw from
 * next. A tour stores only the id of its rule, so Rule looks the row up each time.
 */
#include "career/sim/IndividualTours.h"

#include <algorithm>
#include <cmath>
#include <map>

#include "career/sim/Entrants.h"
#include "career/sim/Rounds.h"
#include "career/sim/RunAndLogMissingData.h"
#include "career/sim/Schedules.h"
#include "core/GolfDebug.h"
#include "core/RandUtil.h"
#include "core/TimeUtils.h"
#include "core/XShakeBucket.h"
#include "data/conf/ConfCalendar.h"
#include "data/conf/ConfCalendarEnums.h"
#include "data/conf/ConfConst.h"
#include "data/conf/ConfGoalEnums.h"
#include "data/conf/ConfGoals.h"
#include "data/conf/ConfItemEnums.h"
#include "data/conf/ConfItems.h"
#include "data/conf/ConfPeople.h"
#include "data/conf/ConfUtil.h"
#include "data/conf/OrderedRows.h"
#include "data/save/Account.h"
#include "data/save/FastLink.h"
#include "data/save/Role.h"
#include "facade/Belongings.h"
#include "facade/CareerStep.h"
#include "facade/Goals.h"
#include "facade/RewardUtil.h"
#include "facade/ScopedSave.h"

namespace {
constexpr int kSlotCount = ConfConst::INDIVIDUAL_TOUR_SCHEDULE_COUNT;
constexpr int kSecondsBetweenSlots = ConfConst::INDIVIDUAL_TOUR_OFFSET_TIME;
// Tours of neighbouring slots can overlap, but those of one slot are a full period apart. With 4
// slots 4 hours apart, a slot opens every 16 hours.
constexpr int kSlotPeriodSeconds = kSlotCount * kSecondsBetweenSlots;  // until the same slot opens again
constexpr int kOpenSeconds = ConfConst::INDIVIDUAL_TOUR_DURATION;

IndividualTourMatch& Tours() { return FastLink::RoleData().matchData.individualTourMatch; }
std::int64_t UnixSeconds(Date time) { return (time - Date(DateTime(DateTime::kUnixEpochTicks))).WholeSeconds(); }
bool IsClosed(const MatchSchedule& tour, Date now) { return tour.endDate <= now; }
// A group without a stored level is at level 1, so new groups in the table need no entry in the
// save.
int LevelOfGroup(int group) {
    const int* level = Tours().groupLevel.Find(group);
    return level ? *level : 1;
}

// Reschedules a tour that was created while the clock was far ahead. Otherwise its slot would stay closed until then.
void RescheduleIfFarAhead(MatchSchedule& tour, Date now) {
    // A newly scheduled start is less than one period ahead, so anything beyond that comes from a
    // changed clock.
    const double excessSeconds = (tour.startDate - now).TotalSeconds() - kSlotPeriodSeconds;
    if (excessSeconds <= 0) return;
    // Whole periods keep the tour in the rhythm of its slot. With a period of 16 hours and a start
    // 40 hours ahead, the excess is 24 hours, which rounds up to 2 periods. The start moves back
    // 32 hours and is then 8 hours ahead.
    const auto shiftSeconds =
        static_cast<std::int64_t>(std::ceil(excessSeconds / kSlotPeriodSeconds)) * -kSlotPeriodSeconds;
    tour.startDate = tour.startDate.AddSeconds(shiftSeconds);
    tour.endDate = tour.endDate.AddSeconds(shiftSeconds);
    // The finish times of a round already played must move too, or they would no longer lie within
    // the tour's opening hours.
    for (const auto& round : tour.battleDatas) {
        for (auto& [id, player] : round->players) player.finishDate = player.finishDate.AddSeconds(shiftSeconds);
    }
}

// Picks a random rule for a tour at the player's level in its group, rarely from a group that already has a tour on
// offer. Returns null if there is none.
const ConfIndividualTourRule* PickTourRule() {
    XShakeBucket<int> groups;
    std::map<int, std::vector<const ConfIndividualTourRule*>> rules;
    for (const ConfIndividualTourRule& rule : ConfTable<ConfIndividualTourRule>().GetList()) {
        if (rule.Level != LevelOfGroup(rule.Group)) continue;
        // While RefreshTours replaces a tour, the old one is still in the list, so its group
        // counts as offered as well.
        const bool isGroupOffered =
            std::ranges::any_of(Tours().schedules, [&](const auto& tour) { return tour->group == rule.Group; });
        // The low weight, rather than leaving the group out, still gives a result when every group
        // is on offer. A group is added once for each matching rule, so two rules at its level add
        // twice the weight.
        groups.AddItem(isGroupOffered ? 1 : 100, rule.Group);
        rules[rule.Group].push_back(&rule);
    }
    if (rules.empty()) return nullptr;
    const auto& groupRules = rules[groups.GetOne()];
    return groupRules[static_cast<std::size_t>(Utility::GetRandomInt(0, static_cast<int>(groupRules.size()) - 1))];
}

// Logs an error and returns null if the tables have no tour to offer.
std::shared_ptr<MatchSchedule> CreateRandomTour(Date start) {
    const ConfIndividualTourRule* rule = PickTourRule();
    if (!rule) GolfDebug::LogError("IndividualTours , no rule at the golfer's levels");
    std::shared_ptr<MatchSchedule> tour;
    if (rule)
        RunAndLogMissingData("IndividualTours , rule", rule->Id,
                             [&] { tour = IndividualTours::CreateSchedule(*rule, start); });
    return tour;
}

void RefreshTours(Date now) {
    const RandUtil::ScopedSeparateSources separateRandom;
    auto& tours = Tours().schedules;
    // A closed tour with an unclaimed prize keeps its slot until the player claims it.
    const auto isDone = [&](const auto& tour) { return IsClosed(*tour, now) && !HasIndividualReward(*tour); };
    bool changed = false;
    for (auto& tour : tours) {
        RescheduleIfFarAhead(*tour, now);
        if (!isDone(tour)) continue;
        // The new tour takes the same place in the list, and its start is counted from the old
        // one. If none can be created, the old tour stays and the next refresh tries again.
        if (auto nextTour = CreateRandomTour(IndividualTours::CalcNextStartDate(tour->startDate, now))) {
            tour = nextTour;
            changed = true;
        }
    }
    for (int slot = static_cast<int>(tours.size()); slot < kSlotCount; ++slot) {
        const auto nextTour = CreateRandomTour(IndividualTours::InitStartDate(now, slot));
        // Stops at the first failure, because the position in the list is the slot number and a
        // later slot would end up in the wrong place.
        if (!nextTour) break;
        tours.push_back(nextTour);
        changed = true;
    }
    // Runs backwards so that erasing does not shift the tours still to be checked. With 6 tours
    // and 4 slots it visits 5, then 4. Surplus tours also stay until they are done.
    for (std::size_t i = tours.size(); i-- > kSlotCount;) {
        if (!isDone(tours[i])) continue;
        tours.erase(tours.begin() + static_cast<std::ptrdiff_t>(i));
        changed = true;
    }
    if (changed) SaveData(FastLink::RoleData());
}

std::shared_ptr<MatchSchedule> TourAt(int index) {
    const auto& tours = Tours().schedules;
    return index >= 0 && index < static_cast<int>(tours.size()) ? tours[static_cast<std::size_t>(index)] : nullptr;
}

void UpGroupLevel(int group) {
    const int nextLevel = LevelOfGroup(group) + 1;
    const auto& rules = ConfTable<ConfIndividualTourRule>().GetList();
    // Without this check, a group could reach a level that has no rules, and PickTourRule would
    // never offer it again.
    if (std::ranges::any_of(rules, [&](const auto& rule) { return rule.Group == group && rule.Level == nextLevel; })) {
        Tours().groupLevel[group] = nextLevel;
    }
}
}  // namespace

// ── rules ──

Date IndividualTours::CalcNextStartDate(Date start, Date now) {
    // Skips periods whose tour is over as well. With 6 opening hours and a 16-hour period, take a
    // start at 00:00. At 07:00 the end was 1 hour ago, so the next start is 16:00. At 23:00 it was
    // 17 hours ago, which rounds up to 2 periods, so the next start is 08:00 the following day.
    const double secondsSinceEnd = (now - start.AddSeconds(kOpenSeconds)).TotalSeconds();
    return secondsSinceEnd > 0
               ? start.AddSeconds(static_cast<std::int64_t>(std::ceil(secondsSinceEnd / kSlotPeriodSeconds)) *
                                  kSlotPeriodSeconds)
               : start;
}

Date IndividualTours::InitStartDate(Date now, int slot) {
    // With the same hours, at 13:00 slot 0 gets 16:00 and slot 1 gets 20:00, while slots 2 and 3
    // get 08:00 and 12:00, whose tours are still open.
    return CalcNextStartDate(Date(DateTime(now).Midnight()).AddSeconds(slot * kSecondsBetweenSlots), now);
}

const ConfIndividualTourRule& IndividualTours::Rule(const MatchSchedule& tour) {
    return ConfTable<ConfIndividualTourRule>().GetOrThrow(tour.individualTourRuleId);
}

const ConfIndividualFestivalRewardGroup* IndividualTours::FestivalAt(Date time) {
    return FestivalUtil::GetIndividualFestival(UnixSeconds(time));
}

IndividualTours::PrizeGroups IndividualTours::GetPrizeGroups(const ConfIndividualTourRule& rule, Date start) {
    // The start of the tour decides, not the time of the claim, so a late claim does not change
    // the prize groups.
    const std::int64_t startSeconds = UnixSeconds(start);
    return {FestivalUtil::RewardGroupAt(FestivalUtil::PrizeKind::ByRank, rule.RankRewardGroup, startSeconds),
            FestivalUtil::RewardGroupAt(FestivalUtil::PrizeKind::ByStatistics, rule.StatsRewardGroup, startSeconds)};
}

std::shared_ptr<MatchSchedule> IndividualTours::CreateSchedule(const ConfIndividualTourRule& rule, Date start) {
    auto tour = std::make_shared<MatchSchedule>();
    tour->scheduleId = rule.ScheduleId;
    tour->group = rule.Group;
    tour->startDate = start;
    tour->endDate = start.AddSeconds(kOpenSeconds);
    tour->state = MatchState::PLAYING;
    tour->matchRound = 1;
    tour->individualTourRuleId = rule.Id;
    PickWeather(*tour);
    return tour;
}

void IndividualTours::Play(MatchSchedule& tour) {
    const ConfSchedule& row = Cfg(tour);
    const auto& rule = Rule(tour);
    const auto openSeconds = static_cast<int>((tour.endDate - tour.startDate).TotalSeconds());
    XShakeBucket<std::pair<int, Date>> candidates;  // golfer id, and the time at which they finish
    for (const ConfNpc& npc : ConfTable<ConfNpc>().GetList()) {
        if (npc.MatchId != ConfMatchEnum::Individual_Tour) continue;
        if (npc.Score < rule.MinNpcScore || npc.Score > rule.MaxNpcScore) continue;
        // Both bounds are included, so a constant of 30 would give 31 chances in 101. These
        // golfers count as finished from the start of the tour.
        const bool hasFinished = Utility::GetRandomInt(0, 100) <= ConfConst::INDIVIDUAL_TOUR_NPC_INIT_FINISH;
        candidates.AddItem(
            100, {npc.Id, tour.startDate.AddSeconds(hasFinished ? 0 : Utility::GetRandomInt(0, openSeconds))});
    }
    std::vector<PlayerData> field;
    // One place of the field is left for the player, who is added below.
    for (const auto& [id, finish] : candidates.GetN(row.Person - 1)) {
        field.push_back(MakePlayer(id, 0, 0));
        field.back().finishDate = finish;
    }
    field.push_back(MakePlayer(FastLink::RoleId(), 0, 0));
    field.back().finishDate = tour.startDate;

    SimulateSideCompetitionRound(tour, ConfMatchEnum::Individual_Tour, field);
    std::vector<PlayerData> ranks = GetPlayerTotalRanks(tour, 0);
    // A second entry that also has rank 1 means that first place is shared.
    if (ranks.size() >= 2 && ranks[1].rank == 1) BreakTieByPlayOff(tour, ranks);
}

// ── the player's tours ──

namespace GameLogic {
void IndividualTourManager::GetSchedules(std::function<void(const Schedules&)> callback) {
    // The work may run after this function has returned, so the callback is captured by value.
    CareerStep::RunWhenIdle([callback] {
        RefreshTours(TimeUtils::ServerDate());
        for (const auto& tour : Tours().schedules) {
            GolfDebug::Log("赛程: ", tour->scheduleId, " ", tour->startDate.ToDateTimeString(), " ",
                           tour->endDate.ToDateTimeString());
        }
        callback(Tours().schedules);
    });
}

std::shared_ptr<MatchSchedule> IndividualTourManager::StartSchedule(int index) {
    const auto tour = TourAt(index);
    if (!tour) return nullptr;
    if (tour->endDate < TimeUtils::ServerDate() || HasPlayer(*tour)) {
        GolfDebug::LogError(HasPlayer(*tour) ? "赛程已经开始:" : "赛程已经结束:", tour->endDate.ToDateTimeString());
        return nullptr;
    }
    const auto& rule = IndividualTours::Rule(*tour);
    if (!Item().CheckGoodEnough(rule.TicketId, rule.TicketCount)) {
        GolfDebug::LogError("道具不足:", rule.TicketId);
        return nullptr;
    }
    const RandUtil::ScopedSeparateSources separateRandom;
    const ScopedSave scopedSave;
    // Play first: if a table row is missing, this throws before the ticket is spent.
    IndividualTours::Play(*tour);
    Item().AddGood(rule.TicketId, -rule.TicketCount, true);
    Achv().DoAchvUpdate(ConfAchvTriggerEnum::INDIVIDUAL_MATCH, 1, true);
    SaveData(FastLink::GameData());
    return tour;
}

bool IndividualTourManager::ClaimScheduleReward(int index, std::vector<ItemData>& rankItems,
                                                std::vector<ItemData>& statsItems) {
    // Cleared before any check, so a refused claim leaves both lists empty.
    rankItems.clear();
    statsItems.clear();
    const auto tour = TourAt(index);
    if (!tour) return false;
    if (tour->endDate >= TimeUtils::ServerDate()) {
        GolfDebug::LogError("赛程没有结束:", tour->endDate.ToDateTimeString());
        return false;
    }
    if (!HasIndividualReward(*tour)) {
        GolfDebug::LogError("赛程无奖励可以领取");
        return false;
    }
    const auto& rule = IndividualTours::Rule(*tour);
    const auto ranks = GetPlayerTotalRanks(*tour, 0);
    const auto me = std::ranges::find_if(ranks, IsPlayer);

    const ScopedSave scopedSave;
    const auto addReward = [](const std::string& reward) {
        return Item().AddReward(reward, ItemChangeReason::IndividualTourReward, true);
    };
    const auto prizes = IndividualTours::GetPrizeGroups(rule, tour->startDate);
    if (const auto* row = ConfigRowForRank<ConfIndividualTourRankReward>(me->rank, prizes.rankGroup))
        rankItems = addReward(row->Reward);
    // Only the first row whose threshold is reached pays, so the row order decides the prize. With
    // thresholds 5, 3 and 1, a golfer with 4 gets the prize for 3.
    for (const auto* row : ConfigRowsByOrder<ConfIndividualTourStatsReward>(prizes.statsGroup)) {
        if (GetMatchData(me->stats, static_cast<MatchDataId>(row->MatchDataId)) < row->MatchData) continue;
        statsItems = addReward(row->Reward);
        break;
    }
    // The level rises on claiming, not on playing. Tours already on offer keep their rule.
    if (me->rank <= ConfConst::INDIVIDUAL_TOUR_UP_RANK) UpGroupLevel(tour->group);
    tour->state = MatchState::END;
    SaveData(FastLink::RoleData());
    return true;
}

std::optional<ItemData> IndividualTourManager::ClaimFreeTicket() {
    DailyData& daily = FastLink::GameData().dailyData;
    const auto& row = ConfTable<ConfTourBuyTicket>().GetOrThrow(ConfTourBuyTicketEnum::AD);
    const auto ticket = RewardUtil::StrToReward(row.Reward);
    // The daily flag is cleared only after the ticket has been added. A reward text that gives no
    // item leaves the flag as it was.
    if (!ticket || !daily.IsTourTicketFree()) return std::nullopt;
    const ScopedSave scopedSave;
    Item().AddOneItem(*ticket, ItemChangeReason::TourTicketWatchAd, false, true);
    daily.SetTourTicketFree(false);
    SaveData(FastLink::GameData());
    return ticket;
}

void IndividualTourManager::IsTourAllCanGet(std::function<void(bool)> callback) {
    // Goes through GetSchedules so that the list is refreshed first. One closed tour with a prize
    // is enough for true.
    GetSchedules([callback](const Schedules& tours) {
        callback(std::ranges::any_of(tours, [](const auto& tour) {
            return tour->endDate < TimeUtils::ServerDate() && HasIndividualReward(*tour);
        }));
    });
}

void IndividualTourManager::EndAllScheduleForTest() {
    // Only the end moves. The start stays, so a successor gets the same start while its regular
    // opening hours last.
    for (const auto& tour : Tours().schedules) {
        while (tour->endDate >= TimeUtils::ServerDate()) tour->endDate = tour->endDate.AddSeconds(-kSlotPeriodSeconds);
    }
}

void IndividualTourManager::ClearAllScheduleForTest() {
    Tours().schedules.clear();
    // Puts every group back to level 1. The next refresh fills all slots anew.
    Tours().groupLevel.clear();
    SaveData(FastLink::RoleData());
}
}  // namespace GameLogic
