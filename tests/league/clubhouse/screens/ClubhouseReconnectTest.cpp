// Opens the screens that a player uses between two matches, and presses something on each. This is repeated, and each
// time the connection breaks after another message.
#include "data/conf/ConfPvpEnums.h"
#include "league/clubhouse/screens/LGAchvUI.h"
#include "league/clubhouse/screens/LGBattlePassBuyLevelUI.h"
#include "league/clubhouse/screens/LGBattlePassUI.h"
#include "league/clubhouse/screens/LGClubUpgradeWindow.h"
#include "league/clubhouse/screens/LGEquipUI.h"
#include "league/clubhouse/screens/LGQuestUI.h"
#include "league/clubhouse/screens/LGRankUI.h"
#include "league/clubhouse/screens/LGShopUI.h"
#include "league/lobby/screens/LGMainUI.h"
#include "league/lobby/screens/LGNavigationUI.h"
#include "league/screens/LGBuyGoodsUI.h"
#include "league/screens/LeagueScreensTest.h"

using namespace proto;

namespace {
// The messages in this test that pay for something or claim a reward.
constexpr int kPaidMessageIds[] = {ID_BUY_SHOP_GOODS,
                                   ID_OPEN_BOX,
                                   ID_BUY_GOODS,
                                   ID_UPGRADE_CLUB_STAR,
                                   ID_GET_ACHV_REWARD,
                                   ID_GET_ACHV_POINT_REWARD,
                                   ID_GET_QUEST_REWARD,
                                   ID_UPGRADE_BATTLE_PASS,
                                   ID_CLAIM_BATTLE_PASS_REWARD};

// Works on a real login with a server in the same process. Visit wraps each screen in the same
// steps, so that a break at any point leaves the remaining visits harmless, and VisitAllScreens
// runs once with the break and once without.
class ClubhouseReconnect : public LeagueScreensTest {
protected:
    // Gives the player enough for two visits to all screens, except for the pass points.
    void GrantItemsForTwoVisits() {
        for (const char* command :
             {"give 1:1:1000|1:2:1000|1:5:2500|2:303001:100", "count 10001 100", "count 1003 3", "count 1005 5"})
            server->QueueCommand(command);
        // The commands are only queued, so the game has to run until they are carried out, before
        // the test starts to count messages.
        RunFor(0.3);
    }
    // Opens a screen and presses something, unless the broken connection has closed the league or the screen.
    template <class Screen>
    void Visit(const std::function<void(Screen&)>& press, const ScreenPropertiesPtr& properties = nullptr) {
        if (!IsInLeague()) return;
        ui().ShowPanel<Screen>(properties);
        RunFor(0.7);  // until its buttons have appeared
        // Checked again after the wait, because a break during it can close the panel, and `press`
        // needs its widgets.
        if (ui().IsPanelShow<Screen>()) press(*ui().GetPanel<Screen>());
        RunFor(0.4);
        CloseRewards();
        // The press itself, or a break after it, may have closed the panel already.
        if (ui().IsPanelShow<Screen>()) ui().HidePanel<Screen>();
    }
    void CloseRewards() {
        ui().Frame()->CloseAllWindows(false);
        // Rewards that are still queued would otherwise open over the next screen.
        UIUtil::ClearAllRewardInQueue();
    }
    // On a working connection the presses succeed exactly once for each id in kPaidMessageIds,
    // which the test relies on. A further press that pays with one of these messages would break
    // that count, and one with a new message needs a new id there.
    void VisitAllScreens() {
        Visit<LGMainUI>([](LGMainUI& lobby) { lobby.rankBox->rankButtons[1]->Click(); });
        Visit<LGShopUI>([this](LGShopUI& shop) {
            shop.shopGoldItemList[0]->buyBtn->Click();
            // The second button belongs to what the first click opens, so it needs a moment to
            // appear.
            RunFor(0.2);
            shop.buyOneBtn->Click();
        });
        Visit<LGQuestUI>([](LGQuestUI& screen) { screen.lGQuestItemList[0]->claimButton->Click(); });
        Visit<LGBattlePassUI>([this](LGBattlePassUI& screen) {
            // Read at each visit, because the level can rise between the two and a reward is
            // claimed only once. At level 5 this is row 4.
            const int level = LGBattlePassProgress::Now().currentLevel;
            screen.battlePassOSA->FindViewsHolder(level - 1)->Item()->freeReward->button->Click();
            RunFor(0.4);
            CloseRewards();
            ui().OpenWindow<LGBattlePassBuyLevelUI>();
            RunFor(0.7);
            // The window is missing if the connection broke before it opened.
            if (auto* const window = FindScreen<LGBattlePassBuyLevelUI>()) window->confirmBtn->Click();
        });
        Visit<LGEquipUI>([](LGEquipUI& screen) { screen.selectBallButton->Click(); });
        Visit<LGClubUpgradeWindow>(
            [](LGClubUpgradeWindow& window) { window.upgradeBtn->Click(); },
            std::make_shared<LGClubUpgradeWindowProperties>(&ConfTable<ConfPvpClub>().GetOrThrow(100001)));
        Visit<LGAchvUI>([this](LGAchvUI& screen) {
            screen.GetNode()->GetInChildren<AchvItem>()->titleItem->Click();
            RunFor(0.3);
            // Collected only after the click on the title and the wait, so that rows which appear
            // through it are included.
            const auto awards = screen.GetNode()->GetAllInChildren<AchvItem>();
            const auto claimable =
                std::ranges::find_if(awards, [](auto* row) { return IsActive(row->receiveBtn.Get()); });
            // After a break there may be no row left to claim, and that is no failure here.
            if (claimable != awards.end()) (*claimable)->receiveBtn->Click();
            RunFor(0.4);
            screen.progressPanel->Click();
        });
        Visit<LGRankUI>([](LGRankUI& screen) { screen.matchToggles[1]->on = true; });
        Visit<LGBuyGoodsUI>([](LGBuyGoodsUI& window) { window.buyButton->Click(); },
                            std::make_shared<LGBuyGoodsUIProperties>(static_cast<int>(ConfPvpGoodsEnum::PUTTER_GUIDE)));
    }
    // A loading panel that is still visible means that a list never arrived, for example because
    // its request was lost in the break and not sent again.
    void ExpectLeaderboardsLoaded(const std::string& cutPosition) {
        ui().ShowPanel<LGMainUI>();
        ui().ShowPanel<LGRankUI>();
        RunFor(1);
        EXPECT_FALSE(FindScreen<LGMainUI>()->rankBox->rankLoadingPanel->IsActiveSelf()) << cutPosition;
        EXPECT_FALSE(FindScreen<LGRankUI>()->rankLoadingPanel->IsActiveSelf()) << cutPosition;
        ui().HidePanel<LGRankUI>();
    }
};
}  // namespace

TEST_F(ClubhouseReconnect, NothingIsPaidTwiceAndAllButtonsStillWork) {
    int cutCount = 0, resumedCount = 0;
    for (const bool fromServer : {false, true}) {
        for (const bool isHalfMessage : {false, true}) {
            // Has no end of its own: the break moves back by one message per round until all
            // screens are done before it is reached, which `wasCut` reports below.
            for (int messages = 0;; ++messages) {
                const std::string cutPosition = std::to_string(messages) + (isHalfMessage ? " and a half" : "") +
                                                (fromServer ? " of the server" : " of the game");
                ASSERT_TRUE(LogIn(cutPosition)) << cutPosition;
                GrantItemsForTwoVisits();
                // Cleared after the login and the gifts, so that only the visits count.
                connection.requestCounts.clear();
                connection.BreakAfterFrames(messages, fromServer, isHalfMessage);
                VisitAllScreens();
                // Remembers whether the break came during the visits and breaks the connection in
                // any case, so the last round of each kind tests a reconnect too.
                const bool wasCut = std::exchange(connection.isBroken, true);
                for (const int id : kPaidMessageIds)
                    EXPECT_LE(connection.requestCounts[id], 1) << cutPosition << ": " << id;
                RunFor(20, 0.1);  // by then a reconnect has ended, and an unanswered request has timed out
                // Counts the rounds in which the player came back without a new login.
                resumedCount += IsInLeague();
                if (!IsInLeague()) ASSERT_TRUE(LogIn(cutPosition)) << cutPosition;
                // Whatever the break interrupted, game and server must agree again before the
                // second visit.
                EXPECT_TRUE(AreEqual(LG::Data().UpdateData(), PlayerOnServer()->records)) << cutPosition;

                GrantItems("1:5:1000");  // enough for another pass level, even if the last one was bought
                connection.successCounts.clear();
                // The same presses on a working connection: a button that still waits for an old
                // answer, or a purchase that was lost, shows up as a count other than 1.
                VisitAllScreens();
                for (const int id : kPaidMessageIds)
                    EXPECT_EQ(connection.successCounts[id], 1) << cutPosition << ": " << id;
                ExpectLeaderboardsLoaded(cutPosition);
                // Leaves the league, so that the next round can begin with a login.
                LG::Login().GoToLoading();
                RunFor(0.2);
                if (!wasCut) break;
                ++cutCount;
            }
        }
    }
    // Guards against a loop that ends early and so tests almost nothing.
    EXPECT_GT(cutCount, 60);
    // Each of the four combinations ends with one round that is not in cutCount but whose
    // connection was broken after the visits. With 70 cuts, 74 rounds must have resumed.
    EXPECT_EQ(resumedCount, cutCount + 4);
}
