// What goes wrong in a career costs the player no more than it must.
#include <gmock/gmock.h>

#include <thread>

#include "LogLines.h"
#include "app/Game.h"
#include "career/facade/GameLogic.h"
#include "career/lobby/screens/MainUI.h"
#include "career/lobby/screens/NavigationUI.h"
#include "core/UpdateManager.h"
#include "data/conf/AutoLoadConf.h"
#include "data/save/Account.h"
#include "data/save/DataManager.h"
#include "data/save/FastLink.h"
#include "data/save/Role.h"
#include "data/save/SaveData.h"
#include "engine/base/Clock.h"
#include "engine/base/Resources.h"
#include "engine/canvas/Canvas.h"
#include "engine/scene/Scene.h"
#include "engine/sdl/Platform.h"
#include "road/Program.h"
#include "ui/framework/UIController.h"

class TipsUI;

namespace {
using testing::IsEmpty;
using testing::Not;

// Both runs use the same saves: the first makes a golfer, then the file is overwritten. Entering
// must bring up a message, and the golfer can still be deleted, which leads to the screen for a
// new one.
TEST(CareerFaults, AGolferWhoCannotBeReadCanBeDeleted) {
    const Program program;
    ASSERT_EQ(program.Drive(kNewGolfer).code, 0);
    std::ofstream(program.Saves() + "/GameSave/UserData1.dat") << "scribbles";
    const Ended ended = program.Drive(R"(
wait LoadingUI.enterButton 20
press LoadingUI.enterButton
wait SelectRoleUI
run 1
press SelectRoleUI.enterBtn
wait TipsUI
run 3
press SelectRoleUI.deleteBtn
wait SecondaryConfirmUI
run 1
press SecondaryConfirmUI.confirmBtn
wait CreateUI
)");
    EXPECT_EQ(ended.code, 0) << ended.text;
}

// The program in this process, with a golfer at home.
class CareerFaultsAtHome : public testing::Test {
protected:
    void SetUp() override {
        Resources::SetRoots({std::string(BUILD_FOLDER) + "/assets", "assets"});
        Scene::Clear();
        Clock::Drive();
        Platform::StartHeadless();
        Canvas::SetWindow(720, 1280);
        Game::Start();
        UpdateManager::Instance();
        AutoLoadConf::LoadAll();
        // No screen opens by itself, so a test can change the golfer before it calls Open.
        Screens().defaultUISettings.firstScreen.clear();
        Run(0.1);
        DataManager& data = DataManager::Instance();
        data.gameData = std::make_shared<GameData>();
        SaveData(*data.gameData);
        GameLogic::Role().CreateRole("Ann", "1", ConfPlayStyleEnum::BALANCED, ConfCountryEnum::GB, 300074);
        // Drops what the start has logged, so that a test finds its own lines alone.
        log_.Take();
    }
    void TearDown() override {
        Scene::Clear();
        // Other tests may follow in this process, so they get their folders back.
        Resources::SetRoots(roots_);
    }
    static UIController& Screens() { return UIController::Instance(); }
    static void Run(double seconds) {
        for (double passed = 0; passed < seconds; passed += 0.05) Scene::RunFrame(0.05);
    }
    static MainUI& Open() {
        Screens().ShowPanel<NavigationUI>();
        Run(2);
        return *Screens().GetPanel<MainUI>();
    }
    static void PressNext(MainUI& home) {
        // The days are reckoned on another thread, as no frame runs while this waits. The frames
        // after it then show the result.
        home.nextBtn->Click();
        while (GameLogic::Round().NextResult() == GameState::None) std::this_thread::yield();
        Run(1);  // the wipe, if there is one
    }

    // Read when the fixture is constructed, so before SetUp sets other folders.
    const std::vector<std::string> roots_ = Resources::Roots();
    TempFolder folder_;
    LogLines log_;
};

// The first press fails on a date that has no successor. The second one gets on, which it could
// not if that date were still in memory: the golfer must have come back from the save.
TEST_F(CareerFaultsAtHome, DaysThatFailLeadBackToTheLastSave) {
    MainUI& home = Open();
    const std::string date = home.dateItem->dateText->text;
    FastLink::RoleData().today = Date(9999, 12, 31);  // there is no next day
    PressNext(home);
    EXPECT_TRUE(Screens().IsWindowOpen<TipsUI>());
    EXPECT_THAT(log_.Take(LogLevel::Error), Not(IsEmpty()));
    EXPECT_EQ(home.dateItem->dateText->text.Get(), date);
    EXPECT_TRUE(home.nextBtn->Works());
    PressNext(home);
    Run(3);
    EXPECT_NE(home.dateItem->dateText->text.Get(), date);
}

TEST_F(CareerFaultsAtHome, ShowsWhatItCanOfAGolferWhoseWorldHasChanged) {
    RoleMiniData& role = FastLink::RoleMiniData();
    // None of these values has an entry in the tables. They are set before the home opens, so it
    // must find a picture or text for each: an empty university, "--" as rank, and some sprite in
    // all three images.
    role.icon = "nobody";
    role.country = static_cast<ConfCountryEnum>(999);
    role.clubId = 1;
    role.matchId = static_cast<ConfMatchEnum>(7777);
    const MainUI& home = Open();
    EXPECT_TRUE(home.GetNode()->Active());
    EXPECT_EQ(home.playerName->text.Get(), "Ann");
    EXPECT_EQ(home.universityText->text.Get(), "");
    EXPECT_EQ(home.rankText->text.Get(), "--");
    for (const Image* image : {home.playerIcon.Get(), home.nationalIcon.Get(), home.mainBtnIcon.Get()}) {
        EXPECT_TRUE(image->sprite.Get());
    }
    EXPECT_EQ(home.progressText->text.Get(), "100%");
    EXPECT_TRUE(home.nextBtn->Works());
    EXPECT_THAT(log_.Take(), Not(IsEmpty()));
}
}  // namespace
