#include "app/LocalLeague.h"

#include <fmt/ranges.h>

#include <atomic>
#include <optional>
#include <thread>

#include "core/ActionManager.h"
#include "core/AppCallbacks.h"
#include "core/GolfDebug.h"
#include "engine/base/Clock.h"
#include "engine/base/DiskQueue.h"
#include "engine/base/Files.h"
#include "server/LeagueServer.h"
#include "server/store/LocalStore.h"
#include "services/GooglePlayGamesManager.h"
#include "services/Settings.h"

namespace {
struct LocalServer {
    std::optional<LeagueServer> server;
    std::jthread thread;
    std::atomic<bool> isWorking = false;  // true until the work that RunServerFrame has started is done
    bool hasEnded = false;                // the game is quitting: a late reconnect must not start the server again
};

LocalServer& TheLocalServer() {
    static LocalServer& local = *new LocalServer;  // never destroyed: StopServer stops the server when the game quits
    return local;
}

std::string StartServer() {
    LocalServer& local = TheLocalServer();
    if (local.hasEnded) return {};
    try {
        if (!local.server) {
            local.server.emplace(LeagueServer::Options{.folder = Files::DataFolder() + "/League",
                                                       .accountKey = TheSettings().accountKey,
                                                       .receiptKey = LocalStore::ReceiptSigningKey(),
                                                       .isOpen = false,
                                                       .opensOnFirstWork = true});
            if (!Clock::IsSimulated())
                local.thread = std::jthread([&](std::stop_token stop) { local.server->Run(stop); });
        }
        return "127.0.0.1:" + std::to_string(local.server->Port());
    } catch (const std::exception& error) {
        GolfDebug::LogError("LocalLeague , ", error.what());
        local.server.reset();
        return {};
    }
}

void StopServer() {
    TheLocalServer().hasEnded = true;
    TheLocalServer().thread = {};  // stops the thread and waits for it
    DiskQueue::Wait();             // when there is no thread, waits for the work of the last RunServerFrame
    TheLocalServer().server.reset();
}
}  // namespace

void LocalLeague::RegisterServerStart() {
    TheLocalServer().hasEnded = false;
    TheAppCallbacks().StartLocalGameServer = &StartServer;
    ActionManager::Common::ApplicationQuit.Attach(&StopServer);
}

// Does nothing while the last call's work still waits for the disk, as no frame may wait for that. The next call then
// handles what has arrived meanwhile.
void LocalLeague::RunServerFrame() {
    LocalServer& local = TheLocalServer();
    if (!local.server || local.isWorking.exchange(true)) return;
    DiskQueue::DoAwaitedTask([&local] {
        local.server->Work();
        local.isWorking = false;
    });
}

bool LocalLeague::RunServiceCommand(const std::vector<std::string>& words) {
    if (words.size() < 2) return false;
    const std::vector<std::string> arguments(words.begin() + 1, words.end());
    if (words[0] == "sign-in") return GooglePlayGamesManager::Instance().ApplyLoginCommand(arguments);
    if (words[0] != "league" || StartServer().empty()) return false;
    return TheLocalServer().server->QueueCommand(fmt::format("{}", fmt::join(arguments, " ")));
}
