// View data of the career's tab bar.
#pragma once

#include "ui/framework/ScreenProperties.h"

struct NavigationUIProperties : Pellan::UIFramework::PanelProperties {
    int selIndex = 2;  // the tab to open; 2 is the career's home page
};
