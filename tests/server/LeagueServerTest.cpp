/*
 * Runs a real server inside the test process and talks to it through loopback connections, to
 * check logins, renames, saving, backups, restarts and console commands. In all but the last test
 * the server works only while a Peer waits or the test calls Work or PassTime, so the order of
 * events is fixed. SendRequest returns the reply, while messages that came before it end up in
 * `pushes`. StartServer destroys the old server before it opens the same folder again, which is
 * how the tests see what was really saved.
 */
#include "server/LeagueServer.h"

#include <gmock/gmock.h>
#include <proto/proto_achv.pb.h>
#include <proto/proto_battle_pass.pb.h>
#include <proto/proto_conquest_course.pb.h>
#include <proto/proto_match_1v1.pb.h>
#include <proto/proto_match_birdie.pb.h>
#include <proto/proto_match_green.pb.h>
#include <proto/proto_match_weekly.pb.h>
#include <proto/proto_shop.pb.h>
#include <sys/resource.h>

#include <csignal>
#include <filesystem>
#include <fstream>
#include <thread>

#include "engine/base/Device.h"
#include "server/League.h"

using testing::ElementsAre;
using testing::HasSubstr;

namespace {
proto::ChangeNameReq RenameRequest(const std::string& name) {
    proto::ChangeNameReq request;
    request.set_name(name);
    return request;
}
}  // namespace

TEST_F(League, NewPlayerStartsWithDefaultItems) {
    Peer ann(*server, "ann");
    const auto login = ann.Login();
    EXPECT_EQ(login.reply.status(), proto::LoginResp::FIRST_LOGIN);
    EXPECT_EQ(FormatForLog(ann.records.role()),
              "uid: 10000001 name: \"Golfer 1\" icon: \"1\" country: 840 level: 1 cup: 0 exp: 0 win: 0 lose: 0 "
              "guideBattle: 0 ");
    EXPECT_EQ(ann.records.user().gold(), 200);
    EXPECT_EQ(ann.lists.club_size(), 11);
    EXPECT_EQ(PlayerRecords::GetGoodsCount(ann.lists, 300006), 5);
    EXPECT_TRUE(ann.records.achvpoint().has_reward());  // zeros are sent, too

    // The account gets its saved records back, and the next new player gets the next uid, so the
    // numbering doesn't start over with the server.
    StartServer();
    Peer again(*server, "ann"), other(*server, "ben");
    EXPECT_EQ(again.Login().reply.status(), proto::LoginResp::NORMAL);
    EXPECT_TRUE(AreEqual(again.records, ann.records));
    EXPECT_TRUE(AreEqual(again.lists, ann.lists));
    other.Login();
    EXPECT_EQ(other.records.role().uid(), 10'000'002);
}

TEST_F(League, EveryRequestIsAnswered) {
    Peer stranger(*server, "who"), ann(*server, "ann");
    ann.Login();
    std::vector<std::string> before, after;
// Sends each kind of request without any content, once before and once after a login. The
// stranger's list takes only successes, but ann's takes every code except FAIL, so a more specific
// refusal counts as handled there. Both keep their connection for the whole list, so no request
// may close it.
#define ROW(Id, Name, ...)                                                                               \
    if (const auto answered = stranger.SendRequest(proto::Name##Req()); answered.code == proto::SUCCESS) \
        before.push_back(#Name);                                                                         \
    if (const auto answered = ann.SendRequest(proto::Name##Req()); answered.code != proto::FAIL)         \
        after.push_back(#Name);                                                                          \
    EXPECT_FALSE(stranger.closed || ann.closed) << #Name;
    LEAGUE_EXCHANGES(ROW)
#undef ROW
    EXPECT_THAT(before, ElementsAre("Test", "Heartbeat"));
    EXPECT_THAT(after, ElementsAre("Test", "Heartbeat", "HaveRead", "SetPushToken", "SetPush", "SetLanguage",
                                   "ChangeCountry", "GetCupRank", "Match1V1Cancel", "MatchWeeklyStart",
                                   "MatchWeeklyInfo", "MatchWeeklyGameInfo", "GetConquestCourseRank", "MatchBirdieInfo",
                                   "MatchGreenStart", "MatchGreenInfo", "MatchGreenGameInfo"));
    EXPECT_THAT(log.TakeLines(), ElementsAre());  // a refused request is not logged as an error
}

TEST_F(League, DataChangeIsSentBeforeReply) {
    Peer ann(*server, "ann"), ben(*server, "ben");
    ann.Login();
    ben.Login();
    // The rows run in order on one player, and each accepted name stays until the next one. "änne"
    // is accepted right after "Änne" because a player's own name is no conflict, while "gOLFER 2"
    // collides with ben's default name despite the different case. The joiner U+200C is refused at
    // the end of a name but accepted inside it. The last name has 15 characters but 45 bytes, so
    // the length isn't measured in bytes.
    const struct {
        const char* name;
        int code;
    } rows[] = {{"An", proto::FAIL},
                {"Ann\n", proto::FAIL},
                {"Seventeen letters", proto::FAIL},
                {"<size=99>W", proto::FAIL},
                {" Ann ", proto::FAIL},
                {"...", proto::FAIL},
                {"\u200B\u200B\u200B", proto::FAIL},  // invisible characters
                {"\u3164\u3164\u3164", proto::FAIL},
                {"نیاز\u200C", proto::FAIL},
                {"Golfe\u0301r", proto::FAIL},  // looks like "Golfér"
                {"نی\u200Cاز", proto::SUCCESS},
                {"क्\u200Dषमा", proto::SUCCESS},
                {"Änne", proto::SUCCESS},
                {"änne", proto::SUCCESS},
                {"Golfer 2", proto::SAME_NAME},
                {"gOLFER 2", proto::SAME_NAME},
                {"ゴルファーゴルファーゴルファー", proto::SUCCESS}};
    for (const auto& row : rows) {
        ann.pushes.clear();
        EXPECT_EQ(ann.SendRequest(RenameRequest(row.name)).code, row.code) << row.name;
        // SendRequest stops reading at the reply, so a change found in `pushes` at this point must
        // have come before it. A refused name sends no change at all.
        EXPECT_EQ(ann.pushes.size(), row.code == proto::SUCCESS ? 1u : 0u);
        if (row.code != proto::SUCCESS) continue;
        EXPECT_EQ(ann.records.role().name(), row.name);
    }
    EXPECT_EQ(ben.SendRequest(RenameRequest("GOLFER 1")).code, proto::SUCCESS);  // ann no longer uses this name
}

TEST_F(League, ClientOfAnotherVersionIsRefused) {
    const std::pair<const char*, int> rows[] = {{"0.9.12", proto::REQUIRE_LATEST_VERSION},
                                                {"99.0", proto::FAIL},
                                                {Device::Info().version.c_str(), proto::SUCCESS}};
    for (const auto& [version, code] : rows) {
        Peer ann(*server, "ann");
        // Built by hand because Peer::Login sends no version. The key is the one that the fixture
        // gives to the server.
        proto::LoginReq request;
        request.set_accountid(ScrambleAccountId("ann", "key"));
        request.set_version(version);
        EXPECT_EQ(ann.SendRequest(request).code, code) << version;
    }
}

TEST_F(League, BurstOfRequestsDoesNotDelayOtherClients) {
    int handled = 0;
    // Replaces the normal handler with one that counts, so the test can see how much of the burst
    // each step has handled.
    server->On<proto::TestReq>([&](auto&&...) {
        ++handled;
        return proto::SUCCESS;
    });
    Peer loud(*server, "who"), ann(*server, "ann");
    ann.Login();
    std::string burst;
    while (burst.size() < 100'000) burst += SocketData{proto::ID_TEST, 0, {}}.ToWire();
    loud.SendBytes(burst);
    // Sent after the whole burst, but it has to be answered while most of the burst is still
    // waiting.
    ann.Send(proto::HeartbeatReq());
    for (int transaction = 0; transaction < 3; ++transaction) server->Work();
    // Checked before ann.Receive(), which lets the server work once more and would raise the
    // count.
    EXPECT_LT(handled, 1000);
    ann.Receive();
    ASSERT_FALSE(ann.frames.empty());
    EXPECT_EQ(ann.frames.front().msgId, proto::ID_HEART_BEAT);
    for (int transaction = 0; transaction < 100; ++transaction) server->Work();
    // These frames have no content, so dividing the size of the burst by the header size gives the
    // number of requests sent.
    EXPECT_EQ(handled, static_cast<int>(burst.size() / SocketData::kHeaderBytes));  // no request is lost
}

TEST_F(League, ConnectionsWithoutLoginLeaveRoomForPlayers) {
    rlimit normalLimit{};
    getrlimit(RLIMIT_NOFILE, &normalLimit);
    // Both ends of a connection belong to this process, so 100 strangers would take 200 of these
    // 300 descriptors if the server kept them all. Only the soft limit is lowered, as a process
    // may raise that again.
    const rlimit smallLimit{300, normalLimit.rlim_max};
    setrlimit(RLIMIT_NOFILE, &smallLimit);
    {
        Peer ann(*server, "ann");
        ann.Login();
        asio::io_context context;
        std::deque<asio::ip::tcp::socket> strangers;
        for (int i = 0; i < 100; ++i) {
            strangers.emplace_back(context).connect(
                {asio::ip::address_v4::loopback(), static_cast<asio::ip::port_type>(server->Port())});
            // Lets the server accept each stranger before the next one connects, so it knows which
            // is the oldest.
            server->Work();
        }
        Peer ben(*server, "ben");
        EXPECT_EQ(ben.Login().code, proto::SUCCESS);
        EXPECT_EQ(ann.SendRequest(RenameRequest("Annabel")).code, proto::SUCCESS);
        char byte = 0;
        std::error_code error;
        // This socket blocks, so the test would hang here if the server had kept the connection
        // open.
        strangers.front().read_some(asio::buffer(&byte, 1), error);
        EXPECT_EQ(error, asio::error::eof);  // the oldest connection was closed
    }
    // The limit holds for the whole process, so later tests would run with it, too.
    setrlimit(RLIMIT_NOFILE, &normalLimit);
}

TEST_F(League, SecondLoginDisconnectsFirstClient) {
    Peer first(*server, "ann"), second(*server, "ann");
    first.Login();
    first.Login();  // over the same connection, so nobody has to leave
    EXPECT_TRUE(first.pushes.empty());
    second.Login();
    EXPECT_TRUE(first.Await(proto::ID_NOTIFY_KICK_OUT));
    // The first client has lost its player at once, although its connection is still open.
    EXPECT_EQ(first.SendRequest(RenameRequest("Thief")).code, proto::FAIL);
    // The connection stays open for a while, so the client can still read why it has to leave. It
    // must be open after 4 seconds and closed after 6.
    PassTime(4, {&first});
    EXPECT_FALSE(first.closed);
    PassTime(2, {&first, &second});
    EXPECT_TRUE(first.closed);
    EXPECT_EQ(second.SendRequest(RenameRequest("Owner")).code, proto::SUCCESS);
}

TEST_F(League, SilentClientIsDisconnectedUnlessMachineSlept) {
    Peer stranger(*server, "who"), ann(*server, "ann");
    ann.Login();
    // The clock jumps without any work in between. The server must not take this hour for silence,
    // or it would drop everyone when the machine wakes up.
    Clock::Advance(3600);  // the device slept
    PassTime(1, {&stranger, &ann});
    EXPECT_FALSE(stranger.closed || ann.closed);
    // Receive only reads, so both clients stay silent. The stranger is closed within 32 seconds,
    // but ann, who has logged in, is still connected after 87 and closed by 92.
    PassTime(31, {&stranger, &ann});
    EXPECT_TRUE(stranger.closed);
    PassTime(55, {&ann});
    EXPECT_FALSE(ann.closed);
    PassTime(5, {&ann});
    EXPECT_TRUE(ann.closed);
}

TEST_F(League, ThrowingHandlerChangesNothing) {
    // Changes the player's goods and begins a round before it throws, so both have to be undone.
    server->On<proto::OpenDevelopReq>([this](Transaction& transaction, auto&&...) -> proto::RetCode {
        transaction.Grant("1:1:500|2:300002:1");
        server->TheGames().Begin(transaction, GameKind::Green, {transaction.Sender()});
        throw std::runtime_error("a fault");
    });
    server->On<proto::UpgradeBattlePassReq>([](Transaction& transaction, auto&&...) {
        transaction.Grant("1:1:500|1:1:1|2:300002:1|2:300001:4|3:100001:1|4:300003:1");
        return proto::SUCCESS;
    });
    Peer ann(*server, "ann"), ben(*server, "ben");
    ann.Login();
    ben.Login();
    EXPECT_EQ(ann.SendRequest(proto::OpenDevelopReq()).code, proto::SERVER_FAIL);
    EXPECT_THAT(log.TakeLines(), ElementsAre(HasSubstr("a fault")));
    EXPECT_EQ(ann.records.user().gold(), 200);
    // The round begun by the failed request must be gone from the list of games, too, not only
    // from the player's records.
    EXPECT_FALSE(server->TheGames().FindLatest(*server->FindPlayer(ann.records.role().uid()), GameKind::Green));
    EXPECT_EQ(ann.SendRequest(proto::UpgradeBattlePassReq()).code, proto::SUCCESS);
    // Both gold entries count: 200 + 500 + 1 = 701. If the failed request had left its grant
    // behind, this would be 1201.
    EXPECT_EQ(ann.records.user().gold(), 701);
    EXPECT_EQ(PlayerRecords::GetGoodsCount(ann.lists, 300002), 4);
    EXPECT_EQ(PlayerRecords::GetGoodsCount(ann.lists, 300001), 4);
    EXPECT_EQ(PlayerRecords::GetBallCount(ann.lists, 300003), 3);
    EXPECT_EQ(ann.lists.club_size(), 11);
    EXPECT_EQ(ben.records.user().gold(), 200);

    const auto records = ann.records;
    const auto lists = ann.lists;
    StartServer();  // confirmed changes survive a restart
    Peer again(*server, "ann");
    again.Login();
    EXPECT_TRUE(AreEqual(again.records, records));
    EXPECT_TRUE(AreEqual(again.lists, lists));
}

TEST_F(League, FullDiskRefusesChangesButKeepsSavedData) {
    Peer ann(*server, "ann");
    ann.Login();
    ann.pushes.clear();
    {
        // With a limit of 0 bytes, writing to files fails. FullDisk also ignores SIGXFSZ, which
        // would otherwise end the test process instead of letting the write return an error.
        const FullDisk fullDisk;
        EXPECT_EQ(ann.SendRequest(RenameRequest("Annabel")).code, proto::SERVER_FAIL);
        SetDay(23);  // the first login of a day has to be saved
        Peer second(*server, "ann");
        EXPECT_EQ(second.Login().code, proto::SERVER_FAIL);
    }
    // A change that couldn't be saved must not be shown to the client, as it would be gone after a
    // restart.
    EXPECT_TRUE(ann.pushes.empty());
    EXPECT_THAT(log.TakeLines(), ElementsAre(HasSubstr("takes no changes"), HasSubstr("takes no changes")));

    // Long enough for a client that was sent away to be closed, as
    // SecondLoginDisconnectsFirstClient shows.
    PassTime(6, {&ann});
    EXPECT_FALSE(ann.closed) << "a login that failed has sent the first client away";
    // The same server accepts changes again as soon as there is room, without a restart.
    EXPECT_EQ(ann.SendRequest(RenameRequest("Annabel")).code, proto::SUCCESS);
    StartServer();
    Peer again(*server, "ann");
    again.Login();
    EXPECT_EQ(again.records.role().name(), "Annabel");
}

TEST_F(League, OnlyOneServerOpensFileAndDamagedFileIsReplaced) {
    try {
        // The fixture's server has this folder open. A second one would change the same file, so
        // its constructor has to throw.
        LeagueServer second({.folder = folder / "League"});
        FAIL();
    } catch (const std::runtime_error& error) {
        EXPECT_THAT(error.what(), HasSubstr("Another server is using"));
    }
    try {
        // This folder is free, so only the port that is already taken can make the constructor
        // fail.
        LeagueServer second({.folder = folder / "Other", .port = server->Port()});
        FAIL();
    } catch (const std::runtime_error& error) {
        EXPECT_THAT(error.what(), HasSubstr("cannot be used"));
    }
    server.reset();
    std::ofstream(folder / "League/league.db") << "nonsense, and enough of it to be no empty file";
    StartServer();
    // The damaged file is kept under another name instead of being overwritten.
    EXPECT_TRUE(std::filesystem::exists(folder / "League/league.db.bad"));
    Peer ann(*server, "ann");
    // No time has passed, so there is no backup to fall back on and everything is lost. The player
    // is told so once: the second login reports nothing.
    EXPECT_EQ(ann.Login().reply.lost(), proto::LoginResp::EVERYTHING);
    EXPECT_EQ(ann.Login().reply.lost(), proto::LoginResp::NOTHING);
}

TEST_F(League, BackupReplacesDamagedFile) {
    const std::string file = folder / "League/league.db", savedFolder = folder / "kept";
    std::int64_t round = 0;
    {
        Peer ann(*server, "ann");
        ann.Login();
        ann.SendRequest(RenameRequest("Ann"));
        round = ann.SendRequest(proto::MatchWeeklyStartReq()).reply.info().vsid();
        // Gives the server time to make its backup, which then contains the name "Ann" and the
        // weekly round.
        PassTime(2, {&ann});
        ann.SendRequest(RenameRequest("Annabel"));  // this name is not in the backup
        // Copied while the server runs, so this folder looks as if the server had been killed at
        // this moment.
        std::filesystem::copy(folder / "League", folder / "killed");
    }
    // Without the write-ahead log, only what has reached the main file is left. The name must be
    // found there, so a lost log can't take older changes with it.
    std::filesystem::remove(folder / "killed/league.db-wal");
    EXPECT_TRUE(Store(folder / "killed").IsNameTaken("ann")) << "only the last changes are in the log";
    // The server has to be closed before the copy, so that the kept folder is complete and each
    // damage case starts from the same files.
    server.reset();
    std::filesystem::copy(folder / "League", savedFolder);
    const std::pair<const char*, std::function<void()>> damageCases[] = {
        {"cut", [&] { std::filesystem::resize_file(file, std::filesystem::file_size(file) / 2); }},
        {"empty", [&] { std::filesystem::resize_file(file, 0); }},
        {"gone", [&] { std::filesystem::remove(file); }},
        {"nonsense", [&] { std::ofstream(file) << std::string(10'000, '?'); }}};
    for (const auto& [name, damage] : damageCases) {
        server.reset();
        std::filesystem::remove_all(folder / "League");
        std::filesystem::copy(savedFolder, folder / "League");
        damage();
        Clock::Advance(3600);
        StartServer();
        // The first start after the damage reports the loss and the second doesn't, so the server
        // also has to save that it has told the player.
        for (const auto lost : {proto::LoginResp::SINCE_COPY, proto::LoginResp::NOTHING}) {
            Peer ann(*server, "ann");
            const auto login = ann.Login().reply;
            EXPECT_EQ(login.lost(), lost) << name;
            EXPECT_EQ(ann.records.role().name(), "Ann") << name;
            EXPECT_EQ(login.matchweeklygame().vsid(), round) << name;
            // The clock moves on by an hour in each case, but the backup stays the same. With an
            // unchanged start time the difference would grow from case to case, while here it has
            // to stay between 0 and 4000.
            EXPECT_NEAR(static_cast<double>(LeagueServer::Now() - login.matchweeklygame().starttime()), 2000, 2000);
            StartServer();
        }
    }
}

TEST_F(League, FullDiskKeepsOlderBackup) {
    // Makes the first backup, which the failed attempts below must leave as it is.
    PassTime(2);
    const std::string backup = folder / "League/league.db.old";
    const auto before = Files::Read(backup);
    ASSERT_TRUE(before);
    {
        // Unlike a limit of 0, this lets a file grow up to 8192 bytes, so a copy can begin and
        // then fail.
        const FullDisk fullDisk(8192);
        for (int hour = 0; hour < 24; ++hour) PassTime(3600);
    }
    // One message for the whole day, not one for each step of the clock.
    EXPECT_THAT(printed, ElementsAre(HasSubstr("cannot be copied")));
    EXPECT_EQ(Files::Read(backup), before);
    // An unfinished copy must not be left behind, as it would take up room on a disk that has
    // none.
    EXPECT_FALSE(std::filesystem::exists(folder / "League/league.db.new"));
}

TEST_F(League, FailedRestartIsRetried) {
    server->QueueCommand("restart");
    server->Work();
    {
        // Holds the file open, so the server can't open it again until this block ends.
        const Store other(folder / "League");
        PassTime(3);
        // The constructor throws if nobody listens on the port, so clients must still be able to
        // connect while the restart is failing.
        Peer ann(*server, "ann");
        EXPECT_FALSE(ann.Login().arrived);
        EXPECT_TRUE(ann.closed);  // immediately, not only after a time-out
    }
    {
        // The file is free again, but now the server can't write, which is a second reason for the
        // restart to fail.
        const FullDisk fullDisk;
        PassTime(3);
    }
    PassTime(1.5);
    Peer ann(*server, "ann");
    EXPECT_TRUE(ann.Login().arrived);
    // Each reason is printed once, although the server worked six times within each of the
    // 3-second waits.
    EXPECT_THAT(printed,
                ElementsAre(HasSubstr("Another server is using"), HasSubstr("takes no changes"), HasSubstr("is here")));
}

TEST_F(League, DamagedRecordsAffectOnlyTheirPlayer) {
    for (const bool hasBackup : {false, true}) {
        std::int64_t uid = 0;
        // A different name in each pass, so the second pass doesn't find the player whom the first
        // one left behind.
        const std::string name = "ann " + std::to_string(hasBackup);
        {
            Peer ann(*server, name), ben(*server, "ben");
            ben.Login();
            ann.Login();
            // She can return to this round after the restart.
            EXPECT_EQ(ann.SendRequest(proto::MatchWeeklyStartReq()).code, proto::SUCCESS);
            uid = ann.records.role().uid();
            if (hasBackup) PassTime(2, {&ann, &ben});
        }
        server.reset();
        {
            // The server must be closed by now, because only one Store can have the file open.
            Store store(folder / "League");
            Account account = store.Find(uid).value();
            account.records = "\xff";
            store.Save(account);
            ASSERT_TRUE(store.Commit());
        }
        StartServer();
        if (hasBackup) PassTime(2);  // the next backup must still contain her records
        for (int start = 0; start < 2; ++start) {
            Peer ann(*server, name), ben(*server, "ben");
            EXPECT_EQ(ben.Login().reply.status(), proto::LoginResp::NORMAL);
            const auto login = ann.Login().reply;
            // Without a backup, ann starts again as a new player with another uid and without her
            // round. With one, she gets back her uid and her round and loses only what came after
            // the copy. Ben logs in normally in both cases.
            const bool isNew = start == 0 && !hasBackup;
            EXPECT_EQ(login.status(), isNew ? proto::LoginResp::FIRST_LOGIN : proto::LoginResp::NORMAL);
            EXPECT_EQ(login.lost(), start   ? proto::LoginResp::NOTHING
                                    : isNew ? proto::LoginResp::EVERYTHING
                                            : proto::LoginResp::SINCE_COPY);
            EXPECT_EQ(login.has_matchweeklygame(), hasBackup);
            EXPECT_EQ(ann.records.role().uid() == uid, hasBackup);
            StartServer();
        }
    }
}

TEST_F(League, ConsoleCommandsSimulateConnectionErrors) {
    Peer ann(*server, "ann"), ben(*server, "ben");
    ann.Login();
    ben.Login();
    for (const char* nonsense : {"", "hello", "give", "give gold", "code 5"})
        EXPECT_FALSE(server->QueueCommand(nonsense)) << nonsense;

    // Both commands have a known name but a bad number. They are reported in `printed` once the
    // server works, and the gold below shows that the next command still runs.
    server->QueueCommand("code 1.5 100");  // refused, without an effect on the next command
    server->QueueCommand("delay " + std::string(400, '9'));
    // The name may contain a space. Only ben gets the gold: 200 + 500 = 700.
    EXPECT_TRUE(server->QueueCommand("give 1:1:500 Golfer 2"));
    PassTime(0.5, {&ann, &ben});
    EXPECT_EQ(ann.records.user().gold(), 200);
    EXPECT_EQ(ben.records.user().gold(), 700);

    EXPECT_TRUE(server->QueueCommand("code 5 100"));
    PassTime(0.5);
    // The simulated code is used up by this reply, so the same request succeeds on the next line.
    EXPECT_EQ(ann.SendRequest(RenameRequest("Ann")).code, 100);
    EXPECT_EQ(ann.SendRequest(RenameRequest("Ann")).code, 0);

    server->QueueCommand("mute Ann");
    PassTime(0.5);
    EXPECT_FALSE(ann.SendRequest(proto::TestReq()).arrived);
    EXPECT_TRUE(ben.SendRequest(proto::TestReq()).arrived);
    // Longer than the server waits for a silent player: ben is dropped meanwhile, as the printed
    // lines show. Ann is muted, so her silence doesn't count.
    PassTime(100, {&ann});
    EXPECT_FALSE(ann.closed);
    server->QueueCommand("unmute");
    // The reply to the muted request was only held back, and it arrives now without another
    // request.
    EXPECT_TRUE(ann.Await(proto::ID_TEST));

    server->QueueCommand("drop Ann");
    PassTime(1, {&ann});
    EXPECT_TRUE(ann.closed);
    server->QueueCommand("who");
    PassTime(0.5);
    EXPECT_THAT(printed, ElementsAre("Golfer 1 is here", "Golfer 2 is here", "not a whole number: 1.5",
                                     testing::StartsWith("not a number: 99"), "Golfer 2 has fallen silent",
                                     "Ann was dropped", "nobody is here"));
}

TEST_F(League, ServerCanStartAndStopOnItsOwnThread) {
    Clock::Reset();  // real time, as when the game runs in a window
    // Closes the fixture's server, which isn't used here. The Peer below must not let a server
    // work, as that happens on the other thread.
    server.reset();
    for (int start = 0; start < 100; ++start) {
        // Dividing by 3 here and by 2 below gives every mix of late opening and restart within six
        // starts.
        LeagueServer localServer({.folder = folder / "Own", .accountKey = "key", .opensOnFirstWork = start % 3 > 0});
        // Declared after the server, so it is destroyed first: it asks Run to stop and joins the
        // thread while the server still exists.
        std::jthread thread([&](std::stop_token stop) { localServer.Run(stop); });
        // Port() has to give a port that accepts connections even if the server opens only on its
        // first work.
        Peer ann(localServer.Port(), "key", "ann", [] { std::this_thread::sleep_for(std::chrono::microseconds(50)); });
        ASSERT_TRUE(ann.Login().arrived);
        localServer.QueueCommand("give 1:1:1");
        if (start % 2) localServer.QueueCommand("restart");  // may come while the server ends
        // Asked from this thread while the restart may be under way on the other one. A port must
        // be known even then.
        ASSERT_GT(localServer.Port(), 0);
    }
}
