/*
 * Loads the maps of holes from JSON and caches them in metres. GetMapInfo fetches the text on the
 * first request, lets ReadCourseMap parse it in pixels, then converts and stores the result. The
 * small readers report bad input by throwing, and ReadCourseMap turns the exception into an error
 * text. Failures are not cached, so the next request tries again.
 */
#include "league/ball/CourseMaps.h"

#include <algorithm>
#include <cmath>
#include <nlohmann/json.hpp>

#include "core/GolfDebug.h"
#include "engine/base/Resources.h"

namespace {
using Json = nlohmann::json;

double ReadNumber(const Json& value) {
    const double number = value.get<double>();
    if (!std::isfinite(number)) throw std::invalid_argument("a number is not finite");
    return number;
}

// A missing coordinate makes at() throw, which rejects the whole file. Further elements are
// ignored.
Vector2Double ReadPoint(const Json& value) { return {ReadNumber(value.at(0)), ReadNumber(value.at(1))}; }

std::vector<double> ReadNumbers(const Json& values) {
    std::vector<double> numbers;
    for (const Json& value : values) numbers.push_back(ReadNumber(value));
    return numbers;
}

GroundInfo ReadGround(const Json& value) {
    GroundInfo ground;
    ground.type = static_cast<ConfPvpGroundTypeEnum>(value.at("type").get<int>());
    ground.polyX = ReadNumbers(value.at("polyX"));
    ground.polyY = ReadNumbers(value.at("polyY"));
    // Corner i is made of polyX[i] and polyY[i], so lists of different lengths cannot form a
    // polygon.
    if (ground.polyX.size() != ground.polyY.size()) throw std::invalid_argument("the corners of a ground do not pair");
    ground.slopeDir = ReadPoint(value.at("slopeDir"));
    // These three keys are optional; without them the ground keeps the defaults of GroundInfo.
    if (value.contains("mu")) ground.mu = ReadNumber(value["mu"]);
    if (value.contains("slopeRate")) ground.slopeRate = ReadNumber(value["slopeRate"]);
    if (value.contains("baseLoss")) ground.baseLoss = ReadNumber(value["baseLoss"]);
    return ground;
}
}  // namespace

std::optional<MapInfo> ReadCourseMap(std::string_view json, std::string& errorText) {
    try {
        const Json file = Json::parse(json);
        MapInfo map;
        map.name = file.value("name", "");
        map.pixelPerMeter = ReadNumber(file.at("pixelPerMeter"));
        map.holePos = ReadPoint(file.at("holePos"));
        map.teePos = ReadPoint(file.at("teePos"));
        if (file.contains("extraTeePos")) map.extraTeePos = ReadPoint(file["extraTeePos"]);
        // The -1 stands for a missing radius. A negative one in the file is treated the same way.
        const double radius = file.contains("holeRadius") ? ReadNumber(file["holeRadius"]) : -1;
        if (radius >= 0) {
            map.holeRadius = radius;
        } else if (map.pixelPerMeter > 0) {
            // The default radius is in metres, while the rest of the map is still in pixels. At 20
            // pixels per metre, a default of 0.1 would become 2, which the later conversion can
            // treat like the other lengths.
            map.holeRadius *= map.pixelPerMeter;
        }
        for (const Json& ground : file.at("grounds")) map.grounds.push_back(ReadGround(ground));
        if (map.grounds.empty()) throw std::invalid_argument("there are no grounds");
        std::stable_sort(map.grounds.begin(), map.grounds.end(),
                         [](const auto& a, const auto& b) { return a.type > b.type; });
        return map;
    } catch (const std::exception& error) {
        errorText = error.what();
        return std::nullopt;
    }
}

const MapInfo* CourseMaps::GetMapInfo(const std::string& mapId) {
    if (const auto cached = maps_.find(mapId); cached != maps_.end()) return &cached->second;
    const auto text = Resources::Text("PvpMap/" + mapId);
    if (!text) {
        GolfDebug::LogError("LGMatchManager , GetMapInfo , jsonText != null , mapId = ", mapId);
        return nullptr;
    }
    std::string errorText;
    auto map = ReadCourseMap(*text, errorText);
    if (!map) {
        GolfDebug::LogError("CourseMaps , GetMapInfo , mapId = ", mapId, " , ", errorText);
        return nullptr;
    }
    // Converted once, before the map enters the cache; converting a cached map again would shrink
    // or stretch it.
    map->convertPixelToMeter();
    // A std::map does not move its elements when others are added, so pointers returned earlier
    // stay valid.
    return &maps_.emplace(mapId, std::move(*map)).first->second;
}
