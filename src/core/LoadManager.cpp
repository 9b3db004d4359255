#include "core/LoadManager.h"

#include "core/AppCallbacks.h"
#include "core/GolfDebug.h"
#include "core/Numbers.h"
#include "engine/base/Device.h"

namespace {
// Returns true when the step is finished. An exception also finishes the step: otherwise the player would wait for
// ever.
bool RunStep(const char* list, const StartStep& step) {
    const auto fail = [&](const std::exception& error) {
        GolfDebug::LogError("LoadManager , ", list, " , ", step.name, " , ", error.what());
        TheAppCallbacks().AddCrashException(error);
    };
    try {
        return step.run();
    } catch (const std::exception& error) {
        fail(error);
    } catch (...) {
        fail(std::runtime_error("unknown exception"));
    }
    return true;
}
}  // namespace

void LoadManager::OnStart() { Start(Begin()); }

Coroutine LoadManager::Begin() {
    co_await Wait::NextFrame();
    Device::SetNeverSleep(true);
    Device::SetVerticalSync(false);  // the target frame rate limits the frames instead
    // Some displays report no refresh rate.
    const double reported = Device::Info().refreshRate;
    const double rate = reported > 0 && reported < 1e6 ? reported : 60;
    GolfDebug::Log("LoadManager , refreshRate = ", rate);
    Device::SetTargetFrameRate(RoundToInt(static_cast<float>(rate)));
    GolfDebug::Log("LoadManager , targetFrameRate = ", Device::TargetFrameRate());
    InitGame();
}

void LoadManager::InitGame() { Start(Run("InitGame", InitGameSteps, false)); }

void LoadManager::LoadAllDatas() {
    if (_loading) {
        GolfDebug::Log("函数不能重复调用");
        return;
    }
    _loading = true;
    Start(Run("LoadAllDatas", LoadAllDatasSteps, true));
}

Coroutine LoadManager::Run(const char* list, std::vector<StartStep> steps, bool last) {
    for (const StartStep& step : steps) {
        GolfDebug::Log("LoadManager , ", list, " , ", step.name);
        while (!RunStep(list, step)) co_await Wait::NextFrame();
    }
    if (last) _configLoadFinish = true;
}
