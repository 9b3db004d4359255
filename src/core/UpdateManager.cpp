#include "core/UpdateManager.h"

#include "core/ActionManager.h"
#include "engine/base/Clock.h"

void UpdateManager::OnFrame() {
    ActionManager::Update::OnUpdate.RaiseApart("OnUpdate");
    ticks += Clock::Delta();
    if (ticks < 1) return;
    ticks = 0;  // what is over a second is dropped: a long frame gives one tick
    ActionManager::Update::OnSecondUpdate.RaiseApart("OnSecondUpdate");
}
