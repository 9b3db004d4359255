/*
 * Registers sample states for the club, shop and purchase screens, so that each can be opened
 * without a server. Each preview is a function that runs when its name is opened: as a rule it
 * first replaces the cached league data through FillPlayer and then returns the properties of its
 * screen, or nullptr where the screen takes none. The order matters, because the screen reads the
 * data that was filled in just before.
 */
#include <algorithm>

#include "data/conf/ConfPvpEnums.h"
#include "data/conf/ConfigManger.h"
#include "league/LG.h"
#include "league/clubhouse/screens/ClubhouseScreens.h"
#include "league/screens/LGBuyGoodsUIProperties.h"
#include "league/screens/LGClubUpgradeWindowProperties.h"
#include "shop/PurchaseManager.h"
#include "ui/common/ScreenPreviews.h"

namespace {
// Fills in a player whose best clubs have `stars` stars, at most 10, and whose other clubs have fewer. If `stars` is
// below 10, the player doesn't have the last club yet.
void FillPlayer(std::int64_t gold, int diamonds, int stars, int pieces) {
    // Without this, records from an earlier preview could remain next to the new ones.
    LG::Data().ClearAllCacheData();
    proto::UpdateData data;
    data.mutable_user()->set_gold(gold);
    data.mutable_user()->set_diamond(diamonds);
    LG::Data().DoRefreshUpdateData(data);
    proto::UpdateListData lists;
    for (const auto& row : ConfTable<ConfPvpClub>().GetList()) {
        // Tested before a club is added, so a player with 4 stars gets exactly the first ten rows,
        // and one with 11 or 14 gets the whole table.
        if (lists.club_size() == 10 && stars < 10) break;
        auto& club = *lists.add_club();
        club.set_id(row.Id);
        club.set_cid(row.Id);
        // club_size() already counts this club. With 4 stars the clubs get 4, 3, 3, 2, 2 and then
        // 1; with 14 the first nine are cut to 10 and the tenth gets 9.
        club.set_star(std::clamp(stars - lists.club_size() / 2, 1, 10));
    }
    for (int kind = 0; kind < 5; ++kind) {
        auto& goods = *lists.add_goods();
        goods.set_id(kind + 1);
        goods.set_gid(303001 + kind);
        // Each kind has 9 pieces fewer than the one before: 33 gives 33, 24, 15, 6 and 0. Above
        // 1000 all kinds get the full number, to test wide texts.
        goods.set_count(pieces > 1000 ? pieces : std::max(0, pieces - 9 * kind));
    }
    LG::Data().DoRefreshUpdateListData(lists);
}

ScreenPropertiesPtr MakeClubProperties(int id) {
    return std::make_shared<LGClubUpgradeWindowProperties>(&ConfTable<ConfPvpClub>().GetOrThrow(id));
}
}  // namespace

void RegisterClubhouseScreenPreviews() {
    // The comma runs FillPlayer, which returns nothing, and then yields nullptr. The return type
    // must be written out, as nullptr alone would give the wrong one.
    ScreenPreviews::Add("LGEquipUI", []() -> ScreenPropertiesPtr { return FillPlayer(48'200, 120, 4, 33), nullptr; });
    ScreenPreviews::Add("LGEquipUI:full", []() -> ScreenPropertiesPtr {
        return FillPlayer(1'234'567'890, 1'234'567'890, 14, 1'234'567'890), nullptr;
    });
    ScreenPreviews::Add("LGClubUpgradeWindow",
                        [] { return FillPlayer(48'200, 120, 4, 33), MakeClubProperties(100001); });
    ScreenPreviews::Add("LGClubUpgradeWindow:poor",
                        [] { return FillPlayer(60, 0, 9, 20), MakeClubProperties(100003); });
    ScreenPreviews::Add("LGClubUpgradeWindow:twoGrounds",
                        [] { return FillPlayer(48'200, 120, 4, 33), MakeClubProperties(100004); });
    ScreenPreviews::Add("LGClubUpgradeWindow:putter",
                        [] { return FillPlayer(1'234'567'890, 0, 11, 500), MakeClubProperties(100011); });
    ScreenPreviews::Add("LGClubUpgradeWindow:full",
                        [] { return FillPlayer(1'234'567'890, 0, 14, 500), MakeClubProperties(100010); });
    ScreenPreviews::Add("LGShopUI", []() -> ScreenPropertiesPtr {
        PurchaseManager::InitPurchase();
        return FillPlayer(48'200, 120, 4, 33), nullptr;
    });
    ScreenPreviews::Add("LGBuyGoodsUI", [] {
        FillPlayer(48'200, 120, 4, 33);
        return std::make_shared<LGBuyGoodsUIProperties>(static_cast<int>(ConfPvpGoodsEnum::PUTTER_GUIDE));
    });
    ScreenPreviews::Add("LGBuyGoodsUI:poor", [] {
        FillPlayer(0, 4, 4, 33);
        return std::make_shared<LGBuyGoodsUIProperties>(static_cast<int>(ConfPvpGoodsEnum::MATCH_GREEN_TICKETS));
    });
    ScreenPreviews::Add("LGBuyGoodsUI:held", [] {  // shows the player's real number of putter guides
        return std::make_shared<LGBuyGoodsUIProperties>(static_cast<int>(ConfPvpGoodsEnum::PUTTER_GUIDE));
    });
}
