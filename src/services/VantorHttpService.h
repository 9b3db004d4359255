// HTTP requests to the game's partners. The callback runs on the main thread in a later frame, at the latest when the
// request's timeout is over.
//     VantorHttpService::AsyncPost({.url = host + "/golf/command.php", .body = body}, callback);
// https:// works for all hosts, http:// only for this machine. With an empty host the url begins with its path: the
// local services reply then, without any network.
#pragma once

#include <functional>
#include <string>
#include <vector>

struct HttpRequest {
    std::string url;
    std::string body = {};
    std::string contentType = "application/json";  // type of `body`
    std::vector<std::string> headers = {};         // "Name: value"
    int timeout = 15;                              // seconds
};

struct HttpReply {
    int status = 200;  // HTTP status; 0: no reply
    std::string body = {};
    double delaySeconds = 0;  // seconds until the reply arrives
};

// On failure `response` is empty, even if the server sent a text, and `error` says what went wrong.
using HttpResponseCallback = std::function<void(bool result, const std::string& response, const std::string& error)>;

struct VantorHttpService {
    static constexpr const char* kFormContentType = "application/x-www-form-urlencoded";

    static void AsyncGet(HttpRequest request, HttpResponseCallback callback);
    static void AsyncPost(HttpRequest request, HttpResponseCallback callback);

    // The local services. The program sets this function; while it is empty, requests to an empty host fail.
    static std::function<HttpReply(const HttpRequest&)>& LocalBackend();

    // True once a request has started a thread: it may still run when the program ends.
    static inline bool hasStartedThreads = false;
};
