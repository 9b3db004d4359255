/*
 * Turns the text files in content/courses into golf holes, and each hole into a JSON map and a
 * table row. MakeHoles starts it: ReadCourses cuts every file into lines, WordReader cuts a line
 * into words, and CourseReader keeps the state between lines and fills in the courses. Places are
 * in yards from the first tee until FinishHole converts them to pixels, so whatever needs yards
 * must happen before that. Wrong input throws a WordError, which ReadCourses catches line by line
 * and adds to the list of errors, so that reading goes on. Outlines are closed polygons whose last
 * point joins the first.
 */
#include "Holes.h"

#include <fmt/ranges.h>

#include <algorithm>
#include <cmath>
#include <filesystem>
#include <numeric>

#include "World.h"
#include "core/Angles.h"
#include "data/conf/ConfPeopleEnums.h"
#include "data/conf/ConfPvpCourses.h"
#include "data/conf/ConfPvpEnums.h"
#include "engine/base/Files.h"
#include "league/ball/MapInfo.h"
#include "league/ball/Yards.h"

using Ground = ConfPvpGroundTypeEnum;

namespace {
constexpr double kRadiansPerDegree = Angles::kPi / 180;
// The axes are swapped on purpose: x runs across the picture here but down it in the map's
// coordinates, so the map's Y size is the width. FormatGroundJson and FormatMapJson swap each
// point in the same way.
constexpr double kWidth = MapInfo::kPixelsY, kHeight = MapInfo::kPixelsX;
// The largest size of a hole on its picture, in pixels, and its largest scale.
constexpr double kMaxHoleWidth = 1180, kMaxHoleHeight = 600, kMaxPixelsPerYard = 7;
// In yards: the width of the strip around the green, and the greatest distance from a hole to its bounds.
constexpr double kFringeYards = 4, kMaxBoundsMarginYards = 22;

// How a ball rolls on one type of ground. Both numbers are copied into every ground of the JSON
// map, and the green's `mu` also determines the GreenSpeed column.
struct RollingValues {
    Ground type;
    double mu, baseLoss;
};
constexpr RollingValues kRollingValues[] = {{Ground::WATER, 1, 0},
                                            {Ground::SAND, 0.8, 0.3},
                                            {Ground::GREEN, 0.15, 0.55},
                                            {Ground::FAIRWAY, 0.2, 0.6},
                                            {Ground::LONG_GRASS, 0.35, 0.45}};
// The type must be in the table, because the result of the search is used without a check. A new
// ground type needs its entry there before a hole can use it.
const RollingValues& RollingValuesOf(Ground type) {
    return *std::find_if(std::begin(kRollingValues), std::end(kRollingValues),
                         [&](const RollingValues& r) { return r.type == type; });
}

// The targets of conquest holes. `name` completes the key of the target's text ("cs_lg_target_par"), and `pass` is the
// value of ConfPvpConquestCourseMap::Pass.
struct Target {
    const char *name, *pass;
};
constexpr Target kTargets[] = {{"par", "1:0"},       {"birdie", "1:-1"}, {"bogey", "1:1"},    {"tee_fairway", "2:1"},
                               {"tee_green", "2:2"}, {"no_sand", "3:3"}, {"no_water", "3:4"}, {"early", "4:1"}};
// Gives null for an unknown name. ReadHoleLine uses that to refuse a wrong target, and MakeHoles
// to notice a conquest hole that has none.
const Target* FindTarget(const std::string& name) {
    const auto target = std::find_if(std::begin(kTargets), std::end(kTargets), [&](auto& t) { return name == t.name; });
    return target == std::end(kTargets) ? nullptr : target;
}

// kCourseReward is for a whole conquest course. Each of its holes gives gold and club pieces or, every few holes, gold
// and a card that shortens a journey. The journey to the next hole takes longer each time.
constexpr int kHolesPerSpeedUpCard = 6;
constexpr const char* kCourseReward = "1:2:100|1:1:1000";
constexpr int kGoldPerHole = 80, kPiecesPerHole = 6, kFirstClubPieceId = 303001, kClubPieceKinds = 5;
constexpr int kMinTravelSeconds = 300, kMaxTravelSeconds = 3600, kConquestHoleCount = 54;

Point DirectionVector(double radians) { return {Angles::Cos(radians), Angles::Sin(radians)}; }

// ── outlines ──

// A smooth line through the knots (Catmull-Rom), with a point about every six yards.
std::vector<CenterLinePoint> InterpolateLine(const std::vector<CenterLinePoint>& knots) {
    std::vector<CenterLinePoint> line;
    const int last = static_cast<int>(knots.size()) - 1;
    for (int i = 0; i < last; ++i) {
        // Each stretch runs from b to c, while a and d only shape the curve. At both ends of the
        // line the missing neighbour is replaced by the end knot itself.
        const CenterLinePoint &a = knots[std::max(i - 1, 0)], &b = knots[i], &c = knots[i + 1],
                              &d = knots[std::min(i + 2, last)];
        // The distance is divided by six and rounded, with one step at least. Knots 20 yards apart
        // give 20 / 6 + 0.5 = 3.83, so 3 steps, at t = 0, 1/3 and 2/3.
        const int steps = std::max(1, static_cast<int>((c.position - b.position).Length() / 6 + 0.5));
        // The point at t = 1 is left to the next stretch, where it is t = 0. Only the last stretch
        // adds it itself, so no knot appears twice.
        for (int step = 0; step < steps + (i == last - 1); ++step) {
            const double t = 1.0 * step / steps;
            const auto interpolate = [t](double a, double b, double c, double d) {
                return b + (c - a + (2 * a - 5 * b + 4 * c - d + (3 * b - a - 3 * c + d) * t) * t) * t / 2;
            };
            // The width goes through the same curve as the position, so a fairway widens and
            // narrows smoothly between its knots.
            line.push_back({{interpolate(a.position.x, b.position.x, c.position.x, d.position.x),
                             interpolate(a.position.y, b.position.y, c.position.y, d.position.y)},
                            interpolate(a.width, b.width, c.width, d.width)});
        }
    }
    for (std::size_t i = 0; i < line.size(); ++i) {
        // The direction is taken from the previous to the next point, or from the point itself at
        // an end of the line. The two must differ, as the span is divided by its length.
        const Point span = line[std::min(i + 1, line.size() - 1)].position - line[i ? i - 1 : 0].position;
        line[i].direction = span * (1 / span.Length());
    }
    return line;
}

// The outline of a fairway or stream, with round ends. `extraYards`: yards by which it is wider on each side.
Outline BandOutline(std::vector<CenterLinePoint> line, double extraYards = 0) {
    // The line is a copy, so the widening doesn't reach the caller's points. Both sides gain,
    // hence twice the yards: a width of 30 with 5 extra yards becomes 40.
    for (CenterLinePoint& point : line) point.width += 2 * extraYards;
    Outline outline;
    const auto addRoundEnd = [&](const CenterLinePoint& point, double side) {
        const Point out = point.direction * side, aside{-out.y, out.x};
        for (int i = 1; i < 6; ++i) {
            // Five points lie on a half circle, at 30, 60, 90, 120 and 150 degrees. The angle is
            // counted from `aside` over `out`, so the points lead from one side of the band round
            // to the other.
            const Point way = DirectionVector(i * Angles::kPi / 6);
            outline.push_back(point.position + (aside * way.x + out * way.y) * (point.width / 2));
        }
    };
    // The order makes one closed polygon: forward along one side, round the far end, back along
    // the other side and round the near end. The line must not be empty, because its first and
    // last points are used.
    for (const CenterLinePoint& point : line) outline.push_back(point.PointAcross(1));
    addRoundEnd(line.back(), 1);
    for (auto point = line.rbegin(); point != line.rend(); ++point) outline.push_back(point->PointAcross(-1));
    addRoundEnd(line.front(), -1);
    return outline;
}

// ── reading ──

struct WordError {
    std::string word, text;
};

// Reads the words of a line one after another.
class WordReader {
public:
    // Tabs and carriage returns are removed and empty words dropped, so the indentation and the
    // line ends of a file don't matter.
    explicit WordReader(const std::string& line) {
        for (const std::string& word : Split(Replace(Replace(line, "\t", " "), "\r", ""), " ")) {
            if (!word.empty()) words_.push_back(word);
        }
    }
    bool HasMore() const { return next_ < words_.size(); }
    const std::string& FirstWord() const { return words_.front(); }
    std::string NextWord(const char* expected) {
        // At the end of the line the error quotes its last word, so the line must have at least
        // one. ReadCourses skips blank lines before they get here.
        if (!HasMore()) throw WordError{words_.back(), std::string("should be followed by ") + expected};
        return words_[next_++];
    }
    // Moves on only if the word matches. Otherwise the same word is still next, which is how
    // optional parts such as "turn" and "around" are read.
    bool Accept(const char* word) {
        const bool matches = HasMore() && words_[next_] == word;
        next_ += matches;
        return matches;
    }
    void Expect(const char* word) {
        if (!Accept(word))
            throw WordError{HasMore() ? words_[next_] : words_.back(), fmt::format("\"{}\" is missing", word)};
    }
    double NextNumber(const char* expected, double low, double high) {
        const std::string word = NextWord(expected);
        return ParseNumber(word, word, expected, low, high);
    }
    int NextInteger(const char* expected, int low, int high) {
        // The range is checked before the fraction is cut off, so 4.7 is read as 4.
        return static_cast<int>(NextNumber(expected, low, high));
    }
    // Reads a pair of numbers such as "262,8" or "26x20".
    Point NextPair(char separator, const char* expected, double low, double high) {
        const std::string word = NextWord(expected);
        const auto at = word.find(separator);
        if (at == word.npos) throw WordError{word, std::string("is no ") + expected};
        // The word is split at the first separator, but errors quote the whole word.
        return {ParseNumber(word, word.substr(0, at), expected, low, high),
                ParseNumber(word, word.substr(at + 1), expected, low, high)};
    }
    Point NextPosition() { return NextPair(',', "place, as 262,8", -700, 700); }
    // Needs at least one word. The words are joined by single spaces, whatever stood between them
    // in the file.
    std::string RemainingText(const char* expected) {
        std::string text = NextWord(expected);
        while (HasMore()) text += " " + words_[next_++];
        return text;
    }

private:
    static double ParseNumber(const std::string& word, const std::string& part, const char* expected, double low,
                              double high) {
        float number = 0;
        // A comma left in a part is an error, so "1,2,3" is no place: its second part would be
        // "2,3".
        if (part.find(',') != part.npos || !TryParse(part, number))
            throw WordError{word, std::string("is no ") + expected};
        if (number < low || number > high) throw WordError{word, fmt::format("should be {} to {}", low, high)};
        return number;
    }
    std::vector<std::string> words_;
    std::size_t next_ = 0;
};

// Builds courses from one line at a time and remembers the current hole between lines. It writes
// straight into the caller's vector, which must outlive it. A line that throws may leave its hole
// partly filled in.
class CourseReader {
public:
    explicit CourseReader(std::vector<Course>& courses) : courses_(courses) {}

    // Takes the reader of words by value, so the caller's copy still stands at the first word. The
    // branches go from the outside in: a course needs nothing, its settings and holes need a
    // course, and all other words need a hole.
    void ReadLine(WordReader words) {
        const std::string word = words.NextWord("a word");
        if (word == "course") {
            Course& course = courses_.emplace_back();
            course.id = words.NextInteger("number", 1, 9999);
            course.name = words.RemainingText("the course’s name");
        } else if (courses_.empty()) {
            throw WordError{word, "stands before the first course"};
        } else if (word == "gauge") {
            courses_.back().gaugeTime = words.NextInteger("time in milliseconds", 300, 1000);
        } else if (word == "tint") {
            const std::string name = words.NextWord("a tint");
            const auto tint = EnumFromName<Tint>(name);
            if (!tint) throw WordError{name, "is no tint"};
            courses_.back().tint = *tint;
        } else if (word == "place") {
            const std::string code = words.NextWord("a country, as GB");
            const auto country = EnumFromName<ConfCountryEnum>(code);
            if (!country) throw WordError{code, "is no country"};
            courses_.back().country = *country;
            courses_.back().city = words.RemainingText("the place’s name");
        } else if (word == "weather") {
            words.Expect("wind");
            courses_.back().windSpeed = words.NextInteger("speed in m/s", 0, 13);
            words.Expect("to");
            courses_.back().windAngle = words.NextInteger("bearing", 0, 360);
            words.Expect("temp");
            courses_.back().temperature = words.NextInteger("temperature", 10, 38);
        } else if (word == "hole") {
            // The pointer leads into the vector of holes and may dangle once another hole is
            // added. That is why FinishHole must have finished with the previous hole by now.
            hole_ = &courses_.back().holes.emplace_back();
            hole_->map = words.NextWord("the map’s id");
            words.Expect("par");
            hole_->par = words.NextInteger("par", 3, 5);
            hole_->name = words.RemainingText("the hole’s name");
            // The tee is the origin of all places of the hole. It is the first of the tees and the
            // start of the route, and "tee" and "bend" lines append to these.
            hole_->tees = hole_->route = {{0, 0}};
        } else if (!hole_) {
            throw WordError{word, "stands before the first hole of its course"};
        } else {
            ReadHoleLine(word, words);
        }
        // Each branch takes just the words it knows, so a word left over is a mistake in the line.
        if (words.HasMore()) throw WordError{words.NextWord(""), "is one word too many"};
    }

    // Finishes the hole that was read last. Call it before each new hole or course, and at the end of the file.
    void FinishHole() {
        // The hole is let go before anything can throw. A second call then does nothing, and a
        // stray line after a failed hole isn't added to it.
        Hole* const hole = std::exchange(hole_, nullptr);
        if (!hole) return;
        if (!green_) throw WordError{hole->name, "has no green"};
        // The green ends the route. Taking it out of `green_` also lets the next hole have a green
        // of its own.
        hole->route.push_back(*std::exchange(green_, std::nullopt));
        double yards = 0;
        // The length follows the bends: with a bend at 200,0 and the green at 290,120 it is 200 +
        // 150 = 350 yards. It must be added up before the route is converted to pixels.
        for (std::size_t i = 1; i < hole->route.size(); ++i) yards += (hole->route[i] - hole->route[i - 1]).Length();
        hole->yards = static_cast<int>(yards + 0.5);
        ConvertToPixels(*hole);
    }

private:
    void ReadHoleLine(const std::string& word, WordReader& words) {
        if (word == "bend") {
            hole_->route.push_back(words.NextPosition());
        } else if (word == "tee") {
            hole_->tees.push_back(words.NextPosition());
        } else if (word == "playoff") {
            hole_->playoff = words.NextPosition();
        } else if (word == "marker") {
            // The marker is on the picture of the whole course and already in pixels, so
            // ConvertToPixels leaves it alone.
            hole_->marker = words.NextPair(',', "place on the course’s picture, as 300,200", 0, kCourseWidth);
        } else if (word == "target") {
            hole_->target = words.NextWord("a target");
            if (!FindTarget(hole_->target)) throw WordError{hole_->target, "is no target"};
        } else if (word == "fairway" || word == "stream") {
            std::vector<CenterLinePoint> knots;
            // Asks for a second knot even if the line has ended, so that a single knot gives an
            // error. With fewer than two there is no stretch to interpolate, and BandOutline would
            // get an empty line.
            while (words.HasMore() || knots.size() < 2) {
                const Point position = words.NextPosition();
                knots.push_back({position, words.NextNumber("width", 3, 200)});
            }
            const auto line = InterpolateLine(knots);
            // The center line is kept beside the outline because ReadIslands needs it to build the
            // same fairway again, only wider.
            hole_->grounds.push_back({word == "stream" ? Ground::WATER : Ground::FAIRWAY, BandOutline(line), {}, line});
        } else if (word == "green" || word == "sand" || word == "water") {
            ReadShape(word, words);
        } else {
            throw WordError{word, "is no word of a course"};
        }
    }

    void ReadShape(const std::string& word, WordReader& words) {
        const Point middle = words.NextPosition(), size = words.NextPair('x', "size, as 26x20", 3, 600);
        const double degrees = words.Accept("turn") ? words.NextNumber("angle", -360, 360) : 0;
        HoleGround ground{word == "green"  ? Ground::GREEN
                          : word == "sand" ? Ground::SAND
                                           : Ground::WATER,
                          MakeWavyOval(middle, size.x, size.y, degrees)};
        if (word == "green") {
            if (green_) throw WordError{word, "stands twice"};
            words.Expect("slope");
            hole_->slope = words.NextNumber("slope in percent", 0, 6);
            words.Expect("to");
            hole_->slopeBearing = words.NextNumber("bearing", 0, 360);
            green_ = middle;
            // The waves of an oval depend on its middle alone, so an oval with the same middle and
            // angle repeats the green's bulges at a larger size.
            hole_->fringe = MakeWavyOval(middle, size.x + 2 * kFringeYards, size.y + 2 * kFringeYards, degrees);
            // Captures by value, since the function is called for later lines, when the middle,
            // size and angle of this one are gone.
            widenedGreen_ = [=](double yards) {
                return MakeWavyOval(middle, size.x + 2 * yards, size.y + 2 * yards, degrees);
            };
        }
        while (words.Accept("around")) ReadIslands(ground, words);
        hole_->grounds.push_back(std::move(ground));
    }

    // Adds islands to a lake: the green, or all fairways, with some yards of land around them. These must come before
    // the lake in the file.
    void ReadIslands(HoleGround& lake, WordReader& words) {
        const std::string groundName = words.NextWord("\"green\" or \"fairway\"");
        const double yards = words.NextNumber("number of yards", 1, 40);
        const auto countBefore = lake.islands.size();
        // The check of `green_` matters: `widenedGreen_` is not cleared after a hole and may still
        // hold the green of the one before.
        if (groundName == "green" && green_) lake.islands.push_back(widenedGreen_(yards));
        for (const HoleGround& ground : hole_->grounds) {
            if (groundName == "fairway" && ground.type == Ground::FAIRWAY)
                lake.islands.push_back(BandOutline(ground.centerLine, yards));
        }
        // Nothing was added, so the named ground hasn't been read yet or the word is neither of
        // the two.
        if (lake.islands.size() == countBefore) throw WordError{groundName, "does not stand above"};
        // All islands are compared again, not just the new ones, as a lake can have several
        // "around" parts. Where two islands overlapped, the odd-even counting of IsInside would
        // make the shared piece water again.
        for (std::size_t i = 0; i < lake.islands.size(); ++i) {
            for (const Point& corner : lake.islands[i]) {
                if (!IsInside(corner, lake.outline)) throw WordError{groundName, "reaches over the edge of the lake"};
                for (std::size_t other = 0; other < i; ++other) {
                    if (IsInside(corner, lake.islands[other])) throw WordError{groundName, "touches another island"};
                }
            }
        }
    }

    // Converts yards to pixels, so that the hole fills the picture and leaves a margin for the woods.
    static void ConvertToPixels(Hole& hole) {
        // The area starts with the fringe, which surrounds the green, and so is never empty.
        Outline playingArea = hole.fringe;
        const auto addPoints = [&playingArea](const std::vector<Point>& points) {
            playingArea.insert(playingArea.end(), points.begin(), points.end());
        };
        addPoints(hole.tees);
        if (hole.playoff) addPoints({*hole.playoff});
        for (const HoleGround& ground : hole.grounds) {
            // Water doesn't count, so a lake or a sea may run past the edge of the picture without
            // making the hole smaller.
            if (ground.type != Ground::WATER) addPoints(ground.outline);
        }
        Point low = playingArea.front(), high = low;
        for (const Point& p : playingArea) {
            low = {std::min(low.x, p.x), std::min(low.y, p.y)};
            high = {std::max(high.x, p.x), std::max(high.y, p.y)};
        }
        // The tightest limit wins. An area of 400 by 80 yards allows 2.95 and 7.5 pixels per yard,
        // so 2.95 is used; one of 100 by 50 would allow 11.8 and 12 but stays at 7.
        const double pixelsPerYard =
            std::min({kMaxHoleWidth / (high.x - low.x), kMaxHoleHeight / (high.y - low.y), kMaxPixelsPerYard});
        const Point middle = (low + high) * 0.5;
        // Puts the middle of the playing area at the middle of the picture. It must be applied
        // once to each point; a width is a distance, so it is only scaled and not moved.
        const auto toPixels = [&](Point& p) { p = (p - middle) * pixelsPerYard + Point{kWidth / 2, kHeight / 2}; };
        const auto allToPixels = [&](auto& points) { std::for_each(points.begin(), points.end(), toPixels); };
        hole.pixelsPerYard = pixelsPerYard;
        for (HoleGround& ground : hole.grounds) {
            allToPixels(ground.outline);
            for (Outline& island : ground.islands) allToPixels(island);
            for (CenterLinePoint& point : ground.centerLine) {
                toPixels(point.position);
                point.width *= pixelsPerYard;
            }
        }
        allToPixels(playingArea);
        allToPixels(hole.fringe);
        allToPixels(hole.tees);
        allToPixels(hole.route);
        if (hole.playoff) toPixels(*hole.playoff);
        // The area must be in pixels by now, like the margin. The margin is 22 yards but at most
        // 70 pixels: 64.9 at 2.95 pixels per yard, and 70 instead of 154 at 7.
        hole.bounds = ConvexOutlineAround(playingArea, std::min(kMaxBoundsMarginYards * pixelsPerYard, 70.0));
    }

    std::vector<Course>& courses_;
    // The hole being read, or null before the first hole of a course and after FinishHole.
    Hole* hole_ = nullptr;
    // The middle of the current hole's green in yards. It is empty until the green is read, which
    // also reveals a second green or a missing one.
    std::optional<Point> green_;
    // Makes the outline of the last green that was read, wider by the given yards on each side.
    // Valid for the current hole only while `green_` is set.
    std::function<Outline(double)> widenedGreen_;
};

// ── writing ──

// The outline of a lake with islands, as one line: around the lake, then for each island across to it, around it and
// back.
Outline OutlineWithIslands(const HoleGround& ground) {
    // A lake A B C with an island p q r becomes A B C A p q r p A. The way between A and p is
    // walked in both directions, so it encloses nothing. Without islands the outline stays as it
    // is.
    Outline ring = ground.outline;
    for (const Outline& island : ground.islands) {
        ring.push_back(ground.outline.front());
        ring.insert(ring.end(), island.begin(), island.end());
        ring.push_back(island.front());
    }
    if (!ground.islands.empty()) ring.push_back(ground.outline.front());
    return ring;
}

std::string FormatGroundJson(Ground type, const Outline& outline, double slope, double slopeBearing) {
    std::vector<std::string> x, y;  // in map coordinates: x runs down the picture
    for (const Point& p : outline) {
        x.push_back(fmt::format("{:.1f}", p.y));
        y.push_back(fmt::format("{:.1f}", p.x));
    }
    const RollingValues& rolling = RollingValuesOf(type);
    // The bearing is an angle on the picture, so its direction is swapped below like the points: a
    // bearing of 0 points along the picture's x and is written as [0,1]. The slope comes in
    // percent, and 2.5 is written as 0.025.
    const Point downhill = DirectionVector(slopeBearing * kRadiansPerDegree);
    return fmt::format(
        R"({{"type":{},"mu":{},"slopeRate":{:.3f},"slopeDir":[{:.4f},{:.4f}],"baseLoss":{},"polyX":[{}],"polyY":[{}]}})",
        static_cast<int>(type), rolling.mu, slope / 100, downhill.y, downhill.x, rolling.baseLoss, fmt::join(x, ","),
        fmt::join(y, ","));
}
}  // namespace

double Point::Length() const { return std::sqrt(x * x + y * y); }

// Counts the edges that a line from the point towards larger x crosses; an odd number means
// inside. An empty outline contains nothing.
bool IsInside(Point p, const Outline& outline) {
    bool inside = false;
    for (std::size_t i = 0, j = outline.size() - 1; i < outline.size(); j = i++) {
        const Point a = outline[i], b = outline[j];
        // Comparing both ends with the same `>` counts a corner at exactly the point's height
        // once, not twice. It also skips level edges, which would divide by zero.
        if ((a.y > p.y) != (b.y > p.y) && p.x < a.x + (p.y - a.y) * (b.x - a.x) / (b.y - a.y)) inside = !inside;
    }
    return inside;
}

// The distance to the nearest edge, the closing one included, is positive both inside and outside.
// An empty outline gives 1e9.
double DistanceToEdge(Point p, const Outline& outline) {
    double nearest = 1e9;
    for (std::size_t i = 0; i < outline.size(); ++i) {
        const Point a = outline[i], edge = outline[(i + 1) % outline.size()] - a, to = p - a;
        const double squaredLength = edge.x * edge.x + edge.y * edge.y;
        // The nearest place on the edge, from 0 at its start to 1 at its end. The clamp keeps it
        // on the edge, and an edge between two equal points counts as that point.
        const double fraction =
            squaredLength > 0 ? std::clamp((to.x * edge.x + to.y * edge.y) / squaredLength, 0.0, 1.0) : 0;
        nearest = std::min(nearest, (to - edge * fraction).Length());
    }
    return nearest;
}

// The length and width are whole sizes, not radii, and the angle turns the length. The shape
// depends only on the arguments, so every run draws the same oval.
Outline MakeWavyOval(Point middle, double length, double width, double degrees) {
    const double a = 2 * Angles::kPi * RandomAt(middle.x, middle.y, 1),
                 b = 2 * Angles::kPi * RandomAt(middle.x, middle.y, 2);
    const Point along = DirectionVector(degrees * kRadiansPerDegree), across{-along.y, along.x};
    // Larger ovals get more corners: 26 by 20 yards gives 20 + 7 = 27.
    const int corners = 20 + static_cast<int>((length + width) / 6);
    Outline outline;
    for (int i = 0; i < corners; ++i) {
        const double w = i * 2 * Angles::kPi / corners;
        // The radius stays between 0.4 and 0.6 of the size, so an oval 20 yards long reaches 8 to
        // 12 yards from its middle. Two and three whole waves fit into one turn, so the outline
        // closes without a step.
        const double r = 0.5 + 0.05 * Angles::Sin(2 * w + a) + 0.05 * Angles::Sin(3 * w + b);
        outline.push_back(middle + along * (Angles::Cos(w) * length * r) + across * (Angles::Sin(w) * width * r));
    }
    return outline;
}

// The points must not be empty. It looks in 60 directions, 6 degrees apart, and moves the farthest
// point outwards by the margin, so a single point gives a near circle with the margin as its
// radius.
Outline ConvexOutlineAround(const Outline& points, double margin) {
    // In each direction, the farthest place determines the outline.
    Outline hull;
    for (int i = 0; i < 60; ++i) {
        const Point direction = DirectionVector(i * Angles::kPi / 30);
        const auto distanceAlong = [&](Point p) { return p.x * direction.x + p.y * direction.y; };
        hull.push_back(direction * margin + *std::max_element(points.begin(), points.end(), [&](Point a, Point b) {
                           return distanceAlong(a) < distanceAlong(b);
                       }));
    }
    return hull;
}

// A number from 0 up to but not including 1, which is always the same for the same arguments.
// Different salts give one place several unrelated numbers.
double RandomAt(double x, double y, int salt) {
    // The fraction is dropped, so 262.4 and 262.9 give the same result. The step through a signed
    // integer makes negative places wrap around, whereas converting a negative number straight to
    // unsigned is undefined.
    const auto toInteger = [](double number) { return static_cast<std::uint32_t>(static_cast<std::int64_t>(number)); };
    std::uint32_t hash =
        toInteger(x) * 374761393u + toInteger(y) * 668265263u + static_cast<std::uint32_t>(salt) * 2246822519u;
    hash = (hash ^ (hash >> 13)) * 1274126177u;
    return (hash ^ (hash >> 16)) * 0x1p-32;
}

std::vector<Course> ReadCourses(const std::string& root, std::vector<std::string>& errors) {
    std::vector<std::string> names;
    for (const auto& entry : std::filesystem::directory_iterator(root + "/content/courses")) {
        names.push_back("content/courses/" + entry.path().filename().string());
    }
    // The file system lists files in no fixed order. Sorting keeps the order of errors, and of
    // courses with equal ids, the same on every machine.
    std::sort(names.begin(), names.end());
    std::vector<Course> allCourses;
    for (const std::string& name : names) {
        // Each file starts with its own courses and reader, so it can't continue a course of the
        // file before it.
        std::vector<Course> courses;
        CourseReader reader(courses);
        int lineNumber = 0;
        const auto catchErrors = [&](const auto& work) {
            try {
                work();
            } catch (const WordError& error) {
                errors.push_back(fmt::format("{}:{}: \"{}\" {}", name, lineNumber, error.word, error.text));
            }
        };
        for (const std::string& line : Split(Files::Read(root + "/" + name).value_or(""), "\n")) {
            // Counted before blank lines and comments are skipped, so that errors show the line's
            // true number.
            ++lineNumber;
            const WordReader words(line);
            if (!words.HasMore() || words.FirstWord().starts_with('#')) continue;
            // Finishing the old hole and reading the new line are caught separately, so an
            // unfinished hole doesn't swallow the line that follows it. Its error carries the
            // number of that following line.
            if (words.FirstWord() == "course" || words.FirstWord() == "hole") catchErrors([&] { reader.FinishHole(); });
            catchErrors([&] { reader.ReadLine(words); });
        }
        catchErrors([&] { reader.FinishHole(); });
        allCourses.insert(allCourses.end(), std::make_move_iterator(courses.begin()),
                          std::make_move_iterator(courses.end()));
    }
    // The order by id matters beyond the output: MakeHoles counts conquest holes through all
    // courses, and rewards and travel times depend on that count. Equal ids keep the order of
    // their files.
    std::stable_sort(allCourses.begin(), allCourses.end(),
                     [](const Course& a, const Course& b) { return a.id < b.id; });
    return allCourses;
}

std::string FormatMapJson(const Hole& hole) {
    const double scale = hole.pixelsPerYard * kYardsPerMeter;
    const auto formatPoint = [](Point p) { return fmt::format("[{:.1f},{:.1f}]", p.y, p.x); };
    std::string file =
        fmt::format(R"({{"name":"{}","pixelPerMeter":{:.4f},"holePos":{},"holeRadius":{:.3f},"teePos":{},)", hole.name,
                    scale, formatPoint(hole.Cup()), hole.cupRadiusMeters * scale, formatPoint(hole.tees.front()));
    if (hole.playoff) file += fmt::format(R"("extraTeePos":{},)", formatPoint(*hole.playoff));
    file += "\"grounds\":[\n";
    for (const HoleGround& ground : hole.grounds) {
        const bool green = ground.type == Ground::GREEN;
        file += FormatGroundJson(ground.type, OutlineWithIslands(ground), green ? hole.slope : 0,
                                 green ? hole.slopeBearing : 0) +
                ",\n";
    }
    // Cuts off the last comma and line break, as no further ground follows.
    if (hole.bounds.empty()) return file.substr(0, file.size() - 2) + "\n]}\n";  // this hole is only a green
    // These two come last because they are whole areas, not rings: a point on the green also lies
    // within the fringe and the bounds. The narrower ground stands first in the list.
    file += FormatGroundJson(Ground::FAIRWAY, hole.fringe, 0, 0) + ",\n";
    return file + FormatGroundJson(Ground::LONG_GRASS, hole.bounds, 0, 0) + "\n]}\n";
}

void MakeHoles(World& world) {
    int conquestHoles = 0;
    for (const Course& course : ReadCourses(world.Root(), world.errors)) {
        int holeNumber = 0;
        // Fills the columns that both kinds of rows share and writes the hole's map. It also
        // advances the hole number, so it must be called once per hole and in order.
        const auto fillRow = [&](auto& row, const Hole& hole) {
            world.files["assets/PvpMap/" + hole.map + ".json"] = FormatMapJson(hole);
            row.CourseId = course.id;
            row.Hole = ++holeNumber;
            row.MapId = hole.map;
            row.Par = hole.par;
            row.ClubControlMoveTime = course.gaugeTime;
            row.Yard = hole.yards;
            // With the green's 0.15 this is 1.5 / 0.15 = 10.
            row.GreenSpeed = static_cast<int>(1.5 / RollingValuesOf(Ground::GREEN).mu + 0.5);
        };
        if (!course.IsConquest()) {
            world.Add<ConfPvpCourse>(course.id).Name = course.name;
            for (const Hole& hole : course.holes) fillRow(world.Rows<ConfPvpCourseMap>().emplace_back(), hole);
            continue;
        }
        auto& row = world.Add<ConfPvpConquestCourse>(course.id);
        row.Name = TextKey(course.name);
        row.Country = std::to_string(static_cast<int>(course.country));
        row.City = TextKey(course.city);
        row.WindSpeed = course.windSpeed;
        row.WindAngle = course.windAngle;
        row.Temp = course.temperature;
        row.Reward = kCourseReward;
        row.HoleCount = static_cast<int>(course.holes.size());
        row.IsShow = true;
        for (const Hole& hole : course.holes) {
            auto& map = world.Rows<ConfPvpConquestCourseMap>().emplace_back();
            fillRow(map, hole);
            const Target* const target = FindTarget(hole.target);
            if (!target) {
                // The row stays, without the columns below, and the hole isn't counted in
                // `conquestHoles`. The reader can't report this itself, as other courses need no
                // targets.
                world.AddError("content/courses: hole " + hole.map + " has no target");
                continue;
            }
            map.Pass = target->pass;
            map.Desc = TextKey("cs_lg_target_" + hole.target);
            map.PosX = static_cast<float>(hole.marker.x);
            map.PosY = static_cast<float>(hole.marker.y);
            // The piece follows the count through all conquest courses: the first five holes give
            // 303001 to 303005, and then it starts over.
            map.Reward = fmt::format("1:1:{}|2:{}:{}", kGoldPerHole,
                                     kFirstClubPieceId + conquestHoles % kClubPieceKinds, kPiecesPerHole);
            // Goes by the hole's number within its course, so holes 6, 12 and 18 give the card in
            // place of the pieces. The count of pieces still moves on: after hole 6 of the first
            // course, hole 7 gives 303002.
            if (map.Hole % kHolesPerSpeedUpCard == 0) map.Reward = fmt::format("1:1:{}|2:300003:1", kGoldPerHole);
            // Rises evenly from 300 seconds at the first conquest hole to 3600 at the 54th;
            // further holes would go beyond that. Multiplying before dividing keeps the integer
            // division from losing the small steps.
            const int travelSeconds =
                kMinTravelSeconds + (kMaxTravelSeconds - kMinTravelSeconds) * conquestHoles / (kConquestHoleCount - 1);
            // Rounds down to whole minutes: the second hole has 300 + 3300 / 53 = 362 seconds,
            // which becomes 360.
            map.CdTime = travelSeconds / 60 * 60;
            ++conquestHoles;
        }
    }
}
