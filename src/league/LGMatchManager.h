// The online game being played, as the server told it: one game of one kind, the last pushes and answers about it, and
// the seasons. Every league screen reads it here. Whatever the server sent is held as it came and shares the life of
// its message.
#pragma once

#include <memory>
#include <set>
#include <vector>

#include "core/Singleton.h"
#include "league/GreenMatch.h"
#include "league/ball/CourseMaps.h"
#include "protocol/Reports.h"

// Goes with every login, and when the shot screen closes. Of the pushes only those of this game are held.
struct CurrentMatch {
    std::shared_ptr<proto::Match1V1GameInfoData> match1V1GameInfoData;
    std::shared_ptr<proto::MatchWeeklyGameInfoData> matchWeeklyGameInfoData;
    std::shared_ptr<proto::MatchBirdieGameInfoData> matchBirdieGameInfoData;
    std::shared_ptr<proto::ConquestCourseGameInfoData> conquestCourseGameInfoData;

    // The last push of each kind.
    std::shared_ptr<proto::NotifyMatch1V1Start> notifyMatch1V1Start;
    std::shared_ptr<proto::NotifyMatch1V1Cancel> notifyMatch1V1Cancel;
    std::shared_ptr<proto::NotifyMatch1V1Strike> notifyMatch1V1Strike;  // of the player's own strokes
    std::shared_ptr<proto::NotifyMatch1V1End> notifyMatch1V1End;
    std::shared_ptr<proto::NotifyMatch1V1Playoff> notifyMatch1V1Playoff;
    std::shared_ptr<proto::NotifyMatchWeeklyStrike> notifyMatchWeeklyStrike;
    std::shared_ptr<proto::NotifyMatchWeeklyHoleEnd> notifyMatchWeeklyHoleEnd;
    std::shared_ptr<proto::NotifyMatchWeeklyEnd> notifyMatchWeeklyEnd;
    std::shared_ptr<proto::NotifyMatchBirdieStrike> notifyMatchBirdieStrike;
    std::shared_ptr<proto::NotifyMatchBirdieEnd> notifyMatchBirdieEnd;
    std::shared_ptr<proto::NotifyConquestCourseStrike> notifyConquestCourseStrike;
    std::shared_ptr<proto::NotifyConquestCourseEnd> notifyConquestCourseEnd;

    // The answer to the player's last stroke; the shot screen keeps it here.
    std::shared_ptr<proto::Match1V1StrikeResp> match1V1StrikeResp;
    std::shared_ptr<proto::MatchWeeklyStrikeResp> matchWeeklyStrikeResp;
    std::shared_ptr<proto::MatchBirdieStrikeResp> matchBirdieStrikeResp;
    std::shared_ptr<proto::ConquestCourseStrikeResp> conquestCourseStrikeResp;

    std::int64_t EndedVsId() const;  // 0 before the server has told its end
};

// A game whose hole was closed before its end. The next start leads back into it for nothing; of head-to-head matches
// that of any level.
struct LeftGame {
    std::int64_t vsId = 0;       // 0: there is none
    std::int64_t until = 0;      // when the next stroke is due, whether the player is back or not; 0: no clock runs
    int courseId = 0, hole = 0;  // of a birdie or a conquest
    int ballId = 0;              // with which a birdie goes on

    explicit operator bool() const { return vsId != 0; }
};

// The green challenge has a part of its own: its game outlives the shot screen.
class LGMatchManager : public Singleton<LGMatchManager>, public CurrentMatch, public GreenMatch {
public:
    static constexpr int GameDataScale = 1000;  // of wind speeds and directions

    std::shared_ptr<proto::MatchWeeklyInfoData> matchWeeklyInfoData;
    std::shared_ptr<proto::MatchBirdieInfoData> matchBirdieInfoData;
    proto::LoginResp::Lost lost = proto::LoginResp::NOTHING;  // by the server; until the lobby has told him
    int SignRewardDay = -1;  // that is still to be shown; 0 for none, -1 before the first login

    void ClearAllCachedData();
    // From now on this game is the current one, and no other.
    void Play(std::shared_ptr<proto::Match1V1GameInfoData> game);
    void Play(std::shared_ptr<proto::MatchWeeklyGameInfoData> game);
    void Play(std::shared_ptr<proto::MatchBirdieGameInfoData> game);
    void Play(std::shared_ptr<proto::ConquestCourseGameInfoData> game);

    const LeftGame& LeftMatch() const { return leftMatch_; }
    const LeftGame& LeftRound() const { return leftRound_; }  // of the week
    const LeftGame& LeftBirdie() const { return leftBirdie_; }
    const LeftGame& LeftConquest() const { return leftConquest_; }
    void ForgetLeftRound() { leftRound_ = {}; }
    void SetLeftGames(const proto::LoginResp& login);  // after the game has been resumed that the login leads to
    void SetPlayer(std::int64_t uid);                  // the results of another one are not his

    // ── results that the player hasn't seen: of games that ended while the shot screen showed another one, or none ──
    bool TakeUnseenEnd();  // makes the oldest of them the current game; false when there is none
    void SeeEnd(std::int64_t vsId) { seenEnds_.insert(vsId); }
    bool HasSeenEnd(std::int64_t vsId) const { return seenEnds_.contains(vsId); }

    // Null, with a line in the log, for a hole that does not exist.
    const GolfBallistics::MapInfo* GetMapInfo(const std::string& mapId) { return maps_.GetMapInfo(mapId); }

    // ── which game: conquest course before birdie, weekly and head-to-head; without one all numbers are 0 ──
    bool HasGame() const { return IsSolo() || match1V1GameInfoData; }
    bool IsWeekly() const { return bool(matchWeeklyGameInfoData); }
    bool IsBirdie() const { return bool(matchBirdieGameInfoData); }
    bool IsConquestCourse() const { return bool(conquestCourseGameInfoData); }
    bool IsSolo() const { return IsWeekly() || IsBirdie() || IsConquestCourse(); }
    std::int64_t VsId() const;
    int CourseId() const;
    int Hole() const;
    int Temp() const;
    int WindSpeed() const;  // thousandths of m/s
    int WindAngle() const;  // thousandths of a degree

    // ── who, and what he has played; null without a game, the opponent also in games for one ──
    const proto::Role* MyRole() const;
    const proto::Role* EnemyRole() const;
    proto::ReportData* MyReportData();
    proto::ReportData* EnemyReportData();
    int GetMyLastGroundType(bool includeWater);  // ConfPvpGroundTypeEnum; the tee before the first stroke
    const proto::StrikeData* GetMyLastStrikeDataNoWater();
    Reports::Strikes EnemyStrikes();  // that may be seen by now
    int GetEnemyLastGroundType();

    bool IsAllEnd() const;
    bool IsMyEnd() { return GetMyLastGroundType(false) == static_cast<int>(ConfPvpGroundTypeEnum::HOLE) || IsAllEnd(); }
    bool IsEnemyEnd() {
        return GetEnemyLastGroundType() == static_cast<int>(ConfPvpGroundTypeEnum::HOLE) || IsAllEnd();
    }
    bool IsExtra();                        // both have holed out with as many strokes: one more each decides
    std::int64_t GetHitEndTimeEx() const;  // when the time for the present stroke ends; 0 when no clock runs

    // ── pushes of the server; only those that succeeded come here ──
    void OnNotifyMatch1V1Start(const std::shared_ptr<proto::NotifyMatch1V1Start>& notify);
    void OnNotifyMatch1V1Cancel(const std::shared_ptr<proto::NotifyMatch1V1Cancel>& notify);
    void OnNotifyMatch1V1Strike(const std::shared_ptr<proto::NotifyMatch1V1Strike>& notify);
    void OnNotifyMatch1V1End(const std::shared_ptr<proto::NotifyMatch1V1End>& notify);
    void OnNotifyMatch1V1Playoff(const std::shared_ptr<proto::NotifyMatch1V1Playoff>& notify);
    void OnNotifyMatchWeeklyStrike(const std::shared_ptr<proto::NotifyMatchWeeklyStrike>& notify);
    void OnNotifyMatchWeeklyInfo(const std::shared_ptr<proto::NotifyMatchWeeklyInfo>& notify);
    void OnNotifyMatchWeeklyHoleEnd(const std::shared_ptr<proto::NotifyMatchWeeklyHoleEnd>& notify);
    void OnNotifyMatchWeeklyEnd(const std::shared_ptr<proto::NotifyMatchWeeklyEnd>& notify);
    void OnNotifyConquestCourseStrike(const std::shared_ptr<proto::NotifyConquestCourseStrike>& notify);
    void OnNotifyConquestCourseEnd(const std::shared_ptr<proto::NotifyConquestCourseEnd>& notify);
    void OnNotifyMatchBirdieInfo(const std::shared_ptr<proto::NotifyMatchBirdieInfo>& notify);
    void OnNotifyMatchBirdieStrike(const std::shared_ptr<proto::NotifyMatchBirdieStrike>& notify);
    void OnNotifyMatchBirdieEnd(const std::shared_ptr<proto::NotifyMatchBirdieEnd>& notify);

private:
    void Leave(const CurrentMatch& game, std::int64_t until);
    void StopClocks();  // one hole at a time has one
    bool IsNews(std::int64_t endedVsId);
    void Miss(CurrentMatch ended);
    void MissMatch(const std::shared_ptr<proto::NotifyMatch1V1End>& end);

    std::int64_t player_ = 0;
    LeftGame leftMatch_, leftRound_, leftBirdie_, leftConquest_;
    std::vector<CurrentMatch> missedEnds_;  // oldest first
    std::set<std::int64_t> seenEnds_;       // a login tells of the latest once more, in case it was missed
    CourseMaps maps_;
};

// Made once, in LGMatchManager.cpp.
extern template class Singleton<LGMatchManager>;
