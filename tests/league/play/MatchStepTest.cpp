/*
 * Checks how the stored match decides what happens next on the play screen. The fixture fills the
 * shared match manager with stroke lists for two players, and the tests ask for the next step, the
 * current hole and the play-off's progress. The last test drives a PendingStrike, which joins the
 * end of the animation with the server's reply before a stroke lands.
 */
#include "league/play/MatchStep.h"

#include <gmock/gmock.h>
#include <proto/proto_conquest_course.pb.h>
#include <proto/proto_match_1v1.pb.h>

#include "league/LG.h"
#include "league/play/PendingStrike.h"
#include "league/play/TestHole.h"

using namespace proto;

namespace {
class MatchStepTest : public TestHole {
protected:
    MatchStepTest() {
        UpdateData me;
        me.mutable_role()->set_uid(7);
        LG::Data().DoRefreshUpdateData(me);
        // LG::Match() is shared between tests, so its data is cleared before and after each one.
        // The uid 7 stored above makes role1 in SetMatch the local player.
        match.ClearAllCachedData();
        extra = ExtraGame();
    }
    ~MatchStepTest() override { match.ClearAllCachedData(); }

    // Replaces the whole stored match. An empty list leaves that player's report unset, because
    // the report is created with its first stroke.
    void SetMatch(std::initializer_list<int> myGrounds, std::initializer_list<int> opponentGrounds) {
        match.ClearAllCachedData();
        auto game = std::make_shared<Match1V1GameInfoData>();
        game->set_vsid(1);
        game->set_courseid(2001);
        game->mutable_role1()->set_uid(7);
        game->mutable_role2()->set_uid(8);
        for (const int ground : myGrounds) game->mutable_report1()->add_strikes()->set_m(ground);
        for (const int ground : opponentGrounds) game->mutable_report2()->add_strikes()->set_m(ground);
        match.match1V1GameInfoData = game;
    }
    // Call it after SetMatch, which clears stored data first; the vsid must equal the game's 1.
    void EndMatch() {
        match.notifyMatch1V1End = std::make_shared<NotifyMatch1V1End>();
        match.notifyMatch1V1End->set_vsid(1);
    }
    LGMatchManager& match = LG::Match();
    ExtraGame extra;
};
}  // namespace

TEST_F(MatchStepTest, NextMatchStepDependsOnBothPlayersStrokes) {
    EXPECT_EQ(GetNextMatchStep(match, false), MatchStep::None) << "no game is stored, as after a broken connection";
    const struct {
        std::initializer_list<int> mine, other;
        bool end, isExtra;
        MatchStep next;
    } rows[] = {
        {{}, {}, false, false, MatchStep::MyTurn},        {{1, 4}, {99}, false, false, MatchStep::MyTurn},
        {{1, 99}, {1, 2}, false, false, MatchStep::Wait}, {{1, 99}, {1, 2, 99}, false, false, MatchStep::None},
        {{1, 2}, {99}, true, false, MatchStep::None},     {{1, 99}, {1, 99}, false, true, MatchStep::ExtraWait}};
    for (const auto& row : rows) {
        SetMatch(row.mine, row.other);
        if (row.end) EndMatch();
        EXPECT_EQ(GetNextMatchStep(match, row.isExtra), row.next) << &row - rows;
    }

    // The finished 1v1 game of the last row is still stored and would give None, so MyTurn shows
    // that the conquest game takes precedence.
    match.conquestCourseGameInfoData = std::make_shared<ConquestCourseGameInfoData>();
    EXPECT_EQ(GetNextMatchStep(match, false), MatchStep::MyTurn);
    match.conquestCourseStrikeResp = std::make_shared<ConquestCourseStrikeResp>();
    EXPECT_EQ(GetNextMatchStep(match, false), MatchStep::Wait) << "no time for another stroke";
}

TEST_F(MatchStepTest, CurrentHoleComesFromTables) {
    EXPECT_EQ(GetCurrentHole(match).mapId, "");
    EXPECT_FALSE(GetCurrentMap(match));
    SetMatch({}, {});
    EXPECT_EQ(GetCurrentHole(match).par, 4);
    EXPECT_EQ(GetCurrentHole(match).clubControlMoveTime, 800);
    EXPECT_TRUE(GetCurrentMap(match));
}

TEST_F(MatchStepTest, ResultWaitsUntilPlayoffIsShown) {
    // Two strokes against three is no tie, so the result waits only for the end notice.
    SetMatch({1, 99}, {2, 2, 99});
    EXPECT_FALSE(extra.BeginIfTied(match));
    EXPECT_FALSE(extra.CanShowResult(match));
    EndMatch();
    EXPECT_TRUE(extra.CanShowResult(match));

    for (const bool opponentPlays : {true, false}) {
        SetMatch({1, 99}, {2, 99});
        // The play-off's progress is kept in this object and not in the match, so each round needs
        // a new one.
        extra = ExtraGame();
        EndMatch();
        EXPECT_FALSE(extra.CanShowResult(match)) << "the play-off has not been announced yet";
        EXPECT_TRUE(extra.BeginIfTied(match));
        EXPECT_FALSE(extra.BeginIfTied(match));
        EXPECT_FALSE(extra.TakeMyStrikeToShow(match));
        // The opponent's play-off stroke has its own field, while mine is appended to my normal
        // strokes.
        if (opponentPlays) match.EnemyReportData()->mutable_playoff()->set_x(5);
        match.MyReportData()->add_strikes()->set_x(6);
        ASSERT_TRUE(extra.TakeMyStrikeToShow(match));
        EXPECT_FALSE(extra.TakeMyStrikeToShow(match));
        EXPECT_TRUE(extra.IsWaitingForEnemy());
        EXPECT_FALSE(extra.TakeEnemyStrikeToShow(match)) << "too early";
        EXPECT_FALSE(extra.CanShowResult(match));
        // My stroke is shown first; until this call the opponent's is held back even if it has
        // arrived.
        extra.AllowShowingEnemyStrike();
        const auto* const other = extra.TakeEnemyStrikeToShow(match);
        EXPECT_EQ(other ? other->x() : 0, opponentPlays ? 5 : 0);
        EXPECT_EQ(extra.IsWaitingForEnemy(), !opponentPlays);
        EXPECT_TRUE(extra.CanShowResult(match)) << "a missing stroke must not block the end";
    }
}

TEST_F(MatchStepTest, StrokeLandsAfterAnimationAndReply) {
    using Next = PendingStrike::NextAction;
    PendingStrike strike;
    const auto reply = std::make_shared<Match1V1StrikeResp>();
    reply->mutable_strike()->set_m(1);
    const auto receiveReply = [&](RetCode code) {
        // The member pointer tells OnReply which field of the match takes the reply.
        return strike.OnReply(match, &CurrentMatch::match1V1StrikeResp, code, reply);
    };
    SetMatch({}, {});
    strike.Begin(1);
    EXPECT_EQ(receiveReply(SUCCESS), Next::Wait);
    EXPECT_EQ(strike.OnAnimationEnded(), Next::Land);
    EXPECT_EQ(match.MyReportData()->strikes_size(), 1);
    EXPECT_EQ(match.match1V1StrikeResp, reply);

    strike.Begin(1);
    // The order is now reversed: whichever of the two events comes second returns Land.
    EXPECT_EQ(strike.OnAnimationEnded(), Next::Wait);
    EXPECT_EQ(receiveReply(SUCCESS), Next::Land);

    strike.Begin(1);
    EXPECT_EQ(receiveReply(FAIL), Next::RepeatStroke);
    EXPECT_FALSE(strike.IsInProgress());

    strike.Begin(1);
    // The stroke was begun for game 1, so its reply no longer fits the stored game 2 and is
    // dropped.
    match.match1V1GameInfoData->set_vsid(2);
    EXPECT_EQ(receiveReply(SUCCESS), Next::Wait) << "a reply about the previous game";
    strike.Begin(2);
    strike.Clear();
    EXPECT_EQ(receiveReply(SUCCESS), Next::Wait) << "the screen was left";
    // Only the two landed strokes were added; the failed, outdated and cleared ones left no trace.
    EXPECT_EQ(match.MyReportData()->strikes_size(), 2);
    match.ClearAllCachedData();
    EXPECT_EQ(receiveReply(SUCCESS), Next::Wait);
}
