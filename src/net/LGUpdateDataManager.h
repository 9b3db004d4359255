// The league player's records, as the league's server last sent them. Screens keep no references to them beyond a
// frame, and refresh on the events of ActionManager::UpdateData.
#pragma once

#include <utility>

#include "core/Singleton.h"
#include "data/conf/ConfEnumTypes.h"
#include "protocol/PlayerRecords.h"

class LGUpdateDataManager : public Singleton<LGUpdateDataManager> {
public:
    // Numbers in records that have not arrived yet are 0.
    const proto::UpdateData& UpdateData() const { return updateData_; }
    const proto::UpdateListData& UpdateListData() const { return updateListData_; }
    // Change the record immediately, so that screens show the player's choice before the server has replied.
    void SetIcon(const std::string& icon);
    void SetCountry(ConfCountryEnum country);
    // Returns the prizes that the server has granted without a request, and removes them here. The server sends a prize
    // again at the next login unless SendHaveRead has confirmed it.
    google::protobuf::RepeatedPtrField<proto::Gift> TakeGifts() {
        return std::exchange(*updateListData_.mutable_gift(), {});
    }

    void ClearAllCacheData();  // raises no event: screens keep what they show until the next login succeeds
    void OnNotifyDataChange(proto::RetCode retCode, const proto::NotifyDataChange& notifyDataChange);
    void DoRefreshUpdateData(const proto::UpdateData& newData);
    void DoRefreshUpdateListData(const proto::UpdateListData& newData);

    std::int64_t GetResouceCount(ConfPvpResourceEnum confPvpResourceEnum) const;
    bool IsMe(const proto::Role& role) const { return role.uid() == updateData_.role().uid(); }
    bool HasBattleGuide() const;  // true while the player still has to play the guided match

private:
    proto::UpdateData updateData_;
    proto::UpdateListData updateListData_;
};

// Instantiated once, in LGUpdateDataManager.cpp.
extern template class Singleton<LGUpdateDataManager>;
