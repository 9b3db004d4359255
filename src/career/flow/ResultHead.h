// The head that the screens of results share: when, which competition, which of its stages and rounds.
#pragma once

#include <string>

#include "core/Date.h"
#include "core/IScreenProperties.h"
#include "data/conf/ConfEnums.h"

class VOScheduleData;

struct ResultHead : IScreenProperties {
    ResultHead() = default;
    // A missing row reads "--". A stage that is the whole competition has no name beside it.
    ResultHead(Date time, ConfMatchEnum matchId, int stage, int round = 0);
    ResultHead(const VOScheduleData& event, Date time);  // needs the event's row

    void NumberEvent(int number);  // within its stage

    // For a page that shows one thing of a stage: the stage's name moves up, and this title takes its place.
    void SetTitle(const char* key);

    Date Time;
    std::string MatchName, StageName;
    int Round = 0;  // 0: none is shown
};
