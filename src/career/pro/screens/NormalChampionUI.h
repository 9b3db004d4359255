// The end of an event for golfers: who won, and everybody below.
#pragma once

#include "career/competitions/screens/BattleComTopInfoItem.h"
#include "career/competitions/screens/RankItem.h"
#include "career/competitions/screens/ResultScreen.h"
#include "career/flow/ChampionData.h"

class NormalChampionUI final : public ResultScreen<APanelController<VONomalChampionData>> {
public:
    Field<BattleComTopInfoItem> battleComTopInfoItem{this, "battleComTopInfoItem"};
    Field<Node> meBgImage{this, "meBgImage"}, otherBgImage{this, "otherBgImage"};  // the user's golfer won, or another
    Field<Image> cupIcon{this, "cupIcon"}, teamIcon{this, "teamIcon"};             // the second is a flag
    Field<Text> title{this, "title"}, teamName{this, "teamName"}, strokesValue{this, "strokesValue"},
        pointValue{this, "pointValue"}, bonusValue{this, "bonusValue"};
    Field<RankOSA> normalChampionOSA{this, "normalChampionOSA"};

    void OnPropertiesSet() override;
    void AfterActive() override;
};
