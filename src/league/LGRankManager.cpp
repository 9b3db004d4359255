#include "league/LGRankManager.h"

#include <cmath>

#include "core/ActionManager.h"
#include "core/GolfDebug.h"
#include "core/Utility.h"
#include "data/conf/ConfConst.h"
#include "net/LGNetworkManager.h"
#include "net/LGTimeManager.h"

namespace {
constexpr std::int64_t kCacheMs = 60'000;

const std::map<proto::RankType, RankTypeInfo>& Types() {
    const auto type = [](proto::RankType rankType, const std::string& key, const char* format) {
        const std::string start = "cs_lg_rank_manager_" + key;
        return std::pair(rankType, RankTypeInfo{.rankType = rankType,
                                                .tabNameKey = start + "_tab_name",
                                                .itemNameKey = start + "_item_name",
                                                .itemFormatStr = format});
    };
    static const auto& types = *new std::map<proto::RankType, RankTypeInfo>{
        type(proto::DRIVING_DISTANCE, "driving_distance", "{0:0.##}"),
        type(proto::DRIVING_ACCURACY_PERCENTAGE, "driving_accuracy_percentage", "{0:0.##%}"),
        type(proto::GREENS_IN_REGULATION_PERCENTAGE, "greens_in_regulation_percentage", "{0:0.##%}"),
        type(proto::SAND_SAVE_PERCENTAGE, "sand_save_percentage", "{0:0.##%}")};
    return types;
}
}  // namespace

std::string RankTypeInfo::FormatValue(const proto::RankData& rank) const {
    const double record = std::round(rank.record() * 100) / 100;
    return Utility::SafeFormat(itemFormatStr, rankType == proto::DRIVING_DISTANCE ? record : record / 100);
}

const RankTypeInfo* LGRankManager::GetRankTypeInfo(proto::RankType rankType) const {
    const auto type = Types().find(rankType);
    return type == Types().end() ? nullptr : &type->second;
}

RankTypeInfo* LGRankManager::Board(proto::RankType rankType, proto::RankMatchType matchType) {
    const RankTypeInfo* const type = GetRankTypeInfo(rankType);
    if (!type) return nullptr;
    RankTypeInfo& board = boards_.try_emplace({rankType, matchType}, *type).first->second;
    board.matchType = matchType;
    return &board;
}

bool LGRankManager::RequestRankType(proto::RankType rankType, proto::RankMatchType matchType) {
    const RankTypeInfo* const board = Board(rankType, matchType);
    if (!board) {
        GolfDebug::LogError("LGRankManager , RequestRankType , rankType is null , rankType = ",
                            proto::RankType_Name(rankType), " , matchType = ", proto::RankMatchType_Name(matchType));
        return false;
    }
    const std::int64_t age = LGTimeManager::Instance().ServerTimeEx() - board->serverTime;
    if (board->serverTime > 0 && age >= 0 && age <= kCacheMs) {  // the age is negative when the clock was set back
        ActionManager::LGRank::OnRankPushData.Raise(*board);
        return true;
    }
    LGNetworkManager::Instance().SendGetStatRank(rankType, matchType,
                                                 [this, board](proto::RetCode code, const auto& reply) {
                                                     if (code == proto::SUCCESS) return GetNewRankInfo(*reply);
                                                     ActionManager::LGRank::OnRankPushData.Raise(*board);
                                                 });
    return false;
}

void LGRankManager::GetNewRankInfo(const proto::GetStatRankResp& resp) {
    RankTypeInfo* const board = Board(resp.type(), resp.matchtype());
    if (!board) {
        return GolfDebug::LogError("LGRankManager , GetNewRankInfo , rankType is null , getStatRankResp.Type = ",
                                   proto::RankType_Name(resp.type()),
                                   " , getStatRankResp.MatchType = ", proto::RankMatchType_Name(resp.matchtype()));
    }
    board->serverTime = LGTimeManager::Instance().ServerTimeEx();
    board->rankList.assign(resp.ranks().begin(), resp.ranks().end());
    if (resp.has_myrank() && resp.myrank().rank() > ConfPvpConst::LEADER_RANK_LIMIT)
        board->rankList.push_back(resp.myrank());
    ActionManager::LGRank::OnRankPushData.Raise(*board);
}
