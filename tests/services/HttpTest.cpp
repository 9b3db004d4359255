// Requests over a real socket, and the bytes that are sent.
#include <gtest/gtest.h>
#include <httplib.h>

#include <mutex>
#include <thread>

#include "LogCapture.h"
#include "TempFolder.h"
#include "core/CodecUtils.h"
#include "engine/base/Clock.h"
#include "engine/base/Device.h"
#include "engine/base/MainThreadQueue.h"
#include "services/ServerLogManager.h"
#include "services/ServerValidator.h"
#include "services/Settings.h"
#include "services/VantorHttpService.h"

namespace {
// Runs an HTTP server on a thread of its own while the test thread plays the game's main thread.
// Replies reach the game through the main thread's queue, so a test has to run frames until the
// result is there.
class Http : public testing::Test {
protected:
    void SetUp() override {
        Clock::Reset();
        Clock::Simulate();
        // Sends the header and the body back, so a test sees both as they arrived. The server
        // tries its handlers in the order they were added, so the named paths must come before the
        // pattern that matches any path.
        server_.Post("/good", [](const auto& request, auto& reply) {
            reply.set_content(request.get_header_value("Kind") + "|" + request.body, "text/plain");
        });
        server_.Post("/bad", [](const auto&, auto& reply) {
            reply.status = 500;
            reply.set_content("a text that nobody reads", "text/plain");
        });
        server_.Post("/long",
                     [](const auto&, auto& reply) { reply.set_content(std::string(1'500'000, 'x'), "text/plain"); });
        // Sends one byte about every five milliseconds and has no end of its own: the provider
        // returns false, which breaks off the reply, once TearDown has set isStopped_.
        server_.Post("/drip", [this](const auto&, auto& reply) {
            reply.set_chunked_content_provider("text/plain", [this](std::size_t, httplib::DataSink& sink) {
                std::this_thread::sleep_for(std::chrono::milliseconds(5));
                return !isStopped_ && sink.write("x", 1);
            });
        });
        // Takes the paths that no handler above has matched and keeps the body. It runs on a
        // server thread while the test reads lastBody_, hence the lock.
        server_.Post(".*", [this](const auto& request, auto& reply) {
            const std::lock_guard lock(bodyMutex_);
            lastBody_ = request.body;
            reply.set_content("{}", "application/json");
        });
        // The system picks a free port, and binding comes before the thread starts, so host_ is
        // complete when the test begins.
        host_ = "http://127.0.0.1:" + std::to_string(server_.bind_to_any_port("127.0.0.1"));
        thread_ = std::thread([this] { server_.listen_after_bind(); });
    }
    void TearDown() override {
        // The flag goes first, to let an endless reply finish. The thread must be joined before
        // the fixture is destroyed: the handlers use its members, and destroying a std::thread
        // that is still joinable ends the program.
        isStopped_ = true;
        server_.stop();
        thread_.join();
        TheSettings() = Settings();
        Device::Info() = DeviceInfo();
        MainThreadQueue::Clear();
        Clock::Reset();
    }

    // Posts a request and returns its result, or "" if the callback was never called. `secondsPerFrame`: game seconds
    // per frame.
    std::string Post(const std::string& url, double secondsPerFrame = 0) {
        std::string outcome;
        // The outcome starts with "yes " or "no ", so it is not empty once the callback has run,
        // and that ends the loop below. Any error text is reduced to "fault", so the tests don't
        // depend on its wording.
        VantorHttpService::AsyncPost({.url = url, .body = "a&b=1%", .headers = {"Kind: a:b", "no colon"}},
                                     [&](bool result, const std::string& response, const std::string& error) {
                                         outcome = (result ? "yes " : "no ") + response.substr(0, 40) +
                                                   (error.empty() ? "" : "fault");
                                     });
        // At 0.1 seconds per frame the 3000 frames cover 300 game seconds, so a limit of 15
        // seconds is reached after about 150 of them.
        for (int frame = 0; frame < 3000 && outcome.empty(); ++frame) {
            Clock::BeginFrame(secondsPerFrame);
            MainThreadQueue::RunFrame();
        }
        return outcome;
    }

    TempFolder folder_;
    LogCapture log_;
    httplib::Server server_;
    std::thread thread_;
    std::atomic<bool> isStopped_ = false;
    std::mutex bodyMutex_;
    std::string host_, lastBody_;
};

TEST_F(Http, EveryRequestHasOneResult) {
    // The header is split at its first colon, which leaves "a:b" as the value, and the line
    // without a colon does no harm. The body arrives without any escaping.
    EXPECT_EQ(Post(host_ + "/good"), "yes a:b|a&b=1%");
    // The server does send a text here, but with a status of 500 it is not handed to the callback.
    EXPECT_EQ(Post(host_ + "/bad"), "no fault");
    EXPECT_EQ(Post(host_ + "/long"), "no fault");
    EXPECT_EQ(Post(host_ + "/drip", 0.1), "no fault") << "ends after 15 seconds, even while data still comes";
    EXPECT_EQ(Post("http://127.0.0.1:1/good"), "no fault");
    EXPECT_EQ(Post("http://example.org/good"), "no fault") << "unencrypted requests may only go to this machine";
    EXPECT_EQ(Post("/nobody"), "no fault");
    // This request is still running when the program ends, so its thread must not use anything of the game.
    VantorHttpService::AsyncPost({.url = host_ + "/drip"}, nullptr);
}

TEST_F(Http, CommandsAndRecordsAreSigned) {
    Preferences::SetText("Golf_UserId", "00000000-0000-0000-0000-000000000000");
    Device::Info() = {.version = "1.0", .model = "a|b", .system = "S", .language = "German", .country = "CH"};
    TheSettings().webBackend = TheSettings().logServer = host_;
    TheSettings().commandKey = "abcdefghijkl0000";
    TheSettings().logKey = "two_words12345678";
    // Runs frames until a body has arrived, then up to a hundred more, and joins all that came. A
    // second, unexpected request would thus lengthen the text and fail the comparison. The lock is
    // taken after the frame has run, so the server thread is not held up by it.
    const auto waitForBody = [&] {
        std::string body;
        for (int remainingFrames = 3000; remainingFrames > 0; --remainingFrames) {
            Clock::BeginFrame(0);
            MainThreadQueue::RunFrame();
            const std::lock_guard lock(bodyMutex_);
            if (!lastBody_.empty()) remainingFrames = 100;  // runs more frames, until the reply has arrived, too
            body += std::exchange(lastBody_, "");
        }
        return body;
    };
    ServerValidator::syncState = -1;
    ServerValidator::UserValidCheck();
    EXPECT_EQ(waitForBody(), "msgId=3&uuid=00000000-0000-0000-0000-000000000000&sign=b19e2b51613d6594ffe15310cd4b4e2f");

    // The '|' in this text reaches the record unchanged and so fills two fields, whereas the one
    // in the device's model is sent as '~'.
    ServerLogManager::AddLog("log_create_role", {"A|n&n=%", -3});
    MainThreadQueue::RunFrame();
    ServerLogManager::CallUpdateAction();
    // Seven fields follow the type before the caller's own begin: user, version, model, system,
    // language, country and one that is empty here.
    const std::string record = "log_create_role|00000000-0000-0000-0000-000000000000|1.0|a~b|S|German|CH||A|n&n=%|-3";
    // The signature is the MD5 sum, in hex, of the record with the log key appended. Commands are
    // signed with a key of their own, commandKey.
    EXPECT_EQ(waitForBody(),
              "data=" + record + "&sign=" + CodecUtils::Hex(CodecUtils::Md5(record + "two_words12345678")));

    TheSettings().commandKey.clear();
    ServerValidator::UserValidCheck();
    MainThreadQueue::RunFrame();
    EXPECT_EQ(log_.TakeLines().size(), 1u) << "nothing is sent without a key, and one line says so";
}
}  // namespace
