/*
 * Keeps leaderboards as sorted tables in memory, filled from the database on first use and
 * completed with simulated computer golfers. Reads go through LoadTable, which also lets golfers
 * join whose moment has come. Changes to stored results run when a transaction is saved and go
 * through LoadForUpdate, except for Clear, which drops everything. The ranking must stay sorted by
 * IsRankedHigher, as places are found by binary search.
 */
#include "server/Ranks.h"

#include <algorithm>
#include <tuple>

#include "data/conf/ConfigManger.h"
#include "server/LeagueServer.h"

namespace {
constexpr std::size_t kComputerGolfersPerLeaderboard = 99, kMaxCachedTables = 24;

bool IsRankedHigher(const Store::Result& a, const Store::Result& b) {
    // Only the records are swapped between the sides, so the greater record wins, but the earlier
    // time and then the lower uid. The uid makes the order strict, so each result has a definite
    // place.
    return std::tie(b.record, a.reachedAt, a.uid) < std::tie(a.record, b.reachedAt, b.uid);
}
bool IsLaterResult(const Store::Result& a, const Store::Result& b) { return a.reachedAt > b.reachedAt; }
}  // namespace

std::vector<Ranks::Result> Ranks::SimulateComputerResults(Leaderboard leaderboard, int season) const {
    const auto found = computerGolfers_.find(leaderboard);
    if (found == computerGolfers_.end()) return {};
    const ComputerGolfers computerGolfers = found->second(season);
    if (!computerGolfers.simulateRecord) return {};
    std::vector<Result> results;
    // With this seed a season has the same computer golfers and results each time.
    RandomSource random(static_cast<std::uint64_t>(season) * 100 + static_cast<std::uint64_t>(leaderboard));
    std::vector<const ConfPvpMatch1vs1Npc*> golfers;
    for (const auto& golfer : ConfTable<ConfPvpMatch1vs1Npc>().GetList()) golfers.push_back(&golfer);
    for (std::size_t i = 0; i < std::min(kComputerGolfersPerLeaderboard, golfers.size()); ++i) {
        // A partial shuffle: position i gets a random golfer from those not yet drawn, so nobody
        // appears twice. The order of draws from `random` is part of the result; changing it
        // changes golfers that have not been saved.
        std::swap(golfers[i],
                  golfers[static_cast<std::size_t>(random.Range(static_cast<std::int64_t>(i), std::ssize(golfers)))]);
        // Range excludes its upper bound, hence the + 1 to make joinUntil possible.
        const std::int64_t reachedAt = random.Range(computerGolfers.joinFrom, computerGolfers.joinUntil + 1);
        results.push_back({golfers[i]->Id, computerGolfers.simulateRecord(*golfers[i], random), reachedAt});
    }
    return results;
}

Ranks::Table& Ranks::LoadTable(Leaderboard leaderboard, int season) {
    auto found = tables_.find({leaderboard, season});
    if (found == tables_.end()) {
        // Makes room by dropping the table used longest ago. References to other tables stay
        // valid, as map entries don't move, but one to the dropped table does not.
        if (tables_.size() >= kMaxCachedTables) {
            tables_.erase(
                std::ranges::min_element(tables_, {}, [](const auto& candidate) { return candidate.second.lastUse; }));
        }
        auto results = server_.TheDatabase().Results(static_cast<int>(leaderboard), season);
        Table table;
        // One saved computer golfer means that the whole set was saved, so none are simulated
        // again.
        if (std::ranges::none_of(results, [](const Result& candidate) { return candidate.uid <= MAX_NPC_ID; })) {
            table.unsaved = SimulateComputerResults(leaderboard, season);
            results.insert(results.end(), table.unsaved.begin(), table.unsaved.end());
        }
        const std::int64_t now = server_.Now();
        for (const Result& result : results) {
            // A player's result can only lie in the future if the clock was set back later, so it counts.
            const bool isReached = result.reachedAt <= now || result.uid > MAX_NPC_ID;
            (isReached ? table.ranking : table.upcoming).push_back(result);
            // Upcoming golfers are entered here as well, although they are not in the ranking yet.
            table.byPlayer[result.uid] = result;
        }
        std::ranges::sort(table.ranking, IsRankedHigher);
        // With the latest first, the next to join is at the back, where it can be removed cheaply.
        std::ranges::sort(table.upcoming, IsLaterResult);
        found = tables_.emplace(std::pair(leaderboard, season), std::move(table)).first;
    }
    Table& table = found->second;
    table.lastUse = ++useCount_;
    // Runs on cached tables too, so golfers join as time passes without a reload.
    for (; !table.upcoming.empty() && table.upcoming.back().reachedAt <= server_.Now(); table.upcoming.pop_back())
        Insert(table, table.upcoming.back());
    return table;
}

Ranks::Table& Ranks::LoadForUpdate(Store& store, Leaderboard leaderboard, int season) {
    Table& table = LoadTable(leaderboard, season);
    // The exchange empties the list, so the golfers are saved once. They must be saved as a whole:
    // LoadTable adds none if it finds even one in the database.
    for (const Result& result : std::exchange(table.unsaved, {}))
        store.SaveResult(static_cast<int>(leaderboard), season, result);
    return table;
}

void Ranks::Insert(Table& table, const Result& result) {
    table.ranking.insert(std::ranges::lower_bound(table.ranking, result, IsRankedHigher), result);
}

int Ranks::PlaceOf(Leaderboard leaderboard, int season, std::int64_t uid) {
    const Table& table = LoadTable(leaderboard, season);
    const auto found = table.byPlayer.find(uid);
    if (found == table.byPlayer.end()) return 0;
    // The place is the number of better results plus one. With records 50, 40 and 40, the later 40
    // is third.
    return static_cast<int>(std::ranges::lower_bound(table.ranking, found->second, IsRankedHigher) -
                            table.ranking.begin()) +
           1;
}

int Ranks::FindPlaceForRecord(Leaderboard leaderboard, int season, std::int64_t uid, double record) {
    const Table& table = LoadTable(leaderboard, season);
    // With the present time, the record ranks behind equal ones reached earlier: a new 40 after
    // 50, 40 and 40 gives place 4. The player's own row is still in the ranking, so a worse record
    // would be counted behind it.
    const Result result{uid, record, server_.Now()};
    return static_cast<int>(std::ranges::lower_bound(table.ranking, result, IsRankedHigher) - table.ranking.begin()) +
           1;
}

std::optional<double> Ranks::RecordOf(Leaderboard leaderboard, int season, std::int64_t uid) {
    const Table& table = LoadTable(leaderboard, season);
    const auto found = table.byPlayer.find(uid);
    return found == table.byPlayer.end() ? std::nullopt : std::optional(found->second.record);
}

void Ranks::SaveResult(Transaction& transaction, Leaderboard leaderboard, int season, std::int64_t uid, double record) {
    // The time is taken now, not when the transaction is saved. The table is looked up only on
    // saving, since it may have been dropped from the cache by then.
    transaction.RunOnSave([=, this, result = Result{uid, record, server_.Now()}](Store& store) {
        Table& table = LoadForUpdate(store, leaderboard, season);
        store.SaveResult(static_cast<int>(leaderboard), season, result);
        // The old row must go before the new one is inserted, or the player would be ranked twice.
        std::erase_if(table.ranking, [=](const Result& candidate) { return candidate.uid == uid; });
        table.byPlayer[uid] = result;
        Insert(table, result);
    });
}

void Ranks::HideResultsBefore(Leaderboard leaderboard, int season, std::int64_t before) {
    Table& table = LoadTable(leaderboard, season);
    const auto isTooOld = [&](const Result& candidate) {
        return candidate.uid > MAX_NPC_ID && candidate.reachedAt < before;
    };
    std::erase_if(table.ranking, isTooOld);
    // Both collections must agree: PlaceOf would otherwise still give a hidden player a place.
    std::erase_if(table.byPlayer, [&](const auto& candidate) { return isTooOld(candidate.second); });
}

void Ranks::LetComputerGolfersJoinEarlier(Transaction& transaction, Leaderboard leaderboard, int season,
                                          std::int64_t milliseconds) {
    transaction.RunOnSave([=, this](Store& store) {
        // LoadForUpdate first saves the golfers as simulated, then the loop saves moved copies.
        // Dropping the table afterwards makes the next load sort them by their new times.
        for (Result result : LoadForUpdate(store, leaderboard, season).upcoming) {
            result.reachedAt -= milliseconds;
            store.SaveResult(static_cast<int>(leaderboard), season, result);
        }
        tables_.erase({leaderboard, season});
    });
}

void Ranks::Clear(Transaction& transaction, Leaderboard leaderboard, int season) {
    transaction.RunOnSave([=, this](Store& store) {
        // With the golfers gone from the database too, the next load simulates the same ones again
        // from the seed.
        store.DropResults(static_cast<int>(leaderboard), season);
        tables_.erase({leaderboard, season});
    });
}

std::vector<std::int64_t> Ranks::PlayersOn(Leaderboard leaderboard, int season) {
    std::vector<std::int64_t> players;
    for (const Result& result : LoadTable(leaderboard, season).ranking) {
        if (result.uid > MAX_NPC_ID) players.push_back(result.uid);
    }
    return players;
}

void Ranks::FillRows(Leaderboard leaderboard, int season, int first, int count, Rows* rows) {
    const Table& table = LoadTable(leaderboard, season);
    // Places below 1 are skipped but still use up `count`: first -1 with count 3 yields place 1
    // only.
    for (int place = std::max(first, 1); place < first + count && place <= std::ssize(table.ranking); ++place) {
        const Result& result = table.ranking[static_cast<std::size_t>(place - 1)];
        auto& row = *rows->Add();
        row.set_rank(place);
        row.set_record(result.record);
        if (result.uid > MAX_NPC_ID) {
            // Players' roles come from the database, those of computer golfers from the
            // configuration. A golfer who is no longer configured gets a row without a role.
            row.mutable_role()->ParseFromString(server_.TheDatabase().SerializedRoleOf(result.uid));
        } else if (const auto* const golfer = ConfTable<ConfPvpMatch1vs1Npc>().GetByID(static_cast<int>(result.uid))) {
            *row.mutable_role() = RoleOf(*golfer);
        }
    }
}
