// What the outside services answer while there are none. Tests and drive files choose; the game only reads.
#pragma once

#include <string>
#include <vector>

#include "services/ActivityManager.h"

struct LocalAnswers {
    enum class Video { Rewarded, ClosedEarly, NotToBeHad };
    Video video = Video::Rewarded;
    int updateKind = 0;  // 0: no update
    std::string updateText, updateAddress;
    bool banned = false;
    bool blockedRegion = false;
    bool adsOff = false;
    bool developerTools = false;
    std::vector<ActivityData> activities;

    // For drive files: `video closed` (none, rewarded), `update 2 "text" address`, `activity christmas 1766620800`,
    // `network none` (there), `banned`, `blocked-region`, `ads-off`, `developer-tools`. False for what it does not
    // know.
    bool Set(const std::vector<std::string>& words);
};

LocalAnswers& TheLocalAnswers();
