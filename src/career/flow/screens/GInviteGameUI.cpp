/*
 * Dresses one invitation card in two ways: a competition of the type SLAM gets the gold title, map
 * and logo, any other the normal trophy. CanReg then decides between the register button and the
 * help and cancel buttons.
 */
#include "career/flow/screens/GInviteGameUI.h"

#include "data/conf/ConfCalendar.h"
#include "data/conf/ConfCalendarEnums.h"
#include "engine/template/Theme.h"
#include "ui/common/IconUtil.h"

void GInviteGameUI::OnPropertiesSet() {
    InviteCard::OnPropertiesSet();
    const VOGInviteGameData& invitation = Properties();
    // May be null; the card then shows "--" as the course and takes the normal look.
    const ConfMatch* match = FindMatchRow();
    const bool isSlam = match && match->MatchType == ConfMatchTypeEnum::SLAM;
    title->color = ThemeColor(isSlam ? "ink" : "paper");  // dark on gold, light on dark
    courseNameText->text = match ? match->MapName : "--";
    for (Node* part : {slamTitleBg.Get(), slamMap.Get(), championLogo->GetNode()}) part->SetActive(isSlam);
    for (Node* part : {noramlTitleBg.Get(), normalTrophyPanel.Get()}) part->SetActive(!isSlam);
    (isSlam ? championLogo : normalTrophy)->sprite = IconUtil::GetGrandSlamChampionLogo(invitation.MatchId);
    if (isSlam) courseImage->sprite = IconUtil::GetGrandSlamMap(invitation.MatchId);
    registerBtn->GetNode()->SetActive(invitation.CanReg);
    for (Button* button : {helpBtn.Get(), cancelBtn.Get()}) button->GetNode()->SetActive(!invitation.CanReg);
}

// The base class connects its own buttons first.
void GInviteGameUI::AddListeners() {
    InviteCard::AddListeners();
    On(registerBtn, [this] { CloseAndShowNextPage(); });
}
