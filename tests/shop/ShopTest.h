// A golfer with a small shop, the built-in store and the built-in videos.
#pragma once

#include <gtest/gtest.h>

#include <nlohmann/json.hpp>

#include "career/Golfer.h"
#include "core/ActionManager.h"
#include "core/TimeUtils.h"
#include "engine/scene/Scene.h"
#include "facade/AdManager.h"
#include "facade/CareerStep.h"
#include "facade/RewardUtil.h"
#include "server/store/LocalStore.h"
#include "server/store/LocalVideos.h"
#include "services/ActivityManager.h"
#include "services/LocalServiceBehavior.h"
#include "services/ServiceFile.h"
#include "shop/LocalServiceWindows.h"
#include "shop/PurchaseManager.h"
#include "shop/VantorIAPManager.h"

// Tests change scene_, the local service behavior or the disk, buy something, and compare the
// golfer's goods with the orders in the store's file. StartProgram can be called again at any
// point: it replaces the store and the videos but keeps golfer_.
class ShopTest : public testing::Test {
protected:
    ShopTest() {
        // Goods in Reward are separated by a bar, and the last number of each is the count:
        // 1:2:5|3:900001:2 is 5 diamonds and 2 of item 900001.
        SetTable<ConfShop>(
            "Id,Type,PurchaseType,Price,Reward,ProductType,GooglePlayId\n1,1,1,$0.99,1:2:60,0,gems\n"
            "1001,1,2,$4.99,,1,noads\n1002,1,3,$9.99,1:2:100,0,pass\n4001,1,4,$9.99,1:2:5|3:900001:2,0,season\n"
            "5001,1,9,$1,1:2:5,0,odd\n5002,1,1,$1,,0,hollow\n");
        SetTable<ConfTriggerShop>(
            "Id,Type,IsPurchase,Price,Reward,SelfCount,ProductType,GooglePlayId\n"
            "1101,1,1,$4.99,5:500001:50|5:500002:50,1,0,clubs\n2001,2,1,$4.99,1:201:200,0,0,growth\n");
        SetTable<ConfPvpShop>(
            "Id,Type,PurchaseType,Price,Reward,ProductType,GooglePlayId\n7,1,1,$2,,0,league\n8,1,1,$3,,0,league2\n");
        // The season product is only of use during this event, which is set to end a day (86400
        // seconds) from now; the timestamp is in milliseconds.
        ActivityManager::RefreshActivityList(
            {{ActivityID::christmas, TimeUtils::UTCTimeStampByStartup() / 1000 + 86400}});
        RewardUtil::ShowRewardsCallback() = [this](const std::vector<ItemData>&) { ++popUps_; };
        StartProgram();
    }
    // The callbacks hold `this`, and the services point to members, while all of these settings
    // are global. They are reset here, before the members are destroyed, so that the next test
    // finds nothing of this one.
    ~ShopTest() override {
        ActivityManager::RefreshActivityList({});
        TheLocalServiceBehavior() = LocalServiceBehavior();
        TheLocalServiceWindows() = LocalServiceWindows();
        RewardUtil::ShowRewardsCallback() = [](const std::vector<ItemData>&) {};
        PurchaseManager::Start({});
        VantorIAPManager::InitVantorServices();
        SetAppStore(nullptr);
        SetVideoService(nullptr);
        Scene::Clear();
    }

    void StartProgram() {
        // Drops what the previous run had scheduled before its store and videos are destroyed
        // below.
        Scene::Clear();
        MainThreadQueue::Clear();
        SetAppStore((store_ = std::make_unique<LocalStore>()).get());
        SetVideoService((videos_ = std::make_unique<LocalVideos>()).get());
        PurchaseManager::Start(
            {[this](PurchaseConfigEnum table) {
                 // The league's table is granted only in "league" and the other tables only in
                 // "career". Any other scene, such as "loading", grants nothing. scene_ is read at
                 // each question, so a test can switch it without a restart.
                 return scene_ == (table == PurchaseConfigEnum::LGShop ? "league" : "career");
             },
             [this](const WaitCheckProduct& product, auto reply) { checkOrder_(product, std::move(reply)); }});
        VantorIAPManager::InitVantorServices();
        PurchaseManager::InitPurchase();
        Run(1);
    }
    void Run(double seconds) {
        // Ten times 0.1 adds up to slightly less than 1 in a double, so Run(1) makes 11 frames.
        for (double elapsed = 0; elapsed < seconds; elapsed += 0.1) Scene::RunFrame(0.1);
    }
    // Lists only what the golfer has, in a fixed order, for example "148 diamonds, 13 of 500001".
    std::string DescribeGoods() {
        std::string goods = std::to_string(golfer_.Account().Diamond()) + " diamonds";
        if (golfer_.Account().adFreeTime) goods += ", no ads";
        if (golfer_.Account().battlePassData.premiumUnlocked) goods += ", pass";
        if (golfer_.Account().grouthGiftPackBuyTime) goods += ", growth";
        if (golfer_.Role().XmasGiftBought) goods += ", season";
        for (const auto& [id, count] : golfer_.Account().golfShaft.shaftChip)
            goods += ", " + std::to_string(count) + " of " + std::to_string(id);
        return goods;
    }
    // Returns the number of orders in the store's file: all, or those in this state.
    int CountOrders(std::optional<StoreOrderState> state = {}) {
        int count = 0;
        // Reads the file and not store_, so orders made by another process count too. Without any
        // orders the result is 0.
        const auto file = ServiceFile::Read("Store");
        for (const auto& order : file.value("orders", nlohmann::json::array()))
            count += !state || order["state"] == static_cast<int>(*state);
        return count;
    }
    int CountOpenOrders() { return CountOrders(StoreOrderState::Pending); }
    void Buy(const std::string& product) {
        VantorIAPManager::Purchase(product);
        Run(1);
    }

    Golfer golfer_;
    std::unique_ptr<LocalStore> store_;
    std::unique_ptr<LocalVideos> videos_;
    std::string scene_ = "career";
    // The product and the reply function of each check, in the order sent. A test answers by
    // calling the reply, whenever and as often as it likes.
    std::vector<std::pair<std::string, PurchaseCallbacks::CheckReply>> sentChecks_;
    // Replaces the league's server, which checks orders.
    std::function<void(const WaitCheckProduct&, PurchaseCallbacks::CheckReply)> checkOrder_ =
        [this](auto& product, auto reply) { sentChecks_.push_back({product.productId, std::move(reply)}); };
    int popUps_ = 0;
};
