// The only place that knows of the career thread. A career step (the days that one press of Next plays) runs there
// while the screens keep drawing. Its events reach their listeners only when the step is over, because listeners read
// the records that the step is writing.
//     CareerStep::Start([] { GameLogic::Round().Next(true); }, [] { ShowResults(); });
#pragma once

#include <functional>
#include <memory>

namespace CareerStep {
// Main thread. Finishes a step that is still running, then starts the new one. If the work throws, the exception
// is logged and the step ends. In a frame after the work has returned, all events that it raised and posted are
// delivered in order; then `done` is called (unless the program is quitting), and finally the work that WhenIdle kept.
// If a listener to these events calls Start, the new step begins after `done`.
void Start(std::function<void()> work, std::function<void()> done = {});
bool Working();  // the career thread is using the career's records
bool Running();  // from Start until the delivery of its events begins
// Main thread. Waits for the work and ends the step immediately. Does nothing when no step is running.
void Finish();
// Main thread. Runs the work immediately or, if a step is running or still shown, after that.
void WhenIdle(std::function<void()> work);
// Main thread. While somebody holds this pointer, the step counts as shown, and what comes next waits: the step's
// end while a transition leads into it, and the work of WhenIdle while the calendar counts the days.
std::shared_ptr<void> Shown();
}  // namespace CareerStep
