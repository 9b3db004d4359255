// A server that tests turn by hand, in a time that only they move.
#pragma once

#include <gmock/gmock.h>

#include "LogLines.h"
#include "TempFolder.h"
#include "career/SmallTables.h"
#include "data/conf/AutoLoadConf.h"
#include "data/conf/ConfPvpProgress.h"
#include "engine/base/Clock.h"
#include "server/Peer.h"

class League : public testing::Test {
protected:
    League() {
        AutoLoadConf::LoadAll();
        SetTable<ConfPvpDailyReward>("Id,Reward\n");  // a new player's gold stays what it is
        Clock::Drive();
        Start();
    }
    ~League() override { Clock::Reset(); }
    void Start() {
        server.reset();
        server.emplace(LeagueServer::Options{.folder = folder / "League",
                                             .accountKey = "key",
                                             .say = [this](const auto& line) { said.push_back(line); }});
    }
    void Pass(double seconds, std::initializer_list<Peer*> peers = {}) {
        for (; seconds > 0; seconds -= 0.5) {
            Clock::NextFrame(0.5);
            server->Work();
            for (Peer* const peer : peers) peer->Hear();
        }
    }

    LogLines log;
    TempFolder folder;
    std::vector<std::string> said;
    std::optional<LeagueServer> server;
};
