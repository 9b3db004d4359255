// Creates entries for the message feed; the function World creates entries for the golf world's news. All but DraftSign
// pick one of several texts from the message table. It then counts as used, even if the feed rejects the entry.
#pragma once

#include <string>
#include <vector>

#include "data/conf/ConfEnumTypes.h"
#include "data/save/Messages.h"

struct BattleData;

namespace Messages {
MessageBase CommonText(ConfMainMsgEnum msgId, const std::vector<std::string>& args);
MessageBase World(ConfMainMsgEnum msgId, const std::vector<std::string>& args);
MessageBase Battle(const BattleData& round);  // about a memorable moment of the golfer's round, if any
MessageBase PlayerRetire();
MessageBase DraftSign(ConfMatchEnum matchId, const std::string& text, int minAge, int rank, const std::string& icon);
MessageBase GiftSale(ConfTriggerShopTypeEnum shopType, int durationDays, int mainMessageId);
MessageBase HpNotEnough();
MessageBase StatusBad();
}  // namespace Messages
