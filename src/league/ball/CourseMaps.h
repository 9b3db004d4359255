// The maps of the league's holes, which are read from the files "PvpMap/<id>". The client and the server run on two
// threads, so each has its own CourseMaps.
#pragma once

#include <map>
#include <optional>
#include <string>
#include <string_view>

#include "league/ball/MapInfo.h"

// Each hole except those of the green challenge has two pictures: "PvpMap/<id>" and "PvpMap/land/<id>". The second one
// has the same middle and shows a square of land whose sides have this length.
constexpr double kLandPictureYards = 1000;

class CourseMaps {
public:
    // The map in metres; the same object each time. Returns null and logs an error when the map is missing or invalid.
    const MapInfo* GetMapInfo(const std::string& mapId);

private:
    std::map<std::string, MapInfo> maps_;
};

// Reads a map file; the result is still in pixels. Its grounds are sorted by type: water, sand, green, fairway, long
// grass. Those of the same type keep the file's order. For an invalid file this returns nothing and sets `errorText`.
std::optional<MapInfo> ReadCourseMap(std::string_view json, std::string& errorText);
