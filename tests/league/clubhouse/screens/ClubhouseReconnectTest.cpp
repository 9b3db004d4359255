// Opens the screens that a player uses between two matches, and presses something on each. This is repeated, and each
// time the connection breaks after another message.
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

class ClubhouseReconnect : public LeagueScreensTest {
protected:
    // Gives the player enough for two visits to all screens, except for the pass points.
    void Prepare() {
        for (const char* order :
             {"give 1:1:1000|1:2:1000|1:5:2500|2:303001:100", "count 10001 100", "count 1003 3", "count 1005 5"})
            server->QueueCommand(order);
        Pass(0.3);
    }
    // Opens a screen and presses something, unless the broken connection has closed the league or the screen.
    template <class Page>
    void Visit(const std::function<void(Page&)>& press, const ScreenPropertiesPtr& data = nullptr) {
        if (!IsInLeague()) return;
        ui().ShowPanel<Page>(data);
        Pass(0.7);  // until its buttons have appeared
        if (ui().IsPanelShow<Page>()) press(*ui().GetPanel<Page>());
        Pass(0.4);
        CloseRewards();
        if (ui().IsPanelShow<Page>()) ui().HidePanel<Page>();
    }
    void CloseRewards() {
        ui().Frame()->CloseAllWindows(false);
        UIUtil::ClearAllRewardInQueue();
    }
    void Walk() {
        Visit<LGMainUI>([](LGMainUI& lobby) { lobby.rankBox->rankButtons[1]->Click(); });
        Visit<LGShopUI>([this](LGShopUI& shop) {
            shop.shopGoldItemList[0]->buyBtn->Click();
            Pass(0.2);
            shop.buyOneBtn->Click();
        });
        Visit<LGQuestUI>([](LGQuestUI& page) { page.lGQuestItemList[0]->claimButton->Click(); });
        Visit<LGBattlePassUI>([this](LGBattlePassUI& page) {
            const int level = LGBattlePassProgress::Now().currentLevel;
            page.battlePassOSA->HolderOf(level - 1)->Item()->freeReward->button->Click();
            Pass(0.4);
            CloseRewards();
            ui().OpenWindow<LGBattlePassBuyLevelUI>();
            Pass(0.7);
            if (auto* const window = Get<LGBattlePassBuyLevelUI>()) window->confirmBtn->Click();
        });
        Visit<LGEquipUI>([](LGEquipUI& page) { page.selectBallButton->Click(); });
        Visit<LGClubUpgradeWindow>(
            [](LGClubUpgradeWindow& window) { window.upgradeBtn->Click(); },
            std::make_shared<LGClubUpgradeWindowProperties>(&ConfTable<ConfPvpClub>().Need(100001)));
        Visit<LGAchvUI>([this](LGAchvUI& page) {
            page.GetNode()->GetInChildren<AchvItem>()->titleItem->Click();
            Pass(0.3);
            const auto awards = page.GetNode()->GetAllInChildren<AchvItem>();
            const auto ready = std::ranges::find_if(awards, [](auto* row) { return Shown(row->receiveBtn.Get()); });
            if (ready != awards.end()) (*ready)->receiveBtn->Click();
            Pass(0.4);
            page.progressPanel->Click();
        });
        Visit<LGRankUI>([](LGRankUI& page) { page.matchToggles[1]->on = true; });
        Visit<LGBuyGoodsUI>([](LGBuyGoodsUI& window) { window.buyButton->Click(); },
                            std::make_shared<LGBuyGoodsUIProperties>(static_cast<int>(ConfPvpGoodsEnum::PUTTER_GUIDE)));
    }
    void ExpectLeaderboardsLoaded(const std::string& where) {
        ui().ShowPanel<LGMainUI>();
        ui().ShowPanel<LGRankUI>();
        Pass(1);
        EXPECT_FALSE(Get<LGMainUI>()->rankBox->rankLoadingPanel->ActiveSelf()) << where;
        EXPECT_FALSE(Get<LGRankUI>()->rankLoadingPanel->ActiveSelf()) << where;
        ui().HidePanel<LGRankUI>();
    }
};
}  // namespace

TEST_F(ClubhouseReconnect, NothingIsPaidTwiceAndAllButtonsStillWork) {
    int cuts = 0, resumed = 0;
    for (const bool fromServer : {false, true}) {
        for (const bool half : {false, true}) {
            for (int messages = 0;; ++messages) {
                const std::string where = std::to_string(messages) + (half ? " and a half" : "") +
                                          (fromServer ? " of the server" : " of the game");
                ASSERT_TRUE(Enter(where)) << where;
                Prepare();
                line.requestCounts.clear();
                line.BreakAfter(messages, fromServer, half);
                Walk();
                const bool wasCut = std::exchange(line.isBroken, true);
                for (const int id : kPaidMessageIds) EXPECT_LE(line.requestCounts[id], 1) << where << ": " << id;
                Pass(20, 0.1);  // by then a reconnect has ended, and an unanswered request has timed out
                resumed += IsInLeague();
                if (!IsInLeague()) ASSERT_TRUE(Enter(where)) << where;
                EXPECT_TRUE(Equal(LG::Data().UpdateData(), Me()->records)) << where;

                Give("1:5:1000");  // enough for another pass level, even if the last one was bought
                line.grantedCounts.clear();
                Walk();
                for (const int id : kPaidMessageIds) EXPECT_EQ(line.grantedCounts[id], 1) << where << ": " << id;
                ExpectLeaderboardsLoaded(where);
                LG::Login().GoToLoading();
                Pass(0.2);
                if (!wasCut) break;
                ++cuts;
            }
        }
    }
    EXPECT_GT(cuts, 60);
    EXPECT_EQ(resumed, cuts + 4);
}
