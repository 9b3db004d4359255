/*
 * Runs a TCP connection from the game's frame loop. ConnectServer starts an attempt, and Update
 * polls it until it succeeds, fails or times out, then retries or stores an event. Once connected,
 * Write appends frames to a buffer that Flush empties as far as the socket accepts, while Read
 * feeds arriving bytes to the reader, from which TakeFrame draws whole messages. Errors end in
 * CloseWithError, which stores the event for a later frame. While an event waits to be taken,
 * Update neither sends nor reads, so the owner must keep calling TakeEvent.
 */
#include "net/SocketClient.h"

#include <array>
#include <asio/io_context.hpp>
#include <asio/ip/tcp.hpp>

#include "core/GolfDebug.h"
#include "core/Text.h"
#include "engine/base/Clock.h"
#include "services/BuglyLogManager.h"

using asio::ip::tcp;

namespace {
// Never destroyed: the destructor would wait for a name lookup that still runs, and delay the program's end.
asio::io_context& Context() {
    static asio::io_context& context = *new asio::io_context(1);
    return context;
}

// Returns the last IPv6 address or, if there is none, the first IPv4 address.
std::optional<tcp::endpoint> GetTrueIp(const tcp::resolver::results_type& results) {
    std::optional<tcp::endpoint> chosen;
    for (const auto& entry : results) {
        // For the addresses v4 A, v6 B, v6 C the choice moves from A to B to C; for v4 A, v4 B it
        // stays at A.
        if (!chosen || entry.endpoint().address().is_v6()) chosen = entry.endpoint();
    }
    return chosen;
}
}  // namespace

// One attempt to connect. Callbacks write their result here, as the client may be destroyed by then.
struct SocketClient::Attempt : std::enable_shared_from_this<Attempt> {
    tcp::socket socket{Context()};
    tcp::resolver resolver{Context()};
    double startTime = Clock::UnscaledTime();
    std::optional<std::string> result;  // none until the attempt ends; then an error message, or "" for success

    void Connect(const tcp::endpoint& server) {
        // `self` keeps the attempt and its socket alive until the callback has run. A late result
        // lands in its own attempt and can't be taken for that of a newer one.
        socket.async_connect(server, [self = shared_from_this()](std::error_code error) {
            self->result = error ? error.message() : "";
        });
    }
    void ResolveAndConnect(const std::string& host, const std::string& port) {
        resolver.async_resolve(host, port, [self = shared_from_this()](std::error_code error, const auto& found) {
            const auto server = GetTrueIp(found);
            if (error || !server) {
                self->result = error ? error.message() : "no address";
            } else {
                self->Connect(*server);
            }
        });
    }
};

SocketClient::SocketClient() = default;
SocketClient::~SocketClient() { Close(); }

void SocketClient::ConnectServer(const std::string& endpoint) {
    endpoint_ = endpoint;
    state_ = State::Connecting;
    TryConnect();
}

void SocketClient::TryConnect() {
    BuglyLogManager::LogOther("SocketClient,TryConnect");
    GolfDebug::Log("SocketClient , TryConnect , start connect to ", endpoint_);
    attempt_ = std::make_shared<Attempt>();
    const auto parts = Split(endpoint_, ":");
    int port = 0;
    if (parts.size() != 2 || !TryParse(parts[1], port) || port < 1 || port > 65535) {
        // No exception and no immediate event: Update finds this result in the next step and
        // treats it as a failed attempt, so a malformed address also ends in ConnectFail after the
        // usual tries.
        attempt_->result = "\"" + endpoint_ + "\" is no address";
        return;
    }
    std::error_code parseError;
    const auto address = asio::ip::make_address(parts[0], parseError);
    if (parseError) {
        attempt_->ResolveAndConnect(parts[0], parts[1]);
    } else {
        attempt_->Connect({address, static_cast<asio::ip::port_type>(port)});
    }
}

// Failures 1 and 2 start a new attempt; at the third, 3 < 3 is false and the client gives up. The
// counter is never reset, so a new connection needs a new client.
void SocketClient::OnConnectAttemptEnded(std::string errorMessage) {
    if (errorMessage.empty()) {
        GolfDebug::Log("SocketClient , ++++++++++++++++++++server connected");
        std::error_code ignored;
        // Read and Flush rely on this: without it, read_some would hold up the frame until data
        // came. The next option sends small messages at once instead of gathering them.
        attempt_->socket.non_blocking(true, ignored);
        attempt_->socket.set_option(tcp::no_delay(true), ignored);
        state_ = State::Connected;
        return StoreEvent(Event::ConnectSuccess);
    }
    GolfDebug::Log("SocketClient , ++++++++++++++++++++连接服务器异常：", errorMessage);
    if (++connectTryTimes_ < TRY_MAX_COUNT) return TryConnect();
    Close();
    StoreEvent(Event::ConnectFail);
}

void SocketClient::Update() {
    if (state_ == State::Connecting) {
        // A context that has run out of work counts as stopped, and poll would then do nothing
        // until it is restarted.
        Context().restart();
        Context().poll();
        // The result is looked at before the time, so an attempt that finishes just at the limit
        // still counts. The limit covers one attempt including its name lookup.
        if (attempt_->result) {
            OnConnectAttemptEnded(*attempt_->result);
        } else if (Clock::UnscaledTime() - attempt_->startTime >= kConnectTimeoutSeconds) {
            OnConnectAttemptEnded("连接超时！");
        }
    }
    // an error now would overwrite a ConnectSuccess that nobody has taken yet
    if (state_ != State::Connected || event_) return;
    Flush();
    Read();
}

void SocketClient::Read() {
    static std::array<char, 64 * 1024> buffer;
    if (awaitsReply_ && maxReplyWaitSeconds > 0) {
        // Reads nothing: the wait only lets run_one_for return early once data can be read. A
        // limit of 0.5 becomes 500000 microseconds.
        attempt_->socket.async_wait(tcp::socket::wait_read, [](std::error_code) {});
        Context().restart();
        Context().run_one_for(std::chrono::microseconds(static_cast<std::int64_t>(maxReplyWaitSeconds * 1e6)));
        attempt_->socket.cancel();
    }
    // Stop reading while too much waits to be dispatched. The server then has to wait, too.
    while (state_ == State::Connected && reader_.WaitingBytes() < kMaxPackedBytes + SocketData::kHeaderBytes) {
        std::error_code error;
        const std::size_t size = attempt_->socket.read_some(asio::buffer(buffer), error);
        if (error == asio::error::would_block) return;
        if (error) return CloseWithError(error == asio::error::eof ? SocketError::Closed : SocketError::Read);
        reader_.Add({buffer.data(), size});
        awaitsReply_ = false;
        if (size < buffer.size()) return;  // all data that has arrived was read
    }
}

void SocketClient::Write(const SocketData& frame) {
    // During an attempt the message is dropped without an error, because the connection may still
    // succeed.
    if (state_ == State::Connecting) {
        GolfDebug::Log("SocketClient , Write , not connected yet , dropped ", frame.MsgName());
        return;
    }
    if (state_ != State::Connected) {
        GolfDebug::Log("SocketClient , Write , Connected == false");
        return CloseWithError(SocketError::Write);
    }
    BuglyLogManager::LogSocketUp(frame.MsgName());
    // The timeout has to start with the first waiting byte. If the last progress was at second 10
    // and this write comes at 60, the idle 50 seconds would otherwise count as a stalled write.
    if (unsentBytes_.empty()) lastProgressTime_ = Clock::UnscaledTime();
    unsentBytes_ += frame.ToWire();
    awaitsReply_ = true;
    Flush();
}

void SocketClient::Flush() {
    if (unsentBytes_.empty()) return;
    std::error_code error;
    const std::size_t size = attempt_->socket.write_some(asio::buffer(unsentBytes_), error);
    if (error && error != asio::error::would_block) return CloseWithError(SocketError::Write);
    // The socket may take only a part: of 1000 bytes with 600 accepted, 400 stay for the next
    // Update. With would_block, `size` is 0 and nothing is erased.
    unsentBytes_.erase(0, size);
    const double now = Clock::UnscaledTime();
    if (size > 0) lastProgressTime_ = now;
    if (!unsentBytes_.empty() && now - lastProgressTime_ >= kWriteTimeoutSeconds) CloseWithError(SocketError::Write);
}

// Works after Close too, since the reader keeps its bytes. A reader error closes the connection,
// but the frame just taken is still returned.
std::optional<SocketData> SocketClient::TakeFrame() {
    auto frame = reader_.TakeFrame();
    if (reader_.Error()) CloseWithError(*reader_.Error());
    if (frame && !frame->pbByteDatas.empty()) BuglyLogManager::LogSocketDown(frame->MsgName());
    return frame;
}

void SocketClient::CloseWithError(SocketError error) {
    // Must be read before Close overwrites the state. It keeps an already closed client from
    // storing a second error.
    const bool wasOpen = state_ != State::Closed;
    Close();
    if (!wasOpen) return;
    error_ = error;
    StoreEvent(Event::Error);
}

// May be called repeatedly: without an attempt it only sets the state. It stores no event, so
// closing on purpose isn't reported to the owner.
void SocketClient::Close() {
    state_ = State::Closed;
    if (!attempt_) return;
    std::error_code ignored;
    attempt_->resolver.cancel();
    attempt_->socket.close(ignored);
    attempt_ = nullptr;
    BuglyLogManager::LogOther("SocketClient,Close");
}

void SocketClient::StoreEvent(Event event) {
    event_ = event;
    eventFrame_ = Clock::FrameCount();
}

std::optional<SocketClient::Event> SocketClient::TakeEvent() {
    // An event stored in frame 7 is returned from frame 8 on, never within the frame that caused
    // it.
    if (!event_ || Clock::FrameCount() == eventFrame_) return {};
    return std::exchange(event_, std::nullopt);
}
