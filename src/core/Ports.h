// What these rooms need of higher ones. The program fills the fields before the first scene; until then each has a
// default that harms nothing.
#pragma once

#include <exception>
#include <functional>
#include <string>

#include "core/Date.h"

// With two answers. A blank text is the usual one, and either action may be empty.
struct Question {
    std::string title, content, confirm, cancel;
    std::function<void()> onConfirm, onCancel;
};

struct RoleData;
struct RoleMiniData;

struct Ports {
    std::function<void(const std::string& message)> ShowTip;
    // A text by its key that stays until the player has read it: for what he has lost.
    std::function<void(const std::string& key)> ShowNotice;
    std::function<void()> ShowLoadingUI;
    std::function<void()> OpenReviewRateUI;
    std::function<void()> OpenForbidAccountUI;
    // Keeps the player waiting, with a text, for this many seconds at most; a short wait may stay unseen.
    std::function<void(bool waitNetwork, float hideTimeInSeconds, const std::string& tipContent)> OpenNetworkMaskUI;
    std::function<void()> CloseNetworkMaskUI;
    std::function<void(const Question& question)> Ask;
    std::function<std::string()> OwnGameServer;  // starts it at the first call; "host:port", blank when it cannot
    std::function<Date()> Today;                 // the career's current day
    // Writes into a golfer's summary what rounds are played with: abilities with style, clubs, ball, talents.
    std::function<void(RoleMiniData& summary, const RoleData& role)> SumUpAbilities;
    std::function<void(const std::exception&)> AddCrashException;
    std::function<void()> OpenGooglePlayReview;
    std::function<void(const std::string& file, std::int64_t bytes)> LogSaveData;  // a save file was read

    Ports();  // the defaults
};

Ports& ThePorts();
