// What the tab bar of the career is opened with.
#pragma once

#include "ui/framework/ScreenProperties.h"

struct NavigationUIProperties : Pellan::UIFramework::PanelProperties {
    int selIndex = 2;  // the tab to open; 2 is the career home
};
