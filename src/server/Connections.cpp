/*
 * Serves all clients from one thread with non-blocking sockets. Accept creates the connections;
 * each waits until its socket is readable, cuts the data into frames and hands them to the
 * frameReceived event. Work happens only while Run is called, and the replies to one batch go out
 * before the next is read. Waiting handlers share ownership of their connection, so a closed one
 * stays in memory until its last handler has run.
 */
#include "server/Connections.h"

#include <array>
#include <asio/io_context.hpp>
#include <asio/ip/tcp.hpp>
#include <asio/post.hpp>
#include <asio/steady_timer.hpp>

#include "engine/base/LocalPort.h"
#include "engine/base/OpenFiles.h"

using asio::ip::tcp;

namespace {
constexpr int kMaxFramesPerRead = 16;  // frames handled in a row for one client
constexpr int kMaxFramesPerRun = 256;  // frames handled for all clients before replies are sent
constexpr auto kAcceptRetryPause = std::chrono::milliseconds(100);
}  // namespace

// The context must stay the first member: the acceptor and the timer are built on it and have to
// be destroyed before it.
struct Connections::Sockets {
    asio::io_context context{1};
    tcp::acceptor acceptor{context};
    asio::steady_timer retryTimer{context};
    std::array<char, 64 * 1024> buffer;  // shared by all connections, as only one is read at a time
};

class Connections::SocketConnection final : public Connection {
public:
    SocketConnection(Connections& connections, tcp::socket socket)
        : connections_(connections), socket_(std::move(socket)) {
        std::error_code ignoredError;
        // In this mode, a read or write that cannot proceed returns would_block instead of holding
        // up all the other clients. The no_delay option sends small frames without waiting for
        // more data.
        socket_.non_blocking(true, ignoredError);
        socket_.set_option(tcp::no_delay(true), ignoredError);
    }

    // Reads the next messages when they arrive. Messages left over from the last read are handled after those of other
    // clients.
    void Read() {
        // The flag is tested and set in one step, so at most one read is waiting. It stays
        // untouched if the connection is closed or paused.
        if (!isOpen_ || isPaused_ || std::exchange(isWaitingToRead_, true)) return;
        const auto receive = [self = Self()](auto&&...) {
            self->isWaitingToRead_ = false;
            // The connection may have been closed or paused since the wait began. After a pause,
            // SetPaused calls Read again.
            if (self->isOpen_ && !self->isPaused_) self->ReceiveFrames();
        };
        // Leftover frames are already in reader_, so the socket might never signal them. Posting
        // puts them behind the handlers that are already queued.
        if (hasMore_) {
            asio::post(connections_.sockets_->context, receive);
        } else {
            socket_.async_wait(tcp::socket::wait_read, receive);
        }
    }

    void Send(std::string_view bytes) override {
        if (!isOpen_) return;
        // New bytes go behind unsent ones to keep the order. The limit below applies to what
        // remains after the attempt to write; during a pause nothing is written, so everything
        // adds up.
        unsentBytes_ += bytes;
        if (!isWaitingToWrite_) Write();
        if (unsentBytes_.size() > kMaxBufferBytes) Disconnect("does not read what it is sent");
    }

    void Close(const std::string& reason) override { Disconnect(reason); }

    void SetPaused(bool on) override {
        isPaused_ = on;
        if (on) return;
        Read();
        if (!isWaitingToWrite_) Write();
    }

private:
    std::shared_ptr<SocketConnection> Self() { return std::static_pointer_cast<SocketConnection>(shared_from_this()); }

    void ReceiveFrames() {
        // While frames are left over, the socket is not read, so a fast sender cannot make the
        // backlog grow.
        if (!hasMore_) {
            std::error_code error;
            const std::size_t size = socket_.read_some(asio::buffer(connections_.sockets_->buffer), error);
            if (error && error != asio::error::would_block)
                return Disconnect(error == asio::error::eof ? "has left" : "has lost the connection");
            reader_.Add({connections_.sockets_->buffer.data(), size});
        }
        // The event handler may close the connection, so isOpen_ is checked before each frame.
        for (int i = 0; i < kMaxFramesPerRead && isOpen_; ++i) {
            const auto frame = reader_.TakeFrame();
            hasMore_ = frame.has_value();
            if (!hasMore_) break;
            ++connections_.handledFrames_;
            connections_.events_.frameReceived(*this, *frame);
        }
        if (reader_.Error()) return Disconnect("has sent an invalid message");
        if (hasMore_) return Read();
        connections_.pendingReads_.push_back(Self());
    }

    void Write() {
        if (!isOpen_ || isPaused_ || unsentBytes_.empty()) return;
        std::error_code error;
        const std::size_t size = socket_.write_some(asio::buffer(unsentBytes_), error);
        if (error && error != asio::error::would_block) return Disconnect("has lost the connection");
        unsentBytes_.erase(0, size);
        // Swapping frees the memory that a large backlog has taken up.
        if (unsentBytes_.empty()) return std::string().swap(unsentBytes_);
        isWaitingToWrite_ = true;
        socket_.async_wait(tcp::socket::wait_write, [self = Self()](std::error_code) {
            self->isWaitingToWrite_ = false;
            self->Write();
        });
    }

    void Disconnect(const std::string& reason) {
        // Further calls do nothing, even if the closed event itself calls Close. The pointer below
        // keeps the object alive when all_ drops its own.
        if (!std::exchange(isOpen_, false)) return;
        const auto self = Self();
        std::error_code ignoredError;
        socket_.close(ignoredError);
        connections_.events_.closed(*this, reason);
        connections_.all_.erase(self);
    }

    Connections& connections_;
    tcp::socket socket_;
    SocketReader reader_{kMaxBufferBytes, kMaxBufferBytes};
    std::string unsentBytes_;
    bool isWaitingToRead_ = false, isWaitingToWrite_ = false;
    bool hasMore_ = false;  // whether the last read may have left messages
};

Connections::Connections(int port, Events events) : events_(std::move(events)), sockets_(std::make_unique<Sockets>()) {
    ListenOnLocalPort(sockets_->acceptor, port);
    Accept();
}

Connections::~Connections() { CloseAll(); }

void Connections::CloseAll() {
    // The event is replaced for the duration of the loop, so no one is told. Emptying all_ first
    // is needed because Disconnect erases from it, which would disturb the iteration.
    const auto closed = std::exchange(events_.closed, [](auto&&...) {});
    for (const auto& connection : std::exchange(all_, {})) connection->Close("");
    events_.closed = closed;
}

int Connections::Port() const { return sockets_->acceptor.local_endpoint().port(); }

void Connections::Accept() {
    sockets_->acceptor.async_accept([this](std::error_code error, tcp::socket socket) {
        // The wait was cancelled, as happens when the acceptor is destroyed, so this object must
        // not be used any more.
        if (error == asio::error::operation_aborted) return;
        // Each connection is an open file, and saves and databases need some, too. When there are too many, the oldest
        // connection without a login is closed.
        const bool isFull = error || all_.size() >= MaxOpenFiles() / 4;
        // With a limit of 1024 open files, the 257th client needs another to go. A failed accept
        // is treated the same way, as it may be due to a lack of free files.
        const bool hasRoom = !isFull || CloseOldestWithoutLogin();
        if (hasRoom && !error) {
            const auto connection = std::make_shared<SocketConnection>(*this, std::move(socket));
            connection->number = ++lastNumber_;
            all_.insert(connection);
            events_.opened(*connection);
            connection->Read();
        }
        if (hasRoom) return Accept();
        // Without the pause, a lasting failure would repeat at once and keep the thread busy.
        sockets_->retryTimer.expires_after(kAcceptRetryPause);
        sockets_->retryTimer.async_wait([this](std::error_code cancelled) {
            if (!cancelled) Accept();
        });
    });
}

bool Connections::CloseOldestWithoutLogin() {
    std::shared_ptr<Connection> oldest;
    for (const auto& connection : all_) {
        if (!connection->player && (!oldest || connection->number < oldest->number)) oldest = connection;
    }
    // Closing erases the connection from all_, so it has to wait until the loop is over.
    if (oldest) oldest->Close("");
    return oldest != nullptr;
}

void Connections::Run(double seconds) {
    asio::io_context& context = sockets_->context;
    // A context that has run out of work stays stopped and would run nothing more without this
    // call.
    context.restart();
    for (const auto& connection : std::exchange(pendingReads_, {})) connection->Read();
    if (seconds > 0) context.run_one_for(std::chrono::microseconds(static_cast<std::int64_t>(seconds * 1e6)));
    if (seconds > 0 && all_.size() == 1) return;  // a single client gets its reply immediately
    // Stop after kMaxFramesPerRun: a client that sends without a break must not keep the others from their replies.
    handledFrames_ = 0;
    // The limit of 1000 also bounds handlers that bring no frames, such as writes. One handler can
    // take up to 16 frames, so a run may end slightly above the limit: 255 can become 271.
    for (int i = 0; i < 1000 && handledFrames_ < kMaxFramesPerRun && context.poll_one(); ++i) {
    }
}

void Connections::InterruptWait() {
    // An empty handler is enough, because run_one_for returns after running one.
    asio::post(sockets_->context, [] {});
}
