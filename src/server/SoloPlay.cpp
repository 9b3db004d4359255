#include "server/SoloPlay.h"

#include <algorithm>

#include "protocol/Reports.h"

using namespace proto;

namespace {
constexpr std::int64_t kSecond = 1000, kKept = 60 * kSecond;
}

SoloPlay::SoloPlay(LeagueServer& server, MatchKind kind) : server_(server), kind_(kind) {
    server.TheGames().On(kind, [this](Turn& turn, const auto& game) { return GoOn(turn, game); });
}

bool SoloPlay::IsIn(const kept::Game& state) { return Reports::HasHole(state.sides(0).report().strikes()); }

bool SoloPlay::IsOver(const kept::Game& state, const HoleInPlay& hole) const {
    return IsIn(state) || Strokes(state) >= MostStrokes(hole);
}

std::shared_ptr<Game> SoloPlay::Running(const Player& player) const {
    const auto game = server_.TheGames().Of(player, kind_);
    return game && !game->state.keptuntil() ? game : nullptr;
}

std::shared_ptr<Game> SoloPlay::Begin(Turn& turn, const kept::Game& scene) {
    const auto game = server_.TheGames().Begin(turn, kind_, {turn.Me()});
    game->state.MergeFrom(scene);
    Open(turn, game);
    return game;
}

void SoloPlay::Open(Turn& turn, const std::shared_ptr<Game>& game) {
    for (const MatchKind kind : {MatchKind::Weekly, MatchKind::Birdie, MatchKind::Conquest}) {
        const auto other = server_.TheGames().Of(*game->players[0], kind);
        if (other && other != game) turn.Change(other).mutable_sides(0)->set_hitendtime(0);
    }
    kept::Game& state = turn.Change(game);
    if (state.isbetween()) {
        state.set_isbetween(false);
        state.set_hole(state.hole() + 1);
        state.mutable_sides(0)->clear_report();
    }
    const std::int64_t now = server_.Now();
    const int seconds = ConfPvpConst::MATCH_STRIKE_MAX_WAIT_SECONDS + ConfPvpConst::MATCH_BEGIN_MAX_WAIT_SECONDS;
    auto& side = *state.mutable_sides(0);
    side.set_hitendtime(std::max(side.hitendtime() + 1, now + seconds * kSecond));
    side.set_opened(now);
    server_.TheGames().GoOn(turn, game);
}

void SoloPlay::ComeBack(Turn& turn, const std::shared_ptr<Game>& game) {
    if (game->state.keptuntil()) {
        TellEnd(turn, game);
    } else {
        Open(turn, game);
    }
}

void SoloPlay::AddEnd(kept::Game& state, int id, const std::string& body) {
    auto& end = *state.add_ends();
    end.set_id(id);
    end.set_body(body);
}

void SoloPlay::End(Turn& turn, const std::shared_ptr<Game>& game) {
    turn.Change(game).set_keptuntil(server_.Now() + kKept);
    TellEnd(turn, game);
}

void SoloPlay::TellEnd(Turn& turn, const std::shared_ptr<Game>& game) {
    Link* const link = game->players[0]->link;
    if (!link) return;
    for (const auto& end : game->state.ends()) turn.Send(*link, {end.id(), 0, end.body()});
    turn.Change(game).mutable_sides(0)->set_knowsend(true);
}

std::int64_t SoloPlay::GoOn(Turn& turn, const std::shared_ptr<Game>& game) {
    const std::int64_t now = server_.Now();
    if (const std::int64_t until = game->state.keptuntil()) {
        if (until > now) return until;
        turn.Change(game).Clear();
        return 0;
    }
    if (HasClosed(game->state)) {
        BreakOff(turn, game);
        return game->state.keptuntil();
    }
    // One hole at a time has a clock, and only while its player is there.
    const auto& player = game->players[0];
    const std::int64_t end = game->state.sides(0).hitendtime(), due = end + BallInPlay::kGrace;
    if (!end || !player->link || game->state.isbetween()) return 0;
    if (due > now) return due;
    const HoleInPlay hole = HoleOf(game->state);
    kept::Game& state = turn.Change(game);
    if (!hole.map) {
        state.Clear();
        return 0;
    }
    const StrikeData strike = BallInPlay(server_, hole, state, 0).TimeOut(*player);
    const bool isOver = IsOver(state, hole);
    TellStrike(turn, *game, strike, isOver ? 0 : state.sides(0).hitendtime());
    if (isOver) Finish(turn, game, hole);
    return isOver ? state.keptuntil() : state.sides(0).hitendtime() + BallInPlay::kGrace;
}
