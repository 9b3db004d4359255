#include "ui/framework/MyItemOSABase.h"

#include "engine/canvas/Motion.h"

void UnfoldingList::EndAnimation() {
    reverseAnimSeq_.Kill(true);
    busy_ = false;
    SetTouchesEnabled(false);
}

Sequence UnfoldingList::PlayReverseAnim() {
    if (!Ready()) return {};
    reverseAnimSeq_.Kill();
    reverseAnimSeq_ = Tweens::NewSequence(this);
    busy_ = true;
    SetTouchesEnabled(false);
    int turn = 0;
    for (int index = 0; index < Count(); ++index) {
        RectTransform* views = ViewsOf(index);
        if (!views) continue;
        views->SetScale({1, 0, 0});
        const float start = unfoldGap * static_cast<float>(turn++);
        reverseAnimSeq_.Insert(start, Motion::ScaleY(views, -1, 0)).Insert(start, Motion::ScaleY(views, 1, showTime));
    }
    reverseAnimSeq_.InsertCall(std::max(0.0f, unfoldGap * static_cast<float>(turn - 1) + showTime), [this] {
        SetTouchesEnabled(true);
        busy_ = false;
    });
    return reverseAnimSeq_;
}
