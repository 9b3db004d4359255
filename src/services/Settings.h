// Addresses and keys of the game's outside partners, from assets/Config/Servers.json or from the FILE of `./play
// --services FILE`. In the project all but accountKey are empty: the local services then reply, and features without
// such a service are hidden. Each string needs a row in the list in Settings.cpp, and has the same name in the file.
#pragma once

#include <string>
#include <vector>

struct Settings {
    std::string feedbackHost;  // host of the page behind "Feedback", as "https://…"
    std::string supportMail;
    std::string storePage;  // the page where players write a review

    std::string gameServer;  // the league's server, "host:port"; empty: the game runs its own
    std::string accountKey;  // scrambles account ids before they are sent to the game server; plain ASCII

    // Hosts, as "https://…". If one is empty, the local service replies instead.
    std::string webBackend, timeServer, logServer, countryServer;

    // Secrets shared with those partners: keep them out of logs, crash reports and pictures.
    std::string commandKey, logKey, receiptKey, attributionKey;
    std::string adUnit;

    std::vector<std::string> developers;  // ids of the installations that get the developer tools

    // Reads a JSON text. Values that it doesn't name stay as they are. Returns false on an error: then nothing has
    // changed, and `errorMessage` says what is wrong.
    bool ReadJson(const std::string& text, std::string& errorMessage);
    std::string ToJson() const;
    static std::string GenerateSecretKey();
};

// Filled from Config/Servers at the first call.
Settings& TheSettings();

// The keys that the local services use: random ones that are created at each start, or those of `./play --serve`.
Settings& LocalServiceSettings();
// Returns the setting `key`, which signs requests to `host`, one of the hosts above. When it is empty, nothing may be
// sent there.
const std::string& SigningKeyFor(const std::string& host, std::string Settings::* key);
