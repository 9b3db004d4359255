#include "engine/scene/Coroutine.h"

#include <algorithm>
#include <vector>

#include "engine/base/Clock.h"
#include "engine/base/Log.h"
#include "engine/scene/SceneParts.h"

struct CoroutineState {
    std::coroutine_handle<Coroutine::promise_type> handle;
    Component* owner = nullptr;  // alive as long as the coroutine runs
    int* ownersCount = nullptr;
    std::function<bool()> ready;
    bool endOfFrame = false;
    std::int64_t notBefore = 0;  // the first frame in which the coroutine may continue
    bool inside = false;         // its code is running now
    bool stopped = false, done = false;
};

namespace {
std::vector<std::shared_ptr<CoroutineState>>& RunningCoroutines() {
    static std::vector<std::shared_ptr<CoroutineState>> running;
    return running;
}

void End(CoroutineState& state) {
    if (state.done) return;
    state.done = true;
    --*state.ownersCount;
    state.ready = nullptr;
    state.handle.destroy();
}

struct Action {
    std::int64_t notBefore;
    double due;  // Clock::Time() or UnscaledTime(); 0: next frame
    bool unscaled;
    std::function<void()> call;
};
std::vector<Action>& Actions() {
    static std::vector<Action> actions;
    return actions;
}

// Frame times are sums with rounding errors. Without this, a wait of 0.5 s would sometimes take one frame more.
constexpr double kTimeToleranceSeconds = 1e-5;
}  // namespace

bool CoroutineHandle::Running() const {
    const auto state = state_.lock();
    return state && !state->done && !state->stopped;
}

Coroutine::promise_type::promise_type() : state(std::make_shared<CoroutineState>()) {}

void Coroutine::promise_type::unhandled_exception() { LogCurrentException("timed step"); }

void Wait::Awaiter::await_suspend(std::coroutine_handle<Coroutine::promise_type> handle) {
    CoroutineState& state = *handle.promise().state;
    state.ready = std::move(ready);
    state.endOfFrame = !state.ready;
    state.notBefore = Clock::Frame() + (state.endOfFrame ? 0 : 1);
}

Wait::Awaiter Wait::NextFrame() {
    return {[] { return true; }};
}
Wait::Awaiter Wait::EndOfFrame() { return {nullptr}; }
Wait::Awaiter Wait::Seconds(float seconds) {
    return {[until = Clock::Time() + seconds - kTimeToleranceSeconds] { return Clock::Time() >= until; }};
}
Wait::Awaiter Wait::RealSeconds(float seconds) {
    return {
        [until = Clock::UnscaledTime() + seconds - kTimeToleranceSeconds] { return Clock::UnscaledTime() >= until; }};
}
Wait::Awaiter Wait::Until(std::function<bool()> condition) { return {std::move(condition)}; }
Wait::Awaiter Wait::For(const CoroutineHandle& other) {
    return {[other] { return !other.Running(); }};
}

namespace {
void Resume(const std::shared_ptr<CoroutineState>& state) {
    state->inside = true;
    state->handle.resume();
    state->inside = false;
    if (state->handle.done() || state->stopped) End(*state);
}

void ResumeReadyCoroutines(bool endOfFrame) {
    auto& running = RunningCoroutines();
    // Leaves out coroutines that are started during the loop: Start has just run them up to their first wait.
    const std::size_t count = running.size();
    const auto frame = Clock::Frame();
    for (std::size_t i = 0; i < count; ++i) {
        const auto state = running[i];
        if (state->done || state->inside || state->endOfFrame != endOfFrame || frame < state->notBefore) continue;
        // The condition may stop its own coroutine, and End would then destroy the condition while it runs. So it is
        // moved out of `state` first. If it throws, the wait is over.
        auto condition = std::exchange(state->ready, nullptr);
        bool ready = true;
        if (condition) RunAndLogErrors("timed step", [&] { ready = condition(); });
        if (state->done) continue;
        if (ready) {
            Resume(state);
        } else {
            state->ready = std::move(condition);
        }
    }
    std::erase_if(running, [](const auto& state) { return state->done; });
}
}  // namespace

CoroutineHandle Component::Start(Coroutine coroutine) {
    if (!node_ || !node_->Active()) return {};
    const auto state = coroutine.handle_.promise().state;
    state->handle = std::exchange(coroutine.handle_, nullptr);
    state->owner = this;
    state->ownersCount = &steps_;
    ++steps_;
    RunningCoroutines().push_back(state);
    Resume(state);
    return CoroutineHandle(state);
}

void Component::Stop(const CoroutineHandle& key) {
    const auto state = key.state_.lock();
    if (!state || state->done || state->owner != this) return;
    state->stopped = true;
    if (!state->inside) End(*state);
}

void Component::StopAllCoroutines() {
    if (steps_ == 0) return;
    for (const auto& state : std::vector(RunningCoroutines())) {
        if (state->owner == this) Stop(CoroutineHandle(state));
    }
}

void RunCoroutines() {
    ResumeReadyCoroutines(false);
    auto& actions = Actions();
    const auto frame = Clock::Frame();
    // Delayed actions first, then next-frame ones, each in the order in which they were added. Actions that are
    // added meanwhile wait for the next frame.
    std::vector<Action> due;
    for (const bool delayed : {true, false}) {
        std::erase_if(actions, [&](Action& action) {
            if ((action.due > 0) != delayed || frame < action.notBefore) return false;
            if (delayed && (action.unscaled ? Clock::UnscaledTime() : Clock::Time()) < action.due) return false;
            due.push_back(std::move(action));
            return true;
        });
    }
    for (const Action& action : due) RunAndLogErrors("delayed action", action.call);
}

void RunEndOfFrameCoroutines() { ResumeReadyCoroutines(true); }

void ClearCoroutines() {
    for (const auto& state : std::vector(RunningCoroutines())) {
        if (!state->done) End(*state);
    }
    RunningCoroutines().clear();
    Actions().clear();
}

int CountCoroutines() {
    return static_cast<int>(
        std::count_if(RunningCoroutines().begin(), RunningCoroutines().end(), [](const auto& s) { return !s->done; }));
}

void Later::NextFrame(std::function<void()> action) {
    Actions().push_back({Clock::Frame() + 1, 0, false, std::move(action)});
}

void Later::After(float seconds, std::function<void()> action, bool unscaled) {
    const double now = unscaled ? Clock::UnscaledTime() : Clock::Time();
    Actions().push_back(
        {Clock::Frame() + 1, std::max(now + seconds - kTimeToleranceSeconds, 1e-9), unscaled, std::move(action)});
}

int Later::Waiting() { return static_cast<int>(Actions().size()); }
