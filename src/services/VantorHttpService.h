// HTTP requests to the game's partners. The callback runs on the main thread in a later frame, at the latest when the
// request's timeout is over.
//     VantorHttpService::AsyncPost({.url = host + "/golf/command.php", .body = body, .contentType = kForm}, callback);
// https:// works for all hosts, http:// only for this machine. With an empty host the url begins with its path: our own
// services reply then, without any network.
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
    int status = 200;  // 0: no reply
    std::string body = {};
    double seconds = 0;  // until the reply arrives
};

// On failure `response` is empty, even if the server sent a text, and `error` says what went wrong.
using HttpResponseCallback = std::function<void(bool result, const std::string& response, const std::string& error)>;

struct VantorHttpService {
    static constexpr const char* kForm = "application/x-www-form-urlencoded";

    static void AsyncGet(HttpRequest request, HttpResponseCallback callback);
    static void AsyncPost(HttpRequest request, HttpResponseCallback callback);

    // Our own services, set by the program. While it is empty, requests to an empty host fail.
    static std::function<HttpReply(const HttpRequest&)>& Own();

    // True once a request has started a thread: it may still run when the program ends.
    static inline bool hasThreads = false;
};
