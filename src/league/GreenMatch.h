// The state of the green challenge and the requests about its games and rewards. Only one request for the game or a
// stroke runs at a time. Each has a number and a timeout, so slow, lost or repeated replies do no harm. GreenNeedsSync
// is true while the client's copy of the game may differ from the server's; RefreshGreenMatch fetches it again.
#pragma once

#include <deque>
#include <functional>
#include <set>

#include "core/ActionEvent.h"
#include "net/LGNetworkManager.h"

struct ConfPvpClub;
const ConfPvpClub* OwnedPutter();  // null when the player has no putter

// Sends the requests to the server. Previews and tests replace it with a fake server.
class GreenConnection {
public:
    virtual ~GreenConnection() = default;
    virtual bool IsConnected() const;  // false during a login or reconnect
    virtual void RequestGameStart(ReplyCallback<proto::MatchGreenStartReq> reply);
    virtual void RequestGameInfo(ReplyCallback<proto::MatchGreenGameInfoReq> reply);
    virtual void SendStrike(const proto::MatchGreenStrikeReq& request, ReplyCallback<proto::MatchGreenStrikeReq> reply);
    virtual void ClaimReward(int season, ReplyCallback<proto::MatchGreenRewardReq> reply);
    virtual void RequestContestInfo(ReplyCallback<proto::MatchGreenInfoReq> reply);
    virtual void RequestRanks(int season, ReplyCallback<proto::GetMatchGreenRankReq> reply);
};

class GreenMatch {
public:
    static constexpr float GreenRequestTimeout = 12;  // seconds
    // The code is also FAIL when the request could not be sent or has timed out, or when the reply is outdated.
    using GameCallback = std::function<void(proto::RetCode, const std::shared_ptr<proto::MatchGreenGameInfoData>&)>;
    using StrikeCallback = std::function<void(proto::RetCode, const std::shared_ptr<proto::MatchGreenStrikeResp>&)>;

    // The running game, or the one that has just ended.
    std::shared_ptr<proto::MatchGreenGameInfoData> matchGreenGameInfoData;
    std::shared_ptr<proto::NotifyMatchGreenEnd> notifyMatchGreenEnd;  // the end of that game
    std::shared_ptr<proto::MatchGreenInfoData> matchGreenInfoData;    // this week's contest
    std::shared_ptr<GreenConnection> greenConnection = std::make_shared<GreenConnection>();
    std::function<void(const proto::MatchGreenRewardResp&)> ShowGreenRewards;  // callback, set by the screens

    void ClearGreenMatchData();
    void SetGreenLoginData(std::shared_ptr<proto::MatchGreenGameInfoData> info);

    bool IsGreenConnected() const { return greenConnection->IsConnected(); }
    bool GreenRequestPending() const { return gameRequest_.pending; }
    bool GreenStrikePending() const { return strikeRequest_.pending; }
    bool GreenNeedsSync() const { return needsSync_; }
    bool IsGreenEnded() const;
    // Whether a round that the player has paid for may still be running. Returning to it needs no ticket.
    bool CanResumeGreenMatch() const { return (matchGreenGameInfoData && !IsGreenEnded()) || hasStartTimedOut_; }

    // Returns to the unfinished game or starts a new one. While a request for the game or a stroke is running, the call
    // is ignored and `callback` is never called.
    void StartGreenMatch(GameCallback callback);
    void RefreshGreenMatch(GameCallback callback) { RequestGreenMatch(true, std::move(callback)); }
    void StrikeGreenMatch(const proto::MatchGreenStrikeReq& request, StrikeCallback callback);
    bool ConsumeGreenMatchOpening();  // true once after a new game has started

    bool IsGreenRewardAvailable(const proto::RoleMatchGreen& record) const;
    bool HasAvailableGreenRewards() const;
    void ClaimAvailableGreenRewards();  // claims the rewards of past weeks, one after another

    void OnNotifyMatchGreenInfo(const std::shared_ptr<proto::NotifyMatchGreenInfo>& notify);
    void OnNotifyMatchGreenEnd(const std::shared_ptr<proto::NotifyMatchGreenEnd>& notify);

private:
    // The latest request of one kind. A reply counts only while `version` is still the number that Begin returned.
    template <class Callback>
    struct Request {
        bool pending = false;
        int version = 0;
        double sentAt = 0;
        Callback callback;

        int Begin(Callback onReply);
        Callback Finish();  // ends the request and returns its callback
        bool ExpireIfTimedOut();
    };
    struct SentGameRequest;
    struct SentStrikeRequest;

    void RequestGreenMatch(bool resume, GameCallback callback);
    void OnGameReply(const SentGameRequest& sent, proto::RetCode code,
                     const std::shared_ptr<proto::MatchGreenGameInfoData>& info);
    void OnStrikeReply(const SentStrikeRequest& sent, proto::RetCode code,
                       const std::shared_ptr<proto::MatchGreenStrikeResp>& reply);
    void ClaimNextReward();
    void BindGreenTick();
    void TickGreenRequests();

    void ResetLogIfNewGame(std::int64_t vsId);
    void LogStart();
    void LogEnd();

    Request<GameCallback> gameRequest_;
    Request<StrikeCallback> strikeRequest_;
    Request<std::function<void()>> rewardRequest_;
    std::deque<int> rewardQueue_;
    std::set<int> claimedSeasons_;
    bool needsSync_ = false;
    // hasStartTimedOut_: a start has timed out, and it is not known yet whether the server has created the game.
    bool isStartRequest_ = false, hasStartTimedOut_ = false;
    std::int64_t startedVsId_ = 0;                            // id of a game that has just started; 0: none
    int generation_ = 0;                                      // changes with every login
    std::shared_ptr<proto::NotifyMatchGreenEnd> pendingEnd_;  // end of a game that the next reply may bring
    ScopedListeners tick_;
    bool tickBound_ = false;

    struct {  // the game about which LogStart and LogEnd report
        std::int64_t uid = 0, vsId = 0, strikeVsId = 0;
        int putterLevel = 0, strikeCount = 0, guidesAfterStrike = 0;
        bool started = false, ended = false;
    } log_;
};
