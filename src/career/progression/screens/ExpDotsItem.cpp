/*
 * Shows an amount of EXP and a row of dots, of which the first litDots are lit. Both SetData forms
 * and ReduceExpDot end in ShowExp and SetExpDot, which stop their previous animation before they
 * start another.
 */
#include "career/progression/screens/ExpDotsItem.h"

#include "core/Utility.h"
#include "engine/canvas/Motion.h"
#include "ui/common/AnimationExtensions.h"
#include "ui/common/UIUtil.h"

void ExpDotsItem::SetData(int litDots, int targetExp, bool needAnim) {
    ShowExp(0, targetExp, needAnim);
    SetExpDot(litDots, needAnim);
}

void ExpDotsItem::SetData(const RemainingExp& remaining) {
    GetNode()->SetActive(remaining.FreeExp() > 0);
    if (remaining.FreeExp() > 0) SetData(remaining.ExpTimes(), remaining.FreeExp(), true);
}

void ExpDotsItem::ReduceExpDot(int litDots, int targetExp, int startExp, bool needAnim) {
    ShowExp(startExp, targetExp, needAnim);
    // Only the number is animated here; the dots take their new state at once.
    SetExpDot(litDots, false);
}

void ExpDotsItem::OnDisable() {
    expTween_.Kill(true);
    dotSeq_.Kill(true);
}

void ExpDotsItem::ShowExp(int startExp, int targetExp, bool needAnim) {
    constexpr const char* kFormat = "EXP   <color=#08E02E><size=32>+{0}</size></color>";
    expTween_.Kill();
    // An animated number begins at startExp, so the target is not seen before the count starts.
    expText->text = Utility::SafeFormat(kFormat, needAnim ? startExp : targetExp);
    if (needAnim) expTween_ = AnimationExtensions::DOChangeNumber(expText, targetExp, 0.5f, startExp, kFormat);
}

void ExpDotsItem::SetExpDot(int litDots, bool needAnim) {
    leftText->text = litDots > 0 ? Utility::SafeFormat(UIUtil::Local("cs_allot_left"), litDots) : "";
    dotSeq_.Kill();
    if (needAnim) dotSeq_ = Tweens::NewSequence(this);
    for (int i = 0; i < expDots.Count(); ++i) {
        Node* const light = expDots[i]->FindOrThrow("ExpDotLight");
        RectTransform* const rect = RectTransform::Of(light);
        const bool lit = i < litDots;
        light->SetActive(lit);
        // Dots to be animated start at scale zero, since the sequence makes them grow.
        rect->SetScale(lit && needAnim ? Vec3{} : Vec3{1, 1, 1});
        if (!lit || !needAnim) continue;
        // Dot 3 starts at 0.33 seconds, reaches scale 1.2 at 0.53 and settles at 1 at 0.63,
        // overlapping its neighbours.
        const float start = 0.11f * static_cast<float>(i);
        dotSeq_.Insert(start, Motion::Scale(rect, 1.2f, 0.2f)).Insert(start + 0.2f, Motion::Scale(rect, 1, 0.1f));
    }
}
