// The head that the screens of results share: when, which competition, which of its stages and rounds.
#pragma once

#include <string>

#include "core/Date.h"
#include "core/IScreenProperties.h"
#include "data/conf/ConfEnums.h"

struct ResultHead : IScreenProperties {
    ResultHead() = default;
    ResultHead(Date time, ConfMatchEnum matchId, int stage, int round = 0);  // a missing row reads "--"

    // For a page that shows one thing of a stage: the stage's name moves up, and this title takes its place.
    void SetTitle(const char* key);

    Date Time;
    std::string MatchName, StageName;
    int Round = 0;  // 0: none is shown
};
