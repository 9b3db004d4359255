// The entrance of a screen: a list of steps, and the one player for all of them.
//     PlayShow(showSeq_, this, {{panel, ShowProperty::Scale, 0.5f, 1, 0, 0.2f, Ease::OutBack},
//                               {panel, ShowProperty::Alpha, 0, 1, 0, 0.2f}});
// Resting places are template values, never read from where a node happens to be. They are anchored positions: a node
// that a template puts at top="100" height="40" rests at y -120, one at bottom="100" at 120.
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
    RectTransform* node;  // a missing one is skipped
    ShowProperty property;
    std::optional<float> from;  // holds at once, however late the step starts; none: as it is by then
    float to;
    float start, duration;
    Ease ease = Ease::OutQuad;
};

// Ends the sequence that is held, where it is, and holds the new one; it dies with its owner.
void PlayShow(Sequence& held, Component* owner, const std::vector<ShowStep>& steps);
// The same without an owner's hold: a second call runs beside the first.
Sequence PlayShow(Component* owner, const std::vector<ShowStep>& steps);

// A part of a screen that has an entrance of its own, played as part of the screen's: the header of a competition, a
// card. Its class is derived from this.
class ShownItem : public Component {
public:
    virtual void PlayShowAnim(float delay = 0) = 0;
};
