/*
 * Drives the battle pass page, from the saved pass to the list of rewards and back. The page asks
 * for the pass, then builds a title row and a row for each level, and a row works out its state
 * from the config and the saved pass when it is bound. Clicks check that state again before they
 * claim or buy, and events then make the page rebind or rebuild its rows. RefreshHeader has to run
 * before RefreshList, which copies nowLevel_ into the rows. A check every second handles the end
 * of the pass.
 */
#include "career/progression/screens/BattlePassUI.h"

#include <algorithm>
#include <utility>

#include "core/ActionManager.h"
#include "core/GolfDebug.h"
#include "core/TimeUtils.h"
#include "data/conf/ConfGoals.h"
#include "data/conf/ConfItems.h"
#include "data/save/Account.h"
#include "data/save/FastLink.h"
#include "facade/AdManager.h"
#include "facade/Goals.h"
#include "facade/Golfers.h"
#include "facade/Refusal.h"
#include "facade/RewardUtil.h"
#include "services/BuglyLogManager.h"
#include "services/ReportLogManager.h"
#include "shop/PurchaseManager.h"
#include "ui/common/RectTransformExtensions.h"
#include "ui/common/UIUtil.h"

class BattlePassBuyLevelUI;

namespace {
using BattlePassEvents = ActionManager::BattlePass;
const BattlePassData& PassData() { return FastLink::GameData().battlePassData; }
// At the exact end time the pass still counts as running.
bool IsOver() { return PassData().endTime < TimeUtils::ServerNow(); }
bool HasLevel(const std::vector<int>& levels, int level) { return std::ranges::find(levels, level) != levels.end(); }
// OnClickReward takes the side as a plain int because its header doesn't know this enum. The same
// values go to the claim and to the log.
enum PassSide { kFree = 1, kPremium = 2 };

// Computes the state afresh from the saved pass, so the result is a snapshot that is only good
// until the pass changes. The free side is always unlocked, and only that side can ask for a
// video.
PassReward RewardOf(const ConfBattlePassReward& row, PassSide side, bool isReached) {
    const BattlePassData& pass = PassData();
    const bool isPremium = side == kPremium;
    PassReward reward{.isReached = isReached,
                      .isClaimed = HasLevel(isPremium ? pass.premiumRewards : pass.normalRewards, row.Level),
                      .needsVideo = !isPremium && row.AdsClaim == 1,
                      .isTrackUnlocked = !isPremium || pass.premiumUnlocked};
    const std::vector<ItemData> items = RewardUtil::StrToRewardList(isPremium ? row.Reward2 : row.Reward1);
    for (const ItemData& item : items) reward.items.push_back(std::make_shared<ItemData>(item));
    // A reward is useful if the golfer could obtain at least one thing from it now.
    reward.isUseful = !GameLogic::BattlePass().GetObtainableRewards(row, isPremium).empty();
    return reward;
}

// Shows nothing when the claim is refused because the pass has changed meanwhile.
void ClaimAndShowReward(int level, int nowLevel, PassSide side) {
    const auto items = GameLogic::BattlePass().ClaimBattlePassReward(level, side);
    if (!items) return;
    UIUtil::ShowRewards(*items);
    // Raised first, so the page redraws its rows while the pass it shows is still the current one.
    // Listeners of AfterGetReward may start the next pass.
    BattlePassEvents::AfterGetRewardQuick.Raise();
    BattlePassEvents::AfterGetReward.Raise();
    ReportLogManager::LogBattlePass(level, nowLevel, side);
}
}  // namespace

// The handlers are attached once and read data_ at the time of the click, so they stay right when
// the row is reused for another level.
void BattlePassItem::OnCreate() {
    titleSpecialItem->onClick.Attach([this] { OnClickPurchase("OnClickTitleSpecialItem"); });
    purchaseButton->onClick.Attach([this] { OnClickPurchase("OnClickPurchaseButton"); });
    normalItem->button->onClick.Attach([this] { OnClickReward(kFree); });
    specialItem->button->onClick.Attach([this] { OnClickReward(kPremium); });
    darkLevelPanelButton->onClick.Attach([] {
        UIUtil::PlayClick();
        BuglyLogManager::LogButtonTrig("BattlePassItem", "OnClickBuyNextLevel");
        UIController::Instance().OpenWindow<BattlePassBuyLevelUI>();
    });
}

void BattlePassItem::SetData(int, BattlePassItemData& data) {
    data_ = data;
    titlePanel->SetActive(data.isTitle());
    normalPanel->SetActive(!data.isTitle());
    data.isTitle() ? RefreshTitle() : RefreshLevel();
}

void BattlePassItem::RefreshTitle() {
    const bool isBought = PassData().premiumUnlocked;
    activedImage->SetActive(isBought);
    purchaseButton->GetNode()->SetActive(!isBought && !IsOver());
    // The price is left as it was, since the button that carries it is hidden.
    if (isBought) return;
    const ConfShop* const product = PurchaseManager::BattlePassShopConfig();
    if (!product) {
        constexpr const char* kMissing = "BattlePassItem , RefreshTitle , shopConfig == null";
        BuglyLogManager::AddCrashException(std::runtime_error(kMissing));
        GolfDebug::LogError(kMissing);
    }
    // Without a product the price is blank, and OnClickPurchase starts no purchase.
    purchaseCostText->text = product ? PurchaseManager::GetPriceStr(PurchaseConfigEnum::Shop, product->Id) : "";
}

void BattlePassItem::RefreshLevel() {
    const auto* const row = GameLogic::BattlePass().GetBattlePassRewardConfig(data_.level);
    if (!row) return;  // the level may be missing in a new round
    const bool isReached = data_.level <= data_.nowLevel;
    normalItem->SetData(RewardOf(*row, kFree, isReached));
    const bool isLost = !PassData().premiumUnlocked && IsOver();  // this side can no longer be bought
    // After the end, a premium side that was not bought is drawn as not reached, even on levels
    // the player did reach.
    specialItem->SetData(RewardOf(*row, kPremium, isReached && !isLost));
    darkLevelPanel->SetActive(!isReached);
    lightLevelPanel->SetActive(isReached);
    for (const auto& text : levelTexts) text->text = std::to_string(data_.level);
    topProgressPanel->SetActive(data_.level == 1);
    midProgressPanel->SetActive(data_.level != 1);
    for (const auto& light : lightImages) light->SetActive(isReached);
    // Only the level right after the current one is sold: at level 4, row 5 has the button and row
    // 6 doesn't. At level 0, it is row 1.
    const bool isForSale = data_.level == data_.nowLevel + 1 && !IsOver();
    darkLevelPanelButton->interactable = isForSale;
    buyNextLevelImage->SetActive(isForSale);
}

void BattlePassItem::OnClickPurchase(const char* logEntry) {
    UIUtil::PlayClick();
    BuglyLogManager::LogButtonTrig("BattlePassItem", logEntry);
    // Tested first, so this message wins even when the current pass is unlocked too.
    if (PassData().paidPasses > 0) return UIUtil::ShowTip(UIUtil::Local("cs_battlepass_next_paid"));
    if (PassData().premiumUnlocked) return UIUtil::ShowTip(UIUtil::Local("cs_battlepass_already_purchase"));
    if (IsOver()) return UIUtil::ShowTip(UIUtil::Local("cs_battlepass_premium_over"));
    if (const ConfShop* const product = PurchaseManager::BattlePassShopConfig()) {
        PurchaseManager::Purchase(PurchaseConfigEnum::Shop, product->Id);
    }
}

// Reads the state again instead of relying on what the row drew. The first test that matches
// decides the answer, so the order of the tests is also the priority of the messages.
void BattlePassItem::OnClickReward(int position) {
    const auto side = static_cast<PassSide>(position);
    UIUtil::PlayClick();
    BuglyLogManager::LogButtonTrig("BattlePassItem", side == kFree ? "OnClickNormalItem" : "OnClickSpecialItem");
    const auto* const row = GameLogic::BattlePass().GetBattlePassRewardConfig(data_.level);
    if (!row) return;
    const PassReward reward = RewardOf(*row, side, data_.level <= data_.nowLevel);
    if (!reward.isTrackUnlocked)
        return UIUtil::ShowTip(UIUtil::Local(IsOver() ? "cs_battlepass_premium_over" : "cs_battlepass_not_purchase"));
    // Comes after the test for a locked side, so an empty premium cell still says that the premium
    // side is missing. On an unlocked side, an empty cell stays silent.
    if (reward.items.empty()) return;
    if (!reward.isReached) return UIUtil::ShowTip(UIUtil::Local("cs_battlepass_level_not_enough"));
    if (reward.isClaimed) return UIUtil::ShowTip(UIUtil::Local("cs_battlepass_already_get"));
    if (!reward.isUseful) {
        const auto items = RewardUtil::StrToRewardList(side == kPremium ? row->Reward2 : row->Reward1);
        // There is a first item, because the same reward string gave a list that was not empty
        // above. With several useless items, the tip explains only the first.
        return UIUtil::ShowTip(UIUtil::Local(Refusal::ReasonKeyIfUseless(items[0])));
    }
    if (!reward.needsVideo) return ClaimAndShowReward(data_.level, data_.nowLevel, side);
    // By the end of the video, this row may show another level, and another pass may have begun. The pass has no
    // VideoId of its own; this one grants its reward even if the player has switched to another golfer.
    AdManager::ShowRewardAd(VideoId::OPEN_SHOP_FREE_BALL_BOX, [data = data_, side, end = PassData().endTime] {
        // The end time serves as the identity of the pass. The level and side are copies taken at
        // the click, so the claim goes to the row that was clicked.
        if (PassData().endTime == end) ClaimAndShowReward(data.level, data.nowLevel, side);
    });
}

void BattlePassOSA::OnCreate() {
    MyItemOSABase::OnCreate();
    // Rows differ in height, so the list asks for each one by its index.
    sizeOf = [this](int index) { return shown_.at(index)->isTitle() ? titleHeight.Get() : levelHeight.Get(); };
}

// ── the page ──

void BattlePassUI::OnPropertiesSet() {
    // Also runs after a purchase. Until the callback below sets the flag again, the timer leaves
    // the page alone.
    isPassLoaded_ = false;
    GameLogic::BattlePass().GetBattlePass([self = Ref<BattlePassUI>(this)](const BattlePassData&) {
        // The page may be gone by the time the pass arrives.
        if (!self) return;
        self->isPassLoaded_ = true;
        // Sets nowLevel_, which the next call needs for its rows and its scroll target.
        self->RefreshHeader();
        self->RefreshList(true);
        self->RefreshTime();
    });
}

void BattlePassUI::AddListeners() {
    On(returnBtn, UIUtil::PlayClickAndHidePanel<BattlePassUI>);
    On(getAllButton, [this] { OnClickGetAll(); });
    const auto showHelp = [](const char* key) {
        // The inner function owns its key as a string, to which it adds the endings:
        // "cs_battlepass_exp_tip_" becomes "cs_battlepass_exp_tip_title" and
        // "cs_battlepass_exp_tip_content".
        return [key = std::string(key)] {
            UIUtil::PlayClick();
            UIUtil::ShowHelpTip(UIUtil::Local(key + "title"), UIUtil::Local(key + "content"));
        };
    };
    On(head->pointImage, showHelp("cs_battlepass_exp_tip_"));
    On(head->levelBgImage, showHelp("cs_battlepass_level_tip_"));
    On(ActionManager::Update::OnSecondUpdate, [this] { RefreshTime(); });
    // Not AfterGetReward: at that event, the home screen checks the pass and starts the next one if the last reward of
    // an expired pass was claimed. This page would then stay open.
    On(BattlePassEvents::AfterGetRewardQuick, [this] {
        // Rebinding is enough after a claim, since the levels are unchanged and the rows look up
        // the claimed ones themselves. RefreshTime then closes the page if that was the last
        // reward of an expired pass.
        battlePassOSA->RebindRows();
        RefreshTime();
    });
    On(BattlePassEvents::OnPurchaseStateChange, [this] { OnPropertiesSet(); });
    On(BattlePassEvents::OnPointChange, [this] {  // a level was bought, or the next pass has begun
        RefreshHeader();
        RefreshList(false);
    });
}

// The page may have closed by itself because the pass is over. Levels can't be bought then.
void BattlePassUI::WhileHiding() { UIUtil::CloseWindowsIfOpen<BattlePassBuyLevelUI>(); }

// Turns total points into progress within the level. If the current level starts at 1000 points,
// the next at 1500 and the player has 1200, the header gets 200 of 500. When both lookups give the
// same level, the player is at the top.
void BattlePassUI::RefreshHeader() {
    const auto* const current = GameLogic::BattlePass().GetNowLevelConfig();
    const auto* const next = GameLogic::BattlePass().GetNextLevelConfig();
    // Before the first level there is no current config, so progress counts from 0 points and
    // level 0.
    const int from = current ? current->Point : 0, to = next ? next->Point : 0;
    nowLevel_ = current ? current->Level : 0;
    const int nextLevel = next ? next->Level : 0;
    head->SetData({.nextLevel = nextLevel,
                   .points = PassData().point - from,
                   .pointsToNextLevel = to - from,
                   .isTop = nowLevel_ == nextLevel});
}

void BattlePassUI::RefreshList(bool scrollToLevel) {
    // The first row is a default item, whose level 0 marks it as the title.
    BattlePassOSA::Datas rows{std::make_shared<BattlePassItemData>()};
    int targetRow = 0;
    for (const auto* level : GameLogic::BattlePass().GetBattlePassRewardList()) {
        auto row = std::make_shared<BattlePassItemData>();
        row->level = level->Level;
        row->nowLevel = nowLevel_;
        // Taken before the push, the size is the index this row is about to get; the first level
        // gets 1. If no level matches, the target stays 0, the title.
        if (level->Level == nowLevel_) targetRow = static_cast<int>(rows.size());
        rows.push_back(std::move(row));
    }
    battlePassOSA->InitIfNeeded();
    battlePassOSA->SetData(std::move(rows));
    if (scrollToLevel) battlePassOSA->JumpTo(targetRow, 0.5f);
}

// After the end of the pass, the page stays open while something can be claimed without a video.
void BattlePassUI::RefreshTime() {
    if (!isPassLoaded_) return;
    const bool isEnergyFull = GameLogic::Role().IsEnergyFull();
    // A reward of energy glows only while the golfer's energy is not full.
    if (isEnergyFull != std::exchange(isEnergyFull_, isEnergyFull)) battlePassOSA->RebindRows();
    head->SetRemainingTime(PassData().endTime - TimeUtils::ServerNow());
    bool hasUnclaimedRewards = false;
    if (IsOver()) {
        UIUtil::CloseWindowsIfOpen<BattlePassBuyLevelUI>();
        // The callback writes to a local variable that is read right below, so this relies on the
        // callback running before the call returns.
        GameLogic::BattlePass().IsBattlePassAllCanGet([&](bool canClaim) { hasUnclaimedRewards = canClaim; }, false,
                                                      &PassData());
        if (!hasUnclaimedRewards) UIController::Instance().HidePanel<BattlePassUI>();
    }
    // Stops here unless the panel has to switch, so the list and layout aren't redone every
    // second. While the pass runs, the flag is false, which also hides the panel once a new pass
    // has begun.
    if (hasUnclaimedRewards == overPanel->IsActiveSelf()) return;
    if (hasUnclaimedRewards) RefreshList(false);  // hides the button that sells the next level
    overPanel->SetActive(hasUnclaimedRewards);
    // By default the bottom margin grows from 66 to 250 to make room for overPanel.
    RectTransformExtensions::SetBottom(
        contentPanel, hasUnclaimedRewards ? contentPanelOverBottom.Get() : contentPanelNormalBottom.Get());
}

void BattlePassUI::OnClickGetAll() {
    UIUtil::PlayClick();
    const auto items = GameLogic::BattlePass().ClaimAllBattlePassReward();
    // With nothing to claim, no reward window appears, but the page closes all the same.
    if (!items.empty()) UIUtil::ShowRewards(items);
    UIController::Instance().HidePanel<BattlePassUI>();
    ActionManager::Common::RefreshRedDot.Raise();
}
