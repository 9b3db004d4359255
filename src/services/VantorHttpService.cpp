/*
 * Sends HTTP requests and reports each result on the main thread. SendRequest picks an Exchange by
 * the url: a path goes to the local backend in the DiskQueue, an allowed address to a thread of
 * its own, and anything else to an exchange that fails. PollUntilDone then asks the exchange in
 * each frame until it has an outcome or the deadline has passed, and calls the callback. Even a
 * request that is refused at once takes this way, so the callback doesn't run inside AsyncGet or
 * AsyncPost.
 */
#include "services/VantorHttpService.h"

#include <httplib.h>
#include <openssl/crypto.h>

#include <atomic>
#include <chrono>
#include <condition_variable>
#include <mutex>
#include <optional>
#include <thread>
#include <utility>

#include "core/GolfDebug.h"
#include "core/Text.h"
#include "engine/base/Clock.h"
#include "engine/base/DiskQueue.h"
#include "engine/base/MainThreadQueue.h"

namespace {
// 1,048,576 bytes, for local and remote replies alike. A body of exactly this size still passes.
constexpr std::size_t kMaxReplyBytes = 1 << 20;

struct Outcome {
    std::string response, error;  // `error` is empty on success
};

// Only 200 to 299 count as success, so a redirect such as 302 fails too, with "HTTP status 302" as
// its error. The body of a failed reply is dropped here, which keeps `response` empty on failure.
Outcome OutcomeOfStatus(int status, std::string body) {
    if (status == 0) return {"", "nobody answers"};
    if (status < 200 || status > 299) return {"", "HTTP status " + std::to_string(status)};
    if (body.size() > kMaxReplyBytes) return {"", "the reply is too long"};
    return {std::move(body), ""};
}

// A request in progress.
class Exchange {
public:
    virtual ~Exchange() = default;
    // The outcome is moved out, so an exchange must not be polled again once it has returned one.
    virtual std::optional<Outcome> PollOutcome() = 0;  // returns nothing until the reply has arrived
    // Called on the main thread when the time is up, so it must not block.
    virtual void Stop() = 0;
};

// A request to the local backend. It runs in the DiskQueue, as the backend writes files before it replies.
class LocalExchange final : public Exchange {
public:
    explicit LocalExchange(HttpRequest request) : request_(std::move(request)) {}

    std::optional<Outcome> PollOutcome() override {
        if (!pendingReply_) {
            startTime_ = Clock::SecondsSinceStart();
            pendingReply_ = std::make_shared<PendingReply>();
            // The task holds the reply through its own shared_ptr, because the exchange may be
            // gone after a timeout while the task still runs. The backend function is copied here
            // on the main thread, so setting another one later doesn't disturb the task.
            DiskQueue::DoAwaitedTask(
                [answer = pendingReply_, own = VantorHttpService::LocalBackend(), request = std::move(request_)] {
                    answer->reply = own ? own(request) : HttpReply{.status = 0};
                    // Set after the reply is complete: from then on the main thread reads `reply`
                    // without a lock.
                    answer->hasArrived = true;
                });
        }
        // The flag is tested first, as `reply` may still be being written. The delay counts from
        // the first poll, not from the arrival: with delaySeconds = 2 and a backend that works for
        // 0.5 s, the outcome comes after 2 s.
        if (!pendingReply_->hasArrived || Clock::SecondsSinceStart() < startTime_ + pendingReply_->reply.delaySeconds)
            return std::nullopt;
        return OutcomeOfStatus(pendingReply_->reply.status, std::move(pendingReply_->reply.body));
    }
    // A task in the DiskQueue isn't withdrawn. The backend may still do its work after the caller
    // has been told that there was no answer.
    void Stop() override {}

private:
    struct PendingReply {
        HttpReply reply;
        std::atomic<bool> hasArrived = false;
    };
    HttpRequest request_;
    std::shared_ptr<PendingReply> pendingReply_;
    double startTime_ = 0;
};

// The data that the main thread and the thread of a request share. A thread that is looking up a host name can't be
// stopped: it may outlive the request, so it uses nothing else of the game.
struct SharedRequest {
    explicit SharedRequest(const std::string& host) : client(host) {}
    httplib::Client client;
    httplib::Request request;
    std::atomic<bool> stopped = false;
    std::mutex mutex;
    std::condition_variable changed;
    std::optional<Outcome> outcome;
};

// Runs on the request's thread. The receiver collects the body piece by piece, so that a reply
// that is too long is broken off during the transfer. Returning false makes send() fail, which is
// why `tooLong` is looked at before `sent`: otherwise the error would only say that the request
// was cancelled.
void RunRequest(const std::shared_ptr<SharedRequest>& shared) {
    std::string body;
    bool tooLong = false;
    shared->request.content_receiver = [&](const char* data, std::size_t length, std::uint64_t, std::uint64_t) {
        tooLong = body.size() + length > kMaxReplyBytes;
        if (!tooLong) body.append(data, length);
        return !tooLong && !shared->stopped;
    };
    httplib::Response response;
    httplib::Error error = httplib::Error::Success;
    const bool sent = shared->client.send(shared->request, response, error);
    // Locked only after send() has returned, so a poll on the main thread never waits for the
    // network.
    const std::lock_guard lock(shared->mutex);
    shared->outcome = tooLong ? Outcome{"", "the reply is too long"}
                      : sent  ? OutcomeOfStatus(response.status, std::move(body))
                              : Outcome{"", httplib::to_string(error)};
    shared->changed.notify_all();
}

class RemoteExchange final : public Exchange {
public:
    RemoteExchange(const HttpRequest& request, bool post, std::size_t pathStart)
        : shared_(std::make_shared<SharedRequest>(request.url.substr(0, pathStart))) {
        // The client applies this limit to connecting, reading and writing separately, so the
        // thread may take longer than the timeout in total. What the caller waits for is limited
        // by the deadline in PendingRequest.
        const time_t timeout = request.timeout;
        shared_->client.set_connection_timeout(timeout);
        shared_->client.set_read_timeout(timeout);
        shared_->client.set_write_timeout(timeout);
        httplib::Request& httpRequest = shared_->request;
        httpRequest.method = post ? "POST" : "GET";
        httpRequest.path = request.url.substr(pathStart);
        httpRequest.body = request.body;
        if (post) httpRequest.set_header("Content-Type", request.contentType);
        for (const std::string& header : request.headers) {
            // Split at the first colon only, so a value may contain colons: "X: a:b" becomes the
            // name "X" and the value "a:b".
            const auto colon = header.find(':');
            if (colon == header.npos) {
                GolfDebug::LogWarning("VantorHttpService , header without \":\" left out");
            } else {
                httpRequest.set_header(std::string(Trim(header.substr(0, colon))),
                                       std::string(Trim(header.substr(colon + 1))));
            }
        }
        VantorHttpService::hasStartedThreads = true;
        // The request must be complete by now, as the thread reads it without a lock. The thread
        // is detached because destroying a std::thread that is still joinable would end the
        // program.
        std::thread([shared = shared_] { RunRequest(shared); }).detach();
    }

    // While a drive file controls the game, frames are faster than any network. So each frame waits up to 2 ms for a
    // reply.
    std::optional<Outcome> PollOutcome() override {
        std::unique_lock lock(shared_->mutex);
        // Shared by all remote requests, so a frame waits once at most: ten open requests cost 2
        // ms and not 20. While it waits, wait_for releases the mutex, which RunRequest needs to
        // store the outcome.
        static std::int64_t lastWaitFrame = -1;
        if (!shared_->outcome && Clock::IsSimulated() && lastWaitFrame != Clock::FrameCount()) {
            lastWaitFrame = Clock::FrameCount();
            shared_->changed.wait_for(lock, std::chrono::milliseconds(2),
                                      [this] { return shared_->outcome.has_value(); });
        }
        return std::exchange(shared_->outcome, std::nullopt);
    }
    void Stop() override {
        // Ends a running transfer when its next piece arrives. stop() is for a thread that is
        // waiting in the socket.
        shared_->stopped = true;
        // On a thread of its own, because stop() blocks while the client is connecting.
        std::thread([shared = shared_] { shared->client.stop(); }).detach();
    }

private:
    std::shared_ptr<SharedRequest> shared_;
};

bool IsThisMachine(const std::string& host) {
    // Cuts off the port. An IPv6 address has colons of its own, so the search starts at its
    // closing bracket: "[::1]:8080" gives "[::1]", and "localhost:8080" gives "localhost".
    const std::string name = host.substr(0, host.find(':', host.starts_with('[') ? host.find(']') : 0));
    return name == "127.0.0.1" || name == "localhost" || name == "[::1]";
}

class RejectedExchange final : public Exchange {
    std::optional<Outcome> PollOutcome() override { return Outcome{"", "no address that may be asked"}; }
    void Stop() override {}
};

std::unique_ptr<Exchange> BeginExchange(HttpRequest request, bool post) {
    const std::string& url = request.url;
    if (url.starts_with('/')) return std::make_unique<LocalExchange>(std::move(request));
    const bool isHttps = url.starts_with("https://");
    const std::size_t hostStart = isHttps ? 8 : 7;
    const std::size_t pathStart = std::min(url.find('/', hostStart), url.size());
    const bool isAllowed =
        isHttps || (url.starts_with("http://") && IsThisMachine(url.substr(hostStart, pathStart - hostStart)));
    // Also refuses an url without a host, and one without a path: there has to be at least a "/"
    // after the host.
    if (!isAllowed || pathStart == hostStart || pathStart == url.size()) return std::make_unique<RejectedExchange>();
    return std::make_unique<RemoteExchange>(request, post, pathStart);
}

struct PendingRequest {
    std::unique_ptr<Exchange> exchange;
    std::string url;
    double deadline;
    HttpResponseCallback callback;
};

// Checks in each frame until the reply is there or the time is up.
void PollUntilDone(std::shared_ptr<PendingRequest> pending) {
    MainThreadQueue::Post([asked = std::move(pending)] {
        auto outcome = asked->exchange->PollOutcome();
        // The outcome is asked for before the time is checked, so a reply that is there in the
        // last frame still counts. Each further poll is a new task in the queue, and the
        // shared_ptr in it keeps the request alive.
        if (!outcome && Clock::SecondsSinceStart() < asked->deadline) return PollUntilDone(asked);
        if (!outcome) {
            asked->exchange->Stop();
            outcome = Outcome{"", "no answer in time"};
        }
        const bool success = outcome->error.empty();
        GolfDebug::Log("Request Url ", asked->url, " Result: ", success ? "Success" : outcome->error);
        if (asked->callback) asked->callback(success, outcome->response, outcome->error);
    });
}

void SendRequest(HttpRequest request, HttpResponseCallback callback, bool post) {
    GolfDebug::Log("Request Url: ", request.url);
    auto pending = std::make_shared<PendingRequest>();
    // The url and the timeout have to be read before the request is moved into BeginExchange.
    pending->url = request.url;
    pending->deadline = Clock::SecondsSinceStart() + request.timeout;
    pending->callback = std::move(callback);
    pending->exchange = BeginExchange(std::move(request), post);
    PollUntilDone(std::move(pending));
}
}  // namespace

void VantorHttpService::AsyncGet(HttpRequest request, HttpResponseCallback callback) {
    SendRequest(std::move(request), std::move(callback), false);
}
void VantorHttpService::AsyncPost(HttpRequest request, HttpResponseCallback callback) {
    SendRequest(std::move(request), std::move(callback), true);
}

std::function<HttpReply(const HttpRequest&)>& VantorHttpService::LocalBackend() {
    // Never destroyed, so it can still be used while the program is ending.
    static auto& backend = *new std::function<HttpReply(const HttpRequest&)>;
    return backend;
}
