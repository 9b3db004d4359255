// The program in the test's own process, with the game's tables and a new golfer. ShowHome opens the career's home
// page.
#pragma once

#include <gmock/gmock.h>

#include <algorithm>
#include <set>
#include <thread>

#include "LogCapture.h"
#include "SetTable.h"
#include "TempFolder.h"
#include "app/App.h"
#include "career/lobby/screens/MainUI.h"
#include "career/lobby/screens/NavigationUI.h"
#include "core/UpdateManager.h"
#include "data/conf/ConfPeopleEnums.h"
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
#include "facade/Golfers.h"
#include "facade/Seasons.h"
#include "ui/framework/UIController.h"

// Starts the whole program without a window and lets a test drive it frame by frame on a simulated
// clock. SetUp() starts the engine and the app, then installs fresh game data and creates a
// golfer; the static helpers open the home page, press Next and click through the result pages.
// App, data and screens are singletons that outlive a test, so SetUp() must replace what an
// earlier one left behind.
class InProcessGame : public testing::Test {
protected:
    void SetUp() override {
        Resources::SetRoots({std::string(BUILD_FOLDER) + "/assets", "assets"});
        Scene::Clear();
        Clock::Simulate();
        Platform::StartHeadless();
        Canvas::SetWindowSize(720, 1280);
        App::Initialize();
        UpdateManager::Instance();
        SetGameTables();  // also if an earlier test has replaced some
        // Keeps the frames below from opening the usual first screen.
        Screens().defaultUISettings.firstScreen.clear();
        RunSeconds(0.1);
        DataManager& data = DataManager::Instance();
        data.gameData = std::make_shared<GameData>();
        SaveData(*data.gameData);
        GameLogic::Role().CreateRole("Ann", "1", ConfPlayStyleEnum::BALANCED, ConfCountryEnum::DE, 300074);
        // Drops what the start has logged, so that tests which expect an empty log see only their
        // own lines.
        log_.TakeLines();
    }
    void TearDown() override {
        Scene::Clear();
        Resources::SetRoots(roots_);
    }

    static UIController& Screens() { return UIController::Instance(); }
    static void RunSeconds(double seconds) {
        // Even the shortest time runs one frame, and 0.1 runs two.
        for (double elapsed = 0; elapsed < seconds; elapsed += 0.05) Scene::RunFrame(0.05);
    }
    static MainUI& ShowHome() {
        // Opened without properties, the bar selects the home tab, which brings up MainUI.
        Screens().ShowPanel<NavigationUI>();
        RunSeconds(0.1);
        return *Screens().GetPanel<MainUI>();
    }
    static void PressNextButton(MainUI& home) {
        // The loop below waits for the result in real time and runs no frames meanwhile.
        home.nextBtn->Click();
        while (GameLogic::Round().NextResult() == GameState::None) std::this_thread::yield();
        RunSeconds(1);  // runs on through the wipe, if there is one
    }

    // Presses Next on all result screens until the home page is free. Returns their class names, separated by spaces,
    // without those in `omittedPages`.
    static std::string SkipResultPages(const std::set<std::string>& omittedPages) {
        std::string pageNames;
        // The limit keeps a page that won't close from hanging the test.
        for (int pageCount = 0; pageCount < 12; ++pageCount) {
            RunSeconds(0.5);
            const auto buttons = Canvas::Main().GetNode()->GetAllInChildren<Button>();
            // The home page has a nextBtn too. Clicking that one would start another career step.
            const auto nextButton = std::ranges::find_if(buttons, [](const Button* button) {
                return button->GetNode()->Name() == "nextBtn" && !button->GetNode()->GetInParent<MainUI>();
            });
            if (nextButton == buttons.end()) break;
            const std::string pageName((*nextButton)->GetNode()->GetInParent<IUIScreenController>()->ClassName());
            // An omitted page is still clicked away, only its name is left out.
            if (!omittedPages.contains(pageName)) pageNames += (pageNames.empty() ? "" : " ") + pageName;
            (*nextButton)->Click();
        }
        return pageNames;
    }

    // Read when the fixture is constructed, before SetUp() changes the roots.
    const std::vector<std::string> roots_ = Resources::Roots();
    TempFolder folder_;
    LogCapture log_;
};
