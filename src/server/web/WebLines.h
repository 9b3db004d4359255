// Lines to the web backend, on this machine only: one thread serves them all, and each brings one question. Nobody is
// waited for: who is too slow makes way, and where there are too many lines, the oldest does. The HTTP library that the
// game asks with gives each line a thread, for as long as a byte comes now and then.
#pragma once

#include <functional>
#include <memory>

#include "services/VantorHttpService.h"

class WebLines {
public:
    using Answer = std::function<HttpReply(const HttpRequest&)>;

    // Any free port for 0. Throws std::runtime_error with one clear line when the port is taken.
    WebLines(int port, Answer answer);
    ~WebLines();

    int Port() const;
    void Run(double seconds);  // handles what is ready; when nothing is, waits this many seconds at most

private:
    struct Sockets;
    std::unique_ptr<Sockets> sockets_;
};
