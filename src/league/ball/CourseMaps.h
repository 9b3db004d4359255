// The maps of the league's holes, from the files "PvpMap/" and the map's id. The client and the server run on two
// threads, so each has a collection of its own.
#pragma once

#include <map>
#include <string>
#include <string_view>

#include "league/ball/GolfBallistics.h"

// Each hole but those of the green challenge has two pictures: "PvpMap/" and the id, and "PvpMap/land/" and the id. The
// second one has the same middle and shows a square of land with sides of this length.
constexpr double kLandYards = 1000;

class CourseMaps {
public:
    // In metres; the same object each time. Returns null and logs an error when the map is missing or invalid.
    const GolfBallistics::MapInfo* GetMapInfo(const std::string& mapId);

private:
    std::map<std::string, GolfBallistics::MapInfo> maps_;
};

// Reads a map file; the result is still in pixels. Its grounds are sorted by type: water, sand, green, fairway, long
// grass. Those of the same type keep the file's order. For an invalid file it returns nothing, and `fault` says why.
std::optional<GolfBallistics::MapInfo> ReadCourseMap(std::string_view json, std::string& fault);
