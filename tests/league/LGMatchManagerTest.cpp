/*
 * Tests how the match manager keeps the current game, remembers unfinished games and unseen
 * results, and assigns messages from the server to the game with the same vsid. Many tests store
 * game data directly and call the push handlers by hand; those that depend on server replies log
 * in to a test server first. The manager outlives each test, so the fixture clears its current
 * data, and tests that leave a remembered game or result behind have to end it or mark it as seen.
 * The player has uid 7 unless a login replaces it.
 */
#include "league/LGMatchManager.h"

#include <proto/proto_conquest_course.pb.h>
#include <proto/proto_match_1v1.pb.h>
#include <proto/proto_match_birdie.pb.h>
#include <proto/proto_match_green.pb.h>
#include <proto/proto_match_weekly.pb.h>
#include <proto/proto_user.pb.h>

#include "data/conf/ConfPvpEnums.h"
#include "league/LGItemData.h"
#include "league/LeagueGame.h"
#include "league/WeeklySeason.h"

using testing::ElementsAre;
using testing::IsEmpty;
using namespace proto;

namespace {
// Fits game data and pushes alike, as it needs only a vsid. The other fields keep their defaults,
// for example a deadline of 0.
template <class T>
std::shared_ptr<T> MakeMessage(std::int64_t vsId) {
    auto message = std::make_shared<T>();
    message->set_vsid(vsId);
    return message;
}

class MatchTest : public LeagueGame {
protected:
    // The green match isn't covered by the general clearing, so it is cleared separately.
    MatchTest() {
        UpdateData me;
        me.mutable_role()->set_uid(7);
        LG::Data().DoRefreshUpdateData(me);
        match.ClearAllCachedData();
        match.ClearGreenMatchData();
    }
    // The player is deliberately in the second role. Code that took the first role for the
    // player's own would confuse the two sides.
    void SetCurrent1V1Match() {
        match.match1V1GameInfoData = MakeMessage<Match1V1GameInfoData>(1);
        match.match1V1GameInfoData->mutable_role1()->set_uid(8);
        match.match1V1GameInfoData->mutable_role2()->set_uid(7);
    }
    LGMatchManager& match = LG::Match();
};
}  // namespace

TEST_F(MatchTest, MatchDataComesFromCurrentGame) {
    // Without a game, the getters must return neutral values instead of reading a null pointer.
    EXPECT_EQ(match.GetHitEndTimeEx(), 0);
    EXPECT_FALSE(match.HasCurrentGame() || match.MyRole() || match.EnemyRole() || match.IsAllEnd());
    EXPECT_EQ(match.VsId() + match.CourseId() + match.WindSpeed() + match.Temp(), 0);
    SetCurrent1V1Match();
    // No hole has been set in this match, so 1 is the default.
    EXPECT_EQ(match.Hole(), 1);
    EXPECT_EQ(match.MyRole()->uid(), 7);
    EXPECT_EQ(match.EnemyRole()->uid(), 8);
    match.matchWeeklyGameInfoData = MakeMessage<MatchWeeklyGameInfoData>(2);
    match.matchWeeklyGameInfoData->set_hitendtime(500);
    // Three games are stored now, and the conquest course takes precedence: number, hole and wind
    // come from it. Its deadline of -1 is not used, however, so the 500 of the weekly game is
    // returned.
    match.conquestCourseGameInfoData = MakeMessage<ConquestCourseGameInfoData>(3);
    match.conquestCourseGameInfoData->set_hole(12);
    match.conquestCourseGameInfoData->set_hitendtime(-1);
    match.conquestCourseGameInfoData->set_windspeed(4500);
    EXPECT_EQ(match.VsId(), 3);
    EXPECT_EQ(match.Hole(), 12);
    EXPECT_EQ(match.WindSpeed(), 4500);
    EXPECT_TRUE(match.IsSolo());
    EXPECT_FALSE(match.EnemyRole());
    EXPECT_EQ(match.GetHitEndTimeEx(), 500);
    match.matchWeeklyInfoData = std::make_shared<MatchWeeklyInfoData>();
    match.ClearAllCachedData();
    EXPECT_FALSE(match.IsSolo());
    EXPECT_TRUE(match.matchWeeklyInfoData);  // data about the season is not cleared
}

TEST_F(MatchTest, UnfinishedMatchIsRememberedUntilItsEnd) {
    // Drops what earlier tests have left in the shared manager.
    match.SetUnfinishedGames({});
    SetCurrent1V1Match();
    match.OnNotifyMatch1V1End(MakeMessage<NotifyMatch1V1End>(1));
    match.ClearAllCachedData();
    EXPECT_FALSE(match.UnfinishedMatch());  // the match has ended, so it is not unfinished
    SetCurrent1V1Match();
    // Clearing a game that has not ended is what makes it an unfinished one.
    match.ClearAllCachedData();
    // The end of match 2 must not remove the remembered match 1.
    match.OnNotifyMatch1V1End(MakeMessage<NotifyMatch1V1End>(2));
    EXPECT_TRUE(match.UnfinishedMatch());
    match.OnNotifyMatch1V1End(MakeMessage<NotifyMatch1V1End>(1));
    EXPECT_FALSE(match.UnfinishedMatch());
}

// When the player leaves a hole, the deadline of its next stroke is remembered.
TEST_F(MatchTest, StrokeDeadlineIsKnownAfterLeavingHole) {
    const auto birdie = MakeMessage<MatchBirdieGameInfoData>(3);
    birdie->set_hitendtime(500);
    match.SetCurrentGame(birdie);
    // The deadline must be saved here, as the game data that contains it is about to go.
    match.ClearAllCachedData();
    EXPECT_EQ(match.UnfinishedBirdieStage().deadline, 500);
    const auto strike = MakeMessage<NotifyMatchBirdieStrike>(3);
    strike->set_hitendtime(600);
    match.OnNotifyMatchBirdieStrike(strike);  // the player was away and made no stroke in time
    EXPECT_EQ(match.UnfinishedBirdieStage().deadline, 600);
    match.SetCurrentGame(
        MakeMessage<MatchWeeklyGameInfoData>(4));  // only the game that the player has opened last has a deadline
    EXPECT_TRUE(match.UnfinishedBirdieStage());
    EXPECT_EQ(match.UnfinishedBirdieStage().deadline, 0);
    match.OnNotifyMatchBirdieEnd(MakeMessage<NotifyMatchBirdieEnd>(3));
    EXPECT_FALSE(match.UnfinishedBirdieStage());
    // Leaving turns the weekly game into an unfinished one, and its end then removes it, so later
    // tests don't find it.
    match.ClearAllCachedData();
    match.OnNotifyMatchWeeklyEnd(MakeMessage<NotifyMatchWeeklyEnd>(4));
}

// After the last stroke of a match, the lobby must not count down to another one.
TEST_F(MatchTest, FinishedPlayerHasNoStrokeDeadline) {
    // Plays a match up to the given strokes, one number for each, leaves it and returns the
    // remembered deadline. In these cases a player whose strokes end with 99 has finished the
    // hole. A new match is stored on each call, so no strokes carry over.
    const auto leaveMatch = [&](std::vector<int> player, std::vector<int> opponent) {
        SetCurrent1V1Match();
        match.match1V1GameInfoData->set_hitendtime(500);
        for (const int ground : player) match.MyReportData()->add_strikes()->set_m(ground);
        for (const int ground : opponent) match.EnemyReportData()->add_strikes()->set_m(ground);
        match.ClearAllCachedData();
        return match.UnfinishedMatch().deadline;
    };
    EXPECT_EQ(leaveMatch({1, 99}, {1}), 0);
    // Both have finished with two strokes, so the match goes on and the deadline of 500 remains
    // valid.
    EXPECT_EQ(leaveMatch({1, 99}, {1, 99}), 500) << "the play-off";
    // The player has already made the additional stroke while the opponent has not, so there is
    // nothing to count down to.
    EXPECT_EQ(leaveMatch({1, 99, 2}, {1, 99}), 0);

    EXPECT_EQ(leaveMatch({1}, {1}), 500);
    // These pushes arrive after the player has left, so they must update the remembered match.
    // Both carry the deadline 600, but the second stroke finishes the hole, which makes it 0.
    for (const int ground : {2, 99}) {
        const auto strike = MakeMessage<NotifyMatch1V1Strike>(1);  // the server has struck for the player
        strike->set_uid(7);
        strike->mutable_strike()->set_m(ground);
        strike->set_hitendtime(600);
        match.OnNotifyMatch1V1Strike(strike);
        EXPECT_EQ(match.UnfinishedMatch().deadline, ground == 99 ? 0 : 600);
    }
}

// Strokes are recorded even when the shot screen isn't open yet, for example during the transition to the hole.
TEST_F(MatchTest, PushedStrokesAreAddedOnlyToTheirGame) {
    // Two games are stored at once, so a push that reaches the wrong one shows up in its count.
    SetCurrent1V1Match();
    match.matchWeeklyGameInfoData = MakeMessage<MatchWeeklyGameInfoData>(2);
    match.matchWeeklyGameInfoData->mutable_role1()->set_uid(7);
    // The rows build on each other, so the expected numbers are running totals. The opponent's
    // stroke in the first row stays counted to the end; the player's total rises only with the
    // timeout in the fourth row, and the weekly one only in the sixth.
    const struct {
        bool isWeekly;
        int vsId, uid;
        StrikeData::ErrorCode error;
        int player, opponent, weekly;  // expected numbers of strokes after the push
    } rows[] = {
        {false, 1, 8, StrikeData::NONE, 0, 1, 0},
        {false, 1, 9, StrikeData::NONE, 0, 1, 0},  // a player of another match
        {false, 1, 7, StrikeData::NONE, 0, 1, 0},  // the player's own strokes come with the replies to their requests
        {false, 1, 7, StrikeData::TIMEOUT, 1, 1, 0},
        {false, 3, 7, StrikeData::TIMEOUT_AUTO, 1, 1, 0},
        {true, 2, 7, StrikeData::TIMEOUT_AUTO, 1, 1, 1},
        {true, 3, 7, StrikeData::TIMEOUT, 1, 1, 1},
    };
    for (const auto& row : rows) {
        const auto push = [&](const auto& notify) {
            notify->set_uid(row.uid);
            notify->mutable_strike()->set_error(row.error);
            // The deadline equals the game's number, so the final check can tell whose push was
            // the last to set it.
            notify->set_hitendtime(row.vsId);
            return notify;
        };
        if (row.isWeekly) {
            match.OnNotifyMatchWeeklyStrike(push(MakeMessage<NotifyMatchWeeklyStrike>(row.vsId)));
        } else {
            match.OnNotifyMatch1V1Strike(push(MakeMessage<NotifyMatch1V1Strike>(row.vsId)));
        }
        const auto& duel = *match.match1V1GameInfoData;
        // The player's strokes are in the second report, matching the role set in
        // SetCurrent1V1Match.
        const std::vector<int> strokes{duel.report2().strikes_size(), duel.report1().strikes_size(),
                                       match.matchWeeklyGameInfoData->report1().strikes_size()};
        EXPECT_THAT(strokes, ElementsAre(row.player, row.opponent, row.weekly)) << row.vsId << row.error;
    }
    // The last accepted push was that of weekly game 2. A result of 3 would come from a push of a
    // game that isn't open.
    EXPECT_EQ(match.GetHitEndTimeEx(), 2);  // the clocks of other games are ignored, too
}

TEST_F(MatchTest, MissedResultIsOfferedUntilItWasSeen) {
    match.SetPlayer(7);
    match.OnNotifyMatchBirdieEnd(MakeMessage<NotifyMatchBirdieEnd>(3));
    // Loading a result doesn't use it up; only marking it as seen does. The second round proves
    // that the interrupted result comes back.
    for (int times = 0; times < 2; ++times) {
        ASSERT_TRUE(match.LoadUnseenResult());
        EXPECT_EQ(match.EndedVsId(), 3);
        match.ClearAllCachedData();  // something interrupted the result
    }
    match.MarkResultSeen(3);
    // The server may report the same end again, which must not revive a result that was seen.
    match.OnNotifyMatchBirdieEnd(MakeMessage<NotifyMatchBirdieEnd>(3));
    EXPECT_FALSE(match.LoadUnseenResult());

    match.SetCurrentGame(MakeMessage<MatchWeeklyGameInfoData>(4));
    match.OnNotifyMatchWeeklyEnd(MakeMessage<NotifyMatchWeeklyEnd>(4));
    match.ClearAllCachedData();  // the player leaves before the result appears
    match.SetPlayer(7);          // a reconnect of the same player changes nothing
    ASSERT_TRUE(match.LoadUnseenResult());
    match.ClearAllCachedData();
    // The result was never marked as seen, so it is the change of player that removes it.
    match.SetPlayer(8);
    EXPECT_FALSE(match.LoadUnseenResult());
}

// The strokes of a missed match are requested when its end is reported. The connection may break before they come.
TEST_F(MatchTest, MissedMatchIsFetchedAgainAfterLostReply) {
    ASSERT_TRUE(Login());
    while (match.LoadUnseenResult()) continue;  // what other tests have left
    bool isReplyLost = true;
    // The handler refers to the flag, so the two passes below can switch between a lost and a good
    // reply without a new handler.
    server->On<Match1V1GameInfoReq>([&](Transaction&, const auto& request, auto& reply) {
        reply.mutable_data()->set_vsid(request.vsid());
        return isReplyLost ? FAIL : SUCCESS;
    });
    // In the first pass the request fails and no result may be offered. The second report must
    // therefore send a new request instead of relying on the first one.
    for (const bool isShown : {false, true}) {
        isReplyLost = !isShown;
        match.OnNotifyMatch1V1End(MakeMessage<NotifyMatch1V1End>(107));  // each login reports it again
        RunFor(1);
        EXPECT_EQ(match.LoadUnseenResult(), isShown);
    }
    // The manager keeps unseen results beyond this test, and this one would turn up in others.
    match.MarkResultSeen(107);
}

TEST_F(MatchTest, EqualStrokesLeadToPlayoff) {
    // A play-off needs both players to finish with equally many strokes. In the first row both
    // reach 99 with their third stroke, and the opponent's fourth already belongs to the play-off.
    // Then come a finish in 2 against 3 strokes, an opponent who hasn't finished, and a match
    // without strokes.
    const struct {
        std::vector<int> player, opponent;
        bool extra;
    } rows[] = {
        {{1, 2, 99}, {0, 2, 99, 1}, true}, {{1, 99}, {1, 2, 99}, false}, {{1, 99}, {1, 2}, false}, {{}, {}, false}};
    for (const auto& row : rows) {
        SetCurrent1V1Match();
        for (const int ground : row.player) match.MyReportData()->add_strikes()->set_m(ground);
        for (const int ground : row.opponent) match.EnemyReportData()->add_strikes()->set_m(ground);
        EXPECT_EQ(match.IsExtra(), row.extra) << testing::PrintToString(row.player);
    }
    SetCurrent1V1Match();
    // With no strokes there is no ground type, which is reported as -1.
    EXPECT_EQ(match.GetMyLastGroundType(true), -1);
    for (const int ground : {1, 4, -99}) match.MyReportData()->add_strikes()->set_m(ground);
    // For the same three strokes the argument decides: true gives the ground of the last stroke,
    // -99, while false gives 1.
    EXPECT_EQ(match.GetMyLastGroundType(false), 1);
    EXPECT_EQ(match.GetMyLastGroundType(true), -99);
}

TEST_F(MatchTest, PushesOfOtherGamesAreDropped) {
    ScopedListeners listeners;
    std::vector<std::string> raisedEvents;
    listeners.Add(ActionManager::LGMatch::OnNotifyMatchWeeklyEnd,
                  [&](const auto&) { raisedEvents.push_back("weekly end"); });
    listeners.Add(ActionManager::LGMatch::OnNotifyMatch1V1Strike,
                  [&](const auto&) { raisedEvents.push_back("strike"); });
    listeners.Add(ActionManager::LGMatch::OnNotifyMatchGreenEnd,
                  [&](const auto&) { raisedEvents.push_back("green end"); });

    const auto strike = MakeMessage<NotifyMatch1V1Strike>(1);
    strike->set_uid(8);
    match.OnNotifyMatch1V1Strike(strike);  // ignored, because there is no game
    match.OnNotifyMatchWeeklyEnd(MakeMessage<NotifyMatchWeeklyEnd>(2));
    match.OnNotifyMatchGreenEnd(MakeMessage<NotifyMatchGreenEnd>(5));
    EXPECT_THAT(raisedEvents, IsEmpty());

    SetCurrent1V1Match();
    match.OnNotifyMatch1V1Strike(strike);
    EXPECT_FALSE(match.notifyMatch1V1Strike);  // only the player's own strokes are stored here
    match.matchWeeklyGameInfoData = MakeMessage<MatchWeeklyGameInfoData>(2);
    // Number 1 belongs to the stored duel, not to the weekly game, so this end must not raise an
    // event.
    match.OnNotifyMatchWeeklyEnd(MakeMessage<NotifyMatchWeeklyEnd>(1));
    match.OnNotifyMatchWeeklyEnd(MakeMessage<NotifyMatchWeeklyEnd>(2));
    match.SetGreenLoginData(MakeMessage<MatchGreenGameInfoData>(5));
    // The end is delivered twice, but listeners may hear of it only once.
    for (int i = 0; i < 2; ++i) match.OnNotifyMatchGreenEnd(MakeMessage<NotifyMatchGreenEnd>(5));
    EXPECT_THAT(raisedEvents, ElementsAre("strike", "weekly end", "green end"));
}

TEST_F(MatchTest, EmptyReplyClearsSeasonOnlyIfItMayHaveEnded) {
    // The login must come first, as it supplies the season whose data the first pass expects to
    // keep.
    ASSERT_TRUE(Login());
    server->On<MatchWeeklyInfoReq>([](auto&&...) { return SUCCESS; });  // the reply contains no season
    // The order matters: the first pass has to keep the season, or the second would have nothing
    // to clear. The callback must run in both, so that a waiting screen can go on.
    for (const bool mayHaveEnded : {false, true}) {
        bool isRefreshed = false;
        WeeklySeason::Refresh([&] { isRefreshed = true; }, mayHaveEnded);
        RunFor(1);
        EXPECT_TRUE(isRefreshed);
        EXPECT_EQ(bool(match.matchWeeklyInfoData), !mayHaveEnded);
    }
}

TEST_F(MatchTest, EveryPushHasHandler) {
    ASSERT_TRUE(Login());
    // Discards the lines of the login, which could contain pushes of their own and distort the
    // count.
    log.TakeLines(LogLevel::Information);
    const auto player = server->FindPlayer(LG::Data().UpdateData().role().uid());
// Expands to one statement for each entry in the list of pushes, which sends an empty message of
// that type. The player is captured by value, because the server runs the function later.
#define ROW(Id, Name) \
    server->RunAfter(0, [player](Transaction& transaction) { transaction.Push(player, proto::Name()); });
    LEAGUE_PUSHES(ROW)
#undef ROW
    RunFor(2);
    std::vector<std::string> arrived;
    for (const auto& line : log.TakeLines(LogLevel::Information)) {
        EXPECT_EQ(line.find("no function for net msg"), line.npos) << line;
        // The Chinese text means a push from the server, so each such line stands for one message
        // that arrived.
        if (line.find("服务器推送") != line.npos) arrived.push_back(line);
    }
    // Without this check, pushes that never arrived would pass unnoticed. The number must be
    // adjusted when the list of pushes changes.
    EXPECT_EQ(arrived.size(), 17u);
}

TEST_F(MatchTest, LeagueItemsHaveNamesIconsAndOwnedCounts) {
    ASSERT_TRUE(Login());
    // Each entry consists of type, id and count. The count is the size of the reward, not what the
    // player owns: the first entry grants 500 gold, while the expected stock below is 200.
    const auto items = LGRewardUtil::StrToRewardList("1:1:500|2:300002:1|3:100001:1|4:300002:5");
    ASSERT_EQ(items.size(), 4u);
    std::vector<std::int64_t> ownedCounts;
    for (const auto& item : items) {
        EXPECT_FALSE(item.ItemName().empty() || item.icon.empty());
        ownedCounts.push_back(item.GetNowCount());
    }
    EXPECT_THAT(ownedCounts, ElementsAre(200, 3, 1, 2));
    EXPECT_THAT(WarningsAndErrors(), IsEmpty());
    // The first entry lacks its count and the second has one that isn't a number; both are skipped
    // with a log line. The empty entry after the last bar is skipped silently.
    EXPECT_EQ(LGRewardUtil::StrToRewardList("1:1|1:2:x|").size(), 0u);
    EXPECT_THAT(log.TakeLines(),
                ElementsAre("GOLF: LGStrToReward error, str = 1:1", "GOLF: LGStrToReward error, str = 1:2:x"));
    EXPECT_EQ(LGItemData(ConfPvpItemTypeEnum::SHAFT, 5, 1).tier, 3);
    // A type outside the known ones must give a count of 0.
    EXPECT_EQ(LGItemData(static_cast<ConfPvpItemTypeEnum>(9), 5, 1).GetNowCount(), 0);

    // The player owns exactly 200 gold, so 200 is still enough and 201 is not. Only the refusal is
    // expected to show something to the player.
    EXPECT_TRUE(LG::Bag().IsResourcesEnough(ConfPvpResourceEnum::GOLD, 200, true));
    TakeEvents();
    EXPECT_FALSE(LG::Bag().IsResourcesEnough(ConfPvpResourceEnum::GOLD, 201, true));
    EXPECT_EQ(TakeEvents().size(), 1u);
}
