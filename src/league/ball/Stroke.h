// One stroke of the league. The game server computes it, the automatic golfer plans with it and ./play --hole plays it:
// there is no second form of it.
//     Stroke stroke(map);
//     Lie lie = TeeOf(map);
//     const StrokeEnd& end = stroke.Play(lie, {.club = GetBestClub(map, lie), .power = 1, .bearing = 4}, wind, chance);
//     lie = NextLie(lie, end.lie);
#pragma once

#include <vector>

#include "data/conf/ConfConst.h"
#include "league/ball/GolfBallistics.h"

// Where a ball lies, in thousandths of a map pixel: what both ends of the line know of it.
struct Lie {
    int x = 0, y = 0;
    ConfPvpGroundTypeEnum ground = ConfPvpGroundTypeEnum::TEE_BOX;
    bool operator==(const Lie&) const = default;
};

Lie LieAt(const GolfBallistics::MapInfo& map, Vector2Double place, ConfPvpGroundTypeEnum ground);
Lie TeeOf(const GolfBallistics::MapInfo& map);
Lie ExtraTeeOf(const GolfBallistics::MapInfo& map);  // of a playoff; the first tee where a hole has no other
Vector2Double PlaceOf(const GolfBallistics::MapInfo& map, const Lie& lie);  // in metres
double MetersToHole(const GolfBallistics::MapInfo& map, const Lie& lie);
double BearingToHole(const GolfBallistics::MapInfo& map, const Lie& lie);  // degrees, -180 to 180

// Where the next stroke starts after one that ended at `end`: water and the far side of the posts give the ball back.
Lie NextLie(const Lie& start, const Lie& end);
// The game picks the club by the ground and the distance to the hole; the stroke of a playoff is a drive.
ConfPvpClubEnum GetBestClub(const GolfBallistics::MapInfo& map, const Lie& lie, bool isExtraGame = false);
// All clubs that it ever picks. With the others no stroke is made.
const std::vector<ConfPvpClubEnum>& ClubsInUse();
// How fast a ball leaves the club at full power, m/s.
double ClubSpeed(ConfPvpClubEnum club, int star, int ball = ConfPvpConst::NORMAL_BALL_ID);
// How long the power gauge takes from 0 to its end; `moveTime` is that of the hole, in milliseconds.
float GaugeSeconds(int moveTime, ConfPvpClubEnum club, int star);

struct Swing {
    ConfPvpClubEnum club = ConfPvpClubEnum::W1;
    int star = 1;
    int ball = ConfPvpConst::NORMAL_BALL_ID;
    double power = 1;    // part of the club's full speed, up to 1.15
    double bearing = 0;  // degrees
};

// A swing as it is sent: in millionths of a percent and of a degree. Screen and server both make the swing of it, so
// that a putt rolls here as its line did there, to the last bit. Putts know no balls.
struct SentSwing {
    int strength = 0, angle = 0;
    Swing With(ConfPvpClubEnum club, int star, int ball = ConfPvpConst::NORMAL_BALL_ID) const;
};

struct Wind {
    double speed = 0, bearing = 0;  // m/s, towards
};

struct StrokeEnd {
    struct Point {
        double x = 0, y = 0, z = 0;
    };
    Lie lie;             // HOLE when the ball is in
    Vector2Double rest;  // metres, like all that follows
    Vector2Double touchdown;
    Point apex;               // highest point of the flight
    std::vector<Point> path;  // some places of the flight, or of the roll of a putt; the last one is the rest
    double duration = 0;      // seconds, until the ball is at rest or in
    double speed = 0, bearing = 0, spinRpm = 0;  // as it left the club
    bool tooFast = false;                        // a putt that met the hole and went on
};

class Stroke {
public:
    explicit Stroke(const GolfBallistics::MapInfo& map);  // which must live as long

    // `chance` from -1 to 1 sends the ball off its line as far as club and ball allow. The result holds until the next
    // stroke.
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
