// Returns a callback for each frame. It closes a screen about a season as soon as the season is over, so that no press
// can count for a season that the player has not seen, even if several seasons have ended while the machine slept.
//     On(ActionManager::Update::OnUpdate, CloseWhenSeasonEnds(LG::Match().matchBirdieInfoData, "LGBirdieMatchUI"));
#pragma once

#include <functional>
#include <limits>

#include "league/LG.h"
#include "ui/framework/UIController.h"

// `currentSeason`: the pointer in which the current season is stored; it must outlive the callback. If that season is
// not live at the time of the call, the screen only closes when the next one replaces it.
template <class Info>
std::function<void()> CloseWhenSeasonEnds(const std::shared_ptr<Info>& currentSeason, const char* screenId) {
    const int season = currentSeason ? currentSeason->season() : 0;
    const std::int64_t endTime = currentSeason && currentSeason->status() == Info::LIVE
                                     ? currentSeason->endtime()
                                     : std::numeric_limits<std::int64_t>::max();
    return [&currentSeason, screenId, season, endTime] {
        if ((currentSeason && currentSeason->season() != season) || LG::Time().ServerTimeEx() >= endTime)
            UIController::Instance().HidePanel(screenId);
    };
}
