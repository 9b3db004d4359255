// Checks what the lobby and its tab bar show when something changes.
#include <proto/proto_match_1v1.pb.h>

#include "core/ActionManager.h"
#include "core/TimeUtils.h"
#include "data/conf/ConfPvpMatches.h"
#include "league/lobby/screens/LGMainUI.h"
#include "league/lobby/screens/LGNavigationUI.h"
#include "league/screens/LeagueScreensTest.h"

namespace {
// Runs the lobby against a server in the same process. Every test starts with one logged-in
// player, changes the player's data through server commands or transactions, and lets time pass
// with RunFor so that the change reaches the client. Then it reads the widgets, or the player's
// gold on the server when the point is that nothing was started.
class Lobby : public LeagueScreensTest {
protected:
    void SetUp() override {
        LeagueScreensTest::SetUp();
        // A failed login is fatal, so googletest skips the test body, which would dereference
        // screens that are not open.
        ASSERT_TRUE(LogIn("ann"));
        RunFor(1);
    }
    // The command is merely queued, so nothing has changed until the RunFor below gives the server
    // and the client time to work. A refused command ends this helper but not the calling test.
    void RunServerCommand(const std::string& command) {
        ASSERT_TRUE(server->QueueCommand(command));
        RunFor(0.3);
    }
    // Sets the cups of the first level, as matches would.
    void SetFirstLevelCups(int cups) {
        server->RunAfter(0, [this, cups](Transaction& transaction) {
            const int level = ConfTable<ConfPvpMatch1vs1>().GetList().front().Id;
            auto& record = transaction.Edit(PlayerOnServer(), &proto::UpdateListData::mutable_rolematch1v1,
                                            [=](const auto& record) { return record.matchid() == level; });
            // The id is written as well, so that the next call finds this record even if Edit had
            // to create it.
            record.set_matchid(level);
            record.set_cup(cups);
        });
        RunFor(0.3);
    }
    // Dereferences the result of the search, so the lobby must be open at each call.
    static LGMainUI& LobbyScreen() { return *FindScreen<LGMainUI>(); }
    static LGNavigationUI& TabBarScreen() { return *FindScreen<LGNavigationUI>(); }
};
}  // namespace

TEST_F(Lobby, ShowsChangesOfPlayersRecords) {
    // Fixes the order used in the expectations below: battle pass, equipment, achievements, main
    // tab. All four are compared after a change, so a dot that lights for the wrong reason also
    // fails.
    const auto redDots = [] {
        return std::vector<bool>{LobbyScreen().battlePassRedDot->IsActiveSelf(),
                                 TabBarScreen().equipRedDot->IsActiveSelf(), TabBarScreen().achvRedDot->IsActiveSelf(),
                                 TabBarScreen().mainRedDot->IsActiveSelf()};
    };
    using testing::ElementsAre;
    EXPECT_TRUE(LobbyScreen().questBtnRedDot->IsActiveSelf()) << "logging in completes a quest";
    EXPECT_THAT(redDots(), ElementsAre(false, false, false, false));
    RunServerCommand("give 1:5:1000");
    EXPECT_THAT(redDots(), ElementsAre(true, false, false, false));
    RunServerCommand("give 2:303001:5");
    EXPECT_THAT(redDots(), ElementsAre(true, true, false, false));
    RunServerCommand("count 10001 10");
    EXPECT_THAT(redDots(), ElementsAre(true, true, true, false));
    // The limit is inclusive: one cup short leaves the main dot dark, the exact number lights it.
    const int requiredCups = ConfTable<ConfPvpMatch1vs1>().GetList().front().ReqTrophy;
    SetFirstLevelCups(requiredCups - 1);
    EXPECT_THAT(redDots(), ElementsAre(true, true, true, false));
    SetFirstLevelCups(requiredCups);
    EXPECT_THAT(redDots(), ElementsAre(true, true, true, true));
    // Takes back the five items given above, because a dot must also go out when its reason is
    // gone.
    RunServerCommand("give 2:303001:-5");
    EXPECT_THAT(redDots(), ElementsAre(true, false, true, true));
    const MainMatchItem& level = *LobbyScreen().lGMainMatchOSA->GetNode()->GetInChildren<MainMatchItem>();
    EXPECT_TRUE(level.cupBoxIcon->IsActive());
    level.cupBoxPanel->Click();
    RunFor(0.3);
    EXPECT_FALSE(level.cupBoxIcon->IsActive() || level.cupBoxPanel->GetNode()->IsActive()) << "the box is open";

    // Kept for comparison, so the test doesn't depend on the wording of the title.
    const std::string title = LobbyScreen().titleContentText->text;
    RunServerCommand("give 1:3:1234|1:4:100000");
    EXPECT_EQ(LobbyScreen().myCupNumText->text, "1,234");
    EXPECT_NE(LobbyScreen().titleContentText->text.Get(), title);
}

// The match ends while the player presses the button that leads back into it.
TEST_F(Lobby, ReturnToFinishedMatchStartsNoNewOne) {
    const auto onGame = [](proto::RetCode, const auto& reply) {
        // The pointer to the game data shares ownership with the reply, which keeps the whole
        // reply alive as long as the game is in use.
        LG::Match().SetCurrentGame({reply, reply->mutable_data()});
    };
    LG::Network().SendMatch1V1Start(1, nullptr);
    RunFor(8);
    LG::Network().SendMatch1V1GameInfo(false, onGame);
    RunFor(0.2);
    LG::Match().ClearAllCachedData();  // the player leaves the match
    // Clearing the cache leaves the id of the unfinished match behind, and with it the test finds
    // the same game on the server. An id of 0 means there is none.
    const std::int64_t id = LG::Match().UnfinishedMatch().vsId;
    ASSERT_NE(id, 0);
    // The loop below moves in steps of 0.05 seconds, so it stops just after the server has marked
    // side 0 as knowing the end. The client must still think the match unfinished at that moment,
    // or the press would not test the race.
    const auto match = server->TheGames().Find(*PlayerOnServer(), id);
    while (!match->state.sides(0).knowsend()) RunFor(0.05);
    EXPECT_TRUE(LG::Match().UnfinishedMatch());
    LobbyScreen().lGMainMatchOSA->GetNode()->GetInChildren<MainMatchItem>()->enterMainMatchButton->Click();
    // Read before time moves on, so that a price paid for a new match would show as a difference.
    const std::int64_t gold = PlayerOnServer()->records.user().gold();
    RunFor(5);
    EXPECT_EQ(PlayerOnServer()->records.user().gold(), gold);
}

TEST_F(Lobby, LateReplyStartsNoMatchWhileThePlayerIsInTheCareer) {
    const std::int64_t gold = PlayerOnServer()->records.user().gold();
    LobbyScreen().lGMainMatchOSA->GetNode()->GetInChildren<MainMatchItem>()->enterMainMatchButton->Click();
    // No time passes between the press and this change of scene, so the reply finds the player
    // already elsewhere.
    LG::Login().EnterScene(LGLoginManager::GameScene::PVE);
    RunFor(8);
    EXPECT_EQ(PlayerOnServer()->records.user().gold(), gold);
}

TEST_F(Lobby, CoinsFlyAndCounterEndsOnTheRightSum) {
    for (const auto& [level, coins] : {std::pair(1, 5), {4, 8}, {7, 15}}) {
        RunServerCommand("give 1:1:500");
        ActionManager::LGMain::NeedPlayCoinAddAmin.Raise(LobbyScreen().modes->GetNode(), level, 500);
        // Long enough for the coins to be in the air, too short for the counter to reach the new
        // sum. Five seconds later the coins must be gone and the counter correct.
        RunFor(0.6);
        EXPECT_EQ(LobbyScreen().coinFlyRoot->GetNode()->GetAllInChildren<LGCoinFlyItem>().size(), coins) << level;
        const std::string goldText = Utility::ChangeThousandsSeparator(LG::Data().UpdateData().user().gold());
        EXPECT_NE(LobbyScreen().lGAllResourceItem->moneyText->text.Get(), goldText) << level;
        RunFor(5);
        EXPECT_EQ(LobbyScreen().lGAllResourceItem->moneyText->text, goldText) << level;
        EXPECT_TRUE(LobbyScreen().coinFlyRoot->GetNode()->GetAllInChildren<LGCoinFlyItem>().empty()) << level;
    }
}

// The server is muted before each phase ends: the game must notice the end without a push, and send one request.
TEST_F(Lobby, SeasonIsRequestedOnceWhenAPhaseEnds) {
    // The requests since the last call, without heartbeats.
    const auto requests = [this] {
        const std::string prefix = "发送请求到服务器：MsgId=";
        std::string names;
        for (const std::string& line : log.TakeLines(LogLevel::Information)) {
            const auto position = line.find(prefix);
            if (position == line.npos || line.find("HEART_BEAT") != line.npos) continue;
            // The name stands between the prefix and the next " ,", and a space is put after it.
            // One birdie request therefore gives "ID_MATCH_BIRDIE_INFO ", and two would give the
            // name twice and fail.
            names += line.substr(position + prefix.size(), line.find(" ,", position) - position - prefix.size()) + ' ';
        }
        return names;
    };
    const WeeklyLobbyCard& weekly = *LobbyScreen().modes->weekly;
    const BirdieLobbyCard& birdie = *LobbyScreen().modes->birdie;
    // Only the birdie season must be requested, because the server reports changes of the weekly round in a push.
    const std::string birdieRequest = "ID_MATCH_BIRDIE_INFO ";
    constexpr std::int64_t kHour = 3'600'000, kWeek = 7 * 24 * kHour;
    // The hours must rise from row to row, because the clock is moved forward to each of them.
    const struct {
        int hour;  // since the week's Sunday
        const Field<Node>& visiblePanel;
        std::string requests;
    } rows[] = {
        {0, weekly.weeklyMatchEndPanel, ""},
        {1, weekly.weeklyMatchOpenSoonPanel, ""},
        {24, weekly.weeklyMatchRankPanel, ""},
        {72, birdie.birdieMatchWaitOpenPanel, birdieRequest},
        {73, birdie.birdieMatchWaitOpenPanel, ""},  // the countdown to the next opening continues
        {96, birdie.birdieMatchFightingPanel, birdieRequest},
    };
    // Weeks counted from 1970 begin on Thursdays, and 72 hours later it is Sunday. On day 10, for
    // example, 10 / 7 + 1 = 2 gives day 14, and three more days give day 17, a Sunday. The result
    // lies more than three days ahead.
    const std::int64_t sunday = (TimeUtils::NowEx() / kWeek + 1) * kWeek + 72 * kHour;  // 1970 began on a Thursday
    for (const auto& row : rows) {
        SCOPED_TRACE(row.hour);
        // Stops 30 seconds before the phase ends. The 10 seconds, the 0.3 of the mute command and
        // the 25 after it lead about 5 seconds past the end, so it falls into the muted time.
        Clock::Advance(static_cast<double>(sunday + row.hour * kHour - TimeUtils::NowEx()) / 1000 - 30);
        RunFor(10);
        RunServerCommand("mute");
        // Drops what was logged so far, so that requests() sees just the muted time.
        log.TakeLines();
        RunFor(25);
        EXPECT_EQ(requests(), row.requests);
        RunServerCommand("unmute");
        RunFor(5);
        EXPECT_TRUE(row.visiblePanel->IsActive());
    }
}
