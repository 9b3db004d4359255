/*
 * Unfolds the rows of a list one after another by scaling them vertically, and keeps touches off
 * until the last one is done.
 */
#include "ui/framework/MyItemOSABase.h"

#include "engine/canvas/Motion.h"

void UnfoldingList::ResetAnimation() {
    reverseAnimSeq_.Kill(true);
    busy_ = false;
    SetTouchesEnabled(false);
}

Sequence UnfoldingList::PlayReverseAnim() {
    if (!IsReady()) return {};
    reverseAnimSeq_.Kill();
    reverseAnimSeq_ = Tweens::NewSequence(this);
    busy_ = true;
    SetTouchesEnabled(false);
    int rowNumber = 0;
    for (int index = 0; index < Count(); ++index) {
        RectTransform* views = UnfoldingPartOf(index);
        // An index without such a part uses up no start time, so it leaves no pause.
        if (!views) continue;
        views->SetScale({1, 0, 0});
        const float start = unfoldGap * static_cast<float>(rowNumber++);
        reverseAnimSeq_.Insert(start, Motion::ScaleY(views, -1, 0)).Insert(start, Motion::ScaleY(views, 1, showTime));
    }
    // With the default times, three rows are done after 0.05 * 2 + 0.5 = 0.6 seconds.
    reverseAnimSeq_.InsertCallback(std::max(0.0f, unfoldGap * static_cast<float>(rowNumber - 1) + showTime), [this] {
        SetTouchesEnabled(true);
        busy_ = false;
    });
    return reverseAnimSeq_;
}
