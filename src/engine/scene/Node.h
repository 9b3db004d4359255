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
    std::unordered_map<const Object*, Object*> copyOf;
    template <class T>
    T* operator()(T* original) const {  // references to anything outside of the tree stay as they are
        const auto found = copyOf.find(original);
        return found == copyOf.end() ? original : static_cast<T*>(found->second);
    }
};

class Node final : public Object {
public:
    // A new active node; without a parent it is a root of the scene.
    static Node* Create(std::string name, Node* parent = nullptr);
    // The node and all below it stay inactive until Release, so that no hook runs while they are built. Templates are
    // never released.
    static Node* CreateInactiveUntilRelease(std::string name, Node* parent = nullptr);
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
    void SetAsFirstSibling() { SetSiblingIndex(0); }
    void SetAsLastSibling();
    bool IsChildOf(const Node* ancestor) const;  // also true for the ancestor itself

    bool IsActiveSelf() const { return activeSelf_; }
    bool IsActive() const { return active_; }  // true when the node and all above it are active
    void SetActive(bool active);

    // Destroys the node and all below it. Don't use any of them after this call; a Ref to them returns null. May be
    // called twice, and by the node's own hooks.
    void Destroy();
    void DestroyAfter(float seconds);

    // A deep copy with the current values; references inside it point to the copies. Leaves out tweens and coroutines.
    Node* Copy(Node* parent) const;

    // ── components ──
    template <class T>
    T* Add();
    void Attach(std::unique_ptr<Component> component);
    const std::vector<Component*>& Components() const { return components_; }
    template <class T>
    T* Get() const;  // null when the node has none
    // Like Get, but throws std::runtime_error instead of returning null, for example if a template is faulty.
    template <class T>
    T* GetOrThrow() const;
    template <class T>
    T* GetOrAdd() {
        T* found = Get<T>();
        return found ? found : Add<T>();
    }
    // The first of this class on the node or below it, depth first. Unless `includeInactive` is set, this and
    // GetAllInChildren skip nodes that are switched off, and all below them.
    template <class T>
    T* GetInChildren(bool includeInactive = false) const;
    template <class T>
    std::vector<T*> GetAllInChildren(bool includeInactive = false) const;
    template <class T>
    T* GetInParent() const;  // on the node itself, else on the nearest ancestor that has one

    // "Card/Title": the child of a child by name, inactive ones too; null when there is none.
    Node* Find(std::string_view path) const;
    Node* FindOrThrow(std::string_view path) const;  // throws std::runtime_error when there is none
    std::string Path() const;                        // for log lines

    // The component that holds the node's position, a RectTransform. The canvas sets and reads it.
    Component* TransformComponent() const { return transform_; }
    void SetTransformComponent(Component* transform) { transform_ = transform; }

private:
    friend class Scene;
    friend class Component;
    explicit Node(std::string name) : name_(std::move(name)) {}
    ~Node() override;
    [[noreturn]] void ThrowMissing(std::string_view missingName) const;
    void Unlink();
    void UpdateActiveAndRunHooks();
    void UpdateActiveFlags(std::vector<Ref<Component>>& changed);
    void MarkTreeDestroyed();
    Node* CopyTree(Node* parent, CopyMap& copies) const;
    void NotifyParentChanged();

    std::string name_;
    Node* parent_ = nullptr;
    std::vector<Node*> children_;
    std::vector<Component*> components_;
    Component* transform_ = nullptr;
    bool activeSelf_ = true;
    bool active_ = false;
    bool awaitsRelease_ = false, destroying_ = false;
};

#include "engine/scene/Component.h"  // templates above need it
