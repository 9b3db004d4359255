// Shared by the files of this folder only: the scene's lists and the stages of timed steps.
#pragma once

#include <string>
#include <vector>

#include "engine/base/Log.h"
#include "engine/scene/Component.h"

struct SceneLists {
    std::vector<Node*> roots;
    std::vector<Component*> toStart;   // effective, OnStart not run yet
    std::vector<Component*> perFrame;  // have a frame or late hook
    std::vector<Node*> deadNodes;      // freed at the end of the frame
    std::vector<Component*> deadComponents;
    int nodes = 0;
    unsigned version = 0;
};
SceneLists& TheLists();

void RunSteps();       // the stage of timed steps
void RunEndOfFrame();  // those that wait for the end of the frame
void ClearSteps();
int CountSteps();

// Like Border in Log.h, but makes the text for the log only after an exception: hundreds of hooks run in each frame.
template <class Work>
void Guard(const Component& component, const char* hook, Work work) {
    try {
        work();
    } catch (...) {
        LogCaught(std::string(component.ClassName()) + "." + hook);
    }
}
