// The career's message feed, the news of the golf world, and the life events that ask the player to choose.
#pragma once

#include "core/Singleton.h"
#include "data/conf/ConfEnumTypes.h"
#include "facade/News.h"

namespace GameLogic {
class MessageManager : public Singleton<MessageManager>, public IMessageManager {
public:
    MessageBase* GetWorldMessage() override;
    std::vector<MessageBase*> GetMessageList(bool setRead) override;
    std::string AnswerMessage(int evtId, int chooseId) override;
    std::vector<MessageBase*> GetMainMessageList() override;
    void ClearWorldMessage() override;
    void CollectWorldMessage(ConfMainMsgEnum msgId, const std::vector<std::string>& args) override;
    void SetHandleMessageByType(MessageType msgType, bool expiredToday) override;
    bool AddMessage(const MessageBase& message, bool distinct) override;

    // Whether the message is an unhandled warning that no longer applies: energy or form is no longer low.
    static bool IsOutdated(const MessageBase& message);
    bool MessageExist(MessageType messageType);  // whether the feed holds an unhandled message that stays beyond today
    void RemoveTimeOut();
    void SetMessageRead(const std::vector<MessageBase*>& list);
    void CheckUserChoose();  // may start a life event; called after the days of a career step

private:
    friend class Singleton<MessageManager>;
    MessageManager() = default;
};
}  // namespace GameLogic
