// The league's daily quests and the player's progress in them. Every call reads the current records.
#pragma once

#include "data/conf/ConfPvpProgress.h"
#include "protocol/Messages.h"

namespace LGQuests {
const proto::Quest* GetQuest(const ConfPvpQuest& row);  // null before there is any progress and when its day is over
bool IsQuestClaimed(const ConfPvpQuest& row);
int GetQuestCount(const ConfPvpQuest& row);
bool IsQuestCanClaim(const ConfPvpQuest& row);
bool IsCanClaimQuest();  // any of them
}  // namespace LGQuests
