/*
 * Joins the club tables with the player's records: the price of the next star, if there is one,
 * decides whether the player's pieces and gold suffice.
 */
#include "league/LGClubs.h"

#include <algorithm>

#include "data/conf/ConfPvpEnums.h"
#include "data/conf/ConfigManger.h"
#include "league/LG.h"
#include "league/ball/Stroke.h"

int LGClubs::MaxStar() {
    // The last row counts as the highest star, so the table has to be sorted by star.
    const auto& rows = ConfTable<ConfPvpClubStar>().GetList();
    return rows.empty() ? 0 : rows.back().Star;
}

std::optional<Prizes::StarPrice> LGClubs::NextStarPrice(int clubId) {
    const int star = PlayerRecords::GetClubStar(LG::Data().UpdateListData(), clubId);
    if (!ConfTable<ConfPvpClub>().GetByID(clubId) || star >= MaxStar()) return std::nullopt;
    return Prizes::NextStarPrice(clubId, star);
}

bool LGClubs::IsEverPlayed(int clubId) {
    return std::ranges::count(PlayableClubs(), static_cast<ConfPvpClubEnum>(clubId)) > 0;
}

bool LGClubs::CanUpgrade(int clubId) {
    const auto price = NextStarPrice(clubId);
    // The price is tested before it is read; having exactly the required amounts is enough.
    return price && PlayerRecords::GetGoodsCount(LG::Data().UpdateListData(), price->pieceId) >= price->pieceCount &&
           LG::Bag().GetResourcesCount(ConfPvpResourceEnum::GOLD) >= price->gold;
}

bool LGClubs::CanUpgradeAnyClub() {
    // Goes through the player's club records, not the table of all clubs.
    return std::ranges::any_of(LG::Data().UpdateListData().club(),
                               [](const proto::Club& club) { return CanUpgrade(club.cid()); });
}
