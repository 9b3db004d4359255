// The leaderboards, which rank players by their results in a contest, their cups or their statistics. They share one
// table of results: the greater record comes first, and among equal ones the earlier. Places are computed when they are
// requested, also for past seasons, so nothing has to be settled when a season ends.
#pragma once

#include <functional>
#include <map>
#include <optional>
#include <unordered_map>

#include "core/RandUtil.h"
#include "server/Transaction.h"

class LeagueServer;

// league.db holds these numbers. Conquest and Cups have one season, number 0. The "seasons" of Statistics are its
// twelve lists.
enum class Board { Weekly = 1, Birdie = 2, Conquest = 3, Green = 4, Cups = 5, Statistics = 6 };

class Ranks {
public:
    explicit Ranks(LeagueServer& server) : server_(server) {}

    // Computer golfers who fill a leaderboard, different ones each season. Each joins at some moment from `from` to
    // `until` (Unix milliseconds). `record` simulates a golfer's result.
    struct Rivals {
        std::int64_t from = 0, until = 0;
        std::function<double(const ConfPvpMatch1vs1Npc& golfer, RandomSource& chance)> record;
    };
    void AddComputerGolfers(Board board, std::function<Rivals(int season)> rivals) {
        rivals_[board] = std::move(rivals);
    }

    // 1 is the best place; 0: the player has no result.
    int PlaceOf(Board board, int season, std::int64_t uid);
    // The place that this record would give. It must be better than the player's present one.
    int PlaceWithRecord(Board board, int season, std::int64_t uid, double record);
    std::optional<double> RecordOf(Board board, int season, std::int64_t uid);
    void SaveResult(Transaction& transaction, Board board, int season, std::int64_t uid, double record);
    // Hides players whose record is older than `before` (Unix milliseconds). Computer golfers stay. Call it before each
    // use of the leaderboard: hidden players come back when its results are read from the database again.
    void HideOlderThan(Board board, int season, std::int64_t before);

    // For developers, who move seasons. AdvanceGolferJoinTimes lets the computer golfers who are not on the leaderboard
    // yet join earlier by `time` (milliseconds); Clear removes all results.
    void AdvanceGolferJoinTimes(Transaction& transaction, Board board, int season, std::int64_t time);
    void Clear(Transaction& transaction, Board board, int season);
    std::vector<std::int64_t> PlayersOn(Board board, int season);

    // Show adds up to `count` rows, beginning with the place `first`. FillPlayersRow sets the field `myrank` of a
    // reply, unless the player has no result.
    using Rows = google::protobuf::RepeatedPtrField<proto::RankData>;
    void Show(Board board, int season, int first, int count, Rows* rows);
    static constexpr int kMaxShownRows = 100;
    void FillPlayersRow(Board board, int season, std::int64_t uid, auto& reply) {
        const int place = PlaceOf(board, season, uid);
        Rows own;
        if (place) Show(board, season, place, 1, &own);
        if (!own.empty()) *reply.mutable_myrank() = own[0];
    }

    void Forget() { tables_.clear(); }  // drops results that could not be saved

private:
    using Result = Store::Result;
    struct Table {
        // Results, best first, and those of computer golfers who have yet to join, latest first.
        std::vector<Result> order, coming;
        // Results of new computer golfers. They are saved with the first change, as reading must not write.
        std::vector<Result> unsaved;
        std::unordered_map<std::int64_t, Result> byPlayer;
        std::int64_t read = 0;
    };
    Table& Read(Board board, int season);
    Table& LoadForUpdate(Store& store, Board board, int season);
    std::vector<Result> MakeRivals(Board board, int season) const;
    static void Insert(Table& table, const Result& result);

    LeagueServer& server_;
    std::map<Board, std::function<Rivals(int)>> rivals_;
    std::map<std::pair<Board, int>, Table> tables_;  // cache of the leaderboards that were used last
    std::int64_t reads_ = 0;
};
