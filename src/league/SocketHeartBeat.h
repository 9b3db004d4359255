// Sends regular heartbeats to the league's server, sets the league's clock by the replies, and notices when none come.
#pragma once

#include "core/Singleton.h"
#include "engine/scene/Tween.h"

class SocketHeartBeat : public Singleton<SocketHeartBeat> {
public:
    static constexpr float kIntervalSeconds = 15;  // real time
    static constexpr int kMaxSilentTicks = 4;      // ticks without a reply after which the connection counts as broken

    void StartHeartBeat();  // has no effect if already running
    void StopHeartBeat();

private:
    void CheckHeartBeat();

    Sequence heartBeatSeq;
    int heartBeatCount = 0;  // ticks since the last reply
};
