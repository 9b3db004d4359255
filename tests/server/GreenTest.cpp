// Rounds of the green challenge by a test player, who talks to the server without a client.
#include <sys/resource.h>

#include <csignal>

#include "data/conf/ConfPvpItems.h"
#include "data/conf/ConfigManger.h"
#include "league/green/GreenChallengeSession.h"
#include "league/green/GreenScore.h"
#include "server/SoloLeague.h"

using namespace proto;

namespace {
constexpr int kGreenTicket = 300006, kGuide = 300005, kPutter = static_cast<int>(ConfPvpClubEnum::PUTTER);

class Green : public SoloLeague {
protected:
    Green() { ComeTo(22); }
    MatchGreenGameInfoData Start() { return ann->Ask(MatchGreenStartReq()).reply.info(); }
    static MatchGreenStrikeReq Putt(const MatchGreenGameInfoData& game, int strength = 1'000'000) {
        MatchGreenStrikeReq request;
        request.set_vsid(game.vsid());
        request.set_clubid(kPutter);
        request.set_ballid(300001);
        request.set_strength(strength);
        return request;
    }
    auto SinkIt(const MatchGreenGameInfoData& game) {
        server->Find(ann->records.role().uid())->wishes.in = true;
        return ann->Ask(Putt(game));
    }
    // Lets time pass while the player stays connected.
    void Linger(int seconds) {
        for (; seconds > 0; seconds -= 40) {
            Pass(std::min(seconds, 40));
            ann->Ask(HeartbeatReq());
        }
    }
    int Claim(int season) {
        MatchGreenRewardReq request;
        request.set_season(season);
        return ann->Ask(request).code;
    }
    const RoleMatchGreen& Record() const { return ann->lists.rolematchgreen(0); }
};
using GreenRequests = Green;
using GreenPutts = Green;
}  // namespace

TEST_F(Green, ARoundIsATicketAndAPlace) {
    const auto game = Start();
    EXPECT_EQ(game.hitendtime() - game.starttime(), 94'000);
    EXPECT_EQ(Goods(kGreenTicket), 4);
    EXPECT_EQ(Start().vsid(), game.vsid());  // no second ticket
    EXPECT_EQ(Goods(kGreenTicket), 4);

    Pass(8);
    auto guided = Putt(game);
    guided.set_useputterguide(true);
    const int guides = Goods(kGuide);
    const auto first = ann->Ask(guided);
    EXPECT_EQ(first.reply.hitendtime(), game.hitendtime());
    const auto last = SinkIt(game).reply.strike();  // immediately, while the first ball still rolls
    EXPECT_GT(last.e(), first.reply.strike().ee());
    EXPECT_EQ(Goods(kGuide), guides - 1);

    const auto ends = Pushes<NotifyMatchGreenEnd>();
    ASSERT_EQ(ends.size(), 1);
    EXPECT_EQ(ends[0].strokes(0), 2);
    EXPECT_EQ(ends[0].duration(), (last.ee() - 4000 + 999) / 1000);
    EXPECT_GE(ends[0].rank(), 1);
    EXPECT_EQ(Record().strokes(), 2);

    GetMatchGreenRankReq board;
    board.set_season(Record().season());
    const auto own = ann->Ask(board).reply.myrank();
    EXPECT_EQ(own.rank(), ends[0].rank());
    EXPECT_EQ(GreenScore::DecodeScore(own.record()), (GreenScore::Score{2, ends[0].duration()}));
}

TEST_F(Green, AmongEqualsTheEarlierOneStandsHigher) {
    Peer ben(*server, "ben");
    ben.Login();
    const auto game = Start(), other = ben.Ask(MatchGreenStartReq()).reply.info();
    Pass(8.5);
    SinkIt(game);
    Pass(0.5);  // within the same second
    server->Find(ben.records.role().uid())->wishes.in = true;
    ben.Ask(Putt(other));
    GetMatchGreenRankReq board;
    board.set_season(Record().season());
    const auto mine = ann->Ask(board).reply.myrank(), his = ben.Ask(board).reply.myrank();
    EXPECT_EQ(mine.record(), his.record());
    EXPECT_EQ(his.rank(), mine.rank() + 1);
}

// The clock runs while the player is offline, but a ball that is rolling may come to rest.
TEST_F(Green, TimeOver) {
    Start();
    ann.reset();
    Pass(100);
    Reenter();
    ASSERT_TRUE(login.has_matchgreen());  // the login brings the missed end
    ASSERT_EQ(Pushes<NotifyMatchGreenEnd>().size(), 1);
    EXPECT_EQ(Pushes<NotifyMatchGreenEnd>()[0].rank(), 0);
    ann->HaveRead(login.matchgreen().vsid());
    Reenter();
    EXPECT_FALSE(login.has_matchgreen());

    const auto game = Start();
    Linger(95);
    auto late = Putt(game, 60'000'000);
    const auto strike = ann->Ask(late).reply.strike();
    const std::int64_t rest = game.starttime() + strike.ee();
    Forget();
    while (LeagueServer::Now() < std::max(rest, game.hitendtime() + 2000) - 600) {
        EXPECT_TRUE(Pushes<NotifyMatchGreenEnd>().empty());
        Pass(0.5);
    }
    Pass(2);
    EXPECT_EQ(Pushes<NotifyMatchGreenEnd>().size(), 1);
}

TEST_F(Green, AServerThatWasAwayGivesTheTimeBack) {
    const auto game = Start();
    Pass(10);
    const auto strike = ann->Ask(Putt(game)).reply.strike();
    const std::int64_t left = game.hitendtime() - LeagueServer::Now();
    ann.reset();
    // While no file can grow, the server can't write down that it is alive: as if it had been killed meanwhile.
    rlimit size{};
    getrlimit(RLIMIT_FSIZE, &size);
    std::signal(SIGXFSZ, SIG_IGN);
    const rlimit none{0, size.rlim_max};
    setrlimit(RLIMIT_FSIZE, &none);
    Pass(1.5);
    setrlimit(RLIMIT_FSIZE, &size);
    server.reset();
    Clock::Advance(7 * 86'400);
    League::Start();
    Reenter();
    const auto& again = login.matchgreen();
    ASSERT_EQ(again.vsid(), game.vsid());
    ASSERT_EQ(again.report1().strikes_size(), 1);
    EXPECT_EQ(again.report1().strikes(0).x(), strike.x());
    EXPECT_NEAR(static_cast<double>(again.hitendtime() - LeagueServer::Now()), static_cast<double>(left), 2000);
    SinkIt(again);  // the round began last week, and counts for that week
    EXPECT_EQ(Record().hasreward() > 0, Record().rewardtime() == 0);
}

TEST_F(Green, AWeekIsWorthItsRewardOnce) {
    SinkIt(Start());
    const int season = Record().season();
    EXPECT_EQ(Claim(season), FAIL);
    Forget();
    ComeTo(25);
    Clock::Advance(3600);  // until the week is settled
    Pass(1.5);
    const auto told = Pushes<NotifyMatchGreenInfo>();
    ASSERT_FALSE(told.empty());
    EXPECT_EQ(told.back().info().status(), MatchGreenInfoData::PREVIEW);
    ASSERT_EQ(Record().hasreward(), 1);  // one stroke is enough for a place among the first hundred
    EXPECT_EQ(Claim(season), SUCCESS);
    EXPECT_EQ(Claim(season), FAIL);
}

TEST_F(GreenRequests, ThatNoScreenWouldSendChangeNothing) {
    Peer ben(*server, "ben");
    ben.Login();
    const auto foreign = ben.Ask(MatchGreenStartReq()).reply.info();
    EXPECT_EQ(ann->Ask(Putt(foreign)).code, FAIL);
    EXPECT_EQ(ann->Ask(MatchGreenGameInfoReq()).code, FAIL);
    EXPECT_EQ(Claim(0), FAIL);

    const auto game = Start();
    const auto lists = ann->lists;
    const struct {
        const char* name;
        void (*spoil)(MatchGreenStrikeReq&);
    } rows[] = {{"another game", [](auto& putt) { putt.set_vsid(1); }},
                {"a driver", [](auto& putt) { putt.set_clubid(static_cast<int>(ConfPvpClubEnum::W1)); }},
                {"no club", [](auto& putt) { putt.set_clubid(0); }},
                {"a better ball", [](auto& putt) { putt.set_ballid(300002); }},
                {"no strength", [](auto& putt) { putt.set_strength(0); }},
                {"too much of it", [](auto& putt) { putt.set_strength(100'000'001); }},
                {"an angle below 0", [](auto& putt) { putt.set_angle(-1); }},
                {"an angle beyond the circle", [](auto& putt) { putt.set_angle(360'000'001); }}};
    for (const auto& [name, spoil] : rows) {
        auto putt = Putt(game);
        spoil(putt);
        EXPECT_EQ(ann->Ask(putt).code, FAIL) << name;
    }
    EXPECT_TRUE(ann->Ask(MatchGreenGameInfoReq()).reply.info().report1().strikes().empty());
    EXPECT_TRUE(Equal(ann->lists, lists));

    // The server believes "in the hole" only near the hole.
    auto hopeful = Putt(game);
    hopeful.set_isinhole(true);
    EXPECT_EQ(ann->Ask(hopeful).reply.strike().m(), static_cast<int>(ConfPvpGroundTypeEnum::GREEN));
    hopeful.set_useputterguide(true);
    for (int guides = Goods(kGuide); guides >= 0; --guides) EXPECT_EQ(ann->Ask(hopeful).code, guides ? SUCCESS : FAIL);
    int putts = 0;  // to and fro
    for (auto putt = Putt(game, 60'000'000); putts < 100 && ann->Ask(putt).code == SUCCESS; ++putts)
        putt.set_angle(180'000'000 - putt.angle());
    EXPECT_LT(putts, 100) << "each putt waits for the last ball to stop, so time runs out";
    Linger(120);
    EXPECT_EQ(ann->Ask(Putt(game)).code, FAIL);  // time is over

    server->Order("give 2:300006:-4");
    Pass(0.5);
    EXPECT_EQ(ann->Ask(MatchGreenStartReq()).code, FAIL);
    server->Order("give 2:300006:5");
    ComeTo(25);  // the week is over
    EXPECT_EQ(ann->Ask(MatchGreenStartReq()).code, FAIL);
    EXPECT_EQ(Goods(kGreenTicket), 10);  // those that were given, and the new day's
}

// The server must roll each putt exactly as the screen has predicted it.
TEST_F(GreenPutts, EndWhereTheScreenSaid) {
    const ConfPvpClub& putter = ConfTable<ConfPvpClub>().Need(kPutter);
    const auto& attributes = ConfTable<ConfPvpClubAttribute>().Need(kPutter * 100 + 1);
    const auto& ball = ConfTable<ConfPvpBall>().Need(300001);
    RandomSource chance(5);
    CourseMaps maps;
    int putts = 0;
    while (putts < 2000) {
        server->Order("give 2:300006:1");
        Pass(0.5);
        const auto game = Start();
        const auto& rows = ConfTable<ConfPvpGreenCourseMap>().GetList();
        const auto& row = *std::ranges::find(rows, game.courseid(), &ConfPvpGreenCourseMap::CourseId);
        GreenChallengeSession session(*maps.GetMapInfo(row.MapId), &row);
        session.ConfigureClub(putter, attributes, ball);
        auto report = game.report1();
        for (bool isIn = false; !isIn; ++putts) {
            session.Restore(&report);
            const auto random = [&] { return static_cast<float>(2 * chance.Unit() - 1); };
            const auto [request, shot] =
                session.CreateStrikeRequest(game.vsid(), kPutter, 300001, 0.05f + 0.4f * (1 + random()), 30 * random(),
                                            session.NearHole(), random());
            const auto answered = ann->Ask(request);
            if (answered.code != SUCCESS) break;  // time is over
            const auto& strike = answered.reply.strike();
            isIn = strike.m() == static_cast<int>(ConfPvpGroundTypeEnum::HOLE);
            ASSERT_EQ(isIn, shot.InHole) << putts;
            const double scale = 1000 * session.Map().pixelPerMeter;
            ASSERT_EQ(strike.x(), static_cast<int>(std::lround(shot.End().x * scale))) << putts;
            ASSERT_EQ(strike.y(), static_cast<int>(std::lround(shot.End().y * scale))) << putts;
            *report.add_strikes() = strike;
        }
        Pass(1);
        Clock::Advance(100);
        Pass(1);
    }
}
