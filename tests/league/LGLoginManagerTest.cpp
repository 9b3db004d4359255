/*
 * Runs login, reconnect and kick against a test server and checks what the player gets to see:
 * opened screens, tips and the mask that blocks input. A test queues commands such as "drop" or
 * "mute" on the server, lets game time pass and then compares the recorded events. TakeEvents also
 * empties the record, so many tests call it just to discard what the login itself has shown. Where
 * a test ends with another login, it makes sure that nothing from the failed attempt is left
 * behind.
 */
#include <proto/proto_user.pb.h>

#include "data/conf/ConfPvpEnums.h"
#include "league/LeagueGame.h"

using testing::ElementsAre;
using testing::IsEmpty;

using LoginTest = LeagueGame;

TEST_F(LoginTest, LoginOpensLobby) {
    EXPECT_TRUE(Login());
    EXPECT_THAT(TakeEvents(), ElementsAre("close all", "show LGNavigationUI"));
    EXPECT_FALSE(IsMasked());
    EXPECT_EQ(LG::Data().UpdateData().role().name(), "Golfer 1");
    EXPECT_EQ(LG::Bag().GetResourcesCount(ConfPvpResourceEnum::GOLD), 200);

    // Going back and logging in again shows that the first session leaves nothing that hinders the
    // second.
    LG::Login().GoToLoading();
    EXPECT_THAT(TakeEvents(), ElementsAre("close all", "show LoadingUI"));
    RunFor(120);
    EXPECT_THAT(TakeEvents(), IsEmpty());  // no timer is left that could show something later
    EXPECT_TRUE(Login());
    EXPECT_EQ(LG::Data().UpdateData().role().name(), "Golfer 1");
    EXPECT_THAT(WarningsAndErrors(), IsEmpty());
}

// Whenever a login fails, the player sees one tip, no mask stays on the screen, and the next attempt works.
TEST_F(LoginTest, LoginWorksAfterFailedAttempt) {
    // Each row breaks one step of the login and then undoes the damage. The refused login needs no
    // repair, because the queued command spoils only one attempt.
    const struct {
        const char* name;
        std::function<void()> breakLogin, repairLogin;
        const char* tip;
    } rows[] = {
        {"no network", [] { Device::Info().reachability = NetworkReachability::None; },
         [] { Device::Info().reachability = NetworkReachability::Local; }, "tip cs_network_reachability_not_reachable"},
        {"sign-in fails", [] { GooglePlayGamesManager::Instance().ApplyLoginCommand({"fails"}); },
         [] { GooglePlayGamesManager::Instance().ApplyLoginCommand({"usual"}); },
         "tip cs_lg_login_manager_do_platform_login_fail"},
        {"no id", [] { GooglePlayGamesManager::Instance().ApplyLoginCommand({"blank"}); },
         [] { GooglePlayGamesManager::Instance().ApplyLoginCommand({"usual"}); },
         "tip cs_lg_login_manager_do_platform_login_fail"},
        {"no server", [this] { server.reset(); }, [this] { StartServer(); }, "tip cs_lg_login_manager_on_connect_fail"},
        {"refused", [this] { server->QueueCommand("code 256 -1"); }, [] {},
         "tip cs_lg_login_manager_send_login_not_success_mask_tip"},
    };
    for (const auto& row : rows) {
        row.breakLogin();
        RunFrame();
        EXPECT_FALSE(Login()) << row.name;
        EXPECT_THAT(TakeEvents(), ElementsAre(row.tip)) << row.name;
        EXPECT_FALSE(IsMasked() || LG::Login().isDoingLogin()) << row.name;
        row.repairLogin();
        EXPECT_TRUE(Login()) << row.name;
        // The next row must start from the loading screen, without the events and log lines of
        // this one.
        LG::Login().GoToLoading();
        TakeEvents();
        log.TakeLines();
    }
}

TEST_F(LoginTest, LoginFailsAfterAMinuteWithoutReply) {
    // The login is started directly, so that the test can silence the server after the connection
    // stands but before the login is answered.
    LG::Login().DoPlatformLogin(false);
    while (!LG::Socket().IsLoginSocketConnected()) RunFrame();
    server->QueueCommand("mute");
    // The checks at 59 and 61 seconds enclose the limit of one minute.
    RunFor(59);
    EXPECT_TRUE(LG::Login().isDoingLogin());
    RunFor(2);
    EXPECT_FALSE(LG::Login().isDoingLogin());
    EXPECT_THAT(TakeEvents(), ElementsAre("tip cs_lg_login_manager_on_connect_fail"));
    server->QueueCommand("unmute");
    RunFor(1);
    EXPECT_EQ(LG::Login().nowScene(), Scenes::Loading);  // the late reply must be ignored
    EXPECT_TRUE(Login());
}

TEST_F(LoginTest, SignInDialogHasNoTimeout) {
    GooglePlayGamesManager::Instance().ApplyLoginCommand({"silent"});
    LG::Login().DoPlatformLogin(false);
    // A player may take long to choose an account, so 30 seconds of silence must not produce a
    // tip.
    RunFor(30);
    GooglePlayGamesManager::Instance().ApplyLoginCommand({"usual"});
    LG::Login().DoPlatformLogin(false);  // ignored, as the first sign-in is still running
    RunFor(1);
    EXPECT_THAT(TakeEvents(), IsEmpty());
    // Together with the 30 seconds and the 1 second above, 61 seconds have passed since the first
    // press.
    RunFor(30);
    EXPECT_TRUE(Login());  // after a minute a press starts a new sign-in
}

TEST_F(LoginTest, OpeningCareerCancelsRunningLogin) {
    LG::Login().DoPlatformLogin(false);
    RunFrame();
    RunFrame();
    LG::Login().EnterScene(Scenes::PVE);
    // This is longer than the login's limit of a minute, so a timer that survived the change of
    // scene would show its tip by now.
    RunFor(70);
    EXPECT_THAT(TakeEvents(), IsEmpty());
    EXPECT_EQ(LG::Login().nowScene(), Scenes::PVE);
    EXPECT_FALSE(IsMasked());
}

TEST_F(LoginTest, BrokenConnectionIsRestored) {
    ASSERT_TRUE(Login());
    int reconnects = 0;
    ScopedListeners listeners;
    listeners.Add(ActionManager::Login::OnReconnectSuccess, [&] { ++reconnects; });
    // Each command disturbs the connection in a different way, yet the outcome must be the same:
    // one silent reconnect.
    for (const char* command : {"drop", "half", "garbage", "restart"}) {
        TakeEvents();
        server->QueueCommand(command);
        RunFor(2, 0.02);
        EXPECT_THAT(TakeEvents(), IsEmpty()) << command;  // the open screens stay open
        EXPECT_FALSE(IsMasked()) << command;
        EXPECT_TRUE(LG::Socket().IsLoginSocketConnected()) << command;
    }
    // One success for each of the four commands; a higher number would mean that a single fault
    // was handled twice.
    EXPECT_EQ(reconnects, 4);

    server->QueueCommand("drop");
    while (!LG::Login().isDoingReconnect()) RunFrame();
    // The network disappears while the reconnect is under way. The player must then land on the
    // loading screen with a tip and not wait behind a mask.
    Device::Info().reachability = NetworkReachability::None;
    RunFor(1);
    EXPECT_THAT(TakeEvents(),
                ElementsAre("close all", "show LoadingUI", "tip cs_lg_login_manager_on_socket_reconnect_error_tip"));
    Device::Info().reachability = NetworkReachability::Local;
    EXPECT_TRUE(Login());

    TakeEvents();
    // Here the network works but nobody answers, which must end in the same way.
    server.reset();
    RunFor(2);
    EXPECT_THAT(TakeEvents(),
                ElementsAre("close all", "show LoadingUI", "tip cs_lg_login_manager_on_socket_reconnect_error_tip"));
}

TEST_F(LoginTest, ReconnectsAtMostThreeTimesInARow) {
    ASSERT_TRUE(Login());
    // Breaks the connection the given number of times in a row. After each drop it waits until the
    // client has noticed, gives it a frame to begin the reconnect, and goes on once the socket is
    // connected again or the client has given up. The next drop thus comes right after the socket
    // is back, without a pause for play. Only after the last one do two seconds pass, in which a
    // reconnect can finish.
    const auto breakConnection = [&](int times) {
        TakeEvents();
        for (; times > 0; --times) {
            server->QueueCommand("drop");
            while (LG::Socket().IsLoginSocketConnected()) RunFrame();
            RunFrame();
            while (LG::Login().isDoingReconnect() && !LG::Socket().IsLoginSocketConnected()) RunFrame();
        }
        RunFor(2, 0.02);
        EXPECT_FALSE(IsMasked() || LG::Login().isDoingReconnect());
    };
    // Three breaks are within the limit, so the client recovers unseen.
    breakConnection(3);
    EXPECT_THAT(TakeEvents(), IsEmpty());  // the open screens stay open
    EXPECT_TRUE(LG::Socket().IsLoginSocketConnected());
    // The fourth break in a row exceeds the limit and sends the player to the loading screen.
    breakConnection(4);
    EXPECT_THAT(TakeEvents(),
                ElementsAre("close all", "show LoadingUI", "tip cs_lg_login_manager_on_socket_reconnect_error_tip"));
}

TEST_F(LoginTest, KickedPlayerLeavesLeagueButNotCareer) {
    ASSERT_TRUE(Login());
    TakeEvents();
    server->QueueCommand("kick");
    server->QueueCommand("drop");  // the connection breaks right after the kick, which must not cause a reconnect
    RunFor(1);
    EXPECT_THAT(TakeEvents(),
                ElementsAre("close all", "show LoadingUI", "tip cs_lg_login_manager_kick_player_by_game_server"));
    // No delayed reconnect or timeout may show anything after the kick.
    RunFor(90);
    EXPECT_THAT(TakeEvents(), IsEmpty());

    ASSERT_TRUE(Login());
    // In the career the player doesn't need the server, so the kick closes the connection without
    // a tip or a change of screen.
    LG::Login().EnterScene(Scenes::PVE);
    TakeEvents();
    server->QueueCommand("kick");
    RunFor(1);
    EXPECT_THAT(TakeEvents(), IsEmpty());
    EXPECT_FALSE(LG::Socket().IsLoginSocketConnected());

    LG::Login().EnterScene(Scenes::Loading);
    ASSERT_TRUE(Login());
    TakeEvents();
    // The event is handled at once, so no time has to pass before the check.
    ActionManager::Login::OnPlatformLogOut.Raise();
    EXPECT_THAT(TakeEvents(),
                ElementsAre("close all", "show LoadingUI", "tip cs_lg_login_manager_kick_player_by_platform_tip"));
}

TEST_F(LoginTest, OneUnfinishedGameIsResumed) {
    proto::LoginResp reply;
    // The handler refers to the reply, so each row only has to change it before the login. Merging
    // keeps the fields that the server has already filled in.
    server->OnLogin([&](Transaction&, proto::LoginResp& sent) { sent.MergeFrom(reply); });
    // Each character adds one game to the login reply. If there are several, only one is opened:
    // with "321" the birdie game 103 wins over the weekly game 102 and the duel 101, and with
    // "54321" the green match wins over all of them. A number of 0 means that none of the four
    // games counted below may be stored.
    const struct {
        const char* games;
        const char* screen;
        int vsId;  // above those of other tests, whose results may have been seen
    } rows[] = {
        {"", "", 0},
        {"1", "LGFightUI", 101},
        {"21", "LGFightUI", 102},
        {"321", "LGFightUI", 103},
        {"4321", "LGFightUI", 104},
        {"54321", "LGGreenChallengeUI", 0},
        {"m", "LGFindMatchUI", 0},
        {"6", "", 0},  // the player has already seen the result of this game
    };
    // Must come before the logins, so that the last row's game counts as seen.
    LG::Match().MarkResultSeen(106);
    for (const auto& row : rows) {
        const std::string games = row.games;
        const auto hasGame = [&](char game) { return games.find(game) != games.npos; };
        reply.Clear();
        if (hasGame('1')) reply.mutable_match1v1()->set_vsid(101);
        if (hasGame('6')) reply.mutable_match1v1()->set_vsid(106);
        if (hasGame('2')) reply.mutable_matchweeklygame()->set_vsid(102);
        if (hasGame('3')) reply.mutable_matchbirdie()->set_vsid(103);
        if (hasGame('4')) reply.mutable_conquestcoursegame()->set_vsid(104);
        if (hasGame('5')) reply.mutable_matchgreen()->set_vsid(105);
        if (hasGame('m')) reply.set_match1v1level(1);
        for (const bool isReconnect : {false, true}) {  // first a login, then a reconnect that finds the screens open
            if (isReconnect) {
                server->QueueCommand("drop");
                RunFor(1);
            } else {
                ASSERT_TRUE(Login());
            }
            // The navigation screen is open in each case; a game adds exactly one screen to it.
            std::set<std::string> expected{"LGNavigationUI"};
            if (*row.screen) expected.insert(row.screen);
            EXPECT_EQ(shownScreens, expected) << games << isReconnect;
            const auto& match = LG::Match();
            // Adds up the four flags, so a second stored game would make the sum 2 and fail the
            // comparison below.
            const int stored =
                bool(match.match1V1GameInfoData) + match.IsWeekly() + match.IsBirdie() + match.IsConquestCourse();
            EXPECT_EQ(stored, row.vsId > 0) << games << isReconnect;
            if (row.vsId) {
                EXPECT_EQ(match.VsId(), row.vsId);
            }
            // The green match is stored apart from the others and is kept even when it isn't
            // counted above.
            EXPECT_EQ(bool(match.matchGreenGameInfoData), hasGame('5'));
        }
        LG::Login().GoToLoading();
        log.TakeLines();
    }
}

TEST_F(LoginTest, SilentServerCausesReconnect) {
    ASSERT_TRUE(Login());
    TakeEvents();
    server->QueueCommand("mute");
    // Almost a minute of silence is tolerated, and once the server answers again, the count must
    // start anew: 40 more seconds pass without a reconnect.
    RunFor(58);
    EXPECT_FALSE(LG::Login().isDoingReconnect());
    server->QueueCommand("unmute");
    RunFor(40);
    EXPECT_THAT(TakeEvents(), IsEmpty());

    server->QueueCommand("mute");
    const double start = Clock::UnscaledTime();
    RunFor(40);
    // If this restarted the count 40 seconds after the mute, the reconnect would miss the upper
    // bound of 60.5 seconds checked below.
    SocketHeartBeat::Instance().StartHeartBeat();  // starting it again must not delay the reconnect
    while (!LG::Login().isDoingReconnect()) RunFrame(0.1);
    EXPECT_GE(Clock::UnscaledTime() - start, 45);
    EXPECT_LE(Clock::UnscaledTime() - start, 60.5);
    RunFor(1);
    EXPECT_TRUE(LG::Socket().IsLoginSocketConnected());
    EXPECT_THAT(TakeEvents(), IsEmpty());
}

TEST_F(LoginTest, ConnectionIsCheckedWhenPlayerReturnsToGame) {
    ASSERT_TRUE(Login());
    TakeEvents();
    // Simulates the player leaving the app and coming back at once, which makes the game check its
    // connection.
    const auto pauseAndResume = [] {
        ActionManager::Common::ApplicationPause.Raise(true);
        ActionManager::Common::ApplicationPause.Raise(false);
    };
    pauseAndResume();
    RunFor(10);
    EXPECT_FALSE(IsMasked() || LG::Login().isDoingReconnect());
    server->QueueCommand("mute");
    pauseAndResume();
    // The check still waits for a reply after 4 seconds and has replaced the connection after 6.
    RunFor(4);
    EXPECT_FALSE(LG::Login().isDoingReconnect());
    RunFor(2);
    EXPECT_TRUE(LG::Socket().IsLoginSocketConnected());  // the game has opened a new connection
    // Because of the new network, the game tests the connection, and the server replies.
    Device::Info().reachability = NetworkReachability::Mobile;
    RunFor(10);
    EXPECT_FALSE(IsMasked() || LG::Login().isDoingReconnect());
    EXPECT_THAT(TakeEvents(), IsEmpty());

    int reconnects = 0;
    ScopedListeners listeners;
    listeners.Add(ActionManager::Login::OnReconnectSuccess, [&] { ++reconnects; });
    server->QueueCommand("mute");
    pauseAndResume();
    RunFor(1);
    // The connection breaks while the check is still waiting. When its time runs out, a new
    // connection is already in use, and closing that would raise the count to 2.
    server->QueueCommand("drop");
    RunFor(10);
    EXPECT_EQ(reconnects, 1) << "a check of the old connection must not end the new one";

    server->QueueCommand("mute");
    pauseAndResume();
    RunFor(1);
    // The same overlap with a kick: the check began in the old session, and its time runs out
    // during the new one.
    LG::Login().KickPlayerByGameServer();
    server->QueueCommand("unmute");
    ASSERT_TRUE(Login());
    RunFor(10);
    EXPECT_EQ(reconnects, 1) << "nor must it after the next login";
}
