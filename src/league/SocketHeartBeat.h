// Asks the game server every few seconds whether it still lives, and sets the league's clock by its answers.
#pragma once

#include "core/Singleton.h"
#include "engine/scene/Tween.h"

class SocketHeartBeat : public Singleton<SocketHeartBeat> {
public:
    static constexpr float kInterval = 15;  // seconds of real time
    static constexpr int kSilentTicks = 4;  // at which the line counts as dead

    void StartHeartBeat();  // counts anew, also when it runs already
    void StopHeartBeat();

private:
    void CheckHeartBeat();

    Sequence heartBeatSeq;
    int heartBeatCount = 0;  // ticks since the last answer
};
