#include "career/progression/RedDotManager.h"

#include <algorithm>

#include "career/progression/XmasManager.h"
#include "core/Date.h"
#include "core/GolfDebug.h"
#include "core/TimeUtils.h"
#include "data/conf/ConfAbilities.h"
#include "data/conf/ConfGoalEnums.h"
#include "data/conf/ConfGoals.h"
#include "data/conf/ConfItemEnums.h"
#include "data/conf/ConfigManger.h"
#include "data/save/FastLink.h"
#include "facade/Belongings.h"
#include "facade/Goals.h"
#include "facade/Training.h"

namespace {
template <class Condition>
bool FalseOnError(const Condition& condition) {
    try {
        return condition();
    } catch (const std::exception& error) {
        GolfDebug::LogError(error.what());
        return false;
    }
}
}  // namespace

bool RedDotManager::IsHaveTalentItemRedDot(const ConfTalent2* confTalent) {
    return FalseOnError([confTalent] {
        ITalentManager& talents = GameLogic::TalentMgr();
        return confTalent && (talents.AvailableToUnlock(confTalent->Id) || talents.AvailableToUpgrade(confTalent->Id));
    });
}

bool RedDotManager::IsHaveTalentItemRedDot() {
    return FalseOnError([this] {
        if (!GameLogic::TalentMgr().IsTalentSystemOpen()) return false;
        const auto& list = ConfTable<ConfTalent2>().GetList();
        return std::any_of(list.begin(), list.end(), [this](const auto& row) { return IsHaveTalentItemRedDot(&row); });
    });
}

bool RedDotManager::IsHaveChristmasTreeMainRedDot() {
    return FalseOnError([] {
        if (!GameLogic::XmasManager::IsOpen()) return false;
        GameLogic::XmasMgr().TryResetXmas(TimeUtils::UtcNow());
        return GameLogic::XmasMgr().AvaiableLightTree() &&
               GameLogic::Item().GetGoodCount(ConfGoodsEnum::XMAS_CANDY) >= 1;
    });
}

bool RedDotManager::IsHaveChristmasTreeTaskRedDot() {
    return FalseOnError([] {
        if (!GameLogic::XmasManager::IsOpen()) return false;
        GameLogic::IXmasManager& xmas = GameLogic::XmasMgr();
        xmas.TryResetXmas(TimeUtils::UtcNow());
        xmas.FinishTask(ConfXmasTaskEnum::LOGIN);
        xmas.CheckDate(FastLink::Today());
        const auto& list = ConfTable<ConfXmasTask>().GetList();
        return std::any_of(list.begin(), list.end(), [&](const auto& row) { return xmas.AvaialbeClaimTask(row.Id); });
    });
}

bool RedDotManager::IsHaveChristmasTreeExchangeRedDot() {
    return FalseOnError([] {
        if (!GameLogic::XmasManager::IsOpen()) return false;
        const auto& list = ConfTable<ConfXmasExchange>().GetList();
        return std::any_of(list.begin(), list.end(), [](const auto& row) {
            return ItemDataExtensions::IsEnough(ItemDataExtensions::ToItemDataList(row.SrcReward));
        });
    });
}

bool RedDotManager::IsHaveChristmasTreeRedDot() {
    return IsHaveChristmasTreeMainRedDot() || IsHaveChristmasTreeTaskRedDot() || IsHaveChristmasTreeExchangeRedDot();
}
