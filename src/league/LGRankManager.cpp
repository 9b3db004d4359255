/*
 * Loads leaderboards from the server and keeps one for each pair of rank type and match type.
 * RequestRankType answers from the stored list while it is fresh and otherwise sends a request,
 * whose reply GetNewRankInfo stores. Either way the list reaches the screens through the
 * OnRankPushData event, not through a return value.
 */
#include "league/LGRankManager.h"

#include <proto/proto_user.pb.h>

#include <cmath>

#include "core/ActionManager.h"
#include "core/GolfDebug.h"
#include "core/Utility.h"
#include "data/conf/ConfConst.h"
#include "net/LGNetworkManager.h"
#include "net/LGTimeManager.h"

namespace {
constexpr std::int64_t kCacheMs = 60'000;

const std::map<proto::RankType, RankTypeInfo>& RankTypes() {
    const auto makeType = [](proto::RankType rankType, const std::string& key, const char* format) {
        const std::string start = "cs_lg_rank_manager_" + key;
        return std::pair(rankType, RankTypeInfo{.rankType = rankType,
                                                .tabNameKey = start + "_tab_name",
                                                .itemNameKey = start + "_item_name",
                                                .itemFormatStr = format});
    };
    static const auto& types = *new std::map<proto::RankType, RankTypeInfo>{
        makeType(proto::DRIVING_DISTANCE, "driving_distance", "{0:0.##}"),
        makeType(proto::DRIVING_ACCURACY_PERCENTAGE, "driving_accuracy_percentage", "{0:0.##%}"),
        makeType(proto::GREENS_IN_REGULATION_PERCENTAGE, "greens_in_regulation_percentage", "{0:0.##%}"),
        makeType(proto::SAND_SAVE_PERCENTAGE, "sand_save_percentage", "{0:0.##%}")};
    return types;
}
}  // namespace

std::string RankTypeInfo::FormatValue(const proto::RankData& rank) const {
    // Rounds to two decimals, so 56.789 becomes 56.79. A distance is shown like that; a percentage
    // is divided by 100 first, because the % in its format multiplies by 100 again.
    const double record = std::round(rank.record() * 100) / 100;
    return Utility::SafeFormat(itemFormatStr, rankType == proto::DRIVING_DISTANCE ? record : record / 100);
}

const RankTypeInfo* LGRankManager::GetRankTypeInfo(proto::RankType rankType) const {
    const auto type = RankTypes().find(rankType);
    return type == RankTypes().end() ? nullptr : &type->second;
}

RankTypeInfo* LGRankManager::FindOrAddLeaderboard(proto::RankType rankType, proto::RankMatchType matchType) {
    const RankTypeInfo* const type = GetRankTypeInfo(rankType);
    if (!type) return nullptr;
    // The description is copied only for a new pair. An existing leaderboard keeps its list and
    // its time.
    RankTypeInfo& leaderboard = leaderboards_.try_emplace({rankType, matchType}, *type).first->second;
    leaderboard.matchType = matchType;
    return &leaderboard;
}

// Returns true only when the stored list was used; false means that a request was sent or that the
// type is unknown.
bool LGRankManager::RequestRankType(proto::RankType rankType, proto::RankMatchType matchType) {
    const RankTypeInfo* const leaderboard = FindOrAddLeaderboard(rankType, matchType);
    if (!leaderboard) {
        GolfDebug::LogError("LGRankManager , RequestRankType , rankType is null , rankType = ",
                            proto::RankType_Name(rankType), " , matchType = ", proto::RankMatchType_Name(matchType));
        return false;
    }
    const std::int64_t age = LGTimeManager::Instance().ServerTimeEx() - leaderboard->serverTime;
    // A serverTime of 0 means that nothing was loaded yet. An age of exactly 60,000 still counts
    // as fresh, 60,001 doesn't.
    if (leaderboard->serverTime > 0 && age >= 0 &&
        age <= kCacheMs) {  // the age is negative when the clock was set back
        ActionManager::LGRank::OnRankPushData.Raise(*leaderboard);
        return true;
    }
    LGNetworkManager::Instance().SendGetStatRank(rankType, matchType,
                                                 [this, leaderboard](proto::RetCode code, const auto& reply) {
                                                     if (code == proto::SUCCESS) return GetNewRankInfo(*reply);
                                                     // After a failure the listeners get the old list,
                                                     // which may be empty, so they aren't left waiting.
                                                     // Its time stays unchanged, so a stale list is
                                                     // requested again on the next call.
                                                     ActionManager::LGRank::OnRankPushData.Raise(*leaderboard);
                                                 });
    return false;
}

void LGRankManager::GetNewRankInfo(const proto::GetStatRankResp& resp) {
    // The reply is filed under the types it names itself, not under those of the request.
    RankTypeInfo* const leaderboard = FindOrAddLeaderboard(resp.type(), resp.matchtype());
    if (!leaderboard) {
        return GolfDebug::LogError("LGRankManager , GetNewRankInfo , rankType is null , getStatRankResp.Type = ",
                                   proto::RankType_Name(resp.type()),
                                   " , getStatRankResp.MatchType = ", proto::RankMatchType_Name(resp.matchtype()));
    }
    leaderboard->serverTime = LGTimeManager::Instance().ServerTimeEx();
    leaderboard->rankList.assign(resp.ranks().begin(), resp.ranks().end());
    // The player's own rank is appended only beyond the limit; within it, the player could appear
    // twice. With a limit of 100, rank 101 is added and rank 100 isn't.
    if (resp.has_myrank() && resp.myrank().rank() > ConfPvpConst::LEADER_RANK_LIMIT)
        leaderboard->rankList.push_back(resp.myrank());
    ActionManager::LGRank::OnRankPushData.Raise(*leaderboard);
}
