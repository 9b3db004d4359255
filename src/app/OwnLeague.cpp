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
    std::atomic<bool> turns = false;  // beside a frame
    bool hasEnded = false;            // with the game: a line that is being mended just then finds none
};

Own& TheOwn() {
    static Own& own = *new Own;  // the end of the game ends it, not that of main()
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
    TheOwn().thread = {};  // waits for it
    DiskQueue::Wait();     // ... or for a turn
    TheOwn().server.reset();
}
}  // namespace

void OwnLeague::FillPorts() {
    TheOwn().hasEnded = false;
    ThePorts().OwnGameServer = &Start;
    ActionManager::Common::ApplicationQuit.Attach(&End);
}

// One that still waits for the disk keeps no frame: the next turn takes what has come meanwhile.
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
