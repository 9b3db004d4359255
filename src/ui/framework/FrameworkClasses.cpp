#include "ui/framework/FrameworkClasses.h"

#include "core/IScreens.h"
#include "engine/scene/Classes.h"
#include "ui/framework/Transitions.h"
#include "ui/framework/UIController.h"

namespace {
class FrameScreens final : public IScreens {
    static UIController& Screens() { return UIController::Instance(); }

    void ShowPanel(const std::string& screen, const ScreenPropertiesPtr& data) override {
        Screens().ShowPanel(screen, data);
    }
    void HidePanel(const std::string& screen) override { Screens().HidePanel(screen); }
    void CloseAll() override { Screens().CloseAll(); }
    bool IsPanelShow(const std::string& screen) override { return Screens().IsPanelShow(screen); }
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

    static FrameScreens screens;
    SetScreens(&screens);
}
