// Leaderboards of four statistics, such as the driving distance, each for three kinds of game. A leaderboard is fetched
// on request and cached for a minute. It arrives with the event ActionManager::LGRank::OnRankPushData.
//     LG::Rank().RequestRankType(proto::DRIVING_DISTANCE, proto::MATCH_WEEKLY);
#pragma once

#include <map>
#include <string>
#include <vector>

#include "core/Singleton.h"
#include "protocol/MessageCatalogue.h"

struct RankTypeInfo {
    proto::RankType rankType = {};
    proto::RankMatchType matchType = {};
    std::string tabNameKey, itemNameKey;
    std::string itemFormatStr;  // format of RankData.record
    std::vector<proto::RankData> rankList;
    std::int64_t serverTime = 0;  // when the list arrived; 0: never

    std::string FormatValue(const proto::RankData& rank) const;
};

class LGRankManager : public Singleton<LGRankManager> {
public:
    using RankTypeInfo = ::RankTypeInfo;

    const RankTypeInfo* GetRankTypeInfo(proto::RankType rankType) const;  // null when there is no such statistic
    // Raises the event immediately and returns true when the leaderboard is cached. Otherwise the event is raised after
    // the server's reply; if that is an error, the event brings the old leaderboard, which may be empty.
    bool RequestRankType(proto::RankType rankType, proto::RankMatchType matchType);
    void GetNewRankInfo(const proto::GetStatRankResp& resp);  // caches a leaderboard and raises the event

private:
    RankTypeInfo* FindOrAddLeaderboard(proto::RankType rankType, proto::RankMatchType matchType);
    std::map<std::pair<int, int>, RankTypeInfo> leaderboards_;
};
