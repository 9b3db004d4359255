// The header that result screens share: date, competition, stage and round.
#pragma once

#include <string>

#include "core/Date.h"
#include "core/IScreenProperties.h"
#include "data/conf/ConfEnums.h"

class VOScheduleData;

struct ResultHead : IScreenProperties {
    ResultHead() = default;
    // A name whose row is missing is "--". StageName is empty when it would only repeat the competition's name.
    ResultHead(Date time, ConfMatchEnum matchId, int stage, int round = 0);
    ResultHead(const VOScheduleData& event, Date time);  // needs the tournament's row

    void NumberEvent(int number);  // adds the tournament's number to the stage's name

    // For a page about one part of a stage: the stage's name moves up into MatchName, and StageName becomes this title.
    void SetTitle(const char* key);

    Date Time;
    std::string MatchName, StageName;
    int Round = 0;  // 0: none is shown
};
