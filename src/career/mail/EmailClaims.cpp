#include "career/mail/EmailClaims.h"

#include "core/CodecUtils.h"
#include "core/GolfDebug.h"
#include "data/save/Account.h"
#include "data/save/DataManager.h"
#include "data/save/SaveData.h"
#include "data/save/SaveNotices.h"
#include "data/save/SaveSwitch.h"
#include "facade/Belongings.h"
#include "facade/CareerStep.h"
#include "facade/GrantOnce.h"
#include "facade/Refusal.h"
#include "facade/RewardUtil.h"
#include "services/EmailManager.h"
#include "services/ServerValidator.h"
#include "services/Settings.h"

namespace {
// The account, or null before it is loaded.
GameData* Account() { return DataManager::Instance().gameData.get(); }

// A number that identifies the web backend; 0 for the local one. Mail ids alone are not unique, because every backend
// counts its mails from 1.
std::int64_t CurrentBackendId() {
    const Settings& settings = TheSettings();
    if (settings.webBackend.empty()) return 0;
    const std::string digest = CodecUtils::Md5(settings.webBackend + settings.accountKey);
    return 1 + static_cast<unsigned char>(digest[0]) * 0x7F + static_cast<unsigned char>(digest[1]) % 0x7F;
}

// Returns the upper 16 bits of the mail's id, the backend's id, and the lower 16 bits of the id. Older saves have
// keys of 32 bits, without the upper part of the id. For ids below 65,536 that part is 0, so the keys are equal.
std::int64_t MailKeyOf(int id) { return std::int64_t{id >> 16} << 32 | CurrentBackendId() << 16 | (id & 0xFFFF); }
std::int64_t BackendIdOf(std::int64_t key) { return key >> 16 & 0xFFFF; }
int MailIdOf(std::int64_t key) { return static_cast<int>(key >> 32 << 16 | (key & 0xFFFF)); }

void EndClaim(std::int64_t key) {
    GameData* const account = Account();
    if (account && account->openEmails.Remove(key)) SaveData(*account);
}

// Grants the mail's rewards and ends the claim. The claim stays open if there is no golfer to receive the rewards, or
// if they cannot be saved.
void GrantRewards(std::int64_t key, const std::string& rewards) {
    GameData* const account = Account();
    if (!account || !account->openEmails.contains(key)) return;
    const std::string grantKey = "mail/" + std::to_string(key);
    if (IsGranted(grantKey)) return EndClaim(key);
    auto items = RewardUtil::StrToItemDataList(rewards, "|", ":");
    if (!items.empty() && !DataManager::Instance().roleData) return;
    items = Refusal::ReplaceUnusableWithDiamonds(items);
    const bool granted = GrantOnce(grantKey, [&] {
        if (!items.empty()) GameLogic::Item().AddItem(items, ItemChangeReason::Email, true);
        account->openEmails.Remove(key);
    });
    if (granted && !items.empty()) RewardUtil::ShowRewardsCallback()(items);
}

bool SaveAccount() {
    SaveTransaction transaction;
    SaveData(*Account());
    if (transaction.Commit()) return true;
    ShowSaveNotice("cs_save_write_failed");
    return false;
}

// Requests the rewards. The backend then marks the mail as read, so the account, which lists the mail as open, is saved
// first. Otherwise a crash would lose the rewards.
void RequestRewards(int id) {
    if (!Account() || IsSavingDisabled() || !SaveAccount()) return;
    ServerValidator::ReadEmail(
        id,
        [key = MailKeyOf(id)](const std::string& rewards) {
            CareerStep::RunWhenIdle([key, rewards] { GrantRewards(key, rewards); });
        },
        [key = MailKeyOf(id)](bool refused) {
            GolfDebug::LogError("Receive email reward fail");
            if (refused) CareerStep::RunWhenIdle([key] { EndClaim(key); });
        });
}

void RetryUnfinishedClaims() {
    if (!Account()) return;
    const auto openKeys = Account()->openEmails;
    for (const std::int64_t key : openKeys) {
        if (BackendIdOf(key) != CurrentBackendId()) continue;
        const int id = MailIdOf(key);
        EmailManager::ChangeEmailState(id, 1);
        CareerStep::RunWhenIdle([id] { RequestRewards(id); });
    }
}
}  // namespace

void EmailClaims::ListenForNewMails() { EmailManager::NewMailListCallback() = &RetryUnfinishedClaims; }

void EmailClaims::ClaimRewards(int id) {
    EmailManager::ChangeEmailState(id, 1);
    CareerStep::RunWhenIdle([id] {
        if (!Account()) return;
        Account()->openEmails.Add(MailKeyOf(id));
        RequestRewards(id);
    });
}
