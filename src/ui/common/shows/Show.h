// Entrance animations of screens. Each is a list of steps, which PlayShow plays:
//     PlayShow(showSeq_, this, {{panel, ShowProperty::Scale, 0.5f, 1, 0, 0.2f, Ease::OutBack},
//                               {panel, ShowProperty::Alpha, 0, 1, 0, 0.2f}});
// Write final positions into the template as values of the animation. Don't read them from a node: it may be moving.
// They are anchored positions: top="100" height="40" in a template is y = -120, bottom="100" height="40" is y = 120.
#pragma once

#include <optional>
#include <vector>

#include "engine/canvas/RectTransform.h"
#include "engine/scene/Tween.h"

enum class ShowProperty {
    X,  // anchored position
    Y,
    Scale,  // all axes
    ScaleX,
    ScaleY,
    Width,
    Turn,   // degrees, in the world
    Alpha,  // of the node with all below it
    Tint    // alpha of the node's own image or text
};

struct ShowStep {
    RectTransform* node;  // null: the step is skipped
    ShowProperty property;
    std::optional<float> from;  // applied immediately, even if the step starts later; none: the value at its start
    float to;
    float start, duration;
    Ease ease = Ease::OutQuad;
};

// Kills the sequence in `held` and puts the new one there. It ends when `owner` is destroyed.
void PlayShow(Sequence& held, Component* owner, const std::vector<ShowStep>& steps);
// Plays the steps without killing an earlier sequence: those of two calls play at the same time.
Sequence PlayShow(Component* owner, const std::vector<ShowStep>& steps);

// The base class for parts of a screen with an entrance of their own, which the screen's entrance starts: the header of
// a competition, a card.
class ShownItem : public Component {
public:
    virtual void PlayShowAnim(float delay = 0) = 0;
};
