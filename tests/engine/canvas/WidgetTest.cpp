/*
 * Drives toggles, sliders, input fields, scroll views and clip players with touches, keys and
 * frames, and checks their values and callbacks. Callbacks add strings to `events`, and TakeEvents
 * returns and empties that list, so each check sees only what happened since the one before. Input
 * goes to the one field that has the focus, so a test clicks or calls Focus() before it types, and
 * a click far outside ends the editing.
 */
#include <filesystem>
#include <fstream>

#include "CanvasFixture.h"
#include "TempFolder.h"
#include "engine/base/Device.h"
#include "engine/base/Log.h"
#include "engine/base/Resources.h"
#include "engine/canvas/ClipPlayer.h"
#include "engine/canvas/Group.h"
#include "engine/canvas/InputField.h"
#include "engine/canvas/ScrollView.h"
#include "engine/canvas/Slider.h"
#include "engine/canvas/Toggle.h"

namespace {
using testing::ElementsAre;
using testing::FloatNear;
using testing::IsEmpty;

class WidgetTest : public CanvasTest {
protected:
    void Click(float x, float y) {
        Touches::Press(0, PixelFromCenter(x, y));
        Touches::Release(0, PixelFromCenter(x, y));
    }
    std::vector<std::string> TakeEvents() { return std::exchange(events, {}); }
    std::vector<std::string> events;
};

TEST_F(WidgetTest, AtMostOneToggleOfAGroupIsOn) {
    auto* group = page->GetNode()->Add<ToggleGroup>();
    std::vector<Toggle*> tabs;
    for (const char* name : {"a", "b"}) {
        auto* tab = MakeImage(name, {50, 50}, {tabs.empty() ? -50.0f : 50.0f, 0})->GetNode()->Add<Toggle>();
        tab->mark.Set(Node::Create("mark", tab->GetNode()));
        // The names are string literals, so the callback may keep the pointer after the loop.
        tab->onChange.Attach([this, name](bool on) { events.push_back(std::string(name) + (on ? " on" : " off")); });
        tabs.push_back(tab);
    }
    Click(-50, 0);
    EXPECT_THAT(TakeEvents(), ElementsAre("a on"));
    Click(-50, 0);
    EXPECT_THAT(TakeEvents(), IsEmpty()) << "pressing the tab that is already on does nothing";
    tabs[1]->on = true;
    // Setting a toggle from code reports changes as a click does, and the old one goes off before
    // the new one goes on.
    EXPECT_THAT(TakeEvents(), ElementsAre("a off", "b on"));
    EXPECT_FALSE(tabs[0]->mark->IsActiveSelf());
    EXPECT_TRUE(tabs[1]->mark->IsActiveSelf());
    // The group must still learn of the new choice, although no callback runs.
    tabs[0]->SetSilently(true);
    EXPECT_THAT(TakeEvents(), IsEmpty());
    EXPECT_EQ(group->SelectedToggle(), tabs[0]);
}

TEST_F(WidgetTest, ASliderFollowsTheFinger) {
    auto* slider = MakeImage("slider", {200, 40})->GetNode()->Add<Slider>();
    slider->max = 10;
    slider->whole = true;
    slider->onChange.Attach([this](float value) { events.push_back(std::to_string(static_cast<int>(value))); });
    Touches::Press(0, PixelFromCenter(0, 0));
    Touches::Move(0, PixelFromCenter(31, 0));
    Touches::Move(0, PixelFromCenter(33, 0));
    Touches::Move(0, PixelFromCenter(500, 0));
    Touches::Release(0, PixelFromCenter(500, 0));
    // The slider's 200 units stand for 0 to 10. The middle gives 5, and x = 31 gives 6.55, rounded
    // to 7. At x = 33 it is 6.65, which is 7 again and no change, and beyond the end it stays at
    // 10.
    EXPECT_THAT(TakeEvents(), ElementsAre("5", "7", "10"));
    slider->value = -3;
    EXPECT_EQ(slider->value, 0);
}

TEST_F(WidgetTest, InputFieldAcceptsOnlyAllowedCharactersUpToItsLimit) {
    Image* background = MakeImage("name", {200, 40});
    auto* label = RectTransform::Create("line", background->GetNode())->GetNode()->Add<Text>();
    auto* field = background->GetNode()->Add<InputField>();
    field->limit = 5;
    field->onEndEdit.Attach([this](const std::string& text) { events.push_back(text); });
    // No field has the focus yet, so this text must not turn up in it later.
    InputField::Type("nobody listens");
    Click(0, 0);
    ASSERT_EQ(InputField::Current(), field);
    // The line break is dropped, which leaves "Jörg". The cursor then goes before the g, and
    // Backspace deletes the r.
    InputField::Type("Jör\ng");
    InputField::PressKey(EditKey::Left);
    InputField::PressKey(EditKey::Backspace);
    // Two of the four letters fit until the limit of five is reached, and they go in at the
    // cursor, not at the end.
    InputField::Type("nnnn");
    EXPECT_EQ(field->text, "Jönng") << "no more than five characters";
    EXPECT_EQ(field->CharactersBeforeCursor(), 4);
    EXPECT_EQ(label->text, "Jönng");
    Click(300, 300);
    EXPECT_EQ(InputField::Current(), nullptr);
    EXPECT_THAT(TakeEvents(), ElementsAre("Jönng"));

    field->text = "";
    field->Focus();
    // The combining mark belongs to the e, and three parts make one Korean syllable. With the
    // blank that makes five characters, so the second syllable is refused.
    InputField::Type("Zoe\u0308 \u1100\u1175\u11B7\u1106\u1175");
    EXPECT_EQ(field->text, "Zoë 김") << "marks and parts of a Korean syllable don't count";

    field->kind = InputKind::Whole;
    field->text = "";
    field->Focus();
    InputField::Type("1-2x3");
    EXPECT_EQ(field->text, "123");
    // A field that is hidden while it is edited gives up the focus.
    background->GetNode()->SetActive(false);
    EXPECT_EQ(InputField::Current(), nullptr);
}

TEST_F(WidgetTest, TypingReplacesTextThatTheGameHasSet) {
    Image* background = MakeImage("name", {200, 40});
    RectTransform::Create("line", background->GetNode())->GetNode()->Add<Text>();
    auto* field = background->GetNode()->Add<InputField>();
    field->refused = "<";
    // Each row starts from a text set by code and a click into the field. What comes next then
    // decides whether that text is replaced as a whole or edited.
    const struct {
        const char* name;
        std::function<void()> work;
        const char* text;
    } rows[] = {
        {"a letter takes its place",
         [] {
             InputField::Type("A");
             InputField::Type("nn");
         },
         "Ann"},
        {"so does what is pasted",
         [] {
             Device::SetClipboard("Ben");
             InputField::PressKey(EditKey::Paste);
         },
         "Ben"},
        {"a sign that cannot be typed does not", [] { InputField::Type("<"); }, "Maren"},
        {"one key deletes it", [] { InputField::PressKey(EditKey::Backspace); }, ""},
        {"a second touch goes on with it",
         [this] {
             Click(0, 0);
             InputField::Type("a");
         },
         "Marena"},
        {"so does a move of the cursor",
         [] {
             InputField::PressKey(EditKey::Home);
             InputField::Type("A");
         },
         "AMaren"},
    };
    for (const auto& row : rows) {
        SCOPED_TRACE(row.name);
        // The text must be set before the click, because it is the first touch after such a change
        // that selects it.
        field->text = "Maren";
        Click(0, 0);
        row.work();
        EXPECT_EQ(field->text, row.text);
        Click(300, 300);
    }
    // A touch doesn't select what the player has typed; only EditKey::All does.
    Click(0, 0);
    InputField::Type("x");
    // "AMaren" is left from the last row.
    EXPECT_EQ(field->text, "AMarenx");
    InputField::PressKey(EditKey::All);
    InputField::Type("Ann");
    EXPECT_EQ(field->text, "Ann");
}

TEST_F(WidgetTest, JoinersAreKeptOnlyBetweenLettersThatTakeThem) {
    Image* background = MakeImage("name", {200, 40});
    RectTransform::Create("line", background->GetNode())->GetNode()->Add<Text>();
    auto* field = background->GetNode()->Add<InputField>();
    // The joiner stays between two Persian letters. It goes at the end of the text, before a blank
    // and between Latin letters, and so does the sign that reverses the direction of text.
    for (const auto& [typed, kept] : {std::pair{"نی\u200Cاز", "نی\u200Cاز"},
                                      {"نیاز\u200C", "نیاز"},
                                      {"ن\u200C ی", "ن ی"},
                                      {"A\u200Dn\u202En", "Ann"}}) {
        field->text = "";
        field->Focus();
        InputField::Type(typed);
        // While the player types, a letter could still follow a joiner at the end, so the text is
        // compared after the editing has ended.
        field->EndEdit();
        EXPECT_EQ(field->text, kept);
    }
}

TEST_F(WidgetTest, CursorFollowsDirectionOfRightToLeftText) {
    auto* label = RectTransform::Create("line", MakeImage("name", {400, 40})->GetNode())->GetNode()->Add<Text>();
    label->size = 20;  // each letter is 10 wide
    auto* field = label->GetNode()->Parent()->Add<InputField>();
    field->Focus();
    // The cursor is the label's first child and stands one unit to the right of the place it
    // marks.
    const auto cursor = [&] { return label->GetNode()->Children()[0]->Get<RectTransform>()->AnchoredPosition().x - 1; };
    // Left and right mean directions on the screen. Hebrew text ends at its left edge, so its end
    // is 0, Left can't go further and Right goes back over a letter.
    const struct {
        const char* typed;
        float end, afterLeft, afterRight;
    } rows[] = {
        {"Ann", 30, 20, 30},     {"נעמי", 0, 0, 10},     {"נעמי לוי", 0, 0, 10}, {"نی\u200Cاز", 0, 0, 10},
        {"Ann نور", 40, 30, 50}, {"علي 12", 20, 10, 30}, {"กี่", 30, 0, 30},  // one letter with two marks
    };
    for (const auto& row : rows) {
        field->text = "";
        InputField::Type(row.typed);
        EXPECT_EQ(cursor(), row.end) << row.typed;
        InputField::PressKey(EditKey::Left);
        EXPECT_EQ(cursor(), row.afterLeft) << row.typed;
        InputField::PressKey(EditKey::End);
        InputField::PressKey(EditKey::Right);
        EXPECT_EQ(cursor(), row.afterRight) << row.typed;
    }
}

TEST_F(WidgetTest, LongTextStaysInItsFieldWhileItIsEdited) {
    auto* label = RectTransform::Create("line", MakeImage("name", {100, 40})->GetNode())->GetNode()->Add<Text>();
    label->size = 20;  // each letter is 10 wide
    label->align = Align::Middle;
    auto* field = label->GetNode()->Parent()->Add<InputField>();
    field->Focus();
    InputField::Type("Maximilian Moor");
    // The field has room for ten letters, so the label shows the last ten of 15, up to the cursor.
    // The rest is kept, as Home shows.
    EXPECT_EQ(label->text, "ilian Moor");
    InputField::PressKey(EditKey::Home);
    EXPECT_EQ(label->text, "Maximilian");
    field->text = "";
    InputField::Type("אבגדהוזחטיכלמ");
    // Right-to-left text also loses its first letters, here three of 13, and not those at its left
    // edge.
    EXPECT_EQ(label->text, "דהוזחטיכלמ");
    InputField::PressKey(EditKey::Home);
    EXPECT_EQ(label->text, "אבגדהוזחטי");
}

TEST_F(WidgetTest, ScrollViewCannotScrollBeyondItsContent) {
    RectTransform* view = RectTransform::Create("view", page->GetNode(), {200, 300});
    RectTransform* content = RectTransform::Create("content", view->GetNode(), {200, 500});
    auto* scroll = view->GetNode()->Add<ScrollView>();
    EXPECT_EQ(scroll->VerticalNormalizedPosition(), 1);
    scroll->SetVerticalNormalizedPosition(0.25f);
    // The content is 200 units higher than the view, and 0.25 is three quarters of the way down:
    // 0.75 * 200 = 150.
    EXPECT_EQ(content->AnchoredPosition().y, 150);
    Touches::Press(0, PixelFromCenter(0, 0));
    Touches::Move(0, PixelFromCenter(0, -500));
    EXPECT_EQ(scroll->VerticalNormalizedPosition(), 1);
    Touches::Release(0, PixelFromCenter(0, -500));
    scroll->SetVerticalNormalizedPosition(0);
    content->SetHeight(350);
    Scene::RunFrame(0.01);
    // The content was 200 units up, but 350 - 300 leaves only 50 to scroll.
    EXPECT_EQ(content->AnchoredPosition().y, 50) << "shorter content moves back into view";
    content->SetHeight(100);
    Scene::RunFrame(0.01);
    scroll->SetVerticalNormalizedPosition(0);
    EXPECT_EQ(content->AnchoredPosition().y, 0) << "content that fits does not move";
}

TEST_F(WidgetTest, ContentWithoutHeightKeepsFillingItsScrollView) {
    RectTransform* view = RectTransform::Create("view", page->GetNode(), {200, 300});
    const RectTransform* content = RectTransform::Create("content", view->GetNode());
    view->GetNode()->Add<ScrollView>();
    // The view changes after the ScrollView was added, so the content must still follow and not
    // keep a height of 300.
    view->SetHeight(400);
    EXPECT_EQ(content->Height(), 400);
}

TEST_F(WidgetTest, AnimationClipsMoveNamedChildren) {
    const TempFolder folder;
    // The roots are shared by the whole program, so they are put back at the end.
    const auto roots = Resources::Roots();
    std::filesystem::create_directories(folder / "Clips");
    // The keys leave out values on purpose: the middle one has no scale, and alpha is given only
    // once.
    std::ofstream(folder / "Clips/jump.xml") << R"(<Clip length="1"><Node path="Ball">
        <Key t="0" x="0" scale="1"/><Key t="0.5" x="100" alpha="0.5"/><Key t="1" x="0" scale="3"/></Node></Clip>)";
    Resources::SetRoots({folder / ""});
    Image* ball = MakeImage("Ball", {10, 10});
    auto* player = page->GetNode()->Add<ClipPlayer>();
    player->onEnd.Attach([this](const std::string& name) { events.push_back(name); });
    player->Play("jump");
    player->Queue("jump", true);
    EXPECT_EQ(ClipPlayer::Length("jump"), 1);
    Scene::RunFrame(0.25);
    EXPECT_THAT(ball->Rect()->AnchoredPosition().x, FloatNear(50, 0.01f));
    // The scale runs from 1 to 3 over the whole second, past the middle key, so a quarter of the
    // way gives 1.5. The single alpha holds for the whole clip.
    EXPECT_THAT(ball->Rect()->Scale().x, FloatNear(1.5f, 0.01f));
    EXPECT_EQ(Group::Of(ball->GetNode())->alpha, 0.5f);
    Scene::RunFrame(0.75);
    EXPECT_THAT(TakeEvents(), ElementsAre("jump"));
    Scene::RunFrame(0.5);
    Scene::RunFrame(0.75);
    // The queued clip has run for 1.25 seconds and is in its second round.
    EXPECT_THAT(player->Time(), FloatNear(0.25f, 0.01f));
    EXPECT_THAT(TakeEvents(), IsEmpty()) << "a looping clip never ends";

    Log::Clear();
    player->Play("missing");
    player->Play("missing");
    // A missing clip also reports its end, but only in the next frame, and once for both calls.
    // Code that waits for the end therefore goes on.
    EXPECT_THAT(TakeEvents(), IsEmpty());
    Scene::RunFrame(0.01);
    EXPECT_THAT(TakeEvents(), ElementsAre("missing"));
    // The second call for the same missing clip adds no line to the log.
    EXPECT_EQ(Log::Lines().size(), 1u);
    Resources::SetRoots(roots);
}
}  // namespace
