#include "ui/framework/RiseAnimation.h"

#include "engine/canvas/Layout.h"
#include "engine/canvas/Motion.h"

void RiseAnimation::SetElements(const std::vector<RectTransform*>& elements) {
    Finish();  // otherwise an element in mid-air would take its present height as its goal
    for (RectTransform* rect : elements) {
        if (!rect || !rect->GetNode()->IsActive()) continue;
        Group* group = Group::Of(rect->GetNode());
        group->alpha = 0;
        group->interactable = false;
        elements_.push_back({rect, {}});
    }
}

Coroutine RiseAnimation::Run(float wait, float showTime, std::function<void()> onFinished) {
    co_await Wait::Seconds(wait);
    for (std::size_t i = 0; i < elements_.size(); ++i) {
        if (auto& [rect, rise] = elements_[i]; rect) {
            Group* group = Group::Of(rect->GetNode());
            group->interactable = true;
            const Vec2 target = rect->AnchoredPosition();
            rect->SetAnchoredPosition({target.x, target.y - kStartOffset});
            rise = Motion::AnchoredY(rect.Get(), target.y, showTime);
            Motion::Alpha(group, 1, showTime);
            if (i + 1 == elements_.size()) rise.OnComplete([this] { LayOut(); });
        }
        co_await Wait::Seconds(kSecondsBetweenStarts);
    }
    if (onFinished) onFinished();
}

// If the window has changed its size meanwhile, layouts now have other places for the elements. Called when the last
// one has arrived, because a layout would make those that still rise jump.
void RiseAnimation::LayOut() const {
    for (const auto& [rect, rise] : elements_) {
        if (rect) Layout::Invalidate(rect->GetNode());
    }
}

void RiseAnimation::Finish() {
    for (const auto& [rect, rise] : std::exchange(elements_, {})) {
        if (!rect) continue;
        Group* group = Group::Of(rect->GetNode());
        rise.Kill(true);  // one that has arrived stays where it is: its place may have moved with the window's size
        Tweens::Kill(rect.Get());
        Tweens::Kill(group);
        group->alpha = 1;
        group->interactable = true;
    }
}
