// Runs the work for a single thing, such as a tournament or an entry of the timeline. If table data is missing, only
// that thing is skipped.
#pragma once

#include <stdexcept>
#include <string_view>

#include "core/GolfDebug.h"
#include "core/MissingData.h"

// Logs the error and returns false if data was missing. Other exceptions reach the caller.
template <class Work>
bool RunAndLogMissingData(std::string_view context, int id, const Work& work) {
    const auto logError = [&](const std::exception& error) {
        GolfDebug::LogError(context, " ", id, " , ", error.what());
    };
    try {
        work();
        return true;
    } catch (const MissingDataError& missing) {
        logError(missing);
    } catch (const std::out_of_range& outOfRange) {
        logError(outOfRange);
    }
    return false;
}
