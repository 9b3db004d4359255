#include "league/console/HoleConsole.h"

#include <fmt/format.h>

#include <cmath>
#include <sstream>

#include "core/Text.h"
#include "league/ball/Yards.h"

using Ground = ConfPvpGroundTypeEnum;

namespace {
std::string GroundName(Ground ground) {
    switch (ground) {
        case Ground::OUT_OF_BOUNDS: return "out of bounds";
        case Ground::LONG_GRASS: return "long grass";
        case Ground::FAIRWAY: return "fairway";
        case Ground::GREEN: return "green";
        case Ground::SAND: return "sand";
        case Ground::WATER: return "water";
        default: return "tee";
    }
}

std::string Result(int strokes, int par) {
    if (strokes == 1) return "hole in one";
    const char* const names[] = {"albatross", "eagle", "birdie", "par", "bogey", "double bogey"};
    const int index = strokes - par + 3;
    return index >= 0 && index < 6 ? names[index] : fmt::format("{:+}", strokes - par);
}

int Yards(double meters) { return static_cast<int>(MetersToYards(meters) + 0.5); }
std::string YardsText(double meters) { return fmt::format("{} yard{}", Yards(meters), Yards(meters) == 1 ? "" : "s"); }
}  // namespace

std::string Describe(const HoleData& hole) { return fmt::format("par {}, {} yards", hole.par, hole.yards); }

HoleConsole::HoleConsole(const GolfBallistics::MapInfo& map, const HoleData& hole, const HoleConsoleSettings& setting,
                         LinePrinter print)
    : map_(map), hole_(hole), setting_(setting), say_(std::move(print)), play_(map, hole, setting.wind, setting.seed) {}

bool HoleConsole::Run(std::istream& lines) {
    int number = 0;
    for (std::string line; std::getline(lines, line);) {
        ++number;
        if (IsBlank(line)) continue;
        if (const std::string fault = RunCommand(std::string(Trim(line))); !fault.empty()) {
            say_(fmt::format("Line {}: {}", number, fault));
            return false;
        }
    }
    return true;
}

std::string HoleConsole::RunCommand(const std::string& line) {
    if (play_.In()) return "the ball is already in the hole";
    std::istringstream parts(line);
    const std::vector<std::string> words(std::istream_iterator<std::string>(parts), {});
    int skill = 0;
    float power = 0, aim = 0;
    if (words.size() == 2 && words[0] == "golfer" && TryParse(words[1], skill)) {
        if (skill < 0 || skill > 100) return fmt::format("a golfer's skill is 0 to 100, not {}", skill);
        AutoGolfer golfer(map_, {.skill = skill, .star = setting_.star, .gaugeTime = hole_.gaugeTime}, setting_.seed);
        while (!play_.Over()) Strike(golfer.Next(play_.Now(), setting_.wind));
        if (!play_.In()) say_(fmt::format("gives up after {} strokes", play_.Strokes()));
        return {};
    }
    if (words.size() != 2 || !TryParse(words[0], power) || !TryParse(words[1], aim))
        return fmt::format("\"{}\" is neither POWER AIM, such as \"100 -9\", nor golfer SKILL, such as \"golfer 50\"",
                           line);
    const Lie& lie = play_.Now();
    const int most = lie.ground == Ground::GREEN ? 100 : ConfPvpConst::MAX_STRIKE_STRENGTH_PERCENT;
    if (!(power >= 0 && power <= most)) return fmt::format("the power can be 0 to {} % here, not {}", most, power);
    if (!(std::abs(aim) <= 45)) return fmt::format("the aim can be -45° (left) to 45° (right), not {}°", aim);
    Strike({.club = GetBestClub(map_, lie),
            .star = setting_.star,
            .power = power / 100,
            .bearing = BearingToHole(map_, lie) + aim});
    return {};
}

void HoleConsole::Strike(const Swing& swing) {
    const Lie lie = play_.Now();
    const Vector2Double start = PositionOf(map_, lie);
    const double aim = std::remainder(swing.bearing - BearingToHole(map_, lie), 360);
    const StrokeEnd& end = play_.Play(swing);
    const GolfBallistics& ball = play_.Last().Ball();
    const bool putt = swing.club == ConfPvpClubEnum::PUTTER, in = play_.In();
    tracks_.push_back({ball.flyingResults, in ? ball.rollingResults2 : ball.rollingResults, end.rest});

    const int total = Yards(Vector2Double::Distance(start, end.rest)), degrees = static_cast<int>(std::abs(aim) + 0.5);
    const std::string line = degrees == 0 ? "straight" : fmt::format("{}° {}", degrees, aim < 0 ? "left" : "right");
    const std::string way =
        putt ? YardsText(Vector2Double::Distance(start, end.rest))
             : fmt::format("carries {}, rolls to {}", Yards(Vector2Double::Distance(start, end.touchdown)), total);
    const std::string rest =
        in ? "in: " + Result(play_.Strokes(), hole_.par)
           : fmt::format("{}, {} to go", GroundName(end.lie.ground), YardsText(MetersToHole(map_, play_.Now())));
    say_(fmt::format("{:<3}{:<3}{:>4.0f} %   {:<11}{:<32}{}{}", play_.Strokes(), putt ? "PT" : EnumName(swing.club),
                     swing.power * 100, line, way, rest, end.tooFast ? " (too fast for the hole)" : ""));
}
