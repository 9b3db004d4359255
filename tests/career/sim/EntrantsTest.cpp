#include "career/sim/Entrants.h"

#include <gmock/gmock.h>

#include "Career.h"

TEST(Entrants, CountTheirStreaks) {
    struct Case {
        int streak, result, after;
    };
    for (const auto& [streak, result, after] :
         {Case{3, -1, -1}, {-2, -1, -3}, {0, -1, -1}, {-2, 1, 1}, {0, 1, 1}, {4, 1, 5}, {4, 0, 0}, {-4, 0, 0}}) {
        int now = streak;
        ChangeWinStreak(now, result);
        EXPECT_EQ(now, after) << streak << " then " << result;
    }
}

TEST(Entrants, RevealATourRoundHoleByHole) {
    PlayerData player;
    player.holeStrokes.assign(18, 0);
    const Date end(DateTime(2025, 3, 15, 12));
    player.finishDate = end;
    const auto shown = [&](int secondsLeft) {
        return GetIndividualTourHoles(player, end.AddSeconds(-secondsLeft)).size();
    };
    EXPECT_EQ(shown(20'000), 0u);
    EXPECT_EQ(shown(18'000), 0u);
    EXPECT_EQ(shown(17'999), 1u);
    EXPECT_EQ(shown(9000), 9u);
    EXPECT_EQ(shown(1), 18u);
    EXPECT_EQ(shown(-5), 18u);
}

TEST(Entrants, AreCalledByTheirCollegeYear) {
    i18nManager::LoadTxtByLanguage();
    LogLines log;
    EXPECT_EQ(AgeToTh(17), "First year");
    EXPECT_EQ(log.Take().size(), 1u);
    EXPECT_EQ(AgeToTh(19), "Second year");
    EXPECT_EQ(AgeToTh(25), "Fourth year");
    EXPECT_TRUE(log.Take().empty());
}
