#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "engine/canvas/Canvas.h"
#include "engine/canvas/Layout.h"
#include "engine/canvas/Text.h"
#include "engine/scene/Scene.h"

namespace {
using testing::FloatNear;

// Letters are half as wide as high and lines 1.25 times as high: 26 units give letters of 13 and lines of 32.5.
class LayoutTest : public testing::Test {
protected:
    void SetUp() override { page = RectTransform::Create("Page", Canvas::Main().Content()->GetNode(), {200, 300}); }
    void TearDown() override { Scene::Clear(); }

    RectTransform* Box(const char* name, Vec2 size, Node* parent) { return RectTransform::Create(name, parent, size); }
    Text* Label(const char* words, Node* parent) {
        auto* text = RectTransform::Create(words, parent, {})->GetNode()->Add<Text>();
        text->text = words;
        return text;
    }
    // From the left-top corner of the page: left, top, width, height.
    void ExpectAt(const RectTransform* rect, float left, float top, float width, float height) {
        const ::Box all = page->WorldBox(), box = rect->WorldBox();
        SCOPED_TRACE(rect->GetNode()->Path());
        EXPECT_THAT(box.x - all.x, FloatNear(left, 0.01f));
        EXPECT_THAT(all.Top() - box.Top(), FloatNear(top, 0.01f));
        EXPECT_THAT(box.width, FloatNear(width, 0.01f));
        EXPECT_THAT(box.height, FloatNear(height, 0.01f));
    }
    RectTransform* page = nullptr;
};

TEST_F(LayoutTest, AColumnStacksWrapsAndGrows) {
    auto* column = page->GetNode()->Add<Column>();
    column->padding = Insets{10, 20, 30, 40};
    column->gap = 5;
    Text* words = Label("twelve letters in two lines", page->GetNode());  // 27 letters are 351 wide, the room is 160
    words->fit = TextFit::Wrap;
    RectTransform* hidden = Box("hidden", {50, 50}, page->GetNode());
    hidden->GetNode()->SetActive(false);
    RectTransform* fixed = Box("fixed", {}, page->GetNode());
    fixed->GetNode()->Add<LayoutItem>()->width = 60;
    fixed->GetNode()->Get<LayoutItem>()->height = 30;
    RectTransform* rest = Box("rest", {}, page->GetNode());
    rest->GetNode()->Add<LayoutItem>()->grow = 1;
    Canvas::LayOut();

    ExpectAt(words->Rect(), 10, 20, 160, 97.5f);
    ExpectAt(fixed, 60, 122.5f, 60, 30);
    ExpectAt(rest, 10, 157.5f, 160, 102.5f);

    words->text = "short";
    hidden->GetNode()->SetActive(true);
    Canvas::LayOut();
    ExpectAt(words->Rect(), 10, 20, 160, 32.5f);
    ExpectAt(hidden, 10, 57.5f, 160, 50);
    ExpectAt(rest, 10, 147.5f, 160, 112.5f);
}
}  // namespace
