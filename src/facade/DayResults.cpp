/*
 * Collects what happened on the days of a step, grouped by event id. An EventResult reads its
 * pause flag from its table row when it is built; SafeAdd then stamps it with the current day,
 * merges its flags into the totals and files it under its id. AddDay must therefore run before the
 * results of that day are added, as the day of a stored result is not updated later.
 */
#include "facade/DayResults.h"

#include <algorithm>

#include "core/GolfDebug.h"
#include "core/Utility.h"
#include "data/conf/ConfCalendar.h"
#include "data/conf/ConfCalendarEnums.h"
#include "data/conf/ConfigManger.h"

EventResult::EventResult(ConfEventEnum eventId) : EventId(eventId) {
    const ConfEvent* conf = Cfg();
    if (!conf) GolfDebug::LogError("EventResult , ConfEvent == null , eventId = ", eventId);
    // Without a table row the result is still usable, with Pause false.
    Pause = conf && conf->Pause == 1;
}

const ConfEvent* EventResult::Cfg() const { return ConfTable<ConfEvent>().GetByID(EventId); }

std::string EventResult::ToString() const {
    return Utility::SafeFormat("EventResult EventId:{0}, Pause:{1}, Day:{2}", EventId, Pause, Day);
}

SkillTrainCompleteResult::SkillTrainCompleteResult(ConfEventEnum eventId, int skillId, int totalExp, int lastLevel,
                                                   int nowLevel)
    : EventResult(eventId), SkillId(skillId), TotalExp(totalExp), LastLevel(lastLevel), NowLevel(nowLevel) {}

std::string SkillTrainCompleteResult::ToString() const {
    return Utility::SafeFormat(
        "SkillTrainCompleteResult EventId:{0}, SkillId:{1}, TotalExp:{2}, LastLevel:{3}, NowLevel:{4}", EventId,
        SkillId, TotalExp, LastLevel, NowLevel);
}

// Assigning a fresh object clears the day, both flags and the lists together.
void DayEventResults::Reset() { *this = {}; }

// `result` must not be null. Both flags can only turn from false to true here; Reset clears them.
void DayEventResults::SafeAdd(std::shared_ptr<EventResult> result) {
    result->Day = Day;
    HasBattle |= result->EventId == ConfEventEnum::Battle;
    Pause |= result->Pause;
    auto list = std::find_if(results_.begin(), results_.end(),
                             [&](const auto& entry) { return entry.first == result->EventId; });
    // Inserting may move the vector's storage, so the search continues with the iterator that
    // insert returns.
    if (list == results_.end()) list = results_.insert(list, {result->EventId, {}});
    list->second.push_back(std::move(result));
}

DayEventResults::List DayEventResults::GetEvents() const {
    List events;
    for (const auto& [id, list] : results_) events.insert(events.end(), list.begin(), list.end());
    return events;
}

// The reference may dangle once a new event id is added or Reset is called.
const DayEventResults::List& DayEventResults::GetEvents(ConfEventEnum type) const {
    static const List kNone;
    for (const auto& [id, list] : results_) {
        if (id == type) return list;
    }
    return kNone;
}

void DayEventResults::DumpEvents(const std::string& color) const {
    const auto logLine = [&color](const char* text) { GolfDebug::Log("<color=", color, ">", text, "</color>"); };
    logLine("Dump Events Begin");
    for (const auto& [id, list] : results_) {
        GolfDebug::Log("EventType:", static_cast<int>(id), " Enum:", id, " 数量:", list.size());
        // Battle results are counted above, but their details are left out.
        if (id == ConfEventEnum::Battle) continue;
        for (std::size_t i = 0; i < list.size(); ++i) GolfDebug::Log("No.", i + 1, "    ", list[i]->ToString());
    }
    logLine("Dump Events End");
}

DayEventResults& FastLink::Result() {
    static DayEventResults& results = *new DayEventResults;
    return results;
}
