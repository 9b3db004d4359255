// Sells products for real money. Screens name a product by its table and row. The goods of a paid order are granted
// exactly once, even after a crash or a lost connection. Only permanent purchases, such as a game without ads, are
// granted again at each start, so that players get them back after losing their saves.
//     PurchaseManager::Purchase(PurchaseConfigEnum::Shop, 1001);
#pragma once

#include <functional>
#include <string>

#include "services/PurchaseData.h"

// Functions that purchases need from higher layers. The program sets them.
struct PurchaseCallbacks {
    // Whether goods of this table can be granted now: the career's only while the player is in the career, the league's
    // only in the league.
    std::function<bool(PurchaseConfigEnum)> CanGrantGoodsOf = [](PurchaseConfigEnum) { return false; };
    // Asks the league's server to grant the goods of an order, and throws when it can't send. `reply` gets the server's
    // code and a function that shows the rewards. The order stays open after an exception and while CheckGift is empty.
    using CheckReply = std::function<void(int code, const std::function<void()>& showRewards)>;
    std::function<void(const WaitCheckProduct& product, CheckReply reply)> CheckGift;
};

struct PurchaseManager {
    static constexpr int kCheckGiftTimeOut = 6;  // the server's code for "ask again later"

    static void Start(PurchaseCallbacks callbacks);  // called at the start of the program
    // Connects to the store, unless it is connected or connecting. Like Restore, it also stops waiting for a check of
    // league goods that has had no reply for a minute.
    static void InitPurchase();
    static bool IsPurchaseInitializedSuccess();
    static void Purchase(PurchaseConfigEnum purchaseConfigEnum, int purchaseConfigId);
    static void Restore();

    // Returns the price as the store writes it, or that of the row until the store's price is known. "" for an unknown
    // product, and before InitPurchase.
    static std::string GetPriceStr(PurchaseConfigEnum purchaseConfigEnum, int purchaseConfigId);
    static std::string GetPriceStr(const PurchaseData& product);
    static const ConfShop* BattlePassShopConfig();  // returns the shop row of the premium pass, or null

    // Grants the career goods of an order, or requests its league goods. Returns true when some goods are not granted
    // yet: the order then stays open.
    static bool OnPurchaseProcess(const StoreOrder& order);
    // Called after each login to the league. Repeats a check whose reply was lost.
    static void OnLeagueLogin();
};
