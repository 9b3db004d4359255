/*
 * Reads commands line by line, plays them on a single HolePlay and prints one line of text per
 * stroke. Run passes each line to RunCommand, which checks it and returns an error text or plays;
 * typed strokes and those of the computer golfer both end in PlayAndPrintStroke. That method also
 * records the path of the ball, so the tracks stay in the order of play. Strokes played before an
 * invalid line remain in the state and in the tracks.
 */
#include "league/console/HoleConsole.h"

#include <fmt/format.h>

#include <cmath>
#include <sstream>

#include "core/Text.h"
#include "data/conf/ConfPvpEnums.h"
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

std::string ScoreName(int strokes, int par) {
    // Checked before the table, or an ace on a par 4 would be called an albatross.
    if (strokes == 1) return "hole in one";
    const char* const names[] = {"albatross", "eagle", "birdie", "par", "bogey", "double bogey"};
    // Shifts the score so that three under par is index 0. On a par 5, 3 strokes give index 1, an
    // eagle, while 9 strokes fall outside the table and give "+4".
    const int index = strokes - par + 3;
    return index >= 0 && index < 6 ? names[index] : fmt::format("{:+}", strokes - par);
}

// Adding a half before the cast rounds to the nearest yard, which holds for distances because they
// are not negative.
int RoundedYards(double meters) { return static_cast<int>(MetersToYards(meters) + 0.5); }
std::string YardsText(double meters) {
    return fmt::format("{} yard{}", RoundedYards(meters), RoundedYards(meters) == 1 ? "" : "s");
}
}  // namespace

std::string DescribeHole(const HoleData& hole) { return fmt::format("par {}, {} yards", hole.par, hole.yards); }

// The map is kept by reference and must outlive the console, while the hole and the settings are
// copied.
HoleConsole::HoleConsole(const MapInfo& map, const HoleData& hole, const HoleConsoleSettings& settings,
                         LinePrinter printLine)
    : map_(map),
      hole_(hole),
      settings_(settings),
      printLine_(std::move(printLine)),
      play_(map, hole, settings.wind, settings.seed) {}

bool HoleConsole::Run(std::istream& input) {
    int lineNumber = 0;
    for (std::string line; std::getline(input, line);) {
        // Blank lines count too, so the number in an error matches the input.
        ++lineNumber;
        if (IsBlank(line)) continue;
        if (const std::string error = RunCommand(std::string(Trim(line))); !error.empty()) {
            printLine_(fmt::format("Line {}: {}", lineNumber, error));
            return false;
        }
    }
    return true;
}

std::string HoleConsole::RunCommand(const std::string& line) {
    // Checks only whether the ball is in, not IsOver, so typed strokes may go on past the limit at
    // which a computer golfer gives up.
    if (play_.IsHoledOut()) return "the ball is already in the hole";
    std::istringstream parts(line);
    const std::vector<std::string> words(std::istream_iterator<std::string>(parts), {});
    int skill = 0;
    float power = 0, aim = 0;
    // If the word after "golfer" is not a number, the line falls through to the general error
    // below.
    if (words.size() == 2 && words[0] == "golfer" && TryParse(words[1], skill)) {
        if (skill < 0 || skill > 100) return fmt::format("a golfer's skill is 0 to 100, not {}", skill);
        AutoGolfer golfer(map_, {.skill = skill, .star = settings_.star, .gaugeTime = hole_.gaugeTime}, settings_.seed);
        while (!play_.IsOver()) PlayAndPrintStroke(golfer.MakeSwing(play_.CurrentLie(), settings_.wind));
        if (!play_.IsHoledOut()) printLine_(fmt::format("gives up after {} strokes", play_.StrokeCount()));
        return {};
    }
    if (words.size() != 2 || !TryParse(words[0], power) || !TryParse(words[1], aim))
        return fmt::format("\"{}\" is neither POWER AIM, such as \"100 -9\", nor golfer SKILL, such as \"golfer 50\"",
                           line);
    const Lie& lie = play_.CurrentLie();
    const int maxPower = lie.ground == Ground::GREEN ? 100 : ConfPvpConst::MAX_STRIKE_STRENGTH_PERCENT;
    // Written as a negated range so that NaN is rejected as well, since each comparison with it is
    // false. The check of the aim works the same way.
    if (!(power >= 0 && power <= maxPower))
        return fmt::format("the power can be 0 to {} % here, not {}", maxPower, power);
    if (!(std::abs(aim) <= 45)) return fmt::format("the aim can be -45° (left) to 45° (right), not {}°", aim);
    // Percent becomes a fraction and the aim is added to the direction of the hole: "100 -9" means
    // power 1 and 9 degrees to the left.
    PlayAndPrintStroke({.club = GetBestClub(map_, lie),
                        .star = settings_.star,
                        .power = power / 100,
                        .bearing = BearingToHole(map_, lie) + aim});
    return {};
}

void HoleConsole::PlayAndPrintStroke(const Swing& swing) {
    // Copied before the stroke, because PlayStroke replaces the current lie and the printed aim
    // and distance refer to the old one.
    const Lie lie = play_.CurrentLie();
    const Vector2Double start = PositionOf(map_, lie);
    // Wraps the difference to at most 180 degrees either way. A swing at 355 with the hole at 5
    // differs by 350, which becomes -10, so 10 degrees left.
    const double aim = std::remainder(swing.bearing - BearingToHole(map_, lie), 360);
    const StrokeResult& end = play_.PlayStroke(swing);
    const GolfBallistics& ball = play_.LastStroke().Ball();
    const bool isPutt = swing.club == ConfPvpClubEnum::PUTTER, isHoledOut = play_.IsHoledOut();
    // A holed ball has its roll taken from the second list of results. The track holds its own
    // copy, so later strokes do not change it.
    tracks_.push_back({ball.flyingResults, isHoledOut ? ball.rollingResults2 : ball.rollingResults, end.restPosition});

    const int totalYards = RoundedYards(Vector2Double::Distance(start, end.restPosition)),
              degrees = static_cast<int>(std::abs(aim) + 0.5);
    const std::string aimText = degrees == 0 ? "straight" : fmt::format("{}° {}", degrees, aim < 0 ? "left" : "right");
    const std::string distanceText =
        isPutt ? YardsText(Vector2Double::Distance(start, end.restPosition))
               : fmt::format("carries {}, rolls to {}", RoundedYards(Vector2Double::Distance(start, end.touchdown)),
                             totalYards);
    // The ground is where the ball ended, but the distance to go is from the lie of the next
    // stroke, which may be elsewhere.
    const std::string endText = isHoledOut ? "in: " + ScoreName(play_.StrokeCount(), hole_.par)
                                           : fmt::format("{}, {} to go", GroundName(end.lie.ground),
                                                         YardsText(MetersToHole(map_, play_.CurrentLie())));
    printLine_(fmt::format("{:<3}{:<3}{:>4.0f} %   {:<11}{:<32}{}{}", play_.StrokeCount(),
                           isPutt ? "PT" : EnumName(swing.club), swing.power * 100, aimText, distanceText, endText,
                           end.isPuttTooFast ? " (too fast for the hole)" : ""));
}
