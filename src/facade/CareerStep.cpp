#include "facade/CareerStep.h"

#include <semaphore>
#include <thread>
#include <utility>
#include <vector>

#include "engine/base/Application.h"
#include "engine/base/Log.h"
#include "engine/base/WorkQueue.h"

namespace {
using Works = std::vector<std::function<void()>>;

// One thread for all steps, started by the first. A new thread for each step would take new memory each time.
class Worker {
public:
    void Begin(std::function<void()> work) {
        work_ = std::move(work);
        if (!std::exchange(alive_, true)) std::thread([this] { Live(); }).detach();
        busy_ = true;
        begin_.release();
    }
    bool Busy() const { return busy_; }
    void Wait() {
        end_.acquire();
        busy_ = false;
    }

private:
    void Live() {
        for (;;) {
            begin_.acquire();
            std::exchange(work_, {})();
            end_.release();
        }
    }

    std::function<void()> work_;
    std::binary_semaphore begin_{0}, end_{0};
    bool alive_ = false, busy_ = false;  // only used by the main thread
};

// Only used by the main thread, except for `posts`: the career thread fills it while it runs.
struct StepState {
    Worker worker;
    Works posts;
    Works idle;
    std::function<void()> done;
    int step = 0;           // number of the step that runs, or ran last
    bool returned = false;  // the step's work has returned
    std::weak_ptr<void> shown;
    bool delivering = false;
    SignalKey quit = 0;
};

StepState& TheStepState() {
    static StepState& state = *new StepState;
    return state;
}

void RunDeferredWork() {
    StepState& state = TheStepState();
    const auto busy = [&state] { return CareerStep::Running() || !state.shown.expired(); };
    Works idle = std::exchange(state.idle, {});
    for (std::size_t i = 0; i < idle.size(); ++i) {
        if (busy()) {  // a task has started a new step: the remaining ones wait until it has ended
            state.idle.insert(state.idle.begin(), std::make_move_iterator(idle.begin() + i),
                              std::make_move_iterator(idle.end()));
            return;
        }
        RunAndLogErrors("work after a career step", idle[i]);
    }
}

// Called when the work has returned, and when the step is no longer shown.
void ContinueUnlessShown() {
    if (CareerStep::Working() || !TheStepState().shown.expired()) return;
    CareerStep::Running() ? CareerStep::Finish() : RunDeferredWork();
}

void OnWorkReturned(int step) {
    StepState& state = TheStepState();
    if (step != state.step) return;  // Finish has ended this step, and another one has begun
    state.returned = true;
    ContinueUnlessShown();
}
}  // namespace

void CareerStep::Start(std::function<void()> work, std::function<void()> done) {
    StepState& state = TheStepState();
    // A listener to the last step's events starts the next step, which must wait until all listeners were called.
    if (state.delivering) {
        state.idle.push_back([=] { Start(work, done); });
        return;
    }
    Finish();
    state.done = std::move(done);
    state.returned = false;
    state.quit = Application::OnQuit().Attach([] {
        TheStepState().done = {};  // `done` would show results, but the game is quitting
        Finish();
    });
    state.worker.Begin([work = std::move(work), &posts = state.posts, step = ++state.step] {
        {
            const WorkQueue::ScopedRedirect diversion(
                [&posts](std::function<void()> post) { posts.push_back(std::move(post)); });
            RunAndLogErrors("career step", work);
        }
        WorkQueue::Post([step] { OnWorkReturned(step); });
    });
}

bool CareerStep::Working() { return Running() && !TheStepState().returned; }
bool CareerStep::Running() { return TheStepState().worker.Busy(); }

void CareerStep::Finish() {
    StepState& state = TheStepState();
    if (!Running()) return;
    state.worker.Wait();
    Application::OnQuit().Detach(std::exchange(state.quit, 0));

    state.delivering = true;
    for (const auto& post : std::exchange(state.posts, {})) RunAndLogErrors("event of a career step", post);
    state.delivering = false;
    if (const auto done = std::exchange(state.done, {})) RunAndLogErrors("end of a career step", done);
    RunDeferredWork();
}

void CareerStep::WhenIdle(std::function<void()> work) {
    if (Running() || !TheStepState().shown.expired()) {
        TheStepState().idle.push_back(std::move(work));
    } else {
        work();
    }
}

std::shared_ptr<void> CareerStep::KeepShownWhileHeld() {
    std::shared_ptr<void> shown = TheStepState().shown.lock();
    // The last owner may release the pointer while it closes a screen, for example. So ContinueUnlessShown runs later.
    if (!shown)
        TheStepState().shown = shown =
            std::shared_ptr<void>(nullptr, [](void*) { WorkQueue::Post(&ContinueUnlessShown); });
    return shown;
}
