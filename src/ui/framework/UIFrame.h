// The root of the whole interface: two layers of screens, loaded from their templates at first use and then kept.
#pragma once

#include <set>

#include "core/ActionEvent.h"
#include "ui/framework/Layers.h"

namespace Pellan::UIFramework {

class UIFrame final : public Component {
public:
    Value<bool> initializeOnAwake{this, "initializeOnAwake", true};
    Value<float> maxReferenceHeight{this, "maxReferenceHeight", 1680};
    Field<PanelUILayer> panelLayer{this, "panelLayer",
                                   kOptional};  // blank in the template: Initialize finds and prepares them
    Field<WindowUILayer> windowLayer{this, "windowLayer", kOptional};

    void Initialize();

    // Shows a screen by its class name, whatever its kind; loads its template when it was never asked for.
    void ShowScreen(const std::string& screenId, const ScreenPropertiesPtr& properties = nullptr);
    void HideScreen(const std::string& screenId);  // nothing for an unknown id
    void ShowPanel(const std::string& screenId, const ScreenPropertiesPtr& properties = nullptr);
    void HidePanel(const std::string& screenId);
    void OpenWindow(const std::string& screenId, const ScreenPropertiesPtr& properties = nullptr);
    void CloseWindow(const std::string& screenId);
    void CloseCurrentWindow();
    IUIScreenController* GetPanel(const std::string& screenId) const;
    bool IsPanelOpen(const std::string& panelId) const;
    bool IsWindowOpen(const std::string& screenId) const;  // from its first frame to its last
    bool IsScreenRegistered(const std::string& screenId) const;
    // Also says of which kind it is: "IWindowController", "IPanelController", or blank when nobody knows it.
    bool IsScreenRegistered(const std::string& screenId, std::string_view& type) const;
    void RegisterScreen(const std::string& screenId, IUIScreenController* controller);
    // Straight with one layer; the screen's node stays where it is.
    void RegisterPanel(const std::string& screenId, IPanelController* controller);
    void UnregisterPanel(const std::string& screenId, IPanelController* controller);
    void RegisterWindow(const std::string& screenId, IWindowController* controller);
    void UnregisterWindow(const std::string& screenId, IWindowController* controller);
    void HideAll(bool animate);
    void CloseAllWindows(bool animate);
    void HideAllPanels(bool animate);

    // Touches are off while anybody holds them: window transitions, a running career step.
    void BlockInput(const void* holder);
    void UnblockInput(const void* holder);

    void OnCreate() override;
    void OnFrame() override;

private:
    void UpdateAspectRatio();
    void ShowLanguage();
    int lastScreenWidth_ = -1, lastScreenHeight_ = -1;
    std::set<const void*> holders_;
    Listening listening_;
    bool languageChanged_ = false;  // and open screens still show the old one
};

// What the program gives the frame at its start.
struct UISettings {
    std::string frameTemplate = "UIFrame";
    std::vector<std::string> screensToRegister;  // made at the start; all others at first use
    bool deactivateScreenGOs = true;
    std::string firstScreen = "LoadingUI";
    UIFrame* CreateUIInstance(bool instanceAndRegisterScreens) const;
};

}  // namespace Pellan::UIFramework
