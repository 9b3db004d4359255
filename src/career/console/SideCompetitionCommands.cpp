// Console commands for the side competitions: the individual tours and the celebrity cup.
#include <algorithm>

#include "career/console/Commands.h"
#include "career/console/Console.h"
#include "career/console/SideCompetitionPlayer.h"
#include "career/sim/Entrants.h"
#include "career/sim/Rounds.h"
#include "career/sim/Schedules.h"
#include "data/conf/ConfCourses.h"
#include "data/conf/ConfGoals.h"
#include "data/conf/ConfigManger.h"
#include "facade/SideCompetitions.h"

namespace {
using namespace GameLogic;

// ── tours ──

const char* TourStateName(const MatchSchedule& tour) {
    // A tour counts as open until the player's golfer is in it, whatever its dates are. After
    // that, the state depends on whether its prizes are still to be collected.
    if (HasPlayer(tour)) return HasIndividualReward(tour) ? "played" : "claimed";
    return "open";
}

// The index printed at the start of each line is the number that "enter" and "claim" expect. It is
// a position in the list, counted from 0, and not the id of a schedule.
void ListTours(Console& console) {
    IndividualTour().GetSchedules([&](const IIndividualTourManager::Schedules& tours) {
        for (std::size_t i = 0; i < tours.size(); ++i) {
            const MatchSchedule& tour = *tours[i];
            // A tour whose rule is not in the table is still listed, with level 0.
            const auto* rule = ConfTable<ConfIndividualTourRule>().GetByID(tour.individualTourRuleId);
            console.PrintLine({i, "  ", Course(tour).Name.Text(), ", level ", rule ? rule->Level : 0, ", ",
                               tour.startDate.ToDateTimeString(), " to ", tour.endDate.ToDateTimeString(), ", ",
                               TourStateName(tour)});
        }
    });
}

// Starting a tour also plays it, so the result can be printed at once. A null tour means that the
// entry was refused.
void EnterTour(Console& console, int index) {
    const auto tour = IndividualTour().StartSchedule(index);
    if (!tour) return console.PrintLine({"refused"});
    const auto ranks = GetPlayerTotalRanks(*tour, 0);
    // The result is used without a check for the end: a tour that was started must have the
    // player's golfer in its ranks. The first entry of the same list gives the winner's score.
    const auto me = std::ranges::find_if(ranks, IsPlayer);
    console.PrintLine({"place ", me->rank, " of ", ranks.size(), ", ", GetMatchData(me->stats, MatchDataId::TOTAL),
                       "; the winner had ", GetMatchData(ranks.front().stats, MatchDataId::TOTAL)});
}

// The two lists are filled by the call, one with prizes for the place and one with prizes for the
// statistics. They are printed apart, and not at all after a refusal.
void ClaimTourPrizes(Console& console, int index) {
    std::vector<ItemData> rankItems, statsItems;
    if (!IndividualTour().ClaimScheduleReward(index, rankItems, statsItems)) return console.PrintLine({"refused"});
    console.PrintItems(rankItems);
    console.PrintItems(statsItems);
}

// Without arguments the tours are listed. An unknown word raises a CommandError that names the
// accepted ones.
void RunTourCommand(Console& console, const CommandArguments& arguments) {
    if (arguments.Count() == 0) return ListTours(console);
    if (arguments.Text(0) == "enter") return EnterTour(console, arguments.Number(1));
    if (arguments.Text(0) == "claim") return ClaimTourPrizes(console, arguments.Number(1));
    throw CommandError("'" + arguments.Text(0) + "' is not one of enter claim");
}

// ── the cup ──

void ShowCup(Console& console) {
    // The countdown type picks the first word: -1 is a cup that has not opened, -2 is the wait for
    // the next round, and other values print as ready. The gift's fill amount is a fraction, so
    // 0.25 is shown as 25 %.
    const int type = Celebrity().GetCountdownType();
    const auto partner = Celebrity().GetTeammatePlayerData();
    console.PrintLine({type == -1   ? "opens"
                       : type == -2 ? "next round"
                                    : "ready",
                       " in ", static_cast<int>(Celebrity().GetLeftTime()), " s, ", Celebrity().GetFinishSchedule(),
                       " of ", Celebrity().GetSchedulesCount(), " rounds",
                       partner ? ", with " + CelebrityName(*partner) : std::string(", no partner"),
                       Celebrity().IsPlayerEliminated() ? ", out" : "", ", gift ",
                       static_cast<int>(100 * Celebrity().GetShaftGiftFillAmount()), " %"});
    // The celebrities are listed only while there is no partner, because their ids and favor are
    // what "invite" and "sponsor" need.
    if (partner) return;
    for (const PlayerData& player : Celebrity().GetPlayerDataList()) {
        console.PrintLine(
            {player.playerId, " ", CelebrityName(player), " ", Celebrity().GetPlayerFavor(player.playerId)});
    }
}

void InviteCelebrity(Console& console, int id) {
    // Tested separately, so that the user learns the requirement instead of reading a bare
    // "refused".
    if (!Celebrity().IsInviteUnlock())
        return console.PrintLine({"refused: this needs abilities of 50 and clubs at step 10"});
    // The returned id tells three outcomes apart: 0 means that nobody was chosen, the requested id
    // is a yes, and a different id is another celebrity who comes instead.
    const int partner = Celebrity().SelectTeammate(id);
    if (partner == 0) return console.PrintLine({"refused"});
    console.PrintLine(
        {partner == id ? "yes: " : "no, but instead: ", CelebrityName(*Celebrity().GetPlayerData(partner))});
}

// Plays one round and takes the same card at each offer in it. The round just played is the last
// one of the schedule, and the number of offers is read from the golfer's record there. If the
// golfer is not in that round, score and offers print as 0.
void PlayCupRound(Console& console, int cardNumber) {
    const auto schedule = PlayCelebrityCupRound(cardNumber);
    if (!schedule) return console.PrintLine({"refused"});
    const PlayerData* me = Player(*schedule->battleDatas.back());
    console.PrintLine({"round ", schedule->matchRound, ", ", me ? TotalStrokes(*me) : 0, ", ",
                       me ? me->roguelikeDatas.size() : 0, " offers, ",
                       Celebrity().IsPlayerEliminated() ? "out" : "through"});
}

// An empty result means that there is no prize to give now; otherwise it carries both the place
// and the items.
void ClaimCupPrize(Console& console) {
    const auto result = Celebrity().Settle();
    if (!result) return console.PrintLine({"refused"});
    console.PrintLine({"place ", result->rank});
    console.PrintItems(result->items);
}

void RunCupCommand(Console& console, const CommandArguments& arguments) {
    // Runs before every action, even before a plain listing, so that the calls below find a cup
    // that has been set up. The callback is empty because nothing here waits for it.
    Celebrity().InitMatch([] {});
    if (arguments.Count() == 0) return ShowCup(console);
    const std::string& action = arguments.Text(0);
    if (action == "invite") return InviteCelebrity(console, arguments.Number(1));
    if (action == "sponsor") {
        // Unlike an invitation, this reports plain success or failure and names no other partner.
        return console.PrintLine({Celebrity().ForceSelectTeammate(arguments.Number(1)) ? "done" : "refused"});
    }
    // The card may be left out and is then the first one.
    if (action == "play") return PlayCupRound(console, arguments.Number(1, 1));
    if (action == "claim") return ClaimCupPrize(console);
    if (action == "gift") return console.PrintLine({"gift ", Celebrity().ClaimShaftMasterReward()});
    throw CommandError("'" + action + "' is not one of invite sponsor play claim gift");
}
}  // namespace

// Each entry gives the command's name, its arguments, its help text and its handler. The two
// handlers hold no state of their own, so plain functions are enough here.
std::vector<ConsoleCommand> SideCompetitionCommands() {
    return {
        {"tour", "[enter N | claim N]", "lists the four tours, pays for one and plays it, or claims its prizes",
         RunTourCommand},
        {"pair", "[invite ID | sponsor ID | play [CARD] | claim | gift]",
         "shows the celebrity cup, or does its next step", RunCupCommand},
    };
}
