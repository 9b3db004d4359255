/*
 * Checks what the canvas sends to a painter, and the geometry and motion beneath it. The drawing
 * tests build a few nodes under the fixture's page and compare the recorded calls as text. These
 * are in window pixels with y running down from the top, while nodes are placed from the middle
 * with y upwards. Other tests read meshes, rectangles, the camera and tweens directly, and advance
 * time by running frames of a chosen length.
 */
#include "CanvasFixture.h"
#include "FakePainter.h"
#include "engine/canvas/Button.h"
#include "engine/canvas/Group.h"
#include "engine/canvas/Mask.h"
#include "engine/canvas/Motion.h"
#include "engine/canvas/Occluder.h"
#include "engine/canvas/Shapes.h"

namespace {
using testing::ElementsAre;
using testing::FloatNear;
using testing::SizeIs;

class DrawingTest : public CanvasTest {
protected:
    void SetUp() override {
        CanvasTest::SetUp();
        painter = std::make_shared<FakePainter>();
        CanvasBackend::Set(std::shared_ptr<Painter>(painter));
    }
    void TearDown() override {
        // The backend is set through a static function, so the painter is taken out here;
        // otherwise it would stay in place after the test has ended.
        CanvasBackend::Set(std::shared_ptr<Painter>());
        CanvasTest::TearDown();
    }
    const std::vector<std::string>& DrawCalls() {
        Canvas::Draw();
        return painter->calls;
    }
    static SpritePtr MakeSprite(Insets slice = {}) {
        auto sprite = std::make_shared<Sprite>();
        sprite->texture = std::make_shared<Texture>();
        sprite->texture->width = sprite->texture->height = 100;
        sprite->source = {10, 10, 30, 30};
        sprite->size = {30, 30};
        sprite->slice = slice;
        return sprite;
    }
    std::shared_ptr<FakePainter> painter;
};

TEST_F(DrawingTest, UnrotatedPicturesAreCopiedAndRotatedOnesBecomeTriangles) {
    Image* image = MakeImage("image", {60, 40}, {0, 100});
    image->sprite = MakeSprite();
    // The window's middle is (360, 640). An image of 60 x 40 whose middle lies 100 higher has its
    // left edge at 360 - 30 = 330 and its top at 640 - 100 - 20 = 520.
    EXPECT_THAT(DrawCalls(), ElementsAre("copy 10 10 30 30 to 330 520 60 40 alpha 1.00"));
    image->fill = 0.5f;
    image->fillFrom = FillFrom::Right;
    EXPECT_THAT(DrawCalls(), ElementsAre("copy 25 10 15 30 to 360 520 30 40 alpha 1.00"));
    image->fill = 1;
    image->Rect()->SetScale({-1, 1, 1});
    EXPECT_THAT(DrawCalls(), ElementsAre("copy 10 10 30 30 to 390 520 -60 40 alpha 1.00"));
    image->Rect()->SetScale({1, 1, 1});
    image->sprite = MakeSprite({0, 10, 0, 10});
    // The slices keep the upper and lower 10 pixels at their height, and the middle row takes what
    // is left, 40 - 20 = 20.
    EXPECT_THAT(DrawCalls(), ElementsAre("copy 10 10 30 10 to 330 520 60 10 alpha 1.00",
                                         "copy 10 20 30 10 to 330 530 60 20 alpha 1.00",
                                         "copy 10 30 30 10 to 330 550 60 10 alpha 1.00"));
    image->sprite = MakeSprite();
    image->Rect()->SetRotation(30);
    EXPECT_THAT(DrawCalls(), ElementsAre("14 triangles")) << "the box and its soft rim";
    image->sprite = MakeSprite({0, 10, 0, 10});
    EXPECT_THAT(DrawCalls(), ElementsAre("30 triangles")) << "three boxes, and one rim around them";
    image->Rect()->SetAnchoredPosition({1000, 0});
    EXPECT_THAT(DrawCalls(), ElementsAre()) << "out of sight";
}

// A beam of light is narrowest and brightest at the lamp. Its soft edge must be as wide there as elsewhere.
TEST(DrawMesh, SoftEdgeIsEquallyWideAtSharpCorners) {
    MeshData beam;
    beam.AddSoftEdge(std::array{beam.AddVertex({0, 0}), beam.AddVertex({-20, -400}), beam.AddVertex({20, -400})}, 2);
    float right = 0;  // right end of the soft edge at the lamp
    for (const MeshVertex& vertex : beam.vertices)
        if (vertex.position.y > -1) right = std::max(right, vertex.position.x);
    // The right side leans by 20 in 400, so a step of 2 at right angles to it moves the corner by
    // 1.998 in x. Extending both shifted sides until they meet would instead put a tip about 40
    // units above the lamp.
    EXPECT_NEAR(right, 2, 0.1f);
}

// Frames are drawn only when something has changed or is moving.
TEST_F(DrawingTest, UnchangedFramesAreNotDrawnAgain) {
    struct Counter : FakePainter {
        int frames = 0;
        void Begin(int, int, bool) override { ++frames; }
    };
    const auto counter = std::make_shared<Counter>();
    CanvasBackend::Set(std::shared_ptr<Painter>(counter));
    Image* image = MakeImage("image", {60, 40});
    const auto countDrawnFrames = [&] {
        counter->frames = 0;
        for (int frame = 0; frame < 6; ++frame) Scene::RunFrame(0.1);
        return counter->frames;
    };
    EXPECT_EQ(countDrawnFrames(), 1);
    EXPECT_EQ(countDrawnFrames(), 0);
    image->SetAlpha(0.5f);
    EXPECT_EQ(countDrawnFrames(), 1);
    Canvas::SetWindowSize(720, 1280);  // also called when a covered window becomes visible again
    EXPECT_EQ(countDrawnFrames(), 1);
    Motion::AnchoredPosition(image->Rect(), {50, 0}, 0.2f).SetDelay(0.25f);
    // The six frames last 0.6 s. The image rests for 0.25 s and then moves for 0.2 s, so several
    // frames must be drawn, but the exact number is left open.
    EXPECT_GE(countDrawnFrames(), 3);
    image->shine = true;
    EXPECT_GE(countDrawnFrames() + countDrawnFrames() + countDrawnFrames() + countDrawnFrames(), 6);
}

TEST_F(DrawingTest, GraphicsBehindOpaqueOneAreNotDrawn) {
    struct Cover : Image, Occluder {
        Box OpaqueBox() const override { return Rect()->LocalBox(); }
    };
    MakeImage("hidden", {100, 100.001f});  // the same edges, apart from a rounding error
    MakeImage("longer", {100, 102});
    Cover* cover = RectTransform::Create("cover", page->GetNode(), {100, 100})->GetNode()->Add<Cover>();
    MakeImage("in front", {10, 10});
    // "hidden" sticks out by 0.0005 above and below and still counts as covered. "longer" sticks
    // out by 1 and is drawn whole, from 640 - 51 = 589.
    EXPECT_THAT(DrawCalls(), ElementsAre("fill 310 589 100 102 alpha 1.00", "fill 310 590 100 100 alpha 1.00",
                                         "fill 355 635 10 10 alpha 1.00"));
    cover->SetAlpha(0.5f);
    EXPECT_THAT(DrawCalls(), SizeIs(4)) << "one can see through the cover";
}

TEST_F(DrawingTest, GroupAlphasMultiplyAndMasksAreAppliedOnce) {
    Image* outer = MakeImage("outer", {100, 100});
    outer->drawn = false;
    outer->GetNode()->Add<Mask>();
    Group::Of(outer->GetNode())->alpha = 0.5f;
    Image* inner = MakeImage("inner", {60, 60}, {}, outer->Rect());
    Group::Of(inner->GetNode())->alpha = 0.5f;
    inner->GetNode()->Add<Mask>()->shape = MaskShape::Circle;
    MakeImage("deep", {10, 10}, {}, inner->Rect());
    MakeImage("gone", {10, 10}, {80, 0}, outer->Rect());
    MakeImage("after", {10, 10});
    // The rectangular mask becomes a clip, the circle a mask. The inner image is filled before its
    // own mask starts, so that mask applies to its children alone. The alphas give 0.5 x 0.5 =
    // 0.25, and "after", which is outside both groups, keeps 1. "gone" begins 75 to the right of
    // the middle, beyond the outer mask's 50.
    EXPECT_THAT(DrawCalls(),
                ElementsAre("clip 310 590 100 100", "fill 330 610 60 60 alpha 0.25", "Circle 330 610 60 60",
                            "fill 355 635 10 10 alpha 0.25", "unmask", "unclip", "fill 355 635 10 10 alpha 1.00"));

    // The inner mask now covers the whole window, so nothing needs to be cut off. The button halves the alpha, because
    // it is not interactable.
    inner->Rect()->SetSizeDelta({3000, 3000});
    inner->drawn = false;
    inner->GetNode()->Find("deep")->Add<Button>()->interactable = false;
    // 0.25 x 0.5 is exactly 0.125, a tie that is written with two digits as 0.12.
    EXPECT_THAT(DrawCalls(), ElementsAre("clip 310 590 100 100", "fill 355 635 10 10 alpha 0.12", "unclip",
                                         "fill 355 635 10 10 alpha 1.00"));
}

TEST_F(DrawingTest, ANodeGetsItsRectangleWhenItIsFirstDrawn) {
    Node* plain = Node::Create("plain", page->GetNode());
    plain->Add<Image>();
    plain->Add<Button>()->interactable = false;  // must fade the image, though the node has no rectangle yet
    // This draw comes before the test asks for the rectangle or gives it a size. The second one
    // must show both that size and the button's fade to 0.5.
    Canvas::Draw();
    RectTransform::Of(plain)->SetSizeDelta({10, 10});
    EXPECT_THAT(DrawCalls(), ElementsAre("fill 355 635 10 10 alpha 0.50"));
}

// A MeshModifier gets the triangles of whatever graphic is on its node.
TEST_F(DrawingTest, MeshModifierReceivesTheMeshOfEveryGraphic) {
    class MeshRecorder : public Component, public MeshModifier {
    public:
        void ModifyMesh(MeshData& mesh) override {
            boxes.push_back({mesh.vertices[0].position.x, mesh.vertices[0].position.y,
                             mesh.vertices[2].position.x - mesh.vertices[0].position.x,
                             mesh.vertices[2].position.y - mesh.vertices[0].position.y});
        }
        std::vector<Box> boxes;
    };
    Image* image = MakeImage("image", {60, 40});
    auto* recorder = image->GetNode()->Add<MeshRecorder>();
    EXPECT_THAT(DrawCalls(), ElementsAre("2 triangles"));
    EXPECT_THAT(recorder->boxes, ElementsAre(Box{-30, -20, 60, 40}));
    image->GetNode()->Destroy();

    auto* text = RectTransform::Create("text", page->GetNode(), {100, 25})->GetNode()->Add<Text>();
    text->size = 20;
    text->text = "golf";
    recorder = text->GetNode()->Add<MeshRecorder>();
    EXPECT_THAT(DrawCalls(), ElementsAre("2 triangles"));
    // The fake letters are 20 / 2 = 10 wide, so four of them take 40. The texture is 20 high and
    // begins at the rectangle's top, 12.5, so its lower edge is at -7.5.
    EXPECT_THAT(recorder->boxes, ElementsAre(Box{-50, -7.5f, 40, 20}));
}

TEST_F(DrawingTest, MeshesAreBuiltAgainWhenOnlyTheWindowGetsWider) {
    class WideMesh final : public MeshGraphic {
    public:
        int builds = 0;

    protected:
        void BuildMesh(MeshData&) override { ++builds; }
    };
    const auto* const mesh = RectTransform::Create("mesh", page->GetNode(), {100, 100})->GetNode()->Add<WideMesh>();
    // At 1280 x 1280 the scale is still 1, because the height limits it, and just the canvas gets
    // wider. Setting 720 a second time must not build the mesh again.
    for (const auto& [width, builds] : {std::pair(720, 1), std::pair(720, 1), std::pair(1280, 2)}) {
        Canvas::SetWindowSize(width, 1280);
        DrawCalls();
        EXPECT_EQ(mesh->builds, builds);
    }
}

TEST_F(CanvasTest, TheContentLiesInTheMiddleOfEveryWindow) {
    // The scale is the smaller of width / 720 and height / 1280, and the canvas is the window
    // divided by it. The content stops growing at 720 x 1680: a canvas of 720 x 1800 gets 1680 in
    // height, one of 960 x 1280 gets 720 in width.
    const struct {
        int width, height;
        float scale;
        Vec2 canvas, content;
    } rows[] = {
        {720, 1280, 1, {720, 1280}, {720, 1280}},     {1080, 2340, 1.5f, {720, 1560}, {720, 1560}},
        {1080, 2700, 1.5f, {720, 1800}, {720, 1680}}, {1536, 2048, 1.6f, {960, 1280}, {720, 1280}},
        {360, 640, 0.5f, {720, 1280}, {720, 1280}},
    };
    for (const auto& row : rows) {
        Canvas::SetWindowSize(row.width, row.height);
        const InterfaceCamera& camera = Canvas::Camera();
        EXPECT_EQ(camera.PixelsPerUnit(), row.scale);
        EXPECT_EQ(RectTransform::Of(Canvas::Main().GetNode())->Size(), row.canvas);
        EXPECT_EQ(Canvas::Main().Content()->Size(), row.content);
        const Vec2 corner = camera.WorldToWindow({-360, -640});
        EXPECT_THAT(corner.x, FloatNear(static_cast<float>(row.width) / 2 - 360 * row.scale, 0.01f));
        EXPECT_EQ(camera.WindowToWorld(corner), (Vec2{-360, -640}));
        EXPECT_EQ(camera.WorldToView({0, 0}), (Vec2{0.5f, 0.5f}));
    }
}

TEST_F(CanvasTest, RectanglesFollowTheirAnchors) {
    RectTransform* card = RectTransform::Create("card", page->GetNode(), {200, 100});
    RectTransform* edge = RectTransform::Create("edge", card->GetNode());
    edge->Stretch({10, 20, 30, 40});
    // The insets are left, top, right and bottom: 200 - 10 - 30 = 160 and 100 - 20 - 40 = 40.
    // Corner 0 is the lower left one.
    EXPECT_EQ(edge->Size(), (Vec2{160, 40}));
    EXPECT_EQ(edge->WorldCorners()[0], (Vec2{-90, -10}));
    EXPECT_EQ(edge->TopRightOffset(), (Vec2{-30, -20}));
    edge->SetPivot({0, 1});
    edge->SetWidth(50);
    card->SetSizeDelta({300, 100});
    // The anchors still span the card, so the 100 units it gained are added to the 50.
    EXPECT_EQ(edge->Width(), 150);

    card->SetRotation(-90);
    EXPECT_EQ(card->Rotation(), 270);
    card->SetScale({1, -1, 1});
    // Corner 1 is the upper left one, (-150, 50) in the card. Mirroring makes it (-150, -50), and
    // the turn by -90 degrees takes it to (-50, 150).
    const Vec2 topLeft = card->WorldCorners()[1];
    EXPECT_THAT(topLeft.x, FloatNear(-50, 0.01f));
    EXPECT_THAT(topLeft.y, FloatNear(150, 0.01f));

    // With a new parent, `edge` stays where it is on the screen.
    const auto corners = edge->WorldCorners();
    edge->SetParent(page->GetNode(), true);
    for (int i = 0; i < 4; ++i) {
        EXPECT_THAT(edge->WorldCorners()[i].x, FloatNear(corners[i].x, 0.01f));
        EXPECT_THAT(edge->WorldCorners()[i].y, FloatNear(corners[i].y, 0.01f));
    }
}

TEST_F(CanvasTest, RotationTakesShorterWayAndKillingItLeavesFadeRunning) {
    Image* image = MakeImage("image", {10, 10});
    RectTransform* rect = image->Rect();
    rect->SetRotation(350);
    Motion::RotateTo(rect, 10, 0.1f).SetEase(Ease::Linear);
    Motion::Alpha(image, 0, 0.1f).SetEase(Ease::Linear);
    Scene::RunFrame(0);
    Scene::RunFrame(0.05);
    // Half of the 0.1 s has passed. The shorter way from 350 to 10 leads through 360, which is
    // reached just now. The remainder brings both 359.99 and 0.01 close to 0.
    EXPECT_THAT(std::remainder(rect->Rotation(), 360.0f), FloatNear(0, 0.01f));
    EXPECT_THAT(image->Alpha(), FloatNear(0.5f, 0.01f));
    // The turn belongs to the rectangle and the fade to the image, so one tween is killed and the
    // fade still reaches its end.
    EXPECT_EQ(Tweens::Kill(rect), 1);
    Scene::RunFrame(0.05);
    EXPECT_EQ(image->Alpha(), 0);

    rect->SetRotation(10);
    Motion::RotateBy(rect, -720, 0.1f).SetEase(Ease::Linear);
    Scene::RunFrame(0);
    Scene::RunFrame(0.025);
    // A quarter of -720 is -180, and 10 - 180 = -170 is reported as 190. RotateBy keeps its full
    // turns, unlike RotateTo.
    EXPECT_THAT(rect->Rotation(), FloatNear(190, 0.01f));
}
}  // namespace
