// All matches of the nations cup so far, shown after each of its days if the player's golfer is in it.
#pragma once

#include "career/competitions/screens/ResultScreen.h"
#include "career/competitions/screens/RoundWidgets.h"
#include "career/flow/NationsCupData.h"
#include "career/pro/screens/NationsCupWidgets.h"
#include "ui/framework/MyItemOSABase.h"

class NScheduleResultItem final : public MyOSAItemBase<NScheduleResultData> {
public:
    Field<DarkLightItem> stripes{this, "stripes"};
    Field<CupPlayerNames> players{this, "players"};
    Field<Text> round{this, "round"}, pointResult{this, "pointResult"};
    Field<Image> pointResultBg{this, "pointResultBg"};  // in the winner's colour
    Field<Image> blueWinOrLoseIcon{this, "blueWinOrLoseIcon"}, redWinOrLoseIcon{this, "redWinOrLoseIcon"};
    void SetData(int index, NScheduleResultData& data) override;
};
class NScheduleResultOSA final : public MyItemOSABase<NScheduleResultItem, NScheduleResultData> {};

class NScheduleResultUI final : public ResultScreen<APanelController<VONScheduleResultData>> {
public:
    Field<PlaceInfoItem> placeInfoItem{this, "placeInfoItem"};
    Field<CupSides> sides{this, "sides"};
    Field<Text> bluePoint{this, "bluePoint"}, redPoint{this, "redPoint"};
    // While the cup goes on, how to read a result; afterwards, who has won the cup.
    Field<Node> resultRule{this, "resultRule"};
    Field<Text> cupWinner{this, "cupWinner"};
    Field<NScheduleResultOSA> nScheduleResultOSA{this, "nScheduleResultOSA"};
    void AfterActive() override;
};
