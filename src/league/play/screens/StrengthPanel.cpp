/*
 * Runs the power gauge, in which the height of the marker is the one record of the chosen power.
 * PlayStrengthMoveAnim moves the marker, OnLateFrame fills the line up to it, and
 * GetStrengthPercent turns its height into power with the current zoom. SetBestHolePosStrength
 * prepares the marks for a turn and resets the zoom. Movement, zoom and warning each have their
 * own sequence, so one can be stopped without the others.
 */
#include "league/play/screens/StrengthPanel.h"

#include <algorithm>

#include "core/GolfDebug.h"
#include "engine/canvas/Motion.h"
#include "league/LG.h"
#include "services/BuglyLogManager.h"
#include "ui/common/Extensions.h"
#include "ui/common/UIUtil.h"

void StrengthPanel::OnCreate() {
    speedScale1Button->onClick.Attach([this] { OnClickGaugeZoom("OnSpeedScale1ButtonClick", 1); });
    speedScale2Button->onClick.Attach([this] { OnClickGaugeZoom("OnSpeedScale2ButtonClick", 2); });
}

void StrengthPanel::OnLateFrame() {
    // Divides by the line's current height, which changes during a zoom, so the fill still ends at
    // the marker.
    maxStrengthLine->fill = strengthNowImage->LocalPosition().y / maxStrengthLine->Rect()->Height();
}

void StrengthPanel::Clear() {
    speedScaleSeq_.Kill();
    ClearShowHeavyTextAnim();
    ClearStrengthMoveAnim(true);
}

// ── the marks, and the gauge's range ──

void StrengthPanel::SetBestHolePosStrength() {
    const ConfPvpClubEnum club = fight->CurrentClub();
    // Must be set before ZoomGauge, which places the hole's mark from it.
    normalBestSpeed = GetBestPower(club, GetClubStar(club), MetersToHole(*fight->mapInfo, fight->CurrentLie()));
    holePosPanel->GetNode()->SetActive(normalBestSpeed != kOutOfReach);
    speedScalePanel->SetActive(CanZoomGauge(normalBestSpeed));
    ZoomGauge(1, 0);
}

void StrengthPanel::OnClickGaugeZoom(const char* buttonName, int zoom) {
    UIUtil::PlayClick();
    BuglyLogManager::LogButtonTrig("LGFightUI", buttonName);
    // Not while the marker moves: its height would suddenly mean another power.
    if (!strengthMoveSeq_.Alive()) ZoomGauge(zoom, 0.2f);
}

void StrengthPanel::ZoomGauge(int zoom, float animationSeconds) {
    speedScaleSeq_.Kill();
    gaugeZoom_ = zoom;
    speedScale1Item->SetLight(zoom == 1);
    speedScale2Item->SetLight(zoom == 2);
    const float height = PowerGauge::maxStrengthLineHeight1x * static_cast<float>(zoom);
    const float holeMarkY = BestPowerMarkerY(normalBestSpeed, zoom);
    const float fullPowerHeight = BestPowerMarkerY(1, 1) - BestPowerMarkerY(0, 1);
    // Full power is beyond the range of the fine gauge.
    bestStrengthImage->GetNode()->SetActive(zoom == 1);
    // The sum is the height of full power at zoom 1, whatever zoom is being set.
    bestStrengthImage->SetLocalPosition({0, BestPowerMarkerY(0, 1) + fullPowerHeight, 0});
    speedScaleSeq_ = Tweens::NewSequence(this);
    speedScaleSeq_.Append(Motion::Height(maxStrengthLine->Rect(), height, animationSeconds))
        .Join(Motion::Height(strengthBgLine->Rect(), height, animationSeconds))
        .Join(Motion::LocalY(holePosPanel, holeMarkY, animationSeconds));
    if (animationSeconds > 0) return;
    // With no duration, the sequence is completed here, so that sizes and marks are in place when
    // the method returns.
    speedScaleSeq_.Kill(true);
}

// ── the marker ──

float StrengthPanel::GaugeRiseSeconds() const {
    // Without a time from the map, the endless movement doesn't start, while the movement to a
    // mark assumes 1 s for the full height.
    if (fight->hole.clubControlMoveTime <= 0) {
        GolfDebug::LogError("LGFightUI , PlayStrengthMoveAnim , map config == null , courseId = ",
                            LG::Match().CourseId(), " , hole = ", LG::Match().Hole());
        return 0;
    }
    const ConfPvpClubEnum club = fight->CurrentClub();
    return PowerGaugeSeconds(fight->hole.clubControlMoveTime, club, GetClubStar(club));
}

void StrengthPanel::PlayStrengthMoveAnim() {
    ClearStrengthMoveAnim(true);
    const float seconds = GaugeRiseSeconds();
    if (seconds <= 0) return;
    strengthMoveSeq_ = Tweens::NewSequence(this);
    strengthMoveSeq_
        .Append(Motion::LocalY(strengthNowImage, PowerGauge::maxStrengthLineHeight1x, seconds).SetEase(Ease::Linear))
        .Append(Motion::LocalY(strengthNowImage, 0, seconds).SetEase(Ease::Linear));
    // Up and down take equally long, so with a rise of 2 s the marker is back at 0 every 4 s.
    strengthMoveSeq_.SetLoops(kEndless);
}

void StrengthPanel::PlayStrengthMoveAnim(const RectTransform& mark, std::function<void()> onReached) {
    ClearStrengthMoveAnim(true);
    const Vec3 markPosition = mark.WorldPosition();
    const float height = strengthNowImage->ParentRect()->ToLocal({markPosition.x, markPosition.y}).y;
    // The lower limit keeps the marker moving upwards even if the mark lies at or below the start.
    const float targetFraction = std::clamp(height / PowerGauge::maxStrengthLineHeight1x, 0.01f, 1.0f);
    // Time is proportional to height, which gives the same speed as the endless movement: with a
    // rise of 2 s, a mark at half height is reached after 1 s. Very low marks still take 0.05 s.
    const float riseSeconds = GaugeRiseSeconds(),
                seconds = std::max(0.05f, (riseSeconds > 0 ? riseSeconds : 1) * targetFraction);
    strengthMoveSeq_ = Tweens::NewSequence(this);
    strengthMoveSeq_
        .Append(Motion::LocalY(strengthNowImage, PowerGauge::maxStrengthLineHeight1x * targetFraction, seconds)
                    .SetEase(Ease::Linear))
        .AppendCallback(std::move(onReached));
}

void StrengthPanel::ClearStrengthMoveAnim(bool moveToStart) {
    strengthMoveSeq_.Kill();
    // Without this step the marker stays where it stopped, and its power can still be read.
    if (moveToStart) strengthNowImage->SetLocalPosition({});
}

float StrengthPanel::GetStrengthPercent() const {
    // The marker's path is equally long at both zooms, but at zoom 2 it covers the lower half of
    // the range, so the same height means half the power.
    return PowerGauge::GetStrengthPercent(strengthNowImage->LocalPosition().y, gaugeZoom_);
}

// ── the warning of too much power ──

void StrengthPanel::PlayShowHeavyTextAnim() {
    // Must come before the position is read. Otherwise a warning repeated during the rise would
    // take a raised position for the resting one, and the text would creep upwards.
    ClearShowHeavyTextAnim();
    RectTransform* const rect = RectTransform::Of(strengthHeavyText->GetNode());
    const Vec3 restPosition = rect->LocalPosition();
    const auto raisedBy = [&](float y) { return Vec3{restPosition.x, restPosition.y + y, 0}; };
    showHeavyTextAnim_ = Tweens::NewSequence(this);
    showHeavyTextAnim_.Append(Motion::LocalPosition(rect, raisedBy(30), 0.4f).SetEase(Ease::OutBack))
        .Join(Motion::Alpha(strengthHeavyText.Get(), 1, 0.4f))
        .AppendInterval(0.4f)
        .Append(Motion::LocalPosition(rect, restPosition, 0.2f))
        .Join(Motion::Alpha(strengthHeavyText.Get(), 0, 0.2f));
}

void StrengthPanel::ClearShowHeavyTextAnim() {
    // Completes the animation, so that the text is back in its place.
    if (showHeavyTextAnim_.Alive()) showHeavyTextAnim_.Kill(true);
    strengthHeavyText->alpha = 0;
}
