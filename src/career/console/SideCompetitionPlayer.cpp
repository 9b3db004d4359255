#include "career/console/SideCompetitionPlayer.h"

#include <algorithm>

#include "career/sim/IndividualTours.h"
#include "career/sim/Rounds.h"
#include "career/sim/Schedules.h"
#include "core/TimeUtils.h"
#include "data/conf/ConfGoals.h"
#include "data/save/FastLink.h"
#include "data/save/Role.h"
#include "facade/SideCompetitions.h"

namespace {
using namespace GameLogic;

void PlayTours() {
    if (IndividualTour().TakeFreeTicket()) GameLogic::Role().AddAds();
    IndividualTour().GetSchedules([](const IIndividualTourManager::Schedules& events) {
        for (int i = 0; i < static_cast<int>(events.size()); ++i) {
            const MatchSchedule& event = *events[static_cast<std::size_t>(i)];
            std::vector<ItemData> places, counts;
            if (event.endDate < TimeUtils::ServerDate() && HasIndividualReward(event)) {
                IndividualTour().ClaimScheduleReward(i, places, counts);
            }
            if (event.startDate >= TimeUtils::ServerDate() || event.endDate < TimeUtils::ServerDate() ||
                HasPlayer(event))
                continue;
            const ConfIndividualTourRule& rule = IndividualTours::Rule(event);
            if (Item().CheckGoodEnough(rule.TicketId, rule.TicketCount)) IndividualTour().StartSchedule(i);
        }
    });
}

void InviteFriendliestCelebrity() {
    const auto celebrities = Celebrity().GetPlayerDataList();
    const auto best = std::ranges::max_element(
        celebrities, {}, [](const PlayerData& player) { return Celebrity().GetPlayerFavor(player.playerId); });
    if (best != celebrities.end()) Celebrity().SelectTeammate(best->playerId);
}

void PlayCup() {
    if (!Celebrity().IsInviteUnlock()) return;
    Celebrity().InitMatch([] {});
    if (Celebrity().IsCanGetShaftGift()) Celebrity().ClaimShaftMasterReward();
    if (Celebrity().IsCanGetFightReward()) {
        Celebrity().Settle();
    } else if (Celebrity().GetCountdownType() == 0 &&
               FastLink::RoleData().matchData.celebrityMatch.startDate < TimeUtils::ServerDate()) {
        if (!Celebrity().IsTeammateSelected()) InviteFriendliestCelebrity();
        PlayCelebrityCupRound(1);
    }
}
}  // namespace

void PlaySideCompetitions() {
    PlayTours();
    PlayCup();
}

std::shared_ptr<MatchSchedule> PlayCelebrityCupRound(int cardNumber) {
    const auto event = Celebrity().Next();
    const PlayerData* const me = event ? Player(*event->battleDatas.back()) : nullptr;
    const int offers = me ? static_cast<int>(me->roguelikeDatas.size()) : 0;
    for (int i = 0; i < offers; ++i) GameLogic::Battle().SelectRoguelike(event.get(), i, cardNumber);
    return event;
}
