// Reads the members of a JSON reply from a server. Throws MissingDataError when one is missing, has another type or is
// out of range.
#pragma once

#include <algorithm>
#include <limits>
#include <nlohmann/json.hpp>
#include <string>

#include "core/MissingData.h"
#include "core/TimeUtils.h"

namespace Reply {
inline const nlohmann::json& Member(const nlohmann::json& json, const char* name) {
    const auto found = json.is_object() ? json.find(name) : json.end();
    if (found == json.end()) throw MissingDataError(std::string("no member ") + name);
    return *found;
}

inline std::int64_t Number(const nlohmann::json& json, const char* name, std::int64_t minimum, std::int64_t maximum) {
    const nlohmann::json& value = Member(json, name);
    if (!value.is_number_integer() || value < minimum || value > maximum)
        throw MissingDataError(std::string(name) + " is no such number");
    return value;
}
inline int Number(const nlohmann::json& json, const char* name) {
    using Limits = std::numeric_limits<int>;
    return static_cast<int>(Number(json, name, Limits::min(), Limits::max()));
}

// Accepts any number, because 0, -1 or the greatest one may stand for something that never ends. Numbers that don't fit
// a DateTime become a time in year 2 or 9999.
inline std::int64_t UnixSeconds(const nlohmann::json& json, const char* name) {
    using Limits = std::numeric_limits<std::int64_t>;
    return std::clamp<std::int64_t>(Number(json, name, Limits::min(), Limits::max()), -62'104'060'800, 253'370'764'800);
}

inline std::string Text(const nlohmann::json& json, const char* name) {
    const nlohmann::json& value = Member(json, name);
    if (!value.is_string()) throw MissingDataError(std::string(name) + " is no text");
    return value;
}

inline bool Flag(const nlohmann::json& json, const char* name) {
    const nlohmann::json& value = Member(json, name);
    if (!value.is_boolean()) throw MissingDataError(std::string(name) + " is no flag");
    return value;
}

inline const nlohmann::json& List(const nlohmann::json& json, const char* name) {
    const nlohmann::json& value = Member(json, name);
    if (!value.is_array()) throw MissingDataError(std::string(name) + " is no list");
    return value;
}
}  // namespace Reply
