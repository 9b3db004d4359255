/*
 * Runs a golfer's life from creation through login to retirement or deletion, and keeps the daily
 * values: energy, form, free experience, career date, cooldowns and chosen gift items. Energy
 * recovers in real time, yet is stored only as an amount and the time of its last change;
 * GetEnergy works out the present value, so the stored amount alone may be out of date. Form, by
 * contrast, changes only through explicit calls. Apart from creation, login and deletion, the
 * methods work on the loaded golfer. Some save at once, while others, such as ModifyHp,
 * ModifyStatus and AddGameDay, leave that to the caller.
 */
#include "career/sim/RoleManager.h"

#include <algorithm>

#include "career/sim/Messages.h"
#include "career/sim/WorldPointManager.h"
#include "core/ActionManager.h"
#include "core/DevelopManager.h"
#include "core/GameConst.h"
#include "core/GolfDebug.h"
#include "core/Numbers.h"
#include "core/TimeUtils.h"
#include "data/conf/ConfConst.h"
#include "data/conf/ConfGoalEnums.h"
#include "data/conf/ConfHonorEnums.h"
#include "data/conf/ConfItems.h"
#include "data/conf/ConfPeople.h"
#include "data/conf/ConfStoryEnums.h"
#include "data/conf/ConfigManger.h"
#include "data/save/Account.h"
#include "data/save/DataManager.h"
#include "data/save/FastLink.h"
#include "data/save/Role.h"
#include "data/save/SaveData.h"
#include "facade/Belongings.h"
#include "facade/CareerStep.h"
#include "facade/Goals.h"
#include "facade/News.h"
#include "facade/Refusal.h"
#include "facade/RewardUtil.h"
#include "facade/Training.h"
#include "services/ReportLogManager.h"

namespace {
// The timestamps count milliseconds, while the constant is in seconds.
constexpr std::int64_t kMillisecondsPerEnergy = ConfConst::HP_RECOVER_SECONDS * 1000;

// Takes 64 bits so that the energy recovered over a very long absence is cut to the limit before
// it is narrowed to int.
int ClampEnergy(std::int64_t energy) {
    return static_cast<int>(std::clamp<std::int64_t>(energy, 0, ConfConst::INIT_MAX_HP));
}

// The most recent first of September.
Date CareerStart() {
    const DateTime now = TimeUtils::UTCNowByStartup();
    const Date start(now.Year(), ConfConst::USER_BIRTH_MONTH, ConfConst::USER_BIRTH_DAY);
    // In March this year's September is still ahead, so the career starts in last year's. On the
    // first of September itself, it starts that day.
    return start > Date(now) ? start.AddYears(-1) : start;
}

// Without a free choice (`SelfCount` below 1) the buyer gets the whole reward, otherwise only the
// selected items.
std::vector<ItemData> PurchasedItems(const ConfTriggerShop& row, const OrderedSet<int>* chosenIndexes) {
    std::vector<ItemData> items = RewardUtil::StrToRewardList(row.Reward);
    if (row.SelfCount < 1) return items;
    std::vector<ItemData> chosen;
    for (int i = 0; i < static_cast<int>(items.size()); ++i) {
        // If no selection was stored, the first items count as chosen: with a `SelfCount` of 2
        // these are indexes 0 and 1.
        if (chosenIndexes ? chosenIndexes->contains(i) : i < row.SelfCount) chosen.push_back(items[i]);
    }
    return chosen;
}

// Checked before a warning is created, because creating one uses up a text variant even if nobody reads it.
bool IsInFeed(MessageType type) {
    // Handled and expired messages count too, so a new warning has to wait until the old one is
    // removed from the feed.
    return std::ranges::count(FastLink::RoleData().messageList, type, &MessageBase::MsgType) > 0;
}

// Settles the affairs of a retired golfer. Payments for future rounds are refunded, because the account's other golfers
// can use the diamonds. Energy and form are filled for good, so that nothing asks the player to restore them.
void SettleRetirement() {
    // LoginRole repeats all this at each login of a retired golfer, so every step must bear being
    // run again.
    GameLogic::Train().Retire();
    GameLogic::Item().EndAndRefundExpBuff();
    FastLink::RoleData().energy = ConfConst::INIT_MAX_HP;
    FastLink::RoleData().status = ConfConst::MAX_STATUS;
}
}  // namespace

namespace GameLogic {
void RoleManager::CreateRole(const std::string& name, const std::string& icon, ConfPlayStyleEnum style,
                             ConfCountryEnum country, int clubId) {
    // DeleteRole and LoginRole begin this way too: the step is finished before the loaded golfer
    // can change.
    CareerStep::Finish();
    SaveTransaction transaction;
    auto summary = std::make_shared<RoleMiniData>();
    auto role = std::make_shared<RoleData>();
    const int id = Game().GenerateId();
    GolfDebug::Log("创建角色id", id);
    summary->icon = icon;
    summary->roleId = id;
    summary->name = name;
    summary->style = style;
    summary->country = country;
    summary->clubId = clubId;
    summary->createTime = TimeUtils::GetNowUtcTameStampEx();
    summary->age = ConfConst::USER_BEGIN_AGE;
    // Has to come before the calls below that work on the loaded golfer, such as AddMessage.
    // `role` is filled in afterwards through the shared pointer.
    DataManager::Instance().AddRoleData(summary, role);

    role->roleId = id;
    // The birth date is the first day of the career, not a date that matches the age. AddGameDay
    // adds the years since then to the beginning age.
    role->birthDate = role->today = CareerStart();
    role->cdTime[GameCD::INJURED] = role->today.AddDays(GameConst::NEWBIE_INJURED_CD);
    // A new golfer starts inside this cooldown, so CheckUserChoose brings no life event until it
    // ends.
    role->cdTime[GameCD::USER_CHOOSE] = role->today.AddDays(GameConst::NEWBIE_USER_CHOOSE_CD);
    // Copies the account's count of retirements so far; Retire raises the account's count but not
    // this copy.
    role->retireCount = FastLink::GameData().rebirthCount;
    role->energy = ConfConst::INIT_MAX_HP;
    role->status = ConfConst::INIT_STATUS;
    Ability().InitData(role->retireCount);
    Train().InitData(style);

    const ConfTeam* club = ConfTable<ConfTeam>().GetByID(clubId);
    // The message takes its dates from the career's today, which must be set by now. An unknown
    // club leaves its name empty.
    Message().AddMessage(Messages::CommonText(ConfMainMsgEnum::playerStarted, {name, club ? club->Name : ""}), false);
    Honor().LogHonor(ConfHonorEnum::CGL_PLAYER, true);
    Game().AddPlayerId(id);
    SaveData(*role);
    SaveData(*summary);
    transaction.CommitOrNotifyPlayer();
}

void RoleManager::DeleteRole(int roleId) {
    CareerStep::Finish();
    SaveTransaction transaction;
    // An unsuccessful deletion leaves before the commit and without raising the event.
    if (!DataManager::Instance().DeleteRoleData(roleId)) return;
    Game().DeletePlayId(roleId);
    transaction.CommitOrNotifyPlayer();
    // Raised after the commit, so that listeners run when the deletion has been completed.
    ActionManager::Role::AfterDeleteRecord.Raise();
}

bool RoleManager::LoginRole(int roleId) {
    CareerStep::Finish();
    if (!DataManager::Instance().ChangeRole(roleId)) return false;
    // The last update must not be in the future, as after the device's clock was set back: energy would seem to be lost
    // until the clock has caught up.
    auto& energyUpdate = FastLink::RoleData().energyUpdate;
    energyUpdate = std::min(energyUpdate, TimeUtils::UTCTimeStampByStartup());
    Game().UpdateLastPlayId(roleId);
    // ModifyHp asks TalentMgr for the energy reduction, so the effects must belong to the golfer
    // who has just been loaded.
    TalentMgr().LoadAllTalentEffects();
    if (FastLink::RoleMiniData().isRetire) SettleRetirement();  // older versions didn't do this at retirement
    XmasMgr().TryResetXmas(TimeUtils::UtcNow());
    XmasMgr().FinishTask(ConfXmasTaskEnum::LOGIN);
    return true;
}

// Hands out one share of the free experience per call. With 100 points and three steps left, the
// shares are 33, 33 and 34: each call divides what remains, and the last one takes the rest, so
// rounding loses nothing. AddFreeExp sets the number of steps; once they are used up, the result
// is empty.
AllottedExp RoleManager::NextExp(ConfAbilityEnum abilityId) {
    int& remainingSteps = DataManager::Instance().expTimes;
    if (remainingSteps < 1) return {};
    int& freeExp = FastLink::RoleData().freeExp;
    const int before = freeExp, share = freeExp / remainingSteps;
    freeExp -= share;
    --remainingSteps;
    return {.levelsGained = Ability().AddAbilityExp(abilityId, share, true),
            .freeExpBefore = before,
            .freeExpAfter = before - share};
}

void RoleManager::ModifyHp(int addhp) {
    RoleData* role = DataManager::Instance().roleData.get();
    // The development switch stops gains as well as costs.
    if (!role || addhp == 0 || DevelopManager::Instance().notUseEnergy.CheckBool()) return;
    if (addhp < 0) {
        // Talents lower costs but not gains. A cost of 10 with a ratio of 0.25 gives 7.5, cut to
        // 7; at least 1 point is charged.
        const float cost = (1 - TalentMgr().GetEnergyReduceRatio()) * -static_cast<float>(addhp);
        addhp = -std::max(1, TruncateToInt(cost));
    }
    // Includes what has recovered since the last change: with 40 stored, 5 recovered and a cost of
    // 7, the new amount is 38. It must be read before the timestamp moves.
    const int oldEnergy = GetEnergy();
    role->energy = ClampEnergy(std::int64_t{oldEnergy} + addhp);
    GolfDebug::Log("ModifyHp:", addhp, " old:", oldEnergy, " new:", role->energy);
    // The recovered points are now part of the stored amount and would count twice if the old time
    // stayed.
    role->energyUpdate = TimeUtils::UTCTimeStampByStartup();
}

int RoleManager::AddFreeExp(int exp) {
    // Starts a full set of steps for NextExp. Experience left from before stays in the pool and is
    // shared out again with the new.
    DataManager::Instance().expTimes = GameConst::EXP_TIMES;
    return FastLink::RoleData().freeExp += exp;
}

void RoleManager::AddGameDay(int days) {
    RoleData& role = FastLink::RoleData();
    role.today = role.today.AddDays(days);
    const Date birth = role.birthDate, today = role.today;
    const bool isBeforeBirthday =
        today.Month() < birth.Month() || (today.Month() == birth.Month() && today.Day() < birth.Day());
    // The flag takes off one year until the birthday is reached. With a birth date in September,
    // the following March gives 1 - 1 = 0 years more and the next September 1.
    FastLink::RoleMiniData().age = ConfConst::USER_BEGIN_AGE + today.Year() - birth.Year() - isBeforeBirthday;
    XmasMgr().CheckDate(today);
}

// Sets form to the given value without the limits that ModifyStatus applies, so the caller must
// pass one within range. Only a recovery with `diamond` counts for the achievement.
void RoleManager::Recover2Status(int status, bool diamond) {
    FastLink::RoleData().status = status;
    if (diamond) Achv().DoAchvUpdate(ConfAchvTriggerEnum::RECOVER_STATUS, 1, true);
    SaveData(FastLink::RoleData());
}

int RoleManager::GetEnergy() {
    const RoleData& role = FastLink::RoleData();
    // Only whole points count. At 300 seconds per point, 40 stored and 1000 seconds passed give
    // 43. Nothing is written back, so reading doesn't disturb the recovery.
    return ClampEnergy(role.energy + (TimeUtils::UTCTimeStampByStartup() - role.energyUpdate) / kMillisecondsPerEnergy);
}

void RoleManager::AddAds() { Achv().DoAchvUpdate(ConfAchvTriggerEnum::WATCH_ADS, 1, true); }

// Seconds until energy is full, 0 if it already is.
int RoleManager::EnergyCD() {
    if (GetEnergy() == ConfConst::INIT_MAX_HP) return 0;
    const RoleData& role = FastLink::RoleData();
    // Counts from the stored amount and its time, not from GetEnergy, whose value already includes
    // the time passed. At 300 seconds per point, 98 of 100 stored and 200 seconds passed leave 600
    // - 200 = 400.
    const std::int64_t fullTime = role.energyUpdate + (ConfConst::INIT_MAX_HP - role.energy) * kMillisecondsPerEnergy;
    return static_cast<int>((fullTime - TimeUtils::UTCTimeStampByStartup()) / 1000);
}

bool RoleManager::IsEnergyFull() { return GetEnergy() >= ConfConst::INIT_MAX_HP; }
void RoleManager::SyncRolePoint(int point) { FastLink::RoleMiniData().point = point; }

// Stores the choice that BuyTriggerGift reads later. The indexes are positions in the gift's
// reward list, from 0.
void RoleManager::SelectTriggerGiftItem(int shopId, const OrderedSet<int>& itemIndexs) {
    const ConfTriggerShop* row = ConfTable<ConfTriggerShop>().GetByID(shopId);
    if (!row || row->SelfCount == 0) return;
    // A selection of the wrong size is refused, and an earlier one stays in place.
    if (static_cast<int>(itemIndexs.size()) != row->SelfCount) {
        GolfDebug::LogError("触发礼包自选物品数量不匹配");
        return;
    }
    FastLink::RoleData().TriggerGiftItems[shopId] = itemIndexs;
    SaveData(FastLink::RoleData());
}

std::vector<ItemData> RoleManager::BuyTriggerGift(int shopId) {
    const ConfTriggerShop* row = ConfTable<ConfTriggerShop>().GetByID(shopId);
    if (!row) {
        GolfDebug::LogError("RoleManager , BuyTriggerGift , no ConfTriggerShop row, id = ", shopId);
        return {};
    }
    SaveTransaction transaction;
    const std::vector<ItemData> rewards =
        Refusal::ReplaceUnusableWithDiamonds(PurchasedItems(*row, FastLink::RoleData().TriggerGiftItems.Find(shopId)));
    // For these gifts no price is taken here; the others are exchanged for their `Price`.
    if (row->IsPurchase) {
        Item().AddItem(rewards, ItemChangeReason::TriggerGiftReward, true);
    } else if (!Item().ExchangeItem(RewardUtil::StrToRewardList(row->Price), rewards, ItemChangeReason::BuyShop)) {
        // The exchange failed: the sale message stays open and nothing is committed. An empty
        // result tells the caller so.
        return {};
    }
    Message().SetHandleMessageByType(MessageType::GIFT_SALE, true);
    transaction.CommitOrNotifyPlayer();
    return rewards;
}

OrderedSet<int> RoleManager::GetTriggerGiftIndexSet(int shopId) {
    return FastLink::RoleData().TriggerGiftItems.Get(shopId);
}

void RoleManager::ModifyStatus(int add) {
    RoleData* role = DataManager::Instance().roleData.get();
    if (!role || add == 0) return;
    // Adds in 64 bits, so that even an extreme `add` can't overflow before the limits apply.
    role->status = static_cast<int>(
        std::clamp<std::int64_t>(std::int64_t{role->status} + add, ConfConst::MIN_STATUS, ConfConst::MAX_STATUS));
}

bool RoleManager::CheckInCdTime(int cdType, const DateTime& now) {
    const DateTime* end = FastLink::RoleData().cdTime.Find(cdType);
    // The end itself is already free, and a type without an entry isn't in cooldown.
    return end && now < *end;
}

void RoleManager::AddCdTime(int cdType, const Date& time, bool save) {
    // Replaces an existing end, even a later one, and doesn't add to it.
    FastLink::RoleData().cdTime[cdType] = time;
    if (save) SaveData(FastLink::RoleData());
}

bool RoleManager::IsEnergyLow() { return static_cast<float>(GetEnergy()) / ConfConst::INIT_MAX_HP < kLowEnergy; }

void RoleManager::CheckHP() {
    // `distinct` can stay false, because IsInFeed has already ruled out a second warning.
    if (IsEnergyLow() && !IsInFeed(MessageType::HP_NOT_ENOUGH)) Message().AddMessage(Messages::HpNotEnough(), false);
}

// Form at exactly 60 percent isn't low. MessageManager::IsOutdated uses the same test, so a
// warning disappears from the main list once form is back at this mark.
bool RoleManager::IsFormLow() { return static_cast<float>(FastLink::RoleData().status) / ConfConst::MAX_STATUS < 0.6f; }

void RoleManager::CheckStatus() {
    if (IsFormLow() && !IsInFeed(MessageType::STATUS_BAD)) Message().AddMessage(Messages::StatusBad(), false);
}

void RoleManager::DailyRefresh() {
    CheckHP();
    CheckStatus();
}

void RoleManager::WeeklyRefresh() { WorldPointManager::Instance().AddWorldPointWeek(); }

// The flag is saved first: if the rest is cut short, the next login sees it and settles the
// retirement. The raised `rebirthCount` passes to the next golfer in CreateRole.
void RoleManager::Retire() {
    FastLink::RoleMiniData().isRetire = true;
    SaveData(FastLink::RoleMiniData());
    FastLink::GameData().rebirthCount += 1;
    SaveData(FastLink::GameData());
    Message().AddMessage(Messages::PlayerRetire(), false);
    SettleRetirement();
    Achv().DoAchvUpdate(ConfAchvTriggerEnum::RETIRE, 1, true);
    ReportLogManager::LogPlayerRetire();
}
}  // namespace GameLogic
