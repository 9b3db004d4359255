#include "league/modes/screens/PopIn.h"

void PopIn::Play(RectTransform* rect, float seconds) {
    Stop();
    rect_ = rect;
    full_ = rect->Scale();
    rect->SetScale({});
    tween_ = Motion::Scale(rect, full_, seconds).SetEase(Ease::OutBack);
}

void PopIn::Stop() {
    if (!tween_.Alive()) return;
    tween_.Kill();
    if (rect_) rect_->SetScale(full_);
}
