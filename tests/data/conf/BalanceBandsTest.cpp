/*
 * Checks that statistics of measured values are compared with their allowed bands.
 */
#include "data/conf/BalanceBands.h"

#include <gmock/gmock.h>

TEST(Bands, DetectsValuesOutsideTheirBand) {
    const auto bands = ParseBands(
        "Of,Key,Measure,Stat,Low,High\nage,20,wins,median,1,2\nage,20,wins,mean,1,2\nage,20,wins,most,0,5\n"
        "age,21,wins,median,9,9\n");
    // The median 1 lies on the edge of 1..2 and passes; the mean 3 and the maximum 8 fail. Age 21
    // has no values and yields no result.
    const std::vector<BalanceValue> values = {{"age", 20, "wins", 1}, {"age", 20, "wins", 0}, {"age", 20, "wins", 8}};
    std::vector<bool> holds;
    for (const BandResult& result : EvaluateBands(bands, values)) holds.push_back(result.IsInsideBand());
    EXPECT_THAT(holds, testing::ElementsAre(true, false, false));
}
