#include "career/console/Balance.h"

#include <gmock/gmock.h>

#include "../sim/Career.h"
#include "career/console/EventTrial.h"
#include "career/sim/Abilities.h"
#include "career/sim/Entrants.h"

#if defined(__SANITIZE_THREAD__) || defined(__SANITIZE_ADDRESS__)
constexpr int kEvents = 0;  // takes minutes there, and shows nothing new
#else
constexpr int kEvents = 400;
#endif

TEST(Golf, LooksLikeGolf) {
    if (kEvents == 0) GTEST_SKIP();
    const auto file = Files::Read("content/balance.csv");  // before the golfer's files lie in memory
    Career career(5);
    const auto role = career.Summary();
    const std::string before = std::to_string(career.Role().money) + FastLink::Today().ToString();
    const auto bands = ReadBands(*file);
    for (const auto match : {ConfMatchEnum::CGL, ConfMatchEnum::Tier_B, ConfMatchEnum::Tier_A, ConfMatchEnum::Tier_S,
                             ConfMatchEnum::The_Masters}) {
        EventTrial trial(match, 1, std::nullopt);
        for (int i = 0; i < kEvents; ++i) trial.Play();
        const auto results = Compare(bands, Measure(match, trial.Picture()));
        EXPECT_GE(results.size(), 5u);
        for (const BandResult& result : results) {
            const BalanceBand& band = *result.band;
            EXPECT_TRUE(result.Holds()) << band.Key << " " << band.Measure << " is " << result.value << ", wanted "
                                        << band.Low << " to " << band.High;
        }
    }
    EXPECT_EQ(std::to_string(career.Role().money) + FastLink::Today().ToString(), before);
    EXPECT_EQ(FastLink::RoleId(), role.roleId) << "the golfer's own career goes on";
}

// What is asked of a golfer who is made anew, as for a play-off.
TEST(Golf, AnAddedGolferKeepsTheAbilityInAPlayOff) {
    Career career(5);
    EventTrial trial(ConfMatchEnum::Tier_S, 1, 240);
    PlayerData again = MakePlayer(FastLink::RoleId(), 0, 0);
    EXPECT_THAT(Abilities(again), testing::Each(240));
}
