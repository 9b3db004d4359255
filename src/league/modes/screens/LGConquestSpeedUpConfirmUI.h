// Asks whether to use a speed-up. The player can choose not to be asked again.
#pragma once

#include "engine/canvas/Text.h"
#include "engine/canvas/Toggle.h"
#include "ui/framework/Screen.h"

struct LGConquestSpeedUpConfirmUIProperties final : WindowProperties {
    explicit LGConquestSpeedUpConfirmUIProperties(std::function<void()> confirmAction = nullptr,
                                                  std::function<void()> cancelAction = nullptr)
        : confirmAction(std::move(confirmAction)), cancelAction(std::move(cancelAction)) {}
    std::function<void()> confirmAction, cancelAction;  // either may be empty
};

class LGConquestSpeedUpConfirmUI final : public AWindowController<LGConquestSpeedUpConfirmUIProperties> {
public:
    Field<Text> contentText{this, "contentText"}, speedUpCostText{this, "speedUpCostText"};
    Field<Toggle> notShowAgainToggle{this, "notShowAgainToggle"};
    Field<Button> confirmBtn{this, "confirmBtn"}, cancelBtn{this, "cancelBtn"}, closeBtn{this, "closeBtn"},
        bg{this, "bg"};  // the dark background around the card

    // Whether the player has chosen, since the last sign-in or sign-out, not to be asked again.
    static bool ShouldSkipConfirmation();
    static void ResetConfirmationPreference();

    void OnPropertiesSet() override;
    void AddListeners() override;

private:
    void Close(const std::function<void()>& action);
};
