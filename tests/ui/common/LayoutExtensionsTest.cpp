// Tests positions and sizes: two rectangles, the shape of the screen, a title between lines, a row that closes its
// gaps.
#include "engine/canvas/CanvasFixture.h"
#include "ui/common/Extensions.h"
#include "ui/common/LayoutExtensions.h"
#include "ui/common/RectTransformExtensions.h"

using namespace RectTransformExtensions;
using testing::ElementsAre;

namespace {
using LayoutExtensions = CanvasTest;

// The first row worked out: the fixed box spans -50 to 50 and -30 to 30, the other one 10 to 110
// and -10 to 50. They share 40 by 40.
TEST_F(LayoutExtensions, OverlapAreaCoversOnlyTheSharedPart) {
    Canvas::SetWindowSize(1440, 2560);
    const RectTransform* fixed = MakeImage("Fixed", {100, 60})->Rect();
    const struct {
        Vec2 size, position;
        float overlapArea;
    } rows[] = {{{100, 60}, {60, 20}, 40 * 40},  // the corners overlap
                {{20, 10}, {0, 0}, 20 * 10},     // inside
                {{100, 60}, {100, 0}, 0},        // the edges touch
                {{10, 10}, {200, 0}, 0}};
    for (const auto& row : rows) {
        const RectTransform* other = MakeImage("Other", row.size, row.position)->Rect();
        EXPECT_EQ(IsOverlap(fixed, other), row.overlapArea > 0);
        EXPECT_FLOAT_EQ(GetOverlapAreaFromWorld(fixed, other), row.overlapArea);
        // In this window a canvas unit is 2 pixels, so an area counts 4 times as much on the
        // screen. The arguments are swapped because their order must not matter.
        EXPECT_FLOAT_EQ(GetOverlapAreaFromScreen(other, fixed), row.overlapArea * 4);
    }
    // From the middle of the window at (720, 1280), 50 units to the left are 100 pixels and 30
    // units up are 60. Screen y grows upwards.
    EXPECT_EQ(GetLeftTopFromScreen(fixed), (Vec2{620, 1340}));
    EXPECT_FLOAT_EQ(GetWidthFromScreen(fixed), 200);
    EXPECT_FLOAT_EQ(GetTopPosFromViewport(fixed), 1340 / 2560.0f);
}

TEST_F(LayoutExtensions, WindowPositionIsConvertedToLocalPosition) {
    Canvas::SetWindowSize(1440, 2560);
    RectTransform* const rect = MakeImage("Rect", {100, 60}, {10, -20})->Rect();
    rect->SetScale({2, 2, 1});
    // The point lies 40 pixels, or 20 units, right of the middle. Seen from the rectangle at (10,
    // -20) that is (10, 20), and its scale of 2 halves it to (5, 10).
    EXPECT_EQ(Utility::ConvertScreenPositionToLocalPosition(rect, {760, 1280}), (Vec3{5, 10, 0}));
}

TEST_F(LayoutExtensions, LayerAndTagApplyToHiddenNodesToo) {
    Node* const top = MakeImage("Top", {10, 10})->GetNode();
    // The lowest node is active itself and only its parent is hidden, so the walk must pass
    // through an inactive node to reach it.
    Node* const hiddenChild =
        RectTransform::Create("Below", RectTransform::Create("Hidden", top)->GetNode())->GetNode();
    hiddenChild->Parent()->SetActive(false);
    Utility::SetLayer(top, 5);
    Utility::SetTag(top, "player");
    EXPECT_EQ(hiddenChild->layer, 5);
    EXPECT_EQ(hiddenChild->tag, "player");
}

TEST_F(LayoutExtensions, PositionFollowsTheShapeOfTheScreen) {
    Node* const node = RectTransform::Create("Fitted", page->GetNode(), {10, 10})->GetNode();
    // Hidden while the component is added, so both heights are set before it is first enabled.
    node->SetActive(false);
    auto* component = node->Add<FixAnchoredPositionYByScreenTComponent>();
    component->y169 = 20;
    component->y219 = 80;
    node->SetActive(true);
    const struct {
        int width, height;
        float expectedY;
    } rows[] = {{720, 1280, 20}, {900, 2100, 80}, {1536, 2048, 20}, {720, 2400, 80}, {720, 1480, 50}};
    // The ratio of height to width is interpolated between 16:9 and 21:9 and clamped outside. 1480
    // / 720 = 2.056 is halfway between 1.778 and 2.333, which gives 50, while 2048 / 1536 = 1.333
    // stays at 20.
    for (const auto& row : rows) {
        Canvas::SetWindowSize(row.width, row.height);
        Scene::RunFrame(0.01);
        EXPECT_NEAR(RectTransform::Of(node)->AnchoredPosition().y, row.expectedY, 0.01)
            << row.width << "x" << row.height;
    }
}

TEST_F(LayoutExtensions, LinesFillTheSpaceBesideTheTitle) {
    RectTransform* const row = RectTransform::Create("Row", page->GetNode(), {400, 40});
    auto* title = row->GetNode()->Add<SettingSubTitleItem>();
    auto* text = RectTransform::Create("Text", row->GetNode())->GetNode()->Add<Text>();
    RectTransform* const left = RectTransform::Create("Left", row->GetNode(), {10, 2});
    RectTransform* const right = RectTransform::Create("Right", row->GetNode(), {10, 2});
    title->settingSubTitleItem.Set(row);
    title->lineImageLeft.Set(left);
    title->lineImageRight.Set(right);
    title->subTitleText.Set(text);
    text->size = 20;  // letters are 10 wide
    // `Sound` is 50 wide, which leaves (400 - 50) / 2 = 175 on each side, and a line is 60 shorter
    // than that. The long title is 370 wide, so the result would be negative and is held at 0.
    for (const auto& [words, width] :
         {std::pair("Sound", 115), std::pair("A title that leaves no room for lines", 0)}) {
        text->text = words;
        title->ChangeLineWidth();
        EXPECT_FLOAT_EQ(left->Width(), width);
        EXPECT_FLOAT_EQ(right->Width(), width);
    }
}

TEST_F(LayoutExtensions, RowClosesTheGapOfAHiddenChild) {
    RectTransform* const row = RectTransform::Create("Row", page->GetNode(), {10, 10});
    auto* adapter = row->GetNode()->Add<HorizontalAdapter>();
    adapter->Gap = 5;
    adapter->Animaction = false;
    std::vector<Node*> children;
    for (const float width : {20, 30, 40}) {
        children.push_back(RectTransform::Create("Child", row->GetNode(), {width, 10})->GetNode());
    }
    adapter->Calculate();
    // Each child begins where the previous one ends plus the gap: 20 + 5 = 25, then 25 + 30 + 5 =
    // 60.
    EXPECT_THAT(adapter->targetPos, ElementsAre(0, 25, 60));
    children[1]->SetActive(false);
    adapter->Calculate();
    // The hidden child keeps its entry but takes no room and no gap, so the next one moves to 25.
    // The row then ends at 25 + 40 = 65, without a gap behind the last child.
    EXPECT_THAT(adapter->targetPos, ElementsAre(0, 25, 25));
    EXPECT_FLOAT_EQ(row->Width(), 65);
    adapter->Animaction = true;
    children[1]->SetActive(true);
    adapter->Calculate();
    // With animation on, one call covers a tenth of the remaining way: from 25 toward 60 that is
    // 3.5. The positions thus hold the current state of the movement, not its end.
    EXPECT_FLOAT_EQ(adapter->targetPos[2], 25 + 35 * 0.1f);
}
}  // namespace
