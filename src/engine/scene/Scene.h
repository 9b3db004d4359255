// The scene, which holds all nodes, and the stages of a frame.
#pragma once

#include "engine/base/Signal.h"
#include "engine/scene/Component.h"

class Scene {
public:
    // Runs one frame of this many seconds. Its stages are: input, posted work, OnStart, OnFrame, coroutines, delayed
    // and next-frame actions, tweens, OnLateFrame, OnStart of new components, layout, drawing, coroutines that wait for
    // the end of the frame, freeing of destroyed objects, saving of preferences.
    static void RunFrame(double seconds);

    // Stages of a frame that other folders attach to.
    static Signal<void()>& OnInput();
    static Signal<void()>& OnLayout();
    static Signal<void()>& OnDraw();

    static const std::vector<Node*>& Roots();
    // Increases whenever an active node or component is added, removed, switched on or off, or moved among its
    // siblings.
    static unsigned Version();
    static int NodeCount();  // number of existing nodes, for leak tests
    static int CoroutineCount();

    // Returns the first component of the class, or null. Skips nodes that are switched off, and all below them. If no
    // screen has such a component, it may return one of a template, because templates are trees of the scene, too.
    template <class T>
    static T* Find() {
        for (Node* root : Roots()) {
            if (T* found = root->GetInChildren<T>()) return found;
        }
        return nullptr;
    }

    // ── for the other files of this folder only ──
    static void StartComponent(Component* component);
    static void UnlistInactiveComponents();
    static void Free(Node* node);

    // Destroys all nodes and forgets coroutines, tweens and waiting actions. For the end of the program, and between
    // tests.
    static void Clear();
};
