// Returns a callback for each frame. It closes a screen about a season as soon as the season is over, so that no press
// can count for a season that the player has not seen, even if several seasons have ended while the machine slept.
//     On(ActionManager::Update::OnUpdate, WithSeason(LG::Match().matchBirdieInfoData, "LGBirdieMatchUI"));
#pragma once

#include <functional>
#include <limits>

#include "league/LG.h"
#include "ui/framework/UIController.h"

// `now`: the pointer in which the current season is stored; it must outlive the callback. While a season is not live,
// its end time is ignored; the screen then closes when the next season replaces it.
template <class Info>
std::function<void()> WithSeason(const std::shared_ptr<Info>& now, const char* page) {
    const int season = now ? now->season() : 0;
    const std::int64_t end =
        now && now->status() == Info::LIVE ? now->endtime() : std::numeric_limits<std::int64_t>::max();
    return [&now, page, season, end] {
        if ((now && now->season() != season) || LG::Time().ServerTimeEx() >= end)
            UIController::Instance().HidePanel(page);
    };
}
