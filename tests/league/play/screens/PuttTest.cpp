// A putt on the real shot screen: its line, its warning and its roll.
#include <gmock/gmock.h>

#include <algorithm>
#include <cmath>
#include <filesystem>

#include "engine/canvas/Recording.h"
#include "league/ball/CourseMaps.h"
#include "league/play/screens/FightScreen.h"
#include "league/screens/LGNpcUI.h"
#include "ui/common/UIUtil.h"
#include "ui/common/screens/TipsUI.h"

namespace {
// Each test starts on the shot screen opened by SetUp and reads the real view and preview through
// the two accessors. Aims set straight on the view skip touch input; the tests about sending use
// Press, Move and Lift instead.
class ShotScreenPutt : public FightScreen {
protected:
    void SetUp() override {
        FightScreen::SetUp();
        Open("LGFightUI:green");
    }
    GreenView& View() { return *Screen().greenView; }
    PuttPreview& Preview() { return *View().puttPreview; }

    struct Aim {
        float pull, angle;
    };
    // The weakest pull of at least `pull` for which `isFound` returns true, with its angle.
    template <class Predicate>
    Aim FindAim(Predicate isFound, float pull = 0.3f) {
        // Pull grows in the outer loop, so the first match has the weakest pull on a grid of 0.01,
        // tried with 21 angles from -5 to 5. The view keeps the aim that matched, because nothing
        // is aimed after it. Callers count on this: they roll or read the preview without aiming
        // again.
        for (; pull <= 1; pull += 0.01f) {
            for (float angle = -5; angle <= 5; angle += 0.5f) {
                View().Aim(pull, angle);
                if (isFound()) return {pull, angle};
            }
        }
        // This failure does not stop the test. The caller goes on with pull 0 and angle 0, while
        // the view stays at the last aim tried.
        ADD_FAILURE() << "no such pull";
        return {};
    }
};

TEST_F(ShotScreenPutt, BallFollowsPreviewLineIntoHole) {
    FindAim([this] { return View().IsInHole(); });
    const CurveLine& line = *Preview().splineRenderer2;
    EXPECT_TRUE(line.IsActiveAndEnabled());
    EXPECT_GT(line.PointAt(1).y, 550);
    bool rolled = false;
    View().Roll([&] { rolled = true; });
    const RectTransform& ball = *Preview().splineBallMoveRenderer->startImage;
    Run(0.5f);
    EXPECT_GT(ball.LocalPosition().y, 100);
    EXPECT_FALSE(line.IsActiveAndEnabled());
    Run(0.6f);
    EXPECT_FALSE(ball.GetNode()->IsActive()) << "the ball has dropped";
    EXPECT_TRUE(View().scoreAnim->IsPlaying());
    EXPECT_FALSE(rolled);
    // By now 2.5 s have passed in total. The callback comes between 1.1 s and 2.5 s, because a
    // holed putt still has its score animation playing after the ball has dropped.
    Run(1.4f);
    EXPECT_TRUE(rolled);
}

TEST_F(ShotScreenPutt, GuidedPuttIsNotSentWhileLoginReloadsMatch) {
    // Zero wins and no guide battle have to be in the data before ShowPanel, so that the screen
    // opens as it does for a new player.
    proto::UpdateData newPlayer;
    newPlayer.mutable_role()->set_win(0);
    newPlayer.mutable_role()->set_guidebattle(0);
    LG::Data().DoRefreshUpdateData(newPlayer);
    ui().ShowPanel<LGFightUI>();
    Run(4);
    FindScreen<LGNpcUI>()->enterBtn->Click();
    Run(0.1f);
    Press();
    // Searches with real finger moves instead of View().Aim, because the putt is going to be
    // released by Lift. The finger is still at the returned point when the search ends, so lifting
    // it there doesn't change the aim.
    const auto aimIntoHole = [this]() -> Vec2 {
        for (Vec2 finger{0, 160}; finger.y > 0; --finger.y) {
            for (finger.x = -20; finger.x <= 20; ++finger.x) {
                Move(finger);
                if (View().IsInHole()) return finger;
            }
        }
        ADD_FAILURE() << "no such pull";
        return {};
    };
    const Vec2 finger = aimIntoHole();
    // The match data disappears while the finger is still down, after a holing aim has been found.
    // Lifting must then send nothing.
    LG::Match().ClearAllCachedData();
    // Discards anything sent so far, so that the last check concerns the release alone.
    TakeSentStrength();
    Lift(finger);
    Run(1);
    EXPECT_EQ(TakeSentStrength(), std::nullopt);
}

TEST_F(ShotScreenPutt, NothingCoversHoleWhenBallDrops) {
    const MapInfo& map = *Screen().state.mapInfo;
    for (const double meters : {0.5, 3.5, 8.0}) {
        SCOPED_TRACE(meters);
        // The ball has the same x as the hole and lies `meters` away from it along y.
        Preview().Show(map, LieAt(map, {map.holePos.x, map.holePos.y - meters}, Ground::GREEN), 1);
        // The search starts at 0.05 instead of the default 0.3, so that the short distances get
        // weaker pulls too.
        FindAim([this] { return View().IsInHole(); }, 0.05f);
        View().Roll([] {});
        Run(1.5f);
        // The tip is raised while the score still shows, so both boxes are measured around the
        // hole at the same time.
        UIUtil::ShowTip("Saving failed. Free some space: progress is kept only while the game runs.");
        Run(0.1f);
        const Box score = RectTransform::Of(View().scoreAnim->GetNode()->FindOrThrow("Word"))->WorldBox(),
                  tip = FindScreen<TipsUI>()->tipParent->GetInChildren<TipItem>()->tipItem->WorldBox();
        // World y grows upwards. With the hole at 600, the score's top must be below 565 and the
        // tip's lower edge above 730, which leaves the hole and its flag uncovered.
        const float holeRadius = 35, flagHeight = 130, hole = Preview().holePanel->WorldPosition().y;
        EXPECT_LT(score.Top(), hole - holeRadius);
        EXPECT_GT(score.y, View().GetNode()->GetOrThrow<RectTransform>()->WorldBox().y);
        EXPECT_GT(tip.y, hole + flagHeight);
        // Lets this roll finish before the next distance: 3.6 s have then passed, and the first
        // test sees a holed putt end within 2.5 s.
        Run(2);
    }
}

TEST_F(ShotScreenPutt, MissedPuttStaysOutOfHole) {
    View().Aim(0.2f, 0);
    bool rolled = false;
    View().Roll([&] { rolled = true; });
    // A miss has reported its end by now, whereas a holed putt is still showing its score at 1.1
    // s.
    Run(1.1f);
    EXPECT_TRUE(rolled);
    EXPECT_TRUE(Preview().splineBallMoveRenderer->startImage->GetNode()->IsActive());
}

TEST_F(ShotScreenPutt, TooFastPuttShowsWarning) {
    const Aim holingAim = FindAim([this] { return View().IsInHole(); });
    // The colour has to be read while the view still has the holing aim, before the next search
    // changes it.
    const Color calm = Preview().splineRenderer1->color;
    // Starts at the holing pull, so the pull found here is at least as strong. The result isn't
    // needed, since the view keeps the aim.
    FindAim([this] { return View().IsSpeedTooFast(); }, holingAim.pull);
    EXPECT_NE(Preview().splineRenderer1->color, calm);
    Run(0.8f);
    EXPECT_EQ(Preview().speedTooFastText->alpha, 1);
    EXPECT_FALSE(View().IsInHole());

    View().Aim(holingAim.pull, holingAim.angle);
    EXPECT_EQ(Preview().splineRenderer1->color, calm);
    // The shaken object is back in place at once, while the text gets 0.4 s to fade.
    EXPECT_EQ(Preview().shakenOnWarning->LocalPosition(), Vec3());
    Run(0.4f);
    EXPECT_EQ(Preview().speedTooFastText->alpha, 0);
}

// Whatever surrounds the green: a lake, a stream, or sand that cuts into it.
TEST_F(ShotScreenPutt, GreenIsSeenUnderBallAndHoleOnEachMap) {
    // Keeps a copy of the mesh that the ground draws, so that its colours can be looked up by
    // position. Each call of ModifyMesh replaces the copy before.
    struct MeshCopy final : MeshModifier {
        MeshData mesh;
        void ModifyMesh(MeshData& original) override { mesh = original; }
        // True if the topmost triangle at this point has the green's colour: all other greens are darker.
        bool IsGreenAt(Vec2 point) const {
            // Goes from the last triangle to the first, because later triangles are painted over
            // earlier ones. The first one that contains the point decides the result.
            for (std::size_t end = mesh.indices.size(); end > 0; end -= 3) {
                // The remainder closes the triangle: for i = 3 it gives corner 0 again, the end of
                // the third side.
                const auto corner = [&](std::size_t i) { return mesh.vertices[mesh.indices[end - 1 - i % 3]]; };
                int sidesWithPointOnLeft = 0;
                for (std::size_t i = 0; i < 3; ++i) {
                    const Vec2 start = corner(i).position, side = corner(i + 1).position - start;
                    // Adds 1 if the cross product puts the point on the left of this side. For the
                    // triangle (0,0), (4,0), (0,4), the point (1,1) gets 3 and the point (5,1)
                    // gets 2. A count of 0 or 3 means inside, whichever way the corners run; 1 or
                    // 2 means outside.
                    sidesWithPointOnLeft += side.x * (point.y - start.y) > side.y * (point.x - start.x);
                }
                const Color color = corner(0).color;
                if (sidesWithPointOnLeft % 3 == 0) return color.g > 0.65f && color.g > std::max(color.r, color.b);
            }
            return false;
        }
    } drawn;
    Recording painter;
    painter.Begin(720, 1280, true);
    Brush brush(painter, {}, {});
    brush.meshModifier = &drawn;

    CourseMaps maps;
    for (const auto& file : std::filesystem::directory_iterator("assets/PvpMap")) {
        const std::string id = file.path().stem();
        const MapInfo& map = *maps.GetMapInfo(id);
        // The result is dereferenced directly, so each map in the folder needs a GREEN ground.
        const GroundInfo& green = *std::ranges::find(map.grounds, Ground::GREEN, &GroundInfo::type);
        for (std::size_t i = 0; i < 3; ++i) {  // from three sides, close to the edge
            // Spreads the three balls around the outline: with 12 corners, they are near corners
            // 0, 4 and 8.
            const std::size_t corner = i * green.polyX.size() / 3;
            // Nine tenths of the way from the hole to the corner: a hole at 100 and a corner at
            // 110 give 109.
            const Vector2Double ball{std::lerp(map.holePos.x, green.polyX[corner], 0.9),
                                     std::lerp(map.holePos.y, green.polyY[corner], 0.9)};
            Preview().Show(map, LieAt(map, ball, Ground::GREEN), 1);
            GreenGround& ground = *Preview().ground;
            ground.Draw(brush);
            // Converts to the ground's own coordinates, in which the mesh is looked up.
            const auto positionOf = [&](const RectTransform& mark) {
                const Vec3 position = mark.WorldPosition();
                return ground.Rect()->ToLocal({position.x, position.y});
            };
            const Vec2 ballPosition = positionOf(*Preview().holePanel->ParentRect());
            // Where the outline bends inwards, a point between hole and corner can lie off the
            // green. The simulation therefore says what to expect at the ball, while the hole must
            // be on green each time.
            const bool isBallOnGreen =
                Preview().Simulation().Ball().GetGroundInfo(ball.x, ball.y).type == Ground::GREEN;
            EXPECT_EQ(drawn.IsGreenAt(ballPosition), isBallOnGreen) << id << ", ball " << i;
            EXPECT_EQ(ground.IsGreenAt(ballPosition), isBallOnGreen) << id << ", ball " << i << ": slope arrows";
            EXPECT_TRUE(drawn.IsGreenAt(positionOf(*Preview().holePanel))) << id << ", hole from ball " << i;
        }
    }
}

TEST_F(ShotScreenPutt, GreenStaysUnderBallWhenWindowIsResized) {
    // Measures the ball relative to the ground, so the two may move on the screen as long as they
    // move together.
    const auto ballOnGround = [this] {
        const Vec3 ball = Preview().holePanel->ParentRect()->WorldPosition();
        return Preview().ground->Rect()->ToLocal({ball.x, ball.y});
    };
    const Vec2 before = ballOnGround();
    Canvas::SetWindowSize(720, 1560);
    EXPECT_NEAR(ballOnGround().y, before.y, 0.1f);
}

TEST_F(ShotScreenPutt, LandIsSeenFromWhereBallWasPutted) {
    BallGround& ground = *Screen().ballGround;
    // Taken before the stroke below is added, because the lie changes once the match has a stroke
    // that ended in the hole.
    const Vector2Double ball = PositionOf(*Screen().state.mapInfo, Screen().state.CurrentLie());
    EXPECT_EQ(Vector2Double::Distance(ground.landAhead->Ball(), ball), 0);
    EXPECT_FALSE(Controls().ballShadow->IsActive()) << "the ball lies on the green";
    LG::Match().MyReportData()->add_strikes()->set_m(static_cast<int>(Ground::HOLE));
    ground.Refresh();
    EXPECT_EQ(Vector2Double::Distance(ground.landAhead->Ball(), ball), 0) << "the ball has dropped";
}

// The server gets exactly the putt whose line was shown, and the ball starts without waiting.
TEST_F(ShotScreenPutt, ReleaseSendsPreviewedPutt) {
    Press();
    Move({-12, 70});
    Run(0.1f);
    // Read before the finger is lifted, and the lift is at the same point, so what is sent can be
    // compared with what was previewed.
    const SentSwing previewedSwing = View().SwingToSend();
    Lift({-12, 70});
    EXPECT_EQ(TakeSentStrength(), previewedSwing.strength);
    EXPECT_GT(previewedSwing.strength, 1'000'000);
    EXPECT_TRUE(Preview().splineBallMoveRenderer->IsActiveAndEnabled());
    EXPECT_EQ(Screen().shotTalk->comments->alpha, 1);
    Run(0.3f);
    EXPECT_EQ(Screen().shotTalk->comments->alpha, 0) << "they are about the stroke before";
}
}  // namespace
