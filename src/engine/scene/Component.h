// The behaviour of a node. Classes override the hooks that they need. An exception in a life-cycle hook is only logged.
#pragma once

#include <type_traits>

#include "engine/base/TypeName.h"
#include "engine/scene/Coroutine.h"
#include "engine/scene/Node.h"

class FieldBase;

class Component : public Object {
public:
    ~Component() override;

    Node* GetNode() const { return node_; }
    bool IsEnabled() const { return enabled_; }
    void SetEnabled(bool enabled);
    bool IsActiveAndEnabled() const { return enabled_ && node_ && node_->IsActive(); }
    void Destroy();  // destroys this component, not its node

    // ── hooks, in the order of a component's life; public, so that NewComponent sees which are overridden ──
    virtual void OnCreate() {}         // once, when first active in the hierarchy
    virtual void OnEnable() {}         // each time it becomes effective: enabled, on an active node; parents first
    virtual void OnStart() {}          // once, before its first OnFrame and before it is first drawn
    virtual void OnFrame() {}          // every frame while effective
    virtual void OnLateFrame() {}      // every frame while effective, after the tweens
    virtual void OnParentChanged() {}  // the node, or one above it, has a new parent
    virtual void OnDisable() {}
    virtual void OnDestroy() {}  // only called if OnCreate was called

    virtual void OnValueChanged() {}  // after a Value field has changed, but not while the component is copied

    // Copies the state of `original`. The base class copies all declared fields; override it for any other state.
    virtual void CopyFrom(const Component& original, const CopyMap& copies);

    // ── coroutines: see Coroutine.h ──
    // Runs the coroutine immediately up to its first wait. Does nothing on an inactive node.
    CoroutineHandle StartCoroutine(Coroutine coroutine);
    void StopCoroutine(const CoroutineHandle& handle);
    void StopAllCoroutines();

    const std::vector<FieldBase*>& Fields() const { return fields_; }
    FieldBase* FindField(std::string_view name) const;
    std::string_view ClassName() const { return className_; }

private:
    friend class Node;
    friend class Scene;
    friend class FieldBase;
    template <class T>
    friend std::unique_ptr<Component> NewComponent();
    void RefreshActiveAndEnabled();

    Node* node_ = nullptr;
    std::vector<FieldBase*> fields_;
    std::string_view className_;
    std::unique_ptr<Component> (*make_)() = nullptr;  // makes another of the same class, for copies
    bool enabled_ = true;
    int coroutineCount_ = 0;  // coroutines that have not ended
    bool created_ = false, effective_ = false, started_ = false;
    bool hasFrame_ = false, hasLateFrame_ = false, listed_ = false;
};

template <class T>
std::unique_ptr<Component> NewComponent() {
    auto instance = std::make_unique<T>();
    Component& component = *instance;
    component.className_ = TypeName<T>();
    component.make_ = &NewComponent<T>;
    // The type of &T::OnFrame tells whether T overrides it. Components without these hooks cost nothing per frame.
    component.hasFrame_ = !std::is_same_v<decltype(&T::OnFrame), void (Component::*)()>;
    component.hasLateFrame_ = !std::is_same_v<decltype(&T::OnLateFrame), void (Component::*)()>;
    return instance;
}

template <class T>
T* Node::Add() {
    auto component = NewComponent<T>();
    T* added = static_cast<T*>(component.get());
    Attach(std::move(component));
    return added;
}

template <class T>
T* Node::Get() const {
    for (Component* component : components_) {
        if (auto* found = dynamic_cast<T*>(component)) return found;
    }
    return nullptr;
}

template <class T>
T* Node::GetOrThrow() const {
    T* const found = Get<T>();
    if (!found) ThrowMissing(TypeName<T>());
    return found;
}

template <class T>
T* Node::GetInChildren(bool includeInactive) const {
    if (!includeInactive && !activeSelf_) return nullptr;
    if (T* found = Get<T>()) return found;
    for (Node* child : children_) {
        if (T* found = child->GetInChildren<T>(includeInactive)) return found;
    }
    return nullptr;
}

template <class T>
std::vector<T*> Node::GetAllInChildren(bool includeInactive) const {
    std::vector<T*> matches;
    const std::function<void(const Node*)> visit = [&](const Node* node) {
        if (!includeInactive && !node->activeSelf_) return;
        for (Component* component : node->components_) {
            if (auto* found = dynamic_cast<T*>(component)) matches.push_back(found);
        }
        for (const Node* child : node->children_) visit(child);
    };
    visit(this);
    return matches;
}

template <class T>
T* Node::GetInParent() const {
    for (const Node* node = this; node; node = node->parent_) {
        if (T* found = node->Get<T>()) return found;
    }
    return nullptr;
}
