#include "league/play/screens/BallGround.h"

#include "engine/canvas/Motion.h"

void BallGround::Refresh() {
    if (!fight->mapInfo) return;
    GetNode()->SetActive(true);
    const MapInfo& map = *fight->mapInfo;
    shownLie_ = LieToShow();
    landAhead->Show(fight->hole.mapId, PositionOf(map, shownLie_), map.holePos);
    flag->SetActive(true);
    teeMarkers->SetActive(shownLie_.ground == ConfPvpGroundTypeEnum::TEE_BOX);
}

Lie BallGround::LieToShow() const {
    const HoleReport::Strikes strikes = MyStrikesOnCurrentHole();
    const bool isPlayoff = fight->extraGame.HasStarted();
    const Lie lie = GetCurrentLie(*fight->mapInfo, strikes, isPlayoff);
    return lie.ground == ConfPvpGroundTypeEnum::HOLE ? GetPreviousLie(*fight->mapInfo, strikes, isPlayoff) : lie;
}

void BallGround::TurnTo(Vector2Double place) {
    constexpr float kSeconds = 0.3f;
    MakeFadingCopy(kSeconds);
    landAhead->Show(fight->hole.mapId, landAhead->Ball(), place);
    flag->SetActive(false);
}

void BallGround::WalkToBall(Vec2 ball, float seconds) {
    constexpr float kZoom = 2.2f;
    const bool isTurned = !flag->IsActiveSelf();
    if (!fight->mapInfo || (LieToShow() == shownLie_ && !isTurned)) return;
    RectTransform* const view = MakeFadingCopy(seconds);
    const Vec2 size = view->Size();
    view->SetPivot({0.5f + ball.x / size.x, 1 - ball.y / size.y});
    Motion::Scale(view, kZoom, seconds).SetEase(Ease::InQuad);
    Refresh();
}

RectTransform* BallGround::MakeFadingCopy(float seconds) {
    if (fadingCopy_) fadingCopy_->Destroy();
    fadingCopy_ = GetNode()->Copy(GetNode()->Parent());
    fadingCopy_->SetSiblingIndex(GetNode()->SiblingIndex() + 1);
    fadingCopy_->GetOrThrow<BallGround>()->landAhead->TakeOverPictureOf(*landAhead);
    Motion::Alpha(Group::Of(fadingCopy_.Get()), 0, seconds).SetEase(Ease::InQuad);
    fadingCopy_->DestroyAfter(seconds);
    return RectTransform::Of(fadingCopy_.Get());
}

void BallGround::Clear() {
    if (fadingCopy_) fadingCopy_->Destroy();
    GetNode()->SetActive(false);
}
