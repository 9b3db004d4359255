// Kills a server again and again while its players keep changing things. KILLS=5000 ./test league_kill runs longer.
#include <gtest/gtest.h>
#include <signal.h>
#include <sys/mman.h>
#include <sys/wait.h>
#include <unistd.h>

#include <atomic>
#include <random>
#include <thread>

#include "LogCapture.h"
#include "TempFolder.h"
#include "data/conf/AutoLoadConf.h"
#include "server/Peer.h"

namespace {
// Runs in the forked child and never returns, so the child can't fall through into the parent's
// test code. The port is stored only once the constructor is done, which tells the parent that it
// can connect.
[[noreturn]] void Serve(const std::string& folder, std::atomic<int>& port) {
    LeagueServer server({.folder = folder});
    port = server.Port();
    for (;;) server.Work(1);
}

// Kills the server process however the test ends, as nothing else would.
struct ProcessKiller {
    pid_t id;
    ~ProcessKiller() {
        // SIGKILL can't be caught, so the server gets no chance to save anything on its way out.
        // Waiting for the process makes sure that it is gone before the next one opens the same
        // folder.
        kill(id, SIGKILL);
        waitpid(id, nullptr, 0);
    }
};

// A player who requests one change after another, each with a higher number.
struct Changer {
    explicit Changer(int number) : account("player " + std::to_string(number)) {}

    // Odd numbers go into the push setting and even ones into the name. After change 5, push is 5
    // and the name ends in 4, so LastSavedChange takes the higher of the two.
    void RequestChange(Peer& peer) {
        ++requested;
        if (requested % 2) {
            proto::SetPushReq request;
            request.set_push(requested);
            peer.Send(request);
        } else {
            proto::ChangeNameReq request;
            request.set_name(account + ' ' + std::to_string(requested));
            peer.Send(request);
        }
    }
    // The number of the last change that was saved.
    int LastSavedChange(const proto::UpdateData& records) const {
        const std::string& name = records.role().name();
        // A player who was never renamed has a name without this prefix, which counts as 0.
        const int numberInName = name.starts_with(account) ? std::stoi(name.substr(account.size())) : 0;
        return std::max(numberInName, records.user().push());
    }

    std::string account;
    int requested = 0, answered = 0;
};
}  // namespace

TEST(LeagueKill, AnsweredChangesSurviveKills) {
    LogCapture log;
    AutoLoadConf::LoadAll();
    const TempFolder folder;
    // Shared memory, because after fork() the child would store its port in its own copy of an
    // ordinary variable.
    auto& port =
        *new (mmap(nullptr, sizeof(std::atomic<int>), PROT_READ | PROT_WRITE, MAP_SHARED | MAP_ANONYMOUS, -1, 0))
            std::atomic<int>(0);
    std::minstd_rand random(std::random_device{}());
    const char* const killsText = std::getenv("KILLS");
    const int kills = killsText ? std::atoi(killsText) : 100;
    std::vector<Changer> players;
    for (int i = 1; i <= 4; ++i) players.emplace_back(i);
    int changes = 0, losses = 0;
    // One round more than there are kills, so that the logins of the last round check what the
    // last kill left.
    for (int kill = 0; kill <= kills; ++kill) {
        port = 0;
        const pid_t child = fork();
        if (child == 0) Serve(folder / "League", port);
        ASSERT_GT(child, 0);
        const ProcessKiller server{child};
        const auto wait = [] { std::this_thread::sleep_for(std::chrono::microseconds(20)); };
        while (port == 0) {
            // Without this check, a server that fails to start would leave the loop waiting
            // forever.
            ASSERT_EQ(waitpid(child, nullptr, WNOHANG), 0) << "the server has ended";
            wait();
        }
        std::vector<std::unique_ptr<Peer>> peers;
        for (Changer& player : players) {
            peers.push_back(std::make_unique<Peer>(port, "", player.account, wait));
            ASSERT_TRUE(peers.back()->Login().arrived);
            const int savedChange = player.LastSavedChange(peers.back()->records);
            losses += savedChange < player.answered;
            // A change can be saved and its reply still be lost. With 6 answered and 7 requested,
            // both 6 and 7 are correct, but 5 is a loss.
            EXPECT_GE(savedChange, player.answered);
            EXPECT_LE(savedChange, player.requested);
            player.answered = savedChange;
            player.RequestChange(*peers.back());
        }
        // A random time below 20 ms, so that the kills hit the server at different points of its
        // work.
        const auto end = std::chrono::steady_clock::now() + std::chrono::microseconds(random() % 20'000);
        while (std::chrono::steady_clock::now() < end) {
            for (std::size_t i = 0; i < players.size(); ++i) {
                peers[i]->Receive();
                for (const SocketData& frame : std::exchange(peers[i]->frames, {})) {
                    if (frame.msgId == proto::ID_NOTIFY_DATA_CHANGE) continue;
                    ASSERT_EQ(frame.msgCode, 0);
                    // Each player has only one request under way, so this reply belongs to the
                    // latest number.
                    players[i].answered = players[i].requested;
                    players[i].RequestChange(*peers[i]);
                    ++changes;
                }
            }
        }
    }
    munmap(&port, sizeof port);
    EXPECT_GT(changes, kills);
    std::printf("note: %d kills, %d answered changes, %d losses\n", kills, changes, losses);
}
