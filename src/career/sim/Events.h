// The events of the career's timeline. Each is checked, carried out and, if there is something to show, stored as a day
// result.
//     EventFactory::TriggerEvent(100101);    // id of a ConfEventContent row
#pragma once

#include <memory>
#include <string>
#include <vector>

#include "data/conf/ConfEnumTypes.h"

class EventResult;

// The input of an event: for those of the timeline, the values of their content row.
struct EventProperties {
    ConfEventEnum EventId{};
    ConfMatchEnum MatchId{};
    int Stage = 0;
    std::string Name;
    std::string Pic;
    std::vector<int> Params;  // their meaning depends on the event, see Events.cpp
};

// The rules of one kind of event.
struct EventStrategy {
    std::size_t paramCount;
    bool (*CheckExecute)(const EventProperties& properties);                     // whether the event applies now
    std::shared_ptr<EventResult> (*Execute)(const EventProperties& properties);  // null: nothing to show
    bool (*CheckAddResult)(const EventProperties& properties, const EventResult& result);  // whether to store it
};

namespace GameLogic::EventFactory {
// Triggers the event of a ConfEventContent row. If a result was stored, grants the row's rewards.
void TriggerEvent(int eventContentId);
// Returns true when a result was stored. Without a result, the event may still have done its work.
bool TriggerEvent(const EventProperties& properties);
const EventStrategy& GetEventStrategy(ConfEventEnum eventId);
}  // namespace GameLogic::EventFactory
