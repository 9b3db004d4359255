#include <algorithm>

#include "server/DuelPlay.h"

using Ground = ConfPvpGroundTypeEnum;

namespace {
constexpr double kNearest = 3, kFarthest = 8;  // metres from the hole, for an easy putt
constexpr double kLastApproach = 110;          // metres from which the next stroke reaches the green
}  // namespace

Swing GuidedSwing(const HoleInPlay& hole, const Lie& lie, const Swing& wanted) {
    if (wanted.club == ConfPvpClubEnum::PUTTER) return wanted;
    Stroke stroke(*hole.map);
    const auto keepsPromise = [&](const Swing& swing) {
        const Lie end = stroke.Play(lie, swing, hole.wind, 0).lie;
        const double left = MetersToHole(*hole.map, end);
        if (lie.ground == Ground::TEE_BOX) return end.ground == Ground::FAIRWAY && left < kLastApproach;
        return end.ground == Ground::GREEN && left >= kNearest && left <= kFarthest;
    };
    for (int step = 0; step <= 40; ++step) {
        for (int aim = 0; aim <= 12; ++aim) {
            for (const int side : {1, -1}) {
                for (const int way : {1, -1}) {
                    Swing swing = wanted;
                    swing.power = std::clamp(wanted.power + way * step * 0.02, 0.05, 1.15);
                    swing.bearing += side * aim;
                    if (keepsPromise(swing)) return swing;
                }
            }
        }
    }
    return wanted;
}
