/*
 * Prints a tournament as text, handing each line to the caller's LinePrinter, so this code does
 * not decide where the output goes. PrintTournament sets the order: a heading, one leaderboard for
 * each round played, the play-off scores if there were any, and then the hole-by-hole cards. The
 * small format helpers turn scores to par and club records into words. Nothing is changed or kept
 * between calls, and every standing is worked out anew from the tournament's rounds.
 */
#include "career/console/PrintTournament.h"

#include <fmt/format.h>

#include <algorithm>

#include "career/sim/Entrants.h"
#include "career/sim/Rounds.h"
#include "career/sim/Schedules.h"
#include "core/Utility.h"
#include "data/conf/ConfCalendar.h"
#include "data/conf/ConfCourses.h"
#include "data/conf/ConfigManger.h"

namespace {
constexpr std::size_t kInterimLeaderboardLines = 10;  // lines of each leaderboard except the final one

// Forces the sign, as golf boards do: 3 becomes "+3", -4 becomes "-4", and level par becomes "E".
std::string FormatScoreToPar(int strokes) { return strokes == 0 ? "E" : fmt::format("{:+}", strokes); }

const char* ScoreName(int strokes, int toPar) {
    // The ace is tested first, because one stroke on a par 3 is -2 and would otherwise be called
    // an eagle.
    if (strokes == 1) return "ace";
    constexpr const char* kScoreNames[] = {"albatross", "eagle", "birdie", "", "bogey"};
    // The score to par is shifted by 3 to give the index: -1 reads entry 2, "birdie". Anything
    // below -3 is raised to -3, and scores above 1 do not reach the array, so the index stays
    // between 0 and 4.
    return toPar > 1 ? "worse" : kScoreNames[std::max(toPar, -3) + 3];
}

// Lists the clubs used on a hole, with a count where it is above one. One driver, one short iron
// and two putts give "driver, short iron, putter x2". An unknown id gives an empty text.
std::string FormatClubsPlayed(int holeShaftId) {
    const ConfHoleShaft* play = ConfTable<ConfHoleShaft>().GetByID(holeShaftId);
    if (!play) return "";
    const std::pair<const char*, int> kinds[] = {{"driver", play->Driver},
                                                 {"long iron", play->LongIron},
                                                 {"short iron", play->ShortIron},
                                                 {"wedge", play->Wedge},
                                                 {"putter", play->Putter}};
    std::string text;
    for (const auto& [name, shots] : kinds) {
        if (shots > 0) text += (text.empty() ? "" : ", ") + std::string(name);
        if (shots > 1) text += fmt::format(" x{}", shots);
    }
    return text;
}

void PrintLeaderboard(const MatchSchedule& tournament, int rounds, const OrderedSet<int>& scorecardGolfers,
                      const LinePrinter& printLine) {
    const bool isFinal = rounds == static_cast<int>(tournament.battleDatas.size());
    const auto ranks = GetPlayerTotalRanks(tournament, rounds);
    // Stays empty after the first round, which also leaves the column for movement blank.
    OrderedMap<int, int> previousRanks;
    if (rounds > 1) {
        for (const PlayerData& player : GetPlayerTotalRanks(tournament, rounds - 1))
            previousRanks[player.playerId] = player.rank;
    }
    printLine(fmt::format("after round {}", rounds));
    for (std::size_t i = 0; i < ranks.size(); ++i) {
        const PlayerData& player = ranks[i];
        // Before the last round, rows past the tenth are dropped unless they belong to the
        // player's golfer or a scorecard golfer. The row counts here, not the rank, so a tie for
        // tenth can be split.
        if (!isFinal && i >= kInterimLeaderboardLines && !IsPlayer(player) &&
            !scorecardGolfers.contains(player.playerId))
            continue;
        const auto count = [&](MatchDataId id) { return GetMatchData(player.stats, id); };
        // Positive means a climb: from 8th to 3rd is +5. Golfers without a positive rank are shown
        // as "cut" and get no movement.
        const int change = player.rank > 0 ? previousRanks.Get(player.playerId) - player.rank : 0;
        std::string line =
            fmt::format("{:>4} {:>5}  {:<24} {:>4}", player.rank > 0 ? std::to_string(player.rank) : "cut",
                        previousRanks.empty() || change == 0 ? "" : fmt::format("{:+}", change), Name(player),
                        FormatScoreToPar(count(MatchDataId::TOTAL)));
        if (isFinal) {
            line += fmt::format("  {:>4} points  {:>10}", count(MatchDataId::POINT),
                                Utility::ChangeThousandsSeparator(count(MatchDataId::ERNING)));
        }
        printLine(line);
    }
}

void PrintScorecard(const BattleData& round, const PlayerData& player, const LinePrinter& printLine) {
    const ConfCourse& course = Course(round);
    printLine(fmt::format("card of {}, round {}", Name(player), round.round));
    int halfTotal = 0, total = 0;
    const auto holes = static_cast<int>(player.holeStrokes.size());
    for (int i = 0; i < holes; ++i) {
        // holeStrokes holds scores to par, so the strokes need the hole's par added: -1 on a par 4
        // is 3 strokes.
        const int toPar = player.holeStrokes[i], strokes = course.Holes[i] + toPar;
        halfTotal += strokes;
        total += strokes;
        printLine(fmt::format("{:>4}  par {}  {:>2}  {:<9}  {}", i + 1, course.Holes[i], strokes,
                              ScoreName(strokes, toPar), FormatClubsPlayed(player.holeShafts[i])));
        // A subtotal follows each half: with 18 holes, "out" after the 9th and "in" after the
        // 18th. The half's sum then starts again from zero, while the total runs on.
        if (i + 1 == holes / 2 || i + 1 == holes) {
            printLine(fmt::format("{:>4}        {:>3}", i + 1 == holes ? "in" : "out", halfTotal));
            halfTotal = 0;
        }
    }
    printLine(fmt::format("total       {:>3}  {}", total, FormatScoreToPar(TotalStrokes(player))));
}
}  // namespace

void PrintTournament(const MatchSchedule& tournament, const OrderedSet<int>& scorecardGolfers,
                     const LinePrinter& printLine) {
    const ConfMatch* match = ConfTable<ConfMatch>().GetByID(Cfg(tournament).MatchId);
    printLine(fmt::format("{}, tournament {}{} on {}, {}", match ? match->Name : "", tournament.scheduleId,
                          tournament.group > 0 ? fmt::format(" of area {}", tournament.group) : "",
                          Course(tournament).Name.Text(), tournament.startDate.ToShortChString()));
    for (int rounds = 1; rounds <= static_cast<int>(tournament.battleDatas.size()); ++rounds) {
        PrintLeaderboard(tournament, rounds, scorecardGolfers, printLine);
    }
    // The play-off record must exist even when nobody played one; it then has no players and
    // prints nothing.
    for (const auto& [id, player] : tournament.playoffBattleData->players) {
        std::string holes;
        for (const int toPar : player.holeStrokes) holes += " " + FormatScoreToPar(toPar);
        printLine(fmt::format("play-off  {:<24}{}", Name(player), holes));
    }
    // Cards are grouped by round, so a golfer's cards for different rounds are not next to each
    // other.
    for (const auto& round : tournament.battleDatas) {
        for (const auto& [id, player] : round->players) {
            if (IsPlayer(player) || scorecardGolfers.contains(id)) PrintScorecard(*round, player, printLine);
        }
    }
}
