// The connection to the league's server: requests, replies and errors.
#include <gmock/gmock.h>
#include <proto/proto_user.pb.h>
#include <sys/resource.h>

#include "LogCapture.h"
#include "core/AppCallbacks.h"
#include "core/CodecUtils.h"
#include "net/FakeGameServer.h"
#include "net/LGNetworkManager.h"

using testing::ElementsAre;
using testing::HasSubstr;

namespace {
// Writes the events of the socket and the calls to the user interface into one list of strings, so
// that a test can check their order as well as their number. Questions get a "?" at the end, which
// tells them from tips.
class Socket : public testing::Test {
protected:
    Socket() {
        Clock::Simulate();
        listeners_.Add(ActionManager::Socket::OnConnectSuccess, [this] { events.push_back("connected"); });
        listeners_.Add(ActionManager::Socket::OnConnectFail, [this] { events.push_back("failed"); });
        listeners_.Add(ActionManager::Socket::OnOccurError,
                       [this](int code) { events.push_back("error " + std::to_string(code)); });
        TheAppCallbacks().OpenNetworkMaskUI = [this](auto&&...) { events.push_back("mask"); };
        TheAppCallbacks().CloseNetworkMaskUI = [this] { events.push_back("no mask"); };
        TheAppCallbacks().ShowTip = [this](const std::string& text) { events.push_back(text); };
        TheAppCallbacks().ShowQuestion = [this](const Question& question) { events.push_back(question.content + "?"); };
    }
    ~Socket() override {
        SocketManager::Instance().ClearLoginSocket();
        // 100 frames of 0.02 s make 2 s, longer than a repeated request is held back. The
        // callbacks are replaced only afterwards, as these frames may still call them.
        FakeGameServer::RunFrames(100);  // a request that was just sent would block the same one in the next test
        TheAppCallbacks() = AppCallbacks();
        Clock::Reset();
    }
    // Empties the list, so each check sees just what happened since the one before.
    std::vector<std::string> TakeEvents() { return std::exchange(events, {}); }

    LogCapture log;
    std::vector<std::string> events;
    ScopedListeners listeners_;
};

LGNetworkManager& Net() { return LGNetworkManager::Instance(); }
}  // namespace

TEST_F(Socket, ThreeFailedAttemptsAreReportedAsOneFailure) {
    // No port, a port that is no number, and a port where nothing is expected to listen.
    for (const std::string address : {"nonsense", "127.0.0.1:none", "127.0.0.1:1"}) {
        TheSettings().gameServer = address;
        SocketManager::Instance().ConnectLoginSocket();
        EXPECT_THAT(TakeEvents(), ElementsAre()) << address;  // the event is not raised during the call
        FakeGameServer::RunFrames(10);
        EXPECT_THAT(TakeEvents(), ElementsAre("failed")) << address;
    }
}

// Lets the stack grow to half a megabyte only. Otherwise more messages than a socket takes would have to overflow it.
class SmallStack {
public:
    SmallStack() {
        getrlimit(RLIMIT_STACK, &before_);
        // Lowers the soft limit and keeps the hard one, because a process without privileges could
        // not raise a lowered hard limit again.
        const rlimit small{512 * 1024, before_.rlim_max};
        setrlimit(RLIMIT_STACK, &small);
    }
    ~SmallStack() { setrlimit(RLIMIT_STACK, &before_); }

private:
    rlimit before_{};
};

TEST_F(Socket, MessagesBeforeAConnectionErrorAreStillHandled) {
    const SmallStack smallStack;
    std::string unhandledMessages;
    // The rows below run for 20 frames, so messages without a handler can't take a frame each.
    for (int i = 0; i < 20'000; ++i) unhandledMessages += SocketData{proto::ID_GET_CUP_RANK, 0, ""}.ToWire();
    // Where the server closes the connection, the game reports error 4. In the other rows the
    // connection stays open, so the error has to come from reading the bytes.
    const struct {
        const char* problem;
        std::string bytes;
        bool closesConnection;
        const char* error;
    } rows[] = {
        {"closed", "", true, "error 4"},
        {"half a message", SocketData{1, 0, "more"}.ToWire().substr(0, 15), true, "error 4"},
        {"nonsense", "****", false, "error 5"},
        {"an impossible length", CodecUtils::UnHex("000000000100000000ffffffff"), false, "error 6"},
        {"broken gzip", CodecUtils::UnHex("08000000010000000000000001ff"), false, "error 8"},
        {"many messages without a handler", unhandledMessages, true, "error 4"},
    };
    for (const auto& row : rows) {
        FakeGameServer server;
        server.Connect();
        EXPECT_THAT(TakeEvents(), ElementsAre("connected"));
        std::vector<std::string> received;
        // Three good messages go ahead of the damaged bytes. They must arrive in order before the
        // error, though each takes a frame of its own.
        for (const int id : {770, 771, 772}) {
            SocketManager::Instance().RegisterNotificationHandler(
                id, [&](auto, const std::string& bytes) { received.push_back(bytes); });
            server.Send({id, 0, std::to_string(id)});
        }
        server.Send(row.bytes);
        if (row.closesConnection) server.Close();
        FakeGameServer::RunFrames(20);
        EXPECT_THAT(received, ElementsAre("770", "771", "772")) << row.problem;
        EXPECT_THAT(TakeEvents(), ElementsAre(row.error)) << row.problem;
        // Sending on the failed connection must neither raise the error again nor show anything.
        Net().SendTest([] {});
        FakeGameServer::RunFrames(3);
        EXPECT_THAT(TakeEvents(), ElementsAre()) << row.problem;
        EXPECT_FALSE(SocketManager::Instance().IsLoginSocketConnected());
    }
}

// "connected" must come before the error. Otherwise the game would think that the server can't be reached.
TEST_F(Socket, ConnectionThatBreaksImmediatelyIsReportedAsConnectedFirst) {
    FakeGameServer server;
    SocketManager::Instance().ConnectLoginSocket();
    server.Accept();
    // Closed before the game has run a frame, so it learns of the connection and of its end
    // together.
    server.Close();
    FakeGameServer::RunFrames(5);
    EXPECT_THAT(TakeEvents(), ElementsAre("connected", "error 4"));
}

TEST_F(Socket, ReplacedConnectionReportsNoError) {
    FakeGameServer server;
    server.Connect();
    server.Close();
    FakeGameServer::RunFrames(1);  // the error would be reported in the next frame
    server.Connect();
    FakeGameServer::RunFrames(3);
    EXPECT_THAT(TakeEvents(), ElementsAre("connected", "connected"));

    server.Close();
    // The handler clears the socket itself, as happens when the server throws the player out. The
    // close that follows the message must then go unreported.
    SocketManager::Instance().RegisterNotificationHandler(
        49, [](auto&&...) { SocketManager::Instance().ClearLoginSocket(); });
    server.Connect();
    TakeEvents();
    server.Send({49, 0, ""});
    server.Close();
    FakeGameServer::RunFrames(5);
    EXPECT_THAT(TakeEvents(), ElementsAre());  // a kick doesn't count as a broken connection
}

TEST_F(Socket, RequestSentBeforeConnectingIsDropped) {
    FakeGameServer server;
    SocketManager::Instance().ConnectLoginSocket();
    // The socket is still connecting, so this request is lost and not kept for later: the server
    // receives no id.
    Net().SendTest([] {});
    server.Accept();
    FakeGameServer::RunFrames(5);
    EXPECT_THAT(TakeEvents(), ElementsAre("connected"));
    EXPECT_THAT(server.TakeRequestIds(), ElementsAre());
}

TEST_F(Socket, PressingBuyTwiceSendsOneRequest) {
    FakeGameServer server;
    server.Connect();
    TakeEvents();
    int replies = 0;
    const auto buy = [&] { Net().SendBuyGoods(1, 1, [&](auto&&...) { ++replies; }); };
    buy();
    buy();
    // One mask for two calls: the second call was dropped before it could show anything.
    EXPECT_THAT(TakeEvents(), ElementsAre("mask"));
    FakeGameServer::RunFrames(60);  // 1.2 s
    // Still too early, so the server has received a single request from three calls.
    buy();
    EXPECT_THAT(server.TakeRequestIds(), ElementsAre(35));
    FakeGameServer::RunFrames(10);  // 1.4 s since the first request
    buy();
    EXPECT_THAT(server.TakeRequestIds(), ElementsAre(35));
    // The same request is held back only while it was the last one sent. This one has id 0 and
    // shows no mask, and the purchase after it goes out at once.
    Net().SendTest([] {});  // another request was sent in between
    buy();
    server.Send({35, 0, ""});
    FakeGameServer::RunFrames();
    buy();  // after the reply, the request can be repeated
    EXPECT_THAT(server.TakeRequestIds(), ElementsAre(0, 35, 35));
    // The masks belong to the purchases after 1.4 s, after the other request and after the reply.
    // The one reply closes the mask once.
    EXPECT_THAT(TakeEvents(), ElementsAre("mask", "mask", "no mask", "mask"));
    EXPECT_EQ(replies, 1);
    Net().SendChangeIcon("2", nullptr);  // doesn't block the screen, so it is never dropped
    Net().SendChangeIcon("3", nullptr);
    EXPECT_THAT(server.TakeRequestIds(), ElementsAre(6, 6));
    EXPECT_THAT(TakeEvents(), ElementsAre());
}

TEST_F(Socket, EachResultCodeShowsAndLogsItsMessage) {
    FakeGameServer server;
    server.Connect();
    TakeEvents();
    // Codes 2 to 5 ask a question, 6 and 100 show a tip, and the others are at most logged. 100
    // has a name to show, while 77 is logged by its number.
    const struct {
        int code;
        std::vector<std::string> shown;
        const char* logged;
    } rows[] = {
        {0, {}, ""},
        {1, {}, "ID_GET_CUP_RANK : 配置无变化"},
        {2, {"cs_lg_socket_manager_version_upgrade_force_confirm_text?"}, "ID_GET_CUP_RANK : 强制版本更新"},
        {3, {"cs_lg_socket_manager_version_upgrade_notice_confirm_text?"}, "ID_GET_CUP_RANK : 提示版本更新"},
        {4, {"cs_lg_socket_manager_require_latest_version_confirm_text?"}, "ID_GET_CUP_RANK : 客户端版本过低"},
        {5, {"cs_lg_socket_manager_require_login_again_confirm_text?"}, "ID_GET_CUP_RANK : 账号退出"},
        {6, {"cs_lg_socket_manager_check_gift_time_out_confirm_text"}, "ID_GET_CUP_RANK : 校验礼包超时"},
        {-1, {}, "ID_GET_CUP_RANK : 失败"},
        {-2, {}, "ID_GET_CUP_RANK : 服务器异常"},
        {100, {"error_code_same_name"}, "ID_GET_CUP_RANK : 未知错误SAME_NAME"},
        {77, {}, "ID_GET_CUP_RANK : 未知错误77"},
    };
    for (const auto& row : rows) {
        // No row uses -99, so a callback that isn't called makes the comparison fail.
        int code = -99;
        Net().SendGetCupRank([&](proto::RetCode replyCode, const auto& reply) {
            code = replyCode;
            EXPECT_EQ(reply->topranks_size(), 0);
        });
        // Drops what sending may have logged, because only the first line after the reply is
        // compared.
        log.TakeLines();
        server.Send({proto::ID_GET_CUP_RANK, row.code, ""});
        FakeGameServer::RunFrames();
        EXPECT_EQ(code, row.code);  // the callback gets every code
        EXPECT_THAT(TakeEvents(), testing::ElementsAreArray(row.shown)) << row.code;
        const auto lines = log.TakeLines();
        EXPECT_EQ(lines.empty() ? "" : lines[0], row.logged) << row.code;
    }
}

TEST_F(Socket, NewestHandlerOfAnIdIsCalled) {
    FakeGameServer server;
    server.Connect();
    std::string received;
    // Replaced by the request below before a message arrives, so 'p' never appears in the result.
    SocketManager::Instance().RegisterNotificationHandler(proto::ID_GET_CUP_RANK, [&](auto&&...) { received += 'p'; });
    Net().SendGetCupRank([&](auto&&...) {
        received += '1';
        Net().SendGetCupRank([&](auto&&...) { received += '2'; });  // replaces the handler that is running
    });
    for (int i = 0; i < 3; ++i) server.Send({proto::ID_GET_CUP_RANK, 0, ""});
    FakeGameServer::RunFrames();
    EXPECT_EQ(received, "1");  // each frame passes on only one message
    FakeGameServer::RunFrames(2);
    // The second handler stays registered after its first reply, so it takes the third message
    // too.
    EXPECT_EQ(received, "122");

    log.TakeLines();
    // A reply that can't be parsed is logged and doesn't reach the handler. The valid one after it
    // does, which adds a single '2'.
    server.Send({proto::ID_GET_CUP_RANK, 0, "\x0a\x05"});  // the message is incomplete
    server.Send({proto::ID_GET_CUP_RANK, 0, ""});
    FakeGameServer::RunFrames(2);
    EXPECT_EQ(received, "1222");
    EXPECT_THAT(log.TakeLines(), ElementsAre(HasSubstr("no com.yorvi.proto.GetCupRankResp")));
}

TEST_F(Socket, CallbackIsDroppedWithItsComponent) {
    FakeGameServer server;
    server.Connect();
    struct Screen : Object {};
    auto screen = std::make_unique<Screen>();
    int replies = 0;
    for (int i = 0; i < 2; ++i) {
        // The callback is tied to the screen, which must still exist when the reply is handled.
        Net().SendGetCupRank({screen.get(), [&](auto&&...) { ++replies; }});
        server.Send({proto::ID_GET_CUP_RANK, 0, ""});
        // In the second round the screen goes after the reply was sent but before a frame handles
        // it, so the count stays at 1.
        if (i == 1) screen = nullptr;
        FakeGameServer::RunFrames();
    }
    EXPECT_EQ(replies, 1);
}
