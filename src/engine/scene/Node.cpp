#include "engine/scene/Node.h"

#include <algorithm>
#include <stdexcept>

#include "engine/scene/SceneParts.h"

Node::~Node() {
    for (Component* component : components_) delete component;
    --TheSceneState().nodeCount;
}

Node* Node::Create(std::string name, Node* parent) {
    Node* node = CreateInactiveUntilRelease(std::move(name), parent);
    node->Release();
    return node;
}

Node* Node::CreateInactiveUntilRelease(std::string name, Node* parent) {
    auto* node = new Node(std::move(name));
    ++TheSceneState().nodeCount;
    node->awaitsRelease_ = true;
    node->parent_ = parent;
    (parent ? parent->children_ : TheSceneState().roots).push_back(node);
    return node;
}

void Node::Release() {
    awaitsRelease_ = false;
    UpdateActiveAndRunHooks();
}

void Node::Unlink() {
    ++TheSceneState().version;
    auto& siblings = parent_ ? parent_->children_ : TheSceneState().roots;
    std::erase(siblings, this);
}

void Node::SetParent(Node* parent) {
    if (parent == parent_ || !Alive() || (parent && (parent->IsChildOf(this) || !parent->Alive()))) return;
    Unlink();
    parent_ = parent;
    (parent ? parent->children_ : TheSceneState().roots).push_back(this);
    // This comes first: hooks that run when the node becomes active may ask for its position.
    if (transform_) transform_->OnParentChanged();
    UpdateActiveAndRunHooks();
    NotifyParentChanged();
}

void Node::NotifyParentChanged() {
    const Ref<Node> self = this;
    for (std::size_t i = 0; self && i < components_.size(); ++i) {
        RunHookAndLogErrors(*components_[i], "OnParentChanged", [&] { components_[i]->OnParentChanged(); });
    }
    for (std::size_t i = 0; self && i < children_.size(); ++i) children_[i]->NotifyParentChanged();
}

int Node::SiblingIndex() const {
    const auto& siblings = parent_ ? parent_->children_ : TheSceneState().roots;
    return static_cast<int>(std::find(siblings.begin(), siblings.end(), this) - siblings.begin());
}

void Node::SetSiblingIndex(int index) {
    auto& siblings = parent_ ? parent_->children_ : TheSceneState().roots;
    const auto from = std::find(siblings.begin(), siblings.end(), this);
    if (from == siblings.end()) return;
    ++TheSceneState().version;
    const auto to = siblings.begin() + std::clamp(index, 0, static_cast<int>(siblings.size()) - 1);
    if (from < to) std::rotate(from, from + 1, to + 1);
    if (to < from) std::rotate(to, from, from + 1);
}

void Node::SetAsLastSibling() {
    SetSiblingIndex(static_cast<int>((parent_ ? parent_->children_ : TheSceneState().roots).size()));
}

bool Node::IsChildOf(const Node* ancestor) const {
    for (const Node* node = this; node; node = node->parent_) {
        if (node == ancestor) return true;
    }
    return false;
}

void Node::SetActive(bool active) {
    if (activeSelf_ == active || !Alive()) return;
    activeSelf_ = active;
    UpdateActiveAndRunHooks();
}

// All nodes of the tree get their new state before the first hook runs, so that a hook may use the nodes below it.
void Node::UpdateActiveAndRunHooks() {
    std::vector<Ref<Component>> changed;
    UpdateActiveFlags(changed);
    for (const auto& component : changed) {
        if (component) component->RefreshActiveAndEnabled();
    }
}

void Node::UpdateActiveFlags(std::vector<Ref<Component>>& changed) {
    const bool isActive = activeSelf_ && !awaitsRelease_ && !destroying_ && (!parent_ || parent_->active_);
    if (isActive == active_) return;
    active_ = isActive;
    ++TheSceneState().version;
    changed.insert(changed.end(), components_.begin(), components_.end());
    for (Node* child : children_) child->UpdateActiveFlags(changed);
}

void Node::Destroy() {
    if (destroying_ || !Alive()) return;
    destroying_ = true;
    UpdateActiveAndRunHooks();
    for (Component* component : GetAllInChildren<Component>(true)) {
        if (component->Alive() && std::exchange(component->created_, false)) {
            RunHookAndLogErrors(*component, "OnDestroy", [&] { component->OnDestroy(); });
        }
    }
    Unlink();
    MarkTreeDestroyed();
    TheSceneState().deadNodes.push_back(this);
}

void Node::MarkTreeDestroyed() {
    MarkDestroyed();
    for (Component* component : components_) component->MarkDestroyed();
    for (Node* child : children_) child->MarkTreeDestroyed();
}

void Node::DestroyAfter(float seconds) {
    Later::After(seconds, [self = Ref<Node>(this)] {
        if (self) self->Destroy();
    });
}

void Node::Attach(std::unique_ptr<Component> component) {
    Component* added = component.release();
    added->node_ = this;
    components_.push_back(added);
    ++TheSceneState().version;
    added->RefreshActiveAndEnabled();
}

Node* Node::CopyTree(Node* parent, CopyMap& copies) const {
    Node* copy = CreateInactiveUntilRelease(name_, parent);
    copy->layer = layer;
    copy->tag = tag;
    copy->activeSelf_ = activeSelf_;
    copies.copyOf[this] = copy;
    for (const Component* component : components_) {
        auto newComponent = component->make_();
        newComponent->enabled_ = component->enabled_;
        copies.copyOf[component] = newComponent.get();
        if (component == transform_) copy->transform_ = newComponent.get();
        newComponent->node_ = copy;
        copy->components_.push_back(newComponent.release());
    }
    for (const Node* child : children_) child->CopyTree(copy, copies);
    // An unreleased parent keeps this copy inactive, too. Only the top node of a copied tree is released.
    if (parent && parent->awaitsRelease_) copy->awaitsRelease_ = false;
    return copy;
}

Node* Node::Copy(Node* parent) const {
    CopyMap copies;
    Node* copy = CopyTree(parent, copies);
    for (const Component* component : GetAllInChildren<Component>(true)) {
        static_cast<Component*>(copies.copyOf.at(component))->CopyFrom(*component, copies);
    }
    copy->Release();
    return copy;
}

Node* Node::Find(std::string_view path) const {
    const auto slash = path.find('/');
    const auto name = path.substr(0, slash);
    for (Node* child : children_) {
        if (child->name_ != name) continue;
        if (slash == path.npos) return child;
        if (Node* found = child->Find(path.substr(slash + 1))) return found;
    }
    return nullptr;
}

Node* Node::FindOrThrow(std::string_view path) const {
    Node* const found = Find(path);
    if (!found) ThrowMissing(path);
    return found;
}

void Node::ThrowMissing(std::string_view missingName) const {
    throw std::runtime_error(Path() + " has no " + std::string(missingName));
}

std::string Node::Path() const { return parent_ ? parent_->Path() + "/" + name_ : name_; }
