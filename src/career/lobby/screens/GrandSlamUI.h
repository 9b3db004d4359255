// The four majors, with a card for each. The template sets which one a card shows.
#pragma once

#include "data/conf/ConfCalendarEnums.h"
#include "data/conf/ConfHonorEnums.h"
#include "engine/canvas/Image.h"
#include "engine/canvas/Text.h"
#include "ui/common/UIUtil.h"
#include "ui/framework/Screen.h"

struct ConfMatch;

// A major: its date, what the winner gets, the golfer's record there and, while it is closed, what opens it.
class GrandSlamUIItem final : public Component {
public:
    Value<ConfMatchEnum> confMatchEnum{this, "confMatchEnum", ConfMatchEnum::The_Masters};
    Value<ConfHonorEnum> confHonorEnum{this, "confHonorEnum", ConfHonorEnum::CHAMPOIN_US_MASTERS};
    Field<Text> nameText{this, "nameText"}, dateText{this, "dateText"}, bonusNumText{this, "bonusNumText"},
        pointsNumText{this, "pointsNumText"}, playCountNumText{this, "playCountNumText"},
        winCountNumText{this, "winCountNumText"}, closeTipText{this, "closeTipText"};
    Field<Image> iconImage{this, "iconImage"};
    Field<Node> openPanel{this, "openPanel"};

    void OnEnable() override;

private:
    void ShowMajorInfo();
    const ConfMatch* confMatch_ = nullptr;
};

class GrandSlamUI final : public APanelController<> {
public:
    Field<Button> closeBtn{this, "closeBtn"};
    void AddListeners() override { On(closeBtn, UIUtil::PlayClickAndHidePanel<GrandSlamUI>); }
    void OnLanguageChange() override {
        for (auto* item : GetNode()->GetAllInChildren<GrandSlamUIItem>()) item->OnEnable();
    }
};
