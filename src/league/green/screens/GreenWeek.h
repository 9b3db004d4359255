// This week's green and its leaderboard, as the server knows them. Both are requested again when they may have changed;
// the leaderboard is cleared when the next phase begins. Replies that are late, or for another player or week, are
// ignored.
#pragma once

#include "league/GreenMatch.h"
#include "league/green/screens/GreenLeaderboard.h"

class GreenWeek {
public:
    static constexpr double RequestTimeout = 12;  // seconds
    using Info = proto::MatchGreenInfoData;

    // `owner` is the component that holds this. Replies that arrive after it was destroyed are dropped.
    explicit GreenWeek(Component* owner) : owner_(owner) {}
    std::function<void()> Changed;
    std::function<void(LGGreenChallengeRankOSA::Datas rows, bool focusSelf)> ShowRows;

    void Open();
    void Close();
    void Tick();               // to be called once a second
    void RefreshAfterRound();  // requests the week and its leaderboard again
    void ReloadRanks();
    void OnInfoChanged(const std::shared_ptr<Info>& info);  // call this after a push from the server

    bool IsOpen() const { return isOpen_; }
    bool IsCurrentUser() const;
    bool IsLive() const;
    bool HasLoadedRanks() const { return ranksReady_; }
    bool HasRankRequestFailed() const { return rankFailed_; }
    const std::shared_ptr<Info>& CurrentInfo() const { return info_; }
    std::int64_t RemainingMilliseconds() const;  // until this phase ends; 0 while the week is unknown
    const char* StatusTextKey() const;           // text to show while there is no leaderboard, or an old one

private:
    void RequestInfo();
    void RequestRanks();
    void ApplyInfo(const std::shared_ptr<Info>& info);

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
