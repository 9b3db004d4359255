// From a player's request to a stroke that everybody sees, and how long there is for the next one. A kind of match only
// says which hole it is, when it is over, and what follows.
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
    static constexpr std::int64_t kGrace = 2000;  // milliseconds, for what is under way when the time is up
    static constexpr int kStandIn = 30;           // skill of the golfer who strikes for somebody

    BallInPlay(LeagueServer& server, const HoleInPlay& hole, kept::Game& game, int side, bool isPlayoff = false);

    // Null, and nothing has changed, for what no game would send. Requests of all kinds share their fields.
    template <class Request>
    const proto::StrikeData* Strike(const Request& request, Player& player) {
        return Strike(AskedBy(request), player);
    }
    struct Asked {
        int club, ball, strength, angle;
        bool in;  // heard from developers alone, since anybody can ask for it
    };
    static Asked AskedBy(const auto& request) {
        return {request.clubid(), request.ballid(), request.strength(), request.angle(), request.isinhole()};
    }
    const proto::StrikeData* Strike(const Asked& asked, Player& player);
    std::optional<Swing> Read(const Asked& asked, const Player& player) const;  // none while the ball still rolls
    // A swing that is known to be sound.
    const proto::StrikeData& Strike(const Swing& swing, proto::StrikeData::ErrorCode error = proto::StrikeData::NONE);
    const proto::StrikeData& StrikeTrue(const Swing& swing);  // without a miss of its own
    const proto::StrikeData& DropIn();                        // whatever the last stroke came to, it went in

    // Nobody struck in time. The first time that is a stroke without a ball; the next time in a row, and in a playoff,
    // a golfer strikes for him.
    const proto::StrikeData& TimeOut(Player& player);
    const proto::StrikeData& StrikeFor(Player& player);

    static void Open(kept::Side& side, std::int64_t now);  // who comes to a hole, or back to it, finds his ball at rest

    Lie TheLie() const;
    bool IsIn() const;
    bool IsRolling() const;  // and nobody may strike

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
