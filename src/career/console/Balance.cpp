/*
 * Flattens statistics and season logs into rows of subject, key, measure and value, then prints
 * medians by age and the result of each band. The meaning of a row's key depends on its measure:
 * an age, a tier, a target id, a level, an ability, or 0 for a whole career. Rows that tell
 * whether a target was met come from single careers, and the out-of-reach share is later worked
 * out from such rows of many careers. Career rows also read the current golfer's save, so they
 * must be taken before another golfer takes its place.
 */
#include "career/console/Balance.h"

#include <fmt/format.h>

#include <algorithm>
#include <map>
#include <set>

#include "career/console/TournamentTrial.h"
#include "data/conf/ConfCalendarEnums.h"
#include "data/conf/ConfStory.h"
#include "data/conf/ConfigManger.h"
#include "data/save/FastLink.h"
#include "data/save/Role.h"

namespace {
// A career that never gets there still yields a row with this age, so it isn't missing from the
// sample.
constexpr int kAgeNeverReached = 99;
// Places above this share of the field count as last: of 100 golfers, 96 to 100 do, and 95
// doesn't.
constexpr double kLastTwentiethStart = 0.95;
constexpr int kFullyGrownAge = 30;  // by then, each level takes much experience
// A target is out of reach if it is met in less than this percentage of the years in which it is set.
constexpr double kMinMetPercent = 15;
constexpr const char* kTargetMetMeasure = "met";  // this measure's key is a ConfTarget id
}  // namespace

std::vector<BalanceValue> MeasureTournamentBalance(ConfMatchEnum match, const TournamentStatistics& statistics) {
    const std::pair<const char*, double> measures[] = {
        {"mean", statistics.meanRound},       {"winner", statistics.winner}, {"tenth", statistics.tenth},
        {"middle", statistics.middle},        {"last", statistics.last},     {"ties", statistics.ties},
        {"birdies", statistics.birdies},      {"eagles", statistics.eagles}, {"bogeys", statistics.bogeys},
        {"worse", statistics.worseThanBogey}, {"aces", statistics.aces},     {"greens", statistics.greens},
        {"drive", statistics.drive}};
    std::vector<BalanceValue> values;
    for (const auto& [measure, value] : measures)
        values.push_back({"tournament", static_cast<int>(match), measure, value});
    return values;
}

// The level takes the key, so the ability goes into the measure's name: ability 70 gives
// "place70". The winner's row doesn't name the ability, so calls for one level with several
// abilities give several rows of the same name.
std::vector<BalanceValue> MeasureIndividualTourBalance(int level, int ability, const TournamentStatistics& statistics) {
    return {{"tour", level, "place" + std::to_string(ability), statistics.extraGolferPlace},
            {"tour", level, "winner", statistics.winner}};
}

std::vector<BalanceValue> MeasureCelebrityCupBalance(int ability, const CupStatistics& statistics) {
    return {{"cup", ability, "won", statistics.won},
            {"cup", ability, "outFirst", statistics.outInFirstRound},
            {"cup", ability, "offers", statistics.offers}};
}

// Works in two parts: the loop adds the rows of single seasons and counts up totals, and the rows
// with key 0 then describe the career as a whole.
std::vector<BalanceValue> MeasureCareerBalance(const std::vector<SeasonLog>& seasons, const std::string& playerKind) {
    std::vector<BalanceValue> values;
    const auto add = [&](int key, const char* measure, double value) {
        values.push_back({playerKind, key, measure, value});
    };
    // Takes the first season for which the condition holds, so `seasons` must be in the order in
    // which they were played.
    const auto firstAge = [&](const auto& holds) {
        const auto season = std::find_if(seasons.begin(), seasons.end(), holds);
        return season == seasons.end() ? kAgeNeverReached : season->age;
    };
    const auto isTop = [](const SeasonLog& s) { return s.tier == ConfMatchEnum::Tier_S; };
    int emptySeasons = 0, rounds = 0, aces = 0, metTargets = 0, missedTargets = 0, courses = 0, courseLevels = 0;
    std::set<ConfMatchEnum> earlierTiers;  // tiers of earlier seasons
    for (const SeasonLog& season : seasons) {
        add(season.age, "ability", season.ability);
        add(season.age, "wins", season.wins);
        // A world rank of 0 means none. Passed on as it is, it would look better than first place.
        add(season.age, "world", season.worldRank > 0 ? season.worldRank : 999);
        add(static_cast<int>(season.tier), "presses", season.presses);
        emptySeasons += season.tournaments == 0;
        rounds += season.rounds;
        aces += season.aces;
        metTargets += season.targetResult > 0;
        missedTargets += season.targetResult < 0;
        // Years without a decided target add no row. The value is 100 or 0, so a mean over many
        // rows is a percentage.
        if (season.targetResult != 0) add(season.targetId, kTargetMetMeasure, season.targetResult > 0 ? 100 : 0);
        // Both sums take the same seasons, so their quotient below is the mean gain of a special
        // training from this age on.
        if (season.age >= kFullyGrownAge) {
            courses += season.specialTrainings;
            courseLevels += season.trainedLevels;
        }
        // Only the first season in each professional tier goes on to the row below. `insert`
        // reports false for a tier that is already in the set, and college never gets into it.
        if (season.tier == ConfMatchEnum::CGL || !earlierTiers.insert(season.tier).second) continue;
        // A golfer without a place has 0 here and so counts as not last.
        add(static_cast<int>(season.tier), "firstLast",
            season.regularPlace > season.fieldSize * kLastTwentiethStart ? 100 : 0);
    }
    const CareerTotals sum = SumUpCareer(seasons);
    // With 30 targets met and 10 missed, this is 75. The lower limit of 1 avoids a division by
    // zero in a career without targets, which gives 0.
    add(0, "targets", 100.0 * metTargets / std::max(metTargets + missedTargets, 1));
    // Without such trainings there is no mean, so the row is left out.
    if (courses > 0) add(0, "courseLevels", static_cast<double>(courseLevels) / courses);
    add(0, "millions", static_cast<double>(FastLink::RoleData().money) / 1e6);
    add(0, "emptySeasons", emptySeasons);
    // Rounds per ace in whole numbers: 1000 rounds with 3 aces give 333. Here 0 means that there
    // was no ace.
    add(0, "aces", aces > 0 ? rounds / aces : 0);
    add(0, "topTierAge", firstAge(isTop));
    add(0, "firstWinAge", firstAge([&](const SeasonLog& s) { return isTop(s) && s.wins > 0; }));
    add(0, "cupAge", firstAge([](const SeasonLog& s) { return s.canEnterCelebrityCup; }));
    add(0, "titles", sum.titles);
    add(0, "majors", sum.majors);
    add(0, "numberOne", sum.seasonsAtTop);
    add(0, "hallOfFame", sum.isInHallOfFame ? 100 : 0);
    double tours = 0;
    // The season logs hold no tours, so their number is summed over the years of the golfer's
    // saved match log.
    for (const auto& [year, log] : FastLink::RoleData().careerData.matchLogs[ConfMatchEnum::Individual_Tour]) {
        tours += log.GetMatchData(MatchDataId::MATCH_COUNT, 0);
    }
    add(0, "tours", tours);
    add(0, "cups", static_cast<double>(FastLink::RoleData().matchData.celebrityMatch.recordDatas.size()));
    return values;
}

// First sums up the years of each target, then weighs targets by their years. If one was met in 1
// of 10 years and another in 20 of 30, only the first is below the limit, and the result is 100 *
// 10 / 40 = 25.
std::vector<BalanceValue> MeasureUnreachableTargetShare(const std::vector<BalanceValue>& careerValues) {
    struct Years {
        double count = 0, met = 0;
    };
    // Targets with the same conditions are counted together, because a single one comes up too rarely.
    std::map<std::string, std::map<std::string, Years>> yearsByPlayer;
    for (const BalanceValue& value : careerValues) {
        // Only rows of this measure have a target id as their key. The others, and ids without a
        // table row, are skipped.
        const ConfTarget* const row =
            value.measure == kTargetMetMeasure ? ConfTable<ConfTarget>().GetByID(value.subjectKey) : nullptr;
        if (!row) continue;
        Years& years = yearsByPlayer[value.subject][fmt::format("{} {} {}", static_cast<int>(row->MatchId),
                                                                row->Targets, row->Schedules)];
        ++years.count;
        years.met += value.value / 100;
    }
    std::vector<BalanceValue> values;
    for (const auto& [playerKind, targets] : yearsByPlayer) {
        double yearCount = 0, unreachableCount = 0;
        for (const auto& [conditions, years] : targets) {
            yearCount += years.count;
            // Multiplying out avoids a division. A target met in exactly 15 percent of its years,
            // such as 3 of 20, still counts as within reach.
            if (100 * years.met < kMinMetPercent * years.count) unreachableCount += years.count;
        }
        // `yearCount` can't be 0, because a player gets into the map only together with a counted
        // year.
        values.push_back({playerKind, 0, "outOfReach", 100 * unreachableCount / yearCount});
    }
    return values;
}

// The table asks for values under the plain names of the player kinds, while the bands are
// evaluated against all values.
bool PrintAndCheckBalance(const std::vector<BalanceBand>& bands, const std::vector<BalanceValue>& values,
                          const LinePrinter& printLine) {
    const char* const measures[] = {"ability", "wins", "world"};
    std::string kindHeader = "   ", measureHeader = "age";
    // Each name is 24 characters wide, to span its three columns of 8.
    for (const EnumEntry& kind : EnumList<PlayerKind>()) {
        kindHeader += fmt::format("{:>24}", kind.name);
        for (const char* measure : measures) measureHeader += fmt::format("{:>8}", measure);
    }
    printLine(kindHeader);
    printLine(measureHeader);
    for (int age = 18; age <= 60; ++age) {
        std::string line = fmt::format("{:>3}", age);
        for (const EnumEntry& kind : EnumList<PlayerKind>()) {
            for (const char* measure : measures) {
                const auto sorted = SortedValues(values, kind.name, age, measure);
                if (!sorted.empty()) line += fmt::format("{:>8.0f}", Quantile(sorted, 0.5));
            }
        }
        // The age alone takes three characters, so a line of that length has no values and is
        // dropped.
        if (line.size() > 3) printLine(line);
    }
    return PrintAndCheckBandResults(EvaluateBands(bands, values), printLine);
}
