#include "career/progression/screens/ExpDotsItem.h"

#include "core/Utility.h"
#include "engine/canvas/Motion.h"

void ExpDotsItem::SetData(int allDot, int targetExp, bool needAnim) {
    CountExp(0, targetExp, needAnim);
    SetExpDot(allDot, needAnim);
}

void ExpDotsItem::ReduceExpDot(int allDot, int targetExp, int startExp, bool needAnim) {
    CountExp(startExp, targetExp, needAnim);
    SetExpDot(allDot, false);
}

void ExpDotsItem::OnDisable() {
    expTween_.Kill(true);
    dotSeq_.Kill(true);
}

void ExpDotsItem::CountExp(int startExp, int targetExp, bool needAnim) {
    const auto show = [this](float exp) {
        expText->text = Utility::SafeFormat("EXP   <color=#08E02E><size=32>+{0}</size></color>", static_cast<int>(exp));
    };
    expTween_.Kill();
    const auto shown = std::make_shared<float>(static_cast<float>(needAnim ? startExp : targetExp));
    show(*shown);
    if (!needAnim) return;
    expTween_ = Tweens::To(
        this, [shown] { return *shown; }, [shown, show](float exp) { show(*shown = exp); },
        static_cast<float>(targetExp), 0.5f);
}

void ExpDotsItem::SetExpDot(int allDot, bool needAnim) {
    dotSeq_.Kill();
    if (needAnim) dotSeq_ = Tweens::NewSequence(this);
    for (int i = 0; i < expDots.Count(); ++i) {
        Node* const light = expDots[i]->Find("ExpDotLight");
        RectTransform* const rect = RectTransform::Of(light);
        const bool lit = i < allDot;
        light->SetActive(lit);
        rect->SetScale(lit && needAnim ? Vec3{} : Vec3{1, 1, 1});
        if (!lit || !needAnim) continue;
        const float start = 0.11f * static_cast<float>(i);
        dotSeq_.Insert(start, Motion::Scale(rect, 1.2f, 0.2f)).Insert(start + 0.2f, Motion::Scale(rect, 1, 0.1f));
    }
}
