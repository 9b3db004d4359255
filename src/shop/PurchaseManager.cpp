#include "shop/PurchaseManager.h"

#include "core/ActionManager.h"
#include "core/GolfDebug.h"

// There is no store: every purchase fails, and the screens say so.
void PurchaseManager::InitPurchase() { GolfDebug::Log("PurchaseManager , InitPurchase"); }
bool PurchaseManager::IsPurchaseInitializedSuccess() { return false; }

void PurchaseManager::Purchase(PurchaseConfigEnum purchaseConfigEnum, int purchaseConfigId) {
    GolfDebug::Log("PurchaseManager , Purchase , purchaseConfigEnum = ", purchaseConfigEnum,
                   " , purchaseConfigId = ", purchaseConfigId);
    ActionManager::Purchase::OnPurchaseStart.Raise();
    ActionManager::Purchase::OnPurchaseFail.Raise();
}

void PurchaseManager::Restore() {
    ActionManager::Purchase::OnRestoreStart.Raise();
    ActionManager::Purchase::OnRestoreFail.Raise();
}

std::string PurchaseManager::GetPriceStr(PurchaseConfigEnum, int) { return {}; }
const ConfShop* PurchaseManager::BattlePassShopConfig() { return nullptr; }

void VantorIAPManager::InitVantorServices() { GolfDebug::LogWarning("VantorIAPManager , InitVantorServices"); }
