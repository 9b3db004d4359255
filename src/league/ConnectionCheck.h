// Tests the connection to the league's server whenever it may have broken unnoticed: after the device has lost or
// switched its network, and when the player returns to the game. Without a reply within kReplyTimeoutSeconds the
// connection counts as broken.
#pragma once

#include "core/ActionEvent.h"
#include "core/Singleton.h"
#include "engine/base/Device.h"

class ConnectionCheck : public Singleton<ConnectionCheck> {
public:
    void TestHeartBeatOnce();  // does nothing outside of the league, or during a login or reconnect
    void EndTest();            // a reply that still arrives has no effect

private:
    friend class Singleton<ConnectionCheck>;
    ConnectionCheck();
    void Update();
    void RefreshNetState();
    void SendTest();

    static constexpr float kReplyTimeoutSeconds = 5;  // game time; also the interval at which the network is checked

    NetworkReachability netState_ = Device::Info().reachability;  // network state at the last check
    // Until the reply is overdue, or until the next check of the network.
    float remainingSeconds_ = kReplyTimeoutSeconds;
    bool isWaitingForReply_ = false;
    ScopedListeners listeners_;
};
