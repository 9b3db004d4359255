/*
 * Serves device queries, random draws, text parsing and file access, mostly as thin layers over
 * Device, Files and a shared random source. All draws end in `s_random`, so they share one
 * sequence and an extra draw shifts the later ones. File reads go through one logging helper, and
 * file contents are written through WriteFile. An empty key or a malformed list throws, whereas an
 * unreadable file is logged and gives an empty optional.
 */
#include "core/tovra/TovraUtil.h"

#include <limits>
#include <stdexcept>

#include "core/GolfDebug.h"
#include "core/Text.h"
#include "engine/base/Device.h"
#include "engine/base/Files.h"

namespace Tovra {
std::string Platform::GetCountryCode() { return Device::Info().country; }
std::string Platform::GetSimCountryCode() { return Device::Info().country; }
std::string Platform::GetCountryName() { return Device::Info().country; }
std::string Platform::GetSystemLanguage() { return Device::Info().language; }
std::string Platform::GetPackageName() { return "puttora"; }
std::string Platform::GetExternalStorageDirectory() { return Files::DataFolder(); }
std::string Platform::GetDeviceId() { return Device::UniqueId(); }

int RandomUtils::Random() { return static_cast<int>(s_random.Range(0, std::numeric_limits<int>::max())); }
// The special limits are handled first because a remainder by 0 is undefined.
int RandomUtils::Random(int limit) { return limit == 0 ? Random() : limit == -1 ? 0 : Random() % limit; }
int RandomUtils::Range(int left, int right) {
    // The source excludes its upper bound, hence the + 1, done in 64 bits so that the largest int
    // does not overflow. An empty range gives `left`: WeightRandom relies on it, since weights of
    // 0 ask for 1 to 0, get 1, and no item reaches that.
    return left > right ? left : static_cast<int>(s_random.Range(left, std::int64_t{right} + 1));
}
// For 30, the draws 0 to 29 out of 0 to 99 succeed.
bool RandomUtils::PercentageResult(int percent) { return percent >= 1 && (percent >= 100 || Range(0, 99) < percent); }

bool StringUtils::HasChinese(std::string_view text) {
    for (const char16_t unit : ToUtf16(text)) {
        if (unit >= 0x4E00 && unit <= 0x9FA5) return true;
    }
    return false;
}

OrderedMap<int, int> Utils::String2Dict(std::string_view text) {
    OrderedMap<int, int> values;
    for (const std::string& piece : Split(text, "|")) {
        const auto pair = Split(piece, ":");
        if (pair.size() != 2) throw std::invalid_argument("not a key and a value: " + piece);
        const int key = ParseInt(pair[0]);
        // Checked before the assignment, which would overwrite the earlier value.
        if (values.contains(key)) throw std::invalid_argument("a repeated key: " + piece);
        values[key] = ParseInt(pair[1]);
    }
    return values;
}

int Utils::VersionToInt(std::string_view versionStr) {
    int result = 0;
    // Each further part shifts the result by two decimal digits: 1, 102, 10203. Versions compare
    // correctly only with equally many parts, each after the first below 100.
    for (const std::string& piece : Split(versionStr, ".")) result = result * 100 + ParseInt(piece);
    return result;
}

std::string Utils::XorEncrypt(std::string_view text, std::string_view key) {
    const std::u16string units = ToUtf16(key);
    // The loop takes a remainder by the key's length, which must not be 0.
    if (units.empty()) throw std::invalid_argument("XorEncrypt needs a key");
    std::u16string result = ToUtf16(text);
    for (std::size_t i = 0; i < result.size(); ++i) result[i] ^= units[i % units.size()];
    return FromUtf16(result);
}

void FileUtils::CreateDirectory(const std::string& path) { Files::TheDisk().MakeFolder(path); }
void FileUtils::CreateFile(const std::string& path) {
    // WriteFile replaces existing content, so a file that is already there must be skipped.
    if (!Files::TheDisk().Exists(path)) WriteFile(path, "");
}

namespace {
std::optional<std::string> ReadFileOrLog(const std::string& path, const char* logPrefix) {
    auto bytes = Files::Read(path);
    if (!bytes) GolfDebug::LogError(logPrefix, path, " Catch Exception: it cannot be read");
    return bytes;
}
}  // namespace

std::optional<std::string> FileUtils::ReadFile(const std::string& path) { return ReadFileOrLog(path, "Read File: "); }
std::optional<std::string> FileUtils::ReadFileBytes(const std::string& path) {
    return ReadFileOrLog(path, "Read File Bytes: ");
}
bool FileUtils::WriteFile(const std::string& path, std::string_view data) { return Files::Replace(path, data); }
void FileUtils::ReplaceFileContent(const std::string& path, std::string_view source, std::string_view target) {
    // An unreadable file is left alone; otherwise the file is rewritten even if `source` does not
    // occur.
    if (const auto text = ReadFile(path)) WriteFile(path, Replace(*text, source, target));
}

namespace {
StartupClock startupClock;
}
void TimeUtils::Startup() { startupClock.Startup(); }
DateTime TimeUtils::UTCNowByStartup() { return startupClock.UtcNow(); }
std::int64_t TimeUtils::UTCTimeStampByStartup() { return ToUnixStampEx(UTCNowByStartup()); }
}  // namespace Tovra
