#include "league/LGClubs.h"

#include <algorithm>

#include "data/conf/ConfigManger.h"
#include "league/LG.h"
#include "league/ball/Stroke.h"

int LGClubs::MaxStar() {
    const auto& rows = ConfTable<ConfPvpClubStar>().GetList();
    return rows.empty() ? 0 : rows.back().Star;
}

std::optional<Prizes::StarPrice> LGClubs::NextStarPrice(int club) {
    const int star = PlayerRecords::GetClubStar(LG::Data().UpdateListData(), club);
    if (!ConfTable<ConfPvpClub>().GetByID(club) || star >= MaxStar()) return std::nullopt;
    return Prizes::NextStarPrice(club, star);
}

bool LGClubs::IsPlayable(int club) {
    return std::ranges::count(PlayableClubs(), static_cast<ConfPvpClubEnum>(club)) > 0;
}

bool LGClubs::CanUpgrade(int club) {
    const auto price = NextStarPrice(club);
    return price && PlayerRecords::GetGoodsCount(LG::Data().UpdateListData(), price->pieces) >= price->count &&
           LG::Bag().GetResourcesCount(ConfPvpResourceEnum::GOLD) >= price->gold;
}

bool LGClubs::CanUpgradeAnyClub() {
    return std::ranges::any_of(LG::Data().UpdateListData().club(),
                               [](const proto::Club& club) { return CanUpgrade(club.cid()); });
}
