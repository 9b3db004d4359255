/*
 * Draws the view from a lie towards the hole, or towards the place in turnedTo_. Changes of lie or
 * direction end in ShowLand, which draws the land and then puts the flag on it. For a transition,
 * a copy of the present view is laid on top and fades while the original already shows the next
 * view. ShowLand needs fight->mapInfo; Refresh and FadeToBall check for it, other callers must
 * have it.
 */
#include "league/play/screens/BallGround.h"

#include <cmath>

#include "engine/canvas/Motion.h"
#include "league/screens/WidenToWindow.h"

void BallGround::Refresh() {
    if (fight->mapInfo) ShowLandFrom(LieToShow());
}

void BallGround::ShowStartOfLatestStroke() {
    ShowLandFrom(GetPreviousLie(*fight->mapInfo, MyStrikesOnCurrentHole(), fight->extraGame.HasStarted()));
}

void BallGround::ShowLandFrom(const Lie& lie) {
    GetNode()->SetActive(true);
    shownLie_ = lie;
    // Must come before ShowLand, which would otherwise still face the place of the last TurnTo.
    turnedTo_.reset();
    ShowLand();
    teeMarkers->SetActive(shownLie_.ground == ConfPvpGroundTypeEnum::TEE_BOX);
}

void BallGround::ShowLand() {
    const MapInfo& map = *fight->mapInfo;
    landAhead->Show(fight->hole.mapId, PositionOf(map, shownLie_), turnedTo_.value_or(map.holePos));
    PlaceFlag();
}

// Straight ahead, the flag stays in its place when the window's size changes, but not beside that.
void BallGround::OnLateFrame() {
    if (turnedTo_) PlaceFlag();
}

void BallGround::PlaceFlag() {
    const Vector2Double ball = landAhead->Ball(), hole = fight->mapInfo->holePos, towards = turnedTo_.value_or(hole);
    const Vec2 size = RectTransform::Of(GetNode())->Size();
    const LandView view(ball, towards, size);
    const Vec2 offset = view.OffsetFromBall({static_cast<float>(hole.y), static_cast<float>(hole.x)}),
               foot = view.ToPicture(offset);
    // The flag has scale 1 at the distance of the place straight ahead, so it keeps its full size
    // when that is the hole. Where a metre takes half as many units, the scale is 0.5.
    const float scale =
        view.UnitsPerMeter(offset.y) / view.UnitsPerMeter(static_cast<float>(Vector2Double::Distance(ball, towards)));
    RectTransform* const picture = RectTransform::Of(flag);
    picture->SetAnchoredPosition({foot.x, LandView::kHole * size.y - foot.y});
    picture->SetScale({scale, scale, 1});
    flag->SetActive(std::abs(foot.x) < WidenToWindow({}).width / 2);
}

Lie BallGround::LieToShow() const {
    const HoleReport::Strikes strikes = MyStrikesOnCurrentHole();
    // If the hole was opened again after the player's play-off stroke, the play-off has not started on the screen yet.
    const bool isPlayoff = fight->extraGame.HasStarted() || HoleReport::CountStrokes(strikes) < strikes.size();
    const Lie lie = GetCurrentLie(*fight->mapInfo, strikes, isPlayoff);
    return lie.ground == ConfPvpGroundTypeEnum::HOLE ? GetPreviousLie(*fight->mapInfo, strikes, isPlayoff) : lie;
}

void BallGround::TurnTo(Vector2Double place) {
    constexpr float kSeconds = 0.3f;
    // The copy has to be made before turnedTo_ changes, as it shows the view as it is now.
    MakeFadingCopy(kSeconds);
    turnedTo_ = place;
    ShowLand();
}

RectTransform* BallGround::FadeToBall(float seconds) {
    if (!fight->mapInfo || (LieToShow() == shownLie_ && !turnedTo_)) return nullptr;
    RectTransform* const oldView = MakeFadingCopy(seconds);
    Refresh();
    return oldView;
}

void BallGround::WalkToBall(Vec2 ball, float seconds) {
    constexpr float kZoom = 2.2f;
    RectTransform* const oldView = FadeToBall(seconds);
    if (!oldView) return;
    const Vec2 size = oldView->Size();
    // The pivot is a fraction counted from the lower left corner: in a view of 1000 by 2000, a
    // ball at (100, 1500) gives (0.6, 0.25). The zoom then grows around the ball.
    oldView->SetPivot({0.5f + ball.x / size.x, 1 - ball.y / size.y});
    Motion::Scale(oldView, kZoom, seconds).SetEase(Ease::InQuad);
}

RectTransform* BallGround::MakeFadingCopy(float seconds) {
    // A new transition replaces one that is still fading, so that two old views never overlap.
    if (fadingCopy_) fadingCopy_->Destroy();
    fadingCopy_ = GetNode()->Copy(GetNode()->Parent());
    fadingCopy_->SetSiblingIndex(GetNode()->SiblingIndex() + 1);
    fadingCopy_->GetOrThrow<BallGround>()->landAhead->TakeOverPictureOf(*landAhead);
    Motion::Alpha(Group::Of(fadingCopy_.Get()), 0, seconds).SetEase(Ease::InQuad);
    fadingCopy_->DestroyAfter(seconds);
    return RectTransform::Of(fadingCopy_.Get());
}

void BallGround::Clear() {
    // The copy is a sibling of this node, not a child, so hiding the node would leave it visible.
    if (fadingCopy_) fadingCopy_->Destroy();
    GetNode()->SetActive(false);
}
