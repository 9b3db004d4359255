// A league with one player, ann, who plays solo games.
#pragma once

#include "server/League.h"

// Holds ann's connection and her latest login reply. Tests move the time, let her send requests
// and then look at the messages she has received, which pile up until ClearMessages() or a new
// login.
class SoloLeague : public League {
protected:
    SoloLeague() {
        ann.emplace(*server, "ann");
        ann->Login();
    }
    void AdvanceToDay(int day) {
        SetDay(day);
        PassTime(1.5, {&*ann});  // so that ann is notified of the new day
    }
    // Replaces the connection, which is necessary after StartServer(), and keeps the reply.
    void LogInAgain() {
        ann.emplace(*server, "ann");
        login = ann->Login().reply;
    }
    // Leaves the messages in place, so a second call returns them again.
    template <class Push>
    std::vector<Push> ReceivedPushes() {
        ann->Receive();
        std::vector<Push> pushes;
        for (const auto* const list : {&ann->pushes, &ann->frames}) {
            for (const SocketData& frame : *list) {
                if (frame.msgId == PushOf<Push>::kId)
                    EXPECT_TRUE(pushes.emplace_back().ParseFromString(frame.pbByteDatas));
            }
        }
        return pushes;
    }
    void ClearMessages() {
        ann->pushes.clear();
        ann->frames.clear();
    }

    int GoodsCount(int id) const { return PlayerRecords::GetGoodsCount(ann->lists, id); }

    std::optional<Peer> ann;
    // Filled by LogInAgain(), not by the first login.
    proto::LoginResp login;
};
