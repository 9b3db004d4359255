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
    // Takes the place of all earlier ones; of two with one id the first counts. What GetActivityData gives lives until
    // then.
    static void RefreshActivityList(const std::vector<ActivityData>& activityDataArray);
    static const ActivityData* GetActivityData(
        ActivityID activityID);  // null and a warning for one that is not running

    static bool IsActivityOpen(ActivityID activityID);  // on any thread
    static bool IsActivityOpen(const ActivityData* activityData);
    static std::int64_t GetActivityRemainSeconds(ActivityID activityID);
    static std::int64_t GetActivityRemainSeconds(const ActivityData* activityData);
    static int GetSecondsToNextUTCZero();

    // Kept, so that the next start shows it before any answer has come.
    static void SaveLoadingBgByActivity();
    static LoadingBgTypeEnum LoadingBgType();
    static void SetLoadingBgType(LoadingBgTypeEnum type);
};
