// ./play --serve [PORT]: the game's own servers as a program of their own, for games on this machine. PORT is the
// league's; the web backend listens on the next one. The console takes the words of `answer`.
#include <fmt/format.h>
#include <httplib.h>
#include <sys/stat.h>

#include <iomanip>
#include <iostream>
#include <mutex>
#include <sstream>
#include <thread>

#include "app/CommandLine.h"
#include "app/Play.h"
#include "core/i18nManager.h"
#include "engine/base/Files.h"
#include "engine/base/Log.h"
#include "server/web/WebBackend.h"
#include "services/LocalAnswers.h"
#include "services/Settings.h"

namespace {
constexpr int kPort = 8081;
constexpr const char* kHost = "127.0.0.1";

// The backend answers one at a time, and the console chooses its answers in between.
std::mutex& TheMutex() {
    static std::mutex& mutex = *new std::mutex;
    return mutex;
}

void Answer(const httplib::Request& request, httplib::Response& response) {
    HttpRequest asked{.url = request.path, .body = request.body};
    for (const auto& [name, value] : request.headers) asked.headers.push_back(name + ": " + value);
    HttpReply reply;
    {
        const std::lock_guard lock(TheMutex());
        reply = WebBackend::Answer(asked);
    }
    std::this_thread::sleep_for(std::chrono::duration<double>(reply.seconds));
    response.status = reply.status == 0 ? 503 : reply.status;
    response.set_content(reply.body, "application/json");
}

// A file as the game reads it. Receipts outlive a start of the servers, so their key does too.
Settings GameSettings(const std::string& file, int webPort) {
    Settings settings = OwnSettings(), before;
    std::string fault;
    if (const auto text = Files::Read(file); text && before.Read(*text, fault)) settings.receiptKey = before.receiptKey;
    if (settings.receiptKey.empty()) settings.receiptKey = settings.NewKey();
    for (const auto host :
         {&Settings::webBackend, &Settings::timeServer, &Settings::logServer, &Settings::countryServer})
        settings.*host = fmt::format("http://{}:{}", kHost, webPort);
    return settings;
}

void TakeAnswers() {
    for (std::string line; std::getline(std::cin, line);) {
        std::istringstream text(line);
        std::vector<std::string> words;
        for (std::string word; text >> std::quoted(word);) words.push_back(word);
        if (!words.empty() && words.front() == "answer") words.erase(words.begin());
        if (words.empty()) continue;
        const std::lock_guard lock(TheMutex());
        fmt::print("{}\n", TheLocalAnswers().Set(words) ? "so it is" : "Nobody knows " + line);
        std::fflush(stdout);
    }
}

int Fail(const std::string& fault) {
    fmt::print(stderr, "{}\n", fault);
    return 1;
}
}  // namespace

int ServeCommand(const Arguments& arguments) {
    std::string fault;
    if (const auto file = arguments.Value("--services"); file && !ReadSettings(*file, fault)) return Fail(fault);
    const int port = static_cast<int>(arguments.Number("--serve").value_or(kPort)), webPort = port + 1;
    if (port < 1 || webPort > 65535) return Fail("A port is a number from 1 to 65534.");
    umask(0077);  // keys are for this user alone
    const std::string folder = arguments.Value("--data").value_or(Files::DataFolder() + "/Server");
    Files::SetDataFolder(folder);
    if (!Files::LockFolder(folder))
        return Fail("The folder " + folder + " cannot be written, or another server uses it.");
    Log::Quiet(true);
    i18nManager::LoadTxtByLanguage();

    httplib::Server web;
    web.Post(".*", &Answer);
    web.Get(".*", &Answer);
    if (!web.bind_to_port(kHost, webPort))
        return Fail(fmt::format("Port {} is taken. Another one: ./play --serve {}", webPort, port + 10));
    const std::string file = folder + "/Servers.json";
    if (!Files::Replace(file, GameSettings(file, webPort).Write())) return Fail(file + " cannot be written.");
    fmt::print("The servers run. A game that uses them:\n./play --services {}\n", file);
    std::fflush(stdout);
    std::thread(&TakeAnswers).detach();
    return web.listen_after_bind() ? 0 : 1;
}
