// The thread that waits for the disk, so that no frame has to. Works run one after another, in the order of the calls.
#pragma once

#include <functional>

namespace DiskQueue {
// The program that draws frames; before, and in programs without frames, Do runs each work at once.
void Begin();
void Do(std::function<void()> work);
void Wait();  // until all that was asked for is done
}  // namespace DiskQueue
