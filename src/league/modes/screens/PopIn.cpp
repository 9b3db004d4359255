/*
 * Grows a widget from zero scale; stopping first restores the full size, so a replay midway
 * records the right scale.
 */
#include "league/modes/screens/PopIn.h"

void PopIn::Play(RectTransform* rect, float seconds) {
    Stop();
    rect_ = rect;
    fullScale_ = rect->Scale();
    rect->SetScale({});
    tween_ = Motion::Scale(rect, fullScale_, seconds).SetEase(Ease::OutBack);
}

void PopIn::Stop() {
    if (!tween_.Alive()) return;
    tween_.Kill();
    if (rect_) rect_->SetScale(fullScale_);
}
