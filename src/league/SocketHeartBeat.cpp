/*
 * A looping tween calls CheckHeartBeat at a fixed interval. Each call counts up, and each reply
 * sets the count back to 0, so the count grows only during silence.
 */
#include "league/SocketHeartBeat.h"

#include <proto/proto_common.pb.h>

#include "core/ActionManager.h"
#include "league/LG.h"

void SocketHeartBeat::StartHeartBeat() {
    if (heartBeatSeq.Alive()) return;
    heartBeatCount = 0;
    heartBeatSeq = Tweens::NewSequence();
    heartBeatSeq.AppendInterval(kIntervalSeconds)
        .AppendCallback([this] { CheckHeartBeat(); })
        .SetLoops(kEndless)
        .SetUnscaledTime();
}

void SocketHeartBeat::StopHeartBeat() {
    heartBeatSeq.Kill();
    heartBeatCount = 0;
}

void SocketHeartBeat::CheckHeartBeat() {
    // Without any reply, the ticks at 15, 30 and 45 seconds send a heartbeat, and the one at 60
    // gives up.
    if (++heartBeatCount < kMaxSilentTicks) {
        LG::Network().SendHeartbeat([this](const proto::HeartbeatResp& reply) {
            heartBeatCount = 0;
            LG::Time().SetServerTime(reply.timestamp());
        });
        return;
    }
    // Stopped before the event is raised, so that a handler can start a new heartbeat.
    StopHeartBeat();
    if (LG::Login().nowScene() == LGLoginManager::GameScene::League) {
        ActionManager::Socket::OnOccurError.Raise(static_cast<int>(SocketError::NoHeartbeat));
    } else {
        LG::Socket().ClearLoginSocket();  // else the next login would use the broken connection
    }
}
