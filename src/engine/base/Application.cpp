/*
 * Keeps one state for the whole program, reached through TheApplicationState(). The setters store
 * a new value before they raise its signal, so a listener that asks for the state already sees the
 * change. Quitting is one-way: only Reset() takes it back.
 */
#include "engine/base/Application.h"

#include "engine/base/Clock.h"

namespace {
struct ApplicationState {
    bool focused = true, paused = false, quitting = false;
    double lastInputTime = 0;
    Signal<void(bool)> onFocus, onPause;
    Signal<void()> onQuit;
};

ApplicationState& TheApplicationState() {
    // Never deleted, so destructors of other static objects can still use it while the program
    // exits.
    static ApplicationState& state = *new ApplicationState;
    return state;
}
}  // namespace

bool Application::IsFocused() { return TheApplicationState().focused; }
bool Application::IsPaused() { return TheApplicationState().paused; }
bool Application::IsQuitting() { return TheApplicationState().quitting; }

void Application::SetFocus(bool focused) {
    if (TheApplicationState().focused == focused) return;
    TheApplicationState().focused = focused;
    TheApplicationState().onFocus.Raise(focused);
}

void Application::SetPaused(bool paused) {
    if (TheApplicationState().paused == paused) return;
    TheApplicationState().paused = paused;
    TheApplicationState().onPause.Raise(paused);
}

void Application::UpdateLastInputTime() { TheApplicationState().lastInputTime = Clock::UnscaledTime(); }
double Application::LastInputTime() { return TheApplicationState().lastInputTime; }

void Application::Quit() {
    // Only the first call raises the signal, so listeners can shut down without guarding against a
    // second one.
    if (TheApplicationState().quitting) return;
    TheApplicationState().quitting = true;
    TheApplicationState().onQuit.Raise();
}

Signal<void(bool)>& Application::OnFocusChanged() { return TheApplicationState().onFocus; }
Signal<void(bool)>& Application::OnPauseChanged() { return TheApplicationState().onPause; }
Signal<void()>& Application::OnQuit() { return TheApplicationState().onQuit; }

// Writes the fields directly instead of using the setters, so no listener hears of the reset
// before it is detached.
void Application::Reset() {
    ApplicationState& state = TheApplicationState();
    state.focused = true;
    state.paused = state.quitting = false;
    state.lastInputTime = 0;
    state.onFocus.DetachAll();
    state.onPause.DetachAll();
    state.onQuit.DetachAll();
}
