// General utilities of the namespace Tovra. The game only uses GetCountryCode, PercentageResult and XorEncrypt; for
// everything else it has its own functions in core/.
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
    // This platform has no advertising identifier (IDFA).
    static void RequireIDFA() {}
    static void JumpToIDFASetting() {}
    static int GetIDFAAuthorizationStatus() { return 0; }
    static std::string GetIDFA() { return "null"; }
};

struct RandomUtils {
    static constexpr RandomSource& s_random = RandUtil::tovra;  // seeded by the operating system, or by SeedAll

    static int Random();                        // 0 to below the largest int
    static int Random(int limit);               // 0 to below `limit`; for 0 any number, for -1 always 0
    static int Range(int left, int right);      // both included
    static bool PercentageResult(int percent);  // draws a number only for 1 to 99

    // A random item, with a chance in proportion to its weight. Null when all weights are 0.
    template <class List, class Weight>
    static auto WeightRandom(List& list, const Weight& weightFunc) -> decltype(&*std::begin(list)) {
        int sum = 0;
        for (auto& item : list) sum += weightFunc(item);
        const int point = Range(1, sum);
        int weightSum = 0;
        for (auto& item : list) {
            weightSum += weightFunc(item);
            if (weightSum >= point) return &item;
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
    // Reads "1:5|2:3". Throws std::invalid_argument for a wrong text or a repeated key.
    static OrderedMap<int, int> String2Dict(std::string_view text);
    static int VersionToInt(std::string_view versionStr);  // "1.2.3": 10203
    // XORs each UTF-16 unit with one of the key, which repeats as often as needed. Doing it twice restores the text.
    // Throws std::invalid_argument for an empty key.
    static std::string XorEncrypt(std::string_view text, std::string_view key);
};

struct FileUtils {
    static void CreateDirectory(const std::string& path);
    static void CreateFile(const std::string& path);  // creates an empty file, unless it exists already
    static std::optional<std::string> ReadFile(const std::string& path);
    static std::optional<std::string> ReadFileBytes(const std::string& path);
    static bool WriteFile(const std::string& path, std::string_view data);
    static bool WriteFileBytes(const std::string& path, std::string_view data) { return WriteFile(path, data); }
    static void ReplaceFileContent(const std::string& path, std::string_view source, std::string_view target);
};

// Like the game's TimeUtils, but with its own start-up clock and without the server's time.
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
