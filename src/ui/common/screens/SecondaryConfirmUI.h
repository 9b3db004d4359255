// A question with two buttons, or a notice with one, for which `cancelText` is empty.
#pragma once

#include "engine/canvas/Text.h"
#include "ui/common/ItemCells.h"
#include "ui/common/PopUpData.h"
#include "ui/framework/ICheckNextPop.h"

class SecondaryConfirmUI final : public AWindowController<SecondaryConfirmUIProperties>, public ICheckNextPop {
public:
    Field<Text> titleText{this, "titleText"}, contentText{this, "contentText"};
    Field<Button> confirmBtn{this, "confirmBtn"}, cancelBtn{this, "cancelBtn"};  // each holds its label
    Field<Button> destroyBtn{this, "destroyBtn"};  // replaces confirmBtn when the action can't be undone
    Field<Button> closeBtn{this, "closeBtn"};
    Field<Node> strip{this, "strip"};  // the golfer's money and diamonds
    Field<AllResourceItem> allResourceItem{this, "allResourceItem"};

    void OnPropertiesSet() override;
    void AddListeners() override;

private:
    void Answer(std::function<void()> SecondaryConfirmUIProperties::* action);
    int questionNumber_ = 0;
};
