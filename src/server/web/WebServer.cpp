/*
 * Serves HTTP with coroutines on one asio context, which makes progress only while HandleRequests
 * runs. Accept starts one Serve for each connection; Serve reads the head and the body, calls the
 * handler, waits out the reply's delay and writes the reply. A timer guards each connection: when
 * it closes the socket, the pending operation throws, Serve ends and the completion handler takes
 * the connection off the list. Since one thread runs all this, the list needs no lock, but a slow
 * handler holds up every connection.
 */
#include "server/web/WebServer.h"

#include <algorithm>
#include <asio/awaitable.hpp>
#include <asio/co_spawn.hpp>
#include <asio/detached.hpp>
#include <asio/io_context.hpp>
#include <asio/ip/tcp.hpp>
#include <asio/read.hpp>
#include <asio/read_until.hpp>
#include <asio/redirect_error.hpp>
#include <asio/steady_timer.hpp>
#include <asio/use_awaitable.hpp>
#include <asio/write.hpp>
#include <list>
#include <optional>

#include "core/Text.h"
#include "engine/base/LocalPort.h"
#include "engine/base/OpenFiles.h"
#include "engine/base/Utf8.h"

using asio::awaitable;
using asio::use_awaitable;
using asio::ip::tcp;
using std::chrono::duration;

namespace {
constexpr std::size_t kMaxHeadBytes = 16 << 10, kMaxBodyBytes = 1 << 20;
constexpr std::size_t kMaxConnections = 256;
constexpr duration<double> kRequestTimeout(5), kAcceptRetryPause(0.1);

struct WebConnection : std::enable_shared_from_this<WebConnection> {
    // The timer takes its executor from the member, because the parameter has been moved from by
    // then. So socket must stay declared before timeout.
    explicit WebConnection(tcp::socket socket) : socket(std::move(socket)), timeout(this->socket.get_executor()) {}
    // All pending operations on the connection then fail.
    void Close() {
        // Closing may happen twice, once in Accept and again when Serve ends, so errors are
        // ignored. Cancelling the timer frees the reference to the connection that its handler
        // holds.
        std::error_code none;
        socket.close(none);
        timeout.cancel();
    }
    void CloseAfter(duration<double> delay) {
        // Setting a new time cancels the earlier wait, whose handler then gets an error and does
        // not close the connection. So a later call replaces the deadline.
        timeout.expires_after(std::chrono::duration_cast<asio::steady_timer::duration>(delay));
        timeout.async_wait([self = shared_from_this()](std::error_code error) {
            if (!error) self->Close();
        });
    }
    tcp::socket socket;
    asio::steady_timer timeout;
};

// Reads "POST /json/?x=1 HTTP/1.1" and one header per line. None if this is no valid request.
std::optional<HttpRequest> ParseHead(const std::string& head, std::size_t& bodyLength) {
    const auto lines = Split(head, "\r\n");
    const auto words = Split(lines[0], " ");
    if (words.size() != 3 || (words[0] != "GET" && words[0] != "POST")) return {};
    HttpRequest request{.url = words[1].substr(0, words[1].find('?'))};
    for (std::size_t i = 1; i < lines.size(); ++i) {
        const auto colon = lines[i].find(':');
        if (colon == std::string::npos) continue;
        const std::string name = ToLower(lines[i].substr(0, colon));
        int number = 0;
        if (name == "transfer-encoding") return {};  // the game always sends the length
        if (name == "content-length" &&
            (!TryParse(std::string(Trim(lines[i].substr(colon + 1))), number) || number < 0))
            return {};
        // Without this header the caller's 0 stays, meaning no body.
        if (name == "content-length") bodyLength = static_cast<std::size_t>(number);
        request.headers.push_back(lines[i]);
    }
    return bodyLength > kMaxBodyBytes ? std::nullopt : std::optional(request);
}

std::string SerializeReply(const HttpReply& reply) {
    // The space after the status belongs to the HTTP status line even when no reason text follows.
    // The length counts bytes, not characters.
    return "HTTP/1.1 " + std::to_string(reply.status == 0 ? 503 : reply.status) +
           " \r\nContent-Type: application/json\r\nConnection: close\r\nContent-Length: " +
           std::to_string(reply.body.size()) + "\r\n\r\n" + reply.body;
}
}  // namespace

struct WebServer::Sockets {
    // Declared first and so destroyed last, because the acceptor and the connections use it.
    asio::io_context context{1};
    tcp::acceptor acceptor{context};
    RequestHandler handleRequest;
    std::list<std::shared_ptr<WebConnection>> connections;  // the oldest first

    awaitable<void> Accept() {
        for (;;) {
            std::error_code error;
            tcp::socket socket = co_await acceptor.async_accept(asio::redirect_error(use_awaitable, error));
            if (error == asio::error::operation_aborted) co_return;
            // Each connection is an open file, and the league's server needs most of these.
            if (!connections.empty() &&
                (error || connections.size() >= std::min(kMaxConnections, MaxOpenFiles() / 4))) {
                // Room is made before the new connection is added, so the list stays within the
                // limit. With 400 open files allowed the limit is 400 / 4 = 100; with 2000 it is
                // 256. After a failed accept, closing the oldest one may free the file that was
                // lacking.
                connections.front()->Close();
                connections.pop_front();
            }
            // Without the pause, an error that persists would keep this loop spinning.
            if (error) {
                asio::steady_timer pause(context,
                                         std::chrono::duration_cast<asio::steady_timer::duration>(kAcceptRetryPause));
                co_await pause.async_wait(use_awaitable);
                continue;
            }
            // The list, Serve and the completion handler share ownership, so a connection that was
            // dropped from the list still lives until its Serve has ended. Removing it again then
            // does nothing.
            const auto connection = connections.emplace_back(std::make_shared<WebConnection>(std::move(socket)));
            // Called after an exception, too.
            asio::co_spawn(context, Serve(connection), [this, connection](const std::exception_ptr&) {
                connection->Close();
                connections.remove(connection);
            });
        }
    }

    awaitable<void> Serve(std::shared_ptr<WebConnection> connection) {
        connection->CloseAfter(kRequestTimeout);
        std::string text;
        // Throws if no blank line comes within the size limit. The read may run past the blank
        // line, so text can already hold part of the body.
        const std::size_t headEnd = co_await asio::async_read_until(
            connection->socket, asio::dynamic_buffer(text, kMaxHeadBytes), "\r\n\r\n", use_awaitable);
        std::size_t bodyLength = 0;
        auto request = ParseHead(text.substr(0, headEnd - 4), bodyLength);
        HttpReply reply{.status = 400};
        if (request) {
            // Reads just what is lacking: with a head of 120 bytes, a body of 50 and 150 bytes in
            // text, 20 more.
            if (text.size() < headEnd + bodyLength)
                co_await asio::async_read(connection->socket, asio::dynamic_buffer(text),
                                          asio::transfer_exactly(headEnd + bodyLength - text.size()), use_awaitable);
            request->body = text.substr(headEnd, bodyLength);
            reply = handleRequest(*request);
        }
        if (reply.delaySeconds > 0) {
            const duration<double> delay(reply.delaySeconds);
            // Moves the deadline behind the delay; otherwise a delay of 8 seconds would be cut off
            // by the 5 second timeout. Other connections are served during the wait.
            connection->CloseAfter(delay + kRequestTimeout);
            asio::steady_timer delayTimer(context, std::chrono::duration_cast<asio::steady_timer::duration>(delay));
            co_await delayTimer.async_wait(use_awaitable);
        }
        co_await asio::async_write(connection->socket, asio::buffer(SerializeReply(reply)), use_awaitable);
    }
};

WebServer::WebServer(int port, RequestHandler handler) : sockets_(std::make_unique<Sockets>()) {
    sockets_->handleRequest = std::move(handler);
    ListenOnLocalPort(sockets_->acceptor, port);
    // Accept begins to run at the first HandleRequests.
    asio::co_spawn(sockets_->context, sockets_->Accept(), asio::detached);
}

// Defined here because Sockets is an incomplete type in the header.
WebServer::~WebServer() = default;

int WebServer::Port() const { return sockets_->acceptor.local_endpoint().port(); }

void WebServer::HandleRequests(double maxWaitSeconds) {
    // A context that has stopped runs nothing until it is restarted. run_one_for then waits for
    // one handler at most, and poll runs whatever else is ready without waiting.
    sockets_->context.restart();
    sockets_->context.run_one_for(std::chrono::microseconds(static_cast<std::int64_t>(maxWaitSeconds * 1e6)));
    sockets_->context.poll();
}
