/*
 * Shows the achievements and the box that their medals open, with all states read from LG::Achv().
 * A claim goes to the server; on success a medal flies from the pressed button to the box, and
 * only when it lands do the points and the bar count up and the box may light. The list, in
 * contrast, is redrawn as soon as the records change. Opening the box is a second request, after
 * which points, target and light are set at once.
 */
#include "league/clubhouse/screens/LGAchvUI.h"

#include <proto/proto_achv.pb.h>

#include "core/ActionManager.h"
#include "data/conf/ConfigManger.h"
#include "engine/canvas/Motion.h"
#include "league/LG.h"
#include "league/screens/LeagueRewards.h"
#include "league/screens/PlayClickAndLog.h"

namespace {
constexpr float kCountUpSeconds = 1.5f;  // for the points and their bar, when a medal arrives

// Used both to build the list and to refresh it. Finished is tested before claimed, so an award
// that isn't finished is open whatever its claim record says.
void UpdateAward(AchvItemData& award, const ConfPvpAchv& row) {
    const AchvState state = !LG::Achv().IsAchvFinish(row)    ? AchvState::Open
                            : LG::Achv().IsAchvPointGet(row) ? AchvState::Claimed
                                                             : AchvState::Finished;
    FillAward(award, row, LG::Achv().GetAchvSaveValue(row.TriggerId), state);
}

// Points needed for the next box, or for the last one when all are taken.
int TargetPoints() {
    const auto* const nextBox = LG::Achv().NextRewardBox();
    const auto& boxes = ConfTable<ConfPvpAchvPointReward>().GetList();
    return nextBox ? nextBox->NeedPoint : boxes.empty() ? 0 : boxes.back().NeedPoint;
}
// With 75 points and a target of 100 this is 0.75. Points beyond the target keep the bar full, and
// a target of 0, as with an empty table, gives an empty bar instead of a division by zero.
float BoxProgress() {
    const int targetPoints = TargetPoints();
    return targetPoints > 0
               ? std::min(1.0f, static_cast<float>(LG::Achv().NowPoint()) / static_cast<float>(targetPoints))
               : 0;
}
}  // namespace

void LGAchvUI::AddListeners() {
    On(progressPanel, [this] { OnProgressPanelClick(); });
    On(lGAchvOSA->onClaim, [this](AchvItemData& award, RectTransform* button) { OnReceiveBtnClick(award, button); });
    On(ActionManager::UpdateData::RefreshAchvStats, [this] { Refresh(); });
    On(ActionManager::UpdateData::RefreshAchv, [this] { Refresh(); });
    On(ActionManager::Login::OnReconnectSuccess, [this] {  // the reply to a claim may be lost
        Refresh();
        RefreshBox();
    });
}

void LGAchvUI::AfterActive() {
    lGAchvOSA->SetData(LoadAwardsByGroup<ConfPvpAchv, ConfPvpAchvGroup>(&UpdateAward));
    lGAchvOSA->SetNormalizedPosition(1);
}

void LGAchvUI::Refresh() { lGAchvOSA->Refresh(&UpdateAward); }

// ── the box ──

// Shows the points of all claimed medals immediately. Don't call this when the records change: the points of a new
// medal must only appear when it has flown to the box.
void LGAchvUI::RefreshBox() {
    // A count-up that still runs would overwrite the values set below in its next step.
    Tweens::Kill(medalNumText.Get());
    Tweens::Kill(progressFgImage.Get());
    progressFgImage->fill = BoxProgress();
    ShowPoints(LG::Achv().NowPoint());
    boxTitleText->text =
        UIUtil::Local(LG::Achv().NextRewardBox() ? "cs_lg_achv_box_doing_tip" : "cs_lg_achv_box_end_tip");
    RefreshBoxLight();
}

void LGAchvUI::RefreshBoxLight() {
    const bool isReady = LG::Achv().IsAchvBoxRewardCanGet();
    boxLightImage->SetActive(isReady);
    isReady ? boxImageLoopAnim->LockShake() : boxImageLoopAnim->ClearLockShake();
}

// Remembers the number on screen, so that the next count-up can start from it.
void LGAchvUI::ShowPoints(std::int64_t points) {
    shownPoints_ = points;
    medalNumText->text = Utility::SafeFormat("{0}/{1}", points, TargetPoints());
}

// A second medal may land while the first is still being counted. The running count-up is then
// stopped, and a new one goes on from the number shown: at 80 on the way from 75 to 85, it
// continues from 80 to the new total.
void LGAchvUI::OnMedalLanded() {
    Tweens::Kill(medalNumText.Get());
    Tweens::Kill(progressFgImage.Get());
    Motion::Fill(progressFgImage, BoxProgress(), kCountUpSeconds);
    Tweens::To(
        medalNumText.Get(), [this] { return shownPoints_; }, [this](std::int64_t points) { ShowPoints(points); },
        std::int64_t{LG::Achv().NowPoint()}, kCountUpSeconds)
        .OnComplete([this] { RefreshBoxLight(); });
}

void LGAchvUI::OnProgressPanelClick() {
    PlayClickAndLog("LGHonorUI", "OnProgressPanelClick");
    const auto* const box = LG::Achv().NextRewardBox();
    if (!box) return UIUtil::ShowTip(UIUtil::Local("cs_already_claim"));
    if (!LG::Achv().IsAchvBoxRewardCanGet()) return UIUtil::ShowTip(UIUtil::Local("cs_achv_points_lack"));
    // On failure nothing on the screen changes, so the player can press again.
    const auto onReply = [this](proto::RetCode code, const auto& reply) {
        if (code != proto::SUCCESS) return;
        UIUtil::ShowRewards(reply->rewards());
        RefreshBox();
    };
    LG::Network().SendGetAchvPointReward(box->Id, ReplyCallback<proto::GetAchvPointRewardReq>(this, onReply));
}

// ── an achievement ──

void LGAchvUI::OnReceiveBtnClick(const AchvItemData& award, RectTransform* button) {
    // The state is looked up again, because the row on screen can be older than the records.
    const auto* const row = ConfTable<ConfPvpAchv>().GetByID(award.id);
    if (!row || !LG::Achv().IsAchvFinish(*row)) return UIUtil::ShowTip(UIUtil::Local("cs_achv_not_finish"));
    if (LG::Achv().IsAchvPointGet(*row)) return UIUtil::ShowTip(UIUtil::Local("cs_claim_fail"));
    // Hidden before the request is sent, so that the same award can't be claimed twice while the
    // reply is on its way. Every reply, also a failed one, ends in Refresh, which redraws the
    // award from the records.
    button->GetNode()->SetActive(false);
    // The button may be gone when the reply arrives. The reference is then empty and no medal
    // flies.
    const auto onReply = [this, from = Ref<RectTransform>(button)](proto::RetCode code, const auto&) {
        if (code == proto::SUCCESS && from) medalFly->Fly(from.Get(), [this] { OnMedalLanded(); });
        Refresh();
    };
    LG::Network().SendGetAchvReward(row->Id, ReplyCallback<proto::GetAchvRewardReq>(this, onReply));
}
