/*
 * Follows one putt from the first look at the green to the ball's drop. Show builds the simulation
 * on which the drawing, the roll and the swing to send depend, so it has to come first, and again
 * after Clear. Each step of a drag is aimed through that simulation, and its result sets the line,
 * the warning and the light of the hole. The roll then uses the path of the last aim.
 */
#include "league/play/screens/PuttPreview.h"

#include "core/AudioManager.h"
#include "core/Utility.h"
#include "data/conf/ConfPvpEnums.h"
#include "engine/base/Clock.h"
#include "engine/canvas/Motion.h"

namespace {
// The warning rises from 70 units below its place. The slope panel slides in from 200 units to the
// right and leaves to the left.
constexpr float kHiddenTipY = -70, kHiddenSlopeX = 200;
}  // namespace

void PuttPreview::Show(const MapInfo& map, const Lie& lie, int star) {
    putt_.emplace(map, lie, star, settings);
    const GreenSlope slope = GetGreenSlope(map, lie);
    ground->Show(map, *putt_);
    slopeArrows->Show(*ground, slope);
    holePanel->SetLocalPosition({0, putt_->HoleY(), 0});
    holeScalePanel->SetScale({putt_->HoleScale(), putt_->HoleScale(), 1});
    slopeStrengthNumText->text = Utility::SafeFormat("{0:P0}", slope.rate);
    slopeDirectionImage->SetRotation(static_cast<float>(slope.angle));
    // Set to lit first, because SetHoleLight returns early if nothing changes. This way the unlit
    // clip really starts.
    isHoleLit_ = true;
    SetHoleLight(false);
    ClearTooFastAnim();
    HideLine();
    splineBallMoveRenderer->GetNode()->SetActive(false);
}

// Both renderers get the same knots. A pull of 0 hides them, but the putt is still aimed, so the
// warning and the light also fall back to what this pull gives.
const StrokeResult& PuttPreview::DrawRenderLine(double pull, double angle) {
    const StrokeResult& end = putt_->Aim(pull, angle);
    const std::vector<Vec2> line = putt_->PreviewLine();
    for (CurveLine* renderer : {splineRenderer1.Get(), splineRenderer2.Get()}) {
        renderer->GetNode()->SetActive(pull > 0);
        renderer->SetKnots(line);
    }
    RefreshTooFast(end.isPuttTooFast);
    SetHoleLight(end.lie.ground == ConfPvpGroundTypeEnum::HOLE);
    return end;
}

void PuttPreview::HideLine() {
    splineRenderer1->GetNode()->SetActive(false);
    splineRenderer2->GetNode()->SetActive(false);
}

void PuttPreview::OnFrame() {
    // The dots move only while the line is visible. With a pace of 1, a frame of 0.02 s moves them
    // by 0.02 of their sprite's length.
    if (splineRenderer2->IsActiveAndEnabled())
        splineRenderer2->offset = splineRenderer2->offset + pace * Clock::DeltaTime();
}

void PuttPreview::SetHoleLight(bool isLight) {
    // Drags call this at each step; without the comparison the looping clip would start afresh
    // each time.
    if (std::exchange(isHoleLit_, isLight) == isLight) return;
    holeAnim->Play(isLight ? "HoleFlag/qigan_ef" : "HoleFlag/qigan_std", true);
}

// ── the warning ──

void PuttPreview::RefreshTooFast(bool isSpeedTooFast) {
    if (isWarningShown_ == isSpeedTooFast) return;
    // Passing the present alpha lets a fade that is cut off at 0.4 go on from 0.4. The call also
    // resets `isWarningShown_`, so the new value must be set after it.
    ClearTooFastAnim(speedTooFastText->alpha);
    RectTransform* const warningRect = RectTransform::Of(speedTooFastText->GetNode());
    isWarningShown_ = isSpeedTooFast;
    if (!isSpeedTooFast) {
        Motion::LocalY(warningRect, kHiddenTipY, 0.3f);
        Motion::Alpha(speedTooFastText.Get(), 0, 0.3f);
        return;
    }
    splineRenderer1->color = hot;
    warningRect->SetLocalPosition({0, kHiddenTipY, 0});
    Motion::LocalY(warningRect, 0, 0.7f).SetEase(Ease::OutBack);
    Motion::Alpha(speedTooFastText.Get(), 1, 0.5f);
    if (shakenOnWarning) shake_ = Motion::ShakePosition(shakenOnWarning.Get(), 0.1f, 15).SetLoops(kEndless);
    if (!warning->empty()) AudioManager::Instance().PlaySound(warning);
}

void PuttPreview::ClearTooFastAnim(float textAlpha) {
    Tweens::Kill(RectTransform::Of(speedTooFastText->GetNode()));
    Tweens::Kill(speedTooFastText.Get());
    speedTooFastText->alpha = textAlpha;
    splineRenderer1->color = calm;
    shake_.Kill();
    // A shake can be stopped away from the centre, so the node is put back.
    if (shakenOnWarning) shakenOnWarning->SetLocalPosition({});
    // Needs the old flag, which is therefore reset last.
    if (isWarningShown_ && !warning->empty()) AudioManager::Instance().StopSound(warning);
    isWarningShown_ = false;
}

// ── the slope ──

void PuttPreview::PlayShowSlopePanelAnim() {
    Tweens::Kill(slopePanel.Get());
    Tweens::Kill(slopeMovePanel.Get());
    slopePanel->alpha = 0;
    slopeMovePanel->SetLocalPosition({kHiddenSlopeX, 0, 0});
    Motion::Alpha(slopePanel.Get(), 1, 0.2f);
    Motion::LocalX(slopeMovePanel, 0, 0.2f);
}

void PuttPreview::PlayHideSlopePanelAnim() {
    Motion::Alpha(slopePanel.Get(), 0, 0.2f);
    Motion::LocalX(slopeMovePanel, -kHiddenSlopeX, 0.2f);
}

// ── the roll ──

Tween PuttPreview::DOOffset(float seconds) {
    HideLine();
    CurveLine* const line = splineBallMoveRenderer;
    line->GetNode()->SetActive(true);
    line->startImage->GetNode()->SetActive(true);
    Group::Of(line->GetNode())->alpha = 1;
    line->SetKnots(putt_->BallPath());
    const auto showRoll = [line](float fraction) {
        line->startOffset = fraction;
        // Draws the path only as far as the ball has come. Meanwhile the ball shrinks from 0.7 to
        // 0.3, with 0.5 at half the path.
        line->clip = Vec2{0, fraction};
        const float scale = 0.7f - 0.4f * fraction;
        line->startImage->SetScale({scale, scale, 1});
    };
    // Shows the start at once, so that the end of an earlier roll is not seen before the first
    // step. The tween belongs to `line`, which is how Clear can stop it.
    showRoll(0);
    return Tweens::Make(line, seconds, [] {}, showRoll).SetEase(Ease::OutQuad);
}

// The ball vanishes at once while its path fades. DOOffset sets the alpha back to 1 for the next
// roll.
void PuttPreview::DropBallIntoHole() {
    splineBallMoveRenderer->startImage->GetNode()->SetActive(false);
    Motion::Alpha(Group::Of(splineBallMoveRenderer->GetNode()), 0, 0.2f);
    holeAnim->Play("HoleFlag/qigan_jinqiu");
    holeAnim->Queue("HoleFlag/qigan_std", true);
}

void PuttPreview::Clear() {
    Tweens::Kill(splineBallMoveRenderer.Get());
    splineBallMoveRenderer->GetNode()->SetActive(false);
    ClearTooFastAnim();
    HideLine();
    putt_.reset();
}
