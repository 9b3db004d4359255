// Work that any thread may post and that the main thread runs, in the order of posting.
#pragma once

#include <functional>

namespace WorkQueue {
void Post(std::function<void()> work);
// Called once per frame. Runs what was posted before this call; work posted meanwhile waits for the next frame.
void RunFrame();
void Clear();

// Makes the calling thread the main thread, which runs the frames.
void SetMainThread();
bool OnMainThread();

// While it exists, work that its thread posts goes to `aside` instead of into the queue.
class Diversion {
public:
    explicit Diversion(std::function<void(std::function<void()>)> aside);
    ~Diversion();
    Diversion(const Diversion&) = delete;
    Diversion& operator=(const Diversion&) = delete;
};
}  // namespace WorkQueue
