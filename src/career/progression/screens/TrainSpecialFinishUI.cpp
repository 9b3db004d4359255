/*
 * Shows what a finished special training brought and offers to double it for a video. Closing the
 * card moves on to the next result page. If the video is watched, the card gives way to
 * TrainSpecialDoubleUI, which then takes over that duty.
 */
#include "career/progression/screens/TrainSpecialFinishUI.h"

#include "career/progression/screens/TrainSpecialDoubleUI.h"
#include "core/ActionManager.h"
#include "core/GolfDebug.h"
#include "data/conf/ConfAbilities.h"
#include "data/save/UserAbility.h"
#include "facade/AdManager.h"
#include "facade/DayResults.h"
#include "facade/Training.h"
#include "ui/common/IconUtil.h"
#include "ui/common/UIUtil.h"

void TrainSpecialFinishUI::OnPropertiesSet() {
    const VOTrainSpecialFinishData& data = Properties();
    const ConfSpecialTrain* const row = data.Conf();
    const UserAbility* const ability = data.UserAbility();
    trainIcon->GetNode()->SetActive(row);
    if (row) trainIcon->sprite = IconUtil::GetTrainSpecialIcon(row->Icon);
    trainName->text = row ? row->Name.Text() : "";
    // An unknown ability gives an empty bar, as an unknown training gives no icon and no name.
    expBar->fill = ability ? ability->FillAmount() : 0;
    gain->SetData(data);
}

void TrainSpecialFinishUI::AddListeners() {
    for (Button* button : {closeBtn.Get(), confirmBtn.Get()}) On(button, [this] { OnClose(); });
    // The lambda holds the properties of this showing, so the claim still knows its training if
    // the screen has since been given another one.
    doubleClaimBtn->InitCallback(VideoId::TRAIN_DOUBLE, [this, asked = PropertiesPtr()] { ClaimDoubledExp(asked); });
}

void TrainSpecialFinishUI::OnClose() {
    UIUtil::PlayClick();
    UIController::Instance().HidePanel<TrainSpecialFinishUI>();
    CheckNextPop();
    ActionManager::Common::RefreshRedDot.Raise();
}

// Called when the video has ended. The player may have closed the card meanwhile, which has already shown the next
// result page (RoundController.h).
void TrainSpecialFinishUI::ClaimDoubledExp(const std::shared_ptr<VOTrainSpecialFinishData>& finishedTraining) {
    // An active node isn't enough: the same screen may already show another training, whose
    // properties are a different object.
    const bool isStillOpen = GetNode()->IsActive() && finishedTraining == PropertiesPtr();
    if (isStillOpen) {
        UIUtil::PlayClick();
        UIController::Instance().HidePanel<TrainSpecialFinishUI>();
    }
    // The experience is claimed even if the card was closed meanwhile.
    const auto doubled = GameLogic::Train().DoubleSpecialTrainExp(
        finishedTraining->Conf(), finishedTraining->UserAbility(), finishedTraining->lastLevel);
    if (doubled) {
        const VOTrainSpecialFinishData gained(doubled->SkillId, doubled->TotalExp, doubled->LastLevel,
                                              doubled->NowLevel);
        // If the card was closed by hand, OnClose has already called CheckNextPop, so the new
        // screen must not do it again.
        UIController::Instance().ShowPanel<TrainSpecialDoubleUI>(
            std::make_shared<TrainSpecialDoubleUIProperties>(gained, isStillOpen));
    } else {
        GolfDebug::LogError("trainMessage is null");
        UIUtil::ShowTip(UIUtil::Local("cs_double_claim_fail"));
        // No second screen opens after a failure, so the next page has to be requested here.
        if (isStillOpen) CheckNextPop();
    }
    ActionManager::Common::RefreshRedDot.Raise();
}
