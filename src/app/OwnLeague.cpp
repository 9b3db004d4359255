#include "app/OwnLeague.h"

#include <fmt/ranges.h>

#include <optional>
#include <thread>

#include "core/ActionManager.h"
#include "core/GolfDebug.h"
#include "core/IScreens.h"
#include "core/Ports.h"
#include "core/i18nManager.h"
#include "engine/base/Clock.h"
#include "engine/base/Files.h"
#include "server/LeagueServer.h"
#include "server/store/LocalStore.h"
#include "services/GooglePlayGamesManager.h"
#include "services/Settings.h"

namespace {
struct Own {
    std::optional<LeagueServer> server;
    std::jthread thread;
    bool hasEnded = false;  // with the game: a line that is being mended just then finds none
    bool hasTold = false;   // of damage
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
                                                     .isOpen = false});
            if (!Clock::Driven()) own.thread = std::jthread([&](std::stop_token stop) { own.server->Run(stop); });
        }
        return "127.0.0.1:" + std::to_string(own.server->Port());
    } catch (const std::exception& error) {
        GolfDebug::LogError("OwnLeague , ", error.what());
        return {};
    }
}

// In the lobby, where it stays to be read; a login closes whatever is shown before.
void TellOfDamage() {
    Own& own = TheOwn();
    if (own.hasTold || !own.server || !own.server->WasDamaged() || !TheScreens().IsPanelShow("LGMainUI")) return;
    own.hasTold = true;
    ThePorts().ShowTip(i18nManager::i18n("cs_lg_server_file_damaged"));
}

void End() {
    TheOwn().hasEnded = true;
    TheOwn().thread = {};  // waits for it
    TheOwn().server.reset();
}
}  // namespace

void OwnLeague::FillPorts() {
    TheOwn().hasEnded = false;
    ThePorts().OwnGameServer = &Start;
    ActionManager::Common::ApplicationQuit.Attach(&End);
    ActionManager::Update::OnSecondUpdate.Attach(&TellOfDamage);
}

void OwnLeague::Turn() {
    if (TheOwn().server) TheOwn().server->Work();
}

bool OwnLeague::Answer(const std::vector<std::string>& words) {
    if (words.size() < 2) return false;
    const std::vector<std::string> rest(words.begin() + 1, words.end());
    if (words[0] == "sign-in") return GooglePlayGamesManager::Instance().Set(rest);
    if (words[0] != "league" || Start().empty()) return false;
    return TheOwn().server->Order(fmt::format("{}", fmt::join(rest, " ")));
}
