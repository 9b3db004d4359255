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
// Builds one tournament from rule 101 and fills it by hand. Tests add golfers with AddGolfer, then
// compare the standings at a chosen hour as short texts from RowTexts.
class TourLeaderboard : public testing::Test {
protected:
    TourLeaderboard()
        : tournament_(IndividualTours::CreateSchedule(ConfTable<ConfIndividualTourRule>().GetOrThrow(101), kStart)) {
        // AddGolfer and the play-off test write into the front entry, so it has to exist before
        // either runs.
        tournament_->battleDatas.push_back(std::make_shared<BattleData>());
    }
    // Adds a golfer who scored `strokes` on the first holes and par on all others, and finished after `hours`.
    void AddGolfer(int id, std::vector<int> strokes, int hours = 0) {
        PlayerData player = MakePlayer(id, 0, 0);
        // Strokes are relative to par, so the zeros that fill the list up to 18 holes mean par.
        strokes.resize(18);
        player.holeStrokes = std::move(strokes);
        player.finishDate = kStart.AddSeconds(hours * 3600);
        int total = 0;
        for (const int hole : player.holeStrokes) total += hole;
        // The total is stored separately from the holes and has to match their sum, for example -2
        // for {1, -1, -1, -1}.
        AddMatchData(player.stats, MatchDataId::TOTAL, total);
        tournament_->battleDatas.front()->players[id] = player;
    }
    std::vector<std::string> RowTexts(int hour) const {
        std::vector<std::string> texts;
        // One second past the hour, so that a golfer who finishes after exactly 5 hours already
        // counts as finished in RowTexts(5).
        for (const auto& row : TourStandings(*tournament_, kStart.AddSeconds(hour * 3600 + 1)).rows) {
            // A row reads like "T1 -2 8": tie mark and rank, score, then holes played, or F when
            // finished.
            texts.push_back(row->RankT + std::to_string(row->Rank) + " " + row->Figures[0] + " " + row->Figures[1] +
                            (row->IsTagged ? " played off" : ""));
        }
        return texts;
    }

    static inline const Date kStart = Date::Parse("2026-03-10 08:00:00");
    Career career_;
    std::shared_ptr<MatchSchedule> tournament_;
};

TEST_F(TourLeaderboard, OtherGolfersScoresAppearHourByHour) {
    AddGolfer(FastLink::RoleId(), {-1, -1});
    AddGolfer(105001, {1, -1, -1, -1}, 5);
    // One second into a round of 5 hours, the other golfer's first hole (+1) is already shown.
    // After 2 hours, 2/5 of 18 holes is 7.2, shown as 8, and the score has reached -2.
    EXPECT_THAT(RowTexts(0), ElementsAre("1 -2 F", "2 +1 1"));
    EXPECT_THAT(RowTexts(2), ElementsAre("T1 -2 F", "T1 -2 8"));
    EXPECT_THAT(RowTexts(5), ElementsAre("T1 -2 F", "T1 -2 F"));
}

TEST_F(TourLeaderboard, PlayOffDecidesRanksAfterThePrizeIsClaimed) {
    AddGolfer(105001, {-3});
    AddGolfer(FastLink::RoleId(), {-2, -1});
    AddGolfer(105002, {-1});
    AddGolfer(105003, {});
    // Both leaders have -3, the player from -2 and -1, so this play-off win is all that can
    // separate them.
    AddMatchData(tournament_->battleDatas.front()->players[FastLink::RoleId()].stats, MatchDataId::PLAYOFF_WIN, 1);
    EXPECT_THAT(RowTexts(7), ElementsAre("T1 -3 F", "T1 -3 F", "3 -1 F", "4 E F"));
    EXPECT_EQ(TourStandings(*tournament_, tournament_->endDate).PlayerRankText(), "T1");
    // Until the state is END the win stays hidden, even at the end date. From then on it breaks
    // the tie and both golfers are tagged.
    tournament_->state = MatchState::END;
    EXPECT_THAT(RowTexts(7), ElementsAre("1 -3 F played off", "2 -3 F played off", "3 -1 F", "4 E F"));
    EXPECT_TRUE(TourStandings(*tournament_, kStart.AddSeconds(7 * 3600)).rows.front()->IsMine);
    // A third golfer with -3 and no win shares second place with the other loser, so the next rank
    // is 4.
    AddGolfer(105004, {0, 0, -3});
    EXPECT_THAT(RowTexts(7),
                ElementsAre("1 -3 F played off", "T2 -3 F played off", "T2 -3 F played off", "4 -1 F", "5 E F"));
}

TEST_F(TourLeaderboard, AnAceOnAParThreeIsAnEagleToo) {
    const auto& pars = Course(*tournament_).Holes.Array;
    std::vector<int> strokes(18);
    // Looks up a par three in the course data, so the test doesn't depend on the course's layout.
    // Two under par there is a single stroke: a hole-in-one and an eagle, but no albatross, which
    // takes three under.
    const auto parThree = std::ranges::find(pars, 3) - pars.begin();
    strokes[static_cast<std::size_t>(parThree)] = -2;
    AddGolfer(FastLink::RoleId(), strokes);
    const TourStandings leaderboard(*tournament_, tournament_->endDate);
    EXPECT_TRUE(leaderboard.PlayerRow()->hasHIO);
    EXPECT_EQ(leaderboard.PlayerRow()->eagleCount, 1);
    EXPECT_EQ(leaderboard.PlayerRow()->albatrossCount, 0);
}

TEST_F(TourLeaderboard, RankHasAnOrdinalEndingOnlyInEnglish) {
    TourStandings leaderboard(*tournament_, tournament_->endDate);
    EXPECT_EQ(leaderboard.PlayerRankText(), "-");
    AddGolfer(FastLink::RoleId(), {});
    // The standings are built again because the first ones were made before the golfer was added.
    leaderboard = TourStandings(*tournament_, tournament_->endDate);
    const auto rankText = [&](int rank) {
        leaderboard.rows.front()->SetRank(rank, rank == 5);
        return leaderboard.PlayerRankText();
    };
    const auto smallText = [](const char* ending) { return "<size=48>" + std::string(ending) + "</size>"; };
    // 11 and 13 take "th" although they end in 1 and 3, while 22 follows its last digit.
    EXPECT_THAT(
        (std::vector{rankText(1), rankText(2), rankText(3), rankText(5), rankText(11), rankText(13), rankText(22)}),
        ElementsAre("1" + smallText("st"), "2" + smallText("nd"), "3" + smallText("rd"), "5" + smallText("th"),
                    "11" + smallText("th"), "13" + smallText("th"), "22" + smallText("nd")));
    i18nManager::SetLanguageType("de");
    EXPECT_EQ(rankText(22), "22");
    // The language is a global setting, so it is put back for the tests that follow.
    i18nManager::SetLanguageType("en");
}
}  // namespace
