// The awards: groups that unfold, points to claim, and the boxes that these points open.
#pragma once

#include "core/ActionEvent.h"
#include "engine/canvas/ScrollView.h"
#include "ui/common/AwardWidgets.h"
#include "ui/framework/Screen.h"

struct ConfAchvPointReward;

// A box over the bar.
class AchvPointRewardItem final : public Component {
public:
    Field<Button> receiveBtn{this, "receiveBtn"};
    Field<Image> icon{this, "icon"};
    Field<Text> num{this, "num"}, starNum{this, "starNum"};  // what is in it, and the points that open it
    Field<Node> mask{this, "mask"};                          // once it was taken
    Field<Node> claimSpine{this, "claimSpine"};              // glows while it can be opened

    void SetData(const ConfAchvPointReward& box);
    void Refresh();
    void OnCreate() override;

private:
    void OnClickReceiveBtn();
    int boxId_ = 0;
};

// The boxes in a row, over a bar that fills with the points.
class AchvRewardScrollView final : public Component {
public:
    Field<ScrollView> scrollView{this, "scrollView"};
    Field<RectTransform> progressBg{this, "progressBg"};  // the boxes lie in it
    Field<Image> progress{this, "progress"};
    Field<AchvPointRewardItem> pointRewardItem{this, "pointRewardItem"};  // the one that is copied
    FieldList<AchvPointRewardItem> items{this, "items", kOptional};       // in the order of the table
    Value<float> leftSpacing{this, "leftSpacing", 25}, rightSpacing{this, "rightSpacing", 49};
    Value<float> minProgressWidth{this, "minProgressWidth", 651}, startPosX{this, "startPosX", 30};
    Value<int> minItemCount{this, "minItemCount", 4};  // boxes that share the shortest bar

    void SetData();
    Tween RefreshProgress();  // the bar runs to where it belongs
    float GetProgress() const;
    void OnEnable() override;
    void OnDisable() override { listening_.Clear(); }

private:
    void MakeBoxes();
    void RefreshRewardItem();
    void ScrollToBest(bool needAnim);
    float Step() const { return minProgressWidth / static_cast<float>(minItemCount); }

    Listening listening_;
};

class AchvUI final : public APanelController<> {
public:
    Field<Button> returnBtn{this, "returnBtn"};
    Field<AchvRewardScrollView> achvRewardScrollView{this, "achvRewardScrollView"};
    Field<AchvOSA> osa{this, "osa"};
    Field<Text> starNum{this, "starNum"};
    Field<MedalFly> medalFly{this, "medalFly"};

    void OnPropertiesSet() override;
    void AddListeners() override;
    void AfterActive() override;

private:
    void Claim(const AchvItemData& award, const RectTransform* button);
    void Refresh();  // what was finished or claimed meanwhile
    void UpdateStarNum();
    std::int64_t shownPoints_ = 0;
};
