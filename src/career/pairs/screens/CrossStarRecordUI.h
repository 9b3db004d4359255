// The results of the celebrity cups that the golfer has finished.
#pragma once

#include "data/save/CareerModel.h"
#include "ui/common/SmallWidgets.h"
#include "ui/framework/MyItemOSABase.h"
#include "ui/framework/Screen.h"

// The data of one row. It holds its own copy of the record, so it doesn't refer back to the list
// that the record came from.
struct CrossStarRecordItemData : MyOSAItemDataBase {
    explicit CrossStarRecordItemData(const CelebrityRecordData& record) : celebrityRecordData(record) {}
    CelebrityRecordData celebrityRecordData;
};
// One row. SetData sets or hides each widget on every call, so nothing stays from a record shown
// before.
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
    // Exactly one of them is active: titlePanel if there are records, emptyNodeWindow if there are
    // none.
    Field<Node> titlePanel{this, "titlePanel"}, emptyNodeWindow{this, "emptyNodeWindow"};
    Field<CrossStarRecordOSA> crossStarRecordOSA{this, "crossStarRecordOSA"};
    void OnPropertiesSet() override;
    void AddListeners() override;
};
