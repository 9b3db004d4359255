// The tree of everything on the screen: a node has a name, ordered children and components that make it do something.
//     Node* card = Node::Create("Card", parent);  auto* text = card->Add<Text>();  card->Destroy();
// Keep nodes and components across frames in a Ref, never as a raw pointer.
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

// What a copy knows of its original: each node and component and its twin.
struct CopyMap {
    std::unordered_map<const Object*, Object*> twins;
    template <class T>
    T* operator()(T* original) const {  // outside the copied tree a reference stays as it is
        const auto found = twins.find(original);
        return found == twins.end() ? original : static_cast<T*>(found->second);
    }
};

class Node final : public Object {
public:
    // A new active node; without a parent it stands at the top of the scene.
    static Node* Create(std::string name, Node* parent = nullptr);
    // Counts as inactive until Release: a tree is put together below it before any hook runs, and a template is kept
    // so.
    static Node* CreateHeld(std::string name, Node* parent = nullptr);
    void Release();

    const std::string& Name() const { return name_; }
    void SetName(std::string name) { name_ = std::move(name); }
    int layer = 0;
    std::string tag;

    Node* Parent() const { return parent_; }
    const std::vector<Node*>& Children() const { return children_; }
    void SetParent(Node* parent);  // last among its new siblings; the rectangle keeps its own numbers
    int SiblingIndex() const;
    void SetSiblingIndex(int index);  // clamped
    void SetFirst() { SetSiblingIndex(0); }
    void SetLast();
    bool IsBelow(const Node* ancestor) const;  // or the ancestor itself

    bool ActiveSelf() const { return activeSelf_; }
    bool Active() const { return active_; }  // itself and all above it
    void SetActive(bool active);

    // Nothing below may be used after this call but what Ref still shows. Harmless when called twice or in an own hook.
    void Destroy();
    void DestroyAfter(float seconds);

    // A deep copy with all present values; references inside point into the copy. Tweens and steps are not copied.
    Node* Copy(Node* parent) const;

    // ── components ──
    template <class T>
    T* Add();
    void Attach(std::unique_ptr<Component> component);
    const std::vector<Component*>& Components() const { return components_; }
    template <class T>
    T* Get() const;  // null when it has none
    template <class T>
    T* Need() const;  // std::runtime_error when it has none: a template may lack it, and the game goes on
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
    T* GetAbove() const;  // on the node or its nearest ancestor

    // "Card/Title": the child of a child by name, inactive ones too; null when there is none.
    Node* Find(std::string_view path) const;
    Node* NeedChild(std::string_view path) const;  // std::runtime_error when there is none
    std::string Path() const;                      // for log lines

    // The one component that says where the node lies; the canvas room sets and reads it.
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
