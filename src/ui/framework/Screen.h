// The base classes of screens. A screen is a component on the root of its template and overrides the hooks it needs:
//     class HelpUI : public APanelController<HelpProperties> {
//         Field<Text> title{this, "title"};
//         Field<Button> closeBtn{this, "closeBtn"};
//         void AddListeners() override { On(closeBtn, [this] { UIController::Instance().HidePanel<HelpUI>(); }); }
//         void OnPropertiesSet() override { title->text = Properties().title; }
//     };
// Showing it calls OnCreate (the first time only), OnFitScreen, OnPropertiesSet, AddListeners (not when it is open
// already) and AfterActive, in this order. Hiding it calls RemoveListeners and WhileHiding.
#pragma once

#include <functional>
#include <type_traits>
#include <vector>

#include "engine/base/Signal.h"
#include "engine/canvas/Button.h"
#include "engine/scene/Field.h"
#include "ui/framework/ScreenProperties.h"

namespace Pellan::UIFramework {

// Animates a screen that opens or closes. It must call `callWhenFinished` once: that completes the opening or closing.
class ATransitionComponent : public Component {
public:
    virtual void Animate(Node* target, std::function<void()> callWhenFinished) = 0;
};

class IUIScreenController : public Component {
public:
    IUIScreenController();
    ~IUIScreenController() override;
    std::string ScreenId;  // its class name; set when the screen is registered
    Field<ATransitionComponent> animIn{this, "animIn", kOptional}, animOut{this, "animOut", kOptional};
    Value<bool> refills{this, "refills", true};  // false: OnLanguageChange does nothing

    // True from the end of the in-transition to the end of the out-transition.
    bool IsVisible() const { return isVisible_; }
    bool IsOpen() const { return isListenerAdded_; }  // true from Show to Hide, whatever the transitions do
    // Whether the screen accepts properties of this class. It always accepts null.
    virtual bool AcceptsProperties(const IScreenProperties* properties) const = 0;
    virtual std::string_view AcceptedPropertiesClass() const = 0;

    void Show(const ScreenPropertiesPtr& properties);
    void Hide(bool animate);

    Signal<void(IUIScreenController*)> InTransitionFinished, OutTransitionFinished, CloseRequest, ScreenDestroyed;

    // ── hooks of a screen ──
    virtual void AddListeners() {}     // attaches to buttons and events
    virtual void RemoveListeners() {}  // listeners attached with On are detached automatically
    virtual void OnFitScreen() {}
    virtual void OnPropertiesSet() {}  // fills the screen; also when it is shown again while open
    virtual void AfterActive() {}      // called each time the screen is shown, once it is active
    virtual void WhileHiding() {}      // the out-transition has started
    // Called after a change of language while the screen is open. Texts with a key and the rows of lists update
    // themselves; for the rest, the screen is filled again. If that would restart an animation, for example, override
    // this to set only the texts. When all texts have keys, write refills="false" in the template instead.
    virtual void OnLanguageChange() {
        if (!refills) return;
        OnPropertiesSet();
        AfterActive();
    }

    void OnDestroy() override;  // overrides must call this one, too

protected:
    // Attaches a listener until the screen is hidden. Clicks are recorded for crash reports.
    void On(Button* button, std::function<void()> action);
    // Attaches a listener to a Signal or an ActionEvent until the screen is hidden.
    template <class Event, class Listener>
        requires requires(Event& event, Listener listener) { event.Attach(listener); }
    void On(Event& event, Listener listener) {
        const SignalKey key = event.Attach(std::move(listener));
        detachActions_.push_back([&event, key] { event.Detach(key); });
    }

    virtual void SetProperties(const ScreenPropertiesPtr& properties) = 0;
    virtual void HierarchyFixOnShow() = 0;

private:
    void RunTransition(ATransitionComponent* transition, bool visible);
    void FinishTransition(bool visible);
    void DetachListeners();

    bool isVisible_ = false;
    bool isListenerAdded_ = false;
    int transitionNumber_ = 0;  // number of the current transition; callbacks of older ones are ignored
    bool isHiding_ = false;
    std::vector<std::function<void()>> detachActions_;
};

class IPanelController : public IUIScreenController {
public:
    IPanelController();
    ~IPanelController() override;
    Value<PanelPriority> priority{this, "priority", PanelPriority::None};
    Value<PanelSibling> sibling{this, "sibling", PanelSibling::Last};
    Field<RectTransform> fitPanel{this, "fitPanel", kOptional};
    PanelPriority Priority() const { return priority; }

protected:
    void HierarchyFixOnShow() override;
};

class IWindowController : public IUIScreenController {
public:
    Value<bool> hideOnForegroundLost{this, "hideOnForegroundLost", true};
    Value<WindowPriority> windowQueuePriority{this, "windowQueuePriority", WindowPriority::ForceForeground};
    Value<bool> isPopup{this, "isPopup", false};
    bool HideOnForegroundLost() const { return hideOnForegroundLost; }
    bool IsPopup() const { return isPopup; }
    WindowPriority WindowQueuePriority() const { return windowQueuePriority; }

    // For a close button: asks the window layer to hide this window.
    virtual void UI_Close() { CloseRequest.Raise(this); }

protected:
    void HierarchyFixOnShow() override;
};

// Typed properties, for panels and windows alike.
template <class Base, class Props>
class AUIScreenController : public Base {
public:
    bool AcceptsProperties(const IScreenProperties* properties) const override {
        return !properties || dynamic_cast<const Props*>(properties);
    }
    std::string_view AcceptedPropertiesClass() const override { return TypeName<Props>(); }

protected:
    // The properties that the screen was last shown with. Before that, an object with default values.
    Props& Properties() { return *properties_; }
    const Props& Properties() const { return *properties_; }
    std::shared_ptr<Props> PropertiesPtr() const { return properties_; }
    std::shared_ptr<Props> properties_ = std::make_shared<Props>();
};

template <class Props = PanelProperties>
class APanelController : public AUIScreenController<IPanelController, Props> {
protected:
    void SetProperties(const ScreenPropertiesPtr& properties) override {
        if (properties) this->properties_ = std::static_pointer_cast<Props>(properties);
        if constexpr (std::is_base_of_v<PanelProperties, Props>) {
            this->properties_->FitPanel = this->fitPanel.Get();
            this->properties_->Priority = this->priority;
            this->properties_->Sibling = this->sibling;
        }
    }
};

template <class Props = WindowProperties>
class AWindowController : public AUIScreenController<IWindowController, Props> {
protected:
    void SetProperties(const ScreenPropertiesPtr& properties) override {
        if (properties) this->properties_ = std::static_pointer_cast<Props>(properties);
        Props& current = *this->properties_;
        if (properties && current.SuppressTemplateProperties) {
            this->hideOnForegroundLost = current.HideOnForegroundLost;
            this->windowQueuePriority = current.WindowQueuePriority;
            this->isPopup = current.IsPopup;
        } else {
            current.HideOnForegroundLost = this->hideOnForegroundLost;
            current.WindowQueuePriority = this->windowQueuePriority;
            current.IsPopup = this->isPopup;
        }
    }
};

}  // namespace Pellan::UIFramework

using namespace Pellan::UIFramework;  // NOLINT: every screen uses these names

// Instantiated once, in Screen.cpp.
extern template class Field<ATransitionComponent>;
extern template class Value<PanelSibling>;
extern template class Value<PanelPriority>;
extern template class Signal<void(IUIScreenController*)>;
extern template class Pellan::UIFramework::AUIScreenController<IPanelController, PanelProperties>;
extern template class Pellan::UIFramework::APanelController<PanelProperties>;
