/*
 * Shows a match between a blue and a red side hole by hole, with each side's strokes against par
 * and the running upNum. Opening the screen fills the rows and then moves the list to its start.
 */
#include "career/competitions/screens/BattleTeamRecordUI.h"

#include "ui/common/AnimationExtensions.h"
#include "ui/common/UIUtil.h"

void BlueRedResultItem::SetData(int index, BlueRedResultItemData& data) {
    bgDarkLightItemItem->SetLight(index % 2 != 0);
    // Only the sign matters: positive lights the blue mark, negative the red one, and 0 the mark
    // for an equal hole.
    const int winner = data.UpNumOneHole();
    holeBlueWinImage->SetActive(winner > 0);
    holeRedWinImage->SetActive(winner < 0);
    holeSameImage->SetActive(winner == 0);
    holeNumText->text = std::to_string(index + 1);
    parNumText->text = std::to_string(data.Par);
    blueGrossItem->SetData(data.BlueStrokes, data.BlueStrokes - data.Par);
    redGrossItem->SetData(data.RedStrokes, data.RedStrokes - data.Par);
    upNumItem->SetData(data.upNum);
}

void BattleTeamRecordUI::AddListeners() { On(closeBtn, UIUtil::PlayClickAndHidePanel<BattleTeamRecordUI>); }

void BattleTeamRecordUI::AfterActive() {
    const VOBattleTeamRecordData& record = Properties();
    title->text = record.Title();
    sides->SetData(*record.data);
    blueRedResultOSA->SetData(record.blueRedPlayerDatas);
    OSAAnim::MoveToStart(blueRedResultOSA);
}
