// Draws the green challenge in three dimensions, seen from behind the ball towards the flag. It shows a session and
// never changes it. Each frame computes flat shapes and paints them from back to front. No picture is kept, so a moving
// camera costs no more than a still one.
#pragma once

#include "engine/canvas/Confetti.h"
#include "engine/canvas/Graphic.h"
#include "league/green/GreenChallengeSession.h"
#include "league/green/screens/GreenBall.h"
#include "league/green/screens/GreenCamera.h"
#include "league/green/screens/GreenChallengePullVisual.h"
#include "league/green/screens/GreenGrid.h"
#include "league/green/screens/GreenLandscape.h"
#include "league/green/screens/PuttPath.h"

class GreenChallengeView final : public Graphic {
public:
    static constexpr float HoleRimBounceHeight = 0.15f, HoleRimBounceSeconds = 0.3f;

    Field<Confetti> holeSparkles{this, "holeSparkles", kOptional};

    void Initialize(GreenChallengeSession* session);  // the session must live until Release
    void Release();
    const GreenChallengeSession* Session() const { return session_; }

    // ── the camera ──
    const PerspectiveCamera& SceneCamera() const { return camera_.Perspective(); }
    bool CameraMoving() const { return camera_.IsMoving(); }
    void FrameBall(Vec2 position, bool immediate);
    Vec3 World(Vec2 mapPoint, float lift = 0) const { return world_(mapPoint, lift); }
    Vec3 SurfaceNormal() const { return world_.up; }
    // Convert between positions in the picture, 0 to 1 from its bottom-left corner, and in the graphic's units.
    Vec2 ToLocalPosition(Vec2 picturePosition) const;
    Vec2 ToPicturePosition(Vec2 localPosition) const;
    Vec2 BallLocalPosition() const;

    // ── the grid ──
    void SetGridSpacing(float spacing) { grid_.SetGridSpacing(spacing); }
    void ShowGridForStroke(Vec2 position, bool immediate);
    void HideGrid(bool immediate) { grid_.FadeGridTo(0, immediate); }

    // ── before the putt ──
    // Shows the first part of the putt: this fraction of the way to the hole, or of the whole putt when that is
    // shorter.
    void DrawPreviewFraction(const GreenShot& shot, float fraction, bool allowHoleHint);
    void SetTrajectoryStyle(bool groundGlow) { path_.groundGlow = groundGlow; }
    float VisiblePreviewLength() const { return path_.Length(); }
    void HidePreview(bool keepHoleHint = false);
    void SetHoleHintVisible(bool visible);
    bool HoleHintVisible() const { return hintSeconds_ >= 0; }
    void ShowAutoPuttHint(const GreenShot& shot);
    float GetPullDistance(float degrees) const;  // length of a full pull in metres, which must fit into the picture
    void PreviewPull(float power, float degrees, bool willReset);
    void HidePull() { pull_.Hide(); }
    const GreenChallengePullVisual& PullVisual() const { return pull_; }
    void PosePutter(Vec2 point, float aimDegrees, float swingDegrees);
    void HidePutter() { putter_.isVisible = false; }

    // ── the putt ──
    void BeginShot();
    void SetBall(Vec2 position, bool roll, bool enteringHole, float lift);
    void AddTrail(Vec2 point);
    void BeginTrail() { trailPoints_.clear(); }
    void StopBallTrail(bool clear) { ball_.StopTrail(clear); }
    void ClearBallLift();
    void Sink(Vec2 entry, float progress);
    void PlayHoleEffect();
    void ResetBallAppearance();
    const GreenBall& Ball() const { return ball_; }

    void Draw(Brush& brush) override;
    void OnLateFrame() override;
    void OnDisable() override;

private:
    struct Putter {
        Vec3 head, pivot, forward, sideways;
        bool isVisible = false;
    };
    Vec3 AimDirectionFrom(Vec2 ballPosition, float degreesRightOfHole) const;
    void RefreshOutput(bool immediate);
    void ClearHoleEffect();
    void PaintCup(PerspectivePen& pen) const;
    void PaintHoleHint(PerspectivePen& pen) const;
    void PaintFlag(PerspectivePen& pen) const;
    void PaintPutter(PerspectivePen& pen) const;
    void PaintBall(PerspectivePen& pen) const;
    void PaintGhostBall(PerspectivePen& pen) const;

    GreenChallengeSession* session_ = nullptr;
    MapToWorld world_;
    GreenCamera camera_;
    GreenLandscape ground_;
    GreenGrid grid_;
    GreenBall ball_;
    PuttPath path_;
    GreenChallengePullVisual pull_;
    Putter putter_;
    std::vector<Vec3> trailPoints_;                // the line behind the rolling ball
    float hintSeconds_ = -1, effectSeconds_ = -1;  // seconds since the hint and the effect began; -1: not shown
    float clock_ = 0;
    Vec2 framedBallPosition_;  // the camera was set up for a ball at this position
    Vec2 pictureSize_;
    float secondsSinceResize_ = 0;
};
