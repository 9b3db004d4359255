// The task framework of the namespace Tovra: tasks that run one after the other, and services that run work on the main
// thread, on a thread of their own or after a delay. The game doesn't use it.
#pragma once

#include <condition_variable>
#include <functional>
#include <mutex>
#include <string>
#include <thread>
#include <vector>

#include "core/VantorSingleton.h"

namespace Tovra {
class TaskExecutor;

class Task : public Component {
public:
    virtual std::string GetTaskName() const { return "Unknow Task"; }
    virtual void Run(TaskExecutor* executor) = 0;  // must call OnChildTaskCompleted when the task is finished
};

class TaskExecutor : public Task {
public:
    std::string GetTaskName() const override { return "Unknow Task Executor"; }
    virtual void Excute(std::function<void(bool)> callback) = 0;
    virtual void OnChildTaskPaused() = 0;
    virtual void OnChildTaskResumed() = 0;
    virtual void OnChildTaskCompleted() = 0;
};

class SequentialTaskExecutor : public TaskExecutor {
public:
    std::vector<Ref<Task>> tasks;
    float timeout = -1;  // seconds of game time, not counting pauses; 0 or less: no timeout

    void Excute(std::function<void(bool)> callback) override;  // `callback` gets true if all tasks completed in time
    void BeginExecute();
    void Run(TaskExecutor* executor) override;
    void OnChildTaskPaused() override;
    void OnChildTaskResumed() override;
    void OnChildTaskCompleted() override;
    void OnFrame() override;

private:
    void Finish(bool result);
    std::string CurrentTaskName() const;

    Ref<TaskExecutor> _executor;  // set when this executor runs as a task of another one
    std::function<void(bool)> _callback;
    bool _executing = false, _childTaskPaused = false;
    float _executeTime = 0;
    int _taskId = 0;        // the task that was started last
    int _targetTaskId = 0;  // the last task that may be started now
};

// Any thread may add tasks. They run on the main thread, in the next frame.
class MainThreadTaskService : public TovraSingleton<MainThreadTaskService> {
public:
    void AddTask(std::function<void()> callback);
    void OnFrame() override;

private:
    std::mutex _mutex;
    std::vector<std::function<void()>> _tasks, _executeTasks;
};

// Runs callbacks in order on a thread that lives as long as the component.
class BackgroundThreadTaskService : public TovraSingleton<BackgroundThreadTaskService> {
public:
    ~BackgroundThreadTaskService() override;
    void AddTask(std::function<void()> callback);
    void OnCreate() override;

private:
    void RunTasks();

    std::mutex _mutex;
    std::condition_variable _signal;
    std::vector<std::function<void()>> _tasks, _executeTasks;
    bool _ending = false;
    std::thread _workThread;
};

class DelayTaskService : public TovraSingleton<DelayTaskService> {
public:
    void Run(float delayTime, std::function<void()> callback);  // real seconds, whatever the game's speed
};
}  // namespace Tovra
