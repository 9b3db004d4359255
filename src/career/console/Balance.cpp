#include "career/console/Balance.h"

#include <fmt/format.h>

#include <algorithm>
#include <numeric>

#include "career/console/EventTrial.h"
#include "career/facade/GameLogic.h"
#include "core/ColumnList.h"

namespace {
constexpr int kNever = 99;  // an age that no golfer reaches

std::vector<double> Values(const std::vector<BalanceValue>& values, std::string_view of, int key,
                           std::string_view measure) {
    std::vector<double> found;
    for (const BalanceValue& value : values) {
        if (value.of == of && value.key == key && value.measure == measure) found.push_back(value.value);
    }
    std::sort(found.begin(), found.end());
    return found;
}

double At(const std::vector<double>& sorted, double share) {
    return sorted[static_cast<std::size_t>(share * static_cast<double>(sorted.size() - 1) + 0.5)];
}

double Stat(const std::string& stat, const std::vector<double>& sorted) {
    if (stat == "most") return sorted.back();
    if (stat == "mean") return std::accumulate(sorted.begin(), sorted.end(), 0.0) / static_cast<double>(sorted.size());
    return At(sorted, 0.5);
}
}  // namespace

std::vector<BalanceBand> ReadBands(std::string_view csv) { return CSVService::LoadObjects<BalanceBand>(csv); }

std::vector<BalanceValue> Measure(ConfMatchEnum match, const EventPicture& p) {
    const std::pair<const char*, double> measures[] = {
        {"mean", p.meanRound}, {"winner", p.winner},   {"tenth", p.tenth},   {"middle", p.middle}, {"last", p.last},
        {"ties", p.ties},      {"birdies", p.birdies}, {"eagles", p.eagles}, {"bogeys", p.bogeys}, {"worse", p.worse},
        {"aces", p.aces},      {"greens", p.greens},   {"drive", p.drive}};
    std::vector<BalanceValue> values;
    for (const auto& [measure, value] : measures) values.push_back({"event", static_cast<int>(match), measure, value});
    return values;
}

std::vector<BalanceValue> Measure(const std::vector<SeasonLog>& seasons, const std::string& of) {
    std::vector<BalanceValue> values;
    const auto add = [&](const std::string& whose, int key, const char* measure, double value) {
        values.push_back({whose, key, measure, value});
    };
    const auto firstAge = [&](const auto& holds) {
        const auto season = std::find_if(seasons.begin(), seasons.end(), holds);
        return season == seasons.end() ? kNever : season->age;
    };
    const auto worldRank = [](int rank) {
        return [rank](const SeasonLog& s) { return s.bestWorldRank > 0 && s.bestWorldRank <= rank; };
    };
    const SeasonLog& last = seasons.back();
    if (of == "idle") {
        add(of, 0, "lastTier", static_cast<int>(last.tier));
        add(of, 0, "lastPlace", last.field > 0 ? 100.0 * last.regularPlace / last.field : 0);
        add(of, 0, "top50", firstAge(worldRank(50)) == kNever ? 0 : 1);
        return values;
    }
    int empty = 0;
    for (const SeasonLog& s : seasons) {
        add("age", s.age, "ability", s.ability);
        add("age", s.age, "presses", s.presses);
        add("age", s.age, "wins", s.wins);
        add("age", s.age, "winShare", s.events > 0 ? 100.0 * s.wins / s.events : 0);
        add("age", s.age, "worldRank", s.worldRank > 0 ? s.worldRank : 999);
        add(of, static_cast<int>(s.tier), "presses", s.presses);
        empty += s.events == 0;
    }
    add(of, 0, "emptySeasons", empty);
    add(of, 0, "lastCollegeAge", firstAge([](const SeasonLog& s) { return s.tier != ConfMatchEnum::CGL; }) - 1);
    add(of, 0, "topTierAge", firstAge([](const SeasonLog& s) { return s.tier == ConfMatchEnum::Tier_S; }));
    add(of, 0, "top50Age", firstAge(worldRank(50)));
    add(of, 0, "top10Age", firstAge(worldRank(10)));
    add(of, 0, "numberOneAge", firstAge(worldRank(1)));
    add(of, 0, "wasNumberOne", firstAge(worldRank(1)) == kNever ? 0 : 100);
    add(of, 0, "hallOfFame", GameLogic::Honor().HasHonor(static_cast<int>(ConfHonorEnum::HOF_PLAYER)) ? 100 : 0);
    return values;
}

std::vector<BandResult> Compare(const std::vector<BalanceBand>& bands, const std::vector<BalanceValue>& values) {
    std::vector<BandResult> results;
    for (const BalanceBand& band : bands) {
        const auto measured = Values(values, band.Of, band.Key, band.Measure);
        if (!measured.empty()) results.push_back({&band, Stat(band.Stat, measured)});
    }
    return results;
}

bool PrintBalance(const std::vector<BalanceBand>& bands, const std::vector<BalanceValue>& values, const SayLine& say) {
    const char* const measures[] = {"ability", "presses", "wins", "winShare", "worldRank"};
    std::string head = "age";
    for (const char* measure : measures) head += fmt::format("{:>20}", measure);
    say(head);
    for (int age = 18; age <= 60; ++age) {
        if (Values(values, "age", age, "ability").empty()) continue;
        std::string line = fmt::format("{:>3}", age);
        for (const char* measure : measures) {
            const auto sorted = Values(values, "age", age, measure);
            line += fmt::format("{:>8.0f}{:>6.0f}{:>6.0f}", At(sorted, 0.1), At(sorted, 0.5), At(sorted, 0.9));
        }
        say(line);
    }
    bool all = true;
    for (const BandResult& result : Compare(bands, values)) {
        const BalanceBand& band = *result.band;
        say(fmt::format("{:<7}{:>5}  {:<15}{:<7}{:>8.1f}  wanted {} to {}{}", band.Of, band.Key, band.Measure,
                        band.Stat, result.value, band.Low, band.High, result.Holds() ? "" : "  OUTSIDE"));
        all &= result.Holds();
    }
    return all;
}
