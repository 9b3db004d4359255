// Addresses and keys of the game's outside partners, from assets/Config/Servers.json or from the FILE of
// `./play --services FILE`. In the project all but accountKey are empty: our own services then reply, and features that
// have none are hidden. Each string needs a row in the list in Settings.cpp, and has the same name in the file.
#pragma once

#include <string>
#include <vector>

struct Settings {
    std::string feedbackHost;  // of the page behind "Feedback": "https://…"
    std::string supportMail;
    std::string storePage;  // where players leave a review

    std::string gameServer;  // of the league, "host:port"; empty: the game runs its own
    std::string accountKey;  // scrambles account ids before they are sent there; plain ASCII

    // Hosts, as "https://…"; an empty one is our own.
    std::string webBackend, timeServer, logServer, countryServer;

    // Secrets shared with those partners: keep them out of logs, crash reports and pictures.
    std::string commandKey, logKey, receiptKey, attributionKey;
    std::string adUnit;

    std::vector<std::string> developers;  // ids of the installations that get the developer tools

    // Reads a JSON text. Values that it doesn't name stay as they are. Returns false on an error: then nothing has
    // changed, and `fault` says what is wrong.
    bool Read(const std::string& text, std::string& fault);
    std::string Write() const;
    static std::string NewKey();
};

// Filled from Config/Servers at the first call.
Settings& TheSettings();

// The keys that our own services use: random ones at each start, or those of `./play --serve`.
Settings& OwnSettings();
// The key that signs requests to `host`, one of the hosts above. When the key is empty, nothing may be sent there.
const std::string& KeyFor(const std::string& host, std::string Settings::* key);
