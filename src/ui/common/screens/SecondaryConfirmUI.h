// A question with two answers.
#pragma once

#include "engine/canvas/Text.h"
#include "ui/common/PopUpData.h"
#include "ui/framework/ICheckNextPop.h"

class SecondaryConfirmUI final : public AWindowController<SecondaryConfirmUIProperties>, public ICheckNextPop {
public:
    Field<Text> titleText{this, "titleText"}, contentText{this, "contentText"};
    Field<Button> confirmBtn{this, "confirmBtn"}, cancelBtn{this, "cancelBtn"};  // each holds its label
    Field<Button> closeBtn{this, "closeBtn"};
    // What the golfer has, above the card: the whole strip, and its two parts.
    Field<Node> allResourceItem{this, "allResourceItem"}, moneyPanel{this, "moneyPanel"},
        diamondPanel{this, "diamondPanel"};

    void OnPropertiesSet() override;
    void AddListeners() override;

private:
    void Answer(std::function<void()> SecondaryConfirmUIProperties::*action);
    int showing_ = 0;
};
