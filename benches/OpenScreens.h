// Measures how long it takes to open screens again, and what is left in memory after many openings.
#pragma once

#include <functional>
#include <string>
#include <vector>

#include "Alive.h"
#include "Ratio.h"
#include "app/App.h"
#include "data/conf/AutoLoadConf.h"
#include "engine/base/Log.h"
#include "engine/canvas/Canvas.h"
#include "engine/canvas/Layout.h"
#include "engine/scene/Scene.h"
#include "engine/sdl/Platform.h"
#include "engine/template/Templates.h"
#include "ui/common/ScreenPreviews.h"
#include "ui/framework/UIController.h"

struct Screen {
    std::string name;
    std::function<ScreenPropertiesPtr()> data;
};
inline UIController& Screens() { return UIController::Instance(); }

// Starts the game without a first screen, for benchmarks that open their own.
inline void StartEmptyGame(const std::function<void()>& beforeItsWindow = [] {}) {
    Log::SetQuiet(true);
    Platform::StartHeadless();
    beforeItsWindow();
    Canvas::SetWindowSize(720, 1280);
    App::Start();
    AutoLoadConf::LoadAll();
    Screens().defaultUISettings.firstScreen.clear();
    Scene::RunFrame(0.01);
}

// Screens with their preview data, which is made only once.
inline std::vector<Screen> ScreensWithPreviewData(const std::vector<const char*>& names) {
    std::vector<Screen> screens;
    for (const char* name : names) screens.push_back({name, [data = ScreenPreviews::Make(name)] { return data; }});
    return screens;
}

struct Page {
    std::string name;
    std::function<void()> open, close;
};

// Compares the time of opening pages again with that of laying out everything on them. Both grow with what a page
// shows, so a high ratio means that opening a page does more than lay it out.
inline bool CheckPageReopeningTime(const std::vector<Page>& pages, double wanted) {
    constexpr int kCalls = 30;
    const auto frame = [] { Scene::RunFrame(1 / 60.0); };
    const auto place = [] {
        for (const Layout* layout : Canvas::Main().Content()->GetNode()->GetAllInChildren<Layout>()) {
            Layout::Mark(layout->GetNode());
        }
        Scene::RunFrame(0);
    };
    double allOpened = 0, allPlaced = 0;
    std::string single;
    for (const Page& page : pages) {
        std::vector<double> opened, placed;
        const auto again = [&] {
            page.open();
            frame();
            page.close();
            frame();
        };
        for (int round = 0; round < 15; ++round) {
            opened.push_back(SecondsPerCall(again, kCalls, &CpuSeconds));
            page.open();
            for (int i = 0; i < 60; ++i) frame();  // runs the page's opening animation
            placed.push_back(SecondsPerCall(place, kCalls, &CpuSeconds));
            page.close();
            for (int i = 0; i < 60; ++i) frame();
        }
        allOpened += Median(opened);
        allPlaced += Median(placed);
        single += "    " + page.name + " " + std::to_string(Median(opened) / Median(placed)) + "\n";
    }
    const std::string name = pages.size() == 1 ? "opening " + pages[0].name + " again"
                                               : "opening " + std::to_string(pages.size()) + " pages again";
    const bool good = Judge(name.c_str(), allOpened * 1e6, "us", "placing all on them anew", allPlaced * 1e6, wanted);
    if (!good) std::fputs(single.c_str(), stdout);
    return good;
}

inline bool CheckScreenReopeningTime(const std::vector<Screen>& screens, double wanted) {
    std::vector<Page> pages;
    for (const Screen& screen : screens) {
        pages.push_back({screen.name, [&screen] { Screens().ShowPanel(screen.name, screen.data()); },
                         [&screen] { Screens().HidePanel(screen.name); }});
    }
    return CheckPageReopeningTime(pages, wanted);
}

inline bool CheckScreensForLeaks(const std::vector<Screen>& screens) {
    return CheckForLeaks(
        [&](int round) {
            for (const Screen& screen : screens) {
                Screens().ShowPanel(screen.name, screen.data());
                for (int frame = 0; frame < 2 + round % 20; ++frame) Scene::RunFrame(1 / 20.0);
                Screens().HidePanel(screen.name);
            }
        },
        30, 300);
}
