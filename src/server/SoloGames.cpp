/*
 * Carries a game with one player from its start to its deletion. While `keptuntil` is 0 the game
 * is running, and Update leaves it to the subclass; End sets the time, which makes it over.
 * NotifyEnd sends the messages stored in the game, so they must be added before End, and Update
 * repeats it until `knowsend` is set.
 */
#include "server/SoloGames.h"

using namespace proto;

namespace {
constexpr std::int64_t kFinishedSoloGameLifetimeMs = 60'000;
}

SoloGames::SoloGames(LeagueServer& server, GameKind kind) : server_(server), kind_(kind) {
    server.TheGames().OnUpdate(
        kind, [this](Transaction& transaction, const auto& game) { return Update(transaction, game); });
}

std::shared_ptr<Game> SoloGames::RunningGame(const Player& player) const {
    const auto game = server_.TheGames().FindLatest(player, kind_);
    return game && !game->state.keptuntil() ? game : nullptr;
}

std::shared_ptr<Game> SoloGames::Begin(Transaction& transaction, const stored::Game& scene) {
    const auto game = server_.TheGames().Begin(transaction, kind_, {transaction.Sender()});
    // Merging overwrites only the single fields that `scene` sets, so the others keep what Begin
    // gave them. Open must come after it to see the whole game.
    game->state.MergeFrom(scene);
    Open(transaction, game);
    return game;
}

void SoloGames::ResumeGame(Transaction& transaction, const std::shared_ptr<Game>& game) {
    if (game->state.keptuntil()) {
        NotifyEnd(transaction, game);
    } else {
        Open(transaction, game);
    }
}

void SoloGames::AddEndMessage(stored::Game& state, int id, const std::string& body) {
    auto& end = *state.add_ends();
    end.set_id(id);
    end.set_body(body);
}

void SoloGames::End(Transaction& transaction, const std::shared_ptr<Game>& game) {
    transaction.Change(game).set_keptuntil(server_.Now() + kFinishedSoloGameLifetimeMs);
    NotifyEnd(transaction, game);
}

void SoloGames::NotifyEnd(Transaction& transaction, const std::shared_ptr<Game>& game) {
    Connection* const connection = game->players[0]->connection;
    // Without a connection `knowsend` stays unset, so the end is reported later.
    if (!connection) return;
    for (const auto& end : game->state.ends()) transaction.Send(*connection, {end.id(), 0, end.body()});
    transaction.Change(game).mutable_sides(0)->set_knowsend(true);
}

NextUpdateTime SoloGames::Update(Transaction& transaction, const std::shared_ptr<Game>& game) {
    const std::int64_t keptUntil = game->state.keptuntil();
    if (!keptUntil) return UpdateRunningGame(transaction, game);
    if (!game->state.sides(0).knowsend()) NotifyEnd(transaction, game);
    // Kept for its full time even if the end has been reported: a game that ends at 100,000 stays
    // until 160,000.
    if (keptUntil > server_.Now()) return keptUntil;
    if (server_.TheGames().CanBeDeleted(*game)) transaction.Change(game).Clear();
    return 0;
}
