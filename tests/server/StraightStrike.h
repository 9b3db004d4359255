// Strokes for solo games.
#pragma once

#include <cmath>

#include "data/conf/ConfEnumTypes.h"
#include "league/ball/Stroke.h"
#include "protocol/HoleReport.h"

// A stroke with half the power, straight at the hole of this map.
template <class Request>
Request StraightStrike(const auto& game, const MapInfo& map) {
    const auto* const last = HoleReport::LastStrokeWithPlayableLie(game.report1().strikes());
    const Lie lie = last ? Lie{last->x(), last->y(), static_cast<ConfPvpGroundTypeEnum>(last->m())} : TeeOf(map);
    Request request;
    request.set_vsid(game.vsid());
    request.set_clubid(static_cast<int>(GetBestClub(map, lie)));
    request.set_ballid(300001);
    request.set_strength(50'000'000);
    request.set_angle(static_cast<int>(std::fmod(BearingToHole(map, lie) + 360, 360) * 1e6));
    return request;
}
