/*
 * Keeps account-wide state that belongs to no single golfer: the list of golfers, the shop's daily
 * limits and offers, permanent purchases and a few flags. Most methods change FastLink::GameData()
 * and save it at once; GenerateId and AddShopLimit with save off leave that to the caller. Daily
 * records carry their own expiry time and are renewed when someone next asks for them, so no timer
 * is involved. CheckVersionUpdate converts older club data when the version in the save differs
 * from the running one.
 */
#include "career/progression/GameManager.h"

#include <algorithm>

#include "career/progression/GolfShaftManager.h"
#include "career/progression/ItemManager.h"
#include "core/Numbers.h"
#include "core/RandUtil.h"
#include "core/TimeUtils.h"
#include "core/Version.h"
#include "data/conf/ConfConst.h"
#include "data/conf/ConfItems.h"
#include "data/conf/ConfigManger.h"
#include "data/save/Account.h"
#include "data/save/FastLink.h"
#include "data/save/Role.h"
#include "engine/base/Device.h"
#include "engine/base/Preferences.h"
#include "facade/ScopedSave.h"
#include "services/BuglyLogManager.h"
#include "services/Installation.h"

namespace GameLogic {
namespace {
constexpr const char* kReviewKey = "Golf_ReviewRate";

int UnixSeconds() { return ClampToInt(TimeUtils::Now()); }

std::vector<int> PickShopOffers(int type, std::size_t count) {
    std::vector<int> ids;
    for (const ConfShop& row : ConfTable<ConfShop>().GetList()) {
        if (row.Type == type) ids.push_back(row.Id);
    }
    Utility::Shuffle(ids);
    // Cutting the shuffled list gives different offers without repeats. The minimum matters when
    // the table has too few rows, as resize would otherwise fill the list with ids of 0.
    ids.resize(std::min(ids.size(), count));
    return ids;
}
}  // namespace

// ── saves of older versions ──

void GameManager::CheckVersionUpdate() {
    ::GameData& account = FastLink::GameData();
    const std::string& version = Device::Info().version;
    if (account.gameVersion == version) return;
    // Needs the old version, so it runs before the new one is stored. Once that is saved, later
    // starts with the same version return above.
    UpdateStarCountByVersion(account.gameVersion);
    account.gameVersion = version;
    SaveData(account);
}

void GameManager::UpdateStarCountByVersion(const std::string& oldGameVersionStr) {
    // Compares number by number, so 1.2.10 counts as newer than 1.2.8, which a comparison of the
    // texts would get wrong.
    if (VersionNumbers(oldGameVersionStr) >= std::vector<int>{1, 2, 8}) return;
    for (auto& [dbId, club] : FastLink::GameData().golfShaft.allShaft) {
        if (club.starCount2 != 0) continue;
        // A value of 0 marks a club that isn't converted yet, so even a club without stars gets 1.
        // From 2 stars on, the stars are multiplied by kStepsPerStar.
        club.starCount2 =
            club.starCount < 2 ? 1 : ClampToInt(std::int64_t{club.starCount} * GolfShaftManager::kStepsPerStar);
    }
    BuglyLogManager::AddCrashLog("UpdateStarCountByVersion");
}

// ── golfers ──

int GameManager::GenerateId() { return ++FastLink::GameData().recordIndex; }

void GameManager::AddPlayerId(int roleId) {
    ::GameData& account = FastLink::GameData();
    account.roleIds.push_back(roleId);
    account.lastPlayed = roleId;
    SaveData(account);
}

void GameManager::UpdateLastPlayId(int roleId) {
    FastLink::GameData().lastPlayed = roleId;
    SaveData(FastLink::GameData());
}

void GameManager::DeletePlayId(int roleId) {
    ::GameData& account = FastLink::GameData();
    const auto found = std::find(account.roleIds.begin(), account.roleIds.end(), roleId);
    if (found != account.roleIds.end()) account.roleIds.erase(found);
    // An id of 0 stands for no golfer.
    account.lastPlayed = account.roleIds.empty() ? 0 : account.roleIds.front();
    SaveData(account);
}

void GameManager::UnlockByVideo() {
    ++FastLink::GameData().unlocked;
    SaveData(FastLink::GameData());
}

// ── the device ──

std::string GameManager::GetUuid() { return Installation::Id(); }

// The calls of SaveOpenedReviewRate add up, and the total has to reach 2; with 1 this is still
// false.
bool GameManager::HasOpenedReviewRate() { return Preferences::GetInt(kReviewKey) > 1; }
void GameManager::SaveOpenedReviewRate(int addon) {
    Preferences::SetInt(kReviewKey, SumWithoutOverflow(Preferences::GetInt(kReviewKey), addon));
}

// ── the shop's day: it ends at midnight UTC by the start-up clock ──

LimitData GameManager::GetShopLimitData(int shopId) {
    const LimitData* limit = FastLink::GameData().shopLimitData.Find(shopId);
    if (limit && !TimeUtils::IsDayOver(limit->expiredTime)) return *limit;
    // A missing or expired record is answered with a fresh one that isn't stored. Only
    // AddShopLimit writes it to the account.
    return {.limitId = shopId, .count = 0, .expiredTime = TimeUtils::TomorrowZeroByStartup()};
}

void GameManager::AddShopLimit(int shopId, int count, bool save) {
    ::GameData& account = FastLink::GameData();
    // Starting from GetShopLimitData drops the count of a past day: 3 bought yesterday and 1 today
    // are stored as 1.
    LimitData limit = GetShopLimitData(shopId);
    limit.count = SumWithoutOverflow(limit.count, count);
    account.shopLimitData[shopId] = limit;
    if (save) SaveData(account);
}

bool GameManager::CheckShopLimit(int shopId, int limit, int count) {
    // True means that the purchase would go over the limit, and a limit of 0 means none. With a
    // limit of 5 and 4 bought, one more is allowed and two are not.
    return limit != 0 && limit < SumWithoutOverflow(GetShopLimitData(shopId).count, count);
}

void GameManager::CheckRefreshDailyShop() {
    ::GameData& account = FastLink::GameData();
    if (!TimeUtils::IsDayOver(account.dailyShopData.expiredTime)) return;
    const RandUtil::ScopedSeparateSources
        separateRandom;  // a look at the shop must not change the career's random numbers
    // Replaces the whole record, so the free box becomes available again together with the new
    // offers.
    account.dailyShopData = {.shopIds = PickShopOffers(2, ConfConst::DAILY_SHOP_ITEM_COUNT),
                             .expiredTime = TimeUtils::TomorrowZeroByStartup(),
                             .freeBallBoxCount = 0,
                             .ballShopIds = PickShopOffers(3, ConfConst::DAILY_BALL_SHOP_ITEM_COUNT)};
    SaveData(account);
}

const DailyShopData* GameManager::GetDailyShopData() {
    CheckRefreshDailyShop();
    // Points into the account and isn't a copy, so the next refresh changes what the caller sees
    // through it.
    return &FastLink::GameData().dailyShopData;
}

bool GameManager::IsHaveFreeBallBox() {
    CheckRefreshDailyShop();
    return FastLink::GameData().dailyShopData.freeBallBoxCount < 1;
}

std::optional<std::vector<ItemData>> GameManager::OpenFreeBallBox() {
    FastLink::RoleData();  // throws if there is no golfer to receive the rewards
    // This check also renews an expired day. It has to come before the count goes up, or the
    // refresh would set it back to 0.
    if (!IsHaveFreeBallBox()) return std::nullopt;
    ScopedSave scopedSave;
    ++FastLink::GameData().dailyShopData.freeBallBoxCount;
    return ItemManager::Instance().GrantBoxContents(ConfConst::BALL_SHOP_ADS_BOX_ID, 2,
                                                    ItemChangeReason::OpenBallShopBox);
}

// ── permanent purchases ──

bool GameManager::IsAdFree() {
    return FastLink::GameData().adFreeTime >= 1;  // bought for good, so the time is not compared with the clock
}
void GameManager::SetAdFree() {
    // The time serves as a mark that is at least 1; SetAdNotFree puts it back to 0. It is limited
    // to the range of an int, as a wrapped negative value would read as not bought.
    FastLink::GameData().adFreeTime = UnixSeconds();
    SaveData(FastLink::GameData());
}
void GameManager::SetAdNotFree() {
    FastLink::GameData().adFreeTime = 0;
    SaveData(FastLink::GameData());
}

void GameManager::SaveGrowthGiftPackBuyTime() {
    FastLink::GameData().grouthGiftPackBuyTime = UnixSeconds();
    SaveData(FastLink::GameData());
}
bool GameManager::IsGrowthGiftPackAvailable() { return FastLink::GameData().grouthGiftPackBuyTime < 1; }

void GameManager::UseAdFree() {
    ::GameData& account = FastLink::GameData();
    // Only the first call writes and saves; adFree is separate from the adFreeTime that IsAdFree
    // reads.
    if (account.adFree >= 1) return;
    account.adFree = 1;
    SaveData(account);
}
void GameManager::SaveWaitingIDFAResult() {
    FastLink::GameData().waitingIDFAResult = true;
    SaveData(FastLink::GameData());
}
void GameManager::SaveReceiveIDFAReward() {
    // Both flags change before the one save, so the account isn't saved as still waiting for a
    // reward it has received.
    FastLink::GameData().waitingIDFAResult = false;
    FastLink::GameData().receiveIDFAReward = true;
    SaveData(FastLink::GameData());
}
}  // namespace GameLogic
