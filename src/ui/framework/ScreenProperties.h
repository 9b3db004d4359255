// The data that a screen is opened with. Data for a window must derive from WindowProperties. Data for a panel may
// derive from PanelProperties, or only from IScreenProperties if the career's rules create it. The screen, the queue
// and the history may all share one object.
//     struct TipsProperties : WindowProperties { std::string text; };
#pragma once

#include "core/IScreenProperties.h"
#include "engine/base/NamedEnum.h"
#include "engine/canvas/RectTransform.h"

namespace Pellan::UIFramework {

// The frame has one node for the panels of each priority; those of a higher one lie on top.
NAMED_ENUM(PanelPriority, None = 0, Prioritary = 1, Tutorial = 2, Blocker = 3);
NAMED_ENUM(PanelSibling, Last = 0, First = 1);
// ForceForeground: opens immediately. Enqueue: waits until the open window and those queued before it are closed.
NAMED_ENUM(WindowPriority, ForceForeground = 0, Enqueue = 1);

// These values come from the panel's template. What a caller sets is overwritten.
struct PanelProperties : IScreenProperties {
    PanelPriority Priority = PanelPriority::None;
    PanelSibling Sibling = PanelSibling::Last;
    Ref<RectTransform> FitPanel;  // the rectangle with the screen's main content
};

// These values come from the window's template, unless the caller sets SuppressTemplateProperties. Then the caller's
// values replace the template's, also for later showings.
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
