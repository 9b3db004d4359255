/*
 * Gives each callback a default that only logs, does nothing or returns a simple value, and holds
 * the one shared set that the program later overwrites.
 */
#include "core/AppCallbacks.h"

#include "engine/base/Log.h"

// Calling an empty std::function throws, so a newly added callback needs a default here too. The
// empty string from StartLocalGameServer means failure.
AppCallbacks::AppCallbacks()
    : ShowTip([](const std::string& message) { Log::Information("tip: " + message); }),
      ShowNotice([](const std::string& key) { Log::Information("notice: " + key); }),
      ShowLoadingUI([] { Log::Information("the loading screen is asked for"); }),
      OpenReviewRateUI([] { Log::Information("the rating window is asked for"); }),
      OpenForbidAccountUI([] { Log::Information("the banned-account window is asked for"); }),
      OpenNetworkMaskUI([](bool, float, const std::string&) { Log::Information("the wait mask is asked for"); }),
      CloseNetworkMaskUI([] {}),
      ShowQuestion([](const Question& question) { Log::Information("question: " + question.content); }),
      StartLocalGameServer([] { return std::string(); }),
      Today(&Date::Today),
      UpdateAbilitySummary([](RoleMiniData&, const RoleData&) {}),
      AddCrashException([](const std::exception&) {}),
      OpenGooglePlayReview([] { Log::Information("the store's review is asked for"); }),
      LogSaveData([](const std::string&, std::int64_t) {}) {}

// Created at the first call and never freed, so destructors of static objects can still use the
// callbacks at exit.
AppCallbacks& TheAppCallbacks() {
    static AppCallbacks& callbacks = *new AppCallbacks;
    return callbacks;
}
