#include "ui/framework/FrameworkClasses.h"

#include "engine/scene/Classes.h"
#include "ui/framework/Transitions.h"
#include "ui/framework/UIFrame.h"

void RegisterFrameworkClasses() {
    Classes::Add<UIFrame>();
    Classes::Add<PanelUILayer>();
    Classes::Add<WindowUILayer>();
    Classes::Add<WindowParaLayer>();
    Classes::Add<SimpleFadeTransition>();
    Classes::Add<Examples::LegacyAnimationScreenTransition>();
    Classes::Add<WindowFX>();
}
