// Measures how long it takes to open screens again, and what is left in memory after many openings.
#pragma once

#include <functional>
#include <string>
#include <vector>

#include "LeakCheck.h"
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
inline void StartEmptyGame(const std::function<void()>& beforeStart = [] {}) {
    Log::SetQuiet(true);
    Platform::StartHeadless();
    beforeStart();
    Canvas::SetWindowSize(720, 1280);
    App::Initialize();
    AutoLoadConf::LoadAll();
    Screens().defaultUISettings.firstScreen.clear();
    Scene::RunFrame(0.01);
}

// Screens with their preview data, which is made only once.
inline std::vector<Screen> ScreensWithPreviewData(const std::vector<const char*>& names) {
    std::vector<Screen> screens;
    for (const char* name : names)
        screens.push_back({name, [data = ScreenPreviews::MakeProperties(name)] { return data; }});
    return screens;
}

struct Page {
    std::string name;
    std::function<void()> open, close;
};

// Compares the time of opening pages again with that of laying out everything on them. Both grow with what a page
// shows, so a high ratio means that opening a page does more than lay it out.
inline bool CheckPageReopeningTime(const std::vector<Page>& pages, double maxRatio) {
    constexpr int kCalls = 30;
    const auto frame = [] { Scene::RunFrame(1 / 60.0); };
    const auto layOutAll = [] {
        for (const Layout* layout : Canvas::Main().Content()->GetNode()->GetAllInChildren<Layout>()) {
            Layout::Invalidate(layout->GetNode());
        }
        Scene::RunFrame(0);
    };
    double totalOpening = 0, totalLayout = 0;
    std::string ratios;
    for (const Page& page : pages) {
        std::vector<double> openingSeconds, layoutSeconds;
        const auto reopen = [&] {
            page.open();
            frame();
            page.close();
            frame();
        };
        for (int round = 0; round < 15; ++round) {
            openingSeconds.push_back(SecondsPerCall(reopen, kCalls, &CpuSeconds));
            page.open();
            for (int i = 0; i < 60; ++i) frame();  // runs the page's opening animation
            layoutSeconds.push_back(SecondsPerCall(layOutAll, kCalls, &CpuSeconds));
            page.close();
            for (int i = 0; i < 60; ++i) frame();
        }
        totalOpening += Median(openingSeconds);
        totalLayout += Median(layoutSeconds);
        ratios += "    " + page.name + " " + std::to_string(Median(openingSeconds) / Median(layoutSeconds)) + "\n";
    }
    const std::string name = pages.size() == 1 ? "opening " + pages[0].name + " again"
                                               : "opening " + std::to_string(pages.size()) + " pages again";
    const bool good =
        CheckRatio(name.c_str(), totalOpening * 1e6, "us", "placing all on them anew", totalLayout * 1e6, maxRatio);
    if (!good) std::fputs(ratios.c_str(), stdout);
    return good;
}

inline bool CheckScreenReopeningTime(const std::vector<Screen>& screens, double maxRatio) {
    std::vector<Page> pages;
    for (const Screen& screen : screens) {
        pages.push_back({screen.name, [&screen] { Screens().ShowPanel(screen.name, screen.data()); },
                         [&screen] { Screens().HidePanel(screen.name); }});
    }
    return CheckPageReopeningTime(pages, maxRatio);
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
