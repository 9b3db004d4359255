// The green challenge on its real template, with a simulated finger and the fake server of its previews.
#include <proto/proto_match_green.pb.h>

#include "core/UpdateManager.h"
#include "data/conf/AutoLoadConf.h"
#include "data/conf/ConfPvpEnums.h"
#include "data/conf/ConfigManger.h"
#include "engine/canvas/Touch.h"
#include "league/LG.h"
#include "league/green/GreenScore.h"
#include "league/green/screens/GreenScreens.h"
#include "league/green/screens/LGGreenChallengeEndUI.h"
#include "league/green/screens/LGGreenChallengeUI.h"
#include "league/green/screens/MapToWorld.h"
#include "league/screens/LeagueScreens.h"
#include "ui/common/ScreenPreviews.h"
#include "ui/common/screens/ScreensFixture.h"

namespace {
// A connection that can fail, and whose replies can be held back.
class UnreliableConnection final : public GreenConnection {
public:
    // Wraps the preview's fake server, to which requests are passed on as long as no failure is
    // set.
    explicit UnreliableConnection(std::shared_ptr<GreenConnection> server) : server_(std::move(server)) {}
    bool IsConnected() const override { return connected; }
    // This is answered at once, even while other replies are held back, so `game` must be filled
    // in before a round is started.
    void RequestGameStart(ReplyCallback<proto::MatchGreenStartReq> reply) override {
        const auto response = std::make_shared<proto::MatchGreenStartResp>();
        *response->mutable_info() = game;
        reply(proto::SUCCESS, response);
    }
    void RequestGameInfo(ReplyCallback<proto::MatchGreenGameInfoReq> reply) override {
        ++gameRequests;
        // `code` is read when the request is carried out, not when it is made. A request that was
        // held back can thus still be refused.
        HandleRequest([this, reply] { code ? reply(code, nullptr) : server_->RequestGameInfo(reply); });
    }
    void SendStrike(const proto::MatchGreenStrikeReq& request,
                    ReplyCallback<proto::MatchGreenStrikeReq> reply) override {
        ++strikes;
        // The request is captured by value, because it may be carried out long after the caller's
        // object is gone. As long as it is held back, the server behind knows nothing of the
        // stroke.
        HandleRequest([this, request, reply] { code ? reply(code, nullptr) : server_->SendStrike(request, reply); });
    }
    // Replies to the last request.
    void ReplyToLastRequest(proto::RetCode replyCode = proto::SUCCESS) {
        // Later requests are answered at once again, and with the same code: after a failure, a
        // test has to reset `code` itself.
        repliesImmediately = true;
        code = replyCode;
        // The request is taken out before it runs, since its reply may lead to a new one that is
        // held in the same place. Without a held request, the empty function would throw.
        std::exchange(pendingRequest_, nullptr)();
    }
    bool connected = true, repliesImmediately = true;
    proto::RetCode code = proto::SUCCESS;
    int gameRequests = 0, strikes = 0;
    proto::MatchGreenGameInfoData game;  // the game that a start request returns

private:
    // There is room for one held request. A newer one replaces it, and the older is then never
    // answered, as if its reply had been lost.
    void HandleRequest(const std::function<void()>& request) {
        repliesImmediately ? request() : void(pendingRequest_ = request);
    }

    std::shared_ptr<GreenConnection> server_;
    std::function<void()> pendingRequest_;
};

class GreenScreen : public ScreensTest {
protected:
    void SetUp() override {
        AutoLoadConf::LoadAll();
        ScreensTest::SetUp();
        UpdateManager::Instance();  // creates the object whose events time-outs need
        RegisterLeagueWidgets();
        RegisterGreenChallengeScreens();
        OpenRound();
        // Gives the screen time to open, so that the tests begin with a ball that can be aimed.
        Run(1);
    }
    void TearDown() override {
        ui().HidePanel<LGGreenChallengeUI>();
        LG::Match().ClearGreenMatchData();
        LG::Match().greenConnection = std::make_shared<GreenConnection>();
        LG::Data().ClearAllCacheData();
        ScreensTest::TearDown();
    }

    // Opens a round. The ball is on the tee or, when `isNear`, near the hole after one stroke.
    void OpenRound(bool isNear = false) {
        ui().HidePanel<LGGreenChallengeUI>();
        ScreenPreviews::MakeProperties("LGGreenChallengeUI");
        // Each round gets a new wrapper with replies switched on and counters at 0. Anything a
        // test changes on the connection must therefore be changed after this call.
        connection = std::make_shared<UnreliableConnection>(LG::Match().greenConnection);
        LG::Match().greenConnection = connection;
        if (isNear) {
            // This session is used for nothing but the hole's position and the map's scale.
            const GreenChallengeSession session(*LG::Match().GetMapInfo("g5"),
                                                &ConfTable<ConfPvpGreenCourseMap>().GetList().front());
            auto& strike = *LG::Match().matchGreenGameInfoData->mutable_report1()->add_strikes();
            // Reports give positions in thousandths of a pixel. At 10 pixels per metre, a hole at
            // y = 20 would put the ball, one metre before it, at 190'000.
            const double scale = session.Map().pixelPerMeter * 1000;
            strike.set_x(static_cast<int>(session.Hole().x * scale));
            strike.set_y(static_cast<int>((session.Hole().y - 1) * scale));
        }
        // The panel is opened last, so that it finds the stroke in the report and the wrapped
        // connection.
        ui().ShowPanel<LGGreenChallengeUI>();
    }
    static LGGreenChallengeUI& Screen() { return *FindScreen<LGGreenChallengeUI>(); }
    static GreenChallengeController& Challenge() { return *Screen().challenge; }
    static GreenChallengeView& View() { return *Challenge().sceneImage; }
    // The position in the window that is this many units from the ball.
    static Vec2 ToWindow(Vec2 offset) {
        return Canvas::Camera().WorldToWindow(View().Rect()->ToWorld()(View().BallLocalPosition() + offset));
    }
    // Presses on the ball and drags in two steps. The finger stays down, so the caller has to
    // release it, or cancel, before the next gesture. A negative y pulls the ball back, away from
    // the hole.
    static void Pull(Vec2 offset) {
        Touches::Press(0, ToWindow({}));
        Touches::Move(0, ToWindow(offset * 0.5f));
        Touches::Move(0, ToWindow(offset));
    }
    // Sends the server's message about the end for the game that is loaded now, so one must exist.
    // A rank of 0 stands for a round that ended without a result.
    static void EndRound(int rank) {
        const auto end = std::make_shared<proto::NotifyMatchGreenEnd>();
        end->set_vsid(LG::Match().matchGreenGameInfoData->vsid());
        end->set_rank(rank);
        end->set_duration(20);
        LG::Match().OnNotifyMatchGreenEnd(end);
    }
    std::shared_ptr<UnreliableConnection> connection;
};
}  // namespace

TEST(TiltedGreen, FallsTowardsDownhill) {
    // The slope is applied to a step in the downhill direction itself. Its height must drop for
    // either direction, so a wrong sign or swapped axes would show.
    for (const Vec2 downhill : {Vec2{0, 1}, Vec2{-1, 0}}) EXPECT_LT(SlopeRotation(0.05, downhill, 10)(downhill).y, 0);
}

TEST_F(GreenScreen, NextPuttStartsWhereBallStopped) {
    EXPECT_EQ(Challenge().Phase(), "Aiming");
    const Vec2 tee = Challenge().Session()->Position();
    Pull({0, -190});
    Run(0.1f);
    const GreenChallengePullVisual& pull = View().PullVisual();
    // The ghost ball lies in the scene, so it is projected to the screen and brought into the
    // units of the pull before the two are compared.
    const Vec3 ghost = View().SceneCamera().Project(pull.GhostBall());
    EXPECT_NEAR(View().ToLocalPosition({ghost.x, ghost.y}).y, View().BallLocalPosition().y - 190, 2)
        << "the ghost ball follows the finger";
    EXPECT_GT(pull.LitCells(), 4);
    EXPECT_GT(View().VisiblePreviewLength(), 1);
    Touches::Release(0, ToWindow({0, -190}));
    // The phase has already changed without a frame in between, because the fake server answers
    // within the call.
    EXPECT_EQ(Challenge().Phase(), "Rolling");
    Run(12);
    EXPECT_EQ(connection->strikes, 1);
    EXPECT_EQ(Challenge().Session()->Strokes(), 1);
    EXPECT_FALSE(Challenge().Session()->Position() == tee);
    // The view's ball must rest exactly where the session has it, or the next pull would start
    // from the wrong place.
    EXPECT_EQ(View().Ball().Position(), Challenge().Session()->Position());
}

TEST_F(GreenScreen, InvalidPullSendsNoStroke) {
    // Each row is a whole gesture that leaves no finger down, as the next one starts on the same
    // screen. The second finger makes a pull that would be long enough, so the test also shows
    // that it cannot strike for the first.
    const std::pair<const char*, std::function<void()>> rows[] = {
        {"too short", [] { Pull({0, -25}), Touches::Release(0, ToWindow({0, -25})); }},
        {"towards the hole", [] { Pull({0, 80}), Touches::Release(0, ToWindow({0, 80})); }},
        {"beside the ball",
         [] {
             Touches::Press(0, ToWindow({90, 0}));
             Touches::Move(0, ToWindow({90, -190}));
             Touches::Release(0, ToWindow({90, -190}));
         }},
        {"a second finger",
         [] {
             Pull({0, -25});
             Touches::Press(1, ToWindow({}));
             Touches::Release(1, ToWindow({0, -190}));
             Touches::Release(0, ToWindow({0, -25}));
         }},
        {"the window lost it", [] { Pull({0, -190}), Touches::Cancel(); }}};
    for (const auto& [name, moveFinger] : rows) {
        moveFinger();
        Run(0.1f);
        // The counter is not reset between rows, so it must still be 0 after the last.
        EXPECT_EQ(connection->strikes, 0) << name;
        EXPECT_EQ(Challenge().Phase(), "Aiming") << name;
        EXPECT_FALSE(View().PullVisual().Visible()) << name;
    }
    // After all the refused gestures, a proper pull must still work. On the screen, 60 to the left
    // for 190 back is about 17 degrees, in the opposite direction.
    Pull({-60, -190});
    EXPECT_GT(Challenge().dragInput->AimAngle(), 3) << "back and to the left aims right";
    Touches::Release(0, {ToWindow({-60, 0}).x, -5});  // a full pull ends near the window's edge, or beyond it
    EXPECT_EQ(connection->strikes, 1);
}

TEST_F(GreenScreen, ResultWaitsForBallRollingIntoHole) {
    // With rank 3 the server's message arrives while the ball still rolls, and the result has to
    // wait for it. Without a rank there is no success to wait for, and the round finishes at once.
    for (const int rank : {3, 0}) {
        Pull({0, -190});
        Touches::Release(0, ToWindow({0, -190}));
        Run(0.2f);
        // The text is copied before the end arrives, since the round's duration in that message
        // will later set the clock.
        const std::string clock = Screen().fightTimerText->text;
        EndRound(rank);
        EXPECT_EQ(Challenge().Phase(), rank ? "Rolling" : "Finished");
        Run(0.02f);
        if (rank) EXPECT_EQ(Screen().fightTimerText->text.Get(), clock) << "a jump would give away that the ball drops";
        Run(12);
        ASSERT_TRUE(ui().IsWindowOpen<LGGreenChallengeEndUI>());
        // EndRound reports a duration of 20 seconds, so the clock must show the course's time less
        // 20, however long the roll took on the screen.
        const int secondsLeft = Challenge().CourseMap()->Time - 20;
        EXPECT_EQ(Screen().fightTimerText->text.Get(), GreenScore::FormatTime(secondsLeft)) << "the clock has stopped";
        FindScreen<LGGreenChallengeEndUI>()->confirmButton->onClick.Raise();
        Run(1);
        EXPECT_FALSE(ui().IsPanelShow<LGGreenChallengeUI>());
        OpenRound();
        Run(1);
    }
}

TEST_F(GreenScreen, RestartNeedsFinishedRoundAndTicket) {
    // The game to be started is a copy of the present one with another vsid, which is how the test
    // can tell at the end that it was loaded.
    connection->game = *LG::Match().matchGreenGameInfoData;
    connection->game.set_vsid(2);
    // Restart is tried three times: during a round, after it without a ticket, and with one. The
    // first two must leave the phase as it was.
    Challenge().Restart();
    EXPECT_EQ(Challenge().Phase(), "Aiming");
    EndRound(3);
    Challenge().Restart();
    EXPECT_EQ(Challenge().Phase(), "Finished");
    proto::UpdateListData lists;
    auto& ticket = *lists.add_goods();
    ticket.set_id(2);
    ticket.set_gid(static_cast<int>(ConfPvpGoodsEnum::MATCH_GREEN_TICKETS));
    ticket.set_count(1);
    LG::Data().DoRefreshUpdateListData(lists);
    Challenge().Restart();
    EXPECT_EQ(Challenge().Phase(), "Aiming");
    EXPECT_EQ(LG::Match().matchGreenGameInfoData->vsid(), 2);
    EXPECT_TRUE(Challenge().resultRestartButton->interactable);
}

TEST_F(GreenScreen, ReloadsGameAfterConnectionLoss) {
    connection->connected = false;
    Run(1);
    EXPECT_FALSE(Challenge().CanAim());
    connection->connected = true;
    connection->repliesImmediately = false;  // the first request after the reconnect gets no reply, either
    Run(1);
    EXPECT_EQ(Challenge().Phase(), "Synchronizing");
    // The request that is held back times out in this while. The screen has to ask again by
    // itself, which the count of at least two requests confirms.
    Run(10);
    connection->repliesImmediately = true;
    Run(6);
    EXPECT_EQ(Challenge().Phase(), "Aiming");
    EXPECT_GE(connection->gameRequests, 2);

    connection->repliesImmediately = false;
    Pull({0, -190});
    Touches::Release(0, ToWindow({0, -190}));
    EXPECT_EQ(Challenge().Phase(), "WaitingForStrike");
    // The stroke was counted by the connection but never passed on. After the time-out the game is
    // loaded again, and its report, without strokes, puts the ball back on the tee.
    Run(10);
    connection->repliesImmediately = true;
    Run(6);
    EXPECT_EQ(Challenge().Phase(), "Aiming") << "the stroke never arrived";
    EXPECT_EQ(Challenge().Session()->Strokes(), 0);
}

// Checks which events lead from one state of the screen to another.
TEST_F(GreenScreen, PullsRepliesAndTimeoutsChangeThePhase) {
    const auto nothing = [] {};
    // The lambdas read the fixture's `connection` when they are called, so they reach the one that
    // OpenRound has made for the row.
    const auto reply = [&] { connection->ReplyToLastRequest(); };
    const auto pull = [] { Pull({0, -190}), Touches::Release(0, ToWindow({0, -190})); };
    // The clock jumps without a frame being run, so the phase changes no earlier than in the next
    // frame.
    const auto runOutOfTime = [] { Clock::Advance(100); };
    const auto endWithRank = [] { EndRound(3); };
    const auto endWithoutRank = [] { EndRound(0); };
    // Replies are held back first. Otherwise the game would be loaded at once and the screen would
    // leave Synchronizing before it could be seen.
    const auto loseFocusBriefly = [&] {
        connection->repliesImmediately = false;
        Application::SetFocus(false);
        Application::SetFocus(true);
    };
    // A row names the state to start from, whether the ball lies near the hole, the event and the
    // next state. Near the hole no pull is needed, as the screen strikes by itself after two
    // seconds. An event that does nothing stands for waiting.
    const struct {
        const char* from;
        bool isNear;
        const char* name;
        std::function<void()> event;
        const char* to;
    } rows[] = {
        {"Aiming", false, "a pull", [&] { connection->repliesImmediately = false, pull(); }, "WaitingForStrike"},
        {"Aiming", true, "two seconds near the hole", [&] { connection->repliesImmediately = false; },
         "WaitingForStrike"},
        {"Aiming", false, "time is over", runOutOfTime, "WaitingForEnd"},
        {"Aiming", false, "the end", endWithoutRank, "Finished"},
        {"Aiming", false, "the window lost the focus for a moment", loseFocusBriefly, "Synchronizing"},
        {"Aiming", false, "the way out", [] { Challenge().Exit(); }, "Closing"},
        {"WaitingForStrike", false, "the answer", reply, "Rolling"},
        {"WaitingForStrike", true, "the answer", reply, "Striking"},
        {"WaitingForStrike", false, "a refusal", [&] { connection->ReplyToLastRequest(proto::FAIL); }, "Synchronizing"},
        {"WaitingForStrike", false, "a refusal after the end",
         [&] { endWithRank(), connection->ReplyToLastRequest(proto::FAIL); }, "Finished"},
        {"Striking", true, "the swing", nothing, "Rolling"},
        {"Rolling", false, "rest", nothing, "CameraMoving"},
        {"Rolling", true, "the cup", nothing, "Celebrating"},
        {"Rolling", false, "rest, and time is over", runOutOfTime, "WaitingForEnd"},
        {"Rolling", false, "rest after the end", endWithRank, "Finished"},
        {"Rolling", false, "the end of the time", endWithoutRank, "Finished"},
        {"Rolling", false, "the window lost the focus for a moment", loseFocusBriefly, "Synchronizing"},
        {"Celebrating", true, "a moment", nothing, "Finished"},
        {"Celebrating", true, "a moment without the end", [] { LG::Match().notifyMatchGreenEnd = nullptr; },
         "WaitingForEnd"},
        {"CameraMoving", false, "the next place", nothing, "Aiming"},
        {"CameraMoving", false, "time is over", runOutOfTime, "WaitingForEnd"},
        {"WaitingForEnd", false, "two seconds", [&] { connection->repliesImmediately = false; }, "Synchronizing"},
        {"WaitingForEnd", false, "the end", endWithoutRank, "Finished"},
        {"Synchronizing", false, "the game", reply, "Aiming"},
        {"Synchronizing", false, "the game without time", [&] { runOutOfTime(), reply(); }, "WaitingForEnd"},
        {"Synchronizing", false, "the end", endWithRank, "Finished"},
        {"Synchronizing", false, "no game", [&] { connection->ReplyToLastRequest(proto::FAIL); }, "Closing"},
        {"Synchronizing", false, "a fault, and the next answer",
         [&] {
             connection->ReplyToLastRequest(proto::SERVER_FAIL);
             EXPECT_EQ(Challenge().Phase(), "Synchronizing");
             // The failure would otherwise also be the answer to the request that follows.
             connection->code = proto::SUCCESS;
         },
         "Aiming"},
        {"Synchronizing", false, "another game",
         [&] {
             // The login data replaces the game while the reply about the old one is still
             // outstanding. The screen must turn to the new game and not wait for that reply.
             const auto other = std::make_shared<proto::MatchGreenGameInfoData>(*LG::Match().matchGreenGameInfoData);
             other->set_vsid(2);
             LG::Match().SetGreenLoginData(other);
             connection->repliesImmediately = true;
         },
         "Aiming"}};
    // Steps of 0.02 seconds keep short states from being passed over between two looks. After 700
    // frames, or 14 seconds, the search gives up, and the check after it fails with the state that
    // was reached.
    const auto runUntil = [](auto isReached) {
        for (int frame = 0; frame < 700 && !isReached(Challenge().Phase()); ++frame) Run(0.02f);
    };
    for (const auto& row : rows) {
        SCOPED_TRACE(std::string(row.from) + ", " + row.name);
        const std::string_view from = row.from;
        OpenRound(row.isNear);
        Run(0.1f);
        // Replies are held from here on, so that the stroke stays unanswered. For the states after
        // it they must go on, as the ball could not roll without an answer.
        if (from == "WaitingForStrike") connection->repliesImmediately = false;
        if (from == "Synchronizing")
            loseFocusBriefly();
        else if (from == "WaitingForEnd")
            runOutOfTime();
        else if (from != "Aiming" && !row.isNear)
            pull();
        runUntil([&](auto phase) { return phase == from; });
        ASSERT_EQ(Challenge().Phase(), from);
        row.event();
        // Stops at the first different state, which is the one that the row names. Later ones are
        // not checked here.
        runUntil([&](auto phase) { return phase != from; });
        EXPECT_EQ(Challenge().Phase(), row.to);
    }
}

// A login opens the green before the login itself has ended.
TEST_F(GreenScreen, AutoPuttIsPlayedAfterLogin) {
    OpenRound(true);
    // The round is opened again without a connection, which then returns. The status text shows
    // that the automatic stroke is announced first, and the count that it is sent once and not
    // again.
    connection->connected = false;
    Challenge().Open(false);
    connection->connected = true;
    Run(1);
    EXPECT_NE(Challenge().statusText->text.Get(), "");
    Run(2);
    EXPECT_EQ(connection->strikes, 1);
}

TEST_F(GreenScreen, ExitButtonAppearsAfterLongWait) {
    // The time is over as soon as the round opens, and the server does not send the end. The way
    // out must stay hidden during a short wait and appear in a long one, so that nobody is stuck.
    LG::Match().matchGreenGameInfoData->set_hitendtime(LG::Time().ServerTimeEx());
    Challenge().Open(false);
    Run(5);
    EXPECT_FALSE(Challenge().exitButton->GetNode()->IsActive());
    Run(30);
    EXPECT_TRUE(Challenge().exitButton->GetNode()->IsActive());
}

// However the countdown ends, the clock must be back in its place, and the player must be able to pull the ball.
TEST_F(GreenScreen, NewRoundBeginsWithCountdown) {
    // The countdown moves the clock's node, the parent of its text. Its parent, position and scale
    // are kept here to be compared after each row.
    RectTransform* const timer = RectTransform::Of(Screen().fightTimerText->GetNode()->Parent());
    const Vec2 timerPosition = timer->AnchoredPosition();
    const Vec3 timerScale = timer->Scale();
    Node* const timerParent = timer->GetNode()->Parent();
    connection->game = *LG::Match().matchGreenGameInfoData;
    // This game has a deadline of its own. The check in the loop needs it to show that the
    // deadline is removed while a green is played.
    const auto weeklyHole = std::make_shared<proto::MatchWeeklyGameInfoData>();  // the player has left it
    weeklyHole->set_hitendtime(500);
    LG::Match().SetCurrentGame(weeklyHole);
    LG::Match().ClearAllCachedData();
    const struct {
        const char* name;
        float disconnectSeconds;
    } rows[] = {{"it runs out, and the window grows while the clock flies", 0},
                {"the connection breaks at two", 1.5f},
                {"the connection breaks while the clock flies", 3.4f}};
    for (const auto& row : rows) {
        ui().HidePanel<LGGreenChallengeUI>();
        // Without this, the round of the previous row would still be loaded when the next one is
        // started.
        LG::Match().SetGreenLoginData(nullptr);
        LG::Match().StartGreenMatch([](auto&&...) {});
        ui().ShowPanel<LGGreenChallengeUI>();
        Run(0.5f);
        EXPECT_TRUE(Screen().IsOpening()) << row.name;
        EXPECT_FALSE(Challenge().CanAim()) << row.name;
        EXPECT_EQ(Screen().openingOverlay->openingCountdownText->text, "3");
        EXPECT_EQ(LG::Match().UnfinishedWeeklyRound().deadline, 0) << "its clock stands still during the round";
        if (row.disconnectSeconds > 0) {
            // Half a second has already passed, so the times in the table count from the opening:
            // 1.5 means one more second here.
            Run(row.disconnectSeconds - 0.5f);
            connection->connected = false;
            Run(0.1f);
            connection->connected = true;
            EXPECT_FALSE(Screen().IsOpening()) << row.name;
        } else {
            // 0.5 + 2.9 = 3.4 seconds is the moment of the third row, when the clock is flying.
            // The window changes its size in the middle of that and keeps it for the following
            // rows.
            Run(2.9f);
            Canvas::SetWindowSize(720, 1560);
        }
        // Long enough for the flight to end, or for the game to be loaded again after the break.
        Run(8);
        EXPECT_TRUE(Challenge().CanAim()) << row.name;
        EXPECT_TRUE(timer->GetNode()->IsActive());
        EXPECT_EQ(timer->GetNode()->Parent(), timerParent) << row.name;
        EXPECT_EQ(timer->AnchoredPosition(), timerPosition) << row.name;
        EXPECT_EQ(timer->Scale(), timerScale) << row.name;
    }
}

TEST_F(GreenScreen, PutterGuideLengthensPreviewOfOneStroke) {
    // The preview is measured after a frame has drawn it, here and again once the guide is
    // switched on.
    Run(0.1f);
    const float normalLength = View().VisiblePreviewLength();
    Screen().guideCell->pathGoodsUseButton->onClick.Raise();
    Run(0.1f);
    EXPECT_GT(View().VisiblePreviewLength(), normalLength * 1.5f);
    // The count falls when the guide is switched on, before a stroke is made. The stroke then ends
    // the effect and is recorded as one use, and the remainder stays at 2: the guide is not
    // charged twice.
    EXPECT_EQ(Screen().guideCell->pathGoodsCountText->text, "x2");
    Pull({0, -190});
    Touches::Release(0, ToWindow({0, -190}));
    Run(12);
    EXPECT_FALSE(Challenge().IsPutterGuideActive());
    EXPECT_EQ(LG::Match().matchGreenGameInfoData->useputterguide(), 1);
    EXPECT_EQ(Challenge().RemainingPutterGuides(), 2);
}
