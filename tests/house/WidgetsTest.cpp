// All small widgets on one sheet, as pictures in build/release/pictures: they have to look like one family, with long
// words and other scripts too.
#include <gmock/gmock.h>

#include "TempFolder.h"
#include "app/Game.h"
#include "app/Play.h"
#include "core/i18nManager.h"
#include "data/conf/AutoLoadConf.h"
#include "data/save/Account.h"
#include "data/save/DataManager.h"
#include "data/save/Role.h"
#include "engine/base/Clock.h"
#include "engine/base/Log.h"
#include "engine/base/Resources.h"
#include "engine/canvas/Canvas.h"
#include "engine/scene/Scene.h"
#include "engine/sdl/Platform.h"
#include "engine/template/Templates.h"
#include "ui/common/ItemCells.h"
#include "ui/common/Radar.h"
#include "ui/common/SmallWidgets.h"
#include "ui/framework/ITogglePanel.h"

namespace {
// Holds the widgets by the names they have on the sheet and fills them with fixed data in OnStart.
// It is also the toggle panel of its own tabs, so it answers which types exist, what they are
// called and which one starts selected.
class WidgetSheet final : public Component, public ITogglePanel {
public:
    Field<AllResourceItem> resources{this, "resources"};
    Field<OwnPanel> own{this, "own"};
    FieldList<Toggle> tabs{this, "tabs"};
    FieldList<DarkLightItem> rows{this, "rows"};
    FieldList<Text> names{this, "names"};
    FieldList<GrossItem> strokes{this, "strokes"};
    FieldList<DateItem> dates{this, "dates"};
    FieldList<CostPanel> costs{this, "costs"};
    FieldList<RewardItem> rewards{this, "rewards"};
    FieldList<RewardItemEmail> mails{this, "mails"};
    Field<PropertyGraph> radar{this, "radar"};
    FieldList<SwitchItem> switches{this, "switches"};
    FieldList<SelectLangItem> languages{this, "languages"};
    FieldList<VideoBtn> videos{this, "videos"};
    FieldList<NewFeatureItem> bubbles{this, "bubbles"};
    FieldList<NavigationBtnItem> bar{this, "bar"};

    int GetInitToggleType() override { return 2; }
    std::vector<int> GetEnumValues() override { return {1, 2, 3}; }
    std::string GetToggleName(int type) override { return Local("cs_achv_group_" + std::to_string(type) + "_name"); }
    // The tabs have no pages behind them, so there is nothing to change.
    void ChangePanel(int, bool) override {}

    void OnStart() override {
        // Has to come before InitToggleSelect, which works on the dictionary filled here.
        InitToggleDict(toggles_, tabs);
        InitToggleSelect(toggles_);
        using Kind = ConfItemTypeEnum;
        own->SetData({{Kind::GOODS, 300001, 1}, {Kind::SHAFT_CHIP, 500001, 1}});
        for (int i = 0; i < rows.Count(); ++i) rows[i]->SetLight(i % 2 == 0);
        names[0]->text = "Wilhelmina Lundqvist";
        names[1]->text = Local("cs_ability_5_name");
        names[2]->text = "Cape Verbena State";
        // Strokes and their difference from par, all for a par of 4: 3 strokes are -1, 11 are +7.
        // The sixth item stays without a score.
        const int shown[][2] = {{2, -2}, {3, -1}, {4, 0}, {5, 1}, {11, 7}};
        for (int i = 0; i < 5; ++i) strokes[i]->SetData(shown[i][0], shown[i][1]);
        strokes[5]->SetEmpty();
        dates[0]->SetDate(Date(2025, 10, 14));
        costs[0]->SetData({{Kind::RESOUCE, 1, 1250000}, {Kind::RESOUCE, 2, 20}});
        const std::vector<ItemData> items = {{Kind::RESOUCE, 1, 20000}, {Kind::SHAFT_CHIP, 500003, 12},
                                             {Kind::BALL, 7004, 1},     {Kind::RESOUCE, 2, 1234567},
                                             {Kind::GOODS, 300001, 3},  {Kind::RESOUCE, 201, 2}};
        RewardUtil::SetItemDataListToFixRewardItemList(items, rewards, true);
        // Sets the last cell again with other arguments. This has to follow the call above, which
        // is given the same cells.
        rewards[5]->SetData(items[5], 1, true);
        mails[0]->SetData(items[0], true);
        mails[1]->SetData(items[4], false);
        // The five corners have to match the five ability names and the five values below. The
        // last value is 0, the lowest a corner can show here.
        radar->GetNode()->Get<RegularPolygonDraw>()->DrawPolygonWithRadarLine(5);
        std::vector<std::string> abilities;
        for (int i = 200001; i <= 200005; ++i) {
            abilities.push_back(Local("cs_core_ability_" + std::to_string(i) + "_name"));
        }
        radar->SetPropertyNames(abilities);
        radar->PlayAni({0.9f, 0.6f, 0.75f, 0.3f, 0}, true);
        switches[0]->SetState(true, false);
        switches[1]->SetState(false, false);
        const char* codes[] = {"en", "zh-TW", "pt", "th"};
        for (int i = 0; i < 4; ++i) languages[i]->SetData(codes[i], i == 2);
        bubbles[0]->SetTip({}, Local("cs_talent2_101_desc"), NewFeatureItemDirection::DownRight);
        bubbles[1]->SetTip({}, Local("cs_talent2_105_desc"), NewFeatureItemDirection::UpLeft);
        for (int i = 0; i < 5; ++i) {
            bar[i]->SetBtnWidth(i == 2 ? 200 : 130, false);
            // The middle button is 70 wider than the others, so its neighbours move out by half of
            // that, 35. The centres are -295, -165, 0, 165 and 295: the middle one ends at 100,
            // where the next begins (165 - 65). The bar reaches 295 + 65 = 360 to each side, which
            // fills the window's width of 720.
            bar[i]->SetBtnXPos(130.0f * static_cast<float>(i - 2) + (i < 2 ? -35 : i > 2 ? 35 : 0), false);
            bar[i]->SetSelect(i == 2, true);
        }
    }

private:
    static std::string Local(const std::string& key) { return i18nManager::i18n(key); }
    ToggleDict toggles_;
};

// Opens the sheet once per language and saves a picture of each. The test itself checks that the
// sheet opens, the picture is saved and nothing but information is logged; how the widgets look is
// left to whoever views the pictures.
TEST(Widgets, AreOneFamilyOnASheet) {
    const TempFolder folder;
    // Kept for the last line, because the roots are shared with other tests and tests/widgets is
    // added for this one.
    const auto roots = Resources::Roots();
    Resources::SetRoots({std::string(BUILD_FOLDER) + "/assets", "assets", "tests/widgets"});
    Scene::Clear();
    Clock::Drive();
    Platform::StartHeadless();
    Canvas::SetWindow(720, 1680);
    Game::Start();
    AutoLoadConf::LoadAll();
    DataManager& data = DataManager::Instance();
    // Fresh data made by hand, with no saved game behind it. It is set before the sheet opens and
    // taken away again at the end.
    data.gameData = std::make_shared<GameData>();
    data.gameData->SetDiamond(15);
    data.roleData = std::make_shared<RoleData>();
    // 2^32 - 1, a number of ten digits.
    data.roleData->money = 4294967295;
    // Registers the class so that Game::Open can find it by name.
    Templates::Add<WidgetSheet>();
    for (const char* language : {"en", "de", "jp"}) {
        // OnStart looks up its texts once, so the language has to be set before the sheet is
        // opened, and the sheet opened anew for each.
        Setup::SetLanguage(language);
        // Leaves just the lines of this language's sheet for the check at the end of the loop.
        Log::Clear();
        ASSERT_TRUE(Game::Open("WidgetSheet"));
        // Lets 1.5 seconds pass, so that the picture doesn't show the first moment of the radar's
        // animation.
        for (int frame = 0; frame < 90; ++frame) Scene::RunFrame(1 / 60.);
        EXPECT_TRUE(SavePicture(PictureFolder() + "/widgets-" + language + ".png"));
        for (const LogLine& line : Log::Lines()) EXPECT_EQ(line.level, LogLevel::Information) << line.text;
    }
    data.gameData = nullptr;
    data.roleData = nullptr;
    Setup::SetLanguage("en");
    Scene::Clear();
    Resources::SetRoots(roots);
}
}  // namespace
