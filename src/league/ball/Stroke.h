// Computes one stroke in the league, except in the green challenge (GreenChallengeSession). The league's server, the
// screen's preview, AutoGolfer and ./play --hole all use this code, so their results are the same.
//     Stroke stroke(map);
//     Lie lie = TeeOf(map);
//     const StrokeEnd& end = stroke.Play(lie, {.club = GetBestClub(map, lie), .power = 1, .bearing = 4}, wind, chance);
//     lie = NextLie(lie, end.lie);
#pragma once

#include <vector>

#include "data/conf/ConfConst.h"
#include "league/ball/GolfBallistics.h"

// Where a ball lies: `x` and `y` are thousandths of a map pixel, as in messages between client and server.
struct Lie {
    int x = 0, y = 0;
    ConfPvpGroundTypeEnum ground = ConfPvpGroundTypeEnum::TEE_BOX;
    bool operator==(const Lie&) const = default;
};

Lie LieAt(const GolfBallistics::MapInfo& map, Vector2Double place, ConfPvpGroundTypeEnum ground);
Lie TeeOf(const GolfBallistics::MapInfo& map);
Lie ExtraTeeOf(const GolfBallistics::MapInfo& map);  // for play-offs; the normal tee on holes without a second one
Vector2Double PlaceOf(const GolfBallistics::MapInfo& map, const Lie& lie);  // in metres
double MetersToHole(const GolfBallistics::MapInfo& map, const Lie& lie);
double BearingToHole(const GolfBallistics::MapInfo& map, const Lie& lie);  // degrees, -180 to 180

// Where the next stroke starts: at `end`, or again at `start` when the ball ended in water or out of bounds.
Lie NextLie(const Lie& start, const Lie& end);
// The club that the game picks, by the ground and the distance to the hole. In a play-off it is always the driver.
ConfPvpClubEnum GetBestClub(const GolfBallistics::MapInfo& map, const Lie& lie, bool isExtraGame = false);
// All clubs that GetBestClub can return. No stroke is made with any other.
const std::vector<ConfPvpClubEnum>& ClubsInUse();
// The speed at which a ball leaves the club at full power, m/s.
double ClubSpeed(ConfPvpClubEnum club, int star, int ball = ConfPvpConst::NORMAL_BALL_ID);
// How many seconds the power gauge takes from 0 to its top. `moveTime` is the hole's value, in milliseconds.
float GaugeSeconds(int moveTime, ConfPvpClubEnum club, int star);

struct Swing {
    ConfPvpClubEnum club = ConfPvpClubEnum::W1;
    int star = 1;
    int ball = ConfPvpConst::NORMAL_BALL_ID;
    double power = 1;    // part of the club's full speed, up to 1.15
    double bearing = 0;  // degrees
};

// A swing as it is sent to the server: in millionths of a percent and of a degree. Screen and server both make their
// Swing from this, so that a putt rolls exactly as its preview did. Putts always use the normal ball.
struct SentSwing {
    int strength = 0, angle = 0;
    Swing With(ConfPvpClubEnum club, int star, int ball = ConfPvpConst::NORMAL_BALL_ID) const;
};

struct Wind {
    double speed = 0, bearing = 0;  // m/s; degrees, the direction in which it blows
};

struct StrokeEnd {
    struct Point {
        double x = 0, y = 0, z = 0;
    };
    Lie lie;             // its ground is HOLE when the ball is in
    Vector2Double rest;  // metres, like the places below
    Vector2Double touchdown;
    Point apex;               // highest point of the flight
    std::vector<Point> path;  // some points of the flight, or of a putt's roll; the last one is `rest`
    double duration = 0;      // seconds, until the ball is at rest or in
    double speed = 0, bearing = 0, spinRpm = 0;  // with which the ball left the club
    bool tooFast = false;                        // a putt that rolled over the hole and went on
};

class Stroke {
public:
    explicit Stroke(const GolfBallistics::MapInfo& map);  // the map must live as long as this

    // `chance`, -1 to 1, turns the ball off its line; 1 is as far as club and ball allow. Putts ignore `chance`
    // and `wind`. The result is valid until the next call.
    const StrokeEnd& Play(const Lie& lie, const Swing& swing, const Wind& wind, double chance);

    const GolfBallistics& Ball() const { return ball_; }  // with all states of the last stroke

private:
    const StrokeEnd& Finish(GolfBallistics::State last, const std::vector<GolfBallistics::State>& way);
    ConfPvpGroundTypeEnum GroundAt(const Vector2Double& place) const;

    const GolfBallistics::MapInfo& map_;
    GolfBallistics ball_;
    Vector2Double from_;
    StrokeEnd end_;
};
