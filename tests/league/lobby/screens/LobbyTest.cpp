// Checks what the lobby and its tab bar show when something changes.
#include "core/ActionManager.h"
#include "core/TimeUtils.h"
#include "data/conf/ConfPvpMatches.h"
#include "league/lobby/screens/LGMainUI.h"
#include "league/lobby/screens/LGNavigationUI.h"
#include "league/screens/LeagueScreensTest.h"

namespace {
class Lobby : public LeagueScreensTest {
protected:
    void SetUp() override {
        LeagueScreensTest::SetUp();
        ASSERT_TRUE(Enter("ann"));
        Pass(1);
    }
    void Order(const std::string& order) {
        ASSERT_TRUE(server->QueueCommand(order));
        Pass(0.3);
    }
    // Sets the cups of the first level, as matches would.
    void SetLevelCups(int cups) {
        server->After(0, [this, cups](Transaction& transaction) {
            const int level = ConfTable<ConfPvpMatch1vs1>().GetList().front().Id;
            auto& record = transaction.Edit(Me(), &proto::UpdateListData::mutable_rolematch1v1,
                                            [=](const auto& one) { return one.matchid() == level; });
            record.set_matchid(level);
            record.set_cup(cups);
        });
        Pass(0.3);
    }
    static LGMainUI& Main() { return *Get<LGMainUI>(); }
    static LGNavigationUI& Tabs() { return *Get<LGNavigationUI>(); }
};
}  // namespace

TEST_F(Lobby, FollowsThePlayersRecords) {
    const auto dots = [] {
        return std::vector<bool>{Main().battlePassRedDot->ActiveSelf(), Tabs().equipRedDot->ActiveSelf(),
                                 Tabs().achvRedDot->ActiveSelf(), Tabs().mainRedDot->ActiveSelf()};
    };
    using testing::ElementsAre;
    EXPECT_TRUE(Main().questBtnRedDot->ActiveSelf()) << "logging in completes a quest";
    EXPECT_THAT(dots(), ElementsAre(false, false, false, false));
    Order("give 1:5:1000");
    EXPECT_THAT(dots(), ElementsAre(true, false, false, false));
    Order("give 2:303001:5");
    EXPECT_THAT(dots(), ElementsAre(true, true, false, false));
    Order("count 10001 10");
    EXPECT_THAT(dots(), ElementsAre(true, true, true, false));
    const int needed = ConfTable<ConfPvpMatch1vs1>().GetList().front().ReqTrophy;
    SetLevelCups(needed - 1);
    EXPECT_THAT(dots(), ElementsAre(true, true, true, false));
    SetLevelCups(needed);
    EXPECT_THAT(dots(), ElementsAre(true, true, true, true));
    Order("give 2:303001:-5");
    EXPECT_THAT(dots(), ElementsAre(true, false, true, true));

    const std::string title = Main().titleContentText->text;
    Order("give 1:3:1234|1:4:100000");
    EXPECT_EQ(Main().myCupNumText->text, "1,234");
    EXPECT_NE(Main().titleContentText->text.Get(), title);
}

TEST_F(Lobby, CoinsFlyAndCounterEndsOnTheRightSum) {
    for (const auto& [level, coins] : {std::pair(1, 5), {4, 8}, {7, 15}}) {
        Order("give 1:1:500");
        ActionManager::LGMain::NeedPlayCoinAddAmin.Raise(Main().modes->GetNode(), level, 500);
        Pass(0.6);
        EXPECT_EQ(Main().coinFlyRoot->GetNode()->GetAllInChildren<LGCoinFlyItem>().size(), coins) << level;
        const std::string sum = Utility::ChangeThousandsSeparator(LG::Data().UpdateData().user().gold());
        EXPECT_NE(Main().lGAllResourceItem->moneyText->text.Get(), sum) << level;
        Pass(5);
        EXPECT_EQ(Main().lGAllResourceItem->moneyText->text, sum) << level;
        EXPECT_TRUE(Main().coinFlyRoot->GetNode()->GetAllInChildren<LGCoinFlyItem>().empty()) << level;
    }
}

// The server is muted before each phase ends: the game must notice the end without a push, and send one request.
TEST_F(Lobby, SeasonIsRequestedOnceWhenAPhaseEnds) {
    // The requests since the last call, without heartbeats.
    const auto requests = [this] {
        const std::string start = "发送请求到服务器：MsgId=";
        std::string names;
        for (const std::string& line : log.Take(LogLevel::Information)) {
            const auto at = line.find(start);
            if (at == line.npos || line.find("HEART_BEAT") != line.npos) continue;
            names += line.substr(at + start.size(), line.find(" ,", at) - at - start.size()) + ' ';
        }
        return names;
    };
    const LGMainWeekly& weekly = *Main().modes->weekly;
    const LGMainBirdie& birdie = *Main().modes->birdie;
    // Only the birdie season must be requested, because the server reports changes of the weekly round in a push.
    const std::string birdies = "ID_MATCH_BIRDIE_INFO ";
    constexpr std::int64_t kHour = 3'600'000, kWeek = 7 * 24 * kHour;
    const struct {
        int hour;  // since the week's Sunday
        const Field<Node>& shown;
        std::string requests;
    } rows[] = {
        {0, weekly.weeklyMatchEndPanel, ""},
        {1, weekly.weeklyMatchOpenSoonPanel, ""},
        {24, weekly.weeklyMatchRankPanel, ""},
        {72, birdie.birdieMatchWaitOpenPanel, birdies},
        {73, birdie.birdieMatchWaitOpenPanel, ""},  // the countdown to the next opening continues
        {96, birdie.birdieMatchFightingPanel, birdies},
    };
    const std::int64_t sunday = (TimeUtils::NowEx() / kWeek + 1) * kWeek + 72 * kHour;  // 1970 began on a Thursday
    for (const auto& row : rows) {
        SCOPED_TRACE(row.hour);
        Clock::Advance(static_cast<double>(sunday + row.hour * kHour - TimeUtils::NowEx()) / 1000 - 30);
        Pass(10);
        Order("mute");
        log.Take();
        Pass(25);
        EXPECT_EQ(requests(), row.requests);
        Order("unmute");
        Pass(5);
        EXPECT_TRUE(row.shown->Active());
    }
}
