// What it costs to open screens again, and what many openings leave behind.
#pragma once

#include <functional>
#include <string>
#include <vector>

#include "Alive.h"
#include "Ratio.h"
#include "app/Game.h"
#include "data/conf/AutoLoadConf.h"
#include "engine/base/Log.h"
#include "engine/canvas/Canvas.h"
#include "engine/scene/Scene.h"
#include "engine/sdl/Platform.h"
#include "engine/template/Templates.h"
#include "ui/common/Samples.h"
#include "ui/framework/UIController.h"

struct Screen {
    std::string name;
    std::function<ScreenPropertiesPtr()> data;
};
inline UIController& Screens() { return UIController::Instance(); }

// The game without a screen, for benchmarks that open their own.
inline void StartEmptyGame(const std::function<void()>& beforeItsWindow = [] {}) {
    Log::Quiet(true);
    Platform::StartHeadless();
    beforeItsWindow();
    Canvas::SetWindow(720, 1280);
    Game::Start();
    AutoLoadConf::LoadAll();
    Screens().defaultUISettings.firstScreen.clear();
    Scene::RunFrame(0.01);
}

// With what samples show; each is made once.
inline std::vector<Screen> SampleScreens(const std::vector<const char*>& names) {
    std::vector<Screen> screens;
    for (const char* name : names) screens.push_back({name, [data = Samples::Make(name)] { return data; }});
    return screens;
}

inline bool OpeningAgain(const std::vector<Screen>& screens) {
    bool good = true;
    for (const Screen& screen : screens) {
        const std::string& name = screen.name;
        good &= Compare(("opening " + name + " again").c_str(),
                        [&] {
                            Screens().ShowPanel(name, screen.data());
                            Scene::RunFrame(1 / 60.0);
                            Screens().HidePanel(name);
                            Scene::RunFrame(1 / 60.0);
                        },
                        "laying out its bare template",
                        [&] {
                            Node* page = Templates::Make(name, Canvas::Main().Content()->GetNode());
                            Scene::RunFrame(1 / 60.0);
                            page->Destroy();
                            Scene::RunFrame(1 / 60.0);
                        },
                        3);
    }
    return good;
}

inline bool ThreeHundredRounds(const std::vector<Screen>& screens) {
    return LeavesNothing(
        [&](int round) {
            for (const Screen& screen : screens) {
                Screens().ShowPanel(screen.name, screen.data());
                for (int frame = 0; frame < 2 + round % 20; ++frame) Scene::RunFrame(1 / 20.0);
                Screens().HidePanel(screen.name);
            }
        },
        30, 300);
}
