// The leaderboard of the week's green: strokes, time, and the rewards for each rank.
#pragma once

#include "engine/canvas/Image.h"
#include "engine/canvas/Text.h"
#include "league/screens/LGRewardItem.h"
#include "protocol/MessageCatalogue.h"
#include "ui/common/SmallWidgets.h"
#include "ui/framework/MyItemOSABase.h"

struct LGGreenChallengeRankData final : MyOSAItemDataBase {
    proto::RankData Rank;
    bool IsSelf = false;
    std::vector<LGItemData> Rewards;
};

class LGGreenChallengeRankItem final : public MyOSAItemBase<LGGreenChallengeRankData> {
public:
    Field<DarkLightItem> stripes{this, "stripes"};
    Field<Image> rankIcon{this, "rankIcon"};  // a medal, for the first three ranks
    Field<Text> rankText{this, "rankText"}, playerText{this, "playerText"};
    Field<Text> strokesText{this, "strokesText"}, timeText{this, "timeText"};
    FieldList<LGRewardItem> rewardItems{this, "rewardItems"};

    void SetData(int index, LGGreenChallengeRankData& data) override;
};

class LGGreenChallengeRankOSA final : public MyItemOSABase<LGGreenChallengeRankItem, LGGreenChallengeRankData> {
public:
    // `focusSelf`: scrolls to the player's own row, or to the first one if they have none, as soon as there are rows.
    // Otherwise the list stays where the player has scrolled it.
    void ShowRows(Datas rows, bool focusSelf);
    bool SetData(Datas rows) override;

private:
    bool focusPending_ = false;
};

// The rows of the server's reply. The player's own row is added as the last one when the leaderboard ends before it.
LGGreenChallengeRankOSA::Datas LeaderboardRows(const proto::GetMatchGreenRankResp& reply, int season,
                                               std::int64_t playerUid);
