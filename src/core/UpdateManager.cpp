#include "core/UpdateManager.h"

#include "core/ActionManager.h"
#include "engine/base/Clock.h"

void UpdateManager::OnFrame() {
    ActionManager::Update::OnUpdate.RaiseAndLogErrors("OnUpdate");
    ticks += Clock::DeltaTime();
    if (ticks < 1) return;
    ticks = 0;  // drops the remaining time, so a long frame raises the event only once
    ActionManager::Update::OnSecondUpdate.RaiseAndLogErrors("OnSecondUpdate");
}
