/*
 * Walks from a node up through its parents until an enabled group forbids interaction. Without
 * one, or for a null node, the answer is true.
 */
#include "engine/canvas/Group.h"

bool Group::IsInteractable(const Node* node) {
    for (; node; node = node->Parent()) {
        const Group* group = node->Get<Group>();
        if (group && group->IsEnabled() && !group->interactable) return false;
    }
    return true;
}

template class Field<Group>;
