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
#include "data/conf/ConfConst.h"
#include "data/conf/ConfGoals.h"
#include "data/conf/ConfItems.h"
#include "data/conf/ConfPeople.h"
#include "data/conf/ConfUtil.h"
#include "data/conf/StepTables.h"
#include "data/save/Account.h"
#include "data/save/FastLink.h"
#include "data/save/Role.h"
#include "facade/CareerStep.h"
#include "facade/RewardUtil.h"
#include "facade/ScopedSave.h"

namespace {
constexpr int kSlots = ConfConst::INDIVIDUAL_TOUR_SCHEDULE_COUNT;
constexpr int kSecondsBetweenSlots = ConfConst::INDIVIDUAL_TOUR_OFFSET_TIME;
constexpr int kSlotPeriodSeconds = kSlots * kSecondsBetweenSlots;  // until the same slot opens again
constexpr int kOpenSeconds = ConfConst::INDIVIDUAL_TOUR_DURATION;

IndividualTourMatch& Tours() { return FastLink::RoleData().matchData.individualTourMatch; }
std::int64_t UnixSeconds(Date time) { return (time - Date(DateTime(DateTime::kUnixEpochTicks))).Seconds(); }
bool IsClosed(const MatchSchedule& event, Date now) { return event.endDate <= now; }
int LevelOf(int group) {
    const int* level = Tours().groupLevel.Find(group);
    return level ? *level : 1;
}

// Reschedules a tour that was created while the clock was far ahead. Otherwise its slot would stay closed until then.
void RescheduleIfFarAhead(MatchSchedule& event, Date now) {
    const double ahead = (event.startDate - now).TotalSeconds() - kSlotPeriodSeconds;
    if (ahead <= 0) return;
    const auto back = static_cast<std::int64_t>(std::ceil(ahead / kSlotPeriodSeconds)) * -kSlotPeriodSeconds;
    event.startDate = event.startDate.AddSeconds(back);
    event.endDate = event.endDate.AddSeconds(back);
    for (const auto& round : event.battleDatas) {
        for (auto& [id, player] : round->players) player.finishDate = player.finishDate.AddSeconds(back);
    }
}

// Picks a random rule for a tour at the player's level in its group, rarely from a group that already has a tour on
// offer. Returns null if there is none.
const ConfIndividualTourRule* PickTourRule() {
    XShakeBucket<int> groups;
    std::map<int, std::vector<const ConfIndividualTourRule*>> rules;
    for (const ConfIndividualTourRule& rule : ConfTable<ConfIndividualTourRule>().GetList()) {
        if (rule.Level != LevelOf(rule.Group)) continue;
        const bool listed =
            std::ranges::any_of(Tours().schedules, [&](const auto& event) { return event->group == rule.Group; });
        groups.AddItem(listed ? 1 : 100, rule.Group);
        rules[rule.Group].push_back(&rule);
    }
    if (rules.empty()) return nullptr;
    const auto& drawn = rules[groups.GetOne()];
    return drawn[static_cast<std::size_t>(Utility::GetRandomInt(0, static_cast<int>(drawn.size()) - 1))];
}

// Logs an error and returns null if the tables have no tour to offer.
std::shared_ptr<MatchSchedule> CreateRandomTour(Date start) {
    const ConfIndividualTourRule* rule = PickTourRule();
    if (!rule) GolfDebug::LogError("IndividualTours , no rule at the golfer's levels");
    std::shared_ptr<MatchSchedule> event;
    if (rule)
        RunAndLogMissingData("IndividualTours , rule", rule->Id,
                             [&] { event = IndividualTours::CreateSchedule(*rule, start); });
    return event;
}

void Refresh(Date now) {
    const RandUtil::SeparateSequence aside;
    auto& events = Tours().schedules;
    const auto isDone = [&](const auto& event) { return IsClosed(*event, now) && !HasIndividualReward(*event); };
    bool changed = false;
    for (auto& event : events) {
        RescheduleIfFarAhead(*event, now);
        if (!isDone(event)) continue;
        if (auto next = CreateRandomTour(IndividualTours::CalcNextStartDate(event->startDate, now))) {
            event = next;
            changed = true;
        }
    }
    for (int slot = static_cast<int>(events.size()); slot < kSlots; ++slot) {
        const auto next = CreateRandomTour(IndividualTours::InitStartDate(now, slot));
        if (!next) break;
        events.push_back(next);
        changed = true;
    }
    for (std::size_t i = events.size(); i-- > kSlots;) {
        if (!isDone(events[i])) continue;
        events.erase(events.begin() + static_cast<std::ptrdiff_t>(i));
        changed = true;
    }
    if (changed) SaveData(FastLink::RoleData());
}

std::shared_ptr<MatchSchedule> TourAt(int index) {
    const auto& events = Tours().schedules;
    return index >= 0 && index < static_cast<int>(events.size()) ? events[static_cast<std::size_t>(index)] : nullptr;
}

void UpGroupLevel(int group) {
    const int next = LevelOf(group) + 1;
    const auto& rules = ConfTable<ConfIndividualTourRule>().GetList();
    if (std::ranges::any_of(rules, [&](const auto& rule) { return rule.Group == group && rule.Level == next; })) {
        Tours().groupLevel[group] = next;
    }
}
}  // namespace

// ── rules ──

Date IndividualTours::CalcNextStartDate(Date start, Date now) {
    const double closed = (now - start.AddSeconds(kOpenSeconds)).TotalSeconds();
    return closed > 0 ? start.AddSeconds(static_cast<std::int64_t>(std::ceil(closed / kSlotPeriodSeconds)) *
                                         kSlotPeriodSeconds)
                      : start;
}

Date IndividualTours::InitStartDate(Date now, int slot) {
    return CalcNextStartDate(Date(DateTime(now).Midnight()).AddSeconds(slot * kSecondsBetweenSlots), now);
}

const ConfIndividualTourRule& IndividualTours::Rule(const MatchSchedule& event) {
    return ConfTable<ConfIndividualTourRule>().Need(event.individualTourRuleId);
}

const ConfIndividualFestivalRewardGroup* IndividualTours::Festival(Date time) {
    return FestivalUtil::GetIndividualFestival(UnixSeconds(time));
}

IndividualTours::PrizeGroups IndividualTours::GetPrizeGroups(const ConfIndividualTourRule& rule, Date start) {
    const std::int64_t second = UnixSeconds(start);
    return {FestivalUtil::RewardGroupAt(1, rule.RankRewardGroup, second),
            FestivalUtil::RewardGroupAt(2, rule.StatsRewardGroup, second)};
}

std::shared_ptr<MatchSchedule> IndividualTours::CreateSchedule(const ConfIndividualTourRule& rule, Date start) {
    auto event = std::make_shared<MatchSchedule>();
    event->scheduleId = rule.ScheduleId;
    event->group = rule.Group;
    event->startDate = start;
    event->endDate = start.AddSeconds(kOpenSeconds);
    event->state = MatchState::PLAYING;
    event->matchRound = 1;
    event->individualTourRuleId = rule.Id;
    PickWeather(*event);
    return event;
}

void IndividualTours::Play(MatchSchedule& event) {
    const ConfSchedule& row = Cfg(event);
    const auto& rule = Rule(event);
    const auto seconds = static_cast<int>((event.endDate - event.startDate).TotalSeconds());
    XShakeBucket<std::pair<int, Date>> candidates;  // golfer id, and the time at which they finish
    for (const ConfNpc& npc : ConfTable<ConfNpc>().GetList()) {
        if (npc.MatchId != static_cast<int>(ConfMatchEnum::Individual_Tour)) continue;
        if (npc.Score < rule.MinNpcScore || npc.Score > rule.MaxNpcScore) continue;
        const bool isIn = Utility::GetRandomInt(0, 100) <= ConfConst::INDIVIDUAL_TOUR_NPC_INIT_FINISH;
        candidates.AddItem(100, {npc.Id, event.startDate.AddSeconds(isIn ? 0 : Utility::GetRandomInt(0, seconds))});
    }
    std::vector<PlayerData> field;
    for (const auto& [id, finish] : candidates.GetN(row.Person - 1)) {
        field.push_back(MakePlayer(id, 0, 0));
        field.back().finishDate = finish;
    }
    field.push_back(MakePlayer(FastLink::RoleId(), 0, 0));
    field.back().finishDate = event.startDate;

    PlaySideCompetitionRound(event, ConfMatchEnum::Individual_Tour, field);
    std::vector<PlayerData> ranks = GetPlayerTotalRanks(event, 0);
    if (ranks.size() >= 2 && ranks[1].rank == 1) BreakTieByPlayOff(event, ranks);
}

// ── the player's tours ──

namespace GameLogic {
void IndividualTourManager::GetSchedules(std::function<void(const Schedules&)> callback) {
    CareerStep::WhenIdle([callback] {
        Refresh(TimeUtils::ServerDate());
        for (const auto& event : Tours().schedules) {
            GolfDebug::Log("赛程: ", event->scheduleId, " ", event->startDate.ToDateTimeString(), " ",
                           event->endDate.ToDateTimeString());
        }
        callback(Tours().schedules);
    });
}

std::shared_ptr<MatchSchedule> IndividualTourManager::StartSchedule(int index) {
    const auto event = TourAt(index);
    if (!event) return nullptr;
    if (event->endDate < TimeUtils::ServerDate() || HasPlayer(*event)) {
        GolfDebug::LogError(HasPlayer(*event) ? "赛程已经开始:" : "赛程已经结束:", event->endDate.ToDateTimeString());
        return nullptr;
    }
    const auto& rule = IndividualTours::Rule(*event);
    if (!Item().CheckGoodEnough(rule.TicketId, rule.TicketCount)) {
        GolfDebug::LogError("道具不足:", rule.TicketId);
        return nullptr;
    }
    const RandUtil::SeparateSequence aside;
    const ScopedSave together;
    // Play first: if a table row is missing, this throws before the ticket is spent.
    IndividualTours::Play(*event);
    Item().AddGood(rule.TicketId, -rule.TicketCount, true);
    Achv().DoAchvUpdate(ConfAchvTriggerEnum::INDIVIDUAL_MATCH, 1, true);
    SaveData(FastLink::RoleData());
    SaveData(FastLink::GameData());
    return event;
}

bool IndividualTourManager::ClaimScheduleReward(int index, std::vector<ItemData>& rankItems,
                                                std::vector<ItemData>& statsItems) {
    rankItems.clear();
    statsItems.clear();
    const auto event = TourAt(index);
    if (!event) return false;
    if (event->endDate >= TimeUtils::ServerDate()) {
        GolfDebug::LogError("赛程没有结束:", event->endDate.ToDateTimeString());
        return false;
    }
    if (!HasIndividualReward(*event)) {
        GolfDebug::LogError("赛程无奖励可以领取");
        return false;
    }
    const auto& rule = IndividualTours::Rule(*event);
    const auto ranks = GetPlayerTotalRanks(*event, 0);
    const auto me = std::ranges::find_if(ranks, IsPlayer);

    const ScopedSave together;
    const auto give = [](const std::string& reward) {
        return Item().AddReward(reward, ItemChangeReason::IndividualTourReward, true);
    };
    const auto prizes = IndividualTours::GetPrizeGroups(rule, event->startDate);
    if (const auto* row = RowForRank<ConfIndividualTourRankReward>(me->rank, prizes.rankGroup))
        rankItems = give(row->Reward);
    for (const auto* row : RowsInOrder<ConfIndividualTourStatsReward>(prizes.statsGroup)) {
        if (GetMatchData(me->stats, static_cast<MatchDataId>(row->MatchDataId)) < row->MatchData) continue;
        statsItems = give(row->Reward);
        break;
    }
    if (me->rank <= ConfConst::INDIVIDUAL_TOUR_UP_RANK) UpGroupLevel(event->group);
    event->state = MatchState::END;
    SaveData(FastLink::RoleData());
    SaveData(FastLink::GameData());
    return true;
}

std::optional<ItemData> IndividualTourManager::TakeFreeTicket() {
    DailyData& daily = FastLink::GameData().dailyData;
    const auto& row = ConfTable<ConfTourBuyTicket>().Need(static_cast<int>(ConfTourBuyTicketEnum::AD));
    const auto ticket = RewardUtil::StrToReward(row.Reward);
    if (!ticket || !daily.IsTourTicketFree()) return std::nullopt;
    const ScopedSave together;
    Item().AddOneItem(*ticket, ItemChangeReason::TourTicketWatchAd, false, true);
    daily.SetTourTicketFree(false);
    SaveData(FastLink::GameData());
    return ticket;
}

void IndividualTourManager::IsTourAllCanGet(std::function<void(bool)> callback) {
    GetSchedules([callback](const Schedules& events) {
        callback(std::ranges::any_of(events, [](const auto& event) {
            return event->endDate < TimeUtils::ServerDate() && HasIndividualReward(*event);
        }));
    });
}

void IndividualTourManager::EndAllScheduleForTest() {
    for (const auto& event : Tours().schedules) {
        while (event->endDate >= TimeUtils::ServerDate())
            event->endDate = event->endDate.AddSeconds(-kSlotPeriodSeconds);
    }
}

void IndividualTourManager::ClearAllScheduleForTest() {
    Tours().schedules.clear();
    Tours().groupLevel.clear();
    SaveData(FastLink::RoleData());
}
}  // namespace GameLogic
