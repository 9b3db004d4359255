// Computes one stroke in the league, except in the green challenge (GreenChallengeSession). The league's server, the
// screen's preview, AutoGolfer and ./play --hole all use this code, so their results are the same.
//     Stroke stroke(map);
//     Lie lie = TeeOf(map);
//     const Swing swing{.club = GetBestClub(map, lie), .power = 1, .bearing = 4};
//     const StrokeResult& end = stroke.Play(lie, swing, wind, deviation);
//     lie = LieForNextStroke(lie, end.lie);
#pragma once

#include <optional>
#include <vector>

#include "data/conf/ConfConst.h"
#include "data/conf/ConfPvpEnums.h"
#include "league/ball/GolfBallistics.h"

// Where a ball lies: `x` and `y` are thousandths of a map pixel, as in messages between client and server.
struct Lie {
    int x = 0, y = 0;
    ConfPvpGroundTypeEnum ground = ConfPvpGroundTypeEnum::TEE_BOX;
    bool operator==(const Lie&) const = default;
};

Lie LieAt(const MapInfo& map, Vector2Double position, ConfPvpGroundTypeEnum ground);
Lie TeeOf(const MapInfo& map);
Lie PlayoffTeeOf(const MapInfo& map);                          // the normal tee on holes without a tee for play-offs
Vector2Double PositionOf(const MapInfo& map, const Lie& lie);  // in metres
double MetersToHole(const MapInfo& map, const Lie& lie);
double BearingToHole(const MapInfo& map, const Lie& lie);  // degrees, -180 to 180

// Where the next stroke starts: at `end`, or again at `start` when the ball ended in water or out of bounds.
Lie LieForNextStroke(const Lie& start, const Lie& end);
// The clubs that the game picks on one kind of ground. On some, the distance to the hole decides: `farClub` is for more
// than `maxYards`, `club` for the rest.
struct ClubRule {
    ConfPvpGroundTypeEnum ground;
    ConfPvpClubEnum club;
    int maxYards = 0;
    std::optional<ConfPvpClubEnum> farClub = {};
};
const std::vector<ClubRule>& ClubRules();  // one for each ground from which strokes are made
// The club that the game picks by these rules. In a play-off it is always the driver.
ConfPvpClubEnum GetBestClub(const MapInfo& map, const Lie& lie, bool isPlayoff = false);
// All clubs that GetBestClub can return. No stroke is made with any other.
const std::vector<ConfPvpClubEnum>& PlayableClubs();
// The speed at which a ball leaves the club at full power, m/s.
double FullPowerBallSpeed(ConfPvpClubEnum club, int star, int ball = ConfPvpConst::NORMAL_BALL_ID);
// How many seconds the power gauge takes from 0 to its top. `moveTime` is the value in the hole's row, in milliseconds.
float PowerGaugeSeconds(int moveTime, ConfPvpClubEnum club, int star);

struct Swing {
    ConfPvpClubEnum club = ConfPvpClubEnum::W1;
    int star = 1;
    int ball = ConfPvpConst::NORMAL_BALL_ID;
    double power = 1;    // 1: full power; at most 1.15
    double bearing = 0;  // degrees
};

// A swing as it is sent to the server: strength in millionths of a percent, angle in millionths of a degree. Screen and
// server both create their Swing from these rounded numbers, so that a putt rolls exactly as in its preview. Putts
// always use the normal ball.
struct SentSwing {
    int strength = 0, angle = 0;
    Swing ToSwing(ConfPvpClubEnum club, int star, int ball = ConfPvpConst::NORMAL_BALL_ID) const;
};

struct Wind {
    double speed = 0, bearing = 0;  // speed in m/s; bearing in degrees, the direction in which the wind blows
};

struct StrokeResult {
    struct Point {
        double x = 0, y = 0, z = 0;
    };
    Lie lie;                     // `ground` is HOLE when the ball is in the hole
    Vector2Double restPosition;  // where the ball comes to rest; in metres, like the positions below
    Vector2Double touchdown;
    Point apex;               // highest point of the flight
    std::vector<Point> path;  // some points of the flight, or of a putt's roll; the last one is `restPosition`
    double duration = 0;      // seconds until the ball rests or drops into the hole
    double speed = 0, bearing = 0, spinRpm = 0;  // when the ball leaves the club
    bool isPuttTooFast = false;                  // a putt that rolled over the hole and went on
};

class Stroke {
public:
    explicit Stroke(const MapInfo& map);  // the map must outlive this object

    // `deviation`: how far the ball starts off its line, -1 to 1, where 1 is the maximum for this club, ball and power.
    // Putts ignore `deviation` and `wind`. The result is valid until the next call.
    const StrokeResult& Play(const Lie& lie, const Swing& swing, const Wind& wind, double deviation);

    const GolfBallistics& Ball() const { return ball_; }  // still has all states of the last stroke

private:
    const StrokeResult& FillResult(GolfBallistics::State last, const std::vector<GolfBallistics::State>& pathStates);
    ConfPvpGroundTypeEnum GroundAt(const Vector2Double& position) const;

    const MapInfo& map_;
    GolfBallistics ball_;
    Vector2Double start_;
    StrokeResult result_;
};
