#include "career/mail/EmailClaims.h"

#include "core/CodecUtils.h"
#include "core/GolfDebug.h"
#include "data/save/Account.h"
#include "data/save/DataManager.h"
#include "data/save/SaveData.h"
#include "data/save/SaveSwitch.h"
#include "data/save/SaveTips.h"
#include "facade/CareerStep.h"
#include "facade/GameLogic.h"
#include "facade/GrantOnce.h"
#include "facade/Refusal.h"
#include "facade/RewardUtil.h"
#include "services/EmailManager.h"
#include "services/ServerValidator.h"
#include "services/Settings.h"

namespace {
// The account, or null before it is loaded.
GameData* Account() { return DataManager::Instance().gameData.get(); }

// A number for the web backend: 0 for the game's own. Mail ids alone are not unique, because every backend counts its
// mails from 1.
std::int64_t Backend() {
    const Settings& settings = TheSettings();
    if (settings.webBackend.empty()) return 0;
    const std::string digest = CodecUtils::Md5(settings.webBackend + settings.accountKey);
    return 1 + static_cast<unsigned char>(digest[0]) * 0x7F + static_cast<unsigned char>(digest[1]) % 0x7F;
}

// A key holds the mail's id with the backend's number between its upper and lower 16 bits. Older saves contain keys of
// 32 bits, which have the same meaning for ids below 65,536.
std::int64_t KeyOf(int id) { return std::int64_t{id >> 16} << 32 | Backend() << 16 | (id & 0xFFFF); }
std::int64_t BackendOf(std::int64_t key) { return key >> 16 & 0xFFFF; }
int IdOf(std::int64_t key) { return static_cast<int>(key >> 32 << 16 | (key & 0xFFFF)); }

void End(std::int64_t key) {
    GameData* const account = Account();
    if (account && account->openEmails.Remove(key)) SaveData(*account);
}

// Grants the mail's rewards, and closes it. It stays open if there is no golfer to receive them, or if they cannot be
// saved.
void Grant(std::int64_t key, const std::string& rewards) {
    GameData* const account = Account();
    if (!account || !account->openEmails.contains(key)) return;
    const std::string mark = "mail/" + std::to_string(key);
    if (IsGranted(mark)) return End(key);
    auto items = RewardUtil::StrToItemDataList(rewards, "|", ":");
    if (!items.empty() && !DataManager::Instance().roleData) return;
    items = Refusal::WithoutLoss(items);
    const bool granted = GrantOnce(mark, [&] {
        if (!items.empty()) GameLogic::Item().AddItem(items, ItemChangeReason::Email, true);
        account->openEmails.Remove(key);
    });
    if (granted && !items.empty()) RewardUtil::ShowRewards()(items);
}

bool SaveAccount() {
    SaveHold hold;
    SaveData(*Account());
    if (hold.Commit()) return true;
    TellPlayer("cs_save_write_failed");
    return false;
}

// Requests the rewards. The backend then marks the mail as read, so the account, which lists it as open, is saved
// first. Otherwise a crash would lose the rewards.
void Ask(int id) {
    if (!Account() || SavingIsOff() || !SaveAccount()) return;
    ServerValidator::ReadEmail(
        id,
        [key = KeyOf(id)](const std::string& rewards) {
            CareerStep::WhenIdle([key, rewards] { Grant(key, rewards); });
        },
        [key = KeyOf(id)](bool refused) {
            GolfDebug::LogError("Receive email reward fail");
            if (refused) CareerStep::WhenIdle([key] { End(key); });
        });
}

void AskAgain() {
    if (!Account()) return;
    const auto open = Account()->openEmails;
    for (const std::int64_t key : open) {
        if (BackendOf(key) != Backend()) continue;
        const int id = IdOf(key);
        EmailManager::ChangeEmailState(id, 1);
        CareerStep::WhenIdle([id] { Ask(id); });
    }
}
}  // namespace

void EmailClaims::Install() { EmailManager::OnNewList() = &AskAgain; }

void EmailClaims::Close(int id) {
    EmailManager::ChangeEmailState(id, 1);
    CareerStep::WhenIdle([id] {
        if (!Account()) return;
        Account()->openEmails.Add(KeyOf(id));
        Ask(id);
    });
}
