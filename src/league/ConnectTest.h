// Tests the connection to the league's server whenever it may have broken unnoticed: after the device has lost or
// switched its network, and when the player returns to the game. Without a reply within kTick the connection counts as
// broken.
#pragma once

#include "core/ActionEvent.h"
#include "core/Singleton.h"
#include "engine/base/Device.h"

class ConnectTest : public Singleton<ConnectTest> {
public:
    void TestHeartBeatOnce();  // does nothing outside of the league, or during a login or reconnect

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
    bool asked_ = false;  // a test is waiting for its reply
    Listening listening_;
};
