// How long the ceremonies take, and that each asks for the next result page exactly once, unless something else closes
// it.
#include <gmock/gmock.h>

#include "../../CareerScreensTest.h"
#include "career/flow/CeremonyData.h"
#include "career/flow/MvpData.h"
#include "career/flow/screens/CeremonyUI.h"
#include "career/flow/screens/FlowScreens.h"
#include "engine/canvas/Motion.h"
#include "engine/canvas/Touch.h"
#include "ui/common/ScreenPreviews.h"

using testing::ElementsAre;
using testing::HasSubstr;

namespace {
// The length of a simulated frame, and so the precision of the measured times; the tolerances of
// 0.1 and 0.2 s span several frames.
constexpr float kFrameSeconds = 0.02f;

// Three steps of a second each, one of which may fail. CeremonyUI adds 0.3 s at the end.
struct ShortCeremonyData : IScreenProperties {
    // The default of -1 matches none of the steps 0 to 2, so nothing fails.
    int brokenStep = -1;
};
// A ceremony short enough to calculate by hand: 3 steps of 1 s and the closing 0.3 s make 3.3 s,
// or 1.65 s at the double speed of a touch.
class ShortUI final : public CeremonyUI<ShortCeremonyData> {
    std::vector<Timeline> Steps() override {
        std::vector<Timeline> steps;
        for (int step = 0; step < 3; ++step) {
            // The step number is captured by value because the lambda runs after the loop has
            // moved on. The error is therefore thrown while a step is being built, not from
            // Steps().
            steps.emplace_back([this, step](const Sequence& seq) {
                if (step == Properties().brokenStep) throw std::runtime_error("no stage");
                seq.AppendInterval(1);
            });
        }
        return steps;
    }
};

class Ceremonies : public CareerScreensTest {
protected:
    void SetUp() override {
        CareerScreensTest::SetUp();
        RegisterFlowScreens();
        // ShortUI exists only in this test, so its template is added by hand.
        Templates::Add<ShortUI>();
        ICheckNextPop::OpenNextScreenCallback() = [this] { ++nextPageCount_; };
        log.TakeLines();
    }
    // A preview is a screen name with an optional variant after a colon. Without a colon, find
    // returns npos and substr keeps the whole text.
    static void Show(const std::string& preview) {
        ui().ShowPanel(preview.substr(0, preview.find(':')), ScreenPreviews::MakeProperties(preview));
    }
    // Returns the seconds until the next result page is due. From second `pressSecond` on, a finger presses the screen.
    float RunUntilClosed(float pressSecond = 1000) {
        // Compares with the count at the start, so a test can call this several times without
        // resetting it. The limit of 200 s ends the loop if a ceremony never closes.
        const int countBefore = nextPageCount_;
        float seconds = 0;
        for (; nextPageCount_ == countBefore && seconds < 200; seconds += kFrameSeconds) {
            // Seconds are a sum of floats and may miss pressSecond slightly, so the nearest frame
            // presses. The default of 1000 lies beyond the limit and means no touch.
            if (std::abs(seconds - pressSecond) < kFrameSeconds / 2) Touches::Press(0, {360, 900});
            Scene::RunFrame(kFrameSeconds);
        }
        // Lifts the finger, so that it doesn't carry over into the next run.
        Touches::Cancel();
        return seconds;
    }
    int nextPageCount_ = 0;
};

constexpr struct {
    const char* preview;
    float seconds;
} kCeremonies[] = {{"DraftResultShowUI", 64.2f},   {"DraftResultShowUI:absent", 50.2f}, {"TorvaneMVPUI", 25.8f},
                   {"TorvaneMVPUI:absent", 23.4f}, {"ProSeasonMvpUI", 28.4f},           {"HOFUI", 11.4f}};

TEST_F(Ceremonies, TakeExpectedTimeAndRunFasterWhileTouched) {
    for (const auto& [preview, seconds] : kCeremonies) {
        SCOPED_TRACE(preview);
        nextPageCount_ = 0;
        Show(preview);
        EXPECT_NEAR(RunUntilClosed(), seconds, 0.2);
        Show(preview);
        // The first half runs at normal speed and the rest at double speed, so 1/2 + 1/4 of the
        // time is left: 64.2 s become about 48.2 s.
        EXPECT_NEAR(RunUntilClosed(seconds / 2), seconds * 3 / 4, 0.2);
        // Leaves time for a surplus request to arrive; the two shows must have made exactly two.
        Run(3);
        EXPECT_EQ(nextPageCount_, 2);
        EXPECT_THAT(log.TakeLines(), testing::IsEmpty());
    }
}

TEST_F(Ceremonies, TouchSpeedsUpOnlyTheCeremonyItBeganIn) {
    Show("ShortUI");
    EXPECT_NEAR(RunUntilClosed(0), 1.65, 0.1);
    // The show above already counted 1, so the end of the next one makes 2 and opens the ceremony
    // again from inside its own callback.
    ICheckNextPop::OpenNextScreenCallback() = [this] {
        if (++nextPageCount_ == 2) Show("ShortUI");  // the next result page is the same ceremony again
    };
    Show("ShortUI");
    Touches::Press(0, {360, 900});
    // The touched show ends after 1.65 s, so the next has run for about 0.15 s here. After 2 more
    // seconds it would be over at double speed, but at normal speed it needs 3.3 s and ends during
    // the last 1.5 s.
    Run(1.8f);
    EXPECT_EQ(nextPageCount_, 2);
    Run(2);
    EXPECT_EQ(nextPageCount_, 2) << "the finger is still down, but doesn't speed up the second show";
    Run(1.5f);
    EXPECT_EQ(nextPageCount_, 3);
    Touches::Cancel();
}

TEST_F(Ceremonies, EndEvenWhenAStepCannotBeBuilt) {
    for (int brokenStep = 0; brokenStep < 3; ++brokenStep) {
        nextPageCount_ = 0;
        const auto data = std::make_shared<ShortCeremonyData>();
        data->brokenStep = brokenStep;
        ui().ShowPanel<ShortUI>(data);
        // The steps before the broken one take a second each. Then the ceremony has to close
        // within 0.2 s, without playing the steps that remain.
        Run(static_cast<float>(brokenStep) + 0.2f);
        EXPECT_EQ(nextPageCount_, 1);
        EXPECT_FALSE(IsScreenOpen<ShortUI>());
        EXPECT_THAT(log.TakeLines(LogLevel::Error), ElementsAre(HasSubstr("no stage")));
    }
}

// Each error is logged once.
TEST_F(Ceremonies, EndWithoutData) {
    const auto expectEndWithError = [&](const char* screen, const ScreenPropertiesPtr& data, const char* error) {
        SCOPED_TRACE(error);
        ui().ShowPanel(screen, data);
        EXPECT_LT(RunUntilClosed(), 40);
        EXPECT_THAT(log.TakeLines(), ElementsAre(HasSubstr(error)));
    };
    const auto award = std::make_shared<VOMvpData>();
    award->Player.playerId = FastLink::RoleId();
    expectEndWithError("TorvaneMVPUI", award, "Candidates.Count = 0");
    expectEndWithError("HOFUI", std::make_shared<VOHOFData>(std::vector{99}, OrderedMap<int, std::vector<int>>()),
                       "ConfHofNpc is null, id = 99");
    // A table with a header and no rows leaves the draft without dialog lines. The log is emptied
    // afterwards, so that just the ceremony's own error is compared.
    SetTable<ConfLiveTVDialog>("Id,Type,Round,WinOrLose,Text\n");
    log.TakeLines();
    expectEndWithError("DraftResultShowUI", std::make_shared<VODraftData>(), "helloList.Count != 4");
}

// When something else closes a ceremony, no result page follows, and the music resumes once.
TEST_F(Ceremonies, ClosingFromOutsideStopsMusicAndAnimations) {
    AudioManager::Instance().SetBgmSet(true);
    for (const auto& [preview, seconds] : kCeremonies) {
        SCOPED_TRACE(preview);
        int maxTweens = 0;
        // Closes the ceremony at moments 5.3 s apart, so different steps get interrupted: at 0.1,
        // 5.4 and 10.7 s for the 11.4 s of HOFUI.
        for (float moment = 0.1f; moment < seconds - 0.3f; moment += 5.3f) {
            Show(preview);
            Run(moment);
            log.TakeLines();
            ui().CloseAll();
            // The second call finds the ceremony closed already and must not resume the music
            // again.
            ui().CloseAll();
            const auto lines = log.TakeLines(LogLevel::Information);
            EXPECT_EQ(std::ranges::count(lines, "GOLF: ResumeLastBgm:MainBgm"), 1);
            Run(2);
            // The first pass, closed at 0.1 s, sets the number of animations that later passes may
            // not exceed. A higher number would mean that a closed ceremony left some running.
            if (moment < 1) maxTweens = Tweens::Count();  // some animations always run, such as the crowd's
            EXPECT_LE(Tweens::Count(), maxTweens) << moment;
        }
    }
    EXPECT_EQ(nextPageCount_, 0);
}
}  // namespace
