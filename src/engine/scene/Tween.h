// Values that move in time.
//     Tweens::To(owner, get, set, end, 0.3f).SetEase(Ease::OutBack).OnComplete([] { ... });
//     Sequence s = Tweens::NewSequence();  s.Append(a).Join(b).Interval(0.5f).Call(done);
// A tween made in frame N first moves in frame N + 1. It reads its start when it really starts, keeps it for later
// loops and ends exactly on its end. A Tween is a handle: copying it copies no motion, and a dead one can be asked
// anything.
#pragma once

#include <functional>
#include <memory>

#include "engine/base/NamedEnum.h"
#include "engine/base/Types.h"
#include "engine/scene/Object.h"

// Back overshoots by 1.70158; elastic has amplitude 1 and period 0.3.
NAMED_ENUM(Ease, Linear, InSine, OutSine, InOutSine, InQuad, OutQuad, InOutQuad, InCubic, OutCubic, InOutCubic, InQuart,
           OutQuart, InOutQuart, InQuint, OutQuint, InOutQuint, InExpo, OutExpo, InOutExpo, InCirc, OutCirc, InOutCirc,
           InBack, OutBack, InOutBack, InElastic, OutElastic, InOutElastic, InBounce, OutBounce, InOutBounce);
float EaseValue(Ease ease, float progress);

enum class Loop { Restart, ToAndFro };
constexpr int kEndless = -1;

struct TweenBody;  // Tween.cpp

class Tween {
public:
    Tween() = default;
    explicit Tween(std::shared_ptr<TweenBody> body) : body_(std::move(body)) {}

    // ── setting up; each gives the same tween back ──
    const Tween& SetEase(Ease ease) const;
    const Tween& SetDelay(
        float seconds) const;  // in a sequence it moves this tween; on a sequence it is a pause in each loop
    const Tween& SetLoops(int count, Loop kind = Loop::Restart) const;
    const Tween& SetKey(Object* key) const;  // what to kill it by, else the owner; it also ends when that dies
    const Tween& SetUnscaled(bool unscaled = true) const;
    const Tween& SetSpeed(float factor) const;  // may change while it runs
    const Tween& OnStart(std::function<void()> call) const;
    const Tween& OnUpdate(std::function<void()> call) const;
    const Tween& OnComplete(std::function<void()> call) const;  // further calls add up
    const Tween& OnEnd(std::function<void()> call) const;       // however it ends, after OnComplete

    // ── while it lives ──
    void Pause() const;
    void Play() const;
    void Restart() const;                    // also after its end, and from inside its own completion; not after Kill
    void Kill(bool complete = false) const;  // complete: end values first, then completions, nested ones too
    bool Alive() const;                      // neither ended nor killed; a kept one stays alive
    bool Playing() const;                    // alive, started and not paused
    float Elapsed() const;
    float Duration() const;  // one loop, with its delay

protected:
    std::shared_ptr<TweenBody> body_;
    friend class Sequence;
};

// A timeline of tweens, pauses and calls. Its own ease has no effect. Played backwards (to and fro), it makes no calls.
class Sequence : public Tween {
public:
    using Tween::Tween;
    const Sequence& Append(const Tween& tween) const;              // after all that stands
    const Sequence& Join(const Tween& tween) const;                // with the item placed just before, whatever it was
    const Sequence& Insert(float time, const Tween& tween) const;  // at that time from the beginning
    const Sequence& Interval(float seconds) const;
    const Sequence& Call(std::function<void()> call) const;
    const Sequence& InsertCall(float time, std::function<void()> call) const;
    float Length() const;  // so far
};

namespace Tweens {
// How a kind of value lies between two others; whole numbers end exactly.
inline float Mix(float a, float b, float t) { return a + (b - a) * t; }
inline double Mix(double a, double b, float t) { return a + (b - a) * t; }
std::int64_t Mix(std::int64_t a, std::int64_t b, float t);
inline Vec2 Mix(Vec2 a, Vec2 b, float t) { return a + (b - a) * t; }
inline Vec3 Mix(Vec3 a, Vec3 b, float t) { return a + (b - a) * t; }
inline Color Mix(Color a, Color b, float t) { return a + (b - a) * t; }

// `begin` runs once when the tween starts, `apply` with the eased progress; 1 exactly at the end. `values` lives as
// long as they do.
Tween Make(Object* owner, float duration, std::function<void()> begin, std::function<void(float)> apply,
           std::shared_ptr<void> values = nullptr);
Sequence NewSequence(Object* owner = nullptr);

// Moves a property from the value that it has at the start to `end`. The owner is its key, and it ends with the owner.
template <class T, class Get, class Set>
Tween To(Object* owner, Get get, Set set, T end, float duration) {
    struct Values {
        T start, end;
        Get get;
        Set set;
    };
    // Both functions hold no more than a pointer: then they need no memory of their own.
    const auto values = std::make_shared<Values>(Values{end, end, get, set});
    Values* const v = values.get();
    return Make(
        owner, duration, [v] { v->start = v->get(); },
        [v](float t) { v->set(t == 1 ? v->end : Mix(v->start, v->end, t)); }, values);
}

// Sets the property to `from` at once and moves it back to the value found now.
template <class T, class Get, class Set>
Tween From(Object* owner, Get get, Set set, T from, float duration) {
    const T end = get();
    set(from);
    return Make(owner, duration, [] {}, [from, end, set](float t) { set(t == 1 ? end : Mix(from, end, t)); });
}

// Shakes a position around the value found at the start and ends there.
Tween Shake(Object* owner, std::function<Vec3()> get, std::function<void(Vec3)> set, float duration, Vec3 strength,
            int vibrato = 10, float randomness = 90, bool snapping = false, bool fadeOut = true);

int Kill(const Object* key, bool complete = false);  // nested ones too; how many there were
bool Lives(const Object* key);                       // whether a tween lives under this key
int Count();                                         // alive, for leak tests
void RunFrame();                                     // the scene's tween stage
void Clear();
}  // namespace Tweens
