// The result of the college tournament for single golfers: the champion, the ranking of all golfers, and how many
// eagles, birdies and so on the player's golfer made.
#pragma once

#include "career/competitions/screens/BattleComTopInfoItem.h"
#include "career/competitions/screens/RankItem.h"
#include "career/competitions/screens/ResultScreen.h"
#include "career/flow/CollegeChampions.h"
#include "ui/common/shows/ResultAnimations.h"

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
