// The leaderboard of the weekly round, which is opened from the lobby and from screens of the round.
#pragma once

#include "league/screens/LGRankRow.h"
#include "ui/framework/Screen.h"

struct LGWeeklyMatchRankData final : MyOSAItemDataBase {
    LGWeeklyMatchRankData(proto::RankData rank, std::shared_ptr<const proto::MatchWeeklyInfoData> match)
        : rankData(std::move(rank)), matchData(std::move(match)) {}
    proto::RankData rankData;
    std::shared_ptr<const proto::MatchWeeklyInfoData> matchData;  // the season; the points depend on its course
};

class LGWeeklyMatchRankUIItem final : public MyOSAItemBase<LGWeeklyMatchRankData> {
public:
    Field<LGRankRow> row{this, "row"};  // shows strokes and points
    void SetData(int index, LGWeeklyMatchRankData& data) override;
};

class LGWeeklyMatchRankUIOSA final : public LGRankList<LGWeeklyMatchRankUIItem> {};

struct LGWeeklyMatchRankUIProperties final : PanelProperties {
    LGWeeklyMatchRankUIOSA::Datas LGWeeklyMatchRankDataList;
};

// Copies the player's rank from a leaderboard to the data of the season, where other screens read it. Does nothing if
// the reply doesn't contain that rank.
template <class Reply, class Season>
void StorePlayerRank(const Reply& reply, const std::shared_ptr<Season>& season) {
    if (season && reply.has_myrank()) season->set_myrank(reply.myrank().rank());
}

// Fetches the current season's leaderboard from the server, then opens it. Without a season, it does nothing.
void OpenWeeklyLeaderboard();
