// A row of the profile page: an ability with its level and progress.
#pragma once

#include "data/conf/ConfEnumTypes.h"
#include "data/save/UserAbility.h"
#include "engine/canvas/Image.h"
#include "engine/canvas/Text.h"
#include "engine/scene/Tween.h"
#include "ui/framework/Screen.h"

// Call SetData before the help button can be used, because it stores the id that the button looks
// up.
class AbilityExpItem final : public Component {
public:
    Field<Image> expBar{this, "expBar"};
    Field<Text> abilityLevel{this, "abilityLevel"}, abilityName{this, "abilityName"};
    Field<Button> abilityHelpBtn{this, "abilityHelpBtn"};
    Field<Node> darkNode{this, "darkNode"}, lightNode{this, "lightNode"};

    void SetData(int index, const UserAbility& userAbility);
    // Changes just the level and the bar; name, shade and id stay as SetData left them.
    void SetLevelInfo(const UserAbility& userAbility, bool needAnim);
    // Paired with the Detach in OnDisable, so that switching the row off and on does not register
    // the handler twice.
    void OnEnable() override { abilityHelpBtn->onClick.Attach(this, &AbilityExpItem::OnClickHelpBtn); }
    void OnDisable() override { abilityHelpBtn->onClick.Detach(this, &AbilityExpItem::OnClickHelpBtn); }

private:
    void OnClickHelpBtn();
    ConfAbilityEnum id_{};
    // Kept so that the next SetLevelInfo can stop animations that are still running.
    Tween barTween_, levelTween_;
};

void ShowAbilityHelp(ConfAbilityEnum id);
