// Animations for screens: fades, wobbles, counters, curves, breathing, glowing. Nearly all return their tween, so that
// the caller can add an ease, a delay, loops or a callback:
//     AnimationExtensions::DOFade(card, 1, 0.3f).SetDelay(0.1f);
// They don't stop other tweens of the element unless their comment says so. Times are in seconds. For text that is
// typed letter by letter see Typewriter.h.
#pragma once

#include <algorithm>
#include <cstdint>
#include <string_view>
#include <vector>

#include "engine/scene/Tween.h"

class Button;
class Graphic;
class ImageFont;
class List;
class Material;
class Node;
class RawImage;
class RectTransform;
class ScrollView;
class Text;

namespace AnimationExtensions {
// A sequence without a lookup key (see Tween::SetLookupKey): it ends with its owner, but survives Tweens::Kill(owner).
Sequence NewSequenceWithoutKey(Object* owner);

// ── alpha; clamped to 0 to 1 unless noted ──
Tween DOFade(Node* obj, float alphaEnd, float duration);  // fades its Group; the tween's key is its RectTransform
Tween DOFade(RawImage* rawImage, float alphaEnd, float duration);
void SetAlpha(RawImage* rawImage, float alpha);  // not clamped
void SetAlpha(Graphic* graphic, float alpha);
Tween TweenAlpha(Graphic* graphic, float endAlpha, float duration);  // not clamped
// These change every graphic on the node and its active descendants, in the order of the tree. Other tweens of the
// graphics are killed first.
void SetAlphaInChildren(Node* obj, float alpha);
std::vector<Tween> TweenAlphaInChildren(Node* obj, float endAlpha, float duration);  // not clamped
Tween DOHighlight(Material* material, float lightEnd, float duration);
void SetHighlight(Material* material, float light);
// Completes the tweens of the node's RectTransform, DOFade included, and kills those of the node itself.
void DOKill(Node* obj);

// ── position, rotation, size ──
Tween DOShake(Node* obj);  // shakes until it is killed
// Swings to alternate sides, `count` times, and returns to its position: count + 1 moves of `time` each.
Sequence DOWobble(RectTransform* rectTransform, Vec2 distance, int count, float time);
// Rotates by `angle` and back, `count` times, to alternate sides. `time`: for one rotation there and back.
Sequence DOSpin(RectTransform* rectTransform, float angle, int count, float time);
// Turns from its mirror image into its normal look. Side (1, 0, 0) mirrors left and right.
Sequence DOTurn(RectTransform* rectTransform, Vec3 side, float duration);
// Rotates the shorter way until the world rotation (not the local one) is `rotateZ`.
Tween DoLocalRotateZ(RectTransform* trans, float rotateZ, float duration);
Tween DoLocalRotateAddZ(RectTransform* trans, float rotateAddZ, float duration);  // by this angle, which may exceed 360
Tween DoHeight(RectTransform* rect, float height, float duration);
Tween DoWidth(RectTransform* rect, float width, float duration);

// ── scroll views ──
Tween ScroolToTop(ScrollView* rect, float duration);
Tween ScrollToBottom(ScrollView* rect, float duration);
Tween ScrollToX(ScrollView* rect, float x, float duration);  // `x` and `y`: 0 to 1, see ScrollView
Tween ScrollToY(ScrollView* rect, float y, float duration);

// ── counters; they end on exactly the given number ──
// `stringFormat` has {0} in the number's place; when blank, only the number is shown. Floats have two decimals.
Tween DOChangeNumber(Text* txt, int toNum, float duration, int fromNum, std::string_view stringFormat = {});
Tween DOChangeNumber(Text* txt, float toNum, float duration, float fromNum, std::string_view stringFormat = {});
Tween DOChangeNumber(ImageFont* txt, int toNum, float duration, int fromNum, std::string_view stringFormat = {});
Tween DOChangeNumber(ImageFont* txt, float toNum, float duration, float fromNum, std::string_view stringFormat = {});
Tween DOChangeNumber(Text* text, int endNumber, float duration, Ease ease);  // counts from the number in the text
Tween DOChangeNumberN0(Text* txt, std::int64_t toNum, float duration, std::int64_t fromNum);  // written like 1,234,567
// The text grows, counts and shrinks again. Here `stringFormat` is a number format: "N0", "00".
Sequence DOChangeNumberEx(Text* txt, int toNum, float duration, float scaleValue, int fromNum,
                          std::string_view stringFormat = {});

// ── along curves; progress is not clamped, so an ease may carry the element past the end ──
Vec3 Bezier2(Vec3 startPos, Vec3 controlPos, Vec3 endPos, float progress);
Vec3 Bezier3(Vec3 startPos, Vec3 controlPos1, Vec3 controlPos2, Vec3 endPos, float progress);
Tween DOBezier2Move(RectTransform* transform, Vec3 startPos, Vec3 controlPos, Vec3 endPos, float duration, Ease ease);
Tween DOBezier3Move(RectTransform* transform, Vec3 startPos, Vec3 controlPos1, Vec3 controlPos2, Vec3 endPos,
                    float duration, Ease ease);
Tween DOBezier2LocalMove(RectTransform* transform, Vec3 startPos, Vec3 controlPos, Vec3 endPos, float duration,
                         Ease ease);
Tween DOBezier3LocalMove(RectTransform* transform, Vec3 startPos, Vec3 controlPos1, Vec3 controlPos2, Vec3 endPos,
                         float duration, Ease ease);
// These move from the current position. The curve starts along the axis with the longer distance.
Tween DOBezier2Move(RectTransform* transform, Vec3 endPos, float duration);
Tween DOBezier2LocalMove(RectTransform* transform, Vec3 endPos, float duration);
Tween DOBezier2LocalMoveNearX(RectTransform* transform, Vec3 endPos, float duration);  // the curve starts along y
Tween DOBezier2LocalMoveNearY(RectTransform* transform, Vec3 endPos, float duration);  // the curve starts along x
}  // namespace AnimationExtensions

// Moves by a distance from the position at the time of the call. `snapping`: in whole units.
namespace AnchorPosAnim {
Tween DoRelativeAnchorPos(RectTransform* rect, Vec2 vector, float duration, bool snapping = false);
Tween DoRelativeAnchorPosX(RectTransform* rect, float displacement, float duration, bool snapping = false);
Tween DoRelativeAnchorPosY(RectTransform* rect, float displacement, float duration, bool snapping = false);
}  // namespace AnchorPosAnim

// Grows, shrinks and pauses, once. Use SetLoops for more.
namespace BreathAnim {
Sequence DOBreath(Node* obj, float minScale, float maxScale, float breathTime, float pauseTime);
Sequence DOBreath(Graphic* graphic, float minScale, float maxScale, float breathTime, float pauseTime);
}  // namespace BreathAnim

// Fades out, pauses and fades in, `flashCount` times. DOFlash2 pauses after each fade-in, too.
namespace FlashAnim {
Sequence DOFlash(Node* obj, int flashCount, float fadeInTime, float fadeOutTime, float pauseTime, float minAlpha,
                 float maxAlpha);
Sequence DOFlash(Graphic* img, int flashCount, float fadeInTime, float fadeOutTime, float pauseTime, float minAlpha,
                 float maxAlpha);
Sequence DOFlash2(Graphic* img, int flashCount, float fadeInTime, float fadeOutTime, float pauseTime, float minAlpha,
                  float maxAlpha);
}  // namespace FlashAnim

// Fades to `minAlpha`, back to `maxAlpha` and waits, in an endless loop.
namespace LoomAnimExtension {
Sequence DOLoom(Node* obj, float time, float waitTime, float minAlpha, float maxAlpha);
Sequence DOLoom(Graphic* graphic, float time, float waitTime, float minAlpha, float maxAlpha);
}  // namespace LoomAnimExtension

// For lists: position 1 is the start, 0 the end.
namespace OSAAnim {
void MoveToStart(List* list);
void MoveToEnd(List* list);
// Scrolls until the top edge of the player's row is in the middle of the view. If there is no such row, to the start.
template <class OSA>
void MoveToPlayerRow(OSA* list) {
    const auto& rows = list->listData();
    const auto playersRow = std::ranges::find_if(rows, [](const auto& row) { return row->IsMine; });
    if (playersRow == rows.end()) return MoveToStart(list);
    list->Stop();
    list->JumpTo(static_cast<int>(playersRow - rows.begin()), 0.5f);
}
Tween DOScroll(List* list, float endNormalizedPosition, float duration);
Tween DOScrollToStart(List* list, float duration);
Tween DOScrollToEnd(List* list, float duration);
}  // namespace OSAAnim

namespace UIAnimUtil {
// Kills other tweens of `star` and hides it. After twice the delay, it grows to `scale` and shrinks to normal size.
Sequence ShowScaleShowAnim(RectTransform* star, float during, float delay, float scale);
// The button and its label rise and fade in. Does nothing while a tween still moves the button.
void FadeShowBottomBtn(Button* btmBtn, float delayTime, float showTime);
}  // namespace UIAnimUtil
