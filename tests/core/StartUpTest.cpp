// The steps that start the game, the events of each frame and second, application events, and the network check.
#include <gtest/gtest.h>

#include "LogLines.h"
#include "core/ActionManager.h"
#include "core/AppCallbacks.h"
#include "core/GameManager.h"
#include "core/LoadManager.h"
#include "core/NetworkManager.h"
#include "core/UpdateManager.h"
#include "engine/base/Application.h"
#include "engine/base/Device.h"

using Strings = std::vector<std::string>;

namespace {
class SceneFixture : public testing::Test {
protected:
    void SetUp() override { Scene::Clear(); }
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
    LogLines log_;
    Listening listening_;
    std::string calls_;
};

using StartUp = SceneFixture;
using Ticks = SceneFixture;
using Network = SceneFixture;

TEST_F(StartUp, ContinuesWhenAStepFails) {
    Strings trail;
    TheAppCallbacks().AddCrashException = [&](const std::exception& error) { trail.push_back(error.what()); };
    for (const std::string broken : {"", "a", "b", "load", "c", "d"}) {
        Scene::Clear();
        trail.clear();
        calls_.clear();
        const auto step = [&, broken](const std::string& name, int frames = 1) {
            return StartStep{name, [=, this, left = frames]() mutable {
                                 calls_ += name;
                                 if (name == broken) throw std::runtime_error("broken " + name);
                                 return --left == 0;
                             }};
        };
        LoadManager::InitGameSteps = {step("a"), step("b", 3), {"load", [&] {
                                                                    LoadManager::Instance().LoadAllDatas();
                                                                    if (broken == "load") throw 5;
                                                                    return true;
                                                                }}};
        LoadManager::LoadAllDatasSteps = {step("c", 2), step("d")};
        log_.Take();
        const LoadManager& manager = LoadManager::Instance();
        Run(1);
        EXPECT_EQ(calls_, "") << "the steps begin after the scene's first frame";
        Run(9);
        EXPECT_TRUE(manager.ConfigLoadFinish()) << broken;
        EXPECT_EQ(calls_, broken == "b" ? "abccd" : broken == "c" ? "abbbcd" : "abbbccd");
        const Strings errors = log_.Take();
        ASSERT_EQ(errors.size(), broken.empty() ? 0u : 1u);
        EXPECT_EQ(trail.size(), errors.size());
        if (broken.empty()) continue;
        EXPECT_NE(errors[0].find(" , " + broken + " , "), std::string::npos) << errors[0];
    }
    calls_.clear();
    LoadManager::Instance().LoadAllDatas();
    Run(5);
    EXPECT_EQ(calls_, "");
    EXPECT_EQ(log_.Take(LogLevel::Information), Strings{"GOLF: 函数不能重复调用"});
}

TEST_F(StartUp, FrameRateFollowsTheDisplay) {
    const std::pair<double, int> rows[] = {{59.94, 60}, {119.88, 120}, {30.5, 30},
                                           {31.5, 32},  {0, 60},       {std::numeric_limits<double>::quiet_NaN(), 60}};
    for (const auto& [reported, target] : rows) {
        Scene::Clear();
        Device::Info().refreshRate = reported;
        LoadManager::Instance();
        Run(3);
        EXPECT_EQ(Device::TargetFrameRate(), target) << reported;
    }
}

TEST_F(Ticks, UpdateEventsAreRaisedEachFrameAndEachSecond) {
    UpdateManager::Instance();
    listening_.Add(ActionManager::Update::OnUpdate, [&] { calls_ += "u"; });
    listening_.Add(ActionManager::Update::OnSecondUpdate, [] { throw std::runtime_error("one listener fails"); });
    listening_.Add(ActionManager::Update::OnSecondUpdate, [&] { calls_ += "S"; });
    Run(1, 2.5);
    EXPECT_EQ(calls_, "uS");
    Run(6, 0.4);
    EXPECT_EQ(calls_, "uSuuuSuuuS");
}

TEST_F(Ticks, PauseFocusAndQuitAreForwarded) {
    const GameManager& manager = GameManager::Instance();
    EXPECT_TRUE(manager.IsApplicationFocus());
    listening_.Add(ActionManager::Common::ApplicationPause, [&](bool on) { calls_ += on ? "pause " : "resume "; });
    listening_.Add(ActionManager::Common::ApplicationFocus, [&](bool on) { calls_ += on ? "focus " : "blur "; });
    listening_.Add(ActionManager::Common::ApplicationQuit, [&] { calls_ += "quit "; });
    Application::SetFocus(false);
    Application::SetPaused(true);
    EXPECT_TRUE(manager.IsApplicationPause() && !manager.IsApplicationFocus());
    Application::SetPaused(false);
    Application::Quit();
    EXPECT_EQ(calls_, "blur pause resume quit ");
}

TEST_F(Network, TwoFailedChecksInARowShowTheLoadingScreen) {
    TheAppCallbacks().ShowTip = [&](const std::string& text) { calls_ += text + " "; };
    TheAppCallbacks().ShowLoadingUI = [&] { calls_ += "loading "; };
    NetworkManager::Instance().StartNetworkHeart();
    Run(3600, 1);
    EXPECT_EQ(calls_, "");
    Device::Info().reachability = NetworkReachability::None;
    Run(6, 1);
    Device::Info().reachability = NetworkReachability::Mobile;
    Run(6, 1);  // a successful check between two failed ones
    Device::Info().reachability = NetworkReachability::None;
    NetworkManager::Instance().StartNetworkHeart();  // has no effect, as the checks are running already
    Run(4, 1);
    EXPECT_EQ(calls_, "");
    Run(100, 1);
    EXPECT_EQ(calls_, "cs_network_lost loading ");
    NetworkManager::Instance().StartNetworkHeart();
    Run(9, 1);
    EXPECT_EQ(calls_, "cs_network_lost loading ");
    Run(2, 1);
    EXPECT_EQ(calls_, "cs_network_lost loading cs_network_lost loading ");
}
}  // namespace
