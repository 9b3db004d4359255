// The settings of the career: sound, language, and the ways to the other golfers and out. A code of taps on the two
// switches opens the developers' button on the home.
#pragma once

#include "engine/canvas/InputField.h"
#include "engine/canvas/Text.h"
#include "ui/common/SmallWidgets.h"
#include "ui/framework/Screen.h"

class SettingUI final : public APanelController<> {
public:
    Field<Button> closeBtn{this, "closeBtn"}, backBtn{this, "backBtn"}, changeRoleBtn{this, "changeRoleBtn"},
        resumePurchaseBtn{this, "resumePurchaseBtn"}, feedbackBtn{this, "feedbackBtn"};
    Field<SwitchItem> soundBtn{this, "soundBtn"}, musicBtn{this, "musicBtn"};
    Field<Text> email{this, "email"}, versionAndIDText{this, "versionAndIDText"};
    Field<Button> versionAndIDTextButton{this, "versionAndIDTextButton"};  // copies the id
    // Nothing can be redeemed yet: the template keeps both hidden.
    Field<Button> redeemBtn{this, "redeemBtn"};
    Field<InputField> redeemInputField{this, "redeemInputField"};
    Value<std::string> toolCommandStr{this, "toolCommandStr"};  // "a" is a tap on the sounds, "b" one on the music

    static std::string FeedbackUrl();

    void OnPropertiesSet() override;
    void AddListeners() override;
    void RemoveListeners() override;

private:
    void OnClickSoundBtn();
    void OnClickMusicBtn();
    void OpenDeveloperTools();
    void OnClose();
    std::string tryTool_;  // the taps since the screen was shown; a wrong one spoils the attempt
};
