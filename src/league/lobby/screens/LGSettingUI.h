// The settings of the league: the player's profile, language and sound, and buttons to restore purchases and to leave.
#pragma once

#include "engine/canvas/InputField.h"
#include "league/lobby/screens/LGSettingRows.h"
#include "ui/common/SmallWidgets.h"
#include "ui/framework/Screen.h"

class LGSettingUI final : public APanelController<> {
public:
    static constexpr std::int64_t kNameTime = 300'000;  // milliseconds at least between two changes of name

    Field<Button> closeBtn{this, "closeBtn"}, backBtn{this, "backBtn"}, resumePurchaseBtn{this, "resumePurchaseBtn"};
    Field<Button> changeNameBtn{this, "changeNameBtn"};
    Field<InputField> changeNameInputField{this, "changeNameInputField"};
    Field<Node> changeNameLight{this, "changeNameLight"},
        changeNameDarkImage{this, "changeNameDarkImage"};  // light: the name can be changed; dark: not yet
    Field<Text> countDownText{this, "countDownText"};
    Field<LGSettingAvartaOSA> avartaOSA{this, "avartaOSA"};
    Field<LGSettingCountryOSA> countryOSA{this, "countryOSA"};
    Field<SwitchItem> soundBtn{this, "soundBtn"}, musicBtn{this, "musicBtn"};
    Field<Button> versionAndIDTextButton{this, "versionAndIDTextButton"};  // copies the ids
    Field<Text> versionAndIDText{this, "versionAndIDText"};

    void OnPropertiesSet() override;
    void AfterActive() override;
    void AddListeners() override;
    void RemoveListeners() override;

private:
    void FillLists();
    void RefreshChangeName();
    void OnClickChangeNameBtn();
    void OnClickSoundBtn();
    void OnClickMusicBtn();
    Steps ShowCountry();
    int countryIndex_ = 0;
};
