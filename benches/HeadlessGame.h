// The whole game without a window. It presses the game's buttons until a new golfer is on the career's home page.
#pragma once

#include "app/App.h"
#include "app/Play.h"
#include "engine/base/Clock.h"
#include "engine/base/Log.h"
#include "engine/canvas/Canvas.h"
#include "engine/drive/Drive.h"
#include "engine/scene/Scene.h"
#include "engine/sdl/Platform.h"

inline void RunFrame() { Scene::RunFrame(1 / 60.0); }

class HeadlessGame {
public:
    // `runFrame` runs one frame without sleeping. The default frame of drive files sleeps during a career step, so a
    // short step would be over before a benchmark could measure anything.
    explicit HeadlessGame(std::function<void()> runFrame = &RunFrame) {
        callbacks_.runFrame = std::move(runFrame);
        drive_ = std::make_unique<Drive>(callbacks_);
        for (const char* step : {"seed 7", "wait LoadingUI.enterButton 20", "tell \"role Ann BALANCED GB 300074\"",
                                 "press LoadingUI.enterButton", "wait SelectRoleUI", "run 1",
                                 "press SelectRoleUI.enterBtn", "wait MainUI", "run 2"}) {
            Do(step);
        }
    }
    void Do(const char* step) { drive_->Do(step); }
    void PressNextButton(int times) {
        for (int i = 0; i < times; ++i) {
            for (const char* step : {"clock +1800", "press MainUI.nextBtn", "wait idle 600", "reach MainUI.nextBtn"}) {
                Do(step);
            }
        }
    }

private:
    struct GameStarter {
        GameStarter() {
            Log::SetQuiet(true);
            Clock::Simulate();
            Platform::StartHeadless();
            Canvas::SetWindowSize(720, 1280);
            App::Initialize();
            App::StartGame();
        }
    };
    GameSetup setup_{{}, true};
    GameStarter starter_;
    DriveCallbacks callbacks_ = MakeDriveCallbacks(false);
    std::unique_ptr<Drive> drive_;
};
