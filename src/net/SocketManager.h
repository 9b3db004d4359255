// The only connection to the league's server. Sends requests, and passes one message per frame to its handler; after an
// error, all remaining messages in the same frame. To make a request, use LGNetworkManager.
#pragma once

#include <functional>
#include <unordered_map>

#include "core/ActionEvent.h"
#include "core/Singleton.h"
#include "net/SocketClient.h"
#include "protocol/MessageCatalogue.h"

// `pbBytes` is the message, not parsed yet; `retCode` says whether the server accepted the request.
using NetMsgHandlerFunc = std::function<void(proto::RetCode retCode, const std::string& pbBytes)>;

class SocketManager : public Singleton<SocketManager> {
public:
    // Sends a request. Drops it when there is no connection, or when it blocks the screen and repeats the last request
    // too soon.
    void HandleProcess(proto::MsgId msgId, const Message& request, NetMsgHandlerFunc netMsgHandlerFunc);
    // A new handler replaces the earlier one for the same id. The handler of a request stays after the reply, and takes
    // precedence over one for a push with the same id.
    void RegisterMsgHandler(int msgId, NetMsgHandlerFunc netMsgHandlerFunc);
    void RegisterNotificationHandler(int msgId, NetMsgHandlerFunc netMsgHandlerFunc);
    // For tests, whose handlers don't live as long as the program.
    void ClearHandlers();

    // Opens a new connection in place of the current one. ActionManager::Socket has the events that follow.
    void ConnectLoginSocket();
    void ClearLoginSocket() { loginSocketClient = nullptr; }
    bool IsLoginSocketConnected() const { return loginSocketClient && loginSocketClient->Connected(); }

private:
    friend class Singleton<SocketManager>;
    SocketManager();

    void Update();
    void RaisePendingConnectionEvent();
    bool HandleNetMsg();                          // returns false when no message has arrived
    bool Dispatch(const SocketData& socketData);  // returns false when the message has no handler
    static void LogRetCodeMessage(const SocketData& socketData);
    static void ProcessRetCode(int msgCode);

    std::shared_ptr<SocketClient> loginSocketClient;
    std::unordered_map<int, std::shared_ptr<NetMsgHandlerFunc>> netMsgHandlerDict, notificationHandlerDict;
    float _requestDisableTime = -1;  // seconds; above -1, a repeated request that blocks the screen is dropped
    int lastMsgId = 0;
    ScopedListeners listeners_;
};
