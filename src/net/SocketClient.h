// One connection to the league's server: up to three attempts to connect, then messages both ways until the first
// error. All work is done in Update and Write, without blocking unless `maxReplyWaitSeconds` is set; only host names
// are looked up on another thread.
#pragma once

#include <memory>
#include <optional>
#include <string>

#include "protocol/SocketData.h"

class SocketClient {
public:
    static constexpr int TRY_MAX_COUNT = 3;
    static constexpr double kConnectTimeoutSeconds = 10,
                            kWriteTimeoutSeconds = 2;  // how long a write may make no progress
    static constexpr std::size_t kMaxPackedBytes = 16 << 20, kMaxUnpackedBytes = 64 << 20;  // limits for one message
    // The longest time that Update waits for a reply. Only set when a drive file (a test script) plays on a separate
    // server, which could not keep up with the fast frames.
    static inline double maxReplyWaitSeconds = 0;

    SocketClient();
    ~SocketClient();
    SocketClient(const SocketClient&) = delete;
    SocketClient& operator=(const SocketClient&) = delete;

    void ConnectServer(const std::string& endpoint);  // "host:port"
    void Update();                                    // called once per frame
    bool Connected() const { return state_ == State::Connected; }
    // Drops the message unless connected. A failed write is an error and closes the connection.
    void Write(const SocketData& frame);
    std::optional<SocketData> TakeFrame();  // also returns messages that arrived before an error
    void Close();

    // Returns what happened in an earlier frame, only once. A client either connects or fails to; a connected one has
    // one error at most.
    enum class Event { ConnectSuccess, ConnectFail, Error };
    std::optional<Event> TakeEvent();
    SocketError Error() const { return error_; }

private:
    enum class State { New, Connecting, Connected, Closed };
    struct Attempt;

    void TryConnect();
    void OnConnectAttemptEnded(std::string errorMessage);  // an empty `errorMessage` means that the client is connected
    void Read();
    void Flush();
    void CloseWithError(SocketError error);
    void StoreEvent(Event event);

    State state_ = State::New;
    std::string endpoint_;
    int connectTryTimes_ = 0;
    std::shared_ptr<Attempt> attempt_;  // holds the socket, even after the attempt has succeeded
    SocketReader reader_{kMaxPackedBytes, kMaxUnpackedBytes};
    std::string unsentBytes_;      // bytes that are not sent yet
    double lastProgressTime_ = 0;  // time at which the socket last accepted bytes to send
    bool awaitsReply_ = false;

    std::optional<Event> event_;
    std::int64_t eventFrame_ = 0;
    SocketError error_ = SocketError::Write;
};
