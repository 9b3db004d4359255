// What some holes ask for or change: the targets of conquest holes, the grounds of birdie stages.
#pragma once

#include <map>
#include <span>
#include <string>

#include "data/conf/ConfPvpCourses.h"
#include "league/ball/GolfBallistics.h"

// `pass` is "kind:value" with a kind of ConfPvpConquestCoursePassEnum; `ends` are the grounds on which the strokes
// ended. Every target asks for holing out, too.
bool MeetsTarget(const std::string& pass, int par, std::span<const ConfPvpGroundTypeEnum> ends);

// Percent by ground type. What cannot be read is named in the log and left out.
std::map<int, double> ParseBirdieGroundFrictionBonuses(const std::string& text);
// The map with the stage's own tee and rougher grounds.
GolfBallistics::MapInfo CreateBirdieOverriddenMapInfo(const GolfBallistics::MapInfo& source,
                                                      const ConfPvpBirdieCourseMap& row);
