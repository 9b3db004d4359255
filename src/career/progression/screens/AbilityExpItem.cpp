/*
 * Fills an ability row with its name, level and progress bar, and shows the ability's help text on
 * request. SetData sets up the whole row and ends in SetLevelInfo, which can also be called alone
 * to update level and bar.
 */
#include "career/progression/screens/AbilityExpItem.h"

#include "data/conf/ConfAbilities.h"
#include "data/conf/ConfigManger.h"
#include "engine/canvas/Motion.h"
#include "ui/common/Typewriter.h"
#include "ui/common/UIUtil.h"

void ShowAbilityHelp(ConfAbilityEnum id) {
    UIUtil::PlayClick();
    const ConfAbility* const row = ConfTable<ConfAbility>().GetByID(id);
    if (row) UIUtil::ShowHelpTip(row->Name, row->Desc);
}

void AbilityExpItem::SetData(int index, const UserAbility& userAbility) {
    id_ = userAbility.Id;
    lightNode->SetActive(index % 2 != 0);
    darkNode->SetActive(index % 2 == 0);
    abilityName->text = userAbility.Name();
    SetLevelInfo(userAbility, true);
}

void AbilityExpItem::SetLevelInfo(const UserAbility& userAbility, bool needAnim) {
    const float fill = userAbility.FillAmount();
    const std::string level = "Lv." + std::to_string(userAbility.Level);
    // Otherwise a tween still running from an earlier call would overwrite the new values.
    barTween_.Kill();
    levelTween_.Kill();
    if (needAnim) {
        // The time grows with the fill: a half-full bar takes 0.25 seconds, a full one 0.5.
        barTween_ = Motion::Fill(expBar, fill, 0.5f * fill);
        levelTween_ = AnimationExtensions::DOTypewriter(abilityLevel, level, 0.3f);
    } else {
        expBar->fill = fill;
        abilityLevel->text = level;
    }
}

void AbilityExpItem::OnClickHelpBtn() { ShowAbilityHelp(id_); }
