#include "career/console/Balance.h"

#include <fmt/format.h>

#include <algorithm>
#include <map>
#include <set>

#include "career/console/EventTrial.h"
#include "data/conf/ConfStory.h"
#include "data/conf/ConfigManger.h"
#include "data/save/FastLink.h"
#include "data/save/Role.h"

namespace {
constexpr int kNever = 99;  // an age that no golfer reaches
constexpr double kLastTwentieth = 0.95;
constexpr int kFullyGrown = 30;         // age; by then a level takes much experience
constexpr double kOutOfReach = 15;      // percent of the years in which a target is met
constexpr const char* kTarget = "met";  // the measure whose key is a ConfTarget id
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

std::vector<BalanceValue> MeasureTour(int level, int ability, const EventPicture& p) {
    return {{"tour", level, "place" + std::to_string(ability), p.place}, {"tour", level, "winner", p.winner}};
}

std::vector<BalanceValue> MeasureCup(int ability, const CupPicture& p) {
    return {
        {"cup", ability, "won", p.won}, {"cup", ability, "outFirst", p.outFirst}, {"cup", ability, "offers", p.offers}};
}

std::vector<BalanceValue> Measure(const std::vector<SeasonLog>& seasons, const std::string& who) {
    std::vector<BalanceValue> values;
    const auto add = [&](int key, const char* measure, double value) { values.push_back({who, key, measure, value}); };
    const auto firstAge = [&](const auto& holds) {
        const auto season = std::find_if(seasons.begin(), seasons.end(), holds);
        return season == seasons.end() ? kNever : season->age;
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
        met += s.target > 0;
        missed += s.target < 0;
        if (s.target != 0) add(s.targetId, kTarget, s.target > 0 ? 100 : 0);
        if (s.age >= kFullyGrown) {
            courses += s.courses;
            courseLevels += s.courseLevels;
        }
        if (s.tier == ConfMatchEnum::CGL || !known.insert(s.tier).second) continue;
        add(static_cast<int>(s.tier), "firstLast", s.regularPlace > s.field * kLastTwentieth ? 100 : 0);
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

std::vector<BalanceValue> MeasureTargets(const std::vector<BalanceValue>& careers) {
    struct Years {
        double count = 0, met = 0;
    };
    // Rows that ask for the same thing in other words are counted together: a single row comes up too rarely.
    std::map<std::string, std::map<std::string, Years>> players;
    for (const BalanceValue& value : careers) {
        const ConfTarget* const row = value.measure == kTarget ? ConfTable<ConfTarget>().GetByID(value.key) : nullptr;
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
            if (100 * years.met < kOutOfReach * years.count) outOfReach += years.count;
        }
        values.push_back({who, 0, "outOfReach", 100 * outOfReach / all});
    }
    return values;
}

bool PrintBalance(const std::vector<BalanceBand>& bands, const std::vector<BalanceValue>& values, const SayLine& say) {
    const char* const measures[] = {"ability", "wins", "world"};
    std::string who = "   ", head = "age";
    for (const EnumEntry& manner : EnumList<PlayerManner>()) {
        who += fmt::format("{:>24}", manner.name);
        for (const char* measure : measures) head += fmt::format("{:>8}", measure);
    }
    say(who);
    say(head);
    for (int age = 18; age <= 60; ++age) {
        std::string line = fmt::format("{:>3}", age);
        for (const EnumEntry& manner : EnumList<PlayerManner>()) {
            for (const char* measure : measures) {
                const auto sorted = SortedValues(values, manner.name, age, measure);
                if (!sorted.empty()) line += fmt::format("{:>8.0f}", ValueAt(sorted, 0.5));
            }
        }
        if (line.size() > 3) say(line);
    }
    return PrintBands(Compare(bands, values), say);
}
