// Head-to-head matches of test players, who talk to the server without a client.
#include <thread>

#include "data/conf/ConfPvpMatches.h"
#include "server/Duellist.h"
#include "server/League.h"

using testing::ElementsAre;
using testing::IsSupersetOf;

namespace {
constexpr int kStart = proto::ID_NOTIFY_MATCH_1V1_START;
// This course is too long for a hole in one, which might end a match before the opponent strikes.
constexpr int kNoAceCourse = 2001;

class Duel : public League {
protected:
    using Players = std::initializer_list<Duellist*>;
    // Runs the server. Every half second the players read their messages, and strike if they can.
    void Live(double seconds, Players players, const std::function<bool()>& until = [] { return false; }) {
        for (; seconds > 0 && !until(); seconds -= 0.5) {
            Clock::NextFrame(0.5);
            for (int i = 0; i < 3; ++i) server->Work();
            for (Duellist* const player : players) player->StrikeIfPossible();
        }
    }
    void PlayToTheEnd(Players players) {
        Live(600, players,
             [&] { return std::ranges::all_of(players, [](auto* one) { return one->end.has_value(); }); });
        for (const Duellist* const player : players) ASSERT_TRUE(player->end);
    }
    // Runs the server while the players only listen.
    void Wait(double seconds, Players players) {
        for (; seconds > 0; seconds -= 0.5) {
            Clock::NextFrame(0.5);
            for (int i = 0; i < 3; ++i) server->Work();
            for (Duellist* const player : players) player->Receive();
        }
    }
    void StartMatch(Duellist& ann, Duellist& ben) {
        OverridesOf(ann).course = kNoAceCourse;
        ann.Search();
        ben.Search();
        Wait(2, {&ann, &ben});
        ASSERT_TRUE(ann.game && ben.game);
    }
    GameOverrides& OverridesOf(const Duellist& player) { return server->Find(player.uid)->overrides; }
    static std::int64_t Gold(const Duellist& player) { return player.peer->records.user().gold(); }
    static std::vector<int> Grounds(const Reports::Strikes& strikes) {
        std::vector<int> grounds;
        for (const auto& strike : strikes) grounds.push_back(strike.m());
        return grounds;
    }
    static void ExpectTheSame(Duellist& ann, Duellist& ben) {
        EXPECT_EQ(ann.game->vsid(), ben.game->vsid());
        EXPECT_EQ(ann.end->winner(), ben.end->winner());
        EXPECT_EQ(Grounds(ann.Strikes(true)), Grounds(ben.Strikes(false)));
        EXPECT_EQ(Grounds(ann.Strikes(false)), Grounds(ben.Strikes(true)));
    }
    // Expects that the player has paid for one match and got its reward once.
    static void ExpectOneFeeAndReward(const Duellist& player) {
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
    ann.Search();
    Wait(4, {&ann});
    EXPECT_FALSE(ann.game);
    EXPECT_EQ(Gold(ann), 200);
    Wait(2, {&ann});
    ASSERT_TRUE(ann.game);
    EXPECT_EQ(Gold(ann), 150);
    EXPECT_LE(ann.game->role2().uid(), MAX_NPC_ID);
    EXPECT_GT(server->TheRanks().PlaceOf(Board::Cups, 0, ann.game->role2().uid()), 0);
    PlayToTheEnd({&ann});
    ExpectOneFeeAndReward(ann);
    EXPECT_EQ(ann.refusals, 0);
}

TEST_F(Duel, SearchGoesOnWhenTheMatchCannotBeSaved) {
    Duellist ann(*server, "ann"), ben(*server, "ben");
    ann.Search();
    ben.Search();
    {
        const FullDisk fullDisk;
        Wait(3, {&ann, &ben});
    }
    EXPECT_FALSE(ann.game || ben.game);
    EXPECT_THAT(log.Take(), testing::Contains(testing::HasSubstr("takes no changes")));
    Wait(3, {&ann, &ben});
    ASSERT_TRUE(ann.game && ben.game);
    EXPECT_EQ(ann.game->vsid(), ben.game->vsid());
    EXPECT_EQ(Gold(ann), 150) << "the fee is paid once";
}

TEST_F(Duel, TwoSeeTheSameMatch) {
    Duellist ann(*server, "ann"), ben(*server, "ben");
    for (int match = 0; match < 5; ++match) {
        StartMatch(ann, ben);
        PlayToTheEnd({&ann, &ben});
        ExpectTheSame(ann, ben);
        EXPECT_EQ(server->Find(ann.uid)->notes.streak() > 0, ann.end->winner() == ann.uid);
        EXPECT_EQ(ann.refusals + ben.refusals, 0);
        server->QueueCommand("give 1:1:100");
    }
}

TEST_F(Duel, TieIsDecidedByOneStrokeEach) {
    Duellist ann(*server, "ann"), ben(*server, "ben");
    StartMatch(ann, ben);
    OverridesOf(ann).holesOut = OverridesOf(ben).holesOut = true;
    Live(1, {&ann, &ben});
    EXPECT_THAT(Grounds(ann.Strikes(true)), ElementsAre(99));
    EXPECT_FALSE(ann.isPlayoff) << "the opponent's ball has not dropped yet";
    PlayToTheEnd({&ann, &ben});
    EXPECT_TRUE(ann.isPlayoff && ben.isPlayoff);
    EXPECT_EQ(ann.Strikes(true).size(), 2);
    ExpectTheSame(ann, ben);
    ExpectOneFeeAndReward(ann);
    ExpectOneFeeAndReward(ben);

    server->QueueCommand("tie Golfer 1");  // a tie against a computer golfer is decided in the same way
    ann.Search();
    Live(1, {&ann});
    PlayToTheEnd({&ann});
    EXPECT_TRUE(ann.isPlayoff);
}

TEST_F(Duel, SearchCanBeCancelledAndNeedsEnoughGold) {
    Duellist ann(*server, "ann"), ben(*server, "ben");
    ann.Search();
    Wait(1, {&ann});
    ann.peer->Send(proto::Match1V1CancelReq());
    Wait(10, {&ann});
    EXPECT_EQ(ann.cancels, 1);
    EXPECT_FALSE(ann.game);
    EXPECT_EQ(Gold(ann), 200);

    server->QueueCommand("give 1:1:-160 Golfer 1");  // leaves too little gold for a match
    ann.Search();
    ben.Search();
    Wait(2, {&ann, &ben});
    EXPECT_EQ(ann.cancels, 2);
    EXPECT_FALSE(ben.game);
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
    Duellist eve(*server, "eve");
    EXPECT_EQ(eve.peer->SendRequest(locked).code, proto::FAIL);
}

TEST_F(Duel, StartingAnyLevelReturnsToRunningMatch) {
    Duellist ann(*server, "ann"), ben(*server, "ben");
    StartMatch(ann, ben);
    Live(8, {&ann, &ben});
    const auto strokes = Grounds(ann.Strikes(true));
    ann.messageIds.clear();
    ann.Search(7);
    Wait(2, {&ann, &ben});
    EXPECT_THAT(ann.messageIds, IsSupersetOf({+proto::ID_MATCH_1V1_START, kStart, +proto::ID_MATCH_1V1_GAME_INFO}));
    EXPECT_EQ(ann.game->vsid(), ben.game->vsid());
    EXPECT_EQ(Grounds(ann.Strikes(true)), strokes);
    PlayToTheEnd({&ann, &ben});
    ExpectOneFeeAndReward(ann);
}

TEST_F(Duel, ServerStrikesForIdlePlayer) {
    Duellist ann(*server, "ann"), ben(*server, "ben");
    StartMatch(ann, ben);
    Live(5, {&ben});
    std::vector<int> errors;
    Live(600, {&ben}, [&] {
        ann.Receive();
        return ann.end && ben.end;
    });
    for (const auto& strike : ann.Strikes(true)) errors.push_back(strike.error());
    ASSERT_GE(errors.size(), 2);
    EXPECT_EQ(errors[0], proto::StrikeData::TIMEOUT);
    EXPECT_EQ(ann.Strikes(true)[0].m(), -1);  // the ball is still on the tee
    EXPECT_NE(ann.Strikes(true)[0].x(), 0);
    for (std::size_t i = 1; i < errors.size(); ++i) EXPECT_EQ(errors[i], proto::StrikeData::TIMEOUT_AUTO);
    ExpectTheSame(ann, ben);
}

TEST_F(Duel, MatchEndsSoonAfterOpponentDisconnects) {
    Duellist ann(*server, "ann"), ben(*server, "ben");
    StartMatch(ann, ben);
    ann.peer.reset();
    double waited = 0;
    Live(600, {&ben}, [&] {
        waited += ben.game && Reports::HasHoledOut(ben.Strikes(true)) ? 0.5 : 0;
        return ben.end.has_value();
    });
    ASSERT_TRUE(ben.end);
    EXPECT_LT(waited, 180);
    // Each login shows the player how the match ended, until they have read it.
    for (const int days : {0, 20, 0}) {
        Clock::Advance(days * 86'400);
        Start();
        ann.Enter(*server);
        Wait(1, {&ann});
        ASSERT_TRUE(ann.game && ann.end) << days;
        ExpectTheSame(ann, ben);
        ann.peer->SendRequest(proto::SetPushReq());  // other requests don't mark the result as read
    }
    ann.peer->ConfirmResultRead(ann.game->vsid());
    ann.Enter(*server);
    EXPECT_FALSE(ann.game);
}

TEST_F(Duel, UnseenResultIsDeletedAfterAMonth) {
    Duellist ann(*server, "ann"), ben(*server, "ben");
    StartMatch(ann, ben);
    ann.peer.reset();
    Live(600, {&ben}, [&] { return ben.end.has_value(); });
    Clock::Advance(31 * 86'400);
    Pass(31);
    EXPECT_TRUE(server->TheStore().SerializedGames().empty());
    ann.Enter(*server);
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
    Pass(300);
    Peer back(*server, "ann");
    const auto login = back.Login().reply;
    EXPECT_TRUE(login.has_conquestcoursegame());
    EXPECT_EQ(login.waitingmatch1v1(), match);
    EXPECT_GT(login.waitingmatch1v1until(), LeagueServer::Now() + 20'000);
    Pass(20, {&back});
    for (const auto& frame : back.frames) {
        proto::NotifyMatch1V1Strike push;
        if (frame.msgId == proto::ID_NOTIFY_MATCH_1V1_STRIKE && push.ParseFromString(frame.pbByteDatas))
            EXPECT_NE(push.uid(), ann.uid) << "the server must not strike for the player";
    }
}

TEST_F(Duel, ComputerGolferWaitsForDisconnectedPlayer) {
    Duellist ann(*server, "ann");
    ann.Search();
    Wait(7, {&ann});
    ann.peer.reset();
    Pass(300);
    ann.Enter(*server);
    ASSERT_TRUE(ann.game);
    EXPECT_EQ(ann.Strikes(true).size(), 0);
    EXPECT_LE(ann.Strikes(false).size(), 1);
    EXPECT_GT(ann.game->hitendtime(), LeagueServer::Now() + 20'000);
    PlayToTheEnd({&ann});
    ExpectOneFeeAndReward(ann);
}

// Restarts the server a little later in each match: during the search, on the tee, in mid-match, in the play-off, after
// the end.
TEST_F(Duel, ARestartLosesNothing) {
    int phases = 0, match = 0;
    for (double at = 0.5; at < 60; at += at < 3 ? 1 : 6) {
        const std::string number = std::to_string(at);
        Duellist ann(*server, "ann" + number), ben(*server, "ben" + number);
        OverridesOf(ann).course = kNoAceCourse;
        ann.Search();
        ben.Search();
        OverridesOf(ann).holesOut = OverridesOf(ben).holesOut = ++match % 2 == 0;
        Live(at, {&ann, &ben});
        const bool hadGame = ann.game && ben.game, hadEnd = ann.end.has_value();
        const auto deadline = hadGame ? ann.game->hitendtime() : 0;
        ann.peer.reset();
        ben.peer.reset();
        Start();
        ann.Enter(*server);
        ben.Enter(*server);
        if (hadGame) {
            ASSERT_TRUE(ann.game && ben.game) << at;
            EXPECT_GE(ann.game->hitendtime(), deadline);
            phases |= hadEnd ? 4 : Reports::HasHoledOut(ann.Strikes(true)) ? 2 : 1;
        } else if (!ann.game) {
            EXPECT_EQ(Gold(ann), 200) << at;
            ann.Search();
            ben.Search();
        }
        // The push that announces a play-off may have come before the restart. The strokes then tell whether it has
        // begun.
        ann.isPlayoff = ben.isPlayoff = hadGame;
        PlayToTheEnd({&ann, &ben});
        ExpectTheSame(ann, ben);
        ExpectOneFeeAndReward(ann);
        ExpectOneFeeAndReward(ben);
    }
    EXPECT_EQ(phases, 7);
}

TEST_F(Duel, AnUnknownLevelIsRefusedInTheMiddleOfAMatch) {
    Duellist ann(*server, "ann"), ben(*server, "ben");
    StartMatch(ann, ben);
    ann.Search(99);
    Wait(0.5, {&ann});
    EXPECT_EQ(ann.refusals, 1);
    ann.Enter(*server);
    ASSERT_TRUE(ann.game);
    PlayToTheEnd({&ann, &ben});
    ExpectTheSame(ann, ben);
}

// The computer golfer's ball is still on its way into the hole. Until the player has seen it drop, they may strike.
TEST_F(Duel, StrokeIsAcceptedUntilOpponentsBallDrops) {
    Duellist ann(*server, "ann");
    OverridesOf(ann).course = kNoAceCourse;
    ann.Search();
    Wait(7, {&ann});
    ann.Strike();
    Wait(8, {&ann});
    const auto game = server->TheGames().Of(*server->Find(ann.uid), GameKind::Duel);
    auto& strikes = *game->state.mutable_sides(1)->mutable_report()->mutable_strikes();
    strikes.Clear();
    proto::StrikeData& in = *strikes.Add();
    in.set_v(1);
    in.set_m(static_cast<int>(ConfPvpGroundTypeEnum::HOLE));
    in.set_e(LeagueServer::Now() - ann.game->starttime());
    in.set_ee(in.e() + 4000);
    server->After(0, [&](Transaction& transaction) { server->TheGames().Update(transaction, game); });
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
    for (int look = 0; look < 400 && !(ann.end && ben.end); ++look) {
        for (Duellist* const player : {&ann, &ben}) {
            if (!player->end && !player->isWaiting && player->MayStrike()) player->Strike(0.01);
        }
        Wait(0.5, {&ann, &ben});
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
        EXPECT_EQ(ann.peer->SendRequest(ann.Request(0.1)).code, proto::SUCCESS) << stroke;
        ann.Enter(*server);
        EXPECT_EQ(ann.Strikes(true).size(), stroke);
    }
}

TEST_F(Duel, MatchContinuesWhenClockIsSetBackOrMachineSleeps) {
    const struct {
        const char* name;
        void (*happen)();
        bool hasRestart;
    } cases[] = {{"back", [] { SetClockBack(3 * 86'400); }, false},
                 {"back before a start", [] { SetClockBack(3 * 86'400); }, true},
                 {"asleep", [] { Clock::SimulateSleep(600); }, false}};
    for (const auto& [name, happen, hasRestart] : cases) {
        SCOPED_TRACE(name);
        Duellist ann(*server, std::string("ann ") + name), ben(*server, std::string("ben ") + name);
        StartMatch(ann, ben);
        Live(20, {&ann, &ben});
        happen();
        if (hasRestart) {
            ann.peer.reset();
            ben.peer.reset();
            Start();
        } else {
            Wait(1, {&ann, &ben});
            // The server closes the connections, so that both players log in again and get new deadlines.
            EXPECT_TRUE(ann.peer->closed && ben.peer->closed);
        }
        ann.Enter(*server);
        ben.Enter(*server);
        ASSERT_TRUE(ann.game && ben.game);
        EXPECT_LE(ann.game->hitendtime(), LeagueServer::Now() + 60'000);
        PlayToTheEnd({&ann, &ben});
        ExpectTheSame(ann, ben);
        ExpectOneFeeAndReward(ann);
        ExpectOneFeeAndReward(ben);
        EXPECT_EQ(ann.refusals + ben.refusals, 0);
        EXPECT_EQ(std::ranges::count(ann.Strikes(true), proto::StrikeData::TIMEOUT, &proto::StrikeData::error), 0);
    }
}

// The clock is set back while the server waits. No request comes, so it is up to the server's own timers to notice.
TEST_F(Duel, MatchKeepsItsAgeWhenClockIsSetBack) {
    Duellist ann(*server, "ann"), ben(*server, "ben");
    StartMatch(ann, ben);
    Live(20, {&ann, &ben});
    const auto age = [&] { return LeagueServer::Now() - ann.game->starttime(); };
    const std::int64_t before = age();
    server->After(0.05, [](Transaction&) {});
    std::jthread hand([] {
        std::this_thread::sleep_for(std::chrono::milliseconds(10));
        SetClockBack(3600);
        Clock::Advance(2);
    });
    server->Work(1);
    hand.join();
    server->Work();
    ann.Enter(*server);
    ASSERT_TRUE(ann.game);
    EXPECT_NEAR(static_cast<double>(age()), static_cast<double>(before), 3000);
}

// Plays one match after another, in which one player's connection breaks one message later each time.
TEST_F(DuelReconnect, MatchFinishesWhereverConnectionBreaks) {
    int cuts = 0;
    for (const bool isAnn : {true, false}) {
        for (int message = 0, isCut = true; isCut; ++message) {
            const std::string number = std::to_string(isAnn) + std::to_string(message);
            Duellist ann(*server, "ann" + number), ben(*server, "ben" + number);
            OverridesOf(ann).holesOut = OverridesOf(ben).holesOut = true;
            Duellist& cut = isAnn ? ann : ben;
            cut.breaksAfter = message;
            ann.Search();
            ben.Search();
            double waited = 0;
            Live(600, {&ann, &ben}, [&] {
                waited += 0.5;
                if (!cut.game && !cut.isSearching) cut.Search();
                return ann.end && ben.end;
            });
            isCut = cut.breaksAfter < 0;
            cuts += isCut;
            const auto tell = [](const Duellist& one) {
                return one.game ? LogText(*one.game) : "no match, searching " + std::to_string(one.isSearching);
            };
            ASSERT_TRUE(ann.end && ben.end) << number << "\n" << tell(ann) << "\n" << tell(ben);
            if (!isCut) break;
            EXPECT_LT(waited, 180) << number;
            ExpectTheSame(ann, ben);
            ExpectOneFeeAndReward(ann);
            ExpectOneFeeAndReward(ben);
        }
    }
    EXPECT_GE(cuts, 20);
}

TEST_F(DuelRequests, InvalidRequestsChangeNothing) {
    Duellist ann(*server, "ann"), ben(*server, "ben"), eve(*server, "eve");
    proto::Match1V1StrikeReq early;
    early.set_vsid(1);
    EXPECT_EQ(ann.peer->SendRequest(early).code, proto::FAIL);
    EXPECT_EQ(ann.peer->SendRequest(proto::Match1V1GameInfoReq()).code, proto::FAIL);
    proto::Match1V1LevelRewardReq box;
    box.set_matchid(600001);
    EXPECT_EQ(ann.peer->SendRequest(box).code, proto::FAIL);
    StartMatch(ann, ben);

    const auto sound = ann.Request();
    const auto with = [&](auto set) {
        auto request = sound;
        set(request);
        return request;
    };
    const std::pair<const char*, proto::Match1V1StrikeReq> rows[] = {
        {"foreign club", with([](auto& r) { r.set_clubid(100011); })},
        {"no club", with([](auto& r) { r.set_clubid(7); })},
        {"another ball", with([](auto& r) { r.set_ballid(300002); })},
        {"900 %", with([](auto& r) { r.set_strength(900'000'000); })},
        {"116 %", with([](auto& r) { r.set_strength(116'000'000); })},
        {"pulled the other way", with([](auto& r) { r.set_strength(-1); })},
        {"backwards", with([](auto& r) {
             r.set_angle(r.angle() > 180'000'000 ? r.angle() - 180'000'000 : r.angle() + 180'000'000);
         })},
        {"another match", with([](auto& r) { r.set_vsid(r.vsid() + 1); })}};
    const auto records = ann.peer->records;
    for (const auto& [name, request] : rows) EXPECT_EQ(ann.peer->SendRequest(request).code, proto::FAIL) << name;
    EXPECT_EQ(eve.peer->SendRequest(sound).code, proto::FAIL) << "somebody else's match";
    EXPECT_TRUE(Equal(ann.peer->records, records));

    ann.peer->Send(sound);
    ann.peer->Send(sound);
    EXPECT_EQ(ann.peer->Await(proto::ID_MATCH_1V1_STRIKE)->msgCode, 0);
    EXPECT_EQ(ann.peer->Await(proto::ID_MATCH_1V1_STRIKE)->msgCode, proto::FAIL) << "two strokes at the same time";

    ann.peer->SendRequest(proto::Match1V1GameInfoReq());
    ann.Enter(*server);
    EXPECT_EQ(ann.Strikes(true).size(), 1);
    PlayToTheEnd({&ann, &ben});
    auto late = sound;
    EXPECT_EQ(ann.peer->SendRequest(late).code, proto::FAIL) << "after the end";
    ExpectOneFeeAndReward(ann);
}

TEST_F(Duel, LevelRewardIsGrantedOnlyOnce) {
    Duellist ann(*server, "ann");
    for (int wins = 0; wins < 3; ++wins) {
        OverridesOf(ann).holesOut = true;
        OverridesOf(ann).course = kNoAceCourse;
        ann.end = {};
        ann.game = {};
        ann.Search();
        Live(7, {&ann});
        PlayToTheEnd({&ann});
    }
    proto::Match1V1LevelRewardReq box;
    box.set_matchid(600001);
    const auto answered = ann.peer->SendRequest(box);
    ASSERT_EQ(answered.code, 0);
    ASSERT_EQ(answered.reply.rewards_size(), 1);
    EXPECT_EQ(answered.reply.rewards(0).count(), 10);
    EXPECT_EQ(ann.peer->records.user().diamond(), 30);
    EXPECT_EQ(ann.peer->SendRequest(box).code, proto::FAIL);
}

TEST_F(Duel, PlayerFollowingGuideWinsGuidedMatch) {
    Duellist ann(*server, "ann");
    ann.Search(1, true);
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
    ann.peer->Send(ann.Request(1));
    Wait(10, {&ann});
    ASSERT_THAT(Grounds(ann.Strikes(true)), ElementsAre(1));
    ann.peer->Send(ann.Request(0.6));
    Wait(10, {&ann});
    ASSERT_THAT(Grounds(ann.Strikes(true)), ElementsAre(1, 2));
    ann.Enter(*server);  // after a new login the match goes on where it was
    EXPECT_EQ(ann.Strikes(true).size(), 2);
    PlayToTheEnd({&ann});
    EXPECT_EQ(ann.end->winner(), ann.uid);
    EXPECT_GT(ann.peer->records.role().guidebattle(), 0);
    ann.Search(1, true);  // the next match is a normal one
    Wait(8, {&ann});
    EXPECT_FALSE(ann.game->isguide());
}
