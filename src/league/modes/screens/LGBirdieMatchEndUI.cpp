/*
 * Shows how a try at a birdie stage ended and brings the player back to the lobby. The stage row
 * is first drawn as it was before the try; after a win a sequence turns the played stage to passed
 * and unlocks the next one, and finally the row is redrawn from the result. Leaving requests fresh
 * season data without waiting for it, then hands ReturnFromBirdieStage to the hole transition. The
 * season data is shared with the challenge's start screen, which is refreshed when the reply
 * comes.
 */
#include "league/modes/screens/LGBirdieMatchEndUI.h"

#include <proto/proto_match_birdie.pb.h>

#include <algorithm>

#include "engine/canvas/Layout.h"
#include "engine/canvas/Motion.h"
#include "league/LG.h"
#include "league/lobby/screens/LGMainUI.h"
#include "league/modes/screens/LGBirdieMatchUI.h"
#include "league/screens/HoleTransitions.h"

namespace {
// Fetches the season again. The challenge's start screen may already be open when the reply arrives.
void RefreshSeason() {
    LG::Network().SendMatchBirdieInfo([](proto::RetCode code, const auto& reply) {
        // The stored pointer refers to the info inside the reply and shares ownership of the whole
        // reply, so nothing is copied. After a failed request the old season data stays.
        if (code == proto::RetCode::SUCCESS && reply->has_info())
            LG::Match().matchBirdieInfoData = {reply, reply->mutable_info()};
        UIController& screens = UIController::Instance();
        if (screens.IsPanelShow<LGBirdieMatchUI>()) screens.GetPanel<LGBirdieMatchUI>()->RefreshAfterBattle();
    });
}

// Whether the player may try again. False when the season has ended, which may also have cut off this try.
bool CanTryAgain(const proto::NotifyMatchBirdieEnd& end) {
    const auto& info = LG::Match().matchBirdieInfoData;
    // Without season data the contest counts as live. A different course id means that the data
    // already belongs to another contest than this try.
    const bool isLive = !info || (info->status() == proto::MatchBirdieInfoData::LIVE &&
                                  info->courseid() == end.courseid() && LG::Time().ServerTimeEx() < info->endtime());
    // On a par 4, a missed birdie with 3 strokes or more was played out; one that ended after 2
    // was cut off.
    return isLive && end.stroke() >= end.par() - 1;
}

// The text after a missed birdie. The stage only waits for the player if its contest is still open at the next try.
const char* FailTextKey(const proto::NotifyMatchBirdieEnd& end) {
    // Checked first, because an ended contest makes the waiting time irrelevant.
    if (!CanTryAgain(end)) return "cs_birdie_match_ui_start_challenge_ended_tip";
    const auto& info = LG::Match().matchBirdieInfoData;
    const bool isLastTry = std::ranges::any_of(LG::Data().UpdateListData().rolematchbirdie(), [&](const auto& record) {
        return info && record.nextchallengetime() >= info->endtime();
    });
    return isLastTry ? "cs_birdie_match_ui_start_challenge_cooldown_tip" : "cs_birdie_end_fail";
}

ShrinkTarget ReturnFromBirdieStage() {
    UIController& screens = UIController::Instance();
    // The result window and the shot screen are closed before the lobby is looked up. Without a
    // lobby panel the target stays empty.
    screens.CloseWindow<LGBirdieMatchEndUI>();
    GameScreens::CloseShotScreen();
    const auto* const lobby = screens.GetPanel<LGMainUI>();
    if (!lobby) return {};
    // Lays the lobby out now, so that the target is read from current positions and not from those
    // before the next layout pass.
    Layout::RunNow(lobby->GetNode());
    return {.fitPanel = lobby->BattleAnimFitPanel(), .position = BirdieLobbyCard::buttonPosition};
}

// Scales the panel of state `from` to the size `middleScale`, replaces it by the panel of `to`, and scales that one
// to 1.
void AppendStateChange(const Sequence& sequence, LGBirdieMatchUISatgeItem* item, int stage, StageState from,
                       StageState to, float middleScale, Ease leaveEase, float leaveSeconds, float arriveSeconds) {
    RectTransform *const oldPanel = item->PanelTransform(from), *const newPanel = item->PanelTransform(to);
    sequence.Append(Motion::Scale(oldPanel, middleScale, leaveSeconds).SetEase(leaveEase));
    // Swaps the panels at the moment both have the same size. The old one goes back to scale 1,
    // since a later redraw may show it again.
    sequence.AppendCallback([=] {
        item->SetData(stage, to, false, true);
        oldPanel->SetScale({1, 1, 1});
        newPanel->SetScale({middleScale, middleScale, middleScale});
    });
    sequence.Append(Motion::Scale(newPanel, 1, arriveSeconds).SetEase(Ease::OutBack));
}
}  // namespace

void LGBirdieMatchEndUI::OnPropertiesSet() {
    // The window may still be animating an earlier result, whose callbacks would overwrite the new
    // stage row.
    StopAnimations();
    HoleEndWindow::OnPropertiesSet();
    const bool isPass = Properties().Notify->ispass();
    myScorePanel->SetActive(isPass);
    rewardHLayout->SetActive(isPass);
    // Chosen after a win too, but the panel is hidden then.
    failPanel->i18nKeyStr = FailTextKey(*Properties().Notify);
    failPanel->UpdateText();
    failPanel->GetNode()->SetActive(!isPass);
    RefreshStageInfo(false);
}

void LGBirdieMatchEndUI::AfterActive() {
    HoleEndWindow::AfterActive();
    if (Properties().Notify->ispass()) PlayStageProgressAnimation();
}

void LGBirdieMatchEndUI::RefreshStageInfo(bool showsPlayedAsPassed) {
    const auto& notify = *Properties().Notify;
    // For a win on hole 2 this gives 1 before the animation and 2 after it. A loss gives 1 either
    // way.
    const int passedStages = showsPlayedAsPassed && notify.ispass() ? notify.hole() : notify.hole() - 1;
    BirdieStages::Show(stageItemList, passedStages, BirdieStages::Count(notify.courseid()), 0);
}

void LGBirdieMatchEndUI::PlayStageProgressAnimation() {
    const int hole = Properties().Notify->hole();
    // Holes count from 1 and list items from 0, so this keeps hole - 1 within the list.
    if (hole < 1 || hole > stageItemList.Count()) return;
    stageProgressSequence_ = Tweens::NewSequence(this);
    stageProgressSequence_.AppendInterval(0.35f);
    // After 0.35 seconds of rest, growing takes 0.16 and settling 0.25, so the played stage is
    // done at 0.76 seconds.
    AppendStateChange(stageProgressSequence_, stageItemList[hole - 1], hole, StageState::Current, StageState::Passed,
                      1.18f, Ease::OutQuad, 0.16f, 0.25f);
    // Index `hole` is the stage after the played one. The last stage has none, and items that are
    // not in use are inactive.
    if (hole < stageItemList.Count() && stageItemList[hole]->GetNode()->IsActive()) {
        LGBirdieMatchUISatgeItem* const nextItem = stageItemList[hole];
        stageProgressSequence_.AppendInterval(0.15f);
        stageProgressSequence_.Append(nextItem->PlayLightLineFillAnimation(0.35f));
        stageProgressSequence_.AppendInterval(0.05f);
        AppendStateChange(stageProgressSequence_, nextItem, hole + 1, StageState::Locked, StageState::Current, 0.82f,
                          Ease::InQuad, 0.16f, 0.34f);
    }
    // The final state comes from the result itself, not from whatever the animation left behind.
    stageProgressSequence_.OnComplete([this] { RefreshStageInfo(true); });
}

// Items can run animations of their own, so stopping the sequence alone is not enough.
void LGBirdieMatchEndUI::StopAnimations() {
    stageProgressSequence_.Kill();
    for (const auto& item : stageItemList) item->ClearAnimations();
}

void LGBirdieMatchEndUI::Leave() {
    // Sent before the screens close; the reply handler looks for the start screen itself and
    // doesn't need this window.
    RefreshSeason();
    LeaveHoleScreen(ReturnFromBirdieStage);
}
