/*
 * Finds the player's record for a quest row and derives the progress and the claim state from it.
 */
#include "league/LGQuests.h"

#include <algorithm>

#include "data/conf/ConfigManger.h"
#include "net/LGTimeManager.h"
#include "net/LGUpdateDataManager.h"

const proto::Quest* LGQuests::GetQuest(const ConfPvpQuest& row) {
    const auto& quests = LGUpdateDataManager::Instance().UpdateListData().quest();
    const auto quest = std::ranges::find(quests, row.Id, &proto::Quest::qid);
    if (quest == quests.end()) return nullptr;
    // A record lapses at the very moment of its expiry time and then counts as no progress;
    // without such a time it stays valid.
    const bool isExpired = quest->has_expiredtime() && LGTimeManager::Instance().ServerTimeEx() >= quest->expiredtime();
    return isExpired ? nullptr : &*quest;
}

bool LGQuests::IsQuestClaimed(const ConfPvpQuest& row) {
    const proto::Quest* const quest = GetQuest(row);
    return quest && quest->time() > 0;
}

int LGQuests::GetQuestCount(const ConfPvpQuest& row) {
    const proto::Quest* const quest = GetQuest(row);
    return quest ? quest->count() : 0;
}

bool LGQuests::IsQuestCanClaim(const ConfPvpQuest& row) {
    // With a TrigValue of 3, a count of 2 is too low and 3 is enough, until the quest is claimed.
    return !IsQuestClaimed(row) && GetQuestCount(row) >= row.TrigValue;
}

bool LGQuests::IsCanClaimQuest() { return std::ranges::any_of(ConfTable<ConfPvpQuest>().GetList(), IsQuestCanClaim); }
