// A switch for everything on a node and below it. Parts that need one add it: Group::Of(node)->alpha = 0.5f.
#pragma once

#include "engine/scene/Field.h"

class Group final : public Component {
public:
    Value<float> alpha{this, "alpha", 1};                  // kept as given; multiplied down the tree
    Value<bool> interactable{this, "interactable", true};  // else all below is dead but still in the way
    Value<bool> takesTouches{this, "takesTouches", true};  // else touches fall through

    static Group* Of(Node* node) { return node->GetOrAdd<Group>(); }
    static bool Interactable(const Node* node);  // no group on the node or above it says no
};

// Made once, in Group.cpp.
extern template class Field<Group>;
