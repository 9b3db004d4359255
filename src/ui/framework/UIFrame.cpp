/*
 * Loads screens from templates, registers them with the panel or window layer and passes requests
 * on to that layer. ShowScreen is the path for a screen that may not exist yet: it makes the node,
 * switches it off, registers it and then opens it. Initialize must have found the layers first,
 * since requests for a missing layer have no effect. The set of holders decides whether the canvas
 * takes touches, and also delays the refresh after a change of language. CreateUIInstance builds
 * the frame and the screens that are wanted from the start.
 */
#include "ui/framework/UIFrame.h"

#include "core/ActionManager.h"
#include "engine/base/Log.h"
#include "engine/canvas/Canvas.h"
#include "engine/canvas/List.h"
#include "engine/template/Templates.h"
#include "services/BuglyLogManager.h"

namespace Pellan::UIFramework {

void UIFrame::OnCreate() {
    if (initializeOnAwake) Initialize();
    UpdateAspectRatio();
    listeners_.Add(ActionManager::I18n::OnLoadLanguageI18nFile, [this] {
        // The event only sets the flag. If touches are blocked now, OnFrame tries again in each
        // frame until the refresh can run.
        languageChanged_ = true;
        RefreshAfterLanguageChange();
    });
}

void UIFrame::OnFrame() {
    UpdateAspectRatio();
    RefreshAfterLanguageChange();
}

// Updates open screens after a change of language. It waits while touches are blocked: then a window is opening or
// closing, or a career step is changing the data that the screens show.
void UIFrame::RefreshAfterLanguageChange() {
    if (!languageChanged_ || !holders_.empty()) return;
    languageChanged_ = false;
    for (List* list : GetNode()->GetAllInChildren<List>()) list->RebindRows();
    // The screens are collected as Ref first, because a handler may destroy another screen. The
    // loop then skips those that are gone.
    std::vector<Ref<IUIScreenController>> screens;
    for (auto* screen : GetNode()->GetAllInChildren<IUIScreenController>()) screens.emplace_back(screen);
    for (const auto& screen : screens) {
        if (screen && screen->IsOpen()) RunAndLogErrors(screen->ScreenId, [&] { screen->OnLanguageChange(); });
    }
}

// A layer that is already set is skipped, so a second call neither sets it up again nor attaches
// its handlers twice. That is also why a layer set in the template would stay without its setup.
void UIFrame::Initialize() {
    if (!panelLayer) {
        panelLayer.Set(GetNode()->GetInChildren<PanelUILayer>(true));
        if (panelLayer) {
            panelLayer->Initialize();
        } else {
            Log::Error("[UI Frame] UI Frame lacks Panel Layer!");
        }
    }
    if (!windowLayer) {
        windowLayer.Set(GetNode()->GetInChildren<WindowUILayer>(true));
        if (windowLayer) {
            windowLayer->Initialize();
            // The layer's own address serves as the holder, so the end of a window's transition
            // doesn't release a block that someone else holds.
            windowLayer->RequestScreenBlock.Attach([this] { BlockInput(windowLayer.Get()); });
            windowLayer->RequestScreenUnblock.Attach([this] { UnblockInput(windowLayer.Get()); });
        } else {
            Log::Error("[UI Frame] UI Frame lacks Window Layer!");
        }
    }
}

void UIFrame::UpdateAspectRatio() {
    const auto& camera = Canvas::Camera();
    // The stored size starts at -1, so the first call gets past this check. Later calls return
    // here until the width or height changes, which keeps the check in each frame cheap.
    if (camera.Width() == lastScreenWidth_ && camera.Height() == lastScreenHeight_) return;
    lastScreenWidth_ = camera.Width();
    lastScreenHeight_ = camera.Height();
    // A size below 1 is remembered but not fitted. When the window gets a real size again, it
    // differs from the stored one and the content is fitted then.
    if (lastScreenWidth_ >= 1 && lastScreenHeight_ >= 1) Canvas::Main().FitContentToWindow(maxReferenceHeight);
}

void UIFrame::ShowScreen(const std::string& screenId, const ScreenPropertiesPtr& properties) {
    BuglyLogManager::LogWindowOpen(screenId);
    // The old node has to go before the check below, which makes a new screen only if the id is no
    // longer registered.
    if (Templates::ShouldReadAgain(screenId)) {
        for (AUILayer* layer : std::initializer_list<AUILayer*>{panelLayer.Get(), windowLayer.Get()}) {
            if (layer && layer->IsScreenRegistered(screenId)) layer->GetScreen(screenId)->GetNode()->Destroy();
        }
    }
    if (!IsScreenRegistered(screenId)) {
        if (!Templates::Has(screenId)) {
            Log::Error("The template of the screen " + screenId + " is missing.");
            return;
        }
        // The node starts as a child of the frame; RegisterScreen moves it into its layer.
        Node* screenNode = Templates::Make(screenId, GetNode());
        Templates::Forget(screenId);
        if (!screenNode) return;
        auto* controller = screenNode->Get<IUIScreenController>();
        if (!controller) {
            Log::Error("The template of " + screenId + " carries no screen.");
            screenNode->Destroy();
            return;
        }
        screenNode->SetActive(false);  // so that its in-transition plays when OpenWindow or ShowPanel shows it
        RegisterScreen(screenId, controller);
    }
    // Only windows take WindowProperties. A screen that gets the wrong kind keeps the properties that it has.
    const auto windowProperties = std::dynamic_pointer_cast<WindowProperties>(properties);
    // The layer that holds the screen decides, not the method the caller chose or the kind of
    // properties. So UIController::ShowPanel opens a window if the id belongs to one.
    if (windowLayer && windowLayer->IsScreenRegistered(screenId)) {
        OpenWindow(screenId, windowProperties);
    } else {
        ShowPanel(screenId, windowProperties ? nullptr : properties);
    }
}

// The window layer is asked first, so an id registered in both layers closes the window and leaves
// the panel alone.
void UIFrame::HideScreen(const std::string& screenId) {
    if (windowLayer && windowLayer->IsScreenRegistered(screenId)) {
        CloseWindow(screenId);
    } else if (panelLayer && panelLayer->IsScreenRegistered(screenId)) {
        HidePanel(screenId);
    }
}

void UIFrame::ShowPanel(const std::string& screenId, const ScreenPropertiesPtr& properties) {
    if (panelLayer) panelLayer->ShowScreenById(screenId, properties);
}
void UIFrame::HidePanel(const std::string& screenId) {
    if (panelLayer) panelLayer->HideScreenById(screenId);
}
void UIFrame::OpenWindow(const std::string& screenId, const ScreenPropertiesPtr& properties) {
    if (windowLayer) windowLayer->ShowScreenById(screenId, properties);
}
void UIFrame::CloseWindow(const std::string& screenId) {
    if (windowLayer) windowLayer->HideScreenById(screenId);
}
void UIFrame::CloseCurrentWindow() {
    if (windowLayer && windowLayer->CurrentWindow()) CloseWindow(windowLayer->CurrentWindow()->ScreenId);
}
IUIScreenController* UIFrame::GetPanel(const std::string& screenId) const {
    return panelLayer ? panelLayer->GetScreen(screenId) : nullptr;
}
bool UIFrame::IsPanelOpen(const std::string& panelId) const {
    return panelLayer && panelLayer->IsPanelVisible(panelId);
}
bool UIFrame::IsWindowOpen(const std::string& screenId) const {
    // The registration is checked first, because the node is read through the result of GetScreen
    // without a null check.
    return windowLayer && windowLayer->IsScreenRegistered(screenId) &&
           windowLayer->GetScreen(screenId)->GetNode()->IsActive();
}
// The type is cleared first, so an old value from the caller can't pass for a result. Like
// HideScreen, this prefers the window layer.
bool UIFrame::IsScreenRegistered(const std::string& screenId, std::string_view& type) const {
    type = {};
    if (windowLayer && windowLayer->IsScreenRegistered(screenId)) {
        type = TypeName<IWindowController>();
    } else if (panelLayer && panelLayer->IsScreenRegistered(screenId)) {
        type = TypeName<IPanelController>();
    }
    return !type.empty();
}

bool UIFrame::IsScreenRegistered(const std::string& screenId) const {
    std::string_view type;
    return IsScreenRegistered(screenId, type);
}

void UIFrame::RegisterScreen(const std::string& screenId, IUIScreenController* controller) {
    // A controller that isn't a window goes to the panel layer. The casts give both branches the
    // common type AUILayer*, which the conditional operator needs.
    AUILayer* layer = dynamic_cast<IWindowController*>(controller) ? static_cast<AUILayer*>(windowLayer.Get())
                                                                   : static_cast<AUILayer*>(panelLayer.Get());
    if (!layer) {
        Log::Error("The frame has no layer for the screen " + screenId);
        return;
    }
    layer->RegisterScreen(screenId, controller);
    layer->ReparentScreen(controller);
}

void UIFrame::RegisterPanel(const std::string& screenId, IPanelController* controller) {
    if (panelLayer) panelLayer->RegisterScreen(screenId, controller);
}
void UIFrame::UnregisterPanel(const std::string& screenId, IPanelController* controller) {
    if (panelLayer) panelLayer->UnregisterScreen(screenId, controller);
}
void UIFrame::RegisterWindow(const std::string& screenId, IWindowController* controller) {
    if (windowLayer) windowLayer->RegisterScreen(screenId, controller);
}
void UIFrame::UnregisterWindow(const std::string& screenId, IWindowController* controller) {
    if (windowLayer) windowLayer->UnregisterScreen(screenId, controller);
}

void UIFrame::HideAll(bool animate) {
    CloseAllWindows(animate);
    HideAllPanels(animate);
}
void UIFrame::CloseAllWindows(bool animate) {
    if (windowLayer) windowLayer->HideAll(animate);
}
void UIFrame::HideAllPanels(bool animate) {
    if (panelLayer) panelLayer->HideAll(animate);
}

void UIFrame::BlockInput(const void* holder) {
    // A set counts each holder once: after two blocks by the same holder, one UnblockInput
    // releases it. The address only identifies the holder and is never read through.
    holders_.insert(holder);
    Canvas::Main().takesTouches = false;
}

void UIFrame::UnblockInput(const void* holder) {
    holders_.erase(holder);
    // If the window layer and a career step both block, touches return only when the second of
    // them lets go. Releasing an unknown holder changes nothing.
    Canvas::Main().takesTouches = holders_.empty();
}

// Returns null if the template can't be made or carries no UIFrame. With the argument false, the
// frame comes back without any of the listed screens.
UIFrame* UISettings::CreateUIInstance(bool instanceAndRegisterScreens) const {
    Node* frameNode = Templates::Make(frameTemplate, Canvas::Main().Content()->GetNode());
    auto* frame = frameNode ? frameNode->Get<UIFrame>() : nullptr;
    if (!frame || !instanceAndRegisterScreens) return frame;
    for (const std::string& name : screensToRegister) {
        Node* screen = Templates::Make(name, frameNode);
        auto* controller = screen ? screen->Get<IUIScreenController>() : nullptr;
        if (!controller) {
            Log::Error("[UIConfig] Screen doesn't contain a ScreenController! Skipping " + name);
            if (screen) screen->Destroy();
            // One faulty template costs only its own screen; the rest of the list is still
            // created.
            continue;
        }
        // The frame needs its layers by now. Without them RegisterScreen only logs an error, and
        // the node stays directly under the frame.
        frame->RegisterScreen(name, controller);
        if (deactivateScreenGOs) screen->SetActive(false);
    }
    return frame;
}

}  // namespace Pellan::UIFramework
