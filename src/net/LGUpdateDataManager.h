// The league player's records as the game server last told them. Screens read them where they lie, never keep them over
// a frame, and draw anew on the events of ActionManager::UpdateData.
#pragma once

#include <utility>

#include "core/Singleton.h"
#include "protocol/PlayerRecords.h"

class LGUpdateDataManager : public Singleton<LGUpdateDataManager> {
public:
    // An unfilled record reads as zeros.
    const proto::UpdateData& UpdateData() const { return updateData_; }
    const proto::UpdateListData& UpdateListData() const { return updateListData_; }
    // What the player chose for himself is shown before the server has heard of it.
    void SetIcon(const std::string& icon);
    void SetCountry(ConfCountryEnum country);
    // What the server paid without being asked. It is told once, and comes back with a login if the server doesn't hear
    // that it was.
    google::protobuf::RepeatedPtrField<proto::Gift> TakeGifts() {
        return std::exchange(*updateListData_.mutable_gift(), {});
    }

    void ClearAllCacheData();  // raises no event: a screen keeps what it shows until the next login has answered
    void OnNotifyDataChange(proto::RetCode retCode, const proto::NotifyDataChange& notifyDataChange);
    void DoRefreshUpdateData(const proto::UpdateData& newData);
    void DoRefreshUpdateListData(const proto::UpdateListData& newData);

    std::int64_t GetResouceCount(ConfPvpResourceEnum confPvpResourceEnum) const;
    bool IsMe(const proto::Role& role) const { return role.uid() == updateData_.role().uid(); }
    bool HasBattleGuide() const;  // the guided first battle is still to be played

private:
    proto::UpdateData updateData_;
    proto::UpdateListData updateListData_;
};

// Made once, in LGUpdateDataManager.cpp.
extern template class Singleton<LGUpdateDataManager>;
