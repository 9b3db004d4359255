// A league server that sends exactly what a test passes to it. Also runs the game's frames.
#pragma once

// Must come before asio, which checks the features of the standard library and must get the same result in all files.
#include <algorithm>
#include <asio/io_context.hpp>
#include <asio/ip/tcp.hpp>
#include <asio/write.hpp>

#include "core/ActionManager.h"
#include "engine/base/Clock.h"
#include "net/SocketManager.h"
#include "services/Settings.h"

class FakeGameServer {
public:
    FakeGameServer() { TheSettings().gameServer = "127.0.0.1:" + std::to_string(acceptor_.local_endpoint().port()); }
    ~FakeGameServer() {
        TheSettings().gameServer.clear();
        SocketManager::Instance().ClearHandlers();
    }

    static void RunFrames(int count = 1, double seconds = 0.02) {
        while (count-- > 0) {
            Clock::BeginFrame(seconds);
            ActionManager::Update::OnUpdate.Raise();
        }
    }
    // Connects the game, and returns when both ends are ready.
    void Connect() {
        SocketManager::Instance().ConnectLoginSocket();
        Accept();
        for (int i = 0; i < 100 && !SocketManager::Instance().IsLoginSocketConnected(); ++i) RunFrames();
        RunFrames();  // raises the event for the new connection
    }
    void Accept() {
        connection_ = asio::ip::tcp::socket(context_);
        acceptor_.accept(connection_);
        connection_.set_option(asio::ip::tcp::no_delay(true));
    }
    void Send(const std::string& bytes) { asio::write(connection_, asio::buffer(bytes)); }
    void Send(const SocketData& frame) { Send(frame.ToWire()); }
    void Close() { connection_.close(); }
    // Returns the ids of the requests since the last call.
    std::vector<int> TakeRequestIds() {
        std::vector<int> ids;
        char buffer[4096];
        std::error_code error;
        connection_.non_blocking(true);
        while (const auto size = connection_.read_some(asio::buffer(buffer), error)) reader_.Add({buffer, size});
        connection_.non_blocking(false);
        while (const auto frame = reader_.TakeFrame()) ids.push_back(frame->msgId);
        return ids;
    }

private:
    asio::io_context context_;
    asio::ip::tcp::acceptor acceptor_{context_, {asio::ip::address_v4::loopback(), 0}};
    asio::ip::tcp::socket connection_{context_};
    SocketReader reader_{1 << 20, 1 << 20};
};
