// Elements that rise into their places one after another: the buttons of a window, the panels of a page.
#pragma once

#include <vector>

#include <optional>

#include "engine/canvas/RectTransform.h"

class Rise {
public:
    static constexpr float kHeight = 50;  // units from below
    static constexpr float kGap = 0.1f;   // seconds from one to the next

    // Takes these for the next run: clear and dead until their turn. Missing and inactive ones take no part.
    void Take(const std::vector<RectTransform*>& elements);
    // Waits, then lets them rise, each for `showTime` seconds. Start it on a component: one run at a time.
    Steps Run(float wait, float showTime, std::function<void()> done);
    // Everything at once in its place, opaque and usable: before a new run, and when the screen goes.
    void Rest();

private:
    struct Element {
        Ref<RectTransform> rect;
        std::optional<float> goal;  // local height; known when it rises, since the screen may be laid out until then
    };
    std::vector<Element> elements_;
};
