// The shot screen with its real template and a simulated finger. Time passes only when a test calls Run.
#pragma once

#include "data/conf/AutoLoadConf.h"
#include "data/conf/ConfEnumTypes.h"
#include "engine/canvas/Touch.h"
#include "league/LG.h"
#include "league/ball/Stroke.h"
#include "league/play/screens/LGFightUI.h"
#include "league/play/screens/PlayScreens.h"
#include "league/screens/LeagueScreens.h"
#include "ui/common/ScreenPreviews.h"
#include "ui/common/screens/ScreensFixture.h"

class FightScreen : public ScreensTest {
protected:
    using Ground = ConfPvpGroundTypeEnum;

    void SetUp() override {
        AutoLoadConf::LoadAll();
        ScreensTest::SetUp();
        RegisterLeagueWidgets();
        RegisterLGPlayScreens();
    }
    void TearDown() override {
        LG::Match().ClearAllCachedData();
        LG::Data().ClearAllCacheData();
        ScreensTest::TearDown();
    }

    // Opens a preview of a hole that is ready to be played.
    void Open(const char* preview = "LGFightUI") {
        ui().HidePanel<LGFightUI>();
        ui().ShowPanel<LGFightUI>(ScreenPreviews::MakeProperties(preview));
        Run(1.2f);
    }
    static LGFightUI& Screen() { return *FindScreen<LGFightUI>(); }
    static ShotControls& Controls() { return *Screen().shotControls; }

    // ── a finger; positions are in units from the end of a full pull, up and to the right ──
    static Vec2 ToWindow(Vec2 position) {
        const Vec3 origin = Controls().bigBallPanel->WorldPosition();
        return Canvas::Camera().WorldToWindow({origin.x + position.x, origin.y + position.y});
    }
    static void Press(int finger = 0) { Touches::Press(finger, ToWindow({0, 160})); }
    static void Move(Vec2 position, int finger = 0) { Touches::Move(finger, ToWindow(position)); }
    static void Lift(Vec2 position, int finger = 0) { Touches::Release(finger, ToWindow(position)); }

    // The strength of the last stroke sent since the last call, if there was one.
    std::optional<int> TakeSentStrength() {
        std::optional<int> strength;
        for (const std::string& line : log.TakeLines(LogLevel::Information)) {
            const auto found = line.find("strength = ");
            if (found != line.npos) strength = std::stoi(line.substr(found + 11));
        }
        return strength;
    }
};
