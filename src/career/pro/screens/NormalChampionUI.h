// The result of a tournament for single golfers: the champion, and the whole ranking below. Also ranks the golfers of
// the nations cup by strokes.
#pragma once

#include "career/competitions/screens/BattleComTopInfoItem.h"
#include "career/competitions/screens/RankItem.h"
#include "career/competitions/screens/ResultScreen.h"
#include "career/flow/ChampionData.h"

class NormalChampionUI final : public ResultScreen<APanelController<VONomalChampionData>> {
public:
    Field<BattleComTopInfoItem> battleComTopInfoItem{this, "battleComTopInfoItem"};
    // The background when the player's golfer has won, and when another golfer has.
    Field<Node> meBgImage{this, "meBgImage"}, otherBgImage{this, "otherBgImage"};
    Field<Image> cupIcon{this, "cupIcon"}, teamIcon{this, "teamIcon"};  // `teamIcon` is the champion's flag
    Field<Text> title{this, "title"}, teamName{this, "teamName"}, strokesValue{this, "strokesValue"},
        pointValue{this, "pointValue"}, bonusValue{this, "bonusValue"};
    Field<RankOSA> normalChampionOSA{this, "normalChampionOSA"};

    void OnPropertiesSet() override;
    void AfterActive() override;
};
