// The league's real screens, connected to a real league server. Tests run both of them, frame by frame.
#pragma once

#include <optional>

#include "career/SmallTables.h"
#include "core/UpdateManager.h"
#include "data/conf/AutoLoadConf.h"
#include "data/conf/ConfPvpProgress.h"
#include "league/BreakableConnection.h"
#include "league/LG.h"
#include "league/clubhouse/screens/ClubhouseScreens.h"
#include "league/lobby/screens/LGLobbyScreens.h"
#include "league/screens/LeagueScreens.h"
#include "server/LeagueServer.h"
#include "services/GooglePlayGamesManager.h"
#include "services/Settings.h"
#include "ui/common/screens/ScreensFixture.h"

// Starts a server for each test and puts a breakable connection between it and the game. RunFor
// drives all three in step; nothing moves between its frames unless a test calls the server
// itself.
class LeagueScreensTest : public ScreensTest {
protected:
    void SetUp() override {
        AutoLoadConf::LoadAll();
        // Comes after LoadAll, which would otherwise load the table over this one.
        SetTable<ConfPvpDailyReward>("Id,Reward\n");  // no daily reward, whose window would cover the lobby
        ScreensTest::SetUp();
        UpdateManager::Instance();
        RegisterLeagueWidgets();
        RegisterLGLobbyScreens();
        RegisterClubhouseScreens();
        TheSettings().accountKey = "key";
        // The game gets the port of the breakable connection, not the server's own, so tests can
        // cut the line between them.
        TheAppCallbacks().StartLocalGameServer = [this] { return "127.0.0.1:" + std::to_string(connection.Port()); };
        server.emplace(LeagueServer::Options{
            .folder = folder / "League", .accountKey = "key", .receiptKey = {}, .print = [](const auto&) {}});
        server->QueueCommand("played");
        server->Work();
    }
    void TearDown() override {
        // Leaves the league while the server still exists: RunFor uses it, so it may be reset only
        // afterwards.
        LG::Login().GoToLoading();
        GooglePlayGamesManager::Instance().ApplyLoginCommand({"usual"});
        RunFor(1);
        server.reset();
        LG::Data().ClearAllCacheData();
        ScreensTest::TearDown();
    }
    void RunFor(double seconds, double frame = 0.05) {
        // A started frame is run in full: 0.12 s at 0.05 s per frame takes three frames.
        for (; seconds > 0; seconds -= frame) {
            Scene::RunFrame(frame);
            // Forwards before the server works, to bring it the game's requests, and again
            // afterwards, to bring back its replies without waiting for another frame.
            connection.AcceptAndForward(server->Port());
            server->Work();
            connection.AcceptAndForward(server->Port());
        }
    }
    static bool IsInLeague() { return LG::Login().nowScene() == LGLoginManager::GameScene::League; }
    bool LogIn(const std::string& account) {
        GooglePlayGamesManager::Instance().ApplyLoginCommand({"as", account});
        LG::Login().DoPlatformLogin(false);
        // The result is false if the league isn't reached within these 2 s.
        RunFor(2);
        return IsInLeague();
    }
    void GrantItems(const std::string& rewards) {
        server->QueueCommand("give " + rewards);
        RunFor(0.2);
    }
    std::shared_ptr<Player> PlayerOnServer() { return server->FindPlayer(LG::Data().UpdateData().role().uid()); }

    BreakableConnection connection;
    std::optional<LeagueServer> server;
};
