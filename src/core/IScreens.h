// The one way from the game without a screen to the screens, for career and league alike. The screen frame fills it; a
// test puts a recorder there.
#pragma once

#include <string>

#include "core/IScreenProperties.h"

class IScreens {
public:
    virtual ~IScreens() = default;
    virtual void ShowPanel(const std::string& screen, const ScreenPropertiesPtr& data = nullptr) = 0;
    virtual void HidePanel(const std::string& screen) = 0;
    virtual void CloseAll() = 0;
    virtual bool IsPanelShow(const std::string& screen) = 0;  // open, and past its entrance
};

// Until it is set every call does nothing.
IScreens& TheScreens();
void SetScreens(IScreens* screens);
