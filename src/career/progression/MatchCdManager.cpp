#include "career/progression/MatchCdManager.h"

#include <algorithm>

#include "core/CodecUtils.h"
#include "core/TimeUtils.h"
#include "core/i18nManager.h"
#include "data/conf/ConfConst.h"
#include "data/save/FastLink.h"
#include "data/save/Role.h"
#include "facade/Belongings.h"
#include "facade/ScopedSave.h"

namespace GameLogic {
std::string MatchCdManager::GetMatchCdDiamondCost() {
    std::int64_t cost = ConfConst::SEASONCD_DIAMOND;
    if (const DateTime* waitEnd = FastLink::RoleData().cdTime.Find(FastLink::RoleMiniData().age)) {
        const std::int64_t minutes = (*waitEnd - TimeUtils::UTCNowByStartup()).WholeSeconds() / 60;
        cost = std::clamp<std::int64_t>(minutes, ConfConst::SEASONCD_DIAMOND, ConfConst::SEASONCD_DIAMOND_MAX);
    }
    return DecodeUtilExtension::Encode(static_cast<int>(cost));
}

std::string MatchCdManager::ClearMatchCd(bool isAd) {
    RoleData& role = FastLink::RoleData();
    const DateTime* const waitEnd = role.cdTime.Find(FastLink::RoleMiniData().age);
    const bool isOver =
        waitEnd && *waitEnd <= TimeUtils::UTCNowByStartup();  // the wait may have ended just before the press
    ScopedSave scopedSave;
    if (!isAd && !isOver) {
        const std::string price = GetMatchCdDiamondCost();
        if (!Item().CheckDiamondEnough(price)) return i18nManager::i18n("cs_lack_diamond");
        Item().ReduceDiamond(price, ItemChangeReason::ClearSeasonCD, true);
    }
    role.cdTime[FastLink::RoleMiniData().age] = TimeUtils::UTCNowByStartup();
    SaveData(role);
    return {};
}
}  // namespace GameLogic
