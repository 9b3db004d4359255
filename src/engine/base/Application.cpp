#include "engine/base/Application.h"

#include "engine/base/Clock.h"

namespace {
struct State {
    bool focused = true, paused = false, quitting = false;
    double lastInput = 0;
    Signal<void(bool)> onFocus, onPause;
    Signal<void()> onQuit;
};

State& TheState() {
    static State& state = *new State;
    return state;
}
}  // namespace

bool Application::Focused() { return TheState().focused; }
bool Application::Paused() { return TheState().paused; }
bool Application::Quitting() { return TheState().quitting; }

void Application::SetFocus(bool focused) {
    if (TheState().focused == focused) return;
    TheState().focused = focused;
    TheState().onFocus.Raise(focused);
}

void Application::SetPaused(bool paused) {
    if (TheState().paused == paused) return;
    TheState().paused = paused;
    TheState().onPause.Raise(paused);
}

void Application::NoteInput() { TheState().lastInput = Clock::UnscaledTime(); }
double Application::LastInput() { return TheState().lastInput; }

void Application::Quit() {
    if (TheState().quitting) return;
    TheState().quitting = true;
    TheState().onQuit.Raise();
}

Signal<void(bool)>& Application::OnFocus() { return TheState().onFocus; }
Signal<void(bool)>& Application::OnPause() { return TheState().onPause; }
Signal<void()>& Application::OnQuit() { return TheState().onQuit; }

void Application::Reset() {
    State& state = TheState();
    state.focused = true;
    state.paused = state.quitting = false;
    state.lastInput = 0;
    state.onFocus.DetachAll();
    state.onPause.DetachAll();
    state.onQuit.DetachAll();
}
