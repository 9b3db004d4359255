// The root of all screens: a layer of panels and a layer of windows. A screen is loaded from its template when it is
// first shown, and then kept.
#pragma once

#include <set>

#include "core/ActionEvent.h"
#include "ui/framework/Layers.h"

namespace Pellan::UIFramework {

class UIFrame final : public Component {
public:
    Value<bool> initializeOnAwake{this, "initializeOnAwake", true};
    Value<float> maxReferenceHeight{this, "maxReferenceHeight", 1680};
    // Don't set these in the template: Initialize finds the layers and sets them up.
    Field<PanelUILayer> panelLayer{this, "panelLayer", kOptional};
    Field<WindowUILayer> windowLayer{this, "windowLayer", kOptional};

    void Initialize();

    // Shows a panel or window by its class name. Loads it first if it was never shown before.
    void ShowScreen(const std::string& screenId, const ScreenPropertiesPtr& properties = nullptr);
    void HideScreen(const std::string& screenId);  // does nothing for an unknown id
    void ShowPanel(const std::string& screenId, const ScreenPropertiesPtr& properties = nullptr);
    void HidePanel(const std::string& screenId);
    void OpenWindow(const std::string& screenId, const ScreenPropertiesPtr& properties = nullptr);
    void CloseWindow(const std::string& screenId);
    void CloseCurrentWindow();
    IUIScreenController* GetPanel(const std::string& screenId) const;
    bool IsPanelOpen(const std::string& panelId) const;
    bool IsWindowOpen(const std::string& screenId) const;  // also while it opens or closes
    bool IsScreenRegistered(const std::string& screenId) const;
    // `type` receives "IWindowController" or "IPanelController", or "" when the screen is not registered.
    bool IsScreenRegistered(const std::string& screenId, std::string_view& type) const;
    void RegisterScreen(const std::string& screenId, IUIScreenController* controller);
    // These register a screen with one layer. Unlike RegisterScreen, they don't move its node into the layer.
    void RegisterPanel(const std::string& screenId, IPanelController* controller);
    void UnregisterPanel(const std::string& screenId, IPanelController* controller);
    void RegisterWindow(const std::string& screenId, IWindowController* controller);
    void UnregisterWindow(const std::string& screenId, IWindowController* controller);
    void HideAll(bool animate);
    void CloseAllWindows(bool animate);
    void HideAllPanels(bool animate);

    // Touches are blocked as long as there is a holder: a window in transition, or a running career step.
    void BlockInput(const void* holder);
    void UnblockInput(const void* holder);

    void OnCreate() override;
    void OnFrame() override;

private:
    void UpdateAspectRatio();
    void RefreshAfterLanguageChange();
    int lastScreenWidth_ = -1, lastScreenHeight_ = -1;
    std::set<const void*> holders_;
    ScopedListeners listeners_;
    bool languageChanged_ = false;  // true: open screens still show the old language
};

// The program's settings for the frame.
struct UISettings {
    std::string frameTemplate = "UIFrame";
    std::vector<std::string> screensToRegister;  // created at the start; all others when first shown
    bool deactivateScreenGOs = true;
    std::string firstScreen = "LoadingUI";
    UIFrame* CreateUIInstance(bool instanceAndRegisterScreens) const;
};

}  // namespace Pellan::UIFramework
