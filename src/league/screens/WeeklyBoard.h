// The board of a weekly round: the lobby and all screens of the round lead to it.
#pragma once

#include "league/screens/LGRankRow.h"
#include "ui/framework/Screen.h"

struct LGWeeklyMatchRankData final : MyOSAItemDataBase {
    LGWeeklyMatchRankData(proto::RankData rank, std::shared_ptr<const proto::MatchWeeklyInfoData> match)
        : rankData(std::move(rank)), matchData(std::move(match)) {}
    proto::RankData rankData;
    std::shared_ptr<const proto::MatchWeeklyInfoData> matchData;  // whose course the row was played on
};

class LGWeeklyMatchRankUIItem final : public MyOSAItemBase<LGWeeklyMatchRankData> {
public:
    Field<LGRankRow> row{this, "row"};  // its figures are strokes and points
    void SetData(int index, LGWeeklyMatchRankData& data) override;
};

class LGWeeklyMatchRankUIOSA final : public LGRankList<LGWeeklyMatchRankUIItem> {};

struct LGWeeklyMatchRankUIProperties final : PanelProperties {
    LGWeeklyMatchRankUIOSA::Datas LGWeeklyMatchRankDataList;
};

// The place at which a board has the player; all that names it reads it in the season's record.
template <class Reply, class Season>
void TakeOwnPlace(const Reply& board, const std::shared_ptr<Season>& season) {
    if (season && board.has_myrank()) season->set_myrank(board.myrank().rank());
}

// Asks the server for the present season's board, and opens it when it has come.
void OpenWeeklyBoard();
