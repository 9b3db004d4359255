// Tours and the celebrity cup: their times and prizes, and that they don't affect the career.
#include <gmock/gmock.h>

#include "SideCompetitions.h"
#include "career/sim/CelebrityCup.h"
#include "career/sim/Entrants.h"
#include "career/sim/IndividualTours.h"
#include "career/sim/Schedules.h"
#include "data/conf/ConfCalendarEnums.h"
#include "facade/Belongings.h"
#include "facade/Seasons.h"
#include "facade/SideCompetitions.h"

namespace {
using GameLogic::Celebrity;
using GameLogic::IndividualTour;

// Asking for the list also creates missing tours and replaces ended ones, so some tests call this
// just for that effect. The callback has to run before GetSchedules returns, or the list would be
// empty.
std::vector<std::shared_ptr<MatchSchedule>> Tours() {
    std::vector<std::shared_ptr<MatchSchedule>> tours;
    IndividualTour().GetSchedules([&](const auto& list) { tours = list; });
    return tours;
}
// Cuts "2026-03-10 16:00:00" down to "03-10 16:00".
std::vector<std::string> TourStarts() {
    std::vector<std::string> starts;
    for (const auto& tour : Tours()) starts.push_back(tour->startDate.ToDateTimeString().substr(5, 11));
    return starts;
}

Date MarchDate(const std::string& text) { return Date::Parse("2026-03-" + text + ":00"); }

// The slots start four hours apart and repeat every 16 hours. At 09:30 slot 1 still has its tour
// of 04:00, while the tour of 00:00 in slot 0 is over, so the next one at 16:00 is given.
TEST(TourSlots, ReopenAfterSixteenHours) {
    const struct {
        const char* now;
        int slot;
        const char* start;
    } cases[] = {
        {"10 09:30", 0, "10 16:00"}, {"10 09:30", 1, "10 04:00"}, {"10 09:30", 2, "10 08:00"},
        {"10 09:30", 3, "10 12:00"}, {"10 00:00", 0, "10 00:00"}, {"10 06:00", 0, "10 00:00"},
        {"10 23:59", 1, "10 20:00"}, {"10 23:59", 3, "11 04:00"},
    };
    for (const auto& [now, slot, start] : cases) {
        EXPECT_EQ(IndividualTours::InitStartDate(MarchDate(now), slot), MarchDate(start)) << now << ", slot " << slot;
    }
    // Ten days are 240 hours, exactly 15 periods of 16. A start that falls on the given moment is
    // kept and not moved on by another period.
    EXPECT_EQ(IndividualTours::CalcNextStartDate(MarchDate("10 00:00"), MarchDate("20 00:00")),
              MarchDate("20 00:00").AddSeconds(0));
}

TEST_F(SideCompetitions, EndedTourIsReplacedAfterItsPrizeIsClaimed) {
    EXPECT_THAT(TourStarts(), testing::ElementsAre("03-10 16:00", "03-10 04:00", "03-10 08:00", "03-10 12:00"));
    GameLogic::Item().AddGood(300001, 1, false);
    // Slot 1 has been open since 04:00. Entering takes the ticket at once, so the later refusals
    // have different causes: the first is for the tour, the second for the empty stock.
    ASSERT_TRUE(IndividualTour().StartSchedule(1));
    EXPECT_EQ(GameLogic::Item().GetGoodCount(300001), 0);
    EXPECT_FALSE(IndividualTour().StartSchedule(1)) << "already entered";
    EXPECT_FALSE(IndividualTour().StartSchedule(2)) << "no ticket left";
    std::vector<ItemData> rankItems, statsItems;
    EXPECT_FALSE(IndividualTour().ClaimScheduleReward(1, rankItems, statsItems)) << "while it is open";

    AdvanceTime(86400);
    // It is 09:00 on the next day. Slots 0 and 3 have moved on by 16 hours and slot 2 by 32. Slot
    // 1 still shows the old tour because its prize is waiting.
    EXPECT_THAT(TourStarts(), testing::ElementsAre("03-11 08:00", "03-10 04:00", "03-11 16:00", "03-11 04:00"));
    EXPECT_TRUE(IndividualTour().ClaimScheduleReward(1, rankItems, statsItems));
    EXPECT_FALSE(IndividualTour().ClaimScheduleReward(1, rankItems, statsItems)) << "already claimed";
    // Once the prize is claimed, the slot catches up: 04:00 plus two periods is 12:00 on the next
    // day.
    EXPECT_EQ(TourStarts()[1], "03-11 12:00");

    // These tours were created while the clock was a year ahead.
    SetTime("2027-03-10 09:00:00");
    Tours();
    SetTime("2026-03-10 09:00:00");
    // Tours left from the later clock would start a year from now and block their slots. No start
    // may be more than one period, 57,600 seconds, ahead.
    for (const auto& tour : Tours()) EXPECT_LE((tour->startDate - MarchDate("10 09:00")).TotalSeconds(), 57600);
    career_.log.TakeLines();
}

TEST_F(SideCompetitions, TourScoresArePlausible) {
    // The tours have to exist before one can be entered.
    Tours();
    GameLogic::Item().AddGood(300001, 1, false);
    const auto tour = IndividualTour().StartSchedule(1);
    const auto ranks = GetPlayerTotalRanks(*tour, 0);
    EXPECT_EQ(static_cast<int>(ranks.size()), Cfg(*tour).Person);
    EXPECT_THAT(GetMatchData(ranks.front().stats, MatchDataId::TOTAL),
                testing::AllOf(testing::Ge(-14), testing::Le(3)));
    // Two golfers level at the top would both have rank 1.
    EXPECT_EQ(ranks[1].rank, 2) << "a tie for the title ends in a play-off";
    EXPECT_GT(tour->battleDatas.front()->viewer, 0);
    for (const auto& [id, player] : tour->battleDatas.front()->players) {
        EXPECT_TRUE(player.finishDate >= tour->startDate && player.finishDate <= tour->endDate);
    }
    EXPECT_EQ(career_.Role().careerData.matchLogs[ConfMatchEnum::Individual_Tour].size(), 1u);
}

TEST_F(SideCompetitions, TenthPlaceOpensTheNextTourLevel) {
    const struct {
        int place, level, expectedLevel;
    } cases[] = {{11, 1, 1}, {10, 1, 2}, {1, 4, 5}, {1, 5, 5}};
    // The limit is place 10: place 11 stays at its level. Level 5 is the highest, so even a win
    // there changes nothing.
    for (const auto& [place, level, expectedLevel] : cases) {
        SetTime("2026-03-10 09:00:00");
        // The case before left a claimed tour and a later clock. Both are reset, so slot 1 is open
        // again.
        IndividualTour().ClearAllScheduleForTest();
        auto& levels = career_.Role().matchData.individualTourMatch.groupLevel;
        // The group of the tour in slot 1 isn't known yet, so all five get the level. This comes
        // before the tours are created.
        for (int group = 1; group <= 5; ++group) levels[group] = level;
        Tours();
        GameLogic::Item().AddGood(300001, 1, false);
        const auto tour = IndividualTour().StartSchedule(1);
        int rivals = 0;
        for (auto& [id, player] : tour->battleDatas.front()->players) {
            // Entering has already simulated the scores. A play-off win left from that could still
            // lift a golfer above the totals set here.
            player.stats.MatchData[MatchDataId::PLAYOFF_WIN] = 0;
            player.stats.MatchData[MatchDataId::BIRDIE] = 18;
            // Rivals get 2, 4, 6 and so on, the role an odd number, so there is no tie. For place
            // 10 the role has 19, and the nine rivals from 2 to 18 are ahead.
            player.stats.MatchData[MatchDataId::TOTAL] = IsPlayer(player) ? 2 * place - 1 : 2 * ++rivals;
        }
        AdvanceTime(7200);
        std::vector<ItemData> rankItems, statsItems;
        EXPECT_TRUE(IndividualTour().ClaimScheduleReward(1, rankItems, statsItems));
        EXPECT_EQ(levels[tour->group], expectedLevel) << "place " << place << " at level " << level;
        // The prize follows the level at which the tour was played, not the new one: level 1 gives
        // 10 and level 4 gives 13.
        EXPECT_EQ(statsItems.at(0).count, 9 + level) << "of the prizes for birdies, only the best is paid";
    }
}

TEST_F(SideCompetitions, FailedWriteSavesTheWholeActionOrNothing) {
    // Brings a career to the point where slot 1 has been entered, which the prize case needs
    // before the clock moves on.
    const auto enter = [] {
        GameLogic::Item().AddGood(300001, 1, true);
        Tours();
        return IndividualTour().StartSchedule(1);
    };
    const struct {
        const char* name;
        std::function<void()> before, act;
    } cases[] = {
        {"a free ticket", [] {}, [] { IndividualTour().ClaimFreeTicket(); }},
        {"an entry", [&] { Tours(), GameLogic::Item().AddGood(300001, 1, true); },
         [] { IndividualTour().StartSchedule(1); }},
        {"a prize", [&] { enter(), AdvanceTime(86400), Tours(); },
         [] {
             std::vector<ItemData> rankItems, statsItems;
             IndividualTour().ClaimScheduleReward(1, rankItems, statsItems);
         }},
    };
    for (const auto& test : cases) {
        // Write number `failingWrite` fails. Returns the saves before and after, and whether there was such a write.
        const auto play = [&](int failingWrite) {
            // The same seed and time on each run make the saves comparable, so a difference can
            // come only from the refused write.
            Career career(3);
            SetTime("2026-03-10 09:00:00");
            test.before();
            const auto before = career.disk->PowerCutDisk::Saves();
            // Set after the preparation, so that only the writes of the action itself are counted.
            career.disk->writesUntilFailure = failingWrite;
            test.act();
            career.log.TakeLines();
            return std::tuple(before, career.disk->PowerCutDisk::Saves(), career.disk->writesUntilFailure < 0);
        };
        // With -1 no write is refused, which gives the saves of the completed action.
        const auto completeSaves = std::get<1>(play(-1));
        int write = 0;
        // Refuses the first write, then the second, and so on, until the action ends before the
        // chosen write is reached. That last run has no failure and must give the complete saves.
        for (bool isRefused = true; isRefused; ++write) {
            const auto [before, after, wasRefused] = play(write);
            EXPECT_TRUE(after == before || after == completeSaves) << test.name << ", write " << write;
            // If the action changed nothing on disk, the check above would pass without proving
            // anything.
            EXPECT_NE(before, completeSaves) << test.name;
            isRefused = wasRefused;
        }
        // The last run is counted but had no refusal, so more than 2 means at least two writes
        // were refused in turn.
        EXPECT_GT(write, 2) << test.name << " writes the golfer and the account";
    }
}

TEST_F(SideCompetitions, DoNotChangeTheCareer) {
    // Plays the same career with or without side competitions and returns the totals of its
    // golfers as text. A side competition that drew from the career's random numbers would shift
    // the later scores and change the text.
    const auto playCareer = [](bool withSideCompetitions) {
        Career career(7);
        SetTime("2026-03-10 09:00:00");
        if (withSideCompetitions) {
            GameLogic::Item().AddGood(300001, 1, false);
            IndividualTour().GetSchedules([](const auto&) {});
            IndividualTour().StartSchedule(1);
            Celebrity().InitMatch([] {});
            AdvanceTime(1);
            Celebrity().SelectTeammate(Celebrity().GetPlayerDataList().front().playerId);
            Celebrity().Next();
        }
        for (int i = 0; i < 12; ++i) GameLogic::Round().Next(false);
        career.log.TakeLines();
        std::string seasons;
        // Only the seasons are compared. Tours are kept elsewhere in the match data and may
        // differ.
        for (const auto& [id, list] : career.Role().matchData.seasons) {
            for (const auto& season : list) {
                for (const auto& [golfer, player] : season->players) {
                    seasons += std::to_string(golfer) + ":" +
                               std::to_string(GetMatchData(player.stats, MatchDataId::TOTAL)) + " ";
                }
            }
        }
        return seasons;
    };
    const std::string expected = playCareer(false);
    // Two empty texts would be equal too, so there must be golfers to compare.
    EXPECT_FALSE(expected.empty());
    EXPECT_EQ(playCareer(true), expected);
}
}  // namespace
