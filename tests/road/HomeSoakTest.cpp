// Next, again and again, with a player who cannot keep the fingers still: years of a career through the real buttons.
// PRESSES=600 ./test home_soak takes some minutes, and then also looks for what was left behind.
#include <gmock/gmock.h>

#include <array>
#include <cstdlib>
#include <sstream>

#include "road/Program.h"

namespace {
constexpr int kLongRun = 600;  // presses; by the middle of it every screen was open once
constexpr int kLooks = 20;     // at the things alive, before the middle and before the end

// What a restless finger finds on the home, whatever it leads to.
constexpr const char* kEntries[] = {
    "shopButton", "battlePassButton", "tourBtn",       "achvBtn",      "crossStarBtn", "luckyWheelBtn", "golfShaftBtn",
    "settingBtn", "stateItem",        "courseInfoBtn", "windSpeedBtn", "tempBtn",      "cheeringBtn",   "sponsorBtn",
    "adFreeBtn",  "ballEntryBtn",     "arrowBtn",      "addEnergyBtn", "brassieItems", "processButton"};

std::string Soak(int presses) {
    std::ostringstream steps;
    steps << kNewGolfer;
    for (int press = 1; press <= presses; ++press) {
        const auto entry = [&](int shift) { return kEntries[(press + shift) % std::size(kEntries)]; };
        // Half an hour a press: the golfer rests, and the waits between two seasons end.
        steps << "clock +1800\n"
              << "tap MainUI." << entry(0) << "\nreach MainUI.nextBtn\npress MainUI.nextBtn\n"
              << "tap MainUI." << entry(7) << "\ntap MainUI.nextBtn\nwait idle 600\nreach MainUI.nextBtn\n"
              << "tap MainUI." << entry(14) << "\nreach MainUI.nextBtn\n";
        const int left = (press <= presses / 2 ? presses / 2 : presses) - press;
        if (left < kLooks) steps << "run 3\nstats\n";
    }
    steps << "expect log none\ntell \"show\"\n";
    return steps.str();
}

struct Alive {
    int nodes = 0, textures = 0, tweens = 0, steps = 0, listeners = 0;
    bool operator==(const Alive&) const = default;
};

// The most of each over some looks: an event card or a long headline comes and goes.
Alive Most(const std::vector<Alive>& looks) {
    Alive most;
    for (const Alive& look : looks) {
        for (const auto count : {&Alive::nodes, &Alive::textures, &Alive::tweens, &Alive::steps, &Alive::listeners}) {
            most.*count = std::max(most.*count, look.*count);
        }
    }
    return most;
}

TEST(HomeSoak, YearsOfACareerLeaveNothingBehind) {
    const char* const wanted = std::getenv("PRESSES");
    const int presses = wanted ? std::atoi(wanted) : 30;
    const Ended ended = Program().Drive(Soak(presses));
    ASSERT_EQ(ended.code, 0) << ended.text;
    if (presses < kLongRun) return;

    std::vector<Alive> looks;
    std::istringstream lines(ended.text);
    for (std::string line; std::getline(lines, line);) {
        Alive alive;
        if (std::sscanf(line.c_str(), "stats: nodes %d, textures %d, tweens %d, steps %d, listeners %d", &alive.nodes,
                        &alive.textures, &alive.tweens, &alive.steps, &alive.listeners) == 5) {
            looks.push_back(alive);
        }
    }
    ASSERT_EQ(looks.size(), 2u * kLooks);
    const Alive early = Most({looks.begin(), looks.begin() + kLooks}),
                late = Most({looks.begin() + kLooks, looks.end()});
    // A leak grows with every press. One button more since the golfer moved up is none, nor a new sheet of letters.
    constexpr int kSpare = 3;
    EXPECT_EQ(late.nodes, early.nodes);
    EXPECT_LE(late.textures, early.textures + kSpare);
    EXPECT_LE(late.tweens, early.tweens + kSpare);
    EXPECT_LE(late.steps, early.steps + kSpare);
    EXPECT_LE(late.listeners, early.listeners + kSpare);
    EXPECT_THAT(ended.text, testing::Not(testing::HasSubstr(", CGL, "))) << "somebody should have moved up";
}
}  // namespace
