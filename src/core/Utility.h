// Formatted texts, remaining times, lists of numbers in table cells and the like. A wrong format never throws. More of
// this namespace is in RandUtil.h (random numbers) and in ui/common (nodes, pictures, positions).
#pragma once

#include <algorithm>
#include <array>
#include <cstdint>
#include <string>
#include <vector>

#include "core/Format.h"
#include "core/OrderedMap.h"
#include "engine/base/Types.h"

namespace Utility {
// ── formatted texts (formats: Format.h). Without arguments the format is returned unchanged, even doubled braces ──
std::string SafeFormatWithArgs(std::string_view format, std::span<const FormatValue> args, bool warn = true);
std::string FormatStrWithArgs(std::string_view text, std::span<const FormatValue> args);

// Returns "" for a blank format, and "" with a warning for a wrong one.
template <class... Args>
std::string SafeFormat(std::string_view format, const Args&... args) {
    return SafeFormatWithArgs(format, std::array<FormatValue, sizeof...(Args)>{args...});
}
template <class... Args>
std::string SafeFormatNoWarn(std::string_view format, const Args&... args) {
    return SafeFormatWithArgs(format, std::array<FormatValue, sizeof...(Args)>{args...}, false);
}
// Returns the text unchanged if its format is wrong.
template <class... Args>
std::string FormatStr(std::string_view text, const Args&... args) {
    return FormatStrWithArgs(text, std::array<FormatValue, sizeof...(Args)>{args...});
}

std::string ToTH(int rank, bool upperCase);              // 1st, 2nd, 3rd, 4th, 21th; "--" below 1
std::string GetStrokesStr(int strokes);                  // against par: "E", "+2", "-3"
std::string ToPercent(double num);                       // 0.611 gives 61.1%
std::string ToFloatStr1(double num);                     // 12345.67 gives 12345.7
std::string ChangeThousandsSeparator(std::int64_t num);  // 1234567 gives 1,234,567
std::string ToFirstUpper(std::string_view text);
std::string ToFirstLower(std::string_view text);
std::string Zerofill(int n);  // 07, 10; "00" below 0

// ── seconds as text ──
std::string TimeToHMS(int seconds, bool dotSeparator);           // 1h 01m 01s or 1:01:01; "" below 0
std::string FormatLeftTime(int seconds);                         // like 2d 03:04:05, 3:04:05 or 04:05
std::string FormatLeftTimeByMilliseconds(std::int64_t ms);       // seconds are rounded up
std::string FormatLeftTimePlace(int seconds);                    // like 2d 03:04:05 or 03:04:05
std::string ShortFormatLeftTime(int seconds);                    // "2d ", 3:04:05, 04:05
std::array<std::string, 3> FormatLeftTimeWithList(int seconds);  // returns hours, minutes and seconds

// ── numbers in texts ──
int ToInt(std::string_view text);                              // warns and returns 0 if it is not a number
float ToFloat(std::string_view text);                          // warns and returns 0 if it is not a number
std::vector<int> getIntListFormString(std::string_view text);  // "3,4,5"; skips other pieces, warns unless blank
// GetKeyValuePairs and SplitToItems log the first mistake in the text and return the entries before it.
// GetKeyValuePairs adds up the values of equal keys.
OrderedMap<int, int> GetKeyValuePairs(std::string_view value, std::string_view entrySeparator,
                                      std::string_view partSeparator);
std::vector<std::array<int, 3>> SplitToItems(std::string_view value, std::string_view entrySeparator,
                                             std::string_view partSeparator);
// The next three functions throw std::invalid_argument when the text is wrong.
std::vector<int> SplitToInt(std::string_view text, std::string_view separator);
std::vector<std::vector<int>> PaserGroupValues(std::string_view text, int count);  // "1:2:3|4:5:6"
OrderedMap<int, int> PaserDictionaryValues(std::string_view text);  // "1:5|2:3"; of equal keys the last one counts

// A random piece of the text, all equally likely. Draws one number from RandUtil::seed.
std::string RandomStr(std::string_view text, std::string_view separator);

// ── numbers ──
int KeepInRange(int target, int min, int max);  // logs a warning when max < min
inline float KeepInRange(float target, float min, float max) {
    return target < min ? min : target > max ? max : target;
}
inline double KeepInRange(double target, double min, double max) {
    return target < min ? min : target > max ? max : target;
}
inline int LimitRange(int min, int max, int value) { return std::min(std::max(value, min), max); }
inline double LimitRange(double min, double max, double value) { return std::min(std::max(value, min), max); }
inline double Lerp(double from, double to, double t) { return t < 0 ? from : t > 1 ? to : from + (to - from) * t; }

// ── the device's local date ──
int GetWeekOfYear();  // Monday to Sunday; week 1 holds 1 January
int GetDayOfWeek();   // Monday 0 to Sunday 6

bool CheckInternet();

// Reads "#1C2A24" or "0x1C2A24FF", also without "#" or "0x". Logs an error and returns white for anything else.
Color HexToColor(std::string_view text);
std::string ColorToHex(const Color& color);  // "1C2A24FF"

void LogInvalidMove(std::size_t count, int fromIndex, int toIndex);
// Moves an element to another index. Warns and returns false when an index is out of range.
template <class T>
bool MoveElement(std::vector<T>& list, int fromIndex, int toIndex) {
    const int count = static_cast<int>(list.size());
    if (fromIndex < 0 || fromIndex >= count || toIndex < 0 || toIndex >= count) {
        LogInvalidMove(list.size(), fromIndex, toIndex);
        return false;
    }
    const auto from = list.begin() + fromIndex, to = list.begin() + toIndex;
    if (from < to) {
        std::rotate(from, from + 1, to + 1);
    } else {
        std::rotate(to, from, from + 1);
    }
    return true;
}
}  // namespace Utility
