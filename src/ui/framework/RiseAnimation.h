// Lets elements rise into place one after another: the buttons of a window, the panels of a page.
#pragma once

#include <vector>

#include "engine/canvas/RectTransform.h"
#include "engine/scene/Tween.h"

class RiseAnimation {
public:
    static constexpr float kStartOffset = 50;  // units: how far below its place an element starts
    static constexpr float kSecondsBetweenStarts = 0.1f;

    // Sets the elements of the next run. Until their turn they are transparent and not clickable. Null and inactive
    // ones are left out.
    void SetElements(const std::vector<RectTransform*>& elements);
    // Waits `wait` seconds and lets the elements rise, each for `showTime` seconds. Start it on a component, one run at
    // a time.
    Coroutine Run(float wait, float showTime, std::function<void()> onFinished);
    // Puts all elements into place immediately, opaque and clickable. Call it when the screen is hidden.
    void Finish();

private:
    void LayOut() const;

    struct Element {
        Ref<RectTransform> rect;
        Tween rise;  // only made when it starts to rise: until then, a layout may still move its place
    };
    std::vector<Element> elements_;
};
