/*
 * Collects posted functions in one locked list, which RunFrame takes over as a whole and runs.
 * Post first looks at the redirects of its own thread, which need no lock, and uses the shared
 * list only when there are none. The main thread is just a stored id that IsMainThread compares
 * with the caller's.
 */
#include "engine/base/MainThreadQueue.h"

#include <atomic>
#include <mutex>
#include <thread>
#include <utility>
#include <vector>

#include "engine/base/Log.h"

namespace {
struct WorkState {
    std::mutex mutex;
    std::vector<std::function<void()>> tasks;
};

WorkState& TheWorkState() {
    static WorkState& state = *new WorkState;
    return state;
}

// By default the main thread is the one that starts the program.
std::atomic<std::thread::id> mainThread = std::this_thread::get_id();
// The ScopedRedirect objects of this thread, the innermost last.
thread_local std::vector<std::pair<MainThreadQueue::ScopedRedirect*, std::function<void(std::function<void()>)>>>
    redirects;
}  // namespace

void MainThreadQueue::Post(std::function<void()> work) {
    if (!redirects.empty()) {
        redirects.back().second(std::move(work));
        return;
    }
    WorkState& state = TheWorkState();
    const std::lock_guard lock(state.mutex);
    state.tasks.push_back(std::move(work));
}

void MainThreadQueue::RunFrame() {
    std::vector<std::function<void()>> tasks;
    {
        WorkState& state = TheWorkState();
        const std::lock_guard lock(state.mutex);
        // Taking the whole list lets the tasks run without the lock, so they can call Post
        // themselves. If one throws, the error is logged and the next one still runs.
        tasks.swap(state.tasks);
    }
    for (auto& task : tasks) RunAndLogErrors("posted work", task);
}

void MainThreadQueue::Clear() {
    std::vector<std::function<void()>> tasks;  // destroyed after the lock is released: destructors of captures may post
    WorkState& state = TheWorkState();
    const std::lock_guard lock(state.mutex);
    tasks.swap(state.tasks);
}

void MainThreadQueue::SetMainThread() { mainThread = std::this_thread::get_id(); }
bool MainThreadQueue::IsMainThread() {
    // Relaxed is enough, as no other data is read on the strength of this id.
    return mainThread.load(std::memory_order_relaxed) == std::this_thread::get_id();
}

MainThreadQueue::ScopedRedirect::ScopedRedirect(std::function<void(std::function<void()>)> receiver) {
    redirects.emplace_back(this, std::move(receiver));
}
MainThreadQueue::ScopedRedirect::~ScopedRedirect() {
    // Searches by address instead of removing the last entry, so redirects may end in any order.
    std::erase_if(redirects, [this](const auto& entry) { return entry.first == this; });
}
