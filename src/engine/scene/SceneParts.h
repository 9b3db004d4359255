// Shared by the files of this folder only: the scene's state, and functions that run coroutines and hooks.
#pragma once

#include <string>
#include <vector>

#include "engine/base/Log.h"
#include "engine/scene/Component.h"

struct SceneState {
    std::vector<Node*> roots;
    std::vector<Component*> toStart;   // effective components whose OnStart has not run yet
    std::vector<Component*> perFrame;  // components with OnFrame or OnLateFrame
    std::vector<Node*> deadNodes;      // freed at the end of the frame
    std::vector<Component*> deadComponents;
    int nodeCount = 0;
    unsigned version = 0;
};
SceneState& TheSceneState();

void RunCoroutines();            // continues coroutines whose wait is over, then runs the actions of Later that are due
void RunEndOfFrameCoroutines();  // continues coroutines that wait for the end of the frame
void ClearCoroutines();          // also drops the waiting actions of Later
int CountCoroutines();

// Like RunAndLogErrors in Log.h, but makes the text for the log only after an exception: hundreds of hooks run in each
// frame.
template <class Work>
void RunHookAndLogErrors(const Component& component, const char* hookName, Work work) {
    try {
        work();
    } catch (...) {
        LogCurrentException(std::string(component.ClassName()) + "." + hookName);
    }
}
