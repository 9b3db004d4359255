// Small widgets on bare nodes: the final state of marks, knobs and highlights, even after interrupted animations.
#include "LogCapture.h"
#include "TempFolder.h"
#include "core/GameConst.h"
#include "engine/canvas/CanvasFixture.h"
#include "engine/canvas/Group.h"
#include "engine/scene/Classes.h"
#include "facade/AdManager.h"
#include "facade/NewFeatureManager.h"
#include "services/BuglyLogManager.h"
#include "ui/common/SmallWidgets.h"

using testing::ElementsAre;
using testing::IsEmpty;

namespace {
// Drives small widgets without any real screen around them and checks the state in which they come
// to rest. MakeWidget builds a widget with just the nodes that its fields demand, and Run lets
// time pass in fixed frames. The animation tests interrupt one change with the next, because a
// leftover of the older animation could still overwrite the newer state. Other tests click a
// button or feed touches and compare the callbacks that follow.
class SmallWidgets : public CanvasTest {
protected:
    // Makes a widget. Each required field gets a node of its own, with the component that it needs.
    template <class T>
    T* MakeWidget() {
        Node* const root = RectTransform::Create("Widget", page->GetNode(), {200, 100})->GetNode();
        root->SetActive(false);
        T* widget = root->Add<T>();
        // The widget lists its own fields, so a new required field gets its node here without a
        // change to the tests. Lists and optional fields stay empty; a test that needs them must
        // fill them itself.
        for (FieldBase* field : widget->Fields()) {
            if (field->GetKind() != FieldBase::Kind::Single || field->IsOptional()) continue;
            Node* const node = RectTransform::Create(std::string(field->Name()), root, {100, 60})->GetNode();
            if (field->ExpectedClass() == "Text") node->Add<Text>();
            if (field->ExpectedClass() == "Image") node->Add<Image>();
            if (field->ExpectedClass() == "Button") node->Add<Button>();
            // Binding comes after the component was added, because the field looks for its class
            // on this node. A field of a class not handled above may fail here, and the message
            // then names it.
            EXPECT_TRUE(field->Bind(node)) << field->Name();
        }
        root->SetActive(true);
        return widget;
    }
    static void Run(float seconds) {
        // Time passes in whole frames, rounded up: Run(0.12f) makes three frames, 0.15 s. Long
        // runs also add up rounding errors, so time limits need a margin of a frame or more.
        for (float elapsed = 0; elapsed < seconds; elapsed += 0.05f) Scene::RunFrame(0.05);
    }
    TempFolder folder;
};

TEST_F(SmallWidgets, ScoresAreMarkedByCirclesAndSquares) {
    auto* cell = MakeWidget<GrossItem>();
    const struct {
        int strokes, diff;
        const char *text, *marks;
    } rows[] = {{2, -2, "2", "oO"}, {3, -1, "3", "o"}, {5, 0, "5", ""}, {5, 1, "5", "b"}, {9, 5, "9", "bB"}};
    const auto marks = [&] {
        std::string shown;
        if (cell->smallCircle->IsActiveSelf()) shown += 'o';
        if (cell->bigCircle->IsActiveSelf()) shown += 'O';
        if (cell->smallBox->IsActiveSelf()) shown += 'b';
        if (cell->bigBox->IsActiveSelf()) shown += 'B';
        return shown;
    };
    for (const auto& row : rows) {
        cell->SetData(row.strokes, row.diff);
        EXPECT_EQ(cell->num->text.Get(), row.text);
        EXPECT_EQ(marks(), row.marks) << row.diff;
    }
    cell->SetEmpty();
    // The marks are only letters, so the two dashes must be the text itself, with no mark shown.
    EXPECT_EQ(cell->num->text.Get() + marks(), "--");
}

TEST_F(SmallWidgets, SwitchContinuesFromItsCurrentPosition) {
    auto* item = MakeWidget<SwitchItem>();
    item->onPosX = 30;
    item->offPosX = -30;
    const auto knob = [&] { return item->switchIcon->AnchoredPosition().x; };
    // Places the knob at -30 without an animation, which gives the next change a known start.
    item->SetState(false, false);
    item->ChangeState(true);
    Run(0.1f);
    const float position = knob();
    EXPECT_GT(position, -30);
    EXPECT_LT(position, 30);
    item->ChangeState(false);
    // One tiny frame shows where the new animation begins. A start from the full "on" position
    // would put the knob near 30 instead of where it was.
    Scene::RunFrame(0.001);
    EXPECT_NEAR(knob(), position, 1);
    Run(0.4f);
    EXPECT_FLOAT_EQ(knob(), -30);
}

TEST_F(SmallWidgets, TabHighlightFollowsTheLastSelection) {
    auto* tab = MakeWidget<NavigationBtnItem>();
    const auto state = [&] {
        return std::tuple(tab->selImg->GetNode()->IsActiveSelf(), tab->selImg->Alpha(),
                          tab->selImg->Rect()->SizeDelta().x);
    };
    tab->SetSelect(true, true);
    // The selected tab cannot be pressed again.
    EXPECT_FALSE(tab->selBtn->interactable);
    Run(0.4f);
    EXPECT_EQ(state(), std::tuple(true, 1, 200));
    tab->SetSelect(false, true);
    Run(0.1f);
    // Selects without animation while the fade-out is still running. The wait after it gives that
    // fade time to hide the highlight again, which must not happen.
    tab->SetSelect(true, false);
    Run(0.4f);
    EXPECT_EQ(state(), std::tuple(true, 1, 200));
    tab->SetSelect(false, true);
    Run(0.4f);
    EXPECT_FALSE(tab->selImg->GetNode()->IsActiveSelf());
    // Each change comes 0.1 s after the one before, while that one is still moving; the last one
    // must win.
    for (const bool select : {true, false, true}) {  // quick presses
        tab->SetSelect(select, true);
        Run(0.1f);
    }
    Run(0.4f);
    EXPECT_EQ(state(), std::tuple(true, 1, 200));
}

TEST_F(SmallWidgets, NewFeatureHintIsShownForTenSeconds) {
    auto* hint = MakeWidget<NewFeatureItem>();
    auto& features = NewFeatureManager::Instance();
    EXPECT_FALSE(features.IsFeatureTrigged(NewFeatureEnum::TalentSystem));
    hint->SetTip(NewFeatureEnum::TalentSystem, "New", NewFeatureItemDirection::UpLeft);
    // Showing the hint already marks the feature as triggered; the player need not do anything.
    EXPECT_TRUE(features.IsFeatureTrigged(NewFeatureEnum::TalentSystem));
    EXPECT_FALSE(hint->downPanel->GetNode()->IsActiveSelf());
    EXPECT_EQ(hint->upTipText->text.Get(), "New");
    // With the pivot on its right edge, the bubble extends to the left of its anchor point.
    EXPECT_EQ(hint->upBgImage->Pivot(), (Vec2{1, 0.5f}));
    EXPECT_EQ(hint->upBgImage->AnchoredPosition().x, 40);
    // 9.9 s and then 10.2 s enclose the limit of ten seconds, with room for the rounding in Run.
    Run(9.9f);
    EXPECT_TRUE(hint->GetNode()->IsActiveSelf());
    Run(0.3f);
    EXPECT_FALSE(hint->GetNode()->IsActiveSelf());
}

TEST_F(SmallWidgets, VideoStartsOnlyWhenItsCheckAllowsIt) {
    const LogCapture log;
    // This setting is shared by the whole program, so the test switches it back at its end.
    GameServerSetting::AD_IS_OPEN = false;  // videos are skipped and rewarded immediately
    auto* button = MakeWidget<VideoBtn>();
    int rewards = 0;
    bool allowed = false;
    button->InitCallback(VideoId::RECOVER_ENERGY, [&] { ++rewards; }, [&] { return allowed; });
    button->Click();
    EXPECT_EQ(rewards, 0);
    // The press is recorded even when the check refuses the video.
    EXPECT_EQ(BuglyLogManager::Trail().front(), "VideoBtn#OnVideo");
    allowed = true;
    button->Click();
    EXPECT_EQ(rewards, 1);
    button->RemoveListener();
    // The check still allows the video, so only the removed listener can keep the count at 1.
    button->Click();
    EXPECT_EQ(rewards, 1);
    GameServerSetting::AD_IS_OPEN = true;
}

TEST_F(SmallWidgets, CancelledDragCallsNoMoreCallbacks) {
    Image* const field = MakeImage("Field", {400, 400});
    auto* dragActions = field->GetNode()->Add<DragActionComponent>();
    std::vector<std::string> events;
    // The name is copied into the inner function because the parameter is gone by the time a touch
    // arrives; the list is shared by reference.
    const auto recordEvent = [&](const char* name) { return [&events, name](Touch&) { events.emplace_back(name); }; };
    dragActions->PointerDownAction = recordEvent("down");
    dragActions->DragBeginAction = recordEvent("begin");
    dragActions->DragMoveAction = recordEvent("move");
    dragActions->DragEndAction = recordEvent("end");
    dragActions->PointerUpAction = recordEvent("up");
    const auto drag = [&](bool cancels) {
        events.clear();
        Touches::Press(0, PixelFromCenter(0, 0));
        Touches::Move(0, PixelFromCenter(30, 0));
        EXPECT_TRUE(dragActions->IsDragging());
        if (cancels) dragActions->BreakDrag();
        EXPECT_EQ(dragActions->IsDragging(), !cancels);
        Touches::Move(0, PixelFromCenter(60, 0));
        Touches::Release(0, PixelFromCenter(60, 0));
        return events;
    };
    // The first move of 30 already both begins the drag and reports a move. At the release, "up"
    // comes before "end".
    EXPECT_THAT(drag(false), ElementsAre("down", "begin", "move", "move", "up", "end"));
    // After the break neither the second move nor an end is reported, but the release of the
    // pointer still is.
    EXPECT_THAT(drag(true), ElementsAre("down", "begin", "move", "up"));
    dragActions->SetEnabled(false);
    events.clear();
    Touches::Press(0, PixelFromCenter(0, 0));
    Touches::Release(0, PixelFromCenter(0, 0));
    EXPECT_THAT(events, IsEmpty());
}
}  // namespace
