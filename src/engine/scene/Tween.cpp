/*
 * Moves values over time. Each tween is a shared TweenBody that the Tween and Sequence handles
 * configure and that Tweens::Make adds to the running list. Tweens::RunFrame moves the listed
 * bodies on through AdvanceTo, which sets the value of a single tween or walks through the items
 * of a sequence, and drops ended ones after its loop. A body placed in a sequence is moved by that
 * sequence alone. Callbacks may kill or restart the body that is running them, so the advancing
 * code remembers its epoch and backs out when it has changed.
 */
#include "engine/scene/Tween.h"

#include <algorithm>
#include <cmath>
#include <numbers>
#include <vector>

#include "engine/base/Clock.h"
#include "engine/base/Log.h"
#include "engine/base/Random.h"

namespace {
constexpr double kPi = std::numbers::pi;

float InBounce(float t);
// Four parabolas of the same steepness, each shifted to its own lowest point. The second has it at
// t = 1.5 / 2.75 with the value 0.75, and neighbouring arcs meet at 1.
float OutBounce(float t) {
    if (t < 1 / 2.75f) return 7.5625f * t * t;
    if (t < 2 / 2.75f) return t -= 1.5f / 2.75f, 7.5625f * t * t + 0.75f;
    if (t < 2.5f / 2.75f) return t -= 2.25f / 2.75f, 7.5625f * t * t + 0.9375f;
    return t -= 2.625f / 2.75f, 7.5625f * t * t + 0.984375f;
}
float InBounce(float t) { return 1 - OutBounce(1 - t); }

// The ten families in their In form, from which EaseValue derives the Out and InOut forms.
float EaseIn(int family, float t) {
    constexpr float kOvershoot = 1.70158f;
    switch (family) {
        case 0: return 1 - std::cos(t * static_cast<float>(kPi) / 2);
        case 1: return t * t;
        case 2: return t * t * t;
        case 3: return t * t * t * t;
        case 4: return t * t * t * t * t;
        // The power alone would give about 0.001 at t = 0, a small jump at the start.
        case 5: return t == 0 ? 0 : std::pow(2.0f, 10 * (t - 1));
        // Rounding could push the difference just below zero, where the root is not a number.
        case 6: return 1 - std::sqrt(std::max(0.0f, 1 - t * t));
        // Dips below zero before it rises: t = 0.5 gives about -0.088. Setters must cope with
        // values outside of 0 to 1.
        case 7: return t * t * ((kOvershoot + 1) * t - kOvershoot);
        case 8: {
            constexpr float kPeriod = 0.3f;
            if (t == 0 || t == 1) return t;
            const float angle = (t - 1 - kPeriod / 4) * 2 * static_cast<float>(kPi) / kPeriod;
            return -std::pow(2.0f, 10 * (t - 1)) * std::sin(angle);
        }
        default: return InBounce(t);
    }
}
}  // namespace

// Needs the values of Ease after Linear to come in groups of In, Out and InOut, counted from 1.
// Value 5 gives index 4, so family 1 and remainder 1: the Out form of t * t. Both ends are
// returned exactly, without going through the formulas.
float EaseValue(Ease ease, float t) {
    if (ease == Ease::Linear || t <= 0) return std::max(t, 0.0f);
    if (t >= 1) return 1;
    const int index = static_cast<int>(ease) - 1, family = index / 3;
    switch (index % 3) {
        case 0: return EaseIn(family, t);
        case 1: return 1 - EaseIn(family, 1 - t);
        // The first half is the In form at half size, the second its mirror image. With t * t, t =
        // 0.75 gives 1 - 0.25 / 2 = 0.875.
        default: return t < 0.5f ? EaseIn(family, 2 * t) / 2 : 1 - EaseIn(family, 2 - 2 * t) / 2;
    }
}

// One motion, or a timeline of them. Times are seconds from its own beginning.
struct TweenBody {
    // The order matters: tests for >= Ended cover killed bodies too, and < Ended means that it can
    // still move.
    enum State : std::uint8_t { Waiting, Running, Ended, Killed };

    // ── used in each frame, kept together for the processor's cache ──
    std::function<void(float)> apply;  // null for a sequence
    Ref<Object> owner;
    // Time played since the beginning, with the delay and all loops so far included.
    double position = 0;
    double duration = 0;
    double delay = 0;
    std::int64_t startFrame = 0;  // the frame of its creation or last restart; it moves from the next one on
    float speed = 1;
    int loops = 1;
    int epoch = 0;  // changes with each kill and restart, so that code which is running at that moment notices it
    Ease ease = Ease::OutQuad;
    Loop loopKind = Loop::Restart;
    State state = Waiting;
    bool isCallback = false;  // an item of a sequence that only calls a function
    bool unscaled = false, paused = false, nested = false, hasOwner = false, begun = false;
    std::vector<std::function<void()>> onUpdate;

    // ── the rest ──
    std::function<void()> begin;
    std::shared_ptr<void> values;  // data that `begin` and `apply` share
    // Only compared by address and never followed.
    const Object* key = nullptr;
    std::vector<std::function<void()>> onStart, onComplete, onEnd;

    struct Item {
        // Counted from the end of the sequence's own delay.
        double start;
        std::shared_ptr<TweenBody> body;
    };
    std::vector<Item> items;
    double length = 0;     // length of a sequence
    double lastStart = 0;  // start of the item or interval added last
    // Counted for sequences only; a single tween works out its loop from the time.
    int loopsDone = 0;

    bool IsSequence() const { return !apply; }
    double LoopLength() const { return IsSequence() ? delay + length : duration; }
    // A sequence repeats its delay in each loop, a single tween waits only once. With a delay of
    // 1, a length of 2 and 3 loops, that is 9 seconds against 7. Endless ones count as one loop.
    double TotalDuration() const {
        const int count = loops == kEndless ? 1 : loops;
        return IsSequence() ? (delay + length) * count : delay + duration * count;
    }
    // Needs the separate flag, because an empty Ref alone can't tell a destroyed owner from none
    // at all.
    bool HasLostOwner() const { return hasOwner && !owner; }
};

namespace {
using Body = TweenBody;
using BodyPtr = std::shared_ptr<Body>;
using Calls = std::vector<std::function<void()>>;

std::vector<BodyPtr>& RunningTweens() {
    static std::vector<BodyPtr> running;
    return running;
}

// With `deferred`, only adds the calls to that list: a tween killed with `complete` sets all end values before any
// call.
void RunCallbacks(const Calls& calls, Calls* deferred) {
    if (deferred) {
        deferred->insert(deferred->end(), calls.begin(), calls.end());
        return;
    }
    if (calls.empty()) return;
    // Runs a copy, since a call may add callbacks to the same list and move its contents.
    for (const auto& call : Calls(calls)) RunAndLogErrors("tween", call);
}

// Puts a body back to its beginning but leaves `begun` set, so the start values read the first
// time are used again and onStart is not repeated. Killed bodies stay killed.
void Rewind(Body& body) {
    body.position = 0;
    body.loopsDone = 0;
    if (body.state == Body::Ended) body.state = Body::Running;
    // Last item first: when several items set the same value, the start value of the earliest one
    // is written last and stays.
    for (auto item = body.items.rbegin(); item != body.items.rend(); ++item) Rewind(*item->body);
    if (body.begun && !body.IsSequence() && !body.isCallback && !body.HasLostOwner() && body.state != Body::Killed) {
        RunAndLogErrors("tween", [&] { body.apply(0); });
    }
}

void AdvanceTo(Body& body, double time, Calls* deferred);

// Leaves the onEnd calls to RunFrame or KillBody. For an item of a sequence they come when the
// whole sequence is over.
void Finish(Body& body, Calls* deferred) {
    body.state = Body::Ended;
    RunCallbacks(body.onComplete, deferred);
}

// Takes the time since the tween's beginning, not a step, so the result depends only on that
// moment. `begin` runs once the delay is over and therefore reads the start values as they are
// then.
void AdvanceSingleTween(Body& body, double time, Calls* deferred) {
    if (time < body.delay) return;
    const int epoch = body.epoch;
    if (!body.begun) {
        body.begun = true;
        body.state = Body::Running;
        RunCallbacks(body.onStart, nullptr);
        RunAndLogErrors("tween", body.begin);
        if (body.epoch != epoch) return;
    }
    const double t = time - body.delay;
    const bool endless = body.loops == kEndless;
    if (endless && body.duration <= 0) {
        Log::Warning("A tween without length can't loop for ever; it ends.");
        return Finish(body, deferred);
    }
    const bool mirrored = body.loopKind == Loop::ToAndFro;
    // A tween of zero length ends here at once, which keeps the division below from meeting a zero
    // duration.
    const bool ended = !endless && t >= body.duration * body.loops;
    float progress;
    if (ended) {
        // An even number of ToAndFro loops finishes where it started.
        progress = mirrored && body.loops % 2 == 0 ? 0 : 1;
    } else {
        // With a duration of 2 and t = 3.5, 1.75 loops have passed: loop 1 with progress 0.75. For
        // ToAndFro, loop 1 runs back, so the progress becomes 0.25.
        const double loopsPassed = t / body.duration, loop = loopsPassed < 1 ? 0 : std::floor(loopsPassed);
        progress = static_cast<float>(loopsPassed - loop);
        if (mirrored && std::fmod(loop, 2) == 1) progress = 1 - progress;
    }
    if (body.isCallback && deferred) {
        // Holds a copy of the function, as the call is made only after the whole advance.
        deferred->push_back([apply = body.apply] { apply(1); });
    } else {
        RunAndLogErrors("tween", [&] { body.apply(EaseValue(body.ease, progress)); });
    }
    if (body.epoch != epoch) return;
    if (!body.onUpdate.empty()) RunCallbacks(body.onUpdate, nullptr);
    // The epoch is compared once more because an onUpdate call may have killed or restarted the
    // tween.
    if (ended && body.epoch == epoch) Finish(body, deferred);
}

// Goes from one moment of the timeline to another and stops at each start and end between them, so that one long frame
// does the same as many short ones.
void AdvanceTimeRange(Body& body, double from, double to, bool inclusive, Calls* deferred) {
    const int epoch = body.epoch;
    // Edges exactly at `from` count in the first pass only. If they kept counting, `next` would
    // stay equal to `now` and the loop would not move on.
    for (double now = from;; inclusive = false) {
        double next = to;
        // Finds the nearest start or end after `now`. For items from 0 to 1 and from 1 to 3, going
        // from 0.5 to 2 stops at 1 and then at 2.
        for (const auto& item : body.items) {
            const double start = body.delay + item.start;
            for (const double edge : {start, start + item.body->TotalDuration()}) {
                if ((edge > now || (inclusive && edge == now)) && edge < next) next = edge;
            }
        }
        for (std::size_t i = 0; i < body.items.size(); ++i) {
            // Copies the item, so the body stays alive and the values stay valid even if a call
            // adds items to the sequence.
            const auto [start, part] = body.items[i];
            if (next < body.delay + start || part->state >= Body::Ended) continue;
            if (part->HasLostOwner()) {
                // Only this item drops out; the rest of the sequence plays on.
                part->state = Body::Killed;
                continue;
            }
            AdvanceTo(*part, next - body.delay - start, deferred);
            if (body.epoch != epoch) return;
        }
        now = next;
        if (next >= to) return;
    }
}

// Plays a ToAndFro loop on its way back: sets values, but makes no calls.
void PlayBackwards(Body& body, double time) {
    // Last item first, as in Rewind, so that the earliest of several items that set the same value
    // has the last word.
    for (auto item = body.items.rbegin(); item != body.items.rend(); ++item) {
        Body& child = *item->body;
        if (!child.begun || child.isCallback || child.HasLostOwner() || child.state == Body::Killed) continue;
        const double local = time - body.delay - item->start;
        if (child.IsSequence()) {
            PlayBackwards(child, local);
        } else {
            const double played = local - child.delay;
            // The limits keep an item at its end value while the time is still past its end, and
            // at its start value once the time is before its beginning. An item of zero length
            // switches between the two at its start.
            const double progress = child.duration > 0 ? std::clamp(played / child.duration, 0.0, 1.0) : played >= 0;
            RunAndLogErrors("tween", [&] { child.apply(EaseValue(child.ease, static_cast<float>(progress))); });
        }
    }
}

// Plays up to `time`, which counts all loops from the beginning. Each pass covers the rest of one
// loop: with a loop of 2, going from 1.5 to 4.5 plays 1.5 to 2, then 0 to 2, then 0 to 0.5.
void AdvanceSequence(Body& body, double time, Calls* deferred) {
    const int epoch = body.epoch;
    const double loop = body.LoopLength();
    bool isLoopStart = !body.begun;
    if (isLoopStart) {
        body.begun = true;
        body.state = Body::Running;
        RunCallbacks(body.onStart, nullptr);
    }
    if (loop <= 0 && body.loops == kEndless) {
        // Plays the items once, since the general loop below would never get past a loop of zero
        // length.
        AdvanceTimeRange(body, 0, 0, true, deferred);
        Log::Warning("A sequence without length can't loop for ever; it ends.");
        if (body.epoch == epoch) Finish(body, deferred);
        return;
    }
    // After a rewind `begun` is still set, so position 0 is what shows that items at the very
    // start are due.
    isLoopStart = isLoopStart || body.position == 0;
    for (;;) {
        const double from = body.position - loop * body.loopsDone;
        const double to = std::min(time - loop * body.loopsDone, loop);
        if (body.loopKind == Loop::ToAndFro && body.loopsDone % 2 == 1) {
            // The way back is the same timeline read from its end: with a loop of 4, 1 second into
            // it is moment 3.
            PlayBackwards(body, loop - to);
        } else {
            AdvanceTimeRange(body, from, to, isLoopStart, deferred);
        }
        if (body.epoch != epoch) return;
        // Updated in each pass, because the next one derives its `from` from it.
        body.position = loop * body.loopsDone + to;
        if (to < loop) break;
        ++body.loopsDone;
        if (body.loops != kEndless && body.loopsDone >= body.loops) {
            RunCallbacks(body.onUpdate, nullptr);
            return Finish(body, deferred);
        }
        // After the way out of a ToAndFro loop the items must keep their end state, as the way
        // back starts from there. They are rewound only after the way back.
        if (body.loopKind == Loop::Restart || body.loopsDone % 2 == 0) {
            for (auto item = body.items.rbegin(); item != body.items.rend(); ++item) Rewind(*item->body);
        }
        isLoopStart = true;
        if (time <= loop * body.loopsDone) break;
    }
    // Called once for the whole advance, however many loops it covered.
    RunCallbacks(body.onUpdate, nullptr);
}

void AdvanceTo(Body& body, double time, Calls* deferred) {
    if (body.IsSequence()) {
        AdvanceSequence(body, time, deferred);
    } else {
        AdvanceSingleTween(body, time, deferred);
        body.position = time;
    }
}

// Items come before the sequence that holds them. Each list is emptied before its calls run, so
// that none of them is made twice.
void CallOnEnd(Body& body) {
    for (const auto& item : body.items) CallOnEnd(*item.body);
    const Calls calls = std::exchange(body.onEnd, {});
    RunCallbacks(calls, nullptr);
}

void MarkKilled(Body& body) {
    body.state = Body::Killed;
    for (const auto& item : body.items) {
        // Makes an advance that is under way inside an item back out. The epoch of the outermost
        // body is raised by KillBody.
        ++item.body->epoch;
        MarkKilled(*item.body);
    }
}

void KillBody(Body& body, bool complete) {
    if (body.state >= Body::Ended) return;
    // Raised before anything is called, so that an advance of this body further up the call stack
    // stops once control returns to it.
    ++body.epoch;
    // Without its owner there is nothing left to set to an end value, so only the onEnd calls
    // remain.
    if (complete && !body.HasLostOwner()) {
        Calls deferred;
        const int epoch = body.epoch;
        // An endless sequence goes to the end of its current loop, any other endless tween to its end value.
        const int loops = std::exchange(body.loops, body.loops == kEndless ? body.loopsDone + 1 : body.loops);
        AdvanceTo(body, body.TotalDuration(), &deferred);
        body.loops = loops;
        // Set before the collected calls run: another Kill from one of them returns at once, and
        // Restart is refused.
        body.state = Body::Killed;
        for (const auto& call : deferred) RunAndLogErrors("tween", call);
        // A call may have killed the sequence around this body, which has then marked it and made
        // its onEnd calls already.
        if (body.epoch != epoch) return;
    }
    MarkKilled(body);
    CallOnEnd(body);
}

bool IsAlive(const Body& body) { return body.state < Body::Ended && !body.HasLostOwner(); }

template <class Visit>
void VisitTree(const BodyPtr& body, const Visit& visit) {
    // The items of a dead sequence are skipped with it.
    if (!IsAlive(*body)) return;
    visit(body);
    for (std::size_t i = 0; i < body->items.size(); ++i) VisitTree(body->items[i].body, visit);
}
template <class Visit>
void VisitRunning(const Visit& visit) {
    for (const BodyPtr& body : RunningTweens()) {
        // Nested bodies can stay in the list until the end of the next frame; they are reached
        // through their sequence and would otherwise be visited twice.
        if (!body->nested) VisitTree(body, visit);
    }
}
}  // namespace

// ── the handle ──
const Tween& Tween::SetEase(::Ease ease) const { return body_->ease = ease, *this; }
// Delay and loops belong before the tween is added to a sequence, which measures its duration at
// that moment only.
const Tween& Tween::SetDelay(float seconds) const { return body_->delay = seconds, *this; }
const Tween& Tween::SetLoops(int count, Loop kind) const {
    body_->loops = count;
    body_->loopKind = kind;
    return *this;
}
const Tween& Tween::SetLookupKey(Object* key) const {
    body_->key = key;
    // Without an owner, the key takes that role too, so the tween ends when that object is
    // destroyed. An owner set earlier stays.
    if (!body_->hasOwner && key) body_->owner = key, body_->hasOwner = true;
    return *this;
}
// Time base, speed and pause are applied by RunFrame to the bodies it moves itself; an item
// follows the time of its sequence.
const Tween& Tween::SetUnscaledTime(bool unscaled) const { return body_->unscaled = unscaled, *this; }
const Tween& Tween::SetSpeed(float factor) const {
    if (body_) body_->speed = factor;
    return *this;
}
const Tween& Tween::OnStart(std::function<void()> call) const {
    return body_->onStart.push_back(std::move(call)), *this;
}
const Tween& Tween::OnUpdate(std::function<void()> call) const {
    return body_->onUpdate.push_back(std::move(call)), *this;
}
const Tween& Tween::OnComplete(std::function<void()> call) const {
    return body_->onComplete.push_back(std::move(call)), *this;
}
const Tween& Tween::OnEnd(std::function<void()> call) const { return body_->onEnd.push_back(std::move(call)), *this; }

void Tween::Pause() const {
    if (body_) body_->paused = true;
}
void Tween::Play() const {
    if (body_) body_->paused = false;
}
// Works for running and ended tweens; killed ones and items of a sequence are left alone. It moves
// again from the next frame on.
void Tween::Restart() const {
    if (!body_ || body_->nested || body_->state == Body::Killed) return;
    ++body_->epoch;
    Rewind(*body_);
    body_->paused = false;
    body_->state = Body::Waiting;
    body_->startFrame = Clock::FrameCount();
    auto& running = RunningTweens();
    // An ended body has usually left the list and must be added again. When called from its own
    // onComplete it is still there, and a second entry would move it twice per frame.
    if (std::find(running.begin(), running.end(), body_) == running.end()) running.push_back(body_);
}
void Tween::Kill(bool complete) const {
    if (!body_) return;
    const BodyPtr body = body_;  // a callback may destroy this handle
    KillBody(*body, complete);
}
bool Tween::Alive() const { return body_ && IsAlive(*body_); }
bool Tween::IsPlaying() const { return Alive() && body_->begun && !body_->paused; }
float Tween::Elapsed() const { return body_ ? static_cast<float>(body_->position) : 0; }
// The length of one loop with the delay; the number of loops is not counted.
float Tween::Duration() const {
    return body_ ? static_cast<float>(body_->LoopLength() + (body_->IsSequence() ? 0 : body_->delay)) : 0;
}

// Accepts only a tween that waits for its first move and is in no sequence yet; any other is
// ignored without notice. The length grows only if needed: 3 seconds inserted at 1 turn a length
// of 2 into 4.
const Sequence& Sequence::Insert(float time, const Tween& tween) const {
    if (!tween.body_ || tween.body_->nested || tween.body_->state != Body::Waiting) return *this;
    tween.body_->nested = true;  // the next frame removes it from the running tweens
    body_->items.push_back({time, tween.body_});
    body_->lastStart = time;
    body_->length = std::max(body_->length, time + tween.body_->TotalDuration());
    return *this;
}
const Sequence& Sequence::Append(const Tween& tween) const {
    // In double precision: an item must start at exactly the moment at which the one before ends.
    const double length = body_->length;
    Insert(static_cast<float>(length), tween);
    // Insert may have refused the tween. If it took it, the start rounded to float is replaced by
    // the exact one, and the length is worked out again from the old value.
    if (!body_->items.empty() && body_->items.back().body == tween.body_) {
        body_->items.back().start = body_->lastStart = length;
        body_->length = std::max(length, length + tween.body_->TotalDuration());
    }
    return *this;
}
// Starts together with whatever was added last. After appending 2 seconds and then 1 second, a
// joined tween of 3 seconds starts at 2 and makes the length 5.
const Sequence& Sequence::Join(const Tween& tween) const {
    const double start = body_->lastStart;
    const double length = body_->length;
    Insert(static_cast<float>(start), tween);
    if (!body_->items.empty() && body_->items.back().body == tween.body_) {
        body_->items.back().start = body_->lastStart = start;
        body_->length = std::max(length, start + tween.body_->TotalDuration());
    }
    return *this;
}
const Sequence& Sequence::AppendInterval(float seconds) const {
    // The pause counts as added last, so a Join after it starts where the pause begins.
    body_->lastStart = body_->length;
    body_->length += seconds;
    return *this;
}
const Sequence& Sequence::AppendCallback(std::function<void()> call) const {
    // A tween of zero length whose `apply` makes the call. `begin` has to be an empty function
    // rather than none, because it is run like any other.
    const Tween step = Tweens::Make(nullptr, 0, [] {}, [call = std::move(call)](float) { call(); });
    // Without this mark, Rewind and PlayBackwards would make the call while they set values.
    step.body_->isCallback = true;
    return Append(step);
}
const Sequence& Sequence::InsertCallback(float time, std::function<void()> call) const {
    const Tween step = Tweens::Make(nullptr, 0, [] {}, [call = std::move(call)](float) { call(); });
    step.body_->isCallback = true;
    return Insert(time, step);
}
float Sequence::Length() const { return body_ ? static_cast<float>(body_->length) : 0; }

// ── making and running tweens ──
std::int64_t Tweens::Lerp(std::int64_t a, std::int64_t b, float t) {
    // Subtracts in double, as the difference of two large integers could overflow. The step is cut
    // off towards `a`: from 0 to 10 at 0.59 gives 5, and so does 10 to 0.
    return a + static_cast<std::int64_t>((static_cast<double>(b) - static_cast<double>(a)) * t);
}

Tween Tweens::Make(Object* owner, float duration, std::function<void()> begin, std::function<void(float)> apply,
                   std::shared_ptr<void> values) {
    auto body = std::make_shared<Body>();
    body->begin = std::move(begin);
    body->apply = std::move(apply);
    body->values = std::move(values);
    body->duration = std::max(duration, 0.0f);
    body->owner = owner;
    body->hasOwner = owner != nullptr;
    body->key = owner;
    // Keeps the tween still for the rest of this frame, which leaves the caller time to configure
    // it or add it to a sequence.
    body->startFrame = Clock::FrameCount();
    RunningTweens().push_back(body);
    return Tween(body);
}

Sequence Tweens::NewSequence(Object* owner) {
    // The missing `apply` is what makes the body a sequence.
    const Tween tween = Make(owner, 0, {}, {});
    return static_cast<const Sequence&>(tween);
}

Tween Tweens::Shake(Object* owner, std::function<Vec3()> get, std::function<void(Vec3)> set, float duration,
                    Vec3 strength, int vibrato, float randomness, bool snapping, bool fadeOut) {
    struct Path {
        Vec3 start;
        std::vector<Vec3> offsets;  // offsets from `start`; the last one is zero
    };
    // Filled by `begin` and read by `apply`; both functions hold a copy of this pointer, which
    // keeps the path alive.
    auto path = std::make_shared<Path>();
    // At least one swing and the way back to the start: a vibrato of 10 for 0.5 seconds gives 5
    // steps, a very short shake 2.
    const int count = std::max(2, static_cast<int>(static_cast<float>(vibrato) * duration));
    auto begin = [=] {
        path->start = get();
        path->offsets.clear();
        float angle = Random::Range(0.0f, 360.0f);
        for (int i = 0; i < count; ++i) {
            // Each shake goes to the opposite side, give or take `randomness`.
            if (i > 0) angle += 180 + Random::Range(-randomness, randomness);
            const float radians = angle * static_cast<float>(kPi) / 180;
            // With 5 steps and fading, the forces are 1, 0.8, 0.6 and 0.4; the last step is
            // replaced by zero below.
            const float force = fadeOut ? 1 - static_cast<float>(i) / static_cast<float>(count) : 1;
            path->offsets.push_back({std::cos(radians) * strength.x * force, std::sin(radians) * strength.y * force,
                                     std::sin(radians) * strength.z * force});
        }
        path->offsets.back() = {};
    };
    auto apply = [=](float t) {
        // Restores the exact start, and keeps `step` from reaching `count`, which is past the last
        // offset.
        if (t >= 1) return set(path->start);
        const float at = t * static_cast<float>(count);
        // With 5 steps, t = 0.5 gives 2.5: halfway from the offset of step 1 to that of step 2.
        const int step = static_cast<int>(at);
        const Vec3 from = step == 0 ? Vec3{} : path->offsets[step - 1];
        Vec3 offset = Lerp(from, path->offsets[step], at - static_cast<float>(step));
        if (snapping) offset = {std::round(offset.x), std::round(offset.y), std::round(offset.z)};
        set(path->start + offset);
    };
    // Linear instead of the default ease, so that all steps take equally long.
    return Make(owner, duration, begin, apply).SetEase(Ease::Linear);
}

int Tweens::Kill(const Object* key, bool complete) {
    if (!key) return 0;
    // Collected first, because the callbacks of KillBody may add tweens to the list that is being
    // visited.
    std::vector<BodyPtr> found;
    VisitRunning([&](const BodyPtr& body) {
        if (body->key == key) found.push_back(body);
    });
    for (const auto& body : found) KillBody(*body, complete);
    return static_cast<int>(found.size());
}

bool Tweens::IsTweening(const Object* key) {
    bool found = false;
    VisitRunning([&](const BodyPtr& body) { found = found || body->key == key; });
    return found;
}

// A sequence counts as one, whatever it contains.
int Tweens::Count() {
    return static_cast<int>(std::count_if(RunningTweens().begin(), RunningTweens().end(),
                                          [](const auto& body) { return !body->nested && IsAlive(*body); }));
}

void Tweens::RunFrame() {
    auto& running = RunningTweens();
    const auto frame = Clock::FrameCount();
    const float scaled = Clock::DeltaTime(), unscaled = Clock::UnscaledDeltaTime();
    for (std::size_t i = 0; i < running.size(); ++i) {
        Body& body = *running[i];  // calls may add to the list, but nothing is removed before the loop ends
        if (body.startFrame == frame || body.nested || body.paused || body.state >= Body::Ended) continue;
        if (body.HasLostOwner()) {
            KillBody(body, false);
            continue;
        }
        const int epoch = body.epoch;
        AdvanceTo(body, body.position + (body.unscaled ? unscaled : scaled) * body.speed, nullptr);
        // If a callback restarted or killed the tween, the epoch differs and its onEnd calls are
        // not made here.
        if (body.state == Body::Ended && body.epoch == epoch) CallOnEnd(body);
    }
    std::erase_if(running, [](const BodyPtr& body) { return body->nested || body->state >= Body::Ended; });
}

// Drops the tweens without making their onComplete or onEnd calls. Must not be called from a
// tween's callback, as RunFrame still uses the body at that moment.
void Tweens::Clear() { RunningTweens().clear(); }
