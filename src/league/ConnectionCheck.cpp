#include "league/ConnectionCheck.h"

#include "core/ActionManager.h"
#include "core/AppCallbacks.h"
#include "core/FibraUtil.h"
#include "core/GolfDebug.h"
#include "engine/base/Clock.h"
#include "league/LG.h"

namespace {
bool IsInLeague() { return LG::Login().nowScene() == LGLoginManager::GameScene::League; }
bool CanSendTest() { return IsInLeague() && !LG::Login().isDoingReconnect() && !LG::Login().isDoingLogin(); }
}  // namespace

ConnectionCheck::ConnectionCheck() {
    listening_.Add(ActionManager::Update::OnUpdate, this, &ConnectionCheck::Update);
    // A broken connection ends the test, because the next connection will not reply to it.
    listening_.Add(ActionManager::Socket::OnOccurError, [this](int) {
        if (isWaitingForReply_) End();
    });
    listening_.Add(ActionManager::Common::ApplicationPause, [this](bool paused) {
        // Wait two frames: if the connection was closed during the pause, that error must be handled before the test.
        if (!paused) FibraUtil::RunNextFrame([this] { FibraUtil::RunNextFrame([this] { TestHeartBeatOnce(); }); });
    });
}

void ConnectionCheck::Update() {
    leftTime_ -= Clock::Delta();
    if (leftTime_ > 0) return;
    leftTime_ = kReplyTimeoutSeconds;
    if (isWaitingForReply_) {
        End();
        GolfDebug::LogWarning("经过心跳连接测试，网络确实断开");
        ActionManager::Socket::OnOccurError.Raise(static_cast<int>(SocketError::NoAnswer));
    }
    RefreshNetState();
}

void ConnectionCheck::RefreshNetState() {
    if (!IsInLeague()) return;
    const NetworkReachability before = std::exchange(netState_, Device::Info().reachability);
    if (before != netState_ && before != NetworkReachability::None) TestHeartBeatOnce();
}

void ConnectionCheck::TestHeartBeatOnce() {
    if (!CanSendTest()) return;
    GolfDebug::Log("SocketManager , testConnect");
    FibraUtil::RunNextFrame([this] {
        if (CanSendTest()) Ask();
    });
}

void ConnectionCheck::Ask() {
    leftTime_ = kReplyTimeoutSeconds;
    isWaitingForReply_ = true;
    TheAppCallbacks().OpenNetworkMaskUI(true, kReplyTimeoutSeconds, "");
    LG::Network().SendTest([this] {
        if (isWaitingForReply_) End();
    });
}

void ConnectionCheck::End() {
    isWaitingForReply_ = false;
    TheAppCallbacks().CloseNetworkMaskUI();
    netState_ = Device::Info().reachability;
}
