/*
 * Runs the stroke clock of a solo game on whole holes. Open sets a deadline, and then either the
 * player's stroke, taken by Strike in the header, or a timeout in UpdateRunningGame moves the game
 * on. Both ask IsOver after the stroke and pass a finished hole to FinishHole. While isbetween is
 * set, no stroke is taken or timed out until Open clears it and moves on to the next hole.
 */
#include "server/SoloHoleGames.h"

#include <algorithm>

#include "server/Times.h"

using namespace proto;

bool SoloHoleGames::IsOver(const stored::Game& state, const HoleInPlay& hole) const {
    return HasHoledOut(state) || StrokeCount(state) >= MaxStrokes(hole);
}

void SoloHoleGames::Open(Transaction& transaction, const std::shared_ptr<Game>& game) {
    server_.TheGames().StopOtherGameClocks(transaction, game);
    stored::Game& state = transaction.Change(game);
    if (state.isbetween()) {
        state.set_isbetween(false);
        state.set_hole(state.hole() + 1);
        state.mutable_sides(0)->clear_report();
    }
    const std::int64_t now = server_.Now();
    const int seconds = ConfPvpConst::MATCH_STRIKE_MAX_WAIT_SECONDS + ConfPvpConst::MATCH_BEGIN_MAX_WAIT_SECONDS;
    auto& side = *state.mutable_sides(0);
    // The new deadline is later than the old one even if the clock has gone back: an old deadline
    // of 5000 and a sum of 4000 give 5001.
    side.set_hitendtime(std::max(side.hitendtime() + 1, now + seconds * kSecond));
    BallInPlay::OnHoleOpened(side, now);
    server_.TheGames().Update(transaction, game);
}

NextUpdateTime SoloHoleGames::UpdateRunningGame(Transaction& transaction, const std::shared_ptr<Game>& game) {
    const std::int64_t now = server_.Now();
    if (IsContestClosed(game->state)) {
        EndUnfinishedGame(transaction, game);
        return game->state.keptuntil();
    }
    // Only one of a player's holes has a running clock, and only while the player is online.
    const auto& player = game->players[0];
    // The player is told the deadline alone; the penalty waits for the tolerance on top.
    const std::int64_t deadline = game->state.sides(0).hitendtime(),
                       strikeTime = deadline + BallInPlay::kRequestToleranceMs;
    if (!deadline || !player->connection || game->state.isbetween()) return 0;
    if (strikeTime > now) return strikeTime;
    const HoleInPlay hole = HoleOf(game->state);
    stored::Game& state = transaction.Change(game);
    if (!hole.map) {
        state.Clear();
        return 0;
    }
    const StrikeData strike = BallInPlay(server_, hole, state, 0).PenalizeTimeout(*player);
    const bool isOver = IsOver(state, hole);
    NotifyStrike(transaction, *game, strike, isOver ? 0 : state.sides(0).hitendtime());
    if (isOver) FinishHole(transaction, game, hole);
    return isOver ? state.keptuntil() : state.sides(0).hitendtime() + BallInPlay::kRequestToleranceMs;
}
