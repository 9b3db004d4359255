// The end of the golfers' title in college: who won it, the own golfer's holes, and all golfers.
#pragma once

#include "career/competitions/screens/BattleComTopInfoItem.h"
#include "career/competitions/screens/RankItem.h"
#include "career/competitions/screens/ResultScreen.h"
#include "career/flow/CollegeChampions.h"
#include "ui/common/shows/ResultShows.h"

class CGLPersonlChampionUI final : public ResultScreen<APanelController<VOCGLPersonlChampionData>> {
public:
    Field<BattleComTopInfoItem> battleComTopInfoItem{this, "battleComTopInfoItem"};
    Field<CGLPersonlChampionUIAnim> anim{this, "anim"};
    Field<Image> teamIcon{this, "teamIcon"};
    Field<Text> championName{this, "championName"}, strokesValue{this, "strokesValue"}, pointValue{this, "pointValue"},
        bonusValue{this, "bonusValue"};
    FieldList<Node> bonusPanels{this, "bonusPanels"};
    Field<Text> doubleEagleValue{this, "doubleEagleValue"}, eagleValue{this, "eagleValue"},
        birdieValue{this, "birdieValue"}, parValue{this, "parValue"}, bogeyValue{this, "bogeyValue"},
        fansValue{this, "fansValue"};
    Field<RankOSA> osa{this, "osa"};
    void AfterActive() override;
};
