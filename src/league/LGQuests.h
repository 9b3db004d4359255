// The league's daily quests and the player's progress in them. Every call reads the current records.
#pragma once

#include "data/conf/ConfPvpProgress.h"
#include "protocol/Messages.h"

namespace LGQuests {
// Null before the player has made any progress, and after the quest's day.
const proto::Quest* GetQuest(const ConfPvpQuest& row);
bool IsQuestClaimed(const ConfPvpQuest& row);
int GetQuestCount(const ConfPvpQuest& row);
bool IsQuestCanClaim(const ConfPvpQuest& row);
bool IsCanClaimQuest();  // whether any quest can be claimed
}  // namespace LGQuests
