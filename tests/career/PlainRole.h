// Just enough of the golfer's life for tests of what the golfer earns: date, energy, form and feed.
#pragma once

#include <algorithm>

#include "career/facade/GameLogic.h"
#include "core/Numbers.h"
#include "data/save/FastLink.h"
#include "data/save/Role.h"

class PlainRole : public GameLogic::IRoleManager {
public:
    void ModifyHp(int addhp) override {
        int& energy = FastLink::RoleData().energy;
        // Energy stays between 0 and 200: 190 plus 30 gives 200, and 10 minus 30 gives 0.
        energy = std::clamp(CappedSum(energy, addhp), 0, 200);
    }
    int GetEnergy() override { return FastLink::RoleData().energy; }
    void ModifyStatus(int add) override {
        int& status = FastLink::RoleData().status;
        // The lower limit is 30, not 0: a status of 35 that loses 10 ends at 30.
        status = std::clamp(CappedSum(status, add), 30, 100);
    }
    void AddAds() override { GameLogic::Achv().DoAchvUpdate(ConfAchvTriggerEnum::WATCH_ADS, 1, true); }
    void AddGameDay(int days) override { FastLink::RoleData().today = FastLink::Today().AddDays(days); }
};

class PlainFeed : public GameLogic::IMessageManager {
public:
    bool AddMessage(const MessageBase& message, bool) override {
        // The message is added at the end whatever the second argument is, and the result is true
        // each time.
        FastLink::RoleData().messageList.push_back(message);
        return true;
    }
};
