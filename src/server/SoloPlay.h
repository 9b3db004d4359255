// Solo games on whole holes, with a deadline for each stroke. A subclass says which hole is played, when it is over,
// and what follows.
#pragma once

#include "server/SoloGames.h"
#include "server/Strikes.h"

class SoloPlay : public SoloGames {
protected:
    using SoloGames::SoloGames;

    virtual HoleInPlay HoleOf(const kept::Game& state) = 0;
    virtual int MostStrokes(const HoleInPlay& hole) const { return hole.MostStrokes(); }
    // The hole is over: counts the result, then ends the game or prepares the next hole.
    virtual void Finish(Turn& turn, const std::shared_ptr<Game>& game, const HoleInPlay& hole) = 0;
    // Whether the contest has closed. BreakOff then ends the game.
    virtual bool HasClosed(const kept::Game&) const { return false; }
    virtual void BreakOff(Turn&, const std::shared_ptr<Game>&) {}
    virtual void TellStrike(Turn& turn, const Game& game, const proto::StrikeData& strike, std::int64_t next) = 0;

    // Starts the clock. If a hole is over, the next one begins.
    void Open(Turn& turn, const std::shared_ptr<Game>& game) override;

    template <class Request, class Reply>
    proto::RetCode Strike(Turn& turn, const Request& request, Reply& reply) {
        const auto game = Running(*turn.Me());
        if (!game || game->state.id() != request.vsid() || game->state.isbetween()) return proto::FAIL;
        const HoleInPlay hole = HoleOf(game->state);
        if (!hole.map) return proto::FAIL;
        const proto::StrikeData* const strike =
            BallInPlay(server_, hole, turn.Change(game), 0).Strike(request, *turn.Me());
        if (!strike) return proto::FAIL;
        *reply.mutable_strike() = *strike;
        const bool isOver = IsOver(game->state, hole);
        reply.set_hitendtime(isOver ? 0 : game->state.sides(0).hitendtime());
        if (isOver) Finish(turn, game, hole);
        server_.TheGames().GoOn(turn, game);
        return proto::SUCCESS;
    }
    template <class Notify>
    static Notify Told(const Game& game, const proto::StrikeData& strike, std::int64_t next) {
        Notify notify;
        notify.set_vsid(game.state.id());
        notify.set_uid(game.players[0]->uid);
        *notify.mutable_strike() = strike;
        notify.set_hitendtime(next);
        return notify;
    }

private:
    bool IsOver(const kept::Game& state, const HoleInPlay& hole) const;
    std::int64_t Live(Turn& turn, const std::shared_ptr<Game>& game) override;
};
