/*
 * Shows a finished match, plays the winner's entrance animation and leads the player back to the
 * lobby. OnPropertiesSet builds one LGMatchEndData and fills both rows from it; the order of the
 * rows, the sound and the report then follow from what the rows answer to IsWin. AfterActive
 * starts the animation that was prepared there, and a touch on the close button stops it and hands
 * two callbacks to LeaveHoleScreen. A preview brings its own data in the properties, sends no
 * report and closes to the LGDevelopUI panel.
 */
#include "league/duel/screens/LGMatchEndUI.h"

#include "core/ActionManager.h"
#include "core/AudioManager.h"
#include "core/GolfDebug.h"
#include "league/LG.h"
#include "league/duel/screens/HoleTexts.h"
#include "league/lobby/screens/LGMainUI.h"
#include "league/screens/HoleTransitions.h"
#include "protocol/HoleReport.h"
#include "services/BuglyLogManager.h"
#include "services/ReportLogManager.h"
#include "ui/common/LayoutExtensions.h"
#include "ui/common/UIUtil.h"

class LGDevelopUI;
class LGFightUI;

// The player's row gets the upper half of their common parent, the opponent's the lower one. A Column would place them
// in the order in which they are drawn, and that changes.
void LGMatchEndUI::OnCreate() {
    RectTransform::Of(myLGMatchEndItem->GetNode())->SetAnchors({0, 0.5f}, {1, 1});
    RectTransform::Of(enemyLGMatchEndItem->GetNode())->SetAnchors({0, 0}, {1, 0.5f});
}

void LGMatchEndUI::OnPropertiesSet() {
    // The rows may still be swapped from the match shown before, so the template's order is
    // restored before new data arrive.
    ResetRows();
    LGMatchManager& match = LG::Match();
    // Taking the preview data out of the properties makes them good for one showing: a later call
    // without new ones shows the real match.
    matchEndData_ = std::exchange(Properties().PreviewData, nullptr);
    isPreview_ = bool(matchEndData_);
    if (!isPreview_) {
        // Either message may be null. An empty message then takes its place, so the rows can be
        // filled in any case.
        const auto game = match.match1V1GameInfoData;
        const auto result = match.notifyMatch1V1End;
        matchEndData_ = std::make_shared<LGMatchEndData>(game ? *game : proto::Match1V1GameInfoData(),
                                                         result ? *result : proto::NotifyMatch1V1End(), LG::MyUid(),
                                                         match.IsExtra());
    }
    const LGMatchEndData& data = *matchEndData_;
    // OnClickCloseBtn disables the button, so each new showing has to enable it again.
    closeBtn->interactable = true;

    const HoleTexts hole(data.MatchInfo.courseid());
    if (!hole.map) GolfDebug::LogError("LGMatchEndUI: missing course map for CourseId = ", data.MatchInfo.courseid());
    hole.Show(mapImage, mapNameText, holeText, parText);
    // Only a play-off needs the map, so the rows get null after a normal match or when the course
    // is unknown.
    const auto* const map = data.IsExtra && hole.map ? match.GetMapInfo(hole.map->MapId) : nullptr;
    myLGMatchEndItem->SetData(data.MyRole(), data, map);
    enemyLGMatchEndItem->SetData(data.EnemyRole(), data, map);
    overtimePanel->SetActive(data.IsExtra);
    // Has to follow both SetData calls, because the drawing order depends on who has won.
    PrepareEntranceAnimation();
    if (!isPreview_) LogResult();
    // Only the player's own win is asked for, so a match without a winner plays the losing sound
    // too.
    AudioManager::Instance().PlaySound(myLGMatchEndItem->IsWin() ? SoundId::WIN_GAME : SoundId::LOSE_GAME);
}

void LGMatchEndUI::AddListeners() {
    On(closeBtn, [this] { OnClickCloseBtn(); });
}

void LGMatchEndUI::AfterActive() {
    // Without a winner no row plays the animation.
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
    // Until PrepareEntranceAnimation has run once, the indices are -1 and the rows have never been
    // moved.
    if (mySiblingIndex_ < 0) return;
    myLGMatchEndItem->GetNode()->SetSiblingIndex(mySiblingIndex_);
    enemyLGMatchEndItem->GetNode()->SetSiblingIndex(enemySiblingIndex_);
}

// The winner's rosette is stamped over both rows, so the winner's row is drawn last.
void LGMatchEndUI::PrepareEntranceAnimation() {
    // Read only before the first swap. Later the nodes' current order could be the swapped one and
    // would be taken for the template's.
    if (mySiblingIndex_ < 0) {
        mySiblingIndex_ = myLGMatchEndItem->GetNode()->SiblingIndex();
        enemySiblingIndex_ = enemyLGMatchEndItem->GetNode()->SiblingIndex();
    }
    // The rows only trade their own two places, so other siblings keep theirs. With indices 2 and
    // 3, a win puts the opponent at 2 and the player at 3. Without a winner the opponent's row is
    // drawn last, as after a loss.
    const bool hasWon = myLGMatchEndItem->IsWin();
    (hasWon ? enemyLGMatchEndItem : myLGMatchEndItem)
        ->GetNode()
        ->SetSiblingIndex(std::min(mySiblingIndex_, enemySiblingIndex_));
    (hasWon ? myLGMatchEndItem : enemyLGMatchEndItem)
        ->GetNode()
        ->SetSiblingIndex(std::max(mySiblingIndex_, enemySiblingIndex_));
    myLGMatchEndItem->PrepareEntranceAnimation();
    enemyLGMatchEndItem->PrepareEntranceAnimation();
}

void LGMatchEndUI::LogResult() const {
    const LGMatchEndData& data = *matchEndData_;
    const auto* const level = myLGMatchEndItem->Level();
    // An unknown level is reported as 0. The last argument is true for opponents whose uid is at
    // most MAX_NPC_ID.
    ReportLogManager::LogPvpTourMatch(
        level ? level->Level : 0, 1, myLGMatchEndItem->IsWin(), HoleReport::CountStrokes(data.MyReport().strikes()),
        HoleReport::CountStrokes(data.EnemyReport().strikes()), data.EnemyRole().uid() <= MAX_NPC_ID);
}

void LGMatchEndUI::OnClickCloseBtn() {
    myLGMatchEndItem->StopEntranceAnimation();
    enemyLGMatchEndItem->StopEntranceAnimation();
    UIUtil::PlayClick();
    // A second touch while the screen is closing would start the way back to the lobby twice.
    closeBtn->interactable = false;
    // A preview has no lobby to return to and no gold to pay out, so it ends before the log entry
    // and the transition.
    if (isPreview_) {
        UIController::Instance().HidePanel<LGMatchEndUI>();
        UIController::Instance().ShowPanel<LGDevelopUI>();
        return;
    }
    BuglyLogManager::LogButtonTrig("LGMatchEndUI", "OnClickCloseBtn");

    // Stays null after a loss, which also keeps the last callback below from raising its event.
    const auto* const level = myLGMatchEndItem->IsWin() ? myLGMatchEndItem->Level() : nullptr;
    // If the match ended while the player was elsewhere, the lobby's counter already shows the gold.
    const bool isWinNew = level && UIController::Instance().IsPanelShow<LGFightUI>();
    // Half of the reward is the fee that the player has paid, but the guided match is free.
    const int coins = isWinNew ? level->Cost * (matchEndData_->MatchInfo.isguide() ? 2 : 1) : 0;
    // The first callback hides this panel, and OnDisable drops the match data, so both callbacks
    // work with captured values instead of members. With a Cost of 500, `coins` is 500 after a
    // normal win and 1000 after the guided match. If the player now owns 5000 gold, a normal win
    // sets the lobby's counter to 4500, which leaves the 500 for the flying coins to add.
    LeaveHoleScreen(
        [coins] {
            // Read the target's position first: the lobby's buttons start to move as soon as the hole closes.
            ShrinkTarget shrinkTarget;
            // Without a lobby panel the target keeps its default values.
            if (LGMainUI* const lobby = UIController::Instance().GetPanel<LGMainUI>()) {
                shrinkTarget.fitPanel = lobby->BattleAnimFitPanel();
                if (const RectTransform* const target = lobby->BattleAnimTarget())
                    shrinkTarget.position = Utility::ConvertLocalPosition(target, {}, shrinkTarget.fitPanel.Get());
            }
            UIController::Instance().HidePanel<LGMatchEndUI>();
            GameScreens::CloseShotScreen();
            // The won coins fly into the counter later.
            if (auto* const lobby = UIController::Instance().GetPanel<LGMainUI>(); lobby && coins > 0)
                lobby->lGAllResourceItem->SetMoney(LG::Data().UpdateData().user().gold() - coins);
            return shrinkTarget;
        },
        [coin = Ref<RectTransform>(coinImage.Get()), level, coins] {
            // Raised after a win even when `coins` is 0, but only while the coin image exists.
            if (level && coin) ActionManager::LGMain::NeedPlayCoinAddAmin.Raise(coin->GetNode(), level->Level, coins);
        });
}
