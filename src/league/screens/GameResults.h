// The results of all games but the green challenge, and the scorecard between two weekly holes. Results open above the
// shot screen, or above the lobby when the player has left the hole.
#pragma once

#include "protocol/MessageCatalogue.h"
#include "ui/framework/Screen.h"

// Opens the result of the current game. Does nothing if the server hasn't reported its end, or if the game is being
// fetched again after a reconnect, which then shows the result.
void ShowGameResult();

// Properties of a result screen: the server's push, which holds everything that it shows.
template <class Push, class Base>
struct ResultProperties : Base {
    explicit ResultProperties(std::shared_ptr<const Push> notify = std::make_shared<Push>())
        : Notify(std::move(notify)) {}
    std::shared_ptr<const Push> Notify;
};

struct LGWeeklyMatchMidUIProperties final : ResultProperties<proto::NotifyMatchWeeklyHoleEnd, PanelProperties> {
    static constexpr int kScorecardSeconds = 3;  // until the scorecard fades
    using ResultProperties::ResultProperties;
};
struct LGWeeklyMatchEndUIProperties final : ResultProperties<proto::NotifyMatchWeeklyEnd, PanelProperties> {
    using ResultProperties::ResultProperties;
};
struct LGBirdieMatchEndUIProperties final : ResultProperties<proto::NotifyMatchBirdieEnd, WindowProperties> {
    using ResultProperties::ResultProperties;
};
struct LGConquestCourseMatchEndUIProperties final : ResultProperties<proto::NotifyConquestCourseEnd, WindowProperties> {
    using ResultProperties::ResultProperties;
};
