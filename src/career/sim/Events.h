// What the career's timeline can do to a golfer. An event is checked, carried out, and perhaps kept as a day result.
//     EventFactory::TriggerEvent(100101);    a row of the timeline's contents
#pragma once

#include <memory>
#include <string>
#include <vector>

#include "data/conf/ConfEnums.h"

class EventResult;

// The input of an event, from its content row.
struct EventProperties {
    ConfEventEnum EventId{};
    ConfMatchEnum MatchId{};
    int Stage = 0;
    std::string Name;
    std::string Pic;
    std::vector<int> Params;  // what they mean stands with the event's rules
};

// The rules of one kind of event.
struct EventStrategy {
    std::size_t paramCount;
    bool (*CheckExecute)(const EventProperties& properties);                     // whether it concerns the role now
    std::shared_ptr<EventResult> (*Execute)(const EventProperties& properties);  // null: nothing to tell
    bool (*CheckAddResult)(const EventProperties& properties, const EventResult& result);
};

namespace GameLogic::EventFactory {
// Also grants the row's rewards when a result was kept.
void TriggerEvent(int eventContentId);
// True when a result was kept. Without one the event may still have done its work.
bool TriggerEvent(const EventProperties& properties);
const EventStrategy& GetEventStrategy(ConfEventEnum eventId);
}  // namespace GameLogic::EventFactory
