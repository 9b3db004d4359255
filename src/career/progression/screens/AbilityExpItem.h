// An ability to look at: a row of the profile page.
#pragma once

#include "data/save/UserAbility.h"
#include "engine/canvas/Image.h"
#include "engine/canvas/Text.h"
#include "engine/scene/Tween.h"
#include "ui/framework/Screen.h"

class AbilityExpItem final : public Component {
public:
    Field<Image> expBar{this, "expBar"};
    Field<Text> abilityLevel{this, "abilityLevel"}, abilityName{this, "abilityName"};
    Field<Button> abilityHelpBtn{this, "abilityHelpBtn"};
    Field<Node> darkNode{this, "darkNode"}, lightNode{this, "lightNode"};

    void SetData(int index, const UserAbility& userAbility);
    void SetLevelInfo(const UserAbility& userAbility, bool needAnim);
    void OnEnable() override { abilityHelpBtn->onClick.Attach(this, &AbilityExpItem::OnClickHelpBtn); }
    void OnDisable() override { abilityHelpBtn->onClick.Detach(this, &AbilityExpItem::OnClickHelpBtn); }

private:
    void OnClickHelpBtn();
    ConfAbilityEnum id_{};
    Tween barTween_, levelTween_;
};

// Tells what an ability is.
void ShowAbilityHelp(ConfAbilityEnum id);
