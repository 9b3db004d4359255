// The golfers of the nations cup, with their prize money and their points for the world ranking.
#pragma once

#include "career/competitions/screens/RankItem.h"
#include "career/competitions/screens/ResultScreen.h"
#include "career/competitions/screens/RoundWidgets.h"
#include "career/flow/NationsCupData.h"

class NScheduleChampionUI final : public ResultScreen<APanelController<VONScheduleChampionData>> {
public:
    Field<PlaceInfoItem> placeInfoPanel{this, "placeInfoPanel"};
    Field<Text> bonusNum{this, "bonusNum"}, playerCount{this, "playerCount"};
    Field<RankOSA> battleEndRankOSA{this, "battleEndRankOSA"};
    void AfterActive() override;
};
