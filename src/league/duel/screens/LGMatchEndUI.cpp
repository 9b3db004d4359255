#include "league/duel/screens/LGMatchEndUI.h"

#include "core/ActionManager.h"
#include "core/AudioManager.h"
#include "core/GolfDebug.h"
#include "league/LG.h"
#include "league/duel/screens/HoleTexts.h"
#include "league/lobby/screens/LGMainUI.h"
#include "league/screens/HoleWays.h"
#include "protocol/Reports.h"
#include "services/BuglyLogManager.h"
#include "services/ReportLogManager.h"
#include "ui/common/LayoutExtensions.h"
#include "ui/common/UIUtil.h"

class LGDevelopUI;
class LGFightUI;

void LGMatchEndUI::OnPropertiesSet() {
    ResetRows();
    LGMatchManager& match = LG::Match();
    matchEndData_ = std::exchange(Properties().PreviewData, nullptr);
    isPreview_ = bool(matchEndData_);
    if (!isPreview_) {
        const auto game = match.match1V1GameInfoData;
        const auto end = match.notifyMatch1V1End;
        matchEndData_ =
            std::make_shared<LGMatchEndData>(game ? *game : proto::Match1V1GameInfoData(),
                                             end ? *end : proto::NotifyMatch1V1End(), LG::MyUid(), match.IsExtra());
    }
    const LGMatchEndData& data = *matchEndData_;
    closeBtn->interactable = true;

    const HoleTexts hole(data.MatchInfo.courseid());
    if (!hole.map) GolfDebug::LogError("LGMatchEndUI: missing course map for CourseId = ", data.MatchInfo.courseid());
    hole.Show(mapImage, mapNameText, holeText, parText);
    const auto* const map = data.IsExtra && hole.map ? match.GetMapInfo(hole.map->MapId) : nullptr;
    myLGMatchEndItem->SetData(data.MyRole(), data, map);
    enemyLGMatchEndItem->SetData(data.EnemyRole(), data, map);
    overtimePanel->SetActive(data.IsExtra);
    PrepareEntranceAnimation();
    if (!isPreview_) Report();
    AudioManager::Instance().PlaySound(myLGMatchEndItem->IsWin() ? SoundId::WIN_GAME : SoundId::LOSE_GAME);
}

void LGMatchEndUI::AddListeners() {
    On(closeBtn, [this] { OnClickCloseBtn(); });
}

void LGMatchEndUI::AfterActive() {
    if (LGMatchEndItem* const winner = Winner()) winner->PlayEntranceAnimation();
}

LGMatchEndItem* LGMatchEndUI::Winner() const {
    for (LGMatchEndItem* const row : {myLGMatchEndItem.Get(), enemyLGMatchEndItem.Get()}) {
        if (row->IsWin()) return row;
    }
    return nullptr;
}

void LGMatchEndUI::ResetRows() {
    myLGMatchEndItem->ResetEntranceAnimation();
    enemyLGMatchEndItem->ResetEntranceAnimation();
    if (myPlace_ < 0) return;
    myLGMatchEndItem->GetNode()->SetSiblingIndex(myPlace_);
    enemyLGMatchEndItem->GetNode()->SetSiblingIndex(enemyPlace_);
}

// The winner's rosette is stamped over both rows, so the winner's row is drawn last.
void LGMatchEndUI::PrepareEntranceAnimation() {
    if (myPlace_ < 0) {
        myPlace_ = myLGMatchEndItem->GetNode()->SiblingIndex();
        enemyPlace_ = enemyLGMatchEndItem->GetNode()->SiblingIndex();
    }
    const bool won = myLGMatchEndItem->IsWin();
    (won ? enemyLGMatchEndItem : myLGMatchEndItem)->GetNode()->SetSiblingIndex(std::min(myPlace_, enemyPlace_));
    (won ? myLGMatchEndItem : enemyLGMatchEndItem)->GetNode()->SetSiblingIndex(std::max(myPlace_, enemyPlace_));
    myLGMatchEndItem->PrepareEntranceAnimation();
    enemyLGMatchEndItem->PrepareEntranceAnimation();
}

void LGMatchEndUI::Report() const {
    const LGMatchEndData& data = *matchEndData_;
    const auto* const level = myLGMatchEndItem->Level();
    ReportLogManager::LogPvpTourMatch(
        level ? level->Level : 0, 1, myLGMatchEndItem->IsWin(), Reports::Count(data.MyReport().strikes()),
        Reports::Count(data.EnemyReport().strikes()), data.EnemyRole().uid() <= MAX_NPC_ID);
}

void LGMatchEndUI::OnClickCloseBtn() {
    myLGMatchEndItem->StopEntranceAnimation();
    enemyLGMatchEndItem->StopEntranceAnimation();
    UIUtil::PlayClick();
    closeBtn->interactable = false;
    if (isPreview_) {
        UIController::Instance().HidePanel<LGMatchEndUI>();
        UIController::Instance().ShowPanel<LGDevelopUI>();
        return;
    }
    BuglyLogManager::LogButtonTrig("LGMatchEndUI", "OnClickCloseBtn");

    const auto* const level = myLGMatchEndItem->IsWin() ? myLGMatchEndItem->Level() : nullptr;
    // If the match ended while the player was elsewhere, the lobby's counter already shows the gold.
    const int coins = level && UIController::Instance().IsPanelShow<LGFightUI>() ? level->Cost : 0;
    LeaveHole(
        [coins] {
            // Read the target's position first: the lobby's buttons start to move as soon as the hole closes.
            ShrinkTarget back;
            if (LGMainUI* const lobby = UIController::Instance().GetPanel<LGMainUI>()) {
                back.fitPanel = lobby->BattleAnimFitPanel();
                if (const RectTransform* const target = lobby->BattleAnimTarget())
                    back.position = Utility::ConvertLocalPosition(target, {}, back.fitPanel.Get());
            }
            UIController::Instance().HidePanel<LGMatchEndUI>();
            GameDoor::CloseShotScreen();
            // The won coins fly into the counter later.
            if (auto* const lobby = UIController::Instance().GetPanel<LGMainUI>(); lobby && coins > 0)
                lobby->lGAllResourceItem->SetMoney(LG::Data().UpdateData().user().gold() - coins);
            return back;
        },
        [coin = Ref<RectTransform>(coinImage.Get()), level, coins] {
            if (level && coin) ActionManager::LGMain::NeedPlayCoinAddAmin.Raise(coin->GetNode(), level->Level, coins);
        });
}
