#include "facade/Refusal.h"

#include "core/Utility.h"
#include "core/i18nManager.h"
#include "data/save/FastLink.h"
#include "data/save/Role.h"
#include "facade/GameLogic.h"
#include "facade/RewardUtil.h"

namespace {
constexpr int kWildCard = 310001;  // of ConfGoods: lets into one event of a season
}

const char* Refusal::Retired() { return FastLink::RoleMiniData().isRetire ? "cs_career_over" : nullptr; }

const char* Refusal::Useless(const ItemData& reward) {
    if (reward.type == ConfItemTypeEnum::GOODS && reward.id == kWildCard) return Retired();
    if (reward.type == ConfItemTypeEnum::EXP_BUFF) {
        if (const char* const reason = Retired()) return reason;
        const LuckyBallData& running = FastLink::RoleData().luckyBallData;
        if (running.LeftCount <= 0) return nullptr;
        if (reward.id < running.AddRate) return "cs_boost_stronger_runs";
        // It would take the place of the one that runs.
        if (reward.id * reward.count > std::int64_t{running.AddRate} * running.LeftCount) return nullptr;
        return reward.id == running.AddRate ? "cs_boost_runs" : "cs_boost_worth_more";
    }
    const bool isEnergy =
        reward.type == ConfItemTypeEnum::RESOUCE && reward.id == static_cast<int>(ConfResourceEnum::ENERGY);
    return isEnergy && GameLogic::Role().IsEnergyFull() ? "cs_energy_full" : nullptr;
}

std::vector<ItemData> Refusal::Useful(const std::string& reward) {
    std::vector<ItemData> items = RewardUtil::StrToRewardList(reward);
    std::erase_if(items, &Useless);
    return items;
}

std::string Refusal::Doubt(const ItemData& reward) {
    const int rounds = FastLink::RoleData().luckyBallData.LeftCount;
    if (reward.type != ConfItemTypeEnum::EXP_BUFF || rounds <= 0) return {};
    return Utility::SafeFormat(i18nManager::i18n("cs_boost_ends"), rounds);
}

std::string Refusal::Text(const ItemData& cost, const ItemData& reward) {
    if (!cost.IsEnough()) return GameLogic::Item().GetLackOfStr(cost);
    const char* const reason = Useless(reward);
    return i18nManager::i18n(reason ? reason : "cs_claim_fail");
}
