// Sets the switches of DevelopManager and the speed of the game. They last until the program ends.
#pragma once

#include "core/DevelopManager.h"
#include "engine/canvas/InputField.h"
#include "engine/canvas/Toggle.h"
#include "ui/framework/Screen.h"

class DevelopManagerValuesUI final : public APanelController<> {
public:
    Field<Button> closeBtn{this, "closeBtn"};
    // Despite its name, `canSaveDataToggle` turns saving off.
    Field<Toggle> allValueEnabelToggle{this, "allValueEnabelToggle"},
        canSkipAllotExpToggle{this, "canSkipAllotExpToggle"}, canSaveDataToggle{this, "canSaveDataToggle"},
        notUseEnergyToggle{this, "notUseEnergyToggle"}, noDebugLog{this, "noDebugLog"};
    Field<InputField> gameSpeedInputField{this, "gameSpeedInputField"};

    void OnPropertiesSet() override;
    void AddListeners() override;

private:
    struct Switch {
        Field<Toggle> DevelopManagerValuesUI::* toggle;
        DevelopBool DevelopManager::* value;
    };
    static const Switch toggleDict[];
    void OnEndEdit(const std::string& text);
};
