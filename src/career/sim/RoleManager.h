// The life of a golfer: creation, login and deletion, passing days, energy and form, and retirement. Also hands out the
// experience of rounds and the items of special offers.
#pragma once

#include "core/Singleton.h"
#include "data/conf/ConfEnumTypes.h"
#include "facade/Golfers.h"

class Date;
struct DateTime;

namespace GameLogic {
class RoleManager : public Singleton<RoleManager>, public IRoleManager {
public:
    static constexpr float kLowEnergy = 0.2f;  // of a full bar; below it, the feed has a reminder

    void CreateRole(const std::string& name, const std::string& icon, ConfPlayStyleEnum style, ConfCountryEnum country,
                    int clubId) override;
    void DeleteRole(int roleId) override;
    bool LoginRole(int roleId) override;
    AllottedExp NextExp(ConfAbilityEnum abilityId) override;
    void ModifyHp(int addhp) override;
    int AddFreeExp(int exp) override;
    void AddGameDay(int days) override;
    void Recover2Status(int status, bool diamond) override;
    int GetEnergy() override;
    void AddAds() override;
    int EnergyCD() override;
    bool IsEnergyFull() override;
    void SyncRolePoint(int point) override;
    void SelectTriggerGiftItem(int shopId, const OrderedSet<int>& itemIndexs) override;
    std::vector<ItemData> BuyTriggerGift(int shopId) override;
    OrderedSet<int> GetTriggerGiftIndexSet(int shopId) override;
    void ModifyStatus(int add) override;

    // Cooldowns that end on a day of the career. `cdType` is a key from GameCD, `time` is that day.
    bool CheckInCdTime(int cdType, const DateTime& now);  // whether the cooldown is still running
    void AddCdTime(int cdType, const Date& time, bool save);
    void CheckHP();      // warns in the feed if energy is low
    void CheckStatus();  // warns in the feed if form is low
    bool IsEnergyLow();
    bool IsFormLow();
    void DailyRefresh();
    void WeeklyRefresh();
    void Retire();

private:
    friend class Singleton<RoleManager>;
    RoleManager() = default;
};
}  // namespace GameLogic
