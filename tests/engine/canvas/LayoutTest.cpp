/*
 * Lays out a small page with columns, rows and grids and compares where the children end up. Tests
 * add a layout to the page, fill it and run it, and after a change run it again, so that updates
 * are covered as well as the first pass. The layout is started by Canvas::LayOut, by
 * Layout::RunNow for a page that is hidden, or by a whole frame.
 */
#include "engine/canvas/Layout.h"

#include "CanvasFixture.h"

namespace {
using testing::FloatNear;

// Letters are 13 units wide, lines 32.5 high.
class LayoutTest : public CanvasTest {
protected:
    void SetUp() override {
        CanvasTest::SetUp();
        // With both anchors in one point, the size delta is the size itself.
        page->SetAnchors({0.5f, 0.5f}, {0.5f, 0.5f});
        page->SetSizeDelta({200, 300});
    }
    RectTransform* AddRect(const char* name, Vec2 size = {}, RectTransform* parent = nullptr) {
        return RectTransform::Create(name, (parent ? parent : page)->GetNode(), size);
    }
    Text* AddText(const char* words, RectTransform* parent = nullptr) {
        auto* text = AddRect(words, {}, parent)->GetNode()->Add<Text>();
        text->text = words;
        return text;
    }
    static LayoutItem* LayoutItemOf(RectTransform* rect) { return rect->GetNode()->GetOrAdd<LayoutItem>(); }
    // `left` and `top` are counted from the page's top-left corner.
    void ExpectAt(const RectTransform* rect, float left, float top, float width, float height) {
        const Box pageBox = page->WorldBox(), box = rect->WorldBox();
        SCOPED_TRACE(rect->GetNode()->Path());
        EXPECT_THAT(box.x - pageBox.x, FloatNear(left, 0.01f));
        // World y runs upwards, so the distance from the top is the page's top minus the
        // rectangle's.
        EXPECT_THAT(pageBox.Top() - box.Top(), FloatNear(top, 0.01f));
        EXPECT_THAT(box.width, FloatNear(width, 0.01f));
        EXPECT_THAT(box.height, FloatNear(height, 0.01f));
    }
};

TEST_F(LayoutTest, ColumnStacksChildrenAndFillsRemainingHeight) {
    auto* column = page->GetNode()->Add<Column>();
    column->padding = Insets{10, 20, 30, 40};
    column->gap = 5;
    Text* words = AddText("twelve letters in two lines");  // 12 letters fit
    words->fit = TextFit::Wrap;
    RectTransform* hidden = AddRect("hidden", {50, 50});
    hidden->GetNode()->SetActive(false);
    RectTransform* fixed = AddRect("fixed");
    LayoutItemOf(fixed)->width = 60;
    LayoutItemOf(fixed)->height = 30;
    RectTransform* growing = AddRect("rest");
    LayoutItemOf(growing)->grow = 1;
    Canvas::LayOut();

    // Padding leaves 200 - 10 - 30 = 160 units, and the words wrap into "twelve", "letters in" and
    // "two lines": 3 x 32.5 = 97.5. The hidden child takes neither space nor gap, so the next one
    // starts at 20 + 97.5 + 5 = 122.5. The last gets the rest down to the lower padding, 260 -
    // 157.5 = 102.5.
    ExpectAt(words->Rect(), 10, 20, 160, 97.5f);
    ExpectAt(fixed, 60, 122.5f, 60, 30);
    ExpectAt(growing, 10, 157.5f, 160, 102.5f);

    words->text = "short";
    hidden->GetNode()->SetActive(true);
    Canvas::LayOut();
    ExpectAt(words->Rect(), 10, 20, 160, 32.5f);
    ExpectAt(hidden, 10, 57.5f, 160, 50);
    ExpectAt(growing, 10, 147.5f, 160, 112.5f);

    page->SetHeight(200);
    Canvas::LayOut();
    ExpectAt(growing, 10, 147.5f, 160, 12.5f);
}

TEST_F(LayoutTest, GrowingChildrenShareTheRemainingWidthOfARow) {
    auto* row = page->GetNode()->Add<Row>();
    row->gap = 10;
    RectTransform* icon = AddRect("icon", {40, 40});
    Text* name = AddText("golf");
    RectTransform* oneShare = AddRect("one", {0, 20});
    RectTransform* threeShares = AddRect("two", {0, 20});
    LayoutItemOf(oneShare)->grow = 1;
    LayoutItemOf(threeShares)->grow = 3;
    Canvas::LayOut();
    ExpectAt(icon, 0, 130, 40, 40);
    ExpectAt(name->Rect(), 50, 133.75f, 52, 32.5f);
    // The other two children and three gaps take 40 + 52 + 30 = 122, so 78 are left for four
    // shares of 19.5.
    ExpectAt(oneShare, 112, 140, 19.5f, 20);
    ExpectAt(threeShares, 141.5f, 140, 58.5f, 20);

    // A text that is too long gets only the width that is left, so that nothing leaves the row.
    name->text = "championships";
    Canvas::LayOut();
    // 13 letters need 169, but the icon and the gaps leave 130. The growing children then get no
    // width.
    ExpectAt(name->Rect(), 50, 133.75f, 130, 32.5f);
    ExpectAt(threeShares, 200, 140, 0, 20);

    name->text = "a";
    oneShare->GetNode()->SetActive(false);
    threeShares->GetNode()->SetActive(false);
    row->align = Align::End;
    Canvas::LayOut();
    // The row now holds 40 + 10 + 13 = 63, so the icon starts at 200 - 63 = 137.
    ExpectAt(icon, 137, 130, 40, 40);
}

// A card is as high as its text, and the page as high as its cards, even while all of it is hidden.
TEST_F(LayoutTest, ImmediateLayoutMeasuresChildrenFirstEvenWhenHidden) {
    auto* column = page->GetNode()->Add<Column>();
    column->fitHeight = true;
    RectTransform* card = AddRect("card");
    auto* inner = card->GetNode()->Add<Column>();
    inner->padding = Insets{35, 10, 35, 10};  // ten letters wide
    Text* text = AddText("0123456789 0123456789", card);
    text->fit = TextFit::Wrap;
    page->GetNode()->SetActive(false);
    Layout::RunNow(page->GetNode());
    // Two lines of 32.5 and paddings of 10 above and below make 85.
    EXPECT_THAT(page->Height(), FloatNear(85, 0.01f));
    ExpectAt(text->Rect(), 35, 10, 130, 65);

    text->text = "0123456789 0123456789 0123456789";
    Layout::RunNow(page->GetNode());
    EXPECT_THAT(page->Height(), FloatNear(117.5f, 0.01f));
    text->text = "one";
    page->GetNode()->SetActive(true);
    Canvas::LayOut();
    EXPECT_THAT(page->Height(), FloatNear(52.5f, 0.01f));
}

// Writes through a plain pointer after the wait, so both the rectangle and the number must outlive
// the wait.
Coroutine ReadPositionAfterWait(const RectTransform* rect, float* height) {
    co_await Wait::Seconds(0.2f);
    *height = rect->LocalPosition().y;
}

// A press between two frames may open a screen whose coroutines begin with a short wait. On a slow machine the next
// frame lasts longer than this wait, and the coroutines must still find all elements in place.
TEST_F(LayoutTest, LayoutRunsBeforeCoroutinesContinueInALongFirstFrame) {
    auto* column = page->GetNode()->Add<Column>();
    AddRect("title", {0, 80});
    const RectTransform* row = AddRect("row", {0, 40});
    float height = 0;
    column->StartCoroutine(ReadPositionAfterWait(row, &height));
    Scene::RunFrame(0.3);
    ExpectAt(row, 0, 80, 200, 40);
    EXPECT_EQ(height, row->LocalPosition().y);
    // `height` starts at 0, so this also fails if the coroutine has not continued within the
    // frame.
    EXPECT_NE(height, 0);
}

TEST_F(LayoutTest, AGridFillsRowByRow) {
    auto* grid = page->GetNode()->Add<Grid>();
    grid->cell = Vec2{60, 30};
    grid->gap = 10;
    grid->fitHeight = true;
    std::vector<RectTransform*> cells;
    for (const char* name : {"a", "b", "c", "d"}) cells.push_back(AddRect(name));
    Canvas::LayOut();
    // 3 x 60 + 2 x 10 = 200 fills the width exactly, so "d" opens the second row, and two rows
    // make 30 + 10 + 30 = 70.
    ExpectAt(cells[2], 140, 0, 60, 30);
    ExpectAt(cells[3], 0, 40, 60, 30);
    EXPECT_EQ(page->Height(), 70);
    cells[0]->GetNode()->Destroy();
    grid->columns = 2;
    grid->cell = Vec2{0, 30};
    Canvas::LayOut();
    // A cell size of 0 means an equal share of the page: (200 - 10) / 2 = 95 in width here, and
    // (110 - 10) / 2 = 50 in height below. With "a" destroyed, "d" is the third cell and still
    // begins the second row.
    ExpectAt(cells[3], 0, 40, 95, 30);
    grid->cell = Vec2{60, 0};
    grid->fitHeight = false;
    page->SetHeight(110);
    Canvas::LayOut();
    ExpectAt(cells[3], 0, 60, 60, 50);
}
}  // namespace
