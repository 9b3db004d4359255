/*
 * Takes the steps in the side competitions that a player would take by hand.
 * AutoPlaySideCompetitions deals with the tours first and then with the cup, and may be called
 * repeatedly, since each step is guarded by the state of the competition. PlayCelebrityCupRound is
 * shared with callers that choose their own card, while the automatic player takes card 1.
 */
#include "career/console/SideCompetitionPlayer.h"

#include <algorithm>

#include "career/sim/IndividualTours.h"
#include "career/sim/Rounds.h"
#include "career/sim/Schedules.h"
#include "core/TimeUtils.h"
#include "data/conf/ConfGoals.h"
#include "data/save/FastLink.h"
#include "data/save/Role.h"
#include "facade/Belongings.h"
#include "facade/Golfers.h"
#include "facade/Seasons.h"
#include "facade/SideCompetitions.h"

namespace {
using namespace GameLogic;

void PlayTours() {
    // The ad is counted only if the ticket was really handed out.
    if (IndividualTour().ClaimFreeTicket()) GameLogic::Role().AddAds();
    IndividualTour().GetSchedules([](const IIndividualTourManager::Schedules& tours) {
        for (int i = 0; i < static_cast<int>(tours.size()); ++i) {
            const MatchSchedule& tour = *tours[static_cast<std::size_t>(i)];
            std::vector<ItemData> rankItems, statsItems;
            // Prizes of tours that have ended are collected here; the next test then skips those
            // tours.
            if (tour.endDate < TimeUtils::ServerDate() && HasIndividualReward(tour)) {
                IndividualTour().ClaimScheduleReward(i, rankItems, statsItems);
            }
            if (tour.startDate >= TimeUtils::ServerDate() || tour.endDate < TimeUtils::ServerDate() || HasPlayer(tour))
                continue;
            const ConfIndividualTourRule& rule = IndividualTours::Rule(tour);
            // Tickets are checked again for each tour, because an earlier entry in this loop may
            // have used them up.
            if (Item().CheckGoodEnough(rule.TicketId, rule.TicketCount)) IndividualTour().StartSchedule(i);
        }
    });
}

void InviteFriendliestCelebrity() {
    const auto celebrities = Celebrity().GetPlayerDataList();
    const auto friendliest = std::ranges::max_element(
        celebrities, {}, [](const PlayerData& player) { return Celebrity().GetPlayerFavor(player.playerId); });
    // With equal favor the first celebrity in the list is asked. An empty list leaves the golfer
    // without a partner.
    if (friendliest != celebrities.end()) Celebrity().SelectTeammate(friendliest->playerId);
}

void PlayCelebrityCup() {
    if (!Celebrity().IsInviteUnlock()) return;
    Celebrity().InitMatch([] {});
    if (Celebrity().IsCanGetShaftGift()) Celebrity().ClaimShaftMasterReward();
    // A waiting prize is settled first, and then no round is played in this call. A new round
    // needs a countdown of 0 and a start date in the past.
    if (Celebrity().IsCanGetFightReward()) {
        Celebrity().Settle();
    } else if (Celebrity().GetCountdownType() == 0 &&
               FastLink::RoleData().matchData.celebrityMatch.startDate < TimeUtils::ServerDate()) {
        if (!Celebrity().IsTeammateSelected()) InviteFriendliestCelebrity();
        PlayCelebrityCupRound(1);
    }
}
}  // namespace

void AutoPlaySideCompetitions() {
    PlayTours();
    PlayCelebrityCup();
}

std::shared_ptr<MatchSchedule> PlayCelebrityCupRound(int chosenCard) {
    const auto schedule = Celebrity().Next();
    const PlayerData* const me = schedule ? Player(*schedule->battleDatas.back()) : nullptr;
    // No schedule, or a round without the player's golfer, gives 0 offers, so the loop is skipped
    // and the schedule is returned as it is.
    const int offers = me ? static_cast<int>(me->roguelikeDatas.size()) : 0;
    for (int i = 0; i < offers; ++i) GameLogic::Battle().SelectRoguelike(schedule.get(), i, chosenCard);
    return schedule;
}
