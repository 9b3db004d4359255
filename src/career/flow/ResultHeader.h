// The header that result screens share: date, competition, stage and round.
#pragma once

#include <string>

#include "core/Date.h"
#include "core/IScreenProperties.h"
#include "data/conf/ConfEnumTypes.h"

class VOScheduleData;

struct ResultHeader : IScreenProperties {
    ResultHeader() = default;
    // Names that are missing in the tables become "--". StageName is empty when it would only repeat the competition's
    // name.
    ResultHeader(Date time, ConfMatchEnum matchId, int stage, int round = 0);
    ResultHeader(const VOScheduleData& tournament, Date time);  // the tournament must be in the table

    void AddTournamentNumber(int number);  // adds the tournament's number to the stage's name

    // For a page about one part of a stage: the stage's name moves up into MatchName, and StageName becomes this title.
    void SetTitle(const char* key);

    Date Time;
    std::string MatchName, StageName;
    int Round = 0;  // 0: none is shown
};
