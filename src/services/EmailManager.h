// The mails of this installation, as in the last list from the web backend.
#pragma once

#include <functional>
#include <nlohmann/json_fwd.hpp>
#include <string>
#include <vector>

#include "core/Date.h"

struct EmailData {
    int id = 0;
    std::string title, content;
    int state = 0;                      // 0 unread, 1 read
    std::string rewards;                // "type:id:count" joined by "|"
    DateTime sendDate, expirationDate;  // in local time

    int LifetimeDays() const;  // days from sendDate to expirationDate, rounded up; 0 when the mail never expires
};

struct EmailManager {
    // Replaces all mails. A broken one is logged and left out.
    static void PaserEmailDatas(const nlohmann::json& mails);
    static std::vector<EmailData> GetEmailDatas();  // unread mails come first, then the newest
    static bool HasEmailUnread();
    static void ChangeEmailState(int id, int state);

    // Called after each new list, before anything reads it. If the player has claimed a mail's rewards but not received
    // them yet, the career uses this call to mark the mail as read and to request the rewards again.
    static std::function<void()>& NewMailListCallback();
};
