// The week's green and its board as the server tells them: asked for when they may have changed, and dropped when the
// next phase begins. Answers that are late, or belong to another player or week, change nothing.
#pragma once

#include "league/GreenMatch.h"
#include "league/green/screens/GreenBoard.h"

class GreenWeek {
public:
    static constexpr double RequestTimeout = 12;  // seconds
    using Info = proto::MatchGreenInfoData;

    // Replies that come when `owner` has gone are dropped; it owns this.
    explicit GreenWeek(Component* owner) : owner_(owner) {}
    std::function<void()> Changed;
    std::function<void(LGGreenChallengeRankOSA::Datas rows, bool focusSelf)> ShowRows;

    void Open();
    void Close();
    void Tick();   // once a second
    void Renew();  // a round has ended
    void RenewRanks();
    void OnInfoChanged(const std::shared_ptr<Info>& info);  // the server's push

    bool IsOpen() const { return isOpen_; }
    bool IsCurrentUser() const;
    bool IsLive() const;
    bool HasRanks() const { return ranksReady_; }
    bool RanksFailed() const { return rankFailed_; }
    const std::shared_ptr<Info>& Current() const { return info_; }
    std::int64_t LeftTime() const;  // of the phase, in milliseconds
    const char* StatusKey() const;  // what to say while there is no board, or an old one

private:
    void RequestInfo();
    void RequestRanks();
    void Apply(const std::shared_ptr<Info>& info);

    Component* owner_;
    std::shared_ptr<Info> info_;
    bool isOpen_ = false;
    std::int64_t ownerUid_ = 0;
    bool infoPending_ = false, rankPending_ = false, infoFailed_ = false, rankFailed_ = false;
    bool ranksReady_ = false, focusSelf_ = false;
    int infoVersion_ = 0;
    // Seconds of real time.
    double infoSentAt_ = 0, rankSentAt_ = 0, nextInfoAt_ = 0, nextRankAt_ = 0;
};
