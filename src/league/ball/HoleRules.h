// Special rules of some holes: the targets of conquest holes, and what birdie stages change about their maps.
#pragma once

#include <map>
#include <span>
#include <string>

#include "data/conf/ConfPvpCourses.h"
#include "league/ball/GolfBallistics.h"

// `pass` is "kind:value" with a kind of ConfPvpConquestCoursePassEnum; `ends` are the grounds on which the strokes
// ended. No target is met unless the ball is in the hole.
bool MeetsTarget(const std::string& pass, int par, std::span<const ConfPvpGroundTypeEnum> ends);

// Returns percentages by ground type. Entries that can't be read are logged and left out.
std::map<int, double> ParseBirdieGroundFrictionBonuses(const std::string& text);
// A copy of the map with the stage's own tee and friction.
GolfBallistics::MapInfo CreateBirdieOverriddenMapInfo(const GolfBallistics::MapInfo& source,
                                                      const ConfPvpBirdieCourseMap& row);
