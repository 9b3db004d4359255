/*
 * Prepares messages and ability values for display. The radar chart is a weighted sum: the table
 * row of each ability tells what percentage of its level counts towards each core ability, and the
 * sums are then scaled to the chart's range.
 */
#include "facade/UIDataManager.h"

#include "core/GolfDebug.h"
#include "core/Utility.h"
#include "data/conf/ConfAbilities.h"
#include "data/conf/ConfAbilityEnums.h"
#include "data/conf/ConfConst.h"
#include "data/conf/ConfigManger.h"
#include "engine/base/TypeName.h"
#include "facade/News.h"
#include "services/BuglyLogManager.h"

std::vector<MessageBase*> UIDataManager::GetTypeMessageList(MessageKind kind) {
    std::vector<MessageBase*> list = GameLogic::Message().GetMessageList(false);
    // Only pointers in this local list are dropped; the messages themselves stay.
    std::erase_if(list, [&](const MessageBase* message) { return message->kind != kind; });
    return list;
}

OrderedMap<ConfCoreAbilityEnum, float> UIDataManager::GetRadarDataDict(const AbilityLevels& abilityDic) {
    OrderedMap<ConfCoreAbilityEnum, float> values;
    // Starting with an entry for each core ability fixes the order and gives a complete chart of
    // zeros even for empty input.
    for (const auto& core : EnumList<ConfCoreAbilityEnum>()) values[static_cast<ConfCoreAbilityEnum>(core.value)] = 0;
    for (const auto& [ability, level] : abilityDic) {
        const ConfAbility* row = ConfTable<ConfAbility>().GetByID(ability);
        if (!row) {
            GolfDebug::LogWarning("There is no ability ", ability);
            continue;
        }
        // Crash reports get the abilities from which the radar chart is computed.
        BuglyLogManager::AddCrashLog(std::string(EnumName(ability)));
        BuglyLogManager::AddCrashLog(std::string(TypeName<ConfigManger>()));
        BuglyLogManager::AddCrashLog(row->HexAttrs);
        const OrderedMap<int, int> weights = Utility::PaserDictionaryValues(row->HexAttrs);
        for (auto& [core, value] : values) {
            const int* weight = weights.Find(static_cast<int>(core));
            if (!weight) GolfDebug::LogWarning("ConfAbility ", static_cast<int>(row->Id), " has no weight for ", core);
            // A weight of 30 at level 50 adds 15. The cast comes before the division because 30 /
            // 100 in integers would be 0. A missing weight counts as 0.
            value += static_cast<float>(weight ? *weight : 0) / 100 * static_cast<float>(level);
        }
    }
    // Clamping waits until all abilities are summed. Half of ABILITY_SCALE gives 0.5, and anything
    // above the full scale gives 1.
    for (auto& [core, value] : values) value = Utility::KeepInRange(value / ConfConst::ABILITY_SCALE, 0.0f, 1.0f);
    return values;
}

int UIDataManager::GetAbilityTotalLevel(const AbilityLevels& abilityDic) {
    int total = 0;
    for (const auto& [ability, level] : abilityDic) total += level;
    return total;
}
