// Lists on the game's screens: data that is set before the list has started, rows that unfold, and no more rows than
// needed.
#include "engine/canvas/CanvasFixture.h"
#include "ui/framework/MyItemOSABase.h"

namespace {
// The number doubles as the line's index in MakeLines, so a test can tell from a row's shown
// number whether the list put the right data into it.
struct LineData : MyOSAItemDataBase {
    explicit LineData(int number) : number(number) {}
    int number;
};
// Copies the number out of the data it is given. A row that has not received data yet shows -1,
// which matches no line.
class LineItem : public MyOSAItemBase<LineData> {
public:
    void SetData(int, LineData& data) override { shown = data.number; }
    int shown = -1;
};
class LineOSA : public MyItemOSABase<LineItem, LineData> {};

class Lists : public CanvasTest {
protected:
    // The list is 300 high and the row template 100, so three rows fit. That is where the 3 in the
    // limit on row objects comes from. The group is bound to the list's animation so that a test
    // can see when touches are switched off and on.
    void SetUp() override {
        CanvasTest::SetUp();
        Node* node = RectTransform::Create("List", page->GetNode(), {200, 300})->GetNode();
        Node* row = RectTransform::Create("Row", node, {200, 100})->GetNode();
        RectTransform::Create("Views", row, {200, 100});
        row->Add<LineItem>();
        list = node->Add<LineOSA>();
        list->AddRowTemplate(row);
        Group::Of(node);
        list->animCanvasGroup.Bind(node);
    }
    static LineOSA::Datas MakeLines(int count) {
        LineOSA::Datas lines;
        for (int i = 0; i < count; ++i) lines.push_back(std::make_shared<LineData>(i));
        return lines;
    }
    // Adding up 0.01 is inexact in binary, and the small margin keeps a rounding error from
    // causing an extra frame. For 0.02 seconds, frames run at 0 and 0.01, then the loop ends.
    static void RunFrames(double seconds) {
        for (double elapsed = 0; elapsed < seconds - 1e-9; elapsed += 0.01) Scene::RunFrame(0.01);
    }
    bool TakesTouches() const { return Group::Of(list->GetNode())->takesTouches; }
    float UnfoldedHeight(int index) const { return list->FindViewsHolder(index)->Views()->Scale().y; }

    LineOSA* list = nullptr;
};
}  // namespace

// No frame has run yet, so both calls report that nothing was shown or played. The data must still
// be kept for the first frames.
TEST_F(Lists, DataSetBeforeStartIsShownWhenTheListStarts) {
    EXPECT_FALSE(list->SetData(MakeLines(10'000)));
    EXPECT_FALSE(list->PlayReverseAnim().Alive());
    RunFrames(0.02);
    EXPECT_EQ(list->FindViewsHolder(0)->Item()->shown, 0);
    // Covers a long jump, the last line, a long way back and a short step, since reused rows must
    // get new data each time.
    for (const int index : {5000, 9999, 17, 4}) {
        list->JumpTo(index);
        RunFrames(0.02);
        EXPECT_EQ(list->FindViewsHolder(index)->Item()->shown, index);
    }
    EXPECT_LE(list->GetNode()->GetAllInChildren<LineItem>().size(), 3u + 2 + 1)
        << "visible rows, spare ones, and the template";
}

TEST_F(Lists, TouchesReturnWhenAllRowsHaveUnfolded) {
    list->SetData(MakeLines(10));
    RunFrames(0.02);
    EXPECT_FALSE(TakesTouches()) << "touches are off until the rows have unfolded";
    list->PlayReverseAnim();
    // Rows start flat and unfold one after another: 0.04 seconds later row 0 is moving while row 1
    // is still at 0.
    EXPECT_EQ(UnfoldedHeight(0), 0);
    RunFrames(0.04);
    EXPECT_LT(UnfoldedHeight(0), 0) << "from upside down";
    EXPECT_EQ(UnfoldedHeight(1), 0);
    RunFrames(0.3);
    // The first animation is 0.34 seconds old here. Touches must still be off 0.57 seconds after
    // the restart, so the end of the interrupted animation must not switch them on early.
    list->PlayReverseAnim();  // interrupts the first animation
    RunFrames(0.57);
    EXPECT_FALSE(TakesTouches());
    EXPECT_TRUE(list->BusyWithAnimation());
    RunFrames(0.05);
    EXPECT_TRUE(TakesTouches());
    EXPECT_FALSE(list->BusyWithAnimation());
    for (const int index : {0, 1, 2}) EXPECT_EQ(UnfoldedHeight(index), 1);

    list->PlayReverseAnim();
    RunFrames(0.2);
    list->SetData(MakeLines(3));  // new data in the middle of the animation
    // After new data, touches stay off until an animation is played for it, and none is. The rows
    // must still reach full height and not stay half unfolded.
    RunFrames(1);
    EXPECT_FALSE(TakesTouches());
    for (const int index : {0, 1, 2}) EXPECT_EQ(UnfoldedHeight(index), 1);
}
