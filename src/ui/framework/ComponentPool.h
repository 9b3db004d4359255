// Reuses copies of an element that is often shown for a short time: floating tips, flying coins. The screen that
// creates the pool owns it.
#pragma once

#include <algorithm>
#include <functional>
#include <vector>

#include "engine/base/Log.h"
#include "engine/canvas/RectTransform.h"
#include "engine/scene/Tween.h"

template <class T>
class ComponentPool {
public:
    using CallBack = std::function<void(T*)>;
    CallBack BeforeGetFormPoolAction, BeforeReturnToPoolAction;

    bool IsInited() const {
        return !componentPool_.empty() || !outComponentSet_.empty() || (nodeTemplate_ && parentNode_);
    }

    // Returns null and logs the reason when an argument is invalid.
    ComponentPool* InitComponentPool(Node* nodeTemplate, int initCount, Node* parentNode,
                                     CallBack initOneCallBack = {}) {
        if (IsInited()) {
            Log::Error("Error : initNodePool , Do not reinit ");
            return this;
        }
        if (!nodeTemplate) return LogErrorAndReturnNull("Error : initComponentPool nodeTemplate is null ");
        nodeTemplate_ = nodeTemplate;
        if (initCount < 0) return LogErrorAndReturnNull("Error : initComponentPool InitCount < 0 ");
        if (!parentNode) return LogErrorAndReturnNull("Error : initComponentPool parentNode is null ");
        parentNode_ = parentNode;
        initOneCallBack_ = std::move(initOneCallBack);
        for (int i = 0; i < initCount; ++i) {
            if (T* component = CreateNewComponent()) ReturnComponentToPool(component, false);
        }
        return this;
    }

    // Returns an active copy, which is in use until it is returned. The copy returned last is reused first.
    T* GetComponentFormPool() {
        T* component = nullptr;
        if (componentPool_.empty()) {
            component = CreateNewComponent();
        } else {
            component = componentPool_.back().Get();
            componentPool_.pop_back();
            if (!component) Log::Error("Error : getComponentFormPool t pop null ");
        }
        if (!component) return nullptr;
        component->GetNode()->SetActive(true);
        outComponentSet_.push_back(component);
        if (BeforeGetFormPoolAction) BeforeGetFormPoolAction(component);
        return component;
    }

    // With `check`, returns false when the component is not in use.
    bool ReturnComponentToPool(T* component, bool check) {
        const auto isThisComponent = [&](const Ref<T>& out) { return out == component; };
        if (check && std::none_of(outComponentSet_.begin(), outComponentSet_.end(), isThisComponent)) return false;
        if (BeforeReturnToPoolAction) BeforeReturnToPoolAction(component);
        RectTransform* rect = RectTransform::Of(component->GetNode());
        Tweens::Kill(rect);
        if (component->GetNode()->Parent() != parentNode_.Get()) rect->SetParent(parentNode_.Get(), true);
        component->GetNode()->SetActive(false);
        std::erase_if(outComponentSet_, isThisComponent);
        componentPool_.push_back(component);
        return true;
    }

    // Takes back all copies that are in use.
    void ClearOutComponent() {
        for (const auto& component : std::vector<Ref<T>>(outComponentSet_)) {
            if (component) ReturnComponentToPool(component.Get(), true);
        }
        outComponentSet_.clear();  // only components that were destroyed meanwhile are left
    }
    const std::vector<Ref<T>>& GetOutComponentSet() const { return outComponentSet_; }

    void DestoryAll() {
        ClearOutComponent();
        for (const auto& component : std::exchange(componentPool_, {})) {
            if (component) component->GetNode()->Destroy();
        }
        nodeTemplate_ = parentNode_ = nullptr;
        initOneCallBack_ = nullptr;
    }

private:
    ComponentPool* LogErrorAndReturnNull(const char* message) {
        Log::Error(message);
        return nullptr;
    }
    T* CreateNewComponent() {
        Node* node = nodeTemplate_ ? nodeTemplate_->Copy(parentNode_.Get()) : nullptr;
        if (!node) {
            Log::Error("Error : createNewComponent instantiate node null ");
            return nullptr;
        }
        T* component = node->Get<T>();
        if (!component) {
            Log::Error("Error : createNewComponent getComponent null className = " + node->Name());
            node->Destroy();
            return nullptr;
        }
        if (initOneCallBack_) initOneCallBack_(component);
        return component;
    }

    Ref<Node> nodeTemplate_, parentNode_;
    CallBack initOneCallBack_;
    std::vector<Ref<T>> componentPool_, outComponentSet_;  // `outComponentSet_`: in use, oldest first
};
