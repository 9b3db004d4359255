// The clubs and balls of the league.
#include "World.h"
#include "data/conf/ConfPvpEnums.h"
#include "data/conf/ConfPvpItems.h"

namespace {
// The highest star that gets a row. It also sets the slope of each range, as At() spreads the rise
// over kMaxStars - 1 steps. It has to stay below 100, or the ids built from club and star could
// collide.
constexpr int kMaxStars = 10;

// Values at the first star and at the last. Between them they rise evenly.
struct Range {
    double first, last;
    // Star 4 of the range {143, 174} gives 143 + 31 * 3 / 9 = 153.33. The product is a double
    // before it is divided, so no fraction is lost. Star 0 would land below `first`, so callers
    // pass at least 1.
    double At(int star) const { return first + (last - first) * (star - 1) / (kMaxStars - 1); }
    // The cast cuts off decimals, so adding 0.5 rounds to the nearest number: 153.33 becomes 153.
    // This works only for values that are not negative.
    int RoundedAt(int star) const { return static_cast<int>(At(star) + 0.5); }
};
constexpr Range kAccuracy = {50, 90}, kSpin = {20, 100}, kGaugeTime = {0, 120}, kGuideLine = {30, 75};

struct Club {
    ConfPvpClubEnum id;
    int headDeg, backSpin;
    float offCenterDeg;
    Range strength;
};
const Club kClubs[] = {{ConfPvpClubEnum::W1, 13, 2400, 4, {143, 174}},    // 255 to 299 yards
                       {ConfPvpClubEnum::W3, 15, 2800, 4, {130, 156}},    // 235 to 274
                       {ConfPvpClubEnum::I3, 17, 3200, 3.5, {121, 140}},  // 221 to 249
                       {ConfPvpClubEnum::I5, 18, 3400, 3, {115, 132}},    // 210 to 236
                       {ConfPvpClubEnum::I6, 20, 3500, 3, {104, 119}},    // 192 to 216
                       {ConfPvpClubEnum::I7, 23, 3500, 3, {95, 110}},     // 177 to 201
                       {ConfPvpClubEnum::I8, 25, 3500, 2.5, {87, 101}},   // 163 to 185
                       {ConfPvpClubEnum::I9, 28, 3500, 2.5, {79, 91}},    // 147 to 167
                       {ConfPvpClubEnum::PW, 32, 3500, 2, {72, 84}},      // 133 to 151
                       {ConfPvpClubEnum::SW, 40, 3500, 2, {59, 68}},      // 103 to 115
                       {ConfPvpClubEnum::PUTTER, 0, 0, 1.5, {20, 30}}};

struct Ball {
    ConfPvpBallEnum id;
    int strength, accuracy, spin, windResist;
};
const Ball kBalls[] = {{ConfPvpBallEnum::Normal, 100, 50, 0, 0},
                       {ConfPvpBallEnum::DurableTour, 115, 50, 0, 20},   // 6 yards more with the driver
                       {ConfPvpBallEnum::SpinMaster, 100, 50, 300, 0}};  // stops 1 to 2 yards sooner
}  // namespace

void MakeLeagueEquipment(World& world) {
    for (const Club& club : kClubs) {
        const int id = static_cast<int>(club.id);
        // Only the three columns below are set; an existing row keeps its others. If the row is
        // missing, that is reported and an empty one is filled instead.
        auto& row = world.GetOrReport<ConfPvpClub>(id);
        row.HeadDeg = club.headDeg;
        row.BackSpin = club.backSpin;
        row.OffCenterDeg = club.offCenterDeg;
        for (int star = 0; star <= kMaxStars; ++star) {  // without a star, a club has the values of the first star
            const int effectiveStar = std::max(star, 1);
            // Club 3 with star 7 would get the id 307. The reference holds only until the next Add
            // to this table, so each round fetches its own.
            auto& attribute = world.Add<ConfPvpClubAttribute>(id * 100 + star);
            attribute.ClubId = id;
            attribute.Star = star;
            attribute.Strength = club.strength.RoundedAt(effectiveStar);
            // Stored as a fraction in whole hundredths: star 5 gives 67.78, which is rounded to 68
            // and becomes 0.68.
            attribute.Accuracy = static_cast<float>(kAccuracy.RoundedAt(effectiveStar)) / 100;
            attribute.Spin = kSpin.RoundedAt(effectiveStar);
            attribute.ClubControlMoveTimeDelta = kGaugeTime.RoundedAt(effectiveStar);
            if (club.id == ConfPvpClubEnum::PUTTER) attribute.GuideLinePercent = kGuideLine.RoundedAt(effectiveStar);
        }
    }
    for (const Ball& ball : kBalls) {
        auto& row = world.GetOrReport<ConfPvpBall>(ball.id);
        row.Strength = ball.strength;
        row.Accuracy = ball.accuracy;
        row.Spin = ball.spin;
        row.WindResist = ball.windResist;
    }
}
