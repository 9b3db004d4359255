// The two layers of the frame. Panels and pop-up windows are shown and hidden independently of each other. Other
// windows replace each other: when one closes, the next one in the queue opens, or else the one that was open before.
#pragma once

#include <deque>
#include <map>
#include <set>

#include "ui/framework/Screen.h"

namespace Pellan::UIFramework {

// Keeps the screens of one kind by id and routes requests to them.
class AUILayer : public Component {
public:
    virtual void Initialize() {}
    void RegisterScreen(const std::string& screenId, IUIScreenController* controller);
    void UnregisterScreen(const std::string& screenId, IUIScreenController* controller);
    IUIScreenController* GetScreen(const std::string& screenId) const;  // null for an unknown id, which is logged
    bool IsScreenRegistered(const std::string& screenId) const { return screens_.contains(screenId); }
    void ShowScreenById(const std::string& screenId, const ScreenPropertiesPtr& properties = nullptr);
    void HideScreenById(const std::string& screenId);
    virtual void HideAll(bool shouldAnimateWhenHiding);
    virtual void ReparentScreen(IUIScreenController* controller) = 0;  // moves the screen's node into the layer

protected:
    virtual void ShowScreen(IUIScreenController* screen, const ScreenPropertiesPtr& properties) = 0;
    virtual void HideScreen(IUIScreenController* screen) = 0;
    virtual void ProcessScreenRegister(IUIScreenController*) {}
    virtual void ProcessScreenUnregister(IUIScreenController*) {}

private:
    std::map<std::string, Ref<IUIScreenController>> screens_;
};

class PanelUILayer final : public AUILayer {
public:
    FieldList<Node> priorityLayers{this, "priorityLayers"};  // one for each PanelPriority, in that order
    bool IsPanelVisible(const std::string& panelId) const;
    void ReparentScreen(IUIScreenController* controller) override;

protected:
    void ShowScreen(IUIScreenController* screen, const ScreenPropertiesPtr& properties) override;
    void HideScreen(IUIScreenController* screen) override;
};

// The parent of all pop-ups. It keeps `darkenBgObject` right behind the newest one. That backdrop is inactive in the
// game's template: pop-ups that need a dark background have one of their own.
class WindowParaLayer final : public Component {
public:
    Field<Node> darkenBgObject{this, "darkenBgObject"};
    void AddScreen(Node* screen);
    void DarkenBG();
};

struct WindowHistoryEntry {
    Ref<IWindowController> Screen;
    ScreenPropertiesPtr Properties;
};

class WindowUILayer final : public AUILayer {
public:
    Field<WindowParaLayer> priorityParaLayer{this, "priorityParaLayer"};
    IWindowController* CurrentWindow() const { return current_.Get(); }
    // Raised when a window starts a transition, to block input, and when no window is in transition any more, to
    // unblock it.
    Signal<void()> RequestScreenBlock, RequestScreenUnblock;

    void HideAll(bool shouldAnimateWhenHiding) override;
    void ReparentScreen(IUIScreenController* controller) override;

protected:
    void ShowScreen(IUIScreenController* screen, const ScreenPropertiesPtr& properties) override;
    void HideScreen(IUIScreenController* screen) override;
    void ProcessScreenRegister(IUIScreenController* screen) override;
    void ProcessScreenUnregister(IUIScreenController* screen) override;

private:
    bool ShouldEnqueue(const IWindowController* window, const ScreenPropertiesPtr& properties) const;
    void DoShow(const WindowHistoryEntry& entry);
    void AddTransition(IUIScreenController* screen);
    void RemoveTransition(IUIScreenController* screen);
    void Forget(IUIScreenController* screen);  // removes the screen from all members below

    Ref<IWindowController> current_;
    std::deque<WindowHistoryEntry> queue_;
    std::vector<WindowHistoryEntry> history_;  // newest last
    std::set<IUIScreenController*> screensInTransition_;
};

}  // namespace Pellan::UIFramework
