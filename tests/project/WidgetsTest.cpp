// Most small widgets on one sheet, as pictures in build/release/pictures: they have to look like one family, with long
// words and other scripts too.
#include <gmock/gmock.h>

#include "LogCapture.h"
#include "TempFolder.h"
#include "app/App.h"
#include "app/Play.h"
#include "core/ActionManager.h"
#include "core/i18nManager.h"
#include "data/conf/AutoLoadConf.h"
#include "data/conf/ConfItemEnums.h"
#include "data/save/Account.h"
#include "data/save/DataManager.h"
#include "data/save/Role.h"
#include "engine/base/Clock.h"
#include "engine/base/Resources.h"
#include "engine/canvas/Canvas.h"
#include "engine/canvas/Group.h"
#include "engine/scene/Scene.h"
#include "engine/sdl/Platform.h"
#include "engine/template/Templates.h"
#include "facade/RewardUtil.h"
#include "ui/common/ItemCells.h"
#include "ui/common/Radar.h"
#include "ui/common/SmallWidgets.h"
#include "ui/framework/ITogglePanel.h"

namespace {
// A panel that puts many small widgets side by side with fixed contents. The tests either open it
// as a screen or build it with MakeWidget to borrow its cells. OnStart uses fixed indexes without
// checking counts, so the template has to provide at least that many of each widget: six strokes
// and rewards, five bar buttons, four languages, three names, and two each of mails, switches and
// bubbles.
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

    // The tabs stand for the values 1 to 3, and 2 is selected at the start, so the middle tab
    // takes its name from cs_achv_group_2_name.
    int GetInitToggleType() override { return 2; }
    std::vector<int> GetEnumValues() override { return {1, 2, 3}; }
    std::string GetToggleName(int type) override { return Local("cs_achv_group_" + std::to_string(type) + "_name"); }
    // Empty because the sheet has no separate contents per tab; selecting one changes nothing
    // else.
    void ChangePanel(int, bool) override {}

    void OnStart() override {
        // Fills toggles_ from the tabs, which has to happen before the next call selects one of
        // its entries.
        InitToggleDict(toggles_, tabs);
        InitToggleSelect(toggles_);
        using Kind = ConfItemTypeEnum;
        own->SetData({{Kind::GOODS, 300001, 1}, {Kind::SHAFT_CHIP, 500001, 1}});
        for (int i = 0; i < rows.Count(); ++i) rows[i]->SetLight(i % 2 == 0);
        names[0]->text = "Wilhelmina Lundqvist";
        names[1]->text = Local("cs_ability_5_name");
        names[2]->text = "Cape Verbena State";
        // Pairs of a stroke count and its difference to 4, so 2 goes with -2 and 11 with 7. They
        // cover results below, at and far above that number, and the sixth cell shows the empty
        // state.
        const int shown[][2] = {{2, -2}, {3, -1}, {4, 0}, {5, 1}, {11, 7}};
        for (int i = 0; i < 5; ++i) strokes[i]->SetData(shown[i][0], shown[i][1]);
        strokes[5]->SetEmpty();
        dates[0]->SetDate(Date(2025, 10, 14));
        costs[0]->SetData({{Kind::RESOUCE, 1, 1250000}, {Kind::RESOUCE, 2, 20}});
        const std::vector<ItemData> items = {{Kind::RESOUCE, 1, 20000}, {Kind::SHAFT_CHIP, 500003, 12},
                                             {Kind::BALL, 7004, 1},     {Kind::RESOUCE, 2, 1234567},
                                             {Kind::GOODS, 300001, 3},  {Kind::RESOUCE, 201, 2}};
        RewardUtil::SetItemDataListToFixRewardItemList(items, rewards, true);
        // Has to follow the call for the whole row: the list has six items, so that call fills
        // cell 5 too and would overwrite this variant.
        rewards[5]->SetData(items[5], 1, true);
        mails[0]->SetData(items[0], true);
        mails[1]->SetData(items[4], false);
        // Five corners, to match the five names and the five values set below.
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
            // The middle button is 70 wider than the others, so the buttons on each side move out
            // by half of that, 35. Taking positions as centres, button 1 at -165 spans -230 to
            // -100, and the middle one begins at -100, so the bar has neither gaps nor overlaps.
            bar[i]->SetBtnXPos(130.0f * static_cast<float>(i - 2) + (i < 2 ? -35 : i > 2 ? 35 : 0), false);
            bar[i]->SetSelect(i == 2, true);
        }
    }

private:
    static std::string Local(const std::string& key) { return i18nManager::i18n(key); }
    ToggleDict toggles_;
};

// Starts a headless game with fresh game and role data for each test. Its members are built before
// SetUp runs, so roots_ still sees the old resource roots and log_ already captures messages of
// the start.
class Widgets : public testing::Test {
protected:
    void SetUp() override {
        Resources::SetRoots({std::string(BUILD_FOLDER) + "/assets", "assets", "tests/widgets"});
        Scene::Clear();
        Clock::Simulate();
        Platform::StartHeadless();
        Canvas::SetWindowSize(720, 1680);
        App::Initialize();
        AutoLoadConf::LoadAll();
        DataManager& data = DataManager::Instance();
        data.gameData = std::make_shared<GameData>();
        // One diamond less than the price of 16 in PanelsReuseTheirCells, while the money below,
        // the largest unsigned 32-bit number, covers every price used here.
        data.gameData->SetDiamond(15);
        data.roleData = std::make_shared<RoleData>();
        data.roleData->money = 4294967295;
        Templates::Add<WidgetSheet>();
        // Drops what the start logged, so that the tests compare only the lines they cause
        // themselves.
        log_.TakeLines();
    }
    void TearDown() override {
        // DataManager is a single shared instance, so its records would otherwise outlive the
        // test.
        DataManager::Instance().gameData = nullptr;
        DataManager::Instance().roleData = nullptr;
        Scene::Clear();
        Resources::SetRoots(roots_);
    }
    template <class T>
    static T* MakeWidget() {
        // The template's name is the name of the type, so T needs a template called the same. The
        // widget hangs below the main canvas, and callers get a plain pointer that they don't
        // delete.
        return Templates::Make(std::string(TypeName<T>()), Canvas::Main().Content()->GetNode())->Get<T>();
    }

    const std::vector<std::string> roots_ = Resources::Roots();
    TempFolder folder_;
    LogCapture log_;
};

TEST_F(Widgets, OpenWithoutErrors) {
    for (const char* language : {"en", "de", "jp"}) {
        // Set before the screen opens, because OnStart looks up its texts only once and stores the
        // finished strings.
        i18nManager::SetLanguageType(language);
        ASSERT_TRUE(App::OpenScreen("WidgetSheet"));
        // 90 frames of 1/60 s are 1.5 seconds of game time, in which animations such as the
        // radar's can advance before the picture is taken.
        for (int frame = 0; frame < 90; ++frame) Scene::RunFrame(1 / 60.);
        EXPECT_TRUE(SaveScreenshot(PictureFolder() + "/widgets-" + language + ".png"));
    }
    // The fixture never sets a language, so without this line later tests in the same program
    // would run with "jp", the last one of the loop.
    i18nManager::SetLanguageType("en");
    EXPECT_THAT(log_.TakeLines(), testing::IsEmpty());
}

TEST_F(Widgets, PanelsReuseTheirCells) {
    const std::vector<ItemData> items(5, RewardUtil::PaperMoneyToData(1234567));
    auto* price = MakeWidget<CostPanel>();
    // Five items create five cells. The second call needs only three, so the list must keep its
    // size of 5 and hide the last two.
    price->SetData(items);
    price->SetData({items[0], RewardUtil::DiamondToData(16), items[2]});
    ASSERT_EQ(price->costPanelGoodsItemList.size(), 5u);
    const auto visibleCells = [](const auto& cells) {
        return std::count_if(cells.begin(), cells.end(), [](const auto& cell) { return cell->GetNode()->IsActive(); });
    };
    EXPECT_EQ(visibleCells(price->costPanelGoodsItemList), 3);
    // The price contains 16 diamonds and the player has 15; one item that can't be paid is enough
    // to make the whole price unaffordable.
    EXPECT_FALSE(price->IsEnough());
    const auto& cells = price->costPanelGoodsItemList;
    EXPECT_EQ(cells[0]->needCountText->text.Get(), "1,234,567");
    EXPECT_NE(cells[0]->needCountText->color.Get(), cells[1]->needCountText->color.Get());
    DataManager::Instance().gameData->SetDiamond(16);
    // No frame runs between this event and the check, so the price has to recolour its cells while
    // the event is raised. 16 of 16 diamonds already count as enough.
    ActionManager::Common::ResoucesChanged.Raise();
    EXPECT_EQ(cells[0]->needCountText->color.Get(), cells[1]->needCountText->color.Get());
    // An empty price turns transparent, lets touches through and counts as affordable.
    price->SetData({});
    EXPECT_EQ(Group::Of(price->GetNode())->alpha, 0);
    EXPECT_FALSE(Group::Of(price->GetNode())->takesTouches);
    EXPECT_TRUE(price->IsEnough());

    auto* ownedPanel = MakeWidget<OwnPanel>();
    ownedPanel->SetData({RewardUtil::DiamondToData(1), items[0]});
    auto* row = ownedPanel->ownPanelGoodsItemList[0].Get();
    // The line separates rows, so the first of two has one and the last has none.
    EXPECT_TRUE(row->lineImage->GetNode()->IsActiveSelf());
    EXPECT_FALSE(ownedPanel->ownPanelGoodsItemList[1]->lineImage->GetNode()->IsActiveSelf());
    DataManager::Instance().gameData->SetDiamond(1700);
    ActionManager::Common::ResoucesChanged.Raise();
    EXPECT_EQ(row->ownCountText->text.Get(), "16") << "several changes in a frame cost one refresh";
    Scene::RunFrame(1 / 60.);
    EXPECT_EQ(row->ownCountText->text.Get(), "1,700");
}

TEST_F(Widgets, RewardRowShowsAsManyRewardsAsFit) {
    WidgetSheet* sheet = MakeWidget<WidgetSheet>();
    // OnStart fills the same reward cells, so it has to be over before the test sets them.
    Scene::RunFrame(1 / 60.);
    const auto row = [&](int items) {
        RewardUtil::SetItemDataListToFixRewardItemList(
            std::vector<ItemData>(items, RewardUtil::PaperMoneyToData(1234567)), sheet->rewards, true);
        std::string shown;
        for (const auto& cell : sheet->rewards) shown += cell->GetNode()->IsActiveSelf() ? 'x' : '-';
        return shown;
    };
    EXPECT_EQ(row(2), "xx----");
    // Nine rewards for six cells: the surplus is dropped, and the row doesn't grow.
    EXPECT_EQ(row(9), "xxxxxx");
    RewardItem* const cell = sheet->rewards[5];  // was grey in the template
    EXPECT_EQ(cell->countText->text.Get(), "x1,234,567");
    EXPECT_EQ(cell->icon->grey, 0);
    // SetData has to cope with a cell that has no text for the name.
    cell->nameText.Set(nullptr);
    cell->SetData(RewardUtil::DiamondToData(3), 1, false);
    EXPECT_EQ(cell->countText->text.Get(), "3");
    // The last argument was false in this call, which greys the background.
    EXPECT_EQ(cell->bg->grey, 1);
}

TEST_F(Widgets, MissingPartsAreLoggedAndCauseNoCrash) {
    // The component stands on the second line of the text, hence the 2 in the messages. None of
    // its widgets are linked: each gap is logged when the template is read, and OnCreate then
    // reports lineContainer again instead of crashing.
    Templates::MakeFromText("<Node>\n<Component class='RegularPolygonDraw'/></Node>", nullptr);
    EXPECT_THAT(log_.TakeLines(),
                testing::ElementsAre("template in code:2: RegularPolygonDraw.lineTemplate has no widget",
                                     "template in code:2: RegularPolygonDraw.lineContainer has no widget",
                                     "template in code:2: RegularPolygonDraw.polygonBg has no widget",
                                     "RegularPolygonDraw.OnCreate: RegularPolygonDraw.lineContainer has no widget"));
}
}  // namespace
