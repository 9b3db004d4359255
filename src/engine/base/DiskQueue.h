// A thread for disk work, so that no frame waits for the disk. Runs one task at a time, in the order of the calls.
#pragma once

#include <functional>

namespace DiskQueue {
// Starts the thread. Until then, and always in programs without frames, Do runs each task immediately.
void Begin();
void Do(std::function<void()> work);
void Wait();  // until all tasks are done

// Like Do, for a task whose result the game waits for while frames go on. Without a window it runs immediately: frames
// take no time there, and any number of them could pass before a slow disk answers.
void Ask(std::function<void()> work);
void ShowFrames();  // from now on a window shows the frames
}  // namespace DiskQueue
