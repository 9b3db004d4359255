// The league's lobby stays open while the weeks of the contests go by.
#include <gtest/gtest.h>

#include <sstream>

#include "LogLines.h"
#include "app/Game.h"
#include "app/Play.h"
#include "engine/base/Clock.h"
#include "engine/canvas/Canvas.h"
#include "engine/drive/Drive.h"
#include "engine/sdl/Platform.h"
#include "road/Program.h"

namespace {
constexpr const char* kBirdies = "ID_MATCH_BIRDIE_INFO ";  // of the weekly round the server tells by itself

class LobbyWeek : public testing::Test {
protected:
    void SetUp() override {
        Clock::Drive();
        Platform::StartHeadless();
        Canvas::SetWindow(720, 1280);
        drive.Do("clock 2026-03-07T23:59:40Z");  // a Saturday
        Game::Start();
        Game::Begin();
        std::istringstream steps(
            kUnlockLeague +
            "press LoadingUI.pvpEnterButton\nwait LGMainUI\nanswer league played\nrun 1\nreach LGMainUI.settingButton");
        for (std::string step; std::getline(steps, step);) drive.Do(step);
        log.Take();
    }
    // What the game asks its server for, heartbeats aside.
    std::string Requests() {
        const std::string start = "SocketClient , 发送请求到服务器：MsgId=";
        std::string requests;
        for (const std::string& line : log.Take(LogLevel::Information)) {
            const auto at = line.find(start);
            if (at == line.npos) continue;
            const std::string name =
                line.substr(at + start.size(), line.find(' ', at + start.size()) - at - start.size());
            if (name != "ID_HEART_BEAT") requests += name + ' ';
        }
        return requests;
    }

    const ::Setup setup{{}, true};
    LogLines log;
    Drive drive{GamePorts(false)};
};
}  // namespace

// The server falls silent just before each change: the game sees the end by itself, and waits for its answer.
TEST_F(LobbyWeek, TheEndOfAPhaseIsAskedAboutOnce) {
    const struct {
        const char *pressed, *shown, *requests;
        int hours;  // to the next change
    } rows[] = {
        {"weekly.weeklyMatchPlayButton", "weekly.weeklyMatchEndPanel", "", 1},
        {"", "weekly.weeklyMatchOpenSoonPanel", "", 23},
        {"", "weekly.weeklyMatchRankPanel", "", 48},
        {"birdie.birdieMatchButton", "birdie.birdieMatchWaitOpenPanel", kBirdies, 1},
        {"", "birdie.birdieMatchWaitOpenPanel", kBirdies, 23},
        {"", "birdie.birdieMatchFightingPanel", kBirdies, 0},
    };
    const std::string lobby = "LGMainUI.modes.";
    for (const auto& row : rows) {
        SCOPED_TRACE(row.shown);
        if (*row.pressed) drive.Do("press " + lobby + row.pressed);
        drive.Do("answer league mute");
        drive.Do("run 1");
        log.Take();
        drive.Do("run 29");
        EXPECT_EQ(Requests(), row.requests);
        drive.Do("answer league unmute");
        drive.Do("run 30");
        drive.Do("expect " + lobby + row.shown + " shown");
        drive.Do("clock +" + std::to_string(row.hours * 3600 - 60));
    }
}
