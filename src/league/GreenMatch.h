// The green challenge as the server last told it, and all requests about it. One game request or one stroke is under
// way at a time. Whatever is slow, lost or comes twice does no harm: each request has a number and a time, and when the
// game here may differ from the server's, GreenNeedsSync says so until RefreshGreenMatch has answered.
#pragma once

#include <deque>
#include <functional>
#include <set>

#include "core/ActionEvent.h"
#include "net/LGNetworkManager.h"

struct ConfPvpClub;
const ConfPvpClub* OwnedPutter();  // null for a player without one

// The way to the server. Screens that are only looked at put a referee of their own in its place.
class GreenLine {
public:
    virtual ~GreenLine() = default;
    virtual bool IsConnected() const;  // and logged in
    virtual void SendStart(Reply<proto::MatchGreenStartReq> reply);
    virtual void SendGameInfo(Reply<proto::MatchGreenGameInfoReq> reply);
    virtual void SendStrike(const proto::MatchGreenStrikeReq& request, Reply<proto::MatchGreenStrikeReq> reply);
    virtual void SendReward(int season, Reply<proto::MatchGreenRewardReq> reply);
    virtual void SendInfo(Reply<proto::MatchGreenInfoReq> reply);
    virtual void SendRanks(int season, Reply<proto::GetMatchGreenRankReq> reply);
};

class GreenMatch {
public:
    static constexpr float GreenRequestTimeout = 12;  // seconds
    // FAIL also stands for what never reached the server, or came back too late.
    using GameCallback = std::function<void(proto::RetCode, const std::shared_ptr<proto::MatchGreenGameInfoData>&)>;
    using StrikeCallback = std::function<void(proto::RetCode, const std::shared_ptr<proto::MatchGreenStrikeResp>&)>;

    std::shared_ptr<proto::MatchGreenGameInfoData> matchGreenGameInfoData;  // running, or just ended
    std::shared_ptr<proto::NotifyMatchGreenEnd> notifyMatchGreenEnd;        // of that game
    std::shared_ptr<proto::MatchGreenInfoData> matchGreenInfoData;          // this week's green
    std::shared_ptr<GreenLine> greenLine = std::make_shared<GreenLine>();
    std::function<void(const proto::MatchGreenRewardResp&)> ShowGreenRewards;  // filled by the screens

    void ClearGreenMatchData();
    void SetGreenLoginData(std::shared_ptr<proto::MatchGreenGameInfoData> info);

    bool IsGreenConnected() const { return greenLine->IsConnected(); }
    bool GreenRequestPending() const { return request_.pending; }
    bool GreenStrikePending() const { return strike_.pending; }
    bool GreenNeedsSync() const { return needsSync_; }
    bool IsGreenEnded() const;
    // A round was paid for that has not ended, as far as anybody here knows: going on with it needs no ticket.
    bool MayResumeGreenMatch() const { return (matchGreenGameInfoData && !IsGreenEnded()) || startWasLost_; }

    // The unfinished game, or a new one. Nothing is heard of it while another request is under way.
    void StartGreenMatch(GameCallback callback);
    void RefreshGreenMatch(GameCallback callback) { RequestGreenMatch(true, std::move(callback)); }
    void StrikeGreenMatch(const proto::MatchGreenStrikeReq& request, StrikeCallback callback);
    bool ConsumeGreenMatchOpening();  // true once after a fresh start

    bool IsGreenRewardAvailable(const proto::RoleMatchGreen& record) const;
    bool HasAvailableGreenRewards() const;
    void ClaimAvailableGreenRewards();  // of past weeks, one after another

    void OnNotifyMatchGreenInfo(const std::shared_ptr<proto::NotifyMatchGreenInfo>& notify);
    void OnNotifyMatchGreenEnd(const std::shared_ptr<proto::NotifyMatchGreenEnd>& notify);

private:
    template <class Callback>
    struct Request {
        bool pending = false;
        int version = 0;
        double sentAt = 0;
        Callback callback;

        int Send(Callback answer);
        Callback Take();  // it is answered
        bool TimeOut();
    };
    struct GameAsked {
        int generation, version;
        std::int64_t uid;
        bool resume;
        std::int64_t vsId;
        int strokes, guides;  // that are known here
    };
    struct StrikeAsked {
        int generation, version;
        proto::MatchGreenStrikeReq request;
        std::shared_ptr<proto::MatchGreenGameInfoData> game;
        int strokes;
    };

    void RequestGreenMatch(bool resume, GameCallback callback);
    void OnGameReply(const GameAsked& asked, proto::RetCode code,
                     const std::shared_ptr<proto::MatchGreenGameInfoData>& info);
    void OnStrikeReply(const StrikeAsked& asked, proto::RetCode code,
                       const std::shared_ptr<proto::MatchGreenStrikeResp>& reply);
    void ClaimNext();
    void BindGreenTick();
    void TickGreenRequests();

    void PrepareLog(std::int64_t vsId);
    void LogStart();
    void LogEnd();

    Request<GameCallback> request_;
    Request<StrikeCallback> strike_;
    Request<std::function<void()>> reward_;
    std::deque<int> rewardQueue_;
    std::set<int> claimedSeasons_;
    bool needsSync_ = false;
    bool isStart_ = false, startWasLost_ = false;             // the last game request; one that was never answered
    std::int64_t openingVsId_ = 0;                            // just begun; 0: none
    int generation_ = 0;                                      // of the login
    std::shared_ptr<proto::NotifyMatchGreenEnd> pendingEnd_;  // of a game that a reply may still name
    Listening tick_;
    bool tickBound_ = false;

    struct {  // of the game that the log tells about
        std::int64_t uid = 0, vsId = 0, strikeVsId = 0;
        int putterLevel = 0, strikeCount = 0, guidesAfterStrike = 0;
        bool started = false, ended = false;
    } log_;
};
