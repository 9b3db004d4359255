/*
 * Times the strokes of a solo game. Open sets the deadline for a hole's first stroke. Live then
 * hands a game whose contest has closed to BreakOff, waits, or charges a missed stroke, while a
 * stroke that the player sends goes through Strike in the header. Both paths lead to IsOver and,
 * for a finished hole, to Finish.
 */
#include "server/SoloPlay.h"

#include <algorithm>

#include "server/Times.h"

using namespace proto;

bool SoloPlay::IsOver(const kept::Game& state, const HoleInPlay& hole) const {
    // With a limit of 10, the tenth stroke ends the hole even if the ball is not in.
    return IsIn(state) || Strokes(state) >= MostStrokes(hole);
}

void SoloPlay::Open(Turn& turn, const std::shared_ptr<Game>& game) {
    server_.TheGames().Rest(turn, game);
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
    BallInPlay::Open(side, now);
    server_.TheGames().GoOn(turn, game);
}

std::int64_t SoloPlay::Live(Turn& turn, const std::shared_ptr<Game>& game) {
    const std::int64_t now = server_.Now();
    if (HasClosed(game->state)) {
        BreakOff(turn, game);
        return game->state.keptuntil();
    }
    // One hole at a time has a clock, and only while its player is there.
    const auto& player = game->players[0];
    const std::int64_t end = game->state.sides(0).hitendtime(), due = end + BallInPlay::kGrace;
    if (!end || !player->link || game->state.isbetween()) return 0;
    // Called too early, it changes nothing and returns the time at which the stroke is due.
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
