// The whole start with everything wired as in the program.
#include <gtest/gtest.h>

#include "LogLines.h"
#include "TempFolder.h"
#include "app/StartUp.h"
#include "core/AudioManager.h"
#include "core/LoadManager.h"
#include "core/Ports.h"
#include "core/TimeUtils.h"
#include "engine/scene/Scene.h"
#include "services/ReportLogManager.h"

// Runs the start-up calls in sequence, then reads the log to see which steps ran. An added,
// dropped or moved step fails the comparison, so the list below has to change along with the
// start.
TEST(RealStart, RunsItsStepsInOrderAndComplainsOnlyOfTheStore) {
    const TempFolder folder;
    LogLines log;
    Scene::Clear();
    StartUp::FillPorts();
    StartUp::FillSteps();
    TimeUtils::Startup();
    StartUp::CreateScene();
    // Gives loading at most 300 frames, five seconds of scene time. If it never finishes, the next
    // line fails and the test doesn't hang.
    for (int frame = 0; frame < 300 && !LoadManager::Instance().ConfigLoadFinish(); ++frame) Scene::RunFrame(1 / 60.);
    EXPECT_TRUE(LoadManager::Instance().ConfigLoadFinish());
    std::vector<std::string> steps, tables;
    for (const LogLine& line : Log::Lines()) {
        // Both prefixes feed one list, so the order between the steps of InitGame and those of
        // LoadAllDatas is checked too.
        for (const std::string start : {"GOLF: LoadManager , InitGame , ", "GOLF: LoadManager , LoadAllDatas , "}) {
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
                                               "CheckVersionUpdate"}));
    EXPECT_EQ(tables.size(), 120u);
    // Compares the whole list, so one more complaint from any step fails here.
    EXPECT_EQ(log.Take(), std::vector<std::string>{"GOLF: VantorIAPManager , InitVantorServices"});
    EXPECT_TRUE(TimeUtils::isGetServertime);
    EXPECT_EQ(Preferences::GetText("af_step_1"), "1");
    // A UUID written as text has 32 hexadecimal digits and 4 hyphens.
    EXPECT_EQ(ThePorts().GetUuid().size(), 36u);
    // Ports are shared by the whole process. They go back to their defaults so that later tests
    // don't inherit the program's wiring, and the scene is emptied while they are still filled.
    Scene::Clear();
    ThePorts() = Ports();
}
