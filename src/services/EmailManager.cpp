/*
 * Keeps the mails in one list in memory, which each reply from the web backend replaces as a
 * whole. Mails are read one by one, and the callback runs once the list is complete. Readers get
 * sorted copies, while state changes go to the list itself and last until the next one arrives.
 * There is no lock, so calls must not overlap.
 */
#include "services/EmailManager.h"

#include <algorithm>
#include <cmath>

#include "core/GolfDebug.h"
#include "services/BuglyLogManager.h"
#include "services/ReplyReading.h"

namespace {
std::vector<EmailData>& TheMails() {
    static std::vector<EmailData>& mails = *new std::vector<EmailData>;
    return mails;
}

// The pointer is valid only until the list changes; null means that no mail has this id.
EmailData* FindMail(int id) {
    const auto found = std::ranges::find(TheMails(), id, &EmailData::id);
    return found == TheMails().end() ? nullptr : &*found;
}

EmailData ReadMail(const nlohmann::json& json) {
    EmailData mail;
    mail.id = Reply::Number(json, "id");
    mail.title = Reply::Text(json, "title");
    mail.content = Reply::Text(json, "content");
    mail.state = Reply::Number(json, "state");
    mail.rewards = Reply::Text(json, "rewards");
    mail.sendDate = TimeUtils::ToDateTime(Reply::UnixSeconds(json, "time"));
    mail.expirationDate = TimeUtils::ToDateTime(Reply::UnixSeconds(json, "expire_time"));
    // The list holds the mails read so far, so of two with the same id the first stays and the
    // second is logged.
    if (FindMail(mail.id)) throw MissingDataError("mail " + std::to_string(mail.id) + " comes twice");
    return mail;
}
}  // namespace

// Counted in universal time: local times are an hour off when summer time begins or ends in between.
int EmailData::LifetimeDays() const {
    const TimeSpan lifetime = expirationDate.ToUniversalTime() - sendDate.ToUniversalTime();
    const double days = std::ceil(lifetime.TotalSeconds() / 86400);
    // A lifetime of 604,800 seconds gives 7 days, one second more gives 8. An end that isn't after
    // the start, or is 36,525 days away or more, gives 0, which also keeps the cast within the
    // range of int.
    return days > 0 && days < 36'525 ? static_cast<int>(days) : 0;
}

void EmailManager::PaserEmailDatas(const nlohmann::json& mails) {
    TheMails().clear();
    for (const auto& json : mails) {
        // Caught for each mail, so that a broken one doesn't cost the player the rest.
        try {
            TheMails().push_back(ReadMail(json));
        } catch (const std::exception& error) {
            GolfDebug::LogError("EmailManager , PaserEmailDatas , ", error.what());
            BuglyLogManager::AddCrashException(error);
        }
    }
    if (NewMailListCallback()) NewMailListCallback()();
}

std::vector<EmailData> EmailManager::GetEmailDatas() {
    std::vector<EmailData> mails = TheMails();
    // Sorts a copy; mails with equal state and date keep the backend's order.
    std::ranges::stable_sort(mails, [](const EmailData& a, const EmailData& b) {
        return a.state != b.state ? a.state < b.state : a.sendDate > b.sendDate;
    });
    return mails;
}

bool EmailManager::HasEmailUnread() {
    return std::ranges::any_of(TheMails(), [](const EmailData& mail) { return mail.state == 0; });
}

void EmailManager::ChangeEmailState(int id, int state) {
    if (EmailData* const mail = FindMail(id)) mail->state = state;
}

std::function<void()>& EmailManager::NewMailListCallback() {
    static std::function<void()>& action = *new std::function<void()>;
    return action;
}
