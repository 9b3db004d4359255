// What a screen is opened with by somebody who only wants to look at it. Each folder of screens fills in its own; a
// name may carry a variant:
//     Samples::Add("ObtainItemsUI:30", [] { ... });      ./play --screen ObtainItemsUI:30 --picture thirty.png
// A row or small widget is open already when its maker runs, and is filled by it:
//     Samples::Add("UpNumItem", [] { return Scene::Find<UpNumItem>()->SetData(3), nullptr; });
#pragma once

#include <functional>
#include <string>
#include <vector>

#include "ui/framework/Screen.h"

namespace Samples {
// `seconds` after its opening it looks as it should in a picture.
void Add(const std::string& name, std::function<ScreenPropertiesPtr()> maker, float seconds = 2);
ScreenPropertiesPtr Make(const std::string& name);  // null for a screen that needs none
float Seconds(const std::string& name);
std::vector<std::string> Names();
bool Has(const std::string& name);
// Every screen of the game, with one of its own to ask; it lies on no page.
void EachScreen(const std::function<void(const std::string& name, const IUIScreenController& screen)>& look);
void MakeGolfer();  // who plays, for screens that show what the golfer has
}  // namespace Samples
