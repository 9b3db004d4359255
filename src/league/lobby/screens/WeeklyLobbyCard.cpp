/*
 * Chooses what the weekly card shows and what a click on it does. Refresh runs every second while
 * the card is enabled: it hides the changing parts, then shows those that fit the weekly data. An
 * unclaimed reward takes precedence over the status, both there and in OnClick. Play returns to an
 * unfinished round, and a successful claim calls Refresh at once instead of waiting for the next
 * second.
 */
#include "league/lobby/screens/WeeklyLobbyCard.h"

#include <proto/proto_match_weekly.pb.h>

#include "core/ActionManager.h"
#include "core/TimeUtils.h"
#include "league/LG.h"
#include "league/WeeklySeason.h"
#include "league/screens/LeagueRewards.h"
#include "league/screens/PlayClickAndLog.h"
#include "league/screens/UnfinishedHole.h"
#include "league/screens/WeeklyLeaderboard.h"

class LGWeeklyMatchUI;
using WeeklyInfo = proto::MatchWeeklyInfoData;

void WeeklyLobbyCard::OnEnable() {
    // The three buttons share a handler, since the action depends on the weekly data and not on
    // the button pressed.
    for (Button* const button : {weeklyMatchButton.Get(), weeklyMatchLogoButton.Get(), weeklyMatchRewardButton.Get()})
        listeners_.Add(button->onClick, this, &WeeklyLobbyCard::OnClick);
    listeners_.Add(weeklyMatchPlayButton->onClick, this, &WeeklyLobbyCard::OnClickPlay);
    listeners_.Add(ActionManager::Update::OnSecondUpdate, this, &WeeklyLobbyCard::Refresh);
}

void WeeklyLobbyCard::Refresh() {
    // Everything is hidden first, so each branch below only has to show its own parts and nothing
    // of the previous state remains.
    for (const auto* part :
         {&weeklyMatchUpTitleImage, &weeklyMatchMidTitleImage, &weeklyMatchTimeBgImage, &weeklyMatchRankPanel,
          &weeklyMatchOpenSoonPanel, &weeklyMatchNotOpenPanel, &weeklyMatchClaimPanel, &weeklyMatchEndPanel})
        (*part)->SetActive(false);
    const auto setVisible = [](Button* button, bool isShown) { button->GetNode()->SetActive(isShown); };
    setVisible(weeklyMatchLogoButton, false);
    weeklyMatchLeftText->GetNode()->SetActive(false);

    const auto& info = LG::Match().matchWeeklyInfoData;
    // For states without a countdown: one panel under the middle title, and no play button.
    const auto showOnlyPanel = [&](const Field<Node>& panel, bool isLogoShown) {
        setVisible(weeklyMatchPlayButton, false);
        setVisible(weeklyMatchLogoButton, isLogoShown);
        weeklyMatchMidTitleImage->SetActive(true);
        panel->SetActive(true);
    };
    if (!info) return showOnlyPanel(weeklyMatchNotOpenPanel, true);
    const bool hasReward = WeeklySeason::FindUnclaimedSeason();
    const int status = info->status();
    // An unclaimed reward keeps the card going even when the status lies outside the range from
    // PREVIEW to SETTLE.
    if (!hasReward && (status < WeeklyInfo::PREVIEW || status > WeeklyInfo::SETTLE)) return;
    setVisible(weeklyMatchRewardButton, hasReward);
    // Comes before the status checks, so the claim panel is shown even while a new round is live.
    if (hasReward) return showOnlyPanel(weeklyMatchClaimPanel, false);
    if (status == WeeklyInfo::SETTLE) return showOnlyPanel(weeklyMatchEndPanel, true);

    // From here on, a status other than LIVE is presented as opening soon.
    const bool isLive = status == WeeklyInfo::LIVE;
    setVisible(weeklyMatchLogoButton, true);
    setVisible(weeklyMatchPlayButton, isLive);
    weeklyMatchPlayButtonRedDot->SetActive(WeeklySeason::CanPlayRound());
    weeklyMatchUpTitleImage->SetActive(true);
    weeklyMatchTimeBgImage->SetActive(true);
    weeklyMatchTimeLeftOpenTitle->SetActive(!isLive);
    weeklyMatchTimeLeftCloseTitle->SetActive(isLive);
    const UnfinishedGame& unfinishedRound = LG::Match().UnfinishedWeeklyRound();
    // While live, the rank and the text for an unfinished round exclude each other.
    weeklyMatchRankPanel->SetActive(isLive && !unfinishedRound);
    weeklyMatchOpenSoonPanel->SetActive(!isLive);
    weeklyMatchLeftText->GetNode()->SetActive(isLive && unfinishedRound);
    weeklyMatchLeftText->text = UnfinishedHoleText("cs_lg_waiting", unfinishedRound.deadline);
    // Ranks begin at 1; a lower value means no rank and is shown as a dash.
    weeklyMatchMyRankText->text = info->myrank() < 1 ? std::string("-") : std::to_string(info->myrank());
    // Held at 0 once the end has passed, so the countdown cannot turn negative. 90,500 ms left are
    // shown as 90 seconds.
    const std::int64_t remainingMilliseconds =
        std::max<std::int64_t>(info->endtime() - TimeUtils::UTCTimeStampByStartup(), 0);
    weeklyMatchTimeLeftText->text = TimeUtils::GetTimeString(remainingMilliseconds / 1000);
}

void WeeklyLobbyCard::OnClick() {
    PlayClickAndLog("LGMainUI", "WeeklyMatch");
    const auto& info = LG::Match().matchWeeklyInfoData;
    if (!info) return UIUtil::ShowTip(UIUtil::Local("cs_coming_soon"));
    // The reward goes first, so the round's panel opens only on a click after the claim.
    if (const auto* const unclaimed = WeeklySeason::FindUnclaimedSeason()) return ClaimReward(unclaimed->season());
    if (info->status() == WeeklyInfo::PREVIEW) UIUtil::ShowTip(UIUtil::Local("cs_match_preview"));
    if (info->status() == WeeklyInfo::LIVE) UIController::Instance().ShowPanel<LGWeeklyMatchUI>();
    if (info->status() == WeeklyInfo::SETTLE) OpenWeeklyLeaderboard();
}

// Returns directly to an unfinished round. Without one, this does the same as OnClick.
void WeeklyLobbyCard::OnClickPlay() {
    // Checked before logging, because OnClick writes its own log entry.
    if (!LG::Match().UnfinishedWeeklyRound()) return OnClick();
    PlayClickAndLog("LGMainUI", "GoOnWithRound");
    LG::Network().SendMatchWeeklyStart(MakeReturnToHoleCallback<proto::MatchWeeklyStartReq>(
        this, weeklyMatchPlayButton, &LGMatchManager::UnfinishedWeeklyRound));
}

// A second press sends a second request, but the server grants the reward only once.
void WeeklyLobbyCard::ClaimReward(int season) {
    // The card may be destroyed before the reply arrives. The reward is shown regardless; only the
    // redraw needs the card, hence the test of self.
    LG::Network().SendMatchWeeklyLevelReward(season, [self = Ref(this)](proto::RetCode code, const auto& reply) {
        if (code != proto::RetCode::SUCCESS) return;
        UIUtil::ShowRewards(reply->rewards());
        if (self) self->Refresh();
    });
}
