/*
 * Shows the hole turned and scaled around the ball, which stays at a fixed point of the map.
 * RefreshMiniMap reads the state of the match and brings view_ to the new lie, at once or step by
 * step; after each step, AlignMapWithBall places pictures, flags, dashed line and wind icon from
 * view_ alone. Aim and PlayLockAnim work with the reach_ that the latest refresh has stored.
 * FitBelow changes height_, from which LandScale derives how much the land is enlarged.
 */
#include "league/play/screens/MiniMap.h"

#include "core/Angles.h"
#include "data/conf/ConfPvpEnums.h"
#include "engine/canvas/Motion.h"
#include "league/LG.h"
#include "league/play/PathLines.h"
#include "league/play/ShotPreview.h"
#include "ui/common/IconUtil.h"

namespace {
constexpr float kHiddenMapX = 300;  // x of the hidden map
constexpr float kBallY = -90;       // y of the ball, relative to the node that holds the pictures
constexpr float kMinHeight = 274, kMaxHeight = 400, kHeightAtScale1 = 320;
// When the shot is locked, the arrow fades in and shrinks to its normal size; until then, it is invisible.
constexpr float kLockSeconds = 0.2f, kUnlockedArrowScale = 1.5f;

void MoveTo(RectTransform* rect, Vec2 position) { rect->SetLocalPosition({position.x, position.y, 0}); }
}  // namespace

// Takes the offset from the ball, rotates it, scales it, and moves it to where the ball is drawn.
// With rotation 90 and scale 0.5, an offset of (0, 100) ends at (-50, -90). AlignPictureWithBall
// must apply the same view, or the flags would slip off the pictures.
Vec2 MiniMap::ToMiniMap(Vector2Double mapPosition) const {
    const Vec2 offset =
        MapPosToLocalPosition(*fight->mapInfo, mapPosition) - MapPosToLocalPosition(*fight->mapInfo, view_.ball);
    const double radians = view_.rotation * Angles::kPi / 180;
    const auto cosine = static_cast<float>(std::cos(radians)), sine = static_cast<float>(std::sin(radians));
    return Vec2{offset.x * cosine - offset.y * sine, offset.x * sine + offset.y * cosine} * view_.scale +
           Vec2{0, kBallY};
}

// Places the picture of the hole or that of the land around it, rotated around the ball. The hole's middle is the
// middle of both pictures.
void MiniMap::AlignPictureWithBall(Image* picture) const {
    RectTransform* const rect = picture->Rect();
    const Vec2 ball = MapPosToLocalPosition(*fight->mapInfo, view_.ball), size = rect->Size();
    // The pivot is a share of the size, and 0.5 is the middle: a ball at (50, -100) in a picture
    // of 200 by 400 gives (0.75, 0.25). Scale and rotation then leave the ball where it is.
    rect->SetPivot({ball.x / size.x + 0.5f, ball.y / size.y + 0.5f});
    rect->SetScale({view_.scale, view_.scale, 1});
    rect->SetRotation(static_cast<float>(view_.rotation));
    MoveTo(rect, {0, kBallY});
}

void MiniMap::RefreshMiniMap(float moveSeconds) {
    miniMapImage->GetNode()->SetActive(fight->mapInfo.has_value());
    miniMapLandImage->GetNode()->SetActive(fight->mapInfo.has_value());
    if (!fight->mapInfo || LG::Match().IsAllEnd()) return;
    const MapInfo& map = *fight->mapInfo;
    const Lie lie = fight->CurrentLie();
    // On the green and in the hole, the map keeps its last view.
    if (lie.ground == ConfPvpGroundTypeEnum::GREEN || lie.ground == ConfPvpGroundTypeEnum::HOLE) return;
    const ConfPvpClubEnum club = fight->CurrentClub();
    reach_ = GetMiniMapReach(map, club, GetClubStar(club));
    miniMapImage->sprite = IconUtil::GetPvpMap(fight->hole.mapId);
    fight->ShowSurroundingLand(miniMapLandImage);
    miniMapWindText->text = Utility::SafeFormat("{0:F1}M/S", LG::Match().WindSpeed() / 1000.0);
    // The marks may have changed with the club, so they are placed anew for the current lock
    // state, without an animation.
    PlayLockAnim(isLocked_, 0);

    const View to{PositionOf(map, lie), GetMiniMapRotation(map, lie), reach_.scale};
    // A move still running would go on overwriting view_. The next one starts from wherever this
    // one has got to.
    move_.Kill();
    if (moveSeconds == 0) {
        view_ = to;
        return AlignMapWithBall();
    }
    // From 350 to 10 degrees, the difference of -340 becomes a turn of 20. The rotation then ends
    // at 370, which looks the same as 10.
    const double turn = std::remainder(to.rotation - view_.rotation, 360);  // the shorter way round
    // `from` is a copy because view_ itself changes with every step.
    const auto showPartOfWay = [this, from = view_, to, turn](float fraction) {
        view_.ball = {std::lerp(from.ball.x, to.ball.x, fraction), std::lerp(from.ball.y, to.ball.y, fraction)};
        view_.rotation = from.rotation + turn * fraction;
        view_.scale = std::lerp(from.scale, to.scale, fraction);
        AlignMapWithBall();
    };
    move_ = Tweens::Make(this, moveSeconds, [] {}, showPartOfWay);
    move_.SetEase(Ease::InOutQuad);
}

void MiniMap::AlignMapWithBall() {
    const MapInfo& map = *fight->mapInfo;
    AlignPictureWithBall(miniMapImage);
    AlignPictureWithBall(miniMapLandImage);
    MoveTo(miniMapEndFlagImage, ToMiniMap(map.holePos));
    const Vector2Double tee = PositionOf(map, fight->extraGame.HasStarted() ? PlayoffTeeOf(map) : TeeOf(map));
    miniMapStartFlagImage->GetNode()->SetActive(Vector2Double::Distance(tee, view_.ball) > 1);  // the ball is there
    MoveTo(miniMapStartFlagImage, ToMiniMap(tee));
    miniMapEndDashedline->Connect({0, kBallY}, ToMiniMap(map.holePos));
    const float wind = static_cast<float>(LG::Match().WindAngle()) / LGMatchManager::GameDataScale;
    // The wind's angle counts the other way round from rotations on the canvas, hence the minus;
    // the icon also turns along with the map.
    miniMapWindIcon->SetRotation(static_cast<float>(view_.rotation) - wind);
    HideFlagIfCutOff();
}

// Moves the land aside when the end of the aiming line would leave the narrow map.
void MiniMap::Aim(float angle) {
    constexpr float kTargetRadius = 20;
    startPointPanel->SetRotation(-angle);
    const float targetX = reach_.marks.back() * static_cast<float>(std::sin(angle * Angles::kPi / 180)) * LandScale();
    const float maxX = RectTransform::Of(GetNode())->Width() / 2 - kTargetRadius;
    // Shifts the land by just as much as the target is beyond the limit: with maxX 80, a target at
    // 100 moves it by -20, and one at 60 leaves it in the middle.
    landPanel->SetAnchoredPosition({std::clamp(targetX, -maxX, maxX) - targetX, 0});
}

void MiniMap::SetLocked(bool isLocked) {
    // Only a real change starts the animation, so repeated calls with the same value do not
    // restart it.
    if (std::exchange(isLocked_, isLocked) != isLocked) PlayLockAnim(isLocked, kLockSeconds);
}

// `lockedFraction` is 0 for unlocked and 1 for locked. The line and the power marks grow out from
// the ball with it, while the arrow shrinks from 1.5 to 1.
void MiniMap::PlayLockAnim(float lockedFraction, float seconds) {
    lockSeq_.Kill();
    const float arrowScale = kUnlockedArrowScale + lockedFraction * (1 - kUnlockedArrowScale);
    lockSeq_ = Tweens::NewSequence(this);
    lockSeq_.Append(Motion::Height(nowLineImage->Rect(), reach_.marks.back() * lockedFraction, seconds))
        .Join(Motion::Scale(arrowPanel->Rect(), arrowScale, seconds))
        .Join(Motion::Alpha(arrowPanel.Get(), lockedFraction, seconds));
    for (std::size_t i = 0; i < reach_.marks.size(); ++i) {
        lockSeq_.Join(Motion::LocalY(powerPoints[static_cast<int>(i)], reach_.marks[i] * lockedFraction, seconds));
    }
    if (seconds == 0) lockSeq_.Kill(true);
}

// Low maps are cut off rather than shrunk: a height of 274 gives 1, and 400 gives 1.25.
float MiniMap::LandScale() const { return std::max(height_ / kHeightAtScale1, 1.0f); }

void MiniMap::FitBelow(float maxTop) {
    RectTransform* const rect = RectTransform::Of(GetNode());
    // If less than kMinHeight is left below `maxTop`, the map keeps that height all the same.
    const float height = std::clamp(maxTop - rect->AnchoredPosition().y, kMinHeight, kMaxHeight);
    if (std::exchange(height_, height) == height) return;
    rect->SetHeight(height);
    landPanel->SetScale({LandScale(), LandScale(), 1});
    // Cancels the enlargement of the land, so that the flag keeps its size: 1.25 times 0.8 is 1.
    miniMapEndFlagImage->SetScale({1 / LandScale(), 1 / LandScale(), 1});
    HideFlagIfCutOff();
}

// Without this, the upper edge of the map would leave only the pole of a flag near it.
void MiniMap::HideFlagIfCutOff() {
    constexpr float kBallHeight = 32, kWindHeight = 46;
    // The height of the hole above the lower edge, after enlargement. At scale 1.25, a flag at y =
    // 150 gives (32 + 150 + 90) * 1.25 = 340; if it is 30 high, it reaches 370, above the limit of
    // 400 - 46 = 354, and is hidden.
    const float holeHeight = (kBallHeight + miniMapEndFlagImage->LocalPosition().y - kBallY) * LandScale();
    miniMapEndFlagImage->GetNode()->SetActive(holeHeight + miniMapEndFlagImage->Height() < height_ - kWindHeight);
}

void MiniMap::PlayEnterAnim() {
    // Entering and leaving change the same alpha and position, so the earlier slide has to stop
    // first.
    slideSeq_.Kill();
    slideSeq_ = Tweens::NewSequence(this);
    slideSeq_.Append(Motion::Alpha(miniMapPanel.Get(), 1, 0.2f))
        .Join(Motion::AnchoredX(RectTransform::Of(miniMapPanel->GetNode()), 0, 0.2f));
}

void MiniMap::PlayLeaveAnim() {
    slideSeq_.Kill();
    slideSeq_ = Tweens::NewSequence(this);
    slideSeq_.Append(Motion::Alpha(miniMapPanel.Get(), 0, 0.2f))
        .Join(Motion::AnchoredX(RectTransform::Of(miniMapPanel->GetNode()), kHiddenMapX, 0.2f));
}

// Reaches the end state of PlayLeaveAnim at once.
void MiniMap::SetAfterShootHide() {
    slideSeq_.Kill();
    miniMapPanel->alpha = 0;
    RectTransform::Of(miniMapPanel->GetNode())->SetAnchoredPosition({kHiddenMapX, 0});
}

void MiniMap::Clear() {
    move_.Kill();
    // Set directly, since SetLocked would play the unlocking over kLockSeconds.
    isLocked_ = false;
    PlayLockAnim(0, 0);
    SetAfterShootHide();
}
