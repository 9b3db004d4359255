// Tests the frame with small screens, written like new ones in the game: a class with its fields, and a line that
// registers it.
#include <gmock/gmock.h>

#include "engine/base/Log.h"
#include "engine/canvas/Canvas.h"
#include "engine/canvas/CanvasClasses.h"
#include "engine/template/Templates.h"
#include "ui/framework/FrameworkClasses.h"
#include "ui/framework/Transitions.h"
#include "ui/framework/UIController.h"

using testing::Contains;
using testing::ElementsAre;
using testing::HasSubstr;

namespace {
// Global because the screens are created from templates and have no way to reach the running test.
std::vector<std::string> calls;

struct NoteProperties : PanelProperties {
    std::string text = "none";
};

// Writes down each hook as the node's name and the hook, such as "PanelA.create". It goes between
// a screen and its controller class, so one class serves for all kinds of screens.
template <class Base>
class HookRecorder : public Base {
public:
    void RecordCall(const std::string& hook) { calls.push_back(this->GetNode()->Name() + "." + hook); }
    void OnCreate() override { RecordCall("create"); }
    void OnFitScreen() override { RecordCall("fit"); }
    void OnPropertiesSet() override { RecordCall("set"); }
    void AddListeners() override { RecordCall("add"); }
    void RemoveListeners() override { RecordCall("remove"); }
    // The two words tell whether the screen was already fully visible when the hook ran;
    // "appearing" would mean that it came too early.
    void AfterActive() override { RecordCall(this->IsVisible() ? "active" : "appearing"); }
    void WhileHiding() override { RecordCall("hiding"); }
};

class PanelA : public HookRecorder<APanelController<NoteProperties>> {
public:
    using APanelController::Properties;
};
class PanelB : public HookRecorder<APanelController<>> {};
class WindowA : public AWindowController<> {};
class WindowB : public AWindowController<> {};
class Asking : public AWindowController<> {  // waits until the open windows are closed
public:
    Asking() { windowQueuePriority = WindowPriority::Enqueue; }
};
class PopUp : public AWindowController<> {
public:
    PopUp() { isPopup = true; }
};
class ThrowingWindow : public AWindowController<> {
public:
    // Fails in the middle of opening, when the frame has already begun to work on the window.
    void OnPropertiesSet() override { throw std::runtime_error("no data"); }
};

class FrameTest : public testing::Test {
protected:
    void SetUp() override {
        RegisterCanvasClasses();
        RegisterTemplateClasses();
        RegisterFrameworkClasses();
        Templates::Add<PanelA>();
        Templates::Add<PanelB>();
        Templates::Add<WindowA>();
        Templates::Add<WindowB>();
        Templates::Add<Asking>();
        Templates::Add<PopUp>();
        Templates::Add<ThrowingWindow>();
        Canvas::SetWindowSize(720, 1280);
        Canvas::Main();
        ui().defaultUISettings.firstScreen.clear();
        // The first frame may already call hooks and write to the log, so both are emptied after
        // it.
        Scene::RunFrame(0.02);
        calls.clear();
        Log::Clear();
    }
    void TearDown() override {
        Templates::Forget();
        Scene::Clear();
    }
    static UIController& ui() { return UIController::Instance(); }
    // Gives an empty text when no window is open. Pop-ups don't count as the current window.
    static std::string CurrentWindowId() {
        const auto* window = ui().Frame()->windowLayer->CurrentWindow();
        return window ? window->ScreenId : "";
    }
    template <class T>
    static bool IsActive() {
        const T* screen = Scene::Find<T>();
        return screen && screen->GetNode()->IsActive();
    }
    // Blocked input shows in the canvas, which then takes no touches.
    static bool IsInputEnabled() { return Canvas::Main().takesTouches; }
    // Empties the list as well, so each check sees the calls since the previous one.
    std::vector<std::string> TakeCalls() { return std::exchange(calls, {}); }
};
}  // namespace

TEST_F(FrameTest, ScreenHooksRunInDocumentedOrder) {
    auto note = std::make_shared<NoteProperties>();
    note->text = "hello";
    // Set to something other than the template's value, to show below that the frame overwrites
    // it.
    note->Priority = PanelPriority::Blocker;
    ui().ShowPanel<PanelA>(note);
    EXPECT_THAT(TakeCalls(), ElementsAre("PanelA.create", "PanelA.fit", "PanelA.set", "PanelA.add", "PanelA.active"));
    EXPECT_EQ(note->Priority, PanelPriority::None) << "a panel's priority comes from its template";

    // The panel is still shown, so it is neither created nor given its listeners a second time;
    // the other hooks run again.
    ui().ShowPanel<PanelA>();
    EXPECT_THAT(TakeCalls(), ElementsAre("PanelA.fit", "PanelA.set", "PanelA.active"));
    EXPECT_EQ(ui().GetPanel<PanelA>()->Properties().text, "hello") << "without new ones it keeps its properties";

    ui().HidePanel<PanelA>();
    // Listeners go first, so none of them is still attached when the hiding hook runs.
    EXPECT_THAT(TakeCalls(), ElementsAre("PanelA.remove", "PanelA.hiding"));
    EXPECT_FALSE(ui().IsPanelShow<PanelA>());

    // PanelA expects NoteProperties. The base class is refused with a log line before any hook has
    // run.
    ui().ShowPanel<PanelA>(std::make_shared<PanelProperties>());
    EXPECT_THAT(TakeCalls(), ElementsAre()) << "properties of another class: nothing runs";
    EXPECT_THAT(Log::Lines(), Contains(testing::Field(&LogLine::text, HasSubstr("wrong type"))));
}

TEST_F(FrameTest, QueuedOrPreviousWindowOpensAfterClosing) {
    ui().OpenWindow<WindowA>();
    // WindowA is hidden but remembered, and comes back at the end when nothing newer is left.
    ui().OpenWindow<WindowB>();
    EXPECT_EQ(CurrentWindowId(), "WindowB");
    std::string_view type;
    EXPECT_TRUE(ui().Frame()->IsScreenRegistered("WindowB", type));
    EXPECT_EQ(type, "IWindowController");
    EXPECT_FALSE(IsActive<WindowA>());
    // WindowB is open, so this one has to wait in the queue.
    ui().OpenWindow<Asking>();
    EXPECT_FALSE(IsActive<Asking>());
    ui().OpenWindow<PopUp>();
    EXPECT_EQ(CurrentWindowId(), "WindowB") << "a pop-up lies over the current window";
    EXPECT_TRUE(IsActive<PopUp>());

    // Asking was waiting and WindowA was open earlier. The queue wins, and the pop-up stays open
    // through the change.
    ui().CloseWindow<WindowB>();
    EXPECT_EQ(CurrentWindowId(), "Asking") << "queued windows come before earlier ones";
    EXPECT_TRUE(IsActive<PopUp>());
    ui().CloseWindow<Asking>();
    EXPECT_EQ(CurrentWindowId(), "WindowA");
    ui().CloseAll();
    EXPECT_EQ(CurrentWindowId(), "");
    EXPECT_FALSE(IsActive<PopUp>());
    EXPECT_TRUE(IsInputEnabled());
}

TEST_F(FrameTest, FailedOrDestroyedWindowLeavesInputEnabled) {
    ui().OpenWindow<WindowA>();
    // The exception reaches the caller, but the frame must first have hidden the window and
    // released the input, or the game would no longer react to touches.
    EXPECT_THROW(ui().OpenWindow<ThrowingWindow>(), std::runtime_error);
    EXPECT_FALSE(IsActive<ThrowingWindow>());
    EXPECT_TRUE(IsInputEnabled());
    ui().OpenWindow<WindowB>();
    // Removes the window without CloseWindow, so the frame has to notice by itself that its
    // current window is gone.
    ui().Frame()->GetNode()->GetInChildren<WindowB>()->GetNode()->Destroy();
    EXPECT_EQ(CurrentWindowId(), "");
    EXPECT_TRUE(IsInputEnabled());
}

TEST_F(FrameTest, InputStaysBlockedUntilAllBlockersHaveReleasedIt) {
    // Opened and closed once so that the instance exists. It is hidden by then, hence the search
    // that includes inactive nodes.
    ui().OpenWindow<WindowA>();
    ui().CloseWindow<WindowA>();
    auto* window = Scene::Find<UIFrame>()->GetNode()->GetInChildren<WindowA>(true);
    auto* fade = window->GetNode()->Add<SimpleFadeTransition>();
    // The transition belongs to this instance and takes effect at its next opening, which then
    // blocks input until the fade is over.
    window->animIn.Set(fade);

    ui().OpenWindow<WindowA>();
    EXPECT_FALSE(IsInputEnabled());
    // The address alone identifies who blocks the input; the number is never read. The same
    // address must be used for the release.
    const int otherHolder = 0;
    ui().Frame()->BlockInput(&otherHolder);
    // 40 frames of 0.02 s are 0.8 s, enough for the fade to end.
    for (int i = 0; i < 40; ++i) Scene::RunFrame(0.02);
    EXPECT_TRUE(window->IsVisible());
    EXPECT_FALSE(IsInputEnabled()) << "another caller still blocks it";
    ui().Frame()->UnblockInput(&otherHolder);
    EXPECT_TRUE(IsInputEnabled());

    // Opened again while it is closing: the end of the old transition must not hide it.
    window->animOut.Set(fade);
    ui().CloseWindow<WindowA>();
    // No frame runs between closing and opening, so the way out has barely begun when the way in
    // starts on the same fade.
    ui().OpenWindow<WindowA>();
    for (int i = 0; i < 40; ++i) Scene::RunFrame(0.02);
    EXPECT_TRUE(window->IsVisible());
    EXPECT_TRUE(IsActive<WindowA>());
}

TEST_F(FrameTest, TheContentFitsTheWindow) {
    // The width is fixed at 720 and the height follows the window's shape: 2340 * 720 / 1080 =
    // 1560. It is kept between 1280 and 1680: 1080 x 2700 would give 1800 and is cut to 1680,
    // while 1536 x 2048 would give 960 and is raised to 1280.
    for (const auto& [width, height, wanted] :
         {std::tuple(1080, 1920, 1280.f), {1080, 2340, 1560.f}, {1080, 2700, 1680.f}, {1536, 2048, 1280.f}}) {
        Canvas::SetWindowSize(width, height);
        Scene::RunFrame(0.02);
        EXPECT_NEAR(Canvas::Main().Content()->Height(), wanted, 0.5) << width << " x " << height;
        EXPECT_EQ(Canvas::Main().Content()->Width(), 720);
    }
}
