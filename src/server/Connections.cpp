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

struct Connections::Sockets {
    asio::io_context context{1};
    tcp::acceptor acceptor{context};
    asio::steady_timer pause{context};
    std::array<char, 64 * 1024> buffer;  // shared by all connections, as only one is read at a time
};

class Connections::SocketConnection final : public Connection {
public:
    SocketConnection(Connections& links, tcp::socket socket) : links_(links), socket_(std::move(socket)) {
        std::error_code none;
        socket_.non_blocking(true, none);
        socket_.set_option(tcp::no_delay(true), none);
    }

    // Reads the next messages when they arrive. Messages left over from the last read are handled after those of other
    // clients.
    void Read() {
        if (!open_ || mute_ || std::exchange(reading_, true)) return;
        const auto then = [self = Self()](auto&&...) {
            self->reading_ = false;
            if (self->open_ && !self->mute_) self->ReceiveFrames();
        };
        if (hasMore_) {
            asio::post(links_.sockets_->context, then);
        } else {
            socket_.async_wait(tcp::socket::wait_read, then);
        }
    }

    void Send(std::string_view bytes) override {
        if (!open_) return;
        out_ += bytes;
        if (!writing_) Write();
        if (out_.size() > kMaxBufferBytes) End("does not read what it is sent");
    }

    void Close(const std::string& why) override { End(why); }

    void SetPaused(bool on) override {
        mute_ = on;
        if (on) return;
        Read();
        if (!writing_) Write();
    }

private:
    std::shared_ptr<SocketConnection> Self() { return std::static_pointer_cast<SocketConnection>(shared_from_this()); }

    void ReceiveFrames() {
        if (!hasMore_) {
            std::error_code error;
            const std::size_t size = socket_.read_some(asio::buffer(links_.sockets_->buffer), error);
            if (error && error != asio::error::would_block)
                return End(error == asio::error::eof ? "has left" : "has lost the connection");
            reader_.Add({links_.sockets_->buffer.data(), size});
        }
        for (int i = 0; i < kMaxFramesPerRead && open_; ++i) {
            const auto frame = reader_.Next();
            hasMore_ = frame.has_value();
            if (!hasMore_) break;
            ++links_.frames_;
            links_.events_.frame(*this, *frame);
        }
        if (reader_.Error()) return End("has sent an invalid message");
        if (hasMore_) return Read();
        links_.pendingReads_.push_back(Self());
    }

    void Write() {
        if (!open_ || mute_ || out_.empty()) return;
        std::error_code error;
        const std::size_t size = socket_.write_some(asio::buffer(out_), error);
        if (error && error != asio::error::would_block) return End("has lost the connection");
        out_.erase(0, size);
        if (out_.empty()) return std::string().swap(out_);
        writing_ = true;
        socket_.async_wait(tcp::socket::wait_write, [self = Self()](std::error_code) {
            self->writing_ = false;
            self->Write();
        });
    }

    void End(const std::string& why) {
        if (!std::exchange(open_, false)) return;
        const auto self = Self();
        std::error_code none;
        socket_.close(none);
        links_.events_.closed(*this, why);
        links_.all_.erase(self);
    }

    Connections& links_;
    tcp::socket socket_;
    SocketReader reader_{kMaxBufferBytes, kMaxBufferBytes};
    std::string out_;
    bool reading_ = false, writing_ = false;
    bool hasMore_ = false;  // whether the last read may have left messages
};

Connections::Connections(int port, Events events) : events_(std::move(events)), sockets_(std::make_unique<Sockets>()) {
    ListenOnLocalPort(sockets_->acceptor, port);
    Accept();
}

Connections::~Connections() { CloseAll(); }

void Connections::CloseAll() {
    const auto closed = std::exchange(events_.closed, [](auto&&...) {});
    for (const auto& link : std::exchange(all_, {})) link->Close("");
    events_.closed = closed;
}

int Connections::Port() const { return sockets_->acceptor.local_endpoint().port(); }

void Connections::Accept() {
    sockets_->acceptor.async_accept([this](std::error_code error, tcp::socket socket) {
        if (error == asio::error::operation_aborted) return;
        // Each connection is an open file, and saves and databases need some, too. When there are too many, the oldest
        // connection without a login is closed.
        const bool isFull = error || all_.size() >= MaxOpenFiles() / 4;
        const bool hasRoom = !isFull || CloseOldestWithoutLogin();
        if (hasRoom && !error) {
            const auto line = std::make_shared<SocketConnection>(*this, std::move(socket));
            line->number = ++lastNumber_;
            all_.insert(line);
            events_.opened(*line);
            line->Read();
        }
        if (hasRoom) return Accept();
        sockets_->pause.expires_after(kAcceptRetryPause);
        sockets_->pause.async_wait([this](std::error_code ended) {
            if (!ended) Accept();
        });
    });
}

bool Connections::CloseOldestWithoutLogin() {
    std::shared_ptr<Connection> oldest;
    for (const auto& link : all_) {
        if (!link->player && (!oldest || link->number < oldest->number)) oldest = link;
    }
    if (oldest) oldest->Close("");
    return oldest != nullptr;
}

void Connections::Run(double seconds) {
    asio::io_context& context = sockets_->context;
    context.restart();
    for (const auto& line : std::exchange(pendingReads_, {})) line->Read();
    if (seconds > 0) context.run_one_for(std::chrono::microseconds(static_cast<std::int64_t>(seconds * 1e6)));
    if (seconds > 0 && all_.size() == 1) return;  // a single client gets its reply immediately
    // Stop after kMaxFramesPerRun: a client that sends without a break must not keep the others from their replies.
    frames_ = 0;
    for (int i = 0; i < 1000 && frames_ < kMaxFramesPerRun && context.poll_one(); ++i) {
    }
}

void Connections::Wake() {
    asio::post(sockets_->context, [] {});
}
