#include "core/UpdateManager.h"

#include "core/ActionManager.h"
#include "engine/base/Clock.h"

void UpdateManager::OnFrame() {
    ActionManager::Update::OnUpdate.RaiseApart("OnUpdate");
    ticks += Clock::Delta();
    if (ticks < 1) return;
    ticks = 0;  // the rest is dropped, so a long frame raises the event only once
    ActionManager::Update::OnSecondUpdate.RaiseApart("OnSecondUpdate");
}
