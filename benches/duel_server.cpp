// The work of the league's server for one match while many others run.
#include <proto/proto_match_1v1.pb.h>

#include <filesystem>

#include "MinimalLeagueClient.h"
#include "Ratio.h"

namespace {
// Compares the server's CPU time per match with 200 matches running and with 2. Each Matches
// object owns one server and its clients, and drives them in steps of one game second: advance the
// clock, let the server work, then let the clients read. PlayMatches stops when as many end
// notices have arrived as there are players, and only the server's step is timed.
const std::string kFolder = std::filesystem::absolute("build/bench_duel");

// `count` players, each in a match against a computer golfer. The server makes all strokes, as the players never do.
class Matches {
public:
    explicit Matches(int count)
        : server_({.folder = kFolder + '/' + std::to_string(count), .print = [](const auto&) {}}) {
        for (int i = 0; i < count; ++i) {
            players_.push_back({std::make_unique<MinimalLeagueClient>(server_, "player " + std::to_string(i)),
                                SocketReader(1 << 20, 1 << 20)});
            players_.back().client->Login();
        }
        server_.QueueCommand("give 1:1:100000");
    }

    // Everybody plays one match. Returns the server's seconds of work per match.
    double PlayMatches() {
        proto::Match1V1StartReq start;
        start.set_level(1);
        for (Player& player : players_) player.client->Send(proto::ID_MATCH_1V1_START, start.SerializeAsString());
        server_.QueueCommand("in");
        double workSeconds = 0;
        // Counts end notices, not seconds. The seconds run in a member, so a second call of
        // PlayMatches continues the rhythm of the heartbeats.
        for (std::size_t endedMatches = 0; endedMatches < players_.size(); ++seconds_) {
            Clock::BeginFrame(1);
            // The clients' reading and sending stay outside these two readings of the clock.
            const double before = CpuSeconds();
            server_.Work();
            workSeconds += CpuSeconds() - before;
            for (Player& player : players_) endedMatches += CountEndedMatches(player);
        }
        return workSeconds / static_cast<double>(players_.size());
    }

private:
    struct Player {
        std::unique_ptr<MinimalLeagueClient> client;
        SocketReader reader;
    };
    std::size_t CountEndedMatches(Player& player) {
        std::size_t endedMatches = 0;
        // All players share the counter, so their heartbeats go out together at 0, 30, 60 and so
        // on.
        if (seconds_ % 30 == 0) player.client->Send(proto::ID_HEART_BEAT, "");
        for (auto bytes = player.client->Read(); !bytes.empty(); bytes = player.client->Read())
            player.reader.Add(bytes);
        // One read can bring several frames or only a part of one, so the reader keeps the rest
        // for a later second.
        while (const auto frame = player.reader.TakeFrame())
            endedMatches += frame->msgId == proto::ID_NOTIFY_MATCH_1V1_END;
        return endedMatches;
    }

    LeagueServer server_;
    std::vector<Player> players_;
    int seconds_ = 0;
};
}  // namespace

int main() {
    std::filesystem::remove_all(kFolder);
    PrepareServers();
    Matches many(200), few(2);
    constexpr int rounds = 50;
    double withTwo = 0;
    // Adding each result divided by 50 gives the mean of 50 rounds, which is 100 matches against
    // the 200 of the other side.
    for (int i = 0; i < rounds; ++i) withTwo += few.PlayMatches() / rounds;
    const bool good = CheckRatio("the server's work for a match, 200 running", many.PlayMatches() * 1000, "ms",
                                 "with 2", withTwo * 1000, 1.2);
    std::filesystem::remove_all(kFolder);
    return good ? 0 : 1;
}
