// What holes that a player plays alone have in common. A kind of them says which hole it is, when it is over, and what
// follows.
#pragma once

#include "server/LeagueServer.h"
#include "server/Strikes.h"

class SoloPlay {
public:
    virtual ~SoloPlay() = default;

protected:
    SoloPlay(LeagueServer& server, MatchKind kind);

    virtual HoleInPlay HoleOf(const kept::Game& state) = 0;
    virtual int MostStrokes(const HoleInPlay& hole) const { return hole.MostStrokes(); }
    // Everything that comes of a hole: End, or the next one.
    virtual void Finish(Turn& turn, const std::shared_ptr<Game>& game, const HoleInPlay& hole) = 0;
    // Whether the contest has closed, and the game with it.
    virtual bool HasClosed(const kept::Game&) const { return false; }
    virtual void BreakOff(Turn&, const std::shared_ptr<Game>&) {}
    virtual void TellStrike(Turn& turn, const Game& game, const proto::StrikeData& strike, std::int64_t next) = 0;

    std::shared_ptr<Game> Running(const Player& player) const;  // null for one that is over, too
    // `scene`: course, hole, weather and the like.
    std::shared_ptr<Game> Begin(Turn& turn, const kept::Game& scene);
    // He comes to it, for the first time or again: only now there is a clock.
    void Open(Turn& turn, const std::shared_ptr<Game>& game);
    // The pushes that tell of it go out now, and again when he was not there.
    template <class... Notifies>
    void End(Turn& turn, const std::shared_ptr<Game>& game, const Notifies&... notifies) {
        kept::Game& state = turn.Change(game);
        (AddEnd(state, PushOf<Notifies>::kId, notifies.SerializeAsString()), ...);
        End(turn, game);
    }

    template <class Info>
    static void Show(const Game& game, Info* info) {
        const kept::Game& state = game.state;
        info->set_vsid(state.id());
        info->set_starttime(state.starttime());
        info->set_courseid(state.courseid());
        info->set_hole(state.hole());
        info->set_windspeed(state.windspeed());
        info->set_windangle(state.windangle());
        info->set_temp(state.temp());
        *info->mutable_role1() = state.sides(0).role();
        *info->mutable_report1() = state.sides(0).report();
        info->set_hitendtime(state.sides(0).hitendtime());
        if constexpr (requires { info->set_ballid(0); }) info->set_ballid(state.ballid());
    }
    // A login leads back into the game that he came to last.
    template <class Info>
    void Resume(Turn& turn, Info* (proto::LoginResp::*info)(), proto::LoginResp& reply) {
        const auto game = server_.TheGames().Latest(*turn.Me());
        if (!game || game->Kind() != kind_) return;
        ComeBack(turn, game);
        Show(*game, (reply.*info)());
    }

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

    static bool IsIn(const kept::Game& state);
    static int Strokes(const kept::Game& state) { return state.sides(0).report().strikes_size(); }

    LeagueServer& server_;
    const MatchKind kind_;

private:
    bool IsOver(const kept::Game& state, const HoleInPlay& hole) const;
    static void AddEnd(kept::Game& state, int id, const std::string& body);
    void ComeBack(Turn& turn, const std::shared_ptr<Game>& game);
    void End(Turn& turn, const std::shared_ptr<Game>& game);
    void TellEnd(Turn& turn, const std::shared_ptr<Game>& game);
    std::int64_t GoOn(Turn& turn, const std::shared_ptr<Game>& game);
};
