/*
 * Checks the choice of the next play from the stored match, the lookup of the current hole, and
 * the order in which play-off strokes and the result appear. The fixture writes games straight
 * into the shared match manager, so no server is needed. A PendingStrike is then fed replies and
 * animation ends in different orders to see when a stroke lands.
 */
#include "league/play/NextPlay.h"

#include <gmock/gmock.h>

#include "league/LG.h"
#include "league/play/PendingStrike.h"
#include "league/play/TestHole.h"

using namespace proto;

namespace {
class NextPlayTest : public TestHole {
protected:
    NextPlayTest() {
        UpdateData me;
        me.mutable_role()->set_uid(7);
        // The local player is known by this uid, so report1 of the games built in Play counts as
        // mine and report2 as the opponent's.
        LG::Data().DoRefreshUpdateData(me);
        match.ClearAllCachedData();
        extra = ExtraGame();
    }
    // The manager outlives the fixture, so a game left in it would reach the next test.
    ~NextPlayTest() override { match.ClearAllCachedData(); }

    void Play(std::initializer_list<int> mine, std::initializer_list<int> other) {
        match.ClearAllCachedData();
        auto game = std::make_shared<Match1V1GameInfoData>();
        game->set_vsid(1);
        game->set_courseid(2001);
        game->mutable_role1()->set_uid(7);
        game->mutable_role2()->set_uid(8);
        for (const int ground : mine) game->mutable_report1()->add_strikes()->set_m(ground);
        for (const int ground : other) game->mutable_report2()->add_strikes()->set_m(ground);
        match.match1V1GameInfoData = game;
    }
    // Play must come first, since it clears the manager, and both use vsid 1 so that the notice
    // belongs to the game.
    void End() {
        match.notifyMatch1V1End = std::make_shared<NotifyMatch1V1End>();
        match.notifyMatch1V1End->set_vsid(1);
    }
    LGMatchManager& match = LG::Match();
    ExtraGame extra;
};
}  // namespace

TEST_F(NextPlayTest, NextPlayFollowsFromStoredMatch) {
    EXPECT_EQ(GetNextPlay(match, false), NextPlay::None) << "no game is stored, as after a broken connection";
    const struct {
        std::initializer_list<int> mine, other;
        bool end, isExtra;
        NextPlay next;
    } rows[] = {{{}, {}, false, false, NextPlay::MyTurn},        {{1, 4}, {99}, false, false, NextPlay::MyTurn},
                {{1, 99}, {1, 2}, false, false, NextPlay::Wait}, {{1, 99}, {1, 2, 99}, false, false, NextPlay::None},
                {{1, 2}, {99}, true, false, NextPlay::None},     {{1, 99}, {1, 99}, false, true, NextPlay::ExtraWait}};
    // In the row {1, 99} against {1, 99} both are finished after two strokes; the isExtra flag
    // alone turns None into ExtraWait.
    for (const auto& row : rows) {
        Play(row.mine, row.other);
        if (row.end) End();
        EXPECT_EQ(GetNextPlay(match, row.isExtra), row.next) << &row - rows;
    }

    match.conquestCourseGameInfoData = std::make_shared<ConquestCourseGameInfoData>();
    EXPECT_EQ(GetNextPlay(match, false), NextPlay::MyTurn);
    // An empty reply leaves no time for a stroke, so the turn changes to waiting.
    match.conquestCourseStrikeResp = std::make_shared<ConquestCourseStrikeResp>();
    EXPECT_EQ(GetNextPlay(match, false), NextPlay::Wait) << "no time for another stroke";
}

TEST_F(NextPlayTest, CurrentHoleComesFromTables) {
    // Without a game the hole is an empty record and the map is null; course 2001 then leads to
    // the table values.
    EXPECT_EQ(GetCurrentHole(match).mapId, "");
    EXPECT_FALSE(GetCurrentMap(match));
    Play({}, {});
    EXPECT_EQ(GetCurrentHole(match).par, 4);
    EXPECT_EQ(GetCurrentHole(match).clubControlMoveTime, 800);
    EXPECT_TRUE(GetCurrentMap(match));
}

TEST_F(NextPlayTest, ResultWaitsUntilPlayoffIsShown) {
    Play({1, 99}, {2, 2, 99});
    // Check does more than test for a tie: it also starts the play-off, which is why it returns
    // true once and false when repeated below.
    EXPECT_FALSE(extra.Check(match));
    EXPECT_FALSE(extra.CanShowResult(match));
    End();
    EXPECT_TRUE(extra.CanShowResult(match));

    for (const bool opponentPlays : {true, false}) {
        Play({1, 99}, {2, 99});
        extra = ExtraGame();
        End();
        // The end notice alone is not enough after a tie at two strokes each.
        EXPECT_FALSE(extra.CanShowResult(match)) << "the play-off has not been announced yet";
        EXPECT_TRUE(extra.Check(match));
        EXPECT_FALSE(extra.Check(match));
        EXPECT_FALSE(extra.TakeMyStrikeToShow(match));
        if (opponentPlays) match.EnemyReportData()->mutable_playoff()->set_x(5);
        // This third stroke in my report is the play-off stroke. Before it arrives there is
        // nothing to take, and once taken it is not handed out again.
        match.MyReportData()->add_strikes()->set_x(6);
        ASSERT_TRUE(extra.TakeMyStrikeToShow(match));
        EXPECT_FALSE(extra.TakeMyStrikeToShow(match));
        EXPECT_TRUE(extra.IsWaitingForEnemy());
        EXPECT_FALSE(extra.TakeEnemyStrikeToShow(match)) << "too early";
        EXPECT_FALSE(extra.CanShowResult(match));
        extra.AllowShowingEnemyStrike();
        const auto* const other = extra.TakeEnemyStrikeToShow(match);
        EXPECT_EQ(other ? other->x() : 0, opponentPlays ? 5 : 0);
        // If no stroke came from the opponent, the wait goes on, yet the result may be shown.
        EXPECT_EQ(extra.IsWaitingForEnemy(), !opponentPlays);
        EXPECT_TRUE(extra.CanShowResult(match)) << "a missing stroke must not block the end";
    }
}

TEST_F(NextPlayTest, StrokeLandsAfterAnimationAndReply) {
    using Next = PendingStrike::NextAction;
    PendingStrike strike;
    const auto reply = std::make_shared<Match1V1StrikeResp>();
    reply->mutable_strike()->set_m(1);
    const auto answer = [&](RetCode code) {
        return strike.Answer(match, &CurrentMatch::match1V1StrikeResp, code, reply);
    };
    Play({}, {});
    strike.Begin(1);
    // A successful reply alone does not land the stroke, as the animation is still running.
    EXPECT_EQ(answer(SUCCESS), Next::Wait);
    EXPECT_EQ(strike.OnAnimationEnded(), Next::Land);
    EXPECT_EQ(match.MyReportData()->strikes_size(), 1);
    EXPECT_EQ(match.match1V1StrikeResp, reply);

    strike.Begin(1);
    EXPECT_EQ(strike.OnAnimationEnded(), Next::Wait);
    EXPECT_EQ(answer(SUCCESS), Next::Land);

    strike.Begin(1);
    // A failed reply ends the stroke at once, without waiting for the animation, and gives the
    // turn back.
    EXPECT_EQ(answer(FAIL), Next::TurnAgain);
    EXPECT_FALSE(strike.IsInProgress());

    strike.Begin(1);
    match.match1V1GameInfoData->set_vsid(2);
    EXPECT_EQ(answer(SUCCESS), Next::Wait) << "a reply about the previous game";
    strike.Begin(2);
    // Clear forgets the stroke, so a reply is ignored even though game 2 matches.
    strike.Clear();
    EXPECT_EQ(answer(SUCCESS), Next::Wait) << "the screen was left";
    EXPECT_EQ(match.MyReportData()->strikes_size(), 2);
    // With no game stored at all, a late reply must still be handled and change nothing.
    match.ClearAllCachedData();
    EXPECT_EQ(answer(SUCCESS), Next::Wait);
}
