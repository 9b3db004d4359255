/*
 * Turns an entry into one line of output and, under a single mutex, passes it to the kept lists,
 * stderr and the file. Write does all of this, and LogCurrentException ends in it too. The other
 * functions read, empty or configure the same LogState. Readers get copies, so they can go through
 * them while other threads log.
 */
#include "engine/base/Log.h"

#include <cstdio>
#include <deque>
#include <exception>
#include <mutex>

namespace {
struct LogState {
    std::mutex mutex;
    std::deque<LogLine> lines;
    std::vector<std::string> warningsAndErrors;
    std::FILE* file = nullptr;
    bool quiet = false;
};

// Never destroyed: threads still log while the program ends.
LogState& TheLogState() {
    static LogState& state = *new LogState;
    return state;
}

constexpr std::size_t kMaxLines = 1000, kMaxWarningsAndErrors = 100;
// Indexed by the value of LogLevel, so the order must match that enumeration.
constexpr const char* kLevelPrefixes[] = {"info: ", "warning: ", "error: "};
}  // namespace

void Log::Write(LogLevel level, std::string_view text) {
    std::string line = kLevelPrefixes[static_cast<int>(level)];
    for (const char c : text) {
        if (c == '\n') {
            line += "\\n";
        } else if (c != '\r') {
            line += c;
        }
    }
    line += '\n';

    LogState& state = TheLogState();
    const std::lock_guard lock(state.mutex);
    // Keeps the text with its line breaks; only the printed line has them replaced.
    state.lines.push_back({level, std::string(text)});
    if (state.lines.size() > kMaxLines) state.lines.pop_front();
    // Once the list is full, later entries are left out, so the first ones stay.
    if (level != LogLevel::Information && state.warningsAndErrors.size() < kMaxWarningsAndErrors)
        state.warningsAndErrors.emplace_back(text);
    if (!state.quiet || level != LogLevel::Information) std::fwrite(line.data(), 1, line.size(), stderr);
    if (state.file) {
        std::fwrite(line.data(), 1, line.size(), state.file);
        // Flushed each time, so that a crash does not lose lines still in the buffer.
        std::fflush(state.file);
    }
}

std::vector<LogLine> Log::Lines() {
    LogState& state = TheLogState();
    const std::lock_guard lock(state.mutex);
    return {state.lines.begin(), state.lines.end()};
}

std::vector<std::string> Log::WarningsAndErrors() {
    LogState& state = TheLogState();
    const std::lock_guard lock(state.mutex);
    return state.warningsAndErrors;
}

void Log::Clear() {
    LogState& state = TheLogState();
    const std::lock_guard lock(state.mutex);
    state.lines.clear();
    state.warningsAndErrors.clear();
}

void Log::SetFile(const std::string& path) {
    LogState& state = TheLogState();
    const std::lock_guard lock(state.mutex);
    if (state.file) std::fclose(state.file);
    // Mode "w" empties an existing file. If opening fails, `file` is null and Write skips it.
    state.file = path.empty() ? nullptr : std::fopen(path.c_str(), "w");
}

void Log::SetQuiet(bool quiet) {
    LogState& state = TheLogState();
    const std::lock_guard lock(state.mutex);
    state.quiet = quiet;
}

void LogCurrentException(std::string_view context) {
    std::string line(context);
    try {
        // Throws the handled exception again to learn its type. Outside a catch block this would
        // end the program.
        throw;
    } catch (const std::exception& error) {
        line.append(": ").append(error.what());
    } catch (...) {
        line += ": unknown exception";
    }
    Log::Error(line);
}
