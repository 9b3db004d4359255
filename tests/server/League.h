// A server that runs only when a test lets it, on a clock that only the test moves.
#pragma once

#include <gmock/gmock.h>
#include <sys/resource.h>

#include <csignal>

#include "LogCapture.h"
#include "TempFolder.h"
#include "career/SmallTables.h"
#include "core/Date.h"
#include "data/conf/AutoLoadConf.h"
#include "data/conf/ConfPvpProgress.h"
#include "engine/base/Clock.h"
#include "server/Peer.h"

// While this exists, no file can grow beyond `maxBytes`, as if the disk were full.
class FullDisk {
public:
    explicit FullDisk(rlim_t maxBytes = 0) {
        getrlimit(RLIMIT_FSIZE, &before_);
        std::signal(SIGXFSZ, SIG_IGN);
        const rlimit full{maxBytes, before_.rlim_max};
        setrlimit(RLIMIT_FSIZE, &full);
    }
    ~FullDisk() { setrlimit(RLIMIT_FSIZE, &before_); }
    FullDisk(const FullDisk&) = delete;
    FullDisk& operator=(const FullDisk&) = delete;

private:
    rlimit before_{};
};

class League : public testing::Test {
protected:
    League() {
        AutoLoadConf::LoadAll();
        SetTable<ConfPvpDailyReward>("Id,Reward\n");  // no daily reward, so a new player's gold doesn't change
        Clock::Simulate();
        SetDay(22);
        StartServer();
    }
    ~League() override { Clock::Reset(); }
    void StartServer() {
        server.reset();
        server.emplace(LeagueServer::Options{.folder = folder / "League",
                                             .accountKey = "key",
                                             .receiptKey = receiptKey,
                                             .print = [this](const auto& line) { printed.push_back(line); }});
    }
    // Sets the clock to 0:30 on a day of December 2026. On the 22nd, a Tuesday, all three contests are open.
    static void SetDay(int day) {
        constexpr std::int64_t december = 1'796'083'200, halfHour = 1800;  // seconds since 1970
        Clock::SetUtcTicks((december + (48 * (day - 1) + 1) * halfHour) * TimeSpan::kTicksPerSecond +
                           DateTime::kUnixEpochTicks);
    }
    static void SetClockBack(std::int64_t seconds) {
        Clock::SetUtcTicks(Clock::UtcTicks() - seconds * TimeSpan::kTicksPerSecond);
    }
    void PassTime(double seconds, std::initializer_list<Peer*> peers = {}) {
        for (; seconds > 0; seconds -= 0.5) {
            Clock::BeginFrame(0.5);
            server->Work();
            for (Peer* const peer : peers) peer->Receive();
        }
    }

    LogCapture log;
    TempFolder folder;
    std::string receiptKey = "store's key";
    std::vector<std::string> printed;
    std::optional<LeagueServer> server;
};
