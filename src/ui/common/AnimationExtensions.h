// The moves that screens are made of: fades, wobbles, counters, curves, breathing, glowing. Each gives back its tween,
// so that the caller can add an ease, a delay, loops or a completion:
//     AnimationExtensions::DOFade(card, 1, 0.3f).SetDelay(0.1f);
// None stops what runs already on the element, but for those that say so. Times are seconds. See Typewriter.h for text
// that is typed.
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
// ── alpha; goals are brought into 0 to 1 unless said otherwise ──
Tween DOFade(Node* obj, float alphaEnd, float duration);  // its group, killed by its rectangle
Tween DOFade(RawImage* rawImage, float alphaEnd, float duration);
void SetAlpha(RawImage* rawImage, float alpha);  // as given
void SetAlpha(Graphic* graphic, float alpha);
Tween TweenAlpha(Graphic* graphic, float endAlpha, float duration);  // as given
// Every graphic on the node and its active descendants; what ran on them is killed first.
void SetAlphaInChildren(Node* obj, float alpha);
std::vector<Tween> TweenAlphaInChildren(Node* obj, float endAlpha, float duration);  // as given; in the tree's order
Tween DOHighlight(Material* material, float lightEnd, float duration);
void SetHighlight(Material* material, float light);
// Completes what runs under the node's rectangle, a fade among it, and cuts what runs under the node itself.
void DOKill(Node* obj);

// ── place, turn, size ──
Tween DOShake(Node* obj);  // for ever
// There and back around where it stands, `time` for each of the count + 1 moves.
Sequence DOWobble(RectTransform* rectTransform, Vec2 distance, int count, float time);
Sequence DOSpin(RectTransform* rectTransform, float angle, int count, float time);
Sequence DOTurn(RectTransform* rectTransform, Vec3 side, float duration);   // side (1, 0, 0): from its mirror image
Tween DoLocalRotateZ(RectTransform* trans, float rotateZ, float duration);  // in the world, the shorter way
Tween DoLocalRotateAddZ(RectTransform* trans, float rotateAddZ, float duration);  // also several turns
Tween DoHeight(RectTransform* rect, float height, float duration);
Tween DoWidth(RectTransform* rect, float width, float duration);

// ── scroll views ──
Tween ScroolToTop(ScrollView* rect, float duration);
Tween ScrollToBottom(ScrollView* rect, float duration);
Tween ScrollToX(ScrollView* rect, float x, float duration);  // normalised positions
Tween ScrollToY(ScrollView* rect, float y, float duration);

// ── counters; they end on exactly the number asked for ──
// A format is filled with the number as {0}; a blank one gives plain digits, or two decimals for a float.
Tween DOChangeNumber(Text* txt, int toNum, float duration, int fromNum, std::string_view stringFormat = {});
Tween DOChangeNumber(Text* txt, float toNum, float duration, float fromNum, std::string_view stringFormat = {});
Tween DOChangeNumber(ImageFont* txt, int toNum, float duration, int fromNum, std::string_view stringFormat = {});
Tween DOChangeNumber(ImageFont* txt, float toNum, float duration, float fromNum, std::string_view stringFormat = {});
Tween DOChangeNumber(Text* text, int endNumber, float duration, Ease ease);  // from the number that it shows now
Tween DOChangeNumberN0(Text* txt, std::int64_t toNum, float duration, std::int64_t fromNum);  // 1,234,567
// The text grows, counts and shrinks again; `stringFormat` is one of numbers: "N0", "00".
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
// From where it is, first along the longer way.
Tween DOBezier2Move(RectTransform* transform, Vec3 endPos, float duration);
Tween DOBezier2LocalMove(RectTransform* transform, Vec3 endPos, float duration);
Tween DOBezier2LocalMoveNearX(RectTransform* transform, Vec3 endPos, float duration);  // first along y
Tween DOBezier2LocalMoveNearY(RectTransform* transform, Vec3 endPos, float duration);  // first along x
}  // namespace AnimationExtensions

// Moves from the place at the call by so much; `snapping`: in whole units.
namespace AnchorPosAnim {
Tween DoRelativeAnchorPos(RectTransform* rect, Vec2 vector, float duration, bool snapping = false);
Tween DoRelativeAnchorPosX(RectTransform* rect, float displacement, float duration, bool snapping = false);
Tween DoRelativeAnchorPosY(RectTransform* rect, float displacement, float duration, bool snapping = false);
}  // namespace AnchorPosAnim

// Grows, shrinks, rests; one round.
namespace BreathAnim {
Sequence DOBreath(Node* obj, float minScale, float maxScale, float breathTime, float pauseTime);
Sequence DOBreath(Graphic* graphic, float minScale, float maxScale, float breathTime, float pauseTime);
}  // namespace BreathAnim

// Fades out, rests, fades in; DOFlash2 rests after each fade-in too.
namespace FlashAnim {
Sequence DOFlash(Node* obj, int flashCount, float fadeInTime, float fadeOutTime, float pauseTime, float minAlpha,
                 float maxAlpha);
Sequence DOFlash(Graphic* img, int flashCount, float fadeInTime, float fadeOutTime, float pauseTime, float minAlpha,
                 float maxAlpha);
Sequence DOFlash2(Graphic* img, int flashCount, float fadeInTime, float fadeOutTime, float pauseTime, float minAlpha,
                  float maxAlpha);
}  // namespace FlashAnim

// Glows for ever.
namespace LoomAnimExtension {
Sequence DOLoom(Node* obj, float time, float waitTime, float minAlpha, float maxAlpha);
Sequence DOLoom(Graphic* graphic, float time, float waitTime, float minAlpha, float maxAlpha);
}  // namespace LoomAnimExtension

// Recycled lists: position 1 is the start, 0 the end.
namespace OSAAnim {
void MoveToStart(List* list);
void MoveToEnd(List* list);
// The own row begins in the middle of the view; a list without one goes to its start.
template <class OSA>
void MoveToMine(OSA* list) {
    const auto& rows = list->listData();
    const auto mine = std::ranges::find_if(rows, [](const auto& row) { return row->IsMine; });
    if (mine == rows.end()) return MoveToStart(list);
    list->Stop();
    list->JumpTo(static_cast<int>(mine - rows.begin()), 0.5f);
}
Tween DOScroll(List* list, float endNormalizedPosition, float duration);
Tween DOScrollToStart(List* list, float duration);
Tween DOScrollToEnd(List* list, float duration);
}  // namespace OSAAnim

namespace UIAnimUtil {
// Pops in from nothing over `scale`, after twice the delay; what ran on its rectangle is cut.
Sequence ShowScaleShowAnim(RectTransform* star, float during, float delay, float scale);
// The button rises and fades in, with its label; nothing while it is still moving.
void FadeShowBottomBtn(Button* btmBtn, float delayTime, float showTime);
}  // namespace UIAnimUtil
