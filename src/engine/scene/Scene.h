// The one scene, and the order of a frame.
#pragma once

#include "engine/base/Signal.h"
#include "engine/scene/Component.h"

class Scene {
public:
    // Runs one frame of this many seconds. Its stages are: input, posted work, OnStart, OnFrame, timed steps, delayed
    // and next-frame actions, tweens, OnLate, OnStart of new components, layout, drawing, steps that wait for the end
    // of the frame, freeing of destroyed objects, saving of preferences.
    static void RunFrame(double seconds);

    // Stages of a frame that other folders attach to.
    static Signal<void()>& OnInput();
    static Signal<void()>& OnLayout();
    static Signal<void()>& OnDraw();

    static const std::vector<Node*>& Roots();
    // Increases whenever an active node or component is added, removed, switched on or off, or moved among its
    // siblings.
    static unsigned Version();
    static int NodeCount();  // alive, for leak tests
    static int StepsCount();

    // The first component of the class, leaving out nodes that are switched off and all below them. Without one on
    // the screen, this may be one in a template, which is a tree of the scene, too.
    template <class T>
    static T* Find() {
        for (Node* root : Roots()) {
            if (T* found = root->GetBelow<T>()) return found;
        }
        return nullptr;
    }

    // ── parts of a frame, for this folder only ──
    static void StartOne(Component* component);
    static void DropIdle();
    static void Free(Node* node);

    // Destroys everything and forgets waiting actions. For the end of the program, and between tests.
    static void Clear();
};
