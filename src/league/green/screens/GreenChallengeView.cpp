/*
 * Keeps the picture of the green in step with the session: it places the ball, camera, grid,
 * predicted path, pull, putter and hole effect on the sloped surface. Initialize must come first,
 * since many methods use the session unchecked. After that, OnLateFrame advances the animations
 * and adapts the camera to the picture's size, until Release drops the session. Positions on the
 * green are Vec2; world_ turns them into 3D points, which the camera projects to picture positions
 * from 0 to 1, and these are then scaled to the canvas.
 */
#include "league/green/screens/GreenChallengeView.h"

#include <algorithm>
#include <cmath>

#include "engine/base/Clock.h"
#include "league/green/screens/GreenChallengeDragInput.h"

namespace {
constexpr float kBallRadius = GreenBall::DisplayBallRadius;
constexpr float kMaximumSurfaceAngle = 5, kDebugSurfaceAngle = 20;  // degrees
constexpr float kResizeDelaySeconds = 0.2f;  // seconds for which a new size must last before the camera adapts
constexpr std::size_t kMaxTrailPoints = 512;
}  // namespace

void GreenChallengeView::Initialize(GreenChallengeSession* session) {
    session_ = session;
    const auto& green = session->Green();
    // Set before the rest, because the ground, the ball and the camera are all placed with it.
    world_ = SlopeRotation(green.slopeRate, session->Downhill(),
                           session->DebugOverride() ? kDebugSurfaceAngle : kMaximumSurfaceAngle);
    ground_.Build(*session, world_);
    trailPoints_.clear();
    trailPoints_.reserve(kMaxTrailPoints);
    SetBall(session->Position(), false, false, 0);
    grid_.UpdateGridEllipse(session->Position(), session->Hole());
    HideGrid(true);
    // An immediate refresh sets the aspect ratio but returns before framing, so FrameBall has to
    // follow.
    RefreshOutput(true);
    FrameBall(session->Position(), true);
}

void GreenChallengeView::Release() {
    // Must run while the session is still set: OnDisable does nothing without one, and lowering
    // the ball needs it.
    OnDisable();
    session_ = nullptr;
}

// ── the camera ──

void GreenChallengeView::FrameBall(Vec2 position, bool immediate) {
    framedBallPosition_ = position;
    camera_.FrameBall(world_, position, kBallRadius, session_->Hole(), immediate);
}

void GreenChallengeView::RefreshOutput(bool immediate) {
    const Vec2 size = Rect()->Size();
    // Without a real size yet, the camera keeps its aspect ratio, and a height of zero is never
    // divided by.
    if (size.x < 2 || size.y < 2) return;
    if (size != pictureSize_) {
        pictureSize_ = size;
        // Each change restarts the wait, so the camera does not adapt again and again while the
        // size is still changing.
        secondsSinceResize_ = 0;
    }
    secondsSinceResize_ += Clock::UnscaledDeltaTime();
    const float aspect = size.x / size.y;
    // A new size with the same proportions needs no new framing.
    if (std::abs(aspect - camera_.Perspective().aspect) < 0.001f ||
        (!immediate && secondsSinceResize_ < kResizeDelaySeconds))
        return;
    camera_.SetAspect(aspect);
    if (immediate) return;
    // The pull's stored points were measured with the old view, so it can't go on after the camera
    // changes.
    if (auto* const input = GetNode()->Get<GreenChallengeDragInput>()) input->Cancel();
    FrameBall(framedBallPosition_, false);
}

Vec2 GreenChallengeView::ToLocalPosition(Vec2 picturePosition) const {
    const Box box = Rect()->LocalBox();
    // In a box from -400 with a width of 800, a picture position of 0.25 becomes -200.
    return {box.x + picturePosition.x * box.width, box.y + picturePosition.y * box.height};
}
Vec2 GreenChallengeView::ToPicturePosition(Vec2 localPosition) const {
    const Box box = Rect()->LocalBox();
    // The inverse of ToLocalPosition; the box must not be empty.
    return {(localPosition.x - box.x) / box.width, (localPosition.y - box.y) / box.height};
}
Vec2 GreenChallengeView::BallLocalPosition() const {
    const Vec3 projected = SceneCamera().Project(ball_.Middle(world_));
    return ToLocalPosition({projected.x, projected.y});
}

void GreenChallengeView::OnLateFrame() {
    if (!session_) return;
    const float seconds = Clock::UnscaledDeltaTime();
    clock_ += seconds;
    // A negative time means that the hint is off; the effect's time below works the same way.
    if (hintSeconds_ >= 0) hintSeconds_ += seconds;
    if (effectSeconds_ >= 0) effectSeconds_ += seconds;
    path_.Step(seconds);
    grid_.Step(seconds);
    ball_.Step(seconds);
    camera_.Step(seconds);
    RefreshOutput(false);
}

void GreenChallengeView::OnDisable() {
    if (!session_) return;
    pull_.Hide();
    SetHoleHintVisible(false);
    HideGrid(true);
    StopBallTrail(true);
    ClearBallLift();
}

// ── before the putt ──

void GreenChallengeView::ShowGridForStroke(Vec2 position, bool immediate) {
    grid_.UpdateGridEllipse(position, session_->Hole());
    grid_.SetGridOpacity(immediate ? 1 : 0);
    grid_.FadeGridTo(1, immediate);
}

void GreenChallengeView::DrawPreviewFraction(const GreenShot& shot, float fraction, bool allowHoleHint) {
    if (fraction <= 0) {
        path_.Hide();
        return SetHoleHintVisible(false);
    }
    float puttLength = 0;
    for (std::size_t i = 1; i < shot.Samples.size(); ++i)
        puttLength += Length(shot.Samples[i].Position - shot.Samples[i - 1].Position);
    // The fraction applies to the shorter of the putt and the session's distance: for a putt of 6
    // and a distance of 4, half shows 2. With fewer than two samples the length is zero, and the
    // hole hint stays off.
    const float maxLength = std::min(puttLength, static_cast<float>(session_->Distance()));
    path_.Show(shot, std::min(1.f, fraction) * maxLength);
    SetHoleHintVisible(allowHoleHint && shot.InHole && !shot.OutsideGreen && puttLength > 0 &&
                       puttLength <= path_.Length() + 0.0001f);
}

void GreenChallengeView::HidePreview(bool keepHoleHint) {
    // Unlike Cancel, this does not call the listener's CancelDrag, so hiding the preview has no
    // effect on the round.
    if (auto* const input = GetNode()->Get<GreenChallengeDragInput>()) input->ResetGesture();
    pull_.Hide();
    path_.Hide();
    HidePutter();
    if (!keepHoleHint) SetHoleHintVisible(false);
}

void GreenChallengeView::SetHoleHintVisible(bool visible) {
    // Repeated calls with the same value leave the time alone; otherwise each preview during a
    // pull would restart the hint.
    if (visible != HoleHintVisible()) hintSeconds_ = visible ? 0 : -1;
}

void GreenChallengeView::ShowAutoPuttHint(const GreenShot& shot) {
    SetHoleHintVisible(shot.InHole && shot.CenteredCapture && !shot.OutsideGreen);
}

Vec3 GreenChallengeView::AimDirectionFrom(Vec2 ballPosition, float degreesRightOfHole) const {
    Vec3 toHole = world_(session_->Hole()) - world_(ballPosition);
    // With the ball at the hole there is no direction to normalize, so the surface's own forward
    // direction is used.
    if (Dot(toHole, toHole) < 0.0001f) toHole = world_.ahead;
    return RotateAboutAxis(Normalized(toHole), world_.up, degreesRightOfHole);
}

float GreenChallengeView::GetPullDistance(float degrees) const {
    const PerspectiveCamera& camera = SceneCamera();
    const Vec3 ball = ball_.Middle(world_), aim = AimDirectionFrom(ball_.Position(), degrees);
    // The ghost ball's middle must stay inside the picture's margins and in front of the near
    // plane.
    const auto fitsIntoPicture = [&](float distance) {
        const Vec3 projected = camera.Project(ball - aim * distance);
        return projected.z > camera.nearClip + kBallRadius && projected.x >= 0.06f && projected.x < 0.94f &&
               projected.y >= 0.055f && projected.y < 0.94f;
    };
    // Finds the longest pull that still fits, by halving the range 18 times, down to about
    // 0.00002. If 3.2 is the limit, 2.5 fits, 3.75 does not, 3.125 fits, and so on. Full power can
    // thus be reached within the picture, however close the ball is to its edge.
    float low = 0, high = GreenChallengePullVisual::MaximumPullDistance;
    for (int step = 0; step < 18; ++step) {
        const float middle = (low + high) / 2;
        (fitsIntoPicture(middle) ? low : high) = middle;
    }
    // Never zero, because GreenChallengeDragInput divides by it.
    return std::max(0.1f, low);
}

void GreenChallengeView::PreviewPull(float power, float degrees, bool willReset) {
    if (!session_) return;
    const Vec2 ball = ball_.Position();
    pull_.Show({world_(ball, kBallRadius), world_(ball), world_.up, AimDirectionFrom(ball, degrees), ball_.Rotation()},
               GetPullDistance(degrees), power, willReset);
}

void GreenChallengeView::PosePutter(Vec2 point, float aimDegrees, float swingDegrees) {
    const Vec3 forward = AimDirectionFrom(point, aimDegrees), sideways = Normalized(Cross(world_.up, forward));
    // At a swing of 0 the head touches the back of the ball. The pivot lies 0.85 above it, and the
    // head's position and direction turn by the same angle, so the head keeps facing along its
    // arc.
    const Vec3 restingHead = world_(point, kBallRadius) - forward * kBallRadius,
               pivot = restingHead + world_.up * 0.85f;
    putter_ = {pivot + RotateAboutAxis(restingHead - pivot, sideways, -swingDegrees), pivot,
               RotateAboutAxis(forward, sideways, -swingDegrees), sideways, true};
}

// ── the putt ──

void GreenChallengeView::SetBall(Vec2 position, bool roll, bool enteringHole, float lift) {
    // The minimum avoids a division by zero on a map without a hole radius.
    const float radius = std::max(static_cast<float>(session_->Map().holeRadius), 0.0001f);
    // The ball sinks from 0 at the rim to 1 at the centre: with a radius of 0.05, a ball 0.02 from
    // the centre is at 0.6. A lift is ignored meanwhile.
    const float depth = enteringHole ? std::clamp(1 - Length(position - session_->Hole()) / radius, 0.f, 1.f) : 0;
    ball_.MoveTo(world_, position, roll, depth, enteringHole ? 0 : lift, Clock::UnscaledDeltaTime());
}

void GreenChallengeView::ClearBallLift() {
    if (ball_.HeightAboveGreen() > 0) SetBall(ball_.Position(), false, false, 0);
}

void GreenChallengeView::Sink(Vec2 entry, float progress) {
    const float fraction = std::clamp(progress, 0.f, 1.f);
    // Moves in a straight line from the entry point to the hole's centre; SetBall derives the
    // depth from the position, so a ball entering at the rim is half sunk at 0.5.
    SetBall(entry + (session_->Hole() - entry) * fraction, true, true, 0);
}

void GreenChallengeView::BeginShot() {
    HideGrid(false);
    BeginTrail();
    ball_.BeginTrail();
}

void GreenChallengeView::AddTrail(Vec2 point) {
    const Vec3 worldPoint = world_(point, 0.025f);
    // Points closer than 0.08 to the last one are skipped, and a full trail takes no more, so the
    // vector never outgrows the memory reserved in Initialize.
    if (trailPoints_.size() < kMaxTrailPoints &&
        (trailPoints_.empty() || Length(worldPoint - trailPoints_.back()) >= 0.08f))
        trailPoints_.push_back(worldPoint);
}

void GreenChallengeView::PlayHoleEffect() {
    SetHoleHintVisible(false);
    // The effect's time runs even when there are no sparkles to play.
    effectSeconds_ = 0;
    if (!holeSparkles) return;
    // The sparkles lie on the canvas, so the hole is projected to a canvas position. This happens
    // once per effect; a later camera move does not shift them.
    const Vec3 projected = SceneCamera().Project(world_(session_->Hole(), 0.08f));
    const Vec2 position = ToLocalPosition({projected.x, projected.y});
    holeSparkles->Rect()->SetLocalPosition({position.x, position.y, 0});
    holeSparkles->Restart();
}

void GreenChallengeView::ClearHoleEffect() {
    effectSeconds_ = -1;
    if (holeSparkles) holeSparkles->Stop();
}

void GreenChallengeView::ResetBallAppearance() {
    HidePreview();
    HideGrid(true);
    ClearHoleEffect();
    // The ball returns to the session's position, wherever an animation has left it, with no roll,
    // depth or lift.
    SetBall(session_->Position(), false, false, 0);
    StopBallTrail(true);
}
