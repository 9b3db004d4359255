// The real lobby screens with small tables. Saves are in a folder that is deleted after the test.
#pragma once

#include <gmock/gmock.h>

#include "career/Golfer.h"
#include "career/lobby/screens/LobbyScreens.h"
#include "engine/canvas/Canvas.h"
#include "engine/canvas/CanvasClasses.h"
#include "engine/scene/Scene.h"
#include "engine/template/Templates.h"
#include "ui/common/CommonWidgets.h"
#include "ui/common/screens/ScreensFixture.h"
#include "ui/common/shows/CommonAnimations.h"
#include "ui/framework/FrameworkClasses.h"
#include "ui/framework/UIController.h"

// The golfer is a member, so it exists before SetUp and outlives TearDown: screens are destroyed
// while their data is still there.
class LobbyScreensTest : public testing::Test {
protected:
    void SetUp() override {
        Files::UseDisk(nullptr);  // templates are read from the real disk
        SaveData(golfer.Account());
        SaveData(golfer.Role());
        SaveData(FastLink::RoleMiniData());
        SetTable<ConfHonor>("Id,GainIcon\n1,h\n5,h\n16,h\n17,h\n18,h\n19,h\n20,h\n");
        // Templates name their classes, so the classes have to be registered before the canvas and
        // the screens are made.
        RegisterCanvasClasses();
        RegisterTemplateClasses();
        RegisterFrameworkClasses();
        RegisterCommonWidgets();
        RegisterCommonAnimations();
        RegisterLobbyScreens();
        CanvasBackend::Set(std::static_pointer_cast<SpriteSource>(std::make_shared<FakeSpriteSource>()));
        Canvas::SetWindowSize(720, 1280);
        Canvas::Main();
        // Otherwise a first screen could open by itself, next to the one under test.
        ui().defaultUISettings.firstScreen.clear();
        Run(0.1);
    }
    void TearDown() override {
        Templates::Forget();
        Scene::Clear();
    }
    static UIController& ui() { return UIController::Instance(); }
    // Runs whole frames of 0.05 seconds, rounded up: 0.2 gives four frames and 0.07 gives two.
    static void Run(double seconds) {
        for (double passed = 0; passed < seconds; passed += 0.05) Scene::RunFrame(0.05);
    }
    // Returns after 0.2 seconds, when the screen has had frames to settle. The screen still
    // belongs to the UIController, and T must be registered.
    template <class T>
    static T& Open(const ScreenPropertiesPtr& properties = nullptr) {
        ui().ShowPanel<T>(properties);
        Run(0.2);
        return *ui().GetPanel<T>();
    }
    Golfer golfer;
};
