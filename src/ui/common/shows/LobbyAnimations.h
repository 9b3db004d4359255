// Entrance animations for screens of the career, and the news ticker of its home. A template adds one and names its
// nodes:
//     <Component class="UserUIAnim" field="anim" prestige="Prestige" masks="Mask1 Mask2"/>
#pragma once

#include <functional>

#include "engine/canvas/Group.h"
#include "engine/canvas/Text.h"
#include "ui/common/shows/AnimationSteps.h"

// The choice of a golfer: portraits slide, lines of text flip in.
class SelectRoleUIAnim final : public Component {
public:
    Field<RectTransform> fakeRole{this, "fakeRole"}, role{this, "role"};  // the old portrait, the new one
    Value<Vec2> realRolePos{this, "realRolePos"}, leftRolePos{this, "leftRolePos"}, rightRolePos{this, "rightRolePos"};
    FieldList<RectTransform> lines{this, "lines"};
    Value<float> showTime{this, "showTime", 0.5f}, gap{this, "gap", 0.05f};

    void PlayRoleSlideAnim(bool toLeft, bool isFirstShow);         // `isFirstShow`: without movement
    void PlayInfoShowAnim(std::function<void()> showAction = {});  // called as the last line starts

private:
    Sequence sequence_, roleSequence_;
};

// The creation of a golfer.
class CreateUIAnim final : public Component {
public:
    Field<RectTransform> countryMask{this, "countryMask"};
    FieldList<AnimatedItem> selectStrategyItems{this, "selectStrategyItems"};
    Value<float> maskFinalWidth{this, "maskFinalWidth", 680};

    void PlayAnim();
    void PlaySelectPlayerIconAnim(RectTransform* item, Vec2 finlPos, float during, float delay);

private:
    Sequence showSeq_;
};

// The career home's news ticker. A message that fits stands still.
class MainUIAnim final : public Component {
public:
    static constexpr float MESSAGE_MIN_WIDTH = 490;
    Field<Text> message{this, "message"};  // fit="RunOver", its pivot on the left

    void PlayGlobalMessageAnim();

private:
    Tween messageTween_;
};

// The profile page.
class UserUIAnim final : public Component {
public:
    Field<RectTransform> prestige{this, "prestige"}, matchInfo{this, "matchInfo"};
    Value<float> prestigePosY{this, "prestigePosY", -284}, matchInfoPosY{this, "matchInfoPosY", -501};
    FieldList<RectTransform> masks{this, "masks"};
    Value<float> masksWidth{this, "masksWidth", 220};
    Field<RectTransform> abilitys{this, "abilitys"};  // its children are the rows

    void PlayShowAnim();
    void AbilityMove();

private:
    Sequence showSeq_, abilitySeq_;
};

// The training page.
class TrainUIAnim final : public Component {
public:
    Field<RectTransform> normalTrain{this, "normalTrain"}, specialTrainAddBtn{this, "specialTrainAddBtn"},
        sepcialTrainIconBg{this, "sepcialTrainIconBg"}, specialTrainBg{this, "specialTrainBg"};
    Field<Text> specialTrainTitle{this, "specialTrainTitle"}, specialTrainDesc{this, "specialTrainDesc"};
    Field<Group> leftDays{this, "leftDays"};
    Value<float> prestigePosY{this, "prestigePosY", -392.7f}, specialTrainBgSizeX{this, "specialTrainBgSizeX", 571};
    FieldList<AnimatedItem> personTrainItem{this, "personTrainItem"};

    void PlayShowAnim();

private:
    Sequence showSeq_;
};
