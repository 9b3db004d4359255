// Texts made of sprites, and outlines.
#include "LogLines.h"
#include "engine/canvas/CanvasFixture.h"
#include "ui/common/ImageFont.h"
#include "ui/common/MyOutline.h"

using testing::ElementsAre;
using testing::IsEmpty;
using testing::SizeIs;

namespace {
// Digits 20 wide and 30 high, a narrow comma, nothing else.
class Digits final : public SpriteSource {
public:
    SpritePtr Icon(const std::string&) override { return nullptr; }
    SpritePtr FromAtlas(const std::string& atlas, const std::string& name) override {
        ++asked;
        if (atlas != "SpriteAtlas/digits" || !name.starts_with("gold_")) return nullptr;
        const char letter = name.back();
        if (letter != 'a' && (letter < '0' || letter > '9')) return nullptr;
        auto sprite = std::make_shared<Sprite>();
        sprite->name = name;
        sprite->size = {letter == 'a' ? 8.0f : 20.0f, 30};
        return sprite;
    }
    std::vector<std::string> Names(const std::string&) override { return {}; }
    int asked = 0;
};

class DigitsTest : public CanvasTest {
protected:
    void SetUp() override {
        CanvasTest::SetUp();
        CanvasPorts::Set(std::static_pointer_cast<SpriteSource>(sprites));
        RectTransform* rect = RectTransform::Create("Digits", page->GetNode(), {5, 5});
        font = rect->GetNode()->Add<ImageFont>();
        font->spriteAtlasName = "digits";
        font->perfix = "gold_";
    }
    void TearDown() override {
        CanvasPorts::Set(std::shared_ptr<SpriteSource>());
        CanvasTest::TearDown();
    }
    // Where the visible glyphs begin, counted from the middle.
    std::vector<int> Places() const {
        std::vector<int> places;
        for (const Node* child : font->GetNode()->Children()) {
            if (child->Active()) places.push_back(static_cast<int>(child->Get<RectTransform>()->LocalPosition().x));
        }
        return places;
    }
    std::shared_ptr<Digits> sprites = std::make_shared<Digits>();
    ImageFont* font = nullptr;
};
}  // namespace

TEST_F(DigitsTest, DigitsAreLaidOutSideBySide) {
    font->text = "1,234";
    EXPECT_THAT(Places(), ElementsAre(-48, -26, -16, 6, 28));
    EXPECT_EQ(font->NowRectTrans()->Size(), (Vec2{96, 30}));
    const int asked = sprites->asked;
    font->text = "1,234";
    font->RefreshStringImage(true);
    EXPECT_EQ(sprites->asked, asked) << "the same text is laid out once";

    LogLines log;
    font->text = "5 6";
    EXPECT_THAT(Places(), ElementsAre(-27, -5, 7)) << "a space is `spaceWidth` wide";
    EXPECT_THAT(log.Take(), IsEmpty());
    font->text = "7x";
    EXPECT_EQ(font->NowRectTrans()->Width(), 32);
    EXPECT_THAT(log.Take(), SizeIs(1));
    font->text = "  ";
    EXPECT_THAT(Places(), IsEmpty());
    EXPECT_EQ(font->NowRectTrans()->Size(), Vec2{});

    font->GetNode()->SetActive(false);
    font->text = "1,0";
    font->GetNode()->SetActive(true);
    EXPECT_EQ(font->NowRectTrans()->Width(), 52) << "a comma that was set while the text was hidden must count, too";
    Node* copy = font->GetNode()->Copy(page->GetNode());
    EXPECT_THAT(copy->Children(), SizeIs(5));
    copy->Get<ImageFont>()->text = "8";
    EXPECT_EQ(RectTransform::Of(copy)->Width(), 20);
    EXPECT_THAT(copy->Children(), SizeIs(5)) << "glyph nodes are reused";
}

TEST_F(DigitsTest, OutlineEnlargesTrianglesAndTheirTexture) {
    auto* outline = Picture("Letters", {100, 50})->GetNode()->Add<MyOutline>();
    outline->outlineWidth = 5;
    MeshData mesh;
    mesh.AddBox({-50, -25, 100, 50}, {}, {0.2f, 0.4f, 0.4f, 0.2f});
    outline->ModifyMesh(mesh);
    ASSERT_THAT(mesh.vertices, SizeIs(6));
    for (const MeshVertex& corner : mesh.vertices) {
        const bool right = corner.position.x > 0, top = corner.position.y > 0;
        EXPECT_EQ(corner.position, (Vec2{right ? 55.f : -55.f, top ? 30.f : -30.f}));
        EXPECT_NEAR(corner.uv.x, right ? 0.62 : 0.18, 1e-5);
        EXPECT_NEAR(corner.uv.y, top ? 0.38 : 0.62, 1e-5);
        EXPECT_THAT(corner.uv2, ElementsAre(0.2f, 0.4f, testing::FloatEq(0.6f), testing::FloatEq(0.6f)));
    }
}
