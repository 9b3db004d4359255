#include "career/competitions/screens/WorldRankUI.h"

#include "core/AudioManager.h"
#include "ui/framework/UIController.h"

void WorldRankUI::AddListeners() {
    On(closeBtn, [] {
        AudioManager::Instance().PlaySound(SoundId::NORMAL_BTN_CLICK);
        UIController::Instance().HidePanel<WorldRankUI>();
    });
}

void WorldRankUI::AfterActive() {
    const RankRows& rows = Properties().WorldRankItemDatas;
    emptyNode->SetActive(rows.empty());
    seasons->SetActive(!rows.empty());
    worldRankOSA->GetNode()->SetActive(!rows.empty());
    if (!rows.empty()) worldRankOSA->SetData(rows);
}
