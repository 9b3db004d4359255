/*
 * Shows both golfers of a duel and the result on the winner's side. Blue gets the lead as it is
 * and red gets it negated, so one of the two results hides itself, unless the lead is 0 and both
 * show the tie.
 */
#include "career/competitions/screens/DuelSides.h"

#include "ui/common/IconUtil.h"

void PointInfoItem::SetData(int lead, int remainingHoles) {
    GetNode()->SetActive(lead >= 0);
    tied->SetActive(lead == 0);
    // A lead of 3 with 2 holes left gives "3 & 2", and a lead of 1 with none left gives "1 UP".
    andNode->SetActive(lead > 0 && remainingHoles > 0);
    upNode->SetActive(lead > 0 && remainingHoles == 0);
    if (lead <= 0) return;
    andLeft->sprite = upLeft->sprite = IconUtil::GetPointNums(lead);
    if (remainingHoles > 0) andRight->sprite = IconUtil::GetPointNums(remainingHoles);
}

void DuelSides::SetData(const BattleTeamPlayerResultData& duel) {
    const int remainingHoles = duel.HolesNum - duel.BattleCount();
    bluePlayerName->text = duel.BluePlayerName;
    bluePlayerName->color = duel.BlueIsYou ? greenColor : normalColor;
    bluePointInfo->SetData(duel.WinCount(), remainingHoles);
    redPlayerName->text = duel.RedPlayerName;
    redPlayerName->color = duel.RedIsYou ? greenColor : normalColor;
    redPointInfo->SetData(-duel.WinCount(), remainingHoles);
}
