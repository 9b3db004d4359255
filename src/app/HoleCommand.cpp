// ./play --hole [MAP]: lists the league's holes, or plays one by the strokes in a file. --picture draws them, too.
#include <fmt/format.h>

#include <algorithm>
#include <array>
#include <cmath>
#include <fstream>

#include "app/Commands.h"
#include "core/Text.h"
#include "data/conf/AutoLoadConf.h"
#include "engine/base/Log.h"
#include "engine/canvas/Painter.h"
#include "engine/sdl/Platform.h"
#include "league/console/HoleConsole.h"
#include "ui/common/IconUtil.h"

namespace {
// The same proportions as the small pictures on the sheet of all holes, which are a third of this
// size: 480 by 270.
constexpr int kPictureWidth = 1440, kPictureHeight = 810;  // pixels, for the picture of one hole
constexpr Color kPaper{246 / 255.f, 241 / 255.f, 228 / 255.f, 1}, kInk{28 / 255.f, 42 / 255.f, 36 / 255.f, 1};
constexpr Color kMuted{109 / 255.f, 122 / 255.f, 112 / 255.f, 1}, kGold{229 / 255.f, 179 / 255.f, 67 / 255.f, 1};
constexpr Color kNight{20 / 255.f, 33 / 255.f, 61 / 255.f, 1};

// Draws plain shapes with soft edges. All sizes are in pixels.
class Pen {
public:
    explicit Pen(Painter& painter) : painter_(painter) {}

    // Approximates the circle by 24 corners, 15 degrees apart. At a radius of 10 the straight
    // edges are less than a tenth of a pixel off the circle.
    void DrawDisc(Vec2 center, float radius, Color color) {
        std::array<Vec2, 24> corners;
        for (std::size_t i = 0; i < corners.size(); ++i) {
            const float angle = static_cast<float>(i) * 2 * 3.14159265f / static_cast<float>(corners.size());
            corners[i] = center + Vec2{std::cos(angle), std::sin(angle)} * radius;
        }
        painter_.DrawPolygon(corners, color);
    }
    // Masks out the inner circle and draws a full disc over it, so the ground still shows inside
    // the ring. The mask has to be popped again, or it would also cut into later shapes.
    void DrawRing(Vec2 center, float innerRadius, float outerRadius, Color color) {
        painter_.PushMask({center.x - innerRadius, center.y - innerRadius, 2 * innerRadius, 2 * innerRadius},
                          MaskShape::Circle, 0, true);
        DrawDisc(center, outerRadius, color);
        painter_.PopMask();
    }

private:
    Painter& painter_;
};

// Draws each stroke: its flight as dots, its roll as a line, and a ring where the ball came to rest.
void DrawTracks(Painter& painter, const MapInfo& map, const std::vector<StrokeTrack>& tracks) {
    Pen pen(painter);
    // Swaps the axes: the map's y runs across the picture and its x runs down. At 2 pixels per
    // metre, x 50 and y 100 land at pixel (200, 100). Nothing else scales the tracks, so they fit
    // the ground only while the picture is drawn at the size that pixelPerMeter refers to.
    const auto toPixel = [&](double x, double y) {
        return Vec2{static_cast<float>(y * map.pixelPerMeter), static_cast<float>(x * map.pixelPerMeter)};
    };
    const auto drawDots = [&](const std::vector<GolfBallistics::State>& states, float minGap, float radius) {
        // Starts outside the picture, far enough away that a first state inside it always gets a
        // dot.
        Vec2 previousDot{-99, -99};
        for (const auto& state : states) {
            const Vec2 dot = toPixel(state.x, state.y);
            // Measures from the last dot drawn, not from the last state, so the spacing hardly
            // depends on how densely the states lie. With a gap of 13 and states 5 pixels apart,
            // dots appear at 0, 15 and 30.
            if (std::hypot(dot.x - previousDot.x, dot.y - previousDot.y) < minGap) continue;
            pen.DrawDisc(previousDot = dot, radius, kPaper);
        }
    };
    for (const StrokeTrack& track : tracks) {
        // Dots 6 pixels wide and at least 13 apart stay separate, while those of the roll are 3.2
        // wide with a gap of only 1, so they merge into a line.
        drawDots(track.flight, 13, 3);
        drawDots(track.roll, 1, 1.6f);
        const Vec2 restPosition = toPixel(track.restPosition.x, track.restPosition.y);
        pen.DrawRing(restPosition, 6.5f, 10, kGold);
        pen.DrawDisc(restPosition, 3, kPaper);
    }
}

// Draws the tracks over the hole's picture, or on the bare canvas if there is none. Returns false
// when the file can't be written.
bool DrawHole(const std::string& file, const MapInfo& map, const std::string& id,
              const std::vector<StrokeTrack>& tracks) {
    Painter& painter = *CanvasBackend::ThePainter();
    painter.Begin(kPictureWidth, kPictureHeight, true);
    const SpritePtr picture = IconUtil::GetPvpMap(id);
    if (picture) painter.DrawPicture(picture->texture, picture->source, {0, 0, kPictureWidth, kPictureHeight}, {});
    DrawTracks(painter, map, tracks);
    painter.End();
    return painter.SavePng(file);
}

// Draws all holes on one sheet, each with a caption.
bool DrawAllHoles(const std::string& file, const std::vector<HoleData>& holes, CourseMaps& maps) {
    constexpr int columns = 4, width = 480, height = 270, gap = 20, caption = 64;
    // Rounds up, so that a last row that isn't full gets its space: 10 holes need (10 + 3) / 4 = 3
    // rows. The sheet is then 4 * 500 + 20 = 2020 pixels wide and 3 * 354 + 20 = 1082 high.
    const int rows = (static_cast<int>(holes.size()) + columns - 1) / columns;
    Painter& painter = *CanvasBackend::ThePainter();
    const Vec2 sheetSize{static_cast<float>(columns * (width + gap) + gap),
                         static_cast<float>(rows * (height + caption + gap) + gap)};
    painter.Begin(static_cast<int>(sheetSize.x), static_cast<int>(sheetSize.y), true);
    painter.Fill({0, 0, sheetSize.x, sheetSize.y}, kNight);
    for (std::size_t i = 0; i < holes.size(); ++i) {
        const auto* const map = maps.GetMapInfo(holes[i].map);
        // Fills the sheet row by row. The hole at index 5 is in column 1 of row 1, so x is 500 +
        // 20 = 520 and y is 354 + 20 = 374.
        const auto x = static_cast<float>(static_cast<int>(i) % columns * (width + gap) + gap);
        const auto y = static_cast<float>(static_cast<int>(i) / columns * (height + caption + gap) + gap);
        const SpritePtr picture = IconUtil::GetPvpMap(holes[i].map);
        if (picture) painter.DrawPicture(picture->texture, picture->source, {x, y, width, height}, {});
        painter.Fill({x, y + height, width, caption}, kPaper);
        // A hole without map data keeps its place on the sheet, with an empty name.
        painter.DrawTextRun({.text = map ? map->name : "", .size = 24, .bold = true, .color = kInk},
                            {x + 14, y + height + 28}, 1, nullptr);
        painter.DrawTextRun({.text = holes[i].map + "   " + DescribeHole(holes[i]), .size = 18, .color = kMuted},
                            {x + 14, y + height + 52}, 1, nullptr);
    }
    painter.End();
    return painter.SavePng(file);
}

// Reads "3:90": metres per second, and the bearing towards which the wind blows.
bool ReadWind(const std::string& text, Wind& wind) {
    float speed = 0, bearing = 0;
    const auto colon = text.find(':');
    if (colon == text.npos || !TryParse(text.substr(0, colon), speed) || !TryParse(text.substr(colon + 1), bearing))
        return false;
    wind = {speed, bearing};
    return speed >= 0 && speed <= ConfPvpConst::RAND_MAX_WIND_SPEED && std::abs(bearing) <= 360;
}
}  // namespace

// Lists all holes, or plays one. The tables are loaded before the holes are looked up, and the
// arguments for clubs and wind are checked before any stroke is played.
int PlayHole(const Arguments& arguments) {
    Log::SetQuiet(true);
    AutoLoadConf::LoadAll();
    CourseMaps maps;
    const auto holes = LeagueHoles();
    const std::string mapId = arguments.Value("--hole").value_or("");
    const auto picture = arguments.Value("--picture");
    // Needed only for drawing, so plain text runs do without it. It comes before both branches, as
    // each of them may draw.
    if (picture) Platform::StartHeadless();
    // "--hole --picture FILE" ends up here as well, since the word after --hole is then an option
    // and not a map.
    if (mapId.empty() || mapId == "all") {
        for (const HoleData& hole : holes) {
            const auto* const map = maps.GetMapInfo(hole.map);
            fmt::print("{:<7}{:<26}{}\n", hole.map, map ? map->name : "", DescribeHole(hole));
        }
        return picture && !DrawAllHoles(*picture, holes, maps) ? Fail(*picture + " cannot be written.") : 0;
    }
    const auto hole =
        std::find_if(holes.begin(), holes.end(), [&](const HoleData& candidate) { return candidate.map == mapId; });
    // The hole has to be in the league's list and have map data; if either is missing, the same
    // error is shown.
    const auto* const map = hole == holes.end() ? nullptr : maps.GetMapInfo(mapId);
    if (!map) return Fail("There is no hole \"" + mapId + "\". ./play --hole lists them all.");

    HoleConsoleSettings settings;
    // Read with Number and not Count, because 0 stars are allowed and Count starts at 1. The limit
    // is checked before the cast to int.
    const std::uint64_t star = arguments.Number("--star").value_or(1);
    if (star > 10) return Fail("Clubs have 0 to 10 stars.");
    settings.star = static_cast<int>(star);
    settings.seed = arguments.Number("--seed").value_or(1);
    // Without --wind the settings keep their own default.
    if (const auto wind = arguments.Value("--wind"); wind && !ReadWind(*wind, settings.wind))
        return Fail(fmt::format(
            "--wind needs a speed of up to {} m/s and a direction, such as 3:90 for 3 m/s to the right, not {}.",
            ConfPvpConst::RAND_MAX_WIND_SPEED, *wind));
    fmt::print("{}  {}, {}\n", mapId, map->name, DescribeHole(*hole));

    HoleConsole console(*map, *hole, settings, [](const std::string& line) { fmt::print("{}\n", line); });
    bool succeeded = true;
    // Without strokes the hole is only described, and a picture shows whatever tracks the console
    // holds then.
    if (const auto name = arguments.Value("--strokes")) {
        std::ifstream file;
        std::istream* const lines = OpenFileOrStandardInput(*name, file);
        if (!lines) return 1;
        succeeded = console.Run(*lines);
    }
    // Drawn even after a failed run, which can help to find the faulty stroke; the exit code still
    // reports the failure.
    if (picture && !DrawHole(*picture, *map, mapId, console.Tracks())) return Fail(*picture + " cannot be written.");
    return succeeded ? 0 : 1;
}
