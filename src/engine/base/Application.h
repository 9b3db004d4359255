// Pause, focus and quit of the program, as state and as signals.
#pragma once

#include "engine/base/Signal.h"

namespace Application {
bool Focused();
bool Paused();
bool Quitting();
void SetFocus(bool focused);  // the window layer reports; signals come only on a real change
void SetPaused(bool paused);
void NoteInput();    // of any kind: a finger, a button, a key, the wheel
double LastInput();  // its frame time, unscaled
void Quit();         // the frame loop ends after this frame

Signal<void(bool)>& OnFocus();
Signal<void(bool)>& OnPause();
Signal<void()>& OnQuit();
void Reset();
}  // namespace Application
