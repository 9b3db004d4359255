// Work that runs on the main thread in a following frame, in the order of posting. Any thread may post.
#pragma once

#include <functional>

namespace WorkQueue {
void Post(std::function<void()> work);
// Runs what was posted before this call. The frame loop calls it once a frame; work posted meanwhile waits for the
// next.
void RunFrame();
void Clear();

// The thread that runs the frames; set when the program starts.
void SetMainThread();
bool OnMainThread();

// While a diversion lives, what its thread posts goes to `aside` and not into the queue.
class Diversion {
public:
    explicit Diversion(std::function<void(std::function<void()>)> aside);
    ~Diversion();
    Diversion(const Diversion&) = delete;
    Diversion& operator=(const Diversion&) = delete;
};
}  // namespace WorkQueue
