#include "services/ActivityManager.h"

#include <algorithm>

#include "core/ActionManager.h"
#include "core/TimeUtils.h"
#include "engine/base/Preferences.h"
#include "services/BuglyLogManager.h"

namespace {
constexpr const char* kLoadingBgType = "LoadingBgType";

std::vector<ActivityData>& TheActivities() {
    static std::vector<ActivityData>& activityList = *new std::vector<ActivityData>;
    return activityList;
}

const ActivityData* Find(ActivityID activityID) {
    for (const ActivityData& activity : TheActivities()) {
        if (activity.activityID == activityID) return &activity;
    }
    return nullptr;
}

std::int64_t MillisecondsLeft(const ActivityData& activity) {
    return activity.endtime * 1000 - TimeUtils::UTCTimeStampByStartup();
}
}  // namespace

void ActivityManager::RefreshActivityList(const std::vector<ActivityData>& activityDataArray) {
    TheActivities().clear();
    for (const ActivityData& activity : activityDataArray) {
        if (Find(activity.activityID)) {
            const std::string line =
                "ActivityManager , RefreshActivityList , activityDic.ContainsKey(activityData.activityID) , "
                "activityData.activityID = " +
                std::string(EnumName(activity.activityID));
            Log::Warning(line);
            BuglyLogManager::AddCrashLog(line);
        }
        TheActivities().push_back(activity);
    }
    SaveLoadingBgByActivity();
    ActionManager::Common::RefreshLoadingUIBg.Raise();
    ActionManager::Common::RefreshActivity.Raise();
}

const std::vector<ActivityData>& ActivityManager::GetActivityList() { return TheActivities(); }

const ActivityData* ActivityManager::GetActivityData(ActivityID activityID) {
    const ActivityData* const activity = Find(activityID);
    if (!activity) {
        Log::Warning(
            "ActivityManager ,  GetActivityData , activityDic.ContainsKey(activityID) == false , activityID = " +
            std::string(EnumName(activityID)));
    }
    return activity;
}

bool ActivityManager::IsActivityOpen(ActivityID activityID) { return IsActivityOpen(Find(activityID)); }
bool ActivityManager::IsActivityOpen(const ActivityData* activityData) {
    return activityData && MillisecondsLeft(*activityData) >= 0;
}

std::int64_t ActivityManager::GetActivityRemainSeconds(ActivityID activityID) {
    return GetActivityRemainSeconds(Find(activityID));
}
std::int64_t ActivityManager::GetActivityRemainSeconds(const ActivityData* activityData) {
    return activityData ? std::max<std::int64_t>(0, MillisecondsLeft(*activityData) / 1000) : 0;
}

int ActivityManager::GetSecondsToNextUTCZero() {
    return static_cast<int>((TimeUtils::TomorrowZeroByStartup() - TimeUtils::UTCNowByStartup()).Seconds());
}

void ActivityManager::SaveLoadingBgByActivity() {
    SetLoadingBgType(IsActivityOpen(ActivityID::christmas)   ? LoadingBgTypeEnum::Christmas
                     : IsActivityOpen(ActivityID::halloween) ? LoadingBgTypeEnum::Halloween
                                                             : LoadingBgTypeEnum::Normal);
}

LoadingBgTypeEnum ActivityManager::LoadingBgType() {
    return static_cast<LoadingBgTypeEnum>(Preferences::GetInt(kLoadingBgType));
}
void ActivityManager::SetLoadingBgType(LoadingBgTypeEnum type) {
    Preferences::SetInt(kLoadingBgType, static_cast<int>(type));
}
