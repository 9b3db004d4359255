// Four events a day apart from the career, each open for six hours. The user's round is played on entering; the others
// come in while the event is open, and prizes wait behind its end. A good place leads to the next level of its group.
#pragma once

#include "core/Singleton.h"
#include "facade/BesideCareer.h"

struct ConfIndividualFestivalRewardGroup;
struct ConfIndividualTourRule;

namespace GameLogic {
class IndividualTourManager : public Singleton<IndividualTourManager>, public IIndividualTourManager {
public:
    void GetSchedules(std::function<void(const Schedules&)> callback) override;
    std::shared_ptr<MatchSchedule> StartSchedule(int index) override;
    bool ClaimScheduleReward(int index, std::vector<ItemData>& rankItems, std::vector<ItemData>& statsItems) override;
    std::optional<ItemData> TakeFreeTicket() override;
    void IsTourAllCanGet(std::function<void(bool)> callback) override;
    void EndAllScheduleForTest() override;
    void ClearAllScheduleForTest() override;

private:
    friend class Singleton<IndividualTourManager>;
    IndividualTourManager() = default;
};
}  // namespace GameLogic

// ── the rules, without the user's records ──

namespace IndividualTours {
// The window of a slot (0 to 3) that is open at `now` or the next to open, and the one of its later windows that is.
Date InitStartDate(Date now, int slot);
Date CalcNextStartDate(Date start, Date now);
const ConfIndividualTourRule& Rule(const MatchSchedule& event);
// Of the prizes for places and for birdies: a festival may put others in the place of the rule's own.
struct PrizeGroups {
    int places = 0, counts = 0;
};
PrizeGroups GetPrizeGroups(const ConfIndividualTourRule& rule, Date start);
const ConfIndividualFestivalRewardGroup* Festival(Date time);  // null when there is none
// An event of this rule with its weather.
std::shared_ptr<MatchSchedule> CreateSchedule(const ConfIndividualTourRule& rule, Date start);
// Enters the user's golfer against a fresh field, plays the round and, for a level title, the play-off.
void Play(MatchSchedule& event);
}  // namespace IndividualTours
