// Noticeable frames: while pages open, each for the first time, and while a ball flies.
#include "Frames.h"
#include "PlainLoop.h"
#include "core/GolfDebug.h"
#include "engine/base/Clock.h"
#include "league/play/screens/LGFightUI.h"

namespace {
constexpr double kFelt = 0.033;

// Draws what is visible now again as plain copies, and measures that.
double PlainCopies() {
    ShownPainter& painter = *Frames::painter;
    painter.seen = painter.keeps = true;
    painter.places.clear();
    Canvas::Draw();
    painter.seen = painter.keeps = false;
    PlainLoop plain(painter.places);
    return SecondsOfACall([&] { plain.Run(); }, 5, &Worked);
}

struct Journey {
    std::vector<double> frames;
    double copies = 0;  // seconds that plain copies of the same frames take

    void Run(int count) {
        std::ranges::copy(Frames::Several(count), std::back_inserter(frames));
        copies += PlainCopies() * count;
    }
    // Judges the longest frame, and the total time of all noticeable frames.
    bool Judge(const char* name, double longest, double felt) const {
        const auto count = std::ranges::count_if(frames, [](double seconds) { return seconds > kFelt; });
        const double time = std::accumulate(frames.begin(), frames.end(), 0.0,
                                            [](double sum, double s) { return s > kFelt ? sum + s : sum; });
        std::printf("%s: %td of %zu frames take over %.0f ms\n", name, count, frames.size(), kFelt * 1e3);
        const double copied = copies / static_cast<double>(frames.size());
        bool good = ::Judge("    the longest one", std::ranges::max(frames) * 1e3, "ms",
                            "plain copies of the same pictures", copied * 1e3, longest);
        good &= ::Judge("    these together", time * 1e3, "ms", "plain copies for all frames", copies * 1e3, felt);
        return good;
    }
};
}  // namespace

int main() {
    GolfDebug::Enable = false;
    Clock::Drive();
    StartEmptyGame(Frames::Begin);
    App::Open("MainUI");
    Frames::Several(60);  // not measured: the game loads the home's pictures behind its loading screen
    Journey pages;
    for (const char* screen : {"UserUI", "TrainUI", "DataUI", "HonorUI", "ShopUI", "SettingUI", "LGMainUI", "TourUI",
                               "BattlePassUI", "MainUI"}) {
        App::Open(screen);
        pages.Run(180);
    }
    bool good = pages.Judge("pages open", 400, 0.8);

    Screens().CloseAll();
    Screens().ShowPanel<LGFightUI>(Samples::Make("LGFightUI"));
    Frames::Several(120);
    Journey flight;
    Scene::Find<LGFightUI>()->shotShow->PlayShootAnim([] {});
    flight.Run(240);
    good &= flight.Judge("a ball flies", 400, 2);
    return good ? 0 : 1;
}
