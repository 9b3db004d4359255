// Rows of the career's ceremonies: drafts and the hall of fame.
#pragma once

#include <string>
#include <vector>

#include "data/conf/ConfEnums.h"

// ── the hall of fame ──

struct PreHOFData {
    bool IsMine = false;
    int Year = 0;
    std::string Name;
    ConfCountryEnum Country{};
};
struct HOFItemData {
    std::vector<PreHOFData> ThreePreHOFData;  // one year's
};

// ── a draft ──

struct DraftItemData {
    DraftItemData() = default;
    DraftItemData(int playerId, const std::string& playerName, int teamId, std::string teamName);

    int PlayerId = 0;
    std::string PlayerName;
    bool IsPlayer = false;  // the user's golfer
    int TeamId = 0;
    std::string TeamName;
};
struct DraftScreenItemData {
    DraftItemData draftItemData;
    bool isWin = false;
    int loseRound = -1;  // in which the golfer was knocked out, from 0
};
