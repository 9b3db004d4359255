// The state of the green challenge and the requests about its games and rewards. Only one request for the game or a
// stroke runs at a time. Each has a number and a timeout, so slow, lost or repeated replies do no harm. GreenNeedsSync
// is true while the game here may differ from the server's; RefreshGreenMatch fetches it again.
#pragma once

#include <deque>
#include <functional>
#include <set>

#include "core/ActionEvent.h"
#include "net/LGNetworkManager.h"

struct ConfPvpClub;
const ConfPvpClub* OwnedPutter();  // null for a player without one

// Sends the requests to the server. Samples and tests replace it with a fake server.
class GreenLine {
public:
    virtual ~GreenLine() = default;
    virtual bool IsConnected() const;  // false during a login or reconnect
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
    // The code is also FAIL when the request could not be sent or has timed out, or when the reply is outdated.
    using GameCallback = std::function<void(proto::RetCode, const std::shared_ptr<proto::MatchGreenGameInfoData>&)>;
    using StrikeCallback = std::function<void(proto::RetCode, const std::shared_ptr<proto::MatchGreenStrikeResp>&)>;

    std::shared_ptr<proto::MatchGreenGameInfoData> matchGreenGameInfoData;  // running, or just ended
    std::shared_ptr<proto::NotifyMatchGreenEnd> notifyMatchGreenEnd;        // of that game
    std::shared_ptr<proto::MatchGreenInfoData> matchGreenInfoData;          // this week's contest
    std::shared_ptr<GreenLine> greenLine = std::make_shared<GreenLine>();
    std::function<void(const proto::MatchGreenRewardResp&)> ShowGreenRewards;  // set by the screens

    void ClearGreenMatchData();
    void SetGreenLoginData(std::shared_ptr<proto::MatchGreenGameInfoData> info);

    bool IsGreenConnected() const { return greenLine->IsConnected(); }
    bool GreenRequestPending() const { return request_.pending; }
    bool GreenStrikePending() const { return strike_.pending; }
    bool GreenNeedsSync() const { return needsSync_; }
    bool IsGreenEnded() const;
    // Whether a round may be running that is already paid. Returning to it needs no ticket.
    bool MayResumeGreenMatch() const { return (matchGreenGameInfoData && !IsGreenEnded()) || startWasLost_; }

    // Returns to the unfinished game or starts a new one. While a request for the game or a stroke is running, the call
    // is ignored and `callback` is never called.
    void StartGreenMatch(GameCallback callback);
    void RefreshGreenMatch(GameCallback callback) { RequestGreenMatch(true, std::move(callback)); }
    void StrikeGreenMatch(const proto::MatchGreenStrikeReq& request, StrikeCallback callback);
    bool ConsumeGreenMatchOpening();  // true once after a new game has started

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
        Callback Take();  // ends the request and returns its callback
        bool TimeOut();
    };
    struct GameAsked {
        int generation, version;
        std::int64_t uid;
        bool resume;
        std::int64_t vsId;
        int strokes, guides;  // known here when the request was sent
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
    bool isStart_ = false, startWasLost_ = false;             // the last request was a start; a start has timed out
    std::int64_t openingVsId_ = 0;                            // a game that has just started; 0: none
    int generation_ = 0;                                      // changes with every login
    std::shared_ptr<proto::NotifyMatchGreenEnd> pendingEnd_;  // its game may come with the next reply
    Listening tick_;
    bool tickBound_ = false;

    struct {  // the game that the log records are about
        std::int64_t uid = 0, vsId = 0, strikeVsId = 0;
        int putterLevel = 0, strikeCount = 0, guidesAfterStrike = 0;
        bool started = false, ended = false;
    } log_;
};
