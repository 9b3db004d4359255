/*
 * Builds the tweens and sequences that the UI uses for fades, counters, curved paths, scrolling
 * and small effects. The public functions are mostly thin: they choose a target, a rounding or a
 * setter, and pass the work to the helpers at the top. A returned animation is the caller's handle
 * for chaining or stopping it. Lookup keys matter throughout, since Tweens::Kill finds animations
 * by key: some sequences drop their key on purpose, and node fades use the key of the
 * RectTransform.
 */
#include "ui/common/AnimationExtensions.h"

#include <algorithm>
#include <cmath>

#include "core/Numbers.h"
#include "core/Text.h"
#include "core/Utility.h"
#include "engine/canvas/Button.h"
#include "engine/canvas/List.h"
#include "engine/canvas/Motion.h"
#include "engine/canvas/Text.h"
#include "ui/common/Extensions.h"
#include "ui/common/ImageFont.h"
#include "ui/common/Material.h"

namespace {
using AnimationExtensions::NewSequenceWithoutKey;

float Clamp01(float value) { return std::clamp(value, 0.0f, 1.0f); }
Vec3 UniformScale(float scale) { return {scale, scale, scale}; }
RectTransform* RectOf(Node* node) { return RectTransform::Of(node); }

// ── counters ──
std::string FormatOrPlain(std::string_view format, const FormatValue& value) {
    if (!IsBlank(format)) return Utility::SafeFormat(format, value);
    std::string plain;
    value.AppendTo(plain);
    return plain;
}

// Counts in double, as a float can't hold every whole number above 2^24. Ends on exactly `to`.
template <class Widget>
Tween AnimateCounter(Widget* widget, std::int64_t from, std::int64_t to, float duration, double (*round)(double),
                     std::function<std::string(std::int64_t)> formatNumber) {
    return Tweens::Make(
        widget, duration, [] {},
        [=](float t) {
            const double start = static_cast<double>(from), value = start + (static_cast<double>(to) - start) * t;
            // `round` decides what is shown between whole numbers. From 0 to 10 at t = 0.25 the
            // value is 2.5, and both trunc and floor show 2. Below zero they differ: -2.5 becomes
            // -2 with trunc and -3 with floor.
            widget->text = formatNumber(t == 1 ? to : static_cast<std::int64_t>(round(value)));
        });
}

template <class Widget>
Tween AnimateIntCounter(Widget* widget, int from, int to, float duration, double (*round)(double),
                        std::string_view format) {
    // The format is copied into a string, because the view may point to text that is gone before
    // the tween ends.
    return AnimateCounter(widget, from, to, duration, round,
                          [format = std::string(format)](std::int64_t value) { return FormatOrPlain(format, value); });
}

template <class Widget>
Tween AnimateFloatCounter(Widget* widget, float from, float to, float duration, std::string_view format) {
    return Tweens::Make(
        widget, duration, [] {},
        [=, format = std::string(format)](float t) {
            std::string text;
            // The number is first written with two decimals, and `format` then receives that text
            // rather than a number.
            FormatValue(t == 1 ? to : Tweens::Lerp(from, to, t)).AppendTo(text, "0.00");
            widget->text = FormatOrPlain(format, text);
        });
}

// ── curves ──
using PositionSetter = void (RectTransform::*)(Vec3);
Tween AnimateAlongCurve(RectTransform* rect, PositionSetter setPosition, std::function<Vec3(float)> curve,
                        float duration, Ease ease) {
    return Tweens::Make(
               rect, duration, [] {}, [=, curve = std::move(curve)](float t) { (rect->*setPosition)(curve(t)); })
        .SetEase(ease);
}
// Compares the distances in x and y and ignores z. From (0, 0) to (30, 100) is vertical; equal
// distances count as horizontal.
bool IsMostlyVertical(Vec3 start, Vec3 end) { return std::abs(start.x - end.x) < std::abs(start.y - end.y); }

// ── relative moves ──
Tween MoveBy(RectTransform* rect, Vec2 distance, bool movesX, bool movesY, float duration, bool snapping) {
    const auto roundIfSnapping = [snapping](float value) {
        return snapping ? static_cast<float>(RoundHalfEven(value)) : value;
    };
    return Tweens::To(
        rect, [rect] { return rect->AnchoredPosition(); },
        [=](Vec2 targetPosition) {
            // The axis that isn't moved gets its current value back, not the one from the start.
            // So one tween for x and another for y can run on the same rect together. With
            // snapping, halves go to the even number: 2.5 becomes 2 and 3.5 becomes 4.
            const Vec2 current = rect->AnchoredPosition();
            rect->SetAnchoredPosition({movesX ? roundIfSnapping(targetPosition.x) : current.x,
                                       movesY ? roundIfSnapping(targetPosition.y) : current.y});
        },
        rect->AnchoredPosition() + distance, duration);
}

// ── loops of scale and alpha ──
Sequence AddBreath(const Sequence& sequence, RectTransform* rect, float minScale, float maxScale, float breathTime,
                   float pauseTime) {
    // The small scale is set at once, not when the sequence starts. One breath goes from small to
    // large and back and then rests, so it ends where it began and can be looped without a jump.
    // No loop is set here.
    rect->SetScale(UniformScale(minScale));
    sequence.Append(Motion::Scale(rect, maxScale, breathTime));
    sequence.Append(Motion::Scale(rect, minScale, breathTime)).AppendInterval(pauseTime);
    return sequence;
}

using FadeFunction = std::function<Tween(float alpha, float seconds)>;
// The node version goes through DOFade, which limits alpha to 0 to 1 and sets the rect as key. The
// version for a Graphic passes alpha on as it is. Both are called while a sequence is being built,
// not while it plays.
FadeFunction MakeFadeFunction(Node* obj) {
    return [obj](float alpha, float seconds) { return AnimationExtensions::DOFade(obj, alpha, seconds); };
}
FadeFunction MakeFadeFunction(Graphic* graphic) {
    return [graphic](float alpha, float seconds) { return Motion::Alpha(graphic, alpha, seconds); };
}

// One flash fades out to minAlpha, waits, and fades in to maxAlpha. With fades of 0.2 s and a
// pause of 0.1 s, three flashes take 1.5 s, or 1.8 s if there is also a pause after each fade-in.
// A count of 0 gives an empty sequence.
Sequence MakeFlashes(Object* owner, const FadeFunction& fade, int flashCount, float fadeInTime, float fadeOutTime,
                     float pauseTime, float minAlpha, float maxAlpha, bool pausesAfterFadeIn) {
    const Sequence sequence = NewSequenceWithoutKey(owner);
    for (int i = 0; i < flashCount; ++i) {
        sequence.Append(fade(minAlpha, fadeOutTime)).AppendInterval(pauseTime).Append(fade(maxAlpha, fadeInTime));
        if (pausesAfterFadeIn) sequence.AppendInterval(pauseTime);
    }
    return sequence;
}

Sequence MakeLoom(Object* owner, const FadeFunction& fade, float time, float waitTime, float minAlpha, float maxAlpha) {
    const Sequence sequence = NewSequenceWithoutKey(owner);
    // The wait comes only at maxAlpha, so one round lasts 2 * time + waitTime. As the loop is
    // endless, its completion can't be waited for.
    sequence.Append(fade(minAlpha, time)).Append(fade(maxAlpha, time)).AppendInterval(waitTime).SetLoops(kEndless);
    return sequence;
}
}  // namespace

Sequence AnimationExtensions::NewSequenceWithoutKey(Object* owner) {
    const Sequence sequence = Tweens::NewSequence(owner);
    // Without the key, killing animations by their owner doesn't find this sequence. Whoever wants
    // to stop it needs the returned handle.
    sequence.SetLookupKey(nullptr);
    return sequence;
}

namespace AnimationExtensions {
// ── alpha ──
Tween DOFade(Node* obj, float alphaEnd, float duration) {
    // The fade acts on the node's Group, but its key is the RectTransform, which is the key that
    // DOKill looks for.
    return Motion::Alpha(Group::Of(obj), Clamp01(alphaEnd), duration).SetLookupKey(RectOf(obj));
}
Tween DOFade(RawImage* rawImage, float alphaEnd, float duration) {
    return Motion::Alpha(rawImage, Clamp01(alphaEnd), duration);
}
void SetAlpha(RawImage* rawImage, float alpha) { rawImage->SetAlpha(alpha); }
void SetAlpha(Graphic* graphic, float alpha) { Extensions::SetAlpha(graphic, alpha); }
// Unlike the DOFade functions, this one doesn't limit endAlpha to 0 to 1.
Tween TweenAlpha(Graphic* graphic, float endAlpha, float duration) {
    return Motion::Alpha(graphic, endAlpha, duration);
}

void SetAlphaInChildren(Node* obj, float alpha) {
    for (Graphic* graphic : obj->GetAllInChildren<Graphic>()) {
        // A tween that is still running would overwrite the new alpha in its next step, so it is
        // killed first. This hits whatever is keyed to the graphic, not only fades.
        Tweens::Kill(graphic);
        SetAlpha(graphic, alpha);
    }
}
// Returns one tween per graphic, so a caller who wants to delay or stop the fade must go through
// the whole list. It is empty if there are no graphics.
std::vector<Tween> TweenAlphaInChildren(Node* obj, float endAlpha, float duration) {
    std::vector<Tween> tweens;
    for (Graphic* graphic : obj->GetAllInChildren<Graphic>()) {
        Tweens::Kill(graphic);
        tweens.push_back(TweenAlpha(graphic, endAlpha, duration));
    }
    return tweens;
}

// The material stores half the light as the alpha of its tint. A lightEnd of 0.8 makes the tween
// run to 0.4; the setter doubles each value because SetHighlight halves it again.
Tween DOHighlight(Material* material, float lightEnd, float duration) {
    return Tweens::To(
        material, [=] { return material->GetColor("_TintColor").a; },
        [=](float alpha) { SetHighlight(material, alpha * 2); }, Clamp01(lightEnd) / 2, duration);
}
void SetHighlight(Material* material, float light) {
    // The colour is read first so that only its alpha changes.
    Color tint = material->GetColor("_TintColor");
    tint.a = Clamp01(light) / 2;
    material->SetColor("_TintColor", tint);
}

// Two keys are needed: DOFade puts its tween under the RectTransform, which a search by the node
// alone would miss.
void DOKill(Node* obj) {
    Tweens::Kill(RectOf(obj), true);
    Tweens::Kill(obj);
}

// ── position, rotation, size ──
Tween DOShake(Node* obj) { return Motion::ShakePosition(RectOf(obj), 3, 8, 8).SetLoops(kEndless); }

// Swings to both sides of the resting position and ends on it. A count of 3 gives four moves:
// plus, minus, plus, rest, each lasting `time`. The resting position is read at the call, so the
// rect must not be displaced at that moment.
Sequence DOWobble(RectTransform* rectTransform, Vec2 distance, int count, float time) {
    const Sequence sequence = NewSequenceWithoutKey(rectTransform);
    const Vec2 restingPosition = rectTransform->AnchoredPosition();
    for (int i = 0; i <= count; ++i) {
        const Vec2 target = i == count   ? restingPosition
                            : i % 2 == 0 ? restingPosition + distance
                                         : restingPosition - distance;
        sequence.Append(Motion::AnchoredPosition(rectTransform, target, time).SetEase(Ease::Linear));
    }
    return sequence;
}

// Each round turns away and back by the same angle, so the rect ends as it began. The first
// direction alternates: with angle 10 and count 2 the steps are +10, -10, -10, +10. A round lasts
// `time`, each step half of it.
Sequence DOSpin(RectTransform* rectTransform, float angle, int count, float time) {
    const Sequence sequence = NewSequenceWithoutKey(rectTransform);
    for (int i = 0; i < count; ++i) {
        const float firstAngle = i % 2 == 0 ? angle : -angle;
        for (const float stepAngle : {firstAngle, -firstAngle}) {
            sequence.Append(Motion::RotateBy(rectTransform, stepAngle, time / 2).SetEase(Ease::Linear));
        }
    }
    return sequence;
}

Sequence DOTurn(RectTransform* rectTransform, Vec3 side, float duration) {
    const Sequence sequence = NewSequenceWithoutKey(rectTransform);
    // Mirrors the rect along `side` in a step without duration, then lets it grow back. A side of
    // (1, 0, 0) gives a scale of (-1, 1, 1), which passes through 0 on its way to 1 and looks like
    // a card being turned.
    sequence.Append(Motion::Scale(rectTransform, UniformScale(1) - side * 2, 0));
    sequence.Append(Motion::Scale(rectTransform, 1, duration));
    return sequence;
}

Tween DoLocalRotateZ(RectTransform* trans, float rotateZ, float duration) {
    return Motion::RotateTo(trans, rotateZ, duration);
}
// Turns by an angle relative to the current one, whereas DoLocalRotateZ turns to a given angle.
Tween DoLocalRotateAddZ(RectTransform* trans, float rotateAddZ, float duration) {
    return Motion::RotateBy(trans, rotateAddZ, duration);
}
Tween DoHeight(RectTransform* rect, float height, float duration) { return Motion::Height(rect, height, duration); }
Tween DoWidth(RectTransform* rect, float width, float duration) { return Motion::Width(rect, width, duration); }

// ── scroll views ──
Tween ScroolToTop(ScrollView* rect, float duration) { return Motion::AnchoredY(rect->Content(), 0, duration); }
Tween ScrollToBottom(ScrollView* rect, float duration) {
    // The part of the content that doesn't fit is how far it must move up: 1000 high in a view of
    // 600 gives 400. Content shorter than the view would give a negative distance, so it goes to
    // 0, as in ScroolToTop.
    const float hiddenHeight = rect->Content()->Height() - RectOf(rect->GetNode())->Height();
    return Motion::AnchoredY(rect->Content(), std::max(hiddenHeight, 0.0f), duration);
}
Tween ScrollToX(ScrollView* rect, float x, float duration) { return Motion::ScrollX(rect, x, duration); }
Tween ScrollToY(ScrollView* rect, float y, float duration) { return Motion::ScrollY(rect, y, duration); }

// ── counters ──
Tween DOChangeNumber(Text* txt, int toNum, float duration, int fromNum, std::string_view stringFormat) {
    return AnimateIntCounter(txt, fromNum, toNum, duration, std::trunc, stringFormat);
}
Tween DOChangeNumber(Text* txt, float toNum, float duration, float fromNum, std::string_view stringFormat) {
    return AnimateFloatCounter(txt, fromNum, toNum, duration, stringFormat);
}
Tween DOChangeNumber(ImageFont* txt, int toNum, float duration, int fromNum, std::string_view stringFormat) {
    // Rounds down, while the Text version cuts off the fraction; this matters only for negative
    // numbers.
    return AnimateIntCounter(txt, fromNum, toNum, duration, std::floor, stringFormat);
}
Tween DOChangeNumber(ImageFont* txt, float toNum, float duration, float fromNum, std::string_view stringFormat) {
    return AnimateFloatCounter(txt, fromNum, toNum, duration, stringFormat);
}

Tween DOChangeNumber(Text* text, int endNumber, float duration, Ease ease) {
    int start = 0;
    // Counting goes on from the number now shown. Text that isn't a number counts as 0 and is
    // replaced at once.
    if (!TryParse(text->text.Get(), start)) start = 0;
    text->text = std::to_string(start);
    return Tweens::Make(
               text, duration, [] {},
               [=](float t) {
                   // The difference is taken in double, because two distant ints could overflow.
                   // Clamping t keeps an ease that overshoots from showing numbers beyond
                   // endNumber. From 120 to 100, the text at t = 0.5 is 110.
                   const double difference = static_cast<double>(endNumber) - start;
                   text->text = std::to_string(FloorToInt(start + difference * Clamp01(t)));
               })
        .SetEase(ease);
}

Tween DOChangeNumberN0(Text* txt, std::int64_t toNum, float duration, std::int64_t fromNum) {
    return AnimateCounter(txt, fromNum, toNum, duration, std::trunc, &Utility::ChangeThousandsSeparator);
}

// Enlarges the text, counts, and shrinks it again, one after the other, so the whole takes
// duration + 0.4 s. The sequence keeps the key that NewSequence gives it, unlike most others here.
Sequence DOChangeNumberEx(Text* txt, int toNum, float duration, float scaleValue, int fromNum,
                          std::string_view stringFormat) {
    const Sequence sequence = Tweens::NewSequence(txt);
    const auto formatNumber = [format = std::string(stringFormat)](std::int64_t value) {
        std::string text;
        // If the format is blank or can't be applied, plain digits replace whatever was written to
        // `text`.
        if (IsBlank(format) || !FormatValue(value).AppendTo(text, format)) text = std::to_string(value);
        return text;
    };
    sequence.Append(Motion::Scale(txt->Rect(), scaleValue, 0.2f));
    sequence.Append(AnimateCounter(txt, fromNum, toNum, duration, std::trunc, formatNumber));
    sequence.Append(Motion::Scale(txt->Rect(), 1, 0.2f));
    return sequence;
}

// ── along curves ──
Vec3 Bezier2(Vec3 startPos, Vec3 controlPos, Vec3 endPos, float progress) {
    const float t = progress, u = 1 - t;
    return startPos * (u * u) + controlPos * (2 * t * u) + endPos * (t * t);
}
// With two control points the path can bend twice. At 0.5 the weights are 0.125, 0.375, 0.375 and
// 0.125.
Vec3 Bezier3(Vec3 startPos, Vec3 controlPos1, Vec3 controlPos2, Vec3 endPos, float progress) {
    const float t = progress, u = 1 - t;
    return startPos * (u * u * u) + controlPos1 * (3 * t * u * u) + controlPos2 * (3 * t * t * u) +
           endPos * (t * t * t);
}

Tween DOBezier2Move(RectTransform* transform, Vec3 startPos, Vec3 controlPos, Vec3 endPos, float duration, Ease ease) {
    return AnimateAlongCurve(
        transform, &RectTransform::SetWorldPosition, [=](float t) { return Bezier2(startPos, controlPos, endPos, t); },
        duration, ease);
}
Tween DOBezier3Move(RectTransform* transform, Vec3 startPos, Vec3 controlPos1, Vec3 controlPos2, Vec3 endPos,
                    float duration, Ease ease) {
    return AnimateAlongCurve(
        transform, &RectTransform::SetWorldPosition,
        [=](float t) { return Bezier3(startPos, controlPos1, controlPos2, endPos, t); }, duration, ease);
}
// All points are local positions here, whereas DOBezier2Move takes world positions. Mixing the two
// sends the rect to the wrong place.
Tween DOBezier2LocalMove(RectTransform* transform, Vec3 startPos, Vec3 controlPos, Vec3 endPos, float duration,
                         Ease ease) {
    return AnimateAlongCurve(
        transform, &RectTransform::SetLocalPosition, [=](float t) { return Bezier2(startPos, controlPos, endPos, t); },
        duration, ease);
}
Tween DOBezier3LocalMove(RectTransform* transform, Vec3 startPos, Vec3 controlPos1, Vec3 controlPos2, Vec3 endPos,
                         float duration, Ease ease) {
    return AnimateAlongCurve(
        transform, &RectTransform::SetLocalPosition,
        [=](float t) { return Bezier3(startPos, controlPos1, controlPos2, endPos, t); }, duration, ease);
}

Tween DOBezier2Move(RectTransform* transform, Vec3 endPos, float duration) {
    const Vec3 start = transform->WorldPosition();
    // The control point is the corner between start and end. From (0, 0) to (30, 100) it is (0,
    // 100), so the rect first moves up and then bends sideways. Its z is 0 whatever the z of the
    // ends. The start is read at the call.
    const Vec3 control = IsMostlyVertical(start, endPos) ? Vec3{start.x, endPos.y, 0} : Vec3{endPos.x, start.y, 0};
    return DOBezier2Move(transform, start, control, endPos, duration, Ease::InSine);
}
Tween DOBezier2LocalMove(RectTransform* transform, Vec3 endPos, float duration) {
    const bool isVertical = IsMostlyVertical(transform->LocalPosition(), endPos);
    // Both functions take the same arguments, so the direction only selects which one is called.
    return (isVertical ? DOBezier2LocalMoveNearX : DOBezier2LocalMoveNearY)(transform, endPos, duration);
}
Tween DOBezier2LocalMoveNearX(RectTransform* transform, Vec3 endPos, float duration) {
    const Vec3 start = transform->LocalPosition();
    // The corner shares its x with the start, so the rect sets off vertically.
    return DOBezier2LocalMove(transform, start, {start.x, endPos.y, 0}, endPos, duration, Ease::InSine);
}
Tween DOBezier2LocalMoveNearY(RectTransform* transform, Vec3 endPos, float duration) {
    const Vec3 start = transform->LocalPosition();
    // The corner shares its y with the start, so the rect sets off horizontally.
    return DOBezier2LocalMove(transform, start, {endPos.x, start.y, 0}, endPos, duration, Ease::InSine);
}
}  // namespace AnimationExtensions

Tween AnchorPosAnim::DoRelativeAnchorPos(RectTransform* rect, Vec2 vector, float duration, bool snapping) {
    return MoveBy(rect, vector, true, true, duration, snapping);
}
Tween AnchorPosAnim::DoRelativeAnchorPosX(RectTransform* rect, float displacement, float duration, bool snapping) {
    // Only x is written, so something else may move the rect in y at the same time.
    return MoveBy(rect, {displacement, 0}, true, false, duration, snapping);
}
Tween AnchorPosAnim::DoRelativeAnchorPosY(RectTransform* rect, float displacement, float duration, bool snapping) {
    return MoveBy(rect, {0, displacement}, false, true, duration, snapping);
}

Sequence BreathAnim::DOBreath(Node* obj, float minScale, float maxScale, float breathTime, float pauseTime) {
    // This sequence keeps its key, whereas the version for a Graphic below has none and must be
    // stopped through its handle.
    return AddBreath(Tweens::NewSequence(obj), RectOf(obj), minScale, maxScale, breathTime, pauseTime);
}
Sequence BreathAnim::DOBreath(Graphic* graphic, float minScale, float maxScale, float breathTime, float pauseTime) {
    return AddBreath(NewSequenceWithoutKey(graphic), graphic->Rect(), minScale, maxScale, breathTime, pauseTime);
}

Sequence FlashAnim::DOFlash(Node* obj, int flashCount, float fadeInTime, float fadeOutTime, float pauseTime,
                            float minAlpha, float maxAlpha) {
    return MakeFlashes(obj, MakeFadeFunction(obj), flashCount, fadeInTime, fadeOutTime, pauseTime, minAlpha, maxAlpha,
                       false);
}
Sequence FlashAnim::DOFlash(Graphic* img, int flashCount, float fadeInTime, float fadeOutTime, float pauseTime,
                            float minAlpha, float maxAlpha) {
    return MakeFlashes(img, MakeFadeFunction(img), flashCount, fadeInTime, fadeOutTime, pauseTime, minAlpha, maxAlpha,
                       false);
}
// Differs from DOFlash by a pause after each fade-in, so the graphic also stays at maxAlpha for a
// while between flashes.
Sequence FlashAnim::DOFlash2(Graphic* img, int flashCount, float fadeInTime, float fadeOutTime, float pauseTime,
                             float minAlpha, float maxAlpha) {
    return MakeFlashes(img, MakeFadeFunction(img), flashCount, fadeInTime, fadeOutTime, pauseTime, minAlpha, maxAlpha,
                       true);
}

Sequence LoomAnimExtension::DOLoom(Node* obj, float time, float waitTime, float minAlpha, float maxAlpha) {
    return MakeLoom(obj, MakeFadeFunction(obj), time, waitTime, minAlpha, maxAlpha);
}
Sequence LoomAnimExtension::DOLoom(Graphic* graphic, float time, float waitTime, float minAlpha, float maxAlpha) {
    return MakeLoom(graphic, MakeFadeFunction(graphic), time, waitTime, minAlpha, maxAlpha);
}

// ── lists ──
void OSAAnim::MoveToStart(List* list) {
    // A scroll movement still under way could carry the list off again, so it is stopped before
    // the jump. The start of a list is 1 and its end 0.
    list->Stop();
    list->SetNormalizedPosition(1);
}
void OSAAnim::MoveToEnd(List* list) {
    list->Stop();
    list->SetNormalizedPosition(0);
}
Tween OSAAnim::DOScroll(List* list, float endNormalizedPosition, float duration) {
    return Tweens::To(
        list, [=] { return list->NormalizedPosition(); },
        [=](float position) { list->SetNormalizedPosition(position); },
        Utility::KeepInRange(endNormalizedPosition, 0.0f, 1.0f), duration);
}
Tween OSAAnim::DOScrollToStart(List* list, float duration) { return DOScroll(list, 1, duration); }
Tween OSAAnim::DOScrollToEnd(List* list, float duration) { return DOScroll(list, 0, duration); }

// ── small show effects ──
Sequence UIAnimUtil::ShowScaleShowAnim(RectTransform* star, float during, float delay, float scale) {
    // An earlier effect on the same star would compete for its scale. The scale is then set to
    // zero at once, so the star can't be seen during the delay.
    Tweens::Kill(star);
    star->SetScale({});
    const Sequence sequence = NewSequenceWithoutKey(star);
    // Two thirds of the time go into growing to `scale`, the last third into settling at 1. With
    // during 0.3 and delay 0.1, the growth starts after 0.2 s in all, takes 0.2 s, and the
    // settling takes 0.1 s.
    sequence.Append(Motion::Scale(star, scale, 2 * during / 3).SetDelay(delay));
    sequence.Append(Motion::Scale(star, 1, during / 3)).SetDelay(delay);  // adds to the delay of the first movement
    return sequence;
}

void UIAnimUtil::FadeShowBottomBtn(Button* btmBtn, float delayTime, float showTime) {
    Node* node = btmBtn->GetNode();
    RectTransform* rect = RectOf(node);
    // The animation ends at the position read below. If it were started again halfway, that
    // position would be a passing one, and the button would stay too low.
    if (Tweens::IsTweening(rect)) return;
    // Starts 50 units below the current place and rises to it, while the image and the label fade
    // in from 0 to the alpha they have now.
    Tweens::From(
        rect, [=] { return rect->AnchoredPosition().y; },
        [=](float y) { rect->SetAnchoredPosition({rect->AnchoredPosition().x, y}); }, rect->AnchoredPosition().y - 50,
        showTime)
        .SetDelay(delayTime);
    for (Graphic* graphic :
         {static_cast<Graphic*>(node->Get<Image>()), static_cast<Graphic*>(node->GetInChildren<Text>())}) {
        // A button may lack an Image or a Text, in which case only the other one fades.
        if (!graphic) continue;
        Tweens::From(
            graphic, [=] { return graphic->Alpha(); }, [=](float alpha) { graphic->SetAlpha(alpha); }, 0.0f, showTime)
            .SetDelay(delayTime);
    }
}
