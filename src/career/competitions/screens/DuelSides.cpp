#include "career/competitions/screens/DuelSides.h"

#include "ui/common/IconUtil.h"

void PointInfoItem::SetData(int lead, int holesLeft) {
    GetNode()->SetActive(lead >= 0);
    tied->SetActive(lead == 0);
    andNode->SetActive(lead > 0 && holesLeft > 0);
    upNode->SetActive(lead > 0 && holesLeft == 0);
    if (lead <= 0) return;
    andLeft->sprite = upLeft->sprite = IconUtil::GetPointNums(lead);
    if (holesLeft > 0) andRight->sprite = IconUtil::GetPointNums(holesLeft);
}

void DuelSides::SetData(const BattleTeamPlayerResultData& duel) {
    const int holesLeft = duel.HolesNum - duel.BattleCount();
    bluePlayerName->text = duel.BluePlayerName;
    bluePlayerName->color = duel.BlueIsYou ? greenColor : normalColor;
    bluePointInfo->SetData(duel.WinCount(), holesLeft);
    redPlayerName->text = duel.RedPlayerName;
    redPlayerName->color = duel.RedIsYou ? greenColor : normalColor;
    redPointInfo->SetData(-duel.WinCount(), holesLeft);
}
