// The log. Any thread may write to it. Each entry becomes one line on stderr, unless SetQuiet suppresses it, and after
// SetFile also one in a file.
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
std::vector<std::string> WarningsAndErrors();
void Clear();
// Also writes to this file from now on; an empty path ends that.
void SetFile(const std::string& path);
// Writes no information lines to the terminal, for tests and long runs.
void SetQuiet(bool quiet);
}  // namespace Log

// Logs the exception that is being handled, with `context`.
void LogCurrentException(std::string_view context);

// Runs `work`. If it throws, logs the exception with `context` and returns false. Hooks, clicks, posted work and the
// stages of a frame all run in this function.
template <class Work>
bool RunAndLogErrors(std::string_view context, Work&& work) {
    try {
        work();
        return true;
    } catch (...) {
        LogCurrentException(context);
        return false;
    }
}
