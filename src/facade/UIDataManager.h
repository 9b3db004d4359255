// Data of the career for the screens: the results of the last career step and the messages of the feed, by kind, the
// radar chart of a golfer's abilities, and pairs of values for the two sides of a team match.
//     const auto draft = UIDataManager::GetActionResult<DraftResult>(ConfEventEnum::Draft);   null when there was none
#pragma once

#include <memory>
#include <vector>

#include "core/GolfDebug.h"
#include "data/conf/ConfEnumTypes.h"
#include "data/save/Messages.h"
#include "facade/DayResults.h"
#include "facade/GameLogic.h"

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
inline std::vector<MessageBase*> GetTypeMessageList(MessageKind kind) {
    std::vector<MessageBase*> list = GameLogic::Message().GetMessageList(false);
    std::erase_if(list, [&](const MessageBase* message) { return message->kind != kind; });
    return list;
}

// The values of the radar chart: 0 to 1 for each core ability, in the order of the enum.
OrderedMap<ConfCoreAbilityEnum, float> GetRadarDataDict(const AbilityLevels& abilityDic);
int GetAbilityTotalLevel(const AbilityLevels& abilityDic);
}  // namespace UIDataManager

// One value for each side of a team match.
template <class T>
struct VOBlueAndRedData {
    T blueData{};
    T redData{};

    VOBlueAndRedData() = default;
    VOBlueAndRedData(T blue, T red) : blueData(std::move(blue)), redData(std::move(red)) {}
    explicit VOBlueAndRedData(const std::vector<T>& datas) {
        if (datas.size() != 2) {
            GolfDebug::LogError("VOBlueAndRedData T[].length!=2");
            return;
        }
        blueData = datas[0];
        redData = datas[1];
    }

    // True if the value of a side is missing, for types that can be null.
    bool IsEmpty() const {
        if constexpr (requires { blueData == nullptr; }) {
            return blueData == nullptr || redData == nullptr;
        } else {
            return false;
        }
    }
};
