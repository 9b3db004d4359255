// Base of tests that open the career's screens, with the game's own templates and tables and a new golfer.
#pragma once

#include <optional>

#include "../ui/common/screens/ScreensFixture.h"
#include "core/GameConst.h"
#include "core/UpdateManager.h"
#include "facade/AdManager.h"
#include "facade/CareerStep.h"
#include "sim/Career.h"

class CareerScreensTest : public ScreensTest {
protected:
    void SetUp() override {
        ScreensTest::SetUp();
        GameServerSetting::AD_IS_OPEN = false;              // videos are skipped and rewarded immediately
        AdManager::ShowRewardAd(VideoId::Unknow, nullptr);  // ends the pause after the last test's video
        career_.emplace();
        Files::UseDisk(nullptr);  // templates are read from the real disk
        SetCommonScreenCallbacks();
        UpdateManager::Instance();
    }
    void TearDown() override {
        GameServerSetting::AD_IS_OPEN = true;
        career_.reset();
        ScreensTest::TearDown();
    }

    // Clicks a button that starts a video. The reward comes only after `meanwhile` has run.
    static void WatchVideo(Button* button, const std::function<void()>& meanwhile) {
        const auto delay = CareerStep::DelayEndWhileHeld();  // rewards wait while a career step is being shown
        button->Click();
        meanwhile();
    }

    std::optional<Career> career_;
};
