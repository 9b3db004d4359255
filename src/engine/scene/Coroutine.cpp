#include "engine/scene/Coroutine.h"

#include <algorithm>
#include <vector>

#include "engine/base/Clock.h"
#include "engine/base/Log.h"
#include "engine/scene/SceneParts.h"

struct CoroutineState {
    std::coroutine_handle<Coroutine::promise_type> handle;
    Component* owner = nullptr;  // not freed before the coroutine has ended
    int* ownerCoroutineCount = nullptr;
    std::function<bool()> ready;
    bool endOfFrame = false;
    std::int64_t firstFrame = 0;  // the first frame in which the coroutine may continue
    bool isExecuting = false;     // its code is running now
    bool stopped = false, done = false;
};

namespace {
std::vector<std::shared_ptr<CoroutineState>>& RunningCoroutines() {
    static std::vector<std::shared_ptr<CoroutineState>> running;
    return running;
}

void EndCoroutine(CoroutineState& state) {
    if (state.done) return;
    state.done = true;
    --*state.ownerCoroutineCount;
    state.ready = nullptr;
    state.handle.destroy();
}

struct Action {
    std::int64_t firstFrame;
    double dueTime;  // Clock::Time() or UnscaledTime(); 0: next frame
    bool unscaled;
    std::function<void()> call;
};
std::vector<Action>& WaitingActions() {
    static std::vector<Action> actions;
    return actions;
}

// Frame times are sums with rounding errors. Without this, a wait of 0.5 s would sometimes take one frame more.
constexpr double kTimeToleranceSeconds = 1e-5;
}  // namespace

bool CoroutineHandle::IsRunning() const {
    const auto state = state_.lock();
    return state && !state->done && !state->stopped;
}

Coroutine::promise_type::promise_type() : state(std::make_shared<CoroutineState>()) {}

void Coroutine::promise_type::unhandled_exception() { LogCurrentException("timed step"); }

void Wait::Awaiter::await_suspend(std::coroutine_handle<Coroutine::promise_type> handle) {
    CoroutineState& state = *handle.promise().state;
    state.ready = std::move(ready);
    state.endOfFrame = !state.ready;
    state.firstFrame = Clock::FrameCount() + (state.endOfFrame ? 0 : 1);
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
Wait::Awaiter Wait::For(const CoroutineHandle& coroutine) {
    return {[coroutine] { return !coroutine.IsRunning(); }};
}

namespace {
void ResumeCoroutine(const std::shared_ptr<CoroutineState>& state) {
    state->isExecuting = true;
    state->handle.resume();
    state->isExecuting = false;
    if (state->handle.done() || state->stopped) EndCoroutine(*state);
}

void ResumeReadyCoroutines(bool endOfFrame) {
    auto& running = RunningCoroutines();
    // Leaves out coroutines that are started during the loop: StartCoroutine has just run them up to their first wait.
    const std::size_t count = running.size();
    const auto frame = Clock::FrameCount();
    for (std::size_t i = 0; i < count; ++i) {
        const auto state = running[i];
        if (state->done || state->isExecuting || state->endOfFrame != endOfFrame || frame < state->firstFrame) continue;
        // The condition may stop its own coroutine, and EndCoroutine would then destroy the condition while it runs. So
        // it is moved out of `state` first. If it throws, the wait is over.
        auto condition = std::exchange(state->ready, nullptr);
        bool ready = true;
        if (condition) RunAndLogErrors("timed step", [&] { ready = condition(); });
        if (state->done) continue;
        if (ready) {
            ResumeCoroutine(state);
        } else {
            state->ready = std::move(condition);
        }
    }
    std::erase_if(running, [](const auto& state) { return state->done; });
}
}  // namespace

CoroutineHandle Component::StartCoroutine(Coroutine coroutine) {
    if (!node_ || !node_->IsActive()) return {};
    const auto state = coroutine.handle_.promise().state;
    state->handle = std::exchange(coroutine.handle_, nullptr);
    state->owner = this;
    state->ownerCoroutineCount = &coroutineCount_;
    ++coroutineCount_;
    RunningCoroutines().push_back(state);
    ResumeCoroutine(state);
    return CoroutineHandle(state);
}

void Component::StopCoroutine(const CoroutineHandle& handle) {
    const auto state = handle.state_.lock();
    if (!state || state->done || state->owner != this) return;
    state->stopped = true;
    if (!state->isExecuting) EndCoroutine(*state);
}

void Component::StopAllCoroutines() {
    if (coroutineCount_ == 0) return;
    for (const auto& state : std::vector(RunningCoroutines())) {
        if (state->owner == this) StopCoroutine(CoroutineHandle(state));
    }
}

void RunCoroutines() {
    ResumeReadyCoroutines(false);
    auto& actions = WaitingActions();
    const auto frame = Clock::FrameCount();
    // Delayed actions first, then next-frame ones, each in the order in which they were added. Actions that are
    // added meanwhile wait for the next frame.
    std::vector<Action> dueActions;
    for (const bool delayed : {true, false}) {
        std::erase_if(actions, [&](Action& action) {
            if ((action.dueTime > 0) != delayed || frame < action.firstFrame) return false;
            if (delayed && (action.unscaled ? Clock::UnscaledTime() : Clock::Time()) < action.dueTime) return false;
            dueActions.push_back(std::move(action));
            return true;
        });
    }
    for (const Action& action : dueActions) RunAndLogErrors("delayed action", action.call);
}

void RunEndOfFrameCoroutines() { ResumeReadyCoroutines(true); }

void ClearCoroutines() {
    for (const auto& state : std::vector(RunningCoroutines())) {
        if (!state->done) EndCoroutine(*state);
    }
    RunningCoroutines().clear();
    WaitingActions().clear();
}

int CountCoroutines() {
    return static_cast<int>(
        std::count_if(RunningCoroutines().begin(), RunningCoroutines().end(), [](const auto& s) { return !s->done; }));
}

void Later::NextFrame(std::function<void()> action) {
    WaitingActions().push_back({Clock::FrameCount() + 1, 0, false, std::move(action)});
}

void Later::After(float seconds, std::function<void()> action, bool unscaled) {
    const double now = unscaled ? Clock::UnscaledTime() : Clock::Time();
    WaitingActions().push_back(
        {Clock::FrameCount() + 1, std::max(now + seconds - kTimeToleranceSeconds, 1e-9), unscaled, std::move(action)});
}

int Later::WaitingCount() { return static_cast<int>(WaitingActions().size()); }
