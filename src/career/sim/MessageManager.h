// The career's message feed, the news of other golfers, and the life events that ask the player to choose.
#pragma once

#include "core/Singleton.h"
#include "facade/GameLogic.h"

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

    // Asks the player to see to what has come back by itself: energy with the hours, form with good news.
    static bool IsOutdated(const MessageBase& message);
    bool MessageExist(MessageType messageType);  // one that still asks for something
    void RemoveTimeOut();
    void SetMessageRead(const std::vector<MessageBase*>& list);
    void CheckUserChoose();  // after the days of a Next: perhaps a life event

private:
    friend class Singleton<MessageManager>;
    MessageManager() = default;
};
}  // namespace GameLogic
