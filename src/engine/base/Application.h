// Whether the program is paused, has the focus or is quitting, as state and as signals.
#pragma once

#include "engine/base/Signal.h"

namespace Application {
bool Focused();
bool Paused();
bool Quitting();
// For the window layer and drive files. The signals are raised only when the value changes.
void SetFocus(bool focused);
void SetPaused(bool paused);

void NoteInput();    // of any kind: a finger, a button, a key, the wheel
double LastInput();  // Clock::UnscaledTime() of the last input
void Quit();         // the frame loop ends after this frame

Signal<void(bool)>& OnFocus();
Signal<void(bool)>& OnPause();
Signal<void()>& OnQuit();
void Reset();
}  // namespace Application
