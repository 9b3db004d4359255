/*
 * Checks which step GetNextSolo picks from the data in the shared match and from whether the
 * scorecard has been shown. The fixture makes uid 7 the player, and two templates build a game of
 * match 1 and a push about one of its holes. The weekly game is tried as a table, with the match
 * emptied before each row. The birdie and conquest games go through their situations in sequence,
 * so later checks there build on what earlier ones have stored.
 */
#include "league/play/NextSolo.h"

#include <gtest/gtest.h>

#include "league/LG.h"

using namespace proto;

namespace {
constexpr int kGrass = 0, kIn = 99;

class NextSoloTest : public testing::Test {
protected:
    NextSoloTest() {
        UpdateData me;
        me.mutable_role()->set_uid(7);
        LG::Data().DoRefreshUpdateData(me);
        match.ClearAllCachedData();
    }
    ~NextSoloTest() override { match.ClearAllCachedData(); }

    template <class Game>
    static std::shared_ptr<Game> Playing(int hole, int lastGround) {
        auto game = std::make_shared<Game>();
        game->set_vsid(1);
        game->set_hole(hole);
        // The same uid as in the constructor, so `report1` holds the player's own strokes.
        game->mutable_role1()->set_uid(7);
        game->mutable_report1()->add_strikes()->set_m(lastGround);
        return game;
    }
    template <class Push>
    static std::shared_ptr<Push> Told(int hole, int vsId = 1) {
        auto push = std::make_shared<Push>();
        push->set_vsid(vsId);
        push->set_hole(hole);
        return push;
    }
    LGMatchManager& match = LG::Match();
};
}  // namespace

// Hole 2 is played in each row. A ball that is in leads on even without a push, unlike in the
// single-hole games below. A push about hole 2 also ends the hole for a ball in the grass, and the
// end of the round outranks the scorecard.
TEST_F(NextSoloTest, TheWeeklyRoundGoesOnWhateverComesFirst) {
    const struct {
        const char* what;
        int lastGround, toldHole;  // toldHole: whose end the server has announced; 0: none
        bool isOver, areScoresShown;
        NextSolo next;
    } rows[] = {
        {"the ball lies in the grass", kGrass, 0, false, false, NextSolo::Play},
        {"in, but the push is still to come", kIn, 0, false, false, NextSolo::WeeklyHole},
        {"in, and the server has announced the end", kIn, 2, false, false, NextSolo::WeeklyScores},
        {"in, the end announced, and the scorecard seen", kIn, 2, false, true, NextSolo::WeeklyHole},
        {"too many strokes", kGrass, 2, false, false, NextSolo::WeeklyScores},
        {"the push is about the previous hole", kGrass, 1, false, false, NextSolo::Play},
        {"after the last hole, both ends are announced", kIn, 2, true, false, NextSolo::WeeklyEnd},
        {"the end while the scorecard is open", kIn, 2, true, true, NextSolo::WeeklyEnd},
    };
    for (const auto& row : rows) {
        // Each row starts from an empty match, so the result does not depend on the order of the
        // rows.
        match.ClearAllCachedData();
        match.matchWeeklyGameInfoData = Playing<MatchWeeklyGameInfoData>(2, row.lastGround);
        if (row.toldHole) match.notifyMatchWeeklyHoleEnd = Told<NotifyMatchWeeklyHoleEnd>(row.toldHole);
        if (row.isOver) match.notifyMatchWeeklyEnd = std::make_shared<NotifyMatchWeeklyEnd>();
        EXPECT_EQ(GetNextSolo(match, row.areScoresShown), row.next) << row.what;
    }
}

TEST_F(NextSoloTest, SingleHolesEndWhenTheServerSaysSo) {
    match.matchBirdieGameInfoData = Playing<MatchBirdieGameInfoData>(3, kIn);
    EXPECT_EQ(GetNextSolo(match, false), NextSolo::Play) << "the ball is in, but the server has not judged it yet";
    // Hole 3 fits, but match 2 is not the game's match 1, so the hole number alone must not end
    // the game.
    match.notifyMatchBirdieEnd = Told<NotifyMatchBirdieEnd>(3, 2);
    EXPECT_EQ(GetNextSolo(match, false), NextSolo::Play) << "another game";
    match.notifyMatchBirdieEnd = Told<NotifyMatchBirdieEnd>(3);
    EXPECT_EQ(GetNextSolo(match, false), NextSolo::BirdieEnd);

    // The finished birdie game is still stored, so the running conquest game has to count before
    // it: the answer goes from BirdieEnd back to Play.
    match.conquestCourseGameInfoData = Playing<ConquestCourseGameInfoData>(3, kIn);
    EXPECT_EQ(GetNextSolo(match, false), NextSolo::Play);
    match.notifyConquestCourseEnd = Told<NotifyConquestCourseEnd>(3);
    EXPECT_EQ(GetNextSolo(match, false), NextSolo::ConquestEnd);
}
