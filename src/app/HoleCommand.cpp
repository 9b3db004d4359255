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
constexpr int kWidth = 1440, kHeight = 810;  // pixels, for the picture of one hole
constexpr Color kPaper{246 / 255.f, 241 / 255.f, 228 / 255.f, 1}, kInk{28 / 255.f, 42 / 255.f, 36 / 255.f, 1};
constexpr Color kMuted{109 / 255.f, 122 / 255.f, 112 / 255.f, 1}, kGold{229 / 255.f, 179 / 255.f, 67 / 255.f, 1};
constexpr Color kNight{20 / 255.f, 33 / 255.f, 61 / 255.f, 1};

// Draws plain shapes with soft edges. All sizes are in pixels.
class Pen {
public:
    explicit Pen(Painter& painter) : painter_(painter) {}

    void Disc(Vec2 middle, float radius, Color color) {
        std::array<Vec2, 24> corners;
        for (std::size_t i = 0; i < corners.size(); ++i) {
            const float way = static_cast<float>(i) * 2 * 3.14159265f / static_cast<float>(corners.size());
            corners[i] = middle + Vec2{std::cos(way), std::sin(way)} * radius;
        }
        painter_.Polygon(corners, color);
    }
    void Ring(Vec2 middle, float inner, float outer, Color color) {
        painter_.PushMask({middle.x - inner, middle.y - inner, 2 * inner, 2 * inner}, MaskShape::Circle, 0, true);
        Disc(middle, outer, color);
        painter_.PopMask();
    }

private:
    Painter& painter_;
};

// Draws each stroke: its flight as dots, its roll as a line, and a ring where the ball came to rest.
void DrawTracks(Painter& painter, const GolfBallistics::MapInfo& map, const std::vector<StrokeTrack>& tracks) {
    Pen pen(painter);
    const auto pixel = [&](double x, double y) {
        return Vec2{static_cast<float>(y * map.pixelPerMeter), static_cast<float>(x * map.pixelPerMeter)};
    };
    const auto along = [&](const std::vector<GolfBallistics::State>& states, float gap, float radius) {
        Vec2 last{-99, -99};
        for (const auto& state : states) {
            const Vec2 now = pixel(state.x, state.y);
            if (std::hypot(now.x - last.x, now.y - last.y) < gap) continue;
            pen.Disc(last = now, radius, kPaper);
        }
    };
    for (const StrokeTrack& track : tracks) {
        along(track.flight, 13, 3);
        along(track.roll, 1, 1.6f);
        const Vec2 rest = pixel(track.rest.x, track.rest.y);
        pen.Ring(rest, 6.5f, 10, kGold);
        pen.Disc(rest, 3, kPaper);
    }
}

bool DrawHole(const std::string& file, const GolfBallistics::MapInfo& map, const std::string& id,
              const std::vector<StrokeTrack>& tracks) {
    Painter& painter = *CanvasPorts::ThePainter();
    painter.Begin(kWidth, kHeight, true);
    const SpritePtr picture = IconUtil::GetPvpMap(id);
    if (picture) painter.Copy(picture->texture, picture->source, {0, 0, kWidth, kHeight}, {});
    DrawTracks(painter, map, tracks);
    painter.End();
    return painter.Save(file);
}

// Draws all holes on one sheet, each with a caption.
bool DrawAllHoles(const std::string& file, const std::vector<HoleData>& holes, CourseMaps& maps) {
    constexpr int columns = 4, width = 480, height = 270, gap = 20, caption = 64;
    const int rows = (static_cast<int>(holes.size()) + columns - 1) / columns;
    Painter& painter = *CanvasPorts::ThePainter();
    const Vec2 size{static_cast<float>(columns * (width + gap) + gap),
                    static_cast<float>(rows * (height + caption + gap) + gap)};
    painter.Begin(static_cast<int>(size.x), static_cast<int>(size.y), true);
    painter.Fill({0, 0, size.x, size.y}, kNight);
    for (std::size_t i = 0; i < holes.size(); ++i) {
        const auto* const map = maps.GetMapInfo(holes[i].map);
        const auto x = static_cast<float>(static_cast<int>(i) % columns * (width + gap) + gap);
        const auto y = static_cast<float>(static_cast<int>(i) / columns * (height + caption + gap) + gap);
        const SpritePtr picture = IconUtil::GetPvpMap(holes[i].map);
        if (picture) painter.Copy(picture->texture, picture->source, {x, y, width, height}, {});
        painter.Fill({x, y + height, width, caption}, kPaper);
        painter.Text({.text = map ? map->name : "", .size = 24, .bold = true, .color = kInk}, {x + 14, y + height + 28},
                     1, nullptr);
        painter.Text({.text = holes[i].map + "   " + Describe(holes[i]), .size = 18, .color = kMuted},
                     {x + 14, y + height + 52}, 1, nullptr);
    }
    painter.End();
    return painter.Save(file);
}

// Reads "3:90": metres per second, and the bearing towards which the wind blows.
bool ReadWind(const std::string& word, Wind& wind) {
    float speed = 0, bearing = 0;
    const auto colon = word.find(':');
    if (colon == word.npos || !TryParse(word.substr(0, colon), speed) || !TryParse(word.substr(colon + 1), bearing))
        return false;
    wind = {speed, bearing};
    return speed >= 0 && speed <= ConfPvpConst::RAND_MAX_WIND_SPEED && std::abs(bearing) <= 360;
}
}  // namespace

int HoleCommand(const Arguments& arguments) {
    Log::SetQuiet(true);
    AutoLoadConf::LoadAll();
    CourseMaps maps;
    const auto holes = LeagueHoles();
    const std::string id = arguments.Value("--hole").value_or("");
    const auto picture = arguments.Value("--picture");
    if (picture) Platform::StartHeadless();
    if (id.empty() || id == "all") {
        for (const HoleData& hole : holes) {
            const auto* const map = maps.GetMapInfo(hole.map);
            fmt::print("{:<7}{:<26}{}\n", hole.map, map ? map->name : "", Describe(hole));
        }
        return picture && !DrawAllHoles(*picture, holes, maps) ? Fail(*picture + " cannot be written.") : 0;
    }
    const auto hole = std::find_if(holes.begin(), holes.end(), [&](const HoleData& card) { return card.map == id; });
    const auto* const map = hole == holes.end() ? nullptr : maps.GetMapInfo(id);
    if (!map) return Fail("There is no hole \"" + id + "\". ./play --hole lists them all.");

    HoleConsoleSettings setting;
    const std::uint64_t star = arguments.Number("--star").value_or(1);
    if (star > 10) return Fail("Clubs have 0 to 10 stars.");
    setting.star = static_cast<int>(star);
    setting.seed = arguments.Number("--seed").value_or(1);
    if (const auto wind = arguments.Value("--wind"); wind && !ReadWind(*wind, setting.wind))
        return Fail(fmt::format(
            "--wind needs a speed of up to {} m/s and a direction, such as 3:90 for 3 m/s to the right, not {}.",
            ConfPvpConst::RAND_MAX_WIND_SPEED, *wind));
    fmt::print("{}  {}, {}\n", id, map->name, Describe(*hole));

    HoleConsole console(*map, *hole, setting, [](const std::string& line) { fmt::print("{}\n", line); });
    bool sound = true;
    if (const auto name = arguments.Value("--strokes")) {
        std::ifstream file;
        std::istream* const lines = OpenInput(*name, file);
        if (!lines) return 1;
        sound = console.Run(*lines);
    }
    if (picture && !DrawHole(*picture, *map, id, console.Tracks())) return Fail(*picture + " cannot be written.");
    return sound ? 0 : 1;
}
