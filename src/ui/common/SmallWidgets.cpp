/*
 * Fills small widgets with data and switches their looks, writing texts, colours, positions and
 * visibility straight into the nodes of their templates. A setter that can animate first kills the
 * tween or sequence it started before, so the last call decides where the widget ends. The video
 * button and the drag component work the other way round: they pass clicks and touches on to
 * callbacks that their owner has set.
 */
#include "ui/common/SmallWidgets.h"

#include <algorithm>

#include "core/GameConst.h"
#include "core/TimeUtils.h"
#include "engine/canvas/Motion.h"
#include "engine/template/Theme.h"
#include "facade/AdManager.h"
#include "facade/NewFeatureManager.h"
#include "services/BuglyLogManager.h"
#include "ui/common/Extensions.h"
#include "ui/common/RectTransformExtensions.h"

// ── a video's reward ──

Button* VideoBtn::InitCallback(VideoId id, std::function<void()> reward, std::function<bool()> check) {
    // Attached as object and method, the same pair that RemoveListener names to detach it. OnVideo
    // reads the fields at the click, so they may be filled after this line.
    onClick.Attach(this, &VideoBtn::OnVideo);
    videoId = id;
    rewardCallback = std::move(reward);
    checkFunc = std::move(check);
    return this;
}

void VideoBtn::OnVideo() {
    BuglyLogManager::LogButtonTrig("VideoBtn", "OnVideo");
    // An empty checkFunc counts as a yes. The check comes after the log entry, so refused clicks
    // are logged too.
    if (checkFunc && !checkFunc()) return;
    AdManager::ShowRewardAd(videoId, rewardCallback);
}

// ── a switch ──

void SwitchItem::SetState(bool isOn, bool hasAnim) {
    if (hasAnim) return ChangeState(isOn);
    // Without this, a sequence still running from ChangeState would go on moving the knob away
    // from the values set below.
    sequence_.Kill();
    RectTransformExtensions::SetAnchoredPositionX(switchIcon, isOn ? onPosX : offPosX);
    bg->color = isOn ? onColor : offColor;
}

void SwitchItem::ChangeState(bool isOn) {
    sequence_.Kill();
    sequence_ = Tweens::NewSequence(this);
    sequence_.Insert(0, Motion::AnchoredX(switchIcon, isOn ? onPosX : offPosX, 0.3f).SetEase(Ease::OutQuart));
    // Starts at 0.1 s and takes 0.2 s, so the colour arrives together with the knob at 0.3 s.
    sequence_.Insert(0.1f, Motion::Tint(bg, isOn ? onColor : offColor, 0.2f).SetEase(Ease::OutQuart));
}

// ── a tab of the bar ──

namespace {
constexpr float kTabAnimationSeconds = 0.3f;
constexpr Vec2 kSelectedHighlightSize{200, 152}, kUnselectedHighlightSize{152, 60};
}  // namespace

void NavigationBtnItem::OnCreate() {
    for (const auto& label : labels) label->i18nKeyStr = key;
}

void NavigationBtnItem::SetBtnXPos(float x, bool needAnim) {
    RectTransform* const rect = RectTransform::Of(GetNode());
    // Position and width have a tween each, so TabBar can change both in one pass without one
    // stopping the other.
    moveTween_.Kill();
    if (needAnim) {
        moveTween_ = Motion::AnchoredX(rect, x, kTabAnimationSeconds);
    } else {
        RectTransformExtensions::SetAnchoredPositionX(rect, x);
    }
}

void NavigationBtnItem::SetBtnWidth(float width, bool needAnim) {
    RectTransform* const rect = RectTransform::Of(GetNode());
    widthTween_.Kill();
    if (needAnim) {
        widthTween_ = Motion::Width(rect, width, kTabAnimationSeconds);
    } else {
        rect->SetWidth(width);
    }
}

// Continues from the current look, so that quick presses end in the right state.
void NavigationBtnItem::AnimateGlow(bool on) {
    Node* const node = selImg->GetNode();
    if (!on && !node->IsActiveSelf()) return;
    // A hidden glow starts small and transparent. One that is still fading out keeps its present
    // size and alpha and grows from there.
    if (on && !node->IsActiveSelf()) SetGlowImmediately(false);
    node->SetActive(true);
    glowAnimation_.Kill();
    glowAnimation_ = Tweens::NewSequence(this);
    glowAnimation_.Insert(0, Motion::Alpha(selImg, on ? 1 : 0, kTabAnimationSeconds));
    glowAnimation_.Insert(
        0, Motion::Size(selImg->Rect(), on ? kSelectedHighlightSize : kUnselectedHighlightSize, kTabAnimationSeconds));
    // Switches the node off after the fade. The checks above take an inactive node to mean that
    // the glow is fully hidden.
    if (!on) glowAnimation_.OnComplete([this] { SetGlowImmediately(false); });
}

void NavigationBtnItem::SetGlowImmediately(bool on) {
    glowAnimation_.Kill();
    selImg->GetNode()->SetActive(on);
    selImg->SetAlpha(on ? 1 : 0);
    selImg->Rect()->SetSizeDelta(on ? kSelectedHighlightSize : kUnselectedHighlightSize);
}

void NavigationBtnItem::SetSelect(bool isSelect, bool needAnim) {
    // TabBar asks for this through IsSelect before it hides the page of the tab it leaves.
    isSelect_ = isSelect;
    selBtn->interactable = !isSelect;
    selectObj->SetActive(isSelect);
    unSelectObj->SetActive(!isSelect);
    needAnim ? AnimateGlow(isSelect) : SetGlowImmediately(isSelect);
}

// ── a new feature ──

void NewFeatureItem::SetTip(NewFeatureEnum feature, const std::string& tip, NewFeatureItemDirection direction) {
    const int directionIndex = static_cast<int>(direction);
    // With a value outside 0 to 5, the panels and texts stay as they were and only the animation
    // below runs.
    if (directionIndex >= 0 && directionIndex < 6) {
        // The arrow stays in its place, the bubble moves to one side of it.
        static constexpr struct {
            float pivot, x;
        } kSides[] = {{0.5f, 0}, {1, 40}, {0, -40}};
        const bool pointsDown = directionIndex < 3;
        downPanel->GetNode()->SetActive(pointsDown);
        upPanel->GetNode()->SetActive(!pointsDown);
        (pointsDown ? downTipText : upTipText)->text = tip;
        RectTransform* const bubble = pointsDown ? downBgImage : upBgImage;
        // The remainder picks the side, for both panels alike. UpLeft is 4, so 4 % 3 = 1 gives
        // pivot 1 and x 40: the bubble's right edge lies 40 right of its anchor and the rest
        // reaches left. DownRight is 2, with pivot 0 and x -40, the mirror image.
        bubble->SetPivot({kSides[directionIndex % 3].pivot, 0.5f});
        RectTransformExtensions::SetAnchoredPositionX(bubble, kSides[directionIndex % 3].x);
    }
    NewFeatureManager::Instance().NewFeatureTrigged(feature);

    RectTransform* const rect = RectTransform::Of(GetNode());
    Group* const group = Group::Of(GetNode());
    // Scale and alpha are reset before the node becomes active, so that the bubble doesn't flash
    // up at its former size.
    rect->SetScale({});
    group->alpha = 0;
    GetNode()->SetActive(true);
    showSeq_.Kill();
    showSeq_ = Tweens::NewSequence(this);
    showSeq_.Append(Motion::Scale(rect, 1, 1).SetEase(Ease::OutBack)).Join(Motion::Alpha(group, 1, 0.5f));
    // Four steps of 2 s make 8 s of pulsing. With 1 s to grow before and 1 s to shrink after, the
    // node is switched off at 10 s.
    for (const float scale : {1.2f, 1.0f, 1.2f, 1.0f}) showSeq_.Append(Motion::Scale(rect, scale, 2));
    showSeq_.Append(Motion::Scale(rect, 0, 1).SetEase(Ease::InBack));
    showSeq_.Join(Motion::Alpha(group, 0, 0.8f).SetEase(Ease::InQuart));
    showSeq_.AppendCallback([this] { GetNode()->SetActive(false); });
}

// ── a language ──

void SelectLangItem::SetData(const std::string& languageType, bool isSelect) {
    languageType_ = languageType;
    const auto& codes = GameConst::LanguageTypeList;
    // The position in LanguageTypeList is also the index into LanguageTextDict, so both must keep
    // the same order. An unknown code gives an empty text.
    const auto found = std::find(codes.begin(), codes.end(), languageType);
    language->text =
        found == codes.end() ? std::string() : std::string(GameConst::LanguageTextDict[found - codes.begin()]);
    SetSelect(isSelect);
}

void SelectLangItem::SetSelect(bool isSelect) {
    selectBox->SetActive(isSelect);
    language->color = isSelect ? selectColor : normalColor;
    toggle->on = isSelect;
}

// ── the strokes of a hole ──

void GrossItem::Show(const std::string& text, int diff) {
    num->text = text;
    // The small and big shapes add up: diff 2 shows both boxes, diff 1 just the small one, diff -1
    // the small circle and diff -2 both circles. At 0 all four are hidden.
    smallBox->SetActive(diff > 0);
    bigBox->SetActive(diff > 1);
    smallCircle->SetActive(diff < 0);
    bigCircle->SetActive(diff < -1);
    num->color = ThemeColor(diff > 0 ? "sky" : diff == 0 ? "ink" : diff == -1 ? "flag" : "paper");
}

void GrossItem::SetData(int strokes, int diff) { Show(std::to_string(strokes), diff); }
// A difference of 0 hides all shapes and gives the dashes the colour of a par.
void GrossItem::SetEmpty() { Show("--", 0); }

// ── goals, dates, looks, touches ──

void SeasonTargetItem::SetData(const std::string& text, std::optional<bool> isMet) {
    descText->text = text;
    // An unset optional equals neither true nor false, so both images stay hidden while the result
    // is open.
    successImage->SetActive(isMet == true);
    failImage->SetActive(isMet == false);
}

void DateItem::SetDate(Date time) { dateText->text = time.ToString(); }
void DateItem::SetDate(std::int64_t dateStamp) { dateText->text = TimeUtils::ToDateTime(dateStamp).ToString(); }

void DarkLightItem::SetLight(bool light) {
    isLight = light;
    // Both lists are optional in the template, and empty entries in them are skipped.
    for (const auto& node : darkList) {
        if (node) node->SetActive(!light);
    }
    for (const auto& node : LightList) {
        if (node) node->SetActive(light);
    }
}

void DragActionComponent::OnDragBegin(Touch& touch) {
    // While a drag is running, the start of another neither replaces dragEventData nor reaches
    // DragBeginAction.
    if (IsDragging()) return;
    dragEventData = Touches::Find(touch.pointer);
    // Comes after dragEventData is set, so that the callback can already read it or call
    // BreakDrag.
    CallAction(DragBeginAction, touch);
}

void DragActionComponent::BreakDrag() {
    if (!dragEventData) return;
    // Written to the Touch that Touches::Find returned, not just to a flag of this component: the
    // drag has to end there too.
    dragEventData->dragged = nullptr;
    dragEventData->dragging = false;
    dragEventData = nullptr;
}
