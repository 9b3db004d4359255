// Turns a player's request into a stroke that all players see, strikes for players whose time is up, and sets the
// deadline for the next stroke. All kinds of games but the green challenge use it, and only say which hole is played,
// when it is over, and what follows.
//     BallInPlay ball(server, hole, transaction.Change(game), side);
//     const StrikeData* strike = ball.Strike(request, *transaction.Sender());
//     if (!strike) return FAIL;
#pragma once

#include "league/ball/Stroke.h"
#include "server/Game.h"

class LeagueServer;

// A hole as it is played in a game.
struct HoleInPlay {
    const MapInfo* map = nullptr;  // null: there is no such hole
    int par = 0, gaugeTimeMs = 0;
    Wind wind;
    int ball = ConfPvpConst::NORMAL_BALL_ID;

    int MaxStrokes() const { return par + ConfPvpConst::MAX_OVER_PAR_STROKES; }
};
Wind WindOf(const stored::Game& game);

class BallInPlay {
public:
    static constexpr std::int64_t kRequestToleranceMs = 2000;  // how much too late or too early a request may come
    static constexpr int kSubstituteSkill = 30;                // skill of the computer golfer who strikes for a player

    BallInPlay(LeagueServer& server, const HoleInPlay& hole, stored::Game& game, int side, bool isPlayoff = false);

    // Returns null and changes nothing if the request is invalid or comes too early. Strike requests of all kinds of
    // games have the fields that ToStrikeRequest reads.
    template <class Request>
    const proto::StrikeData* Strike(const Request& request, Player& player) {
        return Strike(ToStrikeRequest(request), player);
    }
    struct StrikeRequest {
        int club, ball, strength, angle;
        bool holesOut;  // the ball shall go in; only developers may request this
    };
    static StrikeRequest ToStrikeRequest(const auto& request) {
        return {request.clubid(), request.ballid(), request.strength(), request.angle(), request.isinhole()};
    }
    const proto::StrikeData* Strike(const StrikeRequest& request, Player& player);
    // None if the request is invalid or comes too early.
    std::optional<Swing> ReadSwing(const StrikeRequest& request, const Player& player) const;
    // For a swing that is known to be valid.
    const proto::StrikeData& Strike(const Swing& swing, proto::StrikeData::ErrorCode error = proto::StrikeData::NONE);
    const proto::StrikeData& StrikeExactly(const Swing& swing);  // without random error
    const proto::StrikeData& HoleOutLastStroke();

    // The player has missed the deadline. That costs a stroke; from the second time in a row on, and in a play-off, a
    // computer golfer strikes for them.
    const proto::StrikeData& PenalizeTimeout(Player& player);
    const proto::StrikeData& StrikeInsteadOfPlayer(Player& player);

    // Call this when the player of `side` opens a hole or returns to it. The ball is at rest then, even if their last
    // stroke was still being shown.
    static void OnHoleOpened(stored::Side& side, std::int64_t now);

    Lie CurrentLie() const;
    bool IsInHole() const;
    bool IsRolling() const;  // no stroke is accepted yet

private:
    std::int64_t MillisecondsSinceGameStart() const;
    const proto::StrikeData& Strike(const Swing& swing, proto::StrikeData::ErrorCode error, double randomError);
    const proto::StrikeData& AddStrike(proto::StrikeData strike, double durationSeconds);

    LeagueServer& server_;
    const HoleInPlay& hole_;
    stored::Game& game_;
    stored::Side& side_;
    const bool isPlayoff_;
};
