#include "server/SoloGames.h"

using namespace proto;

namespace {
constexpr std::int64_t kSoloKept = 60'000;  // milliseconds
}

SoloGames::SoloGames(LeagueServer& server, GameKind kind) : server_(server), kind_(kind) {
    server.TheGames().On(kind, [this](Turn& turn, const auto& game) { return GoOn(turn, game); });
}

std::shared_ptr<Game> SoloGames::Running(const Player& player) const {
    const auto game = server_.TheGames().Of(player, kind_);
    return game && !game->state.keptuntil() ? game : nullptr;
}

std::shared_ptr<Game> SoloGames::Begin(Turn& turn, const kept::Game& scene) {
    const auto game = server_.TheGames().Begin(turn, kind_, {turn.Me()});
    game->state.MergeFrom(scene);
    Open(turn, game);
    return game;
}

void SoloGames::ComeBack(Turn& turn, const std::shared_ptr<Game>& game) {
    if (game->state.keptuntil()) {
        TellEnd(turn, game);
    } else {
        Open(turn, game);
    }
}

void SoloGames::AddEnd(kept::Game& state, int id, const std::string& body) {
    auto& end = *state.add_ends();
    end.set_id(id);
    end.set_body(body);
}

void SoloGames::End(Turn& turn, const std::shared_ptr<Game>& game) {
    turn.Change(game).set_keptuntil(server_.Now() + kSoloKept);
    TellEnd(turn, game);
}

void SoloGames::TellEnd(Turn& turn, const std::shared_ptr<Game>& game) {
    Link* const link = game->players[0]->link;
    if (!link) return;
    for (const auto& end : game->state.ends()) turn.Send(*link, {end.id(), 0, end.body()});
    turn.Change(game).mutable_sides(0)->set_knowsend(true);
}

std::int64_t SoloGames::GoOn(Turn& turn, const std::shared_ptr<Game>& game) {
    const std::int64_t until = game->state.keptuntil();
    if (!until) return Live(turn, game);
    if (!game->state.sides(0).knowsend()) TellEnd(turn, game);
    if (until > server_.Now()) return until;
    if (server_.TheGames().IsGone(*game)) turn.Change(game).Clear();
    return 0;
}
