/*
 * Builds one SVG picture as a string: the sky, two lines of hills and the long grass, stacked so
 * that later parts cover earlier ones. The parts share one sequence of random numbers, which
 * depends only on the hole's yards and par, so the same hole and tint give the same picture.
 * Taking one number more or less therefore changes everything drawn after it. Clouds and blades
 * that cross a side edge are drawn again at the other side, and the hills consist of whole waves,
 * so that copies of the picture join.
 */
#include "BallView.h"

#include <fmt/format.h>

#include <algorithm>
#include <cmath>
#include <numbers>

#include "HolePaint.h"

namespace {
constexpr double kWidth = 1080, kHeight = 860, kHorizonY = 102;  // the far end of the land (league/play/HoleLand.h)
constexpr const char* kGlow = "#EDBE7E";                         // the sky at the horizon

std::string AddHaze(const std::string& colour, double share) { return MixColours(colour, kGlow, share); }

// Draws something at this x. If it reaches over an edge of the picture, the rest is drawn at the other edge.
template <class Draw>
std::string DrawAcrossEdges(double x, double radius, const Draw& draw) {
    // With x = 30 and radius = 100, the shape is drawn at 30 and at 1110. The callback can run
    // more than once, so it must not take random numbers, or the two halves would differ.
    std::string drawing = draw(x);
    if (x < radius) drawing += draw(x + kWidth);
    if (x > kWidth - radius) drawing += draw(x - kWidth);
    return drawing;
}

class View {
public:
    View(const Hole& hole, Tint tint) : colours_(ColoursOf(tint)), seed_(hole.yards + 10 * hole.par) {}

    std::string Draw() {
        // Separate variables fix the order in which the parts take random numbers. Inside one sum
        // of calls, C++ would leave that order open.
        const std::string sky = DrawSky(), hills = DrawHills(), grass = DrawLongGrass();
        return fmt::format(R"(<svg xmlns="http://www.w3.org/2000/svg" width="{}" height="{}">)", kWidth, kHeight) +
               sky + hills + grass + "</svg>\n";
    }

private:
    // The next random number, from 0 to below 1. Each hole has its own sequence.
    double Random() { return RandomAt(++randomCount_, seed_); }

    // The sky begins with the colour that the shot screen has above it.
    std::string DrawSky() {
        std::string clouds;
        for (int i = 0; i < 7; ++i) {
            const double x = kWidth * Random(), y = 52 + 60 * Random(), length = 60 + 110 * Random();
            clouds += DrawAcrossEdges(x, length, [&](double left) {
                // Two strokes, the second 9 lower. With length 100 they run from left to left + 70
                // and from left + 20 to left + 100, so the cloud never reaches farther right than
                // its length.
                return fmt::format("M{:.0f} {:.0f}h{:.0f}m{:.0f} 9h{:.0f}", left, y, length * 0.7, length * -0.5,
                                   length * 0.8);
            });
        }
        std::string stars;
        for (int i = 0; i < 34; ++i) {
            // Higher stars are brighter: height 0 gives y = 76 and opacity 0.15, height 1 nearly y
            // = 2 and 0.75.
            const double x = kWidth * Random(), height = Random(), size = 1 + 1.6 * Random();
            stars += fmt::format(R"(<circle cx="{:.0f}" cy="{:.0f}" r="{:.1f}" fill="#F6F1E4" opacity="{:.2f}"/>)", x,
                                 76 - 74 * height, size, 0.15 + 0.6 * height);
        }
        // The raw strings need the delimiter svg because the text itself contains a bracket
        // followed by a quote, as in url(#sky).
        return fmt::format(R"svg(<linearGradient id="sky" x2="0" y2="1"><stop stop-color="#12382B"/>)svg"
                           R"svg(<stop offset=".4" stop-color="#2C6468"/><stop offset=".72" stop-color="#96A384"/>)svg"
                           R"svg(<stop offset="1" stop-color="{}"/></linearGradient>)svg"
                           R"svg(<path d="M0 0H{}V{}H0Z" fill="url(#sky)"/>)svg",
                           kGlow, kWidth, kHorizonY) +
               stars + DrawPath(clouds, "none", kGlow, 7, R"(stroke-linecap="round" opacity="0.3")");
    }

    // Two lines of hills, made of waves that fit the picture's width.
    std::string DrawHills() {
        std::string hills;
        // The taller, hazier line comes first, so that the lower one stands in front of it.
        for (const auto& [height, haze] : {std::pair(52, 0.5), std::pair(26, 0.25)}) {
            const double shift = 6 * Random();
            std::string line = fmt::format("M0 {}", kHorizonY);
            // 1080 / 20 = 54 steps, so the last point lies exactly on the right edge. The factors
            // 2, 5 and 9 must stay whole numbers, or the heights at both edges would differ.
            for (int x = 0; x <= kWidth; x += 20) {
                const double turn = 2 * std::numbers::pi * x / kWidth;
                const double wave = std::sin(2 * turn + shift) + 0.6 * std::sin(5 * turn + 2.3 * shift) +
                                    0.25 * std::sin(9 * turn + 4.1 * shift);
                // The wave stays within 1.85 of zero, so the bracket runs from about 0.1 to 1.
                // Hills of height 52 thus rise 5 to 52 above the horizon and never dip below it.
                line += fmt::format("L{} {:.1f}", x, kHorizonY - height * (0.55 + wave / 4.1));
            }
            hills += DrawPath(line + fmt::format("V{}Z", kHorizonY), AddHaze(colours_.outOfBounds, haze));
        }
        return hills;
    }

    // The nearer the blades are, the larger. The land hides those that would stand farther away.
    std::string DrawLongGrass() {
        const std::string grass = MixColours(colours_.grass, colours_.firstCut, 0.35),
                          litBlades = MixColours(colours_.grass, colours_.firstCut, 0.9);
        std::string blades;
        for (int i = 0; i < 360; ++i) {
            // Nearness runs from about 0.43 to 1, which gives blades 21 to 44 high with their feet
            // from y = 434 down to 870, just below the picture.
            const double nearness = std::pow(0.32 + 0.68 * Random(), 0.75), x = kWidth * Random(),
                         size = 4 + 40 * nearness;
            const double lean = 20 * (Random() - 0.5);
            // SVG applies the transforms from right to left: the blade is scaled, then slanted by
            // up to 10 degrees, then moved to its foot. Every third blade gets the lit colour.
            blades += DrawAcrossEdges(x, size, [&](double foot) {
                return fmt::format(
                    R"svg(<use href="#b" fill="{}" transform="translate({:.0f} {:.0f}) skewX({:.0f}) scale({:.1f})"/>)svg",
                    i % 3 ? colours_.stripe : litBlades, foot, kHorizonY + 10 + nearness * (kHeight - kHorizonY), lean,
                    size);
            });
        }
        // The shared blade has its foot at the origin and its tip at y = -1, so the scale of each
        // copy is its height in pixels.
        return fmt::format(
                   R"svg(<defs><path id="b" d="M0 0Q.1-.6.05-1Q.3-.5.22 0ZM.2 0Q.4-.4.6-.7Q.6-.3.4 0Z"/></defs>)svg"
                   R"svg(<linearGradient id="grass" x2="0" y2="1"><stop offset=".3" stop-color="{}"/>)svg"
                   R"svg(<stop offset="1" stop-color="{}"/></linearGradient>)svg"
                   R"svg(<path d="M0 {}H{}V{}H0Z" fill="url(#grass)"/>)svg",
                   grass, colours_.stripe, kHorizonY, kWidth, kHeight) +
               blades;
    }

    const Colours& colours_;
    const double seed_;
    int randomCount_ = 0;
};
}  // namespace

// A new View for each call starts the random sequence over.
std::string DrawBallView(const Hole& hole, Tint tint) { return View(hole, tint).Draw(); }
