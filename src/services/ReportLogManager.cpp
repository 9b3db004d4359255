/*
 * Passes events of the game on to those who want them: a record for the log server, events for the
 * outside services, and an entry in the Bugly trail. Reports that need one record go through
 * LogAndAddRecord; others call the receivers one by one. A record is a type and a list of values
 * known by position, so the order of the arguments is its format. Some reports hold back repeats
 * by means of a saved mark, a time or a running sequence. A purchase needs two calls in order:
 * LogPayTrig saves the time of the press, and LogPaySuccess uses it.
 */
#include "services/ReportLogManager.h"

#include <atomic>
#include <charconv>

#include "core/GameManager.h"
#include "core/GolfDebug.h"
#include "core/LocaleSaveUtil.h"
#include "core/TimeUtils.h"
#include "core/Utility.h"
#include "data/conf/ItemChangeReason.h"
#include "data/save/Account.h"
#include "data/save/DataManager.h"
#include "data/save/Role.h"
#include "engine/base/MainThreadQueue.h"
#include "engine/base/Preferences.h"
#include "engine/scene/Tween.h"
#include "services/BuglyLogManager.h"
#include "services/OutsideServices.h"
#include "services/PurchaseData.h"
#include "services/ServerLogManager.h"

namespace {
// Both the interval and the value in the record, so the minutes reported match the minutes waited.
constexpr int logOnlineTimeInMinutes = 3;

void LogOperation(const char* operation) { GolfDebug::Log("ReportLogManager , ", operation); }

// Logs the operation and adds a record for the log server. For reports that need only one such record.
template <class... Values>
void LogAndAddRecord(const char* operation, const char* type, const Values&... values) {
    LogOperation(operation);
    // The values are converted in the order given, and there may be none, as in LogReg.
    ServerLogManager::AddLog(type, {FormatValue(values)...});
}

// LogPayTrig writes under this key and ShouldReportPurchase reads it, so both must get the same
// product id.
std::string PayTimeKey(const std::string& productId) { return "PayTime_" + productId; }

// The store sends permanent purchases again at each start, but only the purchase itself must be reported.
bool ShouldReportPurchase(const WaitCheckProduct& product) {
    constexpr std::int64_t kMaxSecondsSincePress = 86400;
    // Products of other kinds, and those whose row is unknown, are reported without a look at the
    // press.
    if (!product.purchaseData || product.purchaseData->productType != static_cast<int>(ProductKind::NonConsumable))
        return true;
    const std::string key = PayTimeKey(product.productId), text = Preferences::GetText(key);
    // Deleted as soon as it is read, so one press vouches for one report. When the store sends the
    // purchase again, there is no time left and it is not reported.
    Preferences::Delete(key);
    std::int64_t pressTime = 0;
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), pressTime);
    // The whole text must be a number, and the press at most a day old. A press at 1000000 still
    // counts at 1086400, but no longer at 1086401.
    return error == std::errc() && end == text.data() + text.size() &&
           TimeUtils::Now() - pressTime <= kMaxSecondsSincePress;
}

// Puts a list into a single value of a record: {3, 5, 8} becomes "3,5,8", and an empty list an
// empty text.
std::string JoinNumbers(const std::vector<int>& numbers) {
    std::string text;
    for (const int number : numbers) text += (text.empty() ? "" : ",") + std::to_string(number);
    return text;
}
}  // namespace

// ── start and time played ──

void ReportLogManager::StartSendLog() { ServerLogManager::StartSendLog(); }

void ReportLogManager::StartLogOnlineTime() {
    static Sequence& secondUpdateSequence = *new Sequence;
    // A second sequence would report the same minutes twice, so a call while one is running does
    // nothing.
    if (secondUpdateSequence.Alive()) return;
    secondUpdateSequence = Tweens::NewSequence();
    // Waits 180 seconds, calls LogOnlineTime and starts over without end. Unscaled time keeps
    // these real seconds when the game runs slower or faster.
    secondUpdateSequence.AppendInterval(logOnlineTimeInMinutes * 60)
        .AppendCallback(&LogOnlineTime)
        .SetLoops(kEndless)
        .SetUnscaledTime();
}

void ReportLogManager::LogOnlineTime() {
    const auto& game = ::GameManager::Instance();
    // Looks only at this moment: if the game is paused or in the background now, the whole
    // interval is left out, even if it was played in part.
    if (game.IsApplicationPause() || !game.IsApplicationFocus()) return;
    ServerLogManager::AddLog("log_online_time", {logOnlineTimeInMinutes});
}

std::string ReportLogManager::TrackStepKey(GameTrackStep step) {
    // Uses the number of the step, such as "af_step_3", so giving a step another number makes it
    // count as not yet reported.
    return Utility::SafeFormat("af_step_{0}", static_cast<int>(step));
}

void ReportLogManager::TrackStep(GameTrackStep step) {
    const std::string key = TrackStepKey(step);
    if (LocaleSaveUtil::LoadBool(key)) return;
    // The mark is set before anything is sent, so a step reaches both receivers at most once under
    // its key.
    LocaleSaveUtil::SaveBool(key);
    AppsFlyerManager::TrackStep(static_cast<int>(step));
    ServerLogManager::AddLog("log_steps", {static_cast<int>(step)});
}

// ── account and golfer ──

void ReportLogManager::LogShowEnterButton() {
    LogOperation("LogShowEnterButton");
    // The attribution service gets its login event from here, when the button appears, and not
    // from LogLogin below.
    AppsFlyerManager::LogLogin();
}

void ReportLogManager::LogReg() {
    LogAndAddRecord("LogReg", "log_reg");
    BuglyLogManager::LogOther("Reg");
}

void ReportLogManager::LogCreateRole(const std::vector<FormatValue>& param) {
    LogOperation("LogCreateRole");
    ServerLogManager::AddLog("log_create_role", param);
    BuglyLogManager::LogOther("CreateRole");
}

void ReportLogManager::LogLogin() {
    LogAndAddRecord("LogLogin", "log_login", 0);
    BuglyLogManager::LogOther("Login");
}

void ReportLogManager::LogPlayerRetire() {
    LogOperation("LogPlayerRetire");
    FirebaseManager::LogPlayerRetire();
    FaceBookManager::LogPlayerRetire();
    // The count is reported one higher than it is stored, so a rebirthCount of 0 gives 1. Without
    // an account only this record is left out; the events and the trail entry still go out.
    if (const auto& account = DataManager::Instance().gameData)
        ServerLogManager::AddLog("log_retire", {account->rebirthCount + 1});
    BuglyLogManager::LogOther("PlayerRetire");
}

void ReportLogManager::LogSaveData(const std::string& file, std::int64_t size) {
    static std::atomic<std::int64_t> lastReportTicks = 0;
    const std::int64_t now = DateTime::Now().ticks;
    // One limit for all files: after a report, saves of any file are dropped for 180 seconds. The
    // time starts at 0 in each run, so the first save is reported.
    if (now - lastReportTicks < 180 * TimeSpan::kTicksPerSecond) return;
    lastReportTicks = now;
    LogAndAddRecord("LogSaveData", "log_save_data", file, size);
}

void ReportLogManager::LogAgeInfo() {
    LogOperation("LogCoreSkill");
    // The data is read when the main thread gets to this task, not at the time of the call. It may
    // be gone by then, so the checks are inside the task.
    MainThreadQueue::Post([] {
        const DataManager& data = DataManager::Instance();
        if (!data.roleMiniData || !data.roleData) return;
        std::vector<FormatValue> values = {data.roleMiniData->age, static_cast<int>(data.roleMiniData->matchId)};
        for (int abilityId = 1; abilityId <= 12; ++abilityId) {
            const UserAbility* const ability = data.roleData->abilityDic.Find(static_cast<ConfAbilityEnum>(abilityId));
            // A missing ability is written as 0 rather than skipped, because the values are known
            // by position: age, match, twelve levels, then money, 15 in all.
            values.emplace_back(ability ? ability->Level : 0);
        }
        values.emplace_back(data.roleData->money);
        ServerLogManager::AddLog("log_age_skill", values);
    });
}

void ReportLogManager::CheckLogAgeSkillOnSeasonStart(int matchId, int stage) {
    LogOperation("CheckLogAgeSkillOnSeasonStart");
    // Only the first stage of matches 1001 to 1004 leads to a report; a later stage of the same
    // match does not.
    if (matchId >= 1001 && matchId <= 1004 && stage == 1) LogAgeInfo();
}

// ── videos, purchases, diamonds ──

void ReportLogManager::LogLoadAdTrig() {
    // Shares its record type with LogLoadAdSuccess; the value 0 marks the request and 1 the
    // success. The two records for showing a video work the same way with their last value.
    LogAndAddRecord("LogLoadAdTrig", "log_ad_pull", 0);
    BuglyLogManager::LogOther("LoadAdTrig");
}

void ReportLogManager::LogLoadAdSuccess() {
    LogAndAddRecord("LogLoadAdSuccess", "log_ad_pull", 1);
    BuglyLogManager::LogOther("LoadAdSuccess");
}

void ReportLogManager::LogShowAdTrig(const std::string& adPosition) {
    LogAndAddRecord("LogShowAdTrig", "log_ad_show", adPosition, 0);
    BuglyLogManager::LogOther("ShowAdTrig");
}

void ReportLogManager::LogShowAdSuccess(const std::string& adPosition) {
    LogAndAddRecord("LogShowAdSuccess", "log_ad_show", adPosition, 1);
    const auto& account = DataManager::Instance().gameData;
    if (!account) return;
    // The count is read here, not raised, so whoever counts the videos decides at which call the
    // milestones 10, 20 and so on are met. Both services get the same number. Without an account
    // the log server's record is all that remains.
    AppsFlyerManager::LogShowAds(account->adPlaySuccessCount);
    FirebaseManager::LogShowAds(account->adPlaySuccessCount);
    BuglyLogManager::LogOther("ShowAdSuccess");
}

void ReportLogManager::LogAdRevenue(double revenue, const std::string& revenuePrecision, const std::string& countryCode,
                                    const std::string& networkName) {
    LogOperation("LogAdRevenue");
    AppsFlyerManager::LogAdRevenue(revenue, revenuePrecision);
    FirebaseManager::LogAdRevenue(revenue, revenuePrecision);
    FaceBookManager::LogAdRevenue(revenue, revenuePrecision);
    // The log server gets every revenue, also those that the three services above drop for being
    // zero or of another precision.
    ServerLogManager::AddLog("log_ad_revenue", {revenue, revenuePrecision, countryCode, networkName});
}

void ReportLogManager::LogAdImpression(const AdInfo& adInfo) {
    LogOperation("LogAdImpression");
    FirebaseManager::LogAdImpression(adInfo);
}

void ReportLogManager::LogPayTrig(const std::string& productId, int productType, const std::string& priceStr) {
    constexpr auto withoutBars = &ServerLogManager::ChangedataPointStrToOther;
    LogAndAddRecord("LogPayTrig", "log_pay", withoutBars(productId), withoutBars(priceStr), 0, 0);
    // Permanent purchases alone need this time, since the store sends them again at each start.
    // Another press overwrites it, so the day is counted from the last one.
    if (productType == static_cast<int>(ProductKind::NonConsumable))
        Preferences::SetText(PayTimeKey(productId), std::to_string(TimeUtils::Now()));
    BuglyLogManager::LogOther("PayTrig");
}

void ReportLogManager::LogPaySuccess(const WaitCheckProduct& product, const std::string& priceStr) {
    LogOperation("LogPaySuccess");
    // Asked before anything is sent, because the answer holds for all receivers. Asking uses up
    // the saved press, so don't call it a second time for the same purchase.
    if (!ShouldReportPurchase(product)) return;
    // The outside services need the product's row for price and name. The record below needs only
    // the id, so it is added either way, with 1 where LogPayTrig has 0.
    if (product.cartItem && product.purchaseData) {
        FirebaseManager::LogPay(*product.purchaseData);
        FaceBookManager::LogPay(*product.purchaseData);
        AppsFlyerManager::LogPay(*product.purchaseData);
    }
    constexpr auto withoutBars = &ServerLogManager::ChangedataPointStrToOther;
    ServerLogManager::AddLog("log_pay", {withoutBars(product.productId), withoutBars(priceStr), 1, 0});
    BuglyLogManager::LogOther("PaySuccess");
}

void ReportLogManager::LogDiamond(ItemChangeReason changeReason, int changeCount) {
    LogOperation("LogDiamond");
    // A change of 0 is noted in the debug log but gives no record and no trail entry. Negative
    // changes, for diamonds spent, pass.
    if (changeCount == 0) return;
    ServerLogManager::AddLog("log_diamond", {changeReason, changeCount});
    BuglyLogManager::LogOther("Diamond");
}

// ── the career ──

void ReportLogManager::LogStagePass() {
    LogOperation("LogStagePass");
    constexpr const char* kStagePassKey = "LogStagePass";
    // The count is kept in the preferences, so it goes on across runs. Both services get the same
    // number and stop sending after the eighth; the trail entry is added each time.
    const int passed = Preferences::GetInt(kStagePassKey) + 1;
    Preferences::SetInt(kStagePassKey, passed);
    FirebaseManager::LogStagePass(passed);
    FaceBookManager::LogStagePass(passed);
    BuglyLogManager::LogOther("StagePass");
}

void ReportLogManager::LogEnterSlam(int slamId, int age, int worldPts, int worldRank) {
    LogAndAddRecord("LogEnterSlam", "log_enter_slam", slamId, age, worldPts, worldRank);
    BuglyLogManager::LogOther("EnterSlam");
}

// From here to the end of the career's reports, a call adds its record and a line in the debug
// log, but no trail entry.
void ReportLogManager::LogRanking(int matchId, int ranking, int totalGolfers, int age) {
    LogAndAddRecord("LogRanking", "log_ranking", matchId, ranking, totalGolfers, age);
}
void ReportLogManager::LogClubUpgrade(int shaftId, int level) {
    LogAndAddRecord("LogClubUpgrade", "log_club_upgrade", shaftId, level);
}
void ReportLogManager::LogUseBall(int ballType, int count) {
    LogAndAddRecord("LogUseBall", "log_use_ball", ballType, count);
}
void ReportLogManager::LogCourseStroke(int courseId, int totalStroke) {
    LogAndAddRecord("LogCourseStroke", "log_course_stroke", courseId, totalStroke);
}
void ReportLogManager::LogGolfCourseOccupy(int courseId, int hole, int stroke, int par, int isPass, int hasReward) {
    LogAndAddRecord("LogGolfCourseOccupy", "log_golf_course_occupy", courseId, hole, stroke, par, isPass, hasReward);
}
void ReportLogManager::LogPersonTour(int mapId, int rank, int albatross, int hioCount, int ticketNum) {
    LogAndAddRecord("LogPersonTour", "log_person_tour", mapId, rank, albatross, hioCount, ticketNum);
}
void ReportLogManager::LogBattlePass(int level, int maxLevel, int side) {
    LogAndAddRecord("LogBattlePass", "log_battle_pass", level, maxLevel, side);
}
void ReportLogManager::LogSignCoach(int age, int matchId, int level, int type, int moneyCost, std::int64_t moneyLeft) {
    LogAndAddRecord("LogSignCoach", "log_sign_coach", age, matchId, level, type, moneyCost, moneyLeft);
}
void ReportLogManager::LogCrossStarRank(int rank) { LogAndAddRecord("LogCrossStarRank", "log_cross_star_rank", rank); }
void ReportLogManager::LogCrossStarCondition(bool clubOk, bool abilityOk) {
    // The flags are turned into numbers, so the record holds 1 or 0 for each condition.
    LogAndAddRecord("LogCrossStarCondition", "log_cross_star_condition", int{clubOk}, int{abilityOk});
}
void ReportLogManager::LogXmasLight(int poolId) { LogAndAddRecord("LogXmasLight", "log_xmas_light", poolId); }
void ReportLogManager::LogXmasTask(int taskId) { LogAndAddRecord("LogXmasTask", "log_xmas_task", taskId); }
void ReportLogManager::LogXmasExchange(int exchangeId) {
    LogAndAddRecord("LogXmasExchange", "log_xmas_exchange", exchangeId);
}

// ── the league ──

void ReportLogManager::LogPvpLogin() {
    // Of the league's reports, this is the only one that also adds a trail entry.
    LogAndAddRecord("LogPvpLogin", "log_pvp_login");
    BuglyLogManager::LogOther("PvpLogin");
}
void ReportLogManager::LogPvpReg() { LogAndAddRecord("LogPvpReg", "log_pvp_reg"); }
void ReportLogManager::LogPvpTourMatch(int level, int startOrEnd, int SuccOrFail, int myStrokes, int enemyStrokes,
                                       int isRobot) {
    LogAndAddRecord("LogPvpTourMatch", "log_pvp_tour_match", level, startOrEnd, SuccOrFail, myStrokes, enemyStrokes,
                    isRobot);
}
void ReportLogManager::LogPvpTourWeeklyBegin(std::int64_t playTimestamp) {
    LogAndAddRecord("LogPvpTourWeeklyBegin", "log_pvp_tour_weekly_begin", playTimestamp);
}
// Carries playTimestamp like LogPvpTourWeeklyBegin, so the two records can be matched if the
// caller passes the same time to both.
void ReportLogManager::LogPvpTourWeeklyEnd(std::int64_t playTimestamp, int map1, int map2, int map3, int rank) {
    LogAndAddRecord("LogPvpTourWeeklyEnd", "log_pvp_tour_weekly_end", playTimestamp, map1, map2, map3, rank);
}
void ReportLogManager::LogPvpClubUpgrade(int clubId, int level) {
    LogAndAddRecord("LogPvpClubUpgrade", "log_pvp_club_upgrade", clubId, level);
}
// Calls the log server directly, so unlike the other league reports it leaves no line of its own
// in the debug log.
void ReportLogManager::LogPvpGreenCourse(std::int64_t vsId, int courseId, int putterLevel, int usePutterGuide,
                                         int strokes, int duration, int state) {
    ServerLogManager::AddLog("log_pvp_green_course",
                             {vsId, courseId, putterLevel, usePutterGuide, strokes, duration, state});
}
void ReportLogManager::LogBirdieChallenge(int mapid, int stage, bool passed, int useBallId,
                                          const std::vector<int>& clubIds, const std::vector<int>& clubLevels) {
    // The two lists are joined separately, so they must have the same order and length for a level
    // to be matched to its club: {3, 7} and {2, 5} give "3,7" and "2,5", which puts club 7 at
    // level 5.
    LogAndAddRecord("LogBirdieChallenge", "log_birdie_challenge", mapid, stage, int{passed}, useBallId,
                    JoinNumbers(clubIds), JoinNumbers(clubLevels));
}
