// Where the game's outside partners are reached. All of it is blank in the project: what needs an address then hides.
// One row of the list in Settings.cpp for each value; the same names stand in assets/Config/Servers.json.
#pragma once

#include <string>

struct Settings {
    std::string feedbackHost;  // of the page behind "Feedback": "https://…"
    std::string supportMail;
    std::string storePage;  // where players leave a review

    std::string gameServer;  // of the league: "host:port"; blank: the game's own
    std::string accountKey;  // scrambles account ids on their way there; plain ASCII

    // Reads what `text` names and keeps the rest as it was. On a fault nothing changes, and `fault` says what is wrong.
    bool Read(const std::string& text, std::string& fault);
};

// Filled from Config/Servers at the first call.
Settings& TheSettings();
