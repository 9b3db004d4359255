// Looks for noticeably long frames, while pages open for the first time and while a ball flies.
#include "Frames.h"
#include "SdlCopyLoop.h"
#include "core/GolfDebug.h"
#include "engine/base/Clock.h"
#include "league/play/screens/LGFightUI.h"

namespace {
constexpr double kMinNoticeableSeconds = 0.033;

// Measures how long SdlCopyLoop takes to draw the picture that is on the screen now.
double MeasurePlainCopies() {
    BenchmarkPainter& painter = *Frames::painter;
    painter.isWindowVisible = painter.isRecording = true;
    painter.recordedBoxes.clear();
    Canvas::Draw();
    painter.isWindowVisible = painter.isRecording = false;
    SdlCopyLoop copyLoop(painter.recordedBoxes);
    return SecondsPerCall([&] { copyLoop.Run(); }, 5, &CpuSeconds);
}

struct FrameSeries {
    std::vector<double> frames;
    double copySeconds = 0;  // seconds that plain copies of the same frames take

    void Run(int count) {
        std::ranges::copy(Frames::MeasureFrames(count), std::back_inserter(frames));
        copySeconds += MeasurePlainCopies() * count;
    }
    // Judges the longest frame, and the total time of all noticeable frames.
    bool CheckLongFrames(const char* name, double maxLongestRatio, double maxNoticeableRatio) const {
        const auto count =
            std::ranges::count_if(frames, [](double seconds) { return seconds > kMinNoticeableSeconds; });
        const double noticeableSeconds = std::accumulate(frames.begin(), frames.end(), 0.0, [](double sum, double s) {
            return s > kMinNoticeableSeconds ? sum + s : sum;
        });
        std::printf("%s: %td of %zu frames take over %.0f ms\n", name, count, frames.size(),
                    kMinNoticeableSeconds * 1e3);
        const double copySecondsPerFrame = copySeconds / static_cast<double>(frames.size());
        bool good = ::CheckRatio("    the longest one", std::ranges::max(frames) * 1e3, "ms",
                                 "plain copies of the same pictures", copySecondsPerFrame * 1e3, maxLongestRatio);
        good &= ::CheckRatio("    these together", noticeableSeconds * 1e3, "ms", "plain copies for all frames",
                             copySeconds * 1e3, maxNoticeableRatio);
        return good;
    }
};
}  // namespace

int main() {
    GolfDebug::Enable = false;
    Clock::Simulate();
    StartEmptyGame(Frames::InstallPainter);
    App::OpenScreen("MainUI");
    Frames::MeasureFrames(60);  // not measured: the game loads the home page's pictures behind its loading screen
    FrameSeries pages;
    for (const char* screen : {"UserUI", "TrainUI", "DataUI", "HonorUI", "ShopUI", "SettingUI", "LGMainUI", "TourUI",
                               "BattlePassUI", "MainUI"}) {
        App::OpenScreen(screen);
        pages.Run(180);
    }
    bool good = pages.CheckLongFrames("pages open", 400, 0.8);

    Screens().CloseAll();
    Screens().ShowPanel<LGFightUI>(ScreenPreviews::MakeProperties("LGFightUI"));
    Frames::MeasureFrames(120);
    FrameSeries flight;
    Scene::Find<LGFightUI>()->shotShow->PlayShootAnim([] {});
    flight.Run(240);
    good &= flight.CheckLongFrames("a ball flies", 400, 2);
    return good ? 0 : 1;
}
