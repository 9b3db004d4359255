// What screens show a professional after a tournament or a season: final ranking, play-off, totals, prizes.
#include "career/flow/ChampionData.h"

#include <fmt/format.h>
#include <gmock/gmock.h>

#include "../Golfer.h"
#include "career/flow/SeasonSummary.h"
#include "career/flow/VOScheduleData.h"
#include "career/sim/Entrants.h"
#include "core/i18nManager.h"
#include "data/conf/ConfCalendar.h"
#include "data/conf/ConfCalendarEnums.h"
#include "data/conf/ConfCourses.h"

namespace {
using testing::ElementsAre;
using testing::IsEmpty;
using enum ConfMatchEnum;

// Golfers N1 to N9 of a tour whose course has three holes, and a major.
class ProfessionalResults : public testing::Test {
protected:
    // Tables come first and the log is emptied last, so that the line counts in the tests include
    // nothing from this setup.
    ProfessionalResults() {
        SetTable<ConfMatch>("Id,Name,MatchType,Purse,RankErningId\n1004,Tour,1,10000,5\n2003,Major,2,0,0\n");
        SetTable<ConfScheduleStage>("MatchId,Stage,Name\n1004,1,Season\n2003,1,Major\n");
        // Schedule 7 belongs to the tour and 8 to the major. Schedule 9 points to course 99, which
        // has no row, for the case of a play-off without a course.
        SetTable<ConfSchedule>(
            "Id,MatchId,Stage,Participant,ScheduleType,Courses\n7,1004,1,1,1,3\n8,2003,1,1,1,3\n9,1004,1,1,1,99\n");
        SetTable<ConfCourse>("Id,Name,Holes\n3,Links,4|3|5\n");
        // Two places are paid, half and 30 percent of the purse. With 10,000 that is 5,000 and
        // 3,000, and third place gets nothing.
        SetTable<ConfRankErning>("RankErningId,Order,Rank,PursePercent\n5,1,1,50\n5,2,2,30\n");
        std::string golfers = "Id,Name,Country\n";
        for (int i = 1; i <= 9; ++i) golfers += fmt::format("{},N{},840\n", 100000 + i, i);
        SetTable<ConfNpc>(golfers);
        FastLink::RoleMiniData().name = "Me";
        i18nManager::_LoadTxt("en",
                              "Season=Season\nMajor=Major\nTour=Tour\nLinks=Links\n"
                              "cs_below_players_eliminated=Out\ncs_name_round_text=Round\n");
        golfer_.log.TakeLines();
    }
    // Number 0 stands for the player's golfer. A number above 9, such as 99, gives an id that is
    // in no table.
    static int Id(int number) { return number == 0 ? FastLink::RoleId() : 100000 + number; }

    // Strokes are the total relative to par. The flag marks a golfer who was cut.
    struct Score {
        int number, strokes;
        bool isOut = false;
    };
    // Builds a single round that already carries the totals, so no holes have to be played. The
    // play-off record is left empty, and a test that wants a play-off fills it in afterwards.
    static std::shared_ptr<MatchSchedule> MakeTournament(int id, const std::vector<Score>& scores) {
        auto tournament = std::make_shared<MatchSchedule>();
        tournament->scheduleId = id;
        tournament->matchRound = 2;
        auto round = std::make_shared<BattleData>();
        round->scheduleId = id;
        for (const Score& score : scores) {
            // The reference points into the round, so the changes below reach the stored golfer.
            PlayerData& player = round->players[Id(score.number)] = MakePlayer(Id(score.number), 0, 0);
            player.eliminated = score.isOut;
            AddMatchData(player.stats, MatchDataId::TOTAL, score.strokes);
            AddMatchData(player.stats, MatchDataId::ERNING, 1234);
        }
        tournament->battleDatas = {round};
        return tournament;
    }
    static VONomalChampionData ChampionPageOf(const std::shared_ptr<MatchSchedule>& tournament) {
        return VONomalChampionData(VOScheduleData(tournament, tournament->battleDatas.back()));
    }

    Golfer golfer_;
};

// "T1 N3 -10": place, name and score; "*" marks those in the play-off, "|" is the line above those who were cut.
std::string RankingText(const RankRows& rows) {
    std::string text;
    for (const auto& row : rows) {
        text += text.empty() ? "" : ", ";
        text += row->IsTitle() ? "|" : row->RankText() + " " + row->PlayerName + " " + row->Figures[0];
        text += row->PlayOff ? "*" : "";
    }
    return text;
}

TEST_F(ProfessionalResults, FinalRankingReflectsCutAndPlayOff) {
    struct Case {
        const char* name;
        std::vector<Score> scores;
        std::vector<int> playOff;  // golfers in the play-off, the winner first
        const char* rows;
    };
    // The first entry spells out its type, because the compiler can't deduce the type of the list
    // from bare braces alone.
    for (const Case& c : {
             // Two golfers at -9 share second place without a "T", as the top three do. The next
             // two come fourth and get it. N5 also has -8 but was cut, so they stand below the
             // line and do not count towards that tie.
             Case{"a cut",
                  {{1, -10}, {2, -9}, {3, -9}, {0, -8}, {4, -8}, {5, -8, true}, {6, -5, true}},
                  {},
                  "1 N1 -10, 2 N2 -9, 2 N3 -9, T4 Me -8, T4 N4 -8, |, CUT N5 -8, CUT N6 -5"},
             {"a play-off without the user", {{1, -3}, {2, -3}, {3, 0}}, {2, 1}, "1 N2 -3*, 2 N1 -3*, 3 N3 E"},
             {"a play-off of three", {{1, -3}, {2, -3}, {3, -3}}, {3, 1, 2}, "1 N3 -3*, 2 N1 -3*, 2 N2 -3*"},
             {"somebody whom no table knows", {{99, -3}, {1, 12}}, {}, "1 -- -3, 2 N1 +12"},
         }) {
        SCOPED_TRACE(c.name);
        const auto tournament = MakeTournament(7, c.scores);
        // Those listed here get the play-off mark. Their totals are equal, so these do not tell
        // who won.
        for (const int number : c.playOff)
            tournament->playoffBattleData->players[Id(number)] = MakePlayer(Id(number), 0, 0);
        tournament->playoffBattleData->scheduleId = 7;
        if (!c.playOff.empty()) {
            // The win is recorded with the golfer in the tournament's round, not in the play-off.
            // The winner is first and the others share second place: with N3 winning against N1
            // and N2, the places are 1, 2 and 2.
            AddMatchData(tournament->battleDatas[0]->players[Id(c.playOff[0])].stats, MatchDataId::PLAYOFF_WIN, 1);
        }
        EXPECT_EQ(RankingText(ChampionPageOf(tournament).ChampionItemDataList), c.rows);
        // A golfer whom no table knows keeps their row, with "--" for the name, and leaves one
        // line in the log.
        EXPECT_EQ(golfer_.log.TakeLines().size(), c.scores[0].number == 99 ? 1u : 0u);
    }
}

TEST_F(ProfessionalResults, HeaderDoesNotRepeatTheCompetitionName) {
    const auto tour = ChampionPageOf(MakeTournament(7, {{1, 0}})), major = ChampionPageOf(MakeTournament(8, {{1, 0}}));
    EXPECT_NE(tour.StageName, "");
    EXPECT_FALSE(tour.HasOwnCup);
    // Match and stage of the major are both called "Major", so the stage is left blank. The tour's
    // stage has a name of its own and keeps it.
    EXPECT_EQ(major.MatchName + "/" + major.StageName, "Major/");
    EXPECT_TRUE(major.HasOwnCup);
}

TEST_F(ProfessionalResults, PlayOffCardShowsTheLastHole) {
    BattleData playoff;
    playoff.scheduleId = 7;
    for (const auto& [number, holes] : {std::pair(2, std::vector{0, -1}), {0, std::vector{0, 2}}}) {
        playoff.players[Id(number)] = MakePlayer(Id(number), 0, 0);
        playoff.players[Id(number)].holeStrokes = holes;
    }
    const NormalChampionPlayOffUIProperties card(playoff);
    // Both golfers have strokes for two play-off holes, yet the card shows hole 3 with par 5, the
    // last of the course's three.
    EXPECT_EQ(card.Hole, 3);
    EXPECT_EQ(card.Par, 5);
    EXPECT_EQ(card.Golfers.at(0)->Name, "N2") << "in the record's order";
    EXPECT_THAT(card.Golfers.at(1)->Holes, ElementsAre(0, 2));
    EXPECT_TRUE(card.Golfers.at(1)->IsMine);

    // Without its course, the play-off has no card and no marks in the list.
    const auto tournament = MakeTournament(9, {{2, 0}, {0, 0}});
    *tournament->playoffBattleData = playoff;
    // The copied play-off brought schedule 7 along, whose course exists. It has to be overwritten
    // after the copy for the course to be absent.
    tournament->playoffBattleData->scheduleId = 9;
    // With neither a mark nor a recorded win, the equal totals leave both golfers in first place.
    EXPECT_EQ(RankingText(ChampionPageOf(tournament).ChampionItemDataList), "1 N2 E, 1 Me E");
    EXPECT_EQ(golfer_.log.TakeLines().size(), 1u);
}

// ── the season ──

std::shared_ptr<MatchBase> MakeSeason(ConfMatchEnum matchId) {
    // A season of the first stage without golfers. The caller adds those it needs.
    auto season = std::make_shared<MatchBase>();
    season->matchId = matchId;
    season->stage = 1;
    return season;
}

TEST_F(ProfessionalResults, SeasonSummaryIncludesTheMajors) {
    auto& seasons = golfer_.Role().matchData.seasons;
    const auto played = MakeSeason(The_Masters), earlier = MakeSeason(The_Masters);
    PlayerData& me = played->players[Id(0)] = MakePlayer(Id(0), 0, 0);
    me.rank = 71;  // place by points, which many golfers share
    // The summary must show this place, 12, and not the 71 above.
    AddMatchData(me.stats, MatchDataId::RANK, 12);
    AddMatchData(me.stats, MatchDataId::TOTAL, -3);
    AddMatchData(me.stats, MatchDataId::ERNING, 900);
    // The later season stands last and is the one to be shown. The earlier one has no golfer, so
    // picking it would leave the row empty.
    seasons[The_Masters] = {earlier, played};
    seasons[BGA] = {MakeSeason(BGA)};  // the golfer had no invitation

    const auto season = MakeSeason(Tier_S);
    PlayerData& myGolfer = season->players[Id(0)] = MakePlayer(Id(0), 0, 0);
    AddMatchData(myGolfer.stats, MatchDataId::MATCH_COUNT, 4);
    AddMatchData(myGolfer.stats, MatchDataId::TOTAL, -10);
    // Drops what the preparation may have logged, so that the count below covers the summary
    // alone.
    golfer_.log.TakeLines();
    const VOMatchEndData data(*season);
    // Ten under par over four tournaments is -2.5 on average.
    EXPECT_EQ(data.AverageStrokes, -2.5f);
    EXPECT_EQ(data.MatchName + "/" + data.StageName, "Tour/Season");
    std::string majors;
    for (const auto& row : data.SmallMatchDataList) {
        majors +=
            row->MatchName + (row->IsEmpty ? " " : fmt::format(" {}.{}.{} ", row->Rank, row->Strokes, row->Bonus));
    }
    // Six matches are listed, in a fixed order, even if they were not played. One of them has a
    // row in the match table and shows place, strokes and prize, and the other five appear as
    // "--".
    EXPECT_EQ(majors, "-- -- Major 12.-3.900 -- -- -- ");
    EXPECT_EQ(golfer_.log.TakeLines().size(), 5u) << "one line for each match that has no row";

    const VOMatchEndData withoutGolfer(*MakeSeason(Tier_S));
    // A season without the golfer must give zero tournaments and still yield a usable summary.
    EXPECT_EQ(withoutGolfer.MatchCount, 0);
    EXPECT_TRUE(withoutGolfer.ShouldAskForReview()) << "a golfer without a place is asked, too";
}

TEST_F(ProfessionalResults, PrizePoolListsOnlyPaidGolfers) {
    MatchBase playoff;
    playoff.matchId = Tier_S;
    // No season has been stored yet, so there is no ranking to pay out.
    EXPECT_THAT(VOBonusPoolData(playoff).playerDatas, IsEmpty());

    const auto season = MakeSeason(Tier_S);
    // The places differ from the order of insertion, so the list has to be sorted by rank to pass.
    for (const auto& [number, rank] : {std::pair(1, 3), {0, 2}, {2, 1}}) {
        season->players[Id(number)] = MakePlayer(Id(number), 0, 0);
        season->players[Id(number)].rank = rank;
    }
    // The object passed in has no golfers. The list comes from the season stored under the same
    // match, so this must happen before the data is built again.
    golfer_.Role().matchData.seasons[playoff.matchId] = {season};
    std::string pool;
    for (const auto& row : VOBonusPoolData(playoff).playerDatas) {
        pool += fmt::format("{} {} {} {}, ", row->RankText(), row->PlayerName, row->Figures[0], row->Share);
    }
    // The share is relative to the largest prize: 3,000 of 5,000 gives 0.6. N1 came third, is not
    // paid and gets no row.
    EXPECT_EQ(pool, "1 N2 5,000 1, 2 Me 3,000 0.6, ");
}
}  // namespace
