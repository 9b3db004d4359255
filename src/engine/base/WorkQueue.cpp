/*
 * Collects work in a list behind a mutex until RunFrame takes the whole list and runs it. A thread
 * with a ScopedRedirect bypasses the list: Post hands the work to the innermost receiver at once,
 * on the posting thread. RunFrame doesn't check which thread calls it.
 */
#include "engine/base/WorkQueue.h"

#include <atomic>
#include <mutex>
#include <thread>
#include <utility>
#include <vector>

#include "engine/base/Log.h"

namespace {
struct WorkState {
    std::mutex mutex;
    std::vector<std::function<void()>> works;
};

WorkState& TheWorkState() {
    // Never destroyed, so that destructors of static objects can still post while the program
    // ends.
    static WorkState& state = *new WorkState;
    return state;
}

// By default the main thread is the one that starts the program.
std::atomic<std::thread::id> mainThread = std::this_thread::get_id();
// The ScopedRedirect objects of this thread, the innermost last.
thread_local std::vector<std::pair<WorkQueue::ScopedRedirect*, std::function<void(std::function<void()>)>>> diversions;
}  // namespace

void WorkQueue::Post(std::function<void()> work) {
    if (!diversions.empty()) {
        diversions.back().second(std::move(work));
        return;
    }
    WorkState& state = TheWorkState();
    const std::lock_guard lock(state.mutex);
    state.works.push_back(std::move(work));
}

void WorkQueue::RunFrame() {
    std::vector<std::function<void()>> works;
    {
        WorkState& state = TheWorkState();
        const std::lock_guard lock(state.mutex);
        // Taking the list under the lock and running it afterwards lets work call Post, which
        // would otherwise lock the same mutex twice.
        works.swap(state.works);
    }
    for (auto& work : works) RunAndLogErrors("posted work", work);
}

// Drops the waiting work without running it. Work that RunFrame has already taken still runs.
void WorkQueue::Clear() {
    std::vector<std::function<void()>> works;  // destroyed after the lock is released: destructors of captures may post
    WorkState& state = TheWorkState();
    const std::lock_guard lock(state.mutex);
    works.swap(state.works);
}

void WorkQueue::SetMainThread() { mainThread = std::this_thread::get_id(); }
bool WorkQueue::IsMainThread() { return mainThread.load(std::memory_order_relaxed) == std::this_thread::get_id(); }

WorkQueue::ScopedRedirect::ScopedRedirect(std::function<void(std::function<void()>)> receiver) {
    diversions.emplace_back(this, std::move(receiver));
}
WorkQueue::ScopedRedirect::~ScopedRedirect() {
    // Found by address, so redirects may end in any order, but on the thread that created them, as
    // the list is thread_local.
    std::erase_if(diversions, [this](const auto& entry) { return entry.first == this; });
}
