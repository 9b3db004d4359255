// Work that any thread may post and that the main thread runs, in the order of posting.
#pragma once

#include <functional>

namespace MainThreadQueue {
void Post(std::function<void()> work);
// Called once per frame. Runs what was posted before this call; work posted meanwhile waits for the next frame.
void RunFrame();
void Clear();

// Makes the calling thread the main thread, which runs the frames.
void SetMainThread();
bool IsMainThread();

// While an object of this class exists, work that its thread posts goes to `receiver` instead of into the queue.
class ScopedRedirect {
public:
    explicit ScopedRedirect(std::function<void(std::function<void()>)> receiver);
    ~ScopedRedirect();
    ScopedRedirect(const ScopedRedirect&) = delete;
    ScopedRedirect& operator=(const ScopedRedirect&) = delete;
};
}  // namespace MainThreadQueue
