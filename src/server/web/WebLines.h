// The HTTP server in front of the web backend, for connections from this machine only. Each connection brings one
// request. It is closed when it is too slow, and the oldest one when there are too many. A single thread serves them
// all. The game's HTTP library would need one for each connection, and a client could keep it for as long as it sends a
// byte now and then.
#pragma once

#include <functional>
#include <memory>

#include "services/VantorHttpService.h"

class WebLines {
public:
    using Answer = std::function<HttpReply(const HttpRequest&)>;

    // 0 means any free port. Throws std::runtime_error with a one-line message when the port is taken.
    WebLines(int port, Answer answer);
    ~WebLines();

    int Port() const;
    void Run(double seconds);  // handles what is ready; when nothing is, waits this many seconds at most

private:
    struct Sockets;
    std::unique_ptr<Sockets> sockets_;
};
