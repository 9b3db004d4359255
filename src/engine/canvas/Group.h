// Fades or disables everything on a node and below it. Add one where it is needed: Group::Of(node)->alpha = 0.5f.
#pragma once

#include "engine/scene/Field.h"

class Group final : public Component {
public:
    // Multiplied with the alpha of the groups above. A value outside of 0 to 1 is kept, but drawn as 0 or 1.
    Value<float> alpha{this, "alpha", 1};
    // false: buttons, toggles, sliders and input fields don't react, but still block touches. Scrolling still works.
    Value<bool> interactable{this, "interactable", true};
    Value<bool> takesTouches{this, "takesTouches", true};  // false: touches fall through

    static Group* Of(Node* node) { return node->GetOrAdd<Group>(); }
    static bool IsInteractable(const Node* node);  // false when a group on the node or above is not interactable
};

// Instantiated once, in Group.cpp.
extern template class Field<Group>;
