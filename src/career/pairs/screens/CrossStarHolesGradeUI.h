// The user's match in the celebrity cup, hole after hole. Before some of them the partner offers cards.
#pragma once

#include "career/competitions/screens/RoundWidgets.h"
#include "career/flow/PairData.h"
#include "core/ActionEvent.h"
#include "ui/framework/MyItemOSABase.h"
#include "ui/framework/Screen.h"

// One golfer's line; the user's name has a colour of its own.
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
    Steps Reveal();
    int nowIndex_ = 0;  // holes that are seen
    StepsKey revealing_;
};

// ── the cards ──

class CrossStarRogueSelectItem final : public Component {
public:
    Field<Button> crossStarRogueSelectItem{this, "crossStarRogueSelectItem"};
    Field<Text> nameText{this, "nameText"}, descText{this, "descText"};
    Field<Image> iconImage{this, "iconImage"};
    Field<Node> selectImage{this, "selectImage"};
    Field<RectTransform> moveNode{this, "moveNode"};  // rests at y 0

    void SetData(const CrossStarRogueSelectData& data, float delay);  // it rises after so many seconds
    const CrossStarRogueSelectData& Data() const { return data_; }
    void OnEnable() override;
    void OnDisable() override { listening_.Clear(); }

private:
    void OnSelected(bool isThis);
    CrossStarRogueSelectData data_;
    Listening listening_;
    Sequence seq_;
};

class CrossStarRogueSelectUI final : public APanelController<CrossStarRogueSelectUIProperties> {
public:
    Field<Text> holeNumText{this, "holeNumText"}, descText{this, "descText"};
    FieldList<CrossStarRogueSelectItem> crossStarRogueSelectItemList{this, "crossStarRogueSelectItemList"};

    void OnPropertiesSet() override;
    void AddListeners() override;

private:
    Steps Close(int points);  // 0 when the choice was refused
};
