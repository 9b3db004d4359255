// Once the player has entered the career, checks every few seconds whether the device has a network. After two failures
// in a row it sends them back to the loading screen.
#pragma once

#include "core/Singleton.h"
#include "engine/scene/Tween.h"

class NetworkManager : public Singleton<NetworkManager> {
public:
    void StartNetworkHeart();
    void StopNetworkHeart();

private:
    void CheckNetwork();
    void KickPlayer();

    float networkHeartDeltaTime = 5;  // seconds of game time between two checks
    int kickTimesMax = 2;
    bool isStartNetworkHeart = false;
    Sequence heartSequence;
    int kickTimesNow = 0;
};
