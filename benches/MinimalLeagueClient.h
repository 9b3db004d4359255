// A league player without a game: just a connection. The league's server runs in the same thread.
#pragma once

#include <proto/proto_user.pb.h>

#include <asio/io_context.hpp>
#include <asio/ip/tcp.hpp>
#include <asio/write.hpp>

#include "core/GolfDebug.h"
#include "data/conf/AutoLoadConf.h"
#include "engine/base/Clock.h"
#include "engine/base/Log.h"
#include "server/LeagueServer.h"

// Sets up what a server needs when no game runs in the same program.
inline void PrepareServers() {
    Log::SetQuiet(true);
    GolfDebug::Enable = false;
    AutoLoadConf::LoadAll();
    Clock::Simulate();
}

class MinimalLeagueClient {
public:
    MinimalLeagueClient(LeagueServer& server, const std::string& account) : server_(server) {
        socket_.connect({asio::ip::address_v4::loopback(), static_cast<asio::ip::port_type>(server.Port())});
        socket_.set_option(asio::ip::tcp::no_delay(true));
        socket_.non_blocking(true);
        login_.set_accountid(account);
    }
    void Login() { SendAndWait(proto::ID_LOGIN, login_.SerializeAsString()); }
    void Heartbeat() { SendAndWait(proto::ID_HEART_BEAT, ""); }

    void Send(int id, const std::string& body) { asio::write(socket_, asio::buffer(SocketData{id, 0, body}.ToWire())); }
    // The bytes that have arrived; empty when there are none.
    std::string_view Read() {
        std::error_code error;
        return {buffer_, socket_.read_some(asio::buffer(buffer_), error)};
    }

private:
    // Lets the server work until something has arrived.
    void SendAndWait(int id, const std::string& body) {
        Send(id, body);
        do {
            server_.Work();
        } while (Read().empty());
    }

    LeagueServer& server_;
    asio::io_context context_;
    asio::ip::tcp::socket socket_{context_};
    proto::LoginReq login_;
    char buffer_[8192];
};
