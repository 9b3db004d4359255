// Solo games by a test player, who talks to the server without a client: weekly rounds, birdies, conquest courses.
#include <proto/proto_conquest_course.pb.h>
#include <proto/proto_match_birdie.pb.h>
#include <proto/proto_match_weekly.pb.h>

#include "data/conf/ConfPvpCourses.h"
#include "league/ball/HoleRules.h"
#include "protocol/RankRecords.h"
#include "server/SoloLeague.h"
#include "server/StraightStrike.h"

using testing::ElementsAre;
using namespace proto;

namespace {
constexpr int kWeeklyTicket = 300002, kSpeedUpCard = 300003, kBadge = 300004;
// The same number as the weekly ticket, but balls and goods are counted separately: in rewards a
// ball is 4:300002 and a ticket 2:300002.
constexpr int kTourBall = 300002;

// Requests for the games that ann can play alone. HoleOut() needs a game as the server last
// described it, so after each hole of a weekly round the next one has to be fetched first.
class Solo : public SoloLeague {
protected:
    // Plays one stroke, which the server lets go into the hole.
    template <class Request>
    auto HoleOut(auto& game, const MapInfo& map) {
        // Has to come before the request, since the server decides about the stroke while it
        // handles it.
        server->FindPlayer(ann->records.role().uid())->overrides.holesOut = true;
        auto response = ann->SendRequest(StraightStrike<Request>(game, map));
        EXPECT_EQ(response.code, SUCCESS);
        return response.reply;
    }
    // The id must exist, as the result is used without a check.
    const MapInfo& MapOf(const std::string& id) { return *server->Maps().GetMapInfo(id); }
    // Plays the three holes with one stroke each. The game is a copy that is replaced after each
    // hole; the answer after the third isn't used.
    void FinishWeeklyRound(MatchWeeklyGameInfoData game) {
        for (int hole = 1; hole <= 3; ++hole) {
            HoleOut<MatchWeeklyStrikeReq>(
                game, MapOf(ConfTable<ConfPvpCourseMap>().GetOrThrow({game.courseid(), hole}).MapId));
            game = ann->SendRequest(MatchWeeklyGameInfoReq()).reply.info();
        }
    }

    // Returns the whole response and checks nothing, because many callers expect a refusal.
    auto StartConquest(int course, int hole) {
        ConquestCourseStartReq request;
        request.set_courseid(course);
        request.set_hole(hole);
        return ann->SendRequest(request);
    }
    auto StartBirdie(int hole, int ball = 300001) {
        MatchBirdieStartReq request;
        request.set_hole(hole);
        request.set_ballid(ball);
        return ann->SendRequest(request);
    }
};
using SoloRequests = Solo;

int Code(const auto& response) { return response.code; }
}  // namespace

// Follows a weekly round from its ticket to its reward: three holes, the place on the leaderboard,
// and a claim that works once, after the week has ended.
TEST_F(Solo, WeeklyRoundHasThreeHolesAndGetsRank) {
    ann->SendRequest(MatchWeeklyInfoReq());
    auto game = ann->SendRequest(MatchWeeklyStartReq()).reply.info();
    EXPECT_EQ(GoodsCount(kWeeklyTicket), 2);
    EXPECT_EQ(ann->lists.rolematchweekly(0).matchcount(), 1);
    EXPECT_GT(ann->lists.rolematchweekly(0).rewardtime(), 0);  // nothing to claim yet
    // Returns to the round without a second ticket.
    EXPECT_EQ(ann->SendRequest(MatchWeeklyStartReq()).reply.info().vsid(), game.vsid());
    EXPECT_EQ(GoodsCount(kWeeklyTicket), 2);
    for (int hole = 1; hole <= 3; ++hole) {
        ASSERT_EQ(game.hole(), hole);
        const auto& row = ConfTable<ConfPvpCourseMap>().GetOrThrow({game.courseid(), hole});
        // Leaves just the messages of this hole for the checks below.
        ClearMessages();
        HoleOut<MatchWeeklyStrikeReq>(game, MapOf(row.MapId));
        const auto ends = ReceivedPushes<NotifyMatchWeeklyHoleEnd>();
        ASSERT_EQ(ends.size(), 1);
        EXPECT_EQ(ends[0].hole(), hole);
        EXPECT_EQ(ends[0].strokes(hole - 1), 1);
        // 300 points are the most for the distance to the pin.
        EXPECT_EQ(ends[0].scores(hole - 1), 300 + (row.Par + 6) * 1000);
        PassTime(60);  // no clock runs while the scorecard is open
        EXPECT_TRUE(ReceivedPushes<NotifyMatchWeeklyStrike>().empty());
        // There is no fourth hole to fetch, and the messages must stay for the check of the
        // round's end.
        if (hole == 3) break;
        ann->SendRequest(HeartbeatReq());
        game = ann->SendRequest(MatchWeeklyGameInfoReq()).reply.info();
        EXPECT_TRUE(game.report1().strikes().empty());
        // The deadline is in milliseconds and runs from the moment the hole is fetched, so the
        // minute spent on the scorecard has taken nothing from it.
        EXPECT_GT(game.hitendtime(), LeagueServer::Now() + 30'000);
    }
    const auto ends = ReceivedPushes<NotifyMatchWeeklyEnd>();
    ASSERT_EQ(ends.size(), 1);
    EXPECT_THAT(ends[0].strokes(), ElementsAre(1, 1, 1));
    EXPECT_EQ(ends[0].rank(), 1);
    EXPECT_EQ(ann->lists.rolematchweekly(0).strokes(), 3);
    EXPECT_EQ(Code(ann->SendRequest(MatchWeeklyStartReq())), SUCCESS);
    EXPECT_EQ(ann->lists.rolematchweekly(0).rewardtime(), 0) << "an unfinished second round takes no reward away";

    const int season = ann->lists.rolematchweekly(0).season();
    GetMatchWeeklyRankReq board;
    board.set_season(season);
    const auto ranks = ann->SendRequest(board).reply;
    EXPECT_EQ(ranks.ranks(0).role().uid(), ann->records.role().uid());
    // The leaderboard keeps a round packed in one number, from which the three strokes must come
    // out again.
    EXPECT_EQ(WeeklyRecord::Unpack(ranks.ranks(0).record()).strokes, 3);

    MatchWeeklyLevelRewardReq claim;
    claim.set_season(season);
    EXPECT_EQ(ann->SendRequest(claim).code, FAIL);  // too early
    Clock::Advance(22 * 86'400);                    // three weeks later
    PassTime(1.5);
    LogInAgain();
    // The old reward must still be claimable although the current week now has a round too.
    FinishWeeklyRound(ann->SendRequest(MatchWeeklyStartReq()).reply.info());  // has a record and a reward of its own
    EXPECT_EQ(ann->SendRequest(claim).code, SUCCESS);
    EXPECT_EQ(ann->SendRequest(claim).code, FAIL);  // only once
    Clock::Advance(7 * 86'400);
    LogInAgain();
    // After 22 days, the second round was played three seasons later. Another week has now ended
    // that season as well.
    claim.set_season(season + 3);
    EXPECT_EQ(ann->SendRequest(claim).code, SUCCESS);
}

// Stages must be passed in order, and each contest starts from the beginning. Its leaderboard goes
// by holes, then tries, then time.
TEST_F(Solo, BirdieStagesOpenOneAfterAnother) {
    AdvanceToDay(25);
    const auto season = ann->SendRequest(MatchBirdieInfoReq()).reply.info();
    EXPECT_EQ(season.status(), MatchBirdieInfoData::LIVE);
    const auto pass = [&](int stage) {
        // Before the stage is passed, the one after it must still be closed.
        EXPECT_EQ(Code(StartBirdie(stage + 1)), FAIL);
        auto game = StartBirdie(stage).reply.info();
        ASSERT_EQ(game.hole(), stage);
        const auto& row = ConfTable<ConfPvpBirdieCourseMap>().GetOrThrow({game.courseid(), stage, 0});
        ClearMessages();
        HoleOut<MatchBirdieStrikeReq>(game, CreateBirdieOverriddenMapInfo(MapOf(row.MapId), row));
        const auto ends = ReceivedPushes<NotifyMatchBirdieEnd>();
        ASSERT_EQ(ends.size(), 1);
        EXPECT_TRUE(ends[0].ispass());
        // The record of the current contest is the last one in the list.
        EXPECT_EQ(ann->lists.rolematchbirdie().rbegin()->finishhole(), stage);
    };
    for (int stage = 1; stage <= 5; ++stage) pass(stage);
    EXPECT_EQ(Code(StartBirdie(6)), FAIL);
    // One number of tries for each stage, joined by colons.
    EXPECT_EQ(ann->lists.rolematchbirdie(0).trycount(), "1:1:1:1:1");
    // A Thursday, when the next contest goes live.
    AdvanceToDay(31);
    pass(1);  // the next contest begins with the first stage, and counts only its own tries
    EXPECT_EQ(ann->lists.rolematchbirdie().rbegin()->trycount(), "1");

    GetMatchBirdieRankReq board;
    // Asks for the contest that has ended, in which all five stages were passed.
    board.set_season(season.season());
    const auto reply = ann->SendRequest(board).reply;
    EXPECT_EQ(BirdieRecord::Unpack(reply.myrank().record()).tries, 5) << "fewer tries count before less time";
    EXPECT_GT(reply.ranks_size(), 90);
    EXPECT_TRUE(std::ranges::is_sorted(reply.ranks(), {}, [](const RankData& row) {
        const auto result = BirdieRecord::Unpack(row.record());  // the board shows these two figures
        // The holes are negated so that more of them sort first, while fewer seconds do. Five
        // holes in 90 seconds come before five in 100, and those before four holes.
        return std::pair(-result.holes, result.seconds);
    }));
}

// Times stored before the clock was set back lie 40 days too far ahead. The server must shorten
// them when it starts, or the player would wait for weeks.
TEST_F(Solo, WaitingTimesStayShortWhenClockIsSetBack) {
    const int course = ConfTable<ConfPvpConquestCourse>().GetList()[0].Id;
    auto conquest = StartConquest(course, 1).reply.info();
    // Passing the first hole starts the journey to the second, one of the waiting times checked
    // below.
    HoleOut<ConquestCourseStrikeReq>(conquest,
                                     MapOf(ConfTable<ConfPvpConquestCourseMap>().GetOrThrow({course, 1, 0}).MapId));
    PassTime(0.5);
    const auto round = ann->SendRequest(MatchWeeklyStartReq()).reply.info();
    SetClockBack(40 * 86'400);
    StartServer();
    LogInAgain();
    EXPECT_EQ(login.matchweeklygame().vsid(), round.vsid());
    // In milliseconds. A day is the longest that daily records, quests and journeys may still
    // last.
    const std::int64_t now = LeagueServer::Now(), day = now + 86'400'000;
    EXPECT_LE(login.matchweeklygame().hitendtime(), now + 120'000);
    EXPECT_LE(ann->records.userdaily().expiredtime(), day);
    // Thirty days are 2,592,000,000 ms, more than an int holds, hence the long long factor.
    EXPECT_LE(ann->records.battlepass().endtime(), now + 30 * 86'400'000ll);
    for (const auto& quest : ann->lists.quest()) EXPECT_LE(quest.expiredtime(), day);
    for (const auto& record : ann->lists.rolematchweekly()) EXPECT_LE(record.expiredtime(), day);
    for (const auto& record : ann->lists.conquestcourse()) {
        // The journey is shortened but not simply ended.
        EXPECT_GT(record.turboendtime(), now);
        EXPECT_LE(record.turboendtime(), day);
    }
    const auto& hole = ConfTable<ConfPvpCourseMap>().GetOrThrow({round.courseid(), 1});
    // The round from before can be played on with the data of the login reply.
    HoleOut<MatchWeeklyStrikeReq>(login.matchweeklygame(), MapOf(hole.MapId));
    ann->SendRequest(ConquestCourseSpeedupReq());
    conquest = StartConquest(course, 2).reply.info();  // a new game must not be taken for an older one
    HoleOut<ConquestCourseStrikeReq>(conquest,
                                     MapOf(ConfTable<ConfPvpConquestCourseMap>().GetOrThrow({course, 2, 0}).MapId));
}

TEST_F(Solo, MissedBirdieCanBeRetriedAfterTwelveHours) {
    AdvanceToDay(25);
    const int balls = PlayerRecords::GetBallCount(ann->lists, kTourBall);
    auto game = StartBirdie(1, kTourBall).reply.info();
    EXPECT_EQ(game.ballid(), kTourBall);
    EXPECT_EQ(PlayerRecords::GetBallCount(ann->lists, kTourBall), balls - 1);
    // ReceivedPushes() keeps returning earlier messages, so the loop ends with the first end of a
    // birdie, or after 20 turns if none comes.
    for (int i = 0; i < 20 && ReceivedPushes<NotifyMatchBirdieEnd>().empty(); ++i) {  // the player does nothing
        PassTime(25);
        ann->SendRequest(HeartbeatReq());
    }
    const auto strikes = ReceivedPushes<NotifyMatchBirdieStrike>();
    ASSERT_FALSE(strikes.empty());
    // The server strikes for a player who misses the deadline, and marks the stroke.
    EXPECT_EQ(strikes[0].strike().error(), StrikeData::TIMEOUT);
    ASSERT_EQ(ReceivedPushes<NotifyMatchBirdieEnd>().size(), 1);
    if (ReceivedPushes<NotifyMatchBirdieEnd>()[0].ispass())
        return;  // the server's stroke for the player went in by luck
    // Right after a miss the stage is closed, and the twelve hours are passed below.
    EXPECT_EQ(Code(StartBirdie(1)), FAIL);
    Clock::Advance(43'200);
    EXPECT_EQ(Code(StartBirdie(1)), SUCCESS);
}

// The ball is taken when the stage starts. If the contest ends before the player has struck it, it
// must come back exactly once.
TEST_F(Solo, UnusedSpecialBallIsReturnedWhenWeekEnds) {
    AdvanceToDay(25);
    const auto balls = [&] { return PlayerRecords::GetBallCount(ann->lists, kTourBall); };
    const int before = balls();
    StartBirdie(1, kTourBall);
    PassTime(45, {&*ann});  // the missed deadline counts as a stroke, but no ball was struck
    ASSERT_EQ(ReceivedPushes<NotifyMatchBirdieStrike>().size(), 1);
    // A Thursday, when the contest has ended and the next one is live.
    AdvanceToDay(31);
    EXPECT_EQ(balls(), before);
    // The gift names type 4, the ball's id and a count of 1.
    EXPECT_EQ(std::ranges::count(ann->lists.gift(), "4:300002:1", &Gift::data), 1) << "and the player is told";
}

// Follows one player along course 1 to its reward and on to course 2, with the journeys between
// holes and the replay of old ones.
TEST_F(Solo, CourseIsConqueredHoleByHole) {
    auto game = StartConquest(1, 1).reply.info();
    const auto& row = ConfTable<ConfPvpConquestCourseMap>().GetOrThrow({1, 1, 0});
    ClearMessages();
    // The hole is finished, so there is no deadline for another stroke.
    EXPECT_EQ(HoleOut<ConquestCourseStrikeReq>(game, MapOf(row.MapId)).hitendtime(), 0);
    const auto ends = ReceivedPushes<NotifyConquestCourseEnd>();
    ASSERT_EQ(ends.size(), 1);
    EXPECT_TRUE(ends[0].ispass());
    EXPECT_EQ(ends[0].rewards_size(), 2);
    EXPECT_EQ(ann->lists.conquestcourse(0).hole(), 1);
    const std::int64_t arrival = ann->lists.conquestcourse(0).turboendtime();
    // The table gives the journey in seconds, the records in milliseconds. Two seconds are allowed
    // for the time the test itself takes.
    EXPECT_NEAR(static_cast<double>(arrival - LeagueServer::Now()), row.CdTime * 1000, 2000);

    EXPECT_EQ(Code(StartConquest(1, 2)), FAIL);  // still travelling to this hole
    EXPECT_EQ(ann->SendRequest(ConquestCourseSpeedupReq()).code, SUCCESS);
    EXPECT_EQ(GoodsCount(kSpeedUpCard), 1);
    EXPECT_LE(ann->lists.conquestcourse(0).turboendtime(), LeagueServer::Now());
    // The card changes just the current arrival. The original one is kept beside it.
    EXPECT_EQ(ann->lists.conquestcourse(0).originturboendtime(), arrival);
    EXPECT_EQ(ann->SendRequest(ConquestCourseSpeedupReq()).code, FAIL);  // has arrived already
    EXPECT_EQ(Code(StartConquest(1, 2)), SUCCESS);

    // Gives ann the first 17 holes of the course, so that she can start the last one at once.
    server->QueueCommand("holes 17");
    PassTime(0.5);
    EXPECT_EQ(Code(StartConquest(2, 1)), FAIL);
    game = StartConquest(1, 18).reply.info();
    HoleOut<ConquestCourseStrikeReq>(game, MapOf(ConfTable<ConfPvpConquestCourseMap>().GetOrThrow({1, 18, 0}).MapId));
    // No hole follows the last one, so no journey begins.
    EXPECT_EQ(ann->lists.conquestcourse(0).turboendtime(), 0);
    ConquestCourseRewardReq claim;
    claim.set_courseid(1);
    EXPECT_EQ(ann->SendRequest(claim).code, SUCCESS);
    EXPECT_EQ(GoodsCount(kBadge), 1);
    EXPECT_EQ(ann->SendRequest(claim).code, FAIL);
    EXPECT_EQ(Code(StartConquest(2, 1)), SUCCESS);
    ClearMessages();
    const int points = ann->records.battlepass().point();
    // Starting this hole drops the unfinished one on course 2, which must bring neither a result
    // nor points.
    EXPECT_EQ(Code(StartConquest(1, 7)), SUCCESS);                   // a hole that was passed before
    EXPECT_TRUE(ReceivedPushes<NotifyConquestCourseEnd>().empty());  // the unfinished hole on course 2 has no result
    EXPECT_EQ(ann->records.battlepass().point(), points);
    const auto ranks = ann->SendRequest(GetConquestCourseRankReq()).reply;
    EXPECT_EQ(ConquestRecord::Unpack(ranks.myrank().record()).holes, 18);

    game = StartConquest(1, 1).reply.info();
    // Sent without holesOut, so that this attempt takes a second stroke and is worse than the
    // first. The number of games rises to 2, while the best result stays at 1.
    ann->SendRequest(StraightStrike<ConquestCourseStrikeReq>(game, MapOf(row.MapId)));
    PassTime(10);
    game = ann->SendRequest(ConquestCourseGameInfoReq()).reply.info();
    HoleOut<ConquestCourseStrikeReq>(game, MapOf(row.MapId));
    EXPECT_EQ(ann->lists.conquestcoursemap(0).matchcount(), 2);
    EXPECT_EQ(ann->lists.conquestcoursemap(0).strokes(), 1) << "the best result stays";
    game = StartConquest(1, 1).reply.info();
    HoleOut<ConquestCourseStrikeReq>(game, MapOf(row.MapId));
    EXPECT_EQ(ann->lists.conquestcourse(0).hole(), 18) << "a hole that is passed again closes no others";
    game = StartConquest(1, 9).reply.info();
    HoleOut<ConquestCourseStrikeReq>(game, MapOf("1_9"));

    // Now it counts on course 2, whose ninth hole can be started next.
    server->QueueCommand("holes 8");
    PassTime(0.5);
    game = StartConquest(2, 9).reply.info();
    HoleOut<ConquestCourseStrikeReq>(game, MapOf("2_9"));
    // Holes 1, 18 and 9 of course 1 and hole 9 of course 2 were finished by playing. If results
    // were told apart by hole number alone, there would be just three.
    EXPECT_EQ(ann->lists.conquestcoursemap_size(), 4) << "the ninth holes of both courses have results";
    // Uses the last card: 31 minutes less 30 leave one minute, or 60,000 ms.
    ann->SendRequest(ConquestCourseSpeedupReq());
    const std::int64_t remainingMs = ann->lists.conquestcourse(1).turboendtime() - LeagueServer::Now();
    EXPECT_NEAR(static_cast<double>(remainingMs), 60'000, 2000) << "a card saves half an hour of 31 minutes";
    // Another card is needed for the remaining minute, and it is used up for it entirely.
    server->QueueCommand("give 2:300003:1");
    PassTime(0.5);
    EXPECT_EQ(ann->SendRequest(ConquestCourseSpeedupReq()).code, SUCCESS);
    EXPECT_LE(ann->lists.conquestcourse(1).turboendtime(), LeagueServer::Now()) << "and the next card saves the rest";
}

// The login reply contains all unfinished games, whichever of them it resumes.
TEST_F(Solo, LoginReplyListsAllUnfinishedGames) {
    // A Friday, when weekly rounds and birdies are both live.
    AdvanceToDay(25);
    const auto weekly = ann->SendRequest(MatchWeeklyStartReq());
    const auto birdie = StartBirdie(1, kTourBall);
    ASSERT_EQ(weekly.code + birdie.code, SUCCESS);
    LogInAgain();
    EXPECT_EQ(login.waitingweekly(), weekly.reply.info().vsid());
    EXPECT_EQ(login.waitingbirdie(), birdie.reply.info().vsid());
    EXPECT_EQ(login.waitingbirdieball(), kTourBall);
    // Zero means that no such game is waiting.
    EXPECT_EQ(login.waitingmatch1v1(), 0);
    ClearMessages();
    PassTime(60);  // only one of the two games has a running clock
    EXPECT_EQ(ReceivedPushes<NotifyMatchBirdieStrike>().size() + ReceivedPushes<NotifyMatchWeeklyStrike>().size(), 1);
}

// Only the hole that the player entered last has a running clock, and only while the player is online.
TEST_F(Solo, ClockStopsWhilePlayerIsOffline) {
    // Started first and left for the weekly round, so the clock of this hole stands still.
    StartConquest(1, 1);
    auto weekly = ann->SendRequest(MatchWeeklyStartReq()).reply.info();
    ClearMessages();
    PassTime(60);
    EXPECT_EQ(ReceivedPushes<NotifyMatchWeeklyStrike>().size(), 1);
    EXPECT_TRUE(ReceivedPushes<NotifyConquestCourseStrike>().empty());
    // Takes ann offline. The ten minutes and the restart that follow must bring no further stroke.
    ann.reset();
    PassTime(600);
    StartServer();
    LogInAgain();
    EXPECT_FALSE(login.has_conquestcoursegame());
    ASSERT_TRUE(login.has_matchweeklygame());
    EXPECT_EQ(login.matchweeklygame().vsid(), weekly.vsid());
    // Just the stroke from the minute online. The deadline below is a fresh one, set when she came
    // back.
    EXPECT_EQ(login.matchweeklygame().report1().strikes_size(), 1);
    EXPECT_GT(login.matchweeklygame().hitendtime(), LeagueServer::Now() + 30'000);
    SetClockBack(3600);
    // The second start reads what the first one stored after the clock was set back, so both must
    // keep the round.
    for (const char* const start : {"first", "second"}) {
        StartServer();
        LogInAgain();
        EXPECT_TRUE(login.has_matchweeklygame()) << start << " start after the clock was set back";
        PassTime(5);
    }
}

TEST_F(Solo, MissedResultIsSentAgainAfterLogin) {
    auto game = StartConquest(1, 1).reply.info();
    HoleOut<ConquestCourseStrikeReq>(game, MapOf(ConfTable<ConfPvpConquestCourseMap>().GetOrThrow({1, 1, 0}).MapId));
    // Read after the hole was paid, so that the repeated result can be shown to pay nothing more.
    const auto gold = ann->records.user().gold();
    LogInAgain();
    ASSERT_TRUE(login.has_conquestcoursegame());
    EXPECT_EQ(ReceivedPushes<NotifyConquestCourseEnd>().size(), 1);
    EXPECT_EQ(ann->records.user().gold(), gold);
    // The server repeats a result at each login until it is confirmed with the id of its game.
    ann->ConfirmResultRead(game.vsid());
    LogInAgain();
    EXPECT_FALSE(login.has_conquestcoursegame());
}

// A birdie stage has ended, but the player begins a weekly round without reading the result. Then the server restarts.
TEST_F(Solo, ResultIsSentUntilPlayerHasReadIt) {
    AdvanceToDay(25);
    const auto birdie = StartBirdie(1).reply.info();
    // Ann does nothing, so missed deadlines bring the stage to its end.
    for (int i = 0; i < 20 && ReceivedPushes<NotifyMatchBirdieEnd>().empty(); ++i) {
        PassTime(25);
        ann->SendRequest(HeartbeatReq());
    }
    const auto round = ann->SendRequest(MatchWeeklyStartReq()).reply.info();
    // Sending a result doesn't count as reading it, so the second restart must bring it again.
    for (int times = 0; times < 2; ++times) {
        StartServer();
        LogInAgain();
        // The unread birdie must not displace the round, which is the game that the login resumes.
        EXPECT_EQ(login.matchweeklygame().vsid(), round.vsid());
        const auto ends = ReceivedPushes<NotifyMatchBirdieEnd>();
        ASSERT_EQ(ends.size(), 1);
        EXPECT_EQ(ends[0].vsid(), birdie.vsid());
    }
    ann->ConfirmResultRead(birdie.vsid());
    LogInAgain();
    EXPECT_TRUE(ReceivedPushes<NotifyMatchBirdieEnd>().empty());
}

TEST_F(Solo, RoundEndsWithoutResultWhenWeekEnds) {
    // A Saturday, the last live day of the week.
    AdvanceToDay(26);
    ann->SendRequest(MatchWeeklyStartReq());
    ClearMessages();
    AdvanceToDay(27);
    ASSERT_EQ(ReceivedPushes<NotifyMatchWeeklyEnd>().size(), 1);
    EXPECT_THAT(ReceivedPushes<NotifyMatchWeeklyEnd>()[0].strokes(), ElementsAre(0, 0, 0));
    ASSERT_EQ(ReceivedPushes<NotifyMatchWeeklyInfo>().size(), 1);
    // The first hour of Sunday, in which results are settled and no round can start.
    EXPECT_EQ(ReceivedPushes<NotifyMatchWeeklyInfo>()[0].info().status(), MatchWeeklyInfoData::SETTLE);
    EXPECT_EQ(ann->SendRequest(MatchWeeklyStartReq()).code, FAIL);
    // Otherwise this result would be sent again at the login below and be counted there.
    ann->ConfirmResultRead(ReceivedPushes<NotifyMatchWeeklyEnd>()[0].vsid());

    // Again a Saturday, 2 January.
    AdvanceToDay(33);  // the same for a player who is offline meanwhile
    ann->SendRequest(MatchWeeklyStartReq());
    ann.reset();
    // The server is down while the week changes, so it has to notice the end of the round when it
    // starts.
    server.reset();
    SetDay(34);
    StartServer();
    PassTime(90);
    LogInAgain();
    // The ended game is still in the reply because its result hasn't been read.
    EXPECT_TRUE(login.has_matchweeklygame());
    EXPECT_EQ(ReceivedPushes<NotifyMatchWeeklyEnd>().size(), 1);
}

// Sends requests that must be refused and compares ann's lists before and after, then checks the
// daily limit of rounds and the last day of the birdies.
TEST_F(SoloRequests, InvalidRequestsChangeNothing) {
    AdvanceToDay(25);
    Peer ben(*server, "ben");
    ben.Login();
    ConquestCourseStartReq start;
    start.set_courseid(1);
    start.set_hole(1);
    const auto bensGame = ben.SendRequest(start).reply.info();
    ConquestCourseRewardReq reward;
    reward.set_courseid(1);
    MatchWeeklyLevelRewardReq weekly;
    // The week before the current one, 2972. Ann has no round in it.
    weekly.set_season(2971);
    GetMatchWeeklyRankReq board;
    board.set_season(1'000'000);
    // A copy from before the requests, for the comparison after them.
    const auto lists = ann->lists;
    // The requests are sent while this array is being filled, from top to bottom, so all of them
    // are done when the loop below looks at their codes.
    const std::pair<const char*, int> rows[] = {
        {"the second hole first", Code(StartConquest(1, 2))},
        {"a closed course", Code(StartConquest(2, 1))},
        {"no course", Code(StartConquest(9, 1))},
        {"no hole", Code(StartConquest(1, 0))},
        {"no journey to shorten", Code(ann->SendRequest(ConquestCourseSpeedupReq()))},
        {"a course that is not conquered", Code(ann->SendRequest(reward))},
        {"a ball that the player does not have", Code(StartBirdie(1, 300009))},
        {"the third stage first", Code(StartBirdie(3))},
        {"a week without a round", Code(ann->SendRequest(weekly))},
        {"a week to come", Code(ann->SendRequest(board))},
        {"somebody else's game",
         Code(ann->SendRequest(StraightStrike<ConquestCourseStrikeReq>(bensGame, MapOf("1_1"))))},
        {"no game", Code(ann->SendRequest(StraightStrike<MatchWeeklyStrikeReq>(bensGame, MapOf("1_1"))))}};
    for (const auto& [name, code] : rows) EXPECT_EQ(code, FAIL) << name;
    EXPECT_TRUE(AreEqual(ann->lists, lists));
    // The leaderboard of a past week shows 99 computer golfers, although no results are stored for
    // it.
    board.set_season(weekly.season());
    EXPECT_EQ(ann->SendRequest(board).reply.ranks_size(), 99);
    EXPECT_TRUE(server->TheDatabase().Results(static_cast<int>(Leaderboard::Weekly), weekly.season()).empty())
        << "looking creates no results";

    // At most five rounds a day, however many tickets there are.
    server->QueueCommand("give 2:300002:10");
    PassTime(0.5);
    // The sixth round must be refused although tickets are left.
    for (int round = 0; round < 6; ++round) {
        const auto response = ann->SendRequest(MatchWeeklyStartReq());
        EXPECT_EQ(response.code, round < 5 ? SUCCESS : FAIL) << round;
        if (round == 5) break;
        // Rounds 0 and 4, the first and the last of the five, get an extra stroke. The best result
        // of 3 strokes therefore comes from the rounds between them.
        if (round % 4 == 0) PassTime(60);  // the missed deadline costs a stroke
        FinishWeeklyRound(response.reply.info());
    }
    // Ann began with 3 tickets and was given 10. Five rounds leave 8, so the refused sixth took
    // none.
    EXPECT_EQ(GoodsCount(kWeeklyTicket), 8);
    EXPECT_EQ(ann->lists.rolematchweekly(0).strokes(), 3)
        << "the best round of the week counts, neither the first nor the last";
    AdvanceToDay(26);
    EXPECT_EQ(Code(ann->SendRequest(MatchWeeklyStartReq())), SUCCESS) << "yesterday's rounds do not count today";
    AdvanceToDay(29);  // a Tuesday, the last day of the birdies
    PassTime(1);
    EXPECT_EQ(Code(StartBirdie(1)), SUCCESS);
    // The day after the contest's last live day, when no stage can be started.
    AdvanceToDay(30);
    EXPECT_EQ(Code(StartBirdie(1)), FAIL);
}
