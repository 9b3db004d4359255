// Questions to the maker's web backend. Answers come on the main thread in a later frame, or never.
#pragma once

#include <functional>
#include <string>

#include "core/Date.h"

struct ServerValidator {
    // `needUpdate`, its text and the address to open; no call when there is no update.
    static void CheckGameUpdate(std::function<void(int needUpdate, std::string content, std::string url)> callback);
    static void OpenGm(std::function<void(bool allowed)> callback);  // the developer tools
    static void SthFunction(std::function<void(bool adOpen)> callback);
    static void CheckChineseIp(std::function<void(bool isChineseIp)> callback);
    static void CheckActivityList();  // the answer goes to ActivityManager
    static void CheckEmail(std::function<void(bool hasMail)> checkCallback);
    static void UserValidCheck();  // opens the window of a banned account

    // The server's UTC time; in the call once it is known. Both may be empty.
    static void GetServerTime(const std::function<void(DateTime)>& successCallback,
                              const std::function<void()>& failCallback, const std::string& url = "");
};
