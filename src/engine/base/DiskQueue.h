// The thread that waits for the disk, so that no frame has to. Works run one after another, in the order of the calls.
#pragma once

#include <functional>

namespace DiskQueue {
// The program that draws frames; before, and in programs without frames, Do runs each work at once.
void Begin();
void Do(std::function<void()> work);
void Wait();  // until all that was asked for is done

// For what somebody waits for, a few frames if need be. Frames that nobody sees take no time, so there the work runs at
// once: its answer is in the next one, however slow the disk.
void Ask(std::function<void()> work);
void ShowFrames();  // from here on somebody sees them
}  // namespace DiskQueue
