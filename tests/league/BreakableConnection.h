// A connection between a game and its server that breaks where a test wants it to.
#pragma once

// Must come before asio, which checks the features of the standard library and must get the same result in all files.
#include <algorithm>
#include <asio/io_context.hpp>
#include <asio/ip/tcp.hpp>
#include <asio/write.hpp>
#include <map>
#include <string>

#include "protocol/SocketData.h"

// Passes on what the game and the server send, up to the frame at which the connection is to break.
class BreakableConnection {
    using Socket = asio::ip::tcp::socket;

public:
    int Port() const { return acceptor_.local_endpoint().port(); }
    // Breaks the connection once, after this many frames from one side. With `splitNextFrame`, half of the next frame
    // is still forwarded.
    void BreakAfter(int frames, bool fromServer, bool splitNextFrame) {
        left_ = frames;
        fromServer_ = fromServer;
        half_ = splitNextFrame;
        isBroken = false;
    }
    void Work(int server) {
        std::error_code error;
        acceptor_.non_blocking(true);
        if (Socket game(context_); !acceptor_.accept(game, error)) {
            Close();
            game_.socket = std::move(game);
            server_.socket = Socket(context_);
            server_.socket.connect({asio::ip::address_v4::loopback(), static_cast<asio::ip::port_type>(server)}, error);
            for (Side* const side : {&game_, &server_}) {
                side->socket.non_blocking(true);
                side->socket.set_option(asio::ip::tcp::no_delay(true));
            }
        }
        ForwardFrames(game_, server_, false);
        ForwardFrames(server_, game_, true);
    }
    bool isBroken = true;
    // For each message id, the number of requests that reached the server, and of successful replies.
    std::map<int, int> requestCounts, grantedCounts;

private:
    struct Side {
        Socket socket;
        std::string heard;
    };
    void ForwardFrames(Side& from, Side& to, bool fromServer) {
        if (!from.socket.is_open()) return;
        char buffer[4096];
        std::error_code error;
        while (const auto size = from.socket.read_some(asio::buffer(buffer), error)) from.heard.append(buffer, size);
        std::size_t length;
        while (from.heard.size() >= SocketData::kHeaderBytes &&
               from.heard.size() >= (length = FrameLength(from.heard))) {
            if (!isBroken && fromServer == fromServer_ && left_-- == 0) {
                if (half_) asio::write(to.socket, asio::buffer(from.heard, length / 2), error);
                isBroken = true;
                return Close();
            }
            asio::write(to.socket, asio::buffer(from.heard, length), error);
            if (Number(from.heard, 5) == 0) ++(fromServer ? grantedCounts : requestCounts)[Number(from.heard, 1)];
            from.heard.erase(0, length);
        }
        if (error && error != asio::error::would_block) Close();
    }
    static std::size_t FrameLength(const std::string& bytes) {
        return SocketData::kHeaderBytes + static_cast<std::size_t>(Number(bytes, 9));
    }
    static int Number(const std::string& bytes, std::size_t at) {
        std::uint32_t number = 0;
        for (std::size_t i = at; i < at + 4; ++i) number = number << 8 | static_cast<unsigned char>(bytes[i]);
        return static_cast<int>(number);
    }
    void Close() {
        for (Side* const side : {&game_, &server_}) {
            side->socket = Socket(context_);
            side->heard.clear();
        }
    }

    asio::io_context context_;
    asio::ip::tcp::acceptor acceptor_{context_, {asio::ip::address_v4::loopback(), 0}};
    Side game_{Socket(context_), {}}, server_{Socket(context_), {}};
    int left_ = 0;
    bool fromServer_ = false, half_ = false;
};
