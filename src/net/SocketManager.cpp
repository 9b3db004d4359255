/*
 * Owns the connection to the league's server and links it to handlers by message id. HandleProcess
 * registers the reply's handler and writes the request; it drops requests as long as
 * ConnectLoginSocket hasn't created a client. Update runs once per frame: it raises the connection
 * event of an earlier frame, lets the client send and read, then passes on messages until one has
 * been handled. Dispatch reacts to the return code and lifts the screen's block before it calls
 * the handler. Handlers may replace or clear the client, so the code looks at `loginSocketClient`
 * anew after calling them.
 */
#include "net/SocketManager.h"

#include <algorithm>
#include <stdexcept>

#include "core/ActionManager.h"
#include "core/AppCallbacks.h"
#include "core/GolfDebug.h"
#include "core/IScreens.h"
#include "core/i18nManager.h"
#include "engine/base/Clock.h"
#include "engine/base/Device.h"
#include "services/BuglyLogManager.h"
#include "services/Settings.h"

namespace {
// Seconds. After a request that blocks the screen, a countdown runs from the first value to the second, or until the
// reply. Until then the same request can't be repeated.
constexpr float kRepeatCountdownStart = 0.3f, kRepeatCountdownEnd = -1;
constexpr float kNetworkMaskSeconds = 5;

// Returns nullptr for a code without a text of its own; LogRetCodeMessage then falls back to the
// code's name or number.
const char* MeaningOfCode(int msgCode) {
    switch (msgCode) {
        case proto::CONFIG_NO_CHANGE: return "配置无变化";
        case proto::VERSION_UPGRADE_FORCE: return "强制版本更新";
        case proto::VERSION_UPGRADE_NOTICE: return "提示版本更新";
        case proto::REQUIRE_LATEST_VERSION: return "客户端版本过低";
        case proto::REQUIRE_LOGIN_AGAIN: return "账号退出";
        case proto::CHECK_GIFT_TIME_OUT: return "校验礼包超时";
        case proto::FAIL: return "失败";
        case proto::SERVER_FAIL: return "服务器异常";
        default: return nullptr;
    }
}

bool IsStrokeMessage(int msgId) {
    constexpr int kStrokeMessageIds[] = {proto::ID_MATCH_1V1_STRIKE, proto::ID_MATCH_WEEKLY_STRIKE,
                                         proto::ID_CONQUEST_COURSE_STRIKE, proto::ID_MATCH_BIRDIE_STRIKE,
                                         proto::ID_MATCH_GREEN_STRIKE};
    return std::ranges::count(kStrokeMessageIds, msgId) > 0;
}

std::string LocalizedText(const std::string& key) { return i18nManager::i18n("cs_lg_socket_manager_" + key); }

// Both buttons of the dialog take the player back to the first screen.
void ShowDialogAndReturnToStart(const std::string& key) {
    // The order matters: LoadingUI is opened last so that CloseAll doesn't apply to it.
    const auto returnToStart = [] {
        TheScreens().CloseAll();
        TheScreens().ShowPanel("LoadingUI");
    };
    TheAppCallbacks().ShowQuestion(
        {.content = LocalizedText(key), .onConfirm = returnToStart, .onCancel = returnToStart});
}
}  // namespace

SocketManager::SocketManager() {
    // This subscription drives everything here; no one has to call Update directly.
    listeners_.Add(ActionManager::Update::OnUpdate, this, &SocketManager::Update);
    listeners_.Add(ActionManager::Common::ApplicationQuit, this, &SocketManager::ClearLoginSocket);
}

void SocketManager::ConnectLoginSocket() {
    // Replaces an earlier client, which closes its socket once its last holder releases it.
    // RaisePendingConnectionEvent may be such a holder when a listener reconnects.
    loginSocketClient = std::make_shared<SocketClient>();
    const std::string& server = TheSettings().gameServer;
    loginSocketClient->ConnectServer(server.empty() ? TheAppCallbacks().StartLocalGameServer() : server);
}

void SocketManager::RegisterMsgHandler(int msgId, NetMsgHandlerFunc netMsgHandlerFunc) {
    netMsgHandlerDict[msgId] = std::make_shared<NetMsgHandlerFunc>(std::move(netMsgHandlerFunc));
}
void SocketManager::RegisterNotificationHandler(int msgId, NetMsgHandlerFunc netMsgHandlerFunc) {
    notificationHandlerDict[msgId] = std::make_shared<NetMsgHandlerFunc>(std::move(netMsgHandlerFunc));
}

// Also forgets the receivers of pushes, so these must be registered again afterwards.
void SocketManager::ClearHandlers() {
    netMsgHandlerDict.clear();
    notificationHandlerDict.clear();
}

void SocketManager::HandleProcess(proto::MsgId msgId, const Message& request, NetMsgHandlerFunc netMsgHandlerFunc) {
    if (!loginSocketClient) return;
    const bool blocksScreen = ShouldBlockScreen(msgId);
    // The countdown from 0.3 to -1 blocks a repeat for 1.3 seconds. Only the last id is
    // remembered, so another request in between, blocking or not, lets the first one through
    // again.
    if (blocksScreen && msgId == lastMsgId && _requestDisableTime > kRepeatCountdownEnd) return;
    _requestDisableTime = kRepeatCountdownStart;
    lastMsgId = msgId;
    // Comes after the repeat test, so that a dropped repeat leaves the handler of the first
    // request in place.
    RegisterMsgHandler(msgId, std::move(netMsgHandlerFunc));
    const SocketData frame{msgId, 0, request.SerializeAsString()};
    // Formatting a whole message costs time, so it is done only if the log is on.
    if (GolfDebug::IsLogEnabled()) {
        GolfDebug::Log("SocketClient , 发送请求到服务器：MsgId=", frame.MsgName(), " , 长度=", frame.pbByteDatas.size(),
                       " , Data=", FormatForLog(request));
    }
    loginSocketClient->Write(frame);
    if (blocksScreen) TheAppCallbacks().OpenNetworkMaskUI(true, kNetworkMaskSeconds, "");
}

void SocketManager::Update() {
    if (_requestDisableTime > kRepeatCountdownEnd) _requestDisableTime -= Clock::DeltaTime();
    // Comes before the client's Update, because a client with an untaken event doesn't read. A
    // success stored in frame 7 is thus raised in frame 8, and reading starts in that same frame.
    RaisePendingConnectionEvent();
    // Tested only now, as a listener of the event may have removed the client.
    if (!loginSocketClient) return;
    loginSocketClient->Update();
    HandleNetMsg();
}

void SocketManager::RaisePendingConnectionEvent() {
    using Event = SocketClient::Event;
    // The copy keeps the client alive while listeners run, and lets the code below notice that it
    // has been replaced.
    const auto client = loginSocketClient;
    const auto event = client ? client->TakeEvent() : std::nullopt;
    if (!event) return;
    if (*event == Event::ConnectSuccess) return ActionManager::Socket::OnConnectSuccess.Raise();
    if (*event == Event::ConnectFail) return ActionManager::Socket::OnConnectFail.Raise();
    // Dispatch what arrived before the error first: otherwise a player whom the server kicked would only read of a lost
    // connection.
    while (loginSocketClient == client && HandleNetMsg()) {
    }
    // If one of the last messages made a handler drop or replace the connection, the old one's
    // error no longer concerns anybody.
    if (loginSocketClient != client) return;
    const int code = static_cast<int>(client->Error());
    GolfDebug::Log("SocketClient , OnOccurError , errorCode=", code);
    ActionManager::Socket::OnOccurError.Raise(code);
}

// Returns whether it stopped at a message, so that the caller can go on. If A has no handler but B
// and C have one, the first call dispatches A and B, and C waits for the next call.
bool SocketManager::HandleNetMsg() {
    while (const auto socketData = loginSocketClient ? loginSocketClient->TakeFrame() : std::nullopt) {
        // A known message without a handler doesn't delay the next one.
        if (Dispatch(*socketData) || socketData->MsgName().empty()) return true;
    }
    return false;
}

// Returns whether a handler was found. The steps before the handler are in this order for a
// reason: a handler may send a new request, whose mask and countdown must not be undone by the old
// reply.
bool SocketManager::Dispatch(const SocketData& socketData) {
    const int msgId = socketData.msgId;
    LogRetCodeMessage(socketData);
    ProcessRetCode(socketData.msgCode);
    if (ShouldBlockScreen(msgId)) TheAppCallbacks().CloseNetworkMaskUI();
    // At the end value the repeat test in HandleProcess no longer holds, so even the handler
    // itself can send the same request again.
    if (msgId == lastMsgId) _requestDisableTime = kRepeatCountdownEnd;

    // Reply handlers come first, and only one handler runs for a message.
    for (const auto* const handlers : {&netMsgHandlerDict, &notificationHandlerDict}) {
        const auto found = handlers->find(msgId);
        if (found == handlers->end()) continue;
        const auto handler = found->second;  // a copy: if the handler sends the same request, it is replaced
        // The handler runs for failing codes as well and has to check the code itself.
        RunAndLogErrors("SocketManager , " + socketData.MsgName(),
                        [&] { (*handler)(static_cast<proto::RetCode>(socketData.msgCode), socketData.pbByteDatas); });
        return true;
    }
    GolfDebug::Log("no function for net msg:", msgId);
    return false;
}

void SocketManager::LogRetCodeMessage(const SocketData& socketData) {
    const int code = socketData.msgCode;
    if (code == proto::SUCCESS) return;
    // The name is empty for a number that the enum doesn't contain, for example from a newer
    // server; the message then shows the number.
    const std::string name = proto::RetCode_Name(static_cast<proto::RetCode>(code));
    const char* const meaning = MeaningOfCode(code);
    const std::string message =
        socketData.MsgName() + " : " + (meaning ? meaning : "未知错误" + (name.empty() ? std::to_string(code) : name));
    if (code == proto::SAME_NAME) TheAppCallbacks().ShowTip(i18nManager::i18n("error_code_same_name"));
    // A failed stroke gets a tip of its own, since the player would otherwise see only the game go
    // on.
    if (code == proto::SERVER_FAIL && IsStrokeMessage(socketData.msgId))
        TheAppCallbacks().ShowTip(i18nManager::i18n("cs_lg_stroke_not_kept"));
    Log::Error(message);
    BuglyLogManager::AddCrashLog(message);
    // Every code but SUCCESS is logged as an error, but only a server failure is also reported as
    // an exception.
    if (code == proto::SERVER_FAIL) BuglyLogManager::AddCrashException(std::runtime_error(message));
}

// Only shows dialogs and tips; Dispatch goes on to the handler afterwards in every case.
void SocketManager::ProcessRetCode(int msgCode) {
    switch (msgCode) {
        case proto::VERSION_UPGRADE_FORCE: return ShowDialogAndReturnToStart("version_upgrade_force_confirm_text");
        case proto::REQUIRE_LATEST_VERSION: return ShowDialogAndReturnToStart("require_latest_version_confirm_text");
        case proto::REQUIRE_LOGIN_AGAIN: return ShowDialogAndReturnToStart("require_login_again_confirm_text");
        case proto::CHECK_GIFT_TIME_OUT:
            return TheAppCallbacks().ShowTip(LocalizedText("check_gift_time_out_confirm_text"));
        case proto::VERSION_UPGRADE_NOTICE:
            // Unlike the forced cases, this one is optional: it passes no action for cancel, and
            // confirming opens the store page without closing any screen here.
            return TheAppCallbacks().ShowQuestion(
                {.title = LocalizedText("version_upgrade_notice_confirm_title"),
                 .content = LocalizedText("version_upgrade_notice_confirm_text"),
                 .confirm = LocalizedText("version_upgrade_notice_confirm_yes_button_text"),
                 .cancel = LocalizedText("version_upgrade_notice_confirm_no_button_text"),
                 .onConfirm = [] { Device::OpenUrl(TheSettings().storePage); }});
        default: return;
    }
}
