/*
 * Checks how GetNextSoloGameStep decides what follows in a game without an opponent on the screen.
 * Its input is the match shared through LG, which the tests fill directly with game data and
 * server pushes, and a flag for the scorecard already seen. The weekly round runs through a table
 * with a fresh match for each row. The single-hole games are checked as one continuous story,
 * where each push replaces the one before.
 */
#include "league/play/SoloGameStep.h"

#include <gtest/gtest.h>
#include <proto/proto_conquest_course.pb.h>
#include <proto/proto_match_birdie.pb.h>
#include <proto/proto_match_weekly.pb.h>

#include "league/LG.h"

using namespace proto;

namespace {
constexpr int kGrass = 0, kInHole = 99;

class SoloGameStepTest : public testing::Test {
protected:
    // The match outlives a single test, so it is emptied here and in the destructor. `match` is
    // already bound at this point, because members are initialized before the constructor body.
    SoloGameStepTest() {
        UpdateData me;
        me.mutable_role()->set_uid(7);
        LG::Data().DoRefreshUpdateData(me);
        match.ClearAllCachedData();
    }
    ~SoloGameStepTest() override { match.ClearAllCachedData(); }

    template <class Game>
    static std::shared_ptr<Game> MakeGame(int hole, int lastGround) {
        auto game = std::make_shared<Game>();
        game->set_vsid(1);
        game->set_hole(hole);
        game->mutable_role1()->set_uid(7);
        // The game has one stroke, and only the ground where it ended is set. That is what tells a
        // ball in the hole from one in the grass.
        game->mutable_report1()->add_strikes()->set_m(lastGround);
        return game;
    }
    template <class Push>
    static std::shared_ptr<Push> MakePush(int hole, int vsId = 1) {
        auto push = std::make_shared<Push>();
        push->set_vsid(vsId);
        push->set_hole(hole);
        return push;
    }
    LGMatchManager& match = LG::Match();
};
}  // namespace

TEST_F(SoloGameStepTest, WeeklyRoundContinuesInAnyMessageOrder) {
    // Two facts can finish hole 2: the player's own last stroke, or a push about that hole. A push
    // about hole 1 is stale and changes nothing. Once the scorecard has been seen, the same data
    // lead to the next hole instead.
    const struct {
        const char* name;
        int lastGround, reportedHole;  // reportedHole: the hole whose end the server has reported; 0: none
        bool isOver, areScoresShown;
        SoloGameStep next;
    } rows[] = {
        {"the ball lies in the grass", kGrass, 0, false, false, SoloGameStep::Play},
        {"in, but the push is still to come", kInHole, 0, false, false, SoloGameStep::NextWeeklyHole},
        {"in, and the server has announced the end", kInHole, 2, false, false, SoloGameStep::WeeklyScores},
        {"in, the end announced, and the scorecard seen", kInHole, 2, false, true, SoloGameStep::NextWeeklyHole},
        {"too many strokes", kGrass, 2, false, false, SoloGameStep::WeeklyScores},
        {"the push is about the previous hole", kGrass, 1, false, false, SoloGameStep::Play},
        {"after the last hole, both ends are announced", kInHole, 2, true, false, SoloGameStep::WeeklyEnd},
        {"the end while the scorecard is open", kInHole, 2, true, true, SoloGameStep::WeeklyEnd},
    };
    for (const auto& row : rows) {
        match.ClearAllCachedData();
        match.matchWeeklyGameInfoData = MakeGame<MatchWeeklyGameInfoData>(2, row.lastGround);
        if (row.reportedHole) match.notifyMatchWeeklyHoleEnd = MakePush<NotifyMatchWeeklyHoleEnd>(row.reportedHole);
        // This push has neither match nor hole number set, and its presence is enough to end the
        // round.
        if (row.isOver) match.notifyMatchWeeklyEnd = std::make_shared<NotifyMatchWeeklyEnd>();
        EXPECT_EQ(GetNextSoloGameStep(match, row.areScoresShown), row.next) << row.name;
    }
}

TEST_F(SoloGameStepTest, SingleHoleEndsOnlyWhenServerReportsIt) {
    match.matchBirdieGameInfoData = MakeGame<MatchBirdieGameInfoData>(3, kInHole);
    EXPECT_EQ(GetNextSoloGameStep(match, false), SoloGameStep::Play)
        << "the ball is in, but the server has not judged it yet";
    // The push names the right hole but match 2, while MakeGame uses match 1.
    match.notifyMatchBirdieEnd = MakePush<NotifyMatchBirdieEnd>(3, 2);
    EXPECT_EQ(GetNextSoloGameStep(match, false), SoloGameStep::Play) << "another game";
    match.notifyMatchBirdieEnd = MakePush<NotifyMatchBirdieEnd>(3);
    EXPECT_EQ(GetNextSoloGameStep(match, false), SoloGameStep::BirdieEnd);

    match.conquestCourseGameInfoData = MakeGame<ConquestCourseGameInfoData>(3, kInHole);
    // A conquest game that still runs wins over the birdie game, whose end push has not been
    // removed.
    EXPECT_EQ(GetNextSoloGameStep(match, false), SoloGameStep::Play);
    match.notifyConquestCourseEnd = MakePush<NotifyConquestCourseEnd>(3);
    EXPECT_EQ(GetNextSoloGameStep(match, false), SoloGameStep::ConquestEnd);
}
