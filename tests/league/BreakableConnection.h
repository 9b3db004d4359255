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
    void BreakAfterFrames(int frames, bool fromServer, bool splitNextFrame) {
        framesUntilBreak_ = frames;
        fromServer_ = fromServer;
        splitNextFrame_ = splitNextFrame;
        isBroken = false;
    }
    void AcceptAndForward(int serverPort) {
        std::error_code error;
        acceptor_.non_blocking(true);
        if (Socket gameSocket(context_); !acceptor_.accept(gameSocket, error)) {
            Close();
            game_.socket = std::move(gameSocket);
            server_.socket = Socket(context_);
            server_.socket.connect({asio::ip::address_v4::loopback(), static_cast<asio::ip::port_type>(serverPort)},
                                   error);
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
    std::map<int, int> requestCounts, successCounts;

private:
    struct Side {
        Socket socket;
        std::string received;
    };
    void ForwardFrames(Side& from, Side& to, bool fromServer) {
        if (!from.socket.is_open()) return;
        char buffer[4096];
        std::error_code error;
        while (const auto size = from.socket.read_some(asio::buffer(buffer), error)) from.received.append(buffer, size);
        std::size_t length;
        while (from.received.size() >= SocketData::kHeaderBytes &&
               from.received.size() >= (length = FrameLength(from.received))) {
            if (!isBroken && fromServer == fromServer_ && framesUntilBreak_-- == 0) {
                if (splitNextFrame_) asio::write(to.socket, asio::buffer(from.received, length / 2), error);
                isBroken = true;
                return Close();
            }
            asio::write(to.socket, asio::buffer(from.received, length), error);
            if (ReadNumber(from.received, 5) == 0)
                ++(fromServer ? successCounts : requestCounts)[ReadNumber(from.received, 1)];
            from.received.erase(0, length);
        }
        if (error && error != asio::error::would_block) Close();
    }
    static std::size_t FrameLength(const std::string& bytes) {
        return SocketData::kHeaderBytes + static_cast<std::size_t>(ReadNumber(bytes, 9));
    }
    static int ReadNumber(const std::string& bytes, std::size_t at) {
        std::uint32_t number = 0;
        for (std::size_t i = at; i < at + 4; ++i) number = number << 8 | static_cast<unsigned char>(bytes[i]);
        return static_cast<int>(number);
    }
    void Close() {
        for (Side* const side : {&game_, &server_}) {
            side->socket = Socket(context_);
            side->received.clear();
        }
    }

    asio::io_context context_;
    asio::ip::tcp::acceptor acceptor_{context_, {asio::ip::address_v4::loopback(), 0}};
    Side game_{Socket(context_), {}}, server_{Socket(context_), {}};
    int framesUntilBreak_ = 0;
    bool fromServer_ = false, splitNextFrame_ = false;
};
