// The golfers who get prize money at the end of a professional season, and how much.
#pragma once

#include "career/competitions/screens/RankItem.h"
#include "career/competitions/screens/ResultScreen.h"
#include "career/flow/ChampionData.h"

class BonusPoolUI final : public ResultScreen<APanelController<VOBonusPoolData>> {
public:
    Field<Button> helpButton{this, "helpButton"};
    Field<RankOSA> bonusChampionOSA{this, "bonusChampionOSA"};
    void AddListeners() override;
    void AfterActive() override;
};
