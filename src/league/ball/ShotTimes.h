// The clips and sounds of a stroke, and their durations. They depend on the grounds where the stroke starts and ends.
// The server calculates with the same times as the screen: the opponent usually sees a stroke only when it is over, and
// the time for the next stroke begins then.
#pragma once

#include "core/SoundId.h"
#include "data/conf/ConfPvpEnums.h"

namespace ShotTimes {
struct SwingAnimation {
    const char* clip;
    double seconds;  // until the ball flies off
    const char* soundId;
    double soundAt;  // seconds from the start of the clip until the club hits the ball
};
constexpr double kFallSeconds = 0.25;  // from the start of each landing's clip until the ball touches the ground
struct LandingAnimation {
    const char* clip;
    double seconds;
    const char* soundId;
    double soundAt = kFallSeconds;  // seconds from the start of the clip
};

constexpr double kFlightSeconds = 0.8;                            // until the ball has disappeared in the sky
constexpr double kPauseBeforeLandingSeconds = 1;                  // until the ball touches the ground
constexpr double kRollSeconds = 1, kPauseAfterRollSeconds = 0.5;  // duration of a putt's roll, and the pause after it
// Only for putts that drop: the ball fades, then the score is shown.
constexpr double kBallFadeSeconds = 0.2, kScoreShownSeconds = 1.2;

// The swing from this ground. On the green, the screen shows the rolling ball instead, unless the putt is too fast.
constexpr SwingAnimation SwingAnimationFrom(ConfPvpGroundTypeEnum start) {
    switch (start) {
        case ConfPvpGroundTypeEnum::TEE_BOX: return {"Kaiqiui_1", 0.3, SoundId::LG_SHOOT_W1, 0};
        case ConfPvpGroundTypeEnum::LONG_GRASS: return {"Kaiqiu_caodi", 1.8, SoundId::LG_SHOOT_IRON, 1.5};
        case ConfPvpGroundTypeEnum::FAIRWAY: return {"Kaiqiu_qiudao", 2.0, SoundId::LG_SHOOT_IRON, 1.5};
        case ConfPvpGroundTypeEnum::GREEN: return {"Kaiqiu_guoling", 3.2, SoundId::LG_SHOOT_PUTTER, 1.8};
        case ConfPvpGroundTypeEnum::SAND: return {"Kaiqiu_shakeng", 2.0, SoundId::LG_SHOOT_SAND, 1.0};
        default: return {"Kaiqiu_caodi", 1.8, "", 0};
    }
}

constexpr LandingAnimation LandingAnimationOn(ConfPvpGroundTypeEnum start, ConfPvpGroundTypeEnum end,
                                              bool isPuttTooFast) {
    LandingAnimation landing{"Luodi_caodi", 1.8, ""};
    switch (end) {
        case ConfPvpGroundTypeEnum::TEE_BOX:
        case ConfPvpGroundTypeEnum::LONG_GRASS: landing.soundId = SoundId::LG_LAND_GRASS; break;
        case ConfPvpGroundTypeEnum::FAIRWAY: landing = {"Luodi_qiudao2", 2.8, SoundId::LG_LAND_FAIRWAY}; break;
        case ConfPvpGroundTypeEnum::GREEN: landing = {"Luodi_guoling", 2.8, SoundId::LG_LAND_GREEN}; break;
        case ConfPvpGroundTypeEnum::SAND: landing = {"Luodi_shakeng", 1.8, SoundId::LG_LAND_SAND}; break;
        case ConfPvpGroundTypeEnum::WATER: landing = {"Luodi_shuikeng", 1.8, SoundId::LG_LAND_WATER}; break;
        case ConfPvpGroundTypeEnum::HOLE: landing = {"Luodi_jindong", 3.8, SoundId::LG_LAND_HOLE, 0.75}; break;
        case ConfPvpGroundTypeEnum::OUT_OF_BOUNDS: landing = {"Luodi_jiewai", 1.2, SoundId::LG_CROWD_SIGH}; break;
        default: break;
    }
    const bool isPutt = start == ConfPvpGroundTypeEnum::GREEN && end == ConfPvpGroundTypeEnum::GREEN;
    if (isPuttTooFast) return {"Luodi_jindong_tuigan1", 2.8, landing.soundId};
    if (isPutt) return {"Luodi_jindong_tuigan2", 2.8, landing.soundId};
    return landing;
}

// The time from the release to the next turn. For a stroke that the server makes for a player, `start` is TEE_BOX,
// because clients show such a stroke like one from the tee.
constexpr double SecondsToNextStroke(ConfPvpGroundTypeEnum start, ConfPvpGroundTypeEnum end,
                                     bool isPuttTooFast = false) {
    const double landing = LandingAnimationOn(start, end, isPuttTooFast).seconds;
    if (start != ConfPvpGroundTypeEnum::GREEN) {
        return SwingAnimationFrom(start).seconds + kFlightSeconds + kPauseBeforeLandingSeconds + landing;
    }
    if (isPuttTooFast) return SwingAnimationFrom(start).seconds + landing;
    return kRollSeconds + (end == ConfPvpGroundTypeEnum::HOLE ? kBallFadeSeconds + kScoreShownSeconds : 0) +
           kPauseAfterRollSeconds + landing;
}
}  // namespace ShotTimes
