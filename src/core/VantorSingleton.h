// Bases of managers that are components with a single instance. Main thread only.
#pragma once

#include "engine/scene/Scene.h"

// Instance() takes the component from the scene, or creates it on a new node. A duplicate destroys its own node.
template <class T>
class VantorSingleton : public Component {
public:
    static T& Instance() {
        if (!_instance) _instance = Scene::Find<T>();
        if (!_instance) _instance = Node::Create(std::string(TypeName<T>()))->template Add<T>();
        return *_instance;
    }

    void OnCreate() override {  // overrides must call this first
        if (_instance && _instance != static_cast<T*>(this)) {
            GetNode()->Destroy();
        } else {
            _instance = static_cast<T*>(this);
        }
    }

private:
    static inline Ref<T> _instance;
};

// For core/tovra. Instance() is null until such a component has been created. A later one replaces an earlier one.
template <class T>
class TovraSingleton : public Component {
public:
    static T* Instance() { return _instance.Get(); }
    void OnCreate() override { _instance = static_cast<T*>(this); }

private:
    static inline Ref<T> _instance;
};
