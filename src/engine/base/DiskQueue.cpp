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
    std::deque<std::function<void()>> works;  // a running task stays first until it is done
    bool begun = false, seen = false;
};

DiskState& TheDiskState() {
    static DiskState& state = *new DiskState;
    return state;
}

void Live() {
    DiskState& state = TheDiskState();
    std::unique_lock lock(state.mutex);
    for (;;) {
        state.changed.wait(lock, [&] { return !state.works.empty(); });
        const auto& work = state.works.front();
        lock.unlock();
        RunAndLogErrors("work on the disk", work);
        lock.lock();
        state.works.pop_front();
        state.changed.notify_all();
    }
}
}  // namespace

void DiskQueue::Begin() {
    DiskState& state = TheDiskState();
    const std::lock_guard lock(state.mutex);
    if (!std::exchange(state.begun, true)) std::thread(&Live).detach();
}

void DiskQueue::Do(std::function<void()> work) {
    DiskState& state = TheDiskState();
    {
        const std::lock_guard lock(state.mutex);
        if (state.begun) {
            state.works.push_back(std::move(work));
            state.changed.notify_all();
            return;
        }
    }
    work();
}

void DiskQueue::Wait() {
    DiskState& state = TheDiskState();
    std::unique_lock lock(state.mutex);
    state.changed.wait(lock, [&] { return state.works.empty(); });
}

void DiskQueue::DoForResult(std::function<void()> work) {
    const bool seen = [] {
        const std::lock_guard lock(TheDiskState().mutex);
        return TheDiskState().seen;
    }();
    seen ? Do(std::move(work)) : work();
}

void DiskQueue::UseThreadForAwaitedWork() {
    const std::lock_guard lock(TheDiskState().mutex);
    TheDiskState().seen = true;
}
