/*
 * Simulates variants of a requested stroke, with growing changes to power and aim, and returns the
 * first whose ball ends well: from the tee, on the fairway within reach of the green; from
 * elsewhere, on the green at an easy putting distance.
 */
#include <algorithm>

#include "data/conf/ConfPvpEnums.h"
#include "server/DuelPlay.h"

using Ground = ConfPvpGroundTypeEnum;

namespace {
constexpr double kMinEasyPuttMeters = 3, kMaxEasyPuttMeters = 8;  // distance to the hole
constexpr double kMaxApproachMeters = 110;  // distance to the hole from which the next stroke reaches the green
}  // namespace

Swing AdjustSwingForGuide(const HoleInPlay& hole, const Lie& lie, const Swing& requested) {
    if (requested.club == ConfPvpClubEnum::PUTTER) return requested;
    Stroke stroke(*hole.map);
    const auto endsAsPromised = [&](const Swing& swing) {
        const Lie end = stroke.Play(lie, swing, hole.wind, 0).lie;
        const double remainingMeters = MetersToHole(*hole.map, end);
        if (lie.ground == Ground::TEE_BOX) return end.ground == Ground::FAIRWAY && remainingMeters < kMaxApproachMeters;
        return end.ground == Ground::GREEN && remainingMeters >= kMinEasyPuttMeters &&
               remainingMeters <= kMaxEasyPuttMeters;
    };
    // Power is the outer loop, so aim turns up to 12 degrees either way before power moves another
    // 0.02.
    for (int step = 0; step <= 40; ++step) {
        for (int aimDegrees = 0; aimDegrees <= 12; ++aimDegrees) {
            for (const int aimDirection : {1, -1}) {
                for (const int powerDirection : {1, -1}) {
                    Swing swing = requested;
                    // From power 1, step 8 would give 1.16 and is cut to 1.15.
                    swing.power = std::clamp(requested.power + powerDirection * step * 0.02, 0.05, 1.15);
                    swing.bearing += aimDirection * aimDegrees;
                    if (endsAsPromised(swing)) return swing;
                }
            }
        }
    }
    // Nothing fitted, so the request goes back untouched, without even the clamp on its power.
    return requested;
}
