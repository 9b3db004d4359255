// The league's weekly seasons, and its leaderboards.
#include "server/League.h"

using testing::ElementsAre;

namespace {
// Milliseconds since 1970 of a moment in December 2026.
std::int64_t DecemberTime(int day, int hour = 0) {
    // Midnight UTC at the start of 1 December.
    constexpr std::int64_t december = 1'796'083'200'000;
    // Days past 31 run on into January: day 34 is 3 January. The factor is 64 bits wide because 33
    // * 24 hours are 2,851,200,000 ms, too many for an int.
    return december + ((day - 1) * 24 + hour) * std::int64_t{3'600'000};
}
}  // namespace

// Pins down where the phases meet. A weekly season is live from Monday to the end of Saturday,
// settles in the first hour of Sunday, and then the next season is previewed until Monday.
TEST(SeasonTest, WeekHasThreePhases) {
    const struct {
        GameKind kind;
        // `end` is when the phase ends, not the season: the Settle row ends one hour after it
        // begins.
        std::int64_t time, end;
        // The other kinds change seasons on other weekdays, birdies on Thursday and greens on
        // Saturday. So on 26 December the green season is 2973 already while the weekly one is
        // still 2972.
        int number, course;
        Season::Phase phase;
    } rows[] = {// 2026-12-21 is a Monday: week 2972 since the first one of 1970.
                {GameKind::Weekly, DecemberTime(21), DecemberTime(27), 2972, 2101, Season::Live},
                {GameKind::Weekly, DecemberTime(26, 23), DecemberTime(27), 2972, 2101, Season::Live},
                {GameKind::Weekly, DecemberTime(27), DecemberTime(27, 1), 2972, 2101, Season::Settle},
                {GameKind::Weekly, DecemberTime(27, 1), DecemberTime(28), 2973, 2102, Season::Preview},
                {GameKind::Weekly, DecemberTime(28), DecemberTime(34), 2973, 2102, Season::Live},
                {GameKind::Birdie, DecemberTime(24), DecemberTime(30), 2973, 2905, Season::Live},
                {GameKind::Birdie, DecemberTime(23, 12), DecemberTime(24), 2973, 2905, Season::Preview},
                {GameKind::Green, DecemberTime(26), DecemberTime(32), 2973, 2810, Season::Live}};
    for (const auto& row : rows) {
        const Season season = SeasonAt(row.kind, row.time);
        EXPECT_EQ(season.number, row.number) << row.time;
        EXPECT_EQ(season.courseId, row.course) << row.time;
        EXPECT_EQ(season.phase, row.phase) << row.time;
        EXPECT_EQ(season.end, row.end) << row.time;
    }
}

using Leaderboards = League;

TEST_F(Leaderboards, GreaterRecordRanksHigherAndEarlierOneBreaksTies) {
    // The expected places count just the three players below, so no computer golfers may be on the
    // leaderboard used here.
    constexpr auto leaderboard = static_cast<Leaderboard>(99);
    // Belongs to the server of this moment. After StartServer() the test asks the server for its
    // Ranks again.
    Ranks& ranks = server->TheRanks();
    std::vector<std::int64_t> uids;
    for (const char* name : {"ann", "ben", "eve"}) {
        Peer peer(*server, name);
        peer.Login();
        uids.push_back(peer.records.role().uid());
    }
    const auto saveResult = [&](std::size_t player, double record) {
        // The work runs later inside a transaction of the server, so the values are captured by
        // copy and the ranks by reference.
        server->RunAfter(0, [=, &ranks](Transaction& transaction) {
            ranks.SaveResult(transaction, leaderboard, 1, uids[player], record);
        });
        // Lets the queued work run, and puts time between two results, which decides a tie.
        PassTime(0.5);
    };
    const auto places = [&] {
        std::vector<int> places;
        // A player without a result has place 0.
        for (const auto uid : uids) places.push_back(ranks.PlaceOf(leaderboard, 1, uid));
        return places;
    };
    saveResult(0, 5);
    saveResult(1, 7);
    EXPECT_THAT(places(), ElementsAre(2, 1, 0));
    saveResult(2, 5);
    // Ann and eve both have 5, but ann had it first, so eve comes third.
    EXPECT_THAT(places(), ElementsAre(2, 1, 3));
    PassTime(0.5);
    // Asks which place a record would get, without saving it: 8 beats ben's 7, while an equal 7
    // comes after his. Had the 8 been kept, eve would be second rather than third after ann's 9.
    EXPECT_EQ(ranks.FindPlaceForRecord(leaderboard, 1, uids[2], 8), 1);
    EXPECT_EQ(ranks.FindPlaceForRecord(leaderboard, 1, uids[2], 7), 2);
    saveResult(0, 9);
    EXPECT_THAT(places(), ElementsAre(1, 2, 3));
    StartServer();
    Ranks::Rows rows;
    // The range reaches beyond the last golfer, so just the rows for places 2 and 3 come back,
    // read by a server that has to load them from storage.
    server->TheRanks().FillRows(leaderboard, 1, 2, 5, &rows);
    ASSERT_EQ(rows.size(), 2);
    EXPECT_EQ(rows[0].role().name(), "Golfer 2");
    EXPECT_EQ(rows[0].rank(), 2);
}

TEST_F(Leaderboards, PlayersStayRankedWhenClockIsSetBack) {
    std::vector<std::int64_t> uids;
    const auto saveResult = [&](std::int64_t uid, double record) {
        server->RunAfter(0, [=, this](Transaction& transaction) {
            // The server is looked up when the work runs, because this helper is used both before
            // and after a restart.
            server->TheRanks().SaveResult(transaction, Leaderboard::Weekly, 2972, uid, record);
        });
        PassTime(0.5);
    };
    const auto places = [&] {
        std::vector<int> places;
        for (const auto uid : uids) places.push_back(server->TheRanks().PlaceOf(Leaderboard::Weekly, 2972, uid));
        return places;
    };
    for (const char* name : {"ann", "ben"}) {
        Peer peer(*server, name);
        peer.Login();
        uids.push_back(peer.records.role().uid());
        // Ann gets 1.1e18 and ben 1.2e18. Computer golfers join the weekly leaderboard too, so the
        // records must be far above theirs for places 1 and 2.
        saveResult(uids.back(), 1e18 + static_cast<double>(uids.size()) * 1e17);
    }
    EXPECT_THAT(places(), ElementsAre(2, 1));
    // From here on, the saved results lie a day in the future. The restarted server must still
    // load them.
    SetClockBack(86'400);
    StartServer();
    EXPECT_THAT(places(), ElementsAre(2, 1));
    // This result is better but carries an earlier time than the one it replaces. It must win now
    // and also after the next restart.
    saveResult(uids[0], 2e18);
    EXPECT_THAT(places(), ElementsAre(1, 2));
    StartServer();
    EXPECT_THAT(places(), ElementsAre(1, 2));
}

// Early in the week, a player has few rivals.
TEST_F(Leaderboards, ComputerGolfersJoinOverTheWeek) {
    // A Monday, when the weekly season has just begun.
    SetDay(21);
    const auto count = [&] {
        Ranks::Rows rows;
        server->TheRanks().FillRows(Leaderboard::Weekly, 2972, 1, 200, &rows);
        // Each call also checks that no golfer stands below a worse record.
        for (int i = 1; i < rows.size(); ++i) EXPECT_LE(rows[i].record(), rows[i - 1].record());
        return rows.size();
    };
    EXPECT_LT(count(), 8);
    // Half of the six live days, so about half of the 99 computer golfers should be there.
    Clock::Advance(3 * 86'400);
    const int half = count();
    EXPECT_GT(half, 25);
    EXPECT_LT(half, 75);
    StartServer();
    // The number depends on the time in the week, so a restart at the same moment must give the
    // same one.
    EXPECT_EQ(count(), half);
    Clock::Advance(3 * 86'400);
    EXPECT_EQ(count(), 99);
}

// The reply has the fifty best golfers and, for a player ranked below them, the golfers around the player.
TEST_F(Leaderboards, CupBoardFollowsEveryChangeOfCups) {
    Peer peer(*server, "ann");
    peer.Login();
    const auto requestLeaderboard = [&] {
        // Gives the server time to carry out a queued command and update the leaderboard before
        // the request.
        PassTime(0.5);
        return peer.SendRequest(proto::GetCupRankReq()).reply;
    };
    EXPECT_EQ(requestLeaderboard().topranks_size(), 50);
    EXPECT_EQ(requestLeaderboard().myranks_size(), 0);  // players without cups aren't on the leaderboard
    // Rewards are written as type:id:count, and 1:3 stands for cups. A single cup puts the player
    // at the bottom, so the player is the last of the golfers around.
    server->QueueCommand("give 1:3:1");
    const auto low = requestLeaderboard();
    ASSERT_GT(low.myranks_size(), 0);
    EXPECT_GT(low.myranks(0).rank(), 50);
    EXPECT_EQ(low.myranks().rbegin()->role().uid(), peer.records.role().uid());
    server->QueueCommand("give 1:3:100000");
    const auto high = requestLeaderboard();
    EXPECT_EQ(high.topranks(0).role().uid(), peer.records.role().uid());
    // A player among the fifty best is listed there already, so the second list stays empty.
    EXPECT_EQ(high.myranks_size(), 0);
    const int level = peer.records.role().level();
    EXPECT_GT(level, 1);
    // Takes the player back to a single cup. The next request is made for the waiting time and the
    // updated records; its reply isn't needed.
    server->QueueCommand("give 1:3:-100000");
    requestLeaderboard();
    EXPECT_EQ(peer.records.role().level(), level) << "defeats close no level";
}
