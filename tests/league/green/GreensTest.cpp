// Simulated golfers putt on all greens of the year. Each green must have a line into the hole, and on average they may
// be neither too easy nor too hard.
#include <fmt/format.h>
#include <gtest/gtest.h>

#include "data/conf/AutoLoadConf.h"
#include "data/conf/ConfConst.h"
#include "data/conf/ConfPvpEnums.h"
#include "data/conf/ConfigManger.h"
#include "league/ball/CourseMaps.h"
#include "league/green/GreenGolfer.h"

TEST(Greens, EachGreenIsFair) {
    // A pull below this is never tried by the search, nor should the added error go below it, as
    // both calls get the same bound.
    constexpr float kMinPull = 0.32f;     // the weakest pull, as a part of a full one
    constexpr double kAimingSeconds = 4;  // seconds before each stroke
    constexpr int kRounds = 6;
    AutoLoadConf::LoadAll();
    CourseMaps maps;
    RandomSource random(3);
    const int skills[] = {0, 50, 100};
    int strokes[3] = {}, rounds = 0, lateRounds = 0;
    for (const auto& row : ConfTable<ConfPvpGreenCourseMap>().GetList()) {
        GreenChallengeSession session(*maps.GetMapInfo(row.MapId), &row);
        const int putter = static_cast<int>(ConfPvpClubEnum::PUTTER);
        session.ConfigureClub(ConfTable<ConfPvpClub>().GetOrThrow(putter),
                              ConfTable<ConfPvpClubAttribute>().GetOrThrow(putter * 100 + 1),
                              ConfTable<ConfPvpBall>().GetOrThrow(ConfPvpConst::NORMAL_BALL_ID));
        // Each round on this green starts from the same tee, so one search serves the first stroke
        // of all 18 rounds, 6 for each of the 3 skills.
        const GreenPull firstPull = FindBestPull(session, kMinPull);
        EXPECT_LE(std::abs(firstPull.degrees), 12) << row.CourseId;
        EXPECT_TRUE(session.Predict(firstPull.amount, firstPull.degrees).InHole) << row.CourseId << " has no line";
        rounds += kRounds;
        for (std::size_t i = 0; i < std::size(skills); ++i) {
            for (int round = 0; round < kRounds; ++round) {
                // Strokes must be back at 0 here: that selects firstPull below, and the total is
                // read from it after the round.
                session.Reset();
                double time = 0;
                // A golfer who never holes out is stopped by the time limit. As a stroke takes at
                // least 4 seconds, that is after 50 strokes at the latest.
                for (bool isIn = false; !isIn && time < 200;) {
                    const GreenPull best = session.Strokes() ? FindBestPull(session, kMinPull) : firstPull;
                    const GreenPull pull = AddRandomError(best, skills[i], kMinPull, random);
                    // Near the hole the session plays by itself, and the golfer's pull, with its
                    // error, has no effect.
                    const GreenShot shot =
                        session.NearHole() ? session.AutomaticShot() : session.Predict(pull.amount, pull.degrees);
                    time += kAimingSeconds + shot.Duration();
                    isIn = shot.InHole;
                    session.Commit(shot);
                }
                strokes[i] += session.Strokes();
                // Lateness is counted for the weakest golfer alone, so it can be compared with
                // `rounds`, which counts the rounds of one skill.
                lateRounds += i == 0 && time > row.Time;
            }
        }
    }
    // If the table held no greens, this would be 0 / 0, which is NaN, and the comparisons below
    // would fail rather than pass unnoticed.
    const auto mean = [&](int i) { return static_cast<double>(strokes[i]) / rounds; };
    fmt::print("note: greens: {:.2f}, {:.2f} and {:.2f} strokes at a skill of 0, 50 and 100; late {} of {}\n", mean(0),
               mean(1), mean(2), lateRounds, rounds);
    const std::pair<double, double> expectedStrokes[] = {{1.5, 2.5}, {1.3, 2}, {1, 1.4}};
    for (int i = 0; i < 3; ++i) {
        EXPECT_GE(mean(i), expectedStrokes[i].first) << skills[i];
        EXPECT_LE(mean(i), expectedStrokes[i].second) << skills[i];
    }
    EXPECT_LE(lateRounds, 0.02 * rounds);
}
