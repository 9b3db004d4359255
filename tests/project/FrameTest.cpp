// Two panels, a window and a pop-up in the real program, driven by tests/frame/frame.drive. This is how a new screen is
// written: a class with its fields, a template (tests/frame/Panels), and one line that registers it.
#include <gmock/gmock.h>

#include "LogCapture.h"
#include "TempFolder.h"
#include "app/App.h"
#include "app/Play.h"
#include "engine/base/Clock.h"
#include "engine/base/Resources.h"
#include "engine/canvas/Canvas.h"
#include "engine/canvas/Text.h"
#include "engine/drive/Drive.h"
#include "engine/sdl/Platform.h"
#include "engine/template/Templates.h"
#include "services/BuglyLogManager.h"
#include "ui/framework/UIController.h"

namespace {
// Registers four small screens as templates, lets a script click through them in a headless
// program, and checks the order in which they were clicked and closed. Each screen names its
// widgets in its fields, fills its texts in OnPropertiesSet and connects its buttons in
// AddListeners. The button handlers reach other screens only through the one UIController returned
// here, mostly by class, so the screens hold no pointers to each other.
UIController& Screens() { return UIController::Instance(); }

struct SureProperties : WindowProperties {
    // The default gives an empty question, so the properties can also be made without arguments.
    explicit SureProperties(std::string question = {}) : question(std::move(question)) {}
    std::string question;
};

class SureUI final : public AWindowController<SureProperties> {
public:
    Field<Text> questionText{this, "questionText"};
    Field<Button> yesBtn{this, "yesBtn"}, noBtn{this, "noBtn"};

    void OnPropertiesSet() override { questionText->text = Properties().question; }
    void AddListeners() override {
        // Closes the window below and leaves this one open: in the trail checked at the end, the
        // click on noBtn follows "BagUI-" with no new click on dropBtn between them.
        On(yesBtn, [] { Screens().CloseWindow("BagUI"); });
        On(noBtn, [] { Screens().CloseWindow<SureUI>(); });
    }
};

class BagUI final : public AWindowController<> {
public:
    Field<Button> dropBtn{this, "dropBtn"}, closeBtn{this, "closeBtn"};

    void AddListeners() override {
        On(dropBtn, [] { Screens().OpenWindow<SureUI>(std::make_shared<SureProperties>("Drop the bag?")); });
        On(closeBtn, [] { Screens().CloseWindow<BagUI>(); });
    }
};

class WeatherUI final : public APanelController<> {
public:
    Field<Text> windText{this, "windText"};
    Field<Button> closeBtn{this, "closeBtn"};

    void OnPropertiesSet() override { windText->text = "3 m/s"; }
    void AddListeners() override {
        On(closeBtn, [] { Screens().HidePanel<WeatherUI>(); });
    }
};

class CourseUI final : public APanelController<> {
public:
    Field<Text> dayText{this, "dayText"};
    Field<Button> weatherBtn{this, "weatherBtn"}, bagBtn{this, "bagBtn"};

    void OnPropertiesSet() override { dayText->text = "Tuesday"; }
    void AddListeners() override {
        On(weatherBtn, [] { Screens().ShowPanel<WeatherUI>(); });
        On(bagBtn, [] { Screens().OpenWindow<BagUI>(); });
    }
};

class Frame : public testing::Test {
protected:
    void SetUp() override {
        Resources::SetRoots({std::string(BUILD_FOLDER) + "/assets", "assets", "tests/frame"});
        Scene::Clear();
        Clock::Simulate();
        Platform::StartHeadless();
        Canvas::SetWindowSize(720, 1280);
        App::Initialize();
        Templates::Add<CourseUI>();
        Templates::Add<WeatherUI>();
        Templates::Add<BagUI>();
        Templates::Add<SureUI>();
    }
    void TearDown() override {
        Scene::Clear();
        Resources::SetRoots(roots_);
    }

    // Initialized when the fixture is constructed, so before SetUp replaces the roots. TearDown
    // puts these back for the tests that follow.
    const std::vector<std::string> roots_ = Resources::Roots();
    TempFolder folder_;
    LogCapture log_;
};

TEST_F(Frame, ScreensOpenAndCloseByTheirClassNames) {
    DriveCallbacks callbacks;
    // The 60.0 matters: 1 / 60 in integers would be 0, and no time would pass between frames.
    callbacks.runFrame = [] { Scene::RunFrame(1 / 60.0); };
    callbacks.openScreen = &App::OpenScreen;
    callbacks.savePicture = &SaveScreenshot;
    callbacks.pictureFolder = PictureFolder();
    Drive drive(std::move(callbacks));
    ASSERT_TRUE(drive.Load("tests/frame/frame.drive"));
    // Drops what was logged during the setup, so the last check covers only the run and the second
    // opening.
    log_.TakeLines();
    EXPECT_TRUE(drive.Run());

    std::vector<std::string> trail = BuglyLogManager::Trail();  // newest first
    // Keeps the six newest entries. A shorter trail is filled up with empty strings, which then
    // fail the comparison.
    trail.resize(6);
    EXPECT_THAT(trail, testing::ElementsAre("WeatherUI-", "WeatherUI#OnClickCloseBtn", "SureUI-", "SureUI#OnClickNoBtn",
                                            "BagUI-", "SureUI#OnClickYesBtn"));

    Resources::SetRoots({});  // a second opening needs no file
    Screens().OpenWindow<BagUI>();
    EXPECT_TRUE(Screens().Frame()->GetNode()->GetInChildren<BagUI>());
    EXPECT_TRUE(log_.TakeLines().empty());
}
}  // namespace
