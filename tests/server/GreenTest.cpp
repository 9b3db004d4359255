// Rounds of the green challenge by a test player, who talks to the server without a client.
#include <proto/proto_match_green.pb.h>
#include <proto/proto_match_weekly.pb.h>

#include "data/conf/ConfPvpEnums.h"
#include "data/conf/ConfPvpItems.h"
#include "data/conf/ConfigManger.h"
#include "league/green/GreenChallengeSession.h"
#include "league/green/GreenScore.h"
#include "server/SoloLeague.h"

using namespace proto;

namespace {
// Plays timed putting rounds on a running server, and checks replies, pushed messages, tickets and
// the weekly record. A test starts a round, keeps the game info that it gets, and builds its putts
// from the vsid in it. How long a round may last follows from starttime and hitendtime in the same
// info, so tests let server time pass to reach or overrun the end. The week that is open on day 22
// is over on day 25, and the next one is open on day 26; tests of rewards move between these days.
constexpr int kGreenTicket = 300006, kPutterGuide = 300005, kPutter = static_cast<int>(ConfPvpClubEnum::PUTTER);

// Adds the requests of the green challenge to a league with one logged-in player, ann. Each test
// begins on day 22, when rounds can be started.
class GreenRounds : public SoloLeague {
protected:
    GreenRounds() { AdvanceToDay(22); }
    MatchGreenGameInfoData StartRound() { return ann->SendRequest(MatchGreenStartReq()).reply.info(); }
    // The default is one hundredth of the greatest strength that the server accepts, 100000000.
    // The angle stays 0 unless the caller sets it.
    static MatchGreenStrikeReq Putt(const MatchGreenGameInfoData& game, int strength = 1'000'000) {
        MatchGreenStrikeReq request;
        request.set_vsid(game.vsid());
        request.set_clubid(kPutter);
        request.set_ballid(300001);
        request.set_strength(strength);
        return request;
    }
    auto SinkPutt(const MatchGreenGameInfoData& game) {
        // Must be set before the request, since the server decides the putt's result while it
        // answers. The ball then holes out whatever the strength.
        server->FindPlayer(ann->records.role().uid())->overrides.holesOut = true;
        return ann->SendRequest(Putt(game));
    }
    // Lets time pass while the player stays connected.
    void StayConnected(int seconds) {
        for (; seconds > 0; seconds -= 40) {
            // Goes in steps of at most 40 seconds with a heartbeat after each: 95 seconds become
            // 40, 40 and 15.
            PassTime(std::min(seconds, 40));
            ann->SendRequest(HeartbeatReq());
        }
    }
    int Claim(int season) {
        MatchGreenRewardReq request;
        request.set_season(season);
        return ann->SendRequest(request).code;
    }
    // Reads the first entry of the list, so a test that plays on into the next week has to look at
    // the last entry instead.
    const RoleMatchGreen& Record() const { return ann->lists.rolematchgreen(0); }
};
using GreenRequests = GreenRounds;
using GreenPutts = GreenRounds;
}  // namespace

TEST_F(GreenRounds, RoundCostsTicketAndGetsRank) {
    const auto game = StartRound();
    EXPECT_EQ(game.hitendtime() - game.starttime(), 94'000);
    EXPECT_EQ(GoodsCount(kGreenTicket), 4);
    EXPECT_EQ(StartRound().vsid(), game.vsid());  // the same round, without a second ticket
    EXPECT_EQ(GoodsCount(kGreenTicket), 4);

    PassTime(8);
    auto guided = Putt(game);
    guided.set_useputterguide(true);
    const int guides = GoodsCount(kPutterGuide);
    const auto first = ann->SendRequest(guided);
    EXPECT_EQ(first.reply.hitendtime(), game.hitendtime());
    const auto last = SinkPutt(game).reply.strike();  // sent immediately, while the first ball still rolls
    // The second putt was sent too early, but the server times it after the first ball has come to
    // rest.
    EXPECT_GT(last.e(), first.reply.strike().ee());
    EXPECT_EQ(GoodsCount(kPutterGuide), guides - 1);

    const auto ends = ReceivedPushes<NotifyMatchGreenEnd>();
    ASSERT_EQ(ends.size(), 1);
    EXPECT_EQ(ends[0].strokes(0), 2);
    // The first 4000 ms don't count, and the rest is rounded up to whole seconds: an ee() of 13200
    // gives (9200 + 999) / 1000 = 10.
    EXPECT_EQ(ends[0].duration(), (last.ee() - 4000 + 999) / 1000);
    EXPECT_GE(ends[0].rank(), 1);
    EXPECT_EQ(Record().strokes(), 2);

    GetMatchGreenRankReq board;
    board.set_season(Record().season());
    const auto annsRow = ann->SendRequest(board).reply.myrank();
    EXPECT_EQ(annsRow.rank(), ends[0].rank());
    EXPECT_EQ(GreenScore::DecodeScore(annsRow.record()), (GreenScore::Score{2, ends[0].duration()}));
}

TEST_F(GreenRounds, EarlierResultRanksHigherAmongEquals) {
    Peer ben(*server, "ben");
    ben.Login();
    // Both rounds start at the same moment, so their durations can be compared directly.
    const auto game = StartRound(), bensGame = ben.SendRequest(MatchGreenStartReq()).reply.info();
    PassTime(8.5);
    SinkPutt(game);
    PassTime(0.5);  // both durations are rounded up to the same second
    // Does the same as SinkPutt, which works for ann only.
    server->FindPlayer(ben.records.role().uid())->overrides.holesOut = true;
    ben.SendRequest(Putt(bensGame));
    GetMatchGreenRankReq board;
    board.set_season(Record().season());
    const auto annsRow = ann->SendRequest(board).reply.myrank(), bensRow = ben.SendRequest(board).reply.myrank();
    // Makes sure that there is a tie at all; otherwise the ranks below would prove nothing about
    // equal results.
    EXPECT_EQ(annsRow.record(), bensRow.record());
    EXPECT_EQ(bensRow.rank(), annsRow.rank() + 1);
}

TEST_F(GreenRounds, TwoStrokesReachMiddleOfLeaderboard) {
    StartRound();
    const auto placeOf = [&](int season, const GreenScore::Score& score) {
        return server->TheRanks().FindPlaceForRecord(Leaderboard::Green, season, ann->records.role().uid(),
                                                     GreenScore::EncodeScore(score));
    };
    // Ten past weeks are checked, so that one lucky field of rivals can't decide the test. One
    // stroke in 12 seconds must not reach the first three places, and two strokes in 20 seconds
    // must land between places 31 and 69.
    for (int season = Record().season() - 10; season < Record().season(); ++season) {  // all rivals have played
        EXPECT_GT(placeOf(season, {1, 12}), 3) << season;
        EXPECT_GT(placeOf(season, {2, 20}), 30) << season;
        EXPECT_LT(placeOf(season, {2, 20}), 70) << season;
    }
}

// The clock runs while the player is offline, but a ball that is rolling may come to rest.
TEST_F(GreenRounds, RoundEndsWhenTimeIsUpAndBallRests) {
    StartRound();
    ann.reset();
    // Longer than the 94 seconds of a round.
    PassTime(100);
    LogInAgain();
    ASSERT_TRUE(login.has_matchgreen());  // the login reports the end that the player missed
    ASSERT_EQ(ReceivedPushes<NotifyMatchGreenEnd>().size(), 1);
    // The ball was never holed, so the round has no rank.
    EXPECT_EQ(ReceivedPushes<NotifyMatchGreenEnd>()[0].rank(), 0);
    // Without this confirmation the next login could report the same end again.
    ann->ConfirmResultRead(login.matchgreen().vsid());
    LogInAgain();
    EXPECT_FALSE(login.has_matchgreen());

    ann->SendRequest(MatchWeeklyStartReq());
    const auto game = StartRound();
    // One second more than the round's 94, so the putt below comes after hitendtime and must still
    // be accepted.
    StayConnected(95);
    EXPECT_TRUE(ReceivedPushes<NotifyMatchWeeklyStrike>().empty()) << "the clock of the weekly hole stands still";
    auto latePutt = Putt(game, 60'000'000);
    const auto strike = ann->SendRequest(latePutt).reply.strike();
    const std::int64_t restsAt = game.starttime() + strike.ee();
    // Drops earlier messages, so that the checks below see only the end of this round.
    ClearMessages();
    // The round ends when the ball rests, but not before 2 seconds after hitendtime. Stopping 600
    // ms early leaves room for a step of 500 ms: with an end at 100000, the last check comes
    // before 99400, and the 2 seconds after the loop pass the end.
    while (LeagueServer::Now() < std::max(restsAt, game.hitendtime() + 2000) - 600) {
        EXPECT_TRUE(ReceivedPushes<NotifyMatchGreenEnd>().empty());
        PassTime(0.5);
    }
    PassTime(2);
    EXPECT_EQ(ReceivedPushes<NotifyMatchGreenEnd>().size(), 1);
}

TEST_F(GreenRounds, ServerDowntimeUsesUpNoTime) {
    const auto game = StartRound();
    PassTime(10);
    const auto strike = ann->SendRequest(Putt(game)).reply.strike();
    // Measured before the server goes down, for comparison with the time left after all the
    // restarts.
    const std::int64_t remainingMs = game.hitendtime() - LeagueServer::Now();
    ann.reset();
    // While no file can grow, the server can't save the time at which it last ran, as if it had been killed now.
    {
        const FullDisk fullDisk;
        PassTime(1.5);
    }
    server.reset();
    // The machine's clock is wrong for a day. In it, one start fails because only small files can be written, and
    // another one is killed right after league.db has taken its changes.
    SetClockBack(86'400);
    {
        const FullDisk fullDisk(100);
        EXPECT_THROW(League::StartServer(), std::runtime_error);
    }
    Clock::Advance(43'200);
    League::StartServer();
    server.reset();
    Clock::Advance(43'200);
    Clock::Advance(7 * 86'400);
    League::StartServer();
    LogInAgain();
    const auto& resumedGame = login.matchgreen();
    ASSERT_EQ(resumedGame.vsid(), game.vsid());
    ASSERT_EQ(resumedGame.report1().strikes_size(), 1);
    // The stroke made before the downtime has survived as well.
    EXPECT_EQ(resumedGame.report1().strikes(0).x(), strike.x());
    // The tolerance covers the 1.5 seconds that passed while the server couldn't save its time.
    EXPECT_NEAR(static_cast<double>(resumedGame.hitendtime() - LeagueServer::Now()), static_cast<double>(remainingMs),
                2000);
    SinkPutt(resumedGame);  // the round began last week, and counts for that week
    PassTime(0.5, {&*ann});
    // The week of this round is already over, so its reward is available right after the last
    // putt.
    EXPECT_EQ(Record().hasreward(), 1);
}

TEST_F(GreenRounds, WeeklyRewardIsClaimedOnlyOnce) {
    const auto play = [&](int putts) {
        const auto game = StartRound();
        // Leaves one stroke for SinkPutt, so that the round takes exactly the given number of
        // putts.
        for (; putts > 1; --putts) ann->SendRequest(Putt(game));
        SinkPutt(game);
        // The last entry belongs to the current week and holds its best result, not necessarily
        // that of the round just played.
        return ann->lists.rolematchgreen().rbegin()->strokes();
    };
    EXPECT_EQ(play(2), 2);
    EXPECT_EQ(play(1), 1);
    EXPECT_EQ(play(2), 1) << "the best round counts";
    const int season = Record().season();
    // The reward can't be claimed while the week is still open.
    EXPECT_EQ(Claim(season), FAIL);
    ClearMessages();
    AdvanceToDay(25);
    Clock::Advance(3600);  // until the week's results are settled
    PassTime(1.5);
    const auto notifications = ReceivedPushes<NotifyMatchGreenInfo>();
    ASSERT_FALSE(notifications.empty());
    EXPECT_EQ(notifications.back().info().status(), MatchGreenInfoData::PREVIEW);
    ASSERT_EQ(Record().hasreward(), 1);  // one stroke is enough for a place among the first hundred
    AdvanceToDay(26);
    EXPECT_EQ(play(1), 1);  // in the next week, with a record of its own
    EXPECT_EQ(Claim(season), SUCCESS);
    EXPECT_EQ(Claim(season), FAIL);

    ann.reset();
    // Seven days after day 26, so the second week ends while ann is disconnected.
    SetDay(33);
    PassTime(1.5);
    LogInAgain();
    EXPECT_EQ(Claim(season + 1), SUCCESS) << "the player was away when the second week ended";
}

TEST_F(GreenRequests, InvalidRequestsChangeNothing) {
    Peer ben(*server, "ben");
    ben.Login();
    const auto bensGame = ben.SendRequest(MatchGreenStartReq()).reply.info();
    // Ann has no round yet, and the vsid belongs to Ben's.
    EXPECT_EQ(ann->SendRequest(Putt(bensGame)).code, FAIL);
    EXPECT_EQ(ann->SendRequest(MatchGreenGameInfoReq()).code, FAIL);
    EXPECT_EQ(Claim(0), FAIL);

    const auto game = StartRound();
    // A copy from before the invalid putts; comparing it afterwards shows that none of them has
    // cost an item or changed a record.
    const auto lists = ann->lists;
    // Each row spoils a single field of a valid putt, so a refusal can only come from that field.
    const struct {
        const char* name;
        void (*invalidate)(MatchGreenStrikeReq&);
    } rows[] = {{"another game", [](auto& putt) { putt.set_vsid(1); }},
                {"a driver", [](auto& putt) { putt.set_clubid(static_cast<int>(ConfPvpClubEnum::W1)); }},
                {"no club", [](auto& putt) { putt.set_clubid(0); }},
                {"a better ball", [](auto& putt) { putt.set_ballid(300002); }},
                {"no strength", [](auto& putt) { putt.set_strength(0); }},
                {"too much of it", [](auto& putt) { putt.set_strength(100'000'001); }},
                {"an angle below 0", [](auto& putt) { putt.set_angle(-1); }},
                {"an angle beyond the circle", [](auto& putt) { putt.set_angle(360'000'001); }}};
    for (const auto& [name, invalidate] : rows) {
        auto putt = Putt(game);
        invalidate(putt);
        EXPECT_EQ(ann->SendRequest(putt).code, FAIL) << name;
    }
    EXPECT_TRUE(ann->SendRequest(MatchGreenGameInfoReq()).reply.info().report1().strikes().empty());
    EXPECT_TRUE(AreEqual(ann->lists, lists));

    // The server accepts the client's "in the hole" only near the hole.
    auto hopeful = Putt(game);
    hopeful.set_isinhole(true);
    // The weak putt stays on the green, so the server's own result overrides the claim.
    EXPECT_EQ(ann->SendRequest(hopeful).reply.strike().m(), static_cast<int>(ConfPvpGroundTypeEnum::GREEN));
    hopeful.set_useputterguide(true);
    // Uses up the guides and then tries once more: with 2 of them, the codes are SUCCESS, SUCCESS
    // and FAIL.
    for (int guides = GoodsCount(kPutterGuide); guides >= 0; --guides)
        EXPECT_EQ(ann->SendRequest(hopeful).code, guides ? SUCCESS : FAIL);
    int putts = 0;  // putts the ball to and fro
    for (auto putt = Putt(game, 60'000'000); putts < 100 && ann->SendRequest(putt).code == SUCCESS; ++putts)
        putt.set_angle(180'000'000 - putt.angle());
    EXPECT_LT(putts, 100) << "each putt waits for the last ball to stop, so time runs out";
    StayConnected(120);
    EXPECT_EQ(ann->SendRequest(Putt(game)).code, FAIL);  // time is over

    // The round has cost one of the 5 tickets, so this takes the remaining 4.
    server->QueueCommand("give 2:300006:-4");
    PassTime(0.5);
    EXPECT_EQ(ann->SendRequest(MatchGreenStartReq()).code, FAIL);
    server->QueueCommand("give 2:300006:5");
    AdvanceToDay(25);  // the week is over
    EXPECT_EQ(ann->SendRequest(MatchGreenStartReq()).code, FAIL);
    EXPECT_EQ(GoodsCount(kGreenTicket), 10);  // 5 that were given, and 5 for the new day
}

// The server must roll each putt exactly as the screen has predicted it.
TEST_F(GreenPutts, EndWhereScreenPredicted) {
    const ConfPvpClub& putter = ConfTable<ConfPvpClub>().GetOrThrow(kPutter);
    const auto& attributes = ConfTable<ConfPvpClubAttribute>().GetOrThrow(kPutter * 100 + 1);
    const auto& ball = ConfTable<ConfPvpBall>().GetOrThrow(300001);
    RandomSource random(5);
    CourseMaps maps;
    int putts = 0;
    while (putts < 2000) {
        // A ticket for each round, since 2000 putts need far more rounds than the daily tickets
        // allow.
        server->QueueCommand("give 2:300006:1");
        PassTime(0.5);
        const auto game = StartRound();
        const auto& rows = ConfTable<ConfPvpGreenCourseMap>().GetList();
        const auto& row = *std::ranges::find(rows, game.courseid(), &ConfPvpGreenCourseMap::CourseId);
        GreenChallengeSession session(*maps.GetMapInfo(row.MapId), &row);
        session.ConfigureClub(putter, attributes, ball);
        auto report = game.report1();
        for (bool hasHoledOut = false; !hasHoledOut; ++putts) {
            // Starts the prediction from the strokes that the server has confirmed, as the screen
            // does between two putts.
            session.Restore(&report);
            const auto randomFactor = [&] { return static_cast<float>(2 * random.NextFraction() - 1); };
            const auto [request, shot] =
                session.CreateStrikeRequest(game.vsid(), kPutter, 300001, 0.05f + 0.4f * (1 + randomFactor()),
                                            30 * randomFactor(), session.NearHole(), randomFactor());
            const auto response = ann->SendRequest(request);
            // Leaves the loop without counting the refused putt.
            if (response.code != SUCCESS) break;  // time is over
            const auto& strike = response.reply.strike();
            hasHoledOut = strike.m() == static_cast<int>(ConfPvpGroundTypeEnum::HOLE);
            ASSERT_EQ(hasHoledOut, shot.InHole) << putts;
            // The session works in metres and the server in thousandths of a pixel: at 10 pixels
            // per metre, 1.234 m become 12340. Both sides must round alike, because the comparison
            // allows no difference.
            const double scale = 1000 * session.Map().pixelPerMeter;
            ASSERT_EQ(strike.x(), static_cast<int>(std::lround(shot.End().x * scale))) << putts;
            ASSERT_EQ(strike.y(), static_cast<int>(std::lround(shot.End().y * scale))) << putts;
            *report.add_strikes() = strike;
        }
        PassTime(1);
        // Outlasts the 94 seconds of a round. If this one ran out without a holed putt, it has to
        // end here, or StartRound would return the same round again.
        Clock::Advance(100);
        PassTime(1);
    }
}
