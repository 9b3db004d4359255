// The steps that start the game, the events of each frame and second, application events, and the network check.
#include <gtest/gtest.h>

#include "LogCapture.h"
#include "core/ActionManager.h"
#include "core/AppCallbacks.h"
#include "core/GameManager.h"
#include "core/LoadManager.h"
#include "core/NetworkManager.h"
#include "core/UpdateManager.h"
#include "core/i18nManager.h"
#include "engine/base/Application.h"
#include "engine/base/Device.h"

using Strings = std::vector<std::string>;

namespace {
class SceneFixture : public testing::Test {
protected:
    void SetUp() override { Scene::Clear(); }
    // The network checks are stopped while the scene still exists. The step lists and callbacks
    // are global and hold lambdas that refer to the finished test, so they are emptied too.
    void TearDown() override {
        NetworkManager::Instance().StopNetworkHeart();
        Scene::Clear();
        LoadManager::InitGameSteps.clear();
        LoadManager::LoadAllDatasSteps.clear();
        TheAppCallbacks() = AppCallbacks();
        Device::Info() = DeviceInfo();
        Application::Reset();
    }
    static void Run(int frames, double seconds = 0.02) {
        for (int i = 0; i < frames; ++i) Scene::RunFrame(seconds);
    }
    LogCapture log_;
    ScopedListeners listeners_;
    std::string calls_;
};

using StartUp = SceneFixture;
using Ticks = SceneFixture;
using Network = SceneFixture;

TEST_F(StartUp, ContinuesWhenAStepFails) {
    Strings crashReports;
    TheAppCallbacks().AddCrashException = [&](const std::exception& error) { crashReports.push_back(error.what()); };
    // Each round makes another step throw, with the empty name as the round where nothing fails.
    // Clearing the scene gives every round a new LoadManager.
    for (const std::string failingStep : {"", "a", "b", "load", "c", "d"}) {
        Scene::Clear();
        crashReports.clear();
        calls_.clear();
        // Builds a step that must be called `frames` times before it reports that it is done. The
        // inner lambda copies the name and the failing step, as it runs long after this function
        // has returned, and it counts down its own `left`: step("b", 3) returns false, false,
        // true.
        const auto step = [&, failingStep](const std::string& name, int frames = 1) {
            return StartUpStep{name, [=, this, left = frames]() mutable {
                                   // The name is noted before the throw, so a failing step still
                                   // appears once. If b fails, its three calls shrink to one and
                                   // the result is "abccd".
                                   calls_ += name;
                                   if (name == failingStep) throw std::runtime_error("broken " + name);
                                   return --left == 0;
                               }};
        };
        LoadManager::InitGameSteps = {step("a"), step("b", 3), {"load", [&] {
                                                                    LoadManager::Instance().LoadAllDatas();
                                                                    // Throws an int, which is not a std::exception, and
                                                                    // after LoadAllDatas has been called. The failure
                                                                    // must be reported like the others, and the data
                                                                    // steps c and d must still run.
                                                                    if (failingStep == "load") throw 5;
                                                                    return true;
                                                                }}};
        LoadManager::LoadAllDatasSteps = {step("c", 2), step("d")};
        log_.TakeLines();
        const LoadManager& manager = LoadManager::Instance();
        Run(1);
        EXPECT_EQ(calls_, "") << "the steps begin after the scene's first frame";
        // Without a failure the steps need 1 + 3 + 1 + 2 + 1 = 8 calls, so nine frames are enough
        // even at one call per frame.
        Run(9);
        EXPECT_TRUE(manager.ConfigLoadFinish()) << failingStep;
        EXPECT_EQ(calls_, failingStep == "b" ? "abccd" : failingStep == "c" ? "abbbcd" : "abbbccd");
        const Strings errors = log_.TakeLines();
        // An ASSERT, as errors[0] is read below.
        ASSERT_EQ(errors.size(), failingStep.empty() ? 0u : 1u);
        EXPECT_EQ(crashReports.size(), errors.size());
        if (failingStep.empty()) continue;
        EXPECT_NE(errors[0].find(" , " + failingStep + " , "), std::string::npos) << errors[0];
    }
    calls_.clear();
    // A second call is refused: it runs no steps and logs that the function can't be called again.
    LoadManager::Instance().LoadAllDatas();
    Run(5);
    EXPECT_EQ(calls_, "");
    EXPECT_EQ(log_.TakeLines(LogLevel::Information), Strings{"GOLF: 函数不能重复调用"});
}

TEST_F(StartUp, FrameRateFollowsTheDisplay) {
    // The reported rate is rounded to a whole number, and halves go to the even neighbour: 30.5
    // becomes 30 and 31.5 becomes 32. Zero and NaN, which are no usable rates, fall back to 60.
    const std::pair<double, int> rows[] = {{59.94, 60}, {119.88, 120}, {30.5, 30},
                                           {31.5, 32},  {0, 60},       {std::numeric_limits<double>::quiet_NaN(), 60}};
    for (const auto& [reported, target] : rows) {
        Scene::Clear();
        // Set before Instance() creates the manager, which takes the rate over as it starts.
        Device::Info().refreshRate = reported;
        LoadManager::Instance();
        Run(3);
        EXPECT_EQ(Device::TargetFrameRate(), target) << reported;
    }
}

TEST_F(Ticks, UpdateEventsAreRaisedEachFrameAndEachSecond) {
    UpdateManager::Instance();
    listeners_.Add(ActionManager::Update::OnUpdate, [&] { calls_ += "u"; });
    listeners_.Add(ActionManager::Update::OnSecondUpdate, [] { throw std::runtime_error("one listener fails"); });
    listeners_.Add(ActionManager::Update::OnSecondUpdate, [&] { calls_ += "S"; });
    // One long frame raises a single second event, even though 2.5 seconds have passed, and the
    // remainder isn't carried over. Counting starts again from zero, so frames of 0.4 seconds need
    // three to get there: 0.4, 0.8, 1.2. The failing listener must not keep the one after it from
    // being called.
    Run(1, 2.5);
    EXPECT_EQ(calls_, "uS");
    Run(6, 0.4);
    EXPECT_EQ(calls_, "uSuuuSuuuS");
}

TEST_F(Ticks, PauseFocusAndQuitAreForwarded) {
    const GameManager& manager = GameManager::Instance();
    EXPECT_TRUE(manager.IsApplicationFocus());
    listeners_.Add(ActionManager::Common::ApplicationPause, [&](bool on) { calls_ += on ? "pause " : "resume "; });
    listeners_.Add(ActionManager::Common::ApplicationFocus, [&](bool on) { calls_ += on ? "focus " : "blur "; });
    listeners_.Add(ActionManager::Common::ApplicationQuit, [&] { calls_ += "quit "; });
    Application::SetFocus(false);
    Application::SetPaused(true);
    // By now both flags of the manager have changed, as the events are delivered within the calls
    // above and need no frame.
    EXPECT_TRUE(manager.IsApplicationPause() && !manager.IsApplicationFocus());
    Application::SetPaused(false);
    Application::Quit();
    EXPECT_EQ(calls_, "blur pause resume quit ");
}

TEST_F(Network, TwoFailedChecksInARowShowTheLoadingScreen) {
    TheAppCallbacks().ShowTip = [&](const std::string& text) { calls_ += text + " "; };
    TheAppCallbacks().ShowLoadingUI = [&] { calls_ += "loading "; };
    const std::string expectedCalls = i18nManager::i18n("cs_network_lost") + " loading ";
    NetworkManager::Instance().StartNetworkHeart();
    // An hour with a connection shows nothing.
    Run(3600, 1);
    EXPECT_EQ(calls_, "");
    Device::Info().reachability = NetworkReachability::None;
    // Long enough for one failed check but not for two. The successful check that follows sets the
    // count back, so the failure after it is again the first.
    Run(6, 1);
    Device::Info().reachability = NetworkReachability::Mobile;
    Run(6, 1);  // a successful check between two failed ones
    Device::Info().reachability = NetworkReachability::None;
    NetworkManager::Instance().StartNetworkHeart();  // has no effect, as the checks are running already
    Run(4, 1);
    EXPECT_EQ(calls_, "");
    // The tip and the loading screen come once in 100 seconds, as the checks end after showing
    // them. That's why StartNetworkHeart has an effect again below, unlike the call made while
    // they were running.
    Run(100, 1);
    EXPECT_EQ(calls_, expectedCalls);
    NetworkManager::Instance().StartNetworkHeart();
    // Started again, the checks count from zero: two failures take more than 9 and at most 11
    // seconds.
    Run(9, 1);
    EXPECT_EQ(calls_, expectedCalls);
    Run(2, 1);
    EXPECT_EQ(calls_, expectedCalls + expectedCalls);
}
}  // namespace
