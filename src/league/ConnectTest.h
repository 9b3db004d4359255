// One question to the game server whenever the line may have broken unnoticed: when the device's network has changed,
// and when the player comes back to the game. Without an answer the line counts as dead.
#pragma once

#include "core/ActionEvent.h"
#include "core/Singleton.h"
#include "engine/base/Device.h"

class ConnectTest : public Singleton<ConnectTest> {
public:
    void TestHeartBeatOnce();  // nothing outside the league, and while a login runs

private:
    friend class Singleton<ConnectTest>;
    ConnectTest();
    void Update();
    void RefreshNetState();
    void Ask();
    void End();

    static constexpr float kTick = 5;  // seconds of game time

    Reach netState_ = Device::Info().reach;  // last seen
    float leftTime_ = kTick;
    bool asked_ = false;  // and not yet answered
    Listening listening_;
};
