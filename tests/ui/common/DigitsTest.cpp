// Texts made of sprites, and outlines.
#include "LogCapture.h"
#include "engine/canvas/CanvasFixture.h"
#include "ui/common/ImageFont.h"
#include "ui/common/MyOutline.h"

using testing::ElementsAre;
using testing::IsEmpty;
using testing::SizeIs;

namespace {
// Digits 20 wide and 30 high, a narrow comma, nothing else.
class DigitSprites final : public SpriteSource {
public:
    SpritePtr FindIcon(const std::string&) override { return nullptr; }
    SpritePtr FindInAtlas(const std::string& atlas, const std::string& name) override {
        // Counts each lookup, failed ones included, so that a test can tell a skipped layout from
        // a repeated one.
        ++requestCount;
        if (atlas != "SpriteAtlas/digits" || !name.starts_with("gold_")) return nullptr;
        // Only the last character decides: a digit is 20 wide, and `a` stands for the comma, 8
        // wide. Other endings give null, as a missing sprite does.
        const char letter = name.back();
        if (letter != 'a' && (letter < '0' || letter > '9')) return nullptr;
        auto sprite = std::make_shared<Sprite>();
        sprite->name = name;
        sprite->size = {letter == 'a' ? 8.0f : 20.0f, 30};
        return sprite;
    }
    std::vector<std::string> SpriteNames(const std::string&) override { return {}; }
    int requestCount = 0;
};

class DigitsTest : public CanvasTest {
protected:
    void SetUp() override {
        CanvasTest::SetUp();
        CanvasBackend::Set(std::static_pointer_cast<SpriteSource>(sprites));
        RectTransform* rect = RectTransform::Create("Digits", page->GetNode(), {5, 5});
        font = rect->GetNode()->Add<ImageFont>();
        // Together these two fields must lead to the atlas `SpriteAtlas/digits` and to names such
        // as `gold_7`, or the source above returns null.
        font->spriteAtlasName = "digits";
        font->perfix = "gold_";
    }
    void TearDown() override {
        CanvasBackend::Set(std::shared_ptr<SpriteSource>());
        CanvasTest::TearDown();
    }
    // Where the visible glyphs begin, counted from the middle.
    std::vector<int> GlyphPositions() const {
        // Hidden children are skipped because glyph nodes of a longer, earlier text stay in the
        // tree.
        std::vector<int> positions;
        for (const Node* child : font->GetNode()->Children()) {
            if (child->IsActive())
                positions.push_back(static_cast<int>(child->Get<RectTransform>()->LocalPosition().x));
        }
        return positions;
    }
    std::shared_ptr<DigitSprites> sprites = std::make_shared<DigitSprites>();
    ImageFont* font = nullptr;
};
}  // namespace

TEST_F(DigitsTest, DigitsAreLaidOutSideBySide) {
    font->text = "1,234";
    // Glyphs stand 2 apart: 4 * 20 + 8 + 4 * 2 = 96, so the first begins at -48, the comma at -48
    // + 22 = -26 and the next digit at -26 + 10 = -16.
    EXPECT_THAT(GlyphPositions(), ElementsAre(-48, -26, -16, 6, 28));
    EXPECT_EQ(font->NowRectTrans()->Size(), (Vec2{96, 30}));
    const int requestCount = sprites->requestCount;
    font->text = "1,234";
    font->RefreshStringImage(true);
    EXPECT_EQ(sprites->requestCount, requestCount) << "the same text is laid out once";

    LogCapture log;
    font->text = "5 6";
    // The space has an active node of its own, at -5. It is 10 wide: 20 + 2 + 10 + 2 + 20 = 54,
    // which begins at -27.
    EXPECT_THAT(GlyphPositions(), ElementsAre(-27, -5, 7)) << "a space is `spaceWidth` wide";
    EXPECT_THAT(log.TakeLines(), IsEmpty());
    font->text = "7x";
    // A letter without a sprite takes the room of a space, 20 + 2 + 10, and is logged once.
    EXPECT_EQ(font->NowRectTrans()->Width(), 32);
    EXPECT_THAT(log.TakeLines(), SizeIs(1));
    font->text = "  ";
    EXPECT_THAT(GlyphPositions(), IsEmpty());
    EXPECT_EQ(font->NowRectTrans()->Size(), Vec2{});

    font->GetNode()->SetActive(false);
    font->text = "1,0";
    font->GetNode()->SetActive(true);
    // 20 + 2 + 8 + 2 + 20. With the width of a space in place of the comma's it would be 54.
    EXPECT_EQ(font->NowRectTrans()->Width(), 52) << "a comma that was set while the text was hidden must count, too";
    Node* copy = font->GetNode()->Copy(page->GetNode());
    // Five nodes, from the longest text so far, `1,234`. The copy takes the spare ones along.
    EXPECT_THAT(copy->Children(), SizeIs(5));
    copy->Get<ImageFont>()->text = "8";
    EXPECT_EQ(RectTransform::Of(copy)->Width(), 20);
    EXPECT_THAT(copy->Children(), SizeIs(5)) << "glyph nodes are reused";
}

TEST_F(DigitsTest, OutlineEnlargesTrianglesAndTheirTexture) {
    auto* outline = MakeImage("Letters", {100, 50})->GetNode()->Add<MyOutline>();
    outline->outlineWidth = 5;
    MeshData mesh;
    mesh.AddBox({-50, -25, 100, 50}, {}, {0.2f, 0.4f, 0.4f, 0.2f});
    outline->ModifyMesh(mesh);
    ASSERT_THAT(mesh.vertices, SizeIs(6));
    for (const MeshVertex& corner : mesh.vertices) {
        // The corners have already been moved here, but the box is centred on 0, so the signs
        // still tell them apart.
        const bool isRight = corner.position.x > 0, isTop = corner.position.y > 0;
        EXPECT_EQ(corner.position, (Vec2{isRight ? 55.f : -55.f, isTop ? 30.f : -30.f}));
        // The box maps 100 units to 0.4 of the texture, so 5 units of outline add 0.02 on each
        // side. Vertically 0.2 / 50 gives the same 0.02, and the top has the smaller v.
        EXPECT_NEAR(corner.uv.x, isRight ? 0.62 : 0.18, 1e-5);
        EXPECT_NEAR(corner.uv.y, isTop ? 0.38 : 0.62, 1e-5);
        // Each vertex carries the bounds of the original texture area, left, top, right and
        // bottom, not the enlarged ones.
        EXPECT_THAT(corner.uv2, ElementsAre(0.2f, 0.4f, testing::FloatEq(0.6f), testing::FloatEq(0.6f)));
    }
}
