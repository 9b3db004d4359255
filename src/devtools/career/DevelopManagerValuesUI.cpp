#include "devtools/career/DevelopManagerValuesUI.h"

#include "core/Text.h"
#include "devtools/career/DevelopTime.h"
#include "engine/base/Clock.h"
#include "facade/CareerStep.h"
#include "ui/common/UIUtil.h"

namespace {
DevelopManager& Values() { return DevelopManager::Instance(); }
void ApplySpeed() { Clock::SetScale(static_cast<float>(Values().gameSpeed.Value())); }
}  // namespace

const DevelopManagerValuesUI::Switch DevelopManagerValuesUI::toggleDict[] = {
    {&DevelopManagerValuesUI::allValueEnabelToggle, &DevelopManager::allValueEnable},
    {&DevelopManagerValuesUI::canSkipAllotExpToggle, &DevelopManager::canSkipAllotExp},
    {&DevelopManagerValuesUI::canSaveDataToggle, &DevelopManager::dontSaveGameData},
    {&DevelopManagerValuesUI::notUseEnergyToggle, &DevelopManager::notUseEnergy},
    {&DevelopManagerValuesUI::noDebugLog, &DevelopManager::noDebugLog}};

void DevelopManagerValuesUI::OnPropertiesSet() {
    for (const auto& [toggle, value] : toggleDict) (this->*toggle)->SetSilently((Values().*value).value);
    gameSpeedInputField->text = std::to_string(Values().gameSpeed.Value());
}

void DevelopManagerValuesUI::AddListeners() {
    On(closeBtn, [] { UIController::Instance().HidePanel<DevelopManagerValuesUI>(); });
    for (const auto& [toggle, value] : toggleDict) {
        // The switches must not change during a career step.
        On((this->*toggle)->onChange, [value = value](bool on) {
            CareerStep::WhenIdle([value, on] {
                (Values().*value).value = on;
                if (value == &DevelopManager::allValueEnable) ApplySpeed();
            });
        });
    }
    On(gameSpeedInputField->onEndEdit, [this](const std::string& text) { OnEndEdit(text); });
}

// 0 is refused: nothing would move any more.
void DevelopManagerValuesUI::OnEndEdit(const std::string& text) {
    int speed = 0;
    if (!TryParse(text, speed) || speed < 1) return UIUtil::ShowTip(DevelopTime::kEnterNumberTip);
    Values().gameSpeed.SetValue(speed);
    ApplySpeed();
}
