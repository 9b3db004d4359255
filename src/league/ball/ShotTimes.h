// Which clips and sounds show a stroke, depending on the grounds where it starts and ends, and how long they take. The
// screen plays them, and the server counts with the same times: the opponent usually sees a stroke when it is over,
// and the time for the next one starts then.
#pragma once

#include "core/SoundId.h"
#include "data/conf/ConfEnums.h"

namespace ShotTimes {
struct TeeOff {
    const char* clip;
    double seconds;  // until the ball flies off
    const char* sound;
    double soundAt;  // when the club hits the ball
};
struct Landing {
    const char* clip;
    double seconds;
    const char* sound;
    double soundAt = 0.25;  // when the ball touches down
};

constexpr double kFlight = 0.8;                        // seconds, like all below: the ball shrinks into the sky
constexpr double kBeforeLanding = 1;                   // pause after a flight
constexpr double kRoll = 1, kRollEnd = 0.5;            // a putt rolls; pause after it
constexpr double kRollFades = 0.2, kScoreShown = 1.2;  // only when it drops: the ball fades, the score is shown

// On the green, a swing is shown only for putts that are too fast. The others are seen rolling.
constexpr TeeOff TeeOffFrom(ConfPvpGroundTypeEnum start) {
    switch (start) {
        case ConfPvpGroundTypeEnum::TEE_BOX: return {"Kaiqiui_1", 0.3, SoundId::LG_SHOOT_W1, 0};
        case ConfPvpGroundTypeEnum::LONG_GRASS: return {"Kaiqiu_caodi", 1.8, SoundId::LG_SHOOT_IRON, 1.5};
        case ConfPvpGroundTypeEnum::FAIRWAY: return {"Kaiqiu_qiudao", 2.0, SoundId::LG_SHOOT_IRON, 1.5};
        case ConfPvpGroundTypeEnum::GREEN: return {"Kaiqiu_guoling", 3.2, SoundId::LG_SHOOT_PUTTER, 1.8};
        case ConfPvpGroundTypeEnum::SAND: return {"Kaiqiu_shakeng", 2.0, SoundId::LG_SHOOT_SAND, 1.0};
        default: return {"Kaiqiu_caodi", 1.8, "", 0};
    }
}

constexpr Landing LandingOn(ConfPvpGroundTypeEnum start, ConfPvpGroundTypeEnum end, bool tooFast) {
    Landing landing{"Luodi_caodi", 1.8, ""};
    switch (end) {
        case ConfPvpGroundTypeEnum::LONG_GRASS: landing.sound = SoundId::LG_LAND_GRASS; break;
        case ConfPvpGroundTypeEnum::FAIRWAY: landing = {"Luodi_qiudao2", 2.8, SoundId::LG_LAND_FAIRWAY}; break;
        case ConfPvpGroundTypeEnum::GREEN: landing = {"Luodi_guoling", 2.8, SoundId::LG_LAND_GREEN}; break;
        case ConfPvpGroundTypeEnum::SAND: landing = {"Luodi_shakeng", 1.8, SoundId::LG_LAND_SAND}; break;
        case ConfPvpGroundTypeEnum::WATER: landing = {"Luodi_shuikeng", 1.8, SoundId::LG_LAND_WATER}; break;
        case ConfPvpGroundTypeEnum::HOLE: landing = {"Luodi_jindong", 3.8, SoundId::LG_LAND_HOLE, 0.75}; break;
        case ConfPvpGroundTypeEnum::OUT_OF_BOUNDS: landing = {"Luodi_jiewai", 1.2, SoundId::LG_CROWD_SIGH}; break;
        default: break;
    }
    const bool putt = start == ConfPvpGroundTypeEnum::GREEN && end == ConfPvpGroundTypeEnum::GREEN;
    if (tooFast) return {"Luodi_jindong_tuigan1", 2.8, landing.sound};
    if (putt) return {"Luodi_jindong_tuigan2", 2.8, landing.sound};
    return landing;
}

// The time from the release to the next turn. A stroke that the server makes for a player is shown as if it came from
// the tee.
constexpr double Seconds(ConfPvpGroundTypeEnum start, ConfPvpGroundTypeEnum end, bool tooFast = false) {
    const double landing = LandingOn(start, end, tooFast).seconds;
    if (start != ConfPvpGroundTypeEnum::GREEN) {
        return TeeOffFrom(start).seconds + kFlight + kBeforeLanding + landing;
    }
    if (tooFast) return TeeOffFrom(start).seconds + landing;
    return kRoll + (end == ConfPvpGroundTypeEnum::HOLE ? kRollFades + kScoreShown : 0) + kRollEnd + landing;
}
}  // namespace ShotTimes
