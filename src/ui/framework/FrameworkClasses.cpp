/*
 * Makes the framework's components known to Classes and installs an adapter through which code
 * that knows only IScreens reaches UIController.
 */
#include "ui/framework/FrameworkClasses.h"

#include "core/IScreens.h"
#include "engine/scene/Classes.h"
#include "ui/framework/Transitions.h"
#include "ui/framework/UIController.h"

namespace {
// Looks the controller up on each call instead of keeping a pointer to it.
class UIControllerScreens final : public IScreens {
    static UIController& Controller() { return UIController::Instance(); }

    void ShowPanel(const std::string& screen, const ScreenPropertiesPtr& data) override {
        Controller().ShowPanel(screen, data);
    }
    void HidePanel(const std::string& screen) override { Controller().HidePanel(screen); }
    void CloseAll() override { Controller().CloseAll(); }
    bool IsPanelShow(const std::string& screen) override { return Controller().IsPanelShow(screen); }
};
}  // namespace

void RegisterFrameworkClasses() {
    Classes::Add<UIFrame>();
    Classes::Add<PanelUILayer>();
    Classes::Add<WindowUILayer>();
    Classes::Add<WindowParaLayer>();
    Classes::Add<SimpleFadeTransition>();
    Classes::Add<Examples::LegacyAnimationScreenTransition>();
    Classes::Add<WindowFX>();

    // Static because SetScreens receives its address, which has to stay valid after this function
    // returns.
    static UIControllerScreens screens;
    SetScreens(&screens);
}
