/*
 * Drives the weekly scorecards between holes and at the end of the round. The first counts down
 * once a second but doesn't close itself. The second shows totals and rank, and its close button
 * hides the fight, asks the server for the new places and hands LeaveHole the lobby's animation
 * targets. The answer arrives later, so the lobby is looked up again then.
 */
#include "league/modes/screens/WeeklyScores.h"

#include <numeric>

#include "core/ActionManager.h"
#include "core/AudioManager.h"
#include "league/LG.h"
#include "league/lobby/screens/LGMainUI.h"
#include "league/screens/HoleWays.h"
#include "league/screens/Press.h"
#include "league/screens/WeeklyBoard.h"

class LGFightUI;

namespace {
constexpr int kShowDuration = 3;  // seconds

// The season's places have changed; without an answer the lobby keeps what it knew.
void RefreshSeason() {
    LG::Network().SendMatchWeeklyInfo([](proto::RetCode code, const auto& reply) {
        // The stored pointer refers to the info inside the reply and shares ownership of the whole
        // reply, which keeps it alive.
        if (code == proto::RetCode::SUCCESS && reply->has_info())
            LG::Match().matchWeeklyInfoData = {reply, reply->mutable_info()};
        if (auto* const lobby = UIController::Instance().GetPanel<LGMainUI>()) lobby->RefreshWeeklyMatchAfterBattle();
    });
}

// Returns an empty WayBack when the lobby isn't there; the panels are hidden and the season is
// requested all the same.
WayBack ToLobby() {
    UIController& screens = UIController::Instance();
    screens.HidePanel<LGWeeklyMatchEndUI>();
    screens.HidePanel<LGFightUI>();
    RefreshSeason();
    const auto* const lobby = screens.GetPanel<LGMainUI>();
    if (!lobby) return {};
    return {.fitPanel = lobby->BattleAnimFitPanel(), .target = lobby->WeeklyBattleAnimTarget()};
}
}  // namespace

// ── between two holes ──

void LGWeeklyMatchMidUI::OnPropertiesSet() {
    scorecard->SetData(*Properties().Notify);
    // RefreshLeftTime shows the number and then lowers it, so the calls show 3, 2, 1 and then stay
    // at 1.
    leftTime_ = kShowDuration;
    RefreshLeftTime();
}

void LGWeeklyMatchMidUI::AddListeners() {
    On(ActionManager::Update::OnSecondUpdate, [this] { RefreshLeftTime(); });
}

// It may stay a little longer than it says: then it says 1.
void LGWeeklyMatchMidUI::RefreshLeftTime() {
    leftTimeText->text = Utility::SafeFormat(UIUtil::Local("cs_weekly_match_mid_left_time"), leftTime_);
    leftTime_ = std::max(leftTime_ - 1, 1);
}

// ── the end ──

void LGWeeklyMatchEndUI::OnPropertiesSet() {
    // The last close has disabled the button, so it is enabled for each new result.
    closeButton->interactable = true;
    AudioManager::Instance().PlaySound(SoundId::WIN_GAME);
    const auto& notify = *Properties().Notify;
    scorecard->SetData(notify);
    strokesText->text = std::to_string(std::accumulate(notify.strokes().begin(), notify.strokes().end(), 0));
    scoreText->text = std::to_string(notify.score());
    rankText->text = notify.rank() < 1 ? UIUtil::Local("cs_not_ranked") : std::to_string(notify.rank());
    rankUpPanel->SetActive(notify.rankchange() > 0);
    rankUpText->text = std::to_string(notify.rankchange());
}

void LGWeeklyMatchEndUI::AddListeners() {
    On(closeButton, [this] {
        Press("LGWeeklyMatchEndUI", "OnClickCloseBtn");
        // A second press must not leave the hole again.
        closeButton->interactable = false;
        LeaveHole(ToLobby);
    });
    On(rankButton, [] {
        // Without season info the button does nothing.
        if (!LG::Match().matchWeeklyInfoData) return;
        Press("LGWeeklyMatchEndUI", "OnClickRankBtn");
        OpenWeeklyBoard();
    });
}
