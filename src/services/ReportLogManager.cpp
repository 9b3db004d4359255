#include "services/ReportLogManager.h"

#include <atomic>

#include "core/Date.h"
#include "core/GolfDebug.h"
#include "core/LocaleSaveUtil.h"
#include "core/Utility.h"

namespace {
void Line(const char* operation) { GolfDebug::Log("ReportLogManager , ", operation); }
}  // namespace

void ReportLogManager::StartSendLog() {}
void ReportLogManager::StartLogOnlineTime() {}
void ReportLogManager::LogOnlineTime() {}

std::string ReportLogManager::TrackStepKey(GameTrackStep step) {
    return Utility::SafeFormat("af_step_{0}", static_cast<int>(step));
}

void ReportLogManager::TrackStep(GameTrackStep step) {
    const std::string key = TrackStepKey(step);
    if (!LocaleSaveUtil::LoadBool(key)) LocaleSaveUtil::SaveBool(key);
}

void ReportLogManager::LogShowEnterButton() { Line("LogShowEnterButton"); }
void ReportLogManager::LogReg() { Line("LogReg"); }
void ReportLogManager::LogCreateRole(const std::vector<FormatValue>&) { Line("LogCreateRole"); }
void ReportLogManager::LogLogin() { Line("LogLogin"); }
void ReportLogManager::LogPlayerRetire() { Line("LogPlayerRetire"); }

void ReportLogManager::LogSaveData(const std::string&, std::int64_t) {
    static std::atomic<std::int64_t> last = 0;  // ticks
    const std::int64_t now = DateTime::Now().ticks;
    if (now - last < 180 * TimeSpan::kSecond) return;
    last = now;
    Line("LogSaveData");
}

void ReportLogManager::LogAgeInfo() { Line("LogCoreSkill"); }

void ReportLogManager::CheckLogAgeSkillOnSeasonStart(int matchId, int stage) {
    Line("CheckLogAgeSkillOnSeasonStart");
    if (matchId >= 1001 && matchId <= 1004 && stage == 1) LogAgeInfo();
}

void ReportLogManager::LogLoadAdTrig() { Line("LogLoadAdTrig"); }
void ReportLogManager::LogLoadAdSuccess() { Line("LogLoadAdSuccess"); }
void ReportLogManager::LogShowAdTrig(const std::string&) { Line("LogShowAdTrig"); }
void ReportLogManager::LogShowAdSuccess(const std::string&) { Line("LogShowAdSuccess"); }
void ReportLogManager::LogAdRevenue(double, const std::string&, const std::string&, const std::string&) {
    Line("LogAdRevenue");
}
void ReportLogManager::LogPayTrig(const std::string&, int, const std::string&) { Line("LogPayTrig"); }
void ReportLogManager::LogDiamond(ItemChangeReason, int) { Line("LogDiamond"); }

void ReportLogManager::LogRanking(int, int, int, int) { Line("LogRanking"); }
void ReportLogManager::LogStagePass() { Line("LogStagePass"); }
void ReportLogManager::LogEnterSlam(int, int, int, int) { Line("LogEnterSlam"); }
void ReportLogManager::LogClubUpgrade(int, int) { Line("LogClubUpgrade"); }
void ReportLogManager::LogUseBall(int, int) { Line("LogUseBall"); }
void ReportLogManager::LogCourseStroke(int, int) { Line("LogCourseStroke"); }
void ReportLogManager::LogGolfCourseOccupy(int, int, int, int, int, int) { Line("LogGolfCourseOccupy"); }
void ReportLogManager::LogPersonTour(int, int, int, int, int) { Line("LogPersonTour"); }
void ReportLogManager::LogBattlePass(int, int, int) { Line("LogBattlePass"); }
void ReportLogManager::LogSignCoach(int, int, int, int, int, std::int64_t) { Line("LogSignCoach"); }
void ReportLogManager::LogCrossStarRank(int) { Line("LogCrossStarRank"); }
void ReportLogManager::LogCrossStarCondition(bool, bool) { Line("LogCrossStarCondition"); }
void ReportLogManager::LogXmasLight(int) { Line("LogXmasLight"); }
void ReportLogManager::LogXmasTask(int) { Line("LogXmasTask"); }
void ReportLogManager::LogXmasExchange(int) { Line("LogXmasExchange"); }

void ReportLogManager::LogPvpLogin() { Line("LogPvpLogin"); }
void ReportLogManager::LogPvpReg() { Line("LogPvpReg"); }
void ReportLogManager::LogPvpTourMatch(int, int, int, int, int, int) { Line("LogPvpTourMatch"); }
void ReportLogManager::LogPvpTourWeeklyBegin(int) { Line("LogPvpTourWeeklyBegin"); }
void ReportLogManager::LogPvpTourWeeklyEnd(int, int, int, int, int) { Line("LogPvpTourWeeklyEnd"); }
void ReportLogManager::LogPvpClubUpgrade(int, int) { Line("LogPvpClubUpgrade"); }
void ReportLogManager::LogPvpGreenCourse(std::int64_t, int, int, int, int, int, int) {}
void ReportLogManager::LogBirdieChallenge(int, int, bool, int, const std::vector<int>&, const std::vector<int>&) {
    Line("LogBirdieChallenge");
}

void ServerLogManager::LogTalentUnlock(int) { GolfDebug::Log("ServerLogManager , LogTalentUnlock"); }
