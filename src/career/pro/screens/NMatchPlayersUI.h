// The golfers of both sides, shown when the nations cup begins.
#pragma once

#include "career/competitions/screens/BattleComTopInfoItem.h"
#include "career/competitions/screens/RankItem.h"
#include "career/competitions/screens/ResultScreen.h"
#include "career/flow/NationsCupData.h"
#include "career/pro/screens/NationsCupWidgets.h"

// Blue and red golfers go through two lists of the same RankOSA type, so a change to its rows
// shows on both sides. The lists differ here just in the data that AfterActive hands them.
class NMatchPlayersUI final : public ResultScreen<APanelController<VONMatchPlayersData>> {
public:
    Field<BattleComTopInfoItem> battleComTopInfoItem{this, "battleComTopInfoItem"};
    Field<CupSides> sides{this, "sides"};
    Field<RankOSA> blueNMatchPlayerOSA{this, "blueNMatchPlayerOSA"}, redNMatchPlayerOSA{this, "redNMatchPlayerOSA"};
    void AfterActive() override;
};
