// Rewards for watching a video.
//     AdManager::ShowRewardAd(VideoId::RECOVER_ENERGY, [] { ... });
#pragma once

#include <functional>

#include "engine/base/NamedEnum.h"

// Where in the game a video is offered. Logs and reports contain the names: never change one.
NAMED_ENUM(VideoId, Unknow = 0, CREATE_ROLE_SLOT, TRAIN_SPECIAL, RECOVER_STATUS, RECOVER_ENERGY, TRAIN_DOUBLE, MATCH_CD,
           OPEN_SHOP_FREE_BALL_BOX, TOUR_GET_FREE_TICKET, UNLOCK_TALENT, FREE_LUCKY_WHEEL);

struct AdManager {
    static void InitAd();
    // Calls `rewardCallback` after the video, or without one if the account is free of ads or the web backend has
    // switched videos off. When the video ends, the player may be on another screen. If they have switched to another
    // golfer, only a slot for golfers, the shop's free bag of balls and rewards of the battle pass are still granted. A
    // second request within three seconds is dropped; a later one replaces the first.
    static void ShowRewardAd(VideoId videoId, std::function<void()> rewardCallback);
    static void ShowAdInspector();  // opens the video service's debug view, for developers
};
