#include "engine/scene/Steps.h"

#include <algorithm>
#include <vector>

#include "engine/base/Clock.h"
#include "engine/base/Log.h"
#include "engine/scene/SceneParts.h"

struct StepsState {
    std::coroutine_handle<Steps::promise_type> handle;
    Component* owner = nullptr;  // alive as long as this runs
    int* ownersCount = nullptr;
    std::function<bool()> ready;
    bool endOfFrame = false;
    std::int64_t notBefore = 0;  // the first frame in which it may go on
    bool inside = false;         // its code runs now
    bool stopped = false, done = false;
};

namespace {
std::vector<std::shared_ptr<StepsState>>& RunningSteps() {
    static std::vector<std::shared_ptr<StepsState>> running;
    return running;
}

void End(StepsState& state) {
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
constexpr double kRounding = 1e-5;
}  // namespace

bool StepsKey::Running() const {
    const auto state = state_.lock();
    return state && !state->done && !state->stopped;
}

Steps::promise_type::promise_type() : state(std::make_shared<StepsState>()) {}

void Steps::promise_type::unhandled_exception() { LogCaught("timed step"); }

void Wait::Awaiter::await_suspend(std::coroutine_handle<Steps::promise_type> handle) {
    StepsState& state = *handle.promise().state;
    state.ready = std::move(ready);
    state.endOfFrame = !state.ready;
    state.notBefore = Clock::Frame() + (state.endOfFrame ? 0 : 1);
}

Wait::Awaiter Wait::NextFrame() {
    return {[] { return true; }};
}
Wait::Awaiter Wait::EndOfFrame() { return {nullptr}; }
Wait::Awaiter Wait::Seconds(float seconds) {
    return {[until = Clock::Time() + seconds - kRounding] { return Clock::Time() >= until; }};
}
Wait::Awaiter Wait::RealSeconds(float seconds) {
    return {[until = Clock::UnscaledTime() + seconds - kRounding] { return Clock::UnscaledTime() >= until; }};
}
Wait::Awaiter Wait::Until(std::function<bool()> condition) { return {std::move(condition)}; }
Wait::Awaiter Wait::For(const StepsKey& other) {
    return {[other] { return !other.Running(); }};
}

namespace {
void Resume(const std::shared_ptr<StepsState>& state) {
    state->inside = true;
    state->handle.resume();
    state->inside = false;
    if (state->handle.done() || state->stopped) End(*state);
}

void RunStage(bool endOfFrame) {
    auto& running = RunningSteps();
    const std::size_t count = running.size();  // those started meanwhile have run up to their first wait
    const auto frame = Clock::Frame();
    for (std::size_t i = 0; i < count; ++i) {
        const auto state = running[i];
        if (state->done || state->inside || state->endOfFrame != endOfFrame || frame < state->notBefore) continue;
        // The condition may throw, which ends the wait, or stop these steps. It is moved out of `state` first, as End
        // would otherwise destroy it while it runs.
        auto condition = std::exchange(state->ready, nullptr);
        bool ready = true;
        if (condition) Border("timed step", [&] { ready = condition(); });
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

StepsKey Component::Start(Steps steps) {
    if (!node_ || !node_->Active()) return {};
    const auto state = steps.handle_.promise().state;
    state->handle = std::exchange(steps.handle_, nullptr);
    state->owner = this;
    state->ownersCount = &steps_;
    ++steps_;
    RunningSteps().push_back(state);
    Resume(state);
    return StepsKey(state);
}

void Component::Stop(const StepsKey& key) {
    const auto state = key.state_.lock();
    if (!state || state->done || state->owner != this) return;
    state->stopped = true;
    if (!state->inside) End(*state);
}

void Component::StopSteps() {
    if (steps_ == 0) return;
    for (const auto& state : std::vector(RunningSteps())) {
        if (state->owner == this) Stop(StepsKey(state));
    }
}

void RunSteps() {
    RunStage(false);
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
    for (const Action& action : due) Border("delayed action", action.call);
}

void RunEndOfFrame() { RunStage(true); }

void ClearSteps() {
    for (const auto& state : std::vector(RunningSteps())) {
        if (!state->done) End(*state);
    }
    RunningSteps().clear();
    Actions().clear();
}

int CountSteps() {
    return static_cast<int>(
        std::count_if(RunningSteps().begin(), RunningSteps().end(), [](const auto& s) { return !s->done; }));
}

void Later::NextFrame(std::function<void()> action) {
    Actions().push_back({Clock::Frame() + 1, 0, false, std::move(action)});
}

void Later::After(float seconds, std::function<void()> action, bool unscaled) {
    const double now = unscaled ? Clock::UnscaledTime() : Clock::Time();
    Actions().push_back({Clock::Frame() + 1, std::max(now + seconds - kRounding, 1e-9), unscaled, std::move(action)});
}

int Later::Waiting() { return static_cast<int>(Actions().size()); }
