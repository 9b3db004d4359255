// Data of the career for the screens: the results of the last career step, the feed's messages of one kind, and the
// radar chart of a golfer's abilities.
//     const auto draft = UIDataManager::GetActionResult<DraftResult>(ConfEventEnum::Draft);   null when there was none
#pragma once

#include <memory>
#include <vector>

#include "data/conf/ConfEnumTypes.h"
#include "data/save/Messages.h"
#include "facade/DayResults.h"
#include "facade/Training.h"

namespace UIDataManager {
template <class T>
std::vector<std::shared_ptr<T>> ResultsOfType(const DayEventResults::List& results) {
    std::vector<std::shared_ptr<T>> list;
    for (const auto& result : results) {
        if (auto typed = std::dynamic_pointer_cast<T>(result)) list.push_back(std::move(typed));
    }
    return list;
}

template <class T>
std::vector<std::shared_ptr<T>> GetActionResultList(ConfEventEnum confEventEnum) {
    return ResultsOfType<T>(FastLink::Result().GetEvents(confEventEnum));
}

// Returns the first result of this kind in the whole step, or null.
template <class T>
std::shared_ptr<T> GetActionResult() {
    const auto list = ResultsOfType<T>(FastLink::Result().GetEvents());
    return list.empty() ? nullptr : list.front();
}
template <class T>
std::shared_ptr<T> GetActionResult(ConfEventEnum confEventEnum) {
    const auto list = GetActionResultList<T>(confEventEnum);
    return list.empty() ? nullptr : list.front();
}

// Returns the newest message first, and marks none as read.
std::vector<MessageBase*> GetTypeMessageList(MessageKind kind);

// The values of the radar chart: 0 to 1 for each core ability, in the order of the enum.
OrderedMap<ConfCoreAbilityEnum, float> GetRadarDataDict(const AbilityLevels& abilityDic);
int GetAbilityTotalLevel(const AbilityLevels& abilityDic);
}  // namespace UIDataManager
