/*
 * Hides a set of elements, then fades them in while each moves up to its place, with staggered
 * starts. The list of elements is shared by all steps: it is filled first, walked by the run and
 * emptied when everything is put in place.
 */
#include "ui/framework/Rise.h"

#include "engine/canvas/Motion.h"

namespace {
void Place(RectTransform* rect, float height) {
    const Vec3 place = rect->LocalPosition();
    rect->SetLocalPosition({place.x, height, place.z});
}
}  // namespace

void Rise::SetElements(const std::vector<RectTransform*>& elements) {
    Finish();  // otherwise an element in mid-air would take its present height as its goal
    for (RectTransform* rect : elements) {
        if (!rect || !rect->GetNode()->Active()) continue;
        Group* group = Group::Of(rect->GetNode());
        group->alpha = 0;
        group->interactable = false;
        elements_.push_back({rect, std::nullopt});
    }
}

Coroutine Rise::Run(float wait, float showTime, std::function<void()> done) {
    co_await Wait::Seconds(wait);
    for (std::size_t i = 0; i < elements_.size(); ++i) {
        if (auto& [rect, goal] = elements_[i]; rect) {
            Group* group = Group::Of(rect->GetNode());
            group->interactable = true;
            // Read only now, because a layout may have moved the element during the wait.
            goal = rect->LocalPosition().y;
            Place(rect.Get(), *goal - kStartOffset);
            Motion::LocalY(rect.Get(), *goal, showTime);
            Motion::Alpha(group, 1, showTime);
        }
        co_await Wait::Seconds(kSecondsBetweenStarts);
    }
    // Comes one gap after the last start, so with a longer showTime the last elements are still
    // moving.
    if (done) done();
}

void Rise::Finish() {
    for (const auto& [rect, goal] : std::exchange(elements_, {})) {
        if (!rect) continue;
        Group* group = Group::Of(rect->GetNode());
        Tweens::Kill(rect.Get());
        Tweens::Kill(group);
        // Without a goal the element has not been moved yet, so its position is left alone.
        if (goal) Place(rect.Get(), *goal);
        group->alpha = 1;
        group->interactable = true;
    }
}
