/*
 * Moves, scales, turns and fades the nodes these components sit on, through tweens and sequences,
 * or through coroutines for the pressed button and the rising list. The components keep handles to
 * what they have running, and a new start usually goes through them to stop or keep the earlier
 * run, since two runs would fight over the same transform. Where a resting value is restored, it
 * is read while the node is at rest and put back after the kill. Endless sequences run on until
 * they are killed.
 */
#include "ui/common/WidgetAnimations.h"

#include <algorithm>

#include "engine/base/Clock.h"
#include "engine/base/Random.h"
#include "engine/canvas/Image.h"
#include "engine/canvas/Motion.h"
#include "engine/canvas/Text.h"
#include "ui/common/AnimationExtensions.h"

using AnimationExtensions::NewSequenceWithoutKey;

namespace {
RectTransform* RectOf(const Component* component) { return RectTransform::Of(component->GetNode()); }
}  // namespace

// ── FloatAnim ──
void FloatAnim::OnCreate() { sourcePosition_ = RectOf(this)->AnchoredPosition(); }

// One drift, which starts the next when it completes. Targets are measured from the resting
// position, not the current one, so the node never strays further than `scope` on either axis.
void FloatAnim::Play() {
    RectTransform* rect = RectOf(this);
    const Vec2 target = sourcePosition_ + Vec2{Random::Range(-scope, +scope), Random::Range(-scope, +scope)};
    // With the default `time` of 3, a drift takes 2.5 to 3.5 seconds, so the 2-second fade and
    // scaling below are over before the next drift replaces them.
    floatTween_ = Motion::AnchoredPosition(rect, target, Random::Range(time - 0.5f, time + 0.5f))
                      .SetEase(Ease::InOutQuad)
                      .OnComplete([this] { Play(); });
    if (auto* img = GetNode()->Get<Image>()) fadeTween_ = Motion::Alpha(img, Random::Range(0.2f, 1.0f), 2);
    sizeTween_ = Motion::Scale(rect, Random::Range(0.8f, 1.0f), 2);
}

void FloatAnim::StartPlay() {
    // The drift alone tells whether the animation runs, because its completion is what starts the
    // next fade and scaling.
    if (!floatTween_.Alive()) Play();
}

void FloatAnim::StopPlay() {
    for (Tween* tween : {&floatTween_, &fadeTween_, &sizeTween_}) std::exchange(*tween, {}).Kill();
    RectOf(this)->SetAnchoredPosition(sourcePosition_);
    RectOf(this)->SetScale({1, 1, 1});
    if (auto* img = GetNode()->Get<Image>()) img->SetAlpha(1);
}

// ── IllusionAnim ──
Node* IllusionAnim::CreateFadingCopy() {
    Node* fadingCopy = GetNode()->Copy(GetNode()->Parent());
    // A node at index 3 gets its copy at index 2. For a node at index 0, the copy takes 0 and
    // pushes the node to 1.
    fadingCopy->SetSiblingIndex(std::max(0, GetNode()->SiblingIndex() - 1));
    Group::Of(fadingCopy)->takesTouches = false;
    return fadingCopy;
}

Sequence IllusionAnim::Play(float endScale, float endAlpha, float duration) {
    sequence_.Kill();
    sequence_ = NewSequenceWithoutKey(this);
    Node* fadingCopy = CreateFadingCopy();
    sequence_.Append(AnimationExtensions::DOFade(fadingCopy, endAlpha, duration));
    sequence_.Insert(0, Motion::Scale(RectTransform::Of(fadingCopy), endScale, duration));
    // The copy has its own timer, so it also goes away when a later call kills the sequence before
    // its end.
    fadingCopy->DestroyAfter(duration + 0.5f);
    return sequence_;
}

void IllusionAnim::PlayLoop(float endScale, float endAlpha, float duration, float gap) {
    StopLoop();
    sequence_ = NewSequenceWithoutKey(this);
    loopingCopy_ = CreateFadingCopy();
    // The callback holds a Ref and tests it, because the copy can be destroyed apart from this
    // sequence, for example together with its parent.
    const Ref<Node> fadingCopy = loopingCopy_;
    sequence_.AppendCallback([this, fadingCopy] {
        if (!fadingCopy) return;
        // The previous round left the copy faded and grown. It starts again from the present scale
        // of the node, which may have changed since.
        Group::Of(fadingCopy.Get())->alpha = 1;
        RectTransform::Of(fadingCopy.Get())->SetScale(RectOf(this)->Scale());
    });
    sequence_.Append(AnimationExtensions::DOFade(fadingCopy.Get(), endAlpha, duration));
    sequence_.Join(Motion::Scale(RectTransform::Of(fadingCopy.Get()), endScale, duration));
    sequence_.AppendInterval(gap).SetLoops(kEndless);
}

void IllusionAnim::StopLoop() {
    // The sequence goes first, since its tweens work on the copy destroyed next. Play uses the
    // same handle, so this stops its animation too.
    sequence_.Kill();
    if (loopingCopy_) loopingCopy_->Destroy();
    loopingCopy_ = nullptr;
}

// ── LoomAnim ──
void LoomAnim::Play(float time, float waitTime, float minAlpha, float maxAlpha) {
    Stop();
    sequence_ = LoomAnimExtension::DOLoom(GetNode(), time, waitTime, minAlpha, maxAlpha);
}
void LoomAnim::PlayImage(float time, float waitTime, float minAlpha, float maxAlpha) {
    Stop();
    auto* image = GetNode()->Get<Image>();
    sequence_ = NewSequenceWithoutKey(this);
    // Each round starts at maxAlpha, fades to minAlpha and back, then rests at maxAlpha. With time
    // 0.5 and waitTime 1, a round takes 2 seconds.
    sequence_.AppendCallback([image, maxAlpha] { AnimationExtensions::SetAlpha(image, maxAlpha); });
    sequence_.Append(Motion::Alpha(image, minAlpha, time)).Append(Motion::Alpha(image, maxAlpha, time));
    sequence_.AppendInterval(waitTime).SetLoops(kEndless);
}
void LoomAnim::PlayText(float time, float waitTime, float minAlpha, float maxAlpha) {
    Stop();
    sequence_ = LoomAnimExtension::DOLoom(GetNode()->Get<Text>(), time, waitTime, minAlpha, maxAlpha);
}

// ── LoopAnim ──
void LoopAnim::OnCreate() { anchoredPositionOld_ = RectOf(this)->AnchoredPosition(); }
void LoopAnim::OnStart() {
    if (playOnStart) Play();
}
void LoopAnim::OnEnable() {
    if (playOnEnable) Play();
}

void LoopAnim::Play() {
    // The default `loopType` is 0, which matches no case, so nothing plays until the template or
    // the code sets one.
    switch (loopType) {
        case AnimLoopType::Scale: return Scale();
        case AnimLoopType::UpDown: return UpDown();
        case AnimLoopType::LefRight: return LefRight();
        case AnimLoopType::ClockwiseRotation: return ClockwiseRotation();
        case AnimLoopType::CounterClockwiseRotation: return CounterClockwiseRotation();
        case AnimLoopType::LockShake: return LockShake();
        case AnimLoopType::Wind: return Wind();
    }
}

// Puts the node back to its resting position: the next loop takes the node's position at its start for the resting one.
void LoopAnim::StopLoop(AnimLoopType type) {
    RunningLoop& loop = loops_[static_cast<int>(type)];
    // Also covers a type that was never started: its `restore` is empty, and calling it would
    // throw.
    if (!loop.sequence.Alive()) return;
    loop.sequence.Kill();
    loop.restore();
}
void LoopAnim::StartLoop(AnimLoopType type, const Sequence& sequence, std::function<void()> restore) {
    sequence.SetLoops(kEndless);
    loops_[static_cast<int>(type)] = {sequence, std::move(restore)};
}

void LoopAnim::Scale() {
    // Must come before the resting scale is read below, or a restart in mid-swing would take an
    // enlarged scale for the resting one. The other loops stop first for the same reason.
    StopLoop(AnimLoopType::Scale);
    RectTransform* rect = RectOf(this);
    const Sequence sequence = NewSequenceWithoutKey(this);
    sequence.Append(Motion::Scale(rect, 1.2f, 1)).Append(Motion::Scale(rect, 1, 1)).SetDelay(1);
    StartLoop(AnimLoopType::Scale, sequence, [rect, rest = rect->Scale()] { rect->SetScale(rest); });
}

void LoopAnim::UpDown() {
    StopLoop(AnimLoopType::UpDown);
    RectTransform* rect = RectOf(this);
    const float y = rect->AnchoredPosition().y;
    const Sequence sequence = NewSequenceWithoutKey(this);
    sequence.Append(Motion::AnchoredY(rect, y + 2, 0.3f)).Append(Motion::AnchoredY(rect, y - 2, 0.3f));
    // Puts back y alone and keeps the current x, which LefRight may be moving at the same time.
    StartLoop(AnimLoopType::UpDown, sequence,
              [rect, y] { rect->SetAnchoredPosition({rect->AnchoredPosition().x, y}); });
}

void LoopAnim::LefRight() {
    StopLoop(AnimLoopType::LefRight);
    RectTransform* rect = RectOf(this);
    const float x = rect->AnchoredPosition().x;
    const Sequence sequence = NewSequenceWithoutKey(this);
    // Each pair is a target and its seconds. From x = 100 the node goes to 104, 100, 96 and 100 in
    // 1.2 seconds, and ends where it began, so the rounds join without a jump.
    for (const auto [targetX, seconds] : {Vec2{x + 4, 0.4f}, Vec2{x, 0.2f}, Vec2{x - 4, 0.4f}, Vec2{x, 0.2f}}) {
        sequence.Append(Motion::AnchoredX(rect, targetX, seconds));
    }
    StartLoop(AnimLoopType::LefRight, sequence,
              [rect, x] { rect->SetAnchoredPosition({x, rect->AnchoredPosition().y}); });
}

void LoopAnim::StartRotation(AnimLoopType type, float degrees) {
    StopLoop(type);
    RectTransform* rect = RectOf(this);
    const Sequence sequence = NewSequenceWithoutKey(this);
    // A full turn ends at the angle it began with, and the linear easing keeps the speed even
    // across the seam between rounds.
    sequence.Append(Motion::RotateBy(rect, degrees, rotateSpeed).SetEase(Ease::Linear));
    StartLoop(type, sequence, [rect, rest = rect->Rotation()] { rect->SetRotation(rest); });
}
void LoopAnim::ClockwiseRotation() { StartRotation(AnimLoopType::ClockwiseRotation, -360); }
void LoopAnim::CounterClockwiseRotation() { StartRotation(AnimLoopType::CounterClockwiseRotation, 360); }

void LoopAnim::LockShake() {
    if (lockShakeSeq_.Alive()) return;
    RectTransform* rect = RectOf(this);
    const float y = rect->AnchoredPosition().y;
    lockShakeSeq_ = NewSequenceWithoutKey(this);
    lockShakeSeq_.Append(Motion::AnchoredY(rect, y + 1.5f, 0.1f));
    for (const float angle : {-30, 30, -20, 10, 0}) lockShakeSeq_.Append(Motion::RotateTo(rect, angle, 0.15f));
    // The lift and the five turns take 0.1 + 5 × 0.15 = 0.85 seconds, and the pause makes a round
    // 1.85. Insert counts from the start of the round, so the node drops at 0.6, during the turn
    // to 10 degrees.
    lockShakeSeq_.AppendInterval(1).Insert(0.6f, Motion::AnchoredY(rect, y - 1.5f, 0.1f)).SetLoops(kEndless);
}

void LoopAnim::ClearLockShake() {
    // Emptying the handle lets LockShake start again. The node returns to its position from
    // OnCreate, not to the one it had when the shake began.
    std::exchange(lockShakeSeq_, {}).Kill();
    if (!anchoredPositionOld_) return;  // the node was never active
    RectOf(this)->SetAnchoredPosition(*anchoredPositionOld_);
    RectOf(this)->SetRotation(0);
}

void LoopAnim::Wind() {
    if (windSeq_.Alive()) return;
    RectTransform* rect = RectOf(this);
    windSeq_ = NewSequenceWithoutKey(this);
    // A round begins at 10 degrees, swings to -10 and returns in 4 seconds, so its end meets the
    // next start.
    windSeq_.AppendCallback([rect] { rect->SetRotation(10); });
    for (const float angle : {-10, 10}) windSeq_.Append(Motion::RotateTo(rect, angle, 2).SetEase(Ease::InOutQuad));
    windSeq_.SetLoops(kEndless);
}

void LoopAnim::ClearWind() {
    std::exchange(windSeq_, {}).Kill();
    RectOf(this)->SetRotation(0);
}

// ── ReverseFX ──
void ReverseFX::KillAnim() {
    sequence_.Kill();
    // Without an earlier Show the children are left alone; otherwise disabling the node would hide
    // rows that never flipped.
    if (!std::exchange(hasHiddenRows_, false)) return;
    for (Node* child : GetNode()->Children()) {
        RectTransform* rect = RectTransform::Of(child);
        // The second half of a flip is a tween of its own, started on completion, so killing the
        // sequence doesn't reach it.
        Tweens::Kill(rect);
        rect->SetScale({rect->Scale().x, 0, 0});
    }
}

void ReverseFX::Show(bool) {
    KillAnim();
    std::vector<RectTransform*> rows;
    for (Node* child : GetNode()->Children()) rows.push_back(RectTransform::Of(child));
    if (rows.empty()) return;
    std::stable_sort(rows.begin(), rows.end(), [](const RectTransform* a, const RectTransform* b) {
        // Heights are compared in whole units: rows at 10.7 and 10.2 count as level and keep their
        // order as children.
        return static_cast<int>(a->LocalPosition().y) > static_cast<int>(b->LocalPosition().y);
    });
    sequence_ = NewSequenceWithoutKey(this);
    for (std::size_t i = 0; i < rows.size(); ++i) {
        RectTransform* row = rows[i];
        // Must be read before the next line flattens the row. After KillAnim it is 0: the row then
        // turns from -1 to 0 in the first half of showTime and on to 1 in the second.
        const float targetScaleY = row->Scale().y, halfSeconds = showTime / 2;
        row->SetScale({1, 0, 1});  // invisible until it flips in
        const Tween flip = Tweens::Make(
            row, halfSeconds, [] {},
            [row, targetScaleY](float t) { row->SetScale({1, Tweens::Lerp(-1.0f, targetScaleY, t), 1}); });
        sequence_.Insert(gap * static_cast<float>(i),
                         flip.OnComplete([row, halfSeconds] { Motion::ScaleY(row, 1, halfSeconds); }));
    }
    hasHiddenRows_ = true;
}

// ── ScaleShowAnim ──
void ScaleShowAnim::OnEnable() {
    if (playOnEnable) Play();
}
void ScaleShowAnim::Play() {
    sequence_.Kill();
    RectTransform* rect = RectOf(this);
    // Zero scale keeps the node unseen during delayTime. OutBack then carries it a little past 1
    // before it settles.
    rect->SetScale({});
    sequence_ = Tweens::NewSequence(this);
    sequence_.AppendInterval(delayTime).Append(Motion::Scale(rect, 1, duration).SetEase(Ease::OutBack));
}

// ── ShowItemAnim ──
void ShowItemAnim::PlayAmin() {
    if (!GetNode()->IsActive()) return;
    // The old run must end before its list of elements is replaced.
    StopCoroutine(riseCoroutine_);
    std::vector<RectTransform*> items;
    for (const auto& item : showItemList) items.push_back(item.Get());
    riseAnimation_.SetElements(items);
    riseCoroutine_ = StartCoroutine(riseAnimation_.Run(wait, 0.2f, {}));
}
void ShowItemAnim::OnDisable() { riseAnimation_.Finish(); }

// ── UIBtnScaleEffect ──
void UIBtnScaleEffect::OnPress(Touch&) {
    StopCoroutine(scaleCoroutine_);
    scaleCoroutine_ = StartCoroutine(AnimateScale(1, _downScale, _downDuration));
}
void UIBtnScaleEffect::OnRelease(Touch&) {
    StopCoroutine(scaleCoroutine_);
    // Starts from the current scale, so a short tap doesn't jump. Released halfway down to 0.85,
    // the button grows from 0.925 to 1.
    scaleCoroutine_ = StartCoroutine(AnimateScale(RectOf(this)->Scale().x, 1, _upDuration));
}
// A button hidden while pressed must not come back shrunk.
void UIBtnScaleEffect::OnDisable() { RectOf(this)->SetScale({1, 1, 1}); }

// Advances by a fixed time per frame: on a slow device, the movement has as many frames as on a fast one.
Coroutine UIBtnScaleEffect::AnimateScale(float begin, float end, float duration) {
    RectTransform* rect = RectOf(this);
    for (float timer = 0; timer < duration; timer += Clock::kFixedFrameSeconds) {
        const float scale = Tweens::Lerp(begin, end, timer / duration);
        rect->SetScale({scale, scale, scale});
        co_await Wait::NextFrame();
    }
    // The loop stops short of `duration`, so the exact end value is set here. A duration of 0
    // comes straight to this line.
    rect->SetScale({end, end, end});
}

// ── UpShowAnim ──
void UpShowAnim::OnEnable() {
    if (playOnEnable) Play();
}
void UpShowAnim::Play() {
    sequence_.Kill();
    RectTransform* rect = Rect();
    rect->SetAnchoredPosition({rect->AnchoredPosition().x, startY});
    // Set at once, so that the node waits out delayTime unseen at startY.
    Group::Of(GetNode())->alpha = 0;
    sequence_ = Tweens::NewSequence(this);
    sequence_.Insert(delayTime, Motion::AnchoredY(rect, endY, duration));
    sequence_.Insert(delayTime, AnimationExtensions::DOFade(GetNode(), 1, duration / 2));
    // With the defaults, the node rises for 0.5 seconds, fades in during the first 0.25 and out
    // during the rest. It ends transparent at endY.
    sequence_.Insert(delayTime + duration / 2, AnimationExtensions::DOFade(GetNode(), 0, duration / 2));
}
