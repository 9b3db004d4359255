// How a game ended. Its result lies over the shot screen, or over the lobby when the player had left the hole before.
#pragma once

#include "protocol/Messages.h"
#include "ui/framework/Screen.h"

// Opens the result of the current game, whose end the server has told.
void ShowGameEnd();

// The server's push, which says all there is to show.
template <class Push, class Base>
struct HoleEndProperties : Base {
    explicit HoleEndProperties(std::shared_ptr<const Push> notify = std::make_shared<Push>())
        : Notify(std::move(notify)) {}
    std::shared_ptr<const Push> Notify;
};

struct LGWeeklyMatchMidUIProperties final : HoleEndProperties<proto::NotifyMatchWeeklyHoleEnd, PanelProperties> {
    using HoleEndProperties::HoleEndProperties;
};
struct LGWeeklyMatchEndUIProperties final : HoleEndProperties<proto::NotifyMatchWeeklyEnd, PanelProperties> {
    using HoleEndProperties::HoleEndProperties;
};
struct LGBirdieMatchEndUIProperties final : HoleEndProperties<proto::NotifyMatchBirdieEnd, WindowProperties> {
    using HoleEndProperties::HoleEndProperties;
};
struct LGConquestCourseMatchEndUIProperties final
    : HoleEndProperties<proto::NotifyConquestCourseEnd, WindowProperties> {
    using HoleEndProperties::HoleEndProperties;
};
