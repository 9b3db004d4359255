#include "services/BuglyLogManager.h"

#include <deque>
#include <mutex>

#include "core/GolfDebug.h"

namespace {
struct State {
    std::mutex mutex;
    std::deque<std::string> logList;  // newest first
};

State& TheState() {
    static State& state = *new State;
    return state;
}

void AddToLogList(std::string entry) {
    constexpr std::size_t upLogLimit = 200;
    State& state = TheState();
    const std::lock_guard lock(state.mutex);
    state.logList.push_front(std::move(entry));
    if (state.logList.size() > upLogLimit) state.logList.pop_back();
}

void AddMarked(const std::string& text, const char* sign) {
    if (!text.empty()) AddToLogList(text + sign);
}
}  // namespace

void BuglyLogManager::LogButtonTrig(const std::string& windowName, const std::string& buttonName) {
    AddToLogList(windowName + "#" + buttonName);
}
void BuglyLogManager::LogWindowOpen(const std::string& windowId) { AddMarked(windowId, "+"); }
void BuglyLogManager::LogWindowClose(const std::string& windowId) { AddMarked(windowId, "-"); }
void BuglyLogManager::LogTip() { AddToLogList("m"); }
void BuglyLogManager::LogSocketUp(const std::string& msgName) { AddToLogList(msgName + "↑↑"); }
void BuglyLogManager::LogSocketDown(const std::string& msgName) { AddToLogList(msgName + "↓↓"); }
void BuglyLogManager::LogOther(const std::string& msg) { AddMarked(msg, "→"); }

// Without a crash reporter there is nobody to carry these.
void BuglyLogManager::AddSceneData(const std::string&, const std::string&) {}
void BuglyLogManager::LogUserInfo() {}

void BuglyLogManager::AddCrashLog(const std::string& message) {
    GolfDebug::Log("BuglyLogManager , AddCrashLog , message = ", message);
}

void BuglyLogManager::AddCrashException(const std::exception& exception) {
    GolfDebug::LogWarning("BuglyLogManager , AddCrashException , exception = ", exception.what());
}

std::vector<std::string> BuglyLogManager::Trail() {
    State& state = TheState();
    const std::lock_guard lock(state.mutex);
    return {state.logList.begin(), state.logList.end()};
}
