#include "services/Settings.h"

#include <algorithm>
#include <nlohmann/json.hpp>

#include "core/GolfDebug.h"
#include "engine/base/Resources.h"

namespace {
constexpr std::pair<const char*, std::string Settings::*> kTexts[] = {
    {"feedbackHost", &Settings::feedbackHost}, {"supportMail", &Settings::supportMail},
    {"storePage", &Settings::storePage},       {"gameServer", &Settings::gameServer},
    {"accountKey", &Settings::accountKey},
};
}  // namespace

bool Settings::Read(const std::string& text, std::string& fault) {
    const auto json = nlohmann::json::parse(text, nullptr, false);
    if (!json.is_object()) return fault = "no JSON object", false;
    Settings next = *this;
    for (const auto& [name, value] : json.items()) {
        const auto known = std::ranges::find(kTexts, name, [](const auto& row) { return std::string(row.first); });
        if (known == std::end(kTexts)) return fault = "unknown name \"" + name + '"', false;
        if (!value.is_string()) return fault = '"' + name + "\" is no text", false;
        next.*known->second = value.get<std::string>();
    }
    *this = next;
    return true;
}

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
