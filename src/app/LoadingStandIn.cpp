/*
 * Starts the music, then polls the load every tenth of a second, showing progress by elapsed time
 * until loading has really finished.
 */
#include "app/LoadingStandIn.h"

#include "core/AudioManager.h"
#include "core/LoadManager.h"
#include "core/TimeUtils.h"
#include "core/Utility.h"

void LoadingStandIn::OnCreate() { TimeUtils::Startup(); }

void LoadingStandIn::OnStart() {
    AudioManager::Instance().PlayBgm(MusicId::MAIN_BGM, true);
    Start(Watch());
}

Steps LoadingStandIn::Watch() {
    constexpr float kSeconds = 3, kWait = 0.1f;  // nearly full by then, and full when all is loaded
    for (float passed = 0; !LoadManager::Instance().ConfigLoadFinish(); passed += kWait) {
        // After 1.5 seconds this shows 0.45; from 3 seconds on it stays at 0.9 until the load
        // ends.
        Show(std::min(0.9f, 0.9f * passed / kSeconds));
        co_await Wait::Seconds(kWait);
    }
    Show(1);
}

void LoadingStandIn::Show(float part) {
    if (percent) percent->text = Utility::SafeFormat("{0:0%}", part);
    if (bar) bar->fill = part;
}
