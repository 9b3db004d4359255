// The league's short tasks as the player's records tell them. Red dots ask it, too.
#pragma once

#include "data/conf/ConfPvpProgress.h"
#include "protocol/Messages.h"

namespace LGQuests {
const proto::Quest* GetQuest(const ConfPvpQuest& row);  // null before its first step, and once its day is over
bool IsQuestClaimed(const ConfPvpQuest& row);
int GetQuestCount(const ConfPvpQuest& row);
bool IsQuestCanClaim(const ConfPvpQuest& row);
bool IsCanClaimQuest();  // any
}  // namespace LGQuests
