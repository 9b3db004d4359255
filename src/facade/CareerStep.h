// The one object that knows of the career's worker thread. A career step (the days behind one press of Next) runs
// there, while the screens go on drawing. What it announces reaches the listeners only when the step is over: they read
// the very records that the step is writing.
//     CareerStep::Start([] { GameLogic::Round().Next(true); });
//     each frame: if (GameLogic::Round().NextResult() != GameState::None) CareerStep::Finish();
#pragma once

#include <functional>
#include <memory>

namespace CareerStep {
// Main thread. An exception of the work is logged and ends the step. A step that still runs is finished first.
void Start(std::function<void()> work);
// True from Start until Finish, also when the work has returned.
bool Running();
// Main thread. Waits for the work, lets the listeners hear all that it raised and posted, in that order, runs `then`,
// and last what WhenIdle kept. Does nothing without a step.
void Finish(const std::function<void()>& then = {});
// Main thread. Runs the work at once, or after the step that runs and what still shows it.
void WhenIdle(std::function<void()> work);
// Main thread. As long as somebody keeps this, the step is still being shown: the calendar counts its days.
std::shared_ptr<void> Shown();
}  // namespace CareerStep
