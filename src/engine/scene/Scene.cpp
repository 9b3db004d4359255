/*
 * Runs the stages of a frame in a fixed order over the lists of one shared SceneState. Hooks may
 * create, switch off or destroy objects while those lists are being walked, so the loops go by
 * index and test each component's flags just before its hook. The lists are cleaned and memory is
 * freed after the last stage, or in Clear.
 */
#include "engine/scene/Scene.h"

#include "engine/base/Clock.h"
#include "engine/base/MainThreadQueue.h"
#include "engine/base/Preferences.h"
#include "engine/scene/SceneParts.h"
#include "engine/scene/Tween.h"

SceneState& TheSceneState() {
    static SceneState& state = *new SceneState;  // never destroyed: objects may outlive main
    return state;
}

namespace {
Signal<void()>& StageSignal(int index) {
    static Signal<void()> stages[3];
    return stages[index];
}

// An exception in one listener stops neither the others nor the rest of the frame.
void RaiseStage(const char* name, const Signal<void()>& stage) {
    stage.RaiseWithErrorGuard([name](const auto& call) { RunAndLogErrors(name, call); });
}

void RunStartHooks() {
    // Loop by index: OnStart may make more components appear, which start in the same round.
    auto& components = TheSceneState().toStart;
    // The size is read anew in each pass, and the list is cleared only afterwards, so entries
    // added by a hook are reached too.
    for (std::size_t i = 0; i < components.size(); ++i) Scene::StartComponent(components[i]);
    components.clear();
}

void FreeDestroyedObjects() {
    auto& state = TheSceneState();
    const auto isDestroyed = [](Component* component) { return !component->Alive(); };
    // Both component lists must lose their destroyed entries before anything is deleted; otherwise
    // they would keep pointers to freed memory.
    std::erase_if(state.toStart, isDestroyed);
    Scene::UnlistInactiveComponents();
    const auto nodes = std::exchange(state.deadNodes, {});
    const auto components = std::exchange(state.deadComponents, {});
    for (Component* component : components) delete component;
    for (Node* node : nodes) Scene::Free(node);
}
}  // namespace

Signal<void()>& Scene::OnInput() { return StageSignal(0); }
Signal<void()>& Scene::OnLayout() { return StageSignal(1); }
Signal<void()>& Scene::OnDraw() { return StageSignal(2); }

const std::vector<Node*>& Scene::Roots() { return TheSceneState().roots; }
unsigned Scene::Version() { return TheSceneState().version; }
int Scene::NodeCount() { return TheSceneState().nodeCount; }
int Scene::CoroutineCount() { return CountCoroutines(); }

void Scene::StartComponent(Component* component) {
    if (!component->Alive() || !component->effective_ || component->started_) return;
    // Set before the hook runs, so that an OnStart that throws or leads back here is not run
    // twice.
    component->started_ = true;
    RunHookAndLogErrors(*component, "OnStart", [&] { component->OnStart(); });
}

// Removes components that are not effective any more from the list. RefreshActiveAndEnabled adds them again.
void Scene::UnlistInactiveComponents() {
    std::erase_if(TheSceneState().perFrame, [](Component* component) {
        if (component->Alive() && component->effective_) return false;
        component->listed_ = false;
        return true;
    });
}

// Frees the nodes below first. The list of dead nodes must therefore hold only the top of each
// destroyed tree, or a child would be deleted twice.
void Scene::Free(Node* node) {
    for (Node* child : node->children_) Free(child);
    delete node;
}

void Scene::RunFrame(double seconds) {
    Clock::BeginFrame(seconds);
    RaiseStage("input", OnInput());
    MainThreadQueue::RunFrame();
    RunStartHooks();

    auto& perFrame = TheSceneState().perFrame;
    // With the count fixed here, a component that joins during OnFrame waits for the next frame.
    // The list must not shrink during either loop.
    std::size_t count = perFrame.size();
    for (std::size_t i = 0; i < count; ++i) {
        Component* component = perFrame[i];
        if (component->hasFrame_ && component->effective_) {
            RunHookAndLogErrors(*component, "OnFrame", [&] { component->OnFrame(); });
        }
    }
    RunCoroutines();
    Tweens::RunFrame();
    count = perFrame.size();
    for (std::size_t i = 0; i < count; ++i) {
        Component* component = perFrame[i];
        if (component->hasLateFrame_ && component->effective_ && component->started_) {
            RunHookAndLogErrors(*component, "OnLate", [&] { component->OnLateFrame(); });
        }
    }
    // Second round, so that components made by OnFrame, coroutines or tweens have started before
    // layout and drawing.
    RunStartHooks();
    RaiseStage("layout", OnLayout());
    RaiseStage("drawing", OnDraw());
    RunEndOfFrameCoroutines();
    FreeDestroyedObjects();
    Preferences::Flush();
}

void Scene::Clear() {
    while (!Roots().empty()) Roots().back()->Destroy();
    ClearCoroutines();
    Tweens::Clear();
    FreeDestroyedObjects();
}
