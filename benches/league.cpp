// The connection to the league's server compared with a bare echo, and a full server compared with a nearly empty one.
#include <asio/io_context.hpp>
#include <asio/ip/tcp.hpp>
#include <asio/write.hpp>
#include <filesystem>
#include <thread>

#include "Memory.h"
#include "MinimalLeagueClient.h"
#include "Ratio.h"
#include "core/ActionManager.h"
#include "core/GolfDebug.h"
#include "data/conf/AutoLoadConf.h"
#include "engine/base/Clock.h"
#include "league/LG.h"
#include "services/Settings.h"

using asio::ip::tcp;

namespace {
// Checks that the league's costs stay in proportion: a heartbeat against a bare echo over
// loopback, and memory, requests and logins on servers with many and with few players. The
// heartbeat goes through the game's real client and a server on its own thread, while the other
// checks use minimal clients. Servers keep their data in folders of their own below one root,
// which main empties at both ends. The servers in main stay alive together, as later checks use
// their players again.
std::string ServerFolder(const std::string& name) { return std::filesystem::absolute("build/bench_league") / name; }

// A server, and `count` players who have logged in.
struct ServerWithPlayers {
    explicit ServerWithPlayers(int count)
        : server({.folder = ServerFolder(std::to_string(count)), .print = [](const auto&) {}}) {
        for (int i = 0; i < count; ++i) {
            players.push_back(std::make_unique<MinimalLeagueClient>(server, "player " + std::to_string(i)));
            players.back()->Login();
        }
    }
    LeagueServer server;
    std::vector<std::unique_ptr<MinimalLeagueClient>> players;
};

bool CompareHeartbeat() {
    LeagueServer server({.folder = ServerFolder("heartbeat")});
    // Declared after the server, so it is destroyed first: a jthread then asks its function to
    // stop and waits for it, while the server still exists.
    std::jthread serverThread([&](std::stop_token stop) { server.Run(stop); });
    TheSettings().gameServer = "127.0.0.1:" + std::to_string(server.Port());
    LG::Socket().ConnectLoginSocket();
    // Answers reach the client only while updates are raised, so both waiting loops have to keep
    // calling this. No game time passes.
    const auto frame = [] {
        Clock::BeginFrame(0);
        ActionManager::Update::OnUpdate.Raise();
    };
    while (!LG::Socket().IsLoginSocketConnected()) frame();

    asio::io_context context;
    // Port 0 lets the system choose a free one, which local_endpoint tells the client below.
    tcp::acceptor acceptor(context, {asio::ip::address_v4::loopback(), 0});
    std::thread echoThread([&] {
        tcp::socket connection = acceptor.accept();
        // Without this, TCP may hold back small packets to join them, and the echo would measure
        // that delay.
        connection.set_option(tcp::no_delay(true));
        char buffer[64];
        std::error_code error;
        // read_some returns 0 on an error or when the other side has closed, which ends the
        // thread.
        while (const auto size = connection.read_some(asio::buffer(buffer), error))
            asio::write(connection, asio::buffer(buffer, size));
    });
    tcp::socket connection(context);
    connection.connect(acceptor.local_endpoint());
    connection.set_option(tcp::no_delay(true));
    // A read without data returns 0 at once, so the loop below spins as the one for the heartbeat
    // does, and neither side sleeps.
    connection.non_blocking(true);
    const std::string bytes(20, 'a');

    const bool good = CompareTimes(
        "heartbeat, from send to callback",
        [&] {
            bool answered = false;
            LG::Network().SendHeartbeat([&](const auto&) { answered = true; });
            while (!answered) frame();
        },
        "bare echo of as many bytes",
        [&] {
            char buffer[64];
            std::error_code error;
            asio::write(connection, asio::buffer(bytes));
            while (connection.read_some(asio::buffer(buffer), error) == 0) {
            }
        },
        2, &SteadySeconds);  // 1.2 to 1.7, depending on which cores the threads run on
    LG::Socket().ClearLoginSocket();
    // Must come before the join, as the echo thread waits in its read until the connection closes.
    connection.close();
    echoThread.join();
    return good;
}
}  // namespace

int main() {
    std::filesystem::remove_all(ServerFolder(""));
    Log::SetQuiet(true);
    GolfDebug::Enable = false;
    AutoLoadConf::LoadAll();
    bool good = CompareHeartbeat();

    const auto heldBytes = [] { return static_cast<double>(Memory::heldBytes); };
    const double bytesBefore = heldBytes();
    ServerWithPlayers small(100);
    const double smallBytes = heldBytes() - bytesBefore;
    ServerWithPlayers large(1000);
    // What was held before and the small server's share are both taken off: 100 before, 150 with
    // the small one and 650 with both give 50 and 500, or 0.5 for each player on either side. The
    // small server must still be alive here.
    const double largeBytes = heldBytes() - bytesBefore - smallBytes;
    good &= CheckRatio("memory for each of 1,000 players", largeBytes / 1000, "B", "for each of 100", smallBytes / 100,
                       1.2);
    ServerWithPlayers few(10);
    good &= CompareTimes(
        "a request with 1,000 players on the server", [&] { large.players[5]->Heartbeat(); }, "with 10",
        [&] { few.players[5]->Heartbeat(); }, 1.2);

    {
        // The block closes this store before a server opens the same folder.
        Store store(ServerFolder("many"));
        for (int i = 0; i < 10'000; ++i) {
            // The ids start right after MAX_NPC_ID, and each account gets a login hash of its own.
            auto player = NewPlayer(MAX_NPC_ID + 1 + i, 0);
            player->loginHash = std::to_string(i);
            store.Save(player->ToAccount());
        }
        store.Commit();
    }
    LeagueServer many({.folder = ServerFolder("many"), .print = [](const auto&) {}});
    MinimalLeagueClient client(many, "one of them");
    // The first login is not measured, so the measured ones are repeated logins, like those of the
    // player on the small server.
    client.Login();
    good &= CompareTimes(
        "a login among 10,000 accounts", [&] { client.Login(); }, "among 10", [&] { few.players[5]->Login(); }, 1.3);
    std::filesystem::remove_all(ServerFolder(""));
    return good ? 0 : 1;
}
