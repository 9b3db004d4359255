// Small widgets that many screens use. Most have a template of their own, so that a screen's template only places them:
//     <SwitchItem field="soundBtn" box="520 20 116 64"/>
#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <string>

#include "core/Date.h"
#include "engine/base/NamedEnum.h"
#include "engine/canvas/Button.h"
#include "engine/canvas/Image.h"
#include "engine/canvas/Text.h"
#include "engine/canvas/Toggle.h"
#include "engine/scene/Tween.h"
#include "engine/template/LocalText.h"

DECLARE_NAMED_ENUM(VideoId);
DECLARE_NAMED_ENUM(NewFeatureEnum);

// Gives a reward for watching a video.
class VideoBtn final : public Button {
public:
    VideoId videoId = {};
    std::function<void()> rewardCallback;
    std::function<bool()> checkFunc;  // called on a click; false: no video starts. May be empty.

    // Call it in the screen's AddListeners, and RemoveListener in its RemoveListeners. A widget that sets another
    // reward each time it is filled calls RemoveListener first.
    Button* InitCallback(VideoId videoId, std::function<void()> rewardCallback, std::function<bool()> checkFunc = {});
    void RemoveListener() { onClick.Detach(this, &VideoBtn::OnVideo); }

private:
    void OnVideo();
};

class SwitchItem final : public Component {
public:
    Field<Image> bg{this, "bg"};
    Field<RectTransform> switchIcon{this, "switchIcon"};  // the knob
    Field<Button> button{this, "button"};
    Value<float> onPosX{this, "onPosX"}, offPosX{this, "offPosX"};
    Value<Color> onColor{this, "onColor"}, offColor{this, "offColor"};

    void AddListener(std::function<void()> action) { button->onClick.Attach(std::move(action)); }
    void RemoveListener() { button->onClick.DetachAll(); }
    void SetState(bool isOn, bool hasAnim);
    void ChangeState(bool isOn);  // like SetState, with an animation

private:
    Sequence sequence_;
};

// A tab of the bar at the bottom of the screen. TabBar sets its position and width. The selected tab rises above the
// bar.
class NavigationBtnItem final : public Component {
public:
    Field<Node> selectObj{this, "selectObj"}, unSelectObj{this, "unSelectObj"};
    Field<Image> selImg{this, "selImg"};  // the highlight
    Field<Button> selBtn{this, "selBtn"};
    FieldList<LocalText> labels{this, "labels"};
    Value<std::string> key{this, "key"};  // text key of its name

    void OnCreate() override;
    bool IsSelect() const { return isSelect_; }
    void SetBtnXPos(float x, bool needAnim);
    void SetBtnWidth(float width, bool needAnim);
    void SetSelect(bool isSelect, bool needAnim);

private:
    void AnimateGlow(bool on);
    void SetGlowImmediately(bool on);
    Sequence glowAnimation_;
    Tween moveTween_, widthTween_;
    bool isSelect_ = false;
};

NAMED_ENUM(NewFeatureItemDirection, DownMid = 0, DownLeft = 1, DownRight = 2, UpMid = 3, UpLeft = 4, UpRight = 5);

// A bubble that points at a new feature for ten seconds. SetTip marks the feature as shown (NewFeatureManager), so that
// callers can show it only once on this device.
class NewFeatureItem final : public Component {
public:
    Field<RectTransform> downPanel{this, "downPanel"}, downBgImage{this, "downBgImage"};
    Field<RectTransform> upPanel{this, "upPanel"}, upBgImage{this, "upBgImage"};
    Field<Text> downTipText{this, "downTipText"}, upTipText{this, "upTipText"};

    void SetTip(NewFeatureEnum feature, const std::string& tip, NewFeatureItemDirection direction);

private:
    Sequence showSeq_;
};

// A language in a LanguageList. Its toggle belongs to the ToggleGroup there.
class SelectLangItem final : public Component {
public:
    Field<Text> language{this, "language"};
    Field<Node> selectBox{this, "selectBox"};
    Field<Toggle> toggle{this, "toggle"};
    Value<Color> normalColor{this, "normalColor"}, selectColor{this, "selectColor"};

    const std::string& LanguageType() const { return languageType_; }
    void SetData(const std::string& languageType, bool isSelect);
    void SetSelect(bool isSelect);
    void OnDisable() override { toggle->onChange.DetachAll(); }

private:
    std::string languageType_;
};

// The strokes on a hole. A circle marks a score under par, a square a score over par; two of them mean a difference of
// two or more.
class GrossItem final : public Component {
public:
    Field<Node> bigBox{this, "bigBox"}, smallBox{this, "smallBox"};
    Field<Node> bigCircle{this, "bigCircle"}, smallCircle{this, "smallCircle"};
    Field<Text> num{this, "num"};

    void SetData(int num, int diff);  // `diff`: strokes above par
    void SetEmpty();                  // for a hole that was not played yet

private:
    void Show(const std::string& text, int diff);
};

// A goal or a condition, and whether it was met.
class SeasonTargetItem final : public Component {
public:
    Field<Text> descText{this, "descText"};
    Field<Node> successImage{this, "successImage"}, failImage{this, "failImage"};
    void SetData(const std::string& text, std::optional<bool> isMet);  // `isMet` not set: not decided yet
};

class DateItem final : public Component {
public:
    Field<Text> dateText{this, "dateText"};
    void SetDate(Date time);
    void SetDate(std::int64_t dateStamp);  // Unix seconds; shown in local time
};

// Switches between two looks: shows the nodes of one list and hides those of the other.
class DarkLightItem final : public Component {
public:
    FieldList<Node> darkList{this, "darkList", kOptional}, LightList{this, "LightList", kOptional};
    bool isLight = false;
    void SetLight(bool isLight);
};

// Forwards the touches of its node to callbacks.
class DragActionComponent final : public Component, public PressHandler, public ClickHandler, public DragHandler {
public:
    using TouchAction = std::function<void(Touch&)>;
    TouchAction DragBeginAction, DragMoveAction, DragEndAction;
    TouchAction PointerClickAction, PointerDownAction, PointerUpAction, PointerExitAction;
    std::shared_ptr<Touch> dragEventData;  // the current or the last drag; null after BreakDrag

    bool IsDragging() const { return dragEventData && dragEventData->dragging; }
    void BreakDrag();  // ends the drag early: DragMoveAction and DragEndAction aren't called for it any more

    void OnPress(Touch& touch) override { CallAction(PointerDownAction, touch); }
    void OnRelease(Touch& touch) override { CallAction(PointerUpAction, touch); }
    void OnExit(Touch& touch) override { CallAction(PointerExitAction, touch); }
    void OnClick(Touch& touch) override { CallAction(PointerClickAction, touch); }
    void OnDragBegin(Touch& touch) override;
    void OnDrag(Touch& touch) override { CallAction(DragMoveAction, touch); }
    void OnDragEnd(Touch& touch) override { CallAction(DragEndAction, touch); }

private:
    static void CallAction(const TouchAction& action, Touch& touch) {
        if (const TouchAction callback = action) callback(touch);  // a copy: the callback may replace itself
    }
};
