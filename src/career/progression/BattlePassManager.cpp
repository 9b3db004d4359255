/*
 * Runs the account's pass from battlePassData: points decide which levels are reached, and two
 * lists of level numbers record what was claimed on the free and the premium side. The claiming
 * methods and the check for open rewards go through ClaimableRewards, so they agree on what can be
 * had. A round doesn't end by the clock alone: StartNextRoundIfDue also waits until the reached
 * rewards are claimed. GetBattlePass and UnlockBattlePassPremium call it before they use the data,
 * while the other methods work with the round as it is.
 */
#include "career/progression/BattlePassManager.h"

#include <algorithm>

#include "core/ActionManager.h"
#include "core/CodecUtils.h"
#include "core/GolfDebug.h"
#include "core/Numbers.h"
#include "core/TimeUtils.h"
#include "core/Utility.h"
#include "data/conf/ConfConst.h"
#include "data/conf/ConfGoals.h"
#include "data/conf/ConfigManger.h"
#include "data/conf/GoalRules.h"
#include "data/save/Account.h"
#include "data/save/FastLink.h"
#include "engine/base/Log.h"
#include "facade/Belongings.h"
#include "facade/CareerStep.h"
#include "facade/Golfers.h"
#include "facade/Refusal.h"
#include "facade/RewardUtil.h"
#include "facade/ScopedSave.h"
#include "facade/Training.h"

namespace GameLogic {
namespace {
BattlePassData& PassData() { return FastLink::GameData().battlePassData; }

bool HasLevel(const std::vector<int>& levels, int level) {
    return std::find(levels.begin(), levels.end(), level) != levels.end();
}

// Keeps the order of the table. GetNowLevelConfig stops at the first level that isn't reached, so
// the rows of a round have to stand in rising order of Point.
std::vector<const ConfBattlePassReward*> RewardRows(int round) {
    std::vector<const ConfBattlePassReward*> rows;
    for (const ConfBattlePassReward& row : ConfTable<ConfBattlePassReward>().GetList()) {
        if (row.Round == round) rows.push_back(&row);
    }
    return rows;
}

// The values are also the positions that ClaimBattlePassReward accepts from its callers, so they
// can't be renumbered on their own.
enum PassSide { kFree = 1, kPremium = 2 };

// Players who have bought “No more breaks” need none.
bool NeedsVideo(const ConfBattlePassReward& row) { return row.AdsClaim != 0 && !Game().IsAdFree(); }

// Returns the level's free or premium rewards if the player could claim them now, otherwise none.
std::vector<ItemData> ClaimableRewards(const ConfBattlePassReward& row, PassSide side) {
    const BattlePassData& data = PassData();
    const bool isPremium = side == kPremium;
    const bool isClaimed = HasLevel(isPremium ? data.premiumRewards : data.normalRewards, row.Level);
    // An empty result has several causes: the level isn't reached, it is already claimed, the
    // premium side is locked, or the golfer can use nothing from it at the moment.
    if (row.Point > data.point || isClaimed || (isPremium && !data.premiumUnlocked)) return {};
    return BattlePassManager::Instance().GetObtainableRewards(row, isPremium);
}

std::vector<ItemData> ClaimRewards(const ConfBattlePassReward& row, PassSide side, bool save) {
    std::vector<ItemData> items = ClaimableRewards(row, side);
    // Nothing obtainable also means nothing marked, so a reward that doesn't fit now can still be
    // claimed later.
    if (items.empty()) return items;
    const ScopedSave scopedSave;
    (side == kPremium ? PassData().premiumRewards : PassData().normalRewards).push_back(row.Level);
    Item().AddItem(items, ItemChangeReason::BattlePassReward, save);
    return items;
}
}  // namespace

// ── levels ──

std::vector<const ConfBattlePassReward*> BattlePassManager::GetBattlePassRewardList() {
    const auto& table = ConfTable<ConfBattlePassReward>().GetList();
    // Round 0 means that no round has started yet, so there are no levels to show.
    if (PassData().round == 0 || table.empty()) return {};
    auto rows = RewardRows(PassData().round);
    return rows.empty() ? RewardRows(table.back().Round) : rows;  // empty: the table no longer has this round
}

const ConfBattlePassReward* BattlePassManager::GetBattlePassRewardConfig(int level) {
    for (const auto* row : GetBattlePassRewardList()) {
        if (row->Level == level) return row;
    }
    return nullptr;
}

const ConfBattlePassReward* BattlePassManager::GetNowLevelConfig() {
    // Stays null while the points are below the first level. With levels at 100 and 250, 120
    // points give the level at 100 here and the one at 250 in GetNextLevelConfig.
    const ConfBattlePassReward* reachedLevel = nullptr;
    for (const auto* row : GetBattlePassRewardList()) {
        if (row->Point > PassData().point) break;
        reachedLevel = row;
    }
    return reachedLevel;
}

// At the highest level this returns the last row again.
const ConfBattlePassReward* BattlePassManager::GetNextLevelConfig() {
    const auto rows = GetBattlePassRewardList();
    for (const auto* row : rows) {
        if (row->Point > PassData().point) return row;
    }
    return rows.empty() ? nullptr : rows.back();
}

// ── points and rounds ──

void BattlePassManager::AddPoint(int point, bool save) {
    BattlePassData& data = PassData();
    // Points earned before the first round or after the end are dropped, not kept for the next
    // round.
    if (data.round == 0 || data.endTime <= TimeUtils::UTCNowByStartup()) return;
    const float ratio = TalentMgr().GetBattlePassPtAddRatio();
    // The talent bonus is cut to whole points: 25 points with a ratio of 0.1 are 27.5 and add 27.
    data.point = SumWithoutOverflow(data.point, TruncateToInt((1.0f + ratio) * static_cast<float>(point)));
    if (save) SaveData(FastLink::GameData());
    ActionManager::BattlePass::OnPointChange.RaiseLater();
}

void BattlePassManager::GetBattlePass(std::function<void(BattlePassData&)> successCallback) {
    CareerStep::RunWhenIdle(
        [this, successCallback = std::move(successCallback)] {  // a running career step may add points
            // Comes before the callback, so that the caller gets the data of the new round if the
            // old one could be closed. As the step may have to wait, callers can't rely on the
            // callback having run when this method returns.
            StartNextRoundIfDue(TimeUtils::ServerNow());
            if (successCallback) successCallback(PassData());
        });
}

void BattlePassManager::StartNextRoundIfDue(const DateTime& now) {
    BattlePassData& data = PassData();
    // With rounds of 27 days, an end that lies 32 days ahead is cut to 27 days from now.
    const DateTime latestEnd = now + TimeSpan::FromSeconds(ConfConst::BATTLE_PASS_DURATION);
    data.endTime = std::min(data.endTime, latestEnd);  // the end may have been set while the clock was ahead
    if (data.round != 0 && data.endTime >= now) return;

    int freeCount = 0, premiumCount = 0, unclaimedFree = 0, unclaimedPremium = 0, returnPoint = 0;
    for (const auto* row : RewardRows(data.round)) {
        if (row->Point > data.point) continue;
        // Each reached level overwrites the value, so the highest one decides with how many points
        // the next round starts.
        returnPoint = row->ReturnPoint;
        // A free reward that needs a video doesn't hold up the next round, and is lost when that
        // starts.
        if (!row->Reward1.empty() && !NeedsVideo(*row)) {
            ++freeCount;
            // The pass is over at this point, so ClaimableRewards offers diamonds for what the
            // golfer can't use. A reward that didn't fit during the round therefore counts as
            // unclaimed here.
            unclaimedFree += !ClaimableRewards(*row, kFree).empty();
        }
        if (!row->Reward2.empty()) {
            ++premiumCount;
            // While the premium side is locked, ClaimableRewards returns nothing, so rewards that
            // the player hasn't paid for don't delay the next round.
            unclaimedPremium += !ClaimableRewards(*row, kPremium).empty();
        }
    }
    if (unclaimedFree > 0) {
        return GolfDebug::Log("BattlePass Refresh, NormalRewardsCount: ", freeCount, " > ", freeCount - unclaimedFree);
    }
    if (unclaimedPremium > 0) {
        return GolfDebug::Log("BattlePass Refresh, PremiumRewardsCount: ", premiumCount, " > ",
                              premiumCount - unclaimedPremium);
    }

    if (!RewardRows(data.round + 1).empty()) ++data.round;  // the last round of the table repeats
    data.point = returnPoint;
    // The lists hold level numbers without their round. If they were kept, the same levels of the
    // new round would count as claimed.
    data.normalRewards.clear();
    data.premiumRewards.clear();
    data.premiumUnlocked = data.paidPasses > 0;
    // Uses up one pass that was paid in advance: 2 become 1 and the premium side opens, while 0
    // stays 0 and it remains locked. The flag has to be set first, as it is the amount subtracted.
    data.paidPasses -= data.premiumUnlocked;
    data.endTime = latestEnd;
    SaveData(FastLink::GameData());
    ActionManager::BattlePass::OnPointChange.RaiseLater();
}

void BattlePassManager::SetNowBattlePassExpire() {
    // Changes only the end. Round, points and claims stay until StartNextRoundIfDue moves on, so
    // open rewards can still be claimed.
    PassData().endTime = {};
    SaveData(FastLink::GameData());
}

void BattlePassManager::UnlockBattlePassPremium() {
    const DateTime now = TimeUtils::ServerNow();
    // This call may itself open the premium side with a pass paid earlier. The present payment
    // then finds it open and is kept for the round after.
    StartNextRoundIfDue(now);  // the pass may have ended while the player was paying
    BattlePassData& data = PassData();
    // After a late payment, the premium side may already be open, or the pass may be over with rewards still unclaimed.
    // The payment then counts for the next pass.
    if (data.premiumUnlocked || data.endTime < now) {
        ++data.paidPasses;
    } else {
        data.premiumUnlocked = true;
    }
    SaveData(FastLink::GameData());
    ActionManager::BattlePass::OnPurchaseStateChange.Raise();
}

// ── claiming ──

// While the pass runs, rewards that would be lost can't be claimed, such as energy when it is full, and free ones give
// only what fits. Premium rewards, and all rewards once the pass is over, give diamonds for what nothing needs.
std::vector<ItemData> BattlePassManager::GetObtainableRewards(const ConfBattlePassReward& row, bool isPremium) {
    const auto items = RewardUtil::StrToRewardList(isPremium ? row.Reward2 : row.Reward1);
    const auto useful = Refusal::UsableItems(items);
    const bool isOver = PassData().endTime < TimeUtils::ServerNow();
    // For example, a running premium level holds energy and a ball, and energy is full: the ball
    // is given, and diamonds for the energy. If it holds only energy, the result is empty and the
    // level waits.
    return isOver || (isPremium && !useful.empty()) ? Refusal::ReplaceUnusableWithDiamonds(items) : useful;
}

std::optional<std::vector<ItemData>> BattlePassManager::ClaimBattlePassReward(int level, int position) {
    FastLink::RoleData();  // throws if there is no golfer to receive the rewards
    const ConfBattlePassReward* row = GetBattlePassRewardConfig(level);
    // The position is checked before the cast to PassSide. Whether a video is needed isn't checked
    // here, so the caller has to see to that.
    if (!row || (position != kFree && position != kPremium)) return std::nullopt;
    std::vector<ItemData> items = ClaimRewards(*row, static_cast<PassSide>(position), true);
    return items.empty() ? std::nullopt : std::optional(std::move(items));
}

std::vector<ItemData> BattlePassManager::ClaimAllBattlePassReward() {
    FastLink::RoleData();
    std::vector<ItemData> granted;
    ScopedSave scopedSave;
    // Each level is judged after the grants of the levels before it. If one fills the golfer's
    // energy, a later free level with only energy gives nothing and stays unclaimed.
    for (const auto* row : GetBattlePassRewardList()) {
        // Only the free side depends on the video; the premium reward of the same level is claimed
        // regardless.
        if (!NeedsVideo(*row)) std::ranges::move(ClaimRewards(*row, kFree, false), std::back_inserter(granted));
        std::ranges::move(ClaimRewards(*row, kPremium, false), std::back_inserter(granted));
    }
    SaveGolferAndAccount();
    return granted;
}

void BattlePassManager::IsBattlePassAllCanGet(std::function<void(bool)> hasCanGetCallback, bool passAd,
                                              const BattlePassData* battlePassDataOld) {
    const auto checkRewards = [this, hasCanGetCallback, passAd](const BattlePassData&) {
        const bool canClaimAny = std::ranges::any_of(GetBattlePassRewardList(), [passAd](const auto* row) {
            return ((passAd || !NeedsVideo(*row)) && !ClaimableRewards(*row, kFree).empty()) ||
                   !ClaimableRewards(*row, kPremium).empty();
        });
        if (hasCanGetCallback) hasCanGetCallback(canClaimAny);
    };
    // With data given, the answer comes before this method returns and no new round is started.
    // Otherwise it goes through GetBattlePass, which may do both later.
    if (battlePassDataOld) return checkRewards(*battlePassDataOld);
    GetBattlePass(checkRewards);
}

// ── buying a level ──

int BattlePassManager::GetUpgradePointNeed() {
    const ConfBattlePassReward* next = GetNextLevelConfig();
    // Zero or negative at the highest level: 1200 points with a last level at 1000 give -200.
    return next ? next->Point - PassData().point : 0;
}

int BattlePassManager::GetUpgradeDiamondNeed() {
    const int missingPoints = GetUpgradePointNeed();
    constexpr int kDiamondsPerThousandPoints = ConfConst::BATTLE_PASS_POINT_DIAMOND_COST;
    Log::Information(Utility::SafeFormat(" >>>>>> leftPoint: {0}BATTLE_PASS_POINT_DIAMOND_COST={1}, cost: {2}",
                                         missingPoints, kDiamondsPerThousandPoints,
                                         std::int64_t{missingPoints} * kDiamondsPerThousandPoints / 1000.0));
    return GoalRules::BattlePassLevelPrice(missingPoints, kDiamondsPerThousandPoints);
}

bool BattlePassManager::UpgradeBattlePass() {
    const ConfBattlePassReward* next = GetNextLevelConfig();
    if (!next || next->Point <= PassData().point) return false;  // at the highest level
    // The price depends on the current points, so it is taken before they are raised to the next
    // level.
    const int price = GetUpgradeDiamondNeed();
    if (price < 1 || !Item().CheckDiamondEnough(price)) return false;
    ScopedSave scopedSave;
    Item().ReduceDiamond(DecodeUtilExtension::Encode(price), ItemChangeReason::BattlePassUpgrade, true);
    PassData().point = next->Point;
    return true;
}
}  // namespace GameLogic
