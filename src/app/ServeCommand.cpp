// ./play --serve [PORT]: runs the local servers as a separate program, for games on this machine. The league's
// server listens on PORT, the web backend on the next one. The console takes the same commands as the step `answer` of
// drive files, with or without that word, but not `sign-in`.
#include <fmt/ranges.h>
#include <signal.h>
#include <sys/stat.h>
#include <unistd.h>

#include <filesystem>
#include <functional>
#include <iomanip>
#include <iostream>
#include <optional>
#include <sstream>
#include <thread>

#include "app/Commands.h"
#include "app/Play.h"
#include "app/SharedGameClock.h"
#include "core/Text.h"
#include "core/i18nManager.h"
#include "data/conf/AutoLoadConf.h"
#include "engine/base/Clock.h"
#include "engine/base/Files.h"
#include "engine/base/LocalPort.h"
#include "engine/base/Log.h"
#include "server/LeagueServer.h"
#include "server/web/WebBackend.h"
#include "server/web/WebServer.h"
#include "services/LocalServiceBehavior.h"
#include "services/Settings.h"

namespace {
constexpr int kDefaultPort = 8081;
constexpr const char* kHost = "127.0.0.1";
constexpr double kWebWaitSeconds = 1;        // for the next request
constexpr double kPacedWaitSeconds = 0.001;  // for the next message: with --pace the games wait for the server

bool StartThread(std::function<void()> work) {
    try {
        std::thread(std::move(work)).detach();
        return true;
    } catch (const std::system_error&) {
        return false;
    }
}

// The settings for the games: current addresses, new keys where the file has none, and the rest as it is in the file. A
// file that can't be read is not replaced: running games use its keys, and the saved data can only be opened with them.
std::optional<Settings> MakeGameSettings(const std::string& file, int port, std::string& error) {
    Settings settings;
    std::string text;
    const FileState state = Files::TheDisk().Read(file, text);
    if (state == FileState::Failed) error = "the file cannot be read";
    if (state == FileState::Failed || (state == FileState::Read && !settings.ReadJson(text, error))) return {};
    for (const auto key : {&Settings::accountKey, &Settings::commandKey, &Settings::logKey, &Settings::receiptKey})
        if ((settings.*key).empty()) settings.*key = Settings::GenerateSecretKey();
    settings.gameServer = fmt::format("{}:{}", kHost, port);
    for (const auto host :
         {&Settings::webBackend, &Settings::timeServer, &Settings::logServer, &Settings::countryServer})
        settings.*host = fmt::format("http://{}:{}", kHost, port + 1);
    return settings;
}

void PrintLine(const std::string& line) {
    fmt::print("{}\n", line);
    std::fflush(stdout);
}

bool IsInBackground() {
    const pid_t foregroundGroup = tcgetpgrp(STDIN_FILENO);
    return foregroundGroup != -1 && foregroundGroup != getpgrp();
}

// False at the end of the input. In the background the terminal cannot be read, so this waits for the shell's `fg`.
bool ReadLine(std::string& line) {
    while (!std::getline(std::cin, line)) {
        if (!IsInBackground()) return false;
        std::cin.clear();
        sleep(1);
    }
    return true;
}

void ReadConsoleCommands(LeagueServer& league) {
    signal(SIGTTIN, SIG_IGN);  // otherwise reading the terminal in the background would stop the servers
    for (std::string line; ReadLine(line);) {
        std::istringstream lineStream(line);
        std::vector<std::string> words;
        for (std::string word; lineStream >> std::quoted(word);) words.push_back(word);
        if (!words.empty() && words.front() == "answer") words.erase(words.begin());
        if (words.empty()) continue;
        if (words.front() == "league") words.erase(words.begin());
        if (league.QueueCommand(fmt::format("{}", fmt::join(words, " "))))
            continue;  // the league itself prints the result
        const bool isCommand = TheLocalServiceBehavior().ApplyCommand(words);
        PrintLine(!isCommand                       ? "There is no such command: " + line
                  : WebBackend::SavePendingMails() ? "done"
                                                   : "Done, but not saved yet: is the disk full?");
    }
}
}  // namespace

int RunServers(const Arguments& arguments) {
    const std::uint64_t requestedPort = arguments.Number("--serve").value_or(kDefaultPort);
    if (requestedPort < 1 || requestedPort > 65534) return Fail("A port is a number from 1 to 65534.");
    const int port = static_cast<int>(requestedPort);
    const auto pace = arguments.Number("--pace");
    if (pace && !IsValidPace(*pace)) return Fail(kPaceError);
    umask(0077);  // other users may not read the keys
    const std::string folder =
        std::filesystem::absolute(arguments.Value("--data").value_or(Files::DataFolder() + "/Server")).string();
    Files::SetDataFolder(folder);
    if (!Files::LockFolder(folder))
        return Fail("The data folder " + folder + " is in use by another server, or cannot be written.");
    Log::SetQuiet(true);
    i18nManager::LoadTxtByLanguage();
    AutoLoadConf::LoadAll();

    const std::string file = folder + "/Servers.json";
    std::string error;
    const auto settings = MakeGameSettings(file, port, error);
    if (!settings)
        return Fail(
            file + ": " + error +
            ". The players' records need the keys in it: repair the file, or choose another folder with --data.");
    LocalServiceSettings() = *settings;
    TheSettings().developers = settings->developers;
    std::optional<WebServer> web;
    std::optional<LeagueServer> league;
    try {
        web.emplace(port + 1, &WebBackend::AnswerRequest);
        league.emplace(LeagueServer::Options{.folder = folder,
                                             .accountKey = settings->accountKey,
                                             .receiptKey = settings->receiptKey,
                                             .port = port,
                                             .print = &PrintLine});
    } catch (const PortError& error) {
        return Fail(
            fmt::format("{}. The servers need two ports in a row: name the first one after --serve.", error.what()));
    } catch (const std::exception& error) {
        return Fail(error.what());
    }
    std::optional<SharedGameClock> gameClock;
    if (pace) {
        Clock::Simulate();
        gameClock.emplace(SharedGameClock::ForServer(folder, static_cast<double>(*pace)));
    }
    if (!Files::Replace(file, settings->ToJson())) return Fail(file + " cannot be written.");
    PrintLine("The servers are running. \"help\" lists the league's commands. To play with these servers:");
    PrintLine("./play --services '" + Replace(file, "'", "'\\''") + "'");  // as a shell reads it
    const bool isServing = StartThread([&] {
        for (;;) web->HandleRequests(kWebWaitSeconds);
    });
    if (!isServing) return Fail("The system allows no more threads.");
    if (!StartThread([&] { ReadConsoleCommands(*league); }))
        PrintLine("Commands cannot be typed here: the system allows no more threads.");
    if (!gameClock) league->Run({});
    for (;; league->Work(kPacedWaitSeconds)) Clock::Advance(gameClock->TakeElapsedSeconds());
}
