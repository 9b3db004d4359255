/*
 * Drives the green match logic of the match manager through a connection that stores reply
 * callbacks, so that each test decides when, how often and in what order replies arrive. A call on
 * the manager puts a callback into one of the connection's lists; the test then invokes it with a
 * hand-built reply and checks the recorded result codes and the stored game. The manager is shared
 * by the whole program, so the fixture resets its green data and its connection around each test.
 * A callback can be fetched from a list only after the request that fills it.
 */
#include "league/GreenMatch.h"

#include <proto/proto_match_green.pb.h>

#include "league/LeagueGame.h"

using testing::ElementsAre;
using testing::IsEmpty;
using namespace proto;

namespace {
// A connection that replies only when the test says so.
class ManualReplyConnection final : public GreenConnection {
public:
    bool IsConnected() const override { return connected; }
    void RequestGameStart(ReplyCallback<MatchGreenStartReq> reply) override { RecordRequest("start", starts, reply); }
    void RequestGameInfo(ReplyCallback<MatchGreenGameInfoReq> reply) override { RecordRequest("info", infos, reply); }
    void SendStrike(const MatchGreenStrikeReq&, ReplyCallback<MatchGreenStrikeReq> reply) override {
        RecordRequest("strike", strikes, reply);
    }
    void ClaimReward(int season, ReplyCallback<MatchGreenRewardReq> reply) override {
        RecordRequest("reward " + std::to_string(season), rewards, reply);
    }
    // T is deduced from both the list and the reply, so a callback can't end up in the list of
    // another request type. The callback stays in its list after a test has invoked it, which lets
    // the test deliver the same reply twice.
    template <class T>
    void RecordRequest(const std::string& name, std::vector<T>& list, T& reply) {
        sent.push_back(name);
        list.push_back(std::move(reply));
    }
    std::vector<ReplyCallback<MatchGreenStartReq>> starts;
    std::vector<ReplyCallback<MatchGreenGameInfoReq>> infos;
    std::vector<ReplyCallback<MatchGreenStrikeReq>> strikes;
    std::vector<ReplyCallback<MatchGreenRewardReq>> rewards;
    // Holds the requests of all kinds in one sequence, because the separate lists can't show that
    // an info request came between two starts.
    std::vector<std::string> sent;
    bool connected = true;
};

// Fits each response type that has an info part, so start and info replies are built alike. The
// value e grows with each stroke: three strokes get 1000, 2000 and 3000.
template <class Resp>
std::shared_ptr<Resp> GameReply(std::int64_t vsId, int strokes = 0, int guides = 0) {
    auto reply = std::make_shared<Resp>();
    reply->mutable_info()->set_vsid(vsId);
    reply->mutable_info()->set_useputterguide(guides);
    for (int i = 1; i <= strokes; ++i) reply->mutable_info()->mutable_report1()->add_strikes()->set_e(i * 1000);
    return reply;
}

class GreenMatchTest : public LeagueGame {
protected:
    // The members below are initialized before this body runs, so the connection already exists
    // here. The manager and the fixture share it, which lets a test reach the callbacks that the
    // manager hands over.
    GreenMatchTest() {
        match.ClearGreenMatchData();
        match.greenConnection = connection;
        SetPlayerUid(7);
    }
    ~GreenMatchTest() override {
        match.ClearGreenMatchData();
        // Later tests get a plain connection, not one that swallows their requests.
        match.greenConnection = std::make_shared<GreenConnection>();
    }
    void SetPlayerUid(std::int64_t uid) {
        proto::UpdateData me;
        me.mutable_role()->set_uid(uid);
        LG::Data().DoRefreshUpdateData(me);
    }
    // Writes the code and, if there is a game, its number: success with game 5 becomes "0 game 5",
    // a failure without a game "-1". The lambda refers to the fixture and must not be called after
    // its end.
    GreenMatch::GameCallback RecordCallback() {
        return [this](RetCode code, const auto& game) {
            callbackResults.push_back(std::to_string(code) + (game ? " game " + std::to_string(game->vsid()) : ""));
        };
    }
    void ResumeGame(std::int64_t vsId, int strokes = 0, int guides = 0) {
        const auto reply = GameReply<MatchGreenStartResp>(vsId, strokes, guides);
        // The pointer refers to the info part but shares ownership of the whole reply, which
        // therefore lives as long as the game data is in use.
        match.SetGreenLoginData({reply, reply->mutable_info()});
    }
    void Strike(std::int64_t vsId, bool guide = false) {
        MatchGreenStrikeReq request;
        request.set_vsid(vsId);
        request.set_useputterguide(guide);
        match.StrikeGreenMatch(request,
                               [this](RetCode code, const auto&) { callbackResults.push_back(std::to_string(code)); });
    }
    // Answers the newest strike request, even if it has been answered before. Two calls without a
    // new request in between thus simulate a repeated reply.
    void ReplyToStrike(std::int64_t begin, RetCode code = SUCCESS) {
        const auto reply = std::make_shared<MatchGreenStrikeResp>();
        reply->mutable_strike()->set_e(begin);
        reply->set_hitendtime(90);
        connection->strikes.back()(code, reply);
    }
    // Needs a stored game, as the pointer isn't checked.
    int Strokes() { return match.matchGreenGameInfoData->report1().strikes_size(); }
    // Empties the record, so each expectation covers only the results since the previous call.
    std::vector<std::string> TakeResults() { return std::exchange(callbackResults, {}); }

    std::shared_ptr<ManualReplyConnection> connection = std::make_shared<ManualReplyConnection>();
    LGMatchManager& match = LG::Match();
    std::vector<std::string> callbackResults;
};
}  // namespace

TEST_F(GreenMatchTest, RepeatedAndOutdatedRepliesAreIgnored) {
    connection->connected = false;
    match.StartGreenMatch(RecordCallback());
    EXPECT_THAT(TakeResults(), ElementsAre("-1"));
    connection->connected = true;
    match.StartGreenMatch(RecordCallback());
    match.StartGreenMatch(RecordCallback());  // ignored, as the first one is still pending
    connection->starts[0](SUCCESS, GameReply<MatchGreenStartResp>(5));
    // The same callback runs again with another game. Neither a second result nor game 6 may come
    // of it.
    connection->starts[0](SUCCESS, GameReply<MatchGreenStartResp>(6));
    EXPECT_THAT(TakeResults(), ElementsAre("0 game 5"));
    EXPECT_TRUE(match.ConsumeGreenMatchOpening());
    EXPECT_FALSE(match.ConsumeGreenMatchOpening());

    match.StartGreenMatch(RecordCallback());  // resumes the running game
    SetPlayerUid(8);
    connection->infos[0](SUCCESS, GameReply<MatchGreenGameInfoResp>(5));
    EXPECT_THAT(TakeResults(), IsEmpty()) << "another player has logged in meanwhile";
    match.ClearGreenMatchData();
    // Even for a matching game number, a reply from before the clearing must not bring the game
    // back.
    connection->infos[0](SUCCESS, GameReply<MatchGreenGameInfoResp>(5));
    EXPECT_FALSE(match.matchGreenGameInfoData);
}

// When a start gets no reply in time, its ticket may already be spent, so the round must not be lost.
TEST_F(GreenMatchTest, RetryAfterTimeoutFirstChecksForRunningGame) {
    match.StartGreenMatch(RecordCallback());
    // Thirteen seconds exceed the time that the manager waits for a reply.
    RunFor(13);
    EXPECT_THAT(TakeResults(), ElementsAre("-1"));
    EXPECT_TRUE(match.GreenNeedsSync() && match.CanResumeGreenMatch());
    connection->starts[0](SUCCESS, GameReply<MatchGreenStartResp>(5));
    EXPECT_FALSE(match.matchGreenGameInfoData) << "too late";

    match.StartGreenMatch(RecordCallback());
    // The failed info request makes the manager send the second start by itself, which is why
    // starts[1] exists without another call from the test.
    connection->infos[0](FAIL, nullptr);  // the start had never reached the server
    connection->starts[1](SUCCESS, GameReply<MatchGreenStartResp>(6));
    EXPECT_THAT(TakeResults(), ElementsAre("0 game 6"));
    EXPECT_THAT(connection->sent, ElementsAre("start", "info", "start"));
    EXPECT_FALSE(match.GreenNeedsSync());
}

TEST_F(GreenMatchTest, RetryAfterTimeoutFindsNextRoundAfterFinishedOne) {
    ResumeGame(5);
    const auto end = std::make_shared<NotifyMatchGreenEnd>();
    end->set_vsid(5);
    match.OnNotifyMatchGreenEnd(end);
    match.StartGreenMatch(RecordCallback());
    RunFor(13);
    match.StartGreenMatch(RecordCallback());
    // Game 6 is accepted here although game 5 is stored, because game 5 has ended and the start
    // that timed out may have opened the next one.
    connection->infos[0](SUCCESS, GameReply<MatchGreenGameInfoResp>(6));
    EXPECT_THAT(TakeResults(), ElementsAre("-1", "0 game 6"));
    EXPECT_FALSE(match.IsGreenEnded());
}

TEST_F(GreenMatchTest, OutdatedGameFromServerIsRejected) {
    // The client holds game 5 with 4 strokes and 1 guide. A reply with 3 strokes or 0 guides is
    // behind that state, so accepting it would undo what the player has already done.
    const struct {
        const char* name;
        std::int64_t vsId;
        int strokes, guides;
        bool isAccepted;
    } rows[] = {{"fewer strokes", 5, 3, 1, false},
                {"fewer guides", 5, 4, 0, false},
                {"another game", 6, 4, 1, false},
                {"more", 5, 5, 2, true}};
    for (const auto& row : rows) {
        ResumeGame(5, 4, 1);
        match.RefreshGreenMatch(RecordCallback());
        connection->infos.back()(SUCCESS, GameReply<MatchGreenGameInfoResp>(row.vsId, row.strokes, row.guides));
        EXPECT_EQ(TakeResults()[0] == "0 game 5", row.isAccepted) << row.name;
        EXPECT_EQ(match.GreenNeedsSync(), !row.isAccepted) << row.name;
        EXPECT_EQ(Strokes(), row.isAccepted ? 5 : 4) << row.name;
    }
    // The last row has left an accepted game. A refusal by the server removes it, whereas an
    // outdated reply leaves the stored game in place.
    match.RefreshGreenMatch(RecordCallback());
    connection->infos.back()(FAIL, nullptr);
    EXPECT_FALSE(match.matchGreenGameInfoData);
}

TEST_F(GreenMatchTest, StrokeRepliesCountOnceAndInOrder) {
    ResumeGame(5, 1);
    Strike(6);
    EXPECT_THAT(TakeResults(), ElementsAre("-1")) << "no such game";
    Strike(5, true);
    Strike(5);
    EXPECT_THAT(TakeResults(), ElementsAre("-1")) << "one at a time";
    // The resumed game has one stroke, so this reply makes it two. The second reply reaches the
    // same callback and must not add a third.
    ReplyToStrike(2000);
    ReplyToStrike(3000);
    EXPECT_THAT(TakeResults(), ElementsAre("0"));
    EXPECT_EQ(Strokes(), 2);
    // The reply doesn't mention the guide; the count rises from 0 to 1 because the request had
    // used it.
    EXPECT_EQ(match.matchGreenGameInfoData->useputterguide(), 1);
    EXPECT_EQ(match.matchGreenGameInfoData->hitendtime(), 90);

    Strike(5);
    // The last stored stroke already has the value 2000, so a new stroke would need a higher one.
    ReplyToStrike(2000);  // the reply to an old stroke
    EXPECT_THAT(TakeResults(), ElementsAre("-1"));
    EXPECT_EQ(Strokes(), 2);
    Strike(5);
    EXPECT_THAT(TakeResults(), ElementsAre("-1")) << "the game must ask first where the ball lies";

    // Loading the game afresh lifts the block on strokes.
    ResumeGame(5, 1);
    Strike(5);
    RunFor(13);
    // The timeout has already reported the failure. The late stroke is neither reported nor added,
    // and the game stays marked for a sync.
    ReplyToStrike(2000);
    EXPECT_THAT(TakeResults(), ElementsAre("-1"));
    EXPECT_EQ(Strokes(), 1);
    EXPECT_TRUE(match.GreenNeedsSync());
}

TEST_F(GreenMatchTest, GameIsOverEvenIfItsEndPushArrivesFirst) {
    const auto end = std::make_shared<NotifyMatchGreenEnd>();
    end->set_vsid(5);
    match.OnNotifyMatchGreenEnd(end);  // ignored, because the client has not requested a game
    match.StartGreenMatch(RecordCallback());
    connection->starts[0](SUCCESS, GameReply<MatchGreenStartResp>(5));
    EXPECT_FALSE(match.IsGreenEnded());
    match.ClearGreenMatchData();
    match.StartGreenMatch(RecordCallback());
    // This time a start is pending, so the end is kept until the reply shows that it belongs to
    // the same game.
    match.OnNotifyMatchGreenEnd(end);
    connection->starts[1](SUCCESS, GameReply<MatchGreenStartResp>(5));
    EXPECT_TRUE(match.IsGreenEnded());
    EXPECT_FALSE(match.ConsumeGreenMatchOpening());
}

TEST_F(GreenMatchTest, RewardsOfPastWeeksAreClaimedOneAfterAnother) {
    proto::UpdateListData lists;
    // Season 7 has no reward left. Of the others, 4 must come before 9 although it is stored
    // later.
    for (const int season : {9, 4, 7}) {
        auto* const record = lists.add_rolematchgreen();
        record->set_id(season);
        record->set_season(season);
        record->set_strokes(2);
        record->set_hasreward(season == 7 ? 0 : 1);
    }
    LG::Data().DoRefreshUpdateListData(lists);
    int shown = 0;
    match.ShowGreenRewards = [&shown](const auto&) { ++shown; };
    match.ClaimAvailableGreenRewards();
    match.ClaimAvailableGreenRewards();
    EXPECT_THAT(connection->sent, ElementsAre("reward 4"));
    // The success makes the manager request the next reward, 9, by itself. Its refusal then ends
    // the series without a retry.
    connection->rewards[0](SUCCESS, std::make_shared<MatchGreenRewardResp>());
    connection->rewards[1](FAIL, nullptr);
    EXPECT_THAT(connection->sent, ElementsAre("reward 4", "reward 9"));
    EXPECT_EQ(shown, 1);
    EXPECT_TRUE(match.HasAvailableGreenRewards()) << "the refused reward can still be claimed";

    match.ClaimAvailableGreenRewards();
    // Unlike a start, a reward request is still pending after 13 seconds, so the next call must
    // not send a fourth request.
    RunFor(13);
    match.ClaimAvailableGreenRewards();
    EXPECT_EQ(connection->sent.size(), 3u) << "no other request before the reply";
    connection->rewards[2](SUCCESS, std::make_shared<MatchGreenRewardResp>());
    // The stored record of season 9 still shows a reward, so the manager itself must remember that
    // it was claimed.
    EXPECT_FALSE(match.HasAvailableGreenRewards());
    match.SetGreenLoginData(nullptr);
    EXPECT_TRUE(match.HasAvailableGreenRewards()) << "the next login may be that of another player";
    // The function refers to a local variable of this test, while the manager lives on.
    match.ShowGreenRewards = nullptr;
}
