/*
 * Judges conquest targets by the grounds on which the strokes of a hole ended, and applies the
 * settings of a birdie stage to a copy of the map. The length of the list of grounds is also the
 * number of strokes, so it needs one entry per stroke. A target that can't be read is logged and
 * counts as not met.
 */
#include "league/ball/HoleRules.h"

#include <algorithm>
#include <charconv>
#include <cmath>

#include "core/GolfDebug.h"
#include "core/Text.h"
#include "data/conf/ConfPvpEnums.h"

using Ground = ConfPvpGroundTypeEnum;
using TargetKind = ConfPvpConquestCoursePassEnum;

bool MeetsConquestTarget(const std::string& target, int par, std::span<const Ground> endGrounds) {
    const auto colon = target.find(':');
    int kind = 0, value = 0;
    if (colon == target.npos || !TryParse(target.substr(0, colon), kind) ||
        !TryParse(target.substr(colon + 1), value)) {
        GolfDebug::LogError("HoleRules , MeetsConquestTarget , pass = ", target);
        return false;
    }
    if (endGrounds.empty() || endGrounds.back() != Ground::HOLE) return false;
    const auto strokes = static_cast<int>(endGrounds.size());
    const auto ground = static_cast<Ground>(value);
    switch (static_cast<TargetKind>(kind)) {
        case TargetKind::SCORE_OR_BETTER: return strokes <= par + value;
        // A hole-in-one always meets this target.
        case TargetKind::TEE_HIT: return endGrounds.front() == ground || strokes == 1;
        case TargetKind::AVOID_AREA: return std::find(endGrounds.begin(), endGrounds.end(), ground) == endGrounds.end();
        // The position of the first stroke on the green counts from 0. At par 4 with value 0 it
        // must be below 2, so the first or second stroke has to get there.
        case TargetKind::EARLY_GIR: {
            const auto isOnGreen = [](Ground end) { return end == Ground::GREEN || end == Ground::HOLE; };
            return std::find_if(endGrounds.begin(), endGrounds.end(), isOnGreen) - endGrounds.begin() < par - 2 - value;
        }
    }
    return false;
}

bool IsConquestTargetMissed(const std::string& target, int par, std::vector<Ground> endGrounds) {
    // Assumes the best case. At par 4 with a score target of -1, three strokes without the hole
    // become four, and 4 <= 3 fails.
    if (endGrounds.empty() || endGrounds.back() != Ground::HOLE) endGrounds.push_back(Ground::HOLE);
    return !MeetsConquestTarget(target, par, endGrounds);
}

std::map<int, double> ParseBirdieGroundFrictionBonuses(const std::string& text) {
    std::map<int, double> bonuses;
    if (IsBlank(text)) return bonuses;
    for (const std::string& entry : Split(text, "|")) {
        const auto parts = Split(entry, ":");
        int type = 0;
        double bonus = 0;
        bool isValid = parts.size() == 2 && TryParse(parts[0], type);
        if (isValid) {
            const std::string_view number = Trim(parts[1]);
            const char* const end = number.data() + number.size();
            const auto result = std::from_chars(number.data() + number.starts_with('+'), end, bonus);
            // `from_chars` also reads "inf" and "nan", hence the finite check. Above -100 the
            // factor 1 + bonus / 100 stays positive, so friction can't vanish or change sign.
            isValid = result.ec == std::errc() && result.ptr == end && std::isfinite(bonus) && bonus > -100;
        }
        if (isValid) {
            bonuses[type] = bonus;
        } else {
            GolfDebug::LogError("LGFightUI , invalid birdie ground friction bonus , value = ", entry);
        }
    }
    return bonuses;
}

MapInfo CreateBirdieOverriddenMapInfo(const MapInfo& source, const ConfPvpBirdieCourseMap& row) {
    MapInfo map = source;
    // The row gives pixels, while the map must already be in metres. (0, 0) leaves the tee where
    // it is.
    if ((row.TeePosX != 0 || row.TeePosY != 0) && map.pixelPerMeter > 0)
        map.teePos = {row.TeePosX / map.pixelPerMeter, row.TeePosY / map.pixelPerMeter};
    const auto bonuses = ParseBirdieGroundFrictionBonuses(row.GroundFrictionBonus);
    for (auto& ground : map.grounds) {
        const auto bonus = bonuses.find(static_cast<int>(ground.type));
        if (bonus != bonuses.end()) ground.mu *= 1 + bonus->second / 100;
    }
    return map;
}
