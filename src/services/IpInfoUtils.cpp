/*
 * Keeps the country code in memory, guarded by a mutex, and a copy of it in the preferences.
 * ReadSavedCountryCode brings back the last known code, and a request replaces both once a usable
 * reply arrives.
 */
#include "services/IpInfoUtils.h"

#include <charconv>
#include <mutex>
#include <nlohmann/json.hpp>

#include "core/GolfDebug.h"
#include "core/Text.h"
#include "core/TimeUtils.h"
#include "engine/base/Preferences.h"
#include "services/Settings.h"
#include "services/VantorHttpService.h"

namespace {
constexpr const char *kCountryKey = "CountryCodeByIp", *kRequestTimeKey = "CountryCodeByIpRequestTime";
constexpr int kMinSecondsBetweenRequests = 60;

std::mutex& mutex = *new std::mutex;  // never destroyed, like countryCode: other threads may outlive main()
std::string& countryCode = *new std::string;

void SetCountryCode(const std::string& code) {
    const std::lock_guard lock(mutex);
    countryCode = code;
}

void OnCountryReply(bool result, const std::string& response, const std::string&) {
    // Parsing without exceptions: text that isn't JSON gives a value that is no object, and so
    // ends in the branch for errors.
    const auto json = nlohmann::json::parse(response, nullptr, false);
    const auto code = json.is_object() ? json.find("country_code") : json.end();
    // The order matters, as code may only be read once it is known to exist and to be a string.
    // After an error the previous country stays.
    if (!result || code == json.end() || !code->is_string() || IsBlank(code->get<std::string>())) {
        GolfDebug::Log("IpInfoUtils , StartRequest , error : no country");
        return;
    }
    GolfDebug::Log("IpInfoUtils , StartRequest , ipApiData.country_code = ", code->get<std::string>());
    SetCountryCode(code->get<std::string>());
    Preferences::SetText(kCountryKey, IpInfoUtils::CountryCode());
}
}  // namespace

std::string IpInfoUtils::CountryCode() {
    const std::lock_guard lock(mutex);
    return countryCode;
}

void IpInfoUtils::ReadSavedCountryCode() { SetCountryCode(Preferences::GetText(kCountryKey)); }

void IpInfoUtils::RequestCountryCodeByIp() {
    const std::int64_t now = TimeUtils::Now();
    std::int64_t last = 0;
    const std::string text = Preferences::GetText(kRequestTimeKey);
    // Leaves 0 when nothing or no number is saved, so the request is sent. With 1,000 saved, a
    // call at 1,059 is refused and one at 1,060 goes through.
    std::from_chars(text.data(), text.data() + text.size(), last);
    // A time in the future was saved while the device's clock was ahead: it doesn't count.
    if (last <= now && now - last < kMinSecondsBetweenRequests) {
        GolfDebug::Log("IpInfoUtils , RequestCountryCodeByIp , not send request by time limit");
        return;
    }
    // Saved before the reply is known, so failed requests count towards the limit, too.
    Preferences::SetText(kRequestTimeKey, std::to_string(now));
    VantorHttpService::AsyncGet({.url = TheSettings().countryServer + "/json/", .headers = {"User-Agent: Puttora"}},
                                &OnCountryReply);
}
