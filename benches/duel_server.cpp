// The work of the league's server for one match while many others run.
#include <filesystem>

#include "MinimalLeagueClient.h"
#include "Ratio.h"

namespace {
const std::string kFolder = std::filesystem::absolute("build/bench_duel");

// `count` players, each in a match against a computer golfer. The server makes all strokes, as the players never do.
class Matches {
public:
    explicit Matches(int count)
        : server_({.folder = kFolder + '/' + std::to_string(count), .print = [](const auto&) {}}) {
        for (int i = 0; i < count; ++i) {
            guests_.push_back({std::make_unique<MinimalLeagueClient>(server_, "player " + std::to_string(i)),
                               SocketReader(1 << 20, 1 << 20)});
            guests_.back().line->Login();
        }
        server_.QueueCommand("give 1:1:100000");
    }

    // Everybody plays one match. Returns the server's seconds of work per match.
    double Play() {
        proto::Match1V1StartReq start;
        start.set_level(1);
        for (Player& guest : guests_) guest.line->Send(proto::ID_MATCH_1V1_START, start.SerializeAsString());
        server_.QueueCommand("in");
        double worked = 0;
        for (std::size_t ended = 0; ended < guests_.size(); ++seconds_) {
            Clock::NextFrame(1);
            const double before = CpuSeconds();
            server_.Work();
            worked += CpuSeconds() - before;
            for (Player& guest : guests_) ended += CountEndedMatches(guest);
        }
        return worked / static_cast<double>(guests_.size());
    }

private:
    struct Player {
        std::unique_ptr<MinimalLeagueClient> line;
        SocketReader reader;
    };
    std::size_t CountEndedMatches(Player& guest) {
        std::size_t ended = 0;
        if (seconds_ % 30 == 0) guest.line->Send(proto::ID_HEART_BEAT, "");
        for (auto bytes = guest.line->Read(); !bytes.empty(); bytes = guest.line->Read()) guest.reader.Add(bytes);
        while (const auto frame = guest.reader.Next()) ended += frame->msgId == proto::ID_NOTIFY_MATCH_1V1_END;
        return ended;
    }

    LeagueServer server_;
    std::vector<Player> guests_;
    int seconds_ = 0;
};
}  // namespace

int main() {
    std::filesystem::remove_all(kFolder);
    PrepareServers();
    Matches many(200), few(2);
    constexpr int rounds = 50;
    double alone = 0;
    for (int i = 0; i < rounds; ++i) alone += few.Play() / rounds;
    const bool good =
        Judge("the server's work for a match, 200 running", many.Play() * 1000, "ms", "with 2", alone * 1000, 1.2);
    std::filesystem::remove_all(kFolder);
    return good ? 0 : 1;
}
