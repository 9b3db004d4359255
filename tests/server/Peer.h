// A player without a client: just a connection to a server. A server in the same process runs while the player waits.
//     Peer ann(server, "ann");            ann.Login();
//     ann.SendRequest(request).code       ann.records
#pragma once

#include <gtest/gtest.h>
#include <proto/proto_common.pb.h>
#include <proto/proto_user.pb.h>

#include <asio/io_context.hpp>
#include <asio/ip/tcp.hpp>
#include <deque>

#include "protocol/PlayerRecords.h"
#include "server/LeagueServer.h"

class Peer {
public:
    Peer(LeagueServer& server, std::string account)
        : Peer(server.Port(), server.AccountScramblingKey(), std::move(account), [&server] { server.Work(); }) {
        maxAttempts_ = 1000;
    }
    Peer(int port, std::string key, std::string account, std::function<void()> wait)
        : port_(port), accountKey_(std::move(key)), account_(std::move(account)), wait_(std::move(wait)) {
        socket_.connect({asio::ip::address_v4::loopback(), static_cast<asio::ip::port_type>(port_)});
        socket_.non_blocking(true);
        socket_.set_option(asio::ip::tcp::no_delay(true));
    }

    template <class Reply>
    struct Response {
        int code = 0;
        bool arrived = false;
        Reply reply;
    };
    template <class Request>
    auto SendRequest(const Request& request) {
        Response<typename Exchange<Request>::Reply> response;
        Send(request);
        if (const auto frame = Await(Exchange<Request>::kId)) {
            response.arrived = true;
            response.code = frame->msgCode;
            EXPECT_TRUE(response.reply.ParseFromString(frame->pbByteDatas));
        }
        return response;
    }

    auto Login() {
        proto::LoginReq request;
        request.set_platform("Google");
        request.set_accountid(ScrambleAccountId(account_, accountKey_));
        auto response = SendRequest(request);
        records = response.reply.updatedata();
        lists = response.reply.updatelistdata();
        return response;
    }

    // Tells the server that the result was read, as a client does after showing it.
    void ConfirmResultRead(std::int64_t vsId) {
        proto::HaveReadReq request;
        request.set_vsid(vsId);
        SendRequest(request);
    }

    template <class Request>
    void Send(const Request& request) {
        SendBytes(SocketData{Exchange<Request>::kId, 0, request.SerializeAsString()}.ToWire());
    }
    void SendBytes(std::string_view bytes) {
        std::error_code error;
        while (!bytes.empty()) {
            const auto size = socket_.write_some(asio::buffer(bytes), error);
            if (error && error != asio::error::would_block) return;
            bytes.remove_prefix(size);
            if (error) wait_();
        }
    }

    // Reads what the server has sent, and applies data changes to `records` and `lists`.
    void Receive() {
        wait_();
        char buffer[4096];
        std::error_code error;
        while (const auto size = socket_.read_some(asio::buffer(buffer), error)) reader_.Add({buffer, size});
        closed = closed || (error && error != asio::error::would_block);
        while (auto frame = reader_.TakeFrame()) {
            if (frame->msgId == proto::ID_NOTIFY_DATA_CHANGE) {
                proto::NotifyDataChange change;
                EXPECT_TRUE(change.ParseFromString(frame->pbByteDatas));
                PlayerRecords::ApplyDataChange(records, lists, change);
            }
            frames.push_back(std::move(*frame));
        }
    }

    // Waits for this message. Messages before it go to `pushes`.
    std::optional<SocketData> Await(int msgId) {
        for (int attempt = 0; attempt < maxAttempts_ && !closed; ++attempt) {
            while (!frames.empty()) {
                SocketData frame = std::move(frames.front());
                frames.pop_front();
                if (frame.msgId == msgId) return frame;
                pushes.push_back(std::move(frame));
            }
            Receive();
        }
        return {};
    }

    proto::UpdateData records;
    proto::UpdateListData lists;
    std::deque<SocketData> frames, pushes;
    bool closed = false;

private:
    int port_;
    std::string accountKey_, account_;
    std::function<void()> wait_;
    // How many times Await looks for a reply before it gives up. A server in another process may take a while.
    int maxAttempts_ = 1'000'000;
    asio::io_context context_;
    asio::ip::tcp::socket socket_{context_};
    SocketReader reader_{1 << 24, 1 << 24};
};
