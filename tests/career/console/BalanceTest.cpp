/*
 * Plays many simulated tournaments and compares their statistics with the bands in
 * content/balance.csv, and also checks that equipment and trainers lower an old golfer's scores.
 * Each test sets up a Career first, because the trials work on the global state that it provides.
 * A TournamentTrial collects statistics over repeated calls of Play, and these go through a
 * Measure function and EvaluateBands to single expectations. The tests that depend on large
 * samples skip themselves when kTournamentCount is 0.
 */
#include "career/console/Balance.h"

#include <gmock/gmock.h>

#include "../sim/Career.h"
#include "career/console/TournamentTrial.h"
#include "career/sim/Abilities.h"
#include "career/sim/Entrants.h"
#include "data/conf/ConfAbilities.h"
#include "data/conf/ConfCalendarEnums.h"
#include "data/conf/ConfItemEnums.h"
#include "facade/Belongings.h"
#include "facade/DayResults.h"
#include "facade/Training.h"

#if defined(__SANITIZE_THREAD__) || defined(__SANITIZE_ADDRESS__)
constexpr int kTournamentCount = 0;  // 0: skipped, because the tests take minutes with a sanitizer and show nothing new
#else
// The band test alone plays 5 x 400 tournaments of the tiers and 5 x 3 x 400 of the individual
// tour, 8000 in total, besides the celebrity cups. A smaller count makes the averages noisier, so
// that results near the edge of a band may fail by chance.
constexpr int kTournamentCount = 400;
#endif

TEST(Balance, TournamentScoresStayWithinTheirBands) {
    if (kTournamentCount == 0) GTEST_SKIP();
    const auto file = Files::Read("content/balance.csv");  // must be read before the career keeps all files in memory
    Career career(5);
    const auto role = career.Summary();
    const std::string before = std::to_string(career.Role().money) + FastLink::Today().ToString();
    const auto bands = ParseBands(*file);
    // `count` is the least number of bands that must apply to the values. Without it, a key that
    // matches no row of the file would give no results and pass unnoticed.
    const auto expectWithinBands = [&](const std::vector<BalanceValue>& values, std::size_t count) {
        const auto results = EvaluateBands(bands, values);
        EXPECT_GE(results.size(), count);
        for (const BandResult& result : results) {
            const BalanceBand& band = *result.band;
            EXPECT_TRUE(result.IsInsideBand()) << band.Of << " " << band.Key << " " << band.Measure << " is "
                                               << result.value << ", wanted " << band.Low << " to " << band.High;
        }
    };
    for (const auto match : {ConfMatchEnum::CGL, ConfMatchEnum::Tier_B, ConfMatchEnum::Tier_A, ConfMatchEnum::Tier_S,
                             ConfMatchEnum::The_Masters}) {
        TournamentTrial trial(match, 1, std::nullopt);
        for (int i = 0; i < kTournamentCount; ++i) trial.Play();
        expectWithinBands(MeasureTournamentBalance(match, trial.Statistics()), 5);
    }
    for (const int ability : {90, 130, 170, 210, 250}) {
        for (const int level : {1, 3, 5}) {
            TournamentTrial tours(ConfMatchEnum::Individual_Tour, level, ability);
            for (int i = 0; i < kTournamentCount; ++i) tours.Play();
            expectWithinBands(MeasureIndividualTourBalance(level, ability, tours.Statistics()), 2);
        }
        // The cup doesn't depend on the level of a tour, so it is measured once for each ability,
        // outside the inner loop.
        expectWithinBands(MeasureCelebrityCupBalance(ability, PlayCelebrityCups(kTournamentCount, ability)), 3);
    }
    // Money and date are joined into one string before and after the trials, to show that neither
    // has changed.
    EXPECT_EQ(std::to_string(career.Role().money) + FastLink::Today().ToString(), before);
    EXPECT_EQ(FastLink::RoleId(), role.roleId) << "the trials don't touch the golfer's career";
}

// Compares the same golfer at 42 with and without good clubs, balls and trainers.
TEST(Balance, EquipmentAndTrainersStillHelpOldGolfers) {
    if (kTournamentCount == 0) GTEST_SKIP();
    double total[2] = {};
    // Both passes start from a new Career with the same seed and the same abilities of 185, so the
    // equipment and the trainer are what sets them apart.
    for (const bool isWellEquipped : {false, true}) {
        Career career(5);
        const WithoutSaves withoutSaves;
        career.Summary().age = 42;
        career.Summary().matchId = ConfMatchEnum::Tier_S;
        for (auto& [id, ability] : career.Role().abilityDic) ability = UserAbility::Create(id, 185);
        if (isWellEquipped) {
            career.Role().money = 10'000'000;
            GameLogic::Train().LearnPersonalSkill(ConfTable<ConfPersonalTrian>().GetByID(204));
            for (auto& [id, club] : career.Account().golfShaft.allShaft) club.starCount2 = 50;
            GameLogic::Ball().AddBall(ConfGolfBallEnum::Sand, 1);
            GameLogic::Ball().ChangeBall(ConfGolfBallEnum::Sand);
        }
        // Lets 52 weeks of training take effect. The day results are reset first, so that
        // CheckTrain finds just the seven days of this week.
        for (int week = 0; week < 52; ++week) {
            FastLink::Result().Reset();
            for (int day = 0; day < 7; ++day) FastLink::Result().AddDay();
            career.Role().today = career.Role().today.AddDays(7);
            GameLogic::Train().CheckTrain();
        }
        PlayerData me = MakePlayer(FastLink::RoleId(), 0, 0);
        // The golfer enters the trial with the average ability left after that year, so it must be
        // taken after the loop.
        TournamentTrial trial(ConfMatchEnum::Tier_S, 1, AvgAbility(me));
        for (int i = 0; i < kTournamentCount; ++i) trial.Play();
        total[isWellEquipped] = trial.Statistics().extraGolferTotal;
    }
    // Fewer strokes are better: the well-equipped golfer's total must be lower by more than 2. The
    // index is the bool itself, false being 0 and true 1.
    EXPECT_LT(total[true], total[false] - 2);
}

// A golfer who is added to a tournament again, as for a play-off, has the same abilities there.
TEST(Balance, ExtraGolferKeepsAbilitiesInPlayOff) {
    Career career(5);
    TournamentTrial trial(ConfMatchEnum::Tier_S, 1, 240);
    // Uses the same role id as the trial's golfer, so MakePlayer has to return the 240 given to
    // the trial and not the abilities of the career.
    PlayerData sameGolfer = MakePlayer(FastLink::RoleId(), 0, 0);
    EXPECT_THAT(Abilities(sameGolfer), testing::Each(240));
}
