// A mistake in a template affects only the screen that uses it.
#include <gmock/gmock.h>

#include <filesystem>
#include <fstream>

#include "LogCapture.h"
#include "TempFolder.h"
#include "app/App.h"
#include "data/conf/AutoLoadConf.h"
#include "data/conf/ConfItemEnums.h"
#include "data/save/DataManager.h"
#include "engine/base/Clock.h"
#include "engine/base/Resources.h"
#include "engine/canvas/Canvas.h"
#include "engine/canvas/Text.h"
#include "engine/scene/Scene.h"
#include "engine/sdl/Platform.h"
#include "engine/template/Templates.h"
#include "services/LocalServiceBehavior.h"
#include "ui/common/PopUpData.h"
#include "ui/common/UIUtil.h"

namespace {
using testing::Contains;
using testing::HasSubstr;

// The smallest screen that can show whether a template works: if "69" appears, its field was bound
// to a widget and its code has run.
class ScoreUI final : public APanelController<> {
public:
    // The text must equal the field attribute in the templates that the tests write, as the two
    // are matched by name.
    Field<Text> scoreText{this, "scoreText"};
    void OnPropertiesSet() override { scoreText->text = "69"; }
};

// If a missing widget were replaced by a newly made one, this type would need another of itself
// inside, and so on without end.
class SelfReferencingWidget final : public Component {
public:
    Field<SelfReferencingWidget> opposite{this, "opposite"};
};

// Every test starts with a working HelpTipsUI on the screen and an empty log, so that it can check
// that a bad template or bad data harms nothing else. Templates written by the tests go to a
// temporary folder.
class BadTemplates : public testing::Test {
protected:
    void SetUp() override {
        // Writing a file does not create its folder, so without this line WriteTemplate would
        // silently write nothing.
        std::filesystem::create_directory(folder_ / "Panels");
        // The temporary folder comes last, which is enough for templates that exist nowhere else.
        // The test that replaces the game's own templates puts it first.
        Resources::SetRoots({std::string(BUILD_FOLDER) + "/assets", "assets", folder_ / ""});
        Scene::Clear();
        Clock::Simulate();
        Platform::StartHeadless();
        App::Initialize();
        Templates::Add<ScoreUI>();
        // Without a first screen, nothing opens by itself and mixes with the screens of the tests.
        Screens().defaultUISettings.firstScreen.clear();
        RunOneSecond();
        Screens().ShowPanel("HelpTipsUI", std::make_shared<HelpTipProperties>("still", "there"));
        RunOneSecond();
        // Discards what the start has logged, so that the tests see only their own lines.
        log_.TakeLines();
    }
    void TearDown() override {
        TheLocalServiceBehavior() = LocalServiceBehavior();
        DataManager& data = DataManager::Instance();  // previews have created golfers
        data.gameData = nullptr;
        data.roleData = nullptr;
        data.roleMinDict = {};
        // Templates that were read stay in memory, so later tests could otherwise get those of
        // this temporary folder.
        Templates::Forget();
        Scene::Clear();
        Resources::SetRoots(roots_);
    }
    static UIController& Screens() { return UIController::Instance(); }
    static void RunOneSecond() {
        for (int i = 0; i < 60; ++i) Scene::RunFrame(1 / 60.0);
    }
    // Replaces an existing template of that name, which is how a test repairs one.
    void WriteTemplate(const std::string& name, const std::string& text) {
        std::ofstream(folder_ / ("Panels/" + name + ".xml")) << text;
    }
    // Returns whether the screen now exists in the layer for panels. Whatever the result, the
    // earlier screen must still be shown, and the canvas must take touches again, or a failed
    // opening would leave the player locked out.
    bool TryToShow(const std::string& name) {
        RunAndLogErrors("show", [&] { Screens().ShowPanel(name); });
        RunOneSecond();
        EXPECT_TRUE(Screens().IsPanelShow<class HelpTipsUI>()) << "the screen shown before stays";
        EXPECT_TRUE(Canvas::Main().takesTouches);
        return Screens().Frame()->GetNode()->Find("PanelLayer/None/" + name);
    }

    TempFolder folder_;
    LogCapture log_;

private:
    const std::vector<std::string> roots_ = Resources::Roots();
};

TEST_F(BadTemplates, AreLoggedAndReadAgainAfterRepair) {
    // The path reveals which template was used: the plain one puts the field into a ScrollView
    // with columns, the test's own one directly below the screen. The result is empty if the
    // screen does not exist.
    const auto shownScore = [] {
        const auto* screen = Scene::Find<ScoreUI>();
        return screen ? screen->scoreText->GetNode()->Path() + " " + screen->scoreText->text.Get() : "";
    };
    EXPECT_TRUE(TryToShow("ScoreUI")) << "it must open without a template";
    EXPECT_THAT(log_.TakeLines(), testing::ElementsAre(HasSubstr("No template is drawn for ScoreUI")));
    WriteTemplate("ScoreUI", "<Panel>\n  <Text field='scoreText'\n</Panel>");
    EXPECT_TRUE(TryToShow("ScoreUI")) << "it must open with a plain template";
    EXPECT_THAT(shownScore(), testing::EndsWith("/ScoreUI/ScrollView/Column/Column/scoreText 69"));
    EXPECT_THAT(log_.TakeLines(), testing::ElementsAre(HasSubstr("Panels/ScoreUI.xml:3: ")));
    WriteTemplate("ScoreUI", "<Panel><Text field='scoreText'/></Panel>");
    EXPECT_TRUE(TryToShow("ScoreUI")) << "its repaired template must be read";
    EXPECT_THAT(shownScore(), testing::EndsWith("/ScoreUI/scoreText 69"));
    EXPECT_THAT(log_.TakeLines(), testing::IsEmpty());

    // The opposite case: NobodyUI has a template but no class, NowhereUI has neither. Unlike a
    // missing template, a missing class means that nothing can open.
    WriteTemplate("NobodyUI", "<Panel/>");
    EXPECT_FALSE(TryToShow("NobodyUI"));
    EXPECT_THAT(log_.TakeLines(), Contains(HasSubstr("NobodyUI")));
    EXPECT_FALSE(TryToShow("NowhereUI"));
    EXPECT_THAT(log_.TakeLines(), Contains(HasSubstr("NowhereUI")));
}

// Two mistakes in one template must both be logged, so the first may not end the search. The 2 in
// the message is the line of the Image.
TEST_F(BadTemplates, MissingFieldsAreLogged) {
    WriteTemplate("ScoreUI", "<Panel>\n  <Image sprite='ui/nothing'/>\n</Panel>");
    TryToShow("ScoreUI");
    const auto lines = log_.TakeLines();
    EXPECT_THAT(lines, Contains(HasSubstr("ScoreUI.scoreText has no widget")));
    EXPECT_THAT(lines, Contains(HasSubstr("ScoreUI.xml:2: unknown sprite sprite=ui/nothing")));
}

TEST_F(BadTemplates, CheckReportsErrorsInNestedTemplates) {
    WriteTemplate("ScoreCard", "<Panel>\n  <ScoreLine/>\n</Panel>");
    WriteTemplate("ScoreLine", "<Panel>\n  <Image sprite='ui/nothing'/>\n</Panel>");
    WriteTemplate("Endless", "<Panel>\n  <Endless/>\n</Panel>");
    std::vector<std::string> problems;
    for (const auto& problem : Templates::Check().problems) problems.push_back(problem.ToText());
    // ScoreLine is read by itself and again inside ScoreCard, but its mistake must be listed only
    // once.
    EXPECT_THAT(problems, Contains(HasSubstr("ScoreLine.xml:2: unknown sprite")).Times(1));
    EXPECT_THAT(problems, Contains(HasSubstr("Endless.xml:1: contains itself")));
}

TEST_F(BadTemplates, AnyScreenOpensWithAPlainTemplateInstead) {
    AutoLoadConf::LoadAll();
    // The list must be taken before the damaged copies are written. UIFrame and HelpTipsUI are
    // left out because they are already open.
    auto names = Resources::List("Panels", ResourceKind::Template);
    for (const char* openScreen : {"UIFrame", "HelpTipsUI"}) std::erase(names, openScreen);
    // The tag is never closed, so none of these templates can be read.
    for (const auto& name : names) WriteTemplate(name, "<Panel>");
    // Now the temporary folder comes first, so its damaged templates hide the real ones of the
    // same name. Those already read must be forgotten as well, or they would still be used.
    Resources::SetRoots({folder_ / "", std::string(BUILD_FOLDER) + "/assets", "assets"});
    Templates::Forget();
    for (const auto& name : names) {
        EXPECT_TRUE(App::OpenScreen(name)) << name;
        RunOneSecond();
        // Shows that the screen really opened with the replacement, and that a repaired template
        // would be picked up next time.
        EXPECT_TRUE(Templates::ShouldReadAgain(name)) << name;
    }
}

TEST_F(BadTemplates, SelfReferencingWidgetNeedsNoTemplate) {
    Templates::Add<SelfReferencingWidget>();
    // Without a parent the widget belongs to no screen, so the test has to destroy it itself.
    Node* widget = Templates::Make("SelfReferencingWidget", nullptr);
    ASSERT_TRUE(widget && widget->Get<SelfReferencingWidget>());
    EXPECT_FALSE(widget->Get<SelfReferencingWidget>()->opposite.IsBound());
    widget->Destroy();
}

TEST_F(BadTemplates, InvalidDataLeavesTheGameUsable) {
    // These properties have another type than the HelpTipProperties with which the screen was
    // opened before.
    Screens().ShowPanel("HelpTipsUI", std::make_shared<TipProperties>("of a window"));
    // An item type outside the known values and negative numbers: the window must still open with
    // them.
    UIUtil::ShowRewards(std::vector<ItemData>{{ConfItemTypeEnum{77}, -5, 1}, {ConfItemTypeEnum::GOODS, 1, -1}});
    RunOneSecond();
    EXPECT_TRUE(Screens().Frame()->GetNode()->Find("WindowLayer/PopUps/ObtainItemsUI")->IsActive());
    Screens().CloseWindow("ObtainItemsUI");
    // Values on both sides of the plausible range, together with unclosed tags and the byte FF,
    // which never occurs in valid UTF-8.
    for (const int kind : {-3, 99}) {
        TheLocalServiceBehavior().updateKind = kind;
        TheLocalServiceBehavior().updateText = "<b><size=x>\xFF";
        TheLocalServiceBehavior().updateAddress = "--quit; quit";
        Screens().ShowPanel("LoadingUI");
        RunOneSecond();
    }
    TheLocalServiceBehavior().activities = {{ActivityID{-1}, -1}};
    EXPECT_TRUE(Screens().IsPanelShow<class HelpTipsUI>());
    EXPECT_TRUE(Canvas::Main().takesTouches);
}
}  // namespace
