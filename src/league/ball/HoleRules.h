// Special rules of some holes: the targets of conquest holes, and what birdie stages change about their maps.
#pragma once

#include <map>
#include <span>
#include <string>
#include <vector>

#include "data/conf/ConfEnumTypes.h"
#include "data/conf/ConfPvpCourses.h"
#include "league/ball/MapInfo.h"

// `target` is "kind:value", with a kind from ConfPvpConquestCoursePassEnum. `endGrounds` are the grounds on which the
// strokes ended. No target is met unless the ball is in the hole.
bool MeetsConquestTarget(const std::string& target, int par, std::span<const ConfPvpGroundTypeEnum> endGrounds);
// Whether the target can't be met any more, even if the next stroke drops.
bool IsConquestTargetMissed(const std::string& target, int par, std::vector<ConfPvpGroundTypeEnum> endGrounds);

// Returns percentages by ground type. Entries that can't be read are logged and left out.
std::map<int, double> ParseBirdieGroundFrictionBonuses(const std::string& text);
// Returns a copy of the map with the tee and friction of this birdie stage.
MapInfo CreateBirdieOverriddenMapInfo(const MapInfo& source, const ConfPvpBirdieCourseMap& row);
