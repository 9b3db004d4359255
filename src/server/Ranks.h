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
enum class Leaderboard { Weekly = 1, Birdie = 2, Conquest = 3, Green = 4, Cups = 5, Statistics = 6 };

class Ranks {
public:
    explicit Ranks(LeagueServer& server) : server_(server) {}

    // Computer golfers who fill a leaderboard, different ones each season. Each joins at some moment from `joinFrom` to
    // `joinUntil` (Unix milliseconds). `simulateRecord` simulates a golfer's result.
    struct ComputerGolfers {
        std::int64_t joinFrom = 0, joinUntil = 0;
        std::function<double(const ConfPvpMatch1vs1Npc& golfer, RandomSource& random)> simulateRecord;
    };
    void AddComputerGolfers(Leaderboard leaderboard, std::function<ComputerGolfers(int season)> golfers) {
        computerGolfers_[leaderboard] = std::move(golfers);
    }

    // 1 is the best place; 0: the player has no result.
    int PlaceOf(Leaderboard leaderboard, int season, std::int64_t uid);
    // The place that this record would give. It must be better than the player's present one.
    int FindPlaceForRecord(Leaderboard leaderboard, int season, std::int64_t uid, double record);
    std::optional<double> RecordOf(Leaderboard leaderboard, int season, std::int64_t uid);  // as SaveResult got it
    void SaveResult(Transaction& transaction, Leaderboard leaderboard, int season, std::int64_t uid, double record);
    // Hides players whose record is older than `before` (Unix milliseconds). Computer golfers stay. Call it before each
    // use of the leaderboard: hidden players come back when its results are read from the database again.
    void HideResultsBefore(Leaderboard leaderboard, int season, std::int64_t before);

    // For developers, who move seasons. LetComputerGolfersJoinEarlier moves up the computer golfers who are not on the
    // leaderboard yet, by `milliseconds`. Clear removes all results.
    void LetComputerGolfersJoinEarlier(Transaction& transaction, Leaderboard leaderboard, int season,
                                       std::int64_t milliseconds);
    void Clear(Transaction& transaction, Leaderboard leaderboard, int season);
    std::vector<std::int64_t> PlayersOn(Leaderboard leaderboard, int season);

    // FillRows adds up to `count` rows, beginning with the place `first`. FillPlayerRow sets the field `myrank` of a
    // reply, unless the player has no result.
    using Rows = google::protobuf::RepeatedPtrField<proto::RankData>;
    void FillRows(Leaderboard leaderboard, int season, int first, int count, Rows* rows);
    static constexpr int kMaxShownRows = 100;
    void FillPlayerRow(Leaderboard leaderboard, int season, std::int64_t uid, auto& reply) {
        const int place = PlaceOf(leaderboard, season, uid);
        Rows playersRow;
        if (place) FillRows(leaderboard, season, place, 1, &playersRow);
        if (!playersRow.empty()) *reply.mutable_myrank() = playersRow[0];
    }

    void ClearCache() { tables_.clear(); }  // drops results that could not be saved

private:
    using Result = Store::Result;
    struct Table {
        // Results, best first, and those of computer golfers who have yet to join, latest first.
        std::vector<Result> ranking, upcoming;
        // Results of new computer golfers. They are saved with the first change, as reading must not write.
        std::vector<Result> unsaved;
        std::unordered_map<std::int64_t, Result> byPlayer;
        std::int64_t lastUse = 0;
    };
    Table& LoadTable(Leaderboard leaderboard, int season);
    Table& LoadForUpdate(Store& store, Leaderboard leaderboard, int season);
    std::vector<Result> SimulateComputerResults(Leaderboard leaderboard, int season) const;
    static void Insert(Table& table, const Result& result);

    LeagueServer& server_;
    std::map<Leaderboard, std::function<ComputerGolfers(int)>> computerGolfers_;
    std::map<std::pair<Leaderboard, int>, Table> tables_;  // cache of the leaderboards that were used last
    std::int64_t useCount_ = 0;
};
