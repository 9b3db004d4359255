// Callbacks through which lower layers call higher ones (ARCHITECTURE.md lists the layers). The program sets them
// before the first scene starts; until then each has a harmless default.
#pragma once

#include <exception>
#include <functional>
#include <string>

#include "core/Date.h"

// A question with two answers. An empty title or answer is replaced by the default one. Either action may be empty.
struct Question {
    std::string title, content, confirm, cancel;
    std::function<void()> onConfirm, onCancel;
};

struct RoleData;
struct RoleMiniData;

struct AppCallbacks {
    std::function<void(const std::string& message)> ShowTip;
    // Shows the text with this key until the player confirms it, even after a restart. For losses like a damaged save.
    std::function<void(const std::string& key)> ShowNotice;
    std::function<void()> ShowLoadingUI;
    std::function<void()> OpenReviewRateUI;
    std::function<void()> OpenForbidAccountUI;
    // Blocks touches and shows the text until CloseNetworkMaskUI is called. The mask closes by itself after
    // `hideTimeInSeconds`. With `waitNetwork` it stays invisible for the first fraction of a second.
    std::function<void(bool waitNetwork, float hideTimeInSeconds, const std::string& tipContent)> OpenNetworkMaskUI;
    std::function<void()> CloseNetworkMaskUI;
    std::function<void(const Question& question)> ShowQuestion;
    std::function<std::string()>
        StartLocalGameServer;     // starts it at the first call; returns "host:port", or "" on failure
    std::function<Date()> Today;  // the career's current day
    // Updates the abilities in a golfer's summary. They include style, clubs, ball and talents, but not form and age.
    std::function<void(RoleMiniData& summary, const RoleData& role)> UpdateAbilitySummary;
    std::function<void(const std::exception&)> AddCrashException;
    std::function<void()> OpenGooglePlayReview;
    std::function<void(const std::string& file, std::int64_t bytes)> LogSaveData;  // called after a save file was read

    AppCallbacks();  // sets the defaults
};

AppCallbacks& TheAppCallbacks();
