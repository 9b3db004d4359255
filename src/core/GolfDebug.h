// The game's logger. A line is the class, the method and the message, joined by " , "; parts are joined only when the
// line is written.
//     GolfDebug::Log("NetworkManager , KickPlayer , times = ", times);
#pragma once

#include <atomic>
#include <exception>

#include "core/Format.h"

class GolfDebug {
public:
    static constexpr const char* LOG_PREFIX = "GOLF: ";
    static inline std::atomic<bool> Enable = true;  // all levels

    static bool IsLogEnabled();  // information lines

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
    // Also hands it to the crash trail.
    static void LogException(const std::exception& exception);

private:
    static void Write(int level, std::initializer_list<FormatValue> parts);
};
