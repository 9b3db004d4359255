/*
 * Connects toggles and a text field to the values of DevelopManager. Opening the panel copies the
 * values into the controls; a change in a control goes back the other way. The game speed also has
 * to reach Clock, so ApplyGameSpeed runs after a new speed is entered and after allValueEnable is
 * switched.
 */
#include "devtools/career/DevelopManagerValuesUI.h"

#include "core/Text.h"
#include "devtools/career/DevelopTime.h"
#include "engine/base/Clock.h"
#include "facade/CareerStep.h"
#include "ui/common/UIUtil.h"

namespace {
DevelopManager& DevelopValues() { return DevelopManager::Instance(); }
void ApplyGameSpeed() { Clock::SetTimeScale(static_cast<float>(DevelopValues().gameSpeed.Value())); }
}  // namespace

// Used both for filling the toggles and for listening to them, so a new switch needs only one more
// row. The header leaves the array's size open, so loops over it must come after this definition.
const DevelopManagerValuesUI::Switch DevelopManagerValuesUI::toggleDict[] = {
    {&DevelopManagerValuesUI::allValueEnabelToggle, &DevelopManager::allValueEnable},
    {&DevelopManagerValuesUI::canSkipAllotExpToggle, &DevelopManager::canSkipAllotExp},
    {&DevelopManagerValuesUI::canSaveDataToggle, &DevelopManager::dontSaveGameData},
    {&DevelopManagerValuesUI::notUseEnergyToggle, &DevelopManager::notUseEnergy},
    {&DevelopManagerValuesUI::noDebugLog, &DevelopManager::noDebugLog}};

void DevelopManagerValuesUI::OnPropertiesSet() {
    // Set silently, since showing the current state is not a change made by the user.
    for (const auto& [toggle, value] : toggleDict) (this->*toggle)->SetSilently((DevelopValues().*value).value);
    gameSpeedInputField->text = std::to_string(DevelopValues().gameSpeed.Value());
}

void DevelopManagerValuesUI::AddListeners() {
    On(closeBtn, [] { UIController::Instance().HidePanel<DevelopManagerValuesUI>(); });
    for (const auto& [toggle, value] : toggleDict) {
        // The switches must not change during a career step.
        On((this->*toggle)->onChange, [value = value](bool on) {
            // Both values are captured by copy, because the step may run after this handler has
            // returned.
            CareerStep::RunWhenIdle([value, on] {
                (DevelopValues().*value).value = on;
                // The speed is read again through Value() once the switch is stored; the other
                // switches leave the clock alone.
                if (value == &DevelopManager::allValueEnable) ApplyGameSpeed();
            });
        });
    }
    On(gameSpeedInputField->onEndEdit, [this](const std::string& text) { OnEndEdit(text); });
}

// 0 is refused: nothing would move any more.
void DevelopManagerValuesUI::OnEndEdit(const std::string& text) {
    int speed = 0;
    // "abc", "0" and "-3" all end here, before the stored speed or the clock is touched.
    if (!TryParse(text, speed) || speed < 1) return UIUtil::ShowTip(DevelopTime::kEnterNumberTip);
    DevelopValues().gameSpeed.SetValue(speed);
    ApplyGameSpeed();
}
