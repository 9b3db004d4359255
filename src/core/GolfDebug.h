// The game's logger. A line names the class, the method and the message, separated by " , ". The arguments are turned
// into text only if the line is really written.
//     GolfDebug::Log("NetworkManager , KickPlayer , times = ", times);
#pragma once

#include <atomic>
#include <exception>

#include "core/Format.h"

class GolfDebug {
public:
    static constexpr const char* LOG_PREFIX = "GOLF: ";
    static inline std::atomic<bool> Enable = true;  // false: logs nothing at all

    static bool IsLogEnabled();  // whether Log writes anything

    template <class... Parts>
    static void Log(const Parts&... parts) {
        if (IsLogEnabled()) Write(0, {parts...});
    }
    template <class... Parts>
    static void LogWarning(const Parts&... parts) {
        if (Enable) Write(1, {parts...});
    }
    template <class... Parts>
    static void LogError(const Parts&... parts) {
        if (Enable) Write(2, {parts...});
    }
    // Logs an error and passes the exception to AppCallbacks::AddCrashException. Does neither while Enable is false.
    static void LogException(const std::exception& exception);

private:
    static void Write(int level, std::initializer_list<FormatValue> parts);
};
