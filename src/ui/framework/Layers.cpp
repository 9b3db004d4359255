/*
 * Keeps screens by id and shows or hides them. AUILayer does the lookup and leaves the rest to
 * ShowScreen and HideScreen of the derived layer. The panel layer passes both straight on to the
 * screen. The window layer has one current window, a history to go back through and a queue of
 * windows that wait, while pop-ups stay outside all but the queue. It also asks for input to be
 * blocked until the last transition has ended.
 */
#include "ui/framework/Layers.h"

#include <fmt/format.h>

#include "engine/base/Log.h"

namespace Pellan::UIFramework {

// ── panels and windows ──

void AUILayer::RegisterScreen(const std::string& screenId, IUIScreenController* controller) {
    if (IsScreenRegistered(screenId)) {
        Log::Error("[AUILayerController] Screen controller already registered for id: " + screenId);
        return;
    }
    controller->ScreenId = screenId;
    screens_[screenId] = controller;
    controller->ScreenDestroyed.Attach([this](IUIScreenController* screen) {
        // The screen may have been unregistered before it was destroyed; without this test that
        // would log an error.
        if (IsScreenRegistered(screen->ScreenId)) UnregisterScreen(screen->ScreenId, screen);
    });
    ProcessScreenRegister(controller);
}

void AUILayer::UnregisterScreen(const std::string& screenId, IUIScreenController* controller) {
    if (!IsScreenRegistered(screenId)) {
        Log::Error("[AUILayerController] Screen controller not registered for id: " + screenId);
        return;
    }
    screens_.erase(screenId);
    ProcessScreenUnregister(controller);
}

IUIScreenController* AUILayer::GetScreen(const std::string& screenId) const {
    const auto found = screens_.find(screenId);
    if (found != screens_.end()) return found->second.Get();
    Log::Error("[AUILayerController] Screen controller not registered for id: " + screenId);
    return nullptr;
}

void AUILayer::ShowScreenById(const std::string& screenId, const ScreenPropertiesPtr& properties) {
    const auto found = screens_.find(screenId);
    if (found == screens_.end()) {
        Log::Error("[AUILayerController] Screen ID " + screenId +
                   (properties ? " not registered!" : " not registered to this layer!"));
        return;
    }
    ShowScreen(found->second.Get(), properties);
}

void AUILayer::HideScreenById(const std::string& screenId) {
    const auto found = screens_.find(screenId);
    if (found == screens_.end()) {
        Log::Error("[AUILayerController] Could not hide Screen ID " + screenId +
                   " as it is not registered to this layer!");
        return;
    }
    HideScreen(found->second.Get());
}

void AUILayer::HideAll(bool shouldAnimateWhenHiding) {
    const auto screens = screens_;  // a copy: a hook may open another screen for the first time
    for (const auto& [id, screen] : screens) {
        if (screen) screen->Hide(shouldAnimateWhenHiding);
    }
}

// ── panels ──

bool PanelUILayer::IsPanelVisible(const std::string& panelId) const {
    // Tests the registration first because GetScreen logs an error for an unknown id, and asking
    // about such a panel is allowed.
    return IsScreenRegistered(panelId) && GetScreen(panelId)->IsVisible();
}

void PanelUILayer::ReparentScreen(IUIScreenController* controller) {
    Node* parent = GetNode();
    if (const auto* panel = dynamic_cast<IPanelController*>(controller)) {
        // The priority serves as an index into priorityLayers. With three entries, a priority of 3
        // or more puts the panel directly under this layer.
        const int index = static_cast<int>(panel->Priority());
        if (index < priorityLayers.Count()) parent = priorityLayers[index];
    }
    controller->GetNode()->SetParent(parent);
}

void PanelUILayer::ShowScreen(IUIScreenController* screen, const ScreenPropertiesPtr& properties) {
    screen->Show(properties);
}

void PanelUILayer::HideScreen(IUIScreenController* screen) { screen->Hide(true); }

// ── windows ──

void WindowParaLayer::AddScreen(Node* screen) { screen->SetParent(GetNode()); }

void WindowParaLayer::DarkenBG() {
    // As the last sibling it covers the pop-ups that are already open.
    if (darkenBgObject) darkenBgObject->SetAsLastSibling();
}

void WindowUILayer::ReparentScreen(IUIScreenController* controller) {
    const auto* window = dynamic_cast<IWindowController*>(controller);
    if (window && window->IsPopup() && priorityParaLayer) {
        priorityParaLayer->AddScreen(controller->GetNode());
        return;
    }
    // Only logged: the screen is still attached to this layer.
    if (!window) Log::Error("[WindowUILayer] Screen " + controller->GetNode()->Name() + " is not a Window!");
    controller->GetNode()->SetParent(GetNode());
}

void WindowUILayer::ProcessScreenRegister(IUIScreenController* screen) {
    // A transition in either direction ends the block for its screen.
    screen->InTransitionFinished.Attach([this](IUIScreenController* sender) { RemoveTransition(sender); });
    screen->OutTransitionFinished.Attach([this](IUIScreenController* sender) { RemoveTransition(sender); });
    screen->CloseRequest.Attach([this](IUIScreenController* sender) { HideScreen(sender); });
}

void WindowUILayer::ProcessScreenUnregister(IUIScreenController* screen) { Forget(screen); }

void WindowUILayer::Forget(IUIScreenController* screen) {
    const auto refersToScreen = [&](const WindowHistoryEntry& entry) {
        // Entries whose window no longer exists are dropped along with those of this screen.
        return !entry.Screen || entry.Screen.Get() == screen;
    };
    std::erase_if(queue_, refersToScreen);
    std::erase_if(history_, refersToScreen);
    if (current_.Get() == screen) current_ = nullptr;
    // A window that goes away in the middle of a transition may not report its end, which would
    // leave input blocked.
    RemoveTransition(screen);
}

bool WindowUILayer::ShouldEnqueue(const IWindowController* window, const ScreenPropertiesPtr& properties) const {
    // With nothing open and nothing waiting, even a window with priority Enqueue opens at once.
    // Pop-ups never become current_, so an open pop-up alone does not make others wait.
    if (!current_ && queue_.empty()) return false;
    const auto* windowProperties = dynamic_cast<const WindowProperties*>(properties.get());
    const bool overridesTemplate = windowProperties && windowProperties->SuppressTemplateProperties;
    return (overridesTemplate ? windowProperties->WindowQueuePriority : window->WindowQueuePriority()) ==
           WindowPriority::Enqueue;
}

void WindowUILayer::ShowScreen(IUIScreenController* screen, const ScreenPropertiesPtr& properties) {
    // The cast is unchecked, so only windows may be registered with this layer.
    auto* window = static_cast<IWindowController*>(screen);
    if (ShouldEnqueue(window, properties)) {
        queue_.push_back({window, properties});
    } else {
        DoShow({window, properties});
    }
}

void WindowUILayer::DoShow(const WindowHistoryEntry& entry) {
    IWindowController* window = entry.Screen.Get();
    if (!window) return;
    // Properties of the wrong class: Show only logs the error. The window must not enter the history or block input.
    if (!window->AcceptsProperties(entry.Properties.get())) return window->Show(entry.Properties);
    if (current_ == window) {
        Log::Warning(fmt::format(
            "[WindowUILayer] The requested WindowId ({0}) is already open! This will add a duplicate to the history "
            "and "
            "might cause inconsistent behaviour. It is recommended that if you need to open the samescreen multiple "
            "times "
            "(eg: when implementing a warning message pop-up), it closes itself upon the player inputthat triggers the "
            "continuation of the flow.",
            window->ScreenId));
        window->Hide(true);
    } else if (current_ && current_->HideOnForegroundLost() && !window->IsPopup()) {
        // The covered window keeps its history entry, so closing the new one brings it back. A
        // pop-up leaves the window below it visible.
        current_->Hide(true);
    }
    // The current window is thus the top entry of the history, with the earlier ones below it.
    if (!window->IsPopup()) history_.push_back(entry);
    // Must precede Show: a window without a transition may report its end from within Show, and a
    // mark set after that would never be removed.
    AddTransition(window);
    if (window->IsPopup() && priorityParaLayer) priorityParaLayer->DarkenBG();
    try {
        window->Show(entry.Properties);
    } catch (...) {
        // Without this, input would stay blocked: the transition never ends. The caller still gets the exception.
        Forget(window);
        window->Hide(false);
        throw;
    }
    // current_ keeps the window underneath, so nothing has to be reopened when the pop-up closes.
    if (window->IsPopup()) return;
    current_ = window;
    if (priorityParaLayer) priorityParaLayer->GetNode()->SetAsLastSibling();  // pop-ups stay above
}

void WindowUILayer::HideScreen(IUIScreenController* screen) {
    auto* window = static_cast<IWindowController*>(screen);
    // Closing a pop-up neither advances the queue nor goes back in the history.
    if (window->IsPopup()) return window->Hide(true);
    if (current_ != window) {
        Log::Warning(
            fmt::format("[WindowUILayer] Hide requested on WindowId {0} but that's not the currently open one ({1})! "
                        "Ignoring request.",
                        window->ScreenId, current_ ? current_->ScreenId : "current is null"));
        return;
    }
    // DoShow adds no history entry for a pop-up, and the caller's properties may have turned this one into a normal
    // window since.
    if (!history_.empty() && history_.back().Screen == window) history_.pop_back();
    AddTransition(window);
    window->Hide(true);
    // Cleared before DoShow, which would otherwise hide the closing window a second time or take a
    // reopened one for a duplicate.
    current_ = nullptr;
    // Waiting windows go before earlier ones. With Z below A and B waiting, closing A opens B, and
    // closing B returns to Z.
    if (!queue_.empty()) {
        const WindowHistoryEntry next = std::move(queue_.front());
        queue_.pop_front();
        DoShow(next);
    } else if (!history_.empty()) {
        const WindowHistoryEntry previous = std::move(history_.back());
        // DoShow adds the entry again, so leaving it here would make the window appear twice in
        // the history.
        history_.pop_back();
        DoShow(previous);
    }
}

void WindowUILayer::HideAll(bool shouldAnimateWhenHiding) {
    // This hides each screen directly, not through HideScreen, so no waiting or earlier window
    // opens in between. The state that HideScreen would have updated is reset below.
    AUILayer::HideAll(shouldAnimateWhenHiding);
    current_ = nullptr;
    history_.clear();
}

void WindowUILayer::AddTransition(IUIScreenController* screen) {
    // A screen that is already marked needs only one RemoveTransition, however often it was added.
    screensInTransition_.insert(screen);
    RequestScreenBlock.Raise();
}

void WindowUILayer::RemoveTransition(IUIScreenController* screen) {
    screensInTransition_.erase(screen);
    // If A and B are both in transition, the end of A changes nothing yet; only the end of B
    // releases input. The event is also raised for a screen that was not marked, such as a closing
    // pop-up, so its receiver must accept repeats.
    if (screensInTransition_.empty()) RequestScreenUnblock.Raise();
}

}  // namespace Pellan::UIFramework
