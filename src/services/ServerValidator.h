// Questions to the maker's web backend: small signed commands. Answers come on the main thread in a later frame, or
// never.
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
    static constexpr int CHECK_TIME_GAP = 300;  // seconds between two ban checks, and between two mail lists

    // `needUpdate`, its text and the address to open; no call when there is no update.
    static void CheckGameUpdate(std::function<void(int needUpdate, std::string content, std::string url)> callback);
    static void OpenGm(std::function<void(bool allowed)> callback);  // the developer tools
    static void SthFunction(std::function<void(bool adOpen)> callback);
    static void CheckChineseIp(std::function<void(bool isChineseIp)> callback);
    static void CheckActivityList();  // the answer goes to ActivityManager
    static void UserValidCheck();     // opens the window of a banned account
    static void GetServerTime();      // the answer goes to TimeUtils; asked again every five minutes until it is there

    // Whether there is mail to show. Within the gap after the last list it says nothing at all.
    static void CheckEmail(std::function<void(bool hasMail)> checkCallback);
    static void GetEmailList(std::function<void(std::vector<EmailData>)> successCallback,
                             std::function<void()> failCallback);
    // What the mail brings, as a reward text. `refused`: the backend has no such gift; else it may be asked again.
    static void ReadEmail(int mailId, std::function<void(std::string rewards)> successCallback,
                          std::function<void(bool refused)> failCallback);

    // ── this run's state; times are on the start-up clock ──
    static inline int syncState = -1;  // -1 not known, 0 not banned, 1 banned
    static inline DateTime lastCheckTime, lastCheckEmailTime;
};
