#include "career/console/Balance.h"

#include <fmt/format.h>

#include <algorithm>

#include "career/console/EventTrial.h"
#include "career/facade/GameLogic.h"

namespace {
constexpr int kNever = 99;  // an age that no golfer reaches
}  // namespace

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

bool PrintBalance(const std::vector<BalanceBand>& bands, const std::vector<BalanceValue>& values, const SayLine& say) {
    const char* const measures[] = {"ability", "presses", "wins", "winShare", "worldRank"};
    std::string head = "age";
    for (const char* measure : measures) head += fmt::format("{:>20}", measure);
    say(head);
    for (int age = 18; age <= 60; ++age) {
        if (SortedValues(values, "age", age, "ability").empty()) continue;
        std::string line = fmt::format("{:>3}", age);
        for (const char* measure : measures) {
            const auto sorted = SortedValues(values, "age", age, measure);
            line += fmt::format("{:>8.0f}{:>6.0f}{:>6.0f}", ValueAt(sorted, 0.1), ValueAt(sorted, 0.5),
                                ValueAt(sorted, 0.9));
        }
        say(line);
    }
    return PrintBands(Compare(bands, values), say);
}
