// The boards of what players strike: four statistics, each for three kinds of match. A board is asked for when somebody
// wants to see it, and kept for a minute.
//     LG::Rank().RequestRankType(proto::DRIVING_DISTANCE, proto::MATCH_WEEKLY);     ... LGRank::OnRankPushData
#pragma once

#include <map>
#include <string>
#include <vector>

#include "core/Singleton.h"
#include "protocol/Messages.h"

struct RankTypeInfo {
    proto::RankType rankType = proto::NONE;
    proto::RankMatchType matchType = proto::MATCH_1V1;
    std::string tabNameKey, itemNameKey;
    std::string itemFormatStr;  // of a record
    std::vector<proto::RankData> rankList;
    std::int64_t serverTime = 0;  // when it came; 0: not yet

    std::string ValueOf(const proto::RankData& rank) const;
};

class LGRankManager : public Singleton<LGRankManager> {
public:
    using RankTypeInfo = ::RankTypeInfo;

    const RankTypeInfo* GetRankTypeInfo(proto::RankType rankType) const;  // null for no statistic
    // False: it has been asked for. A refused board is handed out as it was, for whoever waits.
    bool RequestRankType(proto::RankType rankType, proto::RankMatchType matchType);
    void GetNewRankInfo(const proto::GetStatRankResp& resp);  // keeps a board and hands it out

private:
    RankTypeInfo* Board(proto::RankType rankType, proto::RankMatchType matchType);
    std::map<std::pair<int, int>, RankTypeInfo> boards_;
};
