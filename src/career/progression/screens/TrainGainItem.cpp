/*
 * Fills the line of a training result with the ability, the experience gained and its level before
 * and after.
 */
#include "career/progression/screens/TrainGainItem.h"

#include "core/Utility.h"
#include "data/save/UserAbility.h"
#include "ui/common/UIUtil.h"

void TrainGainItem::SetData(const VOTrainSpecialFinishData& data) {
    const UserAbility* const ability = data.UserAbility();
    abilityName->text = ability ? ability->Name() : "";
    abilityExp->text = Utility::SafeFormat("+{0:N0}", data.totalExp);
    lastLevel->text = Utility::SafeFormat("Lv. {0}", data.lastLevel);
    nowLevel->text = Utility::SafeFormat("Lv. {0}", data.nowLevel);
    // From level 3 to 5, both levels and the arrow are shown; from 3 to 3, just the first level
    // remains.
    const bool hasRisen = data.nowLevel != data.lastLevel;
    addLevelArrow->SetActive(hasRisen);
    nowLevel->GetNode()->SetActive(hasRisen);
}
