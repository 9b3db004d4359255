#include "facade/GrantOnce.h"

#include <optional>

#include "data/save/Account.h"
#include "data/save/DataManager.h"
#include "data/save/Role.h"
#include "data/save/SaveData.h"
#include "data/save/SaveSwitch.h"
#include "data/save/SaveTips.h"
#include "engine/base/Log.h"

namespace {
// Remembers the content of a record. Others hold pointers to the record, so only its content can be put back.
template <class Record>
class Former {
public:
    explicit Former(std::shared_ptr<Record> record) : record_(std::move(record)) {
        if (record_) content_ = *record_;
    }
    void PutBack() {
        if (record_) *record_ = std::move(*content_);
    }

private:
    std::shared_ptr<Record> record_;
    std::optional<Record> content_;
};
}  // namespace

bool IsGranted(const std::string& mark) {
    const auto& account = DataManager::Instance().gameData;
    return account && account->granted.contains(mark);
}

bool GrantOnce(const std::string& mark, const std::function<void()>& grant) {
    const DataManager& data = DataManager::Instance();
    if (!data.gameData) return false;
    // Without saving, the items would be lost at the next start, and nobody would send them again.
    if (SavingIsOff()) {
        TellPlayer("cs_save_write_failed");
        return false;
    }
    Former account(data.gameData);
    Former summary(data.roleMiniData);
    Former role(data.roleData);

    SaveHold hold;
    const bool granted = Border("grant", [&] {
        grant();
        data.gameData->granted.Add(mark);
        SaveData(*data.gameData);
    });
    if (granted && hold.Commit()) return true;
    if (granted) TellPlayer("cs_save_write_failed");
    account.PutBack();
    summary.PutBack();
    role.PutBack();
    return false;
}
