// The results of the days of one career step, for the screens that show them afterwards. Never saved.
#pragma once

#include <memory>
#include <string>
#include <utility>
#include <vector>

#include "data/conf/ConfEnumTypes.h"

struct ConfEvent;

class EventResult {
public:
    explicit EventResult(ConfEventEnum eventId);  // takes `Pause` from the event's table row
    virtual ~EventResult() = default;

    ConfEventEnum EventId;
    bool Pause = false;  // true: no further days are played in this step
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

    bool HasBattle = false;  // true once the result of a round was added
    int Day = 0;             // days since the last Reset
    bool Pause = false;      // true once a result that stops the step was added

    void Reset();
    void AddDay() { ++Day; }
    int GetDay() const { return Day; }
    void SafeAdd(std::shared_ptr<EventResult> result);
    List GetEvents() const;  // grouped by event id; the ids are in the order in which they were first added
    const List& GetEvents(ConfEventEnum type) const;
    void DumpEvents(const std::string& color) const;  // writes the results to the log

private:
    std::vector<std::pair<ConfEventEnum, List>> results_;
};

namespace FastLink {
DayEventResults& Result();  // returns the only instance
}
