// One connection to the league's server: up to three attempts to connect, then messages both ways until the first
// error. All work is done in Update and Write, without blocking unless `patience` is set; only host names are looked up
// on another thread.
#pragma once

#include <memory>
#include <optional>
#include <string>

#include "protocol/SocketData.h"

class SocketClient {
public:
    static constexpr int TRY_MAX_COUNT = 3;
    static constexpr double kTryTime = 10, kWriteTime = 2;  // seconds until an attempt, or a stuck write, has failed
    static constexpr std::size_t kWireLimit = 16 << 20, kUnpackedLimit = 64 << 20;  // bytes of one message
    // How many seconds Update waits for a reply at most. Only set for drive files that play on a separate server, which
    // could not keep up with their fast frames.
    static inline double patience = 0;

    SocketClient();
    ~SocketClient();
    SocketClient(const SocketClient&) = delete;
    SocketClient& operator=(const SocketClient&) = delete;

    void ConnectServer(const std::string& endpoint);  // "host:port"
    void Update();                                    // once a frame
    bool Connected() const { return state_ == State::Connected; }
    // Drops the message unless connected. A failed write is an error and closes the connection.
    void Write(const SocketData& frame);
    std::optional<SocketData> Next();  // also returns what arrived before an error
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
    void Attempted(std::string fault);  // empty: connected
    void Read();
    void Flush();
    void Fail(SocketError error);
    void Happened(Event event);

    State state_ = State::New;
    std::string endpoint_;
    int connectTryTimes_ = 0;
    std::shared_ptr<Attempt> attempt_;  // holds the socket, also once connected
    SocketReader reader_{kWireLimit, kUnpackedLimit};
    std::string out_;      // not sent yet
    double progress_ = 0;  // when the socket last accepted something to send
    bool answerIsDue_ = false;

    std::optional<Event> event_;
    std::int64_t eventFrame_ = 0;
    SocketError error_ = SocketError::Write;
};
