// The leaderboard of a tour: places while other golfers are still playing, and after a play-off.
#include "career/flow/TourData.h"

#include <gmock/gmock.h>

#include "../sim/Career.h"
#include "career/sim/Entrants.h"
#include "career/sim/IndividualTours.h"
#include "career/sim/Schedules.h"
#include "core/i18nManager.h"
#include "data/conf/ConfCourses.h"
#include "data/conf/ConfGoals.h"

using testing::ElementsAre;

namespace {
class TourLeaderboard : public testing::Test {
protected:
    TourLeaderboard() : event_(IndividualTours::CreateSchedule(ConfTable<ConfIndividualTourRule>().Need(101), kStart)) {
        event_->battleDatas.push_back(std::make_shared<BattleData>());
    }
    // Adds a golfer who scored `strokes` on the first holes and par on all others, and finished after `hours`.
    void Add(int id, std::vector<int> strokes, int hours = 0) {
        PlayerData player = MakePlayer(id, 0, 0);
        strokes.resize(18);
        player.holeStrokes = std::move(strokes);
        player.finishDate = kStart.AddSeconds(hours * 3600);
        int total = 0;
        for (const int hole : player.holeStrokes) total += hole;
        AddMatchData(player.stats, MatchDataId::TOTAL, total);
        event_->battleDatas.front()->players[id] = player;
    }
    std::vector<std::string> Places(int hour) const {
        std::vector<std::string> places;
        for (const auto& row : TourStandings(*event_, kStart.AddSeconds(hour * 3600 + 1)).rows) {
            places.push_back(row->RankT + std::to_string(row->Rank) + " " + row->Figures[0] + " " + row->Figures[1] +
                             (row->IsTagged ? " played off" : ""));
        }
        return places;
    }

    static inline const Date kStart = Date::Parse("2026-03-10 08:00:00");
    Career career_;
    std::shared_ptr<MatchSchedule> event_;
};

TEST_F(TourLeaderboard, OtherGolfersScoresAppearHourByHour) {
    Add(FastLink::RoleId(), {-1, -1});
    Add(105001, {1, -1, -1, -1}, 5);
    EXPECT_THAT(Places(0), ElementsAre("1 -2 F", "2 +1 1"));
    EXPECT_THAT(Places(2), ElementsAre("T1 -2 F", "T1 -2 8"));
    EXPECT_THAT(Places(5), ElementsAre("T1 -2 F", "T1 -2 F"));
}

TEST_F(TourLeaderboard, PlayOffDecidesRanksAfterThePrizeIsClaimed) {
    Add(105001, {-3});
    Add(FastLink::RoleId(), {-2, -1});
    Add(105002, {-1});
    Add(105003, {});
    AddMatchData(event_->battleDatas.front()->players[FastLink::RoleId()].stats, MatchDataId::PLAYOFF_WIN, 1);
    EXPECT_THAT(Places(7), ElementsAre("T1 -3 F", "T1 -3 F", "3 -1 F", "4 E F"));
    EXPECT_EQ(TourStandings(*event_, event_->endDate).MyPlaceText(), "T1");
    event_->state = MatchState::END;
    EXPECT_THAT(Places(7), ElementsAre("1 -3 F played off", "2 -3 F played off", "3 -1 F", "4 E F"));
    EXPECT_TRUE(TourStandings(*event_, kStart.AddSeconds(7 * 3600)).rows.front()->IsMine);
    Add(105004, {0, 0, -3});
    EXPECT_THAT(Places(7),
                ElementsAre("1 -3 F played off", "T2 -3 F played off", "T2 -3 F played off", "4 -1 F", "5 E F"));
}

TEST_F(TourLeaderboard, AnAceOnAParThreeIsAnEagleToo) {
    const auto& pars = Course(*event_).Holes.Array;
    std::vector<int> strokes(18);
    const auto three = std::ranges::find(pars, 3) - pars.begin();
    strokes[static_cast<std::size_t>(three)] = -2;
    Add(FastLink::RoleId(), strokes);
    const TourStandings board(*event_, event_->endDate);
    EXPECT_TRUE(board.PlayerRow()->hasHIO);
    EXPECT_EQ(board.PlayerRow()->eagleCount, 1);
    EXPECT_EQ(board.PlayerRow()->albatrossCount, 0);
}

TEST_F(TourLeaderboard, RankHasAnOrdinalEndingOnlyInEnglish) {
    TourStandings board(*event_, event_->endDate);
    EXPECT_EQ(board.MyPlaceText(), "-");
    Add(FastLink::RoleId(), {});
    board = TourStandings(*event_, event_->endDate);
    const auto place = [&](int rank) {
        board.rows.front()->SetRank(rank, rank == 5);
        return board.MyPlaceText();
    };
    const auto th = [](const char* ending) { return "<size=48>" + std::string(ending) + "</size>"; };
    EXPECT_THAT((std::vector{place(1), place(2), place(3), place(5), place(11), place(13), place(22)}),
                ElementsAre("1" + th("st"), "2" + th("nd"), "3" + th("rd"), "5" + th("th"), "11" + th("th"),
                            "13" + th("th"), "22" + th("nd")));
    i18nManager::SetLanguageType("de");
    EXPECT_EQ(place(22), "22");
    i18nManager::SetLanguageType("en");
}
}  // namespace
