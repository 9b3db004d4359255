// The animations that all screens share: what they show at certain times, and what remains after them.
#include "engine/canvas/Button.h"
#include "engine/canvas/CanvasFixture.h"
#include "engine/canvas/Group.h"
#include "engine/canvas/Layout.h"
#include "engine/canvas/ScrollView.h"
#include "ui/common/AnimationExtensions.h"
#include "ui/common/ImageFont.h"
#include "ui/common/Material.h"
#include "ui/common/WidgetAnimations.h"

using namespace AnimationExtensions;
using testing::ElementsAre;

namespace {
// A time in seconds, counted from the start of the animation, and the value expected then.
struct Moment {
    double time;
    float value;
};

// Gives each test a fresh button in the middle of the page, ways to let time pass, and short
// readers for what animations change. The readers go through the fields, so they follow when
// `CreateButton` replaces the button.
class MotionTest : public CanvasTest {
protected:
    void SetUp() override {
        CanvasTest::SetUp();
        CreateButton();
    }
    // A button with a picture and a label.
    void CreateButton() {
        // The old button must go first, so that neither its nodes nor its changed position, scale
        // or alpha reach the next run.
        if (image) image->GetNode()->Destroy();
        image = MakeImage("Thing", {100, 50});
        node = image->GetNode();
        rect = RectTransform::Of(node);
        button = node->Add<Button>();
        text = RectTransform::Create("Label", node)->GetNode()->Add<Text>();
    }
    // Plays frames of at most `step`, the last one shortened to end exactly on time: 0.04 becomes
    // two frames of 1/60 and one of 0.0067. The small tolerance keeps rounding in the sum from
    // adding a tiny extra frame. For 0 seconds no frame runs at all.
    static void Run(double seconds, double step = 1 / 60.0) {
        for (double elapsed = 0; elapsed < seconds - 1e-9; elapsed += step)
            Scene::RunFrame(std::min(step, seconds - elapsed));
    }
    template <class T>
    T* AddAnimation(std::function<void(T&)> configure = {}) {
        // The component is added before it is configured. If it starts as soon as it is enabled,
        // the node must be hidden during this call, as in the row `popping in late`.
        T* component = node->Add<T>();
        if (configure) configure(*component);
        return component;
    }

    float X() const { return rect->AnchoredPosition().x; }
    float Y() const { return rect->AnchoredPosition().y; }
    float Scale() const { return rect->Scale().x; }
    // Brings angles into the range from -180 to 180, so a turn to the right reads as -30 instead
    // of 330 and can be compared with a tolerance.
    float RotationDegrees() const { return rect->Rotation() > 180 ? rect->Rotation() - 360 : rect->Rotation(); }
    float GroupAlpha() const { return Group::Of(node)->alpha; }

    Image* image = nullptr;
    Node* node = nullptr;
    RectTransform* rect = nullptr;
    Button* button = nullptr;
    Text* text = nullptr;
};
}  // namespace

// Runs each animation in small frames and, unless it is endless, again in a single huge one.
TEST_F(MotionTest, AnimationsMoveTurnAndFadeAsFarAsExpectedAtEachMoment) {
    struct Row {
        const char* name;
        std::function<void()> play;
        std::function<float()> value;
        std::vector<Moment> moments;  // the last one must also be reached in a single huge frame
        bool endless = false;
    };
    // These capture `this` rather than the pointers, because the button is replaced before every
    // run, after the table has been built.
    const auto x = [this] { return X(); };
    const auto y = [this] { return Y(); };
    const auto scale = [this] { return Scale(); };
    const auto turn = [this] { return RotationDegrees(); };
    const auto fade = [this] { return GroupAlpha(); };
    const auto alpha = [this] { return image->Alpha(); };
    // Most odd values come from easing. By default three quarters of the way is done at half time,
    // hence 0.25 for a fade from 1 to 0 and -45 on the way to -60. On the curves, the sine ease-in
    // gives t = 0.293 at half time, and 100 * t * t = 8.58. `OutBack` overshoots to 1.0994 at 0.6.
    const std::vector<Row> rows = {
        {"a fade ends within 0 and 1", [&] { DOFade(node, -1, 0.2f); }, fade, {{0.1, 0.25f}, {0.2, 0}}},
        {"a picture's own alpha may go beyond", [&] { TweenAlpha(image, 1.5f, 0.2f); }, alpha, {{0.2, 1.5f}}},
        {"a wobble",
         [&] {
             // Starts away from 0 to show that the swings are offsets from the current place:
             // three legs to 110, 90 and 110, then one back to 100, each lasting 0.1.
             rect->SetAnchoredPosition({100, 0});
             DOWobble(rect, {10, 0}, 3, 0.1f);
         },
         x,
         {{0.1, 110}, {0.2, 90}, {0.3, 110}, {0.4, 100}}},
        {"a spin", [&] { DOSpin(rect, 30, 2, 1); }, turn, {{0.5, 30}, {1, 0}, {1.25, -15}, {1.5, -30}, {2, 0}}},
        {"a turn from the mirror image",
         [&] { DOTurn(rect, {1, 0, 0}, 1); },
         scale,
         {{0.001, -1}, {0.5, 0.5f}, {1, 1}}},
        {"turned the shorter way", [&] { DoLocalRotateZ(rect, 300, 1); }, turn, {{0.5, -45}, {1, -60}}},
        {"turned by more than a circle", [&] { DoLocalRotateAddZ(rect, 720 + 90, 1); }, turn, {{1, 90}}},
        {"mostly upwards goes up first",
         [&] { DOBezier2LocalMove(rect, {100, 300, 0}, 1); },
         x,
         {{0.5, 8.58f}, {1, 100}}},
        {"sideways goes sideways first", [&] { DOBezier2Move(rect, {300, 100, 0}, 1); }, y, {{0.5, 8.58f}, {1, 100}}},
        {"a curve is followed beyond its end",
         [&] { DOBezier2Move(rect, {}, {50, 0, 0}, {100, 0, 0}, 1, Ease::OutBack); },
         x,
         {{0.6, 109.94f}, {1, 100}}},
        {"a way from the place at the call",
         [&] {
             AnchorPosAnim::DoRelativeAnchorPosY(rect, 10, 1);
             // Moved only after the call, so the goal stays 0 + 10. Had the start been read when
             // the tween begins, it would end at 14.
             rect->SetAnchoredPosition({7, 4});
         },
         y,
         {{1, 10}}},
        {"in whole units",
         [&] { AnchorPosAnim::DoRelativeAnchorPosX(rect, 3, 1, true).SetEase(Ease::Linear); },
         x,
         {{0.4, 1}, {1, 3}}},
        {"a breath",
         [&] { BreathAnim::DOBreath(node, 0.8f, 1.2f, 0.5f, 1); },
         scale,
         {{0.001, 0.8f}, {0.5, 1.2f}, {1, 0.8f}, {2, 0.8f}}},
        {"two flashes",
         [&] { FlashAnim::DOFlash(image, 2, 0.2f, 0.1f, 0.1f, 0, 1); },
         alpha,
         {{0.1, 0}, {0.2, 0}, {0.4, 1}, {0.5, 0}, {0.8, 1}}},
        {"flashes that rest",
         [&] { FlashAnim::DOFlash2(image, 2, 0.2f, 0.1f, 0.1f, 0, 1); },
         alpha,
         {{0.4, 1}, {0.5, 1}, {0.6, 0}, {1, 1}}},
        {"glowing for ever",
         [&] { LoomAnimExtension::DOLoom(node, 0.5f, 1, 0.2f, 1); },
         fade,
         {{0.5, 0.2f}, {1, 1}, {2, 1}, {2.5, 0.2f}},
         true},
        {"a star pops in after twice the delay",
         [&] { UIAnimUtil::ShowScaleShowAnim(rect, 0.3f, 0.1f, 1.2f); },
         scale,
         {{0, 0}, {0.199, 0}, {0.4, 1.2f}, {0.5, 1}}},
        {"a button rises, also when it is asked twice",
         [&] {
             UIAnimUtil::FadeShowBottomBtn(button, 0.3f, 0.5f);
             // By now the button already stands at -50. If the second call took that for the
             // resting place, the rise would not end at 0.
             UIAnimUtil::FadeShowBottomBtn(button, 0.3f, 0.5f);
         },
         y,
         {{0, -50}, {0.29, -50}, {0.55, -12.5f}, {0.8, 0}}},
        {"a button's label fades in with it",
         [&] { UIAnimUtil::FadeShowBottomBtn(button, 0.3f, 0.5f); },
         [this] { return text->Alpha(); },
         {{0, 0}, {0.29, 0}, {0.55, 0.75f}, {0.8, 1}}},

        {"a padlock shakes for 1.85",
         [&] {
             auto* loop = AddAnimation<LoopAnim>();
             loop->LockShake();
             // A second call must restart the shake, not add another one on top. The last moment
             // checks the next round: 0.25 after 1.85 the angle is -30 again.
             loop->LockShake();
         },
         turn,
         {{0.1, 0}, {0.25, -30}, {0.4, 30}, {0.55, -20}, {0.7, 10}, {0.85, 0}, {1.84, 0}, {1.85 + 0.25, -30}},
         true},
        {"a padlock hops",
         [&] { AddAnimation<LoopAnim>()->LockShake(); },
         y,
         {{0.1, 1.5f}, {0.59, 1.5f}, {0.7, -1.5f}, {1.84, -1.5f}, {1.95, 1.5f}},
         true},
        {"the wind turns it from side to side",
         [&] { AddAnimation<LoopAnim>()->Wind(); },
         turn,
         {{0.001, 10}, {1, 0}, {2, -10}, {4, 10}, {6, -10}},
         true},
        {"growing begins with a pause in each round",
         [&] { AddAnimation<LoopAnim>([](LoopAnim& l) { l.loopType = AnimLoopType::Scale; })->Play(); },
         scale,
         {{1, 1}, {2, 1.2f}, {3, 1}, {4, 1}, {5, 1.2f}},
         true},
        {"no loop is named", [&] { AddAnimation<LoopAnim>()->Play(); }, scale, {{2, 1}}},
        {"popping in late",
         [&] {
             // Nobody calls `Play` here: the animation starts when the node is shown, and by then
             // the delay and duration must be set.
             node->SetActive(false);
             AddAnimation<ScaleShowAnim>([](ScaleShowAnim& a) { a.delayTime = 0.3f, a.duration = 1; });
             node->SetActive(true);
         },
         scale,
         {{0, 0}, {0.3, 0}, {0.9, 1.0994f}, {1.3, 1}}},
        {"shown on the way up",
         [&] { AddAnimation<UpShowAnim>([](UpShowAnim& a) { a.endY = 8; })->Play(); },
         fade,
         {{0, 0}, {0.25, 1}, {0.5, 0}}},
        {"shown on the way up, it ends there",
         [&] { AddAnimation<UpShowAnim>([](UpShowAnim& a) { a.endY = 8; })->Play(); },
         y,
         {{0.5, 8}}},
    };
    for (const Row& row : rows) {
        // The second pass jumps straight to the last moment, as after a long hitch. Delays and all
        // parts of a sequence must then be worked through within one frame and still end at the
        // same value.
        for (const bool isSingleFrame : {false, true}) {
            if (isSingleFrame && row.endless) continue;
            CreateButton();
            row.play();
            Scene::RunFrame(0);  // a new tween starts to move one frame later
            double now = 0;
            for (const Moment& moment : isSingleFrame ? std::vector{row.moments.back()} : row.moments) {
                // Moments are absolute, so only the difference from the previous one is played. A
                // moment at 0 plays nothing and checks what the call and the empty frame have set
                // up.
                isSingleFrame ? Scene::RunFrame(moment.time) : Run(moment.time - now);
                now = moment.time;
                // The tolerance grows with the value: 0.025 for a scale of 1, but 0.57 for a
                // position of 110.
                EXPECT_NEAR(row.value(), moment.value, 0.02 + std::abs(moment.value) * 0.005)
                    << row.name << " at " << moment.time << (isSingleFrame ? ", one frame" : "");
            }
        }
    }
}

TEST_F(MotionTest, CountersShowTheExpectedNumbers) {
    ImageFont* digits = RectTransform::Create("Digits", page->GetNode())->GetNode()->Add<ImageFont>();
    const auto labelText = [&] { return text->text.Get(); };
    const auto digitsText = [&] { return digits->text.Get(); };
    struct Row {
        const char* name;
        std::function<Tween()> play;
        std::function<std::string()> text;
        std::vector<std::string> quarters;  // after 0.25, 0.5, 0.75 and 1 second
    };
    // The rounding depends on the function. Counting from 1 to -1 passes -0.5 after 0.75 seconds:
    // the label cuts it to 0, the digits take the floor and show -1. The large numbers exceed what
    // a float holds exactly, and 9007199254740993 even exceeds a double, so the last value must be
    // the integer itself.
    const std::vector<Row> rows = {
        {"plain", [&] { return DOChangeNumber(text, 10, 1, 0); }, labelText, {"2", "5", "7", "10"}},
        {"with a format", [&] { return DOChangeNumber(text, 8, 1, 0, "+{0}"); }, labelText, {"+2", "+4", "+6", "+8"}},
        {"cut toward zero", [&] { return DOChangeNumber(text, -1, 1, 1); }, labelText, {"0", "0", "0", "-1"}},
        {"digits take the floor", [&] { return DOChangeNumber(digits, -1, 1, 1); }, digitsText, {"0", "0", "-1", "-1"}},
        {"two decimals",
         [&] { return DOChangeNumber(text, 1.5f, 1, 0.5f); },
         labelText,
         {"0.75", "1.00", "1.25", "1.50"}},
        {"no float loses its last digits",
         [&] { return DOChangeNumber(text, 123456789, 1, 0); },
         labelText,
         {"30864197", "61728394", "92592591", "123456789"}},
        {"in groups",
         [&] { return DOChangeNumberN0(text, 9007199254740993, 1, 0); },
         labelText,
         {"2,251,799,813,685,248", "4,503,599,627,370,496", "6,755,399,441,055,744", "9,007,199,254,740,993"}},
        {"from what is shown",
         [&] {
             // The start is read from the label, with the spaces around it ignored. A quarter of
             // the way from 30 to 10000000 is 2500022.5, of which the floor is shown.
             text->text = " 30 ";
             return DOChangeNumber(text, 10000000, 1, Ease::Linear);
         },
         labelText,
         {"2500022", "5000015", "7500007", "10000000"}},
        {"from letters",
         [&] {
             // Text that is no number counts as 0. This variant takes the floor too, so -12.5 is
             // shown as -13.
             text->text = "none";
             const Tween tween = DOChangeNumber(text, -50, 1, Ease::Linear);
             EXPECT_EQ(text->text.Get(), "0") << "the letters must go immediately";
             return tween;
         },
         labelText,
         {"-13", "-25", "-38", "-50"}},
    };
    for (const Row& row : rows) {
        // Linear easing makes the quarters easy to work out. It must be set before the first frame
        // moves the number.
        row.play().SetEase(Ease::Linear);
        Scene::RunFrame(0);
        for (const std::string& expected : row.quarters) {
            Scene::RunFrame(0.25);
            EXPECT_EQ(row.text(), expected) << row.name;
        }
    }

    // The label swells to 1.5 times its size early in the count. After 1.52 seconds in all, it
    // must be back at exactly 1, not merely close to it.
    DOChangeNumberEx(text, 2000, 1, 1.5f, 0, "N0");
    Run(0.22);
    EXPECT_NEAR(text->Rect()->Scale().x, 1.5, 0.02);
    Run(1.3);
    EXPECT_EQ(text->text.Get(), "2,000");
    EXPECT_EQ(text->Rect()->Scale().x, 1);
}

TEST_F(MotionTest, DOKillCompletesFadesAndKillsTweensOfTheNode) {
    BreathAnim::DOBreath(node, 1, 2, 1, 0);  // its key is the node
    DOFade(node, 0.4f, 1);                   // its key is the node's RectTransform
    const Tween imageFade = TweenAlpha(image, 0, 1);
    Run(0.5);
    DOKill(node);
    // The fade was only half done, so 0.4 shows that it was completed, not just stopped. The
    // breath is gone, and the picture's own fade is the one tween left.
    EXPECT_EQ(GroupAlpha(), 0.4f);
    EXPECT_TRUE(imageFade.Alive());
    EXPECT_EQ(Tweens::Count(), 1);

    text->GetNode()->SetActive(false);
    // Only the picture gets a tween, because the label has just been hidden.
    EXPECT_EQ(TweenAlphaInChildren(node, 0, 1).size(), 1) << "inactive children are left out";
    // Setting the alpha directly also ends the tweens that run on it, or they would overwrite it
    // in the next frame. Here 7 is clamped to 1, unlike the goal of `TweenAlpha`, which may exceed
    // 1.
    SetAlphaInChildren(node, 7);
    EXPECT_EQ(Tweens::Count(), 0);
    EXPECT_EQ(image->Alpha(), 1);

    Material material;
    DOHighlight(&material, 3, 0.1f);
    Run(0.2);
    EXPECT_EQ(material.GetColor("_TintColor").a, 0.5f);
}

TEST_F(MotionTest, ScrollViewScrollsToBothEnds) {
    RectTransform* view = RectTransform::Create("View", page->GetNode(), {100, 200});
    RectTransform* content = RectTransform::Create("Content", view->GetNode(), {100, 150});
    auto* scroll = view->GetNode()->Add<ScrollView>();
    ScrollToBottom(scroll, 0.1f);
    Run(0.2);
    EXPECT_EQ(content->AnchoredPosition().y, 0) << "content that fits stays";
    // Now 300 units taller than the view, so there is a way to scroll. The normalized position is
    // 0 at the bottom and 1 at the top.
    content->SetHeight(500);
    ScrollToBottom(scroll, 0.1f);
    Run(0.2);
    EXPECT_EQ(scroll->VerticalNormalizedPosition(), 0);
    ScroolToTop(scroll, 0.1f);
    Run(0.2);
    EXPECT_EQ(scroll->VerticalNormalizedPosition(), 1);
}

TEST_F(MotionTest, LoopsKeepTheirRestingPosition) {
    rect->SetAnchoredPosition({5, 40});
    auto* loop = AddAnimation<LoopAnim>([](LoopAnim& l) { l.loopType = AnimLoopType::UpDown, l.playOnEnable = true; });
    // Needed for the first round only: `playOnEnable` was set after the component had been added
    // to an active node. Later rounds start by showing the node.
    loop->Play();
    const int runningCount = Tweens::Count();
    for (int i = 0; i < 5; ++i) {  // as when the player switches between pages
        // Interrupts the loop in mid-movement. If it took the current height for its resting place
        // at each start, the node would drift away from 40 round by round.
        Run(0.37);
        node->SetActive(false);
        node->SetActive(true);
    }
    // Each restart must replace the old tweens, or their number would grow with every page switch.
    EXPECT_EQ(Tweens::Count(), runningCount);
    for (int i = 0; i < 100; ++i) {
        Run(1 / 60.0);
        // The loop moves at most 2 units up or down, and the rest is tolerance.
        EXPECT_NEAR(Y(), 40, 2.01);
    }
    loop->LockShake();
    // Stops while the padlock is tilted and off its place, so clearing has to restore both the
    // position and the angle.
    Run(0.3);
    loop->ClearLockShake();
    EXPECT_EQ(rect->AnchoredPosition(), (Vec2{5, 40}));
    EXPECT_EQ(RotationDegrees(), 0);
}

TEST_F(MotionTest, FloatingNodeStaysNearItsPosition) {
    rect->SetAnchoredPosition({20, 30});
    auto* floating = AddAnimation<FloatAnim>();
    Vec2 maxOffset;
    // Plays half a minute in small frames and keeps the largest distance on each axis.
    for (int i = 0; i < 60 * 30; ++i) {
        Run(1 / 60.0);
        maxOffset = {std::max(maxOffset.x, std::abs(X() - 20)), std::max(maxOffset.y, std::abs(Y() - 30))};
    }
    EXPECT_LE(std::max(maxOffset.x, maxOffset.y), 7.01);
    // The smaller of the two maxima must exceed 1, which proves that the node moves on both axes
    // and does not just stand still.
    EXPECT_GT(std::min(maxOffset.x, maxOffset.y), 1);
    floating->StopPlay();
    // Leaves time to glide back. The values are then compared exactly, and no tween may be left
    // running.
    Run(4);
    EXPECT_EQ(rect->AnchoredPosition(), (Vec2{20, 30}));
    EXPECT_EQ(Scale(), 1);
    EXPECT_EQ(image->Alpha(), 1);
    EXPECT_EQ(Tweens::Count(), 0);
}

TEST_F(MotionTest, FadingCopiesAreDestroyedAfterUse) {
    auto* illusion = AddAnimation<IllusionAnim>();
    // The copies are put beside the button, under the page, so the button itself is subtracted.
    const auto copyCount = [&] { return static_cast<int>(page->GetNode()->Children().size()) - 1; };
    illusion->Play(2, 0, 0.5f);
    EXPECT_EQ(copyCount(), 1);
    Node* fadingCopy = page->GetNode()->Children().front();
    Run(0.5);
    EXPECT_NEAR(RectTransform::Of(fadingCopy)->Scale().x, 2, 0.01);
    // The button ends 50 from the middle, but the ghost, at twice the size, reaches 100. A touch
    // at 60 could therefore hit only the ghost.
    EXPECT_EQ(Touches::HitTest(PixelFromCenter(60, 0)), nullptr) << "a ghost takes no touches";
    Run(0.55);
    EXPECT_EQ(copyCount(), 0);

    illusion->PlayLoop(2, 0, 0.5f, 0.1f);
    Run(3);
    // A second call while the loop runs must take its place. Two loops would leave more than one
    // copy on the page.
    illusion->PlayLoop(2, 0, 0.5f, 0.1f);
    EXPECT_EQ(copyCount(), 1);
    // Destroying the button must end the loop and remove the ghosts that live outside of it, under
    // the page.
    node->Destroy();
    image = nullptr;
    Run(0.1);
    EXPECT_TRUE(page->GetNode()->Children().empty());
}

TEST_F(MotionTest, RowsFlipInFromTheTop) {
    std::vector<RectTransform*> rows;
    // The top row is the second in the list, so the order of turning must come from the height,
    // not from the order of the children.
    for (const float y : {-200.f, 0.f, -100.f}) rows.push_back(MakeImage("Row", {100, 90}, {0, y}, rect)->Rect());
    // Leaves the three rows as the only children of the node to which the effect is added.
    text->GetNode()->Destroy();
    auto* flip = AddAnimation<ReverseFX>();
    // Heights in whole percent, rounded, so that a nearly flat row counts as 0. A negative number
    // means upside down.
    const auto heights = [&] {
        std::vector<int> percentages;
        for (const RectTransform* row : rows)
            percentages.push_back(static_cast<int>(std::lround(row->Scale().y * 100)));
        return percentages;
    };
    flip->Show();
    EXPECT_THAT(heights(), ElementsAre(0, 0, 0));
    Run(0.04);
    EXPECT_LT(rows[1]->Scale().y, 0) << "upside down at first";
    EXPECT_THAT(heights(), ElementsAre(0, testing::Ne(0), 0)) << "the top one turns, the others wait";
    Run(1);
    EXPECT_THAT(heights(), ElementsAre(100, 100, 100));
    // Hiding the node flattens the rows at once, so the next `Show` starts from flat instead of
    // flashing the open rows.
    node->SetActive(false);
    EXPECT_THAT(heights(), ElementsAre(0, 0, 0));
    node->SetActive(true);
    flip->Show();
    Run(1);
    EXPECT_THAT(heights(), ElementsAre(100, 100, 100)) << "from flat to open";
}

TEST_F(MotionTest, InterruptedRiseEndsInTheRightPosition) {
    std::vector<RectTransform*> items;
    for (const float y : {10.f, 20.f, 30.f}) items.push_back(MakeImage("Item", {10, 10}, {0, y}, rect)->Rect());
    auto* show = AddAnimation<ShowItemAnim>();
    // In the game, the template sets these fields.
    for (RectTransform* item : items) show->showItemList.Bind(item->GetNode());
    // Each round interrupts the previous one at a different stage, with some items risen, some on
    // their way and some still waiting. Their places must be remembered from before the first
    // round, not read again in mid-rise.
    for (const double pause : {0.12, 0.05, 0.3, 0.21}) {
        show->PlayAmin();
        Run(pause);
    }
    node->SetActive(false);
    node->SetActive(true);
    show->PlayAmin();
    Run(0.16);
    // The items rise one after another. After 0.16 seconds the third has not yet arrived, and
    // until then it must not react to touches.
    EXPECT_FALSE(Group::IsInteractable(items[2]->GetNode())) << "it waits for its turn";
    Run(1);
    for (std::size_t i = 0; i < items.size(); ++i) {
        // The places given at the start were 10, 20 and 30. Alpha and interaction must be restored
        // as well, or an interrupted item would stay faded or dead.
        EXPECT_EQ(items[i]->AnchoredPosition().y, 10 * static_cast<float>(i + 1));
        EXPECT_EQ(Group::Of(items[i]->GetNode())->alpha, 1);
        EXPECT_TRUE(Group::IsInteractable(items[i]->GetNode()));
    }
}

TEST_F(MotionTest, RisingElementsFindTheEdgeWhenTheWindowChanges) {
    RectTransform* item = MakeImage("Item", {10, 10}, {0, 90})->Rect();
    auto* show = page->GetNode()->Add<ShowItemAnim>();
    show->showItemList.Bind(item->GetNode());
    // Ties both to the lower edge, so their anchored positions are counted from there and stay
    // valid when the height of the window changes.
    for (RectTransform* each : {item, rect}) each->SetAnchors({0.5f, 0}, {0.5f, 0});
    show->PlayAmin();
    UIAnimUtil::FadeShowBottomBtn(button, 0, 0.2f);
    Run(0.15);
    // Comes in the middle of both rises, so a goal stored as a place on the screen would now be
    // wrong.
    Canvas::SetWindowSize(720, 1400);
    Run(1);
    Canvas::SetWindowSize(720, 1560);
    page->GetNode()->SetActive(false);
    // Neither the two new heights nor hiding the page may shift the resting places, 90 and 0 above
    // the edge.
    EXPECT_EQ(item->AnchoredPosition().y, 90);
    EXPECT_EQ(Y(), 0);
}

TEST_F(MotionTest, RisingRowsFindTheirPlacesWhenTheWindowChanges) {
    // Stretched over its parent, the page changes its height with the window, and the column then
    // gives the rows new places.
    page->Stretch({0, 0, 0, 0});
    page->GetNode()->Add<Column>()->align = Align::End;
    auto* show = page->GetNode()->Add<ShowItemAnim>();
    for (const char* name : {"First", "Last"}) show->showItemList.Bind(MakeImage(name, {10, 10}, {}, page)->GetNode());
    show->PlayAmin();
    Run(0.2);
    // The rows are still rising when their places move. They must end where the column puts them
    // now, not where it put them when the rise began.
    Canvas::SetWindowSize(720, 1400);
    Run(1);
    EXPECT_EQ(show->showItemList[0]->AnchoredPosition().y, show->showItemList[1]->AnchoredPosition().y + 10);
    // The last row is 10 high and stands on the lower edge, so its middle is 5 above it. Counted
    // from the upper edge that is 5 - height, and the first row is 10 higher.
    EXPECT_EQ(show->showItemList[1]->AnchoredPosition().y, 5 - page->Height());
}

TEST_F(MotionTest, PressedButtonShrinksFrameByFrame) {
    AddAnimation<UIBtnScaleEffect>();
    Run(1 / 60.0);
    Touches::Press(0, PixelFromCenter(0, 0));
    // The press alone changes nothing yet. The size follows in the frames after it.
    EXPECT_EQ(Scale(), 1);
    for (int i = 0; i < 5; ++i) Scene::RunFrame(0.3);  // the effect counts frames, however long they are
    EXPECT_NEAR(Scale(), 0.925, 0.001);
    Touches::Release(0, PixelFromCenter(0, 0));
    EXPECT_NEAR(Scale(), 0.925, 0.001) << "it starts from its current size";
    // Nine frames are enough to grow back although they last only 0.009 seconds together, whereas
    // the five before took 1.5 seconds and shrank it by just 0.075.
    for (int i = 0; i < 9; ++i) Scene::RunFrame(0.001);
    EXPECT_EQ(Scale(), 1);
    Touches::Press(0, PixelFromCenter(0, 0));
    for (int i = 0; i < 5; ++i) Scene::RunFrame(0.01);
    // Hidden while still pressed, so no release will follow. The size must be reset here, or the
    // button would come back shrunken.
    node->SetActive(false);
    EXPECT_EQ(Scale(), 1);
}
