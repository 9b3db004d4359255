// What the two notice panels of the career show. They stand here since those panels belong to the screens that
// everybody shares.
#pragma once

#include <functional>
#include <string>

#include "core/IScreenProperties.h"
#include "data/conf/ConfEnums.h"

// WelcomeStarterUI: the welcome of a new player, and that of each new tier.
struct VOWelcomeStarterData : IScreenProperties {
    VOWelcomeStarterData() = default;
    VOWelcomeStarterData(std::string desc, bool isNeedAnimDark, std::function<void()> afterCloseWindow)
        : Desc(std::move(desc)), IsNeedAnimDark(isNeedAnimDark), ActionAfterCloseWindow(std::move(afterCloseWindow)) {}
    std::string Desc;
    bool IsNeedAnimDark = false;                   // the background darkens
    std::function<void()> ActionAfterCloseWindow;  // may be empty
};

// EventInformUI: something happened on the career's timeline.
struct VOEventInformData : IScreenProperties {
    VOEventInformData() = default;
    VOEventInformData(ConfEventEnum eventId, std::string name, std::string pic)
        : EventId(eventId), Name(std::move(name)), Pic(std::move(pic)) {}
    ConfEventEnum EventId{};
    std::string Name, Pic;
};
