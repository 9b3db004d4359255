// Base of the data that a screen is opened with. Rules can fill such a struct without knowing the screen; the screen
// names the struct that it takes:
//     struct VORecoverData : IScreenProperties { std::string Message; };                          the rules
//     class RecoverUI : public APanelController<VORecoverData> { ... Properties().Message ... };  the screen
//     UIController::Instance().ShowPanel<RecoverUI>(std::make_shared<VORecoverData>(...));
// The struct says nothing about the panel's layer or animation: these are set in the panel's template (`priority`,
// `sibling`, `fitPanel`). Before it is first opened, a screen holds a default-constructed struct, so the default
// constructor must work at any time, even when there is no golfer.
#pragma once

#include <memory>

struct IScreenProperties {
    virtual ~IScreenProperties() = default;
};
using ScreenPropertiesPtr = std::shared_ptr<IScreenProperties>;
