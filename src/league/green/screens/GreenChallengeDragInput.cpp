#include "league/green/screens/GreenChallengeDragInput.h"

#include <algorithm>
#include <cmath>

void GreenChallengeDragInput::Cancel() {
    if (!Dragging()) return;
    pointer_ = kNone;
    if (listener) listener->CancelDrag();
}

void GreenChallengeDragInput::ResetGesture() {
    drag_ = angle_ = 0;
    pointer_ = kNone;
}

bool GreenChallengeDragInput::TryPlanePoint(Vec2 world, Vec3& point) const {
    const PerspectiveCamera& eye = view->SceneCamera();
    const Vec3 ray = eye.RayDirection(view->ToPicturePosition(view->Rect()->ToLocal(world))),
               up = view->SurfaceNormal();
    const float down = Dot(up, ray);
    point = {};
    if (std::abs(down) <= 0.000001f) return false;
    const float way = Dot(up, view->World(view->Ball().Position(), GreenBall::DisplayBallRadius) - eye.position) / down;
    if (way <= 0) return false;
    point = eye.position + ray * way;
    return true;
}

void GreenChallengeDragInput::OnPress(Touch& touch) {
    if (Dragging() || !view->Session() || !listener->CanDrag()) return;
    const PerspectiveCamera& eye = view->SceneCamera();
    const Vec2 position = view->Ball().Position();
    const Vec3 ball = view->World(position, GreenBall::DisplayBallRadius), seen = eye.Project(ball);
    if (seen.z <= 0) return;
    const Vec2 place = view->ToLocalPosition({seen.x, seen.y});
    const Vec3 edge = eye.Project(ball + eye.Right() * GreenBall::DisplayBallRadius);
    const float drawn = Length(view->ToLocalPosition({edge.x, edge.y}) - place) * 1.25f;
    if (Length(view->Rect()->ToLocal(touch.world) - place) > std::max(ballTouchRadius.Get(), drawn)) return;
    Vec3 point;
    if (!TryPlanePoint(touch.world, point)) return;
    origin_ = ball;
    grabOffset_ = ball - point;
    const Vec3 way = view->World(view->Session()->Hole()) - view->World(position);
    direct_ = Dot(way, way) < 0.0001f ? Vec3{0, 0, 1} : Normalized(way);
    drag_ = angle_ = 0;
    pointer_ = touch.pointer;
    listener->Preview(0, 0);
}

void GreenChallengeDragInput::OnDrag(Touch& touch) {
    if (touch.pointer != pointer_) return;
    if (!listener->CanDrag()) return Cancel();
    Vec3 point;
    drag_ = angle_ = 0;
    if (TryPlanePoint(touch.world, point)) {
        const Vec3 up = view->SurfaceNormal();
        Vec3 pull = point + grabOffset_ - origin_;
        pull = pull - up * Dot(up, pull);
        if (-Dot(direct_, pull) > 0.0001f) {
            const float aside = Dot(up, Cross(direct_, pull * -1)), along = -Dot(direct_, pull);
            const float limit = MaximumAimAngle;
            angle_ = std::clamp(std::atan2(aside, along) * 180 / 3.14159265f, -limit, limit);
            drag_ = std::clamp(Length(pull) / view->GetPullDistance(angle_), 0.f, 1.f);
            if (drag_ > 0.999f) drag_ = 1;
        }
    }
    listener->Preview(drag_, angle_);
}

void GreenChallengeDragInput::OnRelease(Touch& touch) {
    if (touch.pointer != pointer_) return;
    if (touch.isCancelled) return Cancel();
    OnDrag(touch);
    if (touch.pointer != pointer_) return;
    pointer_ = kNone;
    view->HidePull();
    listener->Release(drag_, angle_);
}
