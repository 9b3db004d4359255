// Tells whether the program is paused, has the focus or is quitting, and signals each change.
#pragma once

#include "engine/base/Signal.h"

namespace Application {
bool IsFocused();
bool IsPaused();
bool IsQuitting();
// For the window layer and drive files. The signals are raised only when the value changes.
void SetFocus(bool focused);
void SetPaused(bool paused);

void UpdateLastInputTime();  // called on any input: a finger, a button, a key, the wheel
double LastInputTime();      // Clock::UnscaledTime() of the last input
void Quit();                 // the frame loop ends after this frame

Signal<void(bool)>& OnFocusChanged();
Signal<void(bool)>& OnPauseChanged();
Signal<void()>& OnQuit();
void Reset();  // for tests: the state at the start of the program, without listeners
}  // namespace Application
