#include "app/OwnLeague.h"

#include <fmt/ranges.h>

#include <atomic>
#include <optional>
#include <thread>

#include "core/ActionManager.h"
#include "core/GolfDebug.h"
#include "core/Ports.h"
#include "engine/base/Clock.h"
#include "engine/base/DiskQueue.h"
#include "engine/base/Files.h"
#include "server/LeagueServer.h"
#include "server/store/LocalStore.h"
#include "services/GooglePlayGamesManager.h"
#include "services/Settings.h"

namespace {
struct Own {
    std::optional<LeagueServer> server;
    std::jthread thread;
    std::atomic<bool> turns = false;  // Turn has started work that is not done yet
    bool hasEnded = false;            // the game is quitting: a late reconnect must not start the server again
};

Own& TheOwn() {
    static Own& own = *new Own;  // never destroyed: End stops the server when the game quits
    return own;
}

std::string Start() {
    Own& own = TheOwn();
    if (own.hasEnded) return {};
    try {
        if (!own.server) {
            own.server.emplace(LeagueServer::Options{.folder = Files::DataFolder() + "/League",
                                                     .accountKey = TheSettings().accountKey,
                                                     .receiptKey = LocalStore::ReceiptKey(),
                                                     .isOpen = false,
                                                     .opensLater = true});
            if (!Clock::Driven()) own.thread = std::jthread([&](std::stop_token stop) { own.server->Run(stop); });
        }
        return "127.0.0.1:" + std::to_string(own.server->Port());
    } catch (const std::exception& error) {
        GolfDebug::LogError("OwnLeague , ", error.what());
        own.server.reset();
        return {};
    }
}

void End() {
    TheOwn().hasEnded = true;
    TheOwn().thread = {};  // stops the thread and waits for it
    DiskQueue::Wait();     // without a thread: waits for the work of the last Turn
    TheOwn().server.reset();
}
}  // namespace

void OwnLeague::FillPorts() {
    TheOwn().hasEnded = false;
    ThePorts().OwnGameServer = &Start;
    ActionManager::Common::ApplicationQuit.Attach(&End);
}

// Does nothing while the last call's work still waits for the disk, as no frame may wait for that. The next call then
// handles what has arrived meanwhile.
void OwnLeague::Turn() {
    Own& own = TheOwn();
    if (!own.server || own.turns.exchange(true)) return;
    DiskQueue::Ask([&own] {
        own.server->Work();
        own.turns = false;
    });
}

bool OwnLeague::Answer(const std::vector<std::string>& words) {
    if (words.size() < 2) return false;
    const std::vector<std::string> rest(words.begin() + 1, words.end());
    if (words[0] == "sign-in") return GooglePlayGamesManager::Instance().Set(rest);
    if (words[0] != "league" || Start().empty()) return false;
    return TheOwn().server->Order(fmt::format("{}", fmt::join(rest, " ")));
}
