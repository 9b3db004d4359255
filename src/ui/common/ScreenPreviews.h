// Data with which a screen can be opened by itself, just to look at it. Each folder of screens adds its own.
// A name may have a variant after a colon:
//     ScreenPreviews::Add("ObtainItemsUI:30", [] { ... });      ./play --screen ObtainItemsUI:30 --picture thirty.png
// For a row or small widget, the function runs when the widget is already open, and fills it:
//     ScreenPreviews::Add("UpNumItem", [] { return Scene::Find<UpNumItem>()->SetData(3), nullptr; });
#pragma once

#include <functional>
#include <string>
#include <vector>

#include "ui/framework/Screen.h"

namespace ScreenPreviews {
// A picture of the screen is taken `seconds` after it was opened.
void Add(const std::string& name, std::function<ScreenPropertiesPtr()> makeProperties, float seconds = 2);
ScreenPropertiesPtr MakeProperties(const std::string& name);  // null for a screen that needs no data
float SecondsUntilPicture(const std::string& name);
std::vector<std::string> Names();
bool Has(const std::string& name);
// Calls `callback` for each screen class of the game, with a new instance that is on no node.
void ForEachScreen(const std::function<void(const std::string& name, const IUIScreenController& screen)>& callback);
void CreateGolferIfMissing();  // for screens that need a golfer
}  // namespace ScreenPreviews
