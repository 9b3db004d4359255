// One round of the green challenge: a sloped green, the ball on it and the putter. The client and the server both use
// this class, so they get the same results.
//     GreenChallengeSession session(*maps.GetMapInfo(row->MapId), row);
//     session.ConfigureClub(putter, attributes, ball);
//     session.Restore(&game.report1());
//     const auto [request, shot] = session.CreateStrikeRequest(vsId, putter.Id, ball.Id, 0.6f, -4, false, random);
// The last argument, -1 to 1, turns the putt off the line that Predict has shown, by as much as the putter allows. The
// request already contains this error. The server calls Strike(request), and so does the client: both get the same
// putt. Positions are metres on the course map, x to the right and y forward; angles are degrees, clockwise seen from
// above.
#pragma once

#include <limits>
#include <optional>
#include <utility>
#include <vector>

#include "data/conf/ConfPvpCourses.h"
#include "data/conf/ConfPvpItems.h"
#include "engine/base/Types.h"
#include "league/ball/GolfBallistics.h"
#include "league/green/GreenShot.h"
#include "protocol/MessageCatalogue.h"

// One edge of a ground: its start, the vector to its end, and 1 / the square of its length.
struct GroundEdge {
    Vec2 from, toEnd;
    float inverseSquaredLength = 0;
};

class GreenChallengeSession {
public:
    static constexpr double HoleMaxSpeed = 3;  // m/s; a ball this fast or faster runs over the cup
    static constexpr double DefaultFullPowerSpeed = 9.575385413169862;
    static constexpr float AutoPuttDistance = 2;  // metres; from there the ball is holed automatically
    static constexpr float CenterAimTolerance = 0.001f;

    using Shot = GreenShot;
    using Sample = GreenShot::Sample;

    // Throws std::invalid_argument unless the map is valid and has its hole and tee on the green. Without `course`, the
    // map's own tee and slope are used.
    GreenChallengeSession(const MapInfo& map, const ConfPvpGreenCourseMap* course);
    GreenChallengeSession(const GreenChallengeSession&) = delete;
    GreenChallengeSession& operator=(const GreenChallengeSession&) = delete;

    void SetFullPowerSpeed(double speed);  // speed for a full pull; throws std::out_of_range unless it is above 0
    void ConfigureClub(const ConfPvpClub& club, const ConfPvpClubAttribute& attributes, const ConfPvpBall& ball);
    void ConfigurePutterGuide(bool active, int bonusPercent);
    // Takes over the player's strokes from the server's report; null: none yet.
    void Restore(const proto::ReportData* report);

    const MapInfo& Map() const { return map_; }
    const GroundInfo& Green() const { return *green_; }
    Vec2 Hole() const { return hole_; }
    Vec2 Start() const { return start_; }
    Vec2 Downhill() const { return downhill_; }  // unit vector
    Vec2 Position() const { return position_; }  // position of the ball
    int Strokes() const { return strokes_; }
    double Distance() const;  // from the ball to the hole
    bool NearHole() const { return Distance() <= AutoPuttDistance; }
    double BestSpeed();  // m/s; the speed that just reaches the hole when aimed at it; computed when first needed
    double MaximumSpeed() const { return maximumSpeed_; }
    double FullPowerSpeed() const { return fullPowerSpeed_; }
    double EffectiveFullPowerSpeed() const { return std::min(maximumSpeed_, fullPowerSpeed_); }
    float GuideFraction() const;  // the preview may show this part of the way to the hole
    bool DebugOverride() const { return debugOverride_; }

    bool ContainsGreen(Vec2 position) const;
    // 0 to 360 degrees on the map; `relativeAngle` is the angle to the direction of the hole.
    float AbsoluteAngle(float relativeAngle) const;
    static float GetRemainingSeconds(std::int64_t endTime, std::int64_t serverTime);  // both in milliseconds
    static float GetGuideFraction(int guidePercent, bool useGuide, int guideBonusPercent);
    static float GetAimDeviation(float offCenterDegrees, float accuracy, float randomSigned);

    // ── shots; these functions don't move the ball. `reuse`: an old shot whose memory can be used for the new one ──
    Shot Predict(float drag, float angleDegrees, Shot reuse = {});
    Shot AutomaticShot() const;  // rolls straight into the cup
    // `angleDegrees` is relative to the direction of the hole. Without `captureHole`, the ball rolls over the cup as if
    // it were not there. With `captureAtCenter`, the shot has a path only if the ball drops through the cup's middle.
    Shot Simulate(Vec2 origin, double speed, double angleDegrees, bool captureAtCenter, bool captureHole,
                  Shot reuse = {});
    std::pair<proto::MatchGreenStrikeReq, Shot> CreateStrikeRequest(std::int64_t vsId, int clubId, int ballId,
                                                                    float amount, float degrees, bool automatic,
                                                                    float randomSigned);
    // Computes the shot for a request. Near the hole, a request that claims that the ball goes in is accepted.
    Shot Strike(const proto::MatchGreenStrikeReq& request);
    // The server's stroke as the screen shows it; none for an invalid stroke. A miss ends at the server's position and
    // time. A ball that drops rolls as `predicted` if that shot drops, too, and otherwise straight into the cup.
    std::optional<Shot> ConfirmShot(const proto::StrikeData& strike, const Shot* predicted);
    // Near the hole: a slow putt that rolls over the middle of the cup, and its aim; null when there is none. Only
    // tests call it.
    const Shot* TrySolveAutoPutt(float& aim);

    // ── for tests and developers, who play without a server ──
    void Reset();
    void ResetBall() { SetBallPosition(start_); }
    void Commit(const Shot& shot);
    void SetDebugSlope(bool enabled, double slopeRate);
    void SetDebugFriction(double friction);
    void SetDebugBallPosition(double azimuth, double distance);

private:
    struct CenterPass {  // where a roll comes closest to the middle of the cup
        float SquaredMiss = 0, Fraction = 0;
        int Segment = -1;
        double Speed = 0, Time = 0;
        bool ValidEntry = false;
    };

    void SetBallPosition(Vec2 ball);
    void ClearPuttCaches();  // needed when the ball's position or the green has changed
    float AngleRelativeToHole(float absoluteAngle) const;
    void RunSimulation(Vec2 origin, double speed, double angleDegrees);
    // The part of the way (0 to 1) at which the ball enters the cup.
    std::optional<float> FindHoleEntryFraction(Vec2 from, Vec2 to) const;
    void RefreshRimBounces(Shot& shot) const;
    Vec2 RestPosition(const proto::StrikeData& strike) const;
    CenterPass FindCenterPass(Vec2 origin, double initialSpeed) const;
    void ConsiderCenterAim(double speed, float angle, float& bestAngle, float& bestError);
    void CaptureBallAtCupCenter(Shot& shot) const;

    MapInfo map_;
    GolfBallistics simulator_;
    GroundInfo* green_ = nullptr;
    double originalSlopeRate_ = 0, originalFriction_ = 0;
    std::vector<GroundEdge> edges_;  // the edges of all grounds
    Vec2 hole_, start_, downhill_, position_;
    float holeRadius_ = 0;
    int strokes_ = 0;
    bool debugOverride_ = false;

    double maximumSpeed_ = std::numeric_limits<double>::infinity(), fullPowerSpeed_ = DefaultFullPowerSpeed;
    float offCenterDegrees_ = 0, accuracy_ = 0;
    int guideLinePercent_ = 0, guideBonusPercent_ = 0;
    bool usePutterGuide_ = false;

    std::optional<double> bestSpeed_;
    bool autoPuttCached_ = false;
    std::optional<Shot> cachedAutoPutt_;
    float cachedAutoAim_ = 0;
};
