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
std::string Folder(const std::string& name) { return std::filesystem::absolute("build/bench_league") / name; }

// A server, and `count` players who have logged in.
struct Club {
    explicit Club(int count) : server({.folder = Folder(std::to_string(count)), .print = [](const auto&) {}}) {
        for (int i = 0; i < count; ++i) {
            players.push_back(std::make_unique<MinimalLeagueClient>(server, "player " + std::to_string(i)));
            players.back()->Login();
        }
    }
    LeagueServer server;
    std::vector<std::unique_ptr<MinimalLeagueClient>> players;
};

bool CompareHeartbeat() {
    LeagueServer server({.folder = Folder("heartbeat")});
    std::jthread turning([&](std::stop_token stop) { server.Run(stop); });
    TheSettings().gameServer = "127.0.0.1:" + std::to_string(server.Port());
    LG::Socket().ConnectLoginSocket();
    const auto frame = [] {
        Clock::NextFrame(0);
        ActionManager::Update::OnUpdate.Raise();
    };
    while (!LG::Socket().IsLoginSocketConnected()) frame();

    asio::io_context context;
    tcp::acceptor acceptor(context, {asio::ip::address_v4::loopback(), 0});
    std::thread echo([&] {
        tcp::socket line = acceptor.accept();
        line.set_option(tcp::no_delay(true));
        char buffer[64];
        std::error_code error;
        while (const auto size = line.read_some(asio::buffer(buffer), error))
            asio::write(line, asio::buffer(buffer, size));
    });
    tcp::socket line(context);
    line.connect(acceptor.local_endpoint());
    line.set_option(tcp::no_delay(true));
    line.non_blocking(true);
    const std::string bytes(20, 'a');

    const bool good = Compare(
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
            asio::write(line, asio::buffer(bytes));
            while (line.read_some(asio::buffer(buffer), error) == 0) {
            }
        },
        1.5, &Passed);
    LG::Socket().ClearLoginSocket();
    line.close();
    echo.join();
    return good;
}
}  // namespace

int main() {
    std::filesystem::remove_all(Folder(""));
    Log::SetQuiet(true);
    GolfDebug::Enable = false;
    AutoLoadConf::LoadAll();
    bool good = CompareHeartbeat();

    const auto held = [] { return static_cast<double>(Memory::held); };
    const double atFirst = held();
    Club small(100);
    const double forSmall = held() - atFirst;
    Club large(1000);
    const double forLarge = held() - atFirst - forSmall;
    good &= Judge("memory for each of 1,000 players", forLarge / 1000, "B", "for each of 100", forSmall / 100, 1.2);
    Club few(10);
    good &= Compare(
        "a request with 1,000 players on the server", [&] { large.players[5]->Heartbeat(); }, "with 10",
        [&] { few.players[5]->Heartbeat(); }, 1.2);

    {
        Store store(Folder("many"));
        for (int i = 0; i < 10'000; ++i) {
            auto player = NewPlayer(MAX_NPC_ID + 1 + i, 0);
            player->login = std::to_string(i);
            store.Save(player->ToAccount());
        }
        store.Commit();
    }
    LeagueServer many({.folder = Folder("many"), .print = [](const auto&) {}});
    MinimalLeagueClient among(many, "one of them");
    among.Login();
    good &= Compare(
        "a login among 10,000 accounts", [&] { among.Login(); }, "among 10", [&] { few.players[5]->Login(); }, 1.3);
    std::filesystem::remove_all(Folder(""));
    return good ? 0 : 1;
}
