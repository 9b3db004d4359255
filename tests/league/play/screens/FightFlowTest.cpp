/*
 * Plays whole strokes on the opened shot screen and checks what the player sees and may do at
 * given moments. A test opens a preview, pulls and lifts the ball or lets server messages arrive,
 * and then moves time on with Run. Strokes come in by three ways: as the reply to the player's own
 * stroke, as a push for either player, or written straight into the report, which the screen reads
 * when ShowPanel is called again. Many waiting times are sums of the ShotTimes parts with a small
 * margin, so the order of the Run calls matters. Most tests also rely on the screen and the log
 * being in a known state after Open.
 */
#include <proto/proto_conquest_course.pb.h>
#include <proto/proto_match_1v1.pb.h>

#include <cmath>
#include <filesystem>

#include "TempFolder.h"
#include "data/conf/ConfPvpEnums.h"
#include "engine/base/Resources.h"
#include "engine/canvas/Boxes.h"
#include "league/ball/ShotTimes.h"
#include "league/play/screens/FightScreen.h"

namespace {
using testing::ElementsAre;
using testing::IsEmpty;

class FightFlow : public FightScreen {
protected:
    // Brings the ball to a full pull and leaves time for the screen to react. Lift has to follow
    // before a stroke is sent.
    void Pull() {
        Press();
        Move({0, 0});
        Run(0.3f);
    }
    // A stroke as the server reports it.
    static proto::StrikeData MakeStrike(Ground ground, proto::StrikeData::ErrorCode error = proto::StrikeData::NONE) {
        // Needs an open screen, because the hole is taken from the map that is loaded there.
        const auto& map = *Screen().state.mapInfo;
        const Lie lie = ground == Ground::HOLE ? LieAt(map, map.holePos, ground) : Lie{252'000, 860'000, ground};
        proto::StrikeData strike;
        strike.set_x(lie.x);
        strike.set_y(lie.y);
        strike.set_lx(lie.x);
        // The touchdown is 20 map pixels before the resting place, so the ball has a short way to
        // roll.
        strike.set_ly(lie.y - 20'000);
        strike.set_m(static_cast<int>(ground));
        // A plain TIMEOUT has speed 0: the time ran out and no ball was struck. TIMEOUT_AUTO keeps
        // its speed, because there the server has struck for the player.
        strike.set_v(error == proto::StrikeData::TIMEOUT ? 0 : 50'000);
        strike.set_error(error);
        return strike;
    }
    template <class Role>
    static void PushStrike(const Role* role, const proto::StrikeData& strike) {
        const auto notify = std::make_shared<proto::NotifyMatch1V1Strike>();
        notify->set_vsid(1);
        // The uid decides whose stroke this is, so the same helper serves the player and the
        // opponent.
        notify->set_uid(role->uid());
        *notify->mutable_strike() = strike;
        LG::Match().OnNotifyMatch1V1Strike(notify);
    }
    static void ReplyToStroke(const proto::StrikeData& strike) {
        const auto reply = std::make_shared<proto::Match1V1StrikeResp>();
        *reply->mutable_strike() = strike;
        // Answers the stroke that is waiting for its reply, so the tests pull and lift before they
        // call this.
        Screen().state.pendingStrike.OnReply(LG::Match(), &CurrentMatch::match1V1StrikeResp, proto::SUCCESS, reply);
    }
    // Where the player's ball is in the world; none when it is not in flight or at rest on the land.
    static std::optional<Vec2> BallInWorld() {
        const LandBall& ball = *Screen().landBall;
        const auto now = ball.Now();
        // The y axis is turned round, because the picture counts downwards and the world upwards.
        return now ? std::optional(ball.Rect()->ToWorld()({now->ball.x, -now->ball.y})) : std::nullopt;
    }
    // The last graphic that is drawn over the player's ball; null when it is fully visible.
    static const Graphic* FindCover(Vec2 ball) {
        const Graphic* cover = nullptr;
        bool isBehindBall = true;
        // Visits the tree in drawing order, parents before children, so whatever comes after the
        // ball is drawn over it. Group alphas are multiplied on the way down, and a branch that is
        // inactive or nearly invisible is skipped whole. The function gets itself as an argument,
        // because a lambda has no name to call itself by.
        const auto search = [&](const auto& searchNode, Node* node, float alpha) -> void {
            const Group* const group = node->Get<Group>();
            if (group) alpha *= group->alpha;
            const Graphic* const graphic = node->Get<Graphic>();
            if (!node->IsActiveSelf() || alpha < 0.1f) return;
            if (!isBehindBall && graphic && graphic->drawn && graphic->Alpha() > 0.1f &&
                Overlaps(graphic->Rect()->WorldBox(), {ball.x, ball.y, 1, 1}))
                cover = graphic;
            // Set only after the test above. Otherwise the ball would be found as its own cover.
            if (graphic == Screen().landBall.Get()) isBehindBall = false;
            for (Node* child : node->Children()) searchNode(searchNode, child, alpha);
        };
        search(search, Screen().GetNode(), 1);
        return cover;
    }
    static bool CanPull() { return Controls().bigBallDragActionComponent->IsActiveAndEnabled(); }
};

// Each login drops the match and loads it again, while the shot screen stays open.
TEST_F(FightFlow, SendsNoStrokeWhileLoginReloadsMatch) {
    const std::pair<const char*, std::function<void()>> moments[] = {
        {"at rest", [] {}},
        {"pulled", [&] { Pull(); }},
        {"in flight",
         [&] {
             Pull();
             Lift({0, 0});
             Run(0.2f);
         }},
        {"between flight and landing",
         [&] {
             Pull();
             Lift({0, 0});
             ReplyToStroke(MakeStrike(Ground::FAIRWAY));
         }},
    };
    for (const auto& [name, reachMoment] : moments) {
        SCOPED_TRACE(name);
        Open();
        reachMoment();
        LG::Match().ClearAllCachedData();
        // Forgets a stroke that was sent before the match was dropped, so that only later ones
        // count below.
        TakeSentStrength();
        Run(1);
        // The finger is released only now, when there is no match to send a stroke to.
        Lift({0, 0});
        // No stroke takes longer than eight seconds, so anything still under way has ended by
        // then.
        Run(8);
        EXPECT_EQ(TakeSentStrength(), std::nullopt);
        EXPECT_THAT(log.TakeLines(), IsEmpty());
    }
}

TEST_F(FightFlow, UnknownHoleCannotBePlayed) {
    Open();
    // Changes a copy and then swaps it in, so the game data stored before stay as they were.
    const auto game = std::make_shared<proto::Match1V1GameInfoData>(*LG::Match().match1V1GameInfoData);
    game->set_courseid(1);
    LG::Match().match1V1GameInfoData = game;
    ui().ShowPanel<LGFightUI>();
    Run(2);
    EXPECT_FALSE(CanPull());
    EXPECT_FALSE(Screen().bigMap->bigMapImage->GetNode()->IsActive());
    Screen().returnBtn->Click();
    EXPECT_FALSE(IsScreenOpen<LGFightUI>());
    log.TakeLines();  // ignore the error about the missing row
}

TEST_F(FightFlow, LandIsSeenWhileFinishedPlayerWaits) {
    Open();
    *LG::Match().MyReportData()->add_strikes() = MakeStrike(Ground::HOLE);
    // The stroke was put into the report without a push, so the screen learns of it only by being
    // shown again.
    ui().ShowPanel<LGFightUI>();
    // The wait panel must not replace the land: both are active together.
    EXPECT_TRUE(Screen().waitPanel->GetNode()->IsActive());
    EXPECT_TRUE(Screen().ballGround->GetNode()->IsActive());
}

TEST_F(FightFlow, HoleWithDamagedLandCanBePlayed) {
    const TempFolder folder;
    const auto roots = Resources::Roots();
    std::filesystem::create_directory(folder / "PvpLand");
    Files::Replace(folder / "PvpLand/30004.txt", "area #1C5138\noutline 5");
    // The temporary folder comes first, so its broken file is found instead of the real land of
    // map 30004. The other roots still provide everything else.
    Resources::SetRoots({folder / "", roots.front(), roots.back()});
    Open();
    // The roots are shared by the whole program, so they are put back before any check.
    Resources::SetRoots(roots);
    EXPECT_TRUE(CanPull());
    EXPECT_THAT(log.TakeLines(), testing::Contains(testing::HasSubstr("mapId = 30004")));
}

TEST_F(FightFlow, TimeoutCostsStrokeThenTurn) {
    Open();
    Pull();
    PushStrike(LG::Match().MyRole(), MakeStrike(Ground::TEE_BOX, proto::StrikeData::TIMEOUT));
    Run(0.1f);
    EXPECT_FLOAT_EQ(Controls().Drag().Pull(), 1);  // the ball is still pulled: only a stroke is lost, not the turn
    EXPECT_TRUE(CanPull());

    // This time the server strikes for the player. The turn is over, and the pull that is still
    // held must no longer become a stroke.
    PushStrike(LG::Match().MyRole(), MakeStrike(Ground::FAIRWAY, proto::StrikeData::TIMEOUT_AUTO));
    TakeSentStrength();
    Lift({0, 0});
    Run(1);
    EXPECT_EQ(TakeSentStrength(), std::nullopt);
    EXPECT_FALSE(CanPull());
    Run(6);
    // Seven seconds after the push the stroke has been shown, and the club already suits the new
    // lie.
    EXPECT_TRUE(CanPull());
    EXPECT_EQ(Screen().state.CurrentClub(), ConfPvpClubEnum::I5);
    EXPECT_THAT(log.TakeLines(), IsEmpty());
}

// The game was minimized while the ball flew. When the player returns, the time for the next stroke is already over.
TEST_F(FightFlow, TimeoutDuringFlightShowsNextLie) {
    // The timeout arrives either together with the reply or in the middle of the flight. In both
    // cases one second later the player can pull again, without waiting for the rest of the show.
    for (const float flownSeconds : {0.0f, 2.0f}) {
        Open();
        Pull();
        Lift({0, 0});
        ReplyToStroke(MakeStrike(Ground::FAIRWAY));
        Run(flownSeconds);
        PushStrike(LG::Match().MyRole(), MakeStrike(Ground::FAIRWAY, proto::StrikeData::TIMEOUT));
        Run(1);
        EXPECT_TRUE(CanPull()) << flownSeconds;
    }
}

// The player comes back to a minimized game, and sees how the server has struck for them. Then it does so once more.
TEST_F(FightFlow, TurnWaitsForLatestStrokeOfServer) {
    Open();
    // The second stroke comes while the first still keeps the player waiting, and the wait starts
    // anew: after four more seconds there is no turn, after six there is.
    for (const float seconds : {4.0f, 4.0f}) {
        PushStrike(LG::Match().MyRole(), MakeStrike(Ground::FAIRWAY, proto::StrikeData::TIMEOUT_AUTO));
        Run(seconds);
        EXPECT_FALSE(CanPull());
    }
    Run(2);
    EXPECT_TRUE(CanPull());
    // Neither stroke is lost although they overlapped: each has its mark on the map and its
    // comment.
    EXPECT_EQ(Screen().bigMap->blueMarkLayer->GetAllInChildren<BigMapMarkItem>().size(), 2u);
    EXPECT_EQ(Screen().shotTalk->messageContent->GetAllInChildren<LGFightShotMessageItem>().size(), 2u);
}

TEST_F(FightFlow, TimeoutsCanLoseConquestTarget) {
    Open("LGFightUI:conquest");
    // The preview's game is moved to another hole, and ShowPanel makes the screen take over its
    // target.
    LG::Match().conquestCourseGameInfoData->set_courseid(1);
    LG::Match().conquestCourseGameInfoData->set_hole(2);  // asks for a birdie
    ui().ShowPanel<LGFightUI>();
    // The first comment is the target. It is kept across the pushes below, so the same row has to
    // receive the cross.
    const auto* const target = Screen().shotTalk->messageContent->GetInChildren<LGFightShotMessageItem>();
    EXPECT_FALSE(target->missedTargetCross->IsActive());
    // Each timeout counts as a stroke, and after five of them a birdie is out of reach.
    for (int i = 0; i < 5; ++i) {
        const auto notify = std::make_shared<proto::NotifyConquestCourseStrike>();
        notify->set_vsid(1);
        notify->set_uid(LG::Match().MyRole()->uid());
        *notify->mutable_strike() = MakeStrike(Ground::LONG_GRASS, proto::StrikeData::TIMEOUT);
        LG::Match().OnNotifyConquestCourseStrike(notify);
    }
    EXPECT_TRUE(target->missedTargetCross->IsActive());
}

TEST_F(FightFlow, NextLieAppearsOnlyWhenBallRests) {
    using namespace ShotTimes;
    Open();
    const Node* const teeMarkers = Screen().ballGround->teeMarkers;
    PushStrike(LG::Match().MyRole(), MakeStrike(Ground::SAND, proto::StrikeData::TIMEOUT_AUTO));
    const auto mapScale = [&] { return Screen().miniMap->miniMapImage->Rect()->Scale().x; };
    const float scaleOnTee = mapScale();
    // Stops 0.3 s after the landing has begun. The new lie must not be shown yet, or the land
    // would change under the moving ball.
    Run(static_cast<float>(SwingAnimationFrom(Ground::TEE_BOX).seconds + kFlightSeconds + kPauseBeforeLandingSeconds) +
        0.3f);
    EXPECT_TRUE(teeMarkers->IsActive()) << "the ball has just touched the ground";
    EXPECT_EQ(Screen().miniMap->miniMapPanel->alpha, 0) << "it would cover the ball";
    // 0.3 - 0.35 leaves 0.05 s before the end of the landing. By then the view has already changed
    // to the new lie.
    Run(static_cast<float>(LandingAnimationOn(Ground::TEE_BOX, Ground::SAND, false).seconds) - 0.35f);
    EXPECT_FALSE(teeMarkers->IsActive());
    EXPECT_EQ(Screen().miniMap->miniMapPanel->alpha, 1);
    EXPECT_GT(mapScale(), scaleOnTee) << "a shorter club";
}

TEST_F(FightFlow, BallRollsToWhereNextStrokeBegins) {
    using namespace ShotTimes;
    // The first height leaves the window as it is, the second makes it higher during the fall. The
    // ball has to reach the right place in both.
    for (const int heightWhileItFalls : {1280, 1560}) {
        SCOPED_TRACE(heightWhileItFalls);
        Canvas::SetWindowSize(720, 1280);
        Open();
        const LandBall& ball = *Screen().landBall;
        PushStrike(LG::Match().MyRole(), MakeStrike(Ground::FAIRWAY, proto::StrikeData::TIMEOUT_AUTO));
        Run(static_cast<float>(SwingAnimationFrom(Ground::TEE_BOX).seconds + kFlightSeconds) + 0.2f);
        const LandBall::Moment falling = ball.Now().value_or(LandBall::Moment());
        // MakeStrike sets no height, so the ball stays within its own size of the ground point
        // below it.
        EXPECT_NEAR(falling.ball.y, falling.ground.y, falling.size) << "this flight has no height";
        Canvas::SetWindowSize(720, heightWhileItFalls);
        Run(2);
        const MapInfo& map = *Screen().state.mapInfo;
        const Vector2Double next = PositionOf(map, Screen().state.CurrentLie());
        // The expected place is computed with the panel size after the change, still seen from the
        // tee, because the view moves on only later.
        const LandView view(map.teePos, map.holePos, Screen().landPanel->Size());
        const Vec2 expected =
            view.ToPicture(view.OffsetFromBall({static_cast<float>(next.y), static_cast<float>(next.x)}));
        const Vec2 rest = ball.Now().value_or(LandBall::Moment()).ground;
        EXPECT_NEAR(rest.x, expected.x, 0.1f);
        EXPECT_NEAR(rest.y, expected.y, 0.1f);
        Run(2);
        EXPECT_FALSE(ball.Now()) << "the land is now seen from the ball";
    }
}

TEST_F(FightFlow, BallFliesInOneArcThatNothingCovers) {
    constexpr float kFrame = 0.02f;
    // Places are in map pixels and are multiplied by 1000 for the strike. With a `replyAfter`
    // above 0, the ball first flies where it was aimed and has to turn towards the real touchdown
    // without a jump.
    struct Case {
        const char* name;
        const char* preview;
        Ground end;
        Vec2 touchdown, rest;  // map pixels
        float heightMeters = 25;
        float replyAfter = 0;  // seconds after the ball flew off
    };
    const Case cases[] = {
        {"drive", "LGFightUI", Ground::FAIRWAY, {252, 840}, {252, 860}},
        {"drive, late reply", "LGFightUI", Ground::FAIRWAY, {252, 840}, {252, 860}, 25, 0.5f},
        {"into water", "LGFightUI", Ground::WATER, {482, 878}, {482, 880}},
        {"far aside", "LGFightUI", Ground::OUT_OF_BOUNDS, {700, 280}, {700, 300}},
        {"far aside, late reply", "LGFightUI", Ground::OUT_OF_BOUNDS, {700, 280}, {700, 300}, 25, 0.5f},
        {"far to the other side", "LGFightUI", Ground::OUT_OF_BOUNDS, {45, 840}, {40, 860}},
        {"topped", "LGFightUI", Ground::LONG_GRASS, {328, 161}, {328, 163}, 0.2f},
        {"holed from afar", "LGFightUI:fairway", Ground::HOLE, {630, 1200}, {644, 1222}},
        {"out of a bunker", "LGFightUI:bunker", Ground::LONG_GRASS, {400, 1150}, {410, 1150}},
        {"low chip", "LGFightUI:chip", Ground::GREEN, {600, 1180}, {613, 1200}, 2},
    };
    for (const auto& [width, height] : {std::pair{720, 1280}, {720, 1560}, {1280, 800}}) {
        Canvas::SetWindowSize(width, height);
        for (const Case& stroke : cases) {
            SCOPED_TRACE(testing::Message() << stroke.name << " at " << width << "x" << height);
            Open(stroke.preview);
            const MapInfo& map = *Screen().state.mapInfo;
            const Vector2Double start = PositionOf(map, Screen().state.CurrentLie());
            Pull();
            Lift({0, 0});
            // Started on purpose, so that the text is on the screen during the flight and
            // FindCover would notice it over the ball.
            Controls().strengthPanel->PlayShowHeavyTextAnim();  // "Too hard!"
            const auto reply = std::make_shared<proto::Match1V1StrikeResp>();
            proto::StrikeData& strike = *reply->mutable_strike();
            strike = MakeStrike(stroke.end);
            strike.set_x(static_cast<int>(stroke.rest.x * 1000));
            strike.set_y(static_cast<int>(stroke.rest.y * 1000));
            strike.set_lx(static_cast<int>(stroke.touchdown.x * 1000));
            strike.set_ly(static_cast<int>(stroke.touchdown.y * 1000));
            // The height is sent in thousandths of a map pixel, as the places are, so metres are
            // multiplied by the map's scale too.
            strike.set_hz(static_cast<int>(stroke.heightMeters * 1000 * map.pixelPerMeter));
            const auto sendReply = [&] {
                Screen().state.pendingStrike.OnReply(LG::Match(), &CurrentMatch::match1V1StrikeResp, proto::SUCCESS,
                                                     reply);
            };
            if (stroke.replyAfter == 0) sendReply();
            // Waits for the end of the swing, at most 150 frames of 0.02 s, which is three
            // seconds.
            for (int frames = 0; !BallInWorld() && frames < 150; ++frames) Run(kFrame);
            ASSERT_TRUE(BallInWorld());
            Vec2 ball = *BallInWorld(), lastStep{};
            const Box land = Screen().landPanel->WorldBox();
            EXPECT_NEAR(ball.x, land.x + land.width / 2, 60) << "it leaves the middle of the swing's clip";
            const float touchdown = ShotTimes::kFlightSeconds + ShotTimes::kPauseBeforeLandingSeconds;
            for (float seconds = kFrame; seconds < touchdown + 0.8f; seconds += kFrame) {
                // The seconds are a sum of floats and may miss 0.5 by a little. Half a frame of
                // tolerance lets the reply go out exactly once.
                if (stroke.replyAfter > 0 && std::abs(seconds - stroke.replyAfter) < kFrame / 2) sendReply();
                Run(kFrame);
                ASSERT_TRUE(BallInWorld());
                const Vec2 step = *BallInWorld() - ball, change = step - lastStep;
                ball = *BallInWorld();
                const float lastLength = std::hypot(lastStep.x, lastStep.y);
                // A step may differ from the last one by a fifth of its length plus 2 units: after
                // a step of 10, a change of 4 is too much. The first frames have no earlier step
                // to compare with, and at the touchdown the ball may change direction sharply.
                if (seconds > 3 * kFrame && std::abs(seconds - touchdown) > 2 * kFrame)
                    ASSERT_LT(std::hypot(change.x, change.y), 0.2f * lastLength + 2) << "it jumps after " << seconds;
                lastStep = step;
                const Graphic* const cover = FindCover(ball);
                ASSERT_FALSE(cover) << cover->GetNode()->Name() << " covers it after " << seconds;
                ASSERT_LT(ball.y, land.Top()) << "it flies over the data above the land";
                // A ball of size 0 is no longer seen, so the strip may lie over it.
                if (seconds > touchdown && Screen().landBall->Now()->size > 0) {
                    ASSERT_FALSE(Overlaps(Screen().shotShow->stripWindow->WorldBox(), {ball.x, ball.y, 1, 1}))
                        << "the strip hides the land below it";
                }
                // The land stays as seen from the start of the stroke. If it moved on while the
                // ball is under way, the ball would seem to jump.
                ASSERT_EQ(Screen().ballGround->landAhead->Ball(), start);
            }
            log.TakeLines();
        }
    }
}

TEST_F(FightFlow, BallFliesWhereItWasAimedUntilServerReplies) {
    using namespace ShotTimes;
    for (const float side : {-1.0f, 1.0f}) {
        Open();
        Press();
        // The finger goes to the side opposite to the flight: 250 to the left, with a full pull,
        // sends the ball to the right.
        Move({-250 * side, 0});
        Run(0.3f);
        Lift({-250 * side, 0});
        // Two seconds after the flight time there is still no reply. The ball must remain in view
        // on the side it was aimed at.
        Run(static_cast<float>(SwingAnimationFrom(Ground::TEE_BOX).seconds + kFlightSeconds) + 2);
        ASSERT_TRUE(BallInWorld());
        EXPECT_GT(side * BallInWorld()->x, 150);
        log.TakeLines();
    }
}

TEST_F(FightFlow, CommentsLeaveSkyToFlyingBall) {
    using namespace ShotTimes;
    Open("LGFightUI:chip");
    const Group& comments = *Screen().shotTalk->comments;
    EXPECT_EQ(comments.alpha, 1);
    PushStrike(LG::Match().MyRole(), MakeStrike(Ground::GREEN, proto::StrikeData::TIMEOUT_AUTO));
    // Ends 0.1 s before the flight is over. The next wait then ends 0.1 s before the landing, and
    // the last one 0.3 s after it.
    Run(static_cast<float>(SwingAnimationFrom(Ground::TEE_BOX).seconds + kFlightSeconds) - 0.1f);
    EXPECT_EQ(comments.alpha, 0);
    Run(static_cast<float>(kPauseBeforeLandingSeconds));
    EXPECT_EQ(comments.alpha, 0) << "the data of the flight are there";
    Run(static_cast<float>(LandingAnimationOn(Ground::TEE_BOX, Ground::GREEN, false).seconds) + 0.4f);
    EXPECT_EQ(comments.alpha, 1);
}

TEST_F(FightFlow, NothingCoversFlagAtHorizon) {
    for (const int height : {1560, 1600, 1280}) {
        for (const std::string preview : {"LGFightUI:chip", "LGFightUI:weekly", "LGFightUI:conquest"}) {
            SCOPED_TRACE(preview + " " + std::to_string(height));
            Open(preview.c_str());
            Canvas::SetWindowSize(720, height);  // resizes the window for the first preview
            Run(0.1f);
            const Box land = Screen().landPanel->WorldBox();
            // The hole is a fixed share of the land's height below its upper edge, so the flag
            // moves with the window size.
            const float hole = land.Top() - LandView::kHole * land.height, middle = land.x + land.width / 2;
            const Box flag{middle, hole, 30, 0.05f * land.height};
            for (Node* const part : {Screen().shotTalk->shootDetailPanel.Get(),
                                     Screen().shotTalk->messageScrollView->GetNode(), Screen().miniMap->GetNode()}) {
                // A part that is hidden in this preview may lie over the flag.
                EXPECT_FALSE(part->IsActiveSelf() && Overlaps(RectTransform::Of(part)->WorldBox(), flag))
                    << part->Name();
            }
        }
    }
}

// In the play-off, the opponent's distance often appears while the player's ball flies, and ends the wait for it.
TEST_F(FightFlow, StrokeStaysVisibleWhenWaitForOpponentEnds) {
    Open();
    PushStrike(LG::Match().MyRole(), MakeStrike(Ground::FAIRWAY, proto::StrikeData::TIMEOUT_AUTO));
    Run(0.1f);
    // Called in the middle of the swing. Ending the wait must not hide the strip in which the
    // stroke is shown.
    Screen().PlayHideWaitPanelAnim();
    Run(0.5f);
    EXPECT_TRUE(Screen().shotShow->stripWindow->GetNode()->IsActive());
}

// The opponent's last ball flies for three more seconds when the server reports the end.
TEST_F(FightFlow, ResultWaitsForOpponentsLastBall) {
    Open();
    proto::StrikeData lastStrike = MakeStrike(Ground::FAIRWAY);
    // The end of the stroke counts in milliseconds from the start of the match. Now minus the
    // start plus 3000 means that the ball rests in three seconds.
    lastStrike.set_ee(LG::Time().ServerTimeEx() - LG::Match().match1V1GameInfoData->starttime() + 3000);
    PushStrike(LG::Match().EnemyRole(), lastStrike);
    const auto end = std::make_shared<proto::NotifyMatch1V1End>();
    end->set_vsid(1);
    LG::Match().OnNotifyMatch1V1End(end);
    EXPECT_FALSE(CanPull());
    const auto isEndShown = [] {
        const MatchEndShow& show = *Screen().matchEndShow;
        return show.wonScene->IsActiveSelf() || show.lostScene->IsActiveSelf();
    };
    // The checks are at 2.8 and 3.2 s, around the moment when the ball rests. The tip follows
    // about two seconds later, between 4.8 and 5.2 s.
    Run(2.8f);
    EXPECT_FALSE(isEndShown());
    Run(0.4f);
    EXPECT_TRUE(isEndShown());
    Run(1.6f);
    EXPECT_EQ(NewestTip(), "");
    Run(0.4f);
    EXPECT_NE(NewestTip(), "");
    Open();
    EXPECT_FALSE(isEndShown()) << "the next match";
}

TEST_F(FightFlow, ResultAppearsWithinSecondsWhenClockIsSetBack) {
    Open();
    PushStrike(LG::Match().EnemyRole(), MakeStrike(Ground::FAIRWAY));
    // Sets the clock back by one day after the stroke has arrived. If the wait for the opponent's
    // ball simply followed the clock, the result would be a day late.
    Clock::SetUtcTicks(Clock::UtcTicks() - 86'400 * TimeSpan::kTicksPerSecond);
    const auto end = std::make_shared<proto::NotifyMatch1V1End>();
    end->set_vsid(1);
    LG::Match().OnNotifyMatch1V1End(end);
    Run(12.5f);
    EXPECT_NE(NewestTip(), "");
}

// Both players have holed out with the same number of strokes. The opponent's play-off distance appears 3 to 5 s after
// the play-off has begun on the screen.
TEST_F(FightFlow, PlayoffShowsOpponentDistanceAfterDelay) {
    Canvas::SetWindowSize(720, 1680);  // high enough for the comments
    Open();
    const ExtraGamePanel& panel = *Screen().extraGamePanel;
    PushStrike(LG::Match().EnemyRole(), MakeStrike(Ground::HOLE));
    // A stroke after the one that was holed belongs to the play-off. With one stroke to the hole
    // on both sides, the play-off has begun.
    PushStrike(LG::Match().EnemyRole(), MakeStrike(Ground::GREEN));
    *LG::Match().MyReportData()->add_strikes() = MakeStrike(Ground::HOLE);
    *LG::Match().MyReportData()->add_strikes() = MakeStrike(Ground::FAIRWAY);
    ui().ShowPanel<LGFightUI>();
    Run(0.1f);
    // The player's own distance is there at once; only the opponent's is held back.
    EXPECT_NE(panel.myExtraYardText->text.Get(), "-");
    std::vector<bool> announcesPlayoff;  // for each comment, the latest first: whether it announces the play-off
    for (const auto* const row : Screen().shotTalk->messageContent->GetAllInChildren<LGFightShotMessageItem>(false))
        announcesPlayoff.push_back(row->extraGamePanel->IsActiveSelf());
    EXPECT_THAT(announcesPlayoff, ElementsAre(false, true, false))
        << "the play-off is announced between the two strokes";
    // The checks are at 2.9 and 5.1 s after the screen was shown, just outside the range of 3 to 5
    // s.
    Run(2.8f);
    EXPECT_EQ(panel.enemyExtraYardText->text.Get(), "-");
    Run(2.2f);
    EXPECT_NE(panel.enemyExtraYardText->text.Get(), "-");
    EXPECT_FALSE(CanPull());
}

// The player comes back just before the server strikes for them.
TEST_F(FightFlow, PlayoffStrokeIsSeenFromItsTee) {
    Open();
    // Both players need two strokes for the hole, so the next stroke belongs to the play-off.
    for (const Ground end : {Ground::GREEN, Ground::HOLE}) {
        PushStrike(LG::Match().EnemyRole(), MakeStrike(end));
        *LG::Match().MyReportData()->add_strikes() = MakeStrike(end);
    }
    ui().ShowPanel<LGFightUI>();
    Run(1);
    PushStrike(LG::Match().MyRole(), MakeStrike(Ground::WATER, proto::StrikeData::TIMEOUT_AUTO));
    const auto expectView = [] {
        const MapInfo& map = *Screen().state.mapInfo;
        EXPECT_EQ(Screen().ballGround->landAhead->Ball(), PositionOf(map, PlayoffTeeOf(map)));
    };
    // Checked without any Run: the view has to be right from the moment the push arrives, not only
    // after the swing.
    expectView();
    ui().ShowPanel<LGFightUI>();  // after a reconnect
    expectView();
}

// The game was minimized when the player had holed out, in the second case before the ball had dropped on the screen.
// All of this arrives when the player returns.
TEST_F(FightFlow, MissedPlayoffBeginsWithDistanceOfPlayersStroke) {
    for (const bool isBallInFlight : {false, true}) {
        Open();
        // Here the server already counts the ball as holed, while on the screen it has not even
        // left the ground.
        if (isBallInFlight) {
            Pull();
            Lift({0, 0});
            ReplyToStroke(MakeStrike(Ground::HOLE));
        } else {
            *LG::Match().MyReportData()->add_strikes() = MakeStrike(Ground::HOLE);
            ui().ShowPanel<LGFightUI>();
        }
        PushStrike(LG::Match().EnemyRole(), MakeStrike(Ground::HOLE));
        // No time passes between these two pushes, so the play-off stroke arrives before the
        // screen has shown that the play-off begins.
        PushStrike(LG::Match().MyRole(), MakeStrike(Ground::FAIRWAY, proto::StrikeData::TIMEOUT_AUTO));
        // The missed stroke is not played back. The play-off opens with its result, the player's
        // distance.
        EXPECT_FALSE(Screen().IsPlayingShootAnim());
        Run(1);
        EXPECT_NE(Screen().extraGamePanel->myExtraYardText->text.Get(), "-");
    }
}
}  // namespace
