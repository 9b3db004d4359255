// What the celebrity cup brings: its prizes, the window with the one that was won, the club gift, and past cups.
#pragma once

#include "facade/BesideCareer.h"
#include "ui/common/ItemCells.h"
#include "ui/common/shows/RewardWindow.h"
#include "ui/framework/MyItemOSABase.h"

class CrossStarRewardUI final : public APanelController<> {
public:
    Field<Button> closeButton{this, "closeButton"};
    Field<Node> rankRewardContent{this, "rankRewardContent"};  // holds the rows
    void OnPropertiesSet() override;
    void AddListeners() override;
};

struct CrossStarObtainItemsUIProperties : WindowProperties {
    GameLogic::CupResult result;
    std::function<void()> closeCallback;
};
class CrossStarObtainItemsUI final : public RewardWindow<CrossStarObtainItemsUIProperties> {
public:
    Field<Text> titleText{this, "titleText"};
    Field<Node> rewardLayout{this, "rewardLayout"};  // holds the cells
    void OnPropertiesSet() override;
};

// One of these items, whenever the cards of the partners have filled the gauge.
class CrossStarGiftUI final : public APanelController<> {
public:
    Field<Button> closeButton{this, "closeButton"}, grayButtonMid{this, "grayButtonMid"},
        greenButtonMid{this, "greenButtonMid"};
    Field<Node> rankRewardContent{this, "rankRewardContent"};
    void OnPropertiesSet() override;
    void AddListeners() override;
};

// ── past cups ──

struct CrossStarRecordItemData : MyOSAItemDataBase {
    explicit CrossStarRecordItemData(const CelebrityRecordData& record) : celebrityRecordData(record) {}
    CelebrityRecordData celebrityRecordData;
};
class CrossStarRecordItem final : public MyOSAItemBase<CrossStarRecordItemData> {
public:
    Field<DarkLightItem> stripes{this, "stripes"};
    Field<Text> dateText{this, "dateText"}, nameText{this, "nameText"}, rankText{this, "rankText"};
    Field<Image> typeImage{this, "typeImage"};
    void SetData(int index, CrossStarRecordItemData& data) override;
};
class CrossStarRecordOSA final : public MyItemOSABase<CrossStarRecordItem, CrossStarRecordItemData> {};

class CrossStarRecordUI final : public APanelController<> {
public:
    Field<Button> closeButton{this, "closeButton"};
    Field<Node> titlePanel{this, "titlePanel"}, emptyNodeWindow{this, "emptyNodeWindow"};
    Field<CrossStarRecordOSA> crossStarRecordOSA{this, "crossStarRecordOSA"};
    void OnPropertiesSet() override;
    void AddListeners() override;
};
