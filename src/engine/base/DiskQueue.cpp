/*
 * Runs disk work in the caller until StartThread is called, and from then on in one detached
 * thread that takes tasks from the front of a queue. One mutex guards all state. One condition
 * variable serves both directions: Do wakes the thread, and the thread wakes Wait after each task.
 */
#include "engine/base/DiskQueue.h"

#include <condition_variable>
#include <deque>
#include <mutex>
#include <thread>
#include <utility>

#include "engine/base/Log.h"

namespace {
struct DiskState {
    std::mutex mutex;
    std::condition_variable changed;
    std::deque<std::function<void()>> tasks;  // a running task stays first until it is done
    bool isThreadStarted = false, usesThreadForAwaitedTasks = false;
};

DiskState& TheDiskState() {
    static DiskState& state = *new DiskState;
    return state;
}

void RunTasks() {
    DiskState& state = TheDiskState();
    std::unique_lock lock(state.mutex);
    for (;;) {
        state.changed.wait(lock, [&] { return !state.tasks.empty(); });
        // The reference stays valid without the lock: push_back on a deque doesn't move its
        // elements, and only this thread removes them.
        const auto& task = state.tasks.front();
        lock.unlock();
        RunAndLogErrors("work on the disk", task);
        lock.lock();
        state.tasks.pop_front();
        state.changed.notify_all();
    }
}
}  // namespace

void DiskQueue::StartThread() {
    DiskState& state = TheDiskState();
    const std::lock_guard lock(state.mutex);
    if (!std::exchange(state.isThreadStarted, true)) std::thread(&RunTasks).detach();
}

void DiskQueue::Do(std::function<void()> work) {
    DiskState& state = TheDiskState();
    {
        const std::lock_guard lock(state.mutex);
        if (state.isThreadStarted) {
            state.tasks.push_back(std::move(work));
            state.changed.notify_all();
            return;
        }
    }
    // Runs after the lock is released, so the work may itself call Do.
    work();
}

void DiskQueue::Wait() {
    DiskState& state = TheDiskState();
    std::unique_lock lock(state.mutex);
    // A task in the thread must not call this: it stays in the queue while it runs and would wait
    // for itself.
    state.changed.wait(lock, [&] { return state.tasks.empty(); });
}

void DiskQueue::DoAwaitedTask(std::function<void()> work) {
    // The lock must end before Do, which locks the same mutex.
    const bool usesThreadForAwaitedTasks = [] {
        const std::lock_guard lock(TheDiskState().mutex);
        return TheDiskState().usesThreadForAwaitedTasks;
    }();
    usesThreadForAwaitedTasks ? Do(std::move(work)) : work();
}

void DiskQueue::UseThreadForAwaitedTasks() {
    const std::lock_guard lock(TheDiskState().mutex);
    TheDiskState().usesThreadForAwaitedTasks = true;
}
