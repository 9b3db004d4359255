// The career's settings: sound, music and language, restoring purchases, feedback, and the buttons that lead to other
// golfers and out of the career. Secret taps on the two switches open the growth pack and, if the server allows it,
// show the developers' button on the home page.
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
    Field<Button> versionAndIDTextButton{this, "versionAndIDTextButton"};  // copies the player's id
    // Always hidden by the template: nothing can be redeemed yet.
    Field<Button> redeemBtn{this, "redeemBtn"};
    Field<InputField> redeemInputField{this, "redeemInputField"};
    // The secret sequence: "a" is a tap on the sound switch, "b" one on the music switch. It must end with "a".
    Value<std::string> toolCommandStr{this, "toolCommandStr"};

    static std::string FeedbackUrl();

    void OnPropertiesSet() override;
    void AddListeners() override;
    void RemoveListeners() override;

private:
    void OnClickSoundBtn();
    void OnClickMusicBtn();
    void OpenDeveloperTools();
    void OnClose();
    std::string tapsSoFar_;  // taps since the screen was opened; after a wrong tap, the screen must be reopened
};
