/*
 * Shows the result of a weekly round and takes the player back to the lobby. OnPropertiesSet fills
 * the texts from the notification. The close button hands ReturnFromWeeklyRound to
 * LeaveHoleScreen, which gets from it the place in the lobby for the closing animation.
 */
#include "league/modes/screens/LGWeeklyMatchEndUI.h"

#include <proto/proto_match_weekly.pb.h>

#include <algorithm>
#include <numeric>

#include "core/AudioManager.h"
#include "league/LG.h"
#include "league/WeeklySeason.h"
#include "league/lobby/screens/LGMainUI.h"
#include "league/screens/HoleTransitions.h"
#include "league/screens/PlayClickAndLog.h"
#include "league/screens/WeeklyLeaderboard.h"

namespace {
ShrinkTarget ReturnFromWeeklyRound() {
    UIController::Instance().HidePanel<LGWeeklyMatchEndUI>();
    GameScreens::CloseShotScreen();
    WeeklySeason::Refresh([] {  // the player's rank may have changed
        // The lobby is looked up again here, because this callback may run after the lobby has
        // closed.
        if (auto* const lobby = UIController::Instance().GetPanel<LGMainUI>()) lobby->RefreshWeeklyMatchAfterBattle();
    });
    const auto* const lobby = UIController::Instance().GetPanel<LGMainUI>();
    // Without a lobby there is nothing to shrink to, so both members stay empty.
    if (!lobby) return {};
    return {.fitPanel = lobby->BattleAnimFitPanel(), .target = lobby->WeeklyBattleAnimTarget()};
}
}  // namespace

void LGWeeklyMatchEndUI::OnPropertiesSet() {
    // The close button disables itself when pressed, so it has to be enabled for the next showing.
    closeButton->interactable = true;
    AudioManager::Instance().PlaySound(SoundId::WIN_GAME);
    const auto& notify = *Properties().Notify;
    scorecard->SetData(notify);
    // A hole with 0 strokes was not played. Strokes of 4, 3 and 0 count as cut off, and the total
    // below is still 7.
    const bool isCutOff = std::ranges::count(notify.strokes(), 0) > 0;  // true when the week has ended before the round
    titleText->i18nKeyStr = isCutOff ? "cs_weekly_over" : "cs_weekly_end_title";
    titleText->UpdateText();
    strokesText->text = std::to_string(std::accumulate(notify.strokes().begin(), notify.strokes().end(), 0));
    scoreText->text = std::to_string(notify.score());
    // Ranks start at 1, so anything lower means that the player has no rank.
    rankText->text = notify.rank() < 1 ? UIUtil::Local("cs_not_ranked") : std::to_string(notify.rank());
    // Shown only for a gain. An unchanged or worse rank hides the panel.
    rankUpPanel->SetActive(notify.rankchange() > 0);
    rankUpText->text = std::to_string(notify.rankchange());
}

void LGWeeklyMatchEndUI::AddListeners() {
    On(closeButton, [this] {
        PlayClickAndLog("LGWeeklyMatchEndUI", "OnClickCloseBtn");
        // Prevents a second press from leaving the hole twice.
        closeButton->interactable = false;
        LeaveHoleScreen(ReturnFromWeeklyRound);
    });
    On(rankButton, [] {
        if (!LG::Match().matchWeeklyInfoData) return;
        PlayClickAndLog("LGWeeklyMatchEndUI", "OnClickRankBtn");
        OpenWeeklyLeaderboard();
    });
}
