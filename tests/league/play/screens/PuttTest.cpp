// A putt on the real shot screen: its line, its warning and its roll.
#include <gmock/gmock.h>

#include <algorithm>

#include "engine/canvas/Recording.h"
#include "league/ball/CourseMaps.h"
#include "league/play/screens/FightScreen.h"

namespace {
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
        for (; pull <= 1; pull += 0.01f) {
            for (float angle = -5; angle <= 5; angle += 0.5f) {
                View().Aim(pull, angle);
                if (isFound()) return {pull, angle};
            }
        }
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
    Run(1.4f);
    EXPECT_TRUE(rolled);
}

TEST_F(ShotScreenPutt, MissedPuttStaysOutOfHole) {
    View().Aim(0.2f, 0);
    bool rolled = false;
    View().Roll([&] { rolled = true; });
    Run(1.1f);
    EXPECT_TRUE(rolled);
    EXPECT_TRUE(Preview().splineBallMoveRenderer->startImage->GetNode()->IsActive());
}

TEST_F(ShotScreenPutt, TooFastPuttShowsWarning) {
    const Aim holingAim = FindAim([this] { return View().IsInHole(); });
    const Color calm = Preview().splineRenderer1->color;
    FindAim([this] { return View().IsSpeedTooFast(); }, holingAim.pull);
    EXPECT_NE(Preview().splineRenderer1->color, calm);
    Run(0.8f);
    EXPECT_EQ(Preview().speedTooFastText->alpha, 1);
    EXPECT_FALSE(View().IsInHole());

    View().Aim(holingAim.pull, holingAim.angle);
    EXPECT_EQ(Preview().splineRenderer1->color, calm);
    EXPECT_EQ(Preview().shakenOnWarning->LocalPosition(), Vec3());
    Run(0.4f);
    EXPECT_EQ(Preview().speedTooFastText->alpha, 0);
}

// The lake's outline runs around the island, so a box on the green lies between its corners.
TEST_F(ShotScreenPutt, LakeDoesNotCoverIslandGreen) {
    struct MeshCopy final : MeshModifier {
        MeshData mesh;
        void ModifyMesh(MeshData& original) override { mesh = original; }
    } copy;
    CourseMaps maps;
    const MapInfo& map = *maps.GetMapInfo("30006");
    const Lie ball = LieAt(map, {map.holePos.x + 4, map.holePos.y}, Ground::GREEN);
    Preview().ground->Show(map, PuttSimulation(map, ball, 1));
    Recording painter;
    painter.Begin(720, 1280, true);
    Brush brush(painter, {}, {});
    brush.meshModifier = &copy;
    Preview().ground->Draw(brush);
    EXPECT_TRUE(std::ranges::any_of(copy.mesh.vertices, [](const auto& corner) {
        return corner.color.g > corner.color.b;
    })) << "all is blue";
}

TEST_F(ShotScreenPutt, LandAroundPuttsIsSeenFromLastLieOffGreen) {
    const BallGround& ground = *Screen().ballGround;
    ASSERT_TRUE(ground.lieImage->GetNode()->IsActive());
    EXPECT_EQ(ground.lieImage->sprite.Get()->name, "Icons/ground/fairway");
    EXPECT_FALSE(ground.ballShadow->IsActive()) << "the ball lies on the green";
}

// The server gets exactly the putt whose line was shown, and the ball starts without waiting.
TEST_F(ShotScreenPutt, ReleaseSendsPreviewedPutt) {
    Press();
    Move({-12, 70});
    Run(0.1f);
    const SentSwing previewedSwing = View().SwingToSend();
    Lift({-12, 70});
    EXPECT_EQ(TakeSentStrength(), previewedSwing.strength);
    EXPECT_GT(previewedSwing.strength, 1'000'000);
    EXPECT_TRUE(Preview().splineBallMoveRenderer->IsActiveAndEnabled());
}
}  // namespace
