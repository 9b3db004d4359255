/*
 * Attaches to the program's pause, focus and quit events when created and detaches when destroyed;
 * in between, each handler logs the event and raises its counterpart in ActionManager::Common.
 */
#include "core/GameManager.h"

#include "core/ActionManager.h"
#include "core/GolfDebug.h"
#include "engine/base/Application.h"

void GameManager::OnCreate() {
    VantorSingleton::OnCreate();
    if (!GetNode()->Alive()) return;  // a duplicate: VantorSingleton has destroyed it
    // Attached only after the check above, so a duplicate doesn't raise each event a second time.
    Application::OnPauseChanged().Attach(this, &GameManager::OnApplicationPause);
    Application::OnFocusChanged().Attach(this, &GameManager::OnApplicationFocus);
    Application::OnQuit().Attach(this, &GameManager::OnApplicationQuit);
}

void GameManager::OnDestroy() {
    // The events were given `this`, so they must let go of it before the object is gone.
    Application::OnPauseChanged().Detach(this, &GameManager::OnApplicationPause);
    Application::OnFocusChanged().Detach(this, &GameManager::OnApplicationFocus);
    Application::OnQuit().Detach(this, &GameManager::OnApplicationQuit);
}

void GameManager::OnApplicationPause(bool paused) {
    GolfDebug::Log("GameManager , OnApplicationPause , pause = ", paused);
    // Stored before the event is raised, so that a listener that asks IsApplicationPause gets the
    // new state.
    isApplicationPause = paused;
    ActionManager::Common::ApplicationPause.Raise(paused);
}

void GameManager::OnApplicationFocus(bool focused) {
    GolfDebug::Log("GameManager , OnApplicationFocus , focus = ", focused);
    isApplicationFocus = focused;
    ActionManager::Common::ApplicationFocus.Raise(focused);
}

void GameManager::OnApplicationQuit() {
    GolfDebug::Log("GameManager , OnApplicationQuit");
    ActionManager::Common::ApplicationQuit.Raise();
}
