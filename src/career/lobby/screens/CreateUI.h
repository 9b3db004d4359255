// Creates a new golfer: the player chooses portrait, country, play style and name. The choices are passed on to the
// college's letter (TeamInviteUI); nothing is saved here.
#pragma once

#include "career/lobby/screens/CreateRows.h"
#include "data/conf/ConfPeopleEnums.h"
#include "engine/canvas/InputField.h"
#include "ui/common/shows/LobbyAnimations.h"
#include "ui/framework/Screen.h"

struct CreateUIProperties : PanelProperties {
    CreateUIProperties() = default;
    explicit CreateUIProperties(std::string lastUIName) : lastUIName(std::move(lastUIName)) {}
    std::string lastUIName;  // where Return leads: "SelectRoleUI", else the loading screen
};

class CreateUI final : public APanelController<CreateUIProperties> {
public:
    Field<SelectCountryItem> selectCountryItem{this, "selectCountryItem"};
    Field<CreateCountryOSA> createCountryOSA{this, "createCountryOSA"};
    Field<RectTransform> playerContent{this, "playerContent"};  // holds the portrait cards
    Field<SelectPlayerItem> playerItem{this, "playerItem"};  // the first portrait card; the others are copied from it
    Value<float> playerGap{this, "playerGap", 12};
    FieldList<SelectStrategyItem> selectStrategyItems{this, "selectStrategyItems"};
    Field<InputField> inputField{this, "inputField"};
    Field<Button> randomNameBtn{this, "randomNameBtn"}, enterBtn{this, "enterBtn"}, returnBtn{this, "returnBtn"};
    Field<CreateUIAnim> anim{this, "anim", kOptional};

    void OnPropertiesSet() override;
    void AddListeners() override;
    void AfterActive() override;
    void WhileHiding() override;

private:
    void InitCountries();
    void InitPlayerScroll();
    void InitUserName();
    void OnSelectCountryChanged(const ConfCountry* country);
    void OnClickEnterBtn();
    void OnClickReturnBtn();

    std::string selectRoleIcon_;
    ConfPlayStyleEnum selectStyleId_ = ConfPlayStyleEnum::STROKE;  // the choice survives closing the screen
};
