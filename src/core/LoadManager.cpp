/*
 * Runs the start-up steps in order, one list for the game and one for its data, and sets up the
 * display before the first. A coroutine repeats an unfinished step once per frame, so a step's
 * function must bear being called again.
 */
#include "core/LoadManager.h"

#include "core/AppCallbacks.h"
#include "core/GolfDebug.h"
#include "core/Numbers.h"
#include "engine/base/Device.h"

namespace {
// Returns true when the step is finished. An exception also finishes the step: otherwise the player would wait for
// ever.
bool RunStep(const char* listName, const StartUpStep& step) {
    const auto logFailure = [&](const std::exception& error) {
        GolfDebug::LogError("LoadManager , ", listName, " , ", step.name, " , ", error.what());
        TheAppCallbacks().AddCrashException(error);
    };
    try {
        return step.run();
    } catch (const std::exception& error) {
        logFailure(error);
    } catch (...) {
        logFailure(std::runtime_error("unknown exception"));
    }
    return true;
}

void SetUpDisplay() {
    Device::SetNeverSleep(true);
    Device::SetVerticalSync(false);  // the target frame rate limits the frames instead
    // Some displays report no refresh rate.
    const double reported = Device::Info().refreshRate;
    // The bounds also reject NaN and keep the rounded rate within int; a reported 0 becomes 60.
    const double rate = reported > 0 && reported < 1e6 ? reported : 60;
    GolfDebug::Log("LoadManager , refreshRate = ", rate);
    Device::SetTargetFrameRate(RoundToInt(static_cast<float>(rate)));
    GolfDebug::Log("LoadManager , targetFrameRate = ", Device::TargetFrameRate());
}
}  // namespace

void LoadManager::OnStart() { StartCoroutine(InitGameInNextFrame()); }

Coroutine LoadManager::InitGameInNextFrame() {
    co_await Wait::NextFrame();
    SetUpDisplay();
    InitGame();
}

void LoadManager::InitGame() { StartCoroutine(RunSteps("InitGame", InitGameSteps, false)); }

void LoadManager::LoadAllDatas() {
    // The flag isn't cleared when the steps end, so a later call is refused too.
    if (_loading) {
        GolfDebug::Log("函数不能重复调用");
        return;
    }
    _loading = true;
    StartCoroutine(RunSteps("LoadAllDatas", LoadAllDatasSteps, true));
}

// `steps` is a copy that lives as long as the coroutine. `listName` is only a pointer, so pass a
// literal.
Coroutine LoadManager::RunSteps(const char* listName, std::vector<StartUpStep> steps, bool endsLoading) {
    for (const StartUpStep& step : steps) {
        GolfDebug::Log("LoadManager , ", listName, " , ", step.name);
        while (!RunStep(listName, step)) co_await Wait::NextFrame();
    }
    // Reached even if steps threw, because RunStep counts those as finished.
    if (endsLoading) _configLoadFinish = true;
}
