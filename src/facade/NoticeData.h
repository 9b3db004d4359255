// The data of the career's two notice panels. It is defined here because these panels are among the screens that all
// parts of the game share.
#pragma once

#include <functional>
#include <string>

#include "core/IScreenProperties.h"
#include "data/conf/ConfEnumTypes.h"

// WelcomeStarterUI: the welcome of a new player, and that of each new tier.
struct VOWelcomeStarterData : IScreenProperties {
    VOWelcomeStarterData() = default;
    VOWelcomeStarterData(std::string desc, bool isNeedAnimDark, std::function<void()> afterCloseWindow)
        : Desc(std::move(desc)), IsNeedAnimDark(isNeedAnimDark), ActionAfterCloseWindow(std::move(afterCloseWindow)) {}
    std::string Desc;
    bool IsNeedAnimDark = false;                   // true: the background darkens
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
