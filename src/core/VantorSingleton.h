// The one instance of a manager that is a component. Main thread only.
#pragma once

#include "engine/scene/Scene.h"

// Taken from the scene, or made on a node of its own at the first use. A second one destroys its own node.
template <class T>
class VantorSingleton : public Component {
public:
    static T& Instance() {
        if (!_instance) _instance = Scene::Find<T>();
        if (!_instance) _instance = Node::Create(std::string(TypeName<T>()))->template Add<T>();
        return *_instance;
    }

    void OnCreate() override {  // a class that adds to it calls this one first
        if (_instance && _instance != static_cast<T*>(this)) {
            GetNode()->Destroy();
        } else {
            _instance = static_cast<T*>(this);
        }
    }

private:
    static inline Ref<T> _instance;
};

// Null until a component of the class has been made; a later one takes the place of the earlier.
template <class T>
class TovraSingleton : public Component {
public:
    static T* Instance() { return _instance.Get(); }
    void OnCreate() override { _instance = static_cast<T*>(this); }

private:
    static inline Ref<T> _instance;
};
