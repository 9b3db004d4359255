// Head-to-head matches of test players, who talk to the server without a client.
#include <proto/proto_conquest_course.pb.h>

#include <thread>

#include "data/conf/ConfPvpEnums.h"
#include "data/conf/ConfPvpMatches.h"
#include "server/DuelPlay.h"
#include "server/Duellist.h"
#include "server/League.h"

using testing::ElementsAre;
using testing::IsSupersetOf;

namespace {
constexpr int kMatchStartId = proto::ID_NOTIFY_MATCH_1V1_START;
// This course is too long for a hole in one, which might end a match before the opponent strikes.
constexpr int kNoAceCourse = 2001;

// The tests share this fixture. They drive a real server with simulated time: a helper moves the
// clock by half a second, lets the server work, and then has each Duellist read its messages. A
// listed player may also strike. A player left out of the list reads nothing, which is how the
// tests make somebody idle.
class Duel : public League {
protected:
    using Players = std::initializer_list<Duellist*>;
    // Runs the server. Every half second the players read their messages, and strike if they can.
    void Play(double seconds, Players players, const std::function<bool()>& until = [] { return false; }) {
        // The condition runs before each step, so callers also use it for work that is due every
        // half second, such as searching again or counting time. Play(1, ...) makes two steps, and
        // Play(600, ...) at most 1200. The players act after the server has worked, in the order
        // of the list.
        for (; seconds > 0 && !until(); seconds -= 0.5) {
            Clock::BeginFrame(0.5);
            for (int i = 0; i < 3; ++i) server->Work();
            for (Duellist* const player : players) player->StrikeIfPossible();
        }
    }
    // The limit is 600 simulated seconds. A failed assertion leaves this helper but not the test
    // that called it. The condition looks just at whether an end is present, so the result of an
    // earlier match would stop it at once.
    void PlayToTheEnd(Players players) {
        Play(600, players,
             [&] { return std::ranges::all_of(players, [](auto* player) { return player->end.has_value(); }); });
        for (const Duellist* const player : players) ASSERT_TRUE(player->end);
    }
    // Runs the server while the players only listen.
    void Wait(double seconds, Players players) {
        // The steps are the same as in Play, but with Receive in place of StrikeIfPossible, so a
        // test can let time pass without adding strokes of its own.
        for (; seconds > 0; seconds -= 0.5) {
            Clock::BeginFrame(0.5);
            for (int i = 0; i < 3; ++i) server->Work();
            for (Duellist* const player : players) player->Receive();
        }
    }
    // Two searching players are paired within two seconds, well before a computer golfer would
    // step in. The course is set for ann alone, before the search, and holds for the match they
    // share. A failed assertion here doesn't stop the calling test.
    void StartMatch(Duellist& ann, Duellist& ben) {
        OverridesOf(ann).course = kNoAceCourse;
        ann.Search();
        ben.Search();
        Wait(2, {&ann, &ben});
        ASSERT_TRUE(ann.game && ben.game);
    }
    // Looks the player up in the current server at each call, so it also works after a restart.
    // The player must be known to that server, since the result of the lookup is used unchecked.
    GameOverrides& OverridesOf(const Duellist& player) { return server->FindPlayer(player.uid)->overrides; }
    static std::int64_t Gold(const Duellist& player) { return player.peer->records.user().gold(); }
    static std::vector<int> Grounds(const HoleReport::Strikes& strikes) {
        std::vector<int> grounds;
        for (const auto& strike : strikes) grounds.push_back(strike.m());
        return grounds;
    }
    // Compares what the two clients were told. Strikes(true) are a player's own strokes and
    // Strikes(false) the opponent's, so the lists are compared crosswise. Both players need a game
    // and an end, or the optional values would be read while empty.
    static void ExpectSameMatch(Duellist& ann, Duellist& ben) {
        EXPECT_EQ(ann.game->vsid(), ben.game->vsid());
        EXPECT_EQ(ann.end->winner(), ben.end->winner());
        EXPECT_EQ(Grounds(ann.Strikes(true)), Grounds(ben.Strikes(false)));
        EXPECT_EQ(Grounds(ann.Strikes(false)), Grounds(ben.Strikes(true)));
    }
    // Expects that the player has paid for one match and got its reward once.
    static void ExpectOneFeeAndReward(const Duellist& player) {
        // The expected values are totals, so this holds just for a player who has finished one
        // match. A new player has 200 gold and pays 50. The loser stays at 150, and the winner
        // gets 100 back and has 250. A fee or reward booked twice would shift these sums.
        const bool won = player.end->winner() == player.uid;
        const auto& role = player.peer->records.role();
        EXPECT_EQ(Gold(player), won ? 250 : 150);
        EXPECT_EQ(role.cup(), won ? 20 : 0);
        EXPECT_EQ(role.win(), won);
        EXPECT_EQ(role.lose(), !won);
        EXPECT_EQ(player.peer->records.battlepass().point(), won ? 100 : 50);
        EXPECT_EQ(PlayerRecords::GetCup(player.peer->lists, 600001), won ? 20 : 0);
    }
};
using DuelReconnect = Duel;
using DuelRequests = Duel;
}  // namespace

TEST_F(Duel, ComputerGolferPlaysWhenNoOpponentIsFound) {
    Duellist ann(*server, "ann");
    OverridesOf(ann).course = kNoAceCourse;
    ann.Search();
    // The search takes between four and six seconds to settle for a computer golfer. The fee isn't
    // taken while searching: gold is still 200 here and drops to 150 when the match begins.
    Wait(4, {&ann});
    EXPECT_FALSE(ann.game);
    EXPECT_EQ(Gold(ann), 200);
    Wait(2, {&ann});
    ASSERT_TRUE(ann.game);
    EXPECT_EQ(Gold(ann), 150);
    EXPECT_LE(ann.game->role2().uid(), MAX_NPC_ID);
    EXPECT_GT(server->TheRanks().PlaceOf(Leaderboard::Cups, 0, ann.game->role2().uid()), 0);
    const auto match = server->TheGames().FindLatest(*server->FindPlayer(ann.uid), GameKind::Duel);
    // Side 1 is the opponent. With 3 cups it can't lose the usual number, so the loss reported
    // must stop at 3, while the winner still gets the full 20.
    match->state.mutable_sides(1)->mutable_role()->set_cup(3);
    OverridesOf(ann).holesOut = true;
    PlayToTheEnd({&ann});
    EXPECT_EQ(ann.end->losecup(), -3) << "the golfer has no more cups to lose";
    ExpectOneFeeAndReward(ann);
    EXPECT_EQ(ann.refusals, 0);
}

TEST_F(Duel, SearchGoesOnWhenTheMatchCannotBeSaved) {
    Duellist ann(*server, "ann"), ben(*server, "ben");
    ann.Search();
    ben.Search();
    {
        // Changes can't be saved while this object lives. Three seconds would otherwise be enough
        // to pair the two, so the missing match is due to the failed save. When the block ends,
        // the same searches must succeed without being sent again.
        const FullDisk fullDisk;
        Wait(3, {&ann, &ben});
    }
    EXPECT_FALSE(ann.game || ben.game);
    EXPECT_THAT(log.TakeLines(), testing::Contains(testing::HasSubstr("takes no changes")));
    Wait(3, {&ann, &ben});
    ASSERT_TRUE(ann.game && ben.game);
    EXPECT_EQ(ann.game->vsid(), ben.game->vsid());
    EXPECT_EQ(Gold(ann), 150) << "the fee is paid once";
}

TEST_F(Duel, BothPlayersSeeTheSameMatch) {
    Duellist ann(*server, "ann"), ben(*server, "ben");
    // Several matches in a row also show that nothing of one match leaks into the next. The streak
    // must be above zero exactly when ann has won the latest match.
    for (int match = 0; match < 5; ++match) {
        StartMatch(ann, ben);
        PlayToTheEnd({&ann, &ben});
        ExpectSameMatch(ann, ben);
        EXPECT_EQ(server->FindPlayer(ann.uid)->notes.streak() > 0, ann.end->winner() == ann.uid);
        EXPECT_EQ(ann.refusals + ben.refusals, 0);
        // Somebody who lost each time could pay four fees of 50 from the initial 200 gold, but not
        // the fifth. The gift keeps both able to play.
        server->QueueCommand("give 1:1:100");
    }
}

TEST_F(Duel, TieIsDecidedByOneStrokeEach) {
    Duellist ann(*server, "ann"), ben(*server, "ben");
    StartMatch(ann, ben);
    OverridesOf(ann).holesOut = OverridesOf(ben).holesOut = true;
    // Two steps are enough for each player to strike once. The ball is in the hole by the record,
    // but the play-off may not be announced until the opponent's ball has dropped too.
    Play(1, {&ann, &ben});
    EXPECT_THAT(Grounds(ann.Strikes(true)), ElementsAre(99));
    EXPECT_FALSE(ann.isPlayoff) << "the opponent's ball has not dropped yet";
    PlayToTheEnd({&ann, &ben});
    EXPECT_TRUE(ann.isPlayoff && ben.isPlayoff);
    // One stroke is the hole in one and the other is the play-off stroke.
    EXPECT_EQ(ann.Strikes(true).size(), 2);
    ExpectSameMatch(ann, ben);
    ExpectOneFeeAndReward(ann);
    ExpectOneFeeAndReward(ben);

    server->QueueCommand("tie Golfer 1");  // a tie against a computer golfer is decided in the same way
    ann.Search();
    Play(1, {&ann});
    PlayToTheEnd({&ann});
    EXPECT_TRUE(ann.isPlayoff);
}

TEST_F(Duel, SearchCanBeCancelledAndNeedsEnoughGold) {
    Duellist ann(*server, "ann"), ben(*server, "ben");
    ann.Search();
    ann.Search();  // replaces the first search
    Wait(1, {&ann});
    ann.peer->Send(proto::Match1V1CancelReq());
    // Ten seconds is longer than the search for a computer golfer takes, so a search that survived
    // the cancellation would show up as a game and a fee. The two searches count as one: a single
    // cancellation is reported.
    Wait(10, {&ann});
    EXPECT_EQ(ann.cancels, 1);
    EXPECT_FALSE(ann.game);
    EXPECT_EQ(Gold(ann), 200);

    // 200 - 160 leaves 40 gold, less than the fee of 50. The server ends ann's search by itself,
    // which is the second cancellation, and ben must not be matched with somebody who can't pay.
    server->QueueCommand("give 1:1:-160 Golfer 1");  // leaves too little gold for a match
    ann.Search();
    ben.Search();
    Wait(2, {&ann, &ben});
    EXPECT_EQ(ann.cancels, 2);
    EXPECT_FALSE(ben.game);
    // Ben's search is still running and would find a computer golfer in the next seconds. It is
    // ended, and ann's gold restored, so that the next part starts afresh.
    ben.peer->Send(proto::Match1V1CancelReq());
    server->QueueCommand("give 1:1:160 Golfer 1");
    Wait(1, {&ann, &ben});

    ann.Search();
    ben.Search();
    Wait(1, {&ann, &ben});
    ann.peer->Send(proto::Match1V1CancelReq());  // too late: the match has just begun
    Wait(2, {&ann, &ben});
    EXPECT_EQ(ann.cancels, 2);
    EXPECT_TRUE(ann.game && ben.game);

    EXPECT_EQ(ann.refusals, 0);
    ben.end = {};
    proto::Match1V1StartReq locked;
    locked.set_level(2);
    // Eve is new and has won nothing, so level 2 is refused to her.
    Duellist eve(*server, "eve");
    EXPECT_EQ(eve.peer->SendRequest(locked).code, proto::FAIL);
}

TEST_F(Duel, StartingAnyLevelReturnsToRunningMatch) {
    Duellist ann(*server, "ann"), ben(*server, "ben");
    StartMatch(ann, ben);
    Play(8, {&ann, &ben});
    const auto strokes = Grounds(ann.Strikes(true));
    // Forgets the messages of the first start, so that the check below sees just those sent
    // because of the new search. The strokes made so far must come back unchanged.
    ann.messageIds.clear();
    ann.Search(7);
    Wait(2, {&ann, &ben});
    // The unary plus turns the enum values into int, so that they share one element type with
    // kMatchStartId in the initializer list.
    EXPECT_THAT(ann.messageIds,
                IsSupersetOf({+proto::ID_MATCH_1V1_START, kMatchStartId, +proto::ID_MATCH_1V1_GAME_INFO}));
    EXPECT_EQ(ann.game->vsid(), ben.game->vsid());
    EXPECT_EQ(Grounds(ann.Strikes(true)), strokes);

    Play(600, {&ann, &ben}, [&] {
        // Searches again every half second up to the end of the match. Each of these must lead
        // back to the running match without a second fee. The last one can reach the server after
        // the match is over and is then cancelled.
        if (!ann.end) ann.Search();
        return ann.end && ben.end;
    });
    Wait(8, {&ann});
    EXPECT_EQ(ann.cancels, 1) << "the match ended before the player was back, which begins no other match";
    ExpectOneFeeAndReward(ann);
}

TEST_F(Duel, ServerStrikesForIdlePlayer) {
    Duellist ann(*server, "ann"), ben(*server, "ben");
    StartMatch(ann, ben);
    // Ann is missing from the list, so she neither strikes nor reads. Later she reads her messages
    // through the condition, which lets the test see her result without giving her a stroke.
    Play(5, {&ben});
    std::vector<int> errors;
    Play(600, {&ben}, [&] {
        ann.Receive();
        return ann.end && ben.end;
    });
    for (const auto& strike : ann.Strikes(true)) errors.push_back(strike.error());
    // At least two strokes are needed, because the first and the later ones are marked
    // differently: the first is a TIMEOUT that leaves the ball on the tee, and those after it are
    // TIMEOUT_AUTO strokes by the server.
    ASSERT_GE(errors.size(), 2);
    EXPECT_EQ(errors[0], proto::StrikeData::TIMEOUT);
    EXPECT_EQ(ann.Strikes(true)[0].m(), -1);  // the ball is still on the tee
    EXPECT_NE(ann.Strikes(true)[0].x(), 0);
    for (std::size_t i = 1; i < errors.size(); ++i) EXPECT_EQ(errors[i], proto::StrikeData::TIMEOUT_AUTO);
    ExpectSameMatch(ann, ben);
}

TEST_F(Duel, MatchEndsSoonAfterOpponentDisconnects) {
    Duellist ann(*server, "ann"), ben(*server, "ben");
    StartMatch(ann, ben);
    ann.peer.reset();
    double waitedSeconds = 0;
    Play(600, {&ben}, [&] {
        // Counts just the time after ben's own ball is in the hole, when nothing but the absent
        // opponent can hold up the end.
        waitedSeconds += ben.game && HoleReport::HasHoledOut(ben.Strikes(true)) ? 0.5 : 0;
        return ben.end.has_value();
    });
    ASSERT_TRUE(ben.end);
    EXPECT_LT(waitedSeconds, 180);
    // Each login shows the player how the match ended, until they have read it.
    for (const int days : {0, 20, 0}) {
        Clock::Advance(days * 86'400);
        StartServer();
        ann.LogIn(*server);
        Wait(1, {&ann});
        ASSERT_TRUE(ann.game && ann.end) << days;
        ExpectSameMatch(ann, ben);
        ann.peer->SendRequest(proto::SetPushReq());  // other requests don't mark the result as read
    }
    // Confirming the result of this match is what marks it as read; the next login no longer
    // brings the game back.
    ann.peer->ConfirmResultRead(ann.game->vsid());
    ann.LogIn(*server);
    EXPECT_FALSE(ann.game);
}

TEST_F(Duel, UnseenResultIsDeletedAfterAMonth) {
    Duellist ann(*server, "ann"), ben(*server, "ben");
    StartMatch(ann, ben);
    ann.peer.reset();
    Play(600, {&ben}, [&] { return ben.end.has_value(); });
    // The result outlives 20 days in the test above but not 31. The saved game itself must be
    // gone, not merely hidden from the login.
    Clock::Advance(31 * 86'400);
    PassTime(31);
    EXPECT_TRUE(server->TheDatabase().SerializedGames().empty());
    ann.LogIn(*server);
    EXPECT_FALSE(ann.game);
}

// When the login resumes another game, the player still has time for the next stroke in the match.
TEST_F(Duel, MatchWaitsWhenLoginResumesAnotherGame) {
    Duellist ann(*server, "ann");
    ann.Search();
    Wait(7, {&ann});
    const auto match = ann.game->vsid();
    proto::ConquestCourseStartReq start;
    start.set_courseid(1);
    start.set_hole(1);
    ASSERT_EQ(ann.peer->SendRequest(start).code, 0);
    ann.peer.reset();
    PassTime(300);
    Peer peer(*server, "ann");
    const auto login = peer.Login().reply;
    EXPECT_TRUE(login.has_conquestcoursegame());
    // The login can resume one game, and the conquest hole comes first. The match is reported by
    // its ID and deadline instead, with more than 20 seconds left although ann was away for 300.
    EXPECT_EQ(login.waitingmatch1v1(), match);
    EXPECT_GT(login.waitingmatch1v1until(), LeagueServer::Now() + 20'000);
    // This stays within the time that the login has just promised, so a stroke made for ann in
    // these 20 seconds would come too early.
    PassTime(20, {&peer});
    for (const auto& frame : peer.frames) {
        proto::NotifyMatch1V1Strike push;
        if (frame.msgId == proto::ID_NOTIFY_MATCH_1V1_STRIKE && push.ParseFromString(frame.pbByteDatas))
            EXPECT_NE(push.uid(), ann.uid) << "the server must not strike for the player";
    }
}

TEST_F(Duel, SearchEndsWhenLoginResumesAnotherGame) {
    Duellist ann(*server, "ann");
    proto::ConquestCourseStartReq start;
    start.set_courseid(1);
    start.set_hole(1);
    ASSERT_EQ(ann.peer->SendRequest(start).code, 0);
    ann.Search();
    Wait(1, {&ann});
    ann.LogIn(*server);
    // A search that went on would have found a computer golfer long before 20 seconds were over,
    // and would have cost 50 gold.
    Wait(20, {&ann});
    EXPECT_FALSE(ann.game) << "the player has returned to the conquest hole";
    EXPECT_EQ(Gold(ann), 200);
}

TEST_F(Duel, ComputerGolferWaitsForDisconnectedPlayer) {
    Duellist ann(*server, "ann");
    ann.Search();
    Wait(7, {&ann});
    ann.peer.reset();
    // Against a human, an absent player's strokes are made by the server. Here the match stands
    // still: ann has no strokes after 300 seconds, the golfer has at most one, and she gets a new
    // deadline.
    PassTime(300);
    ann.LogIn(*server);
    ASSERT_TRUE(ann.game);
    EXPECT_EQ(ann.Strikes(true).size(), 0);
    EXPECT_LE(ann.Strikes(false).size(), 1);
    EXPECT_GT(ann.game->hitendtime(), LeagueServer::Now() + 20'000);
    PlayToTheEnd({&ann});
    ExpectOneFeeAndReward(ann);
}

// Restarts the server a little later in each match: during the search, on the tee, in mid-match, in the play-off, after
// the end.
TEST_F(Duel, MatchSurvivesServerRestart) {
    int phases = 0, match = 0;
    // The restart comes after 0.5, 1.5, 2.5 and 3.5 seconds, and from there every 6 seconds up to
    // 57.5. The short steps cover the search and the start of the match.
    for (double seconds = 0.5; seconds < 60; seconds += seconds < 3 ? 1 : 6) {
        // The number makes new players in each round, so that ExpectOneFeeAndReward can count from
        // 200 gold again.
        const std::string number = std::to_string(seconds);
        Duellist ann(*server, "ann" + number), ben(*server, "ben" + number);
        OverridesOf(ann).course = kNoAceCourse;
        ann.Search();
        ben.Search();
        // Both hole out in every second round, beginning with the second. The tie leads to a
        // play-off, while the other rounds are restarted in the course of normal play.
        OverridesOf(ann).holesOut = OverridesOf(ben).holesOut = ++match % 2 == 0;
        Play(seconds, {&ann, &ben});
        const bool hadGame = ann.game && ben.game, hadEnd = ann.end.has_value();
        const auto deadline = hadGame ? ann.game->hitendtime() : 0;
        ann.peer.reset();
        ben.peer.reset();
        StartServer();
        ann.LogIn(*server);
        ben.LogIn(*server);
        if (hadGame) {
            ASSERT_TRUE(ann.game && ben.game) << seconds;
            EXPECT_GE(ann.game->hitendtime(), deadline);
            // Each bit stands for a phase in which a restart was seen: 1 before ann has holed out,
            // 2 after it, 4 after the end. The check for 7 below fails if the chosen times miss
            // one of them.
            phases |= hadEnd ? 4 : HoleReport::HasHoledOut(ann.Strikes(true)) ? 2 : 1;
        } else if (!ann.game) {
            EXPECT_EQ(Gold(ann), 200) << seconds;
            ann.Search();
            ben.Search();
        }
        // The push that announces a play-off may have come before the restart. The strokes then tell whether it has
        // begun.
        ann.isPlayoff = ben.isPlayoff = hadGame;
        PlayToTheEnd({&ann, &ben});
        ExpectSameMatch(ann, ben);
        ExpectOneFeeAndReward(ann);
        ExpectOneFeeAndReward(ben);
    }
    EXPECT_EQ(phases, 7);
}

TEST_F(Duel, UnknownLevelIsRefusedDuringMatch) {
    Duellist ann(*server, "ann"), ben(*server, "ben");
    StartMatch(ann, ben);
    // Level 7 leads back to the running match in another test, but 99 is no known level and is
    // refused even now. The match must go on untouched.
    ann.Search(99);
    Wait(0.5, {&ann});
    EXPECT_EQ(ann.refusals, 1);
    ann.LogIn(*server);
    ASSERT_TRUE(ann.game);
    PlayToTheEnd({&ann, &ben});
    ExpectSameMatch(ann, ben);
}

// The computer golfer's ball is still on its way into the hole. Until the player has seen it drop, they may strike.
TEST_F(Duel, PlayerCanStrikeUntilOpponentsBallIsInHole) {
    Duellist ann(*server, "ann");
    OverridesOf(ann).course = kNoAceCourse;
    ann.Search();
    Wait(7, {&ann});
    ann.Strike();
    Wait(8, {&ann});
    const auto game = server->TheGames().FindLatest(*server->FindPlayer(ann.uid), GameKind::Duel);
    auto& strikes = *game->state.mutable_sides(1)->mutable_report()->mutable_strikes();
    strikes.Clear();
    proto::StrikeData& holeOut = *strikes.Add();
    holeOut.set_v(1);
    holeOut.set_m(static_cast<int>(ConfPvpGroundTypeEnum::HOLE));
    // The times count in milliseconds from the start of the match. The stroke begins now and the
    // ball drops 4000 ms later, so ann's stroke one second from now is still in time.
    holeOut.set_e(LeagueServer::Now() - ann.game->starttime());
    holeOut.set_ee(holeOut.e() + 4000);
    // Update makes the server take notice of the strokes that were edited in place. The lambda
    // holds references to local variables and runs in the Wait that follows, while they still
    // exist.
    server->RunAfter(0, [&](Transaction& transaction) { server->TheGames().Update(transaction, game); });
    Wait(1, {&ann});
    ann.Strike();
    Wait(10, {&ann});
    EXPECT_EQ(ann.refusals, 0);
    ASSERT_TRUE(ann.end);
    EXPECT_NE(ann.end->winner(), ann.uid);
}

TEST_F(Duel, EndIsSentWithAllStrokesOfBothPlayers) {
    Duellist ann(*server, "ann"), ben(*server, "ben");
    StartMatch(ann, ben);
    for (int attempt = 0; attempt < 400 && !(ann.end && ben.end); ++attempt) {
        for (Duellist* const player : {&ann, &ben}) {
            // Strokes this weak don't reach the hole, so the match can end just by both running
            // out of strokes.
            if (!player->end && !player->isWaiting && player->CanStrike()) player->Strike(0.01);
        }
        Wait(0.5, {&ann, &ben});
        // Checked in each step, so that an end sent ahead of the last stroke is noticed. The two
        // clients must agree on the number of strokes as soon as one has the end.
        if (ann.end) EXPECT_EQ(ann.Strikes(false).size(), ben.Strikes(true).size());
        if (ben.end) EXPECT_EQ(ben.Strikes(false).size(), ann.Strikes(true).size());
    }
    ASSERT_TRUE(ann.end && ben.end);
    EXPECT_TRUE(ann.IsOutOfStrokes() && ben.IsOutOfStrokes());
}

TEST_F(Duel, ReconnectingPlayerFindsBallAtRest) {
    Duellist ann(*server, "ann"), ben(*server, "ben");
    StartMatch(ann, ben);
    for (int stroke = 1; stroke <= 3; ++stroke) {
        // No time passes between the stroke and the login. The next stroke is accepted right away,
        // because a player who logs in again doesn't watch the ball roll and must find it lying
        // still.
        EXPECT_EQ(ann.peer->SendRequest(ann.MakeStrikeRequest(0.1)).code, proto::SUCCESS) << stroke;
        ann.LogIn(*server);
        EXPECT_EQ(ann.Strikes(true).size(), stroke);
    }
}

TEST_F(Duel, ReconnectingPlayerHasTimeForEachStroke) {
    Duellist ann(*server, "ann"), ben(*server, "ben");
    StartMatch(ann, ben);
    for (int stroke = 1; stroke <= 2; ++stroke) {
        while (LeagueServer::Now() < ann.game->hitendtime() - 2000) Wait(0.5, {&ann, &ben});
        // At most two seconds are left here, and the login must raise that to more than nine. The
        // second login, again just before the deadline, must not add time. The extra time is
        // granted once for each stroke, so the loop checks two.
        ann.LogIn(*server);
        const std::int64_t deadline = ann.game->hitendtime();
        EXPECT_GT(deadline, LeagueServer::Now() + 9000) << stroke;
        while (LeagueServer::Now() < deadline - 2000) Wait(0.5, {&ann, &ben});
        ann.LogIn(*server);
        EXPECT_EQ(ann.game->hitendtime(), deadline) << "another reconnect must not keep the opponent waiting";
        EXPECT_EQ(ann.peer->SendRequest(ann.MakeStrikeRequest(0.1)).code, proto::SUCCESS) << stroke;
        ann.LogIn(*server);  // learns the deadline of the next stroke
    }
}

TEST_F(Duel, MatchContinuesWhenClockIsSetBackOrMachineSleeps) {
    const struct {
        const char* name;
        void (*changeClock)();
        bool hasRestart;
    } cases[] = {{"back", [] { SetClockBack(3 * 86'400); }, false},
                 {"back before a start", [] { SetClockBack(3 * 86'400); }, true},
                 {"asleep", [] { Clock::SimulateDeviceSleep(600); }, false}};
    for (const auto& [name, changeClock, hasRestart] : cases) {
        SCOPED_TRACE(name);
        Duellist ann(*server, std::string("ann ") + name), ben(*server, std::string("ben ") + name);
        StartMatch(ann, ben);
        Play(20, {&ann, &ben});
        changeClock();
        // Without a restart the running server has to notice the jump and close the connections
        // itself. With one, the new server meets saved times that lie in the future.
        if (hasRestart) {
            ann.peer.reset();
            ben.peer.reset();
            StartServer();
        } else {
            Wait(1, {&ann, &ben});
            // The server closes the connections, so that both players log in again and get new deadlines.
            EXPECT_TRUE(ann.peer->closed && ben.peer->closed);
        }
        ann.LogIn(*server);
        ben.LogIn(*server);
        ASSERT_TRUE(ann.game && ben.game);
        // A deadline kept from the old clock would be three days ahead, and the opponent would
        // wait that long.
        EXPECT_LE(ann.game->hitendtime(), LeagueServer::Now() + 60'000);
        PlayToTheEnd({&ann, &ben});
        ExpectSameMatch(ann, ben);
        ExpectOneFeeAndReward(ann);
        ExpectOneFeeAndReward(ben);
        EXPECT_EQ(ann.refusals + ben.refusals, 0);
        // The 600 seconds of sleep or the changed clock must not pass for idleness, so no stroke
        // of ann's may be a timeout.
        EXPECT_EQ(std::ranges::count(ann.Strikes(true), proto::StrikeData::TIMEOUT, &proto::StrikeData::error), 0);
    }
}

// The clock is set back while the server waits. No request comes, so it is up to the server's own timers to notice.
TEST_F(Duel, ElapsedTimeIsKeptWhenClockIsSetBack) {
    Duellist ann(*server, "ann"), ben(*server, "ben");
    StartMatch(ann, ben);
    Play(20, {&ann, &ben});
    const auto age = [&] { return LeagueServer::Now() - ann.game->starttime(); };
    const std::int64_t before = age();
    // This empty task gives the server a timer to wake up for, while the other thread changes the
    // clock during the wait.
    server->RunAfter(0.05, [](Transaction&) {});
    std::jthread clockThread([] {
        std::this_thread::sleep_for(std::chrono::milliseconds(10));
        SetClockBack(3600);
        Clock::Advance(2);
    });
    server->Work(1);
    // The thread must have finished before the clock is read again. After that the server works
    // once more, to handle whatever the change has left due.
    clockThread.join();
    server->Work();
    ann.LogIn(*server);
    ASSERT_TRUE(ann.game);
    // The match was about 20 seconds old. Without a correction its age would be off by 3600
    // seconds. The tolerance of 3000 ms leaves room for the two seconds that the thread adds.
    EXPECT_NEAR(static_cast<double>(age()), static_cast<double>(before), 3000);
}

// Plays one match after another, in which one player's connection breaks one message later each time.
TEST_F(DuelReconnect, MatchFinishesWhereverConnectionBreaks) {
    int breaks = 0;
    for (const bool isAnn : {true, false}) {
        // Breaks the connection after message 0, then 1, and so on. The loop ends at the first
        // match that finishes before its break is reached, so it needs no fixed number of
        // messages.
        for (int message = 0, wasBroken = true; wasBroken; ++message) {
            const std::string number = std::to_string(isAnn) + std::to_string(message);
            Duellist ann(*server, "ann" + number), ben(*server, "ben" + number);
            OverridesOf(ann).holesOut = OverridesOf(ben).holesOut = true;
            Duellist& interrupted = isAnn ? ann : ben;
            interrupted.breaksAfter = message;
            ann.Search();
            ben.Search();
            double waitedSeconds = 0;
            Play(600, {&ann, &ben}, [&] {
                waitedSeconds += 0.5;
                // If the connection broke before the server had a match for the player, the search
                // is lost and has to be sent again.
                if (!interrupted.game && !interrupted.isSearching) interrupted.Search();
                return ann.end && ben.end;
            });
            // breaksAfter is negative once the break has happened. The count over both players
            // must reach 20, or the test would pass after interrupting hardly anything.
            wasBroken = interrupted.breaksAfter < 0;
            breaks += wasBroken;
            const auto describe = [](const Duellist& player) {
                return player.game ? FormatForLog(*player.game)
                                   : "no match, searching " + std::to_string(player.isSearching);
            };
            ASSERT_TRUE(ann.end && ben.end) << number << "\n" << describe(ann) << "\n" << describe(ben);
            if (!wasBroken) break;
            EXPECT_LT(waitedSeconds, 180) << number;
            ExpectSameMatch(ann, ben);
            ExpectOneFeeAndReward(ann);
            ExpectOneFeeAndReward(ben);
        }
    }
    EXPECT_GE(breaks, 20);
}

TEST_F(DuelRequests, InvalidRequestsChangeNothing) {
    Duellist ann(*server, "ann"), ben(*server, "ben"), eve(*server, "eve");
    proto::Match1V1StrikeReq early;
    early.set_vsid(1);
    EXPECT_EQ(ann.peer->SendRequest(early).code, proto::FAIL);
    EXPECT_EQ(ann.peer->SendRequest(proto::Match1V1GameInfoReq()).code, proto::FAIL);
    proto::Match1V1LevelRewardReq rewardRequest;
    rewardRequest.set_matchid(600001);
    EXPECT_EQ(ann.peer->SendRequest(rewardRequest).code, proto::FAIL);
    StartMatch(ann, ben);

    const auto validRequest = ann.MakeStrikeRequest();
    // Copies the valid request and changes one field, so that each refusal is due to that field
    // alone.
    const auto withChange = [&](auto set) {
        auto request = validRequest;
        set(request);
        return request;
    };
    const std::pair<const char*, proto::Match1V1StrikeReq> rows[] = {
        {"foreign club", withChange([](auto& r) { r.set_clubid(100011); })},
        {"no club", withChange([](auto& r) { r.set_clubid(7); })},
        {"another ball", withChange([](auto& r) { r.set_ballid(300002); })},
        {"900 %", withChange([](auto& r) { r.set_strength(900'000'000); })},
        {"116 %", withChange([](auto& r) { r.set_strength(116'000'000); })},
        {"pulled the other way", withChange([](auto& r) { r.set_strength(-1); })},
        {"backwards", withChange([](auto& r) {
             // Turns the direction by 180 degrees and stays within a full circle: 270'000'000
             // becomes 90'000'000, and 90'000'000 becomes 270'000'000.
             r.set_angle(r.angle() > 180'000'000 ? r.angle() - 180'000'000 : r.angle() + 180'000'000);
         })},
        {"another match", withChange([](auto& r) { r.set_vsid(r.vsid() + 1); })}};
    // A copy, to show that none of the refused requests has changed ann's records. The valid
    // request must still be accepted afterwards.
    const auto records = ann.peer->records;
    for (const auto& [name, request] : rows) EXPECT_EQ(ann.peer->SendRequest(request).code, proto::FAIL) << name;
    EXPECT_EQ(eve.peer->SendRequest(validRequest).code, proto::FAIL) << "somebody else's match";
    EXPECT_TRUE(AreEqual(ann.peer->records, records));

    // Both are sent before a reply is read. The first is accepted and the second refused, and
    // after a new login there is one stroke, not two.
    ann.peer->Send(validRequest);
    ann.peer->Send(validRequest);
    EXPECT_EQ(ann.peer->Await(proto::ID_MATCH_1V1_STRIKE)->msgCode, 0);
    EXPECT_EQ(ann.peer->Await(proto::ID_MATCH_1V1_STRIKE)->msgCode, proto::FAIL) << "two strokes at the same time";

    ann.peer->SendRequest(proto::Match1V1GameInfoReq());
    ann.LogIn(*server);
    EXPECT_EQ(ann.Strikes(true).size(), 1);
    PlayToTheEnd({&ann, &ben});
    auto late = validRequest;
    EXPECT_EQ(ann.peer->SendRequest(late).code, proto::FAIL) << "after the end";
    ExpectOneFeeAndReward(ann);
}

TEST_F(Duel, LevelRewardIsGrantedOnlyOnce) {
    Duellist ann(*server, "ann");
    for (int wins = 0; wins < 3; ++wins) {
        OverridesOf(ann).holesOut = true;
        OverridesOf(ann).course = kNoAceCourse;
        // PlayToTheEnd stops as soon as an end is present, so the result of the previous match is
        // cleared first. Play(7, ...) then covers the time until the computer golfer is found.
        ann.end = {};
        ann.game = {};
        ann.Search();
        Play(7, {&ann});
        PlayToTheEnd({&ann});
    }
    EXPECT_EQ(ann.peer->records.role().win(), 3);
    proto::Match1V1LevelRewardReq rewardRequest;
    rewardRequest.set_matchid(600001);
    const auto response = ann.peer->SendRequest(rewardRequest);
    ASSERT_EQ(response.code, 0);
    ASSERT_EQ(response.reply.rewards_size(), 1);
    EXPECT_EQ(response.reply.rewards(0).count(), 10);
    EXPECT_EQ(ann.peer->records.user().diamond(), 30);
    EXPECT_EQ(ann.peer->SendRequest(rewardRequest).code, proto::FAIL);

    server->RunAfter(0, [&](Transaction& transaction) {  // the next level has a reward and a record of its own
        AddCups(transaction, server->FindPlayer(ann.uid), ConfTable<ConfPvpMatch1vs1>().GetOrThrow(600002), 1000);
    });
    Wait(0.5, {&ann});
    rewardRequest.set_matchid(600002);
    EXPECT_EQ(ann.peer->SendRequest(rewardRequest).code, 0);
    // The 1000 cups went to level 600002. Level 600001 still has the 60 from three wins of 20
    // each.
    EXPECT_EQ(PlayerRecords::GetCup(ann.peer->lists, 600001), 60);
}

TEST_F(Duel, PlayerFollowingGuideWinsGuidedMatch) {
    Duellist ann(*server, "ann");
    ann.Search(1, true);
    // The guided match starts within three seconds, without the longer search for a computer
    // golfer, and costs no gold.
    Wait(3, {&ann});
    ASSERT_TRUE(ann.game);
    EXPECT_TRUE(ann.game->isguide());
    EXPECT_EQ(ann.game->windspeed(), 0);
    EXPECT_EQ(Gold(ann), 200);
    Wait(300, {&ann});  // there is no deadline
    EXPECT_TRUE(ann.Strikes(true).empty());
    EXPECT_EQ(ann.peer->records.role().guidebattle(), 0);

    // Strikes as the guide tells the player to: full power straight at the hole, then as much as the gauge's mark
    // shows.
    ann.peer->Send(ann.MakeStrikeRequest(1));
    Wait(10, {&ann});
    ASSERT_THAT(Grounds(ann.Strikes(true)), ElementsAre(1));
    ann.peer->Send(ann.MakeStrikeRequest(0.6));
    Wait(10, {&ann});
    ASSERT_THAT(Grounds(ann.Strikes(true)), ElementsAre(1, 2));
    ann.LogIn(*server);  // after a new login the match goes on where it was
    EXPECT_EQ(ann.Strikes(true).size(), 2);
    PlayToTheEnd({&ann});
    EXPECT_EQ(ann.end->winner(), ann.uid);
    // The record was still 0 during the match and is set by its end. From then on, a search that
    // asks for the guide gets a normal match.
    EXPECT_GT(ann.peer->records.role().guidebattle(), 0);
    ann.Search(1, true);  // the next match is a normal one
    Wait(8, {&ann});
    EXPECT_FALSE(ann.game->isguide());
}
