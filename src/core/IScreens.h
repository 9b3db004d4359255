// Through this interface the rules of career and league open and close screens without depending on them. The screen
// framework implements it; a test may record the calls instead.
#pragma once

#include <string>

#include "core/IScreenProperties.h"

class IScreens {
public:
    virtual ~IScreens() = default;
    virtual void ShowPanel(const std::string& screen, const ScreenPropertiesPtr& data = nullptr) = 0;
    virtual void HidePanel(const std::string& screen) = 0;
    virtual void CloseAll() = 0;
    // True from the end of the panel's opening animation to the end of its closing one.
    virtual bool IsPanelShow(const std::string& screen) = 0;
};

// Calls do nothing until SetScreens has been called.
IScreens& TheScreens();
void SetScreens(IScreens* screens);
