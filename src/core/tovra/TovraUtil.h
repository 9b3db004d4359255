// The general-purpose utilities of the namespace Tovra. The game itself uses the country code, a chance in percent and
// the XOR of a text; for all else it has its own, in core/.
#pragma once

#include <map>
#include <optional>
#include <string>
#include <string_view>
#include <utility>

#include "core/CodecUtils.h"
#include "core/Format.h"
#include "core/OrderedMap.h"
#include "core/RandUtil.h"
#include "core/TimeUtils.h"

namespace Tovra {
using ::CodecUtils;

struct Platform {
    static std::string GetCountryCode();  // "US"
    static std::string GetSimCountryCode();
    static std::string GetCountryName();
    static std::string GetSystemLanguage();
    static std::string GetPackageName();
    static std::string GetExternalStorageDirectory();
    static bool HasExternalStoragePermission() { return true; }
    static void RequestExternalStoragePermission() {}
    static std::string GetDeviceId();
    // Only the other kind of phones has an advertising identifier to ask for.
    static void RequireIDFA() {}
    static void JumpToIDFASetting() {}
    static int GetIDFAAuthorizationStatus() { return 0; }
    static std::string GetIDFA() { return "null"; }
};

struct RandomUtils {
    static constexpr RandomSource& s_random = RandUtil::tovra;  // from the platform's cryptographic source

    static int Random();                        // from 0 to below the largest int
    static int Random(int limit);               // below `limit`; any number for 0, and 0 for -1
    static int Range(int left, int right);      // both included
    static bool PercentageResult(int percent);  // no draw below 1 and from 100 on

    // An item by its weight; null when all weights are 0.
    template <class List, class Weight>
    static auto WeightRandom(List& list, const Weight& weightFunc) -> decltype(&*std::begin(list)) {
        int sum = 0;
        for (auto& item : list) sum += weightFunc(item);
        const int wanted = Range(1, sum);
        int reached = 0;
        for (auto& item : list) {
            reached += weightFunc(item);
            if (reached >= wanted) return &item;
        }
        return nullptr;
    }
};

struct StringUtils {
    static bool HasChinese(std::string_view text);
    template <class List>
    static std::string CollectionToString(const List& collection, std::string_view delimiter) {
        std::string text;
        bool first = true;
        for (const auto& item : collection) {
            if (!std::exchange(first, false)) text += delimiter;
            FormatValue(item).AppendTo(text);
        }
        return text;
    }
};

struct Utils {
    template <class List>
    static std::string ListToString(const List& collection) {
        return StringUtils::CollectionToString(collection, ",");
    }
    template <class Map, class Key, class Value>
    static Value GetOrDefault(const Map& map, const Key& key, Value defaultValue) {
        return map.Get(key, defaultValue);
    }
    template <class T>
    static void Swap(T& a, T& b) {
        std::swap(a, b);
    }
    // "1:5|2:3"; std::invalid_argument for a mistake or a repeated key.
    static OrderedMap<int, int> String2Dict(std::string_view text);
    static int VersionToInt(std::string_view versionStr);  // "1.2.3": 10203
    // Each 16-bit unit with the key's, which begins anew at its end; twice gives the text back. std::invalid_argument
    // for an empty key.
    static std::string XorEncrypt(std::string_view text, std::string_view key);
};

struct FileUtils {
    static void CreateDirectory(const std::string& path);
    static void CreateFile(const std::string& path);  // empty, unless it is there
    static std::optional<std::string> ReadFile(const std::string& path);
    static std::optional<std::string> ReadFileBytes(const std::string& path);
    static bool WriteFile(const std::string& path, std::string_view data);
    static bool WriteFileBytes(const std::string& path, std::string_view data) { return WriteFile(path, data); }
    static void ReplaceFileContent(const std::string& path, std::string_view source, std::string_view target);
};

// As the game's own, but with a start-up clock of its own and without the server's offset.
namespace TimeUtils {
void Startup();
DateTime UTCNowByStartup();
std::int64_t UTCTimeStampByStartup();
using ::TimeUtils::AddMMWhithUtcStart;
using ::TimeUtils::FomateDataWithSlash;
using ::TimeUtils::FormatDateTime;
using ::TimeUtils::FormatStartTimeToEndTime;
using ::TimeUtils::GetDays;
using ::TimeUtils::GetNowUtcTameStamp;
using ::TimeUtils::GetNowUtcTameStampEx;
using ::TimeUtils::IsToday;
using ::TimeUtils::Now;
using ::TimeUtils::NowEx;
using ::TimeUtils::TimeOfToday;
using ::TimeUtils::TimeOfWeek;
using ::TimeUtils::ToDateTime;
using ::TimeUtils::ToDateTimeEx;
using ::TimeUtils::ToUnixStamp;
using ::TimeUtils::ToUnixStampEx;
using ::TimeUtils::UtcNow;
}  // namespace TimeUtils
}  // namespace Tovra
