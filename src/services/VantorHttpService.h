// Requests to the game's partners. The answer comes on the main thread in a later frame, after 15 seconds at the
// latest.
//     VantorHttpService::AsyncPost({.url = host + "/golf/command.php", .body = body, .contentType = kForm}, callback);
// A host that begins with https:// is asked over the network, and one with http:// only on this machine. With a blank
// host the url begins with its path: our own services answer, without a socket and without a thread.
#pragma once

#include <functional>
#include <string>
#include <vector>

struct HttpRequest {
    std::string url;
    std::string body = {};
    std::string contentType = "application/json";  // of a body
    std::vector<std::string> headers = {};         // "Name: value"
    int timeout = 15;                              // seconds
};

struct HttpReply {
    int status = 200;  // 0: nobody answers
    std::string body = {};
    double seconds = 0;  // that it takes
};

// `response` is blank on a failure, also when a server sent a text with it; `error` says what went wrong.
using HttpResponseCallback = std::function<void(bool result, const std::string& response, const std::string& error)>;

struct VantorHttpService {
    static constexpr const char* kForm = "application/x-www-form-urlencoded";

    static void AsyncGet(HttpRequest request, HttpResponseCallback callback);
    static void AsyncPost(HttpRequest request, HttpResponseCallback callback);

    // Our own services; the program sets them. Without any the blank host answers nothing.
    static std::function<HttpReply(const HttpRequest&)>& Own();

    // Threads have gone out into the network, and may still be there when the program ends.
    static inline bool hasThreads = false;
};
