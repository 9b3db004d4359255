/*
 * Entrances and slides for the pages around a match, most of them written as lists of
 * AnimationStep. Each class keeps its sequences in members, so that playing an animation again
 * kills its earlier run; independent parts have separate members. Where items have an entrance of
 * their own, the page only starts them with a delay.
 */
#include "ui/common/shows/LobbyAnimations.h"

#include <algorithm>

#include "core/Text.h"
#include "engine/canvas/Motion.h"

using enum AnimatedProperty;

namespace {
// Lets a part of a page rise by 100 units while it fades in.
void AddRiseSteps(std::vector<AnimationStep>& steps, RectTransform* rect, float y, float start) {
    steps.push_back({rect, Y, y - 100, y, start, 0.5f, Ease::OutBack});
    steps.push_back({rect, Alpha, 0, 1, start, 0.3f});
}
// Null stays null, and PlayAnimationSteps skips such a step.
RectTransform* RectOf(const Component* component) {
    return component ? RectTransform::Of(component->GetNode()) : nullptr;
}
}  // namespace

void SelectRoleUIAnim::PlayRoleSlideAnim(bool toLeft, bool isFirstShow) {
    const Vec2 left = leftRolePos, right = rightRolePos, center = realRolePos;
    roleSequence_.Kill();
    // fakeRole stands in for the outgoing figure: with `toLeft` it leaves from the centre to the
    // left while role enters from the right. On the first show, role is placed in the centre and
    // nothing moves.
    role->SetAnchoredPosition(isFirstShow ? center : toLeft ? right : left);
    fakeRole->SetAnchoredPosition(!isFirstShow ? center : toLeft ? left : right);
    if (isFirstShow) return;
    PlayAnimationSteps(roleSequence_, this,
                       {{fakeRole, X, {}, toLeft ? left.x : right.x, 0, 0.5f}, {role, X, {}, center.x, 0, 0.5f}});
}

void SelectRoleUIAnim::PlayInfoShowAnim(std::function<void()> showAction) {
    std::vector<AnimationStep> steps;
    for (int i = 0; i < lines.Count(); ++i) {
        const float start = gap * static_cast<float>(i);
        // A step of no duration instead of a `from` value, which would flip all lines at once.
        // This way each line keeps its look until its turn, then unfolds from -1 to 1.
        steps.push_back({lines[i], ScaleY, {}, -1, start, 0});
        steps.push_back({lines[i], ScaleY, {}, 1, start, showTime});
    }
    PlayAnimationSteps(sequence_, this, steps);
    // The action runs as the last line begins to unfold: at 3 * gap for 4 lines, at 0 for none.
    const float lastStart = gap * static_cast<float>(std::max(0, lines.Count() - 1));
    if (showAction) sequence_.InsertCallback(lastStart, std::move(showAction));
}

void CreateUIAnim::PlayAnim() {
    PlayAnimationSteps(showSeq_, this, {{countryMask, Width, 0, maskFinalWidth, 0, 0.8f}});
    for (const auto& item : selectStrategyItems) {
        // Scaled to zero to stay hidden until their own entrances, which start 0.2 s apart.
        if (item) RectOf(item.Get())->SetScale({});
    }
    showSeq_.InsertCallback(0, [this] {
        for (int i = 0; i < selectStrategyItems.Count(); ++i) {
            if (AnimatedItem* item = selectStrategyItems[i]) item->PlayShowAnim(0.2f * static_cast<float>(i));
        }
    });
}

void CreateUIAnim::PlaySelectPlayerIconAnim(RectTransform* item, Vec2 finlPos, float during, float delay) {
    // The sequence isn't stored, so several icons can slide in together. The second step puts the
    // icon at its final height at once.
    PlayAnimationSteps(this, {{item, X, finlPos.x + 720, finlPos.x, delay, during, Ease::OutCirc},  //
                              {item, Y, finlPos.y, finlPos.y, 0, 0}});
}

void MainUIAnim::PlayGlobalMessageAnim() {
    RectTransform* rect = message->Rect();
    // The width must be set before it is compared; a text narrower than MESSAGE_MIN_WIDTH stays
    // still at x = 0.
    rect->SetWidth(message->PreferredWidth());
    messageTween_.Kill();
    const bool scrolls = rect->Width() >= MESSAGE_MIN_WIDTH;
    rect->SetAnchoredPosition({scrolls ? MESSAGE_MIN_WIDTH : 0, rect->AnchoredPosition().y});
    if (!scrolls) return;
    // 0.4 s for each UTF-16 unit, but at least 5 s: 10 units take 5 s, 50 take 20 s.
    const float seconds = std::max(5.0f, 0.4f * static_cast<float>(ToUtf16(message->text.Get()).size()));
    messageTween_ = Motion::AnchoredX(rect, -rect->Width(), seconds).SetEase(Ease::Linear).SetLoops(kEndless);
}

void UserUIAnim::PlayShowAnim() {
    std::vector<AnimationStep> steps;
    AddRiseSteps(steps, prestige, prestigePosY, 0);
    AddRiseSteps(steps, matchInfo, matchInfoPosY, 0.1f);
    for (int i = 0; i < masks.Count(); ++i) {
        steps.push_back({masks[i], Width, 0, masksWidth, 0.1f * static_cast<float>(i), 0.3f});
    }
    PlayAnimationSteps(showSeq_, this, steps);
    AbilityMove();
}

void UserUIAnim::AbilityMove() {
    std::vector<AnimationStep> steps;
    for (Node* row : abilitys->GetNode()->Children()) {
        // The number of steps so far serves as the row's index, so the third row starts at 0.06 s.
        steps.push_back({RectTransform::Of(row), X, 720, 360, 0.03f * static_cast<float>(steps.size()), 0.5f});
    }
    PlayAnimationSteps(abilitySeq_, this, steps);
}

void TrainUIAnim::PlayShowAnim() {
    specialTrainBg->SetHeight(sepcialTrainIconBg->Height());
    // The times form a chain: the icon ends at 0.3 s, the bar widens from 0.38 s to 0.68 s, and
    // then the texts fade in.
    std::vector<AnimationStep> steps = {
        {specialTrainAddBtn, Scale, 0, 1, 0.1f, 0.2f, Ease::OutBack},
        {sepcialTrainIconBg, Scale, 0, 1, 0.1f, 0.2f, Ease::OutBack},
        {specialTrainBg, Width, 0, specialTrainBgSizeX, 0.38f, 0.3f},
        {RectOf(specialTrainTitle), GraphicAlpha, 0, 1, 0.68f, 0.3f},
        {RectOf(specialTrainDesc), GraphicAlpha, 0, 1, 0.68f, 0.3f},
        {RectOf(leftDays), Alpha, 0, 1, 0.68f, 0.3f},
    };
    AddRiseSteps(steps, normalTrain, prestigePosY, 0);
    PlayAnimationSteps(showSeq_, this, steps);
    for (const auto& card : personTrainItem) {
        if (card) card->PlayShowAnim(0.1f);
    }
}
