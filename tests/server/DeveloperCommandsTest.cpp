// The league's developer commands: what they do, and that only developers may use them.
#include <proto/proto_match_green.pb.h>
#include <proto/proto_match_weekly.pb.h>

#include "data/conf/ConfPvpCourses.h"
#include "data/conf/ConfPvpEnums.h"
#include "server/SoloLeague.h"
#include "server/StraightStrike.h"

using namespace proto;

namespace {
// Sends developer commands as the player ann to a league server in this process, and checks the
// reply, her records and the messages pushed to her. The constructor has the server's console
// allow her first, so each test begins with a developer. Console lines go through RunCommand and
// requests of the player through SendCommand; both let time pass afterwards, so that the effects
// have arrived before a test looks at them. The tests cover single values, the permission itself,
// and the change of seasons and courses.
class DeveloperCommands : public SoloLeague {
protected:
    DeveloperCommands() { RunCommand("allow"); }
    void RunCommand(const std::string& line) {
        ASSERT_TRUE(server->QueueCommand(line));
        PassTime(0.5, {&*ann});
    }
    int SendCommand(const std::string& command, const std::string& text = "") {
        DevelopCommandReq request;
        request.set_command(command);
        request.set_paramstrs(text);
        const int code = ann->SendRequest(request).code;
        PassTime(0.5, {&*ann});  // so that ann is notified of a new season
        return code;
    }
    // Claims in the request that the ball went in, which the server accepts from a developer only.
    // The strike is built on the map of the hole that `game` names, so `game` must describe the
    // hole being played now. Callers can compare the result with kHole.
    int HoleOut(const MatchWeeklyGameInfoData& game) {
        const auto& row = ConfTable<ConfPvpCourseMap>().GetOrThrow({game.courseid(), game.hole()});
        auto strike = StraightStrike<MatchWeeklyStrikeReq>(game, *server->Maps().GetMapInfo(row.MapId));
        strike.set_isinhole(true);
        return ann->SendRequest(strike).reply.strike().m();
    }
    // Holes out with the first stroke on each hole.
    void PlayWeeklyRound() {
        ann->SendRequest(MatchWeeklyStartReq());
        // The info is requested anew for each hole, because a strike built from the info of the
        // hole before would be for the wrong map.
        for (int hole = 1; hole <= 3; ++hole) HoleOut(ann->SendRequest(MatchWeeklyGameInfoReq()).reply.info());
    }
    // Asks the server each time instead of reading a stored copy, so two calls around a command
    // show what it changed.
    auto Weekly() { return ann->SendRequest(MatchWeeklyInfoReq()).reply.info(); }
    auto Green() { return ann->SendRequest(MatchGreenInfoReq()).reply.info(); }
};
constexpr int kHole = static_cast<int>(ConfPvpGroundTypeEnum::HOLE);
}  // namespace

TEST_F(DeveloperCommands, EachCommandChangesItsValue) {
    const auto gold = [&] { return ann->records.user().gold(); };
    const auto level = [&] { return ann->records.role().level(); };
    const auto cups = [&] { return ann->records.role().cup(); };
    // The cups of one level are counted apart from the cups of the role: after level 3 is set and
    // 5 cups are added, this is 5 while the role has levelThreeCups + 5.
    const auto levelCups = [&] { return PlayerRecords::GetCup(ann->lists, 600003); };
    const auto birdies = [&] {
        // A counter that is not in the list yet counts as 0.
        const auto& counters = ann->lists.achvstats();
        const auto found = std::ranges::find(counters, 10001, &AchvStats::trigid);
        return found == counters.end() ? 0 : found->trigvalue();
    };
    const auto courses = [&] { return ann->lists.conquestcourse_size(); };
    const auto dayEnd = [&] { return ann->records.userdaily().expiredtime(); };
    const auto weekly = [&] { return Weekly().courseid(); };
    const auto green = [&] { return Green().courseid(); };
    const int levelThreeCups = ConfTable<ConfPvpMatch1vs1>().GetOrThrow(600003).TotalTrophy;
    // The cases build on each other and must stay in this order. The `expected` column is computed
    // before the first command runs, so gold() + 500 means the same sum in each row: a refused
    // command must leave the gold as it was, even if only its second item is bad. Taking away more
    // than there is ends at 0. Achievement counters keep the highest value, so 20 after 50 leaves
    // 50, not 70.
    const struct {
        const char *command, *text;
        int code;
        std::function<std::int64_t()> value;
        std::int64_t expected;
    } cases[] = {
        {"addItem", "1:1:500", SUCCESS, gold, gold() + 500},
        {"addItem", "1:1:0", FAIL, gold, gold() + 500},
        {"addItem", "1:1:5|1:9:5", FAIL, gold, gold() + 500},
        {"addItem", "1:1:5:5", FAIL, gold, gold() + 500},
        {"addItem", "", FAIL, gold, gold() + 500},
        {"addItem", "1:1:-2147483648", SUCCESS, gold, 0},
        {"addItem", "3:100001:-1", FAIL, gold, 0},
        {"setLevel", "3", SUCCESS, level, 3},
        {"setLevel", "0", FAIL, level, 3},
        {"setLevel", "10", FAIL, cups, levelThreeCups},
        {"addLevelCup", "5", SUCCESS, cups, levelThreeCups + 5},
        {"addLevelCup", "many", FAIL, levelCups, 5},
        {"addAchvStats", "10001:50", SUCCESS, birdies, 50},
        {"addAchvStats", "10001:20", SUCCESS, birdies, 50},
        {"addAchvStats", "99:20", FAIL, birdies, 50},
        {"addAchvStats", "10001", FAIL, birdies, 50},
        {"clearDaily", "", SUCCESS, dayEnd, 0},
        {"setWeeklyCourse", "2103", SUCCESS, weekly, 2103},
        {"setWeeklyCourse", "7", FAIL, weekly, 2103},
        {"setGreenCourse", "2830", SUCCESS, green, 2830},
        {"setGreenCourse", "2103", FAIL, green, 2830},
        {"finishAllConquestCourse", "", SUCCESS, courses, std::ssize(ConfTable<ConfPvpConquestCourse>().GetList())},
        {"finishEverything", "", FAIL, gold, -1},
    };
    for (const auto& [command, text, code, value, expected] : cases) {
        SCOPED_TRACE(std::string(command) + " " + text);
        EXPECT_EQ(SendCommand(command, text), code);
        // The value is read only now, after the command. An expected value of -1 means that there
        // is nothing to compare, as for the unknown command at the end.
        if (expected >= 0) EXPECT_EQ(value(), expected);
    }
    // The gold was last seen at 0, after the refused item 3:100001:-1, so whatever is there now
    // was earned by later commands.
    EXPECT_GT(gold(), 0) << "each hole has its reward";
}

TEST_F(DeveloperCommands, OnlyConsoleGrantsPermission) {
    EXPECT_EQ(ann->SendRequest(OpenDevelopReq()).code, SUCCESS);
    StartServer();
    LogInAgain();
    EXPECT_EQ(ann->SendRequest(OpenDevelopReq()).code, SUCCESS);  // still a developer after a restart

    RunCommand("forbid Golfer 1");
    EXPECT_EQ(ann->SendRequest(OpenDevelopReq()).code, FAIL);
    // Serialized as a whole, so that a change to any field of her data by a refused command shows
    // up. The season belongs to the league and not to her, and is therefore compared separately.
    const std::string before = ann->records.SerializeAsString() + ann->lists.SerializeAsString();
    const int season = Green().season(), status = Green().status();
    for (const char* const command : {"addItem", "setLevel", "clearDaily", "nextGreenMatch", "finishAllConquestCourse"})
        EXPECT_EQ(SendCommand(command, "1:1:500"), FAIL);
    EXPECT_EQ(ann->records.SerializeAsString() + ann->lists.SerializeAsString(), before);
    EXPECT_EQ(Green().season(), season);
    EXPECT_EQ(Green().status(), status);

    const auto game = ann->SendRequest(MatchWeeklyStartReq()).reply.info();
    EXPECT_NE(HoleOut(game), kHole);  // only a developer may ask for the ball to go in
}

// A new week must leave the old one complete: its leaderboard can still be read and its reward
// claimed under the old season number.
TEST_F(DeveloperCommands, NextWeekStartsAndOldRewardCanBeClaimed) {
    PlayWeeklyRound();
    const auto before = Weekly();
    EXPECT_EQ(before.myrank(), 1);
    // Drops what came during the round, so that the messages below can only stem from the command.
    ClearMessages();
    EXPECT_EQ(SendCommand("nextWeeklyMatch"), SUCCESS);
    const auto received = ReceivedPushes<NotifyMatchWeeklyInfo>();
    ASSERT_FALSE(received.empty());
    const auto& now = received.back().info();
    EXPECT_EQ(now.season(), before.season() + 1);
    EXPECT_EQ(now.status(), MatchWeeklyInfoData::LIVE);
    // In milliseconds: six days are 518,400,000. The two seconds to spare cover the time that
    // passes while the command is sent.
    EXPECT_NEAR(static_cast<double>(now.endtime() - LeagueServer::Now()), 6 * 86'400'000.0, 2000);

    // On the leaderboard of the old week all computer golfers have results, on the new one hardly any.
    Ranks::Rows rows;
    // Asks for up to 200 places, so a count of 100 is the size of the board and not the limit of
    // the request.
    server->TheRanks().FillRows(Leaderboard::Weekly, before.season(), 1, 200, &rows);
    EXPECT_EQ(rows.size(), 100);
    rows.Clear();
    server->TheRanks().FillRows(Leaderboard::Weekly, now.season(), 1, 200, &rows);
    EXPECT_LT(rows.size(), 3);

    MatchWeeklyLevelRewardReq claim;
    claim.set_season(before.season());
    EXPECT_EQ(ann->SendRequest(claim).code, SUCCESS);

    StartServer();
    LogInAgain();
    // The week that was moved forward outlasts a restart. The console command `seasons` then
    // brings back the earlier season together with its end time.
    EXPECT_EQ(Weekly().season(), now.season());
    RunCommand("seasons");
    EXPECT_EQ(Weekly().season(), before.season());
    EXPECT_EQ(Weekly().endtime(), before.endtime());
}

// One season takes three commands. From season 12, for example, they lead to 12 SETTLE, 13 PREVIEW
// and 13 LIVE. Only ann sends them, but ben must be told of each step.
TEST_F(DeveloperCommands, GreenSeasonAdvancesForAllPlayers) {
    Peer ben(*server, "ben");
    ben.Login();
    const int season = Green().season();
    const struct {
        int season, status;
    } stages[] = {{season, MatchGreenInfoData::SETTLE},
                  {season + 1, MatchGreenInfoData::PREVIEW},
                  {season + 1, MatchGreenInfoData::LIVE}};
    for (const auto& stage : stages) {
        EXPECT_EQ(SendCommand("nextGreenMatch"), SUCCESS);
        const auto frame = ben.Await(ID_NOTIFY_MATCH_GREEN_INFO);
        ASSERT_TRUE(frame);
        NotifyMatchGreenInfo received;
        ASSERT_TRUE(received.ParseFromString(frame->pbByteDatas));
        EXPECT_EQ(received.info().season(), stage.season);
        EXPECT_EQ(received.info().status(), stage.status);
    }
}

TEST_F(DeveloperCommands, NewCourseStartsWithEmptyLeaderboard) {
    PlayWeeklyRound();
    // Starts a second round and leaves it open, so that the change of course has something to
    // break off. Together with the finished round this makes the match count 2.
    ann->SendRequest(MatchWeeklyStartReq());
    ClearMessages();
    EXPECT_EQ(SendCommand("setWeeklyCourse", "2103"), SUCCESS);
    ASSERT_EQ(ReceivedPushes<NotifyMatchWeeklyEnd>().size(), 1);  // the end of the unfinished round
    EXPECT_EQ(ReceivedPushes<NotifyMatchWeeklyEnd>()[0].rank(), 0);
    // The result of the finished round is gone as well, because it was played on the old course.
    // The rounds stay counted, though, until clearWeeklyMatchCount sets them to 0.
    EXPECT_EQ(Weekly().myrank(), 0);
    EXPECT_EQ(ann->lists.rolematchweekly(0).strokes(), 0);
    EXPECT_EQ(ann->lists.rolematchweekly(0).matchcount(), 2);
    EXPECT_EQ(SendCommand("clearWeeklyMatchCount"), SUCCESS);
    EXPECT_EQ(ann->lists.rolematchweekly(0).matchcount(), 0);

    // The same for the green match: the one just started is ended, with exactly one message, when
    // its course changes.
    ann->SendRequest(MatchGreenStartReq());
    EXPECT_EQ(SendCommand("setGreenCourse", "2830"), SUCCESS);
    EXPECT_EQ(ReceivedPushes<NotifyMatchGreenEnd>().size(), 1);
}
