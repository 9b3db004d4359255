// Tells the player that there is a newer version in the store.
#pragma once

#include "engine/canvas/Text.h"
#include "ui/common/PopUpData.h"

class GameUpdateUI final : public AWindowController<GameUpdateUIProperties> {
public:
    Field<Text> desText{this, "desText"};
    Field<Button> confirmBtn{this, "confirmBtn"}, cancelBtn{this, "cancelBtn"};
    Field<Button> confirmBtnSingle{this, "confirmBtnSingle"};  // the only button when the update is forced

    void OnPropertiesSet() override;
    void AddListeners() override;
};
