/*
 * Turns a list of steps into one sequence. For each step, SetProperty writes the starting value at
 * once and AnimateProperty makes the tween that is inserted at the step's time. The two switches
 * must cover the same properties. Callers that restart an entrance use the overload that kills the
 * previous sequence.
 */
#include "ui/common/shows/AnimationSteps.h"

#include "engine/canvas/Motion.h"
#include "ui/common/AnimationExtensions.h"

namespace {
void SetProperty(RectTransform* rect, AnimatedProperty property, float value) {
    // The current values are read so that a change of one axis keeps the others.
    const Vec2 position = rect->AnchoredPosition();
    const Vec3 scale = rect->Scale();
    switch (property) {
        case AnimatedProperty::X: return rect->SetAnchoredPosition({value, position.y});
        case AnimatedProperty::Y: return rect->SetAnchoredPosition({position.x, value});
        case AnimatedProperty::Scale: return rect->SetScale({value, value, value});
        case AnimatedProperty::ScaleX: return rect->SetScale({value, scale.y, scale.z});
        case AnimatedProperty::ScaleY: return rect->SetScale({scale.x, value, scale.z});
        case AnimatedProperty::Width: return rect->SetWidth(value);
        case AnimatedProperty::Rotation: return rect->SetWorldRotation(value);
        case AnimatedProperty::Alpha: Group::Of(rect->GetNode())->alpha = value; return;
        case AnimatedProperty::GraphicAlpha:
            if (auto* graphic = rect->GetNode()->Get<Graphic>()) graphic->SetAlpha(value);
    }
}

Tween AnimateProperty(RectTransform* rect, AnimatedProperty property, float to, float seconds) {
    switch (property) {
        case AnimatedProperty::X: return Motion::AnchoredX(rect, to, seconds);
        case AnimatedProperty::Y: return Motion::AnchoredY(rect, to, seconds);
        case AnimatedProperty::Scale: return Motion::Scale(rect, to, seconds);
        case AnimatedProperty::ScaleX: return Motion::ScaleX(rect, to, seconds);
        case AnimatedProperty::ScaleY: return Motion::ScaleY(rect, to, seconds);
        case AnimatedProperty::Width: return Motion::Width(rect, to, seconds);
        case AnimatedProperty::Rotation: return Motion::RotateTo(rect, to, seconds);
        case AnimatedProperty::Alpha: return AnimationExtensions::DOFade(rect->GetNode(), to, seconds);
        // Stands for GraphicAlpha and needs a Graphic on the node, which PlayAnimationSteps checks
        // beforehand.
        default: return Motion::Alpha(rect->GetNode()->Get<Graphic>(), to, seconds);
    }
}
}  // namespace

Sequence PlayAnimationSteps(Component* owner, const std::vector<AnimationStep>& steps) {
    const Sequence sequence = Tweens::NewSequence(owner);
    sequence.SetLookupKey(nullptr);
    for (const AnimationStep& step : steps) {
        if (!step.node) continue;
        if (step.property == AnimatedProperty::GraphicAlpha && !step.node->GetNode()->Get<Graphic>()) continue;
        // Without this, a part that fades in at 0.68 s would be visible until then. If several
        // steps give a `from` for the same property, the last in the list remains.
        if (step.from) SetProperty(step.node, step.property, *step.from);
        // Times count from the start of the sequence, so steps may overlap and be listed in any
        // order.
        sequence.Insert(step.start,
                        AnimateProperty(step.node, step.property, step.to, step.duration).SetEase(step.ease));
    }
    return sequence;
}

// The caller can still add to the stored sequence, as DialogAnim::Play does with its typewriter.
void PlayAnimationSteps(Sequence& currentSequence, Component* owner, const std::vector<AnimationStep>& steps) {
    // Killed first, as the old tweens would otherwise keep writing to nodes that the new steps are
    // resetting.
    currentSequence.Kill();
    currentSequence = PlayAnimationSteps(owner, steps);
}
