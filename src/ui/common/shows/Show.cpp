/*
 * Turns a list of steps into one sequence. For each step PlayShow first writes the start value
 * with Set, then inserts the tween from Move at the step's start time, so steps may overlap and
 * their order in the list does not delay them. Set and Move must handle the same properties in the
 * same units, or a node would jump when its tween begins.
 */
#include "ui/common/shows/Show.h"

#include "engine/canvas/Motion.h"
#include "ui/common/AnimationExtensions.h"

namespace {
void Set(RectTransform* rect, ShowProperty property, float value) {
    // Both are read first because the setters take whole vectors: changing one axis has to write
    // the others back unchanged.
    const Vec2 place = rect->AnchoredPosition();
    const Vec3 scale = rect->Scale();
    switch (property) {
        case ShowProperty::X: return rect->SetAnchoredPosition({value, place.y});
        case ShowProperty::Y: return rect->SetAnchoredPosition({place.x, value});
        case ShowProperty::Scale: return rect->SetScale({value, value, value});
        case ShowProperty::ScaleX: return rect->SetScale({value, scale.y, scale.z});
        case ShowProperty::ScaleY: return rect->SetScale({scale.x, value, scale.z});
        case ShowProperty::Width: return rect->SetWidth(value);
        case ShowProperty::Turn: return rect->SetWorldRotation(value);
        case ShowProperty::Alpha: Group::Of(rect->GetNode())->alpha = value; return;
        case ShowProperty::Tint:
            if (auto* graphic = rect->GetNode()->Get<Graphic>()) graphic->SetAlpha(value);
    }
}

Tween Move(RectTransform* rect, ShowProperty property, float to, float seconds) {
    switch (property) {
        case ShowProperty::X: return Motion::AnchoredX(rect, to, seconds);
        case ShowProperty::Y: return Motion::AnchoredY(rect, to, seconds);
        case ShowProperty::Scale: return Motion::Scale(rect, to, seconds);
        case ShowProperty::ScaleX: return Motion::ScaleX(rect, to, seconds);
        case ShowProperty::ScaleY: return Motion::ScaleY(rect, to, seconds);
        case ShowProperty::Width: return Motion::Width(rect, to, seconds);
        case ShowProperty::Turn: return Motion::TurnTo(rect, to, seconds);
        case ShowProperty::Alpha: return AnimationExtensions::DOFade(rect->GetNode(), to, seconds);
        // This is Tint. It needs a Graphic on the node, which PlayShow checks before it calls
        // Move.
        default: return Motion::Alpha(rect->GetNode()->Get<Graphic>(), to, seconds);
    }
}
}  // namespace

Sequence PlayShow(Component* owner, const std::vector<ShowStep>& steps) {
    const Sequence sequence = Tweens::NewSequence(owner);
    sequence.SetKey(nullptr);
    for (const ShowStep& step : steps) {
        if (!step.node) continue;
        if (step.property == ShowProperty::Tint && !step.node->GetNode()->Get<Graphic>()) continue;
        // Done while the list is built, so a step with from 0 and start 0.5 keeps its node
        // invisible for the first half second instead of letting it flash.
        if (step.from) Set(step.node, step.property, *step.from);
        sequence.Insert(step.start, Move(step.node, step.property, step.to, step.duration).SetEase(step.ease));
    }
    return sequence;
}

void PlayShow(Sequence& held, Component* owner, const std::vector<ShowStep>& steps) {
    // Must come before the new steps are built: a running sequence would go on writing to the same
    // nodes and overwrite their new start values.
    held.Kill();
    held = PlayShow(owner, steps);
}
