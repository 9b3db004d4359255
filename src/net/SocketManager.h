// The one connection to the game server: requests go out, and each frame one message is handed to whoever waits for it.
// Requests are made with LGNetworkManager.
#pragma once

#include <functional>
#include <unordered_map>

#include "core/ActionEvent.h"
#include "core/Singleton.h"
#include "net/SocketClient.h"
#include "protocol/Catalogue.h"

// The message as it came; the code says how the server took the request.
using NetMsgHandlerFunc = std::function<void(proto::RetCode retCode, const std::string& pbBytes)>;

class SocketManager : public Singleton<SocketManager> {
public:
    // Nothing happens without a connection, and to a masked request that repeats the last one too soon. `request` is
    // for the log.
    void HandleProcess(proto::MsgId msgId, const Message& request, NetMsgHandlerFunc netMsgHandlerFunc);
    // The newest handler of an id counts. One of a request stays when its answer has come, and goes before one of a
    // push.
    void RegisterMsgHandler(int msgId, NetMsgHandlerFunc netMsgHandlerFunc);
    void RegisterNotificationHandler(int msgId, NetMsgHandlerFunc netMsgHandlerFunc);

    // Begins a new line in place of the present one; ActionManager::Socket tells how it goes.
    void ConnectLoginSocket();
    void ClearLoginSocket() { loginSocketClient = nullptr; }
    bool IsLoginSocketConnected() const { return loginSocketClient && loginSocketClient->Connected(); }

private:
    friend class Singleton<SocketManager>;
    SocketManager();

    void Update();
    void RaiseEvent();
    bool HandleNetMsg();  // false when there is none
    void Dispatch(const SocketData& socketData);
    static void LogRetCodeMessage(const SocketData& socketData);
    static void ProcessRetCode(int msgCode);

    std::shared_ptr<SocketClient> loginSocketClient;
    std::unordered_map<int, std::shared_ptr<NetMsgHandlerFunc>> netMsgHandlerDict, notificationHandlerDict;
    float _requestDisableTime = -1;  // a masked repeat is dropped while it is above
    int lastMsgId = 0;
    Listening listening_;
};
