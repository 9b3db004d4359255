/*
 * Runs on one countdown with two uses: when it expires, a test still waiting has failed, and the
 * network state is compared with the last one seen. TestHeartBeatOnce leads to Ask one frame
 * later, and a reply, a socket error or the timeout leads to End.
 */
#include "league/ConnectTest.h"

#include "core/ActionManager.h"
#include "core/FibraUtil.h"
#include "core/GolfDebug.h"
#include "core/Ports.h"
#include "engine/base/Clock.h"
#include "league/LG.h"

namespace {
bool InLeague() { return LG::Login().nowScene() == LGLoginManager::GameScene::League; }
bool MayAsk() { return InLeague() && !LG::Login().isDoingReconnect() && !LG::Login().isDoingLogin(); }
}  // namespace

ConnectTest::ConnectTest() {
    listening_.Add(ActionManager::Update::OnUpdate, this, &ConnectTest::Update);
    // The next connection will not reply to a test that was sent on this one.
    listening_.Add(ActionManager::Socket::OnOccurError, [this](int) {
        if (asked_) End();
    });
    listening_.Add(ActionManager::Common::ApplicationPause, [this](bool paused) {
        // Two frames later: if the connection was closed meanwhile, that error comes first.
        if (!paused) FibraUtil::RunNextFrame([this] { FibraUtil::RunNextFrame([this] { TestHeartBeatOnce(); }); });
    });
}

void ConnectTest::Update() {
    leftTime_ -= Clock::Delta();
    if (leftTime_ > 0) return;
    leftTime_ = kTick;
    if (asked_) {
        // Must come before the event: the listener for OnOccurError would otherwise find asked_
        // set and end the test a second time.
        End();
        GolfDebug::LogWarning("经过心跳连接测试，网络确实断开");
        ActionManager::Socket::OnOccurError.Raise(static_cast<int>(SocketError::NoAnswer));
    }
    RefreshNetState();
}

void ConnectTest::RefreshNetState() {
    if (!InLeague()) return;
    const Reach before = std::exchange(netState_, Device::Info().reach);
    // Losing or switching the network starts a test; getting one back after None doesn't.
    if (before != netState_ && before != Reach::None) TestHeartBeatOnce();
}

void ConnectTest::TestHeartBeatOnce() {
    if (!MayAsk()) return;
    GolfDebug::Log("SocketManager , testConnect");
    FibraUtil::RunNextFrame([this] {
        // Asks again because a login or reconnect may have begun during the frame in between.
        if (MayAsk()) Ask();
    });
}

void ConnectTest::Ask() {
    // Gives the reply the full kTick, however little was left until the next network check.
    leftTime_ = kTick;
    asked_ = true;
    ThePorts().OpenNetworkMaskUI(true, kTick, "");
    LG::Network().SendTest([this] {
        if (asked_) End();
    });
}

void ConnectTest::End() {
    asked_ = false;
    ThePorts().CloseNetworkMaskUI();
    // Takes over a change that happened during the test, so that the next check doesn't test again
    // because of it.
    netState_ = Device::Info().reach;
}
