// Where the game's outside partners are reached. All of it is blank in the project: our own services then answer, and
// what has none of ours behind it hides. One row of the list in Settings.cpp for each value; the same names stand in
// assets/Config/Servers.json. `./play --services FILE` reads another file.
#pragma once

#include <string>
#include <vector>

struct Settings {
    std::string feedbackHost;  // of the page behind "Feedback": "https://…"
    std::string supportMail;
    std::string storePage;  // where players leave a review

    std::string gameServer;  // of the league: "host:port"; blank: the game's own
    std::string accountKey;  // scrambles account ids on their way there; plain ASCII

    // Hosts, as "https://…"; a blank one is our own.
    std::string webBackend, timeServer, logServer, countryServer;

    // Secrets shared with those partners: no log line, crash key or picture shows them.
    std::string commandKey, logKey, receiptKey, attributionKey;
    std::string adUnit;

    std::vector<std::string> developers;  // ids of the installations that get the developer tools

    // Reads what `text` names and keeps the rest as it was. On a fault nothing changes, and `fault` says what is wrong.
    bool Read(const std::string& text, std::string& fault);
    std::string Write() const;
    static std::string NewKey();
};

// Filled from Config/Servers at the first call.
Settings& TheSettings();

// What our own services go by: keys drawn at each start, unless `./play --serve` brings its own.
Settings& OwnSettings();
// The key that signs what goes to `host`, one of the four. Blank when nobody set it: then nothing may be sent there.
const std::string& KeyFor(const std::string& host, std::string Settings::* key);
