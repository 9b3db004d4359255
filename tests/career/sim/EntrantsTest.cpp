/*
 * Checks three small rules about entrants: how a result changes a winning or losing streak, how
 * many holes of a tour round can be seen before it finishes, and which college year belongs to an
 * age.
 */
#include "career/sim/Entrants.h"

#include <gmock/gmock.h>

#include "Career.h"

TEST(Entrants, StreakGrowsOrRestartsWithEachResult) {
    struct Case {
        int streak, result, expected;
    };
    for (const auto& [streak, result, expected] :
         {Case{3, -1, -1}, {-2, -1, -3}, {0, -1, -1}, {-2, 1, 1}, {0, 1, 1}, {4, 1, 5}, {4, 0, 0}, {-4, 0, 0}}) {
        int current = streak;
        ChangeWinStreak(current, result);
        EXPECT_EQ(current, expected) << streak << " then " << result;
    }
}

TEST(Entrants, TourRoundAppearsHoleByHole) {
    PlayerData player;
    player.holeStrokes.assign(18, 0);
    const Date end(DateTime(2025, 3, 15, 12));
    player.finishDate = end;
    const auto visibleHoles = [&](int remainingSeconds) {
        return GetIndividualTourHoles(player, end.AddSeconds(-remainingSeconds)).size();
    };
    EXPECT_EQ(visibleHoles(20'000), 0u);
    EXPECT_EQ(visibleHoles(18'000), 0u);
    // One hole appears per 1000 seconds. The count is 18 less the full thousands that remain, so
    // 17,999 gives 18 - 17 = 1.
    EXPECT_EQ(visibleHoles(17'999), 1u);
    EXPECT_EQ(visibleHoles(9000), 9u);
    EXPECT_EQ(visibleHoles(1), 18u);
    EXPECT_EQ(visibleHoles(-5), 18u);
}

TEST(Entrants, AgeGivesTheCollegeYear) {
    i18nManager::LoadTxtByLanguage();
    LogCapture log;
    EXPECT_EQ(AgeToTh(17), "First year");
    // An age of 17 still gives the first year but is logged once, while 25 gives the last year
    // without a log line.
    EXPECT_EQ(log.TakeLines().size(), 1u);
    EXPECT_EQ(AgeToTh(19), "Second year");
    EXPECT_EQ(AgeToTh(25), "Fourth year");
    EXPECT_TRUE(log.TakeLines().empty());
}
