// A leaderboard of the league with many players on it, compared with one with few.
#include <filesystem>

#include "MinimalLeagueClient.h"
#include "Ratio.h"

namespace {
// Times one reading of a leaderboard, its first 200 rows and the place of one player, with 10,000
// and with 250 players on it. Each server gets its accounts and results written straight into its
// database, without logins, and they are committed before the first reading.
const std::string kFolder = std::filesystem::absolute("build/bench_modes");
constexpr auto kTestLeaderboard = static_cast<Leaderboard>(99);
constexpr int kShownRows = 200;

// A server with `count` players, each of whom has a result on kTestLeaderboard.
struct ServerWithRankedPlayers {
    explicit ServerWithRankedPlayers(int count)
        : server({.folder = kFolder + '/' + std::to_string(count), .print = [](const auto&) {}}) {
        Store& store = server.TheDatabase();
        for (int i = 1; i <= count; ++i) {
            const auto player = NewPlayer(MAX_NPC_ID + i, 0);
            player->loginHash = std::to_string(i);
            store.Save(player->ToAccount());
            // Results repeat after 997 players: numbers 5 and 1002 both have 5. The large board
            // thus has ties.
            store.SaveResult(static_cast<int>(kTestLeaderboard), 1, {player->uid, static_cast<double>(i % 997), i});
        }
        store.Commit();
    }
    void ReadLeaderboard() {
        Ranks::Rows rows;
        server.TheRanks().FillRows(kTestLeaderboard, 1, 1, kShownRows, &rows);
        // Number 77 exists on both boards.
        server.TheRanks().PlaceOf(kTestLeaderboard, 1, MAX_NPC_ID + 77);
    }
    LeagueServer server;
};
}  // namespace

int main() {
    std::filesystem::remove_all(kFolder);
    PrepareServers();
    bool good = true;
    {
        // The inner block destroys both servers before their folders are deleted.
        ServerWithRankedPlayers many(10'000), few(250);
        good = CompareTimes(
            "a board of 200 with 10,000 players on it", [&] { many.ReadLeaderboard(); }, "with 250",
            [&] { few.ReadLeaderboard(); }, 1.5);
    }
    std::filesystem::remove_all(kFolder);
    return good ? 0 : 1;
}
