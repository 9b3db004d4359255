// The whole start with everything wired as in the program.
#include <gtest/gtest.h>

#include "LogCapture.h"
#include "TempFolder.h"
#include "app/StartUp.h"
#include "core/ActionManager.h"
#include "core/AppCallbacks.h"
#include "core/AudioManager.h"
#include "core/LoadManager.h"
#include "core/TimeUtils.h"
#include "engine/base/Resources.h"
#include "engine/scene/Scene.h"
#include "facade/AdManager.h"
#include "facade/Golfers.h"
#include "shop/LocalServiceWindows.h"

namespace {
// Each test gets a complete new start. The members are created before SetUp runs, so roots_ holds
// the folders from before the change, and log_ also catches what is logged during the start.
class RealStart : public testing::Test {
protected:
    void SetUp() override {
        Resources::SetRoots({std::string(BUILD_FOLDER) + "/assets", "assets"});
        Scene::Clear();
        StartUp::SetAppCallbacks();
        // Callbacks and steps are registered before the scene exists, because the frames that run
        // later carry out the start.
        StartUp::RegisterStartSteps();
        TimeUtils::Startup();
        StartUp::CreateScene();
        // Loading advances with the frames, not with real time. It gets at most 300 frames, which
        // are 5 simulated seconds, so a step that hangs fails the check below instead of blocking
        // the tests.
        for (int frame = 0; frame < 300 && !LoadManager::Instance().ConfigLoadFinish(); ++frame) {
            Scene::RunFrame(1 / 60.);
        }
        EXPECT_TRUE(LoadManager::Instance().ConfigLoadFinish());
    }
    // The scene goes first, so that none of its objects outlives the callbacks and folders with
    // which it was started.
    void TearDown() override {
        Scene::Clear();
        TheAppCallbacks() = AppCallbacks();
        Resources::SetRoots(roots_);
    }

    const std::vector<std::string> roots_ = Resources::Roots();
    TempFolder folder_;
    LogCapture log_;
};

TEST_F(RealStart, MusicPausesWhileAVideoPlays) {
    const SoundChannel& music = AudioManager::Instance().GetChannel(AudioManager::kMusic);
    AudioManager::Instance().PlayBgm(MusicId::ANNUAL_REWARD);
    TheLocalServiceWindows().ShowPoster = nullptr;
    const auto runSeconds = [](double seconds) {
        // Ten times 0.1 adds up to slightly less than 1 in floating point, so runSeconds(1) runs
        // 11 frames, not 10.
        for (double elapsed = 0; elapsed < seconds; elapsed += 0.1) Scene::RunFrame(0.1);
    };
    runSeconds(1);
    std::string soundLog;
    // Declared after soundLog and therefore destroyed before it, so no listener is left that
    // refers to a string that is gone.
    ScopedListeners listeners;
    listeners.Add(ActionManager::RewardVideoAd::OnOpen, [&] { soundLog += music.IsPlaying() ? "music " : "silence "; });
    // Both callbacks ask the channel at the moment they run: the music must be silent when the
    // video opens and play again by the time the reward is given.
    AdManager::ShowRewardAd(VideoId::MATCH_CD, [&] { soundLog += music.IsPlaying() ? "music " : "silence "; });
    runSeconds(1);
    EXPECT_EQ(soundLog, "silence music ");
    // The channel ends up with the main music, although another piece was requested before the
    // video.
    EXPECT_EQ(music.Clip()->name, MusicId::MAIN_BGM);
    for (const char* name : {SoundId::HIT, SoundId::LG_WIND_STRONG}) AudioManager::Instance().PlaySound(name);
    EXPECT_EQ(log_.TakeLines(), std::vector<std::string>());
}

TEST_F(RealStart, RunsStepsInOrderWithoutWarnings) {
    std::vector<std::string> steps, tables;
    for (const LogLine& line : Log::Lines()) {
        for (const std::string start : {"GOLF: LoadManager , InitGame , ", "GOLF: LoadManager , LoadAllDatas , "}) {
            // Only the name behind the prefix is kept: "GOLF: LoadManager , InitGame , Track"
            // becomes "Track". The comparison below therefore covers the order across both phases.
            if (line.text.starts_with(start)) steps.push_back(line.text.substr(start.size()));
        }
        if (line.text.starts_with("GOLF: load table:")) tables.push_back(line.text);
    }
    EXPECT_EQ(steps, (std::vector<std::string>{"Track",
                                               "GolfDebug",
                                               "StartSendLog",
                                               "GetUuid",
                                               "InitFirebase",
                                               "InitAppsFlyer",
                                               "InitFaceBook",
                                               "InitVantorServices",
                                               "i18nManager",
                                               "InitAd",
                                               "StartLogOnlineTime",
                                               "GetServerTime",
                                               "NeverSleep",
                                               "OnOpen",
                                               "OnClose",
                                               "OnShowError",
                                               "LoadAllDatas",
                                               "TrackStep",
                                               "LoadTxtByLanguage",
                                               "LoadConf",
                                               "LoadData",
                                               "CheckVersionUpdate",
                                               "ReadPictures"}));
    EXPECT_EQ(tables.size(), 120u);
    // The lines read above are ordinary messages, which log_ does not collect. It must be empty
    // after the whole start.
    EXPECT_EQ(log_.TakeLines(), std::vector<std::string>());
    EXPECT_TRUE(TimeUtils::isGetServertime);
    EXPECT_EQ(Preferences::GetText("af_step_1"), "1");
    // A UUID in its usual form has 32 hexadecimal digits and 4 hyphens.
    EXPECT_EQ(GameLogic::Game().GetUuid().size(), 36u);
}
}  // namespace
