// Individual tours, a side competition of short tournaments. One opens every four hours and stays open for six. The
// player's golfer plays their round on entering, the others finish while the tour is open, and prizes can be claimed
// after its end. A good place leads to the next level of the tour's group.
#pragma once

#include "core/Singleton.h"
#include "facade/SideCompetitions.h"

struct ConfIndividualFestivalRewardGroup;
struct ConfIndividualTourRule;

namespace GameLogic {
class IndividualTourManager : public Singleton<IndividualTourManager>, public IIndividualTourManager {
public:
    void GetSchedules(std::function<void(const Schedules&)> callback) override;
    std::shared_ptr<MatchSchedule> StartSchedule(int index) override;
    bool ClaimScheduleReward(int index, std::vector<ItemData>& rankItems, std::vector<ItemData>& statsItems) override;
    std::optional<ItemData> ClaimFreeTicket() override;
    void IsTourAllCanGet(std::function<void(bool)> callback) override;
    void EndAllScheduleForTest() override;
    void ClearAllScheduleForTest() override;

private:
    friend class Singleton<IndividualTourManager>;
    IndividualTourManager() = default;
};
}  // namespace GameLogic

// ── the rules ──

namespace IndividualTours {
// Returns the start of the first tour in a new slot: of the tour that is open at `now`, or else of the next one. Slot 0
// begins at midnight, and slots 1 to 3 follow every four hours.
Date InitStartDate(Date now, int slot);
// If the tour that started at `start` is over, returns when the next one in its slot starts. Otherwise returns `start`.
Date CalcNextStartDate(Date start, Date now);
const ConfIndividualTourRule& Rule(const MatchSchedule& tour);
// The reward groups for places and for birdies. During a festival they may differ from those of the rule.
struct PrizeGroups {
    int rankGroup = 0, statsGroup = 0;
};
PrizeGroups GetPrizeGroups(const ConfIndividualTourRule& rule, Date start);
const ConfIndividualFestivalRewardGroup* FestivalAt(Date time);  // null when there is none
// Creates a tour for the rule and draws its weather.
std::shared_ptr<MatchSchedule> CreateSchedule(const ConfIndividualTourRule& rule, Date start);
// Enters the player's golfer in a new field and plays the round, with a play-off if first place is tied.
void Play(MatchSchedule& tour);
}  // namespace IndividualTours
