// The developers' tools: what each does to a golfer, and what they refuse.
#include <gmock/gmock.h>

#include <climits>

#include "career/CareerScreensTest.h"
#include "career/facade/GameLogic.h"
#include "career/facade/GrantOnce.h"
#include "core/DevelopManager.h"
#include "data/save/Account.h"
#include "data/save/FastLink.h"
#include "data/save/Role.h"
#include "devtools/career/DevelopManagerValuesUI.h"
#include "devtools/career/DevelopScreens.h"
#include "devtools/career/DevelopTime.h"
#include "devtools/career/DevelopUI.h"
#include "engine/base/Clock.h"

namespace {
// Base for the tests that work on a golfer's records. SetUp registers the developer screens after
// the career ones, so a test can go straight to Open. The plain TEST on dates needs none of this
// and does without the fixture.
class Develop : public CareerScreensTest {
protected:
    void SetUp() override {
        CareerScreensTest::SetUp();
        RegisterDevelopScreens();
    }
    // The wind constants and the DevelopManager singleton outlive a test, so they are put back
    // here. Without this the wind of 1300 set by the button table, a muted save or a tripled game
    // speed would carry over into the next test. The first wind row also counts on finding -1.
    void TearDown() override {
        DebugConst::WINDY_SPEED = -1;
        DebugConst::WINDY_INFORMATION_PROP = 0;
        DevelopManager& values = DevelopManager::Instance();
        values.allValueEnable.value = true;
        values.dontSaveGameData.value = false;
        values.gameSpeed.SetValue(1);
        CareerScreensTest::TearDown();
    }
};

TEST_F(Develop, EachButtonChangesItsRecordAndSaysSo) {
    using UI = DevelopUI;
    const auto money = [] { return FastLink::RoleData().money; };
    // The braces widen the count without allowing a narrowing conversion, and 64 bits let every
    // reader fit the one function type in Case.
    const auto diamonds = [] { return std::int64_t{FastLink::GameData().Diamond()}; };
    const auto candy = [] { return std::int64_t{GameLogic::Item().GetGoodCount(ConfGoodsEnum::XMAS_CANDY)}; };
    const auto chips = [] { return std::int64_t{GameLogic::Item().GetShaftChipCount(500005)}; };
    const auto wind = [] { return static_cast<std::int64_t>(DebugConst::WINDY_SPEED); };
    FastLink::RoleData().money = 1000;
    FastLink::GameData().SetDiamond(10);

    // Pointers to members let one loop pick the button and the input field of the panel by row.
    struct Case {
        Field<Button> UI::*button;
        Field<InputField> UI::*input;
        const char* typed;
        std::function<std::int64_t()> value;
        std::int64_t wanted;
        const char* tip;
    };
    // The rows share one panel and one set of records, so their order matters: each starts from
    // what the row before left. Money goes 1000 + 500 = 1500, stays there for two refused texts
    // (2147483648 is one above INT_MAX), and then 1500 - 2000 stops at 0. Diamonds go from 10 to
    // 5010, stop at INT_MAX instead of wrapping round, and end at 0, as INT_MAX - 2147483648 would
    // be -1. A refused wind keeps the previous one: -1 at first, 1300 later.
    const Case cases[] = {
        {&UI::addMoneyBtn, &UI::moneyInput, "500", money, 1500, "添加金币成功"},
        {&UI::addMoneyBtn, &UI::moneyInput, "much", money, 1500, "请输入整数"},
        {&UI::addMoneyBtn, &UI::moneyInput, "2147483648", money, 1500, "请输入整数"},
        {&UI::addMoneyBtn, &UI::moneyInput, "-2000", money, 0, "添加金币成功"},
        {&UI::addDiamondBtn, &UI::diamondInput, "5000", diamonds, 5010, "添加钻石成功"},
        {&UI::addDiamondBtn, &UI::diamondInput, "2147483647", diamonds, INT_MAX, "添加钻石成功"},
        {&UI::addDiamondBtn, &UI::diamondInput, "-2147483648", diamonds, 0, "添加钻石成功"},
        {&UI::addChristmasTreeCandyBtn, &UI::christmasTreeCandyInput, "7", candy, 7, "添加成功"},
        {&UI::addChristmasTreeCandyBtn, &UI::christmasTreeCandyInput, "-9", candy, 0, "添加成功"},
        {&UI::addChipBtn, &UI::chipInput, "30", chips, 30, "添加碎片成功"},
        {&UI::windyBtn, &UI::windyInput, "9", wind, -1, "风力范围10-1300"},
        {&UI::windyBtn, &UI::windyInput, "1300", wind, 1300, "设置风力成功"},
        {&UI::windyBtn, &UI::windyInput, "1301", wind, 1300, "风力范围10-1300"},
    };
    UI& panel = Open<DevelopUI>();
    for (const Case& one : cases) {
        SCOPED_TRACE((panel.*one.button).Name());
        SCOPED_TRACE(one.typed);
        (panel.*one.input)->text = one.typed;
        (panel.*one.button)->Click();
        EXPECT_EQ(one.value(), one.wanted);
        EXPECT_EQ(Tip(), one.tip);
        Run(3);
    }
}

TEST_F(Develop, WaitsForTheStepThatIsBeingPlayed) {
    DevelopUI& panel = Open<DevelopUI>();
    FastLink::RoleData().money = 0;
    panel.moneyInput->text = "5";
    // Leaves a step open, so the click below may neither change the money at once nor get lost:
    // its 5 coins must arrive when Finish closes the step.
    CareerStep::Start([] {});
    panel.addMoneyBtn->Click();
    EXPECT_EQ(FastLink::RoleData().money, 0);
    CareerStep::Finish();
    EXPECT_EQ(FastLink::RoleData().money, 5);
}

// The day found is strictly later than today, so asking for 4 May on 4 May gives next year's. 29
// February becomes the 28th in a common year. That shortened date must be later than today too:
// from 28 February 2026 the answer is 28 February 2027, not the same day again.
TEST(DevelopDates, TheNextSuchDayLiesAfterToday) {
    struct Case {
        Date today;
        int month, day;
        Date next;
    };
    const Case cases[] = {{{2026, 5, 4}, 5, 5, {2026, 5, 5}},   {{2026, 5, 4}, 5, 4, {2027, 5, 4}},
                          {{2026, 5, 4}, 5, 3, {2027, 5, 3}},   {{2026, 12, 31}, 1, 1, {2027, 1, 1}},
                          {{2026, 2, 1}, 2, 29, {2026, 2, 28}}, {{2026, 2, 28}, 2, 29, {2027, 2, 28}},
                          {{2028, 2, 28}, 2, 29, {2028, 2, 29}}};
    for (const Case& one : cases) {
        EXPECT_EQ(DevelopTime::NextAfter(one.today, one.month, one.day).ToString(), one.next.ToString())
            << one.today.ToString();
    }
}

TEST_F(Develop, AYearFromALeapDayEndsOnThe28th) {
    // Counting 365 days from 29 February 2028 passes no other leap day and ends on 28 February
    // 2029, which agrees with the tip.
    FastLink::RoleData().today = Date(2028, 2, 29);
    DevelopTime::AddYear();
    EXPECT_EQ(FastLink::Today(), Date(2029, 2, 28));
    EXPECT_EQ(Tip(), "增加365天");
}

TEST_F(Develop, ASkipEndsWhenNoDayIsPlayed) {
    // A retired golfer plays no more days, so the skip has to notice that the date stands still
    // and stop, rather than count its steps down.
    FastLink::RoleMiniData().isRetire = true;
    const Date today = FastLink::Today();
    DevelopTime::SkipSteps(INT_MAX);  // would take minutes
    EXPECT_EQ(FastLink::Today(), today);
}

// A refused grant must not use up its order: the same key "order/1" is turned down first and has
// to pay its 500 once saving is back.
TEST_F(Develop, WhatIsPaidForWaitsWhileNothingIsSaved) {
    auto& switches = Open<DevelopManagerValuesUI>();
    const auto grant = [] { return GrantOnce("order/1", [] { GameLogic::Item().AddMoney(500, true); }); };
    const std::int64_t money = FastLink::RoleData().money;
    // Mind the direction: switching this toggle on is what holds the grant back, whatever its name
    // suggests.
    switches.canSaveDataToggle->on = true;
    EXPECT_FALSE(grant());
    EXPECT_EQ(FastLink::RoleData().money, money);
    switches.canSaveDataToggle->on = false;
    EXPECT_TRUE(grant());
    EXPECT_EQ(FastLink::RoleData().money, money + 500);
}

TEST_F(Develop, TheMasterSwitchGatesSpeed) {
    auto& switches = Open<DevelopManagerValuesUI>();
    // Raises the event that ends an edit, so the listener gets the text without the field's own
    // text being set.
    const auto type = [&](const char* text) { switches.gameSpeedInputField->onEndEdit.Raise(text); };
    type("3");
    EXPECT_EQ(Clock::Scale(), 3);
    // The master switch only masks the speed. The scale falls to 1, but the 3 typed before is kept
    // and returns with the switch.
    switches.allValueEnabelToggle->on = false;
    EXPECT_EQ(Clock::Scale(), 1);
    switches.allValueEnabelToggle->on = true;
    EXPECT_EQ(Clock::Scale(), 3);
    // Zero, negative numbers and words are refused, and the speed in force stays.
    for (const char* wrong : {"0", "-1", "fast"}) {
        type(wrong);
        EXPECT_EQ(Clock::Scale(), 3) << wrong;
    }
}
}  // namespace
