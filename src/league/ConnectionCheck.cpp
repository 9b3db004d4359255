/*
 * Update drives everything with a single countdown, which measures either the wait for a reply or
 * the time to the next look at the network. A test passes from TestHeartBeatOnce to SendTest in
 * the next frame and shows the network mask until EndTest. If the countdown expires first, the
 * failure is reported through the same socket event that this class listens to.
 */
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
    listeners_.Add(ActionManager::Update::OnUpdate, this, &ConnectionCheck::Update);
    // A broken connection ends the test, because the next connection will not reply to it.
    listeners_.Add(ActionManager::Socket::OnOccurError, [this](int) {
        if (isWaitingForReply_) EndTest();
    });
    listeners_.Add(ActionManager::Common::ApplicationPause, [this](bool paused) {
        // Wait two frames: if the connection was closed during the pause, that error must be handled before the test.
        if (!paused) FibraUtil::RunNextFrame([this] { FibraUtil::RunNextFrame([this] { TestHeartBeatOnce(); }); });
    });
}

void ConnectionCheck::Update() {
    remainingSeconds_ -= Clock::DeltaTime();
    if (remainingSeconds_ > 0) return;
    remainingSeconds_ = kReplyTimeoutSeconds;
    if (isWaitingForReply_) {
        // Clears the waiting flag before raising the event, since this class's own listener would
        // otherwise call EndTest again.
        EndTest();
        GolfDebug::LogWarning("经过心跳连接测试，网络确实断开");
        ActionManager::Socket::OnOccurError.Raise(static_cast<int>(SocketError::NoReply));
    }
    RefreshNetState();
}

void ConnectionCheck::RefreshNetState() {
    if (!IsInLeague()) return;
    // The new state is stored even if no test follows, so each change is noticed once. A change
    // from None to a network only updates the state.
    const NetworkReachability previousState = std::exchange(netState_, Device::Info().reachability);
    if (previousState != netState_ && previousState != NetworkReachability::None) TestHeartBeatOnce();
}

void ConnectionCheck::TestHeartBeatOnce() {
    if (!CanSendTest()) return;
    GolfDebug::Log("SocketManager , testConnect");
    FibraUtil::RunNextFrame([this] {
        // The conditions can change within the frame of delay, so they are checked a second time.
        if (CanSendTest()) SendTest();
    });
}

void ConnectionCheck::SendTest() {
    // Restarts the countdown: with 1 second left until the next check, the reply would otherwise
    // be overdue after 1 second instead of 5.
    remainingSeconds_ = kReplyTimeoutSeconds;
    isWaitingForReply_ = true;
    TheAppCallbacks().OpenNetworkMaskUI(true, kReplyTimeoutSeconds, "");
    LG::Network().SendTest([this] {
        if (isWaitingForReply_) EndTest();
    });
}

// Also cancels the timeout: with the flag cleared, the expiring countdown only checks the network
// and raises no error. Storing the current state keeps a change made during the test from starting
// another one.
void ConnectionCheck::EndTest() {
    isWaitingForReply_ = false;
    TheAppCallbacks().CloseNetworkMaskUI();
    netState_ = Device::Info().reachability;
}
