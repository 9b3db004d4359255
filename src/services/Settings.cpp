#include "services/Settings.h"

#include <algorithm>
#include <nlohmann/json.hpp>
#include <utility>

#include "core/CodecUtils.h"
#include "core/GolfDebug.h"
#include "engine/base/Resources.h"

namespace {
#define TEXT(Name) std::pair(#Name, &Settings::Name)
constexpr std::pair<const char*, std::string Settings::*> kTexts[] = {
    TEXT(feedbackHost), TEXT(supportMail), TEXT(storePage),      TEXT(gameServer),    TEXT(accountKey),
    TEXT(webBackend),   TEXT(timeServer),  TEXT(logServer),      TEXT(countryServer), TEXT(commandKey),
    TEXT(logKey),       TEXT(receiptKey),  TEXT(attributionKey), TEXT(adUnit),
};
#undef TEXT
constexpr const char* kDevelopers = "developers";

bool IsTextList(const nlohmann::json& value) {
    return value.is_array() && std::ranges::all_of(value, [](const auto& entry) { return entry.is_string(); });
}
}  // namespace

bool Settings::Read(const std::string& text, std::string& errorMessage) {
    const auto json = nlohmann::json::parse(text, nullptr, false);
    if (!json.is_object()) return errorMessage = "the file must hold one JSON object", false;
    Settings next = *this;
    for (const auto& [name, value] : json.items()) {
        if (name == kDevelopers) {
            if (!IsTextList(value)) return errorMessage = '"' + name + "\" must be a list of texts", false;
            next.developers = value.get<std::vector<std::string>>();
            continue;
        }
        const auto known = std::ranges::find(kTexts, name, [](const auto& row) { return std::string(row.first); });
        if (known == std::end(kTexts)) return errorMessage = "unknown name \"" + name + '"', false;
        if (!value.is_string()) return errorMessage = '"' + name + "\" must be a text", false;
        next.*known->second = value.get<std::string>();
    }
    *this = next;
    return true;
}

std::string Settings::Write() const {
    nlohmann::ordered_json json;
    for (const auto& [name, member] : kTexts) json[name] = this->*member;
    json[kDevelopers] = developers;
    return json.dump(2) + "\n";
}

std::string Settings::GenerateSecretKey() { return CodecUtils::NewGuid(); }

Settings& TheSettings() {
    static Settings& settings = *[] {
        auto* const made = new Settings;
        std::string fault;
        const auto text = Resources::Text("Config/Servers");
        if (text && !made->Read(*text, fault)) GolfDebug::LogError("Settings , Config/Servers , ", fault);
        return made;
    }();
    return settings;
}

Settings& LocalSettings() {
    static Settings& own = *[] {
        auto* const made = new Settings;
        for (const auto key : {&Settings::commandKey, &Settings::logKey}) made->*key = Settings::GenerateSecretKey();
        return made;
    }();
    return own;
}

const std::string& SigningKeyFor(const std::string& host, std::string Settings::* key) {
    const std::string& found = (host.empty() ? LocalSettings() : TheSettings()).*key;
    static bool told = false;
    if (found.empty() && !std::exchange(told, true))
        GolfDebug::LogWarning("Settings , KeyFor , nothing is sent to ", host, ": its key is not set");
    return found;
}
