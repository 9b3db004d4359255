// The radar chart: its grid of lines and the shape on it.
#include "LogCapture.h"
#include "engine/canvas/CanvasFixture.h"
#include "ui/common/Radar.h"

using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

namespace {
// Builds a radar chart out of bare nodes and measures what its two components draw. The fixture
// fills their fields by hand; the tests then draw through grid or graph and read back rectangles,
// corner distances and logged lines. Both tests end with too few corners or values, which must
// leave a known state and one log line.
class RadarTest : public CanvasTest {
protected:
    void SetUp() override {
        CanvasTest::SetUp();
        Node* const root = RectTransform::Create("Radar", page->GetNode(), {200, 200})->GetNode();
        // The root stays inactive until the fields are filled, so neither component is active
        // while a reference is missing.
        root->SetActive(false);
        const auto addChild = [&](const char* name) { return RectTransform::Create(name, root, {200, 200}); };
        grid = root->Add<RegularPolygonDraw>();
        graph = root->Add<PropertyGraph>();
        RectTransform* const line = addChild("Line");
        // The template is hidden and lies beside the container, not in it, so it does not count as
        // a drawn line.
        line->GetNode()->SetActive(false);
        grid->lineTemplate.Set(line);
        grid->lineContainer.Set(addChild("Lines"));
        grid->polygonBg.Set(addChild("Ground")->GetNode()->Add<Polygon>());
        graph->polygon.Set(addChild("Shape")->GetNode()->Add<Polygon>());
        for (int i = 0; i < 5; ++i) graph->dots.Bind(addChild("Dot")->GetNode());
        root->SetActive(true);
    }
    std::vector<const RectTransform*> VisibleLines() const {
        std::vector<const RectTransform*> lines;
        for (Node* line : grid->lineContainer->GetNode()->Children()) {
            // Hidden lines may remain in the container; only those switched on belong to the
            // current drawing.
            if (line->IsActiveSelf()) lines.push_back(RectTransform::Of(line));
        }
        return lines;
    }
    RegularPolygonDraw* grid = nullptr;
    PropertyGraph* graph = nullptr;
    LogCapture log;
};

TEST_F(RadarTest, GridHasRingsAndSpokes) {
    grid->DrawPolygonWithRadarLine(6);
    // Four rings of 6 sides and 6 spokes: 4 * 6 + 6 = 30.
    ASSERT_EQ(VisibleLines().size(), 30u);
    // The sides of a hexagon are as long as its radius. First come the rings of 25, 50, 75 and 100, then the spokes.
    for (int ring = 0; ring < 4; ++ring) EXPECT_NEAR(VisibleLines()[ring * 6]->Width(), 25 * (ring + 1), 0.01);
    EXPECT_FLOAT_EQ(VisibleLines()[24]->Height(), 100);
    EXPECT_EQ(VisibleLines()[24]->AnchoredPosition(), (Vec2{0, 50}));
    // The second spoke points to the top right, where the first side ends.
    EXPECT_NEAR(VisibleLines()[25]->Rotation(), 300, 0.01);
    // Two corners make no polygon: the lines vanish, but the background keeps its 6 sides.
    grid->DrawPolygonWithRadarLine(2);
    EXPECT_THAT(VisibleLines(), IsEmpty());
    EXPECT_EQ(grid->polygonBg->sides, 6);
    EXPECT_THAT(log.TakeLines(), ElementsAre(HasSubstr("RegularPolygonDraw")));
}

TEST_F(RadarTest, DotsFollowTheCornersOfTheGrowingShape) {
    graph->PlayAni({0.2f, 0.4f, 0.6f, 0.8f, 1}, true);
    const auto dot = [&](int i) { return graph->dots[i]->AnchoredPosition(); };
    // At its full value of 1 this dot stands at 18 degrees, 100 * sin 18 = 31 high. A height of 0
    // shows that the shape starts collapsed in the centre.
    EXPECT_NEAR(dot(4).y, 0, 0.01);
    for (int frame = 0; frame < 40; ++frame) Scene::RunFrame(1 / 60.);
    const auto& corners = graph->polygon->CornerDistancesFromCenter();
    ASSERT_EQ(corners.size(), 6u);
    // A value v ends at 0.05 + 0.95 * v, so 0.2 gives 0.24. The sixth corner repeats the first and
    // closes the outline.
    const float expected[] = {0.24f, 0.43f, 0.62f, 0.81f, 1, 0.24f};
    for (int i = 0; i < 6; ++i) EXPECT_NEAR(corners[i], expected[i], 0.0001);
    EXPECT_NEAR(dot(0).x, 0, 0.01);
    EXPECT_NEAR(dot(0).y, 24, 0.01);
    EXPECT_LT(dot(1).x, 0) << "counter-clockwise";
    EXPECT_GT(dot(4).x, 90);

    graph->DrawPolygon({1, 1, 1, 1}, false);
    EXPECT_THAT(graph->polygon->CornerDistancesFromCenter(), testing::Each(0.0f));
    EXPECT_THAT(log.TakeLines(), ElementsAre("GOLF: PropertyGraph , CheckPropertyCount , propertys.Length = 4"));
}
}  // namespace
