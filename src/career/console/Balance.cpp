#include "career/console/Balance.h"

#include <fmt/format.h>

#include <algorithm>
#include <map>
#include <set>

#include "career/console/TournamentTrial.h"
#include "data/conf/ConfStory.h"
#include "data/conf/ConfigManger.h"
#include "data/save/FastLink.h"
#include "data/save/Role.h"

namespace {
constexpr int kAgeNeverReached = 99;
constexpr double kLastTwentiethStart = 0.95;
constexpr int kFullyGrownAge = 30;  // by then, each level takes much experience
// A target is out of reach if it is met in less than this percentage of the years in which it is set.
constexpr double kMinMetPercent = 15;
constexpr const char* kTargetMetMeasure = "met";  // this measure's key is a ConfTarget id
}  // namespace

std::vector<BalanceValue> MeasureTournament(ConfMatchEnum match, const TournamentStatistics& p) {
    const std::pair<const char*, double> measures[] = {
        {"mean", p.meanRound},       {"winner", p.winner}, {"tenth", p.tenth},
        {"middle", p.middle},        {"last", p.last},     {"ties", p.ties},
        {"birdies", p.birdies},      {"eagles", p.eagles}, {"bogeys", p.bogeys},
        {"worse", p.worseThanBogey}, {"aces", p.aces},     {"greens", p.greens},
        {"drive", p.drive}};
    std::vector<BalanceValue> values;
    for (const auto& [measure, value] : measures) values.push_back({"event", static_cast<int>(match), measure, value});
    return values;
}

std::vector<BalanceValue> MeasureIndividualTour(int level, int ability, const TournamentStatistics& p) {
    return {{"tour", level, "place" + std::to_string(ability), p.extraGolferPlace},
            {"tour", level, "winner", p.winner}};
}

std::vector<BalanceValue> MeasureCelebrityCup(int ability, const CupStatistics& p) {
    return {{"cup", ability, "won", p.won},
            {"cup", ability, "outFirst", p.outInFirstRound},
            {"cup", ability, "offers", p.offers}};
}

std::vector<BalanceValue> MeasureCareer(const std::vector<SeasonLog>& seasons, const std::string& playerKind) {
    std::vector<BalanceValue> values;
    const auto add = [&](int key, const char* measure, double value) {
        values.push_back({playerKind, key, measure, value});
    };
    const auto firstAge = [&](const auto& holds) {
        const auto season = std::find_if(seasons.begin(), seasons.end(), holds);
        return season == seasons.end() ? kAgeNeverReached : season->age;
    };
    const auto isTop = [](const SeasonLog& s) { return s.tier == ConfMatchEnum::Tier_S; };
    int empty = 0, rounds = 0, aces = 0, met = 0, missed = 0, courses = 0, courseLevels = 0;
    std::set<ConfMatchEnum> known;  // tiers of earlier seasons
    for (const SeasonLog& s : seasons) {
        add(s.age, "ability", s.ability);
        add(s.age, "wins", s.wins);
        add(s.age, "world", s.worldRank > 0 ? s.worldRank : 999);
        add(static_cast<int>(s.tier), "presses", s.presses);
        empty += s.events == 0;
        rounds += s.rounds;
        aces += s.aces;
        met += s.targetResult > 0;
        missed += s.targetResult < 0;
        if (s.targetResult != 0) add(s.targetId, kTargetMetMeasure, s.targetResult > 0 ? 100 : 0);
        if (s.age >= kFullyGrownAge) {
            courses += s.courses;
            courseLevels += s.courseLevels;
        }
        if (s.tier == ConfMatchEnum::CGL || !known.insert(s.tier).second) continue;
        add(static_cast<int>(s.tier), "firstLast", s.regularPlace > s.fieldSize * kLastTwentiethStart ? 100 : 0);
    }
    const CareerSum sum = Sum(seasons);
    add(0, "targets", 100.0 * met / std::max(met + missed, 1));
    if (courses > 0) add(0, "courseLevels", static_cast<double>(courseLevels) / courses);
    add(0, "millions", static_cast<double>(FastLink::RoleData().money) / 1e6);
    add(0, "emptySeasons", empty);
    add(0, "aces", aces > 0 ? rounds / aces : 0);
    add(0, "topTierAge", firstAge(isTop));
    add(0, "firstWinAge", firstAge([&](const SeasonLog& s) { return isTop(s) && s.wins > 0; }));
    add(0, "titles", sum.titles);
    add(0, "majors", sum.majors);
    add(0, "numberOne", sum.seasonsAtTop);
    add(0, "hallOfFame", sum.inHall ? 100 : 0);
    double tours = 0;
    for (const auto& [year, log] : FastLink::RoleData().careerData.matchLogs[ConfMatchEnum::Individual_Tour]) {
        tours += log.GetMatchData(MatchDataId::MATCH_COUNT, 0);
    }
    add(0, "tours", tours);
    add(0, "cups", static_cast<double>(FastLink::RoleData().matchData.celebrityMatch.recordDatas.size()));
    return values;
}

std::vector<BalanceValue> MeasureUnreachableTargets(const std::vector<BalanceValue>& careerValues) {
    struct Years {
        double count = 0, met = 0;
    };
    // Targets with the same conditions are counted together, because a single one comes up too rarely.
    std::map<std::string, std::map<std::string, Years>> players;
    for (const BalanceValue& value : careerValues) {
        const ConfTarget* const row =
            value.measure == kTargetMetMeasure ? ConfTable<ConfTarget>().GetByID(value.key) : nullptr;
        if (!row) continue;
        Years& years = players[value.of][fmt::format("{} {} {}", row->MatchId, row->Targets, row->Schedules)];
        ++years.count;
        years.met += value.value / 100;
    }
    std::vector<BalanceValue> values;
    for (const auto& [who, targets] : players) {
        double all = 0, outOfReach = 0;
        for (const auto& [asked, years] : targets) {
            all += years.count;
            if (100 * years.met < kMinMetPercent * years.count) outOfReach += years.count;
        }
        values.push_back({who, 0, "outOfReach", 100 * outOfReach / all});
    }
    return values;
}

bool PrintAndCheckBalance(const std::vector<BalanceBand>& bands, const std::vector<BalanceValue>& values,
                          const LinePrinter& say) {
    const char* const measures[] = {"ability", "wins", "world"};
    std::string who = "   ", head = "age";
    for (const EnumEntry& kind : EnumList<PlayerKind>()) {
        who += fmt::format("{:>24}", kind.name);
        for (const char* measure : measures) head += fmt::format("{:>8}", measure);
    }
    say(who);
    say(head);
    for (int age = 18; age <= 60; ++age) {
        std::string line = fmt::format("{:>3}", age);
        for (const EnumEntry& kind : EnumList<PlayerKind>()) {
            for (const char* measure : measures) {
                const auto sorted = SortedValues(values, kind.name, age, measure);
                if (!sorted.empty()) line += fmt::format("{:>8.0f}", Quantile(sorted, 0.5));
            }
        }
        if (line.size() > 3) say(line);
    }
    return PrintAndCheckBands(Compare(bands, values), say);
}
