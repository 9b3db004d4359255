#include "career/mail/EmailClaims.h"

#include "core/GolfDebug.h"
#include "data/save/Account.h"
#include "data/save/DataManager.h"
#include "data/save/SaveData.h"
#include "data/save/SaveSwitch.h"
#include "data/save/SaveTips.h"
#include "facade/CareerStep.h"
#include "facade/GameLogic.h"
#include "facade/GrantOnce.h"
#include "facade/RewardUtil.h"
#include "services/EmailManager.h"
#include "services/ServerValidator.h"

namespace {
// The account's, or null before it is loaded.
GameData* Account() { return DataManager::Instance().gameData.get(); }

void End(int id) {
    GameData* const account = Account();
    if (account && account->openEmails.Remove(id)) SaveData(*account);
}

// Without a golfer, and while the disk is full, the mail stays open.
void Grant(int id, const std::string& rewards) {
    GameData* const account = Account();
    if (!account || !account->openEmails.contains(id)) return;
    const std::string mark = "mail/" + std::to_string(id);
    if (IsGranted(mark)) return End(id);
    const auto items = RewardUtil::StrToItemDataList(rewards, "|", ":");
    if (!items.empty() && !DataManager::Instance().roleData) return;
    const bool granted = GrantOnce(mark, [&] {
        if (!items.empty()) GameLogic::Item().AddItem(items, ItemChangeReason::Email, true);
        account->openEmails.Remove(id);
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

// The backend counts the mail as read from here on: so it is asked only once the disk knows that it is open.
void Ask(int id) {
    if (!Account() || SavingIsOff() || !SaveAccount()) return;
    ServerValidator::ReadEmail(
        id, [id](const std::string& rewards) { CareerStep::WhenIdle([id, rewards] { Grant(id, rewards); }); },
        [id](bool refused) {
            GolfDebug::LogError("Receive email reward fail");
            if (refused) CareerStep::WhenIdle([id] { End(id); });
        });
}

void AskAgain() {
    if (!Account()) return;
    const OrderedSet<int> open = Account()->openEmails;
    for (const int id : open) {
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
        Account()->openEmails.Add(id);
        Ask(id);
    });
}
