// The rows of the lobby's leaderboards for cups, birdies and conquered holes.
#pragma once

#include "league/screens/LGRankRow.h"

struct LGMainRankData final : MyOSAItemDataBase {
    LGMainRankData() = default;  // an empty row
    explicit LGMainRankData(proto::RankData rank) : rankData(std::move(rank)) {}
    proto::RankData rankData;
    int rankChangeNum = 0;  // above 0: the row stands for a gap between two ranks with this difference
};

class LGMainRankItem : public MyOSAItemBase<LGMainRankData> {
public:
    Field<LGRankRow> row{this, "row"};
    void SetData(int index, LGMainRankData& data) override;
};

class LGConquestCourseMatchRankUIItem final : public MyOSAItemBase<LGMainRankData> {
public:
    Field<LGRankRow> row{this, "row"};
    void SetData(int index, LGMainRankData& data) override;
};

class LGMainBirdieMatchRankItem final : public MyOSAItemBase<LGMainRankData> {
public:
    Field<LGRankRow> row{this, "row"};
    void SetData(int index, LGMainRankData& data) override;
};

// A row of LGCupRankWindow: a rank, or the gap before the ranks around the player.
class LGCupRankWindowItem final : public LGMainRankItem {
public:
    Field<Node> rankChangePanel{this, "rankChangePanel"};
    Field<Text> rankChangeNumText{this, "rankChangeNumText"};
    void SetData(int index, LGMainRankData& data) override;
};

class LGMainRankOSA final : public LGRankList<LGMainRankItem> {};
class LGCupRankWindowOSA final : public LGRankList<LGCupRankWindowItem> {};
class LGConquestCourseRankOSA final : public LGRankList<LGConquestCourseMatchRankUIItem> {};
class LGBirdieMatchRankOSA final : public LGRankList<LGMainBirdieMatchRankItem> {};
