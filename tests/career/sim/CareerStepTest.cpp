/*
 * Plays a career forward through GameLogic::Round() and checks where a step stops, what it reports
 * and what reaches the disk. A step passes several days until one needs the player, then saves
 * once; the GameState it returns tells whether it ran, was refused, failed or could not be saved.
 * Role data, tables, clock and disk are shared state, so each test starts with a new Career, which
 * begins on 2024-09-01 with empty save counts. Reload drops what is in memory and shows what was
 * really written.
 */
#include <gmock/gmock.h>

#include "Career.h"
#include "career/sim/DayResultKinds.h"
#include "data/conf/ConfCalendar.h"
#include "data/conf/ConfCalendarEnums.h"
#include "data/save/SaveData.h"
#include "facade/DayResults.h"
#include "facade/Seasons.h"
#include "facade/UIDataManager.h"

using testing::Contains;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;
using testing::Pair;
using testing::UnorderedElementsAre;

namespace {
// The old result is cleared first, so that a step can't seem to succeed with the result of the one
// before.
GameState PlayStep(bool save = true) {
    GameLogic::Round().ResetNextResult();
    GameLogic::Round().Next(save);
    return GameLogic::Round().NextResult();
}

// Plays this many days and returns the date and text of each message.
std::vector<std::string> MessagesOfNextDays(int days) {
    std::vector<std::string> messages;
    for (int day = 0; day < days; ++day) {
        // The list is emptied before each day, so that it holds just that day's messages and
        // Today() gives their date. With several days in one call, they could not be told apart.
        FastLink::RoleData().messageList.clear();
        GameLogic::Round().NextDays(1, false);
        for (const MessageBase& message : FastLink::RoleData().messageList) {
            messages.push_back(FastLink::Today().ToShortChString() + " " + message.Message);
        }
    }
    return messages;
}
}  // namespace

TEST(CareerStep, StopsOnADayThatNeedsThePlayer) {
    Career career;
    career.Role().messageList.clear();
    EXPECT_EQ(PlayStep(), GameState::COMMON);  // up to 60 days, but the season starts on the seventh
    EXPECT_EQ(FastLink::Today(), Date(2024, 9, 8));
    EXPECT_EQ(FastLink::Result().GetDay(), 7);
    const auto start = UIDataManager::GetActionResult<SeasonStartResult>(ConfEventEnum::SeasonStart);
    ASSERT_TRUE(start);
    EXPECT_EQ(start->Day, 7);
    // Seven days have passed, but each file is written once, because saving belongs to the step
    // and not to the day.
    EXPECT_THAT(career.disk->saveCounts,
                UnorderedElementsAre(Pair("GameData.dat", 1), Pair("UserData2.dat", 1), Pair("UserMinData2.dat", 1)));

    EXPECT_EQ(PlayStep(), GameState::COMMON);  // a week without events
    EXPECT_EQ(FastLink::Today(), Date(2024, 9, 15));
    EXPECT_EQ(PlayStep(), GameState::COMMON);
    EXPECT_EQ(FastLink::Today(), Date(2024, 9, 18));
    const auto rounds = UIDataManager::GetActionResultList<BattleResult>(ConfEventEnum::Battle);
    EXPECT_EQ(rounds.size(), 6u);  // one for each area of the college league
    // Day counts from the start of the step, not of the career: the third step runs from the 15th
    // to the 18th.
    for (const auto& round : rounds) EXPECT_EQ(round->Day, 3);
    for (const auto& [file, times] : career.disk->saveCounts) EXPECT_EQ(times, 3) << file;
    EXPECT_THAT(career.log.TakeLines(), IsEmpty());
}

TEST(CareerStep, IsRefusedDuringTheCooldown) {
    Career career;
    const Date day = FastLink::Today();
    SetTable<ConfMatchCD>("Id,CdTime,CanClear\n18,600,1\n");
    // The refused call itself starts the wait, and so UserData2.dat is saved although the date
    // stays the same. CanClear decides which of the two refusals is returned.
    EXPECT_EQ(PlayStep(), GameState::CD_DIAMOND);
    EXPECT_EQ(FastLink::Today(), day);
    EXPECT_THAT(career.disk->saveCounts, ElementsAre(Pair("UserData2.dat", 1)));
    // One second short of the 600, the step is still refused; the second that follows ends the
    // wait.
    Clock::Advance(599);
    SetTable<ConfMatchCD>("Id,CdTime,CanClear\n18,600,0\n");
    EXPECT_EQ(PlayStep(), GameState::CD_COMMON);
    Clock::Advance(1);
    EXPECT_EQ(PlayStep(), GameState::COMMON);

    // The device's clock was a year ahead when the wait began.
    career.Role().cdTime[18] = TimeUtils::UTCNowByStartup() + TimeSpan::FromDays(365);
    // A start that lies in the future is replaced by the present time, so the wait takes 600
    // seconds from here instead of a year and 600 seconds.
    EXPECT_EQ(PlayStep(), GameState::CD_COMMON);
    Clock::Advance(600);
    EXPECT_EQ(PlayStep(), GameState::COMMON);

    career.log.TakeLines();
    // Without a row there is no wait: the step runs right after the last one, and the gap in the
    // table is only logged.
    SetTable<ConfMatchCD>("Id\n");
    EXPECT_EQ(PlayStep(), GameState::COMMON);
    EXPECT_THAT(career.log.TakeLines(), Contains(HasSubstr("ConfMatchCD not find")));
}

TEST(CareerStep, ChangesNothingAfterRetirement) {
    Career career;
    career.Summary().isRetire = true;
    EXPECT_EQ(PlayStep(), GameState::END);
    EXPECT_EQ(FastLink::Today(), Date(2024, 9, 1));
    EXPECT_THAT(career.disk->saveCounts, IsEmpty());
}

TEST(CareerStep, TriggersTimelineEntriesOnTheirDays) {
    Career career;
    SetTable<ConfEventContent>("Id,EventId,Name\n1,100,once\n2,100,yearly\n");
    // Entry 1 has no age and loops, so it comes every 5 January. The others come once, at the age
    // they name: entry 3 wants 20 September at age 18, which is over when the count starts on 1
    // October 2024, and by the next September the golfer is 19.
    SetTable<ConfTimeline>(
        "Id,EventContentId,Age,Month,Day,Loop\n1,2,0,1,5,1\n2,1,18,1,5,0\n3,1,18,9,20,0\n4,1,19,9,1,0\n5,1,18,10,3,"
        "0\n");
    const auto days = [&] {
        // Both golfers start on the same date, so their messages can be compared with one list.
        // The 500 days reach into February 2026 and so cover two Januaries.
        career.Role().today = Date(2024, 10, 1);
        return MessagesOfNextDays(500);
    };
    const std::vector<std::string> expected = {"2024-10-03 once", "2025-01-05 yearly", "2025-01-05 once",
                                               "2025-09-01 once", "2026-01-05 yearly"};
    const auto stripTableText = [](std::vector<std::string> lines) {  // the message table adds words around the text
        for (std::string& line : lines) {
            // The first 11 characters are the date and the blank after it.
            line = line.substr(0, 11) + (line.find("once") != line.npos ? "once" : "yearly");
        }
        return lines;
    };
    EXPECT_EQ(stripTableText(days()), expected);
    career.NewRole();
    EXPECT_EQ(stripTableText(days()), expected) << "the next golfer gets the same messages";
}

TEST(CareerStep, SkipsEventsWithMissingTableRows) {
    Career career;
    // All five entries fall on 3 September, two days into the career, so a single step meets them
    // in table order. The first four each lack something, and the last one is complete.
    SetTable<ConfTimeline>("Id,EventContentId,Month,Day,Loop\n1,0,9,3,1\n2,5,9,3,1\n3,6,9,3,1\n4,7,9,3,1\n5,8,9,3,1\n");
    SetTable<ConfEventContent>(
        "Id,EventId,Name,MatchId,Stage,ExtraParam\n6,306,short,1001,1,21\n7,201,no events,9999,1,\n8,100,said,0,0,\n");
    // The tournament has one wind instead of two, and no temperature.
    SetTable<ConfSchedule>("Id,MatchId,Stage,MatchDays,Winds,Temps\n1,9999,1,3,100,\n");
    EXPECT_EQ(PlayStep(), GameState::COMMON);
    // The four errors must be the only ones. The text event of the fifth entry shows that a bad
    // entry is skipped without ending the day for those behind it.
    EXPECT_THAT(career.log.TakeLines(LogLevel::Error),
                ElementsAre(HasSubstr("evtId = 0"), HasSubstr("no ConfEventContent row, id = 5"),
                            HasSubstr("ExtraParam is too short, id = 6"), HasSubstr("event 7")));
    EXPECT_TRUE(UIDataManager::GetActionResult<TextEventResult>(ConfEventEnum::TextEvent));
}

TEST(CareerStep, WritesNothingWhenItFails) {
    Career career;
    // The next Career puts FastLink::Today back in its constructor, so the exception does not
    // reach other tests here.
    TheAppCallbacks().Today = []() -> Date { throw std::runtime_error("a fault"); };  // called when the season starts
    EXPECT_EQ(PlayStep(), GameState::FAILED);
    EXPECT_THAT(career.disk->saveCounts, IsEmpty());
    // The failed step may have changed the role in memory; loading it again returns to the state
    // before the step.
    career.Reload();
    EXPECT_EQ(FastLink::Today(), Date(2024, 9, 1));
    career.log.TakeLines();
}

TEST(CareerStep, IsSavedLaterWhenTheDiskIsFull) {
    Career career;
    career.disk->isFull = true;
    EXPECT_EQ(PlayStep(), GameState::NOT_SAVED);
    // The step counts although it could not be written: the new date stays in memory until a later
    // save succeeds.
    EXPECT_EQ(FastLink::Today(), Date(2024, 9, 8));
    career.disk->isFull = false;
    WritePendingSaves();  // as a pause or the end of the program does
    career.Reload();
    EXPECT_EQ(FastLink::Today(), Date(2024, 9, 8));

    career.disk->isFull = true;
    EXPECT_EQ(PlayStep(), GameState::NOT_SAVED);
    career.disk->isFull = false;
    // This step also writes what the one before could not. That one ended on 15 September, so a
    // later date after Reload proves that nothing is still held back.
    EXPECT_EQ(PlayStep(), GameState::COMMON);
    career.Reload();
    EXPECT_GT(FastLink::Today(), Date(2024, 9, 15));
    career.log.TakeLines();
}

TEST(CareerStep, SavesPrizeMoneyTogetherWithTheRound) {
    Career career;
    career.Summary().matchId = ConfMatchEnum::Tier_B;
    // Strong abilities make prize money likely within the 40 steps; the loop ends with the first
    // step that earns some.
    for (auto& [id, ability] : career.Role().abilityDic) ability = UserAbility(id, 300'000);
    std::int64_t earned = 0, money = career.Role().money;
    for (int i = 0; i < 40 && earned == 0; ++i) {
        EXPECT_EQ(PlayStep(), GameState::COMMON);
        earned = GameLogic::Round().GetBattleErning();
        // Other income may arrive in the same step, so the money can grow by more than the prize.
        EXPECT_GE(career.Role().money, money + earned);
        money = career.Role().money;
    }
    EXPECT_GT(earned, 0);
    // No further step or save comes between the prize and the reload, so equal money means that
    // the prize was written in the step that earned it.
    career.Reload();
    EXPECT_EQ(career.Role().money, money);
}
