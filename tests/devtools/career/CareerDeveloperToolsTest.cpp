// The developers' tools: what each does to a golfer, and what they refuse.
#include <gmock/gmock.h>

#include <climits>

#include "career/CareerScreensTest.h"
#include "career/competitions/screens/CompetitionScreens.h"
#include "career/sim/DayResultKinds.h"
#include "career/sim/Seasons.h"
#include "core/DevelopManager.h"
#include "data/conf/ConfCalendar.h"
#include "data/conf/ConfCalendarEnums.h"
#include "data/conf/ConfItemEnums.h"
#include "data/save/Account.h"
#include "data/save/DeepPropertyDiffer.h"
#include "data/save/FastLink.h"
#include "data/save/Role.h"
#include "devtools/career/DevelopListAnimUI.h"
#include "devtools/career/DevelopManagerValuesUI.h"
#include "devtools/career/DevelopScreens.h"
#include "devtools/career/DevelopTime.h"
#include "devtools/career/DevelopUI.h"
#include "devtools/career/TestRankAnimUI.h"
#include "engine/base/Clock.h"
#include "facade/Belongings.h"
#include "facade/GrantOnce.h"
#include "facade/News.h"
#include "facade/Seasons.h"

namespace {
// Presses the buttons of the developers' screens, or calls DevelopTime directly, and checks the
// golfer's and the account's records, the newest tip and the state of the clock or the lists.
// Clicks act on the live records behind FastLink, so the rows of a table run in order, and some
// build on what earlier ones left. ReadRecords takes snapshots that can be compared before and
// after a click. Run lets game time pass, so that tips end and animations move on. Debug switches
// are global, and TearDown sets them back before the base class cleans up.
class CareerDeveloperTools : public CareerScreensTest {
protected:
    void SetUp() override {
        // The base class prepares the career and its screens first. The screens registered
        // afterwards can then be opened by type.
        CareerScreensTest::SetUp();
        RegisterCompetitionScreens();
        RegisterDevelopScreens();
    }
    void TearDown() override {
        // These values are static or belong to a single instance, so a failed or finished test
        // would pass them on to the next. Speed goes through SetValue because it also has to reach
        // the clock.
        DebugConst::WINDY_SPEED = -1;
        DebugConst::WINDY_INFORMATION_PROP = 0;
        DebugConst::SKIP_SEASON_CD_CHECK = false;
        DevelopManager& values = DevelopManager::Instance();
        values.allValueEnable.value = true;
        values.dontSaveGameData.value = false;
        values.gameSpeed.SetValue(1);
        CareerScreensTest::TearDown();
    }
};

TEST_F(CareerDeveloperTools, TypedAmountsAreAddedWithinTheirLimits) {
    using UI = DevelopUI;
    // The lambdas read the value when they are called, after the click. They widen to 64 bits, so
    // that one table can hold money and the int amounts.
    const auto money = [] { return FastLink::RoleData().money; };
    const auto diamonds = [] { return std::int64_t{FastLink::GameData().Diamond()}; };
    const auto candy = [] { return std::int64_t{GameLogic::Item().GetGoodCount(ConfGoodsEnum::XMAS_CANDY)}; };
    const auto socks = [] { return std::int64_t{GameLogic::Item().GetGoodCount(ConfGoodsEnum::XMAS_SOCK)}; };
    const auto chips = [] { return std::int64_t{GameLogic::Item().GetShaftChipCount(500005)}; };
    const auto energy = [] { return std::int64_t{FastLink::RoleData().energy}; };
    const auto wind = [] { return static_cast<std::int64_t>(DebugConst::WINDY_SPEED); };
    // Known starting amounts: the first money row expects 1000 + 500 = 1500, and the first diamond
    // row 10 + 5000 = 5010.
    FastLink::RoleData().money = 1000;
    FastLink::GameData().SetDiamond(10);

    // Pointers to members name the button and its input field, so one loop can serve every row on
    // the same open panel.
    struct Case {
        Field<Button> UI::* button;
        Field<InputField> UI::* input;
        const char* typed;
        std::function<std::int64_t()> value;
        std::int64_t expected;
        const char* tip;
    };
    // Rows continue from each other. 2147483648 is one more than an int can hold and is refused
    // like a word, leaving 1500. Amounts stop at their limits instead of wrapping: 1500 - 2000
    // gives 0, and 5010 plus the largest int gives the largest int. Energy goes from 200 to 150,
    // then to 0, and is filled to 200 at most. Wind outside 10 to 1300 leaves the former setting.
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
        {&UI::addChristmasTreeSockBtn, &UI::christmasTreeSockInput, "2147483647", socks, INT_MAX, "添加成功"},
        {&UI::addChristmasTreeSockBtn, &UI::christmasTreeSockInput, "5", socks, INT_MAX, "添加成功"},
        {&UI::addChipBtn, &UI::chipInput, "30", chips, 30, "添加碎片成功"},
        {&UI::addEnergyBtn, &UI::energyInput, "-50", energy, 150, ""},
        {&UI::addEnergyBtn, &UI::energyInput, "-2147483648", energy, 0, ""},
        {&UI::addEnergyBtn, &UI::energyInput, "2147483647", energy, 200, ""},
        {&UI::windyBtn, &UI::windyInput, "9", wind, -1, "风力范围10-1300"},
        {&UI::windyBtn, &UI::windyInput, "1300", wind, 1300, "设置风力成功"},
        {&UI::windyBtn, &UI::windyInput, "1301", wind, 1300, "风力范围10-1300"},
    };
    UI& panel = Open<DevelopUI>();
    for (const Case& testCase : cases) {
        SCOPED_TRACE((panel.*testCase.button).Name());
        SCOPED_TRACE(testCase.typed);
        (panel.*testCase.input)->text = testCase.typed;
        (panel.*testCase.button)->Click();
        EXPECT_EQ(testCase.value(), testCase.expected);
        EXPECT_EQ(NewestTip(), testCase.tip);
        // Time for the tip to disappear. The energy rows expect no tip and would otherwise find
        // that of the chip row.
        Run(3);
    }
}

// Golfer and account as they would be saved now.
std::array<SavedNode, 3> ReadRecords() {
    // Encoding and parsing gives a tree that is independent of the live record. A reference or
    // pointer would show the same state before and after the click.
    const auto read = [](const auto& record) {
        const SavedType& type = SavedTypeOf<std::decay_t<decltype(record)>>();
        // The tree shows what a save would contain, without the changes that decoding into a
        // record makes, such as levels looked up in tables.
        return ParseSavedRecord(type.name, type, Encode(record)).root;
    };
    return {read(FastLink::RoleMiniData()), read(FastLink::RoleData()), read(FastLink::GameData())};
}

TEST_F(CareerDeveloperTools, EachButtonChangesItsRecordAndShowsATip) {
    using UI = DevelopUI;
    auto& role = FastLink::RoleData();
    auto& account = FastLink::GameData();
    // Some buttons reset a value. It has to differ from the result first, or the click would leave
    // no difference to find.
    account.dailyShopData.freeBallBoxCount = 1;
    account.battlePassData.endTime = Date(2030, 1, 1);
    role.LuckyWheelPlayTimes = 2;
    role.XmasLightTodayTreeCount = 3;
    // The tour needs one schedule with a late end: one button moves its date, and a later one
    // empties the list.
    role.matchData.individualTourMatch.schedules = {std::make_shared<MatchSchedule>()};
    role.matchData.individualTourMatch.schedules[0]->endDate = Date(2030, 1, 1);

    // The order matters: achievements are completed before they are cleared, and ads removed
    // before they are enabled. The button that adds a year has two rows and is clicked twice; the
    // first click is checked by the date, the second by the age going from 19 to 20. An empty text
    // in the middle column means that no record may change.
    const struct {
        Field<Button> UI::* button;
        const char *changed, *tip;
    } cases[] = {
        {&UI::addBallBtn, "ballData.balls: {} -> {DurableTour: 90, SpinMaster: 36", "每个球+1"},
        {&UI::addBallBox, "dailyShopData.freeBallBoxCount: 1 -> 0", "商城的免费球包恢复了"},
        {&UI::addTourTicket, "goods: {} -> {300001: 10}", "添加了10张巡回赛门票"},
        {&UI::addTalentPoint, "TalentPoint: 0 -> 500", ""},
        {&UI::abilityMaxBtn, "abilityDic.Spin_Control.IsMaxLevel: false -> true", "所有技能已经满级！"},
        {&UI::completeAllAchvBtn, "achievementData.dataDic: ", "完成所有成就"},
        {&UI::clearAllAchvBtn, " -> {}", "清空所有成就"},
        {&UI::addAgeBtn, "today: 2024-09-01 00:00:00 -> 2025-09-01", "增加365天"},
        {&UI::addAgeBtn, "age: 19 -> 20", "增加365天"},
        {&UI::matchPromoteBtn, "matchId: CGL -> Tier_B", "跳转到2027/08/27"},
        {&UI::jumpCrossStarCD, "matchData.celebrityMatch.nextScheduleTime: 0001-01-01 ", "清空了跨界明星赛CD"},
        {&UI::setTourEnd, "matchData.individualTourMatch.schedules.0.endDate: 2030-01-01 ", ""},
        {&UI::clearTour, "matchData.individualTourMatch.schedules: list of MatchSchedule -> []", ""},
        {&UI::setBattlePassExpire, "battlePassData.endTime: 2030-01-01 00:00:00 -> 0001-01-01", ""},
        {&UI::clearLuckyWheelCd, "LuckyWheelPlayTimes: 2 -> 0", "清除幸运转盘CD成功"},
        {&UI::clearChristmasTreeCd, "XmasLightTodayTreeCount: 3 -> 0", "清除圣诞树CD成功"},
        {&UI::removeAdBtn, "adFreeTime: 0 -> ", "去除广告"},
        {&UI::needAdBtn, " -> 0", "启用广告"},
        {&UI::playAdBtn, "adJumpCount: 0 -> 1", "播放成功"},
        {&UI::toCGLPlayerOffBtn, "", "跳过至CGL季后赛没实现"},
        {&UI::speed20Btn, "", "设置运行速度：20"},
        {&UI::speed5Btn, "", "设置运行速度：5"},
        {&UI::speed1Btn, "", "设置运行速度：1"},
    };
    UI& panel = Open<UI>();
    for (const auto& [button, changed, tip] : cases) {
        SCOPED_TRACE((panel.*button).Name());
        const auto before = ReadRecords();
        (panel.*button)->Click();
        const auto after = ReadRecords();
        std::string diff;
        // Golfer summary, role and account are compared one by one, and their differences are
        // joined. A row therefore needn't say which record its button changes.
        for (std::size_t i = 0; i < before.size(); ++i) {
            diff += DeepPropertyDiffer::PrintDiff(DeepPropertyDiffer::GetDeepPropertyDiff(&before[i], &after[i]));
        }
        // A click may change more than the row names, so a part of the text is enough.
        EXPECT_THAT(diff, testing::HasSubstr(changed));
        // An empty text is contained in any other, so the check above can't tell that nothing
        // changed. This one demands a difference exactly when the row names one.
        EXPECT_EQ(diff.empty(), !*changed);
        EXPECT_EQ(NewestTip(), tip);
        Run(3);
    }
}

TEST_F(CareerDeveloperTools, WaitForARunningCareerStep) {
    DevelopUI& panel = Open<DevelopUI>();
    FastLink::RoleData().money = 0;
    panel.moneyInput->text = "5";
    // Opens a career step that stays unfinished. The click during it must not touch the money yet,
    // since the step could be working on the same records.
    CareerStep::Start([] {});
    panel.addMoneyBtn->Click();
    EXPECT_EQ(FastLink::RoleData().money, 0);
    // Finishing the step lets the waiting click run, and its 5 coins arrive now.
    CareerStep::Finish();
    EXPECT_EQ(FastLink::RoleData().money, 5);
}

TEST(DevelopTime, NextDateAfterIsNeverToday) {
    struct Case {
        Date today;
        int month, day;
        Date next;
    };
    // A date equal to today counts as past and gives the next year, so a jump moves forward by at
    // least a day. February 29 becomes the 28th in common years: on 2026-02-28 that is today,
    // hence 2027, while 2028 is a leap year and has the 29th.
    const Case cases[] = {{{2026, 5, 4}, 5, 5, {2026, 5, 5}},   {{2026, 5, 4}, 5, 4, {2027, 5, 4}},
                          {{2026, 5, 4}, 5, 3, {2027, 5, 3}},   {{2026, 12, 31}, 1, 1, {2027, 1, 1}},
                          {{2026, 2, 1}, 2, 29, {2026, 2, 28}}, {{2026, 2, 28}, 2, 29, {2027, 2, 28}},
                          {{2028, 2, 28}, 2, 29, {2028, 2, 29}}};
    for (const Case& testCase : cases) {
        // Texts are compared so that a failure shows readable dates.
        EXPECT_EQ(DevelopTime::NextDateAfter(testCase.today, testCase.month, testCase.day).ToString(),
                  testCase.next.ToString())
            << testCase.today.ToString();
    }
}

TEST_F(CareerDeveloperTools, AYearFromALeapDayEndsOnThe28th) {
    // 2029 has no February 29. The 28th is exactly 365 days later, which agrees with the tip.
    FastLink::RoleData().today = Date(2028, 2, 29);
    DevelopTime::AddYear();
    EXPECT_EQ(FastLink::Today(), Date(2029, 2, 28));
    EXPECT_EQ(NewestTip(), "增加365天");
}

TEST_F(CareerDeveloperTools, JumpStopsOnTheDayBeforeTheEvent) {
    DebugConst::SKIP_SEASON_CD_CHECK = true;
    // Goes through the whole timeline with one golfer, so each jump starts from the date where the
    // previous round ended.
    for (const ConfTimeline& row : ConfTable<ConfTimeline>().GetList()) {
        const auto& content = ConfTable<ConfEventContent>().GetOrThrow(row.EventContentId);
        const auto match = content.MatchId;
        const auto event = content.EventId;
        // Sales are random, and some events only come at a certain age.
        if (event == ConfEventEnum::GiftSale || row.Age > 0) continue;
        SCOPED_TRACE(content.Name.Text());
        // The comparison needs the leagues to have consecutive numbers in the enum, with no other
        // competition between CGL and Tier_S.
        const bool isLeague = match >= ConfMatchEnum::CGL && match <= ConfMatchEnum::Tier_S;
        // Puts the golfer into the league, so that its event concerns this golfer and appears in
        // the result.
        if (isLeague) FastLink::RoleMiniData().matchId = match;
        DevelopTime::JumpToDayBefore(row.Month, row.Day);
        // The date must be kept before the next line, because playing the round moves today on.
        const Date dayBefore = FastLink::Today();
        GameLogic::Round().Next(false);
        // Majors and cups take place even when the golfer isn't invited. Then their season exists, but no result tells
        // about its start.
        if (event == ConfEventEnum::SeasonStart && !isLeague) {
            const auto season = GetMatch(FastLink::RoleData().matchData, match, 1);
            ASSERT_TRUE(season);
            // The season has to start on the day after the jump. An earlier or later stop would
            // give another difference.
            EXPECT_EQ(season->startDate, dayBefore.AddDays(1));
        } else {
            const auto& events = FastLink::Result().GetEvents(event);
            ASSERT_FALSE(events.empty());
            // Days in the result are counted from 1, so the event falls on the first day played.
            // This shows that the jump ended one day before it.
            EXPECT_EQ(events[0]->Day, 1);
        }
    }
}

TEST_F(CareerDeveloperTools, SkippingStepsStopsAtTheEndOfTheCareer) {
    DebugConst::SKIP_SEASON_CD_CHECK = true;
    DevelopTime::PlayCareerSteps(INT_MAX);  // stops when the career ends; the rest would take hours
    EXPECT_TRUE(FastLink::RoleMiniData().isRetire);
    EXPECT_GE(FastLink::RoleMiniData().age, 50);
}

TEST_F(CareerDeveloperTools, ThreePromotionsLeadToTheTopLeague) {
    DebugConst::SKIP_SEASON_CD_CHECK = true;
    // The golfer starts in CGL, and three presses lead to Tier_S. The fourth press below finds no
    // higher league and shows a tip instead.
    for (int press = 0; press < 3; ++press) DevelopTime::PromoteToNextLeague();
    EXPECT_EQ(FastLink::RoleMiniData().matchId, ConfMatchEnum::Tier_S);
    EXPECT_EQ(NewestTip(), "跳转到2027/08/25");
    // The old tip has to go before the next one is checked.
    Run(3);
    DevelopTime::PromoteToNextLeague();
    EXPECT_EQ(NewestTip(), "已经是最高级别联赛");

    // A full year contains both stages of the league's season. Steps are played one at a time, so
    // the loop ends soon after the date is reached.
    const Date nextYear = FastLink::Today().AddYears(1);
    while (FastLink::Today() < nextYear) DevelopTime::PlayCareerSteps(1);
    for (const int stage : {1, 2}) {
        const auto season = GetMatch(FastLink::RoleData().matchData, ConfMatchEnum::Tier_S, stage);
        ASSERT_TRUE(season);
        EXPECT_EQ(season->state, MatchState::END);
        // finishSchedule counts the events played, so at the end of a season it equals the number
        // of schedules. std::ssize gives a signed number for the comparison.
        EXPECT_EQ(season->finishSchedule, std::ssize(season->schedules));
        for (const auto& event : season->schedules) EXPECT_EQ(event->battleDatas.size(), 4);
    }
    EXPECT_FALSE(GameLogic::Message().GetMainMessageList().empty());
}

TEST_F(CareerDeveloperTools, PlayersRowMovesFromFirstToLastRank) {
    // The reference is used again after the screen was closed and reopened, so it relies on the
    // screen being kept and not created anew.
    const DevelopListOSA& list = *Open<DevelopListAnimUI>().developListOSA;
    EXPECT_EQ(list.PlayerRowIndex(), 0);
    // Long enough for the row to leave the first place, but not to arrive at the last.
    Run(5);
    FindScreen<DevelopListAnimUI>()->closeBtn->Click();  // stops the row on its way
    Run(1);
    const int rowIndex = list.PlayerRowIndex();
    EXPECT_GT(rowIndex, 0);
    Run(5);
    // After closing, the row must stay where it was: more time passes and the index is the same.
    EXPECT_EQ(list.PlayerRowIndex(), rowIndex);
    // Opening again starts the animation from the first row, not from where it stopped.
    Open<DevelopListAnimUI>();
    EXPECT_EQ(list.PlayerRowIndex(), 0);
    Run(10);
    // The list has 150 rows, so 149 is the last index.
    EXPECT_EQ(list.PlayerRowIndex(), 149);

    DevelopListOSA::Datas rows = list.listData();
    // 150 is one past the end. The move is refused with a logged error, and the copied rows keep
    // their order.
    DevelopListAnimUI::MoveElement(rows, 0, 150);
    EXPECT_EQ(rows, list.listData());
    EXPECT_THAT(log.TakeLines(LogLevel::Error), testing::ElementsAre(testing::HasSubstr("索引超出范围")));
}

TEST_F(CareerDeveloperTools, AllRowsFlyToTheirNewRanks) {
    TestRankAnimOSA& list = *Open<TestRankAnimUI>().testRankAnimOSA;
    // Gives the ranks in the order of the rows, so a finished list reads as an ascending sequence.
    const auto ranks = [&] {
        std::vector<int> shown;
        for (const auto& row : list.listData()) shown.push_back(row->Rank);
        return shown;
    };
    const auto heightAboveEnd = [&](int index) {  // units above the row's final position
        const auto* row = list.FindViewsHolder(index)->Item();
        // The part that flies is a child of the row. The row itself already stands at its new
        // place, so the distance between them is what is left of the flight.
        return row->flyRoot->WorldPosition().y - RectTransform::Of(row->GetNode())->WorldPosition().y;
    };
    std::vector<int> sorted = ranks();
    std::ranges::sort(sorted);
    EXPECT_NE(ranks(), sorted);
    // Taken before the first click. The row with rank 1 is found wherever it stands, and LastRank
    // tells where it starts from.
    const int oldRankOfWinner = (*std::ranges::find(list.listData(), 1, &TestRankAnimData::Rank))->LastRank;
    // The second press starts from a list that is already sorted and must play the same flight
    // again.
    for (int press = 0; press < 2; ++press) {
        FindScreen<TestRankAnimUI>()->removeBtn->Click();
        // The data is in its final order right after the click, while the views are still on their
        // way.
        EXPECT_EQ(ranks(), sorted);
        // A row is 64 units high. A winner who was fifth starts four rows below, at -256. For old
        // ranks beyond 16 no starting height is checked.
        if (oldRankOfWinner <= 16) EXPECT_FLOAT_EQ(heightAboveEnd(0), -64 * static_cast<float>(oldRankOfWinner - 1));
        Run(3);
        EXPECT_FLOAT_EQ(heightAboveEnd(0), 0);
    }

    // A single row flies to another place.
    ASSERT_TRUE(list.ItemIndexChangeWithAnim(FindScreen<TestRankAnimUI>()->flyNode, 2, 18));
    Run(1);
    // While the row with rank 3 flies, it is missing from the data and shown under flyNode
    // instead.
    EXPECT_EQ(std::ranges::count(ranks(), 3), 0);
    Run(4);
    // The flight has ended: the row is back in the list at index 18, the count is 20 again, and
    // flyNode has no children left.
    EXPECT_EQ(ranks()[18], 3);
    EXPECT_EQ(ranks().size(), 20);
    EXPECT_TRUE(FindScreen<TestRankAnimUI>()->flyNode->Children().empty());
    ASSERT_TRUE(list.ItemIndexChangeWithAnim(FindScreen<TestRankAnimUI>()->flyNode, 18, 2));
    FindScreen<TestRankAnimUI>()->closeBtn->Click();  // while the row is flying
    Run(3);
    // Closing during the flight must not lose the row that is out of the list. It ends at index 2,
    // which restores the sorted order.
    EXPECT_EQ(ranks(), sorted);
}

TEST_F(CareerDeveloperTools, PurchasesAreNotGrantedWhileSavingIsOff) {
    auto& switches = Open<DevelopManagerValuesUI>();
    // Both calls use the same order key. A refused grant must therefore leave the key unused, or
    // the second call would count as a repetition.
    const auto grant = [] { return GrantOnce("order/1", [] { GameLogic::Item().AddMoney(500, true); }); };
    const std::int64_t money = FastLink::RoleData().money;
    // Switching this toggle on turns saving off, contrary to its name. A grant that isn't saved
    // could be lost or given twice, so it returns false and the money stays.
    switches.canSaveDataToggle->on = true;
    EXPECT_FALSE(grant());
    EXPECT_EQ(FastLink::RoleData().money, money);
    switches.canSaveDataToggle->on = false;
    EXPECT_TRUE(grant());
    EXPECT_EQ(FastLink::RoleData().money, money + 500);
}

TEST_F(CareerDeveloperTools, GameSpeedAppliesOnlyWhileMasterSwitchIsOn) {
    auto& switches = Open<DevelopManagerValuesUI>();
    // Raises the event that the field sends when typing ends, which is when the speed is applied.
    const auto type = [&](const char* text) { switches.gameSpeedInputField->onEndEdit.Raise(text); };
    type("3");
    EXPECT_EQ(Clock::TimeScale(), 3);
    switches.allValueEnabelToggle->on = false;
    // Switching the master off brings back normal speed but keeps the typed value, so switching it
    // on gives 3 again without typing.
    EXPECT_EQ(Clock::TimeScale(), 1);
    switches.allValueEnabelToggle->on = true;
    EXPECT_EQ(Clock::TimeScale(), 3);
    // Zero would stop the clock and a negative speed has no meaning. These and plain words leave
    // the former speed of 3.
    for (const char* invalid : {"0", "-1", "fast"}) {
        type(invalid);
        EXPECT_EQ(Clock::TimeScale(), 3) << invalid;
    }
}
}  // namespace
