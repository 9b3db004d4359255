#include "league/LeagueGame.h"

using testing::ElementsAre;
using testing::IsEmpty;

using LoginTest = LeagueGame;

TEST_F(LoginTest, OnePressLeadsToTheLobby) {
    EXPECT_TRUE(Login());
    EXPECT_THAT(Events(), ElementsAre("close all", "show LGNavigationUI"));
    EXPECT_FALSE(IsMasked());
    EXPECT_EQ(LG::Data().UpdateData().role().name(), "Golfer 1");
    EXPECT_EQ(LG::Bag().GetResourcesCount(ConfPvpResourceEnum::GOLD), 200);

    LG::Login().GoToLoading();
    EXPECT_THAT(Events(), ElementsAre("close all", "show LoadingUI"));
    Pass(120);
    EXPECT_THAT(Events(), IsEmpty());  // no timer is left that could show something later
    EXPECT_TRUE(Login());
    EXPECT_EQ(LG::Data().UpdateData().role().name(), "Golfer 1");
    EXPECT_THAT(WarningsAndErrors(), IsEmpty());
}

// Whenever a login fails, the player sees one tip, no mask stays on the screen, and the next attempt works.
TEST_F(LoginTest, AFailedLoginLeavesNothingBehind) {
    const struct {
        const char* what;
        std::function<void()> spoil, mend;
        const char* tip;
    } rows[] = {
        {"no network", [] { Device::Info().reachability = NetworkReachability::None; },
         [] { Device::Info().reachability = NetworkReachability::Local; }, "tip cs_network_reachability_not_reachable"},
        {"sign-in fails", [] { GooglePlayGamesManager::Instance().Set({"fails"}); },
         [] { GooglePlayGamesManager::Instance().Set({"usual"}); }, "tip cs_lg_login_manager_do_platform_login_fail"},
        {"no id", [] { GooglePlayGamesManager::Instance().Set({"blank"}); },
         [] { GooglePlayGamesManager::Instance().Set({"usual"}); }, "tip cs_lg_login_manager_do_platform_login_fail"},
        {"no server", [this] { server.reset(); }, [this] { StartServer(); }, "tip cs_lg_login_manager_on_connect_fail"},
        {"refused", [this] { server->QueueCommand("code 256 -1"); }, [] {},
         "tip cs_lg_login_manager_send_login_not_success_mask_tip"},
    };
    for (const auto& row : rows) {
        row.spoil();
        Frame();
        EXPECT_FALSE(Login()) << row.what;
        EXPECT_THAT(Events(), ElementsAre(row.tip)) << row.what;
        EXPECT_FALSE(IsMasked() || LG::Login().isDoingLogin()) << row.what;
        row.mend();
        EXPECT_TRUE(Login()) << row.what;
        LG::Login().GoToLoading();
        Events();
        log.Take();
    }
}

TEST_F(LoginTest, LoginFailsAfterAMinuteWithoutReply) {
    LG::Login().DoPlatformLogin(false);
    while (!LG::Socket().IsLoginSocketConnected()) Frame();
    server->QueueCommand("mute");
    Pass(59);
    EXPECT_TRUE(LG::Login().isDoingLogin());
    Pass(2);
    EXPECT_FALSE(LG::Login().isDoingLogin());
    EXPECT_THAT(Events(), ElementsAre("tip cs_lg_login_manager_on_connect_fail"));
    server->QueueCommand("unmute");
    Pass(1);
    EXPECT_EQ(LG::Login().nowScene(), Scenes::Loading);  // the late reply must be ignored
    EXPECT_TRUE(Login());
}

TEST_F(LoginTest, SignInDialogHasNoTimeout) {
    GooglePlayGamesManager::Instance().Set({"silent"});
    LG::Login().DoPlatformLogin(false);
    Pass(30);
    GooglePlayGamesManager::Instance().Set({"usual"});
    LG::Login().DoPlatformLogin(false);  // ignored, as the first sign-in is still running
    Pass(1);
    EXPECT_THAT(Events(), IsEmpty());
    Pass(30);
    EXPECT_TRUE(Login());  // after a minute a press starts a new sign-in
}

TEST_F(LoginTest, OpeningCareerCancelsRunningLogin) {
    LG::Login().DoPlatformLogin(false);
    Frame();
    Frame();
    LG::Login().EnterScene(Scenes::PVE);
    Pass(70);
    EXPECT_THAT(Events(), IsEmpty());
    EXPECT_EQ(LG::Login().nowScene(), Scenes::PVE);
    EXPECT_FALSE(IsMasked());
}

TEST_F(LoginTest, BrokenConnectionIsRestored) {
    ASSERT_TRUE(Login());
    int reconnects = 0;
    Listening listening;
    listening.Add(ActionManager::Login::OnReconnectSuccess, [&] { ++reconnects; });
    for (const char* fault : {"drop", "half", "garbage", "restart"}) {
        Events();
        server->QueueCommand(fault);
        Pass(2, 0.02);
        EXPECT_THAT(Events(), IsEmpty()) << fault;  // the open screens stay open
        EXPECT_FALSE(IsMasked()) << fault;
        EXPECT_TRUE(LG::Socket().IsLoginSocketConnected()) << fault;
    }
    EXPECT_EQ(reconnects, 4);

    server->QueueCommand("drop");
    while (!LG::Login().isDoingReconnect()) Frame();
    Device::Info().reachability = NetworkReachability::None;
    Pass(1);
    EXPECT_THAT(Events(),
                ElementsAre("close all", "show LoadingUI", "tip cs_lg_login_manager_on_socket_reconnect_error_tip"));
    Device::Info().reachability = NetworkReachability::Local;
    EXPECT_TRUE(Login());

    Events();
    server.reset();
    Pass(2);
    EXPECT_THAT(Events(),
                ElementsAre("close all", "show LoadingUI", "tip cs_lg_login_manager_on_socket_reconnect_error_tip"));
}

TEST_F(LoginTest, ReconnectsAtMostThreeTimesInARow) {
    ASSERT_TRUE(Login());
    const auto breakLine = [&](int times) {
        Events();
        for (; times > 0; --times) {
            server->QueueCommand("drop");
            while (LG::Socket().IsLoginSocketConnected()) Frame();
            Frame();
            while (LG::Login().isDoingReconnect() && !LG::Socket().IsLoginSocketConnected()) Frame();
        }
        Pass(2, 0.02);
        EXPECT_FALSE(IsMasked() || LG::Login().isDoingReconnect());
    };
    breakLine(3);
    EXPECT_THAT(Events(), IsEmpty());  // the open screens stay open
    EXPECT_TRUE(LG::Socket().IsLoginSocketConnected());
    breakLine(4);
    EXPECT_THAT(Events(),
                ElementsAre("close all", "show LoadingUI", "tip cs_lg_login_manager_on_socket_reconnect_error_tip"));
}

TEST_F(LoginTest, KickedPlayerLeavesLeagueButNotCareer) {
    ASSERT_TRUE(Login());
    Events();
    server->QueueCommand("kick");
    server->QueueCommand("drop");  // the connection breaks right after the kick, which must not cause a reconnect
    Pass(1);
    EXPECT_THAT(Events(),
                ElementsAre("close all", "show LoadingUI", "tip cs_lg_login_manager_kick_player_by_game_server"));
    Pass(90);
    EXPECT_THAT(Events(), IsEmpty());

    ASSERT_TRUE(Login());
    LG::Login().EnterScene(Scenes::PVE);
    Events();
    server->QueueCommand("kick");
    Pass(1);
    EXPECT_THAT(Events(), IsEmpty());
    EXPECT_FALSE(LG::Socket().IsLoginSocketConnected());

    LG::Login().EnterScene(Scenes::Loading);
    ASSERT_TRUE(Login());
    Events();
    ActionManager::Login::OnPlatformLogOut.Raise();
    EXPECT_THAT(Events(),
                ElementsAre("close all", "show LoadingUI", "tip cs_lg_login_manager_kick_player_by_platform_tip"));
}

TEST_F(LoginTest, OneUnfinishedGameIsResumed) {
    proto::LoginResp reply;
    server->OnLogin([&](Transaction&, proto::LoginResp& sent) { sent.MergeFrom(reply); });
    const struct {
        const char* games;
        const char* screen;
        int vsId;
    } rows[] = {
        {"", "", 0},
        {"1", "LGFightUI", 1},
        {"21", "LGFightUI", 2},
        {"321", "LGFightUI", 3},
        {"4321", "LGFightUI", 4},
        {"54321", "LGGreenChallengeUI", 0},
        {"m", "LGFindMatchUI", 0},
        {"6", "", 0},  // the player has already seen the result of this game
    };
    LG::Match().MarkResultSeen(6);
    for (const auto& row : rows) {
        const std::string games = row.games;
        const auto has = [&](char game) { return games.find(game) != games.npos; };
        reply.Clear();
        if (has('1')) reply.mutable_match1v1()->set_vsid(1);
        if (has('6')) reply.mutable_match1v1()->set_vsid(6);
        if (has('2')) reply.mutable_matchweeklygame()->set_vsid(2);
        if (has('3')) reply.mutable_matchbirdie()->set_vsid(3);
        if (has('4')) reply.mutable_conquestcoursegame()->set_vsid(4);
        if (has('5')) reply.mutable_matchgreen()->set_vsid(5);
        if (has('m')) reply.set_match1v1level(1);
        for (const bool again : {false, true}) {  // first a login, then a reconnect that finds the screens open
            if (again) {
                server->QueueCommand("drop");
                Pass(1);
            } else {
                ASSERT_TRUE(Login());
            }
            std::set<std::string> expected{"LGNavigationUI"};
            if (*row.screen) expected.insert(row.screen);
            EXPECT_EQ(shown, expected) << games << again;
            const auto& match = LG::Match();
            const int stored =
                bool(match.match1V1GameInfoData) + match.IsWeekly() + match.IsBirdie() + match.IsConquestCourse();
            EXPECT_EQ(stored, row.vsId > 0) << games << again;
            if (row.vsId) {
                EXPECT_EQ(match.VsId(), row.vsId);
            }
            EXPECT_EQ(bool(match.matchGreenGameInfoData), has('5'));
        }
        LG::Login().GoToLoading();
        log.Take();
    }
}

TEST_F(LoginTest, ASilentServerIsFoundOut) {
    ASSERT_TRUE(Login());
    Events();
    server->QueueCommand("mute");
    Pass(58);
    EXPECT_FALSE(LG::Login().isDoingReconnect());
    server->QueueCommand("unmute");
    Pass(40);
    EXPECT_THAT(Events(), IsEmpty());

    server->QueueCommand("mute");
    const double start = Clock::UnscaledTime();
    while (!LG::Login().isDoingReconnect()) Frame(0.1);
    EXPECT_GE(Clock::UnscaledTime() - start, 45);
    EXPECT_LE(Clock::UnscaledTime() - start, 60.5);
    Pass(1);
    EXPECT_TRUE(LG::Socket().IsLoginSocketConnected());
    EXPECT_THAT(Events(), IsEmpty());
}

TEST_F(LoginTest, ConnectionIsCheckedWhenPlayerReturnsToGame) {
    ASSERT_TRUE(Login());
    Events();
    const auto comeBack = [] {
        ActionManager::Common::ApplicationPause.Raise(true);
        ActionManager::Common::ApplicationPause.Raise(false);
    };
    comeBack();
    Pass(10);
    EXPECT_FALSE(IsMasked() || LG::Login().isDoingReconnect());
    server->QueueCommand("mute");
    comeBack();
    Pass(4);
    EXPECT_FALSE(LG::Login().isDoingReconnect());
    Pass(2);
    EXPECT_TRUE(LG::Socket().IsLoginSocketConnected());  // the game has opened a new connection
    // Because of the new network, the game tests the connection, and the server replies.
    Device::Info().reachability = NetworkReachability::Mobile;
    Pass(10);
    EXPECT_FALSE(IsMasked() || LG::Login().isDoingReconnect());
    EXPECT_THAT(Events(), IsEmpty());

    int reconnects = 0;
    Listening listening;
    listening.Add(ActionManager::Login::OnReconnectSuccess, [&] { ++reconnects; });
    server->QueueCommand("mute");
    comeBack();
    Pass(1);
    server->QueueCommand("drop");
    Pass(10);
    EXPECT_EQ(reconnects, 1) << "a check of the old connection must not end the new one";
}
