#include "facade/CareerStep.h"

#include <semaphore>
#include <thread>
#include <utility>
#include <vector>

#include "engine/base/Application.h"
#include "engine/base/Log.h"
#include "engine/base/MainThreadQueue.h"

namespace {
using WorkList = std::vector<std::function<void()>>;

// One thread for all steps, started by the first. A new thread for each step would take new memory each time.
class CareerThread {
public:
    void StartWork(std::function<void()> work) {
        work_ = std::move(work);
        if (!std::exchange(isStarted_, true)) std::thread([this] { RunForever(); }).detach();
        isBusy_ = true;
        workReady_.release();
    }
    bool IsBusy() const { return isBusy_; }
    void WaitForWork() {
        workDone_.acquire();
        isBusy_ = false;
    }

private:
    void RunForever() {
        for (;;) {
            workReady_.acquire();
            std::exchange(work_, {})();
            workDone_.release();
        }
    }

    std::function<void()> work_;
    std::binary_semaphore workReady_{0}, workDone_{0};
    bool isStarted_ = false, isBusy_ = false;  // only used by the main thread
};

// Only used by the main thread, except for `postedWork`: the career thread fills it while it runs.
struct StepState {
    CareerThread worker;
    WorkList postedWork;
    WorkList deferredWork;
    std::function<void()> onDone;
    int stepNumber = 0;        // number of the step that runs, or ran last
    bool hasReturned = false;  // the step's work has returned
    std::weak_ptr<void> shownToken;
    bool isDelivering = false;
    SignalKey quitListener = 0;
};

StepState& TheStepState() {
    static StepState& state = *new StepState;
    return state;
}

void RunDeferredWork() {
    StepState& state = TheStepState();
    const auto isBusy = [&state] { return CareerStep::IsRunning() || !state.shownToken.expired(); };
    WorkList deferredWork = std::exchange(state.deferredWork, {});
    for (std::size_t i = 0; i < deferredWork.size(); ++i) {
        if (isBusy()) {  // a task has started a new step: the remaining ones wait until it has ended
            state.deferredWork.insert(state.deferredWork.begin(), std::make_move_iterator(deferredWork.begin() + i),
                                      std::make_move_iterator(deferredWork.end()));
            return;
        }
        RunAndLogErrors("work after a career step", deferredWork[i]);
    }
}

// Called when the work has returned, and when the step is no longer shown.
void EndStepUnlessShown() {
    if (CareerStep::IsThreadWorking() || !TheStepState().shownToken.expired()) return;
    CareerStep::IsRunning() ? CareerStep::Finish() : RunDeferredWork();
}

void OnWorkReturned(int stepNumber) {
    StepState& state = TheStepState();
    if (stepNumber != state.stepNumber) return;  // Finish has ended this step, and another one has begun
    state.hasReturned = true;
    EndStepUnlessShown();
}
}  // namespace

void CareerStep::Start(std::function<void()> work, std::function<void()> onDone) {
    StepState& state = TheStepState();
    // A listener to the last step's events starts the next step, which must wait until all listeners were called.
    if (state.isDelivering) {
        state.deferredWork.push_back([=] { Start(work, onDone); });
        return;
    }
    Finish();
    state.onDone = std::move(onDone);
    state.hasReturned = false;
    state.quitListener = Application::OnQuit().Attach([] {
        TheStepState().onDone = {};  // `onDone` would show results, but the game is quitting
        Finish();
    });
    state.worker.StartWork([work = std::move(work), &postedWork = state.postedWork, stepNumber = ++state.stepNumber] {
        {
            const MainThreadQueue::ScopedRedirect redirect(
                [&postedWork](std::function<void()> post) { postedWork.push_back(std::move(post)); });
            RunAndLogErrors("career step", work);
        }
        MainThreadQueue::Post([stepNumber] { OnWorkReturned(stepNumber); });
    });
}

bool CareerStep::IsThreadWorking() { return IsRunning() && !TheStepState().hasReturned; }
bool CareerStep::IsRunning() { return TheStepState().worker.IsBusy(); }

void CareerStep::Finish() {
    StepState& state = TheStepState();
    if (!IsRunning()) return;
    state.worker.WaitForWork();
    Application::OnQuit().Detach(std::exchange(state.quitListener, 0));

    state.isDelivering = true;
    for (const auto& post : std::exchange(state.postedWork, {})) RunAndLogErrors("event of a career step", post);
    state.isDelivering = false;
    if (const auto onDone = std::exchange(state.onDone, {})) RunAndLogErrors("end of a career step", onDone);
    RunDeferredWork();
}

void CareerStep::RunWhenIdle(std::function<void()> work) {
    if (IsRunning() || !TheStepState().shownToken.expired()) {
        TheStepState().deferredWork.push_back(std::move(work));
    } else {
        work();
    }
}

std::shared_ptr<void> CareerStep::DelayEndWhileHeld() {
    std::shared_ptr<void> shownToken = TheStepState().shownToken.lock();
    // The last owner may release the pointer while it closes a screen, for example. So EndStepUnlessShown runs later.
    if (!shownToken)
        TheStepState().shownToken = shownToken =
            std::shared_ptr<void>(nullptr, [](void*) { MainThreadQueue::Post(&EndStepUnlessShown); });
    return shownToken;
}
