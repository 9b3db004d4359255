// Measures the career's home page: opening it, its frames, and the memory that 600 presses of Next leave behind.
#include "BenchmarkPainter.h"
#include "HeadlessGame.h"
#include "OpenScreens.h"
#include "career/lobby/screens/MainUI.h"
#include "facade/CareerStep.h"

namespace {
// Measures frames at rest and frames during a career step, alternately, over forty presses of Next.
bool CheckFrameTimeDuringCareerStep(HeadlessGame& game) {
    // Each frame is a sample of its own, so the medians are not moved by a few slow frames.
    std::vector<double> atRest, duringStep;
    const auto measureFrame = [](std::vector<double>& samples) {
        samples.push_back(SecondsPerCall(
            [] {
                RunFrame();
                Canvas::Camera().TakeScreenshot();  // headless frames draw nothing by themselves
            },
            1));
    };
    for (int press = 0; press < 40; ++press) {
        game.Do("clock +1800");
        game.Do("reach MainUI.nextBtn");
        game.Do("run 2");
        // Frames at rest are taken before each press, 400 in all, so both groups come from the
        // same stretch of the career.
        for (int frame = 0; frame < 10; ++frame) measureFrame(atRest);
        game.Do("press MainUI.nextBtn");
        while (CareerStep::IsThreadWorking()) measureFrame(duringStep);
        // The step has to be finished before the next round moves the clock and measures frames at
        // rest.
        game.Do("wait idle");
    }
    game.Do("reach MainUI.nextBtn");
    // If all steps ended before a frame could be measured, there is no median to take. This counts
    // as a failure, since nothing was checked.
    if (duringStep.empty()) {
        std::puts("no career step lasted a frame");
        return false;
    }
    return CheckRatio("a frame of the home during a career step", Median(duringStep) * 1e6, "us", "a frame at rest",
                      Median(atRest) * 1e6, 1.5);
}

bool CheckHomeReopeningTime() {
    const Screen home{"MainUI", [] { return std::make_shared<VOMainUIData>(true); }};
    const bool good = CheckScreenReopeningTime({home}, 4);
    // Leaves the home page open, as the scrolled feed is later fetched from it without a test for
    // null.
    Screens().ShowPanel(home.name, home.data());
    return good;
}

bool CheckFrameTimeOfScrolledFeed() {
    MainMessageOSA& feed = *Screens().GetPanel<MainUI>()->mainMessageOSA;
    const auto scroll = [&](int count) {
        std::vector<MessageBase> entries(count, MessageBase(MessageKind::HpNotEnoughMessage));
        std::vector<MessageBase*> pointers;
        // The vector already has its final size, so the pointers taken here stay valid while the
        // frames run.
        for (MessageBase& entry : entries) {
            entry.AniState = 1;
            entry.Icon = "msg_news";
            entry.Message = "Round 1: 71, tied 8th in the South area.";
            pointers.push_back(&entry);
        }
        feed.SetData(pointers);
        const auto frame = [&feed, row = 0]() mutable {
            // Goes through rows 1 to 14 and 0. The list of 20 has all of them, so both lists
            // scroll alike.
            feed.JumpTo(row = (row + 1) % 15);
            RunFrame();
        };
        SecondsPerCall(frame, 60);  // creates the list's rows
        return SecondsPerCall(frame, 300);
    };
    return CheckMedianRatio("a scrolled frame with 1,000 entries", "... with 20", 1.3, 15,
                            [&] { return Times{scroll(1000), scroll(20)}; });
}

// After some weeks the line of news is too long for its place and scrolls without end.
bool CheckFrameTimeAtRest(HeadlessGame& game) {
    game.PressNextButton(6);
    const auto painter = std::make_shared<BenchmarkPainter>();
    CanvasBackend::Set(std::shared_ptr<Painter>(painter));
    // The flag is set when this is called, not when the returned function runs. Each function must
    // therefore be made right before its measurement: with two made in advance, both would run
    // with the later flag.
    const auto secondOfFrames = [&](bool skipsUnchangedFrames) {
        painter->skipsUnchangedFrames = skipsUnchangedFrames;
        return [] {
            for (int frame = 0; frame < 60; ++frame) RunFrame();
        };
    };
    // The second pair of parentheses runs the frames at once.
    secondOfFrames(false)();  // loads the page's pictures
    std::vector<double> atRest, allDrawn;
    for (int round = 0; round < 5; ++round) {
        // Counts CPU time, so waiting between frames does not matter.
        atRest.push_back(SecondsPerCall(secondOfFrames(true), 2, &CpuSeconds));
        allDrawn.push_back(SecondsPerCall(secondOfFrames(false), 1, &CpuSeconds));
    }
    // The painter stays installed, so the window is hidden to keep the later checks from drawing
    // every frame.
    painter->isWindowVisible = false;
    return CheckRatio("a second of the home at rest", Median(atRest) * 1e6, "us", "one in which all frames are drawn",
                      Median(allDrawn) * 1e6, 0.13);
}

bool CheckMemoryAfter600Presses(HeadlessGame& game) {
    const auto press = [&](int times) {
        game.PressNextButton(times);
        return ResidentMegabytes();
    };
    // The two are initialized from left to right, so the second value is read after 600 presses in
    // all. Starting from 300 leaves out what the game loads once: from 500 MB, growth up to 550 is
    // within the limit.
    const double after300 = press(300), after600 = press(300);
    return CheckRatio("resident memory after 600 presses of Next", after600, "MB", "after 300", after300, 1.1);
}
}  // namespace

int main() {
    HeadlessGame game;
    // Comes first because it leaves the home page open for the others.
    bool good = CheckHomeReopeningTime();
    good &= CheckFrameTimeAtRest(game);
    good &= CheckFrameTimeOfScrolledFeed();
    good &= CheckFrameTimeDuringCareerStep(game);
    good &= CheckMemoryAfter600Presses(game);
    return good ? 0 : 1;
}
