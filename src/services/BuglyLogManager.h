// Collects the contents of crash reports: a trail of the player's last actions, and a few named texts. CrashReport
// stores them. Any thread may call.
#pragma once

#include <exception>
#include <string>
#include <vector>

struct BuglyLogManager {
    // ── the trail, newest first ──
    static void LogButtonTrig(const std::string& windowName, const std::string& buttonName);
    static void LogWindowOpen(const std::string& windowId);
    static void LogWindowClose(const std::string& windowId);
    static void LogTip();                                    // a short notice was shown to the player
    static void LogSocketUp(const std::string& msgName);     // a message was sent to the league's server
    static void LogSocketDown(const std::string& msgName);   // a message came from the league's server
    static void LogSendCommond(const std::string& command);  // a command was sent to the web backend
    static void LogCommondBack(const std::string& command);  // a reply came from the web backend
    static void LogOther(const std::string& msg);
    static std::vector<std::string> Trail();  // returns the last 200 entries at most

    // ── named texts ──
    static void AddSceneData(const std::string& key, const std::string& value);
    static void LogSystemInfo();
    static std::string GetDeviceInfo();
    static void LogUserInfo();  // writes data of the golfer that the player plays
    static void LogSendCommondDetail(const std::string& command, const std::string& content);
    static void LogCommondBackDetail(const std::string& command, const std::string& response);
    static void AddCrashLog(const std::string& message);
    static void AddCrashException(const std::exception& exception);
};
