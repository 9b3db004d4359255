/*
 * Forks a child that serves the league until it is killed, and learns its port through an atomic
 * that both processes map. CheckOrder and PlayerDiamonds then connect to that port with a fresh
 * login per call, so a test can kill and start the server between two calls.
 */
#include "shop/LeagueServerProcess.h"

#include <proto/proto_shop.pb.h>
#include <signal.h>
#include <sys/mman.h>
#include <sys/wait.h>
#include <unistd.h>

#include <thread>

#include "server/Peer.h"

namespace {
struct LoggedInPlayer {
    explicit LoggedInPlayer(int port)
        : player(port, "", "ann", [] { std::this_thread::sleep_for(std::chrono::microseconds(200)); }) {
        if (!player.Login().arrived) throw std::runtime_error("no login");
    }
    Peer player;
};
}  // namespace

std::atomic<int>& LeagueServerProcess::AllocateSharedPort() {
    // Shared memory stays common after fork; in ordinary memory the parent would never see the
    // port that the child stores.
    void* const shared =
        mmap(nullptr, sizeof(std::atomic<int>), PROT_READ | PROT_WRITE, MAP_SHARED | MAP_ANONYMOUS, -1, 0);
    return *new (shared) std::atomic<int>(0);
}

void LeagueServerProcess::Start(const std::string& folder, const std::string& receiptKey) {
    Kill();
    // Reset before the fork, or the wait below would accept the old server's port.
    port_ = 0;
    if ((serverPid_ = fork()) == 0) {
        LeagueServer server({.folder = folder, .receiptKey = receiptKey});
        port_ = server.Port();
        for (;;) server.Work(1);
    }
    while (port_ == 0) std::this_thread::yield();
}

void LeagueServerProcess::Kill() {
    if (serverPid_ <= 0) return;
    ::kill(serverPid_, SIGKILL);
    // Waits for the process to end, so that two servers never use the folder at once. The zeroed
    // id turns a second Kill into a no-op.
    waitpid(std::exchange(serverPid_, 0), nullptr, 0);
}

int LeagueServerProcess::CheckOrder(const std::string& receipt, const std::string& product, int row) const {
    LoggedInPlayer loggedIn(port_);
    proto::CheckGiftReq request;
    request.set_receipt(receipt);
    request.set_purchasekey(product);
    request.set_giftid(row);
    const auto reply = loggedIn.player.SendRequest(request);
    if (!reply.arrived) throw std::runtime_error("no answer");
    return reply.code;
}

int LeagueServerProcess::PlayerDiamonds() const { return LoggedInPlayer(port_).player.records.user().diamond(); }
