/*
 * Keeps the list of running activities and answers whether one is open and for how long.
 * RefreshActivityList swaps in a new list under a mutex, saves the matching loading background and
 * then raises the events. Readers take a shared pointer under the same mutex and search without
 * it, so a list in use survives its replacement.
 */
#include "services/ActivityManager.h"

#include <algorithm>
#include <memory>
#include <mutex>

#include "core/ActionManager.h"
#include "core/TimeUtils.h"
#include "engine/base/Preferences.h"
#include "services/BuglyLogManager.h"

namespace {
constexpr const char* kLoadingBgTypeKey = "LoadingBgType";

// The career thread reads the list, too, possibly while the web backend sends a new one. So a list never changes: the
// new one replaces it as a whole.
using ActivityVector = std::vector<ActivityData>;
std::mutex& activityMutex = *new std::mutex;  // never destroyed, nor is the list: other threads may outlive main()
std::shared_ptr<const ActivityVector>& activityList = *new std::shared_ptr<const ActivityVector>(new ActivityVector);

std::shared_ptr<const ActivityVector> TheActivities() {
    const std::lock_guard lock(activityMutex);
    return activityList;
}

// Returns the first match, as a pointer into the list, so the caller must keep that list alive
// while using it.
const ActivityData* FindActivity(const ActivityVector& list, ActivityID activityID) {
    for (const ActivityData& activity : list) {
        if (activity.activityID == activityID) return &activity;
    }
    return nullptr;
}

std::int64_t RemainingMilliseconds(const ActivityData& activity) {
    // endtime is in seconds and the clock in milliseconds. The result is negative once the
    // activity is over.
    return activity.endtime * 1000 - TimeUtils::UTCTimeStampByStartup();
}
}  // namespace

void ActivityManager::RefreshActivityList(const std::vector<ActivityData>& activityDataArray) {
    for (const ActivityData& activity : activityDataArray) {
        // Compares addresses: the search finds the first entry with this id, so any later one with
        // the same id differs from it. Duplicates are reported but stay in the list.
        if (FindActivity(activityDataArray, activity.activityID) != &activity) {
            const std::string message =
                "ActivityManager , RefreshActivityList , activityDic.ContainsKey(activityData.activityID) , "
                "activityData.activityID = " +
                std::string(EnumName(activity.activityID));
            Log::Warning(message);
            BuglyLogManager::AddCrashLog(message);
        }
    }
    {
        // The lock ends before the calls below, because SaveLoadingBgByActivity and possibly
        // listeners read the list and would lock the same mutex again.
        const std::lock_guard lock(activityMutex);
        activityList = std::make_shared<ActivityVector>(activityDataArray);
    }
    // Saved before the events, so that a listener that asks for LoadingBgType gets the new one.
    SaveLoadingBgByActivity();
    ActionManager::Common::RefreshLoadingUIBg.Raise();
    ActionManager::Common::RefreshActivity.Raise();
}

const ActivityData* ActivityManager::GetActivityData(ActivityID activityID) {
    // The temporary shared pointer is gone after this line; the pointer stays valid only because
    // activityList still owns the list.
    const ActivityData* const activity = FindActivity(*TheActivities(), activityID);
    if (!activity) {
        Log::Warning(
            "ActivityManager ,  GetActivityData , activityDic.ContainsKey(activityID) == false , activityID = " +
            std::string(EnumName(activityID)));
    }
    return activity;
}

bool ActivityManager::IsActivityOpen(ActivityID activityID) {
    const auto list = TheActivities();
    return IsActivityOpen(FindActivity(*list, activityID));
}
bool ActivityManager::IsActivityOpen(const ActivityData* activityData) {
    return activityData && RemainingMilliseconds(*activityData) >= 0;
}

std::int64_t ActivityManager::GetActivityRemainSeconds(ActivityID activityID) {
    return GetActivityRemainSeconds(FindActivity(*TheActivities(), activityID));
}
std::int64_t ActivityManager::GetActivityRemainSeconds(const ActivityData* activityData) {
    // Rounds down, so with 500 ms left an activity is still open although this returns 0.
    return activityData ? std::max<std::int64_t>(0, RemainingMilliseconds(*activityData) / 1000) : 0;
}

int ActivityManager::GetSecondsToNextUTCZero() {
    return static_cast<int>((TimeUtils::TomorrowZeroByStartup() - TimeUtils::UTCNowByStartup()).WholeSeconds());
}

void ActivityManager::SaveLoadingBgByActivity() {
    // Christmas wins if both are open. Other activities leave the normal background.
    SetLoadingBgType(IsActivityOpen(ActivityID::christmas)   ? LoadingBgTypeEnum::Christmas
                     : IsActivityOpen(ActivityID::halloween) ? LoadingBgTypeEnum::Halloween
                                                             : LoadingBgTypeEnum::Normal);
}

LoadingBgTypeEnum ActivityManager::LoadingBgType() {
    return static_cast<LoadingBgTypeEnum>(Preferences::GetInt(kLoadingBgTypeKey));
}
void ActivityManager::SetLoadingBgType(LoadingBgTypeEnum type) {
    // The number is stored, so the enum values must keep their meaning.
    Preferences::SetInt(kLoadingBgTypeKey, static_cast<int>(type));
}
