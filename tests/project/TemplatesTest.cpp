// A mistake in a template affects only the screen that uses it.
#include <gmock/gmock.h>

#include <fstream>

#include "LogLines.h"
#include "TempFolder.h"
#include "app/App.h"
#include "data/conf/AutoLoadConf.h"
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

class ScoreUI final : public APanelController<> {
public:
    Field<Text> scoreText{this, "scoreText"};
    void OnPropertiesSet() override { scoreText->text = "69"; }
};

class SelfReferencingWidget final : public Component {
public:
    Field<SelfReferencingWidget> opposite{this, "opposite"};
};

class BadTemplates : public testing::Test {
protected:
    void SetUp() override {
        std::filesystem::create_directory(folder / "Panels");
        Resources::SetRoots({std::string(BUILD_FOLDER) + "/assets", "assets", folder / ""});
        Scene::Clear();
        Clock::Simulate();
        Platform::StartHeadless();
        App::Start();
        Templates::Add<ScoreUI>();
        ui().defaultUISettings.firstScreen.clear();
        Run();
        ui().ShowPanel("HelpTipsUI", std::make_shared<HelpTipProperties>("still", "there"));
        Run();
        log.Take();
    }
    void TearDown() override {
        TheLocalServiceBehavior() = LocalServiceBehavior();
        Templates::Forget();
        Scene::Clear();
        Resources::SetRoots(roots_);
    }
    static UIController& ui() { return UIController::Instance(); }
    static void Run() {
        for (int i = 0; i < 60; ++i) Scene::RunFrame(1 / 60.0);
    }
    void Write(const std::string& name, const std::string& text) {
        std::ofstream(folder / ("Panels/" + name + ".xml")) << text;
    }
    bool Shows(const std::string& name) {
        RunAndLogErrors("show", [&] { ui().ShowPanel(name); });
        Run();
        EXPECT_TRUE(ui().IsPanelShow<class HelpTipsUI>()) << "the screen shown before stays";
        EXPECT_TRUE(Canvas::Main().takesTouches);
        return ui().Frame()->GetNode()->Find("PanelLayer/None/" + name);
    }

    TempFolder folder;
    LogLines log;

private:
    const std::vector<std::string> roots_ = Resources::Roots();
};

TEST_F(BadTemplates, AreLoggedAndReadAgainAfterRepair) {
    const auto score = [] {
        const auto* screen = Scene::Find<ScoreUI>();
        return screen ? screen->scoreText->GetNode()->Path() + " " + screen->scoreText->text.Get() : "";
    };
    Write("ScoreUI", "<Panel>\n  <Text field='scoreText'\n</Panel>");
    EXPECT_TRUE(Shows("ScoreUI")) << "it must open with a plain template";
    EXPECT_THAT(score(), testing::EndsWith("/ScoreUI/ScrollView/Column/Column/scoreText 69"));
    EXPECT_THAT(log.Take(), testing::ElementsAre(HasSubstr("Panels/ScoreUI.xml:3: ")));
    Write("ScoreUI", "<Panel><Text field='scoreText'/></Panel>");
    EXPECT_TRUE(Shows("ScoreUI")) << "its repaired template must be read";
    EXPECT_THAT(score(), testing::EndsWith("/ScoreUI/scoreText 69"));
    EXPECT_THAT(log.Take(), testing::IsEmpty());

    Write("NobodyUI", "<Panel/>");
    EXPECT_FALSE(Shows("NobodyUI"));
    EXPECT_THAT(log.Take(), Contains(HasSubstr("NobodyUI")));
    EXPECT_FALSE(Shows("NowhereUI"));
    EXPECT_THAT(log.Take(), Contains(HasSubstr("NowhereUI")));
}

TEST_F(BadTemplates, MissingFieldsAreLogged) {
    Write("ScoreUI", "<Panel>\n  <Image sprite='ui/nothing'/>\n</Panel>");
    Shows("ScoreUI");
    const auto lines = log.Take();
    EXPECT_THAT(lines, Contains(HasSubstr("ScoreUI.scoreText has no widget")));
    EXPECT_THAT(lines, Contains(HasSubstr("ScoreUI.xml:2: unknown sprite sprite=ui/nothing")));
}

TEST_F(BadTemplates, CheckReportsErrorsInNestedTemplates) {
    Write("ScoreCard", "<Panel>\n  <ScoreLine/>\n</Panel>");
    Write("ScoreLine", "<Panel>\n  <Image sprite='ui/nothing'/>\n</Panel>");
    Write("Endless", "<Panel>\n  <Endless/>\n</Panel>");
    std::vector<std::string> problems;
    for (const auto& problem : Templates::Check().problems) problems.push_back(problem.ToText());
    EXPECT_THAT(problems, Contains(HasSubstr("ScoreLine.xml:2: unknown sprite")).Times(1));
    EXPECT_THAT(problems, Contains(HasSubstr("Endless.xml:1: contains itself")));
}

TEST_F(BadTemplates, AnyScreenOpensWithAPlainTemplateInstead) {
    AutoLoadConf::LoadAll();
    auto names = Resources::List("Panels", ResourceKind::Template);
    for (const char* shown : {"UIFrame", "HelpTipsUI"}) std::erase(names, shown);
    for (const auto& name : names) Write(name, "<Panel>");
    Resources::SetRoots({folder / "", std::string(BUILD_FOLDER) + "/assets", "assets"});
    Templates::Forget();
    for (const auto& name : names) {
        EXPECT_TRUE(App::Open(name)) << name;
        Run();
        EXPECT_TRUE(Templates::IsDamaged(name)) << name;
    }
}

TEST_F(BadTemplates, SelfReferencingWidgetNeedsNoTemplate) {
    Templates::Add<SelfReferencingWidget>();
    Node* mirror = Templates::Make("SelfReferencingWidget", nullptr);
    ASSERT_TRUE(mirror && mirror->Get<SelfReferencingWidget>());
    EXPECT_FALSE(mirror->Get<SelfReferencingWidget>()->opposite.IsBound());
    mirror->Destroy();
}

TEST_F(BadTemplates, InvalidDataLeavesTheGameUsable) {
    ui().ShowPanel("HelpTipsUI", std::make_shared<TipProperties>("of a window"));
    UIUtil::ShowRewards(std::vector<ItemData>{{ConfItemTypeEnum{77}, -5, 1}, {ConfItemTypeEnum::GOODS, 1, -1}});
    Run();
    EXPECT_TRUE(ui().Frame()->GetNode()->Find("WindowLayer/PopUps/ObtainItemsUI")->Active());
    ui().CloseWindow("ObtainItemsUI");
    for (const int kind : {-3, 99}) {
        TheLocalServiceBehavior().updateKind = kind;
        TheLocalServiceBehavior().updateText = "<b><size=x>\xFF";
        TheLocalServiceBehavior().updateAddress = "--quit; quit";
        ui().ShowPanel("LoadingUI");
        Run();
    }
    TheLocalServiceBehavior().activities = {{ActivityID{-1}, -1}};
    EXPECT_TRUE(ui().IsPanelShow<class HelpTipsUI>());
    EXPECT_TRUE(Canvas::Main().takesTouches);
}
}  // namespace
