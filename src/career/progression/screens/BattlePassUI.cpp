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
#include "facade/GameLogic.h"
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
const BattlePassData& Pass() { return FastLink::GameData().battlePassData; }
bool IsOver() { return Pass().endTime < TimeUtils::ServerNow(); }
bool Has(const std::vector<int>& levels, int level) { return std::ranges::find(levels, level) != levels.end(); }
enum Side { kFree = 1, kPremium = 2 };

PassReward RewardOf(const ConfBattlePassReward& row, Side side, bool reached) {
    const BattlePassData& pass = Pass();
    const bool premium = side == kPremium;
    PassReward reward{.reached = reached,
                      .taken = Has(premium ? pass.premiumRewards : pass.normalRewards, row.Level),
                      .forVideo = !premium && row.AdsClaim == 1,
                      .bought = !premium || pass.premiumUnlocked};
    const std::vector<ItemData> items = RewardUtil::StrToRewardList(premium ? row.Reward2 : row.Reward1);
    for (const ItemData& item : items) reward.items.push_back(std::make_shared<ItemData>(item));
    reward.useful = !GameLogic::BattlePass().GetObtainableReward(row, side).empty();
    return reward;
}

// Shows nothing when the claim is refused because the pass has changed meanwhile.
void Claim(int level, int nowLevel, Side side) {
    const auto items = GameLogic::BattlePass().ClaimBattlePassReward(level, side);
    if (!items) return;
    UIUtil::ShowRewards(*items);
    BattlePassEvents::AfterGetRewardQuick.Raise();
    BattlePassEvents::AfterGetReward.Raise();
    ReportLogManager::LogBattlePass(level, nowLevel, side);
}
}  // namespace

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
    const bool bought = Pass().premiumUnlocked;
    activedImage->SetActive(bought);
    purchaseButton->GetNode()->SetActive(!bought && !IsOver());
    if (bought) return;
    const ConfShop* const product = PurchaseManager::BattlePassShopConfig();
    if (!product) {
        constexpr const char* kMissing = "BattlePassItem , RefreshTitle , shopConfig == null";
        BuglyLogManager::AddCrashException(std::runtime_error(kMissing));
        GolfDebug::LogError(kMissing);
    }
    purchaseCostText->text = product ? PurchaseManager::GetPriceStr(PurchaseConfigEnum::Shop, product->Id) : "";
}

void BattlePassItem::RefreshLevel() {
    const auto* const row = GameLogic::BattlePass().GetBattlePassRewardConfig(data_.level);
    if (!row) return;  // the level may be missing in a new round
    const bool reached = data_.level <= data_.nowLevel;
    normalItem->SetData(RewardOf(*row, kFree, reached));
    const bool isLost = !Pass().premiumUnlocked && IsOver();  // this side can no longer be bought
    specialItem->SetData(RewardOf(*row, kPremium, reached && !isLost));
    darkLevelPanel->SetActive(!reached);
    lightLevelPanel->SetActive(reached);
    for (const auto& text : levelTexts) text->text = std::to_string(data_.level);
    topProgressPanel->SetActive(data_.level == 1);
    midProgressPanel->SetActive(data_.level != 1);
    for (const auto& light : lightImages) light->SetActive(reached);
    const bool forSale = data_.level == data_.nowLevel + 1 && !IsOver();
    darkLevelPanelButton->interactable = forSale;
    buyNextLevelImage->SetActive(forSale);
}

void BattlePassItem::OnClickPurchase(const char* logEntry) {
    UIUtil::PlayClick();
    BuglyLogManager::LogButtonTrig("BattlePassItem", logEntry);
    if (Pass().paidPasses > 0) return UIUtil::ShowTip(UIUtil::Local("cs_battlepass_next_paid"));
    if (Pass().premiumUnlocked) return UIUtil::ShowTip(UIUtil::Local("cs_battlepass_already_purchase"));
    if (IsOver()) return UIUtil::ShowTip(UIUtil::Local("cs_battlepass_premium_over"));
    if (const ConfShop* const product = PurchaseManager::BattlePassShopConfig()) {
        PurchaseManager::Purchase(PurchaseConfigEnum::Shop, product->Id);
    }
}

void BattlePassItem::OnClickReward(int position) {
    const auto side = static_cast<Side>(position);
    UIUtil::PlayClick();
    BuglyLogManager::LogButtonTrig("BattlePassItem", side == kFree ? "OnClickNormalItem" : "OnClickSpecialItem");
    const auto* const row = GameLogic::BattlePass().GetBattlePassRewardConfig(data_.level);
    if (!row) return;
    const PassReward reward = RewardOf(*row, side, data_.level <= data_.nowLevel);
    if (!reward.bought)
        return UIUtil::ShowTip(UIUtil::Local(IsOver() ? "cs_battlepass_premium_over" : "cs_battlepass_not_purchase"));
    if (reward.items.empty()) return;
    if (!reward.reached) return UIUtil::ShowTip(UIUtil::Local("cs_battlepass_level_not_enough"));
    if (reward.taken) return UIUtil::ShowTip(UIUtil::Local("cs_battlepass_already_get"));
    if (!reward.useful) {
        const auto items = RewardUtil::StrToRewardList(side == kPremium ? row->Reward2 : row->Reward1);
        return UIUtil::ShowTip(UIUtil::Local(Refusal::ReasonIfUseless(items[0])));
    }
    if (!reward.forVideo) return Claim(data_.level, data_.nowLevel, side);
    // By the end of the video, this row may show another level, and another pass may have begun. The pass has no
    // VideoId of its own; this one grants its reward even if the player has switched to another golfer.
    AdManager::ShowRewardAd(VideoId::OPEN_SHOP_FREE_BALL_BOX, [data = data_, side, end = Pass().endTime] {
        if (Pass().endTime == end) Claim(data.level, data.nowLevel, side);
    });
}

void BattlePassOSA::OnCreate() {
    MyItemOSABase::OnCreate();
    sizeOf = [this](int index) { return shown_.at(index)->isTitle() ? titleHeight.Get() : levelHeight.Get(); };
}

// ── the page ──

void BattlePassUI::OnPropertiesSet() {
    isPassLoaded_ = false;
    GameLogic::BattlePass().GetBattlePass([self = Ref<BattlePassUI>(this)](const BattlePassData&) {
        if (!self) return;
        self->isPassLoaded_ = true;
        self->RefreshHeader();
        self->RefreshList(true);
        self->RefreshTime();
    });
}

void BattlePassUI::AddListeners() {
    On(returnBtn, UIUtil::PlayClickAndHide<BattlePassUI>);
    On(getAllButton, [this] { OnClickGetAll(); });
    const auto explain = [](const char* key) {
        return [key = std::string(key)] {
            UIUtil::PlayClick();
            UIUtil::ShowHelpTip(UIUtil::Local(key + "title"), UIUtil::Local(key + "content"));
        };
    };
    On(head->pointImage, explain("cs_battlepass_exp_tip_"));
    On(head->levelBgImage, explain("cs_battlepass_level_tip_"));
    On(ActionManager::Update::OnSecondUpdate, [this] { RefreshTime(); });
    // Not AfterGetReward: at that event, the home screen checks the pass and starts the next one if the last reward of
    // an expired pass was claimed. This page would then stay open.
    On(BattlePassEvents::AfterGetRewardQuick, [this] {
        battlePassOSA->Rebind();
        RefreshTime();
    });
    On(BattlePassEvents::OnPurchaseStateChange, [this] { OnPropertiesSet(); });
    On(BattlePassEvents::AfterBuyLevel, [this] {
        RefreshHeader();
        RefreshList(false);
    });
}

// The page may have closed by itself because the pass is over. Levels can't be bought then.
void BattlePassUI::WhileHiding() { UIUtil::CloseWindowsIfOpen<BattlePassBuyLevelUI>(); }

void BattlePassUI::RefreshHeader() {
    const auto* const now = GameLogic::BattlePass().GetNowLevelConfig();
    const auto* const next = GameLogic::BattlePass().GetNextLevelConfig();
    const int from = now ? now->Point : 0, to = next ? next->Point : 0;
    nowLevel_ = now ? now->Level : 0;
    const int nextLevel = next ? next->Level : 0;
    head->SetData(
        {.nextLevel = nextLevel, .points = Pass().point - from, .needed = to - from, .isTop = nowLevel_ == nextLevel});
}

void BattlePassUI::RefreshList(bool scrolls) {
    BattlePassOSA::Datas rows{std::make_shared<BattlePassItemData>()};
    int target = 0;
    for (const auto* level : GameLogic::BattlePass().GetBattlePassRewardList()) {
        auto row = std::make_shared<BattlePassItemData>();
        row->level = level->Level;
        row->nowLevel = nowLevel_;
        if (level->Level == nowLevel_) target = static_cast<int>(rows.size());
        rows.push_back(std::move(row));
    }
    battlePassOSA->MakeReady();
    battlePassOSA->SetData(std::move(rows));
    if (scrolls) battlePassOSA->JumpTo(target, 0.5f);
}

// After the end of the pass, the page stays open while something can be claimed without a video.
void BattlePassUI::RefreshTime() {
    if (!isPassLoaded_) return;
    const bool isFull = GameLogic::Role().IsEnergyFull();
    // A reward of energy glows only while the golfer's energy is not full.
    if (isFull != std::exchange(isFull_, isFull)) battlePassOSA->Rebind();
    head->SetRemainingTime(Pass().endTime - TimeUtils::ServerNow());
    bool somethingIsLeft = false;
    if (IsOver()) {
        UIUtil::CloseWindowsIfOpen<BattlePassBuyLevelUI>();
        GameLogic::BattlePass().IsBattlePassAllCanGet([&](bool open) { somethingIsLeft = open; }, false, &Pass());
        if (!somethingIsLeft) UIController::Instance().HidePanel<BattlePassUI>();
    }
    if (somethingIsLeft == overPanel->ActiveSelf()) return;
    if (somethingIsLeft) RefreshList(false);  // hides the button that sells the next level
    overPanel->SetActive(somethingIsLeft);
    RectTransformExtensions::SetBottom(contentPanel,
                                       somethingIsLeft ? contentPanelOverBottom.Get() : contentPanelNormalBottom.Get());
}

void BattlePassUI::OnClickGetAll() {
    UIUtil::PlayClick();
    const auto items = GameLogic::BattlePass().ClaimAllBattlePassReward();
    if (!items.empty()) UIUtil::ShowRewards(items);
    UIController::Instance().HidePanel<BattlePassUI>();
    ActionManager::Common::RefreshRedDot.Raise();
}
