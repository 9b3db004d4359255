// The border around one event, one season's day and one entry of the timeline: what a table lacks costs only that.
#pragma once

#include <stdexcept>
#include <string_view>

#include "core/GolfDebug.h"
#include "core/MissingData.h"

// False when the work broke off.
template <class Work>
bool SkipMissing(std::string_view place, int id, const Work& work) {
    const auto skip = [&](const std::exception& error) { GolfDebug::LogError(place, " ", id, " , ", error.what()); };
    try {
        work();
        return true;
    } catch (const MissingData& missing) {
        skip(missing);
    } catch (const std::out_of_range& shortList) {
        skip(shortList);
    }
    return false;
}
