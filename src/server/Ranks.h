// The boards of all contests are one table of results: whose record is the greater stands higher, and among equals who
// reached it earlier. A place is found when somebody asks, so that a reward of three weeks ago needs no settlement.
#pragma once

#include <functional>
#include <map>
#include <optional>
#include <unordered_map>

#include "core/RandUtil.h"
#include "server/Turn.h"

class LeagueServer;

// Cups have one season. Those of statistics are its twelve lists.
enum class Board { Weekly = 1, Birdie, Conquest, Green, Cups, Statistics };

class Ranks {
public:
    explicit Ranks(LeagueServer& server) : server_(server) {}

    // Golfers of the machine who are on a board from the beginning: others each season. They join it one after another.
    struct Rivals {
        std::int64_t from = 0, until = 0;
        std::function<double(const ConfPvpMatch1vs1Npc& golfer, RandomSource& chance)> record;
    };
    void Invite(Board board, std::function<Rivals(int season)> rivals) { rivals_[board] = std::move(rivals); }

    // From 1; 0 for somebody without a result.
    int PlaceOf(Board board, int season, std::int64_t uid);
    int PlaceWith(Board board, int season, std::int64_t uid, double record);  // if he reached that now
    std::optional<double> RecordOf(Board board, int season, std::int64_t uid);
    void Keep(Turn& turn, Board board, int season, std::int64_t uid, double record);
    // Players whose record is older are no longer shown; the machine's golfers are.
    void Leave(Board board, int season, std::int64_t before);

    // For developers, who move seasons: golfers of the machine that are still to come, come so much earlier; nobody has
    // played yet.
    void Hasten(Turn& turn, Board board, int season, std::int64_t time);
    void Clear(Turn& turn, Board board, int season);
    std::vector<std::int64_t> PlayersOn(Board board, int season);

    using Rows = google::protobuf::RepeatedPtrField<proto::RankData>;
    void Show(Board board, int season, int first, int count, Rows* rows);
    static constexpr int kShown = 100;
    void ShowOwn(Board board, int season, std::int64_t uid, auto& reply) {
        const int place = PlaceOf(board, season, uid);
        Rows own;
        if (place) Show(board, season, place, 1, &own);
        if (!own.empty()) *reply.mutable_myrank() = own[0];
    }

    void Forget() { tables_.clear(); }  // what the disk did not take

private:
    using Result = Store::Result;
    struct Table {
        std::vector<Result> order, coming;  // the best first; the last to come first
        std::vector<Result> unsaved;        // rivals; they go to the disk with the first change: a look leaves nothing
        std::unordered_map<std::int64_t, Result> byPlayer;
        std::int64_t read = 0;
    };
    Table& Read(Board board, int season);
    Table& ReadToChange(Store& store, Board board, int season);
    std::vector<Result> MakeRivals(Board board, int season) const;
    static void Insert(Table& table, const Result& result);

    LeagueServer& server_;
    std::map<Board, std::function<Rivals(int)>> rivals_;
    std::map<std::pair<Board, int>, Table> tables_;  // those that are being read
    std::int64_t reads_ = 0;
};
