// A card with a help text.
#pragma once

#include "engine/canvas/ScrollView.h"
#include "engine/canvas/Text.h"
#include "ui/common/PopUpData.h"

class HelpTipsUI final : public APanelController<HelpTipProperties> {
public:
    Field<RectTransform> panelRect{this, "panelRect"};
    Field<Text> titleText{this, "titleText"}, contentText{this, "contentText"};
    Field<ScrollView> scrollView{this, "scrollView"};  // around the content
    Field<Button> closeBtn{this, "closeBtn"};
    Value<float> greatestHeight{this, "greatestHeight", 1000};  // maximum height of the card; a longer text scrolls

    void OnPropertiesSet() override;
    void AddListeners() override;
    void AfterActive() override;
};
