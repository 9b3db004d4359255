/*
 * Keeps the card in step with the season's phase. The season info lives in the match manager;
 * RefreshBirdieMatchInfo replaces it from the server, and RefreshBirdieMatchButton derives the
 * card from it every second and after each change. When the end time of a phase passes, the button
 * refresh itself asks for new info. A press opens the challenge if the season is live, or resumes
 * an unfinished stage, after storing the button's position.
 */
#include "league/lobby/screens/BirdieLobbyCard.h"

#include <proto/proto_match_birdie.pb.h>

#include "core/ActionManager.h"
#include "league/LG.h"
#include "league/lobby/screens/LGMainUI.h"
#include "league/screens/PlayClickAndLog.h"
#include "league/screens/UnfinishedHole.h"
#include "ui/common/LayoutExtensions.h"

class LGBirdieMatchUI;
using BirdieInfo = proto::MatchBirdieInfoData;

void BirdieLobbyCard::OnEnable() {
    // OnDisable clears these listeners, so enabling the card again does not register them twice.
    listeners_.Add(birdieMatchButton->onClick, this, &BirdieLobbyCard::OnClick);
    listeners_.Add(birdieMatchGoOnButton->onClick, this, &BirdieLobbyCard::ResumeBirdieStage);
    listeners_.Add(ActionManager::Update::OnSecondUpdate, this, &BirdieLobbyCard::RefreshBirdieMatchButton);
    listeners_.Add(ActionManager::LGMatch::OnNotifyMatchBirdieInfo,
                   [this](const proto::NotifyMatchBirdieInfo&) { OnSeasonChanged(); });
    // If the connection broke, the last request will never be answered, so a new one must be allowed.
    isRequestingBirdieMatchInfo_ = false;
    listeners_.Add(ActionManager::Login::OnReconnectSuccess, [this] {
        isRequestingBirdieMatchInfo_ = false;
        RefreshBirdieMatchInfo();
    });
}

void BirdieLobbyCard::RefreshBirdieMatchInfo() {
    // Only one request runs at a time. The flag must be set before the button is refreshed,
    // because that refresh can call this method again when a phase has ended; the inner call then
    // returns here.
    if (std::exchange(isRequestingBirdieMatchInfo_, true)) return;
    RefreshBirdieMatchButton();
    const auto onReply = [this](proto::RetCode code, const auto& reply) {
        isRequestingBirdieMatchInfo_ = false;
        // Cleared first, so after a failed request or a reply without info the card shows the
        // season as not open.
        LG::Match().matchBirdieInfoData = nullptr;
        // The info is part of the reply, so it is stored together with the reply that owns it.
        if (code == proto::RetCode::SUCCESS && reply->has_info())
            LG::Match().matchBirdieInfoData = {reply, reply->mutable_info()};
        OnSeasonChanged();
    };
    LG::Network().SendMatchBirdieInfo({this, onReply});
}

void BirdieLobbyCard::OnSeasonChanged() {
    RefreshBirdieMatchButton();
    if (seasonChanged) seasonChanged();
}

void BirdieLobbyCard::RefreshBirdieMatchButton() {
    const auto& info = LG::Match().matchBirdieInfoData;
    // Missing info counts as not open.
    const bool isOpen = info && info->status() != BirdieInfo::UNKNOWN;
    const bool isLive = isOpen && info->status() == BirdieInfo::LIVE;
    birdieMatchNotOpenPanel->SetActive(!isOpen);
    birdieMatchWaitOpenPanel->SetActive(isOpen && !isLive);
    const UnfinishedGame& unfinishedStage = LG::Match().UnfinishedBirdieStage();
    // A live season shows either this panel or, if a stage is unfinished, the remaining time with
    // the button to go on.
    birdieMatchFightingPanel->SetActive(isLive && !unfinishedStage);
    birdieMatchLeftText->GetNode()->SetActive(isLive && unfinishedStage);
    birdieMatchGoOnButton->GetNode()->SetActive(isLive && unfinishedStage);
    birdieMatchLeftText->text = UnfinishedHoleText("cs_lg_waiting", unfinishedStage.deadline);
    // Also covers missing info, which is dereferenced below.
    if (!isOpen) return;
    const std::int64_t endTime = info->endtime(),
                       remainingMilliseconds = std::max<std::int64_t>(endTime - LG::Time().ServerTimeEx(), 0);
    birdieMatchWaitOpenText->text = Utility::FormatLeftTimeByMilliseconds(remainingMilliseconds);
    if (remainingMilliseconds > 0) {
        requestedBirdieMatchEndTime_ = kNoEndTime;
    } else if (std::exchange(requestedBirdieMatchEndTime_, endTime) != endTime) {
        RefreshBirdieMatchInfo();
    }
}

void BirdieLobbyCard::OnClick() {
    PlayClickAndLog("LGMainUI", "BirdieMatch");
    const auto& info = LG::Match().matchBirdieInfoData;
    // Missing info is treated as UNKNOWN and ends in the tip that the season is not open.
    const int status = info ? info->status() : BirdieInfo::UNKNOWN;
    if (status == BirdieInfo::PREVIEW || status == BirdieInfo::SETTLE)
        return UIUtil::ShowTip(UIUtil::Local("cs_match_preview"));
    if (status != BirdieInfo::LIVE) return UIUtil::ShowTip(UIUtil::Local("cs_lg_not_open_tip"));
    RememberButtonPosition();
    UIController::Instance().ShowPanel<LGBirdieMatchUI>();
}

void BirdieLobbyCard::RememberButtonPosition() const {
    const auto* const lobby = GetNode()->GetInParent<LGMainUI>();
    // Outside the lobby, the position stored before is kept.
    if (!lobby) return;
    const RectTransform* const button = RectTransform::Of(birdieMatchButton->GetNode());
    const Box box = button->LocalBox();
    buttonPosition = Utility::ConvertLocalPosition(button, {box.x + box.width / 2, box.y + box.height / 2, 0},
                                                   lobby->BattleAnimFitPanel());
}

void BirdieLobbyCard::ResumeBirdieStage() {
    PlayClickAndLog("LGMainUI", "GoOnWithBirdie");
    // Stored before the request is sent, so the position is in place when the reply arrives.
    RememberButtonPosition();
    const UnfinishedGame& unfinishedStage = LG::Match().UnfinishedBirdieStage();
    LG::Network().SendMatchBirdieStart(unfinishedStage.hole, unfinishedStage.ballId,
                                       MakeReturnToHoleCallback<proto::MatchBirdieStartReq>(
                                           this, birdieMatchGoOnButton, &LGMatchManager::UnfinishedBirdieStage));
}
