#include "league/green/screens/GreenChallengeView.h"

#include <algorithm>
#include <cmath>

#include "engine/base/Clock.h"
#include "league/green/screens/GreenChallengeDragInput.h"

namespace {
constexpr float kRadius = GreenBall::DisplayBallRadius;
constexpr float kMaximumSurfaceAngle = 5, kDebugSurfaceAngle = 20;  // degrees
constexpr float kResizeDelaySeconds = 0.2f;  // seconds for which a new size must last before the camera adapts
constexpr std::size_t kMaxTrailPoints = 512;
}  // namespace

void GreenChallengeView::Initialize(GreenChallengeSession* session) {
    session_ = session;
    const auto& green = session->Green();
    world_ = SlopeRotation(green.slopeRate, session->Downhill(),
                           session->DebugOverride() ? kDebugSurfaceAngle : kMaximumSurfaceAngle);
    ground_.Build(*session, world_);
    line_.clear();
    line_.reserve(kMaxTrailPoints);
    SetBall(session->Position(), false, false, 0);
    grid_.UpdateGridEllipse(session->Position(), session->Hole());
    HideGrid(true);
    RefreshOutput(true);
    FrameBall(session->Position(), true);
}

void GreenChallengeView::Release() {
    OnDisable();
    session_ = nullptr;
}

// ── the camera ──

void GreenChallengeView::FrameBall(Vec2 position, bool immediate) {
    framed_ = position;
    camera_.FrameBall(world_, position, kRadius, session_->Hole(), immediate);
}

void GreenChallengeView::RefreshOutput(bool immediate) {
    const Vec2 size = Rect()->Size();
    if (size.x < 2 || size.y < 2) return;
    if (size != size_) {
        size_ = size;
        sizeClock_ = 0;
    }
    sizeClock_ += Clock::UnscaledDelta();
    const float aspect = size.x / size.y;
    if (std::abs(aspect - camera_.Eye().aspect) < 0.001f || (!immediate && sizeClock_ < kResizeDelaySeconds)) return;
    camera_.SetAspect(aspect);
    if (immediate) return;
    if (auto* const input = GetNode()->Get<GreenChallengeDragInput>()) input->Cancel();
    FrameBall(framed_, false);
}

Vec2 GreenChallengeView::ToLocalPosition(Vec2 picturePosition) const {
    const Box box = Rect()->LocalBox();
    return {box.x + picturePosition.x * box.width, box.y + picturePosition.y * box.height};
}
Vec2 GreenChallengeView::ToPicturePosition(Vec2 localPosition) const {
    const Box box = Rect()->LocalBox();
    return {(localPosition.x - box.x) / box.width, (localPosition.y - box.y) / box.height};
}
Vec2 GreenChallengeView::BallLocalPosition() const {
    const Vec3 seen = SceneCamera().Project(ball_.Middle(world_));
    return ToLocalPosition({seen.x, seen.y});
}

void GreenChallengeView::OnLateFrame() {
    if (!session_) return;
    const float seconds = Clock::UnscaledDelta();
    clock_ += seconds;
    if (hint_ >= 0) hint_ += seconds;
    if (effect_ >= 0) effect_ += seconds;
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
    float way = 0;
    for (std::size_t i = 1; i < shot.Samples.size(); ++i)
        way += Length(shot.Samples[i].Position - shot.Samples[i - 1].Position);
    const float reach = std::min(way, static_cast<float>(session_->Distance()));
    path_.Show(shot, std::min(1.f, fraction) * reach);
    SetHoleHintVisible(allowHoleHint && shot.InHole && !shot.OutsideGreen && way > 0 &&
                       way <= path_.Length() + 0.0001f);
}

void GreenChallengeView::HidePreview(bool keepHoleHint) {
    if (auto* const input = GetNode()->Get<GreenChallengeDragInput>()) input->ResetGesture();
    pull_.Hide();
    path_.Hide();
    HidePutter();
    if (!keepHoleHint) SetHoleHintVisible(false);
}

void GreenChallengeView::SetHoleHintVisible(bool visible) {
    if (visible != HoleHintVisible()) hint_ = visible ? 0 : -1;
}

void GreenChallengeView::ShowAutoPuttHint(const GreenShot& shot) {
    SetHoleHintVisible(shot.InHole && shot.CenteredCapture && !shot.OutsideGreen);
}

Vec3 GreenChallengeView::AimDirectionFrom(Vec2 ballPosition, float degreesRightOfHole) const {
    Vec3 way = world_(session_->Hole()) - world_(ballPosition);
    if (Dot(way, way) < 0.0001f) way = world_.ahead;
    return RotateAboutAxis(Normalized(way), world_.up, degreesRightOfHole);
}

float GreenChallengeView::GetPullDistance(float degrees) const {
    const PerspectiveCamera& eye = SceneCamera();
    const Vec3 ball = ball_.Middle(world_), aim = AimDirectionFrom(ball_.Position(), degrees);
    const auto fits = [&](float distance) {
        const Vec3 seen = eye.Project(ball - aim * distance);
        return seen.z > eye.nearClip + kRadius && seen.x >= 0.06f && seen.x < 0.94f && seen.y >= 0.055f &&
               seen.y < 0.94f;
    };
    float low = 0, high = GreenChallengePullVisual::MaximumPullDistance;
    for (int step = 0; step < 18; ++step) {
        const float middle = (low + high) / 2;
        (fits(middle) ? low : high) = middle;
    }
    return std::max(0.1f, low);
}

void GreenChallengeView::PreviewPull(float power, float degrees, bool willReset) {
    if (!session_) return;
    const Vec2 ball = ball_.Position();
    pull_.Show({world_(ball, kRadius), world_(ball), world_.up, AimDirectionFrom(ball, degrees), ball_.Rotation()},
               GetPullDistance(degrees), power, willReset);
}

void GreenChallengeView::PosePutter(Vec2 point, float aimDegrees, float swingDegrees) {
    const Vec3 forward = AimDirectionFrom(point, aimDegrees), aside = Normalized(Cross(world_.up, forward));
    const Vec3 rest = world_(point, kRadius) - forward * kRadius, pivot = rest + world_.up * 0.85f;
    putter_ = {pivot + RotateAboutAxis(rest - pivot, aside, -swingDegrees), pivot,
               RotateAboutAxis(forward, aside, -swingDegrees), aside, true};
}

// ── the putt ──

void GreenChallengeView::SetBall(Vec2 position, bool roll, bool enteringHole, float lift) {
    const float radius = std::max(static_cast<float>(session_->Map().holeRadius), 0.0001f);
    const float depth = enteringHole ? std::clamp(1 - Length(position - session_->Hole()) / radius, 0.f, 1.f) : 0;
    ball_.Set(world_, position, roll, depth, enteringHole ? 0 : lift, Clock::UnscaledDelta());
}

void GreenChallengeView::ClearBallLift() {
    if (ball_.HeightAboveGreen() > 0) SetBall(ball_.Position(), false, false, 0);
}

void GreenChallengeView::Sink(Vec2 entry, float progress) {
    const float part = std::clamp(progress, 0.f, 1.f);
    SetBall(entry + (session_->Hole() - entry) * part, true, true, 0);
}

void GreenChallengeView::BeginShot() {
    HideGrid(false);
    BeginTrail();
    ball_.BeginTrail();
}

void GreenChallengeView::AddTrail(Vec2 point) {
    const Vec3 place = world_(point, 0.025f);
    if (line_.size() < kMaxTrailPoints && (line_.empty() || Length(place - line_.back()) >= 0.08f))
        line_.push_back(place);
}

void GreenChallengeView::PlayHoleEffect() {
    SetHoleHintVisible(false);
    effect_ = 0;
    if (!holeSparkles) return;
    const Vec3 seen = SceneCamera().Project(world_(session_->Hole(), 0.08f));
    const Vec2 place = ToLocalPosition({seen.x, seen.y});
    holeSparkles->Rect()->SetLocalPosition({place.x, place.y, 0});
    holeSparkles->Restart();
}

void GreenChallengeView::ClearHoleEffect() {
    effect_ = -1;
    if (holeSparkles) holeSparkles->Stop();
}

void GreenChallengeView::ResetBallAppearance() {
    HidePreview();
    HideGrid(true);
    ClearHoleEffect();
    SetBall(session_->Position(), false, false, 0);
    StopBallTrail(true);
}
