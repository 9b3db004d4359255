// The match of the player's pair in the celebrity cup, revealed hole by hole. Before some holes the partner offers
// cards.
#pragma once

#include "career/competitions/screens/RoundWidgets.h"
#include "career/flow/CelebrityCupData.h"
#include "ui/framework/MyItemOSABase.h"
#include "ui/framework/Screen.h"

// A golfer's name and type. The name of the player's golfer has its own colour.
class PairPlayerText final : public Component {
public:
    Field<Text> nameText{this, "nameText"};
    Field<Image> typeImage{this, "typeImage", kOptional};
    Value<Color> greenColor{this, "greenColor", {0, 1, 0, 1}}, normalColor{this, "normalColor", {0, 0, 0, 1}};
    void SetData(const PairPlayer& player);
};

class CrossStarHoleGradeItem final : public MyOSAItemBase<CrossStarHoleGradeData> {
public:
    Field<RectTransform> moveNode{this, "moveNode"};  // slides in
    Field<Text> holeOrder{this, "holeOrder"}, parValue{this, "parValue"}, yardsValue{this, "yardsValue"};
    FieldList<PairPlayerText> bluePlayers{this, "bluePlayers"}, redPlayers{this, "redPlayers"};
    Field<GrossItem> blueGrossItem{this, "blueGrossItem"}, redGrossItem{this, "redGrossItem"};
    Field<UpNumItem> upNumItem{this, "upNumItem"};

    void SetData(int index, CrossStarHoleGradeData& data) override;
    void PlayShowAnim();

private:
    Sequence showSeq_;
};
class CrossStarHoleGradeOSA final : public MyItemOSABase<CrossStarHoleGradeItem, CrossStarHoleGradeData> {};

class CrossStarHolesGradeUI final : public APanelController<VOCrossStarHolesGradeData> {
public:
    Field<PlaceInfoItem> placeInfoItem{this, "placeInfoItem"};
    FieldList<PairPlayerText> bluePlayers{this, "bluePlayers"}, redPlayers{this, "redPlayers"};
    Field<CrossStarHoleGradeOSA> crossStarHoleGradeOSA{this, "crossStarHoleGradeOSA"};
    Field<Button> nextBtn{this, "nextBtn"};

    void OnPropertiesSet() override;
    void AddListeners() override;
    void AfterActive() override;

private:
    void GoNext();
    Coroutine RevealHoles();
    int revealedHoleCount_ = 0;
    CoroutineHandle revealing_;
};
