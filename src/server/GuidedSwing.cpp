#include <algorithm>

#include "server/DuelPlay.h"

using Ground = ConfPvpGroundTypeEnum;

namespace {
constexpr double kMinEasyPuttMeters = 3, kMaxEasyPuttMeters = 8;  // distance to the hole
constexpr double kMaxApproachMeters = 110;  // distance to the hole from which the next stroke reaches the green
}  // namespace

Swing GuidedSwing(const HoleInPlay& hole, const Lie& lie, const Swing& requested) {
    if (requested.club == ConfPvpClubEnum::PUTTER) return requested;
    Stroke stroke(*hole.map);
    const auto keepsPromise = [&](const Swing& swing) {
        const Lie end = stroke.Play(lie, swing, hole.wind, 0).lie;
        const double left = MetersToHole(*hole.map, end);
        if (lie.ground == Ground::TEE_BOX) return end.ground == Ground::FAIRWAY && left < kMaxApproachMeters;
        return end.ground == Ground::GREEN && left >= kMinEasyPuttMeters && left <= kMaxEasyPuttMeters;
    };
    for (int step = 0; step <= 40; ++step) {
        for (int aim = 0; aim <= 12; ++aim) {
            for (const int side : {1, -1}) {
                for (const int way : {1, -1}) {
                    Swing swing = requested;
                    swing.power = std::clamp(requested.power + way * step * 0.02, 0.05, 1.15);
                    swing.bearing += side * aim;
                    if (keepsPromise(swing)) return swing;
                }
            }
        }
    }
    return requested;
}
