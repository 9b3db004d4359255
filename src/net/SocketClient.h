// One line to the game server: up to three attempts to connect, then messages both ways until the first error. It does
// all of it inside Update and Write and never waits; only names are looked up in the background.
#pragma once

#include <memory>
#include <optional>
#include <string>

#include "protocol/SocketData.h"

class SocketClient {
public:
    static constexpr int TRY_MAX_COUNT = 3;
    static constexpr double kTryTime = 10, kWriteTime = 2;  // seconds without an answer, without progress
    static constexpr std::size_t kWireLimit = 16 << 20, kUnpackedLimit = 64 << 20;  // of one message
    // How many seconds a frame waits for an answer that is due. For driven games that play on a server of their own
    // pace; a player's frames never wait.
    static inline double patience = 0;

    SocketClient();
    ~SocketClient();
    SocketClient(const SocketClient&) = delete;
    SocketClient& operator=(const SocketClient&) = delete;

    void ConnectServer(const std::string& endpoint);  // "host:port"
    void Update();                                    // once a frame
    bool Connected() const { return state_ == State::Connected; }
    // A frame that comes too early is dropped; one that comes too late is an error.
    void Write(const SocketData& frame);
    std::optional<SocketData> Next();  // also what arrived before the line broke
    void Close();

    // What happened in an earlier frame: each line connects once or fails once, and has one error at most.
    enum class Event { ConnectSuccess, ConnectFail, Error };
    std::optional<Event> TakeEvent();
    SocketError Error() const { return error_; }

private:
    enum class State { New, Connecting, Connected, Closed };
    struct Attempt;

    void TryConnect();
    void Attempted(std::string fault);  // blank: connected
    void Read();
    void Flush();
    void Fail(SocketError error);
    void Happened(Event event);

    State state_ = State::New;
    std::string endpoint_;
    int connectTryTimes_ = 0;
    std::shared_ptr<Attempt> attempt_;  // and its socket
    SocketReader reader_{kWireLimit, kUnpackedLimit};
    std::string out_;      // what the socket has not taken yet
    double progress_ = 0;  // when it last took something
    bool answerIsDue_ = false;

    std::optional<Event> event_;
    std::int64_t eventFrame_ = 0;
    SocketError error_ = SocketError::Write;
};
