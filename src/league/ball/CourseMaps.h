// The holes of the league, seen from above: "PvpMap/" and the map's id. Each owner has a collection of its own, since
// the game and its server run on two threads.
#pragma once

#include <map>
#include <string>
#include <string_view>

#include "league/ball/GolfBallistics.h"

// Beside the picture of each hole lies a second one, "PvpMap/land/" and the id: the same hole in the middle of so many
// yards of land each way.
constexpr double kLandYards = 1000;

class CourseMaps {
public:
    // In metres, and the same object each time. Null, with a line in the log, when there is none or it makes no sense.
    const GolfBallistics::MapInfo* GetMapInfo(const std::string& mapId);

private:
    std::map<std::string, GolfBallistics::MapInfo> maps_;
};

// A map as its file tells it, still in pixels. Water comes before sand, sand before green, green before fairway; among
// grounds of one type the file's order holds. Without sense it is nothing, and `fault` says why.
std::optional<GolfBallistics::MapInfo> ReadCourseMap(std::string_view json, std::string& fault);
