// Awards, quests, the pass and statistics: what games count towards, and how a player claims the rewards.
#include <proto/proto_achv.pb.h>
#include <proto/proto_battle_pass.pb.h>

#include "data/conf/ConfPvpCourses.h"
#include "data/conf/ConfPvpEnums.h"
#include "league/ball/Stroke.h"
#include "server/League.h"
#include "server/Progress.h"

using namespace proto;
using testing::ElementsAre;
using testing::UnorderedElementsAre;
using Ground = ConfPvpGroundTypeEnum;

namespace {
// Checks how played holes, commands and requests change a player's counters, quests, gifts, pass
// and statistics. Tests act on the server through Play, RunCommand or requests of the peer ann,
// and then read the lists and records that she has received. Play and RunCommand queue work and
// let time pass, so its effects have arrived when they return. The constructor logs in and takes
// the counters once, so that later calls of TakeCounterChanges return only what a test has caused.
// Tests that need another day move the clock, and then let time pass or log in.
class Goals : public League {
protected:
    Goals() {
        ann.Login();
        TakeCounterChanges();  // a new player's clubs have one star each
    }
    std::shared_ptr<Player> PlayerOnServer() { return server->FindPlayer(ann.records.role().uid()); }
    void RunCommand(const std::string& line) {
        // A failed ASSERT leaves only this helper, and the test goes on.
        ASSERT_TRUE(server->QueueCommand(line));
        PassTime(1.5, {&ann});
    }

    // Plays a hole of 400 m. The strokes end on these grounds, the tee shot after 250 m.
    void Play(GameKind kind, int par, std::initializer_list<Ground> ends) {
        MapInfo map;
        // With one pixel per metre, the distance from y = 100 to y = 500 is the 400 m of the hole.
        map.pixelPerMeter = 1;
        map.teePos = {100, 100};
        map.holePos = {100, 500};
        ReportData report;
        for (const Ground end : ends) {
            StrikeData& strike = *report.add_strikes();
            // All strokes end at the same point, 250 m from the tee, so the cases differ only in
            // the ground and the number of strokes.
            const Lie lie = LieAt(map, {100, 350}, end);
            strike.set_v(1);
            strike.set_x(lie.x);
            strike.set_y(lie.y);
            strike.set_m(static_cast<int>(end));
        }
        // Runs later, within PassTime, and therefore holds copies of the map and the report.
        server->RunAfter(0, [=, this](Transaction& transaction) {
            RecordFinishedHole(*server, transaction, PlayerOnServer(), kind, map, par, report);
        });
        PassTime(0.5, {&ann});
    }
    std::vector<std::pair<int, int>> TakeCounterChanges() {
        std::vector<std::pair<int, int>> counters;
        for (const auto& counter : ann.lists.achvstats()) {
            // Stores the new value and gets the old one in a single step. A counter that is seen
            // for the first time starts from 0, and one that went from 3 to 4 is returned as a
            // change of 1.
            const int before =
                std::exchange(previousCounters_[counter.trigid()], static_cast<int>(counter.trigvalue()));
            if (counter.trigvalue() != before) counters.emplace_back(counter.trigid(), counter.trigvalue() - before);
        }
        return counters;
    }
    // The quest must be in the list, since the result of the search is dereferenced at once.
    const Quest& QuestOf(int id) { return *std::ranges::find(ann.lists.quest(), id, &Quest::qid); }
    int ClaimQuest(int id) {
        GetQuestRewardReq request;
        request.set_qid(id);
        return ann.SendRequest(request).code;
    }
    // Reads all gifts, as the lobby does, and returns their rewards.
    std::vector<std::string> TakeGifts() {
        std::vector<std::string> rewards;
        // A copy, because the list in ann.lists can change while the loop sends its requests.
        const auto gifts = ann.lists.gift();
        for (const Gift& gift : gifts) {
            rewards.push_back(gift.data());
            HaveReadReq read;
            read.set_gift(gift.giftid());
            ann.SendRequest(read);
        }
        return rewards;
    }
    auto ClaimPass(int level) {
        ClaimBattlePassRewardReq request;
        request.set_level(level);
        return ann.SendRequest(request);
    }
    auto RequestLeaderboard(RankType type, RankMatchType match) {
        GetStatRankReq request;
        request.set_type(type);
        request.set_matchtype(match);
        return ann.SendRequest(request);
    }

    Peer ann{*server, "ann"};

private:
    // The value of each counter at the last call of TakeCounterChanges, by trigid.
    std::map<int, int> previousCounters_;
};
using enum Ground;
}  // namespace

TEST_F(Goals, StrokesCountTowardsAchievements) {
    struct Case {
        GameKind kind;
        int par;
        std::initializer_list<Ground> ends;
        std::vector<std::pair<int, int>> counters;
    };
    // Each row gives the exact set of counters that must change. Three strokes on a par 4 raise
    // 10001, while two strokes raise 10002 instead; the same strokes in a weekly game also raise
    // 40003 or 40002. An empty set means that the hole must change nothing.
    const Case cases[] = {
        {GameKind::Duel, 4, {FAIRWAY, GREEN, HOLE}, {{10001, 1}, {10005, 1}}},
        {GameKind::Weekly, 4, {FAIRWAY, GREEN, HOLE}, {{10001, 1}, {10005, 1}, {40003, 1}}},
        {GameKind::Weekly, 4, {FAIRWAY, HOLE}, {{10002, 1}, {10005, 1}, {40002, 1}}},
        {GameKind::Weekly, 5, {FAIRWAY, HOLE}, {{10005, 1}, {40001, 1}}},
        {GameKind::Duel, 3, {HOLE}, {{10002, 1}, {10003, 1}, {10005, 1}, {10006, 1}}},
        {GameKind::Duel, 3, {GREEN, GREEN, HOLE}, {{10003, 1}, {10005, 1}}},
        {GameKind::Birdie, 4, {FAIRWAY, SAND, GREEN, HOLE}, {{10004, 1}}},  // par saved with one putt
        {GameKind::Duel, 4, {FAIRWAY, SAND, LONG_GRASS, HOLE}, {}},         // par saved without a putt
        {GameKind::Duel, 4, {FAIRWAY, GREEN, GREEN}, {{10005, 1}}},         // not holed out
        {GameKind::Duel, 3, {LONG_GRASS, GREEN, GREEN, HOLE, HOLE}, {}},    // the last stroke belongs to a play-off
    };
    for (const auto& [kind, par, ends, counters] : cases) {
        Play(kind, par, ends);
        // Taking the changes after each hole also resets the baseline, so that no row sees the
        // counts of the row before.
        EXPECT_THAT(TakeCounterChanges(), testing::UnorderedElementsAreArray(counters)) << par << " " << ends.size();
    }
}

TEST_F(Goals, OnlyGainedItemsCountTowardsAchievements) {
    // An item is written as kind:id:count, and several are joined by a bar. Gaining 500 and losing
    // 200 leaves 300, yet counter 20001 must show 500; likewise 20002 keeps its 40 after the loss
    // of 10.
    RunCommand("give 1:1:500");
    RunCommand("give 1:1:-200|1:3:40|2:300004:1");
    RunCommand("give 1:3:-10");
    EXPECT_THAT(TakeCounterChanges(),
                UnorderedElementsAre(std::pair(20001, 500), std::pair(20002, 40), std::pair(40004, 1)));
}

TEST_F(Goals, ClubStarsAndWinsCountTowardsAchievements) {
    using enum ConfPvpClubEnum;
    server->RunAfter(0, [&](Transaction& transaction) {
        int star = 1;
        for (const auto club : {W1, I5, I7, I9, PW, SW, PUTTER})
            RecordClubStars(transaction, PlayerOnServer(), static_cast<int>(club), ++star);
        // Four games end, two of them won. Together they raise 20003 by 1, and only the conquest
        // that was won counts for quest 5.
        for (const bool won : {true, false}) {
            for (const auto kind : {GameKind::Duel, GameKind::Conquest})
                RecordFinishedGame(*server, transaction, PlayerOnServer(), kind, won);
        }
    });
    PassTime(0.5, {&ann});
    EXPECT_EQ(QuestOf(5).count(), 1) << "a hole of a course that was missed is not conquered";
    const std::pair<int, int> counters[] = {{10007, 1}, {10008, 2}, {10009, 3}, {10010, 4},
                                            {10011, 5}, {10012, 6}, {10013, 7}, {20003, 1}};
    EXPECT_THAT(TakeCounterChanges(), testing::UnorderedElementsAreArray(counters));
}

TEST_F(Goals, AchievementIsClaimedOnceAndItsPointsOpenBoxes) {
    const auto claimAchievement = [&](int award) {
        GetAchvRewardReq request;
        request.set_achvid(award);
        return ann.SendRequest(request).code;
    };
    const auto openBox = [&](int box) {
        GetAchvPointRewardReq request;
        request.set_pointid(box);
        return ann.SendRequest(request);
    };
    EXPECT_EQ(claimAchievement(100011), FAIL);
    RunCommand("count 10001 100");
    // The count alone gives no points; they come with the claim of the achievement.
    EXPECT_EQ(openBox(1).code, FAIL);
    EXPECT_EQ(claimAchievement(100011), SUCCESS);
    EXPECT_EQ(claimAchievement(100011), FAIL);
    EXPECT_EQ(claimAchievement(100012), SUCCESS);
    EXPECT_EQ(claimAchievement(100011), FAIL);
    EXPECT_EQ(claimAchievement(100013), FAIL);
    EXPECT_EQ(ann.records.achvpoint().point(), 30);
    // The 30 points are enough for box 2, which opens below without any further points, but box 1
    // has to be opened first.
    EXPECT_EQ(openBox(2).code, FAIL) << "one after another";
    EXPECT_GT(openBox(1).reply.rewards_size(), 0);
    EXPECT_EQ(openBox(1).code, FAIL);
    EXPECT_EQ(openBox(2).code, SUCCESS);
    EXPECT_EQ(openBox(3).code, FAIL);
    // Holds the number of the last box that was opened.
    EXPECT_EQ(ann.records.achvpoint().reward(), 2);
}

TEST_F(Goals, QuestsRestartAtMidnightWhilePlayerIsOnline) {
    EXPECT_EQ(ClaimQuest(1), SUCCESS);  // the login quest
    EXPECT_EQ(ClaimQuest(1), FAIL);
    EXPECT_EQ(ClaimQuest(2), FAIL);
    RunCommand("count 1003 3");
    RunCommand("count 1002 1");  // this quest has another reward each day
    EXPECT_EQ(QuestOf(2).count(), 3);
    const auto tickets = [&] { return PlayerRecords::GetGoodsCount(ann.lists, 300002); };
    // Uses up the three free tickets, so that the refill at midnight shows.
    RunCommand("give 2:300002:-3");
    EXPECT_EQ(tickets(), 0);
    const int gold = ann.records.user().gold();
    Clock::Advance(86'400);
    // The server has to notice the new day by itself here, since the player doesn't log in again.
    PassTime(1.5, {&ann});
    EXPECT_EQ(ann.records.user().gold(), gold + 150) << "a finished quest that was not claimed is paid at midnight";
    // One gift holds the rewards of both quests that were finished but not claimed. The login
    // quest is missing from it because it was claimed above.
    EXPECT_THAT(TakeGifts(), ElementsAre("1:1:150|1:5:300|2:303004:8"));
    EXPECT_EQ(tickets(), 3);
    RunCommand("give 2:300002:-1");
    ann.Login();
    EXPECT_EQ(tickets(), 2);  // refilled only once a day
    // The login quest has been counted again for the new day, and its reward can be claimed once
    // more.
    EXPECT_EQ(QuestOf(1).count(), 1);
    EXPECT_EQ(QuestOf(1).time(), 0);
    EXPECT_EQ(ClaimQuest(2), FAIL) << "yesterday's";
    EXPECT_EQ(ClaimQuest(1), SUCCESS);
}

// For example, the server plays on for a player who has left a match shortly before midnight.
TEST_F(Goals, UnclaimedQuestsArePaidWhenGameEndsAfterMidnight) {
    RunCommand("count 1003 3");
    RunCommand("drop");
    Clock::Advance(86'400);
    // No login has happened since the clock moved, so the end of this game is what meets the
    // quests of the day before.
    server->RunAfter(0, [&](Transaction& transaction) {
        RecordFinishedGame(*server, transaction, PlayerOnServer(), GameKind::Duel, false);
    });
    PassTime(0.5);
    Peer back(*server, "ann");
    back.Login();
    // The finished login quest and quest 2 are paid together in a single gift.
    ASSERT_EQ(back.lists.gift_size(), 1);
    EXPECT_EQ(back.lists.gift(0).data(), "1:1:210|1:5:250");
}

// Each day refills the free tickets. Tickets that were won or bought are kept on top.
TEST_F(Goals, DailyRefillKeepsWonTickets) {
    // Each new day's login now adds one ticket as the daily reward, on top of the refill.
    SetTable<ConfPvpDailyReward>("Id,Reward\n1,2:300002:1\n");
    const auto ticketsNextDay = [&](const std::string& command) {
        RunCommand(command);
        Clock::Advance(86'400);
        ann.Login();
        return PlayerRecords::GetGoodsCount(ann.lists, 300002);
    };
    // The refill replaces free tickets that were used, at most 3. Using 3 of 3 gives 0 + 3 + 1 =
    // 4. Of these 4, one was won, so using 2 gives 2 + 2 + 1 = 5. Using all 5 gives 0 + 3 + 1 = 4
    // again.
    EXPECT_EQ(ticketsNextDay("give 2:300002:-3"), 4);
    EXPECT_EQ(ticketsNextDay("give 2:300002:-2"), 5);
    EXPECT_EQ(ticketsNextDay("give 2:300002:-5"), 4);
    // Uses a ticket of the other kind, so 300002 gets no refill, only the reward: 4 + 1 = 5.
    EXPECT_EQ(ticketsNextDay("give 2:300006:-1"), 5);
    RunCommand("give 2:300006:2");
    ticketsNextDay("give 2:300006:-1");
    // The 5 free tickets and 2 more make 7; the one that was used has been refilled.
    EXPECT_EQ(PlayerRecords::GetGoodsCount(ann.lists, 300006), 7);
    RunCommand("give 2:300002:2000000000");
    // Takes 4000000000 in total, while a signed 32-bit number ends at 2147483647. The count stops
    // at 0, so the next day has 10 + 3 + 1 = 14.
    RunCommand("give 2:300002:-2000000000|2:300002:-2000000000");
    EXPECT_EQ(ticketsNextDay("give 2:300002:10"), 14) << "more than 32 bits of tickets were used";
}

TEST_F(Goals, FirstLoginOfEachDayGrantsTheNextReward) {
    SetTable<ConfPvpDailyReward>("Id,Reward\n1,1:2:5\n2,1:2:7\n");
    std::vector<std::pair<int, int>> logins;  // the reward that the lobby shows, and the player's diamonds
    for (int day = 0; day < 3; ++day) {
        Clock::Advance(86'400);
        for (int login = 0; login < 2; ++login) {
            HaveReadReq read;
            // The login has to come first, because the diamonds in the next line already include
            // its reward.
            read.set_signreward(ann.Login().reply.signreward());
            logins.emplace_back(read.signreward(), ann.records.user().diamond());
            ann.SendRequest(read);
        }
    }
    using Login = std::pair<int, int>;
    // The constructor's login has taken reward 1, so the first new day pays reward 2. After the
    // last row the table starts again: 20 + 7 = 27, 27 + 5 = 32, 32 + 7 = 39. The second login of
    // a day shows 0 and pays nothing.
    EXPECT_THAT(logins,
                ElementsAre(Login(2, 27), Login(0, 27), Login(1, 32), Login(0, 32), Login(2, 39), Login(0, 39)));
}

TEST_F(Goals, PassPaysEarnedRewardsAndSellsNextLevel) {
    EXPECT_EQ(ClaimPass(1).code, FAIL);
    RunCommand("give 1:5:3500");
    EXPECT_EQ(ClaimPass(2).code, SUCCESS);
    EXPECT_EQ(ann.records.battlepass().normalreward(), 2);
    // A level beyond the earned one is no error: the claim pays up to level 3, which 3500 points
    // have reached. With nothing left to pay, the same claim fails.
    EXPECT_EQ(ClaimPass(99).code, SUCCESS);
    EXPECT_EQ(ann.records.battlepass().normalreward(), 3);
    EXPECT_EQ(ann.records.battlepass().premiumreward(), 0);
    EXPECT_EQ(ClaimPass(99).code, FAIL);

    EXPECT_EQ(ann.SendRequest(UpgradeBattlePassReq()).code, FAIL) << "the level costs 30 diamonds";
    RunCommand("give 1:2:100");
    const int diamonds = ann.records.user().diamond();
    EXPECT_EQ(ann.SendRequest(UpgradeBattlePassReq()).code, SUCCESS);
    EXPECT_EQ(ann.records.user().diamond(), diamonds - 30);
    // The purchase lifts the points from 3500 to the start of the next level, and doesn't add a
    // full level's worth.
    EXPECT_EQ(ann.records.battlepass().point(), 4000);

    RunCommand("give 1:5:950");  // reaches level 5 with the points of the unclaimed quest
    // Thirty days, after which the pass has begun its next round.
    Clock::Advance(2'592'000);
    ann.Login();
    // The first gift is for the login quest, the second for the pass rewards beyond level 3, which
    // were never claimed.
    EXPECT_THAT(TakeGifts(), ElementsAre("1:1:60", "1:1:150|2:303002:4"))
        << "the quest's points have counted for the pass";
    ann.Login();
    EXPECT_THAT(TakeGifts(), ElementsAre()) << "only once";
    EXPECT_EQ(ann.records.battlepass().round(), 2);
    EXPECT_EQ(ann.records.battlepass().point(), 0);
    EXPECT_EQ(ann.records.battlepass().normalreward(), 0);
}

TEST_F(Goals, StatisticsNeedTenTeeShotsAndExpire) {
    for (int i = 0; i < 9; ++i) Play(GameKind::Duel, 4, {FAIRWAY, GREEN, HOLE});
    // The tenth hole is a par 3. Its tee shot doesn't count as a drive, so there is no rank until
    // the next par 4.
    Play(GameKind::Duel, 3, {GREEN, HOLE});
    EXPECT_FALSE(RequestLeaderboard(DRIVING_DISTANCE, MATCH_1V1).reply.has_myrank());
    Play(GameKind::Duel, 4, {SAND, SAND, GREEN, HOLE});
    const auto record = [&](RankType type) { return RequestLeaderboard(type, MATCH_1V1).reply.myrank().record(); };
    EXPECT_NEAR(record(DRIVING_DISTANCE), 250 / 0.9144, 0.1);
    // Nine of the ten drives ended on the fairway, and the last one in the sand.
    EXPECT_NEAR(record(DRIVING_ACCURACY_PERCENTAGE), 90, 0.01);
    // Ten of eleven greens were reached in time, the par 3 with its tee shot and nine par 4s with
    // the second stroke: 10 / 11 is 90.9 percent.
    EXPECT_NEAR(record(GREENS_IN_REGULATION_PERCENTAGE), 1000.0 / 11, 0.01);
    EXPECT_NEAR(record(SAND_SAVE_PERCENTAGE), 100, 0.01);
    EXPECT_FALSE(RequestLeaderboard(DRIVING_DISTANCE, MATCH_WEEKLY).reply.has_myrank());
    EXPECT_GT(RequestLeaderboard(DRIVING_DISTANCE, MATCH_WEEKLY).reply.ranks_size(), 50)
        << "computer golfers fill the board";

    Clock::Advance(91 * 86'400);
    EXPECT_FALSE(RequestLeaderboard(DRIVING_DISTANCE, MATCH_1V1).reply.has_myrank());
    // One new hole is enough for a rank, although ten tee shots were needed at first, so the old
    // ones still count towards the minimum.
    Play(GameKind::Duel, 4, {FAIRWAY, GREEN, HOLE});
    EXPECT_TRUE(RequestLeaderboard(DRIVING_DISTANCE, MATCH_1V1).reply.has_myrank());
}
