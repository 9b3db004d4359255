// The time that outside services cost the game: the shop, hanging requests, log records, the trail for crash reports.
#include <httplib.h>
#include <netinet/in.h>
#include <sys/socket.h>
#include <unistd.h>

#include "HeadlessGame.h"
#include "OpenScreens.h"
#include "core/CodecUtils.h"
#include "engine/base/MainThreadQueue.h"
#include "services/BuglyLogManager.h"
#include "services/OutsideServices.h"
#include "services/ServerLogManager.h"
#include "services/Settings.h"
#include "services/VantorHttpService.h"

namespace {
// Accepts connections but never answers.
class SilentHost {
public:
    SilentHost() : socket_(socket(AF_INET, SOCK_STREAM, 0)) {
        sockaddr_in address{.sin_family = AF_INET, .sin_addr = {htonl(INADDR_LOOPBACK)}};
        socklen_t size = sizeof address;
        if (bind(socket_, reinterpret_cast<sockaddr*>(&address), size) != 0 || listen(socket_, 1000) != 0) std::abort();
        getsockname(socket_, reinterpret_cast<sockaddr*>(&address), &size);
        url = "http://127.0.0.1:" + std::to_string(ntohs(address.sin_port)) + "/";
    }
    ~SilentHost() { close(socket_); }
    std::string url;

private:
    int socket_;
};

bool CheckFrameTimeWithHangingRequests() {
    const SilentHost host;
    const auto frame = [] {
        Scene::RunFrame(1 / 60.0);
        Canvas::Camera().TakeScreenshot();  // headless frames draw nothing by themselves
    };
    return CheckMedianRatio("a frame with ten requests that hang", "a frame without", 1.05, 30, [&] {
        MainThreadQueue::Clear();  // drops the requests of the last round
        // Both measurements follow a pause of the same length, because the processor's caches go cold in a pause.
        usleep(100'000);
        const double without = SecondsPerCall(frame, 20, &CpuSeconds);
        for (int i = 0; i < 10; ++i) VantorHttpService::AsyncPost({.url = host.url}, nullptr);
        usleep(100'000);  // until all ten requests wait for an answer
        return Times{SecondsPerCall(frame, 20, &CpuSeconds), without};
    });
}

bool CompareLogRecord() {
    TheSettings().logServer = "https://nobody";  // without a key, records are built and signed but not sent
    std::string body(180, 'x');
    return CompareTimes(
        "a record, built and signed",
        [] {
            ServerLogManager::AddLog("log_club_upgrade", {400001, 3});
            MainThreadQueue::RunFrame();
            ServerLogManager::CallUpdateAction();
        },
        "the digest of as many bytes", [&] { body[0] = CodecUtils::Md5(body)[0]; }, 2.5);
}

bool CompareCrashTrail() {
    for (int i = 0; i < 200; ++i) BuglyLogManager::LogButtonTrig("SomeWindowUI", "OnClickButton" + std::to_string(i));
    const std::vector<std::string> entries = BuglyLogManager::Trail();
    std::size_t length = 0;
    return CompareTimes(
        "an entry of the full trail, with its keys kept",
        [] { BuglyLogManager::LogButtonTrig("SomeWindowUI", "OnClickButton99"); }, "joining 200 such texts",
        [&] {
            std::string joined;
            for (const std::string& entry : entries) joined += entry + " , ";
            length += joined.size();
        },
        1.5);
}
}  // namespace

int main() {
    HeadlessGame game;
    bool good = CheckScreenReopeningTime({{"ShopUI", [] { return nullptr; }}}, 1.1);
    Clock::Reset();  // while the clock is driven by frames, each frame would wait for the network
    good &= CheckFrameTimeWithHangingRequests();
    good &= CompareLogRecord();
    good &= CompareCrashTrail();
    return good ? 0 : 1;
}
