// The one object that knows of the career's worker thread. A career step (the days behind one press of Next) runs
// there, while the screens go on drawing. What it announces reaches the listeners only when the step is over: they read
// the very records that the step is writing.
//     CareerStep::Start([] { GameLogic::Round().Next(true); }, [] { ShowResults(); });
#pragma once

#include <functional>
#include <memory>

namespace CareerStep {
// Main thread. An exception of the work is logged and ends the step. A step that still runs is finished first.
// When the work has returned, a following frame lets the listeners hear all that it raised and posted, in that order,
// calls `done`, and last what WhenIdle kept.
void Start(std::function<void()> work, std::function<void()> done = {});
bool Working();  // the career belongs to the worker
bool Running();  // from Start until `done` is called
// Main thread. Waits for the work and ends the step at once. Does nothing without one.
void Finish();
// Main thread. Runs the work at once, or after the step that runs and what still shows it.
void WhenIdle(std::function<void()> work);
// Main thread. As long as somebody keeps this, the step is still being shown, and what follows waits: its end, while a
// wipe leads into it, or the works of WhenIdle, while the calendar counts its days.
std::shared_ptr<void> Shown();
}  // namespace CareerStep
