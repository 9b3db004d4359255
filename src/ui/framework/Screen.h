// The bases of every screen. A screen is a component on the root of its template and overrides the hooks it needs:
//     class HelpUI : public APanelController<HelpProperties> {
//         Field<Button> closeBtn{this, "closeBtn"};
//         void AddListeners() override { On(closeBtn, [this] { UIController::Instance().HidePanel<HelpUI>(); }); }
//         void OnPropertiesSet() override { title->text = Properties().title; }
//     };
// Order of a showing: OnCreate (once), OnFitScreen, OnPropertiesSet, AddListeners (once a showing), AfterActive.
// Of a hiding: RemoveListeners, WhileHiding.
#pragma once

#include <functional>
#include <type_traits>
#include <vector>

#include "engine/base/Signal.h"
#include "engine/canvas/Button.h"
#include "engine/scene/Field.h"
#include "ui/framework/ScreenProperties.h"

namespace Pellan::UIFramework {

// Animates a screen and then calls `callWhenFinished` once; the show or hide completes only in that call.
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
    Value<bool> refills{this, "refills", true};  // filled in again when the language changes

    // From the end of the in-transition to the end of the out-transition.
    bool IsVisible() const { return isVisible_; }
    bool IsOpen() const { return isListenerAdded_; }  // from its showing to the beginning of its hiding
    // Whether these properties are of the class that this screen takes; none always are.
    virtual bool Takes(const IScreenProperties* properties) const = 0;
    virtual std::string_view TakenClass() const = 0;

    void Show(const ScreenPropertiesPtr& properties);
    void Hide(bool animate);

    Signal<void(IUIScreenController*)> InTransitionFinished, OutTransitionFinished, CloseRequest, ScreenDestroyed;

    // ── hooks of a screen ──
    virtual void AddListeners() {}     // once a showing: buttons, events
    virtual void RemoveListeners() {}  // what was attached with On is taken off by itself
    virtual void OnFitScreen() {}
    virtual void OnPropertiesSet() {}  // fills the screen; also when it is shown again while open
    virtual void AfterActive() {}      // the in-transition has started
    virtual void WhileHiding() {}      // the out-transition has started
    // Another language, while it is open. Texts with a key and rows of lists change by themselves; the rest is filled
    // in again, as when it is shown once more. Where that would begin something anew, a screen writes its texts only;
    // if all of them have keys, its template says refills="false".
    virtual void OnLanguage() {
        if (!refills) return;
        OnPropertiesSet();
        AfterActive();
    }

    void OnDestroy() override;  // a class that adds to it calls this one too

protected:
    // Attaches for this showing only. The button's press is logged for crash reports.
    void On(Button* button, std::function<void()> action);
    // A signal of a widget, or an event of the hub.
    template <class Event, class Listener>
        requires requires(Event& event, Listener listener) { event.Attach(listener); }
    void On(Event& event, Listener listener) {
        const SignalKey key = event.Attach(std::move(listener));
        attached_.push_back([&event, key] { event.Detach(key); });
    }

    virtual void SetProperties(const ScreenPropertiesPtr& properties) = 0;
    virtual void HierarchyFixOnShow() = 0;

private:
    void RunTransition(ATransitionComponent* transition, bool visible);
    void FinishTransition(bool visible);
    void DropListeners();

    bool isVisible_ = false;
    bool isListenerAdded_ = false;
    int running_ = 0;  // the transition that may still report; an older one's call is ignored
    bool hiding_ = false;
    std::vector<std::function<void()>> attached_;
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

    // For a close button on the template: the window layer answers by hiding the window.
    virtual void UI_Close() { CloseRequest.Raise(this); }

protected:
    void HierarchyFixOnShow() override;
};

// What the two kinds share about typed properties.
template <class Base, class Props>
class AUIScreenController : public Base {
public:
    bool Takes(const IScreenProperties* properties) const override {
        return !properties || dynamic_cast<const Props*>(properties);
    }
    std::string_view TakenClass() const override { return TypeName<Props>(); }

protected:
    // Those of the last showing that had any, else a new object with the class's own defaults.
    Props& Properties() { return *properties_; }
    const Props& Properties() const { return *properties_; }
    std::shared_ptr<Props> SharedProperties() const { return properties_; }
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
        Props& now = *this->properties_;
        if (properties && now.SuppressTemplateProperties) {
            this->hideOnForegroundLost = now.HideOnForegroundLost;
            this->windowQueuePriority = now.WindowQueuePriority;
            this->isPopup = now.IsPopup;
        } else {
            now.HideOnForegroundLost = this->hideOnForegroundLost;
            now.WindowQueuePriority = this->windowQueuePriority;
            now.IsPopup = this->isPopup;
        }
    }
};

}  // namespace Pellan::UIFramework

using namespace Pellan::UIFramework;  // NOLINT: every screen stands on these names

// Made once, in Screen.cpp.
extern template class Field<ATransitionComponent>;
extern template class Value<PanelSibling>;
extern template class Value<PanelPriority>;
extern template class Signal<void(IUIScreenController*)>;
extern template class Pellan::UIFramework::AUIScreenController<IPanelController, PanelProperties>;
extern template class Pellan::UIFramework::APanelController<PanelProperties>;
