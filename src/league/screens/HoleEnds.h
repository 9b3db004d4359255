// The results of all games but the green challenge, and the scorecard between two weekly holes. Results open above the
// shot screen, or above the lobby when the player has left the hole.
#pragma once

#include "protocol/Messages.h"
#include "ui/framework/Screen.h"

// Opens the result of the current game. The server must have reported its end.
void ShowGameEnd();

// Properties of a result screen: the server's push, which holds everything that it shows.
template <class Push, class Base>
struct HoleEndProperties : Base {
    explicit HoleEndProperties(std::shared_ptr<const Push> notify = std::make_shared<Push>())
        : Notify(std::move(notify)) {}
    std::shared_ptr<const Push> Notify;
};

struct LGWeeklyMatchMidUIProperties final : HoleEndProperties<proto::NotifyMatchWeeklyHoleEnd, PanelProperties> {
    static constexpr int kScorecardSeconds = 3;  // until the scorecard fades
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
