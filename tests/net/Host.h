// A game server that sends exactly what a test tells it to, and the game's frames.
#pragma once

// Comes before asio, which detects features of the standard library and would find others here than in other files.
#include <algorithm>
#include <asio/io_context.hpp>
#include <asio/ip/tcp.hpp>
#include <asio/write.hpp>

#include "core/ActionManager.h"
#include "engine/base/Clock.h"
#include "net/SocketManager.h"
#include "services/Settings.h"

class Host {
public:
    Host() { TheSettings().gameServer = "127.0.0.1:" + std::to_string(acceptor_.local_endpoint().port()); }
    ~Host() { TheSettings().gameServer.clear(); }

    static void Frames(int count = 1, double seconds = 0.02) {
        while (count-- > 0) {
            Clock::NextFrame(seconds);
            ActionManager::Update::OnUpdate.Raise();
        }
    }
    // The game connects, and both ends are ready.
    void Connect() {
        SocketManager::Instance().ConnectLoginSocket();
        Accept();
        for (int i = 0; i < 100 && !SocketManager::Instance().IsLoginSocketConnected(); ++i) Frames();
        Frames();  // raises the event that it is connected
    }
    void Accept() {
        line_ = asio::ip::tcp::socket(context_);
        acceptor_.accept(line_);
        line_.set_option(asio::ip::tcp::no_delay(true));
    }
    void Say(const std::string& bytes) { asio::write(line_, asio::buffer(bytes)); }
    void Say(const SocketData& frame) { Say(frame.ToWire()); }
    void Close() { line_.close(); }
    // The ids of the requests since the last call.
    std::vector<int> Heard() {
        std::vector<int> ids;
        char buffer[4096];
        std::error_code error;
        line_.non_blocking(true);
        while (const auto size = line_.read_some(asio::buffer(buffer), error)) reader_.Add({buffer, size});
        line_.non_blocking(false);
        while (const auto frame = reader_.Next()) ids.push_back(frame->msgId);
        return ids;
    }

private:
    asio::io_context context_;
    asio::ip::tcp::acceptor acceptor_{context_, {asio::ip::address_v4::loopback(), 0}};
    asio::ip::tcp::socket line_{context_};
    SocketReader reader_{1 << 20, 1 << 20};
};
