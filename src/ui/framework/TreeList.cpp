/*
 * Turns a fold arrow to 90 or 0 degrees, ending a running turn first so the two don't compete.
 */
#include "ui/framework/TreeList.h"

#include "engine/canvas/Motion.h"

void RotateFoldArrow(RectTransform* arrow, bool isExpand, bool anim) {
    const float angle = isExpand ? 90 : 0;
    Tweens::Kill(arrow);
    if (!anim) {
        arrow->SetRotation(angle);
    } else if (arrow->Rotation() != angle) {
        Motion::RotateTo(arrow, angle, 0.2f);
    }
}
