// Entrance animations of screens. Each is a list of steps, which PlayAnimationSteps plays:
//     PlayAnimationSteps(showSeq_, this, {{panel, AnimatedProperty::Scale, 0.5f, 1, 0, 0.2f, Ease::OutBack},
//                                         {panel, AnimatedProperty::Alpha, 0, 1, 0, 0.2f}});
// Write final positions into the template as values of the animation. Don't read them from a node: it may be moving.
// They are anchored positions: top="100" height="40" in a template is y = -120, bottom="100" height="40" is y = 120.
#pragma once

#include <optional>
#include <vector>

#include "engine/canvas/RectTransform.h"
#include "engine/scene/Tween.h"

enum class AnimatedProperty {
    X,  // anchored position
    Y,
    Scale,  // all axes
    ScaleX,
    ScaleY,
    Width,
    Rotation,     // world rotation in degrees
    Alpha,        // alpha of the node and all below it
    GraphicAlpha  // alpha of the node's own image or text
};

struct AnimationStep {
    RectTransform* node;  // null: the step is skipped
    AnimatedProperty property;
    std::optional<float> from;  // applied immediately, even if the step starts later; none: the value at its start
    float to;
    float start, duration;
    Ease ease = Ease::OutQuad;
};

// Kills the sequence in `currentSequence` and puts the new one there. It ends when `owner` is destroyed.
void PlayAnimationSteps(Sequence& currentSequence, Component* owner, const std::vector<AnimationStep>& steps);
// Plays the steps without killing an earlier sequence: those of two calls play at the same time.
Sequence PlayAnimationSteps(Component* owner, const std::vector<AnimationStep>& steps);

// The base class for parts of a screen with an entrance of their own, which the screen's entrance starts: the header of
// a competition, a card.
class AnimatedItem : public Component {
public:
    virtual void PlayShowAnim(float delay = 0) = 0;
};
