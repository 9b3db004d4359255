// Requests to the web backend: small signed commands. Callbacks run on the main thread, usually in a later frame;
// some are never called.
#pragma once

#include <functional>
#include <string>
#include <vector>

#include "core/Date.h"
#include "engine/base/NamedEnum.h"

struct EmailData;

NAMED_ENUM(CommandMessageID, GameUpdate = 1, VersionCheck = 2, ValidUserCheck = 3, ServerTime = 5, ActivityList = 14,
           IsChineseIp = 100, SthFunction = 101, MailList = 102, MailRead = 103);

struct ServerValidator {
    // Minimum number of seconds between an answered ban check and the next one, and between any request for the mail
    // list and one by CheckEmail.
    static constexpr int CHECK_TIME_GAP = 300;

    // `needUpdate` is a GameUpdateType, `url` the address to open. The callback is not called when there is no update.
    static void CheckGameUpdate(std::function<void(int needUpdate, std::string content, std::string url)> callback);
    static void OpenGm(std::function<void(bool allowed)> callback);  // asks whether the developer tools are allowed
    static void SthFunction(std::function<void(bool adOpen)> callback);
    static void CheckChineseIp(std::function<void(bool isChineseIp)> callback);
    static void CheckActivityList();  // fills ActivityManager
    static void UserValidCheck();     // opens a window when the account is banned
    static void GetServerTime();      // for TimeUtils::ServerNow; repeated every five minutes until it succeeds

    // Passes on whether there is mail to show: immediately when an unread one is known, otherwise after requesting a
    // new list. If the last request was less than CHECK_TIME_GAP ago, sends none and never calls the callback.
    static void CheckEmail(std::function<void(bool hasMail)> checkCallback);
    static void GetEmailList(std::function<void(std::vector<EmailData>)> successCallback,
                             std::function<void()> failCallback);
    // Marks the mail as read and gets its rewards, written as in EmailData. `refused`: the backend has none to give;
    // otherwise the request failed and may be repeated.
    static void ReadEmail(int mailId, std::function<void(std::string rewards)> successCallback,
                          std::function<void(bool refused)> failCallback);

    // ── this run's state; times are on the start-up clock ──
    static inline int syncState = -1;  // -1: not known, 0: not banned, 1: banned
    static inline DateTime lastCheckTime, lastCheckEmailTime;
};
