// Game code reports events here, and this class passes them on to the outside services and the log server. Callers
// don't learn whether anything was sent. Any thread may call.
#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "core/Format.h"

// The first steps of a new player. Each is reported once per installation. The numbers are saved and sent: never change
// one.
NAMED_ENUM(GameTrackStep, LoadingConfig = 1, LoadingUI, CreateUI, TeamSelectUI, ClickNext, BattleStrokePlayHolesUI,
           AllotExpUI, ClickNext2, ClickNext3);

enum class ItemChangeReason : int;
struct AdInfo;
struct WaitCheckProduct;

struct ReportLogManager {
    static constexpr bool isLogEnable = true;

    // ── start and time played ──
    static void StartSendLog();
    static void StartLogOnlineTime();
    static void LogOnlineTime();
    static std::string TrackStepKey(GameTrackStep step);  // returns the preference that marks the step as reported
    static void TrackStep(GameTrackStep step);

    // ── account and golfer ──
    static void LogShowEnterButton();
    static void LogReg();
    static void LogCreateRole(const std::vector<FormatValue>& param);
    static void LogLogin();
    static void LogPlayerRetire();
    static void LogSaveData(const std::string& file, std::int64_t size);  // reports at most once in three minutes
    static void LogAgeInfo();  // reports age, tier, abilities and money, as they are in the next frame
    static void CheckLogAgeSkillOnSeasonStart(int matchId, int stage);

    // ── videos, purchases, diamonds ──
    static void LogLoadAdTrig();
    static void LogLoadAdSuccess();
    static void LogShowAdTrig(const std::string& adPosition);
    static void LogShowAdSuccess(const std::string& adPosition);
    static void LogAdRevenue(double revenue, const std::string& revenuePrecision, const std::string& countryCode,
                             const std::string& networkName);
    static void LogAdImpression(const AdInfo& adInfo);
    static void LogPayTrig(const std::string& productId, int productType, const std::string& priceStr);
    // A permanent product is reported only within a day after its LogPayTrig.
    static void LogPaySuccess(const WaitCheckProduct& product, const std::string& priceStr);
    static void LogDiamond(ItemChangeReason changeReason, int changeCount);

    // ── the career ──
    static void LogRanking(int matchId, int ranking, int totalGolfers, int age);
    static void LogStagePass();
    static void LogEnterSlam(int slamId, int age, int worldPts, int worldRank);
    static void LogClubUpgrade(int shaftId, int level);
    static void LogUseBall(int ballType, int count);
    static void LogCourseStroke(int courseId, int totalStroke);
    static void LogGolfCourseOccupy(int courseId, int hole, int stroke, int par, int isPass, int hasReward);
    static void LogPersonTour(int mapId, int rank, int albatross, int hioCount, int ticketNum);
    static void LogBattlePass(int level, int maxLevel, int side);  // `side`: 1 normal, 2 premium
    static void LogSignCoach(int age, int matchId, int level, int type, int moneyCost, std::int64_t moneyLeft);
    static void LogCrossStarRank(int rank);
    static void LogCrossStarCondition(bool clubOk, bool abilityOk);
    static void LogXmasLight(int poolId);
    static void LogXmasTask(int taskId);
    static void LogXmasExchange(int exchangeId);

    // ── the league ──
    static void LogPvpLogin();
    static void LogPvpReg();
    static void LogPvpTourMatch(int level, int startOrEnd, int SuccOrFail, int myStrokes, int enemyStrokes,
                                int isRobot);
    static void LogPvpTourWeeklyBegin(std::int64_t playTimestamp);
    static void LogPvpTourWeeklyEnd(std::int64_t playTimestamp, int map1, int map2, int map3, int rank);
    static void LogPvpClubUpgrade(int clubId, int level);
    static void LogPvpGreenCourse(std::int64_t vsId, int courseId, int putterLevel, int usePutterGuide, int strokes,
                                  int duration, int state);
    static void LogBirdieChallenge(int mapid, int stage, bool passed, int useBallId, const std::vector<int>& clubIds,
                                   const std::vector<int>& clubLevels);
};
