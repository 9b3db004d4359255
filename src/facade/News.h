// The news on the home page: GameLogic::Message(). It has a feed about the golfer and lines about the golf world.
#pragma once

#include <string>
#include <vector>

#include "data/conf/ConfEnumTypes.h"
#include "facade/GameLogic.h"

struct MessageBase;

enum class MessageType : int;

namespace GameLogic {
class IMessageManager {
public:
    virtual ~IMessageManager() = default;
    // Returns a random line about the golf world, or null when there is none.
    virtual MessageBase* GetWorldMessage() { return nullptr; }
    // Returns the feed's messages that have not expired, the newest first.
    virtual std::vector<MessageBase*> GetMessageList(bool /*setRead*/) { return {}; }
    // Applies the player's answer to a life event. Returns the text that tells its effect; "" for an unknown answer.
    virtual std::string AnswerMessage(int /*evtId*/, int /*chooseId*/) { return {}; }
    // Like GetMessageList, without life events, messages without a text, and outdated warnings about energy and form.
    virtual std::vector<MessageBase*> GetMainMessageList() { return {}; }
    virtual void ClearWorldMessage() {}
    virtual void CollectWorldMessage(ConfMainMsgEnum, const std::vector<std::string>& /*args*/) {}
    // Marks all messages of this type as handled. With `expiredToday`, they leave the feed after the current day.
    virtual void SetHandleMessageByType(MessageType, bool /*expiredToday*/) {}

    // With `distinct`, refuses the message when the feed already has one of the same type.
    virtual bool AddMessage(const MessageBase&, bool /*distinct*/) { return false; }
};
}  // namespace GameLogic
