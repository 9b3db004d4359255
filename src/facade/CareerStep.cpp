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

void RunIdle() {
    StepState& state = TheStepState();
    const auto busy = [&state] { return CareerStep::Running() || !state.shown.expired(); };
    Works idle = std::exchange(state.idle, {});
    for (std::size_t i = 0; i < idle.size(); ++i) {
        if (busy()) {  // one of them started the next step: the others wait for its end
            state.idle.insert(state.idle.begin(), std::make_move_iterator(idle.begin() + i),
                              std::make_move_iterator(idle.end()));
            return;
        }
        Border("work after a career step", idle[i]);
    }
}

// Called when the work has returned, and when the step is no longer shown.
void GoOn() {
    if (CareerStep::Working() || !TheStepState().shown.expired()) return;
    CareerStep::Running() ? CareerStep::Finish() : RunIdle();
}

void OnReturned(int step) {
    StepState& state = TheStepState();
    if (step != state.step) return;  // Finish has ended this step, and another one has begun
    state.returned = true;
    GoOn();
}
}  // namespace

void CareerStep::Start(std::function<void()> work, std::function<void()> done) {
    StepState& state = TheStepState();
    // A listener to the last step's events asks for the next step. That must wait until all listeners were called.
    if (state.delivering) {
        state.idle.push_back([=] { Start(work, done); });
        return;
    }
    Finish();
    state.done = std::move(done);
    state.returned = false;
    state.quit = Application::OnQuit().Attach([] {
        TheStepState().done = {};  // nobody is left to see what follows
        Finish();
    });
    state.worker.Begin([work = std::move(work), &posts = state.posts, step = ++state.step] {
        {
            const WorkQueue::Diversion diversion(
                [&posts](std::function<void()> post) { posts.push_back(std::move(post)); });
            Border("career step", work);
        }
        WorkQueue::Post([step] { OnReturned(step); });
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
    for (const auto& post : std::exchange(state.posts, {})) Border("event of a career step", post);
    state.delivering = false;
    if (const auto done = std::exchange(state.done, {})) Border("end of a career step", done);
    RunIdle();
}

void CareerStep::WhenIdle(std::function<void()> work) {
    if (Running() || !TheStepState().shown.expired()) {
        TheStepState().idle.push_back(std::move(work));
    } else {
        work();
    }
}

std::shared_ptr<void> CareerStep::Shown() {
    std::shared_ptr<void> shown = TheStepState().shown.lock();
    // The last owner may let go in the middle of something, such as closing a screen. So GoOn runs in a later frame.
    if (!shown) TheStepState().shown = shown = std::shared_ptr<void>(nullptr, [](void*) { WorkQueue::Post(&GoOn); });
    return shown;
}
