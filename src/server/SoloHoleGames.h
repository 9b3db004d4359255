// Solo games on whole holes, with a deadline for each stroke. A subclass says which hole is played, when it is over,
// and what follows.
#pragma once

#include "server/SoloGames.h"
#include "server/Strikes.h"

class SoloHoleGames : public SoloGames {
protected:
    using SoloGames::SoloGames;

    virtual HoleInPlay HoleOf(const stored::Game& state) = 0;
    virtual int MaxStrokes(const HoleInPlay& hole) const { return hole.MaxStrokes(); }
    // Called when the hole is over: counts the result, then ends the game or prepares the next hole.
    virtual void FinishHole(Transaction& transaction, const std::shared_ptr<Game>& game, const HoleInPlay& hole) = 0;
    // Whether the contest has closed. EndUnfinishedGame is then called.
    virtual bool IsContestClosed(const stored::Game&) const { return false; }
    virtual void EndUnfinishedGame(Transaction&, const std::shared_ptr<Game>&) {}
    virtual void NotifyStrike(Transaction& transaction, const Game& game, const proto::StrikeData& strike,
                              std::int64_t nextDeadline) = 0;

    // Starts the clock. If a hole is over, the next one begins.
    void Open(Transaction& transaction, const std::shared_ptr<Game>& game) override;

    template <class Request, class Reply>
    proto::RetCode Strike(Transaction& transaction, const Request& request, Reply& reply) {
        const auto game = RunningGame(*transaction.Sender());
        if (!game || game->state.id() != request.vsid() || game->state.isbetween()) return proto::FAIL;
        const HoleInPlay hole = HoleOf(game->state);
        if (!hole.map) return proto::FAIL;
        const proto::StrikeData* const strike =
            BallInPlay(server_, hole, transaction.Change(game), 0).Strike(request, *transaction.Sender());
        if (!strike) return proto::FAIL;
        *reply.mutable_strike() = *strike;
        const bool isOver = IsOver(game->state, hole);
        reply.set_hitendtime(isOver ? 0 : game->state.sides(0).hitendtime());
        if (isOver) FinishHole(transaction, game, hole);
        server_.TheGames().Update(transaction, game);
        return proto::SUCCESS;
    }
    template <class Notify>
    static Notify StrikeNotification(const Game& game, const proto::StrikeData& strike, std::int64_t nextDeadline) {
        Notify notify;
        notify.set_vsid(game.state.id());
        notify.set_uid(game.players[0]->uid);
        *notify.mutable_strike() = strike;
        notify.set_hitendtime(nextDeadline);
        return notify;
    }

private:
    bool IsOver(const stored::Game& state, const HoleInPlay& hole) const;
    NextUpdateTime UpdateRunningGame(Transaction& transaction, const std::shared_ptr<Game>& game) override;
};
