#include "league/play/screens/PuttPreview.h"

#include "core/AudioManager.h"
#include "core/Utility.h"
#include "engine/base/Clock.h"
#include "engine/canvas/Motion.h"

namespace {
constexpr float kHiddenTipY = -70, kHiddenSlopeX = 200;
}  // namespace

void PuttPreview::Show(const GolfBallistics::MapInfo& map, const Lie& lie, int star) {
    aim_.emplace(map, lie, star, settings);
    const GreenSlope slope = GetGreenSlope(map, lie);
    ground->Show(map, *aim_);
    slopeArrows->Show(ground->Green(), slope);
    holePanel->SetLocalPosition({0, aim_->HoleY(), 0});
    holeScalePanel->SetScale({aim_->HoleScale(), aim_->HoleScale(), 1});
    slopeStrengthNumText->text = Utility::SafeFormat("{0:P0}", slope.rate);
    slopeDirectionImage->SetRotation(static_cast<float>(slope.angle));
    isNowHoleLight_ = true;
    SetHoleLight(false);
    ClearTooFastAnim();
    HideLine();
    splineBallMoveRenderer->GetNode()->SetActive(false);
}

const StrokeEnd& PuttPreview::DrawRenderLine(double pull, double angle) {
    const StrokeEnd& end = aim_->Aim(pull, angle);
    const std::vector<Vec2> line = aim_->Line();
    for (CurveLine* renderer : {splineRenderer1.Get(), splineRenderer2.Get()}) {
        renderer->GetNode()->SetActive(pull > 0);
        renderer->SetKnots(line);
    }
    RefreshTooFast(end.tooFast);
    SetHoleLight(end.lie.ground == ConfPvpGroundTypeEnum::HOLE);
    return end;
}

void PuttPreview::HideLine() {
    splineRenderer1->GetNode()->SetActive(false);
    splineRenderer2->GetNode()->SetActive(false);
}

void PuttPreview::OnFrame() {
    if (splineRenderer2->ActiveAndEnabled()) splineRenderer2->offset = splineRenderer2->offset + pace * Clock::Delta();
}

void PuttPreview::SetHoleLight(bool isLight) {
    if (std::exchange(isNowHoleLight_, isLight) == isLight) return;
    holeAnim->Play(isLight ? "HoleFlag/qigan_ef" : "HoleFlag/qigan_std", true);
}

// ── the warning ──

void PuttPreview::RefreshTooFast(bool isSpeedTooFast) {
    if (isNowTooFast_ == isSpeedTooFast) return;
    ClearTooFastAnim(speedTooFastText->alpha);
    RectTransform* const place = RectTransform::Of(speedTooFastText->GetNode());
    isNowTooFast_ = isSpeedTooFast;
    if (!isSpeedTooFast) {
        Motion::LocalY(place, kHiddenTipY, 0.3f);
        Motion::Alpha(speedTooFastText.Get(), 0, 0.3f);
        return;
    }
    splineRenderer1->color = hot;
    place->SetLocalPosition({0, kHiddenTipY, 0});
    Motion::LocalY(place, 0, 0.7f).SetEase(Ease::OutBack);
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
    if (shakenOnWarning) shakenOnWarning->SetLocalPosition({});
    if (isNowTooFast_ && !warning->empty()) AudioManager::Instance().StopSound(warning);
    isNowTooFast_ = false;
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
    line->SetKnots(aim_->BallPath());
    const auto show = [line](float part) {
        line->startOffset = part;
        line->clip = Vec2{0, part};
        const float scale = 0.7f - 0.4f * part;
        line->startImage->SetScale({scale, scale, 1});
    };
    show(0);
    return Tweens::Make(line, seconds, [] {}, show).SetEase(Ease::OutQuad);
}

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
    aim_.reset();
}
