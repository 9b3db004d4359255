/*
 * Builds tweens for rectangles, graphics, groups and scroll views out of a getter, a setter and an
 * end value. Most functions hand these to Tweens::To, directly or through the two templates below.
 * The rotations use Tweens::Make with their own start values, because they compute an angle from
 * the start and the progress t, and the shakes use Tweens::Shake, which works on a Vec3. Each
 * function returns its tween to the caller and keeps no state here.
 */
#include "engine/canvas/Motion.h"

#include <cmath>

namespace {
// TweenProperty tweens a property of a rectangle, TweenCoordinate a single number of a property.
template <class T, class Get, class Set>
Tween TweenProperty(RectTransform* rect, Get get, Set set, T end, float seconds) {
    return Tweens::To(rect, [=] { return (rect->*get)(); }, [=](T value) { (rect->*set)(value); }, end, seconds);
}
// Reads the whole vector again at every step and replaces one coordinate. So a tween of x and a
// tween of y can run on the same rectangle at once, without one writing back an old value of the
// other.
template <class Vec, class Get, class Set>
Tween TweenCoordinate(RectTransform* rect, Get get, Set set, float Vec::* coordinate, float end, float seconds) {
    return Tweens::To(
        rect, [=] { return (rect->*get)().*coordinate; },
        [=](float value) {
            Vec vector = (rect->*get)();
            vector.*coordinate = value;
            (rect->*set)(vector);
        },
        end, seconds);
}
using R = RectTransform;
}  // namespace

Tween Motion::Alpha(Group* group, float end, float seconds) {
    // `alpha` is a field and not a pair of methods, so it is wrapped in lambdas instead of using
    // TweenProperty.
    return Tweens::To(group, [=] { return group->alpha.Get(); }, [=](float a) { group->alpha = a; }, end, seconds);
}
Tween Motion::Alpha(Graphic* graphic, float end, float seconds) {
    return Tweens::To(graphic, [=] { return graphic->Alpha(); }, [=](float a) { graphic->SetAlpha(a); }, end, seconds);
}
Tween Motion::Tint(Graphic* graphic, Color end, float seconds) {
    return Tweens::To(
        graphic, [=] { return graphic->color.Get(); }, [=](Color c) { graphic->color = c; }, end, seconds);
}
Tween Motion::Glow(Graphic* graphic, float end, float seconds) {
    return Tweens::To(graphic, [=] { return graphic->glow.Get(); }, [=](float g) { graphic->glow = g; }, end, seconds);
}
Tween Motion::Fill(Image* image, float end, float seconds) {
    return Tweens::To(image, [=] { return image->fill.Get(); }, [=](float f) { image->fill = f; }, end, seconds);
}

Tween Motion::AnchoredPosition(R* rect, Vec2 end, float seconds) {
    return TweenProperty(rect, &R::AnchoredPosition, &R::SetAnchoredPosition, end, seconds);
}
Tween Motion::AnchoredX(R* rect, float end, float seconds) {
    return TweenCoordinate(rect, &R::AnchoredPosition, &R::SetAnchoredPosition, &Vec2::x, end, seconds);
}
Tween Motion::AnchoredY(R* rect, float end, float seconds) {
    return TweenCoordinate(rect, &R::AnchoredPosition, &R::SetAnchoredPosition, &Vec2::y, end, seconds);
}
Tween Motion::LocalPosition(R* rect, Vec3 end, float seconds) {
    return TweenProperty(rect, &R::LocalPosition, &R::SetLocalPosition, end, seconds);
}
Tween Motion::LocalX(R* rect, float end, float seconds) {
    return TweenCoordinate(rect, &R::LocalPosition, &R::SetLocalPosition, &Vec3::x, end, seconds);
}
Tween Motion::LocalY(R* rect, float end, float seconds) {
    return TweenCoordinate(rect, &R::LocalPosition, &R::SetLocalPosition, &Vec3::y, end, seconds);
}
Tween Motion::WorldPosition(R* rect, Vec3 end, float seconds) {
    return TweenProperty(rect, &R::WorldPosition, &R::SetWorldPosition, end, seconds);
}
// Uses the same factor for all three axes, z included.
Tween Motion::Scale(R* rect, float end, float seconds) { return Scale(rect, Vec3{end, end, end}, seconds); }
Tween Motion::Scale(R* rect, Vec3 end, float seconds) {
    return TweenProperty(rect, &R::Scale, &R::SetScale, end, seconds);
}
Tween Motion::ScaleX(R* rect, float end, float seconds) {
    return TweenCoordinate(rect, &R::Scale, &R::SetScale, &Vec3::x, end, seconds);
}
Tween Motion::ScaleY(R* rect, float end, float seconds) {
    return TweenCoordinate(rect, &R::Scale, &R::SetScale, &Vec3::y, end, seconds);
}
Tween Motion::Size(R* rect, Vec2 end, float seconds) {
    // Tweens the size delta, whereas Width and Height go through setters of their own.
    return TweenProperty(rect, &R::SizeDelta, &R::SetSizeDelta, end, seconds);
}
Tween Motion::Width(R* rect, float end, float seconds) {
    return TweenProperty(rect, &R::Width, &R::SetWidth, end, seconds);
}
Tween Motion::Height(R* rect, float end, float seconds) {
    return TweenProperty(rect, &R::Height, &R::SetHeight, end, seconds);
}

Tween Motion::RotateTo(R* rect, float degrees, float seconds) {
    struct Arc {
        float start, length;
    };
    // Both callbacks capture by value, so they share the arc through a pointer: what the first one
    // stores is then seen by the steps.
    const auto arc = std::make_shared<Arc>();
    return Tweens::Make(
        rect, seconds,
        [=] {
            arc->start = rect->WorldRotation();
            // Takes the shorter way round, as the remainder lies between -180 and 180. From 350 to
            // 10 degrees, -340 becomes 20, so the rectangle turns from 350 to 370 and not back
            // through 180. The last step sets `degrees` itself, so the result is the requested
            // angle and not 370.
            arc->length = std::remainder(degrees - arc->start, 360.0f);
        },
        [=](float t) { rect->SetWorldRotation(t == 1 ? degrees : arc->start + arc->length * t); });
}
// Adds to the rotation that the rectangle has at the start and doesn't shorten the way, so 720
// degrees are two full turns and a negative value turns the other way. Unlike RotateTo, it works
// on Rotation and not on WorldRotation.
Tween Motion::RotateBy(R* rect, float degrees, float seconds) {
    const auto start = std::make_shared<float>(0.0f);
    return Tweens::Make(
        rect, seconds, [=] { *start = rect->Rotation(); }, [=](float t) { rect->SetRotation(*start + degrees * t); });
}

Tween Motion::ScrollX(ScrollView* view, float normalizedEnd, float seconds) {
    return Tweens::To(
        view, [=] { return view->HorizontalNormalizedPosition(); },
        [=](float position) { view->SetHorizontalNormalizedPosition(position); }, normalizedEnd, seconds);
}
Tween Motion::ScrollY(ScrollView* view, float normalizedEnd, float seconds) {
    return Tweens::To(
        view, [=] { return view->VerticalNormalizedPosition(); },
        [=](float position) { view->SetVerticalNormalizedPosition(position); }, normalizedEnd, seconds);
}

Tween Motion::ShakePosition(R* rect, float seconds, float strength, int vibrato, float randomness, bool snapping,
                            bool fadeOut) {
    // The strength is the same for x and y. It is 0 for z, so the shake doesn't push the rectangle
    // along that axis.
    return Tweens::Shake(
        rect, [=] { return rect->LocalPosition(); }, [=](Vec3 position) { rect->SetLocalPosition(position); }, seconds,
        {strength, strength, 0}, vibrato, randomness, snapping, fadeOut);
}
Tween Motion::ShakeAnchoredPosition(R* rect, float seconds, Vec2 strength, int vibrato, float randomness, bool snapping,
                                    bool fadeOut) {
    // The position has two coordinates, so it is packed into a Vec3 with z = 0 for the shake, and
    // z is dropped again in the setter.
    return Tweens::Shake(
        rect, [=] { return Vec3{rect->AnchoredPosition().x, rect->AnchoredPosition().y, 0}; },
        [=](Vec3 position) { rect->SetAnchoredPosition({position.x, position.y}); }, seconds,
        {strength.x, strength.y, 0}, vibrato, randomness, snapping, fadeOut);
}
Tween Motion::ShakeRotation(R* rect, float seconds, float degrees, int vibrato, float randomness, bool fadeOut) {
    // The angle travels in x, and the other two coordinates have no strength. Snapping is always
    // off here, as the `false` before fadeOut shows.
    return Tweens::Shake(
        rect, [=] { return Vec3{rect->Rotation(), 0, 0}; }, [=](Vec3 rotation) { rect->SetRotation(rotation.x); },
        seconds, {degrees, 0, 0}, vibrato, randomness, false, fadeOut);
}
