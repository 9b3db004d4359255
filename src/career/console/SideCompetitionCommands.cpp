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

const char* TourStateName(const MatchSchedule& event) {
    if (HasPlayer(event)) return HasIndividualReward(event) ? "played" : "claimed";
    return "open";
}

void ListTours(Console& console) {
    IndividualTour().GetSchedules([&](const IIndividualTourManager::Schedules& events) {
        for (std::size_t i = 0; i < events.size(); ++i) {
            const MatchSchedule& event = *events[i];
            const auto* rule = ConfTable<ConfIndividualTourRule>().GetByID(event.individualTourRuleId);
            console.PrintLine({i, "  ", Course(event).Name.Text(), ", level ", rule ? rule->Level : 0, ", ",
                               event.startDate.ToDateTimeString(), " to ", event.endDate.ToDateTimeString(), ", ",
                               TourStateName(event)});
        }
    });
}

void EnterTour(Console& console, int index) {
    const auto event = IndividualTour().StartSchedule(index);
    if (!event) return console.PrintLine({"refused"});
    const auto ranks = GetPlayerTotalRanks(*event, 0);
    const auto me = std::ranges::find_if(ranks, IsPlayer);
    console.PrintLine({"place ", me->rank, " of ", ranks.size(), ", ", GetMatchData(me->stats, MatchDataId::TOTAL),
                       "; the winner had ", GetMatchData(ranks.front().stats, MatchDataId::TOTAL)});
}

void ClaimTour(Console& console, int index) {
    std::vector<ItemData> places, counts;
    if (!IndividualTour().ClaimScheduleReward(index, places, counts)) return console.PrintLine({"refused"});
    console.PrintItems(places);
    console.PrintItems(counts);
}

void Tour(Console& console, const CommandArguments& words) {
    if (words.Count() == 0) return ListTours(console);
    if (words.Text(0) == "enter") return EnterTour(console, words.Number(1));
    if (words.Text(0) == "claim") return ClaimTour(console, words.Number(1));
    throw CommandError("'" + words.Text(0) + "' is not one of enter claim");
}

// ── the cup ──

void ShowCup(Console& console) {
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
    if (partner) return;
    for (const PlayerData& player : Celebrity().GetPlayerDataList()) {
        console.PrintLine(
            {player.playerId, " ", CelebrityName(player), " ", Celebrity().GetPlayerFavor(player.playerId)});
    }
}

void Invite(Console& console, int id) {
    if (!Celebrity().IsInviteUnlock())
        return console.PrintLine({"refused: this needs abilities of 50 and clubs at step 10"});
    const int partner = Celebrity().SelectTeammate(id);
    if (partner == 0) return console.PrintLine({"refused"});
    console.PrintLine(
        {partner == id ? "yes: " : "no, but instead: ", CelebrityName(*Celebrity().GetPlayerData(partner))});
}

void PlayCup(Console& console, int card) {
    const auto event = PlayCelebrityCupRound(card);
    if (!event) return console.PrintLine({"refused"});
    const PlayerData* me = Player(*event->battleDatas.back());
    console.PrintLine({"round ", event->matchRound, ", ", me ? TotalStrokes(*me) : 0, ", ",
                       me ? me->roguelikeDatas.size() : 0, " offers, ",
                       Celebrity().IsPlayerEliminated() ? "out" : "through"});
}

void ClaimCupPrize(Console& console) {
    const auto result = Celebrity().Settle();
    if (!result) return console.PrintLine({"refused"});
    console.PrintLine({"place ", result->rank});
    console.PrintItems(result->items);
}

void Pair(Console& console, const CommandArguments& words) {
    Celebrity().InitMatch([] {});
    if (words.Count() == 0) return ShowCup(console);
    const std::string& what = words.Text(0);
    if (what == "invite") return Invite(console, words.Number(1));
    if (what == "sponsor") {
        return console.PrintLine({Celebrity().ForceSelectTeammate(words.Number(1)) ? "done" : "refused"});
    }
    if (what == "play") return PlayCup(console, words.Number(1, 1));
    if (what == "claim") return ClaimCupPrize(console);
    if (what == "gift") return console.PrintLine({"gift ", Celebrity().ClaimShaftMasterReward()});
    throw CommandError("'" + what + "' is not one of invite sponsor play claim gift");
}
}  // namespace

std::vector<ConsoleCommand> SideCompetitionCommands() {
    return {
        {"tour", "[enter N | claim N]", "lists the four tours, pays for one and plays it, or claims its prizes", Tour},
        {"pair", "[invite ID | sponsor ID | play [CARD] | claim | gift]",
         "shows the celebrity cup, or does its next step", Pair},
    };
}
