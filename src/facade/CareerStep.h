// The only place that knows of the career thread. A career step (the days that one press of Next plays) runs there
// while the screens keep drawing. Its events reach their listeners only when the step is over, because listeners read
// the records that the step is writing.
//     CareerStep::Start([] { GameLogic::Round().Next(true); }, [] { ShowResults(); });
#pragma once

#include <functional>
#include <memory>

namespace CareerStep {
// Main thread. Finishes a step that is still running, then starts the new one. If the work throws, the exception is
// logged and the step ends. In a frame after the work has returned, all events that it raised and posted are delivered
// in order; then `onDone` is called (unless the program is quitting), and finally the work that was passed to
// RunWhenIdle. If a listener to these events calls Start, the new step begins after `onDone`.
void Start(std::function<void()> work, std::function<void()> onDone = {});
bool IsThreadWorking();  // true while the career thread uses the career's records
bool IsRunning();        // true from Start until the delivery of the step's events begins
// Main thread. Waits for the work and ends the step immediately. Does nothing when no step is running.
void Finish();
// Main thread. Runs the work immediately, or after a step that is still running or shown on the screen.
void RunWhenIdle(std::function<void()> work);
// Main thread. While somebody holds this pointer, the step counts as shown. A transition holds it to delay the end of
// the step. The calendar holds it while it counts the days, which delays the work of RunWhenIdle.
std::shared_ptr<void> DelayEndWhileHeld();
}  // namespace CareerStep
