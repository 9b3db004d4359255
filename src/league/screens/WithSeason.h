// A page about a season goes with it, also on a machine that has slept over the end of several. It looks in each frame:
// no press on it may count for a season that nobody has seen.
//     On(ActionManager::Update::OnUpdate, WithSeason(LG::Match().matchBirdieInfoData, "LGBirdieMatchUI"));
#pragma once

#include <functional>
#include <limits>

#include "league/LG.h"
#include "ui/framework/UIController.h"

// `now` is where the season is kept. One that has not begun yet has no end for the page.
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
