/*
 * Writes the target frame rate, the unscaled frame time and its inverse into two texts, one on
 * OnUpdate and one on OnSecondUpdate.
 */
#include "devtools/career/FrameInfoUI.h"

#include "core/ActionManager.h"
#include "core/Utility.h"
#include "engine/base/Clock.h"
#include "engine/base/Device.h"

namespace {
std::string FrameText() {
    const float delta = Clock::UnscaledDeltaTime();
    // A delta of 0.02 gives 50 fps.
    return Utility::SafeFormat("target = {0}\ndeltaTime = {1}\nfps = {2}", Device::TargetFrameRate(), delta, 1 / delta);
}
}  // namespace

void FrameInfoUI::AddListeners() {
    On(ActionManager::Update::OnUpdate, [this] { textFrameInfo->text = FrameText(); });
    On(ActionManager::Update::OnSecondUpdate, [this] { textSecondInfo->text = FrameText(); });
}
