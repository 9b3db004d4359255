/*
 * Turns the touches of one finger into a power and an aim angle. A press near the drawn ball
 * stores the ball's middle, the finger's offset from it and the direction to the hole; each later
 * position is measured against these, on a plane parallel to the green at the height of the ball's
 * middle. The listener gets previews during the pull, then a release or a cancellation, unless
 * ResetGesture ends it silently.
 */
#include "league/green/screens/GreenChallengeDragInput.h"

#include <algorithm>
#include <cmath>

void GreenChallengeDragInput::Cancel() {
    if (!Dragging()) return;
    // Cleared before the listener is told, so a Cancel called from within CancelDrag returns at
    // once.
    pointer_ = kNoPointer;
    if (listener) listener->CancelDrag();
}

void GreenChallengeDragInput::ResetGesture() {
    dragPower_ = aimDegrees_ = 0;
    pointer_ = kNoPointer;
}

bool GreenChallengeDragInput::TryPlanePoint(Vec2 world, Vec3& point) const {
    const PerspectiveCamera& camera = view->SceneCamera();
    const Vec3 ray = camera.RayDirection(view->ToPicturePosition(view->Rect()->ToLocal(world))),
               up = view->SurfaceNormal();
    const float down = Dot(up, ray);
    point = {};
    // A ray almost parallel to the plane has no usable intersection, and the division below would
    // give a huge or infinite length.
    if (std::abs(down) <= 0.000001f) return false;
    const float rayLength =
        Dot(up, view->World(view->Ball().Position(), GreenBall::DisplayBallRadius) - camera.position) / down;
    // The plane is met behind the camera.
    if (rayLength <= 0) return false;
    point = camera.position + ray * rayLength;
    return true;
}

void GreenChallengeDragInput::OnPress(Touch& touch) {
    if (Dragging() || !view->Session() || !listener->CanDrag()) return;
    const PerspectiveCamera& camera = view->SceneCamera();
    const Vec2 position = view->Ball().Position();
    const Vec3 ball = view->World(position, GreenBall::DisplayBallRadius), projected = camera.Project(ball);
    if (projected.z <= 0) return;
    const Vec2 localPosition = view->ToLocalPosition({projected.x, projected.y});
    // A point one radius to the camera's right shows how large the ball is drawn. With the default
    // touch radius of 32, a drawn radius of 40 accepts touches up to 50 units away, and one of 20
    // still accepts 32.
    const Vec3 edge = camera.Project(ball + camera.Right() * GreenBall::DisplayBallRadius);
    const float drawnRadius = Length(view->ToLocalPosition({edge.x, edge.y}) - localPosition) * 1.25f;
    if (Length(view->Rect()->ToLocal(touch.worldPosition) - localPosition) >
        std::max(ballTouchRadius.Get(), drawnRadius))
        return;
    Vec3 point;
    if (!TryPlanePoint(touch.worldPosition, point)) return;
    ballPosition_ = ball;
    // Added to every later point, so the pull starts at zero even when the finger lands beside the
    // ball's middle.
    grabOffset_ = ball - point;
    const Vec3 toHole = view->World(view->Session()->Hole()) - view->World(position);
    directionToHole_ = Dot(toHole, toHole) < 0.0001f ? Vec3{0, 0, 1} : Normalized(toHole);
    dragPower_ = aimDegrees_ = 0;
    pointer_ = touch.pointer;
    listener->Preview(0, 0);
}

void GreenChallengeDragInput::OnDrag(Touch& touch) {
    if (touch.pointer != pointer_) return;
    if (!listener->CanDrag()) return Cancel();
    Vec3 point;
    // These stay zero when the finger points off the plane or pulls towards the hole, so the
    // listener then previews a pull without power.
    dragPower_ = aimDegrees_ = 0;
    if (TryPlanePoint(touch.worldPosition, point)) {
        const Vec3 up = view->SurfaceNormal();
        Vec3 pull = point + grabOffset_ - ballPosition_;
        pull = pull - up * Dot(up, pull);
        if (-Dot(directionToHole_, pull) > 0.0001f) {
            // Pulling 1 back and 0.1 sideways aims about 5.7 degrees off the hole; 0.5 sideways
            // would be 26.6 and is limited to 15. The power uses the whole length of the pull,
            // including its sideways part.
            const float sideways = Dot(up, Cross(directionToHole_, pull * -1)), along = -Dot(directionToHole_, pull);
            const float maxAngle = MaximumAimAngle;
            aimDegrees_ = std::clamp(std::atan2(sideways, along) * 180 / 3.14159265f, -maxAngle, maxAngle);
            dragPower_ = std::clamp(Length(pull) / view->GetPullDistance(aimDegrees_), 0.f, 1.f);
            if (dragPower_ > 0.999f) dragPower_ = 1;
        }
    }
    listener->Preview(dragPower_, aimDegrees_);
}

void GreenChallengeDragInput::OnRelease(Touch& touch) {
    if (touch.pointer != pointer_) return;
    if (touch.isCancelled) return Cancel();
    OnDrag(touch);
    // OnDrag cancels the pull if the listener no longer allows it, and then no release may follow.
    if (touch.pointer != pointer_) return;
    pointer_ = kNoPointer;
    view->HidePull();
    listener->Release(dragPower_, aimDegrees_);
}
