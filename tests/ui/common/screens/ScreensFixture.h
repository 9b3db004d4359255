// The shared screens on their real templates. Time stands still until a test calls Run.
#pragma once

#include <gmock/gmock.h>

#include "LogCapture.h"
#include "TempFolder.h"
#include "career/EmptyManagers.h"
#include "core/AppCallbacks.h"
#include "core/AudioManager.h"
#include "data/save/DataManager.h"
#include "engine/base/Application.h"
#include "engine/base/Clock.h"
#include "engine/canvas/Canvas.h"
#include "engine/canvas/CanvasClasses.h"
#include "engine/canvas/Text.h"
#include "engine/template/Templates.h"
#include "services/LocalServiceBehavior.h"
#include "ui/common/CommonWidgets.h"
#include "ui/common/UIUtil.h"
#include "ui/common/screens/CommonScreens.h"
#include "ui/common/screens/TipsUI.h"
#include "ui/common/shows/CommonAnimations.h"
#include "ui/framework/FrameworkClasses.h"
#include "ui/framework/ICheckNextPop.h"

// Finds a picture for every name, 40 by 40 units large.
class FakeSpriteSource final : public SpriteSource {
public:
    // It never returns null, so no screen fails over a missing picture. The sprite's name is the
    // requested path, which lets a test check which picture a screen chose.
    SpritePtr FindIcon(const std::string& path) override {
        auto sprite = std::make_shared<Sprite>();
        sprite->name = path;
        sprite->size = {40, 40};
        return sprite;
    }
    SpritePtr FindInAtlas(const std::string& atlas, const std::string& name) override {
        return FindIcon(atlas + "/" + name);
    }
    // Listing finds nothing, although a lookup by name succeeds for whatever is asked.
    std::vector<std::string> SpriteNames(const std::string&) override { return {}; }
};

// The managers, callbacks and templates used here are global and outlive a test. SetUp therefore
// builds the scene from nothing and TearDown puts the shared state back, so a subclass that
// overrides either must call it too.
class ScreensTest : public testing::Test {
protected:
    void SetUp() override {
        Scene::Clear();
        Clock::Reset();
        Clock::Simulate();
        RegisterCanvasClasses();
        RegisterTemplateClasses();
        RegisterFrameworkClasses();
        RegisterCommonWidgets();
        RegisterCommonAnimations();
        RegisterCommonScreens();
        CanvasBackend::Set(std::static_pointer_cast<SpriteSource>(std::make_shared<FakeSpriteSource>()));
        Canvas::SetWindowSize(720, 1280);
        Canvas::Main();
        SetCommonScreenCallbacks();
        AudioManager::Instance().SetSoundSet(false);  // the sound files may not have been built
        AudioManager::Instance().SetBgmSet(false);
        // Cleared before the first frames run, so that no configured first screen gets in a test's
        // way.
        ui().defaultUISettings.firstScreen.clear();
        Run(0.05f);
        // Drops what set-up has logged, so a test that reads the log finds its own lines.
        log.TakeLines();
    }
    void TearDown() override {
        Run(2);  // so that no delayed action of this test runs in the next one
        // From here on everything is global state that would otherwise leak into the next test. It
        // is reset after the last frames have run, since those may still use it.
        UIUtil::ClearAllRewardInQueue();
        ICheckNextPop::OpenNextScreenCallback() = [] {};
        TheLocalServiceBehavior() = LocalServiceBehavior();
        TheAppCallbacks() = AppCallbacks();
        DataManager::Instance().roleMinDict.clear();
        Application::Reset();
        Templates::Forget();
        Scene::Clear();
        CanvasBackend::Set(std::shared_ptr<SpriteSource>());
    }

    static UIController& ui() { return UIController::Instance(); }
    // Rounds to the nearest whole frame of 0.02 s: 0.5 gives 25 frames, and less than half a frame
    // gives none. Without the added 0.5 a quotient just below a whole number would lose a frame.
    static void Run(float seconds) {
        constexpr float kFrame = 1 / 50.0f;
        for (int frames = static_cast<int>(seconds / kFrame + 0.5f); frames > 0; --frames) Scene::RunFrame(kFrame);
    }
    // The screen, even while it is hidden; null until it was first shown.
    template <class T>
    static T* FindScreen() {
        return ui().Frame()->GetNode()->GetInChildren<T>(true);
    }
    template <class T>
    static bool IsScreenOpen() {
        const T* screen = FindScreen<T>();
        return screen && screen->GetNode()->IsActive();
    }
    template <class T>
    static T& Open(const ScreenPropertiesPtr& properties = nullptr) {
        // The half second afterwards gives the entrance time to play before the test looks at the
        // panel.
        ui().ShowPanel<T>(properties);
        Run(0.5);
        return *ui().GetPanel<T>();
    }
    static bool IsActive(const Component* part) { return part->GetNode()->IsActive(); }
    static std::string NewestTip() {  // empty when there is none
        const TipsUI* tips = Scene::Find<TipsUI>();
        const auto shown = tips ? tips->GetNode()->GetAllInChildren<TipItem>() : std::vector<TipItem*>();
        return shown.empty() ? "" : shown.back()->tipText->text.Get();
    }

    // Both members exist before SetUp and until after TearDown, so the log also covers what these
    // two do.
    TempFolder folder;
    LogCapture log;
};
