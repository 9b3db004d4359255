// The data that a screen is opened with. A window's data derive from WindowProperties; a panel's may, and view data
// that were built by rules do not. Shared, since the screen, the queue and the history may all hold the same one.
//     struct TipsProperties : WindowProperties { std::string text; };
#pragma once

#include "core/IScreenProperties.h"
#include "engine/base/NamedEnum.h"
#include "engine/canvas/RectTransform.h"

namespace Pellan::UIFramework {

NAMED_ENUM(PanelPriority, None = 0, Prioritary = 1, Tutorial = 2,
           Blocker = 3);  // which node of the frame holds a panel
NAMED_ENUM(PanelSibling, Last = 0, First = 1);
NAMED_ENUM(WindowPriority, ForceForeground = 0, Enqueue = 1);  // shown at once, or after those that are open

// A panel always keeps what its template says here; a caller's values are overwritten.
struct PanelProperties : IScreenProperties {
    PanelPriority Priority = PanelPriority::None;
    PanelSibling Sibling = PanelSibling::Last;
    Ref<RectTransform> FitPanel;  // the screen's main block, for its own show animation
};

// So does a window, unless the caller suppresses the template's settings; then these count, from that showing on.
struct WindowProperties : IScreenProperties {
    WindowProperties() = default;
    explicit WindowProperties(bool suppressTemplateProperties)
        : HideOnForegroundLost(false), SuppressTemplateProperties(suppressTemplateProperties) {}
    WindowProperties(WindowPriority priority, bool hideOnForegroundLost, bool suppressTemplateProperties)
        : HideOnForegroundLost(hideOnForegroundLost),
          WindowQueuePriority(priority),
          SuppressTemplateProperties(suppressTemplateProperties) {}

    bool HideOnForegroundLost = true;
    WindowPriority WindowQueuePriority = WindowPriority::ForceForeground;
    bool IsPopup = false;
    bool SuppressTemplateProperties = false;
};

}  // namespace Pellan::UIFramework
