// The green challenge on its real template, with a simulated finger and the fake server of its previews.
#include "core/UpdateManager.h"
#include "data/conf/AutoLoadConf.h"
#include "data/conf/ConfigManger.h"
#include "engine/canvas/Touch.h"
#include "league/LG.h"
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
    explicit UnreliableConnection(std::shared_ptr<GreenConnection> referee) : referee_(std::move(referee)) {}
    bool IsConnected() const override { return connected; }
    void SendStart(Reply<proto::MatchGreenStartReq> reply) override {
        const auto answer = std::make_shared<proto::MatchGreenStartResp>();
        *answer->mutable_info() = game;
        reply(proto::SUCCESS, answer);
    }
    void RequestGameInfo(Reply<proto::MatchGreenGameInfoReq> reply) override {
        ++infos;
        Ask([this, reply] { code ? reply(code, nullptr) : referee_->RequestGameInfo(reply); });
    }
    void SendStrike(const proto::MatchGreenStrikeReq& request, Reply<proto::MatchGreenStrikeReq> reply) override {
        ++strikes;
        Ask([this, request, reply] { code ? reply(code, nullptr) : referee_->SendStrike(request, reply); });
    }
    // Replies to the last request.
    void Answer(proto::RetCode with = proto::SUCCESS) {
        answers = true;
        code = with;
        std::exchange(question_, nullptr)();
    }
    bool connected = true, answers = true;
    proto::RetCode code = proto::SUCCESS;
    int infos = 0, strikes = 0;
    proto::MatchGreenGameInfoData game;  // the game that a start request returns

private:
    void Ask(const std::function<void()>& question) { answers ? question() : void(question_ = question); }

    std::shared_ptr<GreenConnection> referee_;
    std::function<void()> question_;
};

class GreenScreen : public ScreensTest {
protected:
    void SetUp() override {
        AutoLoadConf::LoadAll();
        ScreensTest::SetUp();
        UpdateManager::Instance();  // creates the object whose events time-outs need
        RegisterLeagueWidgets();
        RegisterLGGreenScreens();
        Begin();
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
    void Begin(bool isNear = false) {
        ui().HidePanel<LGGreenChallengeUI>();
        ScreenPreviews::Make("LGGreenChallengeUI");
        line = std::make_shared<UnreliableConnection>(LG::Match().greenConnection);
        LG::Match().greenConnection = line;
        if (isNear) {
            const GreenChallengeSession before(*LG::Match().GetMapInfo("g5"),
                                               &ConfTable<ConfPvpGreenCourseMap>().GetList().front());
            auto& strike = *LG::Match().matchGreenGameInfoData->mutable_report1()->add_strikes();
            const double scale = before.Map().pixelPerMeter * 1000;
            strike.set_x(static_cast<int>(before.Hole().x * scale));
            strike.set_y(static_cast<int>((before.Hole().y - 1) * scale));
        }
        ui().ShowPanel<LGGreenChallengeUI>();
    }
    static LGGreenChallengeUI& Screen() { return *Get<LGGreenChallengeUI>(); }
    static GreenChallengeController& Challenge() { return *Screen().challenge; }
    static GreenChallengeView& View() { return *Challenge().sceneImage; }
    // The position in the window that is this many units from the ball.
    static Vec2 At(Vec2 place) {
        return Canvas::Camera().WorldToWindow(View().Rect()->ToWorld()(View().BallLocalPosition() + place));
    }
    static void Pull(Vec2 place) {
        Touches::Press(0, At({}));
        Touches::Move(0, At(place * 0.5f));
        Touches::Move(0, At(place));
    }
    static void End(int rank) {
        const auto end = std::make_shared<proto::NotifyMatchGreenEnd>();
        end->set_vsid(LG::Match().matchGreenGameInfoData->vsid());
        end->set_rank(rank);
        LG::Match().OnNotifyMatchGreenEnd(end);
    }
    std::shared_ptr<UnreliableConnection> line;
};
}  // namespace

TEST(TiltedGreen, FallsTheWayTheBallRolls) {
    for (const Vec2 downhill : {Vec2{0, 1}, Vec2{-1, 0}}) EXPECT_LT(SlopeRotation(0.05, downhill, 10)(downhill).y, 0);
}

TEST_F(GreenScreen, NextPuttStartsWhereBallStopped) {
    EXPECT_EQ(Challenge().Phase(), "Aiming");
    const Vec2 tee = Challenge().Session()->Position();
    Pull({0, -190});
    Run(0.1f);
    const GreenChallengePullVisual& pull = View().PullVisual();
    const Vec3 ghost = View().SceneCamera().Project(pull.GhostBall());
    EXPECT_NEAR(View().ToLocalPosition({ghost.x, ghost.y}).y, View().BallLocalPosition().y - 190, 2)
        << "the ghost ball follows the finger";
    EXPECT_GT(pull.LitCells(), 4);
    EXPECT_GT(View().VisiblePreviewLength(), 1);
    Touches::Release(0, At({0, -190}));
    EXPECT_EQ(Challenge().Phase(), "Rolling");
    Run(12);
    EXPECT_EQ(line->strikes, 1);
    EXPECT_EQ(Challenge().Session()->Strokes(), 1);
    EXPECT_FALSE(Challenge().Session()->Position() == tee);
    EXPECT_EQ(View().Ball().Position(), Challenge().Session()->Position());
}

TEST_F(GreenScreen, InvalidPullSendsNoStroke) {
    const std::pair<const char*, std::function<void()>> rows[] = {
        {"too short", [] { Pull({0, -25}), Touches::Release(0, At({0, -25})); }},
        {"towards the hole", [] { Pull({0, 80}), Touches::Release(0, At({0, 80})); }},
        {"beside the ball",
         [] {
             Touches::Press(0, At({90, 0}));
             Touches::Move(0, At({90, -190}));
             Touches::Release(0, At({90, -190}));
         }},
        {"a second finger",
         [] {
             Pull({0, -25});
             Touches::Press(1, At({}));
             Touches::Release(1, At({0, -190}));
             Touches::Release(0, At({0, -25}));
         }},
        {"the window lost it", [] { Pull({0, -190}), Touches::Cancel(); }}};
    for (const auto& [what, finger] : rows) {
        finger();
        Run(0.1f);
        EXPECT_EQ(line->strikes, 0) << what;
        EXPECT_EQ(Challenge().Phase(), "Aiming") << what;
        EXPECT_FALSE(View().PullVisual().Visible()) << what;
    }
    Pull({-60, -190});
    EXPECT_GT(Challenge().dragInput->AimAngle(), 3) << "back and to the left aims right";
    Touches::Release(0, {At({-60, 0}).x, -5});  // a full pull ends near the window's edge, or beyond it
    EXPECT_EQ(line->strikes, 1);
}

TEST_F(GreenScreen, ResultWaitsForBallRollingIntoHole) {
    for (const int rank : {3, 0}) {
        Pull({0, -190});
        Touches::Release(0, At({0, -190}));
        Run(0.2f);
        End(rank);
        EXPECT_EQ(Challenge().Phase(), rank ? "Rolling" : "Finished");
        Run(12);
        ASSERT_TRUE(ui().IsWindowOpen<LGGreenChallengeEndUI>());
        Get<LGGreenChallengeEndUI>()->confirmButton->onClick.Raise();
        Run(1);
        EXPECT_FALSE(ui().IsPanelShow<LGGreenChallengeUI>());
        Begin();
        Run(1);
    }
}

TEST_F(GreenScreen, RestartNeedsFinishedRoundAndTicket) {
    line->game = *LG::Match().matchGreenGameInfoData;
    line->game.set_vsid(2);
    Challenge().Restart();
    EXPECT_EQ(Challenge().Phase(), "Aiming");
    End(3);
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
    line->connected = false;
    Run(1);
    EXPECT_FALSE(Challenge().CanAim());
    line->connected = true;
    line->answers = false;  // the first request after the reconnect gets no reply, either
    Run(1);
    EXPECT_EQ(Challenge().Phase(), "Synchronizing");
    Run(10);
    line->answers = true;
    Run(6);
    EXPECT_EQ(Challenge().Phase(), "Aiming");
    EXPECT_GE(line->infos, 2);

    line->answers = false;
    Pull({0, -190});
    Touches::Release(0, At({0, -190}));
    EXPECT_EQ(Challenge().Phase(), "WaitingForStrike");
    Run(10);
    line->answers = true;
    Run(6);
    EXPECT_EQ(Challenge().Phase(), "Aiming") << "the stroke never arrived";
    EXPECT_EQ(Challenge().Session()->Strokes(), 0);
}

// Checks which events lead from one state of the screen to another.
TEST_F(GreenScreen, EventsLeadToExpectedState) {
    const auto nothing = [] {};
    const auto answer = [&] { line->Answer(); };
    const auto pull = [] { Pull({0, -190}), Touches::Release(0, At({0, -190})); };
    const auto timeOver = [] { Clock::Advance(100); };
    const auto won = [] { End(3); };
    const auto lost = [] { End(0); };
    const auto lookAway = [&] {
        line->answers = false;
        Application::SetFocus(false);
        Application::SetFocus(true);
    };
    const struct {
        const char* from;
        bool isNear;
        const char* what;
        std::function<void()> event;
        const char* to;
    } rows[] = {
        {"Aiming", false, "a pull", [&] { line->answers = false, pull(); }, "WaitingForStrike"},
        {"Aiming", true, "two seconds near the hole", [&] { line->answers = false; }, "WaitingForStrike"},
        {"Aiming", false, "time is over", timeOver, "WaitingForEnd"},
        {"Aiming", false, "the end", lost, "Finished"},
        {"Aiming", false, "the window lost the focus for a moment", lookAway, "Synchronizing"},
        {"Aiming", false, "the way out", [] { Challenge().Exit(); }, "Closing"},
        {"WaitingForStrike", false, "the answer", answer, "Rolling"},
        {"WaitingForStrike", true, "the answer", answer, "Striking"},
        {"WaitingForStrike", false, "a refusal", [&] { line->Answer(proto::FAIL); }, "Synchronizing"},
        {"WaitingForStrike", false, "a refusal after the end", [&] { won(), line->Answer(proto::FAIL); }, "Finished"},
        {"Striking", true, "the swing", nothing, "Rolling"},
        {"Rolling", false, "rest", nothing, "CameraMoving"},
        {"Rolling", true, "the cup", nothing, "Celebrating"},
        {"Rolling", false, "rest, and time is over", timeOver, "WaitingForEnd"},
        {"Rolling", false, "rest after the end", won, "Finished"},
        {"Rolling", false, "the end of the time", lost, "Finished"},
        {"Rolling", false, "the window lost the focus for a moment", lookAway, "Synchronizing"},
        {"Celebrating", true, "a moment", nothing, "Finished"},
        {"Celebrating", true, "a moment without the end", [] { LG::Match().notifyMatchGreenEnd = nullptr; },
         "WaitingForEnd"},
        {"CameraMoving", false, "the next place", nothing, "Aiming"},
        {"CameraMoving", false, "time is over", timeOver, "WaitingForEnd"},
        {"WaitingForEnd", false, "two seconds", [&] { line->answers = false; }, "Synchronizing"},
        {"WaitingForEnd", false, "the end", lost, "Finished"},
        {"Synchronizing", false, "the game", answer, "Aiming"},
        {"Synchronizing", false, "the game without time", [&] { timeOver(), answer(); }, "WaitingForEnd"},
        {"Synchronizing", false, "the end", won, "Finished"},
        {"Synchronizing", false, "no game", [&] { line->Answer(proto::FAIL); }, "Closing"},
        {"Synchronizing", false, "a fault, and the next answer",
         [&] {
             line->Answer(proto::SERVER_FAIL);
             EXPECT_EQ(Challenge().Phase(), "Synchronizing");
             line->code = proto::SUCCESS;
         },
         "Aiming"},
        {"Synchronizing", false, "another game",
         [&] {
             const auto other = std::make_shared<proto::MatchGreenGameInfoData>(*LG::Match().matchGreenGameInfoData);
             other->set_vsid(2);
             LG::Match().SetGreenLoginData(other);
             line->answers = true;
         },
         "Aiming"}};
    const auto until = [](auto isThere) {
        for (int frame = 0; frame < 700 && !isThere(Challenge().Phase()); ++frame) Run(0.02f);
    };
    for (const auto& row : rows) {
        SCOPED_TRACE(std::string(row.from) + ", " + row.what);
        const std::string_view from = row.from;
        Begin(row.isNear);
        Run(0.1f);
        if (from == "WaitingForStrike") line->answers = false;
        if (from == "Synchronizing")
            lookAway();
        else if (from == "WaitingForEnd")
            timeOver();
        else if (from != "Aiming" && !row.isNear)
            pull();
        until([&](auto phase) { return phase == from; });
        ASSERT_EQ(Challenge().Phase(), from);
        row.event();
        until([&](auto phase) { return phase != from; });
        EXPECT_EQ(Challenge().Phase(), row.to);
    }
}

// A login opens the green before the login itself has ended.
TEST_F(GreenScreen, AutoPuttIsPlayedAfterLogin) {
    Begin(true);
    line->connected = false;
    Challenge().Open(false);
    line->connected = true;
    Run(1);
    EXPECT_NE(Challenge().statusText->text.Get(), "");
    Run(2);
    EXPECT_EQ(line->strikes, 1);
}

TEST_F(GreenScreen, ExitButtonAppearsAfterLongWait) {
    LG::Match().matchGreenGameInfoData->set_hitendtime(LG::Time().ServerTimeEx());
    Challenge().Open(false);
    Run(5);
    EXPECT_FALSE(Challenge().exitButton->GetNode()->Active());
    Run(30);
    EXPECT_TRUE(Challenge().exitButton->GetNode()->Active());
}

// However the countdown ends, the clock must be back in its place, and the player must be able to pull the ball.
TEST_F(GreenScreen, AFreshRoundBeginsWithACountdown) {
    RectTransform* const timer = RectTransform::Of(Screen().fightTimerText->GetNode()->Parent());
    const Vec3 home = timer->Position(), size = timer->Scale();
    Node* const place = timer->GetNode()->Parent();
    line->game = *LG::Match().matchGreenGameInfoData;
    const struct {
        const char* what;
        float cutAfter;
    } rows[] = {{"it runs out", 0},
                {"the connection breaks at two", 1.5f},
                {"the connection breaks while the clock flies", 3.4f}};
    for (const auto& row : rows) {
        ui().HidePanel<LGGreenChallengeUI>();
        LG::Match().SetGreenLoginData(nullptr);
        LG::Match().StartGreenMatch([](auto&&...) {});
        ui().ShowPanel<LGGreenChallengeUI>();
        Run(0.5f);
        EXPECT_TRUE(Screen().IsOpening()) << row.what;
        EXPECT_FALSE(Challenge().CanAim()) << row.what;
        EXPECT_EQ(Screen().openingOverlay->openingCountdownText->text, "3");
        if (row.cutAfter > 0) {
            Run(row.cutAfter - 0.5f);
            line->connected = false;
            Run(0.1f);
            line->connected = true;
            EXPECT_FALSE(Screen().IsOpening()) << row.what;
        }
        Run(8);
        EXPECT_TRUE(Challenge().CanAim()) << row.what;
        EXPECT_TRUE(timer->GetNode()->Active());
        EXPECT_EQ(timer->GetNode()->Parent(), place) << row.what;
        EXPECT_NEAR(timer->Position().y, home.y, 0.01f) << row.what;
        EXPECT_EQ(timer->Scale(), size) << row.what;
    }
}

TEST_F(GreenScreen, PutterGuideLengthensPreviewOfOneStroke) {
    Run(0.1f);
    const float plain = View().VisiblePreviewLength();
    Screen().guideCell->pathGoodsUseButton->onClick.Raise();
    Run(0.1f);
    EXPECT_GT(View().VisiblePreviewLength(), plain * 1.5f);
    EXPECT_EQ(Screen().guideCell->pathGoodsCountText->text, "x2");
    Pull({0, -190});
    Touches::Release(0, At({0, -190}));
    Run(12);
    EXPECT_FALSE(Challenge().IsPutterGuideActive());
    EXPECT_EQ(LG::Match().matchGreenGameInfoData->useputterguide(), 1);
    EXPECT_EQ(Challenge().RemainingPutterGuides(), 2);
}
