// The one scene, and the order of a frame.
#pragma once

#include "engine/base/Signal.h"
#include "engine/scene/Component.h"

class Scene {
public:
    // Runs one frame of this many seconds:
    //     input, posted work, started hooks, frame steps, timed steps with delays and next-frame actions, tweens, late
    //     steps, started hooks of what appeared meanwhile, layout, drawing, end-of-frame steps, memory of the
    //     destroyed.
    static void RunFrame(double seconds);

    // The stages that higher rooms fill.
    static Signal<void()>& OnInput();
    static Signal<void()>& OnLayout();
    static Signal<void()>& OnDraw();

    static const std::vector<Node*>& Roots();
    // Grows whenever a node or component comes, goes, is switched or changes its place among its siblings.
    static unsigned Version();
    static int NodeCount();  // alive, for leak tests
    static int StepsCount();

    // The first active component of the class in the scene.
    template <class T>
    static T* Find() {
        for (Node* root : Roots()) {
            if (T* found = root->GetBelow<T>()) return found;
        }
        return nullptr;
    }

    // ── parts of a frame, for this room ──
    static void StartOne(Component* component);
    static void DropIdle();
    static void Free(Node* node);

    // Destroys everything and forgets waiting actions; tests begin and end with it.
    static void Clear();
};
