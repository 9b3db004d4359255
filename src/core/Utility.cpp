#include "core/Utility.h"

#include <limits>
#include <stdexcept>

#include "core/Date.h"
#include "core/GolfDebug.h"
#include "core/Numbers.h"
#include "core/RandUtil.h"
#include "core/Text.h"
#include "engine/base/Device.h"
#include "engine/base/Log.h"
#include "engine/scene/Field.h"

std::string Utility::SafeFormatWithArgs(std::string_view format, std::span<const FormatValue> args, bool warn) {
    std::string text;
    if (IsBlank(format)) return text;
    if (args.empty()) return text = format;
    if (AppendFormatted(text, format, args)) return text;
    text.clear();
    if (warn) {
        std::string warning = "Utility , SafeFormat , Format error , format = ";
        warning.append(format).append(" args.count = ").append(std::to_string(args.size()));
        Log::Warning(warning);
    }
    return text;
}

std::string Utility::FormatStrWithArgs(std::string_view text, std::span<const FormatValue> args) {
    std::string result;
    if (text.empty() || args.empty() || !AppendFormatted(result, text, args)) result = text;
    return result;
}

std::string Utility::GetStrokesStr(int strokes) {
    return strokes == 0 ? "E" : (strokes > 0 ? "+" : "") + std::to_string(strokes);
}

std::string Utility::ToTH(int rank, bool upperCase) {
    if (rank < 1) return "--";
    const std::string text = SafeFormat(rank == 1   ? "{0}st"
                                        : rank == 2 ? "{0}nd"
                                        : rank == 3 ? "{0}rd"
                                                    : "{0}th",
                                        rank);
    return upperCase ? ToUpper(text) : text;
}

std::string Utility::ToPercent(double num) { return FormatStr("{0:P1}", num); }
std::string Utility::ToFloatStr1(double num) { return FormatStr("{0:####0.#}", num); }
std::string Utility::ChangeThousandsSeparator(std::int64_t num) { return FormatStr("{0:n0}", num); }

namespace {
std::string ChangeFirstLetter(std::string_view text, std::string (*change)(std::string_view)) {
    if (IsBlank(text)) return {};
    std::size_t first;
    CharacterAt(text, 0, first);
    return change(text.substr(0, first)).append(text.substr(first));
}
}  // namespace

std::string Utility::ToFirstUpper(std::string_view text) { return ChangeFirstLetter(text, &ToUpper); }
std::string Utility::ToFirstLower(std::string_view text) { return ChangeFirstLetter(text, &ToLower); }

std::string Utility::Zerofill(int n) { return n < 0 ? "00" : n < 10 ? "0" + std::to_string(n) : std::to_string(n); }

std::string Utility::TimeToHMS(int seconds, bool dotSeparator) {
    if (seconds < 0) return {};
    const int secondsInHour = seconds % 3600, minutes = secondsInHour / 60;
    std::string text;
    if (seconds >= 3600) text += std::to_string(seconds / 3600) + (dotSeparator ? ":" : "h ");
    if (seconds >= 60) text += Zerofill(minutes) + (dotSeparator ? ":" : "m ");
    return text + Zerofill(secondsInHour - 60 * minutes) + (dotSeparator ? "" : "s");
}

std::string Utility::FormatLeftTime(int seconds) {
    const int d = seconds / 86400, h = seconds % 86400 / 3600, m = seconds % 3600 / 60, s = seconds % 60;
    if (d >= 1) return FormatStr("{0}d {1:00}:{2:00}:{3:00}", d, h, m, s);
    if (h >= 1) return FormatStr("{0}:{1:00}:{2:00}", h, m, s);
    if (seconds % 3600 >= 60) return FormatStr("{0:00}:{1:00}", m, s);
    return FormatStr("00:{0:00}", s);
}

std::string Utility::FormatLeftTimeByMilliseconds(std::int64_t ms) {
    if (ms < 1) return FormatLeftTime(0);
    const std::int64_t seconds = ms / 1000 + (ms % 1000 != 0);
    return FormatLeftTime(static_cast<int>(std::min<std::int64_t>(seconds, std::numeric_limits<int>::max())));
}

std::string Utility::FormatLeftTimePlace(int seconds) {
    const int d = seconds / 86400, h = seconds % 86400 / 3600, m = seconds % 3600 / 60, s = seconds % 60;
    return d < 1 ? FormatStr("{0:00}:{1:00}:{2:00}", h, m, s) : FormatStr("{0}d {1:00}:{2:00}:{3:00}", d, h, m, s);
}

std::string Utility::ShortFormatLeftTime(int seconds) {
    return seconds / 86400 >= 1 ? FormatStr("{0}d ", seconds / 86400) : FormatLeftTime(seconds);
}

std::array<std::string, 3> Utility::FormatLeftTimeWithList(int seconds) {
    if (seconds < 0) return {"00", "00", "00"};
    return {Zerofill(seconds / 3600), Zerofill(seconds / 60 % 60), Zerofill(seconds % 60)};
}

int Utility::ToInt(std::string_view text) {
    int number = 0;
    if (!TryParse(text, number)) GolfDebug::LogWarning("Utility , ToInt , isSuccess == false , str = ", text);
    return number;
}

float Utility::ToFloat(std::string_view text) {
    float number = 0;
    if (!TryParse(text, number)) GolfDebug::LogWarning("Utility , ToFloat , isSuccess == false , str = ", text);
    return number;
}

std::vector<int> Utility::getIntListFormString(std::string_view text) {
    std::vector<int> numbers;
    for (const std::string& piece : Split(text, ",")) {
        int number = 0;
        if (TryParse(piece, number)) {
            numbers.push_back(number);
        } else if (!IsBlank(piece)) {
            GolfDebug::LogWarning("getIntListFormString , int.TryParse error , strArr[i] = ", piece);
        }
    }
    return numbers;
}

std::vector<int> Utility::SplitToInt(std::string_view text, std::string_view separator) {
    std::vector<int> numbers;
    for (const std::string& piece : Split(text, separator)) numbers.push_back(ParseInt(piece));
    return numbers;
}

namespace {
// Reads exactly `count` numbers and throws std::invalid_argument for anything else.
std::vector<int> ParseNumbers(std::string_view text, std::string_view separator, std::size_t count) {
    auto numbers = Utility::SplitToInt(text, separator);
    if (numbers.size() != count)
        throw std::invalid_argument("not " + std::to_string(count) + " numbers: " + std::string(text));
    return numbers;
}
}  // namespace

OrderedMap<int, int> Utility::GetKeyValuePairs(std::string_view value, std::string_view entrySeparator,
                                               std::string_view partSeparator) {
    OrderedMap<int, int> pairs;
    try {
        for (const std::string& piece : Split(value, entrySeparator)) {
            const auto pair = ParseNumbers(piece, partSeparator, 2);
            pairs[pair[0]] += pair[1];
        }
    } catch (const std::invalid_argument&) {
        GolfDebug::LogError("Utility , GetKeyValuePairs , parse error , value = ", value);
    }
    return pairs;
}

std::vector<std::array<int, 3>> Utility::SplitToItems(std::string_view value, std::string_view entrySeparator,
                                                      std::string_view partSeparator) {
    std::vector<std::array<int, 3>> items;
    try {
        for (const std::string& piece : Split(value, entrySeparator)) {
            const auto item = ParseNumbers(piece, partSeparator, 3);
            items.push_back({item[0], item[1], item[2]});
        }
    } catch (const std::invalid_argument&) {
        GolfDebug::LogError("Utility , SplitToItems , parse error , value = ", value);
    }
    return items;
}

std::vector<std::vector<int>> Utility::PaserGroupValues(std::string_view text, int count) {
    std::vector<std::vector<int>> groups;
    for (const std::string& group : Split(text, "|")) {
        if (group.empty()) continue;
        const auto pieces = Split(group, ":");
        auto& numbers = groups.emplace_back();
        for (int i = 0; i < count; ++i) {
            if (i >= static_cast<int>(pieces.size())) throw std::invalid_argument("too few numbers: " + group);
            numbers.push_back(ParseInt(pieces[i]));
        }
    }
    return groups;
}

OrderedMap<int, int> Utility::PaserDictionaryValues(std::string_view text) {
    OrderedMap<int, int> values;
    for (const std::string& piece : Split(text, "|")) {
        if (piece.empty()) continue;
        const auto pair = ParseNumbers(piece, ":", 2);
        values[pair[0]] = pair[1];
    }
    return values;
}

std::string Utility::RandomStr(std::string_view text, std::string_view separator) {
    const auto pieces = Split(text, separator);
    return pieces[RandUtil::Range(0, static_cast<int>(pieces.size()))];
}

int Utility::KeepInRange(int target, int min, int max) {
    if (max < min) {
        Log::Warning(
            SafeFormat("Utility , KeepInRange , min > max , min = {0} , max = {1} , target = {2}", min, max, target));
    }
    return target < min ? min : target < max ? target : max;
}

int Utility::GetWeekOfYear() {
    const Date today = Date::Today();
    return (today.DayOfYear() - 1 + (Date(today.Year(), 1, 1).DayOfWeek() + 6) % 7) / 7 + 1;
}

int Utility::GetDayOfWeek() { return (Date::Today().DayOfWeek() + 6) % 7; }

bool Utility::CheckInternet() { return Device::Info().reachability != NetworkReachability::None; }

Color Utility::HexToColor(std::string_view text) {
    Color color;
    if (!field::Read("#" + Replace(Replace(text, "0x", ""), "#", ""), color)) {
        GolfDebug::LogError("Utility , HexToColor , text = ", text);
    }
    return color;
}

std::string Utility::ColorToHex(const Color& color) {
    std::string text;
    for (const float channel : {color.r, color.g, color.b, color.a}) {
        const int value = RoundToInt(KeepInRange(channel, 0.f, 1.f) * 255);
        text += {"0123456789ABCDEF"[value >> 4], "0123456789ABCDEF"[value & 15]};
    }
    return text;
}

void Utility::LogInvalidMove(std::size_t count, int fromIndex, int toIndex) {
    GolfDebug::LogWarning("Utility , MoveElement , list.Count = ", count, " , fromIndex = ", fromIndex,
                          " , toIndex = ", toIndex);
}
