#include "league/ball/HoleRules.h"

#include <algorithm>
#include <charconv>
#include <cmath>

#include "core/GolfDebug.h"
#include "core/Text.h"

using Ground = ConfPvpGroundTypeEnum;
using Pass = ConfPvpConquestCoursePassEnum;

bool MeetsTarget(const std::string& pass, int par, std::span<const Ground> ends) {
    const auto colon = pass.find(':');
    int kind = 0, value = 0;
    if (colon == pass.npos || !TryParse(pass.substr(0, colon), kind) || !TryParse(pass.substr(colon + 1), value)) {
        GolfDebug::LogError("HoleRules , MeetsTarget , pass = ", pass);
        return false;
    }
    if (ends.empty() || ends.back() != Ground::HOLE) return false;
    const auto strokes = static_cast<int>(ends.size());
    const auto ground = static_cast<Ground>(value);
    switch (static_cast<Pass>(kind)) {
        case Pass::SCORE_OR_BETTER: return strokes <= par + value;
        case Pass::TEE_HIT: return ends.front() == ground || strokes == 1;  // a hole-in-one counts, too
        case Pass::AVOID_AREA: return std::find(ends.begin(), ends.end(), ground) == ends.end();
        case Pass::EARLY_GIR: {
            const auto on = [](Ground end) { return end == Ground::GREEN || end == Ground::HOLE; };
            return std::find_if(ends.begin(), ends.end(), on) - ends.begin() < par - 2 - value;
        }
    }
    return false;
}

std::map<int, double> ParseBirdieGroundFrictionBonuses(const std::string& text) {
    std::map<int, double> bonuses;
    if (IsBlank(text)) return bonuses;
    for (const std::string& entry : Split(text, "|")) {
        const auto parts = Split(entry, ":");
        int type = 0;
        double bonus = 0;
        bool sound = parts.size() == 2 && TryParse(parts[0], type);
        if (sound) {
            const std::string_view number = Trim(parts[1]);
            const char* const end = number.data() + number.size();
            const auto read = std::from_chars(number.data() + number.starts_with('+'), end, bonus);
            sound = read.ec == std::errc() && read.ptr == end && std::isfinite(bonus) && bonus > -100;
        }
        if (sound) {
            bonuses[type] = bonus;
        } else {
            GolfDebug::LogError("LGFightUI , invalid birdie ground friction bonus , value = ", entry);
        }
    }
    return bonuses;
}

GolfBallistics::MapInfo CreateBirdieOverriddenMapInfo(const GolfBallistics::MapInfo& source,
                                                      const ConfPvpBirdieCourseMap& row) {
    GolfBallistics::MapInfo map = source;
    if ((row.TeePosX != 0 || row.TeePosY != 0) && map.pixelPerMeter > 0)
        map.teePos = {row.TeePosX / map.pixelPerMeter, row.TeePosY / map.pixelPerMeter};
    const auto bonuses = ParseBirdieGroundFrictionBonuses(row.GroundFrictionBonus);
    for (auto& ground : map.grounds) {
        const auto bonus = bonuses.find(static_cast<int>(ground.type));
        if (bonus != bonuses.end()) ground.mu *= 1 + bonus->second / 100;
    }
    return map;
}
