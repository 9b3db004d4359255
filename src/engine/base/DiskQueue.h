// A thread for disk work, so that no frame waits for the disk. Runs one task at a time, in the order of the calls.
#pragma once

#include <functional>

namespace DiskQueue {
// Starts the thread. Until then, and always in programs without frames, Do runs each task immediately.
void StartThread();
void Do(std::function<void()> work);
void Wait();  // waits until all tasks are done

// Like Do, for a task whose result the game needs in a later frame. Without a window, the task runs immediately: such
// frames follow each other without a pause, so any number of them could pass before a slow disk answers.
void DoAwaitedTask(std::function<void()> work);
void UseThreadForAwaitedTasks();  // the window calls this: from now on, DoAwaitedTask uses the thread
}  // namespace DiskQueue
