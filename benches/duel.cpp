// What the league's shot screen costs, at rest and while something moves.
#include <cstring>

#include "Frames.h"
#include "OpenScreens.h"
#include "core/GolfDebug.h"
#include "engine/base/Clock.h"
#include "engine/canvas/Touch.h"
#include "league/play/screens/LGFightUI.h"

namespace {
constexpr double kFrame = 1.0 / 60;

void Run(double seconds) {
    for (double passed = 0; passed < seconds; passed += kFrame) Scene::RunFrame(kFrame);
}
void Open(const char* sample, double seconds = 2) {
    Screens().HidePanel<LGFightUI>();
    Run(0.5);
    Screens().ShowPanel<LGFightUI>(Samples::Make(sample));
    Run(seconds);
}

// Drawn frames of these seconds; `before` is part of each.
template <class Before>
std::vector<double> Drawn(double seconds, const Before& before) {
    std::vector<double> frames;
    for (double passed = 0; passed < seconds; passed += kFrame) {
        const double start = Worked();
        before(passed / seconds);
        const double worked = Worked() - start;
        frames.push_back(worked + Frames::Seconds());
    }
    return frames;
}
std::vector<double> Drawn(double seconds) {
    return Drawn(seconds, [](double) {});
}

// Where a finger pulls the ball to, in units from a full pull.
Vec2 At(Vec2 place) {
    const Vec3 origin = Scene::Find<LGFightUI>()->shotControls->bigBallPanel->Position();
    return Canvas::Camera().WorldToWindow({origin.x + place.x, origin.y + place.y});
}

void Add(std::vector<double>& all, const std::vector<double>& more) { all.insert(all.end(), more.begin(), more.end()); }

bool PulledPutt() {
    std::vector<double> rest, pulled;
    for (int round = 0; round < 5; ++round) {
        Open("LGFightUI:green");
        Add(rest, Drawn(1));
        Touches::Press(0, At({0, 160}));
        Add(pulled, Drawn(1, [](double part) {
                const auto way = static_cast<float>(part);
                Touches::Move(0, At({-20 * way, 150 - 140 * way}));
            }));
        Touches::Cancel();
    }
    return Judge("a frame while a putt is pulled", Median(pulled) * 1e6, "us", "the same screen at rest",
                 Median(rest) * 1e6, 1.5);
}

// From the release to the end of the path line.
bool PlayedStroke() {
    std::vector<double> rest, stroke;
    for (int round = 0; round < 5; ++round) {
        Open("LGFightUI");
        Add(rest, Drawn(1));
        Scene::Find<LGFightUI>()->shotShow->PlayShootAnim([] {});
        Add(stroke, Drawn(1.1));
        Open("LGFightUI:on_FAIRWAY", 1.25);
        Add(stroke, Drawn(3));
    }
    return Judge("a frame of flight, landing and path line", Median(stroke) * 1e6, "us", "the same screen at rest",
                 Median(rest) * 1e6, 1.3);
}

bool Resting(const char* name, const char* sample, double wanted) {
    return Frames::BesideAScrolledBoard(
        name,
        [&] {
            Screens().ShowPanel(std::string(sample, std::strchr(sample, ':')), Samples::Make(sample));
            Run(2);
            Drawn(0.5);  // reads its pictures
            return Drawn(1);
        },
        wanted);
}
}  // namespace

int main() {
    GolfDebug::Enable = false;
    Clock::Drive();
    StartEmptyGame(Frames::Begin);
    bool good = Resting("a frame of the putting view", "LGFightUI:green", 1.2);
    good &= Resting("a frame of an opponent who was found", "LGFindMatchUI:found", 3.5);
    good &= PulledPutt();
    good &= PlayedStroke();
    good &= OpeningAgain(SampleScreens({"LGFightUI"}), 3);
    return good ? 0 : 1;
}
