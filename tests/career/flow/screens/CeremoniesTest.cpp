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
constexpr float kFrame = 0.02f;

// Three steps of a second each, one of which may fail. CeremonyUI adds 0.3 s at the end.
struct ShortData : IScreenProperties {
    int broken = -1;
};
class ShortUI final : public CeremonyUI<ShortData> {
    std::vector<Timeline> Steps() override {
        std::vector<Timeline> steps;
        for (int step = 0; step < 3; ++step) {
            steps.emplace_back([this, step](const Sequence& seq) {
                if (step == Properties().broken) throw std::runtime_error("no stage");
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
        Templates::Add<ShortUI>();
        ICheckNextPop::Continue() = [this] { ++left_; };
        log.Take();
    }
    static void Show(const std::string& sample) {
        ui().ShowPanel(sample.substr(0, sample.find(':')), ScreenPreviews::Make(sample));
    }
    // Returns the seconds until the next result page is due. From second `thumbFrom` on, a finger presses the screen.
    float RunUntilClosed(float thumbFrom = 1000) {
        const int before = left_;
        float seconds = 0;
        for (; left_ == before && seconds < 200; seconds += kFrame) {
            if (std::abs(seconds - thumbFrom) < kFrame / 2) Touches::Press(0, {360, 900});
            Scene::RunFrame(kFrame);
        }
        Touches::Cancel();
        return seconds;
    }
    int left_ = 0;
};

constexpr struct {
    const char* sample;
    float seconds;
} kShows[] = {{"DraftResultShowUI", 64.2f},   {"DraftResultShowUI:absent", 50.2f}, {"TorvaneMVPUI", 25.8f},
              {"TorvaneMVPUI:absent", 23.4f}, {"ProSeasonMvpUI", 28.4f},           {"HOFUI", 11.4f}};

TEST_F(Ceremonies, RunOnTimeAndFasterWhileTouched) {
    for (const auto& [sample, seconds] : kShows) {
        SCOPED_TRACE(sample);
        left_ = 0;
        Show(sample);
        EXPECT_NEAR(RunUntilClosed(), seconds, 0.2);
        Show(sample);
        EXPECT_NEAR(RunUntilClosed(seconds / 2), seconds * 3 / 4, 0.2);
        Run(3);
        EXPECT_EQ(left_, 2);
        EXPECT_THAT(log.Take(), testing::IsEmpty());
    }
}

TEST_F(Ceremonies, TouchSpeedsUpOnlyTheCeremonyItBeganIn) {
    Show("ShortUI");
    EXPECT_NEAR(RunUntilClosed(0), 1.65, 0.1);
    ICheckNextPop::Continue() = [this] {
        if (++left_ == 2) Show("ShortUI");  // the next result page is the same ceremony again
    };
    Show("ShortUI");
    Touches::Press(0, {360, 900});
    Run(1.8f);
    EXPECT_EQ(left_, 2);
    Run(2);
    EXPECT_EQ(left_, 2) << "the finger is still down, but doesn't speed up the second show";
    Run(1.5f);
    EXPECT_EQ(left_, 3);
    Touches::Cancel();
}

TEST_F(Ceremonies, EndEvenWhenAStepCannotBeBuilt) {
    for (int broken = 0; broken < 3; ++broken) {
        left_ = 0;
        const auto data = std::make_shared<ShortData>();
        data->broken = broken;
        ui().ShowPanel<ShortUI>(data);
        Run(static_cast<float>(broken) + 0.2f);
        EXPECT_EQ(left_, 1);
        EXPECT_FALSE(Seen<ShortUI>());
        EXPECT_THAT(log.Take(LogLevel::Error), ElementsAre(HasSubstr("no stage")));
    }
}

// Each error is logged once.
TEST_F(Ceremonies, ComeToTheirEndWithoutData) {
    const auto ends = [&](const char* screen, const ScreenPropertiesPtr& data, const char* fault) {
        SCOPED_TRACE(fault);
        ui().ShowPanel(screen, data);
        EXPECT_LT(RunUntilClosed(), 40);
        EXPECT_THAT(log.Take(), ElementsAre(HasSubstr(fault)));
    };
    const auto award = std::make_shared<VOMvpData>();
    award->Player.playerId = FastLink::RoleId();
    ends("TorvaneMVPUI", award, "Candidates.Count = 0");
    ends("HOFUI", std::make_shared<VOHOFData>(std::vector{99}, OrderedMap<int, std::vector<int>>()),
         "ConfHofNpc is null, id = 99");
    SetTable<ConfLiveTVDialog>("Id,Type,Round,WinOrLose,Text\n");
    log.Take();
    ends("DraftResultShowUI", std::make_shared<VODraftData>(), "helloList.Count != 4");
}

// When something else closes a ceremony, no result page follows, and the music resumes once.
TEST_F(Ceremonies, ClosingFromOutsideStopsMusicAndAnimations) {
    AudioManager::Instance().SetBgmSet(true);
    for (const auto& [sample, seconds] : kShows) {
        SCOPED_TRACE(sample);
        int tweens = 0;
        for (float moment = 0.1f; moment < seconds - 0.3f; moment += 5.3f) {
            Show(sample);
            Run(moment);
            log.Take();
            ui().CloseAll();
            ui().CloseAll();
            const auto lines = log.Take(LogLevel::Information);
            EXPECT_EQ(std::ranges::count(lines, "GOLF: ResumeLastBgm:MainBgm"), 1);
            Run(2);
            if (moment < 1) tweens = Tweens::Count();  // some animations always run, such as the crowd's
            EXPECT_LE(Tweens::Count(), tweens) << moment;
        }
    }
    EXPECT_EQ(left_, 0);
}
}  // namespace
