/*
 * Carries messages between the server and its clients over TCP. The socket handlers run only
 * inside Links::Run, so the connections share one buffer and one frame counter without locks.
 * Accept enters each new connection in all_ and starts its first Read; TakeIn cuts the bytes that
 * arrive into frames for Events::frame, and Send writes at once as much as the socket takes. A
 * connection with no frames left goes into heard_, and the next Run reads it again. Errors, the
 * size limit and Close all lead to End.
 */
#include "server/Links.h"

#include <array>
#include <asio/io_context.hpp>
#include <asio/ip/tcp.hpp>
#include <asio/post.hpp>
#include <asio/steady_timer.hpp>

#include "engine/base/LocalPort.h"
#include "engine/base/OpenFiles.h"

using asio::ip::tcp;

namespace {
constexpr int kFramesAtOnce = 16;  // handled in a row for one client
constexpr int kFrames = 256;       // handled for all clients before replies are sent
constexpr auto kPause = std::chrono::milliseconds(100);
}  // namespace

struct Links::Sockets {
    // Declared first so that it is destroyed last, after the acceptor and the timer that use it.
    // The 1 tells asio that a single thread runs the handlers; Wake may still post from another.
    asio::io_context context{1};
    tcp::acceptor acceptor{context};
    asio::steady_timer pause{context};
    std::array<char, 64 * 1024> buffer;  // shared: only one connection is read at a time
};

class Links::Line final : public Link {
public:
    Line(Links& links, tcp::socket socket) : links_(links), socket_(std::move(socket)) {
        std::error_code none;
        // Without this, read_some and write_some could block the whole server instead of returning
        // would_block.
        socket_.non_blocking(true, none);
        socket_.set_option(tcp::no_delay(true), none);
    }

    // Takes in the next messages when they arrive. Some may have come with the last ones; they wait their turn behind
    // the messages of other clients.
    void Read() {
        // One wait is pending at a time: a second call, such as from Mute(false) during a wait,
        // does nothing.
        if (!open_ || mute_ || std::exchange(reading_, true)) return;
        const auto then = [self = Self()](auto&&...) {
            self->reading_ = false;
            if (self->open_ && !self->mute_) self->TakeIn();
        };
        if (hasMore_) {
            asio::post(links_.sockets_->context, then);
        } else {
            socket_.async_wait(tcp::socket::wait_read, then);
        }
    }

    void Send(std::string_view bytes) override {
        if (!open_) return;
        // While the line is muted or waits for the socket, the bytes pile up here, and more than
        // kLimit (1,048,576) ends the connection.
        out_ += bytes;
        if (!writing_) Write();
        if (out_.size() > kLimit) End("does not read what it is sent");
    }

    void Close(const std::string& why) override { End(why); }

    void Mute(bool on) override {
        mute_ = on;
        if (on) return;
        Read();
        if (!writing_) Write();
    }

private:
    std::shared_ptr<Line> Self() { return std::static_pointer_cast<Line>(shared_from_this()); }

    void TakeIn() {
        // Frames left from the last turn come before new bytes. 40 complete frames take three
        // turns of 16, 16 and 8; after exactly 16, hasMore_ stays true and one more turn finds
        // nothing.
        if (!hasMore_) {
            std::error_code error;
            const std::size_t size = socket_.read_some(asio::buffer(links_.sockets_->buffer), error);
            if (error && error != asio::error::would_block)
                return End(error == asio::error::eof ? "has left" : "has lost the connection");
            reader_.Add({links_.sockets_->buffer.data(), size});
        }
        for (int i = 0; i < kFramesAtOnce && open_; ++i) {
            const auto frame = reader_.Next();
            hasMore_ = frame.has_value();
            if (!hasMore_) break;
            ++links_.frames_;
            links_.events_.frame(*this, *frame);
        }
        if (reader_.Error()) return End("has sent an invalid message");
        if (hasMore_) return Read();
        links_.heard_.push_back(Self());
    }

    void Write() {
        if (!open_ || mute_ || out_.empty()) return;
        std::error_code error;
        const std::size_t size = socket_.write_some(asio::buffer(out_), error);
        if (error && error != asio::error::would_block) return End("has lost the connection");
        out_.erase(0, size);
        // The swap frees the memory, which erase would keep for as long as the connection lasts.
        if (out_.empty()) return std::string().swap(out_);
        writing_ = true;
        socket_.async_wait(tcp::socket::wait_write, [self = Self()](std::error_code) {
            self->writing_ = false;
            self->Write();
        });
    }

    void End(const std::string& why) {
        if (!std::exchange(open_, false)) return;
        // Keeps this object alive when the erase below drops the last other pointer to it. The
        // closed event comes before the erase, so its handler still finds the link in All().
        const auto self = Self();
        std::error_code none;
        socket_.close(none);
        links_.events_.closed(*this, why);
        links_.all_.erase(self);
    }

    Links& links_;
    tcp::socket socket_;
    SocketReader reader_{kLimit, kLimit};
    std::string out_;
    bool reading_ = false, writing_ = false;
    bool hasMore_ = false;  // messages may be left from the last read
};

Links::Links(int port, Events events) : events_(std::move(events)), sockets_(std::make_unique<Sockets>()) {
    ListenHere(sockets_->acceptor, port);
    Accept();
}

Links::~Links() { CloseAll(); }

void Links::CloseAll() {
    const auto closed = std::exchange(events_.closed, [](auto&&...) {});
    // all_ is emptied first, so that the erase in End cannot disturb this loop.
    for (const auto& link : std::exchange(all_, {})) link->Close("");
    events_.closed = closed;
}

int Links::Port() const { return sockets_->acceptor.local_endpoint().port(); }

void Links::Accept() {
    sockets_->acceptor.async_accept([this](std::error_code error, tcp::socket socket) {
        if (error == asio::error::operation_aborted) return;
        // Each connection is an open file, and saves and databases need some, too. When there are too many, the oldest
        // connection without a login is closed.
        const bool isFull = error || all_.size() >= MostOpenFiles() / 4;
        // An accept error counts as full. If no stranger can make room, a newly accepted socket
        // closes when this handler returns, and the pause keeps a lasting error from turning into
        // a busy loop.
        const bool hasRoom = !isFull || CloseOldestStranger();
        if (hasRoom && !error) {
            const auto line = std::make_shared<Line>(*this, std::move(socket));
            line->number = ++lastNumber_;
            all_.insert(line);
            events_.opened(*line);
            line->Read();
        }
        if (hasRoom) return Accept();
        sockets_->pause.expires_after(kPause);
        sockets_->pause.async_wait([this](std::error_code ended) {
            if (!ended) Accept();
        });
    });
}

bool Links::CloseOldestStranger() {
    std::shared_ptr<Link> oldest;
    for (const auto& link : all_) {
        if (!link->player && (!oldest || link->number < oldest->number)) oldest = link;
    }
    // Closed only after the loop, because Close erases the link from all_.
    if (oldest) oldest->Close("");
    return oldest != nullptr;
}

void Links::Run(double seconds) {
    asio::io_context& context = sockets_->context;
    // A context that has run out of work stays stopped, and would run no handler, until it is
    // restarted.
    context.restart();
    for (const auto& line : std::exchange(heard_, {})) line->Read();
    if (seconds > 0) context.run_one_for(std::chrono::microseconds(static_cast<std::int64_t>(seconds * 1e6)));
    if (seconds > 0 && all_.size() == 1) return;  // a single client gets its reply immediately
    // Stop after kFrames: a client that sends without a break must not keep the others from their replies.
    frames_ = 0;
    // The count is checked between handlers, and one turn adds up to 16 frames, so at most 255 +
    // 16 = 271 are handled here. The limit of 1000 covers handlers that count no frames.
    for (int i = 0; i < 1000 && frames_ < kFrames && context.poll_one(); ++i) {
    }
}

void Links::Wake() {
    // The wait in Run ends after one handler, even an empty one. If no wait is under way, the
    // handler stays queued and cuts the next one short.
    asio::post(sockets_->context, [] {});
}
