/*
 * Sells a chosen quantity of one kind of goods. Opening the window reads the goods and their
 * price, and each change of quantity or of the player's belongings recalculates costs and buttons.
 * A purchase then locks the window until a reply, a timeout or a socket error ends it. The request
 * number, the opening number and the player's id decide together whether a reply still counts and
 * whether it may touch the window.
 */
#include "league/screens/LGBuyGoodsUI.h"

#include <proto/proto_shop.pb.h>

#include <algorithm>
#include <cmath>

#include "core/ActionManager.h"
#include "data/conf/ConfPvpEnums.h"
#include "data/conf/ConfigManger.h"
#include "engine/base/Clock.h"
#include "league/LG.h"
#include "league/economy/Prizes.h"
#include "league/screens/LeagueRewards.h"
#include "league/screens/PlayClickAndLog.h"
#include "ui/common/Extensions.h"

namespace {
constexpr float kCostWidth = 150, kMinCostsWidth = 306, kMaxCostsWidth = 652, kCostHeight = 50;
constexpr Color kAffordableColor{18 / 255.f, 49 / 255.f, 43 / 255.f, 1},
    kUnaffordableColor{194 / 255.f, 44 / 255.f, 44 / 255.f, 1};

bool IsLoggingIn() { return LG::Login().isDoingReconnect() || LG::Login().isDoingLogin(); }
void ShowTipForKey(const char* key) { UIUtil::ShowTip(UIUtil::Local(key)); }
}  // namespace

// ── opening ──

void LGBuyGoodsUI::OnPropertiesSet() {
    isScreenOpen_ = true;
    ++openingNumber_;
    // This must come before `playerUid_` is overwritten, since it compares the previous player
    // with the present one. A purchase by the same player stays pending, and the window opens
    // locked.
    if (isPurchasePending_ && LG::MyUid() != playerUid_) CancelPendingPurchase();
    playerUid_ = LG::MyUid();
    goods_ = ConfTable<ConfPvpGoods>().GetByID(Properties().GoodsId);
    hasValidPrice_ = ReadPrice();
    goodsItem->GetNode()->SetActive(goods_);
    RefreshLanguage();
    // Needs the price read above, because it also redraws the costs.
    SetQuantity(1);
    if (!hasValidPrice_) ShowTipForKey("cs_lg_buy_goods_unavailable");
}

void LGBuyGoodsUI::AddListeners() {
    On(closeButton, [this] {
        if (!isPurchasePending_) UIUtil::PlayClickAndHidePanel<LGBuyGoodsUI>();
    });
    const auto changeQuantity = [this](int delta) {
        UIUtil::PlayClick();
        SetQuantity(quantity_ + delta);
    };
    On(minusButton, [changeQuantity] { changeQuantity(-1); });
    On(plusButton, [changeQuantity] { changeQuantity(1); });
    On(buyButton, [this] { OnBuy(); });
    // Rounds to the nearest piece, so 2.9 gives 3, where a plain cast would give 2.
    On(quantitySlider->onChange, [this](float value) { SetQuantity(static_cast<int>(std::lrint(value))); });
    On(ActionManager::UpdateData::RefreshGoods, [this] { RefreshInventory(); });
    On(ActionManager::UpdateData::RefreshUser, [this] { RefreshCosts(); });
    On(ActionManager::UpdateData::RefreshBall, [this] { RefreshCosts(); });
    On(ActionManager::Update::OnSecondUpdate, [this] { CancelPurchaseAfterTimeout(); });
    On(ActionManager::Socket::OnOccurError, [this](int) { OnSocketError(); });
}

// The opening number rises here as well as on opening, so a request sent before closing no longer
// matches, even if the window opens again.
void LGBuyGoodsUI::RemoveListeners() {
    isScreenOpen_ = false;
    ++openingNumber_;
}

// Returns false for missing goods, an unreadable price and an empty list of costs, so goods
// without a price can't be bought for nothing.
bool LGBuyGoodsUI::ReadPrice() {
    unitCosts_.clear();
    const auto costs = goods_ ? Prizes::ReadPrice(goods_->Price) : std::nullopt;
    if (!costs) return false;
    for (const auto& [type, id, count] : *costs)
        unitCosts_.emplace_back(static_cast<ConfPvpItemTypeEnum>(type), id, count);
    return !unitCosts_.empty();
}

LGItemData LGBuyGoodsUI::TotalCost(const LGItemData& unitCost) const {
    LGItemData cost = unitCost;
    cost.count *= quantity_;
    return cost;
}

// ── refreshing the window ──

void LGBuyGoodsUI::SetQuantity(int quantity) {
    // The clamp lets the buttons pass any step: minus at 1 asks for 0 and stays at 1.
    quantity_ = std::clamp(quantity, 1, MaxQuantity);
    // Set silently because the slider's `onChange` calls this method.
    quantitySlider->SetSilently(static_cast<float>(quantity_));
    quantityText->text = std::to_string(quantity_);
    RefreshCosts();
}

void LGBuyGoodsUI::RefreshLanguage() {
    nameText->text = goods_ ? goods_->Name.Text() : "";
    descriptionText->text = goods_ ? goods_->Desc.Text() : "";
    RefreshInventory();
}

void LGBuyGoodsUI::RefreshInventory() {
    if (goods_) {
        LGItemData ownedGoods(ConfPvpItemTypeEnum::GOODS, goods_->Id, 0);
        // The item is made with a count of 0 just to ask how many the player owns.
        ownedGoods.count = ownedGoods.GetNowCount();
        goodsItem->SetData(ownedGoods, 0, true);
    }
    RefreshCosts();
}

void LGBuyGoodsUI::RefreshCosts() {
    Extensions::FillChildren<RewardItem>(costContent->GetNode(), unitCosts_.size(), [this](RewardItem& cell, int i) {
        const LGItemData cost = TotalCost(unitCosts_[static_cast<std::size_t>(i)]);
        cell.SetData(cost, 0, false);
        // Compares with the price of the whole quantity: at 50 each, three pieces cost 150, and a
        // player with 100 sees red.
        cell.countText->color = cost.GetNowCount() < cost.count ? kUnaffordableColor : kAffordableColor;
    });
    // Two costs need 300 and get the minimum of 306, three get 450, and five would need 750 but
    // are held to 652.
    const float width = kCostWidth * static_cast<float>(unitCosts_.size());
    costContent->SetSizeDelta({std::clamp(width, kMinCostsWidth, kMaxCostsWidth), kCostHeight});
    const bool canBuy = hasValidPrice_ && !isPurchasePending_;
    quantitySlider->interactable = canBuy;
    buyButton->interactable = canBuy;
    minusButton->interactable = canBuy && quantity_ > 1;
    plusButton->interactable = canBuy && quantity_ < MaxQuantity;
    closeButton->interactable = !isPurchasePending_;
}

// ── buying ──

void LGBuyGoodsUI::OnBuy() {
    if (isPurchasePending_ || !hasValidPrice_ || !isScreenOpen_) return;
    UIUtil::PlayClick();
    if (LG::MyUid() != playerUid_) return;
    if (!LG::Socket().IsLoginSocketConnected() || IsLoggingIn()) return ShowTipForKey("cs_lg_buy_goods_network_error");
    // Every cost is checked before anything is sent, and the first that the player can't pay is
    // named in the tip.
    for (const LGItemData& unitCost : unitCosts_) {
        if (unitCost.GetNowCount() < TotalCost(unitCost).count)
            return UIUtil::ShowTip(Utility::SafeFormat(UIUtil::Local("cs_lack_item"), unitCost.ItemName()));
    }
    // The pending state is set before sending, so even an immediate reply finds it. The request is
    // captured by value and keeps the numbers of this moment.
    isPurchasePending_ = true;
    purchaseSentAt_ = Clock::SecondsSinceStart();
    const Request request{++lastRequestNumber_, openingNumber_, playerUid_};
    RefreshCosts();
    BuglyLogManager::LogButtonTrig("LGBuyGoodsUI",
                                   "OnBuy:" + std::to_string(goods_->Id) + ":" + std::to_string(quantity_));
    LG::Network().SendBuyGoods(goods_->Id, quantity_, {this, [this, request](proto::RetCode code, const auto& reply) {
                                                           OnPurchaseResult(request, code, *reply);
                                                       }});
}

void LGBuyGoodsUI::OnPurchaseResult(const Request& request, proto::RetCode code, const proto::BuyGoodsResp& reply) {
    // Cancelling raises the last number, so if request 4 is cancelled, its late reply meets 5 and
    // is dropped. The pending flag stops a second reply to the same request.
    if (request.number != lastRequestNumber_ || !isPurchasePending_) return;
    isPurchasePending_ = false;
    if (isScreenOpen_ && LG::MyUid() == playerUid_) RefreshCosts();
    if (LG::MyUid() != request.uid || LG::Login().nowScene() != LGLoginManager::GameScene::League) return;
    // A stale reply still shows its rewards, because the purchase went through, but it neither
    // hides a newer opening nor reports a failure there.
    const bool isStale = !isScreenOpen_ || request.opening != openingNumber_;
    // Success without rewards is treated as a failure.
    if (code == proto::SUCCESS && reply.rewards_size() > 0) {
        if (!isStale) UIController::Instance().HidePanel<LGBuyGoodsUI>();
        UIUtil::ShowRewards(reply.rewards());
    } else if (!isStale) {
        ShowTipForKey("cs_lg_buy_goods_failed");
    }
}

void LGBuyGoodsUI::CancelPendingPurchase() {
    isPurchasePending_ = false;
    ++lastRequestNumber_;
}

void LGBuyGoodsUI::CancelPurchaseAfterTimeout() {
    if (!isPurchasePending_ || Clock::SecondsSinceStart() - purchaseSentAt_ < RequestTimeout) return;
    // Cancelled before the error is raised below, so that `OnSocketError` finds nothing pending
    // and returns.
    CancelPendingPurchase();
    UIController::Instance().HidePanel<LGBuyGoodsUI>();
    ShowTipForKey("cs_lg_buy_goods_timeout");
    if (!IsLoggingIn()) ActionManager::Socket::OnOccurError.Raise(static_cast<int>(SocketError::NoReply));
}

// Ends a pending purchase and hides the window without a tip of its own. Without a purchase the
// window stays open.
void LGBuyGoodsUI::OnSocketError() {
    if (!isPurchasePending_) return;
    CancelPendingPurchase();
    UIController::Instance().HidePanel<LGBuyGoodsUI>();
}
