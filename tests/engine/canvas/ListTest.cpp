/*
 * Each test changes a list, then compares where its live rows lie and what they show with numbers
 * worked out by hand or by a second model. MakeList builds a list with two row templates and runs
 * a frame, and TopOf measures how far a row lies below the view's top edge. Numbers reads its
 * items from a vector that the tests edit directly, so the vector has to change before the list is
 * told. Normalized positions run from 1 at the top to 0 at the bottom.
 */
#include "engine/canvas/List.h"

#include <algorithm>
#include <map>
#include <random>

#include "CanvasFixture.h"
#include "engine/canvas/Button.h"
#include "engine/canvas/Layout.h"
#include "engine/scene/Tween.h"

namespace {
using testing::ElementsAre;
using testing::FloatNear;

// Items are numbers. Multiples of three have another row template with another height.
class Numbers : public List {
public:
    std::vector<int> items;

    static float Height(int item) { return item % 3 == 0 ? 40 : 74; }
    // The bool becomes the index: 1, the row 40 high, for multiples of three and 0, the row 74
    // high, for the rest. This relies on the order in which MakeList adds the templates.
    int RowTemplateIndex(int index) const override { return items[index] % 3 == 0; }
    void Bind(ListRow& row) override { row.root->Get<Text>()->text = std::to_string(items[row.index]); }
};

class ListTest : public CanvasTest {
protected:
    template <class ListType>
    ListType* MakeList(float height = 300) {
        RectTransform* rect = RectTransform::Create("list", page->GetNode(), {200, height});
        auto* list = rect->GetNode()->Add<ListType>();
        for (const float size : {74.0f, 40.0f}) {
            RectTransform* row = RectTransform::Create("row", rect->GetNode(), {100, size});
            row->GetNode()->Add<Text>();
            list->AddRowTemplate(row->GetNode());
        }
        // After this frame the list is ready, so tests can fill it and measure its rows at once.
        Scene::RunFrame(0.01);
        return list;
    }
    // Distance from the view's top edge down to the row's top edge.
    static float TopOf(const List& list, int index) {
        const ListRow* row = list.FindLiveRow(index);
        // A row far outside the view may not be live. This value is far from the expected places,
        // so the comparison fails and the test doesn't crash.
        if (!row) return -9999;
        return RectTransform::Of(list.GetNode())->WorldBox().Top() -
               RectTransform::Of(row->root.Get())->WorldBox().Top();
    }
};

// After each change, all rows must show the current items, in the positions that follow from the sum of the heights.
TEST_F(ListTest, RowsKeepOrderAndSpacingAfterRandomJumpsInsertsAndRemovals) {
    auto* list = MakeList<Numbers>();
    for (int i = 0; i < 1000; ++i) list->items.push_back(i);
    list->gap = 4;
    list->padding = Insets{0, 10, 0, 20};
    list->Reset(1000);

    // The standard fixes the sequence of mt19937, and taking the remainder keeps it the same
    // everywhere, unlike std::uniform_int_distribution. A failing round can thus be repeated.
    std::mt19937 dice(7);
    const auto random = [&](int below) { return static_cast<int>(dice() % static_cast<unsigned>(below)); };
    float scrollOffset = 0;
    // Starts from the top padding and adds each height with its gap. Items 0, 1 and 2 are 40, 74
    // and 74 high, so they begin at 10, 54 and 132. The index may equal Count(), which gives the
    // place after the last gap.
    const auto top = [&](int index) {
        float sum = 10;
        for (int i = 0; i < index; ++i) sum += Numbers::Height(list->items[i]) + 4;
        return sum;
    };
    // The content ends with the bottom padding of 20, not with a gap, so 4 comes off. The max with
    // 0 is for content shorter than the view, because std::clamp needs an upper limit that isn't
    // below the lower one.
    const auto held = [&](float place) {
        const float all = top(list->Count()) - 4 + 20;
        return std::clamp(place, 0.0f, std::max(all - 300, 0.0f));
    };
    // Finds the first row whose bottom edge is below the view's top edge. The loop has no limit of
    // its own: it ends because scrollOffset is held within the content.
    const auto firstVisible = [&] {
        int first = 0;
        while (top(first) + Numbers::Height(list->items[first]) <= scrollOffset) ++first;
        return first;
    };
    int nextItem = 1000;
    for (int round = 0; round < 400; ++round) {
        const int operation = random(5), index = random(list->Count());
        const int first = firstVisible();
        // Taken before the change, because top() reads the current items. After an insertion the
        // same row must be at this distance again.
        const float offset = top(first) - scrollOffset;
        if (operation == 0) {
            // The row's top edge goes to the middle of the view, 0.5 * 300 = 150 units down.
            list->JumpTo(index, 0.5f, 0);
            scrollOffset = held(top(index) - 150);
        } else if (operation == 1) {
            // Here the row's bottom edge meets the view's bottom edge.
            list->JumpTo(index, 1, 1);
            scrollOffset = held(top(index) + Numbers::Height(list->items[index]) - 300);
        } else if (operation == 2) {
            list->SetNormalizedPosition(0.25f);
            // Holding a huge number gives the greatest possible offset. Position 0.25 is three
            // quarters of the way down from the top.
            scrollOffset = held(1e9f) * 0.75f;
        } else if (operation == 3) {
            const int count = 1 + random(5);
            for (int i = 0; i < count; ++i) list->items.insert(list->items.begin() + index, nextItem++);
            list->Insert(index, count);
            // Rows inserted at or above the first visible row raise its index but must not move it
            // on the screen. If row 10 was first and 3 rows come in at 4, row 13 now takes its
            // place.
            scrollOffset = held(top(first >= index ? first + count : first) - offset);
        } else {
            const int end = std::min(index + 1 + random(5), list->Count());
            const bool isRemoved = first >= index && first < end;
            // The row that stays in place is the first visible one if it survives. Otherwise it is
            // the row after the removed range, or the one before it if the range reaches the end
            // of the list.
            const int anchor = isRemoved && end == list->Count() ? index - 1 : isRemoved ? end : first;
            const float place = top(anchor) - scrollOffset;
            list->items.erase(list->items.begin() + index, list->items.begin() + end);
            list->Remove(index, end - index);
            // An anchor behind the removed range has moved up by its length: with rows 4 to 6
            // removed, anchor 7 becomes row 4.
            scrollOffset = held(top(anchor >= end ? anchor - (end - index) : anchor) - place);
        }
        ASSERT_EQ(list->Count(), static_cast<int>(list->items.size()));
        std::vector<int> visibleItems;
        for (int i = 0; i < list->Count(); ++i) {
            const float offsetInView = top(i) - scrollOffset;
            if (offsetInView >= 300) break;
            if (offsetInView + Numbers::Height(list->items[i]) + 4 <= 0)
                continue;  // the gap below counts as part of the row
            visibleItems.push_back(i);
            ASSERT_THAT(TopOf(*list, i), FloatNear(offsetInView, 0.2f)) << "round " << round << " kind " << operation;
            // A missing row has already failed the assertion above with -9999, so the pointer can
            // be used here.
            ASSERT_EQ(list->FindLiveRow(i)->root->Get<Text>()->text, std::to_string(list->items[i]));
        }
        const auto rows = list->VisibleRows();
        ASSERT_EQ(rows.size(), visibleItems.size()) << "round " << round << " kind " << operation;
        const int lastVisible = visibleItems.back();
        // The space counts from the row's top edge, with one gap added and the bottom padding
        // taken off. A row that begins 100 units down leaves 300 + 4 - 20 - 100 = 184.
        ASSERT_NEAR(list->FreeSpaceAfter(lastVisible), std::max(304 - 20 - top(lastVisible) + scrollOffset, 0.0f),
                    0.2f);
        // The number of nodes depends on what is visible, not on the roughly thousand items.
        ASSERT_LE(list->GetNode()->Find("Content")->Children().size(), visibleItems.size() + 2);
        // In the other rounds no frame passes, so a change has to be in effect when its call
        // returns.
        if (round % 50 == 0) Scene::RunFrame(0.01);
    }
}

TEST_F(ListTest, ScrollsSmoothlyToItemsAndNormalizedPositions) {
    auto* list = MakeList<Numbers>();
    for (int i = 0; i < 100; ++i) list->items.push_back(1);
    EXPECT_TRUE(list->IsReady());
    list->Reset(100);
    EXPECT_EQ(list->NormalizedPosition(), 1);

    EXPECT_TRUE(list->ScrollTo(50, 0.5f, 0.5f, 0));
    // These frames last 0.53 seconds, a little longer than the scroll of half a second.
    for (int i = 0; i < 32; ++i) Scene::RunFrame(1 / 60.0);
    EXPECT_THAT(TopOf(*list, 50), FloatNear(150, 0.01f));

    // 100 rows of 74 units and a margin of 74 at both ends make 7548 units. The view shows 300 of them, so the list
    // scrolls by up to 7248. Row 50 begins at 3774, and is in the middle after 3774 + 37 - 150 = 3661 units.
    const float middle = list->GetItemNormalizedPosition(50, 100, 74, 74, 74);
    EXPECT_THAT(middle, FloatNear(1 - 3661.0f / 7248, 1e-5f));
    // An index beyond the last row gives the bottom.
    EXPECT_EQ(list->GetItemNormalizedPosition(200, 100, 74, 74, 74), 0);
    // Two rows and both margins make 4 * 74 = 296 units, which fit into 300. There is nothing to
    // scroll, and -999 says so; the two calls below must then leave the list where it is.
    EXPECT_EQ(list->GetItemNormalizedPosition(0, 2, 74, 74, 74), -999);
    const float before = list->NormalizedPosition();
    list->SetNormalizedPosition(-999);
    list->ScrollToNormalizedPosition(-999, 0.1f);
    for (int i = 0; i < 10; ++i) Scene::RunFrame(1 / 60.0);
    EXPECT_EQ(list->NormalizedPosition(), before);
    list->ScrollToNormalizedPosition(0, 0.1f).SetEase(Ease::Linear);
    for (int i = 0; i < 10; ++i) Scene::RunFrame(1 / 60.0);
    EXPECT_EQ(list->NormalizedPosition(), 0);
}

TEST_F(ListTest, ListScrollsWhenDraggedByARowsButton) {
    auto* list = MakeList<Numbers>();
    int clicks = 0;
    // The template gets its button before Reset, so that the rows made from it have one too.
    list->rows[0]->Add<Image>();
    list->rows[0]->Add<Button>();
    for (int i = 0; i < 100; ++i) list->items.push_back(1);
    list->Reset(100);
    list->FindLiveRow(0)->root->Get<Button>()->onClick.Attach([&] { ++clicks; });

    Touches::Press(0, PixelFromCenter(0, 140));
    Touches::Release(0, PixelFromCenter(0, 140));
    EXPECT_EQ(clicks, 1);
    Touches::Press(0, PixelFromCenter(0, 140));
    // The finger moves 40 units, enough to turn the press into a drag. The row follows by the full
    // 40, and the button must not count a second click.
    Touches::Move(0, PixelFromCenter(0, 180));
    Scene::RunFrame(1 / 60.0);
    EXPECT_THAT(TopOf(*list, 0), FloatNear(-40, 0.01f));
    Touches::Release(0, PixelFromCenter(0, 180));
    EXPECT_EQ(clicks, 1);
    Scene::RunFrame(1 / 60.0);
    EXPECT_LT(TopOf(*list, 0), -40) << "it keeps scrolling";

    Touches::Press(0, PixelFromCenter(0, 0));
    const float stopped = TopOf(*list, 0);
    Scene::RunFrame(1 / 60.0);
    EXPECT_EQ(TopOf(*list, 0), stopped) << "a finger stops it";
    Touches::Move(0, PixelFromCenter(0, -500));
    EXPECT_EQ(list->NormalizedPosition(), 1);
    Touches::Release(0, PixelFromCenter(0, -500));
}

TEST_F(ListTest, HiddenListsAndViewsStopScrolling) {
    RectTransform* outer = RectTransform::Create("outer", page->GetNode(), {200, 300});
    RectTransform::Create("content", outer->GetNode(), {200, 5000});
    auto* view = outer->GetNode()->Add<ScrollView>();
    auto* list = MakeList<Numbers>();
    list->items.assign(100, 1);
    list->Reset(100);
    const auto runFrames = [] {
        for (int i = 0; i < 3; ++i) Scene::RunFrame(1 / 60.0);
    };
    // Leaves the view gliding after a drag, checks that it does glide, then hides and shows it.
    // The position is read again after showing, so only movement from then on fails the test.
    const auto expectStopsWhenHidden = [&](Node* node, const auto& position) {
        Touches::Press(0, PixelFromCenter(0, 0));
        Touches::Move(0, PixelFromCenter(0, 100));
        runFrames();
        Touches::Release(0, PixelFromCenter(0, 100));
        const float released = position();
        runFrames();
        EXPECT_LT(position(), released);
        node->SetActive(false);
        runFrames();
        node->SetActive(true);
        const float shownAgain = position();
        runFrames();
        EXPECT_EQ(position(), shownAgain);
    };
    expectStopsWhenHidden(list->GetNode(), [&] { return list->NormalizedPosition(); });
    // The list lies above the outer view and would take its touches.
    list->GetNode()->SetActive(false);
    expectStopsWhenHidden(outer->GetNode(), [&] { return view->VerticalNormalizedPosition(); });
}

// A list or scroll view that can't be dragged passes drags and the wheel on to the scroll view around it.
TEST_F(ListTest, UndraggableListPassesDragsAndWheelToItsParent) {
    RectTransform* outer = RectTransform::Create("outer", page->GetNode(), {200, 400});
    RectTransform* content = RectTransform::Create("content", outer->GetNode(), {200, 500});
    auto* scroll = outer->GetNode()->Add<ScrollView>();
    RectTransform* held = RectTransform::Create("held", content->GetNode(), {200, 400});
    RectTransform::Create("heldContent", held->GetNode(), {200, 500});
    auto* view = held->GetNode()->Add<ScrollView>();
    auto* list = MakeList<Numbers>(200);
    list->GetNode()->SetParent(held->GetNode()->Children().front());
    list->items.assign(100, 1);
    list->Reset(100);

    // Puts all three back to the top, makes the gesture and names those that have left the top. A
    // gesture that moved two of them would give a joined name such as "listview" and fail.
    const auto scrolledBy = [&](auto gesture) {
        list->SetNormalizedPosition(1);
        for (ScrollView* around : {view, scroll}) around->SetVerticalNormalizedPosition(1);
        gesture();
        return std::string(list->NormalizedPosition() < 1 ? "list" : "") +
               (view->VerticalNormalizedPosition() < 1 ? "view" : "") +
               (scroll->VerticalNormalizedPosition() < 1 ? "page" : "");
    };
    const auto drag = [] {
        Touches::Press(0, PixelFromCenter(0, -50));
        Touches::Move(0, PixelFromCenter(0, 0));
        Touches::Release(0, PixelFromCenter(0, 0));
    };
    const auto wheel = [] { Touches::TurnWheel(PixelFromCenter(0, -50), {0, -1}); };
    for (const char* const expected : {"list", "view", "page"}) {
        EXPECT_EQ(scrolledBy(drag), expected);
        // After the first pass the list can't be dragged, after the second the view around it
        // can't either, which leaves the page. The last pass only repeats the second assignment.
        EXPECT_EQ(scrolledBy(wheel), expected);
        (list->draggable ? list->draggable : view->draggable) = false;
    }
}

// Each row is as high as its text.
TEST_F(ListTest, RowsTakeTheHeightOfTheirContent) {
    RectTransform* rect = RectTransform::Create("list", page->GetNode(), {130, 300});
    auto* list = rect->GetNode()->Add<List>();
    list->measured = true;
    RectTransform* row = RectTransform::Create("row", rect->GetNode(), {130, 32.5f});
    row->GetNode()->Add<Column>();
    auto* line = RectTransform::Create("line", row->GetNode(), {})->GetNode()->Add<Text>();
    line->fit = TextFit::Wrap;
    list->AddRowTemplate(row->GetNode());
    Scene::RunFrame(0.01);
    // Ten letters per line: item i has i % 3 + 1 lines, each 32.5 high.
    list->Show(100, [](ListRow& bound) {
        std::string words = "0123456789";
        for (int i = 0; i < bound.index % 3; ++i) words += " 0123456789";
        bound.root->GetInChildren<Text>()->text = words;
    });
    // Rows 0, 1 and 2 have one, two and three lines, so six lines lie above row 3.
    EXPECT_THAT(TopOf(*list, 3), FloatNear(6 * 32.5f, 0.01f));
    list->JumpTo(50, 0.5f, 0);
    EXPECT_THAT(TopOf(*list, 50), FloatNear(150, 0.01f));
    // 50 % 3 is 2, so row 50 has three lines and row 51 begins 97.5 units below it.
    EXPECT_THAT(TopOf(*list, 51), FloatNear(150 + 3 * 32.5f, 0.01f));
    list->SetNormalizedPosition(0);
    const ListRow* last = list->FindLiveRow(99);
    ASSERT_TRUE(last);
    EXPECT_THAT(TopOf(*list, 99), FloatNear(300 - 32.5f, 0.01f));
}

// If there are only a few rows, they grow to fill the view, up to growTo, also when the view's size changes later.
TEST_F(ListTest, FewRowsGrowToFillTheView) {
    RectTransform* rect = RectTransform::Create("list", page->GetNode(), {200, 300});
    auto* list = rect->GetNode()->Add<List>();
    list->growTo = 90;
    list->gap = 10;
    list->AddRowTemplate(RectTransform::Create("row", rect->GetNode(), {200, 40})->GetNode());
    Scene::RunFrame(0.01);
    // Three rows could take (300 - 20) / 3 = 93.3 but stop at 90. Five get (300 - 40) / 5 = 52.
    // Twenty would get 5.5, so they keep the template's 40 and the list scrolls.
    for (const auto& [count, size] : std::map<int, float>{{3, 90}, {5, 52}, {20, 40}}) {
        list->Show(count, [](ListRow&) {});
        EXPECT_THAT(TopOf(*list, 2), FloatNear(2 * (size + 10), 0.01f)) << count;
    }
    list->Show(5, [](ListRow&) {});
    rect->SetSizeDelta({200, 400});
    Scene::RunFrame(0.01);
    // Five rows now share 400 - 40 = 360 units, 72 each, and 82 with the gap.
    EXPECT_THAT(TopOf(*list, 4), FloatNear(4 * 82, 0.01f));
}

TEST_F(ListTest, AGridPutsItemsSideBySide) {
    auto* list = MakeList<List>();
    list->columns = 0;
    EXPECT_EQ(list->columns, 1);
    list->columns = 3;
    list->gap = 10;
    list->Show(8, [](ListRow&) {});
    // Gives left edge, top edge and width, counted from the view's top left corner at (-100, 150).
    // The added halves make the casts round instead of cutting off.
    const auto place = [&](int index) {
        const Box box = RectTransform::Of(list->FindLiveRow(index)->root.Get())->WorldBox();
        return std::vector<int>{static_cast<int>(box.x + 100.5f), static_cast<int>(150.5f - box.Top()),
                                static_cast<int>(box.width + 0.5f)};
    };
    EXPECT_THAT(place(0), ElementsAre(0, 0, 60));
    // Two gaps leave 180 of 200 units for three columns of 60. Item 5 is in the third column, at 2
    // * 70 = 140, and in the second row, at 74 + 10 = 84.
    EXPECT_THAT(place(5), ElementsAre(140, 84, 60));
    EXPECT_THAT(place(6), ElementsAre(0, 168, 60));
}
}  // namespace
