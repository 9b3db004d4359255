/*
 * Joins the parts of a log line in their plain form behind the prefix and passes exceptions on to
 * the crash callbacks as well.
 */
#include "core/GolfDebug.h"

#include "core/AppCallbacks.h"
#include "core/DevelopManager.h"
#include "engine/base/Log.h"

// `noDebugLog` counts only while `allValueEnable` is on.
bool GolfDebug::IsLogEnabled() { return Enable && !DevelopManager::Instance().noDebugLog.CheckBool(); }

void GolfDebug::LogException(const std::exception& exception) {
    if (!Enable) return;
    Log::Error(exception.what());
    TheAppCallbacks().AddCrashException(exception);
}

void GolfDebug::Write(int level, std::initializer_list<FormatValue> parts) {
    std::string line = LOG_PREFIX;
    for (const FormatValue& part : parts) part.AppendTo(line);
    ::Log::Write(static_cast<LogLevel>(level), line);
}
