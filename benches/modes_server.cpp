// A leaderboard of the league with many players on it, compared with one with few.
#include <filesystem>

#include "MinimalLeagueClient.h"
#include "Ratio.h"

namespace {
const std::string kFolder = std::filesystem::absolute("build/bench_modes");
constexpr auto kTestBoard = static_cast<Board>(99);
constexpr int kShown = 200;

// A server with `count` players, each of whom has a result on kTestBoard.
struct ServerWithRankedPlayers {
    explicit ServerWithRankedPlayers(int count)
        : server({.folder = kFolder + '/' + std::to_string(count), .print = [](const auto&) {}}) {
        Store& store = server.TheStore();
        for (int i = 1; i <= count; ++i) {
            const auto player = NewPlayer(MAX_NPC_ID + i, 0);
            player->login = std::to_string(i);
            store.Save(player->ToAccount());
            store.SaveResult(static_cast<int>(kTestBoard), 1, {player->uid, static_cast<double>(i % 997), i});
        }
        store.Commit();
    }
    void Read() {
        Ranks::Rows rows;
        server.TheRanks().Show(kTestBoard, 1, 1, kShown, &rows);
        server.TheRanks().PlaceOf(kTestBoard, 1, MAX_NPC_ID + 77);
    }
    LeagueServer server;
};
}  // namespace

int main() {
    std::filesystem::remove_all(kFolder);
    PrepareServers();
    bool good = true;
    {
        ServerWithRankedPlayers many(10'000), few(250);
        good = Compare(
            "a board of 200 with 10,000 players on it", [&] { many.Read(); }, "with 250", [&] { few.Read(); }, 1.5);
    }
    std::filesystem::remove_all(kFolder);
    return good ? 0 : 1;
}
