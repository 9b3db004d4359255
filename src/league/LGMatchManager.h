// What the server has reported about the current online game and the running contests; all league screens read it here.
//
// A game is one head-to-head match, weekly round, birdie stage, conquest hole or green challenge that is being played;
// its id is called vsId. A season is one week of a contest. Pointers to a part of a message keep the whole message
// alive.
#pragma once

#include <memory>
#include <set>
#include <string>
#include <vector>

#include "core/Singleton.h"
#include "data/conf/ConfPvpEnums.h"
#include "league/GreenMatch.h"
#include "protocol/HoleReport.h"

struct MapInfo;

// One game of one kind, with the last pushes and replies about it. It is cleared at every login and when the shot
// screen (LGFightUI) closes.
struct CurrentMatch {
    std::shared_ptr<proto::Match1V1GameInfoData> match1V1GameInfoData;
    std::shared_ptr<proto::MatchWeeklyGameInfoData> matchWeeklyGameInfoData;
    std::shared_ptr<proto::MatchBirdieGameInfoData> matchBirdieGameInfoData;
    std::shared_ptr<proto::ConquestCourseGameInfoData> conquestCourseGameInfoData;

    // The last push of each kind.
    std::shared_ptr<proto::NotifyMatch1V1Start> notifyMatch1V1Start;
    std::shared_ptr<proto::NotifyMatch1V1Cancel> notifyMatch1V1Cancel;
    std::shared_ptr<proto::NotifyMatch1V1Strike> notifyMatch1V1Strike;  // only about the player's own strokes
    std::shared_ptr<proto::NotifyMatch1V1End> notifyMatch1V1End;
    std::shared_ptr<proto::NotifyMatch1V1Playoff> notifyMatch1V1Playoff;
    std::shared_ptr<proto::NotifyMatchWeeklyStrike> notifyMatchWeeklyStrike;
    std::shared_ptr<proto::NotifyMatchWeeklyHoleEnd> notifyMatchWeeklyHoleEnd;
    std::shared_ptr<proto::NotifyMatchWeeklyEnd> notifyMatchWeeklyEnd;
    std::shared_ptr<proto::NotifyMatchBirdieStrike> notifyMatchBirdieStrike;
    std::shared_ptr<proto::NotifyMatchBirdieEnd> notifyMatchBirdieEnd;
    std::shared_ptr<proto::NotifyConquestCourseStrike> notifyConquestCourseStrike;
    std::shared_ptr<proto::NotifyConquestCourseEnd> notifyConquestCourseEnd;

    // The reply to the player's last stroke, set by the shot screen.
    std::shared_ptr<proto::Match1V1StrikeResp> match1V1StrikeResp;
    std::shared_ptr<proto::MatchWeeklyStrikeResp> matchWeeklyStrikeResp;
    std::shared_ptr<proto::MatchBirdieStrikeResp> matchBirdieStrikeResp;
    std::shared_ptr<proto::ConquestCourseStrikeResp> conquestCourseStrikeResp;

    std::int64_t EndedVsId() const;  // the game's id once the server has reported its end, else 0
};

// An unfinished game that the player has left. Starting the same kind of game returns to it for free. On a conquest
// course it must be the same hole; for a head-to-head match, the chosen level makes no difference.
struct UnfinishedGame {
    std::int64_t vsId = 0;  // 0: there is none
    // When the next stroke is due, even while the player is away (server time); 0: no deadline.
    std::int64_t deadline = 0;
    // Set only for birdie stages and conquest holes; after a login, courseId is 0 for a stage.
    int courseId = 0, hole = 0;
    int ballId = 0;  // the ball chosen for the birdie stage

    explicit operator bool() const { return vsId != 0; }
};

// The green challenge has a base class of its own, since its game must survive when the shot screen closes.
class LGMatchManager : public Singleton<LGMatchManager>, public CurrentMatch, public GreenMatch {
public:
    static constexpr int GameDataScale = 1000;  // wind speeds and directions are sent in thousandths

    std::shared_ptr<proto::MatchWeeklyInfoData> matchWeeklyInfoData;
    std::shared_ptr<proto::MatchBirdieInfoData> matchBirdieInfoData;
    proto::LoginResp_Lost lostData = {};  // what the server has lost; NOTHING after the player was notified
    int SignRewardDay = -1;               // day whose reward is still to be shown; 0: none, -1: before the first login

    // Forgets which game is the current one, but not the game: the player can return to it if it is unfinished. If it
    // has ended, its result is shown later, unless the player has seen it.
    void ClearAllCachedData();
    // Replaces the current game by this one.
    void SetCurrentGame(std::shared_ptr<proto::Match1V1GameInfoData> game);
    void SetCurrentGame(std::shared_ptr<proto::MatchWeeklyGameInfoData> game);
    void SetCurrentGame(std::shared_ptr<proto::MatchBirdieGameInfoData> game);
    void SetCurrentGame(std::shared_ptr<proto::ConquestCourseGameInfoData> game);

    const UnfinishedGame& UnfinishedMatch() const { return unfinishedMatch_; }
    const UnfinishedGame& UnfinishedWeeklyRound() const { return unfinishedWeeklyRound_; }
    const UnfinishedGame& UnfinishedBirdieStage() const { return unfinishedBirdieStage_; }
    const UnfinishedGame& UnfinishedConquestHole() const { return unfinishedConquestHole_; }
    void ForgetUnfinishedWeeklyRound() { unfinishedWeeklyRound_ = {}; }
    void ClearSoloDeadlines();  // for unfinished solo games, whose clocks stand still while another game is played
    // Call this after the login has resumed a game, so that this game doesn't count as unfinished.
    void SetUnfinishedGames(const proto::LoginResp& login);
    void SetPlayer(std::int64_t uid);  // drops the unseen results of another player

    // ── unseen results, of games that ended while the shot screen did not show them ──
    // Makes the oldest of them the current game. A head-to-head match is passed over until the server has sent its
    // strokes. Returns false when no result can be shown.
    bool LoadUnseenResult();
    void MarkResultSeen(std::int64_t vsId) { seenResults_.insert(vsId); }
    bool HasSeenResult(std::int64_t vsId) const { return seenResults_.contains(vsId); }

    // Logs an error and returns null when there is no such map.
    const MapInfo* GetMapInfo(const std::string& mapId);

    // ── the current game; when there is none, Hole() is 1 and the other numbers are 0 ──
    bool HasCurrentGame() const { return IsSolo() || match1V1GameInfoData; }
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

    // ── its players and their strokes; without a game all pointers are null, in solo games those to the opponent ──
    const proto::Role* MyRole() const;
    const proto::Role* EnemyRole() const;
    proto::ReportData* MyReportData();
    proto::ReportData* EnemyReportData();
    int GetMyLastGroundType(bool includeWater);  // ConfPvpGroundTypeEnum; the tee before the first stroke
    const proto::StrikeData* GetMyLastStrikeDataNoWater();
    HoleReport::Strikes EnemyStrikes();  // only strokes whose ball has come to rest
    int GetEnemyLastGroundType();

    bool IsAllEnd() const;
    bool IsMyEnd() { return GetMyLastGroundType(false) == static_cast<int>(ConfPvpGroundTypeEnum::HOLE) || IsAllEnd(); }
    bool IsEnemyEnd() {
        return GetEnemyLastGroundType() == static_cast<int>(ConfPvpGroundTypeEnum::HOLE) || IsAllEnd();
    }
    bool IsExtra();                        // both holed out with the same number of strokes, so a play-off decides
    std::int64_t GetHitEndTimeEx() const;  // deadline of the current stroke (server time); 0: none

    // ── called for each push of the server whose code is SUCCESS ──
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
    void StoreUnfinishedGame(const CurrentMatch& game, std::int64_t deadline);
    bool IsUnknownResult(std::int64_t endedVsId);
    void StoreUnseenResult(CurrentMatch result);
    void FetchUnseenMatch(const std::shared_ptr<proto::NotifyMatch1V1End>& end);

    std::int64_t playerUid_ = 0;
    UnfinishedGame unfinishedMatch_, unfinishedWeeklyRound_, unfinishedBirdieStage_, unfinishedConquestHole_;
    std::vector<CurrentMatch> unseenResults_;  // oldest first
    std::set<std::int64_t> seenResults_;       // ids of games (vsId), since the server may report an end again
};

// Instantiated once, in LGMatchManager.cpp.
extern template class Singleton<LGMatchManager>;
