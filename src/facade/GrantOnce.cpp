#include "facade/GrantOnce.h"

#include <optional>

#include "data/save/Account.h"
#include "data/save/DataManager.h"
#include "data/save/Role.h"
#include "data/save/SaveData.h"
#include "data/save/SaveNotices.h"
#include "data/save/SaveSwitch.h"
#include "engine/base/Log.h"

namespace {
// Remembers the content of a record. Other code holds pointers to the record, so only its content can be restored.
template <class Record>
class RecordBackup {
public:
    explicit RecordBackup(std::shared_ptr<Record> record) : record_(std::move(record)) {
        if (record_) content_ = *record_;
    }
    void Restore() {
        if (record_) *record_ = std::move(*content_);
    }

private:
    std::shared_ptr<Record> record_;
    std::optional<Record> content_;
};
}  // namespace

bool IsGranted(const std::string& grantKey) {
    const auto& account = DataManager::Instance().gameData;
    return account && account->granted.contains(grantKey);
}

bool GrantOnce(const std::string& grantKey, const std::function<void()>& grant) {
    const DataManager& data = DataManager::Instance();
    if (!data.gameData) return false;
    // If saving is disabled, the items would be lost at the next start, and nobody would send them again.
    if (IsSavingDisabled()) {
        ShowSaveNotice("cs_save_write_failed");
        return false;
    }
    RecordBackup account(data.gameData);
    RecordBackup summary(data.roleMiniData);
    RecordBackup role(data.roleData);

    SaveTransaction transaction;
    const bool granted = RunAndLogErrors("grant", [&] {
        grant();
        data.gameData->granted.Add(grantKey);
        SaveData(*data.gameData);
    });
    if (granted && transaction.Commit()) return true;
    if (granted) ShowSaveNotice("cs_save_write_failed");
    account.Restore();
    summary.Restore();
    role.Restore();
    return false;
}
