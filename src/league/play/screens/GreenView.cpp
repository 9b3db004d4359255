/*
 * Leads the view of the green through a putt. Enter shows it and aims at zero, Aim redraws the
 * preview and remembers how the putt would end, and Roll plays the putt that was aimed last. Roll
 * takes no stroke of its own, so the last Aim must match the stroke that is played. Leave fades
 * the view out and then clears it.
 */
#include "league/play/screens/GreenView.h"

#include "core/AudioManager.h"
#include "data/conf/ConfPvpEnums.h"
#include "engine/canvas/Motion.h"
#include "league/LG.h"
#include "league/ball/ShotTimes.h"
#include "league/play/Commentary.h"
#include "league/play/screens/LGFightUI.h"

void GreenView::Enter() {
    screen->shotTalk->MakeRoomForGreen(true);
    greenBallScrollSeq_.Kill();
    // Stops a fade that Leave may have started less than 0.2 s ago. Its end would call Clear and
    // hide the view in the new turn.
    Tweens::Kill(greenDarkBgImage.Get());
    greenDarkBgImage->GetNode()->SetActive(true);
    Motion::Alpha(greenDarkBgImage.Get(), 1, 0.2f);
    puttPreview->shakenOnWarning = screen->shotControls->bigBallImage->Rect();
    puttPreview->Show(*fight->mapInfo, fight->CurrentLie(), GetClubStar(ConfPvpClubEnum::PUTTER));
    puttPreview->PlayShowSlopePanelAnim();
    // Also replaces the two results kept from the previous putt.
    Aim(0, 0);
}

void GreenView::Leave() {
    screen->shotTalk->MakeRoomForGreen(false);
    puttPreview->ClearTooFastAnim();
    Tweens::Kill(greenDarkBgImage.Get());
    Motion::Alpha(greenDarkBgImage.Get(), 0, 0.2f).OnComplete([this] { Clear(); });
}

void GreenView::Aim(float pull, float angle) {
    const StrokeResult& end = puttPreview->DrawRenderLine(pull, angle);
    isSpeedTooFast_ = end.isPuttTooFast;
    isInHole_ = end.lie.ground == ConfPvpGroundTypeEnum::HOLE;
}

void GreenView::Roll(std::function<void()> onRolled) {
    puttPreview->PlayHideSlopePanelAnim();
    greenBallScrollSeq_.Kill();
    greenBallScrollSeq_ = Tweens::NewSequence(this);
    greenBallScrollSeq_.Append(puttPreview->DOOffset(static_cast<float>(ShotTimes::kRollSeconds)));
    if (isInHole_) {
        // Counted now: the server's reply may add this stroke to the report while the ball rolls.
        const proto::ReportData* const report = LG::Match().MyReportData();
        // The 1 is the putt now rolling: two strokes in the report make 3, which on a par 3 is 0
        // over par.
        const int strokes = (report ? HoleReport::CountStrokes(report->strikes()) : 0) + 1;
        greenBallScrollSeq_.AppendCallback([this, overPar = strokes - fight->hole.par] { ShowScore(overPar); })
            .AppendInterval(static_cast<float>(ShotTimes::kBallFadeSeconds + ShotTimes::kScoreShownSeconds));
    } else {
        AudioManager::Instance().PlaySoundMixing(SoundId::LG_BOOS);
    }
    // Runs after the roll and, for a holed putt, after the score's display time. Killing the
    // sequence, as Enter and Clear do, drops this call.
    greenBallScrollSeq_.AppendCallback(std::move(onRolled));
}

void GreenView::ShowScore(int overPar) {
    constexpr float kUnitsBelowHole = 185;  // so that players see the ball drop
    puttPreview->DropBallIntoHole();
    scoreAnim->GetNode()->SetActive(true);
    RectTransform::Of(scoreAnim->GetNode())
        ->SetWorldPosition(puttPreview->holePanel->WorldPosition() - Vec3{0, kUnitsBelowHole});
    scoreAnim->Play(std::string("Score/") + GetScoreAnimation(overPar));
    AudioManager::Instance().PlaySoundMixing(SoundId::LG_ENTER_HOLE);
}

void GreenView::Clear() {
    screen->shotTalk->MakeRoomForGreen(false);
    // Stopped before the score is hidden, since a pending ShowScore would bring it back.
    greenBallScrollSeq_.Kill();
    puttPreview->Clear();
    scoreAnim->GetNode()->SetActive(false);
    greenDarkBgImage->alpha = 0;
    greenDarkBgImage->GetNode()->SetActive(false);
    isSpeedTooFast_ = isInHole_ = false;
}
