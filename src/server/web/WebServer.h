// The HTTP server in front of the web backend, for connections from this machine only. Each connection brings one
// request. It is closed when it is too slow, and the oldest one when there are too many. A single thread serves them
// all. The game's HTTP library would need a thread for each connection, and a client could keep that thread busy by
// sending a byte now and then.
#pragma once

#include <functional>
#include <memory>

#include "services/VantorHttpService.h"

class WebServer {
public:
    using RequestHandler = std::function<HttpReply(const HttpRequest&)>;

    // 0 means any free port. Throws std::runtime_error with a one-line message when the port is taken.
    WebServer(int port, RequestHandler handler);
    ~WebServer();

    int Port() const;
    // Handles what has arrived. If nothing has, waits for it, at most `maxWaitSeconds`.
    void HandleRequests(double maxWaitSeconds);

private:
    struct Sockets;
    std::unique_ptr<Sockets> sockets_;
};
