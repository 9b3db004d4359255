/*
 * Runs tasks in sequence, one start per frame at most, and moves callbacks to the main thread, a
 * worker thread or a later time. The sequence advances by two counters: a finished task raises
 * `_targetTaskId`, and OnFrame lets `_taskId` follow. The two queue services swap their lists
 * under a lock and run the callbacks outside it.
 */
#include "core/tovra/TovraTasks.h"

#include "core/GolfDebug.h"
#include "engine/base/Clock.h"
#include "engine/base/Log.h"

namespace Tovra {
void SequentialTaskExecutor::Excute(std::function<void(bool)> callback) {
    _callback = std::move(callback);
    BeginExecute();
}

void SequentialTaskExecutor::BeginExecute() {
    _executing = true;
    // One below the target, so the next OnFrame starts task 0.
    _taskId = -1;
    _targetTaskId = 0;
}

void SequentialTaskExecutor::Run(TaskExecutor* executor) {
    _executor = executor;
    BeginExecute();
}

std::string SequentialTaskExecutor::CurrentTaskName() const {
    const bool known = _taskId >= 0 && _taskId < static_cast<int>(tasks.size()) && tasks[_taskId];
    return known ? tasks[_taskId]->GetTaskName() : "";
}

// With two tasks, the first frame starts task 0 and then waits at 0 >= 0. Its completion raises
// the target to 1, so a later frame starts task 1. After that one, `_taskId` reaches 2, the size,
// and the sequence finishes. An empty list finishes in its first frame.
void SequentialTaskExecutor::OnFrame() {
    if (!_executing) return;
    if (timeout > 0 && !_childTaskPaused) {
        _executeTime += Clock::DeltaTime();
        if (_executeTime > timeout) return Finish(false);
    }
    if (_taskId >= _targetTaskId) return;
    if (++_taskId >= static_cast<int>(tasks.size())) return Finish(true);
    GolfDebug::Log("Task: ", CurrentTaskName(), " Begin ========");
    if (tasks[_taskId]) tasks[_taskId]->Run(this);
}

void SequentialTaskExecutor::OnChildTaskCompleted() {
    GolfDebug::Log("Task: ", CurrentTaskName(), " End ========");
    ++_targetTaskId;
}

void SequentialTaskExecutor::OnChildTaskPaused() {
    // Repeated pauses are ignored, so the parent hears of each pause once.
    if (std::exchange(_childTaskPaused, true)) return;
    GolfDebug::Log("Task: ", CurrentTaskName(), " Paused ========");
    if (_executor) _executor->OnChildTaskPaused();
}

void SequentialTaskExecutor::OnChildTaskResumed() {
    if (!std::exchange(_childTaskPaused, false)) return;
    GolfDebug::Log("Task: ", CurrentTaskName(), " Resumed ========");
    if (_executor) _executor->OnChildTaskResumed();
}

void SequentialTaskExecutor::Finish(bool result) {
    // The state is reset before the callback, which may therefore call Excute again.
    _executing = false;
    _executeTime = 0;
    if (_callback) _callback(result);
    if (_executor) _executor->OnChildTaskCompleted();
}

void MainThreadTaskService::AddTask(std::function<void()> callback) {
    const std::lock_guard lock(_mutex);
    _tasks.push_back(std::move(callback));
}

void MainThreadTaskService::OnFrame() {
    {
        const std::lock_guard lock(_mutex);
        // Running the tasks outside the lock lets them call AddTask without a deadlock; what they
        // add runs in the next frame.
        std::swap(_tasks, _executeTasks);
    }
    for (const auto& task : _executeTasks) RunAndLogErrors("MainThreadTaskService", task);
    _executeTasks.clear();
}

void BackgroundThreadTaskService::OnCreate() {
    TovraSingleton::OnCreate();
    _workThread = std::thread([this] { RunTasks(); });
}

BackgroundThreadTaskService::~BackgroundThreadTaskService() {
    {
        const std::lock_guard lock(_mutex);
        _ending = true;
    }
    _signal.notify_one();
    if (_workThread.joinable()) _workThread.join();
}

void BackgroundThreadTaskService::AddTask(std::function<void()> callback) {
    {
        const std::lock_guard lock(_mutex);
        _tasks.push_back(std::move(callback));
    }
    _signal.notify_one();
}

// Tasks that were added before the destructor was called still run.
void BackgroundThreadTaskService::RunTasks() {
    for (;;) {
        {
            std::unique_lock lock(_mutex);
            _signal.wait(lock, [this] { return _ending || !_tasks.empty(); });
            // Empty here means that the service is ending, as the wait is otherwise over only when
            // there are tasks.
            if (_tasks.empty()) return;
            std::swap(_tasks, _executeTasks);
        }
        for (const auto& task : _executeTasks) RunAndLogErrors("BackgroundThreadTaskService", task);
        _executeTasks.clear();
    }
}

void DelayTaskService::Run(float delayTime, std::function<void()> callback) {
    if (callback) Later::After(delayTime, std::move(callback), true);
}
}  // namespace Tovra
