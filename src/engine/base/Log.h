// The log. Any thread may write to it. Each entry becomes one line on stderr, unless Quiet keeps it off, and after
// ToFile also one in a file.
#pragma once

#include <string>
#include <string_view>
#include <vector>

enum class LogLevel { Information, Warning, Error };

struct LogLine {
    LogLevel level;
    std::string text;
};

namespace Log {
void Write(LogLevel level, std::string_view text);
inline void Information(std::string_view text) { Write(LogLevel::Information, text); }
inline void Warning(std::string_view text) { Write(LogLevel::Warning, text); }
inline void Error(std::string_view text) { Write(LogLevel::Error, text); }

// The last 1,000 lines, oldest first: tests and drive files read them.
std::vector<LogLine> Lines();
// The first 100 warnings and errors since the last Clear, even when Lines has dropped them.
std::vector<std::string> Troubles();
void Clear();
// Also writes to this file from now on; an empty path ends that.
void ToFile(const std::string& path);
// Keeps information lines off the terminal; tests and long runs want that.
void Quiet(bool quiet);
}  // namespace Log

// Logs the exception that is being handled, with `place`.
void LogCaught(std::string_view place);

// Runs `work`. An exception is logged with `place` and goes no further; the result is then false. Hooks, clicks, posted
// work and the stages of a frame all run inside such a border.
template <class Work>
bool Border(std::string_view place, Work&& work) {
    try {
        work();
        return true;
    } catch (...) {
        LogCaught(place);
        return false;
    }
}
