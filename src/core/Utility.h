// Texts, lists of numbers in table cells, remaining times and the like. Nothing here lets a wrong format escape.
// Random draws of this namespace stand in RandUtil.h; what touches nodes, pictures or cameras stands with the screens.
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
// ── formats: see Format.h. Without arguments the format itself, doubled braces and all; "" for a blank one ──
std::string SafeFormatList(std::string_view format, std::span<const FormatValue> args, bool warn = true);
std::string FormatStrList(std::string_view text, std::span<const FormatValue> args);

// "" and a warning for a wrong format.
template <class... Args>
std::string SafeFormat(std::string_view format, const Args&... args) {
    return SafeFormatList(format, std::array<FormatValue, sizeof...(Args)>{args...});
}
template <class... Args>
std::string SafeFormatNoWarn(std::string_view format, const Args&... args) {
    return SafeFormatList(format, std::array<FormatValue, sizeof...(Args)>{args...}, false);
}
// The text itself for a wrong format.
template <class... Args>
std::string FormatStr(std::string_view text, const Args&... args) {
    return FormatStrList(text, std::array<FormatValue, sizeof...(Args)>{args...});
}

std::string ToTH(int rank, bool upperCase);              // 1st, 2nd, 3rd, 4th, 21th; "--" below 1
std::string GetStrokesStr(int strokes);                  // against par: "E", "+2", "-3"
std::string ToPercent(double num);                       // 0.611: 61.1%
std::string ToFloatStr1(double num);                     // 12345.67: 12345.7
std::string ChangeThousandsSeparator(std::int64_t num);  // 1,234,567
std::string ToFirstUpper(std::string_view text);
std::string ToFirstLower(std::string_view text);
std::string Zerofill(int n);  // 07, 10; "00" below 0

// ── seconds as text ──
std::string TimeToHMS(int seconds, bool dotSeparator);      // 1h 01m 01s or 1:01:01
std::string FormatLeftTime(int t);                          // 2d 03:04:05, 3:04:05, 04:05
std::string FormatLeftTimeByMilliseconds(std::int64_t ms);  // rounded up to whole seconds
std::string FormatLeftTimePlace(int t);                     // 2d 03:04:05, 03:04:05
std::string ShortFormatLeftTime(int t);                     // "2d ", 3:04:05, 04:05
std::array<std::string, 3> FormatLeftTimeWithList(int t);   // hours, minutes, seconds

// ── numbers in texts ──
int ToInt(std::string_view text);                              // 0 and a warning for no number
float ToFloat(std::string_view text);                          // the same
std::vector<int> getIntListFormString(std::string_view text);  // "3,4,5"; what is no number is left out with a warning
// These two stop at the first mistake, log it and give what they read.
OrderedMap<int, int> GetKeyValuePairs(std::string_view value, std::string_view spliter1, std::string_view spliter2);
std::vector<std::array<int, 3>> SplitToItems(std::string_view value, std::string_view spliter1,
                                             std::string_view spliter2);
// These three throw std::invalid_argument for a mistake.
std::vector<int> SplitToInt(std::string_view param, std::string_view arg);
std::vector<std::vector<int>> PaserGroupValues(std::string_view text, int count);  // "1:2:3|4:5:6"
OrderedMap<int, int> PaserDictionaryValues(std::string_view text);  // "1:5|2:3", the last of a key counts

// One of the pieces, each as likely as the others; takes one number of the shared generator.
std::string RandomStr(std::string_view text, std::string_view separator);

// ── numbers ──
int KeepInRange(int target, int min, int max);  // warns when max < min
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

// "#1C2A24", "0x1C2A24FF"; white and an error line for anything else.
Color HexToColor(std::string_view text);
std::string ColorToHex(const Color& color);  // "1C2A24FF"

void LogBadMove(std::size_t count, int fromIndex, int toIndex);
// False and a warning when an index lies outside the list.
template <class T>
bool MoveElement(std::vector<T>& list, int fromIndex, int toIndex) {
    const int count = static_cast<int>(list.size());
    if (fromIndex < 0 || fromIndex >= count || toIndex < 0 || toIndex >= count) {
        LogBadMove(list.size(), fromIndex, toIndex);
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
