// The tree of everything on the screen: a node has a name, ordered children and components that make it do something.
//     Node* card = Node::Create("Card", parent);  auto* text = card->Add<Text>();  card->Destroy();
// Keep nodes and components across frames in a Ref: a plain pointer does not notice when they are destroyed.
#pragma once

#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

#include "engine/scene/Object.h"

class Component;
class Node;

// Maps each node and component of a copied tree to its copy.
struct CopyMap {
    std::unordered_map<const Object*, Object*> twins;
    template <class T>
    T* operator()(T* original) const {  // references to anything outside of the tree stay as they are
        const auto found = twins.find(original);
        return found == twins.end() ? original : static_cast<T*>(found->second);
    }
};

class Node final : public Object {
public:
    // A new active node; without a parent it is a root of the scene.
    static Node* Create(std::string name, Node* parent = nullptr);
    // All of its tree stays inactive until Release, so that no hook runs while it is being built. Templates stay held.
    static Node* CreateHeld(std::string name, Node* parent = nullptr);
    void Release();

    const std::string& Name() const { return name_; }
    void SetName(std::string name) { name_ = std::move(name); }
    int layer = 0;
    std::string tag;

    Node* Parent() const { return parent_; }
    const std::vector<Node*>& Children() const { return children_; }
    void SetParent(Node* parent);  // becomes the last child; its rectangle keeps its anchors and offsets
    int SiblingIndex() const;
    void SetSiblingIndex(int index);  // clamped
    void SetFirst() { SetSiblingIndex(0); }
    void SetLast();
    bool IsBelow(const Node* ancestor) const;  // also true for the ancestor itself

    bool ActiveSelf() const { return activeSelf_; }
    bool Active() const { return active_; }  // itself and all above it
    void SetActive(bool active);

    // Destroys the node and all below it. Don't use any of them after this call; a Ref to them returns null. May be
    // called twice, and by the node's own hooks.
    void Destroy();
    void DestroyAfter(float seconds);

    // A deep copy with the current values; references inside it point to the copies. Leaves out tweens and steps.
    Node* Copy(Node* parent) const;

    // ── components ──
    template <class T>
    T* Add();
    void Attach(std::unique_ptr<Component> component);
    const std::vector<Component*>& Components() const { return components_; }
    template <class T>
    T* Get() const;  // null when it has none
    // Throws std::runtime_error when it has none, for example because of a faulty template.
    template <class T>
    T* Need() const;
    template <class T>
    T* GetOrAdd() {
        T* found = Get<T>();
        return found ? found : Add<T>();
    }
    // The first of this class on the node or below it, depth first.
    template <class T>
    T* GetBelow(bool inactiveToo = false) const;
    template <class T>
    std::vector<T*> AllBelow(bool inactiveToo = false) const;
    template <class T>
    T* GetAbove() const;  // on the node itself, else on the nearest ancestor that has one

    // "Card/Title": the child of a child by name, inactive ones too; null when there is none.
    Node* Find(std::string_view path) const;
    Node* NeedChild(std::string_view path) const;  // std::runtime_error when there is none
    std::string Path() const;                      // for log lines

    // The component that holds the node's place, a RectTransform. The canvas sets and reads it.
    Component* Body() const { return body_; }
    void SetBody(Component* body) { body_ = body; }

private:
    friend class Scene;
    friend class Component;
    explicit Node(std::string name) : name_(std::move(name)) {}
    ~Node() override;
    [[noreturn]] void Lacks(std::string_view what) const;
    void Unlink();
    void RefreshActive();
    bool MarkActive(std::vector<Ref<Component>>& changed);
    void MarkDead();
    Node* CopyTree(Node* parent, CopyMap& twins) const;
    void ParentChanged();

    std::string name_;
    Node* parent_ = nullptr;
    std::vector<Node*> children_;
    std::vector<Component*> components_;
    Component* body_ = nullptr;
    bool activeSelf_ = true;
    bool active_ = false;
    bool held_ = false, destroying_ = false;
};

#include "engine/scene/Component.h"  // templates above need it
