// Entries of the career's message feed and of the world news.
#pragma once

#include <string>

#include "core/Date.h"
#include "data/conf/ConfEnumTypes.h"
#include "data/save/SavedEnums.h"

// The kind of a message; its value is the tag in the save file.
NAMED_ENUM(MessageKind, BattleMessage = 2, CommonTextMessage = 3, PlayerRetireMessage = 4, TrainMessage = 5,
           WorldMessage = 6, DraftSignMessage = 7, HpNotEnoughMessage = 8, StatusBadMessage = 9, GiftSaleMessage = 10);

struct MessageBase {
    MessageKind kind = MessageKind::CommonTextMessage;
    std::string Message;
    MessageType MsgType = MessageType::COMMON_TEXT;
    MessageShowType MsgShowType = MessageShowType::TEXT;
    Date Ctime;        // career date
    Date Expiredtime;  // last career date on which it is shown
    MessageState MsgState = MessageState::INIT;
    int AniState = 0;  // 1 once the feed has shown the message
    std::string Icon;

    // DraftSignMessage only
    ConfMatchEnum MatchId{};
    int MinAge = 0;
    int Rank = 0;
    // GiftSaleMessage only
    ConfTriggerShopTypeEnum ShopType{};

    MessageBase() = default;
    // Sets MsgType and MsgShowType to the values that belong to the kind. Dates and text stay empty.
    explicit MessageBase(MessageKind kind);
};
