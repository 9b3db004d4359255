/*
 * Fills the page of one talent group: background, name, progress bar and a row for each star.
 * OnPropertiesSet takes the group from the properties, hands it to the bar without animation and
 * looks up the record of each row by star number. Without a group it leaves the page as it is.
 */
#include "career/progression/screens/TalentGroupUI.h"

#include "core/GolfDebug.h"
#include "data/conf/ConfAbilities.h"
#include "facade/Training.h"
#include "ui/common/IconUtil.h"

void TalentGroupUpgradeItem::SetData(const ConfTalentGroup& group, const ConfTalentGroupLevelUp& row) {
    for (int i = 0; i < ballImageList.Count(); ++i) {
        ballImageList[i]->GetNode()->SetActive(i < row.Star);
        ballImageList[i]->sprite = IconUtil::GetTalentBall(group.BgIndex);
    }
    descText->text = row.Desc;
    // With one star won, the rows for stars 2 and 3 stay covered.
    lockPanel->SetActive(GameLogic::TalentMgr().GetTalentGroupUnlockedStar(&group) < row.Star);
}

void TalentGroupUI::OnPropertiesSet() {
    const ConfTalentGroup* const group = Properties().confTalentGroup;
    if (!group) return;
    bgImage->sprite = IconUtil::GetTalentDetailBg(group->BgIndex);
    groupNameText->text = group->Name;
    bar->SetData(*group, false, "TalentGroupUI , SetProgressPanel");
    for (int i = 0; i < talentGroupUpgradeItemList.Count(); ++i) {
        // Rows count from 0 but stars from 1, so row 0 asks for star 1.
        const auto* const row = GameLogic::TalentMgr().GetConfTalentGroupLevelUpByTalentCode(group->Id, i + 1);
        if (row) {
            talentGroupUpgradeItemList[i]->SetData(*group, *row);
        } else {
            GolfDebug::LogError(
                "TalentGroupUI , SetTalentGroupUpgradeItemList , confTalentGroupLevelUp == null, "
                "Properties.confTalentGroup.Id = ",
                group->Id, " , i = ", i + 1);
        }
    }
}
