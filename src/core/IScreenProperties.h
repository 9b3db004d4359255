// The data that a screen is opened with. It may be built by rules that know no screen: the career's view data are plain
// structs of this kind, handed over as an opaque pointer, and the screen names the struct it takes:
//     struct VORecoverData : IScreenProperties { std::string Message; };                        a room without screens
//     class RecoverUI : public APanelController<VORecoverData> { ... Properties().Message ... };  a screen
//     UIController::Instance().ShowPanel<RecoverUI>(std::make_shared<VORecoverData>(...));
// Where a panel lies and what of it is animated stands in its template; the panel itself knows that (`priority`,
// `sibling`, `fitPanel`), so view data carry none of it. A struct made without arguments is what a screen holds before
// its first opening: it must be harmless to make at any time, also without a golfer.
#pragma once

#include <memory>

struct IScreenProperties {
    virtual ~IScreenProperties() = default;
};
using ScreenPropertiesPtr = std::shared_ptr<IScreenProperties>;
