/*
 * Reads and writes the server settings as JSON and chooses the key that signs a request. One table
 * links names to members and serves both directions. There are two sets of settings: one loaded
 * from the resources, and one for the local services with generated keys. SigningKeyFor picks
 * between them by whether the host is empty.
 */
#include "services/Settings.h"

#include <algorithm>
#include <nlohmann/json.hpp>
#include <utility>

#include "core/CodecUtils.h"
#include "core/GolfDebug.h"
#include "engine/base/Resources.h"

namespace {
// Takes the name and the member from the same word, so the name in the JSON text can't differ from
// the member's.
#define TEXT(Name) std::pair(#Name, &Settings::Name)
// A text setting needs a row here to be read or written. The order of the rows is the order in
// ToJson.
constexpr std::pair<const char*, std::string Settings::*> kTextSettings[] = {
    TEXT(feedbackHost), TEXT(supportMail), TEXT(storePage),      TEXT(gameServer),    TEXT(accountKey),
    TEXT(webBackend),   TEXT(timeServer),  TEXT(logServer),      TEXT(countryServer), TEXT(commandKey),
    TEXT(logKey),       TEXT(receiptKey),  TEXT(attributionKey), TEXT(adUnit),
};
#undef TEXT
constexpr const char* kDevelopersKey = "developers";

bool IsTextList(const nlohmann::json& value) {
    return value.is_array() && std::ranges::all_of(value, [](const auto& entry) { return entry.is_string(); });
}
}  // namespace

bool Settings::ReadJson(const std::string& text, std::string& errorMessage) {
    // Parsing without exceptions gives a discarded value for broken text. That isn't an object
    // either, so one message covers both cases.
    const auto json = nlohmann::json::parse(text, nullptr, false);
    if (!json.is_object()) return errorMessage = "the file must hold one JSON object", false;
    // Changes go into a copy, so an error in any entry leaves the settings as they were. Names
    // absent from the text keep their current values.
    Settings updated = *this;
    for (const auto& [name, value] : json.items()) {
        if (name == kDevelopersKey) {
            if (!IsTextList(value)) return errorMessage = '"' + name + "\" must be a list of texts", false;
            updated.developers = value.get<std::vector<std::string>>();
            continue;
        }
        // Compares as strings, since comparing two `const char*` would compare addresses.
        const auto textSetting =
            std::ranges::find(kTextSettings, name, [](const auto& row) { return std::string(row.first); });
        if (textSetting == std::end(kTextSettings)) return errorMessage = "unknown name \"" + name + '"', false;
        if (!value.is_string()) return errorMessage = '"' + name + "\" must be a text", false;
        updated.*textSetting->second = value.get<std::string>();
    }
    *this = updated;
    return true;
}

std::string Settings::ToJson() const {
    // The ordered type keeps the order of insertion; the plain one would sort the names.
    nlohmann::ordered_json json;
    for (const auto& [name, member] : kTextSettings) json[name] = this->*member;
    json[kDevelopersKey] = developers;
    return json.dump(2) + "\n";
}

std::string Settings::GenerateSecretKey() { return CodecUtils::NewGuid(); }

Settings& TheSettings() {
    static Settings& settings = *[] {
        auto* const newSettings = new Settings;
        std::string errorMessage;
        // If the text is missing or faulty, the default values stay and the game goes on.
        const auto text = Resources::Text("Config/Servers");
        if (text && !newSettings->ReadJson(*text, errorMessage))
            GolfDebug::LogError("Settings , Config/Servers , ", errorMessage);
        return newSettings;
    }();
    return settings;
}

Settings& LocalServiceSettings() {
    static Settings& localSettings = *[] {
        auto* const newSettings = new Settings;
        // Generated at the first call and held in memory, so signer and checker must both take the
        // keys from this object.
        for (const auto key : {&Settings::commandKey, &Settings::logKey})
            newSettings->*key = Settings::GenerateSecretKey();
        return newSettings;
    }();
    return localSettings;
}

const std::string& SigningKeyFor(const std::string& host, std::string Settings::* key) {
    const std::string& value = (host.empty() ? LocalServiceSettings() : TheSettings()).*key;
    static bool warned = false;
    // The value is tested first, so the flag is used up only by a key that is really missing.
    // Later missing keys, even for other hosts, give no warning.
    if (value.empty() && !std::exchange(warned, true))
        GolfDebug::LogWarning("Settings , SigningKeyFor , nothing is sent to ", host, ": its key is not set");
    return value;
}
