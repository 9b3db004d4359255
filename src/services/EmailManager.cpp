#include "services/EmailManager.h"

#include <algorithm>
#include <cmath>

#include "core/GolfDebug.h"
#include "services/BuglyLogManager.h"
#include "services/ReplyReading.h"

namespace {
std::vector<EmailData>& Mails() {
    static std::vector<EmailData>& mails = *new std::vector<EmailData>;
    return mails;
}

EmailData* Find(int id) {
    const auto found = std::ranges::find(Mails(), id, &EmailData::id);
    return found == Mails().end() ? nullptr : &*found;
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
    if (Find(mail.id)) throw MissingData("mail " + std::to_string(mail.id) + " comes twice");
    return mail;
}
}  // namespace

// Counted in universal time: local times are an hour off when summer time begins or ends in between.
int EmailData::LifetimeDays() const {
    const TimeSpan kept = expirationDate.ToUniversalTime() - sendDate.ToUniversalTime();
    const double days = std::ceil(kept.TotalSeconds() / 86400);
    return days > 0 && days < 36'525 ? static_cast<int>(days) : 0;
}

void EmailManager::PaserEmailDatas(const nlohmann::json& mails) {
    Mails().clear();
    for (const auto& json : mails) {
        try {
            Mails().push_back(ReadMail(json));
        } catch (const std::exception& error) {
            GolfDebug::LogError("EmailManager , PaserEmailDatas , ", error.what());
            BuglyLogManager::AddCrashException(error);
        }
    }
    if (OnNewList()) OnNewList()();
}

std::vector<EmailData> EmailManager::GetEmailDatas() {
    std::vector<EmailData> mails = Mails();
    std::ranges::stable_sort(mails, [](const EmailData& a, const EmailData& b) {
        return a.state != b.state ? a.state < b.state : a.sendDate > b.sendDate;
    });
    return mails;
}

bool EmailManager::HasEmailUnread() {
    return std::ranges::any_of(Mails(), [](const EmailData& mail) { return mail.state == 0; });
}

void EmailManager::ChangeEmailState(int id, int state) {
    if (EmailData* const mail = Find(id)) mail->state = state;
}

std::function<void()>& EmailManager::OnNewList() {
    static std::function<void()>& action = *new std::function<void()>;
    return action;
}
