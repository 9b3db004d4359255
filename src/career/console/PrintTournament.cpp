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

std::string FormatScoreToPar(int strokes) { return strokes == 0 ? "E" : fmt::format("{:+}", strokes); }

const char* Mark(int strokes, int toPar) {
    if (strokes == 1) return "ace";
    constexpr const char* kScoreNames[] = {"albatross", "eagle", "birdie", "", "bogey"};
    return toPar > 1 ? "worse" : kScoreNames[std::max(toPar, -3) + 3];
}

std::string Clubs(int holeShaftId) {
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

void PrintLeaderboard(const MatchSchedule& event, int rounds, const OrderedSet<int>& cards, const LinePrinter& say) {
    const bool over = rounds == static_cast<int>(event.battleDatas.size());
    const auto ranks = GetPlayerTotalRanks(event, rounds);
    OrderedMap<int, int> before;
    if (rounds > 1) {
        for (const PlayerData& player : GetPlayerTotalRanks(event, rounds - 1)) before[player.playerId] = player.rank;
    }
    say(fmt::format("after round {}", rounds));
    for (std::size_t i = 0; i < ranks.size(); ++i) {
        const PlayerData& player = ranks[i];
        if (!over && i >= kInterimLeaderboardLines && !IsPlayer(player) && !cards.contains(player.playerId)) continue;
        const auto count = [&](MatchDataId id) { return GetMatchData(player.stats, id); };
        const int change = player.rank > 0 ? before.Get(player.playerId) - player.rank : 0;
        std::string line =
            fmt::format("{:>4} {:>5}  {:<24} {:>4}", player.rank > 0 ? std::to_string(player.rank) : "cut",
                        before.empty() || change == 0 ? "" : fmt::format("{:+}", change), Name(player),
                        FormatScoreToPar(count(MatchDataId::TOTAL)));
        if (over) {
            line += fmt::format("  {:>4} points  {:>10}", count(MatchDataId::POINT),
                                Utility::ChangeThousandsSeparator(count(MatchDataId::ERNING)));
        }
        say(line);
    }
}

void PrintScorecard(const BattleData& round, const PlayerData& player, const LinePrinter& say) {
    const ConfCourse& course = Course(round);
    say(fmt::format("card of {}, round {}", Name(player), round.round));
    int half = 0, total = 0;
    const auto holes = static_cast<int>(player.holeStrokes.size());
    for (int i = 0; i < holes; ++i) {
        const int toPar = player.holeStrokes[i], strokes = course.Holes[i] + toPar;
        half += strokes;
        total += strokes;
        say(fmt::format("{:>4}  par {}  {:>2}  {:<9}  {}", i + 1, course.Holes[i], strokes, Mark(strokes, toPar),
                        Clubs(player.holeShafts[i])));
        if (i + 1 == holes / 2 || i + 1 == holes) {
            say(fmt::format("{:>4}        {:>3}", i + 1 == holes ? "in" : "out", half));
            half = 0;
        }
    }
    say(fmt::format("total       {:>3}  {}", total, FormatScoreToPar(TotalStrokes(player))));
}
}  // namespace

void PrintTournament(const MatchSchedule& event, const OrderedSet<int>& scorecardGolfers, const LinePrinter& say) {
    const ConfMatch* match = ConfTable<ConfMatch>().GetByID(Cfg(event).MatchId);
    say(fmt::format("{}, event {}{} on {}, {}", match ? match->Name : "", event.scheduleId,
                    event.group > 0 ? fmt::format(" of area {}", event.group) : "", Course(event).Name.Text(),
                    event.startDate.ToShortChString()));
    for (int rounds = 1; rounds <= static_cast<int>(event.battleDatas.size()); ++rounds) {
        PrintLeaderboard(event, rounds, scorecardGolfers, say);
    }
    for (const auto& [id, player] : event.playoffBattleData->players) {
        std::string holes;
        for (const int toPar : player.holeStrokes) holes += " " + FormatScoreToPar(toPar);
        say(fmt::format("play-off  {:<24}{}", Name(player), holes));
    }
    for (const auto& round : event.battleDatas) {
        for (const auto& [id, player] : round->players) {
            if (IsPlayer(player) || scorecardGolfers.contains(id)) PrintScorecard(*round, player, say);
        }
    }
}
