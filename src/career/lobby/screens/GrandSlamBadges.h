// Badges for the four majors, and for the grand slam of winning each. The template sets which title a badge is for.
#pragma once

#include "core/ActionEvent.h"
#include "data/conf/ConfHonorEnums.h"
#include "engine/canvas/Button.h"
#include "engine/canvas/Image.h"
#include "engine/canvas/Text.h"

class GrandSlamItem final : public Component {
public:
    Value<ConfHonorEnum> confHonorEnum{this, "confHonorEnum", ConfHonorEnum::GRAND_SLAM_FOUR};
    Field<Image> iconImage{this, "iconImage"};
    Field<Text> countText{this, "countText"};
    Field<Button> btn{this, "btn"};

    void RefreshData(const std::vector<int>& honorGetIds);  // one id for each time a title was won
    void UseMiniData();                                     // uses the titles of the current golfer
    void SetBtnEnable(bool enable) { btn->SetEnabled(enable); }
    void OnEnable() override;
    void OnDisable() override { listeners_.Clear(); }

private:
    ScopedListeners listeners_;
};

class GrandSlamPanel final : public Component {
public:
    FieldList<GrandSlamItem> grandSlamItemList{this, "grandSlamItemList"};
    Value<bool> useMiniDataOnEnable{this, "useMiniDataOnEnable", false};
    Value<bool> isBtnEnable{this, "isBtnEnable", false};

    void UseData(const std::vector<int>& honorGetIds);
    void UseMiniData();
    void OnEnable() override;
};
