// The entries of the message feed, each with the text of its kind. A text is drawn from the variants of the message
// table at once, whether or not the feed then takes the entry.
#pragma once

#include <string>
#include <vector>

#include "data/save/Messages.h"

struct BattleData;
struct PlayerData;

namespace Messages {
MessageBase CommonText(ConfMainMsgEnum msgId, const std::vector<std::string>& args);
MessageBase World(ConfMainMsgEnum msgId, const std::vector<std::string>& args);
MessageBase Battle(const BattleData& round);  // what the role's round will be remembered for
MessageBase PlayerRetire();
MessageBase DraftSign(ConfMatchEnum matchId, const std::string& text, int minAge, int rank, const std::string& icon);
MessageBase GiftSale(ConfTriggerShopTypeEnum shopType, int lastDays, int mainMessageId);
MessageBase HpNotEnough();
MessageBase StatusBad();
}  // namespace Messages
