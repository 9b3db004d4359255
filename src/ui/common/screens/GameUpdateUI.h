// A newer version waits in the store.
#pragma once

#include "engine/canvas/Text.h"
#include "ui/common/PopUpData.h"

class GameUpdateUI final : public AWindowController<GameUpdateUIProperties> {
public:
    Field<Text> desText{this, "desText"};
    Field<Button> confirmBtn{this, "confirmBtn"}, cancelBtn{this, "cancelBtn"};
    Field<Button> confirmBtnSingle{this, "confirmBtnSingle"};  // alone when the update is a must

    void OnPropertiesSet() override;
    void AddListeners() override;
};
