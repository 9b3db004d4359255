// Rewards for watching a video.
//     AdManager::ShowRewardAd(VideoId::RECOVER_ENERGY, [] { ... });
#pragma once

#include <functional>

#include "engine/base/NamedEnum.h"

// Where a video is offered. Names go into records: never change one.
NAMED_ENUM(VideoId, Unknow = 0, CREATE_ROLE_SLOT, TRAIN_SPECIAL, RECOVER_STATUS, RECOVER_ENERGY, TRAIN_DOUBLE, MATCH_CD,
           OPEN_SHOP_FREE_BALL_BOX, TOUR_GET_FREE_TICKET, UNLOCK_TALENT, FREE_LUCKY_WHEEL);

struct AdManager {
    static void InitAd();
    // The reward comes at once for an account without ads, else after the video: seconds later, wherever the player has
    // gone meanwhile; what only a golfer has use for comes to nobody when another one plays by then. A second request
    // within three seconds is dropped; a later one ends the one before.
    static void ShowRewardAd(VideoId videoId, std::function<void()> rewardCallback);
    static void ShowAdInspector();  // for developers: the service's own look at itself
};
