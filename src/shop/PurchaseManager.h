// What is sold for real money. Screens name a product by its table and its row; a paid order comes back here, and its
// goods come once, whatever happens on the way.
//     PurchaseManager::Purchase(PurchaseConfigEnum::Shop, 1001);
#pragma once

#include <functional>
#include <string>

#include "services/PurchaseData.h"

// What purchases need of the rooms above.
struct PurchasePorts {
    // Whether the player is where the goods of this table are granted: the career's tables in the career, the league's
    // in the league.
    std::function<bool(PurchaseConfigEnum)> IsInScene = [](PurchaseConfigEnum) { return false; };
    // Asks the league's server for the goods of an order. `reply` gets the server's code and what shows the rewards.
    // Whoever cannot send throws; without a league the order stays open.
    using CheckReply = std::function<void(int code, const std::function<void()>& showRewards)>;
    std::function<void(const WaitCheckProduct& product, CheckReply reply)> CheckGift;
};

struct PurchaseManager {
    static constexpr int kCheckGiftTimeOut = 6;  // the server's code for "ask again later"

    static void Start(PurchasePorts ports);  // at the start of the program
    static void InitPurchase();              // starts the store; more calls harm nothing
    static bool IsPurchaseInitializedSuccess();
    static void Purchase(PurchaseConfigEnum purchaseConfigEnum, int purchaseConfigId);
    static void Restore();

    // The store's text, else that of the row; "" for an unknown product and before InitPurchase.
    static std::string GetPriceStr(PurchaseConfigEnum purchaseConfigEnum, int purchaseConfigId);
    static std::string GetPriceStr(const PurchaseData& product);
    static const ConfShop* BattlePassShopConfig();  // the row of the pass's premium track, or null

    // The order's career goods are granted, its league goods asked for. True: something is still to come, and the order
    // stays open.
    static bool OnPurchaseProcess(const StoreOrder& order);
    // The league calls it after each login: a check whose answer was lost is made again.
    static void OnLeagueLogin();
};
