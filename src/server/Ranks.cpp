#include "server/Ranks.h"

#include <algorithm>
#include <tuple>

#include "data/conf/ConfigManger.h"
#include "server/LeagueServer.h"

namespace {
constexpr std::size_t kComputerGolfersPerBoard = 99, kMaxCachedTables = 24;

bool Before(const Store::Result& a, const Store::Result& b) {
    return std::tie(b.record, a.reachedAt, a.uid) < std::tie(a.record, b.reachedAt, b.uid);
}
bool ComesLater(const Store::Result& a, const Store::Result& b) { return a.reachedAt > b.reachedAt; }
}  // namespace

std::vector<Ranks::Result> Ranks::MakeRivals(Board board, int season) const {
    const auto invited = rivals_.find(board);
    if (invited == rivals_.end()) return {};
    const Rivals rivals = invited->second(season);
    if (!rivals.record) return {};
    std::vector<Result> results;
    // With this seed a season has the same computer golfers and results each time.
    RandomSource chance(static_cast<std::uint64_t>(season) * 100 + static_cast<std::uint64_t>(board));
    std::vector<const ConfPvpMatch1vs1Npc*> golfers;
    for (const auto& golfer : ConfTable<ConfPvpMatch1vs1Npc>().GetList()) golfers.push_back(&golfer);
    for (std::size_t i = 0; i < std::min(kComputerGolfersPerBoard, golfers.size()); ++i) {
        std::swap(golfers[i],
                  golfers[static_cast<std::size_t>(chance.Range(static_cast<std::int64_t>(i), std::ssize(golfers)))]);
        const std::int64_t since = chance.Range(rivals.from, rivals.until + 1);
        results.push_back({golfers[i]->Id, rivals.record(*golfers[i], chance), since});
    }
    return results;
}

Ranks::Table& Ranks::Read(Board board, int season) {
    auto found = tables_.find({board, season});
    if (found == tables_.end()) {
        if (tables_.size() >= kMaxCachedTables) {
            tables_.erase(std::ranges::min_element(tables_, {}, [](const auto& one) { return one.second.read; }));
        }
        auto results = server_.TheStore().Results(static_cast<int>(board), season);
        Table table;
        if (std::ranges::none_of(results, [](const Result& one) { return one.uid <= MAX_NPC_ID; })) {
            table.unsaved = MakeRivals(board, season);
            results.insert(results.end(), table.unsaved.begin(), table.unsaved.end());
        }
        const std::int64_t now = server_.Now();
        for (const Result& result : results) {
            // A player's result can only lie in the future if the clock was set back later, so it counts.
            const bool isReached = result.reachedAt <= now || result.uid > MAX_NPC_ID;
            (isReached ? table.order : table.coming).push_back(result);
            table.byPlayer[result.uid] = result;
        }
        std::ranges::sort(table.order, Before);
        std::ranges::sort(table.coming, ComesLater);
        found = tables_.emplace(std::pair(board, season), std::move(table)).first;
    }
    Table& table = found->second;
    table.read = ++reads_;
    for (; !table.coming.empty() && table.coming.back().reachedAt <= server_.Now(); table.coming.pop_back())
        Insert(table, table.coming.back());
    return table;
}

Ranks::Table& Ranks::LoadForUpdate(Store& store, Board board, int season) {
    Table& table = Read(board, season);
    for (const Result& rival : std::exchange(table.unsaved, {}))
        store.SaveResult(static_cast<int>(board), season, rival);
    return table;
}

void Ranks::Insert(Table& table, const Result& result) {
    table.order.insert(std::ranges::lower_bound(table.order, result, Before), result);
}

int Ranks::PlaceOf(Board board, int season, std::int64_t uid) {
    const Table& table = Read(board, season);
    const auto own = table.byPlayer.find(uid);
    if (own == table.byPlayer.end()) return 0;
    return static_cast<int>(std::ranges::lower_bound(table.order, own->second, Before) - table.order.begin()) + 1;
}

int Ranks::PlaceWithRecord(Board board, int season, std::int64_t uid, double record) {
    const Table& table = Read(board, season);
    const Result result{uid, record, server_.Now()};
    return static_cast<int>(std::ranges::lower_bound(table.order, result, Before) - table.order.begin()) + 1;
}

std::optional<double> Ranks::RecordOf(Board board, int season, std::int64_t uid) {
    const Table& table = Read(board, season);
    const auto own = table.byPlayer.find(uid);
    return own == table.byPlayer.end() ? std::nullopt : std::optional(own->second.record);
}

void Ranks::SaveResult(Transaction& transaction, Board board, int season, std::int64_t uid, double record) {
    transaction.OnSave([=, this, result = Result{uid, record, server_.Now()}](Store& store) {
        Table& table = LoadForUpdate(store, board, season);
        store.SaveResult(static_cast<int>(board), season, result);
        std::erase_if(table.order, [=](const Result& one) { return one.uid == uid; });
        table.byPlayer[uid] = result;
        Insert(table, result);
    });
}

void Ranks::HideOlderThan(Board board, int season, std::int64_t before) {
    Table& table = Read(board, season);
    const auto isGone = [&](const Result& one) { return one.uid > MAX_NPC_ID && one.reachedAt < before; };
    std::erase_if(table.order, isGone);
    std::erase_if(table.byPlayer, [&](const auto& one) { return isGone(one.second); });
}

void Ranks::AdvanceGolferJoinTimes(Transaction& transaction, Board board, int season, std::int64_t time) {
    transaction.OnSave([=, this](Store& store) {
        for (Result result : LoadForUpdate(store, board, season).coming) {
            result.reachedAt -= time;
            store.SaveResult(static_cast<int>(board), season, result);
        }
        tables_.erase({board, season});
    });
}

void Ranks::Clear(Transaction& transaction, Board board, int season) {
    transaction.OnSave([=, this](Store& store) {
        store.DropResults(static_cast<int>(board), season);
        tables_.erase({board, season});
    });
}

std::vector<std::int64_t> Ranks::PlayersOn(Board board, int season) {
    std::vector<std::int64_t> players;
    for (const Result& result : Read(board, season).order) {
        if (result.uid > MAX_NPC_ID) players.push_back(result.uid);
    }
    return players;
}

void Ranks::Show(Board board, int season, int first, int count, Rows* rows) {
    const Table& table = Read(board, season);
    for (int place = std::max(first, 1); place < first + count && place <= std::ssize(table.order); ++place) {
        const Result& result = table.order[static_cast<std::size_t>(place - 1)];
        auto& row = *rows->Add();
        row.set_rank(place);
        row.set_record(result.record);
        if (result.uid > MAX_NPC_ID) {
            row.mutable_role()->ParseFromString(server_.TheStore().SerializedRoleOf(result.uid));
        } else if (const auto* const golfer = ConfTable<ConfPvpMatch1vs1Npc>().GetByID(static_cast<int>(result.uid))) {
            *row.mutable_role() = RoleOf(*golfer);
        }
    }
}
