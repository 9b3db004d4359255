// The mails of this installation, as the web backend's last list had them.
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
    DateTime sendDate, expirationDate;  // local

    int DaysKept() const;  // rounded up
};

struct EmailManager {
    // Takes the place of all earlier ones; a broken mail is logged and left out.
    static void PaserEmailDatas(const nlohmann::json& mails);
    static std::vector<EmailData> GetEmailDatas();  // unread ones first, then the newest
    static bool HasEmailUnread();
    static void ChangeEmailState(int id, int state);

    // Runs after each new list, before anybody sees it: the career closes there what the player has closed.
    static std::function<void()>& OnNewList();
};
