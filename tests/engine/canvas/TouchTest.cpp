/*
 * Plays touches at places counted from the centre of the screen and checks who receives them. A
 * touch goes to the topmost graphic that accepts it there, and from its node upwards to the
 * nearest handler of each kind of event. Buttons made by MakeButton write their names into
 * `clicked`, while Listener writes into a static list shared by all listeners, which SetUp empties
 * before each test. Only ClickAt empties `clicked`, so presses made directly add to what is there.
 */
#include "CanvasFixture.h"
#include "engine/canvas/Button.h"
#include "engine/canvas/Group.h"
#include "engine/canvas/List.h"
#include "engine/canvas/Mask.h"

namespace {
using testing::ElementsAre;
using testing::IsEmpty;

// Its left half is too transparent to be touched.
class HalfTransparentTexture : public Texture {
public:
    HalfTransparentTexture() { width = height = 10; }
    // The two values lie on either side of the least alpha that can be touched.
    float AlphaAt(int x, int) override { return x < 5 ? 0.05f : 0.1f; }
};

class Listener : public Component, public PressHandler, public ClickHandler, public DragHandler {
public:
    void RecordEvent(const char* event) { events.push_back(GetNode()->Name() + " " + event); }
    void OnPress(Touch&) override { RecordEvent("press"); }
    void OnRelease(Touch&) override { RecordEvent("release"); }
    void OnExit(Touch&) override { RecordEvent("exit"); }
    void OnClick(Touch&) override { RecordEvent("click"); }
    void OnDragBegin(Touch&) override { RecordEvent("drag begins"); }
    void OnDrag(Touch& touch) override {
        RecordEvent("drag");
        // Ends the drag from within its own handler, which the test of event order uses.
        if (endsDrag) touch.dragging = false;
    }
    void OnDragEnd(Touch&) override { RecordEvent("drag ends"); }
    static inline std::vector<std::string> events;
    bool endsDrag = false;
};

class TouchTest : public CanvasTest {
protected:
    void SetUp() override {
        CanvasTest::SetUp();
        Listener::events.clear();
    }
    Button* MakeButton(const char* name, Vec2 position = {}, RectTransform* parent = nullptr) {
        auto* button = MakeImage(name, {100, 60}, position, parent)->GetNode()->Add<Button>();
        // This handler is attached first and reads the node's name, so it has to run before
        // handlers that destroy the node.
        button->onClick.Attach([this, button] { clicked.push_back(button->GetNode()->Name()); });
        return button;
    }
    std::vector<std::string> ClickAt(float x, float y) {
        clicked.clear();
        Touches::Press(0, PixelFromCenter(x, y));
        Touches::Release(0, PixelFromCenter(x, y));
        return clicked;
    }
    std::vector<std::string> clicked;
};

TEST_F(TouchTest, TopmostTouchableGraphicIsClicked) {
    Button* button = MakeButton("button");
    EXPECT_THAT(ClickAt(49, 29), ElementsAre("button"));
    EXPECT_THAT(ClickAt(51, 0), IsEmpty());

    // Made later, the cover lies above the button, over its right half from x = 0 to 50. It has no
    // click handler, so a touch there clicks nothing.
    Image* cover = MakeImage("cover", {50, 60}, {25, 0});
    EXPECT_THAT(ClickAt(10, 0), IsEmpty());
    EXPECT_EQ(Touches::HitTest(PixelFromCenter(10, 0)), cover);
    cover->drawn = false;
    EXPECT_THAT(ClickAt(10, 0), IsEmpty()) << "a graphic that isn't drawn still blocks touches";
    cover->takesTouches = false;
    EXPECT_THAT(ClickAt(10, 0), ElementsAre("button"));
    cover->takesTouches = true;
    Group::Of(cover->GetNode())->takesTouches = false;
    EXPECT_THAT(ClickAt(10, 0), ElementsAre("button"));
    Group::Of(cover->GetNode())->takesTouches = true;
    cover->Rect()->SetScale({1, 0, 1});
    EXPECT_THAT(ClickAt(10, 0), ElementsAre("button")) << "a graphic without height is never hit";
    cover->Rect()->SetScale({1, 1, 1});

    auto* canvas = button->GetNode()->Add<Canvas>();
    canvas->order = 1;
    EXPECT_THAT(ClickAt(10, 0), ElementsAre("button")) << "a canvas of a higher order lies above";
    canvas->order = -1;
    EXPECT_THAT(ClickAt(10, 0), IsEmpty());
}

TEST_F(TouchTest, TouchesPassThroughTransparentCornersAndOutsideOfMasks) {
    MakeButton("behind");
    Image* round = MakeImage("round", {100, 60});
    auto sprite = std::make_shared<Sprite>();
    sprite->texture = std::make_shared<HalfTransparentTexture>();
    sprite->source = {0, 0, 10, 10};
    round->sprite = sprite;
    // The picture is 10 pixels wide on 100 units: x = -10 falls on pixel 4, in the transparent
    // half, and x = 10 on pixel 6. Alpha matters only once clearCorners is set.
    EXPECT_THAT(ClickAt(-10, 0), IsEmpty());
    round->clearCorners = true;
    EXPECT_THAT(ClickAt(-10, 0), ElementsAre("behind"));
    EXPECT_THAT(ClickAt(10, 0), IsEmpty());
    round->GetNode()->SetActive(false);

    auto* hole = MakeImage("hole", {40, 40})->GetNode()->Add<Mask>();
    // Otherwise the mask's own image would take the touches that miss the button.
    hole->GetNode()->Get<Image>()->takesTouches = false;
    MakeButton("masked", {}, RectTransform::Of(hole->GetNode()));
    EXPECT_THAT(ClickAt(19, 19), ElementsAre("masked"));
    // The masked button reaches to x = 50, but the mask ends at 20.
    EXPECT_THAT(ClickAt(21, 0), ElementsAre("behind"));
    hole->shape = MaskShape::Circle;
    // The corner is 26.9 units from the centre, outside of the circle's radius of 20.
    EXPECT_THAT(ClickAt(19, 19), ElementsAre("behind"));
    hole->inverse = true;
    EXPECT_THAT(ClickAt(19, 19), ElementsAre("masked"));
    EXPECT_THAT(ClickAt(0, 0), ElementsAre("behind"));
}

TEST_F(TouchTest, DisabledButtonsStillBlockTouches) {
    MakeButton("behind");
    Button* button = MakeButton("button");
    button->interactable = false;
    EXPECT_THAT(ClickAt(0, 0), IsEmpty());
    button->interactable = true;
    // The group is on the page, so it switches off the buttons below it.
    Group::Of(page->GetNode())->interactable = false;
    EXPECT_THAT(ClickAt(0, 0), IsEmpty());
    Group::Of(page->GetNode())->interactable = true;

    Touches::Press(0, PixelFromCenter(0, 0));
    Canvas::Main().takesTouches = false;
    EXPECT_EQ(Touches::HitTest(PixelFromCenter(0, 0)), nullptr);
    Canvas::Main().takesTouches = true;
    Touches::Release(0, PixelFromCenter(0, 0));
    // The last ClickAt left `clicked` empty, so an entry could only come from this touch.
    EXPECT_THAT(clicked, IsEmpty()) << "the touch began before touches were switched off";
    EXPECT_THAT(ClickAt(0, 0), ElementsAre("button"));
}

TEST_F(TouchTest, EventsGoToNearestAncestorThatHandlesThem) {
    Image* outer = MakeImage("outer", {400, 400});
    auto* listener = outer->GetNode()->Add<Listener>();
    MakeButton("inner", {}, outer->Rect());

    EXPECT_THAT(ClickAt(0, 0), ElementsAre("inner"));
    EXPECT_THAT(Listener::events, IsEmpty());

    // After ten units, the press on the button becomes a drag of the outer node.
    Touches::Press(0, PixelFromCenter(0, 0));
    // Nine units are still a press. The tenth begins the drag, which takes the click away from the
    // button.
    Touches::Move(0, PixelFromCenter(0, 9));
    EXPECT_THAT(Listener::events, IsEmpty());
    Touches::Move(0, PixelFromCenter(0, 10));
    // The finger has moved back by its release, which gives a second drag event before the end.
    // The press went to the button, so the listener sees neither press nor release.
    Touches::Release(0, PixelFromCenter(0, 0));
    EXPECT_THAT(clicked, ElementsAre("inner")) << "no second click";
    EXPECT_THAT(Listener::events, ElementsAre("outer drag begins", "outer drag", "outer drag", "outer drag ends"));

    Listener::events.clear();
    listener->endsDrag = true;
    Touches::Press(0, PixelFromCenter(100, 0));
    Touches::Move(0, PixelFromCenter(120, 0));
    Touches::Move(0, PixelFromCenter(140, 0));
    Touches::Release(0, PixelFromCenter(140, 0));
    // The second move brings nothing after the handler has ended the drag, and there is no "drag
    // ends". The release still arrives, but no click.
    EXPECT_THAT(Listener::events, ElementsAre("outer press", "outer drag begins", "outer drag", "outer release"));
}

TEST_F(TouchTest, AButtonMayDestroyItselfInItsClick) {
    Button* button = MakeButton("button");
    // A Ref turns false when its node is destroyed, so the test can ask for the node afterwards. A
    // plain pointer could not be checked.
    const Ref<Node> node = button->GetNode();
    button->onClick.Attach([node] { node->Destroy(); });
    EXPECT_THAT(ClickAt(0, 0), ElementsAre("button"));
    EXPECT_FALSE(node);
    Scene::RunFrame(0.1);
    EXPECT_THAT(ClickAt(0, 0), IsEmpty());
}

// A handler may request drags from the first pixel on. If the system cancels a touch, `isCancelled` is set.
TEST_F(TouchTest, HandlerCanStartDragWithoutMinimumDistance) {
    class InstantDragHandler : public Component, public PressHandler, public DragHandler {
    public:
        void OnPotentialDrag(Touch& touch) override { touch.minDragDistance = 0; }
        void OnPress(Touch&) override {}
        void OnRelease(Touch& touch) override { isCancelled = touch.isCancelled; }
        void OnDrag(Touch&) override { ++drags; }
        int drags = 0;
        bool isCancelled = false;
    };
    auto* const handler = MakeImage("held", {100, 100})->GetNode()->Add<InstantDragHandler>();
    Touches::Press(0, PixelFromCenter(0, 0));
    // One unit would be far below the usual ten.
    Touches::Move(0, PixelFromCenter(1, 0));
    EXPECT_EQ(handler->drags, 1);
    // A cancelled touch is also reported through OnRelease, so a handler must look at the flag to
    // tell the two apart.
    Touches::Cancel();
    EXPECT_TRUE(handler->isCancelled);
}
}  // namespace
