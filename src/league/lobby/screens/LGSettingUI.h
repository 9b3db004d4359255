// The settings of the league: the player's profile, language and sound, and buttons to restore purchases and to leave.
#pragma once

#include "engine/canvas/InputField.h"
#include "league/lobby/screens/LGSettingRows.h"
#include "ui/common/SmallWidgets.h"
#include "ui/framework/Screen.h"

class LGSettingUI final : public APanelController<> {
public:
    // Minimum time between two changes of the player's name.
    static constexpr std::int64_t kNameChangeIntervalMs = 300'000;

    Field<Button> closeBtn{this, "closeBtn"}, backBtn{this, "backBtn"}, resumePurchaseBtn{this, "resumePurchaseBtn"};
    Field<Button> changeNameBtn{this, "changeNameBtn"};
    Field<InputField> changeNameInputField{this, "changeNameInputField"};
    // One of these is visible. Light: the player can change their name; dark: not yet.
    Field<Node> changeNameLight{this, "changeNameLight"}, changeNameDarkImage{this, "changeNameDarkImage"};
    Field<Text> countDownText{this, "countDownText"};
    Field<LGSettingAvartaOSA> avartaOSA{this, "avartaOSA"};
    Field<LGSettingCountryOSA> countryOSA{this, "countryOSA"};
    Field<SwitchItem> soundBtn{this, "soundBtn"}, musicBtn{this, "musicBtn"};
    Field<Button> versionAndIDTextButton{this, "versionAndIDTextButton"};  // copies the shown ids to the clipboard
    Field<Text> versionAndIDText{this, "versionAndIDText"};

    void OnPropertiesSet() override;
    void AfterActive() override;
    void AddListeners() override;
    void RemoveListeners() override;

private:
    void FillLists();
    void RefreshChangeNameButton();
    void OnClickChangeNameBtn();
    void OnClickSoundBtn();
    void OnClickMusicBtn();
    Coroutine ShowCountry();
    int countryIndex_ = 0;
};
