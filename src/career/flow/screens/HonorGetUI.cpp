/*
 * Works through a queue of won honours, one card at a time. AfterActive fills the queue and shows
 * the first card, and each click on the close button moves to the next. The empty queue ends the
 * screen.
 */
#include "career/flow/screens/HonorGetUI.h"

#include "career/flow/GuideManager.h"
#include "core/AudioManager.h"
#include "core/GolfDebug.h"
#include "data/conf/ConfPeople.h"
#include "data/conf/ConfigManger.h"
#include "ui/common/IconUtil.h"
#include "ui/common/UIUtil.h"

void HonorGetUI::AddListeners() {
    On(closeBtn, [this] { OnClickCloseBtn(); });
}

void HonorGetUI::AfterActive() {
    // Starts empty, so a reopened panel shows no leftovers.
    remainingHonorIds_ = {};
    for (const int id : Properties().hornorGetIds) remainingHonorIds_.push(id);
    ShowNextHonor();
}

void HonorGetUI::OnClickCloseBtn() {
    UIUtil::PlayClick();
    ShowNextHonor();
}

void HonorGetUI::ShowNextHonor() {
    while (!remainingHonorIds_.empty()) {
        const int id = remainingHonorIds_.front();
        remainingHonorIds_.pop();
        const ConfHonor* confHonor = ConfTable<ConfHonor>().GetByID(id);
        if (!confHonor) {
            GolfDebug::LogError("confHonor is null,id=", id);
            // An unknown id is skipped without costing the player a click.
            continue;
        }
        content->text = confHonor->Name;
        trophyIcon->sprite = IconUtil::GetHonorIcon(confHonor->GainIcon);
        AudioManager::Instance().PlaySound(SoundId::HONOR_GET);
        return anim->PlayShowAnim();
    }
    // Reached at once when the list has no known honour.
    UIController::Instance().HidePanel<HonorGetUI>();
    CheckNextPop();
    GameLogic::GuideManager::Instance().ResumeStarterGuide();  // a new golfer's first honour leads to the introduction
}
