// The results of the days of one career step, for the screens that show them afterwards. Never saved.
#pragma once

#include <memory>
#include <string>
#include <utility>
#include <vector>

#include "data/conf/ConfEnums.h"

struct ConfEvent;

class EventResult {
public:
    explicit EventResult(ConfEventEnum eventId);  // takes Pause from the event's table row
    virtual ~EventResult() = default;

    ConfEventEnum EventId;
    bool Pause = false;  // stops the days of this step
    int Day = 0;         // number of the day within the step, from 1

    const ConfEvent* Cfg() const;
    virtual std::string ToString() const;
};

// A finished special training.
class SkillTrainCompleteResult : public EventResult {
public:
    SkillTrainCompleteResult(ConfEventEnum eventId, int skillId, int totalExp, int lastLevel, int nowLevel);
    int SkillId, TotalExp, LastLevel, NowLevel;
    std::string ToString() const override;
};

class DayEventResults {
public:
    using List = std::vector<std::shared_ptr<EventResult>>;

    bool HasBattle = false;  // a round was stored
    int Day = 0;             // days since the last reset
    bool Pause = false;      // a result that stops the step was stored

    void Reset();
    void AddDay() { ++Day; }
    int GetDay() const { return Day; }
    void SafeAdd(std::shared_ptr<EventResult> result);
    List GetEvents() const;  // grouped by event id, in the order in which the ids first came
    const List& GetEvents(ConfEventEnum type) const;
    void DumpEvents(const std::string& color) const;  // into the log

private:
    std::vector<std::pair<ConfEventEnum, List>> results_;
};

namespace FastLink {
DayEventResults& Result();  // the only instance
}
