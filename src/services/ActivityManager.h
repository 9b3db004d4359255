// Time-limited activities that the web backend says are running.
#pragma once

#include <cstdint>
#include <vector>

#include "engine/base/NamedEnum.h"

NAMED_ENUM(ActivityID, Unknown = 0, halloween = 1001, christmas = 1002, weekend = 1003);
NAMED_ENUM(LoadingBgTypeEnum, Normal = 0, Halloween = 1, Christmas = 2);

struct ActivityData {
    ActivityID activityID = ActivityID::Unknown;
    std::int64_t endtime = 0;  // Unix seconds
};

struct ActivityManager {
    // Replaces the whole list: pointers from GetActivityData become invalid. If two entries have the same id, the first
    // one counts.
    static void RefreshActivityList(const std::vector<ActivityData>& activityDataArray);
    // Returns null and logs a warning when the list has no such activity.
    static const ActivityData* GetActivityData(ActivityID activityID);

    static bool IsActivityOpen(ActivityID activityID);  // may be called on any thread
    static bool IsActivityOpen(const ActivityData* activityData);
    static std::int64_t GetActivityRemainSeconds(ActivityID activityID);
    static std::int64_t GetActivityRemainSeconds(const ActivityData* activityData);
    static int GetSecondsToNextUTCZero();

    // The background of the loading screen. It is saved, because the next start shows it before the backend has
    // replied.
    static void SaveLoadingBgByActivity();
    static LoadingBgTypeEnum LoadingBgType();
    static void SetLoadingBgType(LoadingBgTypeEnum type);
};
