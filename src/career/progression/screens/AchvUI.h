// The achievements page: groups that unfold, points to claim, and the boxes that these points open.
#pragma once

#include "core/ActionEvent.h"
#include "engine/canvas/ScrollView.h"
#include "ui/common/AwardWidgets.h"
#include "ui/framework/Screen.h"

struct ConfAchvPointReward;

// A reward box above the bar.
class AchvPointRewardItem final : public Component {
public:
    Field<Button> receiveBtn{this, "receiveBtn"};
    Field<Image> icon{this, "icon"};
    Field<Text> num{this, "num"}, starNum{this, "starNum"};  // the amount in the box; the points that open it
    Field<Node> mask{this, "mask"};                          // shown once the reward has been claimed
    Field<Node> claimSpine{this, "claimSpine"};              // glow, shown while the box can be opened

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
    Field<RectTransform> progressBg{this, "progressBg"};  // parent of the boxes
    Field<Image> progress{this, "progress"};
    Field<AchvPointRewardItem> pointRewardItem{this, "pointRewardItem"};  // hidden; the boxes are copies of it
    FieldList<AchvPointRewardItem> items{this, "items", kOptional};       // in the order of the table
    Value<float> leftSpacing{this, "leftSpacing", 25}, rightSpacing{this, "rightSpacing", 49};
    Value<float> minProgressWidth{this, "minProgressWidth", 651}, startPosX{this, "startPosX", 30};
    Value<int> minItemCount{this, "minItemCount", 4};  // boxes on a bar of `minProgressWidth`

    void SetData();
    Tween RefreshProgress();  // fills the bar up to the current points
    float GetProgress() const;
    void OnEnable() override;
    void OnDisable() override { listeners_.Clear(); }

private:
    void MakeRewardBoxes();
    void RefreshRewardItem();
    void ScrollToBest(bool needAnim);
    float BoxSpacing() const { return minProgressWidth / static_cast<float>(minItemCount); }

    ScopedListeners listeners_;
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
    void UpdateStarNum();
    std::int64_t shownPoints_ = 0;
};
