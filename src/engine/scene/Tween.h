// Animates values over time.
//     Tweens::To(owner, get, set, end, 0.3f).SetEase(Ease::OutBack).OnComplete([] { ... });
//     Sequence s = Tweens::NewSequence();  s.Append(a).Join(b).AppendInterval(0.5f).AppendCallback(done);
// A tween that is created in frame N first moves in frame N + 1. It reads its start value when it begins to move, and
// keeps it for all loops. It ends exactly at its end value; after an even number of ToAndFro loops, at its start value.
// A Tween is only a handle: copies of it control the same motion, and it may outlive that.
#pragma once

#include <functional>
#include <memory>

#include "engine/base/NamedEnum.h"
#include "engine/base/Types.h"
#include "engine/scene/Object.h"

// Back has the usual overshoot constant 1.70158: OutBack goes 10 % too far. Elastic has amplitude 1 and period 0.3.
NAMED_ENUM(Ease, Linear, InSine, OutSine, InOutSine, InQuad, OutQuad, InOutQuad, InCubic, OutCubic, InOutCubic, InQuart,
           OutQuart, InOutQuart, InQuint, OutQuint, InOutQuint, InExpo, OutExpo, InOutExpo, InCirc, OutCirc, InOutCirc,
           InBack, OutBack, InOutBack, InElastic, OutElastic, InOutElastic, InBounce, OutBounce, InOutBounce);
float EaseValue(Ease ease, float progress);

enum class Loop { Restart, ToAndFro };
constexpr int kEndless = -1;

struct TweenBody;  // the motion itself, defined in Tween.cpp

class Tween {
public:
    Tween() = default;
    explicit Tween(std::shared_ptr<TweenBody> body) : body_(std::move(body)) {}

    // ── setting up; each call returns this tween ──
    const Tween& SetEase(Ease ease) const;
    // A single tween waits only once, before its first loop, even inside a sequence. A sequence waits before each loop.
    const Tween& SetDelay(float seconds) const;
    const Tween& SetLoops(int count, Loop kind = Loop::Restart) const;
    // Tweens::Kill and IsTweening find it by this key, not by its owner. Without an owner, the key becomes the owner,
    // too.
    const Tween& SetLookupKey(Object* key) const;
    const Tween& SetUnscaledTime(bool unscaled = true) const;
    const Tween& SetSpeed(float factor) const;  // may change while it runs
    // Callbacks are added to those that were set before.
    const Tween& OnStart(std::function<void()> call) const;
    const Tween& OnUpdate(std::function<void()> call) const;
    const Tween& OnComplete(std::function<void()> call) const;
    const Tween& OnEnd(std::function<void()> call) const;  // however it ends, killed or not; after OnComplete

    // ── while it lives ──
    void Pause() const;
    void Play() const;
    void Restart() const;  // works after its end and in its OnComplete; not after Kill or in a sequence
    // With `complete` it first sets the end values and then calls OnComplete, also of nested tweens.
    void Kill(bool complete = false) const;
    bool Alive() const;      // false after it has ended, was killed or lost its owner
    bool IsPlaying() const;  // alive, started and not paused
    float Elapsed() const;
    float Duration() const;  // one loop, with its delay

protected:
    std::shared_ptr<TweenBody> body_;
    friend class Sequence;
};

// A timeline of tweens, pauses and calls. Its own ease has no effect. ToAndFro loops make no calls on the way back.
class Sequence : public Tween {
public:
    using Tween::Tween;
    const Sequence& Append(const Tween& tween) const;              // at the end
    const Sequence& Join(const Tween& tween) const;                // starts together with the item that was added last
    const Sequence& Insert(float time, const Tween& tween) const;  // at that time from the beginning
    const Sequence& AppendInterval(float seconds) const;
    const Sequence& AppendCallback(std::function<void()> call) const;
    const Sequence& InsertCallback(float time, std::function<void()> call) const;
    float Length() const;  // seconds, so far
};

namespace Tweens {
// Linear interpolation from `a` (t = 0) to `b` (t = 1).
inline float Lerp(float a, float b, float t) { return a + (b - a) * t; }
inline double Lerp(double a, double b, float t) { return a + (b - a) * t; }
std::int64_t Lerp(std::int64_t a, std::int64_t b, float t);
inline Vec2 Lerp(Vec2 a, Vec2 b, float t) { return a + (b - a) * t; }
inline Vec3 Lerp(Vec3 a, Vec3 b, float t) { return a + (b - a) * t; }
inline Color Lerp(Color a, Color b, float t) { return a + (b - a) * t; }

// `begin` is called once, when the tween starts, and `apply` with the eased progress. The progress ends at exactly 1,
// or at 0 after an even number of ToAndFro loops. `values` is kept as long as these two.
Tween Make(Object* owner, float duration, std::function<void()> begin, std::function<void(float)> apply,
           std::shared_ptr<void> values = nullptr);
Sequence NewSequence(Object* owner = nullptr);

// Animates a property from its value at the start to `end`. The owner is also its key; the tween ends with it.
template <class T, class Get, class Set>
Tween To(Object* owner, Get get, Set set, T end, float duration) {
    struct Values {
        T start, end;
        Get get;
        Set set;
    };
    // Both lambdas capture only a pointer, so that std::function needs no memory of its own for them.
    const auto values = std::make_shared<Values>(Values{end, end, get, set});
    Values* const v = values.get();
    return Make(
        owner, duration, [v] { v->start = v->get(); },
        [v](float t) { v->set(t == 1 ? v->end : Lerp(v->start, v->end, t)); }, values);
}

// Sets the property to `from` immediately and animates it back to the value that it had.
template <class T, class Get, class Set>
Tween From(Object* owner, Get get, Set set, T from, float duration) {
    const T end = get();
    set(from);
    return Make(owner, duration, [] {}, [from, end, set](float t) { set(t == 1 ? end : Lerp(from, end, t)); });
}

// Shakes a position around its value at the start and ends there. `vibrato`: shakes per second; `randomness`: degrees.
Tween Shake(Object* owner, std::function<Vec3()> get, std::function<void(Vec3)> set, float duration, Vec3 strength,
            int vibrato = 10, float randomness = 90, bool snapping = false, bool fadeOut = true);

int Kill(const Object* key, bool complete = false);  // nested ones, too; returns how many it killed
bool IsTweening(const Object* key);                  // whether any tween has this key
int Count();                                         // number of existing tweens, for leak tests
void RunFrame();                                     // called by the scene in each frame
void Clear();
}  // namespace Tweens
