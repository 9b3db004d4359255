/*
 * Shows and fades whole nodes for the timelines of the ceremonies.
 */
#include "career/flow/screens/CeremonyUI.h"

#include "engine/canvas/Group.h"
#include "ui/common/AnimationExtensions.h"

void ShowWithAlpha(Node* node, float alpha) {
    // Set before activation, so that the node does not appear with its old alpha.
    Group::Of(node)->alpha = alpha;
    node->SetActive(true);
}

Tween FadeIn(Node* node, float seconds) { return AnimationExtensions::DOFade(node, 1, seconds); }

Tween FadeOut(Node* node, float seconds) {
    return AnimationExtensions::DOFade(node, 0, seconds).OnComplete([node] { node->SetActive(false); });
}
