// The league's part of the game, connected to a real league server. Tests run both of them, frame by frame. There are
// no screens: `events` lists what the game would show and hide.
#pragma once

#include <gmock/gmock.h>

#include <set>

#include "LogCapture.h"
#include "TempFolder.h"
#include "career/SmallTables.h"
#include "core/ActionManager.h"
#include "core/AppCallbacks.h"
#include "core/IScreens.h"
#include "core/UpdateManager.h"
#include "data/conf/AutoLoadConf.h"
#include "data/conf/ConfPvpProgress.h"
#include "engine/base/Clock.h"
#include "engine/base/Device.h"
#include "engine/scene/Scene.h"
#include "league/LG.h"
#include "league/SocketHeartBeat.h"
#include "server/LeagueServer.h"
#include "services/GooglePlayGamesManager.h"
#include "services/Settings.h"

// The fixture is itself the screens object: the game's calls to ShowPanel and HidePanel arrive
// here, are recorded in `events`, and for two screens are passed back to the league managers.
// RunFrame advances the game and then lets the server work, so a test moves both by calling it,
// directly or through RunFor and Login. The constructor changes global objects that outlive a
// test, which is why the destructor has to put them back.
class LeagueGame : public testing::Test, public IScreens {
protected:
    using Scenes = LGLoginManager::GameScene;

    LeagueGame() {
        AutoLoadConf::LoadAll();
        SetTable<ConfPvpDailyReward>("Id,Reward\n");  // no daily reward, so a new player's gold doesn't change
        Clock::Simulate();
        UpdateManager::Instance();
        SetScreens(this);
        TheSettings().accountKey = "key";
        TheAppCallbacks().ShowTip = [this](const std::string& text) { events.push_back("tip " + text); };
        TheAppCallbacks().OpenNetworkMaskUI = [this](bool, float seconds, auto&&...) {
            maskEnd = Clock::Time() + seconds;
        };
        TheAppCallbacks().CloseNetworkMaskUI = [this] { maskEnd = 0; };
        // Looks at `server` on each call, so it can be set before StartServer and stays right
        // after a restart. Without a server the game still gets an address, with port 1.
        TheAppCallbacks().StartLocalGameServer = [this] {
            return "127.0.0.1:" + std::to_string(server ? server->Port() : 1);
        };
        LG::Login().EnterScene(Scenes::Loading);
        StartServer();
    }
    ~LeagueGame() override {
        // Leaving the league comes first, while the screens and handlers it may call still exist.
        // Afterwards they are taken away, because they point to this object.
        LG::Login().GoToLoading();
        LG::Login().EnterScene(Scenes::Loading);
        GooglePlayGamesManager::Instance().ApplyLoginCommand({"usual"});
        SetScreens(nullptr);
        TheAppCallbacks() = AppCallbacks();
        Device::Info() = DeviceInfo();
        Scene::Clear();
        Clock::Reset();
    }

    void StartServer() {
        // The old server is gone before the new one starts on the same folder, which keeps its
        // files between the two.
        server.reset();
        server.emplace(LeagueServer::Options{.folder = folder / "League", .accountKey = "key"});
    }
    virtual void RunFrame(double seconds = 0.02) {
        Scene::RunFrame(seconds);
        // The server works after the game, so the game sees an answer in the next frame at the
        // earliest. Without a server the game runs alone.
        if (server) server->Work();
    }
    void RunFor(double seconds, double frame = 0.1) {
        // The last frame is not shortened: 0.25 seconds in frames of 0.1 run three frames, 0.3
        // seconds.
        for (double elapsed = 0; elapsed < seconds; elapsed += frame) RunFrame(frame);
    }
    bool Login() {
        LG::Login().DoPlatformLogin(false);
        // Gives up after 100 frames, two simulated seconds. The result comes from the scene that
        // was reached, not from the way the loop ended.
        for (int i = 0; i < 100 && LG::Login().isDoingLogin(); ++i) RunFrame();
        return LG::Login().nowScene() == Scenes::League;
    }
    // Warnings and errors, except those about missing sounds: sanitizer builds have none.
    std::vector<std::string> WarningsAndErrors() {
        auto lines = log.TakeLines();
        std::erase_if(lines, [](const std::string& line) { return line.starts_with("ResManager"); });
        return lines;
    }
    // Also empties the list, so each call returns only what happened since the one before.
    std::vector<std::string> TakeEvents() { return std::exchange(events, {}); }

    // ── the screens ──
    void ShowPanel(const std::string& screen, const ScreenPropertiesPtr&) override {
        shownScreens.insert(screen);
        events.push_back("show " + screen);
        if (screen == "LoadingUI") LG::Login().EnterScene(Scenes::Loading);
    }
    void HidePanel(const std::string& screen) override {
        shownScreens.erase(screen);
        events.push_back("hide " + screen);
        if (screen == "LGFightUI") LG::Match().ClearAllCachedData();
    }
    void CloseAll() override {
        shownScreens.clear();
        events.push_back("close all");
    }
    bool IsPanelShow(const std::string& screen) override { return shownScreens.contains(screen); }

    LogCapture log;
    // Declared before the server and so destroyed after it: the folder exists as long as the
    // server does.
    TempFolder folder;
    std::optional<LeagueServer> server;
    std::set<std::string> shownScreens;
    std::vector<std::string> events;
    // The simulated time at which the mask ends by itself. Opened at 12 for 10 seconds, it covers
    // the game until just before 22; closing it early sets 0.
    double maskEnd = 0;
    bool IsMasked() const { return Clock::Time() < maskEnd; }
};
