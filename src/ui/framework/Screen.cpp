/*
 * Runs the life of a screen: showing checks and stores the properties, fills the screen, attaches
 * listeners and starts the in-transition; hiding detaches the listeners and starts the
 * out-transition. Both go through RunTransition, which ends in FinishTransition, at once or when
 * the animation calls back. A running transition number decides which callback still counts.
 */
#include "ui/framework/Screen.h"

#include "engine/base/Log.h"
#include "services/ClickTrailEntry.h"

namespace Pellan::UIFramework {

IUIScreenController::IUIScreenController() = default;
IUIScreenController::~IUIScreenController() = default;
IPanelController::IPanelController() = default;
IPanelController::~IPanelController() = default;

void IUIScreenController::Show(const ScreenPropertiesPtr& properties) {
    if (!AcceptsProperties(properties.get())) {
        // Null is always accepted, so the pointer can be dereferenced here.
        const auto& wrong = *properties;
        Log::Error("Properties passed have wrong type! (" + std::string(typeid(wrong).name()) + " instead of " +
                   std::string(AcceptedPropertiesClass()) + ")");
        return;
    }
    // Shown again during its out-transition: end that now, so that the screen opens as if it had been hidden.
    if (isHiding_) FinishTransition(false);
    SetProperties(properties);
    HierarchyFixOnShow();
    OnFitScreen();
    OnPropertiesSet();
    // A screen that is shown again while open keeps its listeners; attaching them twice would run
    // each action twice.
    if (!isListenerAdded_) {
        isListenerAdded_ = true;
        AddListeners();
    }
    // Without animIn, InTransitionFinished is raised before AfterActive; on a screen that is
    // already active it comes after.
    if (!GetNode()->IsActiveSelf()) {
        RunTransition(animIn, true);
        AfterActive();
    } else {
        AfterActive();
        InTransitionFinished.Raise(this);
    }
}

// Listeners go first, so the screen no longer reacts while it animates out. An inactive screen
// skips the animation. Without a transition, OutTransitionFinished is raised before WhileHiding is
// called.
void IUIScreenController::Hide(bool animate) {
    DetachListeners();
    const bool active = GetNode()->IsActiveSelf();
    RunTransition(animate && active ? animOut.Get() : nullptr, false);
    WhileHiding();
}

void IUIScreenController::RunTransition(ATransitionComponent* transition, bool visible) {
    const int number = ++transitionNumber_;
    isHiding_ = !visible && transition;
    if (!transition) {
        GetNode()->SetActive(visible);
        FinishTransition(visible);
        return;
    }
    if (visible) GetNode()->SetActive(true);
    // The animation may outlive the screen or be overtaken by another transition. If a screen is
    // hidden during in-transition 1, the number becomes 2 and the late callback of 1 does nothing.
    transition->Animate(GetNode(), [self = Ref<IUIScreenController>(this), number, visible] {
        if (self && self->transitionNumber_ == number) self->FinishTransition(visible);
    });
}

void IUIScreenController::FinishTransition(bool visible) {
    // Counts up here too, so that a callback of the transition just ended cannot finish it a
    // second time.
    ++transitionNumber_;
    isHiding_ = false;
    isVisible_ = visible;
    if (!visible) GetNode()->SetActive(false);
    (visible ? InTransitionFinished : OutTransitionFinished).Raise(this);
}

void IUIScreenController::DetachListeners() {
    if (!isListenerAdded_) return;
    isListenerAdded_ = false;
    RemoveListeners();
    for (const auto& detach : std::exchange(detachActions_, {})) detach();
}

void IUIScreenController::OnDestroy() {
    // Raised before the signals are cleared, as its listeners would not hear it otherwise.
    ScreenDestroyed.Raise(this);
    for (auto* signal : {&InTransitionFinished, &OutTransitionFinished, &CloseRequest, &ScreenDestroyed})
        signal->DetachAll();
    DetachListeners();
}

void IUIScreenController::On(Button* button, std::function<void()> action) {
    if (!button) return;
    const SignalKey key = button->onClick.Attach([this, name = button->GetNode()->Name(), action = std::move(action)] {
        const ClickTrailEntry press(ScreenId, name);
        action();
    });
    // Holds a Ref because the button may be destroyed before the screen is hidden.
    detachActions_.push_back([button = Ref<Button>(button), key] {
        if (button) button->onClick.Detach(key);
    });
}

void IPanelController::HierarchyFixOnShow() {
    sibling == PanelSibling::First ? GetNode()->SetAsFirstSibling() : GetNode()->SetAsLastSibling();
}

void IWindowController::HierarchyFixOnShow() { GetNode()->SetAsLastSibling(); }

}  // namespace Pellan::UIFramework

template class Field<ATransitionComponent>;
template class Value<PanelSibling>;
template class Value<PanelPriority>;
template class Signal<void(IUIScreenController*)>;
template class Pellan::UIFramework::AUIScreenController<IPanelController, PanelProperties>;
template class Pellan::UIFramework::APanelController<PanelProperties>;
