// Turns a player's request into a stroke that all players see, strikes for players whose time is up, and sets the
// deadline for the next stroke. All kinds of games but the green challenge use it, and only say which hole is played,
// when it is over, and what follows.
//     BallInPlay ball(server, hole, turn.Change(game), side);
//     const StrikeData* strike = ball.Strike(request, *turn.Me());
//     if (!strike) return FAIL;
#pragma once

#include "league/ball/Stroke.h"
#include "server/Game.h"

class LeagueServer;

// A hole as it is played in a game.
struct HoleInPlay {
    const GolfBallistics::MapInfo* map = nullptr;  // null: there is no such hole
    int par = 0, gaugeTime = 0;
    Wind wind;
    int ball = ConfPvpConst::NORMAL_BALL_ID;

    int MostStrokes() const { return par + ConfPvpConst::MAX_OVER_PAR_STROKES; }
};
Wind WindOf(const kept::Game& game);

class BallInPlay {
public:
    static constexpr std::int64_t kGrace = 2000;  // milliseconds that a request may come too late or too early
    static constexpr int kStandIn = 30;           // skill of the computer golfer who strikes for a player

    BallInPlay(LeagueServer& server, const HoleInPlay& hole, kept::Game& game, int side, bool isPlayoff = false);

    // Returns null and changes nothing if no proper client would send the request. Strike requests of all kinds of
    // games have the fields that AskedBy reads.
    template <class Request>
    const proto::StrikeData* Strike(const Request& request, Player& player) {
        return Strike(AskedBy(request), player);
    }
    struct Asked {
        int club, ball, strength, angle;
        bool in;  // the ball is to go in; only developers may ask for it
    };
    static Asked AskedBy(const auto& request) {
        return {request.clubid(), request.ballid(), request.strength(), request.angle(), request.isinhole()};
    }
    const proto::StrikeData* Strike(const Asked& asked, Player& player);
    std::optional<Swing> Read(const Asked& asked, const Player& player) const;  // none if it is invalid or too early
    // For a swing that is known to be valid.
    const proto::StrikeData& Strike(const Swing& swing, proto::StrikeData::ErrorCode error = proto::StrikeData::NONE);
    const proto::StrikeData& StrikeTrue(const Swing& swing);  // without random error
    const proto::StrikeData& DropIn();                        // lets the last stroke end in the hole

    // The player has missed the deadline. That costs a stroke; from the second time in a row on, and in a play-off, a
    // computer golfer strikes for them.
    const proto::StrikeData& TimeOut(Player& player);
    const proto::StrikeData& StrikeFor(Player& player);

    // A player who opens a hole, or returns to it, finds the ball at rest.
    static void Open(kept::Side& side, std::int64_t now);

    Lie TheLie() const;
    bool IsIn() const;
    bool IsRolling() const;  // no stroke is accepted yet

private:
    std::int64_t Elapsed() const;
    const proto::StrikeData& Strike(const Swing& swing, proto::StrikeData::ErrorCode error, double chance);
    const proto::StrikeData& Add(proto::StrikeData strike, double seconds);

    LeagueServer& server_;
    const HoleInPlay& hole_;
    kept::Game& game_;
    kept::Side& side_;
    const bool isPlayoff_;
};
