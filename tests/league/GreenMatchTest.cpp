#include "league/GreenMatch.h"

#include "league/LeagueGame.h"

using testing::ElementsAre;
using testing::IsEmpty;
using namespace proto;

namespace {
// A connection that replies only when the test says so.
class ManualReplyConnection final : public GreenConnection {
public:
    bool IsConnected() const override { return connected; }
    void SendStart(Reply<MatchGreenStartReq> reply) override { Note("start", starts, reply); }
    void RequestGameInfo(Reply<MatchGreenGameInfoReq> reply) override { Note("info", infos, reply); }
    void SendStrike(const MatchGreenStrikeReq&, Reply<MatchGreenStrikeReq> reply) override {
        Note("strike", strikes, reply);
    }
    void ClaimReward(int season, Reply<MatchGreenRewardReq> reply) override {
        Note("reward " + std::to_string(season), rewards, reply);
    }
    template <class T>
    void Note(const std::string& what, std::vector<T>& list, T& reply) {
        sent.push_back(what);
        list.push_back(std::move(reply));
    }
    std::vector<Reply<MatchGreenStartReq>> starts;
    std::vector<Reply<MatchGreenGameInfoReq>> infos;
    std::vector<Reply<MatchGreenStrikeReq>> strikes;
    std::vector<Reply<MatchGreenRewardReq>> rewards;
    std::vector<std::string> sent;
    bool connected = true;
};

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
    GreenMatchTest() {
        match.ClearGreenMatchData();
        match.greenConnection = line;
        SetPlayerUid(7);
    }
    ~GreenMatchTest() override {
        match.ClearGreenMatchData();
        match.greenConnection = std::make_shared<GreenConnection>();
    }
    void SetPlayerUid(std::int64_t uid) {
        proto::UpdateData me;
        me.mutable_role()->set_uid(uid);
        LG::Data().DoRefreshUpdateData(me);
    }
    GreenMatch::GameCallback RecordCallback() {
        return [this](RetCode code, const auto& game) {
            heard.push_back(std::to_string(code) + (game ? " game " + std::to_string(game->vsid()) : ""));
        };
    }
    void Play(std::int64_t vsId, int strokes = 0, int guides = 0) {
        const auto reply = GameReply<MatchGreenStartResp>(vsId, strokes, guides);
        match.SetGreenLoginData({reply, reply->mutable_info()});
    }
    void Strike(std::int64_t vsId, bool guide = false) {
        MatchGreenStrikeReq request;
        request.set_vsid(vsId);
        request.set_useputterguide(guide);
        match.StrikeGreenMatch(request, [this](RetCode code, const auto&) { heard.push_back(std::to_string(code)); });
    }
    void ReplyToStrike(std::int64_t begin, RetCode code = SUCCESS) {
        const auto reply = std::make_shared<MatchGreenStrikeResp>();
        reply->mutable_strike()->set_e(begin);
        reply->set_hitendtime(90);
        line->strikes.back()(code, reply);
    }
    int Strokes() { return match.matchGreenGameInfoData->report1().strikes_size(); }
    std::vector<std::string> Take() { return std::exchange(heard, {}); }

    std::shared_ptr<ManualReplyConnection> line = std::make_shared<ManualReplyConnection>();
    LGMatchManager& match = LG::Match();
    std::vector<std::string> heard;
};
}  // namespace

TEST_F(GreenMatchTest, RepeatedAndOutdatedRepliesAreIgnored) {
    line->connected = false;
    match.StartGreenMatch(RecordCallback());
    EXPECT_THAT(Take(), ElementsAre("-1"));
    line->connected = true;
    match.StartGreenMatch(RecordCallback());
    match.StartGreenMatch(RecordCallback());  // ignored, as the first one is still pending
    line->starts[0](SUCCESS, GameReply<MatchGreenStartResp>(5));
    line->starts[0](SUCCESS, GameReply<MatchGreenStartResp>(6));
    EXPECT_THAT(Take(), ElementsAre("0 game 5"));
    EXPECT_TRUE(match.ConsumeGreenMatchOpening());
    EXPECT_FALSE(match.ConsumeGreenMatchOpening());

    match.StartGreenMatch(RecordCallback());  // resumes the running game
    SetPlayerUid(8);
    line->infos[0](SUCCESS, GameReply<MatchGreenGameInfoResp>(5));
    EXPECT_THAT(Take(), IsEmpty()) << "another player has logged in meanwhile";
    match.ClearGreenMatchData();
    line->infos[0](SUCCESS, GameReply<MatchGreenGameInfoResp>(5));
    EXPECT_FALSE(match.matchGreenGameInfoData);
}

// When a start gets no reply in time, its ticket may already be spent, so the round must not be lost.
TEST_F(GreenMatchTest, AfterStartTimeoutRunningGameIsRequestedFirst) {
    match.StartGreenMatch(RecordCallback());
    Pass(13);
    EXPECT_THAT(Take(), ElementsAre("-1"));
    EXPECT_TRUE(match.GreenNeedsSync() && match.CanResumeGreenMatch());
    line->starts[0](SUCCESS, GameReply<MatchGreenStartResp>(5));
    EXPECT_FALSE(match.matchGreenGameInfoData) << "too late";

    match.StartGreenMatch(RecordCallback());
    line->infos[0](FAIL, nullptr);  // the start had never reached the server
    line->starts[1](SUCCESS, GameReply<MatchGreenStartResp>(6));
    EXPECT_THAT(Take(), ElementsAre("0 game 6"));
    EXPECT_THAT(line->sent, ElementsAre("start", "info", "start"));
    EXPECT_FALSE(match.GreenNeedsSync());
}

TEST_F(GreenMatchTest, OutdatedGameFromServerIsRejected) {
    const struct {
        const char* what;
        std::int64_t vsId;
        int strokes, guides;
        bool taken;
    } rows[] = {{"fewer strokes", 5, 3, 1, false},
                {"fewer guides", 5, 4, 0, false},
                {"another game", 6, 4, 1, false},
                {"more", 5, 5, 2, true}};
    for (const auto& row : rows) {
        Play(5, 4, 1);
        match.RefreshGreenMatch(RecordCallback());
        line->infos.back()(SUCCESS, GameReply<MatchGreenGameInfoResp>(row.vsId, row.strokes, row.guides));
        EXPECT_EQ(Take()[0] == "0 game 5", row.taken) << row.what;
        EXPECT_EQ(match.GreenNeedsSync(), !row.taken) << row.what;
        EXPECT_EQ(Strokes(), row.taken ? 5 : 4) << row.what;
    }
    match.RefreshGreenMatch(RecordCallback());
    line->infos.back()(FAIL, nullptr);
    EXPECT_FALSE(match.matchGreenGameInfoData);
}

TEST_F(GreenMatchTest, AStrokeCountsOnceInItsOrder) {
    Play(5, 1);
    Strike(6);
    EXPECT_THAT(Take(), ElementsAre("-1")) << "no such game";
    Strike(5, true);
    Strike(5);
    EXPECT_THAT(Take(), ElementsAre("-1")) << "one at a time";
    ReplyToStrike(2000);
    ReplyToStrike(3000);
    EXPECT_THAT(Take(), ElementsAre("0"));
    EXPECT_EQ(Strokes(), 2);
    EXPECT_EQ(match.matchGreenGameInfoData->useputterguide(), 1);
    EXPECT_EQ(match.matchGreenGameInfoData->hitendtime(), 90);

    Strike(5);
    ReplyToStrike(2000);  // the reply to an old stroke
    EXPECT_THAT(Take(), ElementsAre("-1"));
    EXPECT_EQ(Strokes(), 2);
    Strike(5);
    EXPECT_THAT(Take(), ElementsAre("-1")) << "the game must ask first where the ball lies";

    Play(5, 1);
    Strike(5);
    Pass(13);
    ReplyToStrike(2000);
    EXPECT_THAT(Take(), ElementsAre("-1"));
    EXPECT_EQ(Strokes(), 1);
    EXPECT_TRUE(match.GreenNeedsSync());
}

TEST_F(GreenMatchTest, EndIsKeptWhenItArrivesBeforeGame) {
    const auto end = std::make_shared<NotifyMatchGreenEnd>();
    end->set_vsid(5);
    match.OnNotifyMatchGreenEnd(end);  // ignored, because the client has not requested a game
    match.StartGreenMatch(RecordCallback());
    line->starts[0](SUCCESS, GameReply<MatchGreenStartResp>(5));
    EXPECT_FALSE(match.IsGreenEnded());
    match.ClearGreenMatchData();
    match.StartGreenMatch(RecordCallback());
    match.OnNotifyMatchGreenEnd(end);
    line->starts[1](SUCCESS, GameReply<MatchGreenStartResp>(5));
    EXPECT_TRUE(match.IsGreenEnded());
    EXPECT_FALSE(match.ConsumeGreenMatchOpening());
}

TEST_F(GreenMatchTest, RewardsOfPastWeeksComeOneAfterAnother) {
    proto::UpdateListData lists;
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
    EXPECT_THAT(line->sent, ElementsAre("reward 4"));
    line->rewards[0](SUCCESS, std::make_shared<MatchGreenRewardResp>());
    line->rewards[1](FAIL, nullptr);
    EXPECT_THAT(line->sent, ElementsAre("reward 4", "reward 9"));
    EXPECT_EQ(shown, 1);
    EXPECT_TRUE(match.HasAvailableGreenRewards()) << "the refused reward can still be claimed";

    match.ClaimAvailableGreenRewards();
    Pass(13);
    match.ClaimAvailableGreenRewards();
    EXPECT_EQ(line->sent.size(), 3u) << "no other request before the reply";
    line->rewards[2](SUCCESS, std::make_shared<MatchGreenRewardResp>());
    EXPECT_FALSE(match.HasAvailableGreenRewards());
    match.ShowGreenRewards = nullptr;
}
