// The trail of the player's last actions, for crash reports. Any thread may add to it.
#pragma once

#include <exception>
#include <string>
#include <vector>

struct BuglyLogManager {
    static void LogButtonTrig(const std::string& windowName, const std::string& buttonName);
    static void LogWindowOpen(const std::string& windowId);
    static void LogWindowClose(const std::string& windowId);
    static void LogTip();
    static void LogSocketUp(const std::string& msgName);    // a message to the game server
    static void LogSocketDown(const std::string& msgName);  // ... from it
    static void LogOther(const std::string& msg);

    static void AddSceneData(const std::string& key, const std::string& value);  // a named text that a report carries
    static void LogUserInfo();  // the golfer being played, as such a text
    static void AddCrashLog(const std::string& message);
    static void AddCrashException(const std::exception& exception);

    static std::vector<std::string> Trail();  // the last 200 entries, newest first
};
