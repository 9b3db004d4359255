#include "engine/scene/Node.h"

#include <algorithm>
#include <stdexcept>

#include "engine/scene/SceneParts.h"

Node::~Node() {
    for (Component* component : components_) delete component;
    --TheLists().nodes;
}

Node* Node::Create(std::string name, Node* parent) {
    Node* node = CreateHeld(std::move(name), parent);
    node->Release();
    return node;
}

Node* Node::CreateHeld(std::string name, Node* parent) {
    auto* node = new Node(std::move(name));
    ++TheLists().nodes;
    node->held_ = true;
    node->parent_ = parent;
    (parent ? parent->children_ : TheLists().roots).push_back(node);
    return node;
}

void Node::Release() {
    held_ = false;
    RefreshActive();
}

void Node::Unlink() {
    ++TheLists().version;
    auto& siblings = parent_ ? parent_->children_ : TheLists().roots;
    std::erase(siblings, this);
}

void Node::SetParent(Node* parent) {
    if (parent == parent_ || !Alive() || (parent && (parent->IsBelow(this) || !parent->Alive()))) return;
    Unlink();
    parent_ = parent;
    (parent ? parent->children_ : TheLists().roots).push_back(this);
    // First of all: hooks that run when the node becomes active may ask where it lies.
    if (body_) body_->OnParentChanged();
    RefreshActive();
    ParentChanged();
}

void Node::ParentChanged() {
    const Ref<Node> self = this;
    for (std::size_t i = 0; self && i < components_.size(); ++i) {
        Guard(*components_[i], "OnParentChanged", [&] { components_[i]->OnParentChanged(); });
    }
    for (std::size_t i = 0; self && i < children_.size(); ++i) children_[i]->ParentChanged();
}

int Node::SiblingIndex() const {
    const auto& siblings = parent_ ? parent_->children_ : TheLists().roots;
    return static_cast<int>(std::find(siblings.begin(), siblings.end(), this) - siblings.begin());
}

void Node::SetSiblingIndex(int index) {
    auto& siblings = parent_ ? parent_->children_ : TheLists().roots;
    const auto from = std::find(siblings.begin(), siblings.end(), this);
    if (from == siblings.end()) return;
    ++TheLists().version;
    const auto to = siblings.begin() + std::clamp(index, 0, static_cast<int>(siblings.size()) - 1);
    if (from < to) std::rotate(from, from + 1, to + 1);
    if (to < from) std::rotate(to, from, from + 1);
}

void Node::SetLast() { SetSiblingIndex(static_cast<int>((parent_ ? parent_->children_ : TheLists().roots).size())); }

bool Node::IsBelow(const Node* ancestor) const {
    for (const Node* node = this; node; node = node->parent_) {
        if (node == ancestor) return true;
    }
    return false;
}

void Node::SetActive(bool active) {
    if (activeSelf_ == active || !Alive()) return;
    activeSelf_ = active;
    RefreshActive();
}

// The whole tree takes its new state before the first hook runs, so that a hook may use what lies below.
void Node::RefreshActive() {
    std::vector<Ref<Component>> changed;
    if (!MarkActive(changed)) return;
    for (const auto& component : changed) {
        if (component) component->RefreshEffective();
    }
}

bool Node::MarkActive(std::vector<Ref<Component>>& changed) {
    const bool now = activeSelf_ && !held_ && !destroying_ && (!parent_ || parent_->active_);
    if (now == active_) return false;
    active_ = now;
    ++TheLists().version;
    changed.insert(changed.end(), components_.begin(), components_.end());
    for (Node* child : children_) child->MarkActive(changed);
    return true;
}

void Node::Destroy() {
    if (destroying_ || !Alive()) return;
    destroying_ = true;
    RefreshActive();
    for (Component* component : AllBelow<Component>(true)) {
        if (component->Alive() && std::exchange(component->created_, false)) {
            Guard(*component, "OnDestroy", [&] { component->OnDestroy(); });
        }
    }
    Unlink();
    MarkDead();
    TheLists().deadNodes.push_back(this);
}

void Node::MarkDead() {
    MarkDestroyed();
    for (Component* component : components_) component->MarkDestroyed();
    for (Node* child : children_) child->MarkDead();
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
    ++TheLists().version;
    added->RefreshEffective();
}

Node* Node::CopyTree(Node* parent, CopyMap& twins) const {
    Node* twin = CreateHeld(name_, parent);
    twin->layer = layer;
    twin->tag = tag;
    twin->activeSelf_ = activeSelf_;
    twins.twins[this] = twin;
    for (const Component* component : components_) {
        auto made = component->make_();
        made->enabled_ = component->enabled_;
        twins.twins[component] = made.get();
        if (component == body_) twin->body_ = made.get();
        made->node_ = twin;
        twin->components_.push_back(made.release());
    }
    for (const Node* child : children_) child->CopyTree(twin, twins);
    if (parent && parent->held_) twin->held_ = false;  // the root of the copy is enough to keep the tree inactive
    return twin;
}

Node* Node::Copy(Node* parent) const {
    CopyMap twins;
    Node* twin = CopyTree(parent, twins);
    for (const Component* component : AllBelow<Component>(true)) {
        static_cast<Component*>(twins.twins.at(component))->CopyFrom(*component, twins);
    }
    twin->Release();
    return twin;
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

Node* Node::NeedChild(std::string_view path) const {
    Node* const found = Find(path);
    if (!found) Lacks(path);
    return found;
}

void Node::Lacks(std::string_view what) const { throw std::runtime_error(Path() + " has no " + std::string(what)); }

std::string Node::Path() const { return parent_ ? parent_->Path() + "/" + name_ : name_; }
